using System.Numerics;

namespace Engine;

/// <summary>The height of the ground between the points of a one-metre grid, each found by a ray and kept for a while.</summary>
internal sealed class GroundHeights
{
    private const string GroundLayer = "Map";
    private const int Side = 64;

    /// <summary>Ground counts up to so far above and below the point that asks.</summary>
    private const float Reach = 4;
    private const int KeptFrames = 120;

    private readonly Sample[] samples = new Sample[Side * Side];

    /// <summary>The point's own height where there is no ground near it.</summary>
    public float At(Vector3 point)
    {
        var (x, z) = ((int)MathF.Floor(point.X), (int)MathF.Floor(point.Z));
        var (right, ahead) = (point.X - x, point.Z - z);
        var near = float.Lerp(AtGrid(x, point.Y, z), AtGrid(x + 1, point.Y, z), right);
        var far = float.Lerp(AtGrid(x, point.Y, z + 1), AtGrid(x + 1, point.Y, z + 1), right);
        return float.Lerp(near, far, ahead);
    }

    private float AtGrid(int x, float y, int z)
    {
        ref var sample = ref samples[(x & Side - 1) * Side + (z & Side - 1)];
        if (sample.X != x || sample.Z != z || Clock.Frame >= sample.Until || MathF.Abs(sample.From - y) > Reach / 2)
            sample = new(x, z, y, Cast(new(x, y + Reach, z)), Clock.Frame + KeptFrames);
        return sample.Height ?? y;
    }

    private static float? Cast(Vector3 from) =>
        Layers.IndexOf(GroundLayer) is >= 0 and var layer && Physics.CastRay(from, -Vector3.UnitY, Reach * 2, 1 << layer, out CastHit ground)
            ? ground.Point.Y
            : null;

    private readonly record struct Sample(int X, int Z, float From, float? Height, int Until);
}
