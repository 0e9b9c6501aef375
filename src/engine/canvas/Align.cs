using System.Numerics;

namespace Engine;

/// <summary>A place within a rectangle.</summary>
public enum Align
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

public static class AlignExtensions
{
    /// <summary>The shares of the spare room that lie left and below: 0, 0 for the lower left.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
