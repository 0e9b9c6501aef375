/*
 * Turns a skull and a set of measurements into a coloured head. ToShape paints and simplifies the
 * skull, wraps it in a Surface, and then draws eyes, lips and marks on that as patches, strokes
 * and discs. Their points are millimetres to the side of and above Skull.Center, while neck and
 * ears are placed in metres. Each drawing has a lift, and the larger lift lies in front. The greys
 * and whites that are given a Dye are shades for a colour applied later.
 */
namespace Modeller;

public enum Beard
{
    /// <summary>
    /// Must stay first: a face that sets no beard gets the enum's zero value.
    /// </summary>
    None,
    Moustache,
    Goatee,
    Short,
    Full,

    /// <summary>Down to the chest.</summary>
    Long,
}

/// <summary>A face that players can choose: a skull with eyes, brows and lips painted on it, and perhaps a beard.</summary>
public sealed record Face(Skull Skull)
{
    private const int SkinFaces = 1050;

    private static readonly Color Ink = Look.Hex("2A1E20"), White = Look.Hex("F4F2EE");

    /// <summary>Nobody comes close enough to miss a few triangles.</summary>
    public bool IsDistant { get; init; }

    /// <summary>Half its width and height in millimetres.</summary>
    public Vector2 Eye { get; init; } = new(17, 9);

    /// <summary>How much higher its outer corner is, in millimetres.</summary>
    public float Slant { get; init; } = 1;
    public float Iris { get; init; } = 8.2f;
    public float LashWidth { get; init; } = 1.6f;

    /// <summary>Thickness, and how much higher the outer end is.</summary>
    public Vector2 Brow { get; init; } = new(4, 3);
    public float BrowHeight { get; init; } = 19;
    public float Mouth { get; init; } = 17;

    /// <summary>How much higher the corners of the mouth are.</summary>
    public float Smile { get; init; } = 0.9f;
    public Color Lip { get; init; } = Look.Hex("D08478");
    public Beard Beard { get; init; }

    /// <summary>A stroke of paint below the eyes.</summary>
    public Color? Paint { get; init; }
    public bool HasScar { get; init; }
    public bool HasFreckles { get; init; }
    public bool HasWrinkles { get; init; }

    public Shape ToShape()
    {
        // Blush is painted while the skull still has all its corners, and the simplified head then
        // keeps the colours. The Surface has to be made from this final head, or the features
        // would follow a skin that is no longer there.
        var head = Skull.ToShape().Paint(Blush).Simplify(IsDistant ? 400 : SkinFaces).Dyed(Dye.Skin);
        var skin = new Surface(head);
        var face = new Shape().Add(head, Neck());
        foreach (var side in (float[])[-1, 1])
            face.Add(EyeOn(skin, side), Ear(side));
        face.Add(Lips(skin));
        if (Paint is { } paint)
        {
            foreach (var side in (float[])[-1, 1])
                face.Add(skin.Stroke([.. Enumerable.Range(0, 12).Select(i => (side * (13 + i * 3.2f), -12 - i * 0.35f))], 6, 4.4f, paint, 1.2f, end: 1));
        }
        // On one side only, at negative X. It runs from 34 above the centre to 26 below, straight
        // across the eye, and its lift of 2.1 beats the eye's highest, 1.9.
        if (HasScar)
            face.Add(skin.Stroke([(-39, 34), (-36, 18), (-37, -6), (-33, -26)], 0.6f, 2.2f, Look.Hex("E8B0A0"), 2.1f, Dye.Skin));
        if (HasFreckles)
            face.Add([.. Enumerable.Range(0, 16).Select(i => skin.Disc(
                (i % 2 == 0 ? 1 : -1) * (14 + 30 * Noise.Hash(i, 1, 0, 0)), -12 - 14 * Noise.Hash(i, 2, 0, 0), 0.9f, Look.Hex("C08A70"), 0.5f, Dye.Skin))]);
        if (HasWrinkles)
        {
            // Nine points from -24 to 24 across the forehead; the square lifts both ends by 16 *
            // 0.18, about 2.9.
            foreach (var height in (float[])[36, 43])
                face.Add(skin.Stroke([.. Enumerable.Range(-4, 9).Select(i => (i * 6f, height + i * i * 0.18f))], 0.2f, 0.9f, Look.Hex("B88878"), 0.9f, Dye.Skin, end: 0.2f));
            foreach (var side in (float[])[-1, 1])
                face.Add(skin.Stroke([(side * 19, -29), (side * 24, -36), (side * 27, -45)], 0.3f, 1, Look.Hex("B88878"), 0.9f, Dye.Skin, end: 0.2f));
        }
        var beard = Beards.Grow(Beard, Skull);
        return face.Add(IsDistant ? beard.Coarsen() : beard);
    }

    /// <summary>The head alone, with something that covers the face.</summary>
    public Shape Behind(Shape mask) => new Shape().Add(Skull.ToShape().Paint(Blush).Simplify(SkinFaces).Dyed(Dye.Skin), Neck(), Ear(-1), Ear(1), mask);

    private Shape Neck()
    {
        // A heavier jaw gets a thicker neck: 0.041 for a Jaw of 0 and 0.053 for 1. The lowest ring
        // ignores it, so every head meets the body with the same edge.
        var width = 0.041f + 0.012f * Skull.Jaw;
        return Shape.Loft(
            10,
            new Ring(new(0, 1.47f, -0.008f), 0.058f, 0.056f, Color.White, Bones.Neck),
            new Ring(new(0, 1.52f, -0.008f), width + 0.003f, width + 0.004f, Look.Hex("F4EAE8"), Bones.Neck),
            new Ring(new(0, 1.57f, -0.006f), width, width + 0.002f, Look.Hex("E4D0CC"), Pull.Between(Bones.Neck, Bones.Head)),
            new Ring(new(0, 1.64f, -0.002f), width, width + 0.006f, Look.Hex("C8AEA8"), Bones.Head)).Dyed(Dye.Skin);
    }

    /// <summary>
    /// The hollow is painted while the ear is still a ball of radius 1, because the limits 0.55 and
    /// 0.62 are shares of that radius; after Scale they would match nothing. Multiplying X by -1
    /// turns the triangles inside out, which is why Outward is told of the left side.
    /// </summary>
    private static Shape Ear(float side) => Shape.Ball(Color.White, 1, Bones.Head)
        .Paint(static (place, _) => place.X > 0.55f && place.Z > -0.3f && place.LengthSquared() > 0 && new Vector2(place.Y, place.Z).Length() < 0.62f ? Look.Hex("D8A8A0") : Color.White)
        .Scale(0.007f, 0.026f, 0.016f).Turn(0, 24, 8).Move(0.0815f, 1.697f, -0.004f).Change(corner => corner with { Position = corner.Position with { X = corner.Position.X * side } })
        .Outward(side < 0).Dyed(Dye.Skin);

    /// <summary>Warm cheeks and nose, shade below the brow and the chin.</summary>
    private Color Blush(Vector3 place, Color color)
    {
        // The absolute X makes both halves alike, and the test on Z keeps these spots off the back
        // of the head. Each product of two Hills is a soft spot: the cheek's is strongest 38 to
        // the side and 24 below the centre.
        var (x, y) = (MathF.Abs(place.X) * 1000, (place.Y - Skull.Center.Y) * 1000);
        var warm = place.Z < 0.05f ? 0 : 0.5f * Hill(x - 38, 15) * Hill(y + 24, 13) + 0.3f * Hill(x, 9) * Hill(y + 28, 8);
        var dark = place.Z < 0.05f ? 0 : 0.35f * Hill(x - 27, 15) * Hill(y - 13, 5) + 0.3f * Hill(x, 13) * Hill(y + 36, 4) + 0.22f * Hill(x, 14) * Hill(y + 67, 5);
        // Shade under the chin starts 88 below the centre and reaches its full 0.3 at 100.
        dark += Math.Clamp((-y - 88) / 40, 0, 0.3f);
        return Color.Mix(Color.Mix(color, Look.Hex("F2A898"), warm), Look.Hex("B07A70"), dark);
    }

    private Shape EyeOn(Surface skin, float side)
    {
        const float Middle = 32.5f, Height = 2.5f;
        // Lid's exponent of 0.86 puts the highest point at a part of about 0.45, just where the
        // slant adds nothing. There the upper lid is exactly the eye's height above Height, by
        // default 11.5, and the lower one 0.62 of it below.
        var (width, height) = (Eye.X, Eye.Y);

        // From the inner corner to the outer one.
        (float X, float Y) Lid(float part, float open) =>
            (side * (Middle + (part * 2 - 1) * width), Height + (part - 0.45f) * Slant * 2 + open * MathF.Pow(MathF.Sin(MathF.Pow(part, 0.86f) * MathF.PI), 0.72f));
        (float, float)[] upper = [.. Enumerable.Range(0, 10).Select(i => Lid(i / 9f, height))];
        (float, float)[] lower = [.. Enumerable.Range(0, 10).Select(i => Lid(i / 9f, -height * 0.62f))];

        (float, float) Within((float X, float Y) point)
        {
            var part = Math.Clamp((side * point.X - Middle + width) / width / 2, 0, 1);
            return (point.X, Math.Clamp(point.Y, Lid(part, -height * 0.62f).Y, Lid(part, height).Y));
        }

        (float, float)[] Round(float radius, float x = 0, float y = 0) => [.. Enumerable.Range(0, 14).Select(i => Within((
            side * (Middle - 0.5f) + x + radius * MathF.Cos(i * MathF.Tau / 14), Height + height * 0.22f + y + radius * MathF.Sin(i * MathF.Tau / 14))))];

        // The upper lid is followed outwards and the lower one back without its two ends, 10 + 8 =
        // 18 points. The paint then darkens the white towards the upper lid, by 0.55 at most.
        var eye = skin.Patch([.. upper, .. lower.Reverse().Skip(1).SkipLast(1)], White, 0.5f).Paint((place, color) =>
            Color.Mix(color, Look.Hex("9A8C94"), Math.Clamp(((place.Y - Skull.Center.Y) * 1000 - Height - height * 0.25f) / height, 0, 0.55f)));
        // From rim to pupil to glint, each layer lifts higher than the last. Round passes its
        // points through Within, so the lids cut an iris that is too large. The glint's offset is
        // not multiplied by side: both eyes catch the light from the same direction.
        eye.Add(
            skin.Patch(Round(Iris), Look.Hex("6A6A6A"), 0.9f, Dye.Eye),
            skin.Patch(Round(Iris * 0.86f), Color.White, 1.1f, Dye.Eye).Paint((place, _) =>
                Color.Mix(Color.White, Look.Hex("6E6E6E"), Math.Clamp(0.5f + ((place.Y - Skull.Center.Y) * 1000 - Height - height * 0.22f) / Iris * 0.8f, 0, 1))),
            skin.Patch(Round(Iris * 0.42f), Ink, 1.3f),
            skin.Disc(side * (Middle - 0.5f) - 2.6f, Height + height * 0.22f + 2.8f, 1.9f, Color.White, 1.6f),
            skin.Stroke(upper, LashWidth * 0.6f, LashWidth, Ink, 1.9f, end: LashWidth * 0.7f));
        if (LashWidth > 2)
            eye.Add(skin.Stroke([upper[^2], upper[^1], (upper[^1].Item1 + side * 4, upper[^1].Item2 + 2.6f)], LashWidth * 0.8f, LashWidth * 0.8f, Ink, 1.9f, end: 0.2f));
        eye.Add(skin.Stroke(lower, 0.3f, 0.7f, Look.Hex("A06A60"), 1.8f, Dye.Skin));
        eye.Add(skin.Stroke([.. upper[1..9].Select(static point => (point.Item1, point.Item2 + 3.4f))], 0.2f, 0.9f, Look.Hex("B8847A"), 0.6f, Dye.Skin));

        var (thick, rise) = (Brow.X, Brow.Y);
        (float, float)[] brow = [.. Enumerable.Range(0, 9).Select(i => (side * (Middle - 17.5f + i * 4.7f), BrowHeight + rise * i / 8f + 2.4f * MathF.Sin(i / 8f * MathF.PI * 0.85f)))];
        return eye.Add(skin.Stroke(brow, thick * 0.72f, thick, Look.Hex("B4A8A4"), 1.2f, Dye.Hair, end: 0.5f));
    }

    private Shape Lips(Surface skin)
    {
        const float Height = -50;
        // Half the height of a mouth, more or less: Lips of 0.6 gives 4.24. The upper lip reaches
        // 0.72 of it in the middle, where a Hill cuts the dip, and the lower one 1.35.
        var full = 2.2f + Skull.Lips * 3.4f;
        (float, float)[] seam = [.. Enumerable.Range(-6, 13).Select(i => (i / 6f * Mouth, Height + Smile * i * i / 36f - 0.6f * Hill(i, 1.2f)))];
        (float, float)[] above = [.. Enumerable.Range(-6, 13).Select(i => (i / 6f * Mouth, Height + Smile * i * i / 36f + full * (1 - MathF.Pow(MathF.Abs(i / 6f), 2.4f)) - full * 0.28f * Hill(i, 0.9f)))];
        (float, float)[] below = [.. Enumerable.Range(-6, 13).Select(i => (i / 6f * Mouth * 0.97f, Height + Smile * i * i / 36f - full * 1.35f * (1 - MathF.Pow(MathF.Abs(i / 6f), 2.2f))))];
        // Each lip shares the seam's points, and the stroke, lifted to 1.2 over 0.7, covers the
        // join.
        return skin.Patch([.. seam, .. above.Reverse().Skip(1).SkipLast(1)], Color.Mix(Lip, Ink, 0.12f), 0.7f, Dye.Skin)
            .Add(skin.Patch([.. seam, .. below.Reverse().Skip(1).SkipLast(1)], Lip, 0.7f, Dye.Skin), skin.Stroke(seam, 0.5f, 1.1f, Look.Hex("6E3A38"), 1.2f, Dye.Skin));
    }

    /// <summary>
    /// A bell curve: 1 at the centre, about 0.37 one width away and 0.02 at two. Width must not be
    /// zero.
    /// </summary>
    private static float Hill(float away, float width) => MathF.Exp(-(away / width * away / width));
}
