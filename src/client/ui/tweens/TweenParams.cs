/*
 * Describes one step of an animation: delay, ease, duration and a value. The four structs share
 * the timing and differ in the type of Value, so that code can handle the timing through
 * ITweenParam without knowing that type. One held as ITweenParam is a boxed copy, and a change to
 * it reaches the source only when it is assigned back.
 */
using System.Numerics;
using Engine;

/// <summary>How and when a value changes; the value itself stands in the records below.</summary>
public interface ITweenParam
{
    float Delay { get; set; }
    float Duration { get; set; }
    Ease Ease { get; set; }

    /// <summary>
    /// Numbers follow the current culture, so 0.5 can come out as 0,5; the text has no fixed format
    /// to parse.
    /// </summary>
    string ValueToString();
}

[Record]
public struct TweenParam_Float : ITweenParam
{
    public float delay;
    public Ease ease;
    public float duration;
    public float Value;

    /// <summary>
    /// With readonly getters, a read through an in parameter needs no hidden copy of the struct.
    /// </summary>
    public float Delay { readonly get => delay; set => delay = value; }
    public float Duration { readonly get => duration; set => duration = value; }
    public Ease Ease { readonly get => ease; set => ease = value; }

    public readonly string ValueToString() => Value.ToString();
}

[Record]
public struct TweenParam_Vector2 : ITweenParam
{
    public float delay;
    public Ease ease;
    public float duration;
    public Vector2 Value;

    public float Delay { readonly get => delay; set => delay = value; }
    public float Duration { readonly get => duration; set => duration = value; }
    public Ease Ease { readonly get => ease; set => ease = value; }

    public readonly string ValueToString() => Value.ToString();
}

[Record]
public struct TweenParam_Vector3 : ITweenParam
{
    public float delay;
    public Ease ease;
    public float duration;
    public Vector3 Value;

    public float Delay { readonly get => delay; set => delay = value; }
    public float Duration { readonly get => duration; set => duration = value; }
    public Ease Ease { readonly get => ease; set => ease = value; }

    public readonly string ValueToString() => Value.ToString();
}

[Record]
public struct TweenParam_Color : ITweenParam
{
    public float delay;
    public Ease ease;
    public float duration;
    public Color Value;

    public float Delay { readonly get => delay; set => delay = value; }
    public float Duration { readonly get => duration; set => duration = value; }
    public Ease Ease { readonly get => ease; set => ease = value; }

    public readonly string ValueToString() => Value.ToString()!;
}
