using System.Numerics;
using Engine;

public static partial class UtilCode
{
    /// <summary>Ways over the ground. What is asked for next takes the place of a path that was handed out.</summary>
    public static partial class Object3D
    {
        private const int AllAreas = -1;

        /// <summary>How far from the ground a point may be to count as on it.</summary>
        private const float GroundReach = 10;

        /// <summary>Length of a way that there is not.</summary>
        private const float Unreachable = 9999;

        private const float SharpestTurnOfDash = 10;

        private static readonly NavigationPath path = new();

        /// <summary>The nearest point of the ground.</summary>
        public static bool SamplePosition(Vector3 position, out Vector3 samplePosition, float maxDistance) =>
            Navigation.FindNearest(position, maxDistance, AllAreas, out samplePosition);

        /// <summary>Whether the way is one straight line.</summary>
        public static bool IsDirectPath(Vector3 startPos, Vector3 targetPos, out NavigationPath resultPath)
        {
            resultPath = path;
            Navigation.FindPath(startPos, targetPos, AllAreas, path);
            return path.Count == 2;
        }

        /// <summary>Whether a dash in a direction gets by without a sharp turn. One that leaves the ground does.</summary>
        public static bool CheckDashAvailable(Vector3 startPos, Vector3 dir, float maxDist)
        {
            Navigation.FindPath(startPos, startPos + dir * maxDist, AllAreas, path);
            for (var i = 2; i < path.Count; i++)
            {
                var before = PhysicsUtility.GetDirection(path[i - 2], path[i - 1], ignoreHeight: true);
                var after = PhysicsUtility.GetDirection(path[i - 1], path[i], ignoreHeight: true);
                if (MathF.Acos(Math.Clamp(Vector3.Dot(before, after), -1, 1)) * Angles.ToDegrees > SharpestTurnOfDash)
                    return false;
            }
            return true;
        }

        /// <summary>How far it is on foot: −1 without a way, 9999 when the target cannot be reached.</summary>
        /// <param name="useWayPointSystem">Asks the way points for what cannot be reached on the ground alone.</param>
        public static float CalculatePathDistance(Vector3 startPos, Vector3 targetPos, bool useWayPointSystem)
        {
            (startPos, targetPos) = (OnGround(startPos), OnGround(targetPos));
            Navigation.FindPath(startPos, targetPos, AllAreas, path);
            return CalculatePathDistance(path, startPos, targetPos, useWayPointSystem);
        }

        /// <inheritdoc cref="CalculatePathDistance(Vector3, Vector3, bool)"/>
        public static float CalculatePathDistance(NavigationAgent agent, Vector3 targetPos, bool useWayPointSystem)
        {
            if (!agent.Enabled)
                return CalculatePathDistance(agent.Owner.Position, targetPos, useWayPointSystem);

            targetPos = OnGround(targetPos);
            agent.FindPath(targetPos, path);
            return CalculatePathDistance(path, agent.Position, targetPos, useWayPointSystem);
        }

        /// <summary>As the others, for a path that was found already.</summary>
        public static float CalculatePathDistance(NavigationPath path, Vector3 startPos, Vector3 targetPos, bool useWayPointSystem) =>
            path.Status switch
            {
                PathStatus.Invalid => -1,
                PathStatus.Complete => path.Length,
                _ when useWayPointSystem && WayPointManager.instance.CalculatePathCost(startPos, targetPos) is not 0 and var cost => cost,
                _ => Unreachable,
            };

        private static Vector3 OnGround(Vector3 point) => SamplePosition(point, out var ground, GroundReach) ? ground : point;
    }
}
