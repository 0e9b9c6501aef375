using System.Numerics;

namespace Server;

internal static class Positions
{
    /// <summary>No map is nearly as large; within this, squared distances stay finite.</summary>
    private const float Farthest = 1e6f;

    private const float LongestLeap = 20;

    extension(Pos3D position)
    {
        /// <summary>False for NaN, for infinity and for what is as good as infinite.</summary>
        public bool IsValid => MathF.Abs(position.fX) < Farthest && MathF.Abs(position.fY) < Farthest && MathF.Abs(position.fZ) < Farthest;

        /// <summary>No blow throws anybody farther, and no leap goes farther.</summary>
        public bool IsOneLeapFrom(Pos3D other) => position.IsValid && position.DistanceTo(other) <= LongestLeap;

        /// <summary>Along the ground.</summary>
        public float DistanceTo(Pos3D other) => float.Hypot(position.fX - other.fX, position.fZ - other.fZ);

        /// <summary>So far along the straight way to the goal, and no farther than to it.</summary>
        public Pos3D Towards(Pos3D goal, float distance) => distance >= position.DistanceTo(goal)
            ? goal
            : Vector3.Lerp(position.ToVector3(), goal.ToVector3(), distance / position.DistanceTo(goal)).ToPos3D();
    }
}
