using System.Numerics;

namespace Engine;

/// <summary>A finger on the screen, or the mouse, which counts as finger 0. Positions are pixels from the lower left.</summary>
public sealed class Pointer
{
    internal Pointer(int finger) => Finger = finger;

    public int Finger { get; }
    public Vector2 Position { get; internal set; }

    /// <summary>Moved since the last frame.</summary>
    public Vector2 Delta { get; internal set; }
    public Vector2 PressedAt { get; internal set; }

    /// <summary>Notches of the wheel: y away from the user.</summary>
    public Vector2 Wheel { get; internal set; }

    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>Since it was pressed it has moved as far as a drag needs, whether or not anything takes drags there.</summary>
    public bool HasMoved { get; internal set; }

    /// <summary>What lies under it now; missing off the canvas.</summary>
    public SceneObject? Hit { get; internal set; }

    /// <summary>What lay under it when it was pressed; missing when that was off the canvas.</summary>
    public SceneObject? PressedHit { get; internal set; }

    internal SceneObject? Pressed { get; set; }
    internal SceneObject? ToClick { get; set; }
    internal SceneObject? ToDrag { get; set; }

    /// <summary>The objects that it is on, from the hit one up.</summary>
    internal List<SceneObject> Entered { get; set; } = [];
    internal List<SceneObject> LastEntered { get; set; } = [];
    internal bool IsSeen { get; set; }
}
