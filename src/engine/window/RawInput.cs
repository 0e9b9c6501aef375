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

    /// <summary>Those that were down in the frame before.</summary>
    public KeySet KeysBefore { get; } = new();

    /// <summary>Keys that went down, also those released again within the frame.</summary>
    public KeySet KeysPressed { get; } = new();

    /// <summary>Keys that repeat while they are held, for text fields.</summary>
    public KeySet KeysRepeated { get; } = new();

    /// <summary>Fingers on the screen; empty on a machine that only has a mouse.</summary>
    public List<RawTouch> Touches { get; } = [];

    /// <summary>Committed text, as the system's input method delivers it. Between its letters stand <see cref="Backspace"/>, <see cref="Delete"/> and <see cref="Enter"/>.</summary>
    public List<char> Typed { get; } = [];

    /// <summary>These count also if they were let go in the same frame as the key that they are held for.</summary>
    public bool IsAltHeld => WasHeld(Key.LeftAlt) || WasHeld(Key.RightAlt);
    public bool IsCommandHeld => WasHeld(Key.LeftControl) || WasHeld(Key.RightControl) || WasHeld(Key.LeftSuper);

    public bool IsCommandPressed => KeysPressed[Key.LeftControl] || KeysPressed[Key.RightControl] || KeysPressed[Key.LeftSuper];

    public const char Backspace = '\b', Delete = '\u007F', Enter = '\r';

    /// <summary>For tests: a key that goes down, also for the text.</summary>
    public void Press(Key key)
    {
        KeysPressed[key] = true;
        Type([key], []);
    }

    /// <summary>Puts together what the system tells apart. Text without a key for each letter comes from an input method, and before all keys.</summary>
    public void Type(ReadOnlySpan<Key> pressed, ReadOnlySpan<char> text)
    {
        var letters = 0;
        foreach (var key in pressed)
            letters += IsLetter(key) ? 1 : 0;

        var isInStep = letters == text.Length;
        if (!isInStep)
            Typed.AddRange(text);
        var next = 0;
        foreach (var key in pressed)
        {
            if (IsLetter(key))
            {
                if (isInStep)
                    Typed.Add(text[next++]);
            }
            else if (key is Key.Backspace or Key.Delete or Key.PadEnter || key == Key.Enter && !IsAltHeld)
            {
                Typed.Add(key == Key.Backspace ? Backspace : key == Key.Delete ? Delete : Enter);
            }
        }

        static bool IsLetter(Key key) => key is >= Key.Space and < Key.Escape or >= Key.Pad0 and < Key.PadEnter;
    }

    /// <summary>Forgets what lasts a moment only; held keys, buttons and fingers stay.</summary>
    public void ClearMoments()
    {
        KeysBefore.CopyFrom(KeysDown);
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
        KeysBefore.CopyFrom(other.KeysBefore);
        KeysPressed.CopyFrom(other.KeysPressed);
        KeysRepeated.CopyFrom(other.KeysRepeated);
        Touches.Clear();
        Touches.AddRange(other.Touches);
        Typed.Clear();
        Typed.AddRange(other.Typed);
    }

    /// <summary>Down now, or at some time since the last frame. A key that is held for others lets no letters through.</summary>
    private bool WasHeld(Key key) => KeysDown[key] || (KeysPressed[key] || KeysBefore[key]) && Typed.TrueForAll(char.IsControl);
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
