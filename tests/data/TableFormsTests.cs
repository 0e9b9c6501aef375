/*
 * Checks the forms in which tables are stored: rows read singly through an index, column stores in
 * binary and text, scrambled rows, and map files in a folder of their own. The tests write a form
 * with one helper and read it back with its counterpart, so a change to one side alone fails here.
 * All files lie in a temporary folder that Dispose deletes, and the private classes at the end
 * describe the tables through their attributes.
 */
using System.Text;
using Brask.DataTypes;
using Engine;

namespace Tests;

public sealed class TableFormsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string At(string name) => Path.Combine(folder, name);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void One_row_of_an_indexed_table_is_read_without_the_others() => FreshProcess.Run(ReadSingleRows, folder);

    private static void ReadSingleRows(string folder)
    {
        AppFolders.Persistent = folder;
        var rows = new List<Saying> { new() { Id = 5, Text = "five" }, new() { Id = -2, Text = "" }, new() { Id = 9, Text = "nine" } };
        TableHelper.WriteBinaryRowEncode(TableHelper.GetFileName_Binary<Saying>(), typeof(Saying), rows);

        // Returns the place of each row by key together with the open file, which the caller has
        // to close.
        TableHelper.ReadBinary<Saying>(out var places, out var file);
        using var open = file;

        // Pins where the first row starts, so a change to what is written before the rows fails
        // here.
        Assert.Equal(40, places[5].Offset);
        // Reading in reverse order shows that a row is found by its place and not by where the
        // last read ended.
        foreach (var row in Enumerable.Reverse(rows))
        {
            TableHelper.GetFileDataVaule<Saying>(places[row.Id].Offset, places[row.Id].Count, file, out var read);
            Assert.Equivalent(row, read, strict: true);
        }
    }

    [Fact]
    public void A_column_store_survives_both_forms_and_is_not_changed_by_saving()
    {
        var store = new Columns { Id = [3, 8], Name = ["한국", ""], Share = [0.25f, 1], Kind = [Kind.B, Kind.A] };
        TableHelper.WriteBinaryArray(At("c.bytes"), typeof(Columns), store);
        TableHelper.WriteCSVArray(At("c.txt"), typeof(Columns), store, '|');

        TableHelper.ReadBinaryArray(At("c.bytes"), out Columns binary, out var places);
        var text = TableHelper.ReadCSVArray(typeof(Columns), File.ReadAllLines(At("c.txt")), "c", []);

        // Share is marked as a percentage, so its stored form may differ from the fraction in
        // memory. Writing must not convert the caller's own array.
        Assert.Equal([0.25f, 1], store.Share);
        Assert.Equivalent(store, binary, strict: true);
        Assert.Equivalent(store, text, strict: true);
        // A place in a column store is the position in the arrays: key 8 is the second id.
        Assert.Equal(1, places[8]);
    }

    [Theory]
    [InlineData("abc")]
    [InlineData("abcd")]
    [InlineData("the rows of the table tools")]
    public void A_scrambled_row_can_be_restored(string text)
    {
        var data = Encoding.UTF8.GetBytes(text);
        TableHelper.RowDataEncode(data);
        // Fewer than four bytes are left as they are, so "abc" stays readable while "abcd" must
        // change. Both calls work in place on the same array.
        Assert.Equal(text.Length < 4, Encoding.UTF8.GetString(data) == text);

        TableHelper.RowDataDecode(data);
        Assert.Equal(text, Encoding.UTF8.GetString(data));
    }

    [Fact]
    public void Each_table_without_a_source_is_built_without_rows()
    {
        Directory.CreateDirectory(At("source/Maps"));
        File.WriteAllText(At("source/TBL_SAYING.txt"), "id|text\n5|five");
        File.WriteAllText(At("source/Maps/Field1_Spot.txt"), "id\n1\n2");

        // The four types cover a source with rows, no source, a source found by its postfix in a
        // subfolder, and a type marked CSVOnly, for which no file is written.
        TableHelper.BuildTables([typeof(Saying), typeof(NoSource), typeof(Spot), typeof(SourceOnly)], At("source"), At("built"));

        Assert.Equal(["Field1_Spot.bytes", "TBL_NO_SOURCE.bytes", "TBL_SAYING.bytes"],
            Directory.GetFiles(At("built"), "*", SearchOption.AllDirectories).Select(Path.GetFileName).Order());
        TableHelper.ReadBinary(At("built/TBL_NO_SOURCE.bytes"), out List<NoSource> none);
        TableHelper.ReadBinary(At("built/Maps/Field1_Spot.bytes"), out List<Spot> spots);
        Assert.Equal((0, 2), (none.Count, spots.Count));
    }

    [Fact]
    public void A_map_file_is_only_touched_in_its_folder_and_removed_when_damaged() => FreshProcess.Run(LoadMapFiles, folder);

    private static void LoadMapFiles(string folder)
    {
        AppFolders.Persistent = folder;
        var file = new CSVDataFile<Spot>();
        foreach (var id in (int[])[1, 2, 4, 7])
            file.Add(id, new Spot { Id = id });
        var path = TableHelper.GetFileName_BIN("Maps", "Field1_Spot");
        TableHelper.WriteBinary(path, file.Values.ToList());

        // The numbers missing below the highest key 7 are 3, 5 and 6. The new key is 5, neither
        // the first gap nor 7 + 1.
        Assert.Equal([3, 5, 6], file.GetFragmentationIndexList());
        Assert.Equal((7, 5), (file.GetMaxKey(), file.CreateDataKey()));
        Assert.True(file.Load("Maps", "Field1_Spot"));
        Assert.Equal([1, 2, 4, 7], file.MemoryDatadic.Keys);

        var outside = Path.Combine(folder, "outside.bytes");
        File.WriteAllText(outside, "not a table");
        // The path leads out of the table folder, so the load is refused, and the file there must
        // not be deleted as a damaged one would be.
        Assert.False(file.Load("Maps", "../../outside"));
        Assert.True(File.Exists(outside));

        File.WriteAllText(path, "not a table");
        Assert.False(file.Load("Maps", "Field1_Spot"));
        // A damaged file is removed, and the rows of the earlier successful load are gone as well.
        Assert.Equal((0, false), (file.DataCount, File.Exists(path)));
    }

    [Table("TBL_SAYING", isFileOpen: false)]
    private sealed class Saying
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
        [CSVFieldInfo("text")] public string Text { get; set; } = "";
    }

    [Table("TBL_NO_SOURCE")]
    private sealed class NoSource
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
    }

    [Table("TBL_SOURCE_ONLY", CSVOnly = true)]
    private sealed class SourceOnly;

    /// <summary>
    /// The file is found by the ending _Spot in the folder Maps, so one type can serve several map
    /// files.
    /// </summary>
    [Table(usePostfixName: true, "_Spot", "Maps")]
    private sealed class Spot
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
    }

    /// <summary>
    /// Based on short, so the column store also has to handle an enum that is not an int.
    /// </summary>
    private enum Kind : short
    {
        A,
        B,
    }

    /// <summary>
    /// Holds one array for each column; the values at the same position form a row, so all arrays
    /// need the same length.
    /// </summary>
    private sealed class Columns
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int[] Id = [];
        [CSVFieldInfo("name")] public string[] Name = [];
        [CSVFieldInfo("share", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float[] Share = [];
        [CSVFieldInfo("kind")] public Kind[] Kind = [];
    }
}
