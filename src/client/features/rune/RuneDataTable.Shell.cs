public partial class RuneDataTable : Singleton<RuneDataTable>, ITable
{
    public void LoadPool() { }

    public IReadOnlyList<RuneSetData> GetRuneSets(Equipment_Rune.RelicPage page, Equipment_Rune runes) => [];
}

public partial class RuneSetData
{
    public E_RUNE_SET_TYPE Type { get; set; }
    public int StatusIndex { get; set; }
    public int Value01 { get; set; }
}
