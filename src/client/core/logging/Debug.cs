/*
 * Turns many logging calls into one: each overload fixes a severity and hands it, with its text,
 * values, object and channel, to Write, which passes them on to LogCenter. There the values are
 * put into the text and the record goes to each sink in turn, on the calling thread. LogException
 * and the EngineLog methods skip that path and call the engine's log directly.
 */
using Engine;

/// <summary>
/// The game's log. Entries go to <see cref="LogCenter"/> and its sinks, with the object they speak of if one is given.
/// What the developers must hear of from players' devices goes to the crash reporter instead.
/// </summary>
public static partial class Debug
{
    /// <summary>
    /// The second argument is the object spoken of, not a value for the text. Braces in the message
    /// stay as they are, because no values are passed and LogCenter then skips formatting. A null
    /// message is written as empty text.
    /// </summary>
    public static void Log(object? message, EngineObject? context = null) => Write(context, "", LogSeverity.Message, message);

    /// <summary>
    /// With "{0} of {1}", the values 2 and 5 give "2 of 5"; the value 2 alone does not fit, and
    /// gives "{0} of {1} [2]" instead of an exception.
    /// </summary>
    public static void LogFormat(string message, params object?[] par) => Write(null, "", LogSeverity.Message, message, par);

    public static void LogFormat(EngineObject? context, string message, params object?[] par) =>
        Write(context, "", LogSeverity.Message, message, par);

    public static void LogWarning(object? message, EngineObject? context = null) => Write(context, "", LogSeverity.Warning, message);

    public static void LogWarningFormat(string message, params object?[] par) => Write(null, "", LogSeverity.Warning, message, par);

    public static void LogWarningFormat(EngineObject? context, string message, params object?[] par) =>
        Write(context, "", LogSeverity.Warning, message, par);

    public static void LogError(object? message, EngineObject? context = null) => Write(context, "", LogSeverity.Error, message);

    public static void LogErrorFormat(string message, params object?[] par) => Write(null, "", LogSeverity.Error, message, par);

    public static void LogErrorFormat(EngineObject? context, string message, params object?[] par) =>
        Write(context, "", LogSeverity.Error, message, par);

    /// <summary>A warning, in spite of its name; <see cref="ULogChannel(string, string, object?[])"/> writes a message.</summary>
    public static void ULog(string message, params object?[] par) => Write(null, "", LogSeverity.Warning, message, par);

    public static void ULog(EngineObject? context, string message, params object?[] par) =>
        Write(context, "", LogSeverity.Warning, message, par);

    public static void ULogChannel(string channel, string message, params object?[] par) =>
        Write(null, channel, LogSeverity.Message, message, par);

    /// <summary>
    /// The engine's log shows both: an object named Door and the channel Net give "Door: [Net]
    /// text".
    /// </summary>
    public static void ULogChannel(EngineObject? context, string channel, string message, params object?[] par) =>
        Write(context, channel, LogSeverity.Message, message, par);

    public static void ULogWarning(object? message, params object?[] par) => Write(null, "", LogSeverity.Warning, message, par);

    /// <summary>
    /// Chosen over the overload above when an engine object comes first and a message follows; an
    /// object given alone is itself the message.
    /// </summary>
    public static void ULogWarning(EngineObject? context, object? message, params object?[] par) =>
        Write(context, "", LogSeverity.Warning, message, par);

    public static void ULogWarningChannel(string channel, string message, params object?[] par) =>
        Write(null, channel, LogSeverity.Warning, message, par);

    public static void ULogWarningChannel(EngineObject? context, string channel, string message, params object?[] par) =>
        Write(context, channel, LogSeverity.Warning, message, par);

    public static void ULogError(object? message, params object?[] par) => Write(null, "", LogSeverity.Error, message, par);

    public static void ULogError(EngineObject? context, object? message, params object?[] par) =>
        Write(context, "", LogSeverity.Error, message, par);

    public static void ULogErrorChannel(string channel, string message, params object?[] par) =>
        Write(null, channel, LogSeverity.Error, message, par);

    public static void ULogErrorChannel(EngineObject? context, string channel, string message, params object?[] par) =>
        Write(context, channel, LogSeverity.Error, message, par);

    /// <summary>
    /// No LogRecord is made, so sinks added to LogCenter do not get the exception.
    /// </summary>
    public static void LogException(Exception e) => Engine.Log.Exception(e);

    /// <summary>Past the sinks, straight into the engine's log.</summary>
    public static void EngineLog(string message) => Engine.Log.Info(message);

    public static void EngineLogWarning(string message) => Engine.Log.Warning(message);

    public static void EngineLogError(string message) => Engine.Log.Error(message);

    /// <summary>
    /// LogCenter leaves the frames of this class out of the call stack, so it begins with the
    /// caller of Debug. A wrapper in another class would itself appear as that caller.
    /// </summary>
    private static void Write(EngineObject? context, string channel, LogSeverity severity, object? message, params object?[] par) =>
        LogCenter.Write(context, channel, severity, message, par);
}
