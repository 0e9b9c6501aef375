/*
 * Eases a value from where one delegate reads it to a fixed end, writing it through another. Tween
 * drives the steps. Begin stores the start value once the delay is over, Show writes a mix of
 * start and end, and Reset writes the start value back.
 */
using System.Numerics;

namespace Engine;

/// <summary>Moves one value of a target from what it is when the tween begins to another.</summary>
internal sealed class ValueTween<TTarget, T>(
    TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T to, float seconds, Func<T, T, float, T> mix) : Tween
{
    private T from = default!;
    private bool knowsFrom;

    public override double Length { get; } = Math.Max(0, seconds);

    private protected override void Begin()
    {
        // Read only once, so a replay starts from the first value even if the target has moved
        // since.
        if (!knowsFrom)
            from = get(target);
        knowsFrom = true;
    }

    private protected override void Reset() => set(target, from);

    private protected override void Show(int pass, double seconds)
    {
        // Without a length there is nothing to divide by, and the end value shows at once.
        var part = Length > 0 ? (float)(seconds / Length) : 1f;
        // With Incremental, whole passes are added: from 0 to 10, an eased half in pass 2 gives
        // part 2.5 and the value 25.
        part = (Ease == Ease.Unset ? Ease.OutQuad : Ease).At(part);
        if (LoopKind == LoopKind.Incremental)
            part += pass;
        set(target, mix(from, to, part));
    }
}

/// <summary>Ways between two values that also go on beyond their ends.</summary>
internal static class Mix
{
    public static readonly Func<float, float, float, float> Floats = static (from, to, part) => from * (1 - part) + to * part;
    public static readonly Func<Vector2, Vector2, float, Vector2> Vectors2 = static (from, to, part) => from * (1 - part) + to * part;
    public static readonly Func<Vector3, Vector3, float, Vector3> Vectors3 = static (from, to, part) => from * (1 - part) + to * part;
    public static readonly Func<Vector4, Vector4, float, Vector4> Vectors4 = static (from, to, part) => from * (1 - part) + to * part;
    public static readonly Func<Color, Color, float, Color> Colors = Color.Mix;
    public static readonly Func<Quaternion, Quaternion, float, Quaternion> Rotations = Quaternion.Slerp;
}
