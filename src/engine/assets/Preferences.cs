using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's small settings by key, his account among them. Each change is kept at once, and games that run at the same
/// time keep each other's. When the file is damaged, the one before it counts. A number may be read as a text and back.
/// </summary>
public static class Preferences
{
    /// <summary>What is not written yet; null for what was deleted.</summary>
    private static readonly Dictionary<string, string?> changes = [];
    private static Dictionary<string, string>? values;
    private static string? readFrom;
    private static bool isChanging;

    private static string File => Path.Combine(AppFolders.Persistent, "preferences.json");

    private static string Former => File + ".old";

    public static bool Has(string key) => Values().ContainsKey(key);

    public static int Get(string key, int otherwise) =>
        int.TryParse(Find(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static float Get(string key, float otherwise) =>
        float.TryParse(Find(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static string Get(string key, string otherwise) => Find(key) ?? otherwise;

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        if (Find(key) != value)
            Change(key, value);
    }

    /// <summary>
    /// Keeps all that <paramref name="change"/> sets by one write at its end. It sees what other games have set, and none of
    /// them sets anything meanwhile.
    /// </summary>
    public static void SetTogether(Action change)
    {
        if (isChanging)
        {
            change();
            return;
        }

        using var turn = new ProcessTurn(File);
        Read();
        isChanging = true;
        try
        {
            change();
        }
        finally
        {
            isChanging = false;
            if (changes.Count > 0)
                Write();
        }
    }

    public static void Delete(string key)
    {
        if (Has(key))
            Change(key, null);
    }

    public static void DeleteAll() => SetTogether(static () =>
    {
        foreach (var key in Values().Keys.ToArray())
            Delete(key);
    });

    private static string? Find(string key) => Values().GetValueOrDefault(key);

    private static Dictionary<string, string> Values()
    {
        if (values is null || readFrom != File)
        {
            using var turn = new ProcessTurn(File);
            Read();
        }
        return values!;
    }

    private static void Change(string key, string? value) => SetTogether(() =>
    {
        changes[key] = value;
        Apply(key, value);
    });

    private static void Apply(string key, string? value)
    {
        if (value is null)
            values!.Remove(key);
        else
            values![key] = value;
    }

    private static void Read()
    {
        if (readFrom != File)
        {
            (readFrom, values) = (File, null);
            changes.Clear();
        }

        // What cannot be read just now, a game that runs still knows.
        Try(static () => values = ReadFile(File) ?? Recover());
        foreach (var (key, value) in changes)
            Apply(key, value);
    }

    /// <summary>What the former file has, and what a game that runs has read or set since.</summary>
    private static Dictionary<string, string> Recover()
    {
        var known = ReadFile(Former) ?? [];
        foreach (var (key, value) in values ?? [])
            known[key] = value;
        return known;
    }

    /// <summary>Null when there is none. One that is damaged is put aside, where nothing overwrites it.</summary>
    private static Dictionary<string, string>? ReadFile(string path)
    {
        if (!System.IO.File.Exists(path))
            return null;

        // Former versions let everybody read it.
        Try(() => SafeFile.Protect(path));
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(System.IO.File.ReadAllBytes(path)) ?? throw new JsonException("It is empty.");
        }
        catch (Exception exception) when (exception is JsonException || (values is null && exception is IOException or UnauthorizedAccessException))
        {
            var aside = $"{path}.{Guid.NewGuid():N}.damaged";
            Log.Warning($"{path} cannot be read and is now {aside}: {exception.Message}");
            Try(() => System.IO.File.Move(path, aside));
            return null;
        }
    }

    private static void Write() => Try(static () =>
    {
        SafeFile.Write(File, static stream => JsonSerializer.Serialize(stream, values), Former);
        changes.Clear();
    });

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{File} cannot be used: {exception.Message}");
        }
    }
}
