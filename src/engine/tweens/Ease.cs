namespace Engine;

/// <summary>How a value runs from its start to its end. The numbers stand in tables, the names in settings.</summary>
public enum Ease
{
    /// <summary>Whoever animates decides: <see cref="OutQuad"/> for values, <see cref="Linear"/> for sequences.</summary>
    Unset,
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,

    /// <summary>To and fro a few times; the others of its kind grow out of the start, into the end, or both.</summary>
    Flash, InFlash, OutFlash, InOutFlash,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;
    private const int Flashes = 5;

    /// <summary>Where a value is after a part of its way, both from 0 to 1; some kinds swing beyond their ends.</summary>
    public static float At(this Ease ease, float part)
    {
        if (part <= 0)
            return 0;
        if (part >= 1)
            return 1;
        if (ease is >= Ease.Flash and <= Ease.InOutFlash)
            return Flash(ease, part);
        if (ease is < Ease.InSine or > Ease.InOutBounce)
            return part;

        // From here on the kinds stand in groups of three: in, out, in and out.
        var group = (ease - Ease.InSine) / 3;
        return ((ease - Ease.InSine) % 3) switch
        {
            0 => In(group, part),
            1 => 1 - In(group, 1 - part),
            _ => part < 0.5f ? In(group, part * 2, isHalf: true) / 2 : 1 - In(group, 2 - part * 2, isHalf: true) / 2,
        };
    }

    private static float In(int group, float t, bool isHalf = false) => group switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => Elastic(t, isHalf ? 0.45f : 0.3f),
        8 => Back(t, isHalf ? Overshoot * 1.525f : Overshoot),
        _ => 1 - Bounce(1 - t),
    };

    private static float Elastic(float t, float period) =>
        t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - period / 4) * MathF.Tau / period);

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    private static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };

    private static float Flash(Ease ease, float part)
    {
        var flash = (int)(part * Flashes);
        var wave = part * Flashes - flash;
        if (flash % 2 == 1)
            wave = 1 - wave;

        var grown = ease is Ease.InFlash ? part : ease is Ease.InOutFlash ? Math.Min(1, part * 2) : 1;
        var left = ease is Ease.OutFlash ? 1 - part : ease is Ease.InOutFlash ? Math.Min(1, 2 - part * 2) : 1;
        return 1 - (1 - wave * grown) * left;
    }
}
