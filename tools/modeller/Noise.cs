/*
 * Gives each corner of a whole-numbered grid a value by hashing, and blends the eight around a
 * place; Hills lays three sizes of this over one another.
 */
namespace Modeller;

/// <summary>Smooth chance, from −1 to 1, the same in every run.</summary>
public static class Noise
{
    public static float At(Vector3 place, int seed = 0)
    {
        // Floor, not a plain cast, so that cells below zero are as wide as the others.
        var (x, y, z) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y), (int)MathF.Floor(place.Z));
        var (u, v, w) = (Smooth(place.X - x), Smooth(place.Y - y), Smooth(place.Z - z));
        return float.Lerp(
            float.Lerp(float.Lerp(Dot(0, 0, 0), Dot(1, 0, 0), u), float.Lerp(Dot(0, 1, 0), Dot(1, 1, 0), u), v),
            float.Lerp(float.Lerp(Dot(0, 0, 1), Dot(1, 0, 1), u), float.Lerp(Dot(0, 1, 1), Dot(1, 1, 1), u), v),
            w);

        float Dot(int i, int j, int k) => Hash(x + i, y + j, z + k, seed) * 2 - 1;
    }

    /// <summary>
    /// Each seed also cuts the grid at another height.
    /// </summary>
    public static float At(float x, float z, int seed = 0) => At(new Vector3(x, seed * 7.31f, z), seed);

    /// <summary>Large forms with smaller ones on them.</summary>
    public static float Hills(float x, float z, int seed = 0) =>
        (At(x, z, seed) + At(x * 2.1f, z * 2.1f, seed + 1) * 0.5f + At(x * 4.3f, z * 4.3f, seed + 2) * 0.25f) / 1.75f;

    /// <summary>From 0 to 1, without any smoothness.</summary>
    public static float Hash(int x, int y, int z, int seed)
    {
        // The products are meant to wrap around. Only 24 bits are kept, which a float holds
        // exactly, so the result stays below 1.
        var bits = (uint)(x * 374761393 + y * 668265263 + z * 1274126177 + seed * 974711);
        bits = (bits ^ bits >> 13) * 1274126177;
        bits = (bits ^ bits >> 16) * 2246822519;
        return ((bits ^ bits >> 15) & 0xFFFFFF) / (float)0x1000000;
    }

    /// <summary>
    /// Level at 0 and 1, so no creases show between cells.
    /// </summary>
    private static float Smooth(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}
