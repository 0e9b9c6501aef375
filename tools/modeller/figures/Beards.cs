/*
 * Builds a beard as one Shape from up to three pieces set on places that the Skull gives: a paired
 * moustache, a sheet over the jaw and a row of hanging locks. Grow chooses the pieces and their
 * sizes by kind, then dyes them all as hair, so the pieces themselves only carry shades. A kind
 * without a case gives an empty shape.
 */
namespace Modeller;

/// <summary>Beards grow out of the skin between the ears, below the mouth.</summary>
public static class Beards
{
    public static Shape Grow(Beard beard, Skull skull) => (beard switch
    {
        Beard.Moustache => Moustache(skull, 1),
        Beard.Goatee => Moustache(skull, 0.8f).Add(OnJaw(skull, reach: 26, thickness: 0.01f, length: 0.02f)),
        Beard.Short => Moustache(skull, 0.8f).Add(OnJaw(skull, reach: 98, thickness: 0.007f, length: 0.004f)),
        Beard.Full => Moustache(skull, 1.15f).Add(OnJaw(skull, reach: 98, thickness: 0.011f, length: 0.012f), Hanging(skull, 1)),
        Beard.Long => Moustache(skull, 1.3f).Add(OnJaw(skull, reach: 98, thickness: 0.012f, length: 0.014f), Hanging(skull, 2.5f)),
        _ => new Shape(),
    }).Dyed(Dye.Hair);

    /// <summary>
    /// Only one half is laid out; Paired adds its mirror image. The size changes the lock's two
    /// measures but not its path.
    /// </summary>
    private static Shape Moustache(Skull skull, float size) => Strands.Lock(
        System.Array.ConvertAll([(1.5f, 106.5f), (6, 107), (12, 110), (15, 116)], ((float Around, float Down) at) => skull.At(at.Around, at.Down, 0.004f)),
        0.0125f * size, 0.008f * size, 0.74f).Paired();

    private static Shape Hanging(Skull skull, float longer)
    {
        var beard = new Shape();
        for (var i = -5; i <= 5; i++)
        {
            // Eleven locks, 17 degrees apart. With longer at 2.5 the middle one is 0.245 long and
            // the outermost 0.1075.
            var (root, length) = (skull.At(i * 17, 128 - MathF.Abs(i) * 4.5f), (0.098f - MathF.Abs(i) * 0.011f) * longer);
            beard.Add(Strands.Lock(
                [.. Enumerable.Range(0, 6).Select(step => step / 5f).Select(part => new Vector3(root.X * (1 - part * 0.55f), root.Y - length * part, root.Z + (0.02f + 0.014f * (longer - 1)) * MathF.Sin(part * 2.6f)))],
                0.032f, 0.022f, i % 2 == 0 ? 0.9f : 0.78f));
        }
        return beard;
    }

    /// <param name="reach">How far it goes round towards the ears, in degrees.</param>
    private static Shape OnJaw(Skull skull, float reach, float thickness, float length)
    {
        const int Columns = 16, Rows = 6;
        var beard = new Shape();
        for (var column = 0; column < Columns; column++)
        {
            for (var row = 0; row < Rows; row++)
                beard.Quad(At(column, row), At(column + 1, row), At(column + 1, row + 1), At(column, row + 1));
        }
        // The sheet is open, so its volume cannot tell which side is out; faces are turned away
        // from a point 0.05 below the skull's centre instead.
        return beard.Toward(static place => place - Skull.Center + new Vector3(0, 0.05f, 0));

        Corner At(int column, int row)
        {
            // Side runs from -1 to 1 across the face, part from 0 at the upper edge to 1 under the
            // chin. With a reach of 98 the upper edge lies at 130 in the middle and at 92 by the
            // ears.
            var (side, part) = (column * 2f / Columns - 1, (float)row / Rows);
            // Its upper edge leaves the lower lip free and runs up to the ears.
            var top = 126 - 34 * MathF.Pow(MathF.Abs(side), 2.2f) * (reach / 98) + 4 * MathF.Exp(-side * side * 30);
            var place = skull.At(side * reach, float.Lerp(top, 168, part));
            // Grows from 0 at the upper edge to 1 at a part of 0.625, and fades to 0 at both ends,
            // so the sheet meets the skin there without a step.
            var fullness = MathF.Sin(MathF.Min(1, part * 1.6f) * MathF.PI / 2) * (1 - MathF.Pow(MathF.Abs(side), 6));
            var outward = Vector3.Normalize(place - Skull.Center);
            place += outward * thickness * fullness;
            var drop = length * fullness * (1 - side * side * 0.75f) * MathF.Sin(part * MathF.PI * 0.62f);
            place += new Vector3(0, -drop, drop * 0.12f);
            // Three radians are almost half a turn, so neighbouring columns alternate between
            // light and dark: about 1, 0.005, 0.98.
            var strand = 0.5f + 0.5f * MathF.Cos(column * 3);
            return new(place, Strands.Shade(0.62f + 0.16f * strand + 0.12f * fullness * (1 - part)), Bones.Head);
        }
    }
}
