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
    public void Best() => walk!.Step();

    [Benchmark]
    public void Without_glow() => walk!.Step();

    [Benchmark]
    public void Without_camera_effects() => walk!.Step();

    [Benchmark]
    public void Without_shadows() => walk!.Step();

    [Benchmark]
    public void With_few_pixels() => walk!.Step();

    [Benchmark]
    public void Least() => walk!.Step();

    private static void Set(Action change)
    {
        if (walk is null)
        {
            walk = Walk.InField(new() { Level = 12 }, name: nameof(PictureBenchmarks));
            walk.Display.IsWatched = true;
            GameApp.instance.PowerManager.AllowReduce = false;
        }
        GraphicsPreset = BasicOption.HIGH;
        change();
        for (var frame = 0; frame < 10; frame++)
            walk.Step();
    }
}
