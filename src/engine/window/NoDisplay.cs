using System.Numerics;

namespace Engine;

/// <summary>A display that nobody sees. It has a size, so layout and pointer tests run as on a screen.</summary>
public sealed class NoDisplay(int width = 1280, int height = 720) : IDisplay
{
    public int Width { get; private set; } = width;
    public int Height { get; private set; } = height;
    public bool CloseRequested { get; set; }
    public bool Focused { get; set; } = true;
    public bool Minimised { get; set; }
    public bool FullScreen { get; set; }
    public string Placement { get; set; } = "";
    public int FrameCap { get; set; }
    public string Clipboard { get; set; } = "";
    public bool IsWriting { get; set; }
    public IRenderer Renderer { get; init; } = new NoRenderer();

    /// <summary>What an input method composes.</summary>
    public string ComposedWord { get; set; } = "";

    /// <summary>Where it would be shown.</summary>
    public Vector2 ComposesAt { get; private set; }

    /// <summary>What the next frame will read; the caller sets it, and held keys and buttons stay until he changes them.</summary>
    public RawInput NextInput { get; } = new();

    public string TakeComposedWord(bool isLikely)
    {
        var word = ComposedWord;
        ComposedWord = "";
        return word;
    }

    public void ComposeAt(Vector2 upperLeft) => ComposesAt = upperLeft;

    public void Resize(int width, int height) => (Width, Height) = (width, height);

    public void ReadInput(RawInput input)
    {
        input.CopyFrom(NextInput);
        NextInput.ClearMoments();
    }

    public void BeginFrame(Color background) { }

    public void EndFrame() { }

    public void SaveScreenshot(string path) { }

    public void Dispose() { }

    private sealed class NoRenderer : IRenderer
    {
        public bool Draws => false;

        public void DrawWorld(View view, DrawList scene, Daylight light) { }

        public void DrawQuads(QuadBuffer quads, in QuadPass pass) { }
    }
}
