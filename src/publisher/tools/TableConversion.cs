using System.Collections;
using System.Reflection;
using Brask;
using Brask.DataTypes;
using Engine;

namespace Publisher;

/// <summary>
/// Turns tables from one form into another: text sources into what the game reads, and what the game reads back into
/// text, to look at. Publishing itself is the work of <see cref="Publication"/>.
/// </summary>
public static class TableConversion
{
    private const string TextExtension = SystemDefine.CSV_EXTENSION, BinaryExtension = ".bytes", PrePlayFolder = TableSources.PrePlayFolder;
    private const char Separator = '|';

    private static string? sourceFolder;

    extension(TableHelper)
    {
        /// <summary>Holds the text sources.</summary>
        public static string SourceFolder
        {
            get => sourceFolder ??= Path.Combine(Assets.FindContentFolder(), TablePublisher.SourceFolder);
            set => sourceFolder = value;
        }

        public static string GetTempTableDirectory() => Path.Combine(Directory.GetCurrentDirectory(), "Temp", "Tables");

        /// <summary>The text sources below a folder, by path.</summary>
        public static string[] GetAssets(string path) =>
            Directory.Exists(path) ? Directory.GetFiles(path, "*" + TextExtension, SearchOption.AllDirectories) : [];

        /// <summary>The sources of the tables that the prologue has copies of.</summary>
        public static string[] GetPrePlayAssets() => [.. TableHelper.GetAssets(Path.Combine(TableHelper.SourceFolder, PrePlayFolder))
            .Select(static copy => Path.Combine(TableHelper.SourceFolder, Path.GetFileName(copy)))
            .Where(File.Exists)];

        /// <summary>Converts every table, into a folder for each language.</summary>
        /// <param name="exportData">Also brings the translations into the texts that ship with the client, and into the prologue's.</param>
        public static void ConvertCsvToBinary(bool useTempDirectory, bool exportData)
        {
            var types = TableHelper.GetTypes();
            foreach (var language in TableHelper.SupportedLanguages)
                TableHelper.BuildTables(types.Keys, TableHelper.SourceFolder, Path.Combine(Target(useTempDirectory), $"{language}"), language);
            if (!exportData)
                return;

            using var translations = new DBKeyGenScope();
            var prologue = TableHelper.GetPrePlayAssets();
            foreach (var (type, table) in types)
            {
                if (table.CSVOnly || DataBlockDatabase.Instance.HasDataBlockClassOf(type))
                    continue;

                if (table.BuiltInData)
                    TableHelper.ConvertCsvToTxt(type, table);
                var copied = System.Array.Find(prologue, source => Path.GetFileNameWithoutExtension(source) == table.TableName);
                if (copied is not null && TableHelper.IsExported(table.TableName))
                    TableHelper.ConvertCsvToPrePlayTxt(type, copied);
            }
        }

        public static void ConvertCsvToBinary<T>(Languages language, bool useTempDirectory) =>
            TableHelper.BuildTables([typeof(T)], TableHelper.SourceFolder, Target(useTempDirectory), language);

        /// <summary>Writes the translations into a table that ships with the client as text.</summary>
        public static void ConvertCsvToTxt(Type type, TableAttribute tableAttribute)
        {
            var path = Path.Combine(TableHelper.SourceFolder, tableAttribute.TableName + TextExtension);
            if (!File.Exists(path))
                return;

            var rows = TableHelper.ReadTxtByLocale(type, File.ReadAllLines(path), tableAttribute.TableName);
            TableHelper.WriteCSV(path, type, rows, Separator);
        }

        /// <summary>The prologue is played before the player's tables are there, so its texts are Japanese.</summary>
        public static void ConvertCsvToPrePlayTxt(Type type, string source)
        {
            var copy = Path.Combine(TableHelper.SourceFolder, PrePlayFolder, Path.GetFileName(source));
            TableHelper.WriteCSV(copy, type, TableHelper.ReadSource(type, [source], Languages.Japanese), Separator);
        }

        /// <summary>Copies a table's text sources into the folder of a language.</summary>
        public static void CopyCSV(TableAttribute attribute, string srcDirectory, string destDirectory, Languages language)
        {
            foreach (var source in Files(attribute, srcDirectory, TextExtension))
            {
                var target = Path.Combine(destDirectory, $"{language}", Path.GetRelativePath(srcDirectory, source));
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(source, target, overwrite: true);
            }
        }

        /// <summary>Writes beside every binary table below a folder of languages what it holds as text.</summary>
        public static void ConvertBinaryToCSV(string exportPath)
        {
            foreach (var (type, table) in TableHelper.GetTypes())
            {
                foreach (var language in TableHelper.SupportedLanguages)
                    TableHelper.ConvertBinaryToCSV(type, table, Path.Combine(exportPath, $"{language}"));
            }
        }

        /// <summary>One file that does not read costs the others nothing.</summary>
        public static void ConvertBinaryToCSV(Type type, TableAttribute attribute, string directory)
        {
            foreach (var file in Files(attribute, directory, BinaryExtension))
            {
                try
                {
                    var rows = attribute.UseFileOpen ? ReadRowIndexed(type, file) : TableHelper.ReadBinary(type, file);
                    TableHelper.WriteCSV(Path.ChangeExtension(file, TextExtension), type, rows, Separator);
                }
                catch (Exception exception) when (exception is IOException or InvalidDataException or KeyNotFoundException)
                {
                    Log.Error($"{file}: {exception.Message}");
                }
            }
        }
    }

    private static string Target(bool useTempDirectory) =>
        useTempDirectory ? TableHelper.GetTempTableDirectory() : TableHelper.GetLocalizedTableDirectory();

    /// <summary>The files of a table in one form: one, or one a map. Built maps' tables lie in a folder of their own, published ones do not.</summary>
    private static string[] Files(TableAttribute table, string directory, string extension)
    {
        var name = table.UsePostfixName ? "*" + table.PostFix : table.TableName;
        return TableSources.Find(directory, name + extension);
    }

    /// <summary>All rows of a table that the game reads one at a time.</summary>
    private static List<object> ReadRowIndexed(Type type, string file)
    {
        var columns = TableHelper.GetColumns(type);
        var reader = new TableReader(File.ReadAllBytes(file), file);
        var count = reader.ReadCount(3 * sizeof(int));
        reader.Take(2 * sizeof(int) * count);
        return [.. reader.ReadArray<int>(count).Select(size =>
        {
            var data = reader.Take(size).ToArray();
            UtilCode.XORCrypt(data, TableHelper.AESKey);
            var values = new TableReader(data, file);
            var row = Activator.CreateInstance(type)!;
            foreach (var column in columns)
                column.SetStored(row, values.ReadByType(column.Type));
            return row;
        })];
    }
}
