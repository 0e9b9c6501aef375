namespace Modeller;

/// <summary>The form of a head. Skin, hair and beard all lie on it.</summary>
public sealed record Skull
{
    public static readonly Vector3 Center = new(0, 1.7f, 0.012f);

    /// <summary>From a narrow jaw to a broad one, 0 to 1; so are the others.</summary>
    public float Jaw { get; init; } = 0.5f;
    public float Chin { get; init; } = 0.5f;
    public float Cheeks { get; init; } = 0.5f;
    public float Brow { get; init; } = 0.5f;
    public float Nose { get; init; } = 0.5f;
    public float NoseLength { get; init; } = 0.5f;
    public float Lips { get; init; } = 0.5f;

    /// <summary>The surface in a direction: +z is the face, +y the crown.</summary>
    public Vector3 At(Vector3 direction)
    {
        var way = Vector3.Normalize(direction);
        var (down, front) = (MathF.Max(0, -way.Y), Smooth(way.Z / 0.75f));
        var depth = way.Z > 0 ? MathF.Pow(way.Z, 1 - 0.52f * down) * 0.097f : way.Z * 0.108f * (1 - down * 0.42f);
        var place = new Vector3(way.X * 0.08f * (1 - MathF.Pow(down, 1.7f) * (0.46f - 0.3f * Jaw)), way.Y * 0.117f, depth);
        var (x, y) = (MathF.Abs(place.X), place.Y);

        // Temples in, cheekbones out.
        place.X *= 1 - 0.05f * Hill(y - 0.02f, 0.02f) * front + (0.03f + 0.05f * Cheeks) * Hill(y + 0.016f, 0.022f) * Smooth(way.Z / 0.5f);
        place.Z += front * (
            -0.0065f * Hill(x - 0.032f, 0.017f) * Hill(y - 0.003f, 0.012f)
            + (0.001f + 0.005f * Brow) * Hill(x - 0.022f, 0.026f) * Hill(y - 0.024f, 0.008f)
            + (0.002f + 0.004f * Cheeks) * Hill(x - 0.042f, 0.016f) * Hill(y + 0.02f, 0.014f)
            + (0.002f + 0.003f * Lips) * Hill(x, 0.018f) * Hill(y + 0.051f, 0.009f)
            + (0.002f + 0.009f * Chin) * Hill(x, 0.02f) * Hill(y + 0.088f, 0.016f)
            + NoseAt(x, y));
        return Center + place;
    }

    /// <summary>By angles: round the head from the front towards +x, and down from the crown.</summary>
    public Vector3 At(float around, float down, float lift = 0)
    {
        var way = Way(around, down);
        return At(way) + way * lift;
    }

    public static Vector3 Way(float around, float down)
    {
        var (sine, cosine) = MathF.SinCos(down * Angles.ToRadians);
        var (side, front) = MathF.SinCos(around * Angles.ToRadians);
        return new(sine * side, cosine, sine * front);
    }

    /// <summary>A skin around the whole, finer where the face is.</summary>
    public Shape ToShape() => Shape.Ball(Color.White, 3, Bones.Head)
        .Refine(static place => place.Z > 0.3f).Bend(Vector3.Normalize)
        .Refine(static place => place.Z > 0.62f && MathF.Abs(place.X) < 0.5f && place.Y is > -0.7f and < 0.35f).Bend(Vector3.Normalize)
        .Bend(At);

    private float NoseAt(float x, float y)
    {
        var (root, tip) = (0.016f, -0.022f - 0.01f * NoseLength);
        var along = (root - y) / (root - tip);
        var height = along < 1 ? float.Lerp(0.001f, 0.0195f, Smooth(along) * 0.35f + Math.Clamp(along, 0, 1) * 0.65f) : 0.0195f * Smooth(1 - (tip - y) / 0.0075f);
        var width = float.Lerp(0.0062f, 0.0072f + 0.0045f * Nose, Math.Clamp(along, 0, 1));
        return along < 0 ? 0.001f * Hill(x, width) * Hill(y - root, 0.01f)
            : height * Hill(x, width) + (0.003f + 0.003f * Nose) * Hill(x - 0.0085f - 0.003f * Nose, 0.0048f) * Hill(y - tip - 0.003f, 0.0055f);
    }

    private static float Hill(float away, float width) => MathF.Exp(-(away / width * away / width));

    private static float Smooth(float part)
    {
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }
}
