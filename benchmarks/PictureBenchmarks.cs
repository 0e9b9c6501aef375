using System.Collections.Concurrent;
using BenchmarkDotNet.Attributes;
using Tests;
using static Configuration;

namespace Benchmarks;

/// <summary>
/// A picture of a start field, 1280 x 720, as the player sees it: with the best graphics options, without each of them, and
/// with the least. Needs a display. With LIBGL_ALWAYS_SOFTWARE=1 it is drawn as on a machine without a graphics card, where
/// the least must take a third of the best at most.
/// </summary>
public class PictureBenchmarks
{
    /// <summary>A process has one client.</summary>
    private static Walk? walk;

    [GlobalSetup(Target = nameof(Best))]
    public void SetBest() => Set(static () => { });

    [GlobalSetup(Target = nameof(Without_glow))]
    public void SetMiddleEffect() => Set(static () => CameraEffect = BasicOption.MIDDLE);

    [GlobalSetup(Target = nameof(Without_camera_effects))]
    public void SetLowEffect() => Set(static () => CameraEffect = BasicOption.LOW);

    [GlobalSetup(Target = nameof(Without_shadows))]
    public void SetNoShadows() => Set(static () => RealtimeLighting = false);

    [GlobalSetup(Target = nameof(With_few_pixels))]
    public void SetLowResolution() => Set(static () => ScreenResolution = BasicOption.LOW);

    [GlobalSetup(Target = nameof(Least))]
    public void SetLeast() => Set(static () => GraphicsPreset = BasicOption.LOW);

    [Benchmark(Baseline = true)]
    public void Best() => Draw();

    [Benchmark]
    public void Without_glow() => Draw();

    [Benchmark]
    public void Without_camera_effects() => Draw();

    [Benchmark]
    public void Without_shadows() => Draw();

    [Benchmark]
    public void With_few_pixels() => Draw();

    [Benchmark]
    public void Least() => Draw();

    private static void Set(Action change) => Player.Run(() =>
    {
        if (walk is null)
        {
            walk = Walk.InField(new() { Level = 12 }, name: nameof(PictureBenchmarks));
            walk.StepSeconds(2);
            walk.Display.IsWatched = true;
            GameApp.instance.PowerManager.AllowReduce = false;
        }
        GraphicsPreset = BasicOption.HIGH;
        change();
        for (var frame = 0; frame < 10; frame++)
            walk.StepClient(0);
    });

    /// <summary>Time stands still, so all draw the same moment.</summary>
    private static void Draw() => Player.Run(static () => walk!.StepClient(0));

    /// <summary>A window belongs to the thread that opened it, while each benchmark runs on one of its own.</summary>
    private static class Player
    {
        private static readonly BlockingCollection<Action> Waiting = [];
        private static readonly SemaphoreSlim Done = new(0);

        static Player() => new Thread(static () =>
        {
            foreach (var action in Waiting.GetConsumingEnumerable())
            {
                action();
                Done.Release();
            }
        })
        { IsBackground = true }.Start();

        public static void Run(Action action)
        {
            Waiting.Add(action);
            Done.Wait();
        }
    }
}
