/*
 * Moves a position out of a crowd. Deploy gathers the neighbours and keeps the position if the
 * nearest is far enough away. Otherwise it tries rings around the position, from the inside out.
 * For each ring, GetFreePositionByLayer turns the actors near it into directions,
 * CalculateFreeRange finds the gaps between them, and SelectPositionFromFreeRange looks for
 * walkable ground in those gaps. Distances are horizontal; height only filters who counts as a
 * neighbour.
 */
using System.Numerics;
using Engine;

/// <summary>Finds a free spot near a crowded one: it looks for a wide enough gap between the actors, on ever larger rings.</summary>
public static class DeployHelper
{
    /// <param name="Value">Its squared distance or its direction, by the step.</param>
    public readonly record struct ObstacleInfo(LivingObject Object, float Value);

    /// <summary>Directions in degrees, clockwise from north. From a direction to itself is the full circle.</summary>
    public readonly record struct FreeRange(float From, float To)
    {
        /// <summary>
        /// A range may cross north: from 350 to 10 is 10 + 360 - 350 = 20 degrees. Equal ends give
        /// 360.
        /// </summary>
        public float Size => From < To ? To - From : To + 360 - From;
        public float Center => Wrap(From + Size / 2);
    }

    /// <summary>In collider radii.</summary>
    private const float SEARCH_RANGE = 20, SPREAD_SCALE = 2;
    /// <summary>
    /// Narrows the ring at both edges, so that an actor who would only just touch it does not
    /// count.
    /// </summary>
    private const float ERROR_GAP = 0.01f;
    /// <summary>
    /// Exclusive: layers 1 to 4 are tried. The outermost ring lies at 16 collider radii and reaches
    /// 4 further, which is just the 20 of SEARCH_RANGE, so raising one calls for raising the other.
    /// </summary>
    private const int MAX_LAYER = 5;

    /// <summary>
    /// True picks a random direction within a gap, false its middle.
    /// </summary>
    public static bool SELECT_RANDOM_POSITION_IN_RANGE { get; set; } = true;

    /// <summary>False, and the position unchanged, when there is no free one.</summary>
    public static bool Deploy(ref Vector3 refPositionToDeploy, BController inControllerToBeDeployed)
    {
        var actor = inControllerToBeDeployed.m_Owner;
        if (!actor.Exists())
            return false;

        var (radius, height) = (inControllerToBeDeployed.m_originalColliderRadius, inControllerToBeDeployed.m_origianlColliderHeight);
        // Neighbours are gathered around the actor, but the rings are centred on
        // refPositionToDeploy, so the search relies on the two being close together.
        var candidates = GetCandiateInRange(actor, SEARCH_RANGE * radius, height);
        // The list is sorted by distance, so if the first does not collide, none does. With a
        // collider radius of 0.5 the diameter passed is 1, and actors closer than 2 collide.
        if (candidates.Count == 0 || !IsColliding(actor, candidates[0].Object, SPREAD_SCALE * radius))
            return true;

        for (var layer = 1; layer < MAX_LAYER; layer++)
        {
            if (GetFreePositionByLayer(out var free, candidates, refPositionToDeploy, SPREAD_SCALE * radius, height, layer))
            {
                refPositionToDeploy = free;
                return true;
            }
        }
        return false;
    }

    /// <summary>The other actors around one, the nearest first.</summary>
    public static List<ObstacleInfo> GetCandiateInRange(LivingObject inThis, float inRange2D, float inHeightFilter) =>
    [
        .. from other in ActorManager.instance.Actors
           where other.Exists() && other != inThis && MathF.Abs(other.Owner.Position.Y - inThis.Owner.Position.Y) <= inHeightFilter
           let distance = Offset(other, inThis.Owner.Position).LengthSquared()
           where distance <= inRange2D * inRange2D
           orderby distance
           select new ObstacleInfo(other, distance),
    ];

    /// <summary>Those on a ring, each with its direction from the centre, in that order.</summary>
    public static List<ObstacleInfo> GetCandiateInRange(List<ObstacleInfo> inCandidateList, Vector3 inCenter, float inRangeInner, float inRangeOuter) =>
    [
        .. from candidate in inCandidateList
           let offset = Offset(candidate.Object, inCenter)
           where offset.Length() > inRangeInner && offset.Length() < inRangeOuter
           let direction = (float.RadiansToDegrees(MathF.Atan2(offset.X, offset.Y)) + 360) % 360
           orderby direction
           select candidate with { Value = direction },
    ];

    public static bool IsColliding(LivingObject inThis, LivingObject inThat, float diameter) => Offset(inThis, inThat.Owner.Position).Length() < 2 * diameter;

    public static bool GetFreePositionByLayer(
        out Vector3 resultPosition, List<ObstacleInfo> inCandidateList, Vector3 inCenter, float diameter, float inCollideHeight, int inLayer)
    {
        var radius = inLayer * 2 * diameter;
        // The angle of an arc four diameters long, which leaves two diameters on either side of
        // the new spot, the distance that IsColliding asks for. It comes to 360 / (pi * layer):
        // about 115 degrees on layer 1 and 29 on layer 4.
        var gap = 2 * (diameter / radius / MathF.PI * 360);
        var onRing = GetCandiateInRange(inCandidateList, inCenter, radius - 2 * diameter + ERROR_GAP, radius + 2 * diameter - ERROR_GAP);
        // The widest gap is tried first.
        var ranges = CalculateFreeRange(onRing, gap).OrderByDescending(static range => range.Size);
        return SelectPositionFromFreeRange(out resultPosition, ranges, inCenter, radius, gap, inCollideHeight);
    }

    /// <param name="inCandidateList">By direction.</param>
    public static List<FreeRange> CalculateFreeRange(List<ObstacleInfo> inCandidateList, float inAcceptableAngularSize)
    {
        // Equal directions must be merged, because a range from a direction to itself counts as
        // the full circle. An empty ring gets the single direction 0 and so becomes one range of
        // 360 degrees.
        var directions = inCandidateList.Select(static candidate => candidate.Value).Distinct().DefaultIfEmpty(0).ToList();
        // Pairs each direction with the one before it, and the first with the last. Directions 10,
        // 100 and 200 give 200 to 10, 10 to 100 and 100 to 200, with sizes 170, 90 and 100; on
        // layer 1 only the first is wide enough.
        return [.. directions.Prepend(directions[^1]).Zip(directions, static (from, to) => new FreeRange(from, to)).Where(range => range.Size >= inAcceptableAngularSize)];
    }

    /// <summary>Tries a point in each range. Where that is not walkable, the two pieces beside it are tried later.</summary>
    public static bool SelectPositionFromFreeRange(
        out Vector3 outResultPosition, IEnumerable<FreeRange> inFreeRangeList, Vector3 inCenter, float inRadius, float inAcceptableAngularSize, float inHeightFilter)
    {
        // Pieces join the end of the queue, so all the original ranges are tried before them. The
        // loop ends because each piece is narrower than its range and narrow ones are dropped.
        var untried = new Queue<FreeRange>(inFreeRangeList);
        while (untried.TryDequeue(out var range))
        {
            var direction = SelectRotation(range, inAcceptableAngularSize);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(direction));
            // Sine goes to X and cosine to Z, since 0 degrees is north (+Z) and 90 is +X. This
            // must match the Atan2 that gives the actors their directions.
            outResultPosition = inCenter + new Vector3(sin, 0, cos) * inRadius;
            if (IsValidTerrain(ref outResultPosition, inHeightFilter))
                return true;

            foreach (var piece in (ReadOnlySpan<FreeRange>)[range with { To = direction }, range with { From = direction }])
            {
                if (piece.Size > inAcceptableAngularSize)
                    untried.Enqueue(piece);
            }
        }
        outResultPosition = inCenter;
        return false;
    }

    /// <summary>
    /// The random pick keeps half the needed angle free at both ends, so the range must be at least
    /// that wide. From 350 to 150 with a gap of 114.6, it falls between 47.3 and 92.7.
    /// </summary>
    public static float SelectRotation(FreeRange inFreeRange, float inAcceptableAngularSize) => SELECT_RANDOM_POSITION_IN_RANGE
        ? Wrap(inFreeRange.From + inAcceptableAngularSize / 2 + Chance.Source.NextSingle() * (inFreeRange.Size - inAcceptableAngularSize))
        : inFreeRange.Center;

    /// <summary>
    /// On success the position is replaced by the walkable point that was found; on failure it is
    /// left alone.
    /// </summary>
    public static bool IsValidTerrain(ref Vector3 inPosition, float inHeightFilter)
    {
        if (!UtilCode.Object3D.SamplePosition(inPosition, out var walkable, inHeightFilter))
            return false;

        inPosition = walkable;
        return true;
    }

    /// <summary>
    /// One subtraction is enough, as the sums passed in stay below 720. Exactly 360 is kept.
    /// </summary>
    private static float Wrap(float degrees) => degrees > 360 ? degrees - 360 : degrees;

    /// <summary>
    /// The Y of the result is the world's Z; height is left out.
    /// </summary>
    private static Vector2 Offset(LivingObject actor, Vector3 from) => new(actor.Owner.Position.X - from.X, actor.Owner.Position.Z - from.Z);
}
