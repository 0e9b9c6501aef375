using System.Numerics;

public static class CurveUtil
{
    /// <summary>From <paramref name="p0"/> to <paramref name="p2"/>, drawn towards <paramref name="p1"/>.</summary>
    public static Vector3 Bezier(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        Pow2(1 - t) * p0 + 2 * t * (1 - t) * p1 + Pow2(t) * p2;

    /// <summary>From <paramref name="p1"/> to <paramref name="p2"/>; the outer points give the directions at the ends.</summary>
    public static Vector3 CatmullRom(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) =>
        0.5f * ((2 * Pow2(t) - Pow3(t) - t) * p0 + (3 * Pow3(t) - 5 * Pow2(t) + 2) * p1
            + (4 * Pow2(t) - 3 * Pow3(t) + t) * p2 + (Pow3(t) - Pow2(t)) * p3);

    public static float CatmullRom(float t, float p0, float p1, float p2, float p3) =>
        0.5f * ((2 * Pow2(t) - Pow3(t) - t) * p0 + (3 * Pow3(t) - 5 * Pow2(t) + 2) * p1
            + (4 * Pow2(t) - 3 * Pow3(t) + t) * p2 + (Pow3(t) - Pow2(t)) * p3);

    public static float Pow2(float t) => t * t;

    public static float Pow3(float t) => t * t * t;
}
