using System.Diagnostics;
using Engine;
using Tests;

namespace Benchmarks;

/// <summary>
/// A frame of a raid beside one of a field, with twenty who fight in each. A raid has its gauges, its radar, and its own boss and
/// bots on top. Nothing is drawn.
/// </summary>
/// <remarks>A process has one client, which goes from the one to the other, so this runs by itself.</remarks>
internal static class ContestBenchmarks
{
    private const int Actors = 20, Rounds = 12;
    private const double MostOfField = 1.5;

    private const int ActorsOfConflict = 60, MinutesOfConflict = 20;
    private const double MostGrowth = 1.25;
    private const long MostNewBytes = 4_000_000;

    /// <returns>Whether the raid is cheap enough.</returns>
    public static bool Run()
    {
        using var crowd = new Crowd();
        crowd.Fight(Actors);
        var field = Measure(crowd);
        crowd.EnterRaid();
        crowd.Fight(Actors);
        var raid = Measure(crowd);
        Log.Info($"field {field.Milliseconds:0.000} ms, {field.Bytes:0} bytes a frame; raid {raid.Milliseconds:0.000} ms, {raid.Bytes:0} bytes: {raid.Milliseconds / field.Milliseconds:P0}");
        return raid.Milliseconds <= field.Milliseconds * MostOfField;
    }

    /// <summary>A conflict goes on and on. Neither its frames nor what it keeps may grow.</summary>
    public static bool RunConflict()
    {
        using var crowd = new Crowd();
        crowd.EnterConflict();
        crowd.Fight(ActorsOfConflict);
        var (before, memoryBefore) = (Measure(crowd), GC.GetTotalMemory(forceFullCollection: true));
        for (var frame = 0; frame < MinutesOfConflict * 60 * Crowd.FramesPerSecond; frame++)
            crowd.Step();
        var (after, growth) = (Measure(crowd), GC.GetTotalMemory(forceFullCollection: true) - memoryBefore);
        Log.Info($"first {before.Milliseconds:0.000} ms, {before.Bytes:0} bytes a frame; after {MinutesOfConflict} minutes {after.Milliseconds:0.000} ms, {after.Bytes:0} bytes; {growth / 1e6:0.0} MB more are kept");
        return after.Milliseconds <= before.Milliseconds * MostGrowth && growth <= MostNewBytes;
    }

    /// <summary>The best of several rounds, as the machine may be busy for a while.</summary>
    private static (double Milliseconds, double Bytes) Measure(Crowd crowd)
    {
        var (best, bytes) = (double.MaxValue, 0.0);
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            var frames = crowd.MeasureRound();
            (best, bytes) = (Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames.Length), frames.Average());
        }
        return (best, bytes);
    }
}
