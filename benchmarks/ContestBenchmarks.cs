using System.Diagnostics;
using Engine;
using Tests;

namespace Benchmarks;

/// <summary>
/// A frame of a contest beside one of a field, with as many who fight in each. A raid has its gauges, its radar, and its own boss and
/// bots on top, and a siege its gates, weapons and guards. Nothing is drawn.
/// </summary>
/// <remarks>A process has one client, which goes from the one to the other, so this runs by itself.</remarks>
internal static class ContestBenchmarks
{
    private const int Rounds = 12;
    private const int ActorsOfConflict = 60, MinutesOfConflict = 20;
    private const double MostGrowth = 1.25;
    private const long MostNewBytes = 4_000_000;

    public static bool RunRaid(bool isTrial) => Run(20, static crowd => crowd.EnterRaid(), mostOfField: 1.5, isTrial);

    public static bool RunSiege(bool isTrial) => Run(60, static crowd => crowd.EnterSiege(), mostOfField: 2, isTrial);

    /// <summary>A conflict goes on and on. Neither its frames nor what it keeps may grow.</summary>
    public static bool RunConflict(bool isTrial)
    {
        using var crowd = new Crowd();
        var minutes = isTrial ? 1 : MinutesOfConflict;
        crowd.EnterConflict();
        crowd.Fight(ActorsOfConflict);
        var (before, memoryBefore) = (Measure(crowd, isTrial), GC.GetTotalMemory(forceFullCollection: true));
        for (var frame = 0; frame < minutes * 60 * Crowd.FramesPerSecond; frame++)
            crowd.Step();
        var (after, growth) = (Measure(crowd, isTrial), GC.GetTotalMemory(forceFullCollection: true) - memoryBefore);
        Log.Info($"first {before.Milliseconds:0.000} ms, {before.Bytes:0} bytes a frame; after {minutes} minutes {after.Milliseconds:0.000} ms, {after.Bytes:0} bytes; {growth / 1e6:0.0} MB more are kept");
        return isTrial || after.Milliseconds <= before.Milliseconds * MostGrowth && growth <= MostNewBytes;
    }

    /// <returns>Whether the contest is cheap enough.</returns>
    private static bool Run(int actors, Action<Crowd> enter, double mostOfField, bool isTrial)
    {
        using var crowd = new Crowd();
        crowd.Fight(actors);
        var field = Measure(crowd, isTrial);
        enter(crowd);
        crowd.Fight(actors);
        var contest = Measure(crowd, isTrial);
        Log.Info($"field {field.Milliseconds:0.000} ms, {field.Bytes:0} bytes a frame; contest {contest.Milliseconds:0.000} ms, {contest.Bytes:0} bytes: {contest.Milliseconds / field.Milliseconds:P0}");
        return isTrial || contest.Milliseconds <= field.Milliseconds * mostOfField;
    }

    /// <summary>The best of several rounds, as the machine may be busy for a while.</summary>
    private static (double Milliseconds, double Bytes) Measure(Crowd crowd, bool isTrial)
    {
        var (best, bytes) = (double.MaxValue, 0.0);
        for (var round = 0; round < (isTrial ? 1 : Rounds); round++)
        {
            var start = Stopwatch.GetTimestamp();
            var frames = crowd.MeasureRound();
            (best, bytes) = (Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames.Length), frames.Average());
        }
        return (best, bytes);
    }
}
