using System.Globalization;

public enum LogSeverity
{
    Message,
    Warning,
    Error,
}

public sealed record LogRecord(object? Source, string Channel, LogSeverity Severity, string Message);

/// <summary>Gets every log record, on the thread that wrote it.</summary>
public interface ILogSink
{
    void Log(LogRecord logInfo);
}

/// <summary>Where the entries of <see cref="Debug"/> meet the sinks. Safe from any thread.</summary>
public static class LogCenter
{
    private static volatile ILogSink[] sinks = [new ErrorStreamSink()];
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

    public static void Write(object? source, string channel, LogSeverity severity, object? message, object?[] par)
    {
        var record = new LogRecord(source, channel, severity, Compose(message?.ToString() ?? "", par));
        foreach (var sink in sinks)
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

    private sealed class ErrorStreamSink : ILogSink
    {
        public void Log(LogRecord logInfo) =>
            Console.Error.WriteLine($"[{logInfo.Severity}]{(logInfo.Channel == "" ? "" : $"[{logInfo.Channel}]")} {logInfo.Message}");
    }
}
