using System.Numerics;
using Engine;

namespace Tests;

/// <summary>
/// A display whose mouse and keys are moved by code, whatever it shows its pictures on. The world is drawn only when
/// someone looks: without a graphics card that takes most of the time.
/// </summary>
public sealed class ClickedDisplay(IDisplay screen) : IDisplay, IRenderer
{
    public bool IsWatched { get; set; }

    /// <summary>What the next frame reads; held buttons stay.</summary>
    public RawInput Next { get; } = new();

    public int Width => screen.Width;
    public int Height => screen.Height;
    public bool CloseRequested => screen.CloseRequested;
    public bool Focused => true;
    public bool Minimised => false;
    public bool FullScreen { get => screen.FullScreen; set => screen.FullScreen = value; }
    public int FrameCap { get => screen.FrameCap; set => screen.FrameCap = value; }
    public string Clipboard { get; set; } = "";
    public IRenderer Renderer => this;
    public bool Draws => screen.Renderer.Draws;

    public void Resize(int width, int height) => screen.Resize(width, height);

    public void ReadInput(RawInput input)
    {
        screen.ReadInput(input);
        input.CopyFrom(Next);
        Next.ClearMoments();
    }

    public void DrawWorld(View view, DrawList scene, Daylight light)
    {
        if (IsWatched)
            screen.Renderer.DrawWorld(view, scene, light);
    }

    public void DrawQuads(QuadBuffer quads, in QuadPass pass) => screen.Renderer.DrawQuads(quads, pass);

    public void BeginFrame(Color background) => screen.BeginFrame(background);

    public void EndFrame() => screen.EndFrame();

    public void SaveScreenshot(string path) => screen.SaveScreenshot(path);

    public void Dispose() => screen.Dispose();
}

/// <summary>The test field, stepped by hand.</summary>
public sealed class FieldPlay : IDisposable
{
    private const double Frame = 1 / 30.0;

    private readonly ClickedDisplay display;
    private readonly Host host;
    private readonly WindowLoop loop;

    public FieldPlay(ClickedDisplay display)
    {
        this.display = display;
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

    public void Keep(string picture)
    {
        display.SaveScreenshot(Pictures.PathOf(picture));
        display.IsWatched = true;
        Step();
        display.IsWatched = false;
    }

    public void Dispose() => host.Dispose();
}
