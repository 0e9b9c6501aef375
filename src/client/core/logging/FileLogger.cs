/*
 * Keeps at most one open file: the constructor or InitFileLog opens it on Android, FileLog appends
 * to it, and Dispose closes it. Elsewhere no writer exists and FileLog does nothing.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>A trace file stamped with the server's time. Phones only: a desktop has consoles for that.</summary>
public sealed class FileLogger : IDisposable
{
    private StreamWriter? m_StreamLogWriter;

    public FileLogger() => InitFileLog();

    /// <summary>Begins a new file.</summary>
    public void InitFileLog()
    {
        // Closes the file of an earlier call first, which would otherwise stay open once the field
        // is overwritten.
        Dispose();
        if (Platform.Current != PlatformKind.Android)
            return;

        var folder = Path.Combine(UtilCode.platformDataPath, "FileLog");
        Directory.CreateDirectory(folder);
        var name = DeviceClock.Now.ToString("yyyyMMdd_HHmmss", CultureInfo.InvariantCulture) + "_Log.txt";
        m_StreamLogWriter = new StreamWriter(Path.Combine(folder, name)) { AutoFlush = true };
    }

    public void FileLog(string LogText, bool isTrace = false)
    {
        if (m_StreamLogWriter is null)
            return;
        var now = NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
        // The trace leaves out this method itself. Without one the null prints as nothing, so a
        // blank line follows the entry.
        m_StreamLogWriter.WriteLine($"{now} : {LogText}\n{(isTrace ? new StackTrace(1) : null)}");
    }

    public void Dispose()
    {
        m_StreamLogWriter?.Dispose();
        m_StreamLogWriter = null;
    }
}
