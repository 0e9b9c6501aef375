/// <summary>One level of the attribute of a weapon or accessory.</summary>
[Table("TBL_ATTRIBUTE_OPTION")]
public sealed class AttributeOptionData
{
    /// <summary>
    /// Text number of the first attribute name. The names have to follow one another in the order
    /// of the option types: type 1 gives this number, type 3 gives 17004375.
    /// </summary>
    private const int FirstName = 17004373;

    [CSVFieldInfo("OptionIndex", IsPrimaryKey = true)] public int OptionIndex { get; set; }

    /// <summary>All levels of one attribute for one kind of item.</summary>
    [CSVFieldInfo("AttributeOptionGroupID")] public int AttributeOptionGroupID { get; set; }
    [CSVFieldInfo("AttributeOptionType")] public E_ATTRIBUTE_OPTION_TYPE OptionType { get; set; }
    /// <summary>
    /// Identifies a row together with the group, which is how GetData finds the level of an item's
    /// attribute.
    /// </summary>
    [CSVFieldInfo("AttributeLevel")] public int AttributeLevel { get; set; }
    [CSVFieldInfo("StatusIndex")] public int StatusIndex { get; set; }
    [CSVFieldInfo("StatusValue")] public int StatusValue { get; set; }
    [CSVFieldInfo("AttributeIcon", IsSprite = true)] public string AttributeIcon { get; set; } = "";

    public void AddStats(StatusCollection status) => status.AddRoughValues((StatusIndex, StatusValue));

    /// <summary>
    /// Checks the range first, as a type outside it would point to an unrelated text. NONE and MAX
    /// themselves give an empty text.
    /// </summary>
    public string GetAttributeText() => OptionType is > E_ATTRIBUTE_OPTION_TYPE.NONE and < E_ATTRIBUTE_OPTION_TYPE.MAX ? ((TextEnum)(FirstName + (int)OptionType - 1)).Text() : "";
}

public sealed class AttributeOptionDataTable : Singleton<AttributeOptionDataTable>, ITable
{
    private Dictionary<int, AttributeOptionData> m_data = [];

    /// <summary>
    /// Fills the table from rows in memory instead of the file. Two rows with the same OptionIndex
    /// make ToDictionary throw.
    /// </summary>
    public List<AttributeOptionData> List { init => m_data = value.ToDictionary(row => row.OptionIndex); }

    public void LoadPool() => TableHelper.ReadBinary(out m_data);

    public AttributeOptionData? GetData(int optionIndex) => m_data.GetValueOrDefault(optionIndex);

    /// <summary>
    /// An unknown index counts as NONE, so callers need no check for null.
    /// </summary>
    public E_ATTRIBUTE_OPTION_TYPE GetOptionType(int optionIndex) => GetData(optionIndex)?.OptionType ?? E_ATTRIBUTE_OPTION_TYPE.NONE;

    /// <summary>
    /// Searches all rows, as the dictionary is keyed by OptionIndex only. Null when the group has
    /// no such level, for instance past its highest.
    /// </summary>
    public AttributeOptionData? GetData(int groupID, int attributeLevel) =>
        m_data.Values.FirstOrDefault(row => row.AttributeOptionGroupID == groupID && row.AttributeLevel == attributeLevel);
}
