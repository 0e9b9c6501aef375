using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// The player's small settings by key. Each change is kept at once; an unreadable file counts as none. A number may be
/// read as a text and back.
/// </summary>
public static class Preferences
{
    private static Dictionary<string, string>? values;
    private static string? readFrom;
    private static bool isSavedLater, isUnsaved;

    private static string File => Path.Combine(AppFolders.Persistent, "preferences.json");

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
        if (Values().TryGetValue(key, out var old) && old == value)
            return;

        Values()[key] = value;
        Save();
    }

    /// <summary>Keeps all that <paramref name="change"/> sets by one write at its end.</summary>
    public static void SetTogether(Action change)
    {
        isSavedLater = true;
        try
        {
            change();
        }
        finally
        {
            isSavedLater = false;
            if (isUnsaved)
                Save();
        }
    }

    public static void Delete(string key)
    {
        if (Values().Remove(key))
            Save();
    }

    public static void DeleteAll()
    {
        Values().Clear();
        Save();
    }

    private static string? Find(string key) => Values().GetValueOrDefault(key);

    private static Dictionary<string, string> Values()
    {
        if (values is not null && readFrom == File)
            return values;

        readFrom = File;
        values = null;
        try
        {
            if (System.IO.File.Exists(File))
                values = JsonSerializer.Deserialize<Dictionary<string, string>>(System.IO.File.ReadAllBytes(File));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"{File} cannot be read, all settings begin anew: {exception.Message}");
        }
        return values ??= [];
    }

    private static void Save()
    {
        isUnsaved = isSavedLater;
        if (isSavedLater)
            return;

        try
        {
            SafeFile.Write(File, stream => JsonSerializer.Serialize(stream, Values()));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{File} cannot be written: {exception.Message}");
        }
    }
}
