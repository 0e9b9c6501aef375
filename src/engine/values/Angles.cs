using System.Numerics;

namespace Engine;

/// <summary>Rotations as degrees about x, y and z, turned in the order z, x, y.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180f;
    public const float ToDegrees = 180f / MathF.PI;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    /// <summary>Each angle from 0 up to 360.</summary>
    public static Vector3 Of(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1f, 1f));
        float yaw, roll;
        if (MathF.Abs(forward.Y) > 0.99999f)
        {
            // Straight up or down: yaw and roll turn about the same line, so all of it counts as yaw.
            var right = Vector3.Transform(Vector3.UnitX, rotation);
            yaw = MathF.Atan2(-right.Z, right.X);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(forward.X, forward.Z);
            var right = Vector3.Transform(Vector3.UnitX, rotation);
            var up = Vector3.Transform(Vector3.UnitY, rotation);
            roll = MathF.Atan2(right.Y, up.Y);
        }
        return new(Positive(pitch), Positive(yaw), Positive(roll));
    }

    /// <summary>The rotation that points +z along a direction with +y as far up as it goes.</summary>
    public static Quaternion Looking(Vector3 direction)
    {
        direction = Vector3.Normalize(direction);
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), -MathF.Asin(Math.Clamp(direction.Y, -1f, 1f)), 0);
    }

    private static float Positive(float radians)
    {
        var degrees = radians * ToDegrees;
        if (degrees < 0)
            degrees += 360f;
        return degrees is >= 360f or < 0.00001f ? 0f : degrees;
    }
}
