/*
 * Reads text tables into typed rows and collects the values of single columns for reference
 * checks. The ReadCSV and ReadTxt overloads differ in where the lines come from, a shipped asset
 * or a file on disk, and in which collections they fill. They all end in ReadRows, which matches
 * the header line to the type's columns by name and lets ReadRow build each row with its key.
 * GetFKList keeps in m_FKPool what ReadFKList draws from the text or the binary table.
 */
using Engine;

namespace Brask.DataTypes;

// Text tables: a line of column names, then a line a row, parted by '|'. They are the source of all tables, and the form
// of the few that ship with the client.
public static partial class TableHelper
{
    private const char m_separator = '|';

    /// <summary>
    /// Keyed by type and column but not by format: the first call for a pair decides which file is
    /// read. Callers share the stored set, so changing it changes what later checks see.
    /// </summary>
    private static readonly Dictionary<(Type, string), HashSet<string>> m_FKPool = [];

    /// <summary>Reads a table that ships with the client.</summary>
    public static Dictionary<K, T> ReadCSV<K, T>(string path, string fileName) where K : notnull
    {
        ReadCSV<K, T>(path, fileName, out _, out var dictionary);
        return dictionary;
    }

    public static void ReadCSV<K, T>(string path, string fileName, out List<T> list, out Dictionary<K, T> dictionary)
        where K : notnull
    {
        var fullPathName = path + fileName;
        list = [];
        dictionary = [];
        ReadCSV(ResourceLines(fullPathName), list, dictionary, fullPathName);
    }

    public static List<T> ReadCSV<T>(string path, string fileName)
    {
        // With object as the key type, keys of any type fit. The dictionary is thrown away, but
        // building it still makes a repeated key an error.
        ReadCSV<object, T>(path, fileName, out var list, out _);
        return list;
    }

    /// <summary>Reads the table's source.</summary>
    public static List<T> ReadCSV<T>()
    {
        var fileName = GetFileName_CSV("", GetTableName<T>());
        return [.. ReadCSV(typeof(T), File.ReadAllLines(fileName), fileName).Cast<T>()];
    }

    public static void ReadTxt<K, T>(string fullPathName, bool needList, out List<T>? list, bool needDictionary, out Dictionary<K, T>? dictionary)
        where K : notnull
    {
        list = null;
        dictionary = null;
        var lines = File.ReadAllLines(fullPathName);
        list = needList ? new List<T>(lines.Length) : null;
        dictionary = needDictionary ? new Dictionary<K, T>(lines.Length) : null;
        ReadCSV(lines, list, dictionary, fullPathName);
    }

    /// <summary>Fills the collections that are given. Two rows with one key fail the dictionary.</summary>
    public static void ReadCSV<K, T>(string[] lines, List<T>? list, Dictionary<K, T>? dictionary, string fullPathName) where K : notnull
    {
        foreach (var (row, key) in ReadRows(typeof(T), lines, fullPathName))
        {
            list?.Add((T)row);
            // A row without a key goes into the list only. On a repeated key the list keeps the
            // rows added so far, including the one that failed.
            if (key is not null && dictionary?.TryAdd((K)key, (T)row) == false)
                throw new InvalidDataException($"{fullPathName}: the key {key} is already taken.");
        }
    }

    public static List<object> ReadCSV(Type type, string[] lines, string assetFileName) =>
        [.. ReadRows(type, lines, assetFileName).Select(static read => read.Row)];

    /// <summary>The texts of one column of a table, to check what refers to them. Read once.</summary>
    public static HashSet<string> GetFKList(Type type, string fkFieldName, TableFileFormat fileFormat)
    {
        if (!m_FKPool.TryGetValue((type, fkFieldName), out var values))
            m_FKPool[(type, fkFieldName)] = values = ReadFKList(type, fkFieldName, fileFormat);
        return values;
    }

    public static HashSet<string> ReadFKList(Type type, string fieldName, TableFileFormat fileFormat)
    {
        var column = GetColumns(type).Find(column => column.Name == fieldName);
        // An unknown column gives an empty set rather than an error, and GetFKList stores that
        // too.
        if (column is null)
            return [];

        var source = GetFileName_CSV("", GetTableName(type));
        var rows = fileFormat == TableFileFormat.Binary
            ? ReadBinary(type, Path.Combine(GetLocalizedTableDirectory(), GetAssetName(type)))
            : ReadCSV(type, File.ReadAllLines(source), source);
        // A null value counts as an empty text, so the set may contain "".
        return [.. rows.Select(row => column.Get(row)?.ToString() ?? "")];
    }

    /// <summary>
    /// Runs lazily: a faulty line throws only when the caller reaches it, after the rows before it
    /// have been handed out.
    /// </summary>
    private static IEnumerable<(object Row, object? Key)> ReadRows(Type type, string[] lines, string source)
    {
        if (lines.Length == 0)
            yield break;

        var names = lines[0].Split(m_separator);
        // One empty column name makes the whole table read as having no rows. A header "id|name|"
        // does this, since its last separator yields a third, empty name.
        if (names.Contains(""))
            yield break;

        var all = GetColumns(type).ToDictionary(column => column.Name);
        // A name that the type does not have becomes null here, and ReadRow passes over its
        // fields.
        var columns = System.Array.ConvertAll(names, name => all.GetValueOrDefault(name));
        for (var line = 1; line < lines.Length; line++)
        {
            if (PrepareFields(lines[line], out var fields))
                yield return ReadRow(type, columns, fields, source, line);
        }
    }

    private static (object Row, object? Key) ReadRow(Type type, TableColumn?[] columns, string[] fields, string source, int line)
    {
        // Fewer fields are allowed and leave the remaining columns as the constructor set them:
        // under "id|name|level", the line "7|Sword" fills two.
        if (fields.Length > columns.Length)
            throw new InvalidDataException($"{source}, line {line}: {fields.Length} fields for {columns.Length} columns.");

        var row = Activator.CreateInstance(type)!;
        object? key = null;
        for (var i = 0; i < fields.Length; i++)
        {
            if (columns[i] is not { } column)
                continue;

            column.CheckValueRange(fields[i], source, line);
            try
            {
                var value = column.SetText(row, fields[i]);
                if (column.Attribute.IsPrimaryKey)
                    key = value;
            }
            catch (Exception exception) when (exception is FormatException or ArgumentException or OverflowException)
            {
                // Adds file, line and column to conversion errors; other exceptions pass through
                // unchanged.
                throw new InvalidDataException($"{source}, line {line}, {column.Name}: {exception.Message}", exception);
            }
        }
        return (row, key);
    }

    /// <summary>False for a line that holds separators only.</summary>
    private static bool PrepareFields(string line, out string[] fields)
    {
        fields = line.Split(m_separator);
        return line.AsSpan().ContainsAnyExcept(m_separator);
    }

    /// <summary>
    /// Splitting at both characters and dropping empty pieces handles either style of line ending
    /// and removes blank lines before ReadRows sees them.
    /// </summary>
    private static string[] ResourceLines(string path) =>
        (Assets.Load<TextAsset>(path) ?? throw new FileNotFoundException($"No text of the name \"{path}\" ships with the client."))
            .Text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
}
