/*
 * Holds three floats with the vector arithmetic on them. Operators and static functions take
 * copies and return new values, so the operands stay as they were. Y is the height, which Dist2D
 * leaves out and Dist3D counts. Text is read and written with a decimal point whatever the
 * system's culture, but ParseVector can't read what ToString writes.
 */
using System.Globalization;

/// <summary>A position or direction as messages carry it.</summary>
public partial struct Pos3D : ISerializer<Pos3D>, IEquatable<Pos3D>
{
    public float fX;
    public float fY;
    public float fZ;

    public Pos3D(float inX, float inY, float inZ) => (fX, fY, fZ) = (inX, inY, inZ);

    public Pos3D(Pos3D inSource) => this = inSource;

    public static Pos3D Zero => default;

    /// <summary>Forward is the negative z axis here.</summary>
    public static Pos3D Forward => new(0, 0, -1);

    /// <summary>
    /// The order matters: x cross y, (1, 0, 0) and (0, 1, 0), gives (0, 0, 1), and swapping them
    /// flips the sign.
    /// </summary>
    public static Pos3D Cross(Pos3D u, Pos3D v) =>
        new(u.fY * v.fZ - u.fZ * v.fY, u.fZ * v.fX - u.fX * v.fZ, u.fX * v.fY - u.fY * v.fX);

    public static float Dot(Pos3D u, Pos3D v) => u.fX * v.fX + u.fY * v.fY + u.fZ * v.fZ;

    /// <summary>
    /// (3, 0, 4) has a Dot of 25, so it is scaled by 0.2 to (0.6, 0, 0.8). A zero vector yields NaN
    /// parts, as 0 is multiplied by infinity.
    /// </summary>
    public static Pos3D Normalize(Pos3D a) => Scale(a, (float)(1 / Math.Sqrt(Dot(a, a))));

    public static Pos3D Scale(Pos3D a, float scale) => new(a.fX * scale, a.fY * scale, a.fZ * scale);

    public static float Magnitude(Pos3D a) => MathF.Sqrt(Dot(a, a));

    /// <summary>The distance on the ground, whatever the heights.</summary>
    public static float Dist2D(Pos3D curr, Pos3D target)
    {
        var way = target - curr;
        return (float)Math.Sqrt(way.fX * way.fX + way.fZ * way.fZ);
    }

    public static float Dist3D(Pos3D curr, Pos3D target)
    {
        var way = target - curr;
        return (float)Math.Sqrt(Dot(way, way));
    }

    /// <summary>Reads "x:y:z" as the tables write it.</summary>
    public static Pos3D ParseVector(string s)
    {
        // "1.5:0:-2" gives (1.5, 0, -2). Fewer than three parts throw; parts after the third are
        // ignored.
        var parts = s.Split(':');
        return new Pos3D(Number(parts[0]), Number(parts[1]), Number(parts[2]));

        static float Number(string part) => float.Parse(part, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Compares exactly, with no tolerance, so results of different calculations may differ by
    /// rounding.
    /// </summary>
    public static bool operator ==(Pos3D a, Pos3D b) => a.fX == b.fX && a.fY == b.fY && a.fZ == b.fZ;

    public static bool operator !=(Pos3D a, Pos3D b) => !(a == b);

    public static Pos3D operator *(float d, Pos3D a) => Scale(a, d);

    public static Pos3D operator +(Pos3D a, Pos3D b) => new(a.fX + b.fX, a.fY + b.fY, a.fZ + b.fZ);

    public static Pos3D operator +(Pos3D a, float d) => new(a.fX + d, a.fY + d, a.fZ + d);

    public static Pos3D operator -(Pos3D a, Pos3D b) => new(a.fX - b.fX, a.fY - b.fY, a.fZ - b.fZ);

    public readonly bool Equals(Pos3D other) => this == other;

    public override readonly bool Equals(object? obj) => obj is Pos3D other && this == other;

    public override readonly int GetHashCode() => HashCode.Combine(fX, fY, fZ);

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"X : {fX:f1}, Y : {fY:f1}, Z : {fZ:f1}");
}
