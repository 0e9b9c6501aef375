namespace Brask.DataTypes;

/// <summary>
/// Finds the text sources of tables. A table may be written in several files of its name, one in each feature's folder;
/// every file has its own header line and names only the columns that it needs.
/// </summary>
public static class TableSources
{
    /// <summary>Holds the prologue's own copies, which are no part of the tables.</summary>
    public const string PrePlayFolder = "PrePlay";

    /// <summary>The files of that name in the folder itself and below it, in this order.</summary>
    public static string[] Find(string sourceFolder, string fileName) => !Directory.Exists(sourceFolder) ? [] :
    [
        .. Directory.EnumerateFiles(sourceFolder, fileName, SearchOption.AllDirectories)
            .Select(file => (File: file, Folder: Path.GetDirectoryName(Path.GetRelativePath(sourceFolder, file))!))
            .Where(static found => !found.Folder.StartsWith(PrePlayFolder, StringComparison.Ordinal))
            .OrderBy(static found => found.Folder, StringComparer.Ordinal)
            .Select(static found => found.File),
    ];

    public static string[] OfTable(string sourceFolder, string tableName) => Find(sourceFolder, tableName + SystemDefine.CSV_EXTENSION);

    /// <summary>The same for each table, in one search: for whoever reads many.</summary>
    public static ILookup<string, string> OfAllTables(string sourceFolder) => OfTable(sourceFolder, "*").ToLookup(static file => Path.GetFileNameWithoutExtension(file));

    /// <summary>The names of the tables that the maps have of one kind: "Field_Tarsk_01_Obj" for the postfix "_Obj".</summary>
    public static IEnumerable<string> NamesEndingWith(string sourceFolder, string postfix) =>
        OfTable(sourceFolder, "*" + postfix).Select(static file => Path.GetFileNameWithoutExtension(file)).Distinct();

    /// <summary>The rows of all files of a table, in one language.</summary>
    public static List<T> Read<T>(string sourceFolder, string tableName, Languages language = Languages.Japanese, DateTime? today = null) =>
        (List<T>)TableHelper.ReadSource(typeof(T), OfTable(sourceFolder, tableName), language, today);
}
