using BenchmarkDotNet.Attributes;
using Tests;

namespace Benchmarks;

/// <summary>A frame of the real client in a crowd, without drawing.</summary>
[MemoryDiagnoser]
public class CrowdBenchmarks
{
    /// <summary>A process has one client, so the crowd grows from one benchmark to the next.</summary>
    private static Crowd? crowd;

    internal static Crowd Crowd => crowd ??= new();

    /// <summary>Its server would keep the process alive.</summary>
    public static void Leave() => crowd?.Dispose();

    [GlobalSetup(Target = nameof(Walking_100))]
    public void Walk() => Crowd.Walk100();

    [GlobalSetup(Target = nameof(Fighting_100))]
    public void Fight() => Crowd.Fight(100);

    [GlobalSetup(Target = nameof(Fighting_200))]
    public void FightInTwiceTheNumber() => Crowd.Fight(200);

    [GlobalSetup(Target = nameof(Walking_100_with_pets))]
    public void WalkPets() => Crowd.WalkPets();

    [Benchmark]
    public void Walking_100() => Crowd.Step();

    [Benchmark(Baseline = true)]
    public void Fighting_100() => Crowd.Step();

    [Benchmark]
    public void Fighting_200() => Crowd.Step();

    [Benchmark]
    public void Walking_100_with_pets() => Crowd.Step();
}
