using Brask.DataTypes;
using Engine;

namespace Tests.App;

/// <summary>The game's content with its tables as a client has them after the download, for tests without a server.</summary>
public static class BuiltContent
{
    public static void Open(string persistentFolder, Languages language = Languages.Japanese, string? tables = null)
    {
        var content = Assets.FindContentFolder();
        tables ??= Path.Combine(content, "table");
        var blocks = Path.Combine(persistentFolder, "built");
        TableHelper.BuildTables(TableHelper.GetTypes().Keys, tables, TableHelper.GetLocalizedTableDirectory(), language, Walk.Start);
        TableHelper.BuildBlocks(TableHelper.GetBlockTypes(), tables, Path.Combine(blocks, SystemDefine.DATA_TABLE_PATH), language);
        Assets.Open(ContentIndex.Of(content).With(ContentIndex.Of(blocks).Files));
    }
}
