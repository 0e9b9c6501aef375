/*
 * Writes tables as whole-file binary and as text. WriteBinary puts down the column names and the
 * row count, then each row's stored values in column order, and scrambles the whole with AESKey;
 * WriteCSV writes a line of names and a line for each row. The generic overloads supply the type
 * or the usual file name. Output is built in memory and handed to Save last, so a value that
 * cannot be written throws before the file is touched.
 */
using System.Collections;
using System.Text;
using Engine;

namespace Brask.DataTypes;

public static partial class TableHelper
{
    public static void WriteBinary<T>(List<T> list) => WriteBinary(GetFileName_Binary<T>(), list);

    public static void WriteBinary<T>(string fileName, List<T> list) => WriteBinary(fileName, typeof(T), list);

    public static void WriteBinary(string fileName, Type type, IList list)
    {
        var columns = GetColumns(type);
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        WriteHeader(writer, columns.Select(column => column.Name), list.Count);
        foreach (var row in list)
        {
            foreach (var column in columns)
                writer.WriteByType(column.GetStored(row!), column.Type);
        }
        SaveScrambled(fileName, stream.ToArray());
    }

    /// <param name="seperator">Parts the fields; a value that holds it cannot be written.</param>
    public static void WriteCSV(string fileName, Type type, IList list, char seperator)
    {
        var columns = GetColumns(type);
        var text = new StringBuilder().AppendJoin(seperator, columns.Select(column => column.Name)).AppendLine();
        foreach (var row in list)
            text.AppendJoin(seperator, columns.Select(column => Field(column.GetText(row!), seperator, fileName))).AppendLine();
        SaveText(fileName, text);
    }

    public static void WriteCSV<T>(string fileName, List<T> list, char seperator) => WriteCSV(fileName, typeof(T), list, seperator);

    public static void WriteCSV<T>(List<T> list, char seperator) => WriteCSV(GetFileName_CSV("", GetTableName<T>()), list, seperator);

    public static void WritePrePlayCSV<T>(List<T> list, char seperator) => WriteCSV(GetPrePlayFileName_CSV<T>(), list, seperator);

    private static void WriteHeader(BinaryWriter writer, IEnumerable<string> names, int rowCount)
    {
        writer.Write((short)names.Count());
        foreach (var name in names)
            writer.WriteByteString(name);
        writer.Write(rowCount);
    }

    private static string Field(string text, char seperator, string fileName)
    {
        // Fields are not quoted, so a separator inside one would shift every field after it when
        // the line is split.
        if (text.Contains(seperator))
            throw new InvalidDataException($"{fileName}: \"{text}\" holds the separator {seperator}.");
        // A raw line feed would end the row early for a reader that takes one line as one row.
        return text.Replace("\n", "\\n");
    }

    private static void SaveScrambled(string fileName, byte[] data)
    {
        // Works in place, so the array must be one that the caller no longer needs in plain form.
        UtilCode.XORCrypt(data, AESKey);
        Save(fileName, data);
    }

    private static void SaveText(string fileName, StringBuilder text) =>
        Save(fileName, [.. Encoding.UTF8.Preamble, .. Encoding.UTF8.GetBytes(text.ToString())]);

    private static void Save(string fileName, byte[] data) => SafeFile.Write(fileName, stream => stream.Write(data));
}
