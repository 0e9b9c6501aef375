/*
 * Gives the name index, icons and colour of an attribute by its number. LoadPool fills the
 * dictionary that the lookups share; before that, or for an unknown number, they yield null or
 * Color.Clear instead of failing.
 */
using Engine;

/// <summary>How an attribute of weapons and jewels is called and shown.</summary>
[Table(SystemDefine.TableFileNames.AttributeInfo)]
public sealed class AttributeInfoData
{
    /// <summary>
    /// Filled at the first read of AttributeColor and then kept, so a later change of
    /// AttributeColorString has no effect.
    /// </summary>
    private Color? m_AttributeColor;

    [CSVFieldInfo("AttributeType", IsPrimaryKey = true)] public int AttributeType { get; set; }
    [CSVFieldInfo("NameTextIndex")] public int NameTextIndex { get; set; }
    [CSVFieldInfo("IconCircle")] public string IconCircle { get; set; } = "";
    [CSVFieldInfo("IconRect")] public string IconRect { get; set; } = "";

    /// <summary>Six hexadecimal digits.</summary>
    [CSVFieldInfo("AttributeColorString")] public string AttributeColorString { get; set; } = "";
    [CSVFieldInfo("MinAttributeDmgTextIndex")] public int MinAttributeDmgTextIndex { get; set; }
    [CSVFieldInfo("IconEthosAttribute")] public string IconEthosAttribute { get; set; } = "";

    /// <summary>
    /// The table leaves out the number sign that the parser is given: FF0000 is read as #FF0000.
    /// Text that cannot be parsed becomes Color.Clear, which is kept as well and not tried again.
    /// </summary>
    public Color AttributeColor => m_AttributeColor ??= Color.TryParse($"#{AttributeColorString}", out var color) ? color : Color.Clear;
}

public sealed class AttributeInfoDataTable : Singleton<AttributeInfoDataTable>, ITable
{
    private Dictionary<int, AttributeInfoData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    /// <summary>In the order of the table.</summary>
    public IReadOnlyCollection<AttributeInfoData> GetList() => m_Dictionary.Values;

    public AttributeInfoData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    /// <summary>Clear for an attribute that there is not.</summary>
    public Color GetAttributeColor(int index) => GetItemFromPool(index)?.AttributeColor ?? Color.Clear;
}
