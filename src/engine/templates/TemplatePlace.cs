/*
 * Turns the At, Size and Pivot texts into the anchors, pivot, place and extra size of a Box. Apply
 * sorts the words of At into two Axis values, one across and one up, gives them the lengths from
 * Size, and lets Axis.Solve work out each direction by itself. With "fill" it calls Fill instead,
 * which sets both directions from the margins. The box is written only once the texts are
 * understood, so it stays as it was when a message comes back.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// The short notation for rectangles. At says the side or corner of the parent where it lies and how far inwards:
/// "top right 12 8", "center 0 -40", "fill 10". Size says width and height: "200 40", "* 40" (as wide as the parent,
/// less twice the distance of At), "50% *".
/// </summary>
internal static class TemplatePlace
{
    /// <summary>Null when it was understood, else what is wrong.</summary>
    public static string? Apply(Box box, string? at, string? size, string? pivot)
    {
        var middle = box.Pivot;
        if (pivot is not null)
        {
            if (TemplateValues.Numbers(pivot) is not [var x, var y])
                return $"Pivot takes two numbers, not '{pivot}'";
            middle = new(x, y);
        }

        // The constructor call sets Side to the middle, so a direction that no word names stays
        // there; default(Axis) would put it at the left or bottom.
        var horizontal = new Axis();
        var vertical = new Axis();
        var distances = new List<float>();
        var fills = false;
        foreach (var word in (at ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "fill": fills = true; break;
                case "center": break;
                case "left": horizontal.Side = 0; break;
                case "right": horizontal.Side = 1; break;
                case "bottom": vertical.Side = 0; break;
                case "top": vertical.Side = 1; break;
                default:
                    if (!float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var distance))
                        return $"At '{at}': '{word}' is neither a number nor one of fill, center, left, right, top, bottom";
                    distances.Add(distance);
                    break;
            }
        }

        // Returns before Size is read: with fill, the margins alone decide how large the box is.
        if (fills)
            return Fill(box, distances, middle) ? null : $"At '{at}': fill takes 1, 2 or 4 distances (left top right bottom)";
        if (distances.Count is not (0 or 2))
            return $"At '{at}': a place takes two numbers";
        if (distances.Count == 2)
            (horizontal.Distance, vertical.Distance) = (distances[0], distances[1]);

        var parts = size?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        // Without Size the box keeps its extra size, taken here as a fixed length in both
        // directions.
        if (size is null)
            (horizontal.Length, vertical.Length) = (box.ExtraSize.X, box.ExtraSize.Y);
        else if (parts.Length != 2 || !horizontal.ReadLength(parts[0]) || !vertical.ReadLength(parts[1]))
            return $"Size '{size}' is not width and height, each a number, * or a part like 50%";

        var (x0, x1, placeX, sizeX) = horizontal.Solve(middle.X);
        var (y0, y1, placeY, sizeY) = vertical.Solve(middle.Y);
        box.Pivot = middle;
        (box.AnchorMin, box.AnchorMax) = (new(x0, y0), new(x1, y1));
        (box.Place, box.ExtraSize) = (new(placeX, placeY), new(sizeX, sizeY));
        return null;
    }

    private static bool Fill(Box box, List<float> margins, Vector2 pivot)
    {
        // Two distances mean left and right, then top and bottom. NaN marks a count that does not
        // fit.
        var (left, top, right, bottom) = margins switch
        {
            [] => (0, 0, 0, 0),
            [var all] => (all, all, all, all),
            [var side, var end] => (side, end, side, end),
            [var first, var second, var third, var fourth] => (first, second, third, fourth),
            _ => (float.NaN, 0, 0, 0),
        };
        if (float.IsNaN(left))
            return false;

        (box.AnchorMin, box.AnchorMax, box.Pivot) = (Vector2.Zero, Vector2.One, pivot);
        box.ExtraSize = -new Vector2(left + right, top + bottom);
        // "fill 10 20 30 40" with the pivot at 0.5 0.5 gives an extra size of -40 -60 and a place
        // of (10 - 20, 40 - 30), which is -10 10.
        box.Place = new Vector2(left, bottom) + box.ExtraSize * pivot;
        return true;
    }

    /// <summary>Width or height: fixed, or a part of the parent's.</summary>
    private struct Axis()
    {
        /// <summary>0 at the left or bottom, 1 at the right or top, else in the middle.</summary>
        public float Side = 0.5f;
        /// <summary>
        /// Inwards from the side; from the middle it counts to the right or up, so "center 0 -40"
        /// lies below it.
        /// </summary>
        public float Distance;
        public float Length;
        private float part;

        public bool ReadLength(string text)
        {
            if (text == "*")
            {
                part = 1;
                return true;
            }

            var isPart = text.EndsWith('%');
            if (!float.TryParse(isPart ? text.AsSpan(..^1) : text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                return false;

            if (isPart)
                part = number / 100;
            else
                Length = number;
            return true;
        }

        public readonly (float AnchorMin, float AnchorMax, float Place, float ExtraSize) Solve(float pivot)
        {
            var inwards = Side == 1 ? -Distance : Distance;
            // "100%" comes here too, like "*". The distance is kept free at both ends: 10 gives an
            // extra size of -20, and a place of 10 for pivot 0 or 0 for pivot 0.5.
            if (part == 1)
                return (0, 1, Distance * (1 - 2 * pivot), -2 * Distance);
            // The anchors span the part, pushed to its side: 50% runs from 0.5 to 1 at the right,
            // from 0.25 to 0.75 in the middle.
            if (part > 0)
                return (Side * (1 - part), Side * (1 - part) + part, inwards, 0);
            // The pivot term makes the distance count from the box's edge. 200 wide, 12 from the
            // right, pivot 0.5: -12 + (0.5 - 1) * 200 = -112.
            return (Side, Side, inwards + (pivot - Side) * Length, Length);
        }
    }
}
