using Brask.DataTypes;

/// <summary>What to tell the player when the account service refuses.</summary>
[Table("TBL_ZELQO_ERROR_CODE", BuiltInData = true)]
public sealed class ZelqoErrorCodeData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; } = -1;

    /// <summary>The Korean text, and that of any language without one of its own.</summary>
    [CSVFieldInfo("message", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE)] public string Message { get; set; } = "";

    /// <summary>The other languages' texts, each at its language's number.</summary>
    [CSVFieldInfo("localize", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE, Separator = '$')] public string[]? m_LocalText { get; set; }
}

/// <summary>Ships with the client: the account service is asked before any table is there.</summary>
public sealed class ZelqoErrorCodeDataTable : Singleton<ZelqoErrorCodeDataTable>
{
    private Dictionary<int, ZelqoErrorCodeData> m_Items = [];

    public void LoadPool() => m_Items = TableHelper.ReadCSV<int, ZelqoErrorCodeData>("Table/", "TBL_ZELQO_ERROR_CODE");

    public string GetText(int errorCode)
    {
        if (!m_Items.TryGetValue(errorCode, out var data))
        {
            CrashReporter.instance.LogException($"Undefined zelqo errorCode:{errorCode}", "");
            return BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.PLATFORMZELQO_ERROR);
        }

        var language = (int)GameApp.ActiveLanguage;
        var local = GameApp.ActiveLanguage is Languages.None or Languages.Korean ? null : data.m_LocalText;
        return language < local?.Length && local[language] != "" ? local[language] : data.Message;
    }
}
