/*
 * Sends log entries through Debug and LogHelper and reads them back from a sink in memory, a log
 * file and a saved chat log. Sinks are registered with the static LogCenter, so each test removes
 * its own before it looks at the result.
 */
namespace Tests.Core;

/// <summary>
/// Test classes of the same collection do not run in parallel with each other.
/// </summary>
[Collection("Host")]
public class DebugTests
{
    private sealed class Sink : ILogSink
    {
        public List<LogRecord> Records { get; } = [];

        public void Log(LogRecord logInfo)
        {
            // Entries from elsewhere in the process may arrive too; only those with this class's
            // name as channel or at the start of the message are kept.
            if (logInfo.Channel == nameof(DebugTests) || logInfo.Message.StartsWith(nameof(DebugTests), StringComparison.Ordinal))
                Records.Add(logInfo);
        }
    }

    [Fact]
    public void Entries_reach_the_sinks_and_never_fail()
    {
        var sink = new Sink();
        LogCenter.Add(sink);
        Debug.ULog("DebugTests {0:00}", 7);
        Debug.ULogChannel(nameof(DebugTests), "{no format}");
        // The format asks for two arguments and gets one. The entry arrives all the same, as the
        // raw format followed by the arguments in brackets.
        Debug.LogErrorFormat("DebugTests {0} {1}", "one");
        LogCenter.Remove(sink);
        Debug.Log("DebugTests is over");

        Assert.Equal(
            [(LogSeverity.Warning, "DebugTests 07"), (LogSeverity.Message, "{no format}"), (LogSeverity.Error, "DebugTests {0} {1} [one]")],
            sink.Records.Select(record => (record.Severity, record.Message)));
    }

    [Fact]
    public void A_log_file_tells_who_wrote_an_entry()
    {
        var path = Path.GetTempFileName();
        // The sink is disposed of before the file is read and deleted.
        using (var file = new LogFileSink(path))
        {
            LogCenter.Add(file);
            Debug.ULogChannel(nameof(DebugTests), "to the file");
            LogCenter.Remove(file);
        }

        var lines = File.ReadAllLines(path);
        File.Delete(path);
        var entry = Array.IndexOf(lines, "to the file");
        Assert.StartsWith($"{typeof(DebugTests).FullName}.{nameof(A_log_file_tells_who_wrote_an_entry)}", lines[entry + 1], StringComparison.Ordinal);
        Assert.Equal("", lines[^1]);
    }

    [Fact]
    public void Lines_of_the_chat_window_are_saved_beside_the_data() => FreshProcess.Run(SaveChatLog);

    private static void SaveChatLog()
    {
        var folder = Directory.CreateTempSubdirectory();
        Engine.AppFolders.Persistent = Path.Combine(folder.FullName, "Data");
        // Quitting without any chat lines must not leave a file.
        LogHelper.instance.OnApplicationQuit();
        Assert.Empty(folder.GetFiles());

        LogHelper.instance.DebugLogChat("one");
        LogHelper.instance.DebugLogChat("two");
        LogHelper.instance.OnApplicationQuit();
        var file = Assert.Single(folder.GetFiles());
        Assert.Equal("Data_ChatLog@r0_Log.txt", file.Name);
        Assert.Equal(["one", "two"], File.ReadAllLines(file.FullName));
        folder.Delete(recursive: true);
    }
}
