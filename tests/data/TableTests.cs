/*
 * Checks that rows written by TableHelper as binary or as separated text come back unchanged, and
 * that tables which would lose rows or values are refused. The tests write to a temporary folder
 * and read back, or hand lines of text straight to ReadCSV. EveryType has a property for each kind
 * of column under test, while Named is a small row whose initial values reveal whether a cell was
 * written. A new kind of column needs a property in EveryType and a value in Sample.
 */
using System.Globalization;
using System.Numerics;
using Brask.DataTypes;
using Engine;

namespace Tests;

public sealed class TableTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so no two cases share this folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    private string At(string name) => Path.Combine(folder, name);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_column_type_survives_both_forms_of_a_table()
    {
        // The second row keeps its defaults, so null arrays and empty strings go the same way as
        // the filled sample.
        var rows = new List<EveryType> { EveryType.Sample(), new() { Id = 8 } };

        // German writes 1,25 for 1.25, so writing under de-DE and reading under the former culture
        // exposes a form that depends on the current culture.
        var culture = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        TableHelper.WriteBinary(At("every.bytes"), rows);
        TableHelper.WriteCSV(At("every.txt"), rows, '|');
        CultureInfo.CurrentCulture = culture;

        // One read fills a list and a dictionary. The type arguments stand as row, key here but as
        // key, row in ReadTxt.
        TableHelper.ReadBinary<EveryType, int>(At("every.bytes"), true, out var list, true, out var keyed);
        TableHelper.ReadTxt<int, EveryType>(At("every.txt"), true, out var fromText, false, out _);

        // Text arrays have no binary form.
        Assert.Null(list![0].Texts);
        Assert.Same(list[1], keyed![8]);
        // Put back by hand so that the strict comparison can cover the remaining properties.
        list[0].Texts = rows[0].Texts;
        Assert.Equivalent(rows[0], list[0], strict: true);
        Assert.Equivalent(rows[0], fromText![0], strict: true);
        // Row 0 is left out because its Texts were just filled in, while a fresh read yields null
        // there.
        Assert.Equivalent(list.Skip(1), TableHelper.ReadBinary(typeof(EveryType), At("every.bytes")).Skip(1), strict: true);
    }

    [Fact]
    public void Percentages_are_stored_as_people_write_them()
    {
        TableHelper.WriteCSV(At("t.txt"), [new EveryType { Share = 1.5f }], '|');

        // The separators make the match cover a whole cell: 1.5 must be stored as 150, and 150.0
        // would not pass.
        Assert.Contains("|150|", File.ReadAllText(At("t.txt")), StringComparison.Ordinal);
    }

    [Fact]
    public void A_table_is_refused_when_it_would_lose_rows_or_values()
    {
        // Writing accepts the repeated key. Reading into a dictionary throws because one row would
        // be lost, while a list keeps both.
        TableHelper.WriteBinary(At("twice.bytes"), new List<Named> { new() { Id = 1 }, new() { Id = 1 } });
        Assert.Throws<InvalidDataException>(() => TableHelper.ReadBinary(At("twice.bytes"), out Dictionary<int, Named> _));
        TableHelper.ReadBinary(At("twice.bytes"), out List<Named> both);
        Assert.Equal(2, both.Count);

        // Another row type's file, and a file cut short.
        Assert.Throws<InvalidDataException>(() => TableHelper.ReadBinary(At("twice.bytes"), out List<EveryType> _));
        File.WriteAllBytes(At("short.bytes"), File.ReadAllBytes(At("twice.bytes"))[..^3]);
        Assert.Throws<EndOfStreamException>(() => TableHelper.ReadBinary(At("short.bytes"), out List<Named> _));

        // Written as it is, a|b would read back as two cells.
        Assert.Throws<InvalidDataException>(() => TableHelper.WriteCSV(At("t.txt"), [new Named { Name = "a|b" }], '|'));
    }

    [Fact]
    public void An_empty_table_has_collections_without_rows()
    {
        TableHelper.WriteBinary(At("none.bytes"), new List<Named>());
        TableHelper.ReadBinary<Named, int>(At("none.bytes"), true, out var list, true, out var keyed);

        Assert.Empty(list!);
        Assert.Empty(keyed!);
    }

    /// <summary>
    /// In the first case the row of bare separators and the last empty line are skipped, and the
    /// empty name in "2|" replaces the initial "-". In the second, columns are found by name in any
    /// order, null leaves the number at 7, and NULL clears the name. An empty column name in the
    /// header yields no rows. In the last, the missing cell leaves "-", hence "3-".
    /// </summary>
    [Theory]
    [InlineData("id|name\n1|a\n||\n2|\n", "1a 2")]
    [InlineData("name|other|id\nNULL|x|null", "7")]
    [InlineData("id||name\n1||a", "")]
    [InlineData("id|name", "")]
    [InlineData("id|name\n3", "3-")]
    public void Text_tables_read_by_name_and_skip_what_is_empty(string text, string expected)
    {
        var rows = new List<Named>();
        TableHelper.ReadCSV<int, Named>(text.Split('\n'), rows, null, "table");

        Assert.Equal(expected, string.Join(' ', rows.Select(row => row.Id + row.Name)));
    }

    [Theory]
    [InlineData("id|name\n1|a|", "line 1")]
    [InlineData("id|name\n1|a\n1|b", "key 1")]
    [InlineData("id|shape\n1|Square\n2|Squere", "line 2, shape")]
    public void A_faulty_text_table_says_where(string text, string where)
    {
        var failure = Assert.Throws<InvalidDataException>(() => TableHelper.ReadCSV<int, Named>(text.Split('\n'), null, [], "table"));
        Assert.Contains(where, failure.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// The initial 7 and "-" differ from 0 and the empty string, so a test can tell an untouched
    /// property from one that was set.
    /// </summary>
    private sealed class Named
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; } = 7;
        [CSVFieldInfo("name")] public string Name { get; set; } = "-";
        [CSVFieldInfo("shape", SpecialDataType = SpecialDataTypes.ENUM_SAVE_TO_STRING)] public Shape Shape { get; set; }
        public int Id2 { get; set; }
    }

    private enum Shape : byte
    {
        Round,
        Square,
    }

    private sealed class EveryType
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
        [CSVFieldInfo("short")] public short Short { get; set; }
        [CSVFieldInfo("uint")] public uint UInt { get; set; }
        [CSVFieldInfo("byte")] public byte Byte { get; set; }
        [CSVFieldInfo("bool")] public bool Bool { get; set; }
        [CSVFieldInfo("float")] public float Float { get; set; }
        [CSVFieldInfo("share", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float Share { get; set; }
        [CSVFieldInfo("long")] public long Long { get; set; }
        [CSVFieldInfo("text")] public string Text { get; set; } = "";
        [CSVFieldInfo("lines", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE)] public string Lines { get; set; } = "";
        [CSVFieldInfo("place")] public Vector3 Place { get; set; }
        [CSVFieldInfo("time")] public DateTime Time { get; set; }
        [CSVFieldInfo("colour")] public Color Colour { get; set; }
        [CSVFieldInfo("sound")] public AudioKey Sound { get; set; }
        [CSVFieldInfo("title")] public TextKey Title { get; set; }
        [CSVFieldInfo("ints", Separator = ';')] public int[]? Ints { get; set; }
        [CSVFieldInfo("uints")] public uint[]? UInts { get; set; }
        [CSVFieldInfo("floats", Separator = '/')] public float[]? Floats { get; set; }
        [CSVFieldInfo("colours")] public Color[]? Colours { get; set; }
        [CSVFieldInfo("texts", Separator = '$')] public string[]? Texts { get; set; }
        [CSVFieldInfo("shape")] public Shape Shape { get; set; }
        [CSVFieldInfo("named", SpecialDataType = SpecialDataTypes.ENUM_SAVE_TO_STRING)] public Shape Named { get; set; }
        [CSVFieldInfo("days")] public DayOfWeeksValue Days { get; set; }

        /// <summary>
        /// The values differ from the type's defaults, since a column that was dropped would
        /// otherwise go unnoticed. They include extremes, a line break, an empty array element and
        /// fractions.
        /// </summary>
        public static EveryType Sample() => new()
        {
            Id = 7,
            Short = -3,
            UInt = uint.MaxValue,
            Byte = 200,
            Bool = true,
            Float = 1.25f,
            Share = 0.25f,
            Long = long.MinValue,
            Text = $"한국어{Environment.NewLine}日本語",
            Lines = "one\ntwo",
            Place = new Vector3(1.5f, -2, 3),
            Time = new DateTime(2019, 3, 5, 14, 7, 9),
            Colour = new Color(1, 0, 0.2f),
            Sound = new AudioKey("ui#click"),
            Title = new TextKey(301),
            Ints = [1, -2],
            UInts = [3, 4],
            Floats = [0.5f, 6],
            Colours = [Color.White, Color.Black],
            Texts = ["", "b"],
            Shape = Shape.Square,
            Named = Shape.Square,
            Days = new DayOfWeeksValue("0110000"),
        };
    }
}
