/*
 * Starts the engine with the test field on a scripted display and lets a test play it frame by
 * frame. The constructor names layers, registers components and opens the content before the host
 * starts and the field opens, then waits until the hero exists. Tests find a pixel for a place or
 * widget, click it and step on. Dispose ends the host; the display stays with the caller.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>The test field, stepped by hand.</summary>
public sealed class FieldPlay : IDisposable
{
    private const double Frame = 1 / 30.0;

    private readonly ScriptedDisplay display;
    private readonly Host host;
    private readonly WindowLoop loop;

    public FieldPlay(ScriptedDisplay display)
    {
        this.display = display;
        // Keeps warnings and errors but not information, so a test can demand that nothing was
        // logged.
        Log.Sink = (level, text) =>
        {
            if (level != LogLevel.Info)
                Logged.Add(text);
        };
        GameLayers.Name();
        ComponentClass.Register(typeof(TestField).Assembly);
        Assets.Open(Assets.FindContentFolder());
        host = EngineHost.Start(display);
        loop = new WindowLoop(display, host);
        TestField.Open();
        Await(static () => Loaded.First<TestFieldHero>().Exists());
        Step(10);
    }

    public List<string> Logged { get; } = [];

    public TestFieldHero Hero => Loaded.First<TestFieldHero>()!;

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            loop.Step(Frame);
    }

    public void Await(Func<bool> done)
    {
        // Gives up after 2000 rounds. Each sleeps a millisecond, which leaves time to work on
        // other threads, and then steps a frame.
        for (var left = 2000; !done(); left--)
        {
            if (left == 0)
                throw new TimeoutException($"still not done; logged: {string.Join('\n', Logged)}");
            Thread.Sleep(1);
            Step();
        }
    }

    public void Click(Vector2 pixel)
    {
        // The mouse arrives one frame before the button goes down; press and release then last two
        // frames each.
        display.Next.Mouse = pixel;
        Step();
        display.Next.ButtonsDown = MouseButtons.Left;
        Step(2);
        display.Next.ButtonsDown = 0;
        Step(2);
    }

    /// <summary>Where a place on the ground is seen.</summary>
    public Vector2 PixelOf(Vector3 place)
    {
        // The ray falls from a height of 100 and meets only the Map layer, so the Y of the place
        // doesn't matter.
        Assert.True(Physics.CastRay(place with { Y = 100 }, -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit ground));
        var pixel = Camera.Main!.WorldToScreen(ground.Point);
        return new(pixel.X, pixel.Y);
    }

    /// <summary>The pixel in the middle of a widget.</summary>
    public Vector2 MiddleOf(string widget)
    {
        var item = Loaded.Object(widget)!;
        var box = item.Get<Box>()!;
        return Canvas.RootOf(item)!.ToScreen(item.PointToWorld(new Vector3(box.Rect.Center, 0)));
    }

    public void Keep(string picture) => display.Capture(Pictures.PathOf(picture), () => Step());

    public void Dispose() => host.Dispose();
}
