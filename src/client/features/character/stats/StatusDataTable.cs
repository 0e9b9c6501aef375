/// <summary>The definitions of all stats, and the stats that items, skills, titles and leagues grant.</summary>
public sealed partial class StatusDataTable : Singleton<StatusDataTable>, ITable
{
    private List<StatusData> m_List = [];
    private Dictionary<int, StatusData> m_Dictionary = [];

    /// <summary>A table of its own, for the server.</summary>
    public static StatusDataTable Of(List<StatusData> rows) => new() { m_List = rows, m_Dictionary = rows.ToDictionary(row => row.StatusIndex) };

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Dictionary);

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() =>
        TableHelper.ReadCSV(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<StatusData>(), out m_List, out m_Dictionary);

    public void ClearList() => (m_List, m_Dictionary) = ([], []);

    /// <summary>The table's own list, in type order.</summary>
    public List<StatusData> GetItemsFromPool() => m_List;

    public StatusData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);
}
