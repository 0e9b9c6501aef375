using System.Numerics;
using Engine;

public static partial class UtilCode
{
    public static partial class Object3D
    {
        /// <summary>The index of the nearest object, −1 without one. Missing ones in the list do not count.</summary>
        public static int FindNearestObjectInList<T>(Vector3 position, IReadOnlyList<T?> list, out T? nearestObj) where T : Component
        {
            var (nearest, least) = (-1, float.PositiveInfinity);
            for (var i = 0; i < list.Count; i++)
            {
                var item = list[i];
                if (!item.Exists())
                    continue;

                var distance = Vector3.DistanceSquared(position, item.Owner.Position);
                if (nearest < 0 || distance < least)
                    (nearest, least) = (i, distance);
            }
            nearestObj = nearest < 0 ? null : list[nearest];
            return nearest;
        }

        /// <summary>
        /// As <see cref="FindNearestObjectInList"/>, on the plane, for one who looks forward: what lies behind him counts as
        /// farther, by a weight above 0.
        /// </summary>
        public static int FindNearestObjectInListByDirWeight<T>(
            Vector3 position, Vector3 forward, float dirWeight, IReadOnlyList<T> list, out T? nearestObj) where T : Component
        {
            var (nearest, least) = (-1, float.PositiveInfinity);
            for (var i = 0; i < list.Count; i++)
            {
                var back = (position - list[i].Owner.Position) with { Y = 0 };
                var facing = back == Vector3.Zero ? 0 : Vector3.Dot(forward, Vector3.Normalize(back));
                var score = back.LengthSquared() * (facing * dirWeight + dirWeight + 2) / 2;
                if (nearest < 0 || score < least)
                    (nearest, least) = (i, score);
            }
            nearestObj = nearest < 0 ? null : list[nearest];
            return nearest;
        }
    }
}
