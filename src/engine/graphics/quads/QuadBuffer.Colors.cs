using System.Numerics;

namespace Engine;

public sealed partial class QuadBuffer
{
    /// <summary>Changes the colours of what was added since a moment.</summary>
    /// <param name="colorAt">Called for each corner with its place within the whole, 0, 0 at the lower left, and its colour.</param>
    public void Recolor(QuadSpan start, Func<Vector2, Color, Color> colorAt)
    {
        var added = vertices.AsSpan(start.First, count - start.First);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (ref readonly var vertex in added)
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));

        var size = max - min;
        size = new(size.X > 0 ? size.X : float.MaxValue, size.Y > 0 ? size.Y : float.MaxValue);
        foreach (ref var vertex in added)
            vertex.Color = colorAt((vertex.Position - min) / size, Color.FromRgba32(vertex.Color)).ToRgba32();
    }
}
