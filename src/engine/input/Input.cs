using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What fingers, mouse and keys did in this frame. Positions are pixels from the lower left corner.</summary>
public static class Input
{
    private static readonly RawInput Nothing = new();

    /// <summary>Fingers on a touch screen. The mouse is never among them.</summary>
    public static ReadOnlySpan<Touch> Touches => InputSystem.Running is { IsTouched: true } ? Fingers : [];

    /// <summary>Fingers on a touch screen, or the mouse as finger 0 from press to release.</summary>
    public static ReadOnlySpan<Touch> Fingers => CollectionsMarshal.AsSpan(InputSystem.Running?.Fingers);

    /// <summary>How many fingers are down; 1 while the left mouse button is.</summary>
    public static int FingerCount
    {
        get
        {
            var count = 0;
            foreach (ref readonly var finger in Fingers)
                count += finger.IsDown ? 1 : 0;
            return count;
        }
    }

    public static Vector2 Mouse => Snapshot.Mouse;

    /// <summary>Notches turned, y away from the user.</summary>
    public static Vector2 Wheel => Snapshot.Wheel;

    /// <summary>Text that was typed, as the system's input method delivers it.</summary>
    public static ReadOnlySpan<char> Typed => CollectionsMarshal.AsSpan(Snapshot.Typed);

    /// <summary>Any key or mouse button went down or a finger came.</summary>
    public static bool AnyPressed =>
        !Snapshot.KeysPressed.IsEmpty || Began()
        || Pressed(MouseButtons.Left) || Pressed(MouseButtons.Right) || Pressed(MouseButtons.Middle);

    /// <summary>
    /// Somebody is there: any key, mouse button or finger is or was down in this frame, the mouse is moved, the wheel turned, or text came. An input method may
    /// keep its keys to itself.
    /// </summary>
    public static bool IsUsed => AnyPressed || !Snapshot.KeysDown.IsEmpty || Snapshot.ButtonsDown != 0 || FingerCount > 0 || InputSystem.Running?.IsMouseMoved == true
        || Snapshot.Wheel != Vector2.Zero || Snapshot.Typed.Count > 0;

    /// <summary>Steering by arrows or A and D: −1 left, 1 right.</summary>
    public static float Horizontal => Axis(Key.Left, Key.A, Key.Right, Key.D);

    /// <summary>Steering by arrows or S and W: −1 back, 1 forward.</summary>
    public static float Vertical => Axis(Key.Down, Key.S, Key.Up, Key.W);

    /// <summary>As long as the component is live, keys are no commands, but for those that it lets pass as an <see cref="IKeyFilter"/>.</summary>
    public static void KeepKeys(Component keeper) => InputSystem.Running?.KeyKeepers.Add(keeper);

    private static RawInput Snapshot => InputSystem.Running?.Snapshot ?? Nothing;

    /// <summary>For commands: false while a text is written or something on the screen keeps the keys.</summary>
    public static bool Held(Key key) => Snapshot.KeysDown[key] && !IsTaken(key);

    /// <summary>Went down in this frame.</summary>
    public static bool Pressed(Key key) => Snapshot.KeysPressed[key] && !IsTaken(key);

    /// <summary>Went up in this frame.</summary>
    public static bool Released(Key key) =>
        InputSystem.Running is { } system && !Snapshot.KeysDown[key] && (system.WasDown(key) || Snapshot.KeysPressed[key]);

    public static bool Held(MouseButtons button) => (Snapshot.ButtonsDown & button) != 0;

    public static bool Pressed(MouseButtons button) => Held(button) && InputSystem.Running?.WasDown(button) == false;

    public static bool Released(MouseButtons button) => !Held(button) && InputSystem.Running?.WasDown(button) == true;

    private static bool IsTaken(Key key) => InputSystem.Running is { } system && (system.IsTyping() || system.IsKept(key));

    private static float Axis(Key low, Key alsoLow, Key high, Key alsoHigh) =>
        (Held(high) || Held(alsoHigh) ? 1 : 0) - (Held(low) || Held(alsoLow) ? 1 : 0);

    private static bool Began()
    {
        foreach (ref readonly var finger in Fingers)
        {
            if (finger.Phase == TouchPhase.Began)
                return true;
        }
        return false;
    }
}
