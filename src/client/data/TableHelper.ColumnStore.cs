/*
 * Reads and writes tables as one array per column, in binary and in text form. The binary file has
 * the usual header of column names and row count, followed by each column's data in the order of
 * the names. Numbers are stored as raw memory, and texts as a block of lengths followed by their
 * characters, so ReadColumn and ReadTexts must mirror WriteBinaryArray and WriteTexts exactly. Row
 * i of the table is element i of each array, and the lookup dictionary leads from a primary key to
 * that i.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Brask.DataTypes;

// A column store keeps one array a column instead of one object a row. Its columns are fields.
public static partial class TableHelper
{
    /// <param name="indexLookUpTable">The place of each primary key in the arrays.</param>
    public static T ReadBinaryArray<T>(out Dictionary<int, int> indexLookUpTable) where T : new()
    {
        ReadBinaryArray(GetFileName_Binary<T>(), out T data, out indexLookUpTable);
        return data;
    }

    public static void ReadBinaryArray<T>(string fileName, out T data, out Dictionary<int, int> indexLookUpTable)
        where T : new()
    {
        indexLookUpTable = [];
        // Held as object so that a struct is boxed once and SetValue changes that same box; with a
        // variable of type T each call would fill a copy that is then lost.
        object store = new T();

        ReadyToReadBinaryTable(fileName, out var reader);
        var names = new List<string>();
        ReadColumnNames(reader, names);
        var rowCount = reader.ReadCount(names.Count == 0 ? 0 : 1);

        var fields = GetFieldMap(typeof(T));
        // Columns are taken in the file's order, since nothing but the preceding columns tells
        // where the next one starts.
        foreach (var name in names)
        {
            if (!fields.TryGetValue(name, out var field))
                throw new InvalidDataException($"{Path.GetFileName(fileName)}: {typeof(T).Name} has no column \"{name}\".");

            var column = field.GetCustomAttribute<CSVFieldInfoAttribute>()!;
            var values = ReadColumn(reader, field.FieldType.GetElementType()!, rowCount, column);
            field.SetValue(store, values);
            if (column.IsPrimaryKey)
                AddKeys(indexLookUpTable, values);
        }
        data = (T)store;
    }

    /// <summary>Reads the table's source into arrays.</summary>
    public static T ReadCSVArray<T>(out Dictionary<int, int> indexLookUpTable)
    {
        indexLookUpTable = [];
        var fileName = GetFileName_CSV("", GetTableName<T>());
        return (T)ReadCSVArray(typeof(T), File.ReadAllLines(fileName), fileName, indexLookUpTable);
    }

    /// <summary>Empty lines keep their place, with empty texts and zeros.</summary>
    public static object ReadCSVArray(Type type, string[] lines, string assetFileName, Dictionary<int, int> indexLookUpTable)
    {
        var store = Activator.CreateInstance(type)!;
        if (lines.Length == 0)
            return store;

        var names = lines[0].Split(m_separator);
        var fields = GetFieldMap(type);
        // An entry stays null where the source has a column without a matching field; its cells
        // are skipped below.
        var columns = new (Array Values, Type Type, CSVFieldInfoAttribute Attribute)?[names.Length];
        for (var i = 0; i < names.Length; i++)
        {
            if (!fields.TryGetValue(names[i], out var field))
                continue;
            if (!field.FieldType.IsArray)
                return store;

            var element = field.FieldType.GetElementType()!;
            // One element for each line after the header: 5 lines give 4 elements.
            var values = System.Array.CreateInstance(element, lines.Length - 1);
            // A new string array holds nulls, but WriteTexts takes the length of each text, so
            // blanks must be real strings.
            if (values is string[] texts)
                System.Array.Fill(texts, "");
            field.SetValue(store, values);
            columns[i] = (values, element, field.GetCustomAttribute<CSVFieldInfoAttribute>()!);
        }

        for (var line = 1; line < lines.Length; line++)
        {
            if (!PrepareFields(lines[line], out var parts))
                continue;
            // Fewer fields than columns are accepted; the missing ones keep their blank values.
            if (parts.Length > columns.Length)
                throw new InvalidDataException($"{assetFileName}, line {line}: {parts.Length} fields for {columns.Length} columns.");

            for (var i = 0; i < parts.Length; i++)
            {
                // A blank key cell is skipped like any other, so that row gets no entry in the
                // lookup.
                if (columns[i] is not { } column || parts[i].Length == 0 || parts[i].IsNullExpression())
                    continue;
                column.Values.SetValue(parts[i].ToTypeValue(column.Type, column.Attribute), line - 1);
                // The key is parsed as int from the text itself, whatever the column's type. Add
                // throws on a key that occurs twice.
                if (column.Attribute.IsPrimaryKey)
                    indexLookUpTable.Add(parts[i].ToInt32(), line - 1);
            }
        }
        return store;
    }

    /// <summary>The data is left as it is, also where the file holds scaled numbers.</summary>
    public static void WriteBinaryArray(string fileName, Type type, object data)
    {
        // These arrays and the names in the header both come from GetArrayColumns, so they stand
        // in the same order; the reader matches them by position.
        var fields = GetArrayColumns(type).ToList();
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        WriteHeader(writer, GetFieldMap(type).Keys, RowCount(fields, data));
        foreach (var field in fields)
        {
            var special = field.GetCustomAttribute<CSVFieldInfoAttribute>()!.SpecialDataType;
            switch (field.GetValue(data))
            {
                case string[] texts: WriteTexts(writer, texts); break;
                // Undoes the scaling that ReadColumn applies. ConvertAll fills a new array, which
                // keeps the caller's numbers unchanged. This case must stand before the one for
                // Array, which would match floats too.
                case float[] numbers: WriteArray(System.Array.ConvertAll(numbers, number => special.Unscale(number)), writer); break;
                case Array values: writer.Write(Bytes(values)); break;
            }
        }
        // Saved only when the table is complete in memory, so an error while writing a column
        // leaves the target file untouched.
        SaveScrambled(fileName, stream.ToArray());
    }

    public static void WriteCSVArray(string fileName, Type type, object data, char seperator)
    {
        var fields = GetArrayColumns(type).ToList();
        var text = new StringBuilder().AppendJoin(seperator, GetFieldMap(type).Keys).AppendLine();
        // Goes by the length of the first column; a shorter column after it makes GetValue throw.
        for (var row = 0; row < RowCount(fields, data); row++)
            text.AppendJoin(seperator, fields.Select(field => Cell(field, row))).AppendLine();
        SaveText(fileName, text);

        string Cell(FieldInfo field, int row) => Field(
            ((Array)field.GetValue(data)!).GetValue(row).ToTypeString(field.FieldType.GetElementType()!, field.GetCustomAttribute<CSVFieldInfoAttribute>()!),
            seperator,
            fileName);
    }

    /// <summary>The raw elements, without a count.</summary>
    public static void WriteArray<T>(T[] array, BinaryWriter writer) where T : unmanaged => writer.Write(MemoryMarshal.AsBytes(array.AsSpan()));

    /// <summary>
    /// Texts are handled apart because their size varies. Any other column is a plain block of
    /// rowCount elements, so 3 ints take 12 bytes. Buffer.ByteLength refuses element types such as
    /// decimal or other structs.
    /// </summary>
    private static Array ReadColumn(TableReader reader, Type element, int rowCount, CSVFieldInfoAttribute column)
    {
        if (element == typeof(string))
            return ReadTexts(reader, rowCount);

        var values = System.Array.CreateInstance(element, rowCount);
        reader.Take(Buffer.ByteLength(values)).CopyTo(Bytes(values));
        if (values is float[] numbers)
        {
            // The file holds unscaled numbers, so floats are multiplied after the copy; integer
            // columns are used as stored.
            var scale = column.SpecialDataType.Scale();
            for (var i = 0; i < numbers.Length; i++)
                numbers[i] *= scale;
        }
        return values;
    }

    private static string[] ReadTexts(TableReader reader, int rowCount)
    {
        // Steps over the block's size in bytes, which is not needed here but stands before the
        // lengths.
        reader.ReadInt32();
        var lengths = reader.ReadArray<ushort>(rowCount);
        // ConvertAll goes from first to last, and each read moves the reader on, so the texts come
        // out in row order. The lengths are in bytes, not characters.
        return System.Array.ConvertAll(lengths, length => reader.ReadText(length));
    }

    private static void WriteTexts(BinaryWriter writer, string[] texts)
    {
        // The size covers lengths and characters: "ab" and "" make (2 + 4) + (2 + 0) = 8 bytes.
        writer.Write(texts.Sum(text => sizeof(ushort) + text.Length * sizeof(char)));
        // A length must fit 16 bits: 32,767 characters make 65,534 bytes and pass, one more makes
        // 65,536 and throws an OverflowException instead of being cut to 0.
        foreach (var text in texts)
            writer.Write(checked((ushort)(text.Length * sizeof(char))));
        foreach (var text in texts)
            writer.Write(MemoryMarshal.AsBytes(text.AsSpan()));
    }

    /// <summary>
    /// Two equal keys make Add throw, so a table with a repeated key does not load.
    /// </summary>
    private static void AddKeys(Dictionary<int, int> indexLookUpTable, Array keys)
    {
        for (var i = 0; i < keys.Length; i++)
            indexLookUpTable.Add(Convert.ToInt32(keys.GetValue(i)), i);
    }

    /// <summary>
    /// The first column speaks for the table; all arrays must have its length.
    /// </summary>
    private static int RowCount(List<FieldInfo> fields, object data) => fields.Count == 0 ? 0 : ((Array)fields[0].GetValue(data)!).Length;

    /// <summary>
    /// A view of the array's own memory, not a copy: ReadColumn fills the array by writing into it.
    /// </summary>
    private static Span<byte> Bytes(Array values) =>
        MemoryMarshal.CreateSpan(ref MemoryMarshal.GetArrayDataReference(values), Buffer.ByteLength(values));
}
