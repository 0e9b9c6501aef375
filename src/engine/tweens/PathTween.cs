/*
 * Moves the object by distance travelled rather than by point, so that unequal gaps between points
 * don't change its speed. Begin has Build lay out the way and its running lengths, which Reset and
 * Show need; Show eases the time into a distance, and At finds the position there.
 */
using System.Numerics;

namespace Engine;

/// <summary>Leads an object through points: straight from one to the next, or on a smooth curve through all of them.</summary>
internal sealed class PathTween(SceneObject item, Vector3[] points, float seconds, bool isCurved) : Tween
{
    private const int StepsPerPoint = 10;

    /// <summary>The way as short straight pieces, and how far it is to each of their ends.</summary>
    private Vector3[] way = [];
    private float[] lengths = [];

    public override double Length { get; } = Math.Max(0, seconds);

    private protected override void Begin()
    {
        // Built once, from where the object is then; beginning again keeps that start.
        if (way.Length == 0)
            Build([item.LocalPosition, .. points]);
    }

    private protected override void Reset() => item.LocalPosition = way[0];

    private protected override void Show(int pass, double seconds)
    {
        // A tween without length stands at its end at once.
        var part = Length > 0 ? (float)(seconds / Length) : 1f;
        var done = (Ease == Ease.Unset ? Ease.OutQuad : Ease).At(part) * lengths[^1];
        var position = At(done);
        // Each pass starts where the last one ended.
        if (LoopKind == LoopKind.Incremental)
            position += (way[^1] - way[0]) * pass;
        item.LocalPosition = position;
    }

    private Vector3 At(float done)
    {
        // With lengths 0, 3, 5 and 4 done, the search gives ~2: halfway between way[1] and way[2].
        var next = Array.BinarySearch(lengths, done);
        if (next >= 0)
            return way[next];

        // Some eases swing below 0 or beyond the end. The clamp picks the first or last piece, and
        // Lerp carries on along its line.
        next = Math.Clamp(~next, 1, way.Length - 1);
        var piece = lengths[next] - lengths[next - 1];
        return piece == 0 ? way[next] : Vector3.Lerp(way[next - 1], way[next], (done - lengths[next - 1]) / piece);
    }

    private void Build(Vector3[] corners)
    {
        var steps = isCurved ? StepsPerPoint : 1;
        way = new Vector3[(corners.Length - 1) * steps + 1];
        lengths = new float[way.Length];
        way[0] = corners[0];
        for (var i = 1; i < way.Length; i++)
        {
            // With i - 1, a step that lands on a corner closes the stretch before it (t = 1), so
            // corner + 1 exists.
            var corner = (i - 1) / steps;
            way[i] = isCurved ? Curve(corners, corner, (i - corner * steps) / (float)steps) : corners[i];
            lengths[i] = lengths[i - 1] + Vector3.Distance(way[i - 1], way[i]);
        }
    }

    /// <summary>The uniform Catmull-Rom curve between a corner and the next one.</summary>
    private static Vector3 Curve(Vector3[] corners, int corner, float t)
    {
        var (from, to) = (corners[corner], corners[corner + 1]);
        // The ends have no neighbour, so the next corner is mirrored across them.
        var before = corner > 0 ? corners[corner - 1] : from * 2 - to;
        var after = corner + 2 < corners.Length ? corners[corner + 2] : to * 2 - from;
        var bend = 2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before);
        return from + t / 2 * (to - before + t * bend);
    }
}
