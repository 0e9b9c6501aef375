using Engine;

/// <summary>What the developers hear of from players' devices: breadcrumbs of the running session, and failures it survived.</summary>
public sealed class CrashReporter
{
    private readonly Dictionary<string, string> keys = [];

    public static CrashReporter instance { get; } = new();

    /// <summary>What goes along with every report.</summary>
    public IReadOnlyDictionary<string, string> Keys => keys;

    public string UserId { get; private set; } = "";

    public void Log(string text) => Engine.Log.Info(text);

    public void LogException(Exception exception) => Engine.Log.Exception(exception);

    public void LogException(string message, string stackTrace) => Engine.Log.Error($"{message}\n{stackTrace}".TrimEnd());

    public void SetUserId(string userId) => UserId = userId;

    public void SetKeyValue(string key, string value) => keys[key] = value;
}
