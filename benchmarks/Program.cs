using Benchmarks;
using Engine;

// Without a name all are measured. "--once" runs each as short as it goes, only to see that it works.
var isTrial = args.Contains("--once");
string[] words = [.. args.Except(["--once"])];
if (words.Length == 0)
    return Measurements.RunAll(isTrial) ? 0 : 1;

// As in the tests, the player's own files stay out of it.
var folder = Directory.CreateTempSubdirectory("benchmarks");
Environment.SetEnvironmentVariable(AppFolders.FolderVariable, folder.FullName);
try
{
    return Measurements.Run(words[0], words[1..], isTrial) ? 0 : 1;
}
finally
{
    CrowdBenchmarks.Leave();
    folder.Delete(recursive: true);
}
