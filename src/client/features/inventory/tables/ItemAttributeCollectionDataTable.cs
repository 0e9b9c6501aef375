/// <summary>A bonus for having grown an attribute to a level. Its lists are separated by "/".</summary>
[Table("TBL_ITEM_ATTRIBUTE_COLLECTION")]
public sealed class ItemAttributeCollectionData
{
    [CSVFieldInfo("attribute_collection_index", IsPrimaryKey = true)] public int CollectionIndex { get; set; }
    [CSVFieldInfo("attribute_option_type")] public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; set; }
    [CSVFieldInfo("item_sub_type")] public E_ITEM_SUB_TYPE SubType { get; set; }
    [CSVFieldInfo("item_lv")] public int ItemLevel { get; set; }
    [CSVFieldInfo("ref_achieve_index")] public int RefAchieveIndex { get; set; }
    /// <summary>
    /// Entry i belongs to entry i of StatusValueString: "3/5" with "100/200" gives (3, 100) and (5,
    /// 200), while "3/5" with "100" gives (3, 100) and (0, 0).
    /// </summary>
    [CSVFieldInfo("status_index")] public string RefStatusIndexString { get; set; } = "";
    /// <summary>
    /// StatusData parses both strings on its first read and keeps the result, so a later change to
    /// either is not seen there.
    /// </summary>
    [CSVFieldInfo("status_value")] public string StatusValueString { get; set; } = "";
    [CSVFieldInfo("desc_params")] public string DescriptionParams { get; set; } = "";

    [CSVFieldInfo("desc", Localize = true)]
    public string Desc
    {
        // The stored text keeps its placeholders; the parameters are filled in on each read.
        get => StringUtil.StringFormat(field, DescriptionParams);
        set;
    } = "";

    /// <summary>Stats and their raw amounts; (0, 0) where one of the two is missing.</summary>
    public KeyValuePair<int, int>[] StatusData => field ??=
    [
        .. RefStatusIndexString.Split('/').Select((stat, i) => int.TryParse(stat, out var index)
            && int.TryParse(StatusValueString.Split('/').ElementAtOrDefault(i), out var value) ? KeyValuePair.Create(index, value) : default),
    ];

    public void AddStats(StatusCollection status)
    {
        foreach (var (statusIndex, value) in StatusData)
            status.AddRoughValues((statusIndex, value));
    }
}

/// <summary>
/// GetData is a property that holds the row, despite its name.
/// </summary>
public readonly record struct ItemAttributeCollectionDataPair(ItemAttributeCollectionData GetData, bool IsActive);

public sealed class ItemAttributeCollectionDataTable : Singleton<ItemAttributeCollectionDataTable>, ITable
{
    /// <summary>
    /// Kept in the order of the table, which the searches for the next and the last tier rely on.
    /// </summary>
    private List<ItemAttributeCollectionData> m_Data = [];

    public void LoadPool() => m_Data = TableHelper.ReadBinary<ItemAttributeCollectionData>();

    /// <summary>
    /// Walks the rows one by one and gives null for an unknown index.
    /// </summary>
    public ItemAttributeCollectionData? GetData(int collectionIndex) => m_Data.Find(row => row.CollectionIndex == collectionIndex);

    /// <summary>
    /// The result is a new list sorted by level, so a caller may change it without touching the
    /// table.
    /// </summary>
    public List<ItemAttributeCollectionData> GetCategoryList(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType) =>
        [.. Tiers(attributeType, itemType).OrderBy(row => row.ItemLevel)];

    /// <summary>
    /// Zero means that there is no higher tier.
    /// </summary>
    public int GetNextLevel(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType, int attributeLevel) =>
        GetNextDataByLevel(attributeType, itemType, attributeLevel, out _)?.ItemLevel ?? 0;

    /// <param name="maxAttributeLevel">The level of that tier, or of the last one when there is no next.</param>
    public ItemAttributeCollectionData? GetNextDataByLevel(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType, int attributeLevel, out int maxAttributeLevel)
    {
        var tiers = Tiers(attributeType, itemType);
        // Takes the first higher row in table order without sorting, so the rows of one attribute
        // and sub type must stand in ascending level. With tiers 10, 20 and 30, level 10 gives the
        // tier 20 and a maximum of 20; level 30 gives null and 30. Without any tiers the result is
        // null and 0.
        var next = tiers.Find(row => row.ItemLevel > attributeLevel);
        maxAttributeLevel = (next ?? tiers.LastOrDefault())?.ItemLevel ?? 0;
        return next;
    }

    /// <summary>How far the player has come, as the tiers' achievements tell it.</summary>
    public int GetMaxAttributeLevel(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType) => Achievements(attributeType, itemType)
        .Select(achievement => (int)(achievement.State is AchieveState.Done or AchieveState.Completed ? achievement.GoalCount : achievement.CurrentCount))
        .LastOrDefault(count => count > 0);

    /// <summary>A tier waits to be activated.</summary>
    public bool IsAttributeLevelUp(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType) =>
        Achievements(attributeType, itemType).Any(achievement => achievement.State == AchieveState.Done);

    /// <summary>
    /// A new list on each call, in table order, and empty when nothing matches.
    /// </summary>
    private List<ItemAttributeCollectionData> Tiers(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType) =>
        m_Data.FindAll(row => row.AttributeOptionType == attributeType && row.SubType == itemType);

    /// <summary>
    /// OfType drops the tiers whose achievement is null, and the rest keep the tier order, which
    /// GetMaxAttributeLevel needs to pick the last one with progress. The lookups run only as the
    /// caller enumerates, so IsAttributeLevelUp stops at the first that is Done.
    /// </summary>
    private IEnumerable<AchieveData> Achievements(E_ATTRIBUTE_OPTION_TYPE attributeType, E_ITEM_SUB_TYPE itemType) =>
        Tiers(attributeType, itemType).Select(row => AchieveManager.instance.GetAchieveData(row.RefAchieveIndex)).OfType<AchieveData>();
}
