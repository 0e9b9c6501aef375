/*
 * Cuts down the triangles of a Shape by three routes that do not call each other: joining corners
 * at the least cost, taking the first level that Coarsening offers, and dropping faces that no
 * sampled view reaches. Each works out its result first, then clears and refills the Corners of
 * the shape it was given and returns that same shape, so a caller who still needs the old one must
 * copy it before.
 */
namespace Modeller;

/// <summary>Takes out triangles that a picture does not need.</summary>
public static class Thinning
{
    private const float Near = 0.0004f;

    /// <summary>
    /// Directions towards a viewer: the corners of a ball of 80 faces, each once although several
    /// faces share it. Those pointing steeply down are left out, so a face visible only from there
    /// counts as hidden.
    /// </summary>
    private static readonly Vector3[] Views = [.. Shape.Ball(Color.White, 1).Corners.Select(static corner => corner.Position).Distinct().Where(static way => way.Y > -0.6f)];

    /// <summary>Joins the corners of a closed skin that change its form least, until it has so few faces.</summary>
    public static Shape Simplify(this Shape shape, int faces)
    {
        var (corners, triangles) = (new List<Corner>(), new List<int[]>());
        var numbers = new Dictionary<(int, int, int), int>();
        for (var i = 0; i < shape.Corners.Count; i += 3)
            triangles.Add([NumberOf(shape.Corners[i]), NumberOf(shape.Corners[i + 1]), NumberOf(shape.Corners[i + 2])]);

        // Each corner remembers the faces that it once was a part of, and may not move far from any of them.
        var planes = corners.ConvertAll(static _ => new List<(Vector3 Place, Vector3 Normal)>());
        foreach (var triangle in triangles)
        {
            // Dividing by the root of the length weights squared distances by the face's size. A
            // face of area 2 has a cross product of length 4 and so a normal of length 2, which
            // makes its squared distances count four times.
            var normal = NormalOf(triangle, -1, -1);
            foreach (var corner in triangle)
                planes[corner].Add((corners[corner].Position, normal / MathF.Sqrt(normal.Length())));
        }

        while (triangles.Count > faces)
        {
            var (least, from, to) = (float.MaxValue, -1, -1);
            foreach (var triangle in triangles)
            {
                for (var i = 0; i < 3; i++)
                {
                    var (start, end) = (triangle[i], triangle[(i + 1) % 3]);
                    // On a closed skin the neighbouring face runs along the same edge the other
                    // way, so both directions get tried. Folds comes last because it searches all
                    // triangles.
                    if (Cost(start, end, least) is var cost && cost < least && !Folds(start, end))
                        (least, from, to) = (cost, start, end);
                }
            }
            // No join is left that Folds allows, so the shape keeps more faces than asked.
            if (from < 0)
                break;

            planes[to].AddRange(planes[from]);
            // Must come before the renumbering, which would leave these faces with the same corner
            // twice. A closed skin usually loses two faces here, so the result can be one below
            // the number asked.
            triangles.RemoveAll(triangle => triangle.Contains(from) && triangle.Contains(to));
            foreach (var triangle in triangles)
                triangle.AsSpan().Replace(from, to);
        }
        shape.Corners.Clear();
        shape.Corners.AddRange(triangles.SelectMany(triangle => triangle.Select(corner => corners[corner])));
        return shape;

        // Corners whose places round to the same step of 0.00005 become one, which keeps the
        // colour, pull and dye of the first one met.
        int NumberOf(Corner corner)
        {
            var place = corner.Position * 20000;
            var key = ((int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
            if (!numbers.TryGetValue(key, out var number))
            {
                numbers.Add(key, number = corners.Count);
                corners.Add(corner);
            }
            return number;
        }

        // What it costs to move start onto end: squared distances from the planes start has
        // gathered, plus a small share for the edge's length that grows with colour contrast. Once
        // the sum reaches the limit it stops, as the join is already rejected.
        float Cost(int start, int end, float limit)
        {
            var (place, color, other) = (corners[end].Position, corners[end].Color, corners[start].Color);
            var contrast = new Vector3(color.R - other.R, color.G - other.G, color.B - other.B).LengthSquared();
            var sum = Vector3.DistanceSquared(place, corners[start].Position) * (1e-12f + 1e-5f * contrast);
            foreach (var plane in planes[start])
            {
                var away = Vector3.Dot(place - plane.Place, plane.Normal);
                sum += away * away;
                if (sum >= limit)
                    break;
            }
            return sum;
        }

        // True if a face that survives the join would turn by 60 degrees or more. A face squeezed
        // to nothing has a normal of NaN, and "is not >" counts that as folding too.
        bool Folds(int start, int end) => triangles.Exists(triangle => triangle.Contains(start) && !triangle.Contains(end)
            && Vector3.Dot(Vector3.Normalize(NormalOf(triangle, -1, -1)), Vector3.Normalize(NormalOf(triangle, start, end))) is not > 0.5f);

        Vector3 NormalOf(int[] triangle, int moved, int goal)
        {
            var (a, b, c) = (At(0), At(1), At(2));
            return Vector3.Cross(b - a, c - a);

            Vector3 At(int i) => corners[triangle[i] == moved ? goal : triangle[i]].Position;
        }
    }

    /// <summary>Leaves what the first coarser level of detail would show.</summary>
    public static Shape Coarsen(this Shape shape)
    {
        var parts = GlbWriter.Weld(shape, crease: 80);
        // Without any coarser level the shape comes back untouched.
        if (Coarsening.Of(parts, keepsRim: false) is not [var level, ..])
            return shape;

        shape.Corners.Clear();
        foreach (var (part, indices) in parts.Zip(level.Indices))
            shape.Corners.AddRange(indices.Select(index => part.Corners[index]));
        return shape;
    }

    /// <summary>Takes out the faces that others hide from every side.</summary>
    /// <param name="within">Hides them too.</param>
    public static Shape WithoutUnseen(this Shape shape, Shape within)
    {
        (Vector3 A, Vector3 B, Vector3 C)[] walls = [.. shape.Corners.Concat(within.Corners).Chunk(3).Select(static face => (face[0].Position, face[1].Position, face[2].Position))];
        // The array is filled before the corners are cleared below, and AsOrdered keeps the faces
        // in their order despite the parallel work.
        var seen = shape.Corners.Chunk(3).AsParallel().AsOrdered().Where(face =>
        {
            var (a, b, c) = (face[0].Position, face[1].Position, face[2].Position);
            var (middle, normal) = ((a + b + c) / 3, Vector3.Normalize(Vector3.Cross(c - a, b - a)));
            // Seven places on the face, drawn a tenth towards its middle and lifted off it by
            // Near, so that neither the face itself nor its neighbours at the rim hide them. One
            // free line of sight keeps the face.
            return new[] { middle, a, b, c, (a + b) / 2, (b + c) / 2, (c + a) / 2 }
                .Select(place => Vector3.Lerp(middle, place, 0.9f) + normal * Near)
                .Any(place => Views.Any(way => Vector3.Dot(way, normal) > 0.1f && !System.Array.Exists(walls, wall => Hides(wall, place, way))));
        }).SelectMany(static face => face).ToArray();
        shape.Corners.Clear();
        shape.Corners.AddRange(seen);
        return shape;
    }

    /// <summary>
    /// Whether a ray from a place meets the wall, from either side of it. The place where it meets
    /// is A + u * first + v * second, inside while u and v are at least 0 and their sum at most 1;
    /// the last test wants it ahead of the start.
    /// </summary>
    private static bool Hides((Vector3 A, Vector3 B, Vector3 C) wall, Vector3 from, Vector3 way)
    {
        var (first, second, start) = (wall.B - wall.A, wall.C - wall.A, from - wall.A);
        var across = Vector3.Cross(way, second);
        var size = Vector3.Dot(first, across);
        // The ray runs along the wall, or the wall has no area; dividing by size would be
        // meaningless.
        if (MathF.Abs(size) < 1e-12f)
            return false;

        var u = Vector3.Dot(start, across) / size;
        if (u is < 0 or > 1)
            return false;

        var turned = Vector3.Cross(start, first);
        var v = Vector3.Dot(way, turned) / size;
        return v >= 0 && u + v <= 1 && Vector3.Dot(second, turned) / size > 0;
    }
}
