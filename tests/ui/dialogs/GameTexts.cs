using Brask.DataTypes;
using Engine;

namespace Tests.UI;

/// <summary>The texts of content/table, for tests that look at what the player reads.</summary>
public static class GameTexts
{
    /// <summary>Before the content is opened.</summary>
    public static void Load(Languages language)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var sources = Path.Combine(Assets.FindContentFolder(), "table");
            TableHelper.BuildBlocks([typeof(TextDataBlock)], sources, Path.Combine(folder, SystemDefine.DATA_TABLE_PATH), language);
            Assets.Open(folder);
            TextDataTable.instance.LoadPool();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
