using System.Numerics;

namespace Server;

internal static class Positions
{
    /// <summary>No map is nearly as large; within this, squared distances stay finite.</summary>
    private const float Farthest = 1e6f;

    extension(Pos3D position)
    {
        /// <summary>False for NaN, for infinity and for what is as good as infinite.</summary>
        public bool IsValid => MathF.Abs(position.fX) < Farthest && MathF.Abs(position.fY) < Farthest && MathF.Abs(position.fZ) < Farthest;

        /// <summary>Along the ground.</summary>
        public float DistanceTo(Pos3D other) => float.Hypot(position.fX - other.fX, position.fZ - other.fZ);
    }

    public static Pos3D ToPos3D(this Vector3 position) => new(position.X, position.Y, position.Z);
}
