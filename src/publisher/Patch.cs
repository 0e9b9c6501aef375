using Brask.DataTypes;

namespace Publisher;

/// <summary>Writes what clients download, in the folders in which they look for it.</summary>
public static class Patch
{
    public const string Version = "1";

    private const string TableFolder = "table";

    /// <summary>Makes the binary tables of every language from their sources. The map's own tables lie among the others.</summary>
    public static void WriteTables(string content, string patch)
    {
        var rowTypes = TableHelper.GetTypes().Keys;
        foreach (var language in TableHelper.SupportedLanguages)
        {
            var target = Path.Combine(patch, TableFolder, Version, language.ToString());
            TableHelper.BuildTables(rowTypes, Path.Combine(content, TableFolder), target, language);
            foreach (var folder in Directory.GetDirectories(target))
            {
                foreach (var file in Directory.GetFiles(folder))
                    File.Move(file, Path.Combine(target, Path.GetFileName(file)), overwrite: true);
                Directory.Delete(folder);
            }
        }
    }
}
