using Brask.DataTypes;
using Engine;

namespace Tests.App;

/// <summary>The game's content with its tables as a client has them after the download, for tests without a server.</summary>
public static class BuiltContent
{
    public static readonly string TableSources = Path.Combine(Assets.FindContentFolder(), "table");

    /// <param name="tables">The text sources of the tables.</param>
    public static void Open(Languages language, string tables)
    {
        var built = tables == TableSources ? BuildOnce(language) : Build(language, tables, Path.Combine(AppFolders.Persistent, "built"));
        var target = Directory.CreateDirectory(TableHelper.GetLocalizedTableDirectory()).FullName;
        var files = Path.Combine(built, "files");
        foreach (var folder in Directory.EnumerateDirectories(files, "*", SearchOption.AllDirectories))
            Directory.CreateDirectory(Path.Combine(target, Path.GetRelativePath(files, folder)));
        foreach (var file in Directory.EnumerateFiles(files, "*", SearchOption.AllDirectories))
            File.Copy(file, Path.Combine(target, Path.GetRelativePath(files, file)), overwrite: true);
        Assets.Open(ContentIndex.Of(Assets.FindContentFolder()).With(ContentIndex.Of(Path.Combine(built, "assets")).Files));
    }

    /// <summary>All processes of a run share what the first one has built.</summary>
    private static string BuildOnce(Languages language)
    {
        var shared = Path.Combine(Environment.GetEnvironmentVariable(AppFolders.FolderVariable)!, $"{language}");
        using var turn = ProcessLock.Take(shared);
        if (!Directory.Exists(shared))
            Directory.Move(Build(language, TableSources, shared + ".new"), shared);
        return shared;
    }

    private static string Build(Languages language, string tables, string folder)
    {
        TableHelper.BuildTables(TableHelper.GetTypes().Keys, tables, Path.Combine(folder, "files"), language, TestDate.Start);
        TableHelper.BuildBlocks(TableHelper.GetBlockTypes(), tables, Path.Combine(folder, "assets", SystemDefine.DATA_TABLE_PATH), language);
        return folder;
    }
}
