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
    public static Action<LogLevel, string> Sink { get; set; } = (level, text) => Console.Error.WriteLine($"[{level}] {text}");

    public static void Info(string text) => Sink(LogLevel.Info, text);

    public static void Warning(string text) => Sink(LogLevel.Warning, text);

    public static void Error(string text) => Sink(LogLevel.Error, text);

    /// <summary>A failure in foreign code that the frame survives; <paramref name="source"/> says whose it was.</summary>
    public static void Exception(Exception exception, EngineObject? source = null) =>
        Error(source is null ? exception.ToString() : $"{PathOf(source)}: {exception}");

    private static string PathOf(EngineObject source) => source switch
    {
        SceneObject item => item.Path,
        Component component => $"{component.Owner.Path} ({component.GetType().Name})",
        _ => source.Name,
    };
}
