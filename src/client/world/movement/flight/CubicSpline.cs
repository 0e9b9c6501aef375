using System.Numerics;

/// <summary>A natural cubic spline through points in space.</summary>
public static class CubicSpline
{
    /// <summary>So many points of the curve, evenly spaced along the straight legs between the given ones.</summary>
    public static Vector3[] FitGeometric(List<Vector3> source, int resolution)
    {
        // A leg without length has no direction.
        var points = source.Where((point, i) => i == 0 || point != source[i - 1]).ToArray();
        if (points.Length < 2 || resolution < 2)
            return [];

        var legs = points.Zip(points.Skip(1), Vector3.Distance).ToArray();
        var bends = SecondDerivatives(points, legs);
        var curve = new Vector3[resolution];
        var (step, leg, along) = (legs.Sum() / (resolution - 1), 0, 0f);
        for (var i = 0; i < resolution; i++, along += step)
        {
            while (along > legs[leg] && leg < legs.Length - 1)
                along -= legs[leg++];

            var (after, before) = (along / legs[leg], 1 - along / legs[leg]);
            var bulge = (before * before * before - before) * bends[leg] + (after * after * after - after) * bends[leg + 1];
            curve[i] = Vector3.Lerp(points[leg], points[leg + 1], after) + bulge * (legs[leg] * legs[leg] / 6);
        }
        return curve;
    }

    /// <summary>Solves the tridiagonal system; both ends are straight.</summary>
    private static Vector3[] SecondDerivatives(Vector3[] points, float[] legs)
    {
        var (result, upper) = (new Vector3[points.Length], new float[points.Length]);
        for (var i = 1; i < legs.Length; i++)
        {
            var turn = (points[i + 1] - points[i]) / legs[i] - (points[i] - points[i - 1]) / legs[i - 1];
            var pivot = 2 * (legs[i - 1] + legs[i]) - legs[i - 1] * upper[i - 1];
            (upper[i], result[i]) = (legs[i] / pivot, (6 * turn - legs[i - 1] * result[i - 1]) / pivot);
        }
        for (var i = legs.Length - 1; i > 0; i--)
            result[i] -= upper[i] * result[i + 1];
        return result;
    }
}
