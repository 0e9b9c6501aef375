using System.Collections;
using System.Collections.Concurrent;
using Engine;

/// <summary>The kinds of log line, by the numbers that reports give them.</summary>
public enum LogType
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Log = 3,
    Exception = 4,
}

/// <summary>
/// Reports the failures that the game survives on players' devices, with the breadcrumbs that led to them. It also reports
/// every error in the engine's log. Safe from any thread: the main thread sends what other threads report, once a second.
/// </summary>
public sealed class CrashReporter
{
    private const float SecondsBetweenBatches = 1;

    /// <summary>Calls of the logging layers say nothing about a failure.</summary>
    private static readonly string[] LoggingLayers = ["LogHelper", nameof(LogCenter), "LogError", nameof(CrashReporter), "LogCallback", "Logger"];

    private readonly ConcurrentQueue<MessageInfo> MessagePool = new();

    private readonly record struct MessageInfo(LogType m_Type, string m_Message, string m_StackTrace);

    public static CrashReporter instance { get; } = new();

    /// <summary>Begins to listen to the log and to write reports, once in a process.</summary>
    public static void Start()
    {
        if (CrashReportFile.IsOpen)
            return;

        CrashReportFile.Open();
        Engine.Log.Written += static (level, text, failure) => instance.OnLogWritten(level, text, failure);
        new SceneObject(nameof(CrashReporter)) { SurvivesSceneLoads = true }.Add<CrashReportSender>();
    }

    /// <summary>Leaves a breadcrumb.</summary>
    public void Log(string text)
    {
        CrashReportFile.Log(text);
        Engine.Log.Info(text);
    }

    public void SetUserId(string userId) => CrashReportFile.UserId = userId;

    /// <summary>Goes along with every report.</summary>
    public void SetKeyValue(string key, string value) => CrashReportFile.SetKey(key, value);

    public void LogException(Exception exception)
    {
        ShowInLog(exception.ToString());
        Report(exception.Message, exception.StackTrace ?? "");
    }

    /// <param name="stackTrace">Where it happened; empty for here.</param>
    /// <param name="deleteArgs">Lines of the stack trace with one of these words are left out, in place of the logging layers.</param>
    public void LogException(string message, string stackTrace, string[]? deleteArgs = null)
    {
        ShowInLog($"{message}\n{stackTrace}".TrimEnd());
        Report(message, stackTrace, deleteArgs);
    }

    public static void DeleteLoggerStackTrace(ref string text, string[] words)
    {
        var lines = text.Split('\n');
        var kept = new System.Text.StringBuilder(text.Length);
        for (var i = 0; i < lines.Length; i++)
        {
            if (System.Array.Exists(words, lines[i].Contains))
                continue;

            kept.Append("Mirrel.").Append(lines[i]);
            if (i < lines.Length - 1)
                kept.Append('\n');
        }
        text = kept.ToString();
    }

    /// <summary>Leaves a report to the main thread.</summary>
    public void AddLogMessagePool(string message, LogType type, string stackTrace) =>
        MessagePool.Enqueue(new(type, message, stackTrace == "" ? UtilCode.GetCallStack() : stackTrace));

    /// <summary>Takes a line of the engine's log: errors become reports that are named after their message.</summary>
    public void HandleLog(string message, string stackTrace, LogType type)
    {
        if (type is not (LogType.Error or LogType.Exception))
            return;

        if (message.StartsWith(nameof(NullReferenceException), StringComparison.Ordinal))
        {
            CrashReportFile.Log($"HandleLog - NullReferenceException : Message{message}, stackTrace : {stackTrace}");
            return;
        }

        var name = message.Replace(' ', '_').Replace(".", "__", StringComparison.Ordinal).Replace('(', '{').Replace(')', '}');
        CrashReportFile.Log("Original HandleLog StackTrace :" + stackTrace);
        Report(message, $"ErrorMessage={name}()\n{stackTrace}");
    }

    /// <summary>Sends what other threads have reported, for as long as the game runs.</summary>
    public IEnumerator RunMessage()
    {
        // A paused game reports too: not in game time.
        var due = 0.0;
        var wait = Wait.Until(() => Clock.RealTime >= due);
        while (true)
        {
            SendPooled();
            due = Clock.RealTime + SecondsBetweenBatches;
            yield return wait;
        }
    }

    private void SendPooled()
    {
        if (MessagePool.IsEmpty)
            return;

        SetKeyValue("CountryLetter", LumoxAccount.Instance.GetCountryLetterCode());
        SetKeyValue("IP", IPManager.instance.GetIP(IPManager.ADDRESSFAM.IPv4));
        for (var left = MessagePool.Count; left > 0 && MessagePool.TryDequeue(out var info); left--)
        {
            if (info.m_Type is LogType.Error or LogType.Assert or LogType.Exception)
                Report(info.m_Message, info.m_StackTrace);
            else
                CrashReportFile.Log(info.m_Message);
        }
    }

    /// <summary>Past the listeners: <see cref="HandleLog"/> would report it a second time.</summary>
    private static void ShowInLog(string text) => Engine.Log.Sink(LogLevel.Error, text);

    private void OnLogWritten(LogLevel level, string text, Exception? failure)
    {
        if (level != LogLevel.Error)
            return;

        if (failure is null)
            HandleLog(text, string.Join('\n', CallStack.OutsideOf(typeof(Engine.Log), typeof(Debug))), LogType.Error);
        else
            HandleLog($"{failure.GetType().Name}: {failure.Message}", failure.StackTrace ?? "", LogType.Exception);
    }

    private void Report(string message, string stackTrace, string[]? deleteArgs = null)
    {
        if (!MainThread.IsCurrent)
        {
            AddLogMessagePool(message, LogType.Exception, stackTrace);
            return;
        }

        if (stackTrace == "")
            stackTrace = UtilCode.GetCallStack();
        CrashReportFile.Log("Original UtilCode StackTrace :" + stackTrace);
        DeleteLoggerStackTrace(ref stackTrace, deleteArgs ?? LoggingLayers);
        CrashReportFile.Record(message, stackTrace);
    }
}

/// <summary>Runs the reporter's batches, from the first scene to the end.</summary>
public sealed class CrashReportSender : Component
{
    protected override void WhenStarted() => StartRoutine(CrashReporter.instance.RunMessage());
}

public sealed class CrashReporterUtil : Singleton<CrashReporterUtil>
{
    private readonly HashSet<string> m_LoggedKeyList = [];

    /// <summary>Reports an issue the first time only.</summary>
    public void LogHandledExceptionOnetime(string issueKey, string log)
    {
        if (issueKey != "" && m_LoggedKeyList.Add(issueKey))
            CrashReporter.instance.LogException(new InvalidOperationException($"{issueKey} {log}"));
    }
}
