using System.Collections.Concurrent;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>What grass adds to a picture of the map that has most of it. Needs a display; without a graphics card this is where it would hurt.</summary>
public class GrassBenchmarks
{
    /// <summary>A process can have one window, and only the thread that opened it can draw; each benchmark has a thread of its own.</summary>
    private static readonly BlockingCollection<Action> Work = [];
    private static readonly SemaphoreSlim Done = new(0);
    private static WindowLoop? loop;
    private static SceneObject grass = null!;

    static GrassBenchmarks() => new Thread(static () =>
    {
        foreach (var action in Work.GetConsumingEnumerable())
        {
            loop ??= Open();
            action();
            Done.Release();
        }
    })
    { IsBackground = true }.Start();

    [GlobalSetup(Target = nameof(Bare_ground))]
    public void Mow() => Show(0);

    [GlobalSetup(Target = nameof(Grass_at_low_quality))]
    public void Thin() => Show(0.4f);

    [GlobalSetup(Target = nameof(Grass))]
    public void Grow() => Show(1);

    [Benchmark(Baseline = true)]
    public void Bare_ground() => Do(Step);

    [Benchmark]
    public void Grass_at_low_quality() => Do(Step);

    [Benchmark]
    public void Grass() => Do(Step);

    private static void Show(float amount) => Do(() =>
    {
        grass.Active = amount > 0;
        grass.Get<CullingGroupManager>()!.AmountScale = amount;
        for (var frame = 0; frame < 60; frame++)
            Step();
    });

    private static void Step() => loop!.Step(1 / 60.0);

    private static void Do(Action action)
    {
        Work.Add(action);
        Done.Wait();
    }

    private static WindowLoop Open()
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(TestField).Assembly);
        Assets.Open(Assets.FindContentFolder());
        var display = new WindowDisplay(frameCap: 0, smoothEdges: false);
        var loop = new WindowLoop(display, EngineHost.Start(display));
        for (var load = Scenes.Load("Field_Border_01"); !load.IsDone;)
            loop.Step(0);
        grass = Loaded.First<CullingGroupManager>()!.Owner;
        Camera.Main!.Owner.Position = new(-30, 5, -14);
        Camera.Main!.Owner.LookAt(new(-20, 1, -4));
        return loop;
    }
}
