using Brask.DataTypes;
using Engine;

/// <summary>
/// Makes the tables from their text sources in the content folder, for a client that is played where it is written. The
/// work is done again only when a source, the program or the player's language has changed.
/// </summary>
public static class LocalTables
{
    private const string SourceFolder = "table";
    private const string StampFile = "tables.stamp";

    /// <summary>Where the tables that are assets lie: a folder that belongs to the content.</summary>
    public static string Update(string contentFolder)
    {
        var assets = Directory.CreateDirectory(Path.Combine(AppFolders.Persistent, "built")).FullName;
        var sources = Path.Combine(contentFolder, SourceFolder);
        var stampFile = Path.Combine(assets, StampFile);
        var language = GameApp.ActiveLanguageFromPrefs;
        var stamp = $"{language} {StampOf(sources)}";
        if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp)
            return assets;

        var blocks = TableHelper.ProgramTypes().Where(static type => type.IsSubclassOf(typeof(DataTableBase))).ToArray();
        TableHelper.BuildTables(TableHelper.GetTypes().Keys, sources, TableHelper.GetLocalizedTableDirectory(), language);
        TableHelper.BuildBlocks(blocks, sources, Path.Combine(assets, SystemDefine.DATA_TABLE_PATH), language);
        Forget(blocks);
        File.WriteAllText(stampFile, stamp);
        return assets;
    }

    /// <summary>What was loaded from the old files is read anew when it is asked for next.</summary>
    private static void Forget(Type[] blocks)
    {
        foreach (var type in blocks)
        {
            if (Assets.Load(SystemDefine.DATA_TABLE_PATH + type.Name, type) is { } old)
                Assets.Unload(old);
        }
    }

    private static string StampOf(string sources)
    {
        var files = Directory.Exists(sources) ? new DirectoryInfo(sources).GetFiles("*", SearchOption.AllDirectories) : [];
        var newest = files.Length == 0 ? 0 : files.Max(static file => file.LastWriteTimeUtc.Ticks);
        return $"{typeof(LocalTables).Module.ModuleVersionId} {files.Length} {newest}";
    }
}
