public partial class CharacterSlotStatusDataTable : Singleton<CharacterSlotStatusDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// A new empty list for every slot, so callers can loop without a null check.
    /// </summary>
    public List<CharacterSlotStatusData> GetDatas(int slotNumber) => [];
}

public partial class CharacterSlotStatusData
{
    public int Level { get; set; }
    public StatusObjectData StatusObjectData { get; } = new();
}
