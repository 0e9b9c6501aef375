/*
 * Holds landing points in a list that is filled in place.
 */
using System.Numerics;

public partial class AirRoutePoolingInfo
{
    public List<Vector3> SegmentsLanding { get; } = [];
}
