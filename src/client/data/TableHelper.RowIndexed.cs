/*
 * Writes and reads tables whose rows can be fetched singly. WriteBinaryRowEncode lays down an
 * unscrambled header, made of the row count and three int arrays of keys, offsets and sizes, and
 * then the rows, each scrambled with AESKey. ReadBinary opens such a file and turns the header
 * into a dictionary from key to place; the caller hands a place and the open stream to
 * GetFileDataVaule, which seeks, unscrambles and parses that row. Offsets count from the start of
 * the file, so they serve directly as stream positions.
 */
using System.Collections;

namespace Brask.DataTypes;

/// <summary>Where a row's data lies in a row-indexed file.</summary>
public readonly record struct TableRowBufferData(int Offset, int Count);

// A row-indexed table begins with the rows' keys and places. Each row is scrambled by itself, so that one can be read
// while the rest stays in the file.
public static partial class TableHelper
{
    /// <summary>Opens the table. The file is the caller's to close.</summary>
    public static void ReadBinary<T>(out Dictionary<int, TableRowBufferData> offsets, out FileStream fileStream)
    {
        fileStream = new FileStream(GetFileName_Binary<T>(), FileMode.Open, FileAccess.Read, FileShare.Read);
        try
        {
            offsets = ReadIndex(fileStream);
        }
        catch
        {
            // The stream passes to the caller only on success; after a failed read of the index
            // nobody else would close it.
            fileStream.Dispose();
            throw;
        }
    }

    /// <summary>Reads one row. One at a time: the file has one position.</summary>
    public static void GetFileDataVaule<T>(long fileStartPostion, long count, FileStream fileStream, out T value) where T : new()
    {
        fileStream.Position = fileStartPostion;
        var data = Take(fileStream, count);
        UtilCode.XORCrypt(data, AESKey);
        value = RowReader<T>.InOrderOfDeclaration(new TableReader(data));
    }

    public static void WriteBinaryRowEncode(string fileName, Type type, IList list)
    {
        var columns = GetColumns(type);
        // If several columns are marked as primary key, the last one counts.
        var keyColumn = columns.FindLast(column => column.Attribute.IsPrimaryKey);
        var keys = new int[list.Count];
        var offsets = new int[list.Count];
        var sizes = new int[list.Count];

        using var rows = new MemoryStream();
        using var writer = new BinaryWriter(rows);
        // The header takes one int for the count and three for each row: with two rows, the first
        // row begins at 4 * (1 + 3 * 2) = 28.
        var start = sizeof(int) * (1 + 3 * list.Count);
        for (var i = 0; i < list.Count; i++)
        {
            var row = list[i]!;
            keys[i] = keyColumn?.Get(row) is { } key ? (int)key : 0;
            var begin = (int)rows.Length;
            foreach (var column in columns)
                writer.WriteByType(column.GetStored(row), column.Type);
            offsets[i] = start + begin;
            sizes[i] = (int)rows.Length - begin;
        }

        using var file = new MemoryStream();
        using var header = new BinaryWriter(file);
        header.Write(list.Count);
        WriteArray(keys, header);
        WriteArray(offsets, header);
        WriteArray(sizes, header);
        for (var i = 0; i < list.Count; i++)
        {
            // Offsets include the header but this buffer does not, so start is taken off again.
            var data = rows.GetBuffer().AsSpan(offsets[i] - start, sizes[i]).ToArray();
            UtilCode.XORCrypt(data, AESKey);
            header.Write(data);
        }
        Save(fileName, file.ToArray());
    }

    private static Dictionary<int, TableRowBufferData> ReadIndex(FileStream file)
    {
        var rowCount = new TableReader(Take(file, sizeof(int))).ReadInt32();
        // 3L makes the product a long, so a huge row count reaches the check in Take without
        // overflowing.
        var index = new TableReader(Take(file, 3L * sizeof(int) * rowCount));
        var keys = index.ReadArray<int>(rowCount);
        var places = index.ReadArray<int>(rowCount);
        var sizes = index.ReadArray<int>(rowCount);

        var offsets = new Dictionary<int, TableRowBufferData>(rowCount);
        // Add throws on a repeated key, so keys must be unique within a file.
        for (var i = 0; i < rowCount; i++)
            offsets.Add(keys[i], new TableRowBufferData(places[i], sizes[i]));
        return offsets;
    }

    private static byte[] Take(FileStream file, long count)
    {
        // Checked before the array is allocated, so a damaged count cannot ask for more memory
        // than the file has bytes.
        if (count < 0 || count > file.Length - file.Position)
            throw new EndOfStreamException($"{Path.GetFileName(file.Name)} ends before its last row.");
        var data = new byte[count];
        file.ReadExactly(data);
        return data;
    }
}
