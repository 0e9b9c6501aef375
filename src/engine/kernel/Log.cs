namespace Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Where the engine says what went wrong. The standard error stream gets it until someone takes <see cref="Sink"/>.</summary>
public static class Log
{
    public static Action<LogLevel, string> Sink { get; set; } = WriteToErrorStream;

    /// <summary>Hears each line after the sink, on the thread that wrote it, with the failure that it tells of, if any.</summary>
    public static event Action<LogLevel, string, Exception?>? Written;

    public static void Write(LogLevel level, string text, Exception? failure = null)
    {
        Sink(level, text);
        Written?.Invoke(level, text, failure);
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>A failure in foreign code that the frame survives; <paramref name="source"/> says whose it was.</summary>
    public static void Exception(Exception exception, EngineObject? source = null) =>
        Write(LogLevel.Error, source is null ? exception.ToString() : $"{PathOf(source)}: {exception}", exception);

    /// <summary>The stream may be a file on a full disk, or a pipe that nobody reads any more.</summary>
    private static void WriteToErrorStream(LogLevel level, string text)
    {
        try
        {
            Console.Error.WriteLine($"[{level}] {text}");
        }
        catch (IOException)
        {
            // Then there is nowhere to say so.
        }
    }

    private static string PathOf(EngineObject source) => source switch
    {
        SceneObject item => item.Path,
        Component component => $"{component.Owner.Path} ({component.GetType().Name})",
        _ => source.Name,
    };
}
