public partial class PetSetDataTable : Singleton<PetSetDataTable>, ITable
{
    /// <summary>
    /// Does nothing, so no rows are ever held here.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Answers null for whatever index it is given, so each caller has to cope with a missing set.
    /// </summary>
    public PetSetData? Get(int setIndex) => null;
}

public partial class PetSetData
{
    public int RefStatusIndex1 { get; set; }
    public int StatusValue1 { get; set; }
    public int RefStatusIndex2 { get; set; }
    public int StatusValue2 { get; set; }
    public int RefStatusIndex3 { get; set; }
    public int StatusValue3 { get; set; }
}

public partial class PetSetInfo
{
    public uint setIndex { get; set; }
    public PetSetType usedSetType { get; set; }
}
