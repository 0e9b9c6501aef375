using Engine;

namespace Tests;

/// <summary>
/// A display whose mouse and keys are moved by code, whatever it shows its pictures on. It draws only the frames that
/// somebody looks at: without a graphics card drawing takes most of the time.
/// </summary>
public sealed class ScriptedDisplay(IDisplay screen) : IDisplay, IRenderer
{
    private bool hasDrawn;

    public bool IsWatched { get; set; }

    /// <summary>What the next frame reads; held buttons stay.</summary>
    public RawInput Next { get; } = new();

    public int Width => screen.Width;
    public int Height => screen.Height;
    public bool CloseRequested => screen.CloseRequested;
    public bool Focused { get; set; } = true;
    public bool Minimised => false;
    public bool FullScreen { get => screen.FullScreen; set => screen.FullScreen = value; }

    /// <summary>Kept, but no frame waits for it.</summary>
    public int FrameCap { get; set; }
    public string Clipboard { get; set; } = "";
    public bool IsWriting { get; set; }
    public IRenderer Renderer => this;
    public bool Draws => screen.Renderer.Draws;
    public bool IsShown => IsWatched;
    public bool SmoothsEdges => screen.Renderer.SmoothsEdges;
    public bool DrawsBright => screen.Renderer.DrawsBright;

    /// <summary>Saves the second of two frames, when all that the first one changed is in its place.</summary>
    public void Capture(string path, Action stepFrame)
    {
        var wasWatched = IsWatched;
        // What was never drawn before may need a frame to settle.
        IsWatched = wasWatched || !hasDrawn;
        stepFrame();
        IsWatched = hasDrawn = true;
        SaveScreenshot(path);
        stepFrame();
        IsWatched = wasWatched;
    }

    public void Resize(int width, int height)
    {
        screen.Resize(width, height);

        // A window learns its new size from the events that the end of a frame fetches.
        for (var tries = 0; tries < 200 && (Width, Height) != (width, height); tries++)
        {
            Thread.Sleep(5);
            screen.BeginFrame(Color.Black);
            screen.EndFrame();
        }
    }

    public void ReadInput(RawInput input)
    {
        input.CopyFrom(Next);
        Next.ClearMoments();
    }

    public void DrawWorld(View view, DrawList scene, Daylight light)
    {
        if (IsWatched || view.Target is not null)
            screen.Renderer.DrawWorld(view, scene, light);
    }

    public void DrawQuads(QuadBuffer quads, in QuadPass pass)
    {
        if (IsWatched)
            screen.Renderer.DrawQuads(quads, pass);
    }

    public void DrawPass(PassMaterial material, int pass, Texture source, in PassTarget target)
    {
        if (IsWatched || target.Texture is not null)
            screen.Renderer.DrawPass(material, pass, source, target);
    }

    public void BeginFrame(Color background)
    {
        if (IsWatched)
            screen.BeginFrame(background);
    }

    public void EndFrame()
    {
        if (IsWatched)
            screen.EndFrame();
    }

    public void SaveScreenshot(string path) => screen.SaveScreenshot(path);

    public void Dispose() => screen.Dispose();
}
