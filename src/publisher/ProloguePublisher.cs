using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>
/// Makes the copies that ship with the client for its prologue: one bundle of the assets that a list names, and one of tables
/// for each language. The prologue's own rows stand in the tables' folder of its name; all others are the game's.
/// </summary>
internal sealed class ProloguePublisher(string contentFolder, PublishedState state, string[] program)
{
    public const string ListFile = "prologue.txt";

    /// <summary>Templates ask for these by their paths; for all else the game asks, which looks below the prologue's folder.</summary>
    private static readonly string[] AskedByTemplates = [ContentIndex.TemplateExtension, ".glb", ".nav"];

    /// <summary>False when the copies were deleted, though their sources are as they were.</summary>
    public static bool IsThere(string contentFolder) =>
        !File.Exists(Path.Combine(contentFolder, ListFile)) || File.Exists(PathOf(contentFolder, PrologueContent.AssetBundle));

    public void Update(SourceFile[] files)
    {
        if (!File.Exists(Path.Combine(contentFolder, ListFile)))
            return;

        var borrowed = new ShippedContent(contentFolder, ListFile);
        var assets = System.Array.FindAll(files, file => borrowed.Has(file.Path) && !TablePublisher.IsSource(file));
        if (IsStale(PrologueContent.AssetBundle, assets))
            Write(PrologueContent.AssetBundle, assets.SelectMany(EntriesOf));

        var tables = System.Array.FindAll(files, TablePublisher.IsSource);
        foreach (var language in TableHelper.SupportedLanguages)
        {
            if (IsStale($"{language}", tables))
                WriteTables(language, tables);
        }
    }

    private static string PathOf(string contentFolder, string bundle) => Path.Combine(contentFolder, PrologueContent.Folder, bundle);

    private bool IsStale(string bundle, SourceFile[] files)
    {
        var (name, stamp) = ($"{PrologueContent.Folder}/{bundle}", SourceFile.StampOf(files, program));
        if (state.Sources.GetValueOrDefault(name) == stamp && File.Exists(PathOf(contentFolder, bundle)))
            return false;

        state.Sources[name] = stamp;
        return true;
    }

    private void Write(string bundle, IEnumerable<BundleEntry> entries) => Bundle.Write(PathOf(contentFolder, bundle), bundle, [], entries);

    private static IEnumerable<BundleEntry> EntriesOf(SourceFile file)
    {
        var content = File.ReadAllBytes(file.FullPath);
        yield return Entry(file.Path, content);
        if (!AskedByTemplates.Contains(file.Extension))
            yield return Entry($"{PrologueContent.Folder}/{file.Path}", content);
    }

    private static BundleEntry Entry(string path, byte[] content) => new(AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX + path, content);

    private void WriteTables(Languages language, SourceFile[] files)
    {
        var folder = Directory.CreateTempSubdirectory("prologue").FullName;
        try
        {
            // The prologue's own files become sources like all others.
            var (sources, blocks, texts) = (Path.Combine(folder, "sources"), Path.Combine(folder, "blocks"), Path.Combine(folder, "texts"));
            foreach (var file in files)
            {
                var copy = Path.Combine(sources, TablePublisher.IsPrePlayCopy(file) ? "own" : Path.GetDirectoryName(file.Path)!, Path.GetFileName(file.Path));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file.FullPath, copy);
            }

            TableHelper.BuildBlocks(PrologueContent.BlockTables, sources, blocks, language);
            foreach (var rowType in PrologueContent.TextTables)
            {
                var name = TableHelper.GetTableName(rowType);
                TableHelper.WriteCSV(
                    Path.Combine(texts, name + SystemDefine.CSV_EXTENSION), rowType,
                    TableHelper.ReadSource(rowType, TableSources.OfTable(sources, name), language), '|');
            }
            Write($"{language}",
            [
                .. EntriesIn(blocks, $"{PrologueContent.Folder}/{SystemDefine.DATA_TABLE_PATH}"),
                .. EntriesIn(texts, SystemDefine.UI_PREPLAY_TABLE_PATH),
            ]);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static IEnumerable<BundleEntry> EntriesIn(string folder, string path) =>
        Directory.GetFiles(folder).Select(file => Entry(path + Path.GetFileName(file), File.ReadAllBytes(file)));
}
