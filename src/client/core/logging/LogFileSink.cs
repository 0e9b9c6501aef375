/// <summary>Writes every log record to a file in the data folder, with the calls that led to it if wanted.</summary>
public sealed class LogFileSink(string filename, bool includeCallStacks = true) : ILogSink, IDisposable
{
    private readonly StreamWriter LogFileWriter = new(Path.Combine(UtilCode.platformDataPath, filename)) { AutoFlush = true };

    public bool IncludeCallStacks { get; set; } = includeCallStacks;

    bool ILogSink.NeedsCallstack => IncludeCallStacks;

    public void Log(LogRecord logInfo)
    {
        lock (LogFileWriter)
        {
            LogFileWriter.WriteLine(logInfo.Message);
            if (!IncludeCallStacks || logInfo.Callstack.Count == 0)
                return;
            foreach (var frame in logInfo.Callstack)
                LogFileWriter.WriteLine(frame);
            LogFileWriter.WriteLine();
        }
    }

    public void Dispose() => LogFileWriter.Dispose();
}
