/*
 * Evaluates a smooth curve through timed points, which the constructor sorts once. At finds the
 * two points around a time and joins them with a cubic. The slopes at its ends come from Slope,
 * which weighs the rises of the neighbouring stretches.
 */
using System.Globalization;

namespace Engine;

/// <summary>A value that changes over time, through points with smooth passages between them; flat before and after.</summary>
public sealed class Curve(params (float Time, float Value)[] points)
{
    public IReadOnlyList<(float Time, float Value)> Points { get; } = [.. points.OrderBy(static point => point.Time)];

    public float At(float time)
    {
        if (Points.Count == 0)
            return 0;

        // The search passes all points that share a time, so the last of them holds from then on,
        // and span below is above 0.
        var next = 0;
        while (next < Points.Count && Points[next].Time <= time)
            next++;
        if (next == 0 || next == Points.Count)
            return Points[Math.Max(0, next - 1)].Value;

        var ((from, start), (to, end)) = (Points[next - 1], Points[next]);
        var span = to - from;
        var t = (time - from) / span;
        // Slopes are per unit of time while t runs from 0 to 1, hence the factor.
        var (left, right) = (Slope(next - 1) * span, Slope(next) * span);
        return start + t * (left + t * (3 * (end - start) - 2 * left - right + t * (2 * (start - end) + left + right)));
    }

    /// <summary>Reads points as "time:value", with blanks between them: "0:0 0.3:1.2 1:1".</summary>
    public static bool TryParse(string text, out Curve curve)
    {
        var points = new List<(float, float)>();
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (part.Split(':') is [var time, var value] && Number(time, out var x) && Number(value, out var y))
                points.Add((x, y));
        }

        // Unreadable parts are left out, so even a failed parse hands back a curve of the rest.
        curve = new([.. points]);
        return points.Count > 0 && points.Count == text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
    }

    /// <summary>Flat at peaks, ends and where it stays level, so that it never swings beyond its points.</summary>
    private float Slope(int point)
    {
        if (point == 0 || point == Points.Count - 1)
            return Points.Count == 2 ? Rise(0) : 0;

        var (before, after) = (Rise(point - 1), Rise(point));
        // Rises of 1 and 3 give 1.5, nearer the gentler one. Opposite signs or a zero give 0,
        // which also keeps the divisor from being 0.
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private float Rise(int point)
    {
        var ((from, start), (to, end)) = (Points[point], Points[point + 1]);
        return to == from ? 0 : (end - start) / (to - from);
    }

    private static bool Number(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
