using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>What the grass of a map adds to a picture. Needs a display; without a graphics card this is where it would hurt.</summary>
public class GrassBenchmarks
{
    private WindowDisplay display = null!;
    private Host host = null!;
    private WindowLoop loop = null!;

    [Params("Field_Hollin_01", "Field_Border_01")]
    public string Map { get; set; } = "";

    [GlobalSetup(Target = nameof(Bare_ground))]
    public void EnterWithoutGrass() => Enter(hasGrass: false);

    [GlobalSetup(Target = nameof(Grass))]
    public void EnterWithGrass() => Enter(hasGrass: true);

    [GlobalCleanup]
    public void Leave()
    {
        host.Dispose();
        display.Dispose();
    }

    [Benchmark(Baseline = true)]
    public void Bare_ground() => loop.Step(1 / 60.0);

    [Benchmark]
    public void Grass() => loop.Step(1 / 60.0);

    private void Enter(bool hasGrass)
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(TestField).Assembly);
        Assets.Open(Assets.FindContentFolder());
        display = new WindowDisplay(frameCap: 0, smoothEdges: false);
        host = EngineHost.Start(display);
        loop = new WindowLoop(display, host);
        for (var load = Scenes.Load(Map); !load.IsDone;)
            loop.Step(0);
        Loaded.First<CullingGroupManager>()!.Owner.Active = hasGrass;
        for (var frame = 0; frame < 60; frame++)
            loop.Step(1 / 60.0);
    }
}
