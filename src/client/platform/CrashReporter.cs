/// <summary>What the developers hear of from players' devices: breadcrumbs of the running session, and failures it survived.</summary>
public sealed class CrashReporter
{
    public static CrashReporter instance { get; } = new();

    public void Log(string text) => Engine.Log.Info(text);

    public void LogException(Exception exception) => Engine.Log.Exception(exception);
}
