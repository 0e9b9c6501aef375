namespace Brask.DataTypes;

/// <summary>Whole numbers from one to another, both included.</summary>
public class Range(int min, int max) : ICloneable
{
    public Range() : this(0, 0) { }

    public int Min { get; set; } = min;
    public int Max { get; set; } = max;

    public bool Contains(int value) => value >= Min && value <= Max;

    public virtual object Clone() => new Range(Min, Max);
}

/// <summary>Numbers from one to another, both included; at first 0 to 1.</summary>
public class RangeF(float min, float max) : ICloneable
{
    public RangeF() : this(0, 1) { }

    public float Min { get; set; } = min;
    public float Max { get; set; } = max;

    public bool Contains(float value) => !(value < Min || value > Max);

    public virtual object Clone() => new RangeF(Min, Max);
}

/// <summary>A number that is kept between two others and tells how far a wish went beyond them.</summary>
public class MinMaxContainer(float min, float max, float current) : ICloneable
{
    public MinMaxContainer() : this(0, 0) { }

    public MinMaxContainer(float min, float max) : this(min, max, min) { }

    public float Min { get; set; } = min;
    public float Max { get; set; } = max;

    /// <summary>Only <see cref="SetCurrentValue(float)"/> keeps it between the bounds.</summary>
    public float Current { get; set; } = current;

    /// <returns>How far the value lies beyond the bounds: below 0 under the lowest, above 0 over the highest.</returns>
    public float SetCurrentValue(float value) => Set(value, Min, Max);

    /// <param name="factor">0 leaves the whole range, 1 only its middle.</param>
    public float SetCurrentValue(float value, float factor)
    {
        var margin = factor * (Max - Min) / 2;
        return Set(value, Min + margin, Max - margin);
    }

    public virtual object Clone() => new MinMaxContainer(Min, Max, Current);

    private float Set(float value, float low, float high)
    {
        Current = value < low ? low : value > high ? high : value;
        return value - Current;
    }
}
