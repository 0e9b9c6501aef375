/*
 * Tests the tools for translating and converting tables: the key database TranslationDBKeyGen, the
 * way from text tables to binary ones, and the way back. One test follows texts from their keys
 * through a translator's SQLite table to the translation; another converts a small project folder.
 * Files lie in a temporary folder that Dispose deletes. The conversion relies on the current
 * directory and on TableHelper.SourceFolder, which hold for the whole process, so Translate runs
 * in a process of its own.
 */
using Brask.DataTypes;
using Publisher;

namespace Tests;

public sealed class TableToolTests : IDisposable
{
    /// <summary>A table that the game reads row by row.</summary>
    [Table("TBL_SHOUT", isFileOpen: true)]
    public sealed class Shout
    {
        [CSVFieldInfo("id", IsPrimaryKey = true)] public int Id { get; set; }
        [CSVFieldInfo("text")] public string Text { get; set; } = "";
    }

    private readonly string folder = Directory.CreateTempSubdirectory("tools").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Source_texts_keep_their_keys_and_find_their_translations()
    {
        var database = new TranslationDBKeyGen { DatabaseFile = Path.Combine(folder, "trans.db3") };
        database.OpenTranslationDB();
        Assert.Equal("TBL_NPC_SAY_0", database.GetKey("TBL_NPC_SAY", "안녕 'Bobby'; DROP TABLE \"x\""));
        Assert.Equal("TBL_NPC_SAY_0", database.GetKey("TBL_MOB_SAY", "안녕 'Bobby'; DROP TABLE \"x\""));
        // Numbers do not begin anew for each table: the first key of TBL_MOB_SAY ends in 2. The
        // second text is part of the identity, so the same word as ship and as pear gets two keys.
        Assert.Equal("TBL_MOB_SAY_2", database.GetKey("TBL_MOB_SAY", "배", "ship", insertKey: true));
        Assert.Equal("TBL_MOB_SAY_3", database.GetKey("TBL_MOB_SAY", "배", "pear", insertKey: true));
        // Without insertKey an unknown text gives an empty key and is not stored. HasKey finds a
        // text by itself, but when a second text is given both have to match.
        Assert.Equal(("", true, false), (database.GetKey("TBL_MOB_SAY", "새", "", insertKey: false), database.HasKey("배"), database.HasKey("배", "belly")));
        // A known key is kept and takes over the changed text, so its translations stay attached;
        // the lookup of the new text further down depends on that. With an unknown key the text
        // gets a new one.
        Assert.Equal("TBL_MOB_SAY_2", database.NewGetDBKey("1", "Text", "TBL_MOB_SAY", "", "큰 배", "TBL_MOB_SAY_2"));
        Assert.Equal("TBL_MOB_SAY_4", database.NewGetDBKey("1", "Text", "TBL_MOB_SAY", "", "{0} 마리", "unknown"));

        // Without a table for the language there is no translation, and nothing is lost.
        Assert.Equal("", database.GetLocalizeValue("TBL_MOB_SAY_2", Languages.Japanese));
        Assert.Equal(4, database.GetOriginalTableDatas().Count);
        database.CloseTranslationDB();

        // Without pooling the file is closed together with the connection, and Dispose can delete
        // the folder.
        using (var translators = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={database.DatabaseFile};Pooling=False"))
        {
            translators.Open();
            using var command = translators.CreateCommand();
            // Three cases: a line break written as backslash and n, which is read as a real one; a
            // translation that lacks the {0} of its source; and a key whose translation is NULL.
            command.CommandText = "CREATE TABLE string_key_table_Japanese (key TEXT, text_string TEXT);" +
                "INSERT INTO string_key_table_Japanese VALUES ('TBL_MOB_SAY_2', '大きな\\n船'), ('TBL_MOB_SAY_4', '匹'), ('TBL_MOB_SAY_3', NULL)";
            command.ExecuteNonQuery();
        }
        database.OpenTranslationDB();
        Assert.Equal("大きな\n船", database.GetLocalizeValue("TBL_MOB_SAY_2", Languages.Japanese));
        Assert.Equal(["大きな\n船", "큰 배", "새"],
            new[] { database.GetLocalizeActorName("큰 배", Languages.Japanese), database.GetLocalizeActorName("큰 배", Languages.Korean), database.GetLocalizeActorName("새", Languages.Japanese) });
        // A lost {0} is reported; a translation that is missing or NULL is not.
        Assert.Equal(["TBL_MOB_SAY_4"], database.ValidateTableDatas(database.GetOriginalTableDatas(), Languages.Japanese).Keys);
        database.CloseTranslationDB();
    }

    [Fact]
    public void Translations_get_into_the_texts_that_ship_with_the_client() => FreshProcess.Run(Translate, folder);

    private static void Translate(string folder)
    {
        Environment.CurrentDirectory = folder;
        TableHelper.SourceFolder = Directory.CreateDirectory(Path.Combine(folder, "content/table/PrePlay")).Parent!.FullName;
        var texts = Path.Combine(TableHelper.SourceFolder, "TBL_BUILTIN_TEXT.txt");
        File.WriteAllText(texts, "index|text_enum|kr|localize\n1|A|배|$古い\n2|B|<onlyusejongsung=새>|$鳥\n");
        File.WriteAllText(Path.Combine(TableHelper.SourceFolder, "TBL_MAP.txt"), "map_index|type|object_file_name\n5|1|Hill\n");
        File.WriteAllText(Path.Combine(TableHelper.SourceFolder, "TBL_TICKET.txt"), "TicketIndex|ItemName|ItemName@Japanese\n1|칼|剣\n");
        File.WriteAllText(Path.Combine(TableHelper.SourceFolder, "PrePlay/TBL_TICKET.txt"), "TicketIndex\n");
        Directory.CreateDirectory("ToolData");
        File.WriteAllText("ToolData/TEXT_EXPORT_MANIFEST.txt", "table|column|keycolumn|is_translated\nTBL_TICKET|ItemName|TicketIndex|1\n");
        // Both keys lead to text 1. The translation of ships replaces 古い, while other has none and
        // must not blank it. Text 2 has no key and keeps 鳥.
        File.WriteAllText("ToolData/TBL_KEY_MAPPING.txt", "key|table|column|text_key\nships|TBL_BUILTIN_TEXT|kr|1\nother|TBL_BUILTIN_TEXT|kr|1\n");
        Directory.CreateDirectory("sqlite");
        using (var translators = new Microsoft.Data.Sqlite.SqliteConnection("Data Source=sqlite/trans.db3;Pooling=False"))
        {
            translators.Open();
            using var command = translators.CreateCommand();
            command.CommandText = "CREATE TABLE string_key_table_Japanese (key TEXT, text_string TEXT); INSERT INTO string_key_table_Japanese VALUES ('ships', '船')";
            command.ExecuteNonQuery();
        }

        TableHelper.ConvertCsvToBinary(useTempDirectory: true, exportData: true);
        Assert.Equal(["index|text_enum|kr|localize", "1|A|배|$船$", "2|B|<onlyusejongsung=새>|$鳥$"], File.ReadAllLines(texts));
        // This table had a header and no rows; the conversion fills it from the main table,
        // translations included.
        Assert.Contains("|剣|", File.ReadAllLines(Path.Combine(TableHelper.SourceFolder, "PrePlay/TBL_TICKET.txt"))[1], StringComparison.Ordinal);
        Assert.True(File.Exists("Temp/Tables/Japanese/TBL_TICKET.bytes"));
    }

    /// <summary>
    /// An empty message means a good translation. Order and spaces within the braces do not matter,
    /// but {0} alone for {0} and {1} fails.
    /// </summary>
    [Theory]
    [InlineData("{0} of {1}", "{1} / { 0 }", true)]
    [InlineData("{0} of {1}", "{0}", false)]
    [InlineData("{name}", "", true)]
    public void A_translation_needs_as_many_values(string source, string translation, bool isGood) =>
        Assert.Equal(isGood, TranslationDBKeyGen.ValidateData(source, translation) == "");

    [Fact]
    public void Binary_tables_come_back_as_their_text()
    {
        var korean = Path.Combine(folder, "Korean");
        // A row of the text is one line, so the line break in ItemName has to be escaped there to
        // survive the way back.
        TicketData[] tickets = [new() { TicketIndex = 3, ItemName = "a\nb", IsExceedable = true }, new() { TicketIndex = 5 }];
        TableHelper.WriteBinary(Path.Combine(korean, "TBL_TICKET.bytes"), [.. tickets]);
        TableHelper.WriteBinaryRowEncode(Path.Combine(korean, "TBL_SHOUT.bytes"), typeof(Shout), new List<Shout> { new() { Id = 7, Text = "seven" } });
        // A file that cannot be read as a table yields no text and does not stop the conversion.
        File.WriteAllText(Path.Combine(korean, "TBL_MAP.bytes"), "nonsense");

        TableHelper.ConvertBinaryToCSV(folder);
        Assert.Equivalent(tickets, TableHelper.ReadCSV(typeof(TicketData), File.ReadAllLines(Path.Combine(korean, "TBL_TICKET.txt")), ""), strict: true);
        Assert.Contains("7|seven", File.ReadAllLines(Path.Combine(korean, "TBL_SHOUT.txt")));
        Assert.False(File.Exists(Path.Combine(korean, "TBL_MAP.txt")));
    }
}
