/*
 * Loads the tables of slots, pages and regions, and reads and writes the colours that slot rows
 * carry as text. Each table is filled either from its binary through LoadPool or, for slots and
 * keyed tables, from given rows through Of; both ways end in the same Fill. Lookups work only
 * after that, and before it they find nothing. Slots are found by a key made of page and slot
 * index, pages by their place in ascending order, and the rows of a MoonstoneTable by the key that
 * its subclass names.
 */
using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using Brask.DataTypes;
using Engine;

/// <summary>A slot of a page. It takes the moonstones of one region, and a quest opens it.</summary>
[Table("TBL_MOONSTONE_SLOT")]
public sealed class MoonstoneSlotData
{
    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int UniqueIndex { get; set; }
    [CSVFieldInfo("page")] public short Page { get; set; }
    [CSVFieldInfo("slot_index")] public short SlotIndex { get; set; }

    /// <summary>With 0 the slot stays closed for the realm.</summary>
    [CSVFieldInfo("limit_quest_index_hollin", FKPath = typeof(QuestRawData))] public int LimitQuestIndexHollin { get; set; }

    /// <inheritdoc cref="LimitQuestIndexHollin"/>
    [CSVFieldInfo("limit_quest_index_tarsk", FKPath = typeof(QuestRawData))] public int LimitQuestIndexTarsk { get; set; }

    /// <summary>The region, as a map.</summary>
    [CSVFieldInfo("limit_link_map_index", FKPath = typeof(SceneData))] public int LimitLinkMapIndex { get; set; }

    /// <summary>The region's name.</summary>
    [CSVFieldInfo("description")] public string Description { get; set; } = "";

    /// <summary>Tells how the slot opens.</summary>
    [CSVFieldInfo("hollin_text")] public string HollinText { get; set; } = "";

    /// <inheritdoc cref="HollinText"/>
    [CSVFieldInfo("tarsk_text")] public string TarskText { get; set; } = "";
    [CSVFieldInfo("slot_bg_image", IsSprite = true)] public string SlotBackgroundImage { get; set; } = "";

    /// <inheritdoc cref="MoonstoneColor"/>
    [CSVFieldInfo("slot_bg_color")]
    public string SlotBackgroundHexcolor
    {
        // Written from the parsed colour and not from the text that was read, so a name comes back
        // as hex digits.
        get => MoonstoneColor.ToText(SlotBackgroundColor);
        // Passes the current colour along, so that unreadable text leaves it as it was.
        set => SlotBackgroundColor = MoonstoneColor.Read(value, SlotBackgroundColor);
    }

    [CSVFieldInfo("page_effect_prefab")] public string PageEffectPrefab { get; set; } = "";
    [CSVFieldInfo("slot_effect_prefab")] public string SlotEffectPrefab { get; set; } = "";

    public Color SlotBackgroundColor { get; private set; } = MoonstoneColor.InvalidColor;

    /// <summary>
    /// Any other realm gets 0, the same value that keeps a slot closed.
    /// </summary>
    public int LimitQuestIndexOf(E_REALM realm) => realm switch
    {
        E_REALM.TARSK => LimitQuestIndexTarsk,
        E_REALM.HOLLIN => LimitQuestIndexHollin,
        _ => 0,
    };
}

public sealed class MoonstoneSlotDataTable : Singleton<MoonstoneSlotDataTable>, ITable
{
    /// <summary>
    /// Keyed by MakeKey. Filling and searching must both use it, or slots would not be found.
    /// </summary>
    private readonly Dictionary<int, MoonstoneSlotData> m_PageSlotKeyDictionary = [];
    /// <summary>
    /// Holds the same row objects as the dictionary above, so a change to a row shows in both.
    /// </summary>
    private readonly Dictionary<short, List<MoonstoneSlotData>> m_PageList = [];
    private List<MoonstoneSlotData> m_List = [];

    /// <summary>In the file's order.</summary>
    public IReadOnlyList<MoonstoneSlotData> AllSlotDataList => m_List;

    /// <summary>A table of its own, for the server.</summary>
    public static MoonstoneSlotDataTable Of(IEnumerable<MoonstoneSlotData> rows)
    {
        var table = new MoonstoneSlotDataTable();
        table.Fill([.. rows]);
        return table;
    }

    /// <summary>
    /// Packs both numbers into one int, with the page first. Swapping the arguments names another
    /// slot.
    /// </summary>
    public static int MakeKey(short page, short slotIndex) => new Int32KeyMaker().MakeKey(page, slotIndex);

    public void LoadPool() => Fill(TableHelper.ReadBinary<MoonstoneSlotData>());

    /// <summary>
    /// Negative numbers are refused before a key is made from them; a pair that is merely unknown
    /// gives null from the dictionary.
    /// </summary>
    public MoonstoneSlotData? FindByPageAndSlotIndex(short page, short slotIndex) =>
        page < 0 || slotIndex < 0 ? null : m_PageSlotKeyDictionary.GetValueOrDefault(MakeKey(page, slotIndex));

    public bool IsValidPageAndSlotIndex(short page, short slotIndex) => FindByPageAndSlotIndex(page, slotIndex) is not null;

    /// <summary>By ascending slot index; null for a page without slots.</summary>
    public List<MoonstoneSlotData>? GetListInPage(short page) => m_PageList.GetValueOrDefault(page);

    /// <summary>
    /// Shorts are subtracted as ints, so the difference can't overflow.
    /// </summary>
    public static int OrderBySlotIndexASC(MoonstoneSlotData left, MoonstoneSlotData right) => left.SlotIndex - right.SlotIndex;

    private void Fill(List<MoonstoneSlotData> rows)
    {
        // Keeps the list itself, in its order. The page lists below are copies, so sorting them
        // doesn't disturb it.
        m_List = rows;
        // Both lookups are emptied first. Otherwise a second load would fail on keys left from the
        // first, since Add throws on a key that is present. For the same reason, two rows with one
        // page and slot index fail the load.
        m_PageSlotKeyDictionary.Clear();
        m_PageList.Clear();
        foreach (var row in rows)
            m_PageSlotKeyDictionary.Add(MakeKey(row.Page, row.SlotIndex), row);
        foreach (var page in rows.GroupBy(row => row.Page))
        {
            // Only pages that have rows get an entry, so GetListInPage never returns an empty list
            // from here.
            m_PageList[page.Key] = [.. page];
            m_PageList[page.Key].Sort(OrderBySlotIndexASC);
        }
    }
}

[Table("TBL_MOONSTONE_PAGE")]
public sealed class MoonstonePageData
{
    [CSVFieldInfo("page", IsPrimaryKey = true)] public short Page { get; set; }
    [CSVFieldInfo("title")] public string Title { get; set; } = "";
    [CSVFieldInfo("description")] public string Description { get; set; } = "";

    /// <summary>The template that lays out its slots.</summary>
    [CSVFieldInfo("ui_prefab")] public string PrefabName { get; set; } = "";
}

public sealed class MoonstonePageDataTable : Singleton<MoonstonePageDataTable>, ITable
{
    private List<MoonstonePageData> m_List = [];

    public int NumberOfPages => m_List.Count;

    public void LoadPool()
    {
        m_List = TableHelper.ReadBinary<MoonstonePageData>();
        // The ordered index of a page is its position after this sort, not its number, and the
        // methods below count on it.
        m_List.Sort(OrderByPageASC);
    }

    /// <summary>
    /// Null for any position outside the list, including -1.
    /// </summary>
    public MoonstonePageData? GetOrderedDataAtIndex(int index) => m_List.ElementAtOrDefault(index);

    public bool TryGetDataWithOrderedIndex(short page, [NotNullWhen(true)] out MoonstonePageData? data, out int orderedIndex)
    {
        // An unknown page gives -1, which the next lookup turns into null and so into false. With
        // pages 1, 3 and 5, page 3 has the ordered index 1.
        orderedIndex = m_List.FindIndex(row => row.Page == page);
        data = GetOrderedDataAtIndex(orderedIndex);
        return data is not null;
    }

    /// <summary>
    /// Searches by page number, whereas GetOrderedDataAtIndex takes a position.
    /// </summary>
    public MoonstonePageData? Get(short page) => m_List.Find(row => row.Page == page);

    public static int OrderByPageASC(MoonstonePageData left, MoonstonePageData right) => left.Page - right.Page;
}

/// <summary>The region that a moonstone belongs to.</summary>
[Table("TBL_MOONSTONE_MAP_LINK")]
public sealed class MoonstoneMapLinkData
{
    [CSVFieldInfo("item_index", IsPrimaryKey = true, FKPath = typeof(ItemRawData))] public int ItemIndex { get; set; }
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }
}

public sealed class MoonstoneMapLinkDataTable : MoonstoneTable<MoonstoneMapLinkDataTable, MoonstoneMapLinkData, int>
{
    /// <summary>0 or less for none.</summary>
    public int FindMapIndexFromItem(int itemIndex) => Find(itemIndex)?.MapIndex ?? 0;

    /// <summary>
    /// The item index alone is the key, so an item can belong to one region at most.
    /// </summary>
    protected override int KeyOf(MoonstoneMapLinkData row) => row.ItemIndex;
}

/// <summary>Rows found by one number, into which their keys are packed. Two rows with one key fail the table.</summary>
public abstract class MoonstoneTable<TTable, TRow, TKey> : Singleton<TTable>, ITable
    where TTable : MoonstoneTable<TTable, TRow, TKey>, new() where TRow : class, new() where TKey : notnull
{
    /// <summary>
    /// Replaced as a whole by Fill and never changed in place.
    /// </summary>
    private Dictionary<TKey, TRow> m_Dictionary = [];

    /// <summary>A table of its own, for the server.</summary>
    public static TTable Of(IEnumerable<TRow> rows)
    {
        var table = new TTable();
        table.Fill(rows);
        return table;
    }

    public void LoadPool() => Fill(TableHelper.ReadBinary<TRow>());

    /// <summary>
    /// Must give a different key for each row. It runs while the table is being filled, so it
    /// should depend on the row alone.
    /// </summary>
    protected abstract TKey KeyOf(TRow row);

    protected TRow? Find(TKey key) => m_Dictionary.GetValueOrDefault(key);

    /// <summary>
    /// ToDictionary throws on a repeated key before the assignment takes place, so a failed load
    /// leaves the former rows in use.
    /// </summary>
    private void Fill(IEnumerable<TRow> rows) => m_Dictionary = rows.ToDictionary(KeyOf);
}

/// <summary>The tables write a colour as "#" with 3, 4, 6 or 8 digits, or as its name. Empty text stands for no colour; what cannot be read changes nothing.</summary>
internal static class MoonstoneColor
{
    /// <summary>
    /// Doubles as the mark for no colour: empty text is read as it, and ToText writes it as empty
    /// text.
    /// </summary>
    public static readonly Color InvalidColor = Color.Clear;

    public static Color Read(string text, Color current)
    {
        if (text.Length == 0)
            return InvalidColor;
        // Lengths 4 and 5 are "#" with 3 or 4 digits. Each digit is doubled and the "#" dropped,
        // so "#1AF" is parsed as "11AAFF". Other lengths are passed on as they are, and a failed
        // parse returns the current colour.
        if (text[0] == '#')
            return Color.TryParse(text.Length is 4 or 5 ? string.Concat(text.Skip(1).Select(digit => new string(digit, 2))) : text, out var color) ? color : current;

        // FromName doesn't throw on an unknown name but returns a colour that isn't a known one,
        // hence the test below. That test also refuses names of system colours, which depend on
        // the user's desktop. Channels go from 0 to 255 down to 0 to 1.
        var named = System.Drawing.Color.FromName(text);
        return named is { IsKnownColor: true, IsSystemColor: false } ? new(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f) : current;
    }

    /// <summary>
    /// The byte order is reversed before printing, and X8 pads with zeros, so the text has "#" and
    /// 8 digits whatever the colour.
    /// </summary>
    public static string ToText(Color color) => color == InvalidColor ? "" : $"#{BinaryPrimitives.ReverseEndianness(color.ToRgba32()):X8}";
}
