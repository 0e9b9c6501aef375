/*
 * Compares a stamp of each table's sources with the one in the shared state, checks and rebuilds
 * the tables whose stamp differs, and copies the rest from the current version. Update fills the
 * next version's folder language by language: first the single tables with their list, then the
 * bundle of blocks with a list of its own. The lists hold a hash of each file, so comparing them
 * with the current ones tells whether the version goes up or the new folder is dropped.
 */
using System.Reflection;
using System.Security.Cryptography;
using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>Makes the binary tables of each language with their list, and one bundle of the tables that are assets.</summary>
internal sealed class TablePublisher(string contentFolder, string targetFolder, PublishedState state, string[] program)
{
    public const string SourceFolder = "table";
    private const string ListFile = "dbfilelist.bytes", Extension = ".bytes";

    private readonly string sources = Path.Combine(contentFolder, SourceFolder);
    /// <summary>
    /// Takes the version at construction, so the state must hold the published one by then: with 4,
    /// the current folder is "4" and the next "5".
    /// </summary>
    private readonly Release release = new(Path.Combine(targetFolder, VersionInfo.TABLE_FOLDER_NAME), state.TableVersion);

    public static bool IsSource(SourceFile file) => file.Path.StartsWith(SourceFolder + "/", StringComparison.Ordinal);

    /// <returns>The version of the tables.</returns>
    public int Update(SourceFile[] files)
    {
        var tables = TableHelper.GetTypes().ToDictionary(
            static table => table.Key,
            table => files.Where(file => IsSourceOf(file, table.Value)).ToArray());
        // The set is filled at once, so that each table's new stamp is recorded before the early
        // return below.
        var stale = tables.Where(table => IsStale(table.Key.FullName!, table.Value)).Select(static table => table.Key).ToHashSet();
        // A change to any file below the table folder makes the blocks stale, whatever its
        // extension.
        var hasStaleBlocks = IsStale(Utility.ASSET_DATA_BUNDLE_NAME, [.. files.Where(IsSource)]);
        if (stale.Count == 0 && !hasStaleBlocks)
            return state.TableVersion;

        // Keys must be unique within a group: files of one name in different folders share their
        // keys, while the prologue's copy may repeat those of the game's table.
        Publication.Refuse(stale.SelectMany(type => tables[type]
            .GroupBy(static file => (file.Name, IsPrePlayCopy(file)))
            .SelectMany(table => TableCheck.FindFaults(type, table))));

        release.Begin();
        var hasChanged = false;
        foreach (var language in TableHelper.SupportedLanguages)
        {
            // The operator |= runs both calls even when a change is already known; with || the
            // later languages would be missing from the new version.
            hasChanged |= WriteTables(language, tables, stale);
            hasChanged |= WriteBlocks(language, hasStaleBlocks);
        }
        return release.End(hasChanged);
    }

    public static bool IsPrePlayCopy(SourceFile file) =>
        file.Path.StartsWith($"{SourceFolder}/{TableSources.PrePlayFolder}/", StringComparison.Ordinal);

    public static bool IsSourceOf(SourceFile file, TableAttribute table) => IsSource(file) && file.Extension == SystemDefine.CSV_EXTENSION &&
        (table.UsePostfixName ? file.Name.EndsWith(table.PostFix, StringComparison.Ordinal) : file.Name == table.TableName);

    /// <summary>
    /// Asking also records the stamp, so a second call for the same name gives false. The state
    /// reaches the disk only at the end of a publication, so after a refusal the next run finds the
    /// same tables stale. The stamp covers the program and the week too: when either changes, every
    /// table is rebuilt, yet equal results keep the version.
    /// </summary>
    private bool IsStale(string name, SourceFile[] files)
    {
        var stamp = SourceFile.StampOf(files, program);
        if (state.Sources.GetValueOrDefault(name) == stamp)
            return false;

        state.Sources[name] = stamp;
        return true;
    }

    /// <summary>All tables of a language lie in one folder, those of the maps too; the list says where each belongs.</summary>
    private bool WriteTables(Languages language, Dictionary<Type, SourceFile[]> tables, HashSet<Type> stale)
    {
        var folder = Path.Combine(release.Next, $"{language}");
        TableHelper.BuildTables(stale, sources, folder, language);

        var list = new TableFileInfoCollection();
        foreach (var (type, files) in tables)
        {
            var table = type.GetCustomAttribute<TableAttribute>()!;
            foreach (var name in table.UsePostfixName ? files.Select(static file => file.Name).Distinct() : [table.TableName])
            {
                var path = Path.Combine(folder, name + Extension);
                var built = Path.Combine(folder, table.SubDirectoryName, name + Extension);
                // With an empty subdirectory both paths are the same and nothing has to move.
                if (built != path && File.Exists(built))
                    File.Move(built, path);
                var isListed = list.HasValue_OnlyFileName(table.SubDirectoryName, name);
                // A freshly built file goes first; only without one is the current version's copy
                // taken, since Keep does not overwrite. A table with neither stays off the list.
                if (!isListed && (File.Exists(path) || release.Keep(Path.GetRelativePath(release.Next, path))))
                    list.Add(Describe(path, table.SubDirectoryName));
            }
        }
        return WriteList(folder, list);
    }

    private bool WriteBlocks(Languages language, bool isStale)
    {
        var folder = Path.Combine(release.Next, $"{language}", Utility.GetPlatformName());
        var bundle = Path.Combine(folder, Utility.ASSET_DATA_BUNDLE_NAME + Extension);
        // Keep does the copying as part of the condition: the bundle is built when its sources
        // changed or when the current version has none to copy.
        if (isStale || !release.Keep(Path.GetRelativePath(release.Next, bundle)))
        {
            var made = Directory.CreateTempSubdirectory("blocks").FullName;
            try
            {
                TableHelper.BuildBlocks(TableHelper.GetBlockTypes(), sources, made, language);
                // The blocks are read only as the entries are enumerated, so their temporary
                // folder has to last until the bundle is written.
                Bundle.Write(bundle, Utility.ASSET_DATA_BUNDLE_NAME, [], Directory.GetFiles(made).Select(
                    static block => new BundleEntry(AssetOf(Path.GetFileNameWithoutExtension(block)), File.ReadAllBytes(block))));
            }
            finally
            {
                Directory.Delete(made, recursive: true);
            }
        }
        return WriteList(folder, [Describe(bundle, "")]);
    }

    private static string AssetOf(string block) =>
        $"{AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX}{SystemDefine.DATA_TABLE_PATH}{block}.asset".ToLowerInvariant();

    private static TableFileInfo Describe(string path, string subDirectory)
    {
        var content = File.ReadAllBytes(path);
        return new()
        {
            FileName = Path.GetFileNameWithoutExtension(path),
            SubDirectory = subDirectory,
            Hash = MD5.HashData(content),
            FileSize = content.Length,
        };
    }

    /// <returns>Whether clients will find anything new in it.</returns>
    private bool WriteList(string folder, TableFileInfoCollection list)
    {
        // A fixed order makes equal tables give equal bytes; otherwise a mere change of order
        // would count as a new version.
        list.Sort(static (a, b) => string.CompareOrdinal(a.FileName, b.FileName));
        var path = Path.Combine(folder, ListFile);
        // The writer must be closed before the comparison below reads the file back. Where the
        // current version has no list, the result is true.
        using (var writer = new BinaryWriter(File.Create(path)))
            TableFileInfoCollection.Write(writer, list);
        return !release.IsSame(Path.GetRelativePath(release.Next, path));
    }
}
