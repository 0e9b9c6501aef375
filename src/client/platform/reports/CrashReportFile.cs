using System.Text;

/// <summary>The crash-reporting service of a desktop: a file in the profile's folder, from which nothing leaves the machine.</summary>
public static class CrashReportFile
{
    public const string Name = "crash-reports.txt";

    private const int MostBreadcrumbs = 50;
    private const string Secret = "[secret]";

    private static readonly Lock Changing = new();
    private static readonly Queue<string> Breadcrumbs = new();
    private static readonly SortedDictionary<string, string> Keys = new(StringComparer.Ordinal);
    private static LocalJournal? file;
    private static string userId = "";

    public static bool IsOpen => file is not null;

    public static string UserId
    {
        get => userId;
        set => userId = WithoutSecrets(value);
    }

    public static void Open()
    {
        file = new LocalJournal(Name);
        // What nobody catches ends the process: it is written on the spot.
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => Record("The game crashed", e.ExceptionObject.ToString() ?? "");
    }

    public static void Log(string breadcrumb)
    {
        lock (Changing)
        {
            if (Breadcrumbs.Count == MostBreadcrumbs)
                Breadcrumbs.Dequeue();
            Breadcrumbs.Enqueue(WithoutSecrets(breadcrumb));
        }
    }

    public static void SetKey(string key, string value)
    {
        lock (Changing)
            Keys[key] = WithoutSecrets(value);
    }

    /// <summary>Writes a report with the keys, and with the breadcrumbs since the last one.</summary>
    public static void Record(string message, string stackTrace)
    {
        if (file is null)
            return;

        var report = new StringBuilder(WithoutSecrets(message)).Append('\n').Append(WithoutSecrets(stackTrace).TrimEnd()).Append('\n');
        lock (Changing)
        {
            report.Append("  User: ").Append(UserId).Append('\n');
            foreach (var (key, value) in Keys)
                report.Append("  ").Append(key).Append(": ").Append(value).Append('\n');
            while (Breadcrumbs.TryDequeue(out var breadcrumb))
                report.Append("  > ").Append(breadcrumb.ReplaceLineEndings("\n    ")).Append('\n');
        }
        file.Write(report.ToString());
    }

    /// <summary>With the login token or the forum's key anybody could pass for the player.</summary>
    private static string WithoutSecrets(string text)
    {
        foreach (var secret in (ReadOnlySpan<string>)[PlatformZelqo.instance.LumoxToken, GameApp.ForumKey])
        {
            if (secret != "")
                text = text.Replace(secret, Secret, StringComparison.Ordinal);
        }
        return text;
    }
}
