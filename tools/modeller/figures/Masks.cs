/*
 * Builds a fox mask from a plate and a snout, paints eyes, whiskers and a mark onto their surface,
 * adds nose and ears, and puts a head behind it all.
 */
namespace Modeller;

/// <summary>Masks are worn in place of the face, so each has a head of its own behind it.</summary>
public static class Masks
{
    private static readonly Color White = Look.Hex("F4EFE6"), Red = Look.Hex("C2363A"), Ink = Look.Hex("2A1E20");

    public static Shape Fox()
    {
        var plate = Shape.Egg(Skull.Center + new Vector3(0, -0.012f, 0.02f), new(0.084f, 0.106f, 0.094f), White, Bones.Head, detail: 3);
        var snout = Shape.Egg(Skull.Center + new Vector3(0, -0.04f, 0.1f), new(0.027f, 0.021f, 0.052f), White, Bones.Head, detail: 2);
        // The surface that takes the paint is made from a shape of its own, so the nose and ears
        // added to the mask later never become part of it.
        var (front, mask) = (new Surface(new Shape().Add(plate, snout)), new Shape().Add(plate, snout));
        mask.Add(Shape.Egg(Skull.Center + new Vector3(0, -0.031f, 0.148f), new(0.009f, 0.007f, 0.008f), Ink, Bones.Head));
        // A side of -1 mirrors everything. For the red eye Almond runs from an inner corner at 13,
        // 0 to an outer one at 55, 12, both in degrees.
        foreach (var side in (float[])[-1, 1])
        {
            var ear = Skull.Center + new Vector3(side * 0.052f, 0.07f, 0.055f);
            mask.Add(
                front.Patch([.. Almond(side, 21, 7.5f)], Red, 0.8f),
                front.Patch([.. Almond(side, 15, 4.2f)], Ink, 1.6f),
                front.Stroke([(side * 44, -22), (side * 56, -18), (side * 68, -10)], 1, 4, Red, 0.8f),
                front.Stroke([(side * 40, -34), (side * 52, -32), (side * 63, -26)], 1, 4, Red, 0.8f),
                Shape.Spike(ear, ear + new Vector3(side * 0.028f, 0.1f, -0.012f), 0.033f, White, Bones.Head),
                Shape.Spike(ear + new Vector3(0, 0, 0.012f), ear + new Vector3(side * 0.024f, 0.078f, 0.002f), 0.022f, Red, Bones.Head));
        }
        mask.Add(front.Patch([(0, 62), (6, 44), (0, 26), (-6, 44)], Red, 0.8f));
        // The head behind gets no nose, which could otherwise push through the plate.
        return new Face(new Skull { Nose = 0 }).Behind(mask);
    }

    /// <summary>An eye whose outer corner is the higher one.</summary>
    private static IEnumerable<(float X, float Y)> Almond(float side, float width, float height) =>
        from i in Enumerable.Range(0, 16)
        let angle = i * MathF.Tau / 16
        let along = MathF.Cos(angle)
        select (side * (34 + width * along), 6 + 6 * along + height * MathF.Sin(angle) * (1 - 0.4f * along * along));
}
