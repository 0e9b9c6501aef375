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
    private const int Rounds = 30, Frames = 5;

    private static TextureLayerParameter ground = null!;

    private static readonly (string Name, Action Change)[] Cases =
    [
        ("best", static () => { }),
        ("without glow", static () => CameraEffect = BasicOption.MIDDLE),
        ("without camera effects", static () => CameraEffect = BasicOption.LOW),
        ("with plain ground", static () => ground.Enabled = false),
        ("without shadows", static () => RealtimeLighting = false),
        ("with few pixels", static () => ScreenResolution = BasicOption.LOW),
        ("least", static () => GraphicsPreset = BasicOption.LOW),
    ];

    /// <param name="words">Only cases with one of them are compared to the best options; without any, all.</param>
    /// <returns>Whether the least options are cheap enough.</returns>
    public static bool Run(string[] words, bool isTrial)
    {
        var cases = words.Length == 0 ? Cases : [.. Cases.Where((item, i) => i == 0 || words.Any(item.Name.Contains))];
        using var walk = Walk.InField(new() { Level = 12 }, name: "Benchmarks");
        walk.StepSeconds(2);
        walk.Display.IsWatched = true;
        GameApp.instance.PowerManager.AllowReduce = false;
        ground = Loaded.First<TextureLayerParameter>()!;

        // In short rounds, as the machine may be busy for a while. The first one warms up.
        var rounds = isTrial ? 1 : Rounds;
        var (frames, works) = (new double[rounds, cases.Length], new double[rounds, cases.Length]);
        for (var round = -1; round < rounds; round++)
        {
            for (var i = 0; i < cases.Length; i++)
            {
                GraphicsPreset = BasicOption.HIGH;
                ground.Enabled = true;
                cases[i].Change();
                var (seconds, processors) = Measure(walk);
                if (round >= 0)
                    (frames[round, i], works[round, i]) = (seconds, processors);
            }
        }

        for (var i = 0; i < cases.Length; i++)
            Log.Info($"{cases[i].Name,-24}{Least(frames, i),6:0.0} ms{Share(frames, i),8:P0}    all processors{Least(works, i),6:0} ms{Share(works, i),8:P0}");
        return isTrial || words.Length > 0 || Share(frames, cases.Length - 1) <= 1 / 3.0;
    }

    private static double Least(double[,] times, int item) => Enumerable.Range(0, times.GetLength(0)).Min(round => times[round, item]);

    /// <summary>Compared to the best options of the same round, in the middle one of all rounds.</summary>
    private static double Share(double[,] times, int item) => Enumerable.Range(0, times.GetLength(0)).Select(round => times[round, item] / times[round, 0]).Order().ElementAt(times.GetLength(0) / 2);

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
