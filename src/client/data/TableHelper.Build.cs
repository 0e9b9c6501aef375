using System.Collections;
using System.Reflection;
using Engine;

namespace Brask.DataTypes;

// Makes the files that the game loads from the tables' text sources.
public static partial class TableHelper
{
    /// <summary>Every table of the program: its row type and how it is declared.</summary>
    public static Dictionary<Type, TableAttribute> GetTypes() => ProgramTypes()
        .Select(type => (Type: type, Table: type.GetCustomAttribute<TableAttribute>()))
        .Where(found => found.Table is { IsDummyData: false })
        .ToDictionary(found => found.Type, found => found.Table!);

    /// <summary>Every table that the game has as an asset.</summary>
    public static IEnumerable<Type> GetBlockTypes() => ProgramTypes().Where(static type => type.IsSubclassOf(typeof(DataTableBase)));

    /// <summary>
    /// Writes the binary table of each row type into a folder. One that has no source yet becomes a table without rows:
    /// the game reads all its tables at start, and a missing one would stop it.
    /// </summary>
    /// <param name="today">Which <see cref="RepeatedRows"/> there are; the device's date when null.</param>
    public static void BuildTables(
        IEnumerable<Type> rowTypes, string sourceFolder, string targetFolder, Languages language = Languages.Japanese, DateTime? today = null)
    {
        DataBlockDatabase.Instance.Reload();
        foreach (var type in rowTypes)
        {
            var table = type.GetCustomAttribute<TableAttribute>()!;
            if (table.CSVOnly || table.BuiltInData || DataBlockDatabase.Instance.HasDataBlockClassOf(type))
                continue;

            if (!table.UsePostfixName)
            {
                BuildTable(type, table, sourceFolder, targetFolder, table.TableName, language, today);
                continue;
            }

            foreach (var name in TableSources.NamesEndingWith(sourceFolder, table.PostFix))
                BuildTable(type, table, sourceFolder, Path.Combine(targetFolder, table.SubDirectoryName), name, language, today);
        }
    }

    /// <summary>Writes the asset of each block that is built from a table or a document.</summary>
    public static void BuildBlocks(
        IEnumerable<Type> blockTypes, string sourceFolder, string targetFolder, Languages language = Languages.Japanese)
    {
        foreach (var type in blockTypes)
        {
            if (type.IsAbstract)
                continue;

            var block = (DataTableBase)Activator.CreateInstance(type)!;
            var name = type.Name;
            string[] sources;
            if (block is IBuiltFromDocument document)
            {
                (name, sources) = (document.AssetName, TableSources.Find(sourceFolder, document.DocumentName));
                document.Build(sources);
            }
            else if (type.GetInterfaces().FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == typeof(IBuiltFrom<>)) is { } contract)
            {
                var rowType = contract.GetGenericArguments()[0];
                sources = TableSources.OfTable(sourceFolder, GetTableName(rowType));
                contract.GetMethod(nameof(IBuiltFrom<>.Build))!.Invoke(block, BindingFlags.DoNotWrapExceptions, null, [ReadSource(rowType, sources, language)], null);
            }
            else
            {
                continue;
            }

            if (sources is [var source, ..])
                block.UpdateHash(source);

            // Players need not read where it was made.
            block.m_SourceDataPath = Path.GetFileName(block.m_SourceDataPath);

            using var stream = new MemoryStream();
            block.Write(stream);
            Save(Path.Combine(targetFolder, name + DataAsset.Extension), stream.ToArray());
        }
    }

    /// <summary>The types of the game and of whatever is built on it.</summary>
    internal static IEnumerable<Type> ProgramTypes()
    {
        var game = typeof(TableHelper).Assembly;
        return AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == game || assembly.GetReferencedAssemblies().Any(used => used.Name == game.GetName().Name))
            .SelectMany(LoadableTypes);
    }

    private static IEnumerable<Type> LoadableTypes(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException partly)
        {
            return partly.Types.OfType<Type>();
        }
    }

    private static void BuildTable(
        Type type, TableAttribute table, string sourceFolder, string targetFolder, string name, Languages language, DateTime? today)
    {
        var rows = ReadSource(type, TableSources.OfTable(sourceFolder, name), language, today);
        var target = Path.Combine(targetFolder, name + BinaryExtension);
        if (table.UseFileOpen)
            WriteBinaryRowEncode(target, type, rows);
        else
            WriteBinary(target, type, rows);
    }

    /// <summary>The rows of text sources in one language.</summary>
    /// <inheritdoc cref="BuildTables"/>
    public static IList ReadSource(Type type, IEnumerable<string> fileNames, Languages language, DateTime? today = null)
    {
        var rows = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!;
        foreach (var fileName in fileNames)
        {
            var lines = RepeatedRows.Unfold(File.ReadAllLines(fileName), today ?? DeviceClock.Now).Select(static line => line.Text);
            foreach (var row in ReadCSV(type, InLanguage([.. lines], language), fileName))
                rows.Add(row);
        }
        return rows;
    }

    /// <summary>Where a source has a column "name@Japanese", a Japanese table takes its "name" from there.</summary>
    private static string[] InLanguage(string[] lines, Languages language)
    {
        if (lines.Length == 0)
            return lines;

        var suffix = $"@{language}";
        var names = lines[0].Split(m_separator);
        lines[0] = string.Join(m_separator, names.Select(name => name.EndsWith(suffix, StringComparison.Ordinal)
            ? name[..^suffix.Length]
            : names.Contains(name + suffix) ? name + "@Korean" : name));
        return lines;
    }
}
