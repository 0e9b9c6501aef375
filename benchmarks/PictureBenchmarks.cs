using System.Diagnostics;
using Engine;
using Tests;
using static Configuration;

namespace Benchmarks;

/// <summary>
/// What each graphics option costs in a start field of 1280 x 720. Needs a display; with LIBGL_ALWAYS_SOFTWARE=1 it draws as
/// on a machine without a graphics card, where the least options must take a third of the best ones' time at most.
/// </summary>
/// <remarks>A window belongs to its thread and a process has one client, so these run by themselves, all in one go.</remarks>
internal static class PictureBenchmarks
{
    private const int Rounds = 12, Frames = 12;

    private static readonly (string Name, Action Change)[] Cases =
    [
        ("best", static () => { }),
        ("without glow", static () => CameraEffect = BasicOption.MIDDLE),
        ("without camera effects", static () => CameraEffect = BasicOption.LOW),
        ("without shadows", static () => RealtimeLighting = false),
        ("with few pixels", static () => ScreenResolution = BasicOption.LOW),
        ("least", static () => GraphicsPreset = BasicOption.LOW),
    ];

    /// <returns>Whether the least options are cheap enough.</returns>
    public static bool Run()
    {
        using var walk = Walk.InField(new() { Level = 12 }, name: "Benchmarks");
        walk.StepSeconds(2);
        walk.Display.IsWatched = true;
        GameApp.instance.PowerManager.AllowReduce = false;

        // In rounds, as the machine may be busy for a while. The first one warms up.
        var (frame, work) = (new double[Cases.Length], new double[Cases.Length]);
        Array.Fill(frame, double.MaxValue);
        Array.Fill(work, double.MaxValue);
        for (var round = 0; round <= Rounds; round++)
        {
            for (var i = 0; i < Cases.Length; i++)
            {
                GraphicsPreset = BasicOption.HIGH;
                Cases[i].Change();
                var (seconds, processors) = Measure(walk);
                if (round > 0)
                    (frame[i], work[i]) = (Math.Min(frame[i], seconds), Math.Min(work[i], processors));
            }
        }

        for (var i = 0; i < Cases.Length; i++)
            Log.Info($"{Cases[i].Name,-24}{frame[i],6:0.0} ms{frame[i] / frame[0],8:P0}    all processors{work[i],6:0} ms{work[i] / work[0],8:P0}");
        return frame[^1] <= frame[0] / 3;
    }

    /// <summary>Time stands still, so all draw the same moment.</summary>
    private static (double Frame, double Work) Measure(Walk walk)
    {
        for (var i = 0; i < 3; i++)
            walk.StepClient(0);
        var (start, work) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        for (var i = 0; i < Frames; i++)
            walk.StepClient(0);
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames, (Environment.CpuUsage.TotalTime - work).TotalMilliseconds / Frames);
    }
}
