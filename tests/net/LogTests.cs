/*
 * Drives the static Log through one pass: set the folder, initialise the two filters, add lines,
 * collect them, and write the file. The steps depend on this order, as the log keeps its state
 * between calls.
 */
using BNLib.Logging;

namespace Tests.Net;

public class LogTests
{
    [Fact]
    public void The_newest_lines_are_kept_for_collection_and_for_the_file()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        Log.SetFolder(folder);
        Log.Init(Level.Error, Level.All, isUseMsg: true, isUseFile: true, writeFileInterval: 0);

        Log.Add(Level.Info, "passes only the file's filter", false);
        Assert.Null(Log.GetLog());
        for (var i = 0; i <= Log.MAX_LOG; i++)
            Log.Add(Level.Error, $"line {i}", isStackTrace: i == Log.MAX_LOG);

        var lines = Log.GetLog()!;
        Assert.Equal((Log.MAX_LOG, "line 1"), (lines.Length, lines[0].Msg));
        Assert.Contains(nameof(The_newest_lines_are_kept_for_collection_and_for_the_file), lines[^1].Msg.Split("::")[0], StringComparison.Ordinal);

        Log.WriteLog(null);
        var written = File.ReadAllLines(Assert.Single(Directory.GetFiles(folder, "Log????????.txt")));
        Assert.Equal(Log.MAX_LOG, written.Length);
        Assert.Matches(@"^\d{4}/\d\d/\d\d\(\d\d:\d\d:\d\d\) \[Error\] line 1$", written[0]);
        Directory.Delete(folder, recursive: true);
    }
}
