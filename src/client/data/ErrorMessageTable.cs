/// <summary>
/// Finds the localized text for an E_RESULT by its number, among rows that LoadPool reads from the
/// binary table.
/// </summary>
[Table("TBL_ERROR_MESSAGE")]
public sealed class ErrorMessageData
{
    [CSVFieldInfo("E_Result", IsPrimaryKey = true)] public int ID { get; set; }
    [CSVFieldInfo("text_desc", Localize = true)] public string Description { get; set; } = "";
}

/// <summary>What the player reads when a request fails. A result without a text shows its name.</summary>
public sealed class ErrorMessageTable : Singleton<ErrorMessageTable>, ITable
{
    private Dictionary<int, ErrorMessageData> m_Dictionary = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public ErrorMessageData Get(E_RESULT errorResult)
    {
        var code = (int)errorResult;
        // The made-up row is stored, so later calls get the same object and the name is built
        // once, until LoadPool replaces the dictionary.
        if (!m_Dictionary.TryGetValue(code, out var data))
            m_Dictionary.Add(code, data = new ErrorMessageData { ID = code, Description = errorResult.ToString() });
        return data;
    }

    public string GetDescription(E_RESULT errorResult) => Get(errorResult).Description;
}
