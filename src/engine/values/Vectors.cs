using System.Numerics;

namespace Engine;

/// <summary>Directions in the world, safe for vectors without a length.</summary>
public static class Vectors
{
    /// <summary>Of length 1; zero stays zero.</summary>
    public static Vector3 Normalized(this Vector3 vector) => vector.Length() is > 1e-5f and var length ? vector / length : Vector3.Zero;

    /// <summary>Its direction on the map: without the height, of length 1 or zero.</summary>
    public static Vector3 Heading(this Vector3 vector) => (vector with { Y = 0 }).Normalized();

    /// <summary>From 0 to 180 degrees; 0 when one of them is zero.</summary>
    public static float AngleTo(this Vector3 from, Vector3 to) => MathF.Atan2(Vector3.Cross(from, to).Length(), Vector3.Dot(from, to)) * Angles.ToDegrees;

    /// <summary>The turn about the vertical that leads from one heading to another: from −180 to 180 degrees, positive to the right.</summary>
    public static float YawTo(this Vector3 from, Vector3 to) =>
        MathF.Atan2(from.Z * to.X - from.X * to.Z, from.X * to.X + from.Z * to.Z) * Angles.ToDegrees;

    /// <param name="axis">Of length 1.</param>
    public static Vector3 Turned(this Vector3 vector, Vector3 axis, float degrees) =>
        Vector3.Transform(vector, Quaternion.CreateFromAxisAngle(axis, degrees * Angles.ToRadians));
}
