using System.Numerics;

namespace Engine;

/// <summary>
/// A ring about +y, or a part of one that is centred on +z: a shock wave, the arc of a blade, a sector on the ground. With
/// a height it is a cone or a pillar. The sprite's width runs along it, its top lies at the outer edge.
/// </summary>
public sealed class Band : ShapeEmitter
{
    private const float DegreesPerSegment = 11.25f;

    public float Radius = 1;
    public float InnerRadius;

    /// <summary>How far the outer edge lies above the inner one.</summary>
    public float Height;

    /// <summary>In degrees, from left to right; below 0 from right to left.</summary>
    public float Angle = 360;

    /// <summary>The colour at the inner edge; that of the outer edge when missing.</summary>
    [Optional] public Color? InnerColor;

    /// <summary>Where its ends are on the way along the angle, from 0 to 1, over the life.</summary>
    [Optional] public Curve? Head;
    [Optional] public Curve? Tail;

    /// <summary>A factor for its width from the tail, 0, to the head, 1: makes a crescent.</summary>
    [Optional] public Curve? Taper;
    [Optional] public Curve? HeightOverLife;

    /// <summary>Follows the height of the ground.</summary>
    public bool OnGround;

    private protected override void Build(float part, float alpha)
    {
        var (tail, head) = (Tail?.At(part) ?? 0, Head?.At(part) ?? 1);
        if (head <= tail)
            return;

        var color = Faded(ColorAt(part), alpha);
        var innerColor = InnerColor is { } given ? Faded(given, AlphaAt(part) * alpha) : color;
        var (size, height) = (SizeAt(part), Height * (HeightOverLife?.At(part) ?? 1));
        // On the ground no segment is much longer than a metre, or it would cut through bumps.
        var step = OnGround ? Math.Clamp(1 / (Radius * size * WorldScale * Angles.ToRadians), DegreesPerSegment / 4, DegreesPerSegment) : DegreesPerSegment;
        var segments = Math.Max(6, (int)MathF.Ceiling(MathF.Abs(Angle) * (head - tail) / step));
        var rows = OnGround ? Math.Clamp((int)MathF.Ceiling((Radius - InnerRadius) * size * WorldScale), 1, 8) : 1;
        Span<MeshVertex> before = stackalloc MeshVertex[rows + 1];
        for (var segment = 0; segment <= segments; segment++)
        {
            var along = (float)segment / segments;
            var (sine, cosine) = MathF.SinCos((float.Lerp(tail, head, along) - 0.5f) * Angle * Angles.ToRadians);
            var outward = new Vector3(sine, 0, cosine) * size;
            var outer = outward * Radius + new Vector3(0, height, 0);
            var inner = Vector3.Lerp(outer, outward * InnerRadius, Taper?.At(along) ?? 1);
            MeshVertex last = default;
            for (var row = 0; row <= rows; row++)
            {
                var across = (float)row / rows;
                // The rows of a repeating sprite would bleed into each other at its very edge.
                var uv = new Vector2(along, 0.98f - across * 0.96f);
                var corner = Corner(Vector3.Lerp(inner, outer, across), uv, Color.Mix(innerColor, color, across), OnGround);
                if (row > 0 && segment > 0)
                    buffer.AddQuad(before[row - 1], last, corner, before[row]);
                if (row > 0)
                    before[row - 1] = last;
                last = corner;
            }
            before[rows] = last;
        }
    }
}
