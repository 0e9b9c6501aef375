/*
 * Drapes flat forms over the front of a head by looking straight back along z. Patch, which Disc
 * also uses, and Stroke cut a form into quads, and At turns each corner from millimetres into a
 * place in the model. For that DepthAt searches the head's triangles for the foremost skin, and
 * the lift is added along z.
 */
namespace Modeller;

/// <summary>Lays flat forms onto a head, seen from its front. They are given in millimetres from the middle of the face.</summary>
public sealed class Surface(Shape head)
{
    /// <summary>
    /// Copied once, so triangles added to the head later are not met. Three in a row make a
    /// triangle.
    /// </summary>
    private readonly Corner[] corners = [.. head.Corners];

    /// <param name="lift">How far it stands out, in millimetres; what lies on another needs more.</param>
    public Shape Patch((float X, float Y)[] outline, Color color, float lift, Dye dye = Dye.None)
    {
        var (middleX, middleY) = (outline.Average(static point => point.X), outline.Average(static point => point.Y));
        // What is large must bend with the skin.
        var rings = outline.Max(static point => point.X) - outline.Min(static point => point.X) < 12 ? 1 : 2;
        var patch = new Shape();
        for (var i = 0; i < outline.Length; i++)
        {
            // The last point joins the first. In ring 0 two corners of the quad fall on the
            // middle, which leaves a triangle.
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            for (var ring = 0; ring < rings; ring++)
                patch.Quad(On(from, ring), On(to, ring), On(to, ring + 1), On(from, ring + 1));
        }
        return patch.Toward(static _ => Vector3.UnitZ);

        Corner On((float X, float Y) point, int ring) =>
            At(float.Lerp(middleX, point.X, (float)ring / rings), float.Lerp(middleY, point.Y, (float)ring / rings), color, lift, dye);
    }

    public Shape Disc(float x, float y, float radius, Color color, float lift, Dye dye = Dye.None) =>
        Patch([.. Enumerable.Range(0, 8).Select(i => (x + radius * MathF.Cos(i * MathF.Tau / 8), y + radius * MathF.Sin(i * MathF.Tau / 8)))], color, lift, dye);

    /// <summary>A line that is thickest in its middle.</summary>
    public Shape Stroke((float X, float Y)[] path, float start, float middle, Color color, float lift, Dye dye = Dye.None, float? end = null)
    {
        var stroke = new Shape();
        for (var i = 1; i < path.Length; i++)
        {
            var (a, b) = Edges(i - 1);
            var (c, d) = Edges(i);
            stroke.Quad(a, c, d, b);
        }
        return stroke.Toward(static _ => Vector3.UnitZ);

        (Corner, Corner) Edges(int i)
        {
            var (before, after) = (path[Math.Max(i - 1, 0)], path[Math.Min(i + 1, path.Length - 1)]);
            // At right angles to the line between both neighbours; an end stands in for the one it
            // lacks. The two places must differ, or there is no direction to normalize.
            var aside = Vector2.Normalize(new(before.Y - after.Y, after.X - before.X));
            var part = i / (path.Length - 1f);
            // Three points get the widths start, middle and end; with two, middle is never
            // reached.
            var half = (part < 0.5f ? float.Lerp(start, middle, part * 2) : float.Lerp(middle, end ?? start, part * 2 - 1)) / 2;
            return (At(path[i].X + aside.X * half, path[i].Y + aside.Y * half, color, lift, dye), At(path[i].X - aside.X * half, path[i].Y - aside.Y * half, color, lift, dye));
        }
    }

    private Corner At(float x, float y, Color color, float lift, Dye dye)
    {
        var place = new Vector2(x / 1000, Skull.Center.Y + y / 1000);
        return new(new(place, DepthAt(place) + lift / 1000), color, Bones.Head, Dye: dye);
    }

    private float DepthAt(Vector2 place)
    {
        // Stays 0 where no triangle covers the place, so a form that overhangs the head falls back
        // to the plane through z = 0.
        var depth = 0f;
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (corners[i].Position, corners[i + 1].Position, corners[i + 2].Position);
            if (a.Z < 0 && b.Z < 0)
                continue;

            var (first, second, point) = (Flat(b - a), Flat(c - a), place - Flat(a));
            var area = Cross(first, second);
            // The shares of b and c in the point; dividing by the signed area makes either winding
            // work. An edge-on triangle has area 0 and gives infinite or undefined shares, which
            // fail the test below. Its small margin closes gaps along shared edges.
            var (u, v) = (Cross(point, second) / area, Cross(first, point) / area);
            if (u >= -1e-4f && v >= -1e-4f && u + v <= 1.0001f)
                depth = MathF.Max(depth, a.Z + u * (b.Z - a.Z) + v * (c.Z - a.Z));
        }
        return depth;

        static Vector2 Flat(Vector3 point) => new(point.X, point.Y);

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}
