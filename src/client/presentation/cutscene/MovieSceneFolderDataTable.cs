/// <summary>A folder in which an editing tool groups the events of a cut-scene. Playing does not read it.</summary>
[Table("TBL_MOVIESCENE_FOLDER")]
public sealed class MovieSceneFolderData
{
    /// <summary>
    /// InsertFolder gives this parent to the folder it adds; the numbers that FindLastFolder hands
    /// out begin at 0.
    /// </summary>
    public const int NoParent = -1;

    [CSVFieldInfo("groupIndex")] public int GroupIndex { get; set; }
    [CSVFieldInfo("parentFolderIndex")] public int ParentFolderIndex { get; set; }
    [CSVFieldInfo("folderIndex")] public int FolderIndex { get; set; }
    [CSVFieldInfo("timeOffset", SpecialDataType = SpecialDataTypes.FLOAT_TWO_DECIMAL_PLACES)] public float TimeOffset { get; set; }
}

[LoadedOnDemand]
public sealed class MovieSceneFolderDataTable : Singleton<MovieSceneFolderDataTable>, ITable
{
    private Dictionary<int, List<MovieSceneFolderData>>? m_movieSceneFolderDictionary;

    /// <summary>
    /// The binary table is read on first use and then kept. Grouping keeps the order of the rows,
    /// and FindLastFolder relies on that order. Edits change these lists in place, so they can be
    /// read back before Save.
    /// </summary>
    private Dictionary<int, List<MovieSceneFolderData>> Folders => m_movieSceneFolderDictionary ??=
        TableHelper.ReadBinary<MovieSceneFolderData>().GroupBy(static row => row.GroupIndex).ToDictionary(static group => group.Key, static group => group.ToList());

    public void LoadPool() => _ = Folders;

    /// <summary>
    /// Null for a group without an entry. The list is the table's own, so a change made to it goes
    /// into the next Save.
    /// </summary>
    public List<MovieSceneFolderData>? GetFromPool(int groupIndex) => Folders.GetValueOrDefault(groupIndex);

    public void ClearFolder(int groupIndex) => Folders.Remove(groupIndex);

    public void RemoveFolder(int groupIndex, int folderIndex)
    {
        // Find goes through FoldersOf, so asking for an unknown group leaves an empty list behind;
        // Save writes no row for it.
        if (Find(groupIndex, folderIndex) is { } folder)
            FoldersOf(groupIndex).Remove(folder);
    }

    public void InsertFolder(int groupIndex, int folderIndex)
    {
        if (Find(groupIndex, folderIndex) is null)
            Append(groupIndex, MovieSceneFolderData.NoParent, folderIndex);
    }

    /// <summary>
    /// The number is taken before the row is added and follows the last row in list order: after 0,
    /// 1 and 4 comes 5, and an empty group starts at 0.
    /// </summary>
    public void AddFolder(int groupIndex, int parentFolderIndex) => Append(groupIndex, parentFolderIndex, FindLastFolder(groupIndex));

    /// <summary>The number after that of the last folder.</summary>
    public int FindLastFolder(int groupIndex) => GetFromPool(groupIndex) is [.., var last] ? last.FolderIndex + 1 : 0;

    public void Save()
    {
        // Groups are sorted by number, but folders keep their list order. Both files are written
        // from this one list and so hold the same rows.
        List<MovieSceneFolderData> all = [.. Folders.OrderBy(static pair => pair.Key).SelectMany(static pair => pair.Value)];
        TableHelper.WriteCSV(all, '|');
        TableHelper.WriteBinary(all);
    }

    private List<MovieSceneFolderData> FoldersOf(int groupIndex) => GetFromPool(groupIndex) ?? (Folders[groupIndex] = []);

    private MovieSceneFolderData? Find(int groupIndex, int folderIndex) => FoldersOf(groupIndex).Find(folder => folder.FolderIndex == folderIndex);

    private void Append(int groupIndex, int parent, int folderIndex) =>
        FoldersOf(groupIndex).Add(new() { GroupIndex = groupIndex, ParentFolderIndex = parent, FolderIndex = folderIndex });
}
