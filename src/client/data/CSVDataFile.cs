using Engine;

/// <summary>The rows of one of a map's own tables. The game loads them with the map; the editing tools also save them.</summary>
public class CSVDataFile<tData> where tData : class, new()
{
    private Dictionary<int, tData> m_memoryDataDic = [];
    private List<tData>? m_memoryDataList;

    public Dictionary<int, tData> MemoryDatadic => m_memoryDataDic;

    /// <summary>For tables that are read as a plain list.</summary>
    public List<tData>? MemoryDataList => m_memoryDataList;

    public int DataCount => m_memoryDataDic.Count;

    public Dictionary<int, tData>.ValueCollection Values => m_memoryDataDic.Values;

    /// <summary>Takes the rows of the binary file in place of those held. False, and no rows, without a readable file.</summary>
    public bool Load(string subDirectory, string tableName)
    {
        Clear();
        return Load(subDirectory, tableName, fileName => TableHelper.ReadBinary(fileName, out m_memoryDataDic));
    }

    public bool LoadList(string subDirectory, string tableName)
    {
        Clear();
        return Load(subDirectory, tableName, fileName =>
        {
            m_memoryDataList = null;
            TableHelper.ReadBinary(fileName, out m_memoryDataList);
        });
    }

    public void Save(string subDirectory, string tableName) => Save(subDirectory, tableName, [.. Values]);

    public void SaveList(string subDirectory, string tableName) => Save(subDirectory, tableName, m_memoryDataList ?? []);

    public void SaveServerFile(string fileName_CSV) => TableHelper.WriteCSV(fileName_CSV, [.. Values], '|');

    /// <summary>Asks for the text file, which only the editing tools have.</summary>
    public bool CheckFileExist(string subDirectory, string tableName) => File.Exists(TableHelper.GetFileName_CSV(subDirectory, tableName));

    public void Clear() => m_memoryDataDic.Clear();

    public tData? Get(int key) => m_memoryDataDic.GetValueOrDefault(key);

    public bool ContainsKey(int index) => m_memoryDataDic.ContainsKey(index);

    public Dictionary<int, tData>.Enumerator GetEnumerator() => m_memoryDataDic.GetEnumerator();

    /// <summary>Leaves a row that already has the key.</summary>
    public void Add(int key, tData newData) => m_memoryDataDic.TryAdd(key, newData);

    public void Add(tData newData) => (m_memoryDataList ??= []).Add(newData);

    public void Remove(int key) => m_memoryDataDic.Remove(key);

    /// <summary>A key above the number of rows that no row has.</summary>
    public int CreateDataKey()
    {
        var key = DataCount + 1;
        while (ContainsKey(key))
            key++;
        return key;
    }

    public int GetMaxKey() => DataCount == 0 ? 1 : m_memoryDataDic.Keys.Max();

    /// <summary>The keys from 1 up to the largest that no row has.</summary>
    public List<int> GetFragmentationIndexList()
    {
        var free = new List<int>();
        var largest = DataCount == 0 ? 0 : GetMaxKey();
        for (var key = 1; key < largest; key++)
        {
            if (!ContainsKey(key))
                free.Add(key);
        }
        return free;
    }

    private static void Save(string subDirectory, string tableName, List<tData> rows)
    {
        TableHelper.WriteCSV(TableHelper.GetFileName_CSV(subDirectory, tableName), rows, '|');
        TableHelper.WriteBinary(TableHelper.GetFileName_BIN(subDirectory, tableName), rows);
    }

    /// <summary>A file that cannot be read is removed, so that the next start downloads it again.</summary>
    private bool Load(string subDirectory, string tableName, Action<string> read)
    {
        var name = Path.Combine(subDirectory, tableName + ".bytes");
        if (!AppFolders.TryJoinBelow(TableHelper.GetLocalizedTableDirectory(), name, out var fileName) || !File.Exists(fileName))
            return false;

        try
        {
            read(fileName);
            return true;
        }
        catch (Exception exception)
        {
            Debug.LogWarning($"{name}: {exception.Message}");
            m_memoryDataDic = [];
            File.Delete(fileName);
            UtilCode.GoIntro();
            return false;
        }
    }
}
