/// <summary>A group of the encyclopedia: weapons, a set of armour, wings or a costume.</summary>
[Table(SystemDefine.WIKI_TABLE_FILENAME)]
public sealed class WikiData
{
    /// <summary>
    /// These defaults leave a row without dates open across practically the whole range of
    /// DateTime.
    /// </summary>
    private DateTime m_start = DateTime.MinValue, m_end = new(9999, 12, 31);

    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int Unique_index { get; set; }

    /// <summary>Shared by the colour variants of one costume.</summary>
    [CSVFieldInfo("wiki_index")] public int GropIndex { get; set; }
    [CSVFieldInfo("wiki_name", Localize = true)] public string name { get; set; } = "";

    /// <summary>The item that stands for the group; its members name it too.</summary>
    [CSVFieldInfo("ref_item_wiki_group_index", FKPath = typeof(ItemRawData))] public int Index { get; set; }
    /// <summary>
    /// Only values above 0 count as a series; LoadPool does not record the others.
    /// </summary>
    [CSVFieldInfo("series_index")] public int CostumeSeriesIndex { get; set; }
    /// <summary>
    /// Decides which list of WikiDataTable takes the row, and so the tab of the book.
    /// </summary>
    [CSVFieldInfo("sub_type")] public E_ITEM_SUB_TYPE SubType { get; set; }
    /// <summary>
    /// WikiItemGroup looks up the group's colour by this item. Because the book lists the places in
    /// reverse, it is also the last one shown.
    /// </summary>
    [CSVFieldInfo("item_index_1", FKPath = typeof(ItemRawData))] public int ItemIndex1 { get; set; }
    [CSVFieldInfo("item_index_2", FKPath = typeof(ItemRawData))] public int ItemIndex2 { get; set; }
    [CSVFieldInfo("item_index_3", FKPath = typeof(ItemRawData))] public int ItemIndex3 { get; set; }
    [CSVFieldInfo("item_index_4", FKPath = typeof(ItemRawData))] public int ItemIndex4 { get; set; }
    [CSVFieldInfo("item_index_5", FKPath = typeof(ItemRawData))] public int ItemIndex5 { get; set; }
    /// <summary>
    /// A wing's title is read from this place. For costumes it is the last of the six places whose
    /// items are also listed as single pieces.
    /// </summary>
    [CSVFieldInfo("item_index_6", FKPath = typeof(ItemRawData))] public int ItemIndex6 { get; set; }
    [CSVFieldInfo("item_index_7", FKPath = typeof(ItemRawData))] public int ItemIndex7 { get; set; }
    [CSVFieldInfo("item_index_8", FKPath = typeof(ItemRawData))] public int ItemIndex8 { get; set; }
    [CSVFieldInfo("item_index_9", FKPath = typeof(ItemRawData))] public int ItemIndex9 { get; set; }
    [CSVFieldInfo("item_index_10", FKPath = typeof(ItemRawData))] public int ItemIndex10 { get; set; }
    [CSVFieldInfo("item_index_11", FKPath = typeof(ItemRawData))] public int ItemIndex11 { get; set; }
    [CSVFieldInfo("item_index_12", FKPath = typeof(ItemRawData))] public int ItemIndex12 { get; set; }
    /// <summary>
    /// A row without this column counts as active. LoadPool drops inactive rows, so they reach none
    /// of the lists.
    /// </summary>
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; } = true;

    // A date and its time may be set in either order.
    [CSVFieldInfo("start_date")] public string StartDate { get => DateOf(m_start); set => m_start = WithDate(m_start, value); }
    /// <summary>
    /// Replaces only hour and minute and keeps the date. Thus "0930" set before the date gives 9:30
    /// on the default day, and the date set afterwards keeps 9:30.
    /// </summary>
    [CSVFieldInfo("start_time")] public string StartTime { get => TimeOf(m_start); set => m_start = WithTime(m_start, value); }
    /// <summary>
    /// Without an end time this means midnight at the start of that day. As the end is exclusive,
    /// the group is then already closed on the end date itself.
    /// </summary>
    [CSVFieldInfo("end_date")] public string EndDate { get => DateOf(m_end); set => m_end = WithDate(m_end, value); }
    [CSVFieldInfo("end_time")] public string EndTime { get => TimeOf(m_end); set => m_end = WithTime(m_end, value); }

    public DateTime StartDateTime => m_start;
    public DateTime EndDateTime => m_end;

    /// <summary>In their places; 0 for an empty one.</summary>
    public int[] ItemIndices =>
    [
        ItemIndex1, ItemIndex2, ItemIndex3, ItemIndex4, ItemIndex5, ItemIndex6, ItemIndex7, ItemIndex8, ItemIndex9, ItemIndex10, ItemIndex11, ItemIndex12,
    ];

    /// <summary>False for a text that is not of the form yyyyMMdd.</summary>
    public static bool TryParseDate(string s, out int year, out int month, out int day)
    {
        (year, month, day) = (0, 0, 0);
        // A text of another length, the empty one included, leaves zeros and returns false, on
        // which WithDate keeps the edge it was given.
        if (s.Length != 8)
            return false;

        (year, month, day) = (Number(s.AsSpan(0, 4)), Number(s.AsSpan(4, 2)), Number(s.AsSpan(6, 2)));
        return true;
    }

    /// <summary>False for a text that is not of the form HHmm.</summary>
    public static bool TryParseTime(string s, out int hour, out int minute)
    {
        (hour, minute) = (0, 0);
        // Four characters split into two pairs, so "1230" gives 12 and 30. On false WithTime
        // leaves the edge as it was.
        if (s.Length != 4)
            return false;

        (hour, minute) = (Number(s.AsSpan(0, 2)), Number(s.AsSpan(2, 2)));
        return true;
    }

    /// <summary>The end is no longer part of it.</summary>
    public bool IsActiveAndAvailableIn(DateTime dateTime) => IsActive && m_start <= dateTime && dateTime < m_end;

    /// <summary>
    /// NumberStyles.None takes plain digits only; a sign or a space makes Parse throw a
    /// FormatException.
    /// </summary>
    private static int Number(ReadOnlySpan<char> digits) => int.Parse(digits, System.Globalization.NumberStyles.None, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// The invariant culture keeps the Gregorian calendar, so the text can be read back by
    /// TryParseDate under any system language.
    /// </summary>
    private static string DateOf(DateTime edge) => edge.ToString("yyyyMMdd", System.Globalization.CultureInfo.InvariantCulture);

    private static string TimeOf(DateTime edge) => edge.ToString("HHmm", System.Globalization.CultureInfo.InvariantCulture);

    private static DateTime WithDate(DateTime edge, string text) =>
        TryParseDate(text, out var year, out var month, out var day) ? new(year, month, day, edge.Hour, edge.Minute, 0) : edge;

    private static DateTime WithTime(DateTime edge, string text) =>
        TryParseTime(text, out var hour, out var minute) ? new(edge.Year, edge.Month, edge.Day, hour, minute, edge.Second) : edge;
}

/// <summary>
/// Holds the active rows sorted by kind. LoadPool has to run before the lists are read, and
/// WikiItemInformation builds its groups from them, so after another LoadPool those groups must be
/// loaded anew as well.
/// </summary>
public sealed class WikiDataTable : Singleton<WikiDataTable>, ITable
{
    /// <summary>
    /// From a row's Index, not its Unique_index, to its costume series.
    /// </summary>
    private readonly Dictionary<int, int> m_CostumeSeriesIndexDic = [];
    private readonly List<WikiData> m_ListByWeapon = [], m_ListByDefenceSet = [], m_ListByWing = [];
    private readonly List<WikiData> m_ListByCostume = [], m_ListByCostumeWing = [], m_ListByCostumeWeapon = [];

    public void LoadPool()
    {
        m_CostumeSeriesIndexDic.Clear();
        // Each list must be named here. One left out would keep its old rows on a second load and
        // then hold them twice.
        foreach (var kind in (ReadOnlySpan<List<WikiData>>)[m_ListByWeapon, m_ListByDefenceSet, m_ListByWing, m_ListByCostume, m_ListByCostumeWing, m_ListByCostumeWeapon])
            kind.Clear();

        foreach (var row in TableHelper.ReadBinary<WikiData>().Where(static row => row.IsActive))
        {
            // A sub type that has no list yields null and the row is not listed, though its series
            // is still recorded below.
            GetListByType(row.SubType)?.Add(row);
            // If several rows share an Index, TryAdd keeps the series of the first.
            if (row.CostumeSeriesIndex > 0)
                m_CostumeSeriesIndexDic.TryAdd(row.Index, row.CostumeSeriesIndex);
        }
    }

    /// <summary>
    /// Like the getters below, this hands out the table's own list and not a copy. Callers must not
    /// change it, and LoadPool empties it under anyone who still holds it.
    /// </summary>
    public List<WikiData> GetAllByWeapon() => m_ListByWeapon;

    public List<WikiData> GetAllByDefenceSet() => m_ListByDefenceSet;

    public List<WikiData> GetAllByWing() => m_ListByWing;

    public List<WikiData> GetAllByCostume() => m_ListByCostume;

    public List<WikiData> GetAllByCostumeWing() => m_ListByCostumeWing;

    public List<WikiData> GetAllByCostumeWeapon() => m_ListByCostumeWeapon;

    /// <summary>The active groups of the kind that an item belongs to; null for one that the encyclopedia has nothing of.</summary>
    public List<WikiData>? GetListByType(E_ITEM_SUB_TYPE subType) => subType switch
    {
        E_ITEM_SUB_TYPE.EQUIP_WEAPON or E_ITEM_SUB_TYPE.EQUIP_ETHOS_WEAPON => m_ListByWeapon,
        E_ITEM_SUB_TYPE.EQUIP_TOP or E_ITEM_SUB_TYPE.EQUIP_BOTTOMS or E_ITEM_SUB_TYPE.EQUIP_GLOVES or E_ITEM_SUB_TYPE.EQUIP_SHOES or E_ITEM_SUB_TYPE.EQUIP_HEAD => m_ListByDefenceSet,
        E_ITEM_SUB_TYPE.EQUIP_WING => m_ListByWing,
        E_ITEM_SUB_TYPE.COSTUME_TOP or E_ITEM_SUB_TYPE.COSTUME_BOTTOMS or E_ITEM_SUB_TYPE.COSTUME_GLOVES or E_ITEM_SUB_TYPE.COSTUME_SHOES
            or E_ITEM_SUB_TYPE.COSTUME_HEAD or E_ITEM_SUB_TYPE.COSTUME_FACE => m_ListByCostume,
        E_ITEM_SUB_TYPE.COSTUME_WING => m_ListByCostumeWing,
        E_ITEM_SUB_TYPE.COSTUME_WEAPON => m_ListByCostumeWeapon,
        _ => null,
    };

    /// <summary>0 for a group of no series.</summary>
    public int GetCostueSeriesIndexByWikiIndex(int wikiIndex) => m_CostumeSeriesIndexDic.GetValueOrDefault(wikiIndex);
}

/// <summary>
/// Judges an item by the group that lists it. Find stops at the first match, so if that group is
/// closed, the answer is false even when a later one with the same item is open. A null list or an
/// item in no group gives null, which the comparison with true turns into false.
/// </summary>
public static class WikiDataHelper
{
    /// <summary>Whether the first group that has the item is open now.</summary>
    public static bool IsDateChecker(List<WikiData>? wikiList, ItemDataBlock.Handle data) =>
        wikiList?.Find(row => row.ItemIndices.Contains(data.Index))?.IsActiveAndAvailableIn(NetworkManager.instance.serverTime.GetCurrentTime(useUnscaledTime: true, useCheatableTime: true)) == true;
}
