using Brask.DataTypes;

namespace Publisher;

/// <summary>A column that holds translatable text, and the column that tells its rows apart.</summary>
public sealed class TextDataManifest
{
    [CSVFieldInfo("table")] public string table { get; set; } = "";
    [CSVFieldInfo("column")] public string column { get; set; } = "";
    [CSVFieldInfo("keycolumn")] public string keyColumn { get; set; } = "";
    [CSVFieldInfo("is_translated")] public int IsTanslated { get; set; }
}

/// <summary>The database key of one text.</summary>
public sealed class KeyMappingData
{
    [CSVFieldInfo("key")] public string key { get; set; } = "";
    [CSVFieldInfo("table")] public string table { get; set; } = "";
    [CSVFieldInfo("column")] public string column { get; set; } = "";
    [CSVFieldInfo("text_key")] public string textKey { get; set; } = "";
}

/// <summary>Keeps the translators' database open for the run of a tool.</summary>
public sealed class DBKeyGenScope : IDisposable
{
    public DBKeyGenScope()
    {
        TableHelper.TranslationTableData();
        TableHelper.OpenDBKeyGen();
    }

    public void Dispose() => TableHelper.CloseDBKeyGen();
}

/// <summary>What the table tools know of translations. The game itself never asks: its tables hold the player's language.</summary>
public static class TranslatedTexts
{
    private const string ManifestFile = "ToolData/TEXT_EXPORT_MANIFEST.txt", MappingFile = "ToolData/TBL_KEY_MAPPING.txt";

    private static readonly (string Table, string Column, string Key)[] FixedColumns =
    [
        ("TBL_SYSTEM_RESOURCE", "Name", "ID"),
        ("TBL_BUILTIN_TEXT", "kr", "index"),
        ("TBL_ZELQO_ERROR_CODE", "message", "index"),
        ("TBL_EVENT_SAY", "text_say_desc", "event_say_index"),
        ("TBL_SUBTITLE", "subtitle", "index"),
        ("TBL_MOB_SAY", "AggroText", "monid"),
        ("TBL_MOB_SAY", "AttackText", "monid"),
        ("TBL_MOB_SAY", "SkillText", "monid"),
        ("TBL_MOB_SAY", "DeadText", "monid"),
        ("TBL_TUTORIAL_EVENT_INPUTMASK", "desc_text", "index"),
        ("TBL_NPC_SAY", "say_text", "unique_index"),
        ("TBL_TUTORIAL_EVENT", "value", "index"),
    ];

    private static readonly List<TextDataManifest> Manifest = [];

    /// <summary>By table, column and the row's key.</summary>
    private static readonly Dictionary<(string Table, string Column, string TextKey), string> Mapping = [];

    private static readonly TranslationDBKeyGen Database = new();

    /// <summary>What the translators work with lies beside the content folder.</summary>
    private static string Root => Path.GetFullPath(Path.Combine(TableHelper.SourceFolder, "../.."));

    extension(TableHelper)
    {
        public static TranslationDBKeyGen m_DBkeyGen => Database;

        public static void OpenDBKeyGen()
        {
            Database.DatabaseFile = Path.Combine(Root, "sqlite", "trans.db3");
            Database.OpenTranslationDB();
        }

        public static void CloseDBKeyGen() => Database.CloseTranslationDB();

        /// <summary>Reads which texts are translated, and under which keys.</summary>
        public static void TranslationTableData()
        {
            Manifest.Clear();
            Mapping.Clear();
            Manifest.AddRange(Read<TextDataManifest>(Path.Combine(Root, ManifestFile)));
            foreach (var scene in TableSources.Read<SceneData>(TableHelper.SourceFolder, TableHelper.GetTableName<SceneData>()))
            {
                if (!UtilCode.IsLocalizeTextBySceneType(scene.Type))
                    continue;

                Add(scene.MapObjectFile + "_Area", "Name", "ID");
                Add(scene.MapObjectFile + "_Area", "CustomArg", "ID");
                Add(scene.MapObjectFile + "_Obj", "ObjectName", "ID");
            }
            foreach (var (table, column, key) in FixedColumns)
                Add(table, column, key);

            foreach (var row in Read<KeyMappingData>(Path.Combine(Root, MappingFile)))
                Mapping.TryAdd((row.table, row.column, row.textKey), row.key);
        }

        /// <summary>The table has texts that leave the program for translation.</summary>
        public static bool IsExported(string tableName) => Manifest.Exists(text => text.table == tableName);

        /// <summary>Reads a text table whose rows get their translations, each at its language's number.</summary>
        public static List<object> ReadTxtByLocale(Type type, string[] lines, string tableName)
        {
            var rows = TableHelper.ReadCSV(type, lines, tableName);
            if (TableHelper.GetPropertyMap(type).GetValueOrDefault("localize") is not { } texts)
                return rows;

            foreach (var row in rows)
            {
                // What has no translation in the database keeps the one that it has.
                var known = (string[]?)texts.GetValue(row) ?? [];
                texts.SetValue(row, System.Array.ConvertAll([Languages.None, Languages.Japanese, Languages.Korean], language =>
                {
                    var found = TableHelper.BuiltInProcessLocalize(tableName, row, type, language);
                    return found != "" ? found : known.ElementAtOrDefault((int)language) ?? "";
                }));
            }
            return rows;
        }

        /// <summary>The translation of a row's text; empty without one, and for the language of the sources.</summary>
        public static string BuiltInProcessLocalize(string tableName, object row, Type type, Languages language)
        {
            if (language != Languages.Japanese || !Database.isOpenDB ||
                Manifest.Find(text => text.table == Path.GetFileNameWithoutExtension(tableName)) is not { } text)
            {
                return "";
            }

            var columns = TableHelper.GetColumns(type);
            if (Value(text.column) is not string { Length: > 0 })
                return "";

            var textKey = Value(text.keyColumn)?.ToString() ?? "";
            var key = Mapping.GetValueOrDefault((text.table, text.column, textKey), "");
            return Database.GetLocalizeValue(key, language).Replace("\n", "\\n");

            object? Value(string name) => columns.Find(column => column.Name.Equals(name, StringComparison.OrdinalIgnoreCase))?.Get(row);
        }
    }

    /// <summary>Until translators have sent their first file there is nothing to read.</summary>
    private static IEnumerable<T> Read<T>(string file) => File.Exists(file) ? TableHelper.ReadCSV(typeof(T), File.ReadAllLines(file), file).Cast<T>() : [];

    private static void Add(string table, string column, string key) =>
        Manifest.Add(new() { table = table, column = column, keyColumn = key });
}
