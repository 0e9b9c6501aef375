/// <summary>A themed collection of costumes. The encyclopedia tells which belong to it.</summary>
[Table("TBL_COSTUME_SERIES")]
public sealed class CostumeSeriesData
{
    [CSVFieldInfo("CostumeSeriesIndex", IsPrimaryKey = true)] public int CostumeSeriesIndex { get; set; }
    [CSVFieldInfo("SeriesNameIndex")] public int SeriesNameIndex { get; set; }
    [CSVFieldInfo("SeriesIcon", IsSprite = true)] public string SeriesIcon { get; set; } = "";
}

public sealed class CostumeSeriesDataTable : Singleton<CostumeSeriesDataTable>, ITable
{
    private List<CostumeSeriesData> m_List = [];

    /// <summary>
    /// Replaces the whole list, so loading again leaves no old rows behind.
    /// </summary>
    public void LoadPool() => m_List = TableHelper.ReadBinary<CostumeSeriesData>();

    /// <summary>
    /// Searches from the front: the first row wins if an index comes twice, and an unknown index
    /// gives null.
    /// </summary>
    public CostumeSeriesData? GetItemFromPool(int costumeSeriesIndex) => m_List.Find(row => row.CostumeSeriesIndex == costumeSeriesIndex);
}

/// <summary>The outfit in which the shop shows a product on a class.</summary>
[Table("TBL_COSTUME_SHOP_DISPLAY")]
public sealed class CostumeShopDisplayData
{
    [CSVFieldInfo("Index")] public uint Index { get; set; }
    [CSVFieldInfo("CharacterIndex")] public int CharacterIndex { get; set; }
    [CSVFieldInfo("ItemFaceIndex")] public int ItemFaceIndex { get; set; }
    [CSVFieldInfo("ItemUpperIndex")] public int ItemUpperIndex { get; set; }
    [CSVFieldInfo("ItemLowerIndex")] public int ItemLowerIndex { get; set; }
    [CSVFieldInfo("ItemGloveIndex")] public int ItemGloveIndex { get; set; }
    [CSVFieldInfo("ItemShoesIndex")] public int ItemShoesIndex { get; set; }
    [CSVFieldInfo("ItemHelmetIndex")] public int ItemHelmetIndex { get; set; }
}

public sealed class CostumeShopDisplayDataTable : Singleton<CostumeShopDisplayDataTable>, ITable
{
    private readonly Dictionary<long, CostumeShopDisplayData> m_CostumeShopDisplayDataDic = [];

    /// <summary>
    /// Packs both numbers into one key, with the class in the lower ten digits: index 12 and class
    /// 345 give 120,000,000,345. An int has at most ten digits, so for classes of 0 and above no
    /// two pairs share a key. The key fits a long for an index up to 922,337,203.
    /// </summary>
    public static long MakeKey(uint index, int characterIndex) => index * 10_000_000_000L + characterIndex;

    public void LoadPool()
    {
        // TryAdd keeps what is already there, so without this a second load would keep the old
        // rows in place of the new ones.
        m_CostumeShopDisplayDataDic.Clear();
        // Of several rows for the same index and class the first one counts; the later ones are
        // dropped without an error.
        foreach (var row in TableHelper.ReadBinary<CostumeShopDisplayData>())
            m_CostumeShopDisplayDataDic.TryAdd(MakeKey(row.Index, row.CharacterIndex), row);
    }

    /// <summary>The outfit of the class itself, else of the nearest one that it advanced from.</summary>
    public CostumeShopDisplayData? GetDataAtCharacterIndex(uint Index, int characterIndex) => CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex)
        .Select(ancestor => m_CostumeShopDisplayDataDic.GetValueOrDefault(MakeKey(Index, ancestor)))
        .LastOrDefault(static row => row is not null);
}

/// <summary>The colour variant of a costume item.</summary>
[Table("TBL_COSTUME_COLOR")]
public sealed class CostumeColorData
{
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("colorIndex")] public int colorIndex { get; set; }
}

public sealed class CostumeColorDataTable : Singleton<CostumeColorDataTable>, ITable
{
    private Dictionary<int, CostumeColorData> m_rows = [];

    /// <summary>
    /// ToDictionary throws on a repeated key, so DistinctBy comes first and keeps the first row of
    /// each index.
    /// </summary>
    public void LoadPool() => m_rows = TableHelper.ReadBinary<CostumeColorData>().DistinctBy(static row => row.Index).ToDictionary(static row => row.Index);

    /// <summary>
    /// An item without a row here gives null.
    /// </summary>
    public CostumeColorData? GetCostumeColorData(int index) => m_rows.GetValueOrDefault(index);
}

/// <summary>The costume items of one slot.</summary>
public sealed class CostumePartsItems
{
    private readonly List<ItemDataBlock.Handle> itemDatas = [];

    /// <summary>
    /// Fills its own list and drops the null handles, so later changes to the list passed in do not
    /// reach it. Do not pass the list that GetData returned: it would be emptied before it is read.
    /// </summary>
    public void SetData(List<ItemDataBlock.Handle> datas)
    {
        itemDatas.Clear();
        itemDatas.AddRange(datas.Where(static item => item.IsNotNull));
    }

    /// <summary>
    /// Hands out the list itself and not a copy: the next SetData changes it under whoever holds
    /// it.
    /// </summary>
    public List<ItemDataBlock.Handle> GetData() => itemDatas;
}
