/// <summary>The colours of a costume's four dyed areas, and of its swatch; each from 0 to 255.</summary>
[Table("TBL_CHARACTER_COSTUMECOLOR")]
public sealed class CharacterCostumeColorData
{
    [CSVFieldInfo("costume_color_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("color_name", Localize = true)] public string colorName { get; set; } = "";
    [CSVFieldInfo("color_R")] public int colorR { get; set; }
    [CSVFieldInfo("color_G")] public int colorG { get; set; }
    [CSVFieldInfo("color_B")] public int colorB { get; set; }
    [CSVFieldInfo("D_S_Color_R")] public int dsColorR { get; set; }
    [CSVFieldInfo("D_S_Color_G")] public int dsColorG { get; set; }
    [CSVFieldInfo("D_S_Color_B")] public int dsColorB { get; set; }
    [CSVFieldInfo("C_Color_R")] public int cColorR { get; set; }
    [CSVFieldInfo("C_Color_G")] public int cColorG { get; set; }
    [CSVFieldInfo("C_Color_B")] public int cColorB { get; set; }
    [CSVFieldInfo("D_Color_R")] public int dColorR { get; set; }
    [CSVFieldInfo("D_Color_G")] public int dColorG { get; set; }
    [CSVFieldInfo("D_Color_B")] public int dColorB { get; set; }
    /// <summary>
    /// The swatch parts are floats, unlike the dye parts; IconColor cuts them down to bytes.
    /// </summary>
    [CSVFieldInfo("icon_color_R")] public float iconColorR { get; set; }
    [CSVFieldInfo("icon_color_G")] public float iconColorG { get; set; }
    [CSVFieldInfo("icon_color_B")] public float iconColorB { get; set; }

    /// <summary>
    /// Packs the parts as 0xRRGGBB: 255, 128 and 0 give 0xFF8000. Fractions are dropped, so 127.9
    /// counts as 127, and the parts must lie within 0 to 255 to fit a byte.
    /// </summary>
    public Engine.Color IconColor => Engine.Color.FromRgb((uint)((byte)iconColorR << 16 | (byte)iconColorG << 8 | (byte)iconColorB));
}

public sealed class CharacterCostumeColorDataTable : Singleton<CharacterCostumeColorDataTable>, ITable
{
    /// <summary>
    /// Starts empty, so a lookup before LoadPool gives null and does not throw.
    /// </summary>
    private Dictionary<int, CharacterCostumeColorData> m_rows = [];

    /// <summary>
    /// Puts a new dictionary in place of the old one, so loading again leaves no earlier rows
    /// behind.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_rows);

    /// <summary>
    /// An index without a row gives null, which callers must check.
    /// </summary>
    public CharacterCostumeColorData? GetCharacterCostumeColorData(int index) => m_rows.GetValueOrDefault(index);
}
