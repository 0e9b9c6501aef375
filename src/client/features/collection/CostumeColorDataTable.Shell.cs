public partial class CostumeColorDataTable : Singleton<CostumeColorDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// Null stands for an item without a costume colour, so check before reading colorIndex.
    /// </summary>
    public CostumeColorData? GetCostumeColorData(int itemIndex) => null;
}

public partial class CostumeColorData
{
    public int colorIndex { get; set; }
}
