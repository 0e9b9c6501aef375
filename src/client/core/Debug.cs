/// <summary>
/// The game's log. Entries go to <see cref="LogCenter"/> and its sinks; what the developers must hear of from players'
/// devices goes to the crash reporter instead.
/// </summary>
public static partial class Debug
{
    public static void Log(object? message) => Write("", LogSeverity.Message, message);

    public static void LogFormat(string message, params object?[] par) => Write("", LogSeverity.Message, message, par);

    public static void LogWarning(object? message) => Write("", LogSeverity.Warning, message);

    public static void LogWarningFormat(string message, params object?[] par) => Write("", LogSeverity.Warning, message, par);

    public static void LogError(object? message) => Write("", LogSeverity.Error, message);

    public static void LogErrorFormat(string message, params object?[] par) => Write("", LogSeverity.Error, message, par);

    /// <summary>A warning, in spite of its name; <see cref="ULogChannel"/> writes a message.</summary>
    public static void ULog(string message, params object?[] par) => Write("", LogSeverity.Warning, message, par);

    public static void ULogChannel(string channel, string message, params object?[] par) =>
        Write(channel, LogSeverity.Message, message, par);

    public static void ULogWarning(object? message, params object?[] par) => Write("", LogSeverity.Warning, message, par);

    public static void ULogWarningChannel(string channel, string message, params object?[] par) =>
        Write(channel, LogSeverity.Warning, message, par);

    public static void ULogError(object? message, params object?[] par) => Write("", LogSeverity.Error, message, par);

    public static void ULogErrorChannel(string channel, string message, params object?[] par) =>
        Write(channel, LogSeverity.Error, message, par);

    public static void LogException(Exception e) => Write("", LogSeverity.Error, e);

    private static void Write(string channel, LogSeverity severity, object? message, params object?[] par) =>
        LogCenter.Write(null, channel, severity, message, par);
}
