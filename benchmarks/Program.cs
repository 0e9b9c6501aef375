using Benchmarks;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Engine;

// As in the tests, the player's own files stay out of it.
var folder = Directory.CreateTempSubdirectory("benchmarks");
Environment.SetEnvironmentVariable(AppFolders.FolderVariable, folder.FullName);
try
{
    if (args is ["picture", .. var words])
        return PictureBenchmarks.Run(words) ? 0 : 1;
    if (args is ["contest"])
        return ContestBenchmarks.RunRaid() ? 0 : 1;
    if (args is ["siege"])
        return ContestBenchmarks.RunSiege() ? 0 : 1;
    if (args is ["conflict"])
        return ContestBenchmarks.RunConflict() ? 0 : 1;

    // All run in this process: building a client for each of them would take longer than measuring it.
    var job = Job.Default.WithMaxIterationCount(20).WithToolchain(InProcessEmitToolchain.Instance);
    BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, DefaultConfig.Instance.AddJob(job));
    return 0;
}
finally
{
    folder.Delete(recursive: true);
}
