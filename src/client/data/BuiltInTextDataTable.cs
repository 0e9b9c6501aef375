/// <summary>A text that ships with the client.</summary>
[Table("TBL_BUILTIN_TEXT", BuiltInData = true)]
public sealed class BuiltInTextData
{
    private string? m_TextSaved;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int TextID { get; set; }
    [CSVFieldInfo("text_enum")] public string TextEnum { get; set; } = "";

    /// <summary>The Korean text, and that of any language without one of its own.</summary>
    [CSVFieldInfo("kr", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE, Localize = true)]
    public string m_Text { get; set; } = "";

    /// <summary>The same with names in the place of their tags.</summary>
    public string Text
    {
        get => m_TextSaved ??= Singleton<NounSubstitutionUtil>.instance.Do(m_Text).text;
        set => (m_Text, m_TextSaved) = (value, null);
    }

    /// <summary>The other languages' texts, each at its language's number.</summary>
    [CSVFieldInfo("localize", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE, Localize = true, Separator = '$')]
    public string[]? m_LocalText { get; set; }
}

/// <summary>The texts of the screens that come before the tables.</summary>
[LoadedOnDemand]
public sealed class BuiltInTextDataTable : Singleton<BuiltInTextDataTable>, ITable
{
    private Dictionary<int, BuiltInTextData>? m_Dictionary;

    public IReadOnlyDictionary<int, BuiltInTextData>? Dictionary => m_Dictionary;

    public void LoadPool() =>
        m_Dictionary = TableHelper.ReadCSV<int, BuiltInTextData>("Table/", SystemDefine.BUILTIN_TEXT_TABLE_FILENAME);

    public BuiltInTextData? GetTextData(int textID) => m_Dictionary!.GetValueOrDefault(textID);

    public string GetText(BuiltInTextEnum textEnum) => GetText((int)textEnum);

    public string GetText(int textID)
    {
        if (m_Dictionary is null)
            LoadPool();

        if (GetTextData(textID) is not { } data)
            return TextDataTable.MissingText(textID);

        var language = (int)GameApp.ActiveLanguage;
        var local = GameApp.ActiveLanguage is Languages.None or Languages.Korean ? null : data.m_LocalText;
        return language < local?.Length && local[language] != "" ? local[language] : data.Text;
    }
}
