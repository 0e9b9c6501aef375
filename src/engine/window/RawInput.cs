using System.Numerics;

namespace Engine;

/// <summary>
/// What the devices reported for one frame, as plain data. Positions are pixels from the lower left corner. Tests fill
/// it by hand; the display refills the same instance every frame.
/// </summary>
public sealed class RawInput
{
    public Vector2 Mouse { get; set; }

    /// <summary>Notches turned: y away from the user, x to the right.</summary>
    public Vector2 Wheel { get; set; }

    public MouseButtons ButtonsDown { get; set; }
    public KeySet KeysDown { get; } = new();

    /// <summary>Keys that went down, also those released again within the frame.</summary>
    public KeySet KeysPressed { get; } = new();

    /// <summary>Keys that repeat while they are held, for text fields.</summary>
    public KeySet KeysRepeated { get; } = new();

    /// <summary>Fingers on the screen; empty on a machine that only has a mouse.</summary>
    public List<RawTouch> Touches { get; } = [];

    /// <summary>Committed text, as the system's input method delivers it.</summary>
    public List<char> Typed { get; } = [];

    /// <summary>Forgets what lasts a moment only; held keys, buttons and fingers stay.</summary>
    public void ClearMoments()
    {
        Wheel = Vector2.Zero;
        KeysPressed.Clear();
        KeysRepeated.Clear();
        Typed.Clear();
    }

    public void CopyFrom(RawInput other)
    {
        Mouse = other.Mouse;
        Wheel = other.Wheel;
        ButtonsDown = other.ButtonsDown;
        KeysDown.CopyFrom(other.KeysDown);
        KeysPressed.CopyFrom(other.KeysPressed);
        KeysRepeated.CopyFrom(other.KeysRepeated);
        Touches.Clear();
        Touches.AddRange(other.Touches);
        Typed.Clear();
        Typed.AddRange(other.Typed);
    }
}

public readonly record struct RawTouch(int Finger, Vector2 Position);

[Flags]
public enum MouseButtons
{
    None = 0,
    Left = 1,
    Right = 2,
    Middle = 4,
}
