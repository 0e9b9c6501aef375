using System.Numerics;

namespace Engine;

/// <summary>
/// Where pictures go and input comes from: <see cref="WindowDisplay"/> for a player, <see cref="NoDisplay"/> for tests
/// and tools. One frame: <see cref="ReadInput"/>, <see cref="BeginFrame"/>, draw, <see cref="EndFrame"/>.
/// </summary>
public interface IDisplay : IDisposable
{
    /// <summary>The drawable area in pixels.</summary>
    int Width { get; }
    int Height { get; }

    bool CloseRequested { get; }
    bool Focused { get; }
    bool Minimised { get; }
    bool FullScreen { get; set; }

    /// <summary>Where the player has put the window and how large it is, to be kept for the next start. Empty while it is minimised or fills the screen.</summary>
    string Placement { get => ""; set { } }

    /// <summary>Without one the processor draws, and every pixel counts.</summary>
    bool HasGraphicsCard => true;

    /// <summary>Somebody may see the next frame, so the world must be drawn.</summary>
    bool IsShown => !Minimised;

    /// <summary>Frames per second at most; 0 sets no limit.</summary>
    int FrameCap { get; set; }

    string Clipboard { get; set; }

    /// <summary>A text is being written. Otherwise no input method may take the keys that steer: on some systems they would never get here.</summary>
    bool IsWriting { get; set; }

    /// <summary>Ends what the system's input method is composing, and gives it back. Empty where the system does not tell.</summary>
    /// <param name="isLikely">There is something, and it is worth a moment's wait.</param>
    string TakeComposedWord(bool isLikely) => "";

    /// <summary>Has the input method show what it composes at this pixel, counted from the lower left, where the system lets the game choose.</summary>
    void ComposeAt(Vector2 upperLeft) { }

    IRenderer Renderer { get; }

    void Resize(int width, int height);

    /// <summary>Fills <paramref name="input"/> with what happened since the last frame.</summary>
    void ReadInput(RawInput input);

    void BeginFrame(Color background);

    /// <summary>Shows the frame and waits as the frame cap demands.</summary>
    void EndFrame();

    /// <summary>Saves the frame that is being drawn as a PNG file, once it is complete.</summary>
    void SaveScreenshot(string path);
}
