using System.Globalization;
using Engine;

public enum LogSeverity
{
    Message,
    Warning,
    Error,
}

/// <param name="Callstack">Innermost first; empty unless a sink asked for it.</param>
public sealed record LogRecord(
    EngineObject? Source, string Channel, LogSeverity Severity, string Message, DateTime TimeStamp, IReadOnlyList<string> Callstack);

/// <summary>Gets every log record, on the thread that wrote it.</summary>
public interface ILogSink
{
    /// <summary>Walking the stack costs far more than writing the entry.</summary>
    bool NeedsCallstack => false;

    void Log(LogRecord logInfo);
}

/// <summary>Where the entries of <see cref="Debug"/> meet the sinks, the engine's log first. Safe from any thread.</summary>
public static class LogCenter
{
    private static volatile ILogSink[] sinks = [new EngineLogSink()];
    private static readonly Lock Changing = new();

    public static void Add(ILogSink sink)
    {
        lock (Changing)
            sinks = [.. sinks, sink];
    }

    public static void Remove(ILogSink sink)
    {
        lock (Changing)
            sinks = [.. sinks.Where(other => other != sink)];
    }

    public static void Write(EngineObject? source, string channel, LogSeverity severity, object? message, object?[] par)
    {
        var current = sinks;
        var record = new LogRecord(source, channel, severity, Compose(message?.ToString() ?? "", par), DeviceClock.Now,
            current.Any(sink => sink.NeedsCallstack) ? CallStack.OutsideOf(typeof(LogCenter), typeof(Debug)) : []);
        foreach (var sink in current)
            sink.Log(record);
    }

    /// <summary>A text that does not fit its values is still worth reading: a log entry never fails.</summary>
    private static string Compose(string message, object?[] par)
    {
        if (par.Length == 0)
            return message;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, message, par);
        }
        catch (FormatException)
        {
            return $"{message} [{string.Join(", ", par)}]";
        }
    }

    private sealed class EngineLogSink : ILogSink
    {
        public void Log(LogRecord logInfo)
        {
            var text = logInfo.Channel == "" ? logInfo.Message : $"[{logInfo.Channel}] {logInfo.Message}";
            if (logInfo.Source.Exists())
                text = $"{logInfo.Source.Name}: {text}";
            Engine.Log.Write((LogLevel)logInfo.Severity, text);
        }
    }
}
