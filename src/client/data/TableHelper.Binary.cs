/*
 * Reads binary tables into row objects. A file is unscrambled as a whole and then holds the column
 * names, the row count and the rows, which must be read in just that order because the reader only
 * moves forward. The generic overloads all end in the one with the needList and needDictionary
 * switches, which reads rows through RowReader and keys them through PrimaryKey. The overload that
 * takes a Type goes through reflection instead, column by column.
 */
using Engine;

namespace Brask.DataTypes;

public static partial class TableHelper
{
    /// <summary>Rows by the primary key. Two rows with one key fail the table.</summary>
    public static void ReadBinary<T, K>(out Dictionary<K, T> dictionary) where T : new() where K : notnull =>
        ReadBinary(GetFileName_Binary<T>(), out dictionary);

    public static void ReadBinary<T, K>(out List<T> list, out Dictionary<K, T> dictionary) where T : new() where K : notnull
    {
        ReadBinary<T, K>(GetFileName_Binary<T>(), true, out var rows, true, out var keyed);
        list = rows!;
        dictionary = keyed!;
    }

    public static void ReadBinary<T, K>(string fileName, out Dictionary<K, T> dictionary) where T : new() where K : notnull
    {
        ReadBinary<T, K>(fileName, false, out _, true, out var keyed);
        dictionary = keyed!;
    }

    public static List<T> ReadBinary<T>() where T : new()
    {
        ReadBinary(GetFileName_Binary<T>(), out List<T> list);
        return list;
    }

    /// <summary>Reads a file of the table directory.</summary>
    public static List<T> ReadBinary<T>(string assetName) where T : new()
    {
        ReadBinary(AppFolders.JoinBelow(GetLocalizedTableDirectory(), assetName), out List<T> list);
        return list;
    }

    public static void ReadBinary<T>(string fileName, out List<T> list) where T : new()
    {
        // The key type int is a mere filler: without a dictionary no key is looked up, so tables
        // with text keys can be read this way too.
        ReadBinary<T, int>(fileName, true, out var rows, false, out _);
        list = rows!;
    }

    /// <summary>Reads a table into a list in the file's order, a dictionary by the primary key, or both.</summary>
    public static void ReadBinary<T, K>(
        string fileName, bool needList, out List<T>? list, bool needDictionary, out Dictionary<K, T>? dictionary)
        where T : new()
        where K : notnull
    {
        list = null;
        dictionary = null;

        ReadyToReadBinaryTable(fileName, out var reader);
        using var scope = new ListPoolScope<string>(out var columnNames);
        ReadColumnNames(reader, columnNames);

        var rowCount = reader.ReadCount(columnNames.Count == 0 ? 0 : 1);
        // Created before the check for zero rows, so a caller who asked for a list or dictionary
        // gets an empty one, not null.
        list = needList ? new List<T>(rowCount) : null;
        dictionary = needDictionary ? new Dictionary<K, T>(rowCount) : null;
        if (rowCount == 0)
            return;

        var read = RowReader<T>.For(columnNames);
        // Also null for a row type without a primary key; the dictionary then stays empty and no
        // error is raised.
        var keyOf = needDictionary ? PrimaryKey<T, K>.Of : null;
        for (var i = 0; i < rowCount; i++)
        {
            var row = read(reader);
            list?.Add(row);
            if (keyOf is not null && !dictionary!.TryAdd(keyOf(row), row))
                throw new InvalidDataException($"{Path.GetFileName(fileName)}, row {i}: the key {keyOf(row)} is already taken.");
        }
    }

    /// <summary>For tools, which know a row type only at run time.</summary>
    public static List<object> ReadBinary(Type type, string fileName)
    {
        ReadyToReadBinaryTable(fileName, out var reader);
        var names = new List<string>();
        ReadColumnNames(reader, names);

        // A column in the file that the row type does not declare ends in a KeyNotFoundException
        // at the lookup below.
        var all = GetColumns(type).ToDictionary(column => column.Name);
        var rows = new List<object>();
        for (var left = reader.ReadCount(1); left > 0; left--)
        {
            var row = Activator.CreateInstance(type)!;
            // Goes by the file's column order, not the type's, since each value starts where the
            // one before it ended.
            foreach (var name in names)
                all[name].SetStored(row, reader.ReadByType(all[name].Type));
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>Loads and unscrambles a whole file.</summary>
    public static void ReadyToReadBinaryTable(string fileName, out TableReader reader)
    {
        var data = File.ReadAllBytes(fileName);
        // Changes the array in place, so it has to come before the reader is used.
        UtilCode.XORCrypt(data, AESKey);
        reader = new TableReader(data, fileName);
    }

    public static void ReadColumnNames(TableReader reader, List<string> columnNames)
    {
        // The count is stored as an unsigned 16-bit number; without the cast 40000 columns would
        // read as -25536 and the loop would not run.
        for (var left = (ushort)reader.ReadInt16(); left > 0; left--)
            columnNames.Add(reader.ReadByteString());
    }

    /// <summary>
    /// Finds the key's getter once for each pair of row and key type. K must fit the property's
    /// type: asking for long where the key is int makes CreateDelegate throw, which callers see as
    /// a TypeInitializationException.
    /// </summary>
    private static class PrimaryKey<T, K>
    {
        /// <summary>Null for a row type without a key.</summary>
        public static readonly Func<T, K>? Of =
            GetColumns(typeof(T)).Find(column => column.Attribute.IsPrimaryKey)?.Property.GetMethod!.CreateDelegate<Func<T, K>>();
    }
}
