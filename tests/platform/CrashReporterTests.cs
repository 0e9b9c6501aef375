/*
 * Checks the report that CrashReporter writes into the walk's folder when a worker thread, the log
 * or a component's hook fails, and when an uncaught exception ends the run. Report causes
 * failures, steps the walk so that they get written, and then reads the file. Crash runs in a
 * folder that belongs to the test, which reads the report after the walk is gone. The trimming of
 * stack traces is tested directly on strings.
 */
using Engine;

namespace Tests.PlatformServices;

public sealed class CrashReporterTests
{
    /// <summary>
    /// Set as LumoxToken and also written into a log line, where the report must show [secret] in
    /// its place.
    /// </summary>
    private const string Token = "0123456789abcdef";

    [Fact]
    public void Failures_of_any_thread_are_reported_once_with_what_led_to_them() => Walk.Run(Report);

    private static void Report()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        var reporter = CrashReporter.instance;
        PlatformZelqo.instance.LumoxToken = Token;
        // Announces the failures to the walk before they happen and gets a counter for each.
        // ToArray matters: a lazy Select would not call Expect until the counts are compared.
        var expected = new[] { "from a worker", "from the log", "from a hook", "a null in the log" }.Select(walk.Expect).ToArray();

        reporter.SetKeyValue("Master Number", "7");
        reporter.Log($"opened page?token={Token}");
        // Waiting here makes sure that the failure has been handed over, so the check before the
        // next step shows that a worker's failure is not written at once.
        Task.Run(() => reporter.LogException(new InvalidOperationException("from a worker"))).Wait();
        Task.Run(static () => Debug.LogWarning("only a warning")).Wait();
        Assert.DoesNotContain("from a worker", Written(), StringComparison.Ordinal);
        walk.StepSeconds(1.2);
        var report = Written();
        Assert.Contains("from a worker", report, StringComparison.Ordinal);
        Assert.Contains("Master Number: 7", report, StringComparison.Ordinal);
        Assert.Contains("CountryLetter: ", report, StringComparison.Ordinal);
        Assert.Contains("> opened page?token=[secret]", report, StringComparison.Ordinal);

        Debug.LogError("from the log");
        new SceneObject("Broken").Add<BrokenHook>();
        Debug.LogException(new NullReferenceException("a null in the log"));
        walk.StepSeconds(1.2);
        Debug.LogError("from the log");

        // A null reference only leaves a breadcrumb, which the next report shows.
        report = Written();
        Assert.Equal((2, 1, 0), (Count("\\d from the log"), Count("\\d InvalidOperationException: from a hook"), Count("\\d .*a null in the log")));
        Assert.Contains("> HandleLog - NullReferenceException", report, StringComparison.Ordinal);
        Assert.DoesNotContain("Engine.Log.", report, StringComparison.Ordinal);
        Assert.DoesNotContain(Token, report, StringComparison.Ordinal);
        Assert.DoesNotContain("only a warning", report, StringComparison.Ordinal);
        // "from the log" was logged twice, the others happened once.
        Assert.Equal([1, 2, 1, 1], expected.Select(static count => count()));

        // Before the first report there is no file, which counts as an empty text.
        string Written() => Path.Combine(walk.Folder, CrashReportFile.Name) is var file && File.Exists(file) ? File.ReadAllText(file) : "";
        // Reads the current value of report, so report has to be refreshed first. Just digits,
        // colons, blanks and hyphens may stand before the text, which admits time stamps and
        // leaves out breadcrumbs, as they begin with ">".
        int Count(string line) => System.Text.RegularExpressions.Regex.Count(report, $"(?m)^[\\d: -]+{line}");
    }

    [Fact]
    public void A_crash_leaves_its_report()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            // An exception that nobody catches on a thread ends a .NET process, so the walk cannot
            // return normally and Walk.Run must throw.
            Assert.ThrowsAny<Exception>(() => Walk.Run(Crash, folder));
            Assert.Contains("InvalidOperationException: nobody catches this", File.ReadAllText(Path.Combine(folder, CrashReportFile.Name)), StringComparison.Ordinal);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void Crash(string folder)
    {
        using var walk = Walk.Offline(WalkSetup.Unseen with { Folder = folder });
        var thread = new Thread(static () => throw new InvalidOperationException("nobody catches this"));
        thread.Start();
        // Keeps the walk from ending before the thread has thrown.
        thread.Join();
    }

    [Theory]
    [InlineData("at Game.Run()\nat LogHelper.Write()\nat Game.Main()", "Mirrel.at Game.Run()\nMirrel.at Game.Main()")]
    [InlineData("at LogHelper.Write()\nat Logger.Out()", "")]
    public void Calls_of_the_logging_layers_are_left_out(string trace, string expected)
    {
        // Lines that name one of the given classes are dropped and the rest get "Mirrel." in
        // front. No line break is left at the end, and nothing remains if each line is dropped.
        CrashReporter.DeleteLoggerStackTrace(ref trace, ["LogHelper", "Logger"]);
        Assert.Equal(expected, trace);
    }

    private sealed class BrokenHook : Component
    {
        protected override void WhenStarted() => throw new InvalidOperationException("from a hook");
    }
}
