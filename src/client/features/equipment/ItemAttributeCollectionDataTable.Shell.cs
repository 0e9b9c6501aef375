public partial class ItemAttributeCollectionDataTable : Singleton<ItemAttributeCollectionDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// The result can be null, which IsAttributeCollectionLevelUpByItemSubType takes to mean that
    /// no step is active.
    /// </summary>
    public ItemAttributeCollectionData? GetData(int index) => null;
}

public partial class ItemAttributeCollectionData
{
    public List<KeyValuePair<int, int>> StatusData { get; set; } = [];
}
