/*
 * Blends between two values by a ratio, and finds the ratio back from a value. Lerp, InverseLerp,
 * SmoothStep and the colour and vector forms stop at the ends, while the Unclamped ones run on
 * past them. SuperLerp joins both directions: it holds the value within the second range, turns it
 * into a ratio there and applies that to the first.
 */
using System.Numerics;
using Engine;

public static partial class UtilCode
{
    public static float Lerp(float from, float to, float value) => value switch
    {
        < 0 => from,
        > 1 => to,
        _ => (to - from) * value + from,
    };

    /// <summary>
    /// Weighs both ends instead of adding a difference to one, so 1 gives exactly the target; 1.5
    /// between 10 and 20 gives 25.
    /// </summary>
    public static float LerpUnclamped(float from, float to, float value) => to * value + (1 - value) * from;

    /// <summary>How far <paramref name="value"/> is on the way, 0 to 1; the way may lead downwards.</summary>
    public static float InverseLerp(float from, float to, float value)
    {
        // Which side lies before the start depends on the direction: from 10 to 4, a value of 12
        // gives 0, 3 gives 1 and 7 gives 0.5.
        if (from < to ? value < from : value > from)
            return 0;
        if (from < to ? value > to : value < to)
            return 1;
        return InverseLerpUnclamped(from, to, value);
    }

    /// <summary>
    /// The ends must differ, since their distance is the divisor; GetRatioBetween covers equal
    /// ones.
    /// </summary>
    public static float InverseLerpUnclamped(float from, float to, float value) => (value - from) / (to - from);

    /// <summary><see cref="InverseLerpUnclamped"/>, but 0 where there is no way to go.</summary>
    public static float GetRatioBetween(float from, float to, float val) => to - from == 0 ? 0 : (val - from) / (to - from);

    public static float SmoothStep(float from, float to, float value) => value switch
    {
        < 0 => from,
        > 1 => to,
        _ => SmoothStepUnclamped(from, to, value),
    };

    /// <summary>
    /// Leaves and arrives slowly: 0.25 becomes a weight of 0.15625. Past 1 the curve turns back,
    /// 1.5 weighing 0 again, which is why SmoothStep stops at the ends first.
    /// </summary>
    public static float SmoothStepUnclamped(float from, float to, float value)
    {
        var t = value * value * (3 - 2 * value);
        return t * to + (1 - t) * from;
    }

    /// <summary>Maps the range <paramref name="from2"/> to <paramref name="to2"/> onto <paramref name="from"/> to <paramref name="to"/>.</summary>
    public static float SuperLerp(float from, float to, float from2, float to2, float value) =>
        SuperLerpUnclamped(from, to, from2, to2, MathF.Max(MathF.Min(from2, to2), MathF.Min(value, MathF.Max(from2, to2))));

    /// <summary>
    /// With 0 to 100 and 10 to 20, a value of 15 gives 50, and 25 gives 150.
    /// </summary>
    public static float SuperLerpUnclamped(float from, float to, float from2, float to2, float value) =>
        (to - from) * ((value - from2) / (to2 - from2)) + from;

    /// <summary>Arrives slowly.</summary>
    public static float Interpolation_Sin90(float aBegin, float aEnd, float aRatio) =>
        (aEnd - aBegin) * (float)Math.Sin(aRatio * (Math.PI / 2)) + aBegin;

    /// <summary>There by the middle, and back again.</summary>
    public static float Interpolation_Sin180(float aBegin, float aEnd, float aRatio) =>
        (aEnd - aBegin) * (float)Math.Sin(aRatio * Math.PI) + aBegin;

    public static Color ColorLerp(Color c1, Color c2, float value) => value switch
    {
        > 1 => c2,
        < 0 => c1,
        _ => Color.Mix(c1, c2, value),
    };

    public static Vector2 Vector2Lerp(Vector2 v1, Vector2 v2, float value) => value switch
    {
        > 1 => v2,
        < 0 => v1,
        _ => v1 + (v2 - v1) * value,
    };

    public static Vector3 Vector3Lerp(Vector3 v1, Vector3 v2, float value) => value switch
    {
        > 1 => v2,
        < 0 => v1,
        _ => v1 + (v2 - v1) * value,
    };

    public static Vector4 Vector4Lerp(Vector4 v1, Vector4 v2, float value) => value switch
    {
        > 1 => v2,
        < 0 => v1,
        _ => v1 + (v2 - v1) * value,
    };
}
