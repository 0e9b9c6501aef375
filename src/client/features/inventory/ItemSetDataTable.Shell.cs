public partial class ItemSetDataTable : Singleton<ItemSetDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null for each index, so callers must test the result.
    /// </summary>
    public ItemSetData? GetSetItem(int setIndex) => null;

    /// <summary>
    /// An empty list rather than null, so it can be looped over untested.
    /// </summary>
    public List<ItemDataBlock.Handle> GetSetItems(int setIndex) => [];
}

public partial class ItemSetData
{
    public int StatusIndex01 { get; set; }
    public int StatusValue01 { get; set; }
    public int StatusIndex02 { get; set; }
    public int StatusValue02 { get; set; }
    public int StatusIndex03 { get; set; }
    public int StatusValue03 { get; set; }
}
