using System.Diagnostics;
using System.Reflection;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Engine;

namespace Benchmarks;

/// <summary>All there is to measure, by name. A process has one client, so each runs in a process of its own.</summary>
internal static class Measurements
{
    private const string Suffix = "Benchmarks";

    private static readonly Dictionary<string, Func<string[], bool, bool>> Own = new()
    {
        ["picture"] = PictureBenchmarks.Run,
        ["contest"] = static (_, isTrial) => ContestBenchmarks.RunRaid(isTrial),
        ["siege"] = static (_, isTrial) => ContestBenchmarks.RunSiege(isTrial),
        ["conflict"] = static (_, isTrial) => ContestBenchmarks.RunConflict(isTrial),
    };

    /// <summary>The classes of benchmarks: "crowd" is <see cref="CrowdBenchmarks"/>.</summary>
    private static readonly Dictionary<string, Type> Classes = typeof(Measurements).Assembly.GetTypes()
        .Where(static type => type.GetMethods().Any(static method => method.IsDefined(typeof(BenchmarkAttribute))))
        .ToDictionary(static type => type.Name.Replace(Suffix, "").ToLowerInvariant());

    private static IEnumerable<string> Names => Own.Keys.Concat(Classes.Keys);

    /// <returns>Whether it came to its end, and is as cheap as it must be.</returns>
    public static bool Run(string name, string[] words, bool isTrial)
    {
        if (Own.TryGetValue(name, out var run))
            return run(words, isTrial);
        if (!Classes.TryGetValue(name, out var benchmarks))
        {
            Log.Error($"There is no '{name}' to measure, but {string.Join(", ", Names)}.");
            return false;
        }

        var job = (isTrial ? Job.Dry : Job.Default.WithMaxIterationCount(20)).WithToolchain(InProcessEmitToolchain.Instance);
        var config = DefaultConfig.Instance.AddJob(job).WithOption(ConfigOptions.DisableOptimizationsValidator, isTrial);
        return BenchmarkRunner.Run(benchmarks, config).Reports is [_, ..] reports && reports.All(static report => report.Success);
    }

    /// <summary>One after the other; if it is only to see that they work, side by side, and what went well is not printed.</summary>
    public static bool RunAll(bool isTrial) =>
        isTrial ? Task.WhenAll(Names.Select(Try)).Result.All(static works => works) : Names.Select(Start).ToList().All(static works => works);

    private static bool Start(string name)
    {
        using var process = Process.Start(Environment.ProcessPath!, [name]);
        process.WaitForExit();
        return process.ExitCode == 0;
    }

    private static async Task<bool> Try(string name)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [name, "--once"]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var process = Process.Start(start)!;
        var printed = await Task.WhenAll(process.StandardOutput.ReadToEndAsync(), process.StandardError.ReadToEndAsync());
        await process.WaitForExitAsync();
        var works = process.ExitCode == 0;
        Log.Info($"{name}: {(works ? "works" : string.Concat(printed))}");
        return works;
    }
}
