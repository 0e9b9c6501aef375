using BenchmarkDotNet.Attributes;
using Engine;

namespace Benchmarks;

/// <summary>A steady frame of the test field: a map, its particles, a hero who stands and breathes, a panel.</summary>
[MemoryDiagnoser]
public class FieldBenchmarks
{
    private Host host = null!;

    [GlobalSetup]
    public void Enter()
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(TestField).Assembly);
        Assets.Open(Assets.FindContentFolder());
        host = EngineHost.Start(new NoDisplay { Renderer = new UnseenRenderer() });
        TestField.Open();
        while (!Loaded.First<TestFieldHero>().Exists())
            Steady_frame();
        for (var frame = 0; frame < 300; frame++)
            Steady_frame();
    }

    [Benchmark]
    public void Steady_frame() => host.Step(1 / 60.0);
}
