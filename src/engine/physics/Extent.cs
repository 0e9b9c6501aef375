using System.Numerics;

namespace Engine;

/// <summary>An upright box in the world, given by its lowest and its highest corner.</summary>
internal readonly record struct Extent(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Half => (Max - Min) / 2;

    /// <summary>Half its surface: what a search pays for on its way down the tree.</summary>
    public float Cost
    {
        get
        {
            var size = Max - Min;
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }
    }

    /// <summary>Its place is no number, or infinite. In a tree it would spoil every box around it.</summary>
    public bool IsNowhere => float.IsNaN(Cost);

    public static Extent Around(Vector3 a, Vector3 b) => new(Vector3.Min(a, b), Vector3.Max(a, b));

    public Extent With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Extent With(in Extent other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Extent Grown(float margin) => new(Min - new Vector3(margin), Max + new Vector3(margin));

    public bool Holds(in Extent other) =>
        Vector3.Min(Min, other.Min) == Min && Vector3.Max(Max, other.Max) == Max;

    /// <summary>The upright box around this one after a change of space.</summary>
    public Extent Transformed(in Matrix4x4 change)
    {
        var half = Half;
        var reach = Vector3.Abs(new Vector3(change.M11, change.M12, change.M13)) * half.X
            + Vector3.Abs(new Vector3(change.M21, change.M22, change.M23)) * half.Y
            + Vector3.Abs(new Vector3(change.M31, change.M32, change.M33)) * half.Z;
        var center = Vector3.Transform(Center, change);
        return new(center - reach, center + reach);
    }
}
