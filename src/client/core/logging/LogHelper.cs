using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>
/// The developers' trace of a run, on desktops: tagged lines in a file below the folder "Log". All of it hangs on
/// <see cref="GameApp.m_isDebugLog"/>.
/// </summary>
public sealed partial class LogHelper : Singleton<LogHelper>
{
    private const int TagWidth = 15;

    private StreamWriter? m_Writer;

    public enum LogLevels
    {
        Log = 0,
        Debug = 1,
        Warning = 2,
        Error = 3,
    }

    public void DebugLog(string text) => Write(LogLevels.Log, ":L", $"[{UserDataStorage.AccountInfo.Value.LoginID}]{text}");

    public void DebugMessage(string text) => Write(LogLevels.Debug, ":D", text);

    public void DebugWarning(string text) => Write(LogLevels.Warning, ":E", text);

    public void DebugError(string text) => Write(LogLevels.Error, ":E", text);

    /// <summary>To the log window only.</summary>
    public static void DebugLogWithBConsole(string log, LogLevels logLevel = LogLevels.Log)
    {
        if (logLevel != LogLevels.Debug)
            BDebugConsole.WriteLine(log, logLevel switch { LogLevels.Warning => UI_DebugConsole.Yellow, LogLevels.Error => UI_DebugConsole.Red, _ => Color.White });
    }

    /// <summary>Appends as it stands: the tagged lines bring their own line ends.</summary>
    public void WriteLog(LogLevels logLevel, string message) =>
        GetStreamWriter().Write($"[{logLevel}] {DeviceClock.Now.ToString("yyyyMMdd hh:mm:ss", CultureInfo.InvariantCulture)} - {message}");

    public StreamWriter GetStreamWriter()
    {
        if (m_Writer is not null)
            return m_Writer;

        Directory.CreateDirectory("Log");
        var name = DeviceClock.Now.ToString("yyyyMMdd_HHhmmss", CultureInfo.InvariantCulture) + "_Log.Log";
        return m_Writer = new StreamWriter(Path.Combine("Log", name)) { AutoFlush = true };
    }

    private void Write(LogLevels level, string mark, string text)
    {
        if (!GameApp.m_isDebugLog)
            return;

        // The outermost call says which chain of events led here: a frame, a routine, a worker.
        var outermost = new StackTrace().GetFrames()[^1].GetMethod()?.Name;
        var line = $"({(outermost + mark).PadRight(TagWidth)}) {text}\r\n\0";
        BDebugConsole.WriteLine(line);
        if (Platform.Current == PlatformKind.WindowsPlayer)
            WriteLog(level, line);
    }
}
