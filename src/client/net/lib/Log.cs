/*
 * Keeps log lines in two bounded in-memory queues, one for the program to collect and one to be
 * appended to a daily text file. Add filters a line by switch and level, then hands it to
 * AddQueue; GetLog and WriteLog each empty their own queue. Nothing here runs by itself, so lines
 * wait until a caller asks for them. Init has to come first, because until then both level masks
 * are None and Add drops every line.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using Engine;

namespace BNLib.Logging;

/// <summary>
/// Levels are bit masks tested for overlap: 7 &amp; 24 is 0, so Info does not pass a filter set to
/// Error, nor the reverse, while All (31) lets both through.
/// </summary>
[Flags]
public enum Level
{
    None = 0,
    Info = 7,
    Error = 24,
    All = 31,
}

/// <summary>
/// The network library's own log, for programs without the game's: the newest lines, to be collected with
/// <see cref="GetLog"/> and written to a file a day with <see cref="WriteLog"/>.
/// </summary>
public static class Log
{
    public const int MAX_LOG = 500;

    private static readonly Queue<LogMsg> _queueFile = new(MAX_LOG);
    private static readonly Queue<LogMsg> _queueMsg = new(MAX_LOG);
    private static readonly Lock _queueFileLock = new();
    private static readonly Lock _queueMsgLock = new();
    private static bool _isInit;
    private static DateTime _lastDay;
    private static string _logFileName = "";
    private static string _logFolderName = "";
    private static Level _logLevelMsg;
    private static Level _logLevelFile;

    public static bool IsUseMsg { get; set; }
    public static bool IsUseFile { get; set; }

    /// <summary>Counts once until <see cref="Release"/>. Who wants the file written calls <see cref="WriteLog"/> as often as needed.</summary>
    public static void Init(Level logLevelMsg, Level logLevelFile, bool isUseMsg, bool isUseFile, int writeFileInterval)
    {
        if (_isInit)
            return;
        _isInit = true;
        _logLevelMsg = logLevelMsg;
        _logLevelFile = logLevelFile;
        IsUseMsg = isUseMsg;
        IsUseFile = isUseFile;
        // A folder chosen before Init is kept; the default is only for when none was set.
        if (_logFolderName.Length == 0)
            CreateFolder(Path.Combine(Environment.CurrentDirectory, "Log"));
    }

    public static void Release() => _isInit = false;

    public static void CreateFolder(string folderName)
    {
        _logFolderName = folderName;
        Directory.CreateDirectory(folderName);
    }

    public static void SetFolder(string folderName) => CreateFolder(folderName);

    public static void SetLogFileName()
    {
        var today = DeviceClock.Now.Date;
        if (today == _lastDay)
            return;
        _lastDay = today;
        _logFileName = Path.Combine(_logFolderName, $"Log{today.ToString("yyyyMMdd", CultureInfo.InvariantCulture)}.txt");
    }

    /// <summary>
    /// Must keep a stack frame of its own: AddStackTrace skips two frames, itself and this one, so
    /// that the trace starts at the caller.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Add(Level logLevel, string strMsg, bool isStackTrace)
    {
        var toMsg = IsUseMsg && (logLevel & _logLevelMsg) != 0;
        var toFile = IsUseFile && (logLevel & _logLevelFile) != 0;
        if (!toMsg && !toFile)
            return;
        var logMsg = new LogMsg(logLevel, strMsg);
        // The trace goes in before queuing, because both queues share this one object and another
        // thread may take it from then on.
        if (isStackTrace)
            logMsg.AddStackTrace();
        AddQueue(logMsg, toMsg, toFile);
    }

    public static void AddQueue(LogMsg logMsg, bool isAddMsg, bool isAddFile)
    {
        if (isAddMsg)
            AddNewest(_queueMsg, _queueMsgLock, logMsg);
        if (isAddFile)
            AddNewest(_queueFile, _queueFileLock, logMsg);
    }

    /// <summary>The lines since the last call, oldest first, or none.</summary>
    public static LogMsg[]? GetLog() => IsUseMsg ? TakeAll(_queueMsg, _queueMsgLock) : null;

    /// <summary>Appends what waits to today's file. It has the shape of a timer's callback.</summary>
    public static void WriteLog(object? obj)
    {
        // The switch is tested first, so nothing is taken while file output is off. Lines taken
        // here have left the queue even if the write fails, and those queued before midnight but
        // written after it go into the new day's file.
        if (!IsUseFile || TakeAll(_queueFile, _queueFileLock) is not { } lines)
            return;
        SetLogFileName();
        try
        {
            File.AppendAllLines(_logFileName, lines.Select(line => line.ToString()), Encoding.Unicode);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A log that cannot be written must not stop what it logs.
        }
    }

    private static void AddNewest(Queue<LogMsg> queue, Lock gate, LogMsg line)
    {
        lock (gate)
        {
            // With 500 lines waiting, the oldest makes room, so a queue that nobody empties stays
            // bounded.
            if (queue.Count >= MAX_LOG)
                queue.Dequeue();
            queue.Enqueue(line);
        }
    }

    private static LogMsg[]? TakeAll(Queue<LogMsg> queue, Lock gate)
    {
        lock (gate)
        {
            if (queue.Count == 0)
                return null;
            // Copying and clearing under one lock puts each line in exactly one batch.
            var lines = queue.ToArray();
            queue.Clear();
            return lines;
        }
    }
}

public sealed class LogMsg(Level logLevel, string msg)
{
    public Level LogLevel { get; } = logLevel;
    public string Msg { get; private set; } = msg;
    /// <summary>
    /// Fixed at creation, so a line written later still shows when it was logged.
    /// </summary>
    public string Time { get; } = DeviceClock.Now.ToString("yyyy/MM/dd(HH:mm:ss)", CultureInfo.InvariantCulture);

    /// <summary>Appends who called <see cref="Log.Add"/>, the innermost first.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void AddStackTrace() =>
        Msg += " [StackTrace] : " + string.Concat(new StackTrace(skipFrames: 2).GetFrames().Select(frame => $"{frame.GetMethod()} :: "));

    public override string ToString() => $"{Time} [{LogLevel}] {Msg}";
}

public interface ILog
{
    void Init();
    void Debug(string str);
    void Error(string str);
}

public sealed class ServerLog : ILog
{
    public void Init() => Log.Init(Level.All, Level.All, isUseMsg: true, isUseFile: false, writeFileInterval: 0);

    public void Debug(string str) => Log.Add(Level.Info, str, isStackTrace: false);

    public void Error(string str) => Log.Add(Level.Error, str, isStackTrace: false);
}
