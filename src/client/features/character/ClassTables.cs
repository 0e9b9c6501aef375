/// <summary>The items in which a class is shown.</summary>
[Table("TBL_CHARACTER_PREVIEW")]
public sealed class CharacterPreviewData
{
    [CSVFieldInfo("preview_index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Not unique: several rows may name the same class, which is why the table also groups its
    /// rows by this column.
    /// </summary>
    [CSVFieldInfo("ref_character_index", FKPath = typeof(CharacterDataRecord))] public int RefCharacterIndex { get; set; }
    [CSVFieldInfo("weapon", FKPath = typeof(ItemRawData))] public int weaponIndex { get; set; }
    [CSVFieldInfo("upper", FKPath = typeof(ItemRawData))] public int upperIndex { get; set; }
    [CSVFieldInfo("lower", FKPath = typeof(ItemRawData))] public int lowerIndex { get; set; }
    [CSVFieldInfo("glove", FKPath = typeof(ItemRawData))] public int gloveIndex { get; set; }
    [CSVFieldInfo("shoe", FKPath = typeof(ItemRawData))] public int shoeIndex { get; set; }
    [CSVFieldInfo("helmet", FKPath = typeof(ItemRawData))] public int helmetIndex { get; set; }

    /// <summary>
    /// Makes a client item of each index and equips it on the figure. The slot follows from the
    /// item's subtype, not from the column that named it. An index that yields no item, or a
    /// subtype without a slot, is passed over, and the figure keeps what it wore there.
    /// </summary>
    public void Dress(CharacterObjectData figure)
    {
        foreach (var index in (ReadOnlySpan<int>)[weaponIndex, upperIndex, lowerIndex, gloveIndex, shoeIndex, helmetIndex])
        {
            // The list pattern takes the first slot that the subtype allows and fails on an empty
            // list; slots [10, 12] would give 10.
            if (InvenItemClient.Create(ItemDataTable.instance.GetItemFromPool(index)) is { } item && ItemDataTable.SubTypeToCharacterEquipSlots(item.itemData.SubType) is [var slot, ..])
                figure.Equipments.Items.Equip(slot, item);
        }
    }
}

public sealed class CharacterPreviewDataTable : Singleton<CharacterPreviewDataTable>, ITable
{
    private List<CharacterPreviewData> m_List = [];
    private Dictionary<int, CharacterPreviewData> m_Dic = [];
    /// <summary>
    /// A class without rows has no entry, so a lookup gives null and GetItemsAtCharIndex passes
    /// over it. With a line-up of A, B, C and rows for A and B only, C gets the rows of B, the last
    /// that is not null.
    /// </summary>
    private Dictionary<int, List<CharacterPreviewData>> m_CharPrewviewDicByCharIndex = [];

    public void LoadPool()
    {
        // Has to come before the grouping, which is built from m_List. Both dictionaries hold rows
        // of this one read, so they must be renewed together.
        TableHelper.ReadBinary(out m_List, out m_Dic);
        m_CharPrewviewDicByCharIndex = m_List.GroupBy(row => row.RefCharacterIndex).ToDictionary(rows => rows.Key, rows => rows.ToList());
    }

    /// <summary>
    /// The key is the row's own preview_index, not the index of an item, and an unknown key gives
    /// null.
    /// </summary>
    public CharacterPreviewData? GetItem(int itemIndex) => m_Dic.GetValueOrDefault(itemIndex);

    /// <summary>The rows of the class, else those of the nearest class that it was awakened from.</summary>
    public List<CharacterPreviewData>? GetItemsAtCharIndex(int charIndex) =>
        CharacterDataTable.instance.GetCharacterIndexLineUp(charIndex).Select(m_CharPrewviewDicByCharIndex.GetValueOrDefault).LastOrDefault(rows => rows is not null);
}

/// <summary>The price of an account's n-th character.</summary>
[Table("TBL_CHARACTER_CREATE_COST")]
public sealed class CharacterCreateCostData
{
    /// <summary>
    /// Counts the character to be made, so the row with 3 prices the third one.
    /// </summary>
    [CSVFieldInfo("character_count", IsPrimaryKey = true)] public int CharacterCount { get; set; }
    [CSVFieldInfo("cost_type")] public int CostType { get; set; }
    [CSVFieldInfo("cost_value")] public int CostValue { get; set; }
}

public sealed class CharacterCreateCostDataTable : Singleton<CharacterCreateCostDataTable>, ITable
{
    private Dictionary<int, CharacterCreateCostData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>
    /// Null when the table has no row for that count; the caller has to decide what this means.
    /// </summary>
    public CharacterCreateCostData? GetItem(int characterCount) => m_Dictionary.GetValueOrDefault(characterCount);
}

/// <summary>One of the things that the creation screen says about a class.</summary>
[Table(SystemDefine.TableFileNames.CharacterInfoData)]
public sealed class CharacterInfoData
{
    [CSVFieldInfo("character_index", FKPath = typeof(CharacterDataRecord))] public int CharacterIndex { get; set; }
    /// <summary>
    /// Held as text: sorting by it as it stands would put "10" before "2".
    /// </summary>
    [CSVFieldInfo("order")] public string Order { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("desc", Localize = true)] public string Desc { get; set; } = "";
    [CSVFieldInfo("unique_index")] public int UniqueIndex { get; set; }
}

/// <summary>A <see cref="CharacterInfoData"/> as a row of a list.</summary>
public sealed record CharacterCreateData(string IconName, string Title, string Desc);

public sealed class CharacterInfoDataTable : Singleton<CharacterInfoDataTable>, ITable
{
    /// <summary>
    /// Null rather than empty until the table is read, so that Get can tell "not read yet" from "no
    /// rows".
    /// </summary>
    private List<CharacterInfoData>? m_DataList;

    public void LoadPool() => m_DataList = TableHelper.ReadBinary<CharacterInfoData>();

    /// <summary>
    /// Works before LoadPool too, as it then reads the table itself and keeps the rows. The result
    /// is a new list that the caller may change. It follows the table's order, not the Order
    /// column, and is empty for a class without rows.
    /// </summary>
    public List<CharacterInfoData> Get(int characterIndex) =>
        (m_DataList ??= TableHelper.ReadBinary<CharacterInfoData>()).FindAll(row => row.CharacterIndex == characterIndex);
}
