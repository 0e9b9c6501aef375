using System.Text.RegularExpressions;
using Brask.DataTypes;
using Engine;
using Microsoft.Data.Sqlite;

namespace Publisher;

/// <summary>
/// The translators' database: each Korean source text has a key, and each language a table of translations by key. All
/// work between opening and closing it is one transaction; a lookup that fails keeps what was done and begins another.
/// </summary>
public sealed partial class TranslationDBKeyGen
{
    private const string Keys = "string_key_table";

    private SqliteConnection? _dbc;
    private SqliteTransaction? transaction;

    /// <summary>Where the database lies; it is made at the first opening.</summary>
    public string DatabaseFile { get; set; } = "trans.db3";

    public bool isOpenDB => _dbc is not null;

    public void OpenTranslationDB()
    {
        CloseTranslationDB();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(DatabaseFile))!);
        _dbc = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = DatabaseFile, Pooling = false }.ToString());
        _dbc.Open();
        transaction = _dbc.BeginTransaction();
        Execute($"CREATE TABLE IF NOT EXISTS {Keys} (id INTEGER PRIMARY KEY, key TEXT, text_string TEXT, comments TEXT)");
    }

    public void CloseTranslationDB()
    {
        transaction?.Commit();
        transaction = null;
        _dbc?.Dispose();
        _dbc = null;
    }

    /// <summary>The number of the next key.</summary>
    public long GetLastID() => Scalar($"SELECT MAX(id) FROM {Keys}") is long last ? last + 1 : 0;

    /// <summary>Stores a source text under its key, or under a new one when it has none that the database knows.</summary>
    /// <returns>The key.</returns>
    public string NewGetDBKey(string textKey, string column, string table, string comments, string text, string dbKey)
    {
        if (dbKey == "" || Scalar($"SELECT 1 FROM {Keys} WHERE key = $0", dbKey) is null)
            return Insert(table, text, comments);

        try
        {
            Execute($"UPDATE {Keys} SET text_string = $0 WHERE key = $1", text, dbKey);
        }
        catch (SqliteException exception)
        {
            Log.Error($"{table}  {column}  {textKey}: {exception.Message}");
        }
        return dbKey;
    }

    public string GetKey(string table, string text) => GetKey(table, text, "", insertKey: true);

    /// <param name="comments">Tell equal texts of different meaning apart.</param>
    /// <returns>The key; empty when there is none and none shall be made.</returns>
    public string GetKey(string table, string text, string comments, bool insertKey) =>
        Try(() => FindKey(text, comments), null) ?? (insertKey ? Insert(table, text, comments) : "");

    public bool HasKey(string text, string comments = "") => GetKey("", text, comments, insertKey: false) != "";

    /// <summary>Empty when there is no translation.</summary>
    public string GetLocalizeValue(string key, Languages lan) => Try(
        () => Scalar($"SELECT text_string FROM {TableOf(lan)} WHERE key = $0", key) as string, null)?.Replace("\\n", "\n") ?? "";

    /// <summary>The name itself when it has no translation.</summary>
    public string GetLocalizeActorName(string actorName, Languages lan)
    {
        if (lan == Languages.Korean || Try(() => FindKey(actorName, ""), null) is not { } key)
            return actorName;
        return GetLocalizeValue(key, lan) is { Length: > 0 } name ? name : actorName;
    }

    /// <summary>All source texts by key.</summary>
    public Dictionary<string, string> GetOriginalTableDatas() => Texts(Keys);

    /// <summary>What is wrong with the translations of a language, by key.</summary>
    public Dictionary<string, string> ValidateTableDatas(Dictionary<string, string> tableDatas, Languages lan) => Texts(TableOf(lan))
        .Where(text => tableDatas.ContainsKey(text.Key))
        .Select(text => (text.Key, Fault: ValidateData(tableDatas[text.Key], text.Value)))
        .Where(static found => found.Fault != "")
        .ToDictionary(static found => found.Key, static found => found.Fault);

    /// <summary>A translation must have as many places for values as its source.</summary>
    /// <returns>Empty when it has.</returns>
    public static string ValidateData(string textString, string translatedTextString) =>
        CountPlaceholders(textString) == CountPlaceholders(translatedTextString) ? "" : "{숫자} count different";

    private static int CountPlaceholders(string text) => Placeholder().Count(text.Replace(" ", ""));

    [GeneratedRegex(@"\{[0-9]+\}")]
    private static partial Regex Placeholder();

    /// <summary>Languages are the program's own names: nothing from outside gets into a statement.</summary>
    private static string TableOf(Languages language) => $"{Keys}_{language}";

    private string? FindKey(string text, string comments) => comments == ""
        ? Scalar($"SELECT key FROM {Keys} WHERE text_string = $0", text) as string
        : Scalar($"SELECT key FROM {Keys} WHERE text_string = $0 AND comments = $1", text, comments) as string;

    private string Insert(string table, string text, string comments)
    {
        var key = $"{table}_{GetLastID()}";
        Execute($"INSERT INTO {Keys} (key, text_string, comments) VALUES ($0, $1, $2)", key, text, comments == "" ? DBNull.Value : comments);
        return key;
    }

    private Dictionary<string, string> Texts(string table)
    {
        var texts = new Dictionary<string, string>();
        return Try(() =>
        {
            using var command = Command($"SELECT key, text_string FROM {table} WHERE text_string NOT NULL");
            using var reader = command.ExecuteReader();
            while (reader.Read())
                texts[reader.GetString(0)] = reader.GetString(1);
            return texts;
        }, texts);
    }

    private T Try<T>(Func<T> look, T otherwise)
    {
        try
        {
            return look();
        }
        catch (SqliteException exception)
        {
            Log.Warning($"{DatabaseFile}: {exception.Message}");
            OpenTranslationDB();
            return otherwise;
        }
    }

    private void Execute(string statement, params object[] values)
    {
        using var command = Command(statement, values);
        command.ExecuteNonQuery();
    }

    private object? Scalar(string statement, params object[] values)
    {
        using var command = Command(statement, values);
        return command.ExecuteScalar() is var value and not DBNull ? value : null;
    }

    private SqliteCommand Command(string statement, params object[] values)
    {
        var command = _dbc!.CreateCommand();
        (command.CommandText, command.Transaction) = (statement, transaction);
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i}", values[i]);
        return command;
    }
}
