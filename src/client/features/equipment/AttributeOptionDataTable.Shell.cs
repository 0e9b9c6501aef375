public partial class AttributeOptionDataTable : Singleton<AttributeOptionDataTable>, ITable
{
    /// <summary>
    /// Reads no table, and GetData answers null for every index, so callers have to handle that.
    /// </summary>
    public void LoadPool() { }

    public AttributeOptionData? GetData(int index) => null;
}

public partial class AttributeOptionData
{
    /// <summary>
    /// The text is empty whatever the properties of the option hold.
    /// </summary>
    public string GetAttributeText() => "";

    public string AttributeIcon { get; set; } = "";
    public int AttributeOptionGroupID { get; set; }

    public int AttributeLevel { get; set; }
    public E_ATTRIBUTE_OPTION_TYPE OptionType { get; set; }

    public int StatusIndex { get; set; }
    public int StatusValue { get; set; }
}
