using System.Numerics;

namespace Engine;

public enum TouchPhase : byte
{
    Began,
    Moved,
    Still,
    Ended,

    /// <summary>The window lost the focus while the finger was down.</summary>
    Cancelled,
}

/// <summary>A finger on the screen in one frame, in pixels from the lower left corner.</summary>
/// <param name="Finger">The mouse counts as finger 0.</param>
/// <param name="Delta">Moved since the last frame.</param>
/// <param name="Taps">2 for the second touch of a double tap, and so on.</param>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, int Taps, TouchPhase Phase)
{
    /// <summary>Still on the screen.</summary>
    public bool IsDown => Phase < TouchPhase.Ended;
}
