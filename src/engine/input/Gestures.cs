using System.Numerics;

namespace Engine;

/// <summary>What one or two fingers did. With two, positions are the middle between them.</summary>
/// <param name="Finger">The finger that did it, the first one of two.</param>
/// <param name="Start">Where it came down.</param>
/// <param name="Delta">Moved since the last frame, in pixels.</param>
/// <param name="Spread">How much farther two fingers are apart than in the last frame; below 0 they come closer.</param>
/// <param name="Turn">Degrees that two fingers turned about each other, counter-clockwise.</param>
public readonly record struct Gesture(int Finger, Vector2 Position, Vector2 Start, Vector2 Delta, float Spread = 0, float Turn = 0);

/// <summary>
/// Tells of gestures in the world. Fingers that came down on a canvas make none, though <see cref="Input.FingerCount"/>
/// counts them. For the mouse, a drag with the right button swipes too, and the wheel pinches.
/// </summary>
public static class Gestures
{
    public static readonly Signal<Gesture> Pressed = new();
    public static readonly Signal<Gesture> Released = new();

    /// <summary>Down and up again in one place. The second one of a double tap is told as such only.</summary>
    public static readonly Signal<Gesture> Tapped = new();
    public static readonly Signal<Gesture> DoubleTapped = new();

    public static readonly Signal<Gesture> SwipeBegan = new();
    public static readonly Signal<Gesture> Swiped = new();
    public static readonly Signal<Gesture> SwipeEnded = new();

    /// <summary>A second finger came down.</summary>
    public static readonly Signal<Gesture> PairPressed = new();
    public static readonly Signal<Gesture> PairReleased = new();
    public static readonly Signal<Gesture> PairSwiped = new();

    public static readonly Signal<Gesture> Pinched = new();
    public static readonly Signal<Gesture> PinchEnded = new();
    public static readonly Signal<Gesture> Twisted = new();
    public static readonly Signal<Gesture> TwistEnded = new();

    private static readonly Signal<Gesture>[] All =
    [
        Pressed, Released, Tapped, DoubleTapped, SwipeBegan, Swiped, SwipeEnded,
        PairPressed, PairReleased, PairSwiped, Pinched, PinchEnded, Twisted, TwistEnded,
    ];

    /// <summary>The switch for all of them. Gestures under way end when it goes off.</summary>
    public static bool Enabled { get; set; } = true;
    public static bool Pinches { get; set; } = true;
    public static bool Twists { get; set; } = true;

    internal static void Reset()
    {
        foreach (var signal in All)
            signal.Clear();
        Enabled = Pinches = Twists = true;
    }
}
