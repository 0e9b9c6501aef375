/*
 * Builds simple solids as vertex and index lists and hands them over as a Mesh. Plane, Sphere and
 * Capsule give Grid a function from (u, v), each in 0..1, to a position, normal and texture place;
 * Lay calls it row by row and joins neighbours into triangles. Box lays its six sides itself. Both
 * ways end in Finish, which sets the winding by the normals, so a shape must supply normals that
 * point outwards but need not care about the order of corners.
 */
using System.Numerics;

namespace Engine;

/// <summary>Meshes made by code, one unit in size unless told otherwise, centred on the origin.</summary>
public static class Primitives
{
    /// <summary>Lies flat and faces up.</summary>
    public static Mesh Plane(float width = 1, float depth = 1, int cells = 1, float texturesPerUnit = 0)
    {
        // One cell needs two lines of vertices. `cells` must be at least 1, as Lay divides by the
        // columns less one.
        var (columns, rows) = (cells + 1, cells + 1);
        var size = new Vector2(width, depth);
        return Grid("plane", columns, rows, (u, v) =>
        {
            var place = new Vector2(u - 0.5f, v - 0.5f) * size;
            // With a density the texture repeats by distance and its corner lies at the centre: a
            // width of 10 at 0.5 runs from −2.5 to 2.5, five times over. Otherwise it is stretched
            // once across the whole.
            var uv = texturesPerUnit > 0 ? place * texturesPerUnit : new Vector2(u, 1 - v);
            return (new(place.X, 0, place.Y), Vector3.UnitY, uv);
        });
    }

    public static Mesh Box(float width = 1, float height = 1, float depth = 1)
    {
        // Four vertices for each of six sides: corners are not shared, since each side needs its
        // own normal for a hard edge.
        var vertices = new List<MeshVertex>(24);
        var indices = new List<int>(36);
        ReadOnlySpan<Vector3> sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        var half = new Vector3(width, height, depth) / 2;
        foreach (var normal in sides)
        {
            // The top and bottom need another `up`, as the cross product of two parallel vectors
            // is zero.
            var up = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitZ;
            var right = Vector3.Cross(normal, up);
            var first = vertices.Count;
            for (var corner = 0; corner < 4; corner++)
            {
                // Runs round the side as (0,0), (1,0), (1,1), (0,1), so that 0-1-2 and 0-2-3 split
                // it along one diagonal.
                var (u, v) = (corner is 1 or 2 ? 1f : 0f, corner >= 2 ? 1f : 0f);
                vertices.Add(Vertex((normal + right * (u * 2 - 1) + up * (v * 2 - 1)) * half, normal, new(u, 1 - v)));
            }
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return Finish("box", vertices, indices);
    }

    /// <summary>
    /// One column more than `around`: the last lies on the first, but with u at 1 instead of 0, so
    /// the texture closes without running backwards.
    /// </summary>
    public static Mesh Sphere(float radius = 0.5f, int around = 24, int rings = 12) => Grid("sphere", around + 1, rings + 1, (u, v) =>
    {
        var normal = Ball(u, (v - 0.5f) * MathF.PI);
        return (normal * radius, normal, new(u, 1 - v));
    });

    /// <param name="height">From end to end, the round caps included.</param>
    public static Mesh Capsule(float radius = 0.5f, float height = 2, int around = 20, int ringsPerCap = 6)
    {
        // Each cap has one row more than its rings, so the equator exists twice, and the wall
        // spans the gap between the two. With 6 rings, rows 0 to 6 are the lower cap and 7 to 13
        // the upper.
        var rows = ringsPerCap * 2 + 2;
        // A height below twice the radius leaves no wall and gives a ball.
        var straight = MathF.Max(0, height / 2 - radius);
        return Grid("capsule", around + 1, rows, (u, v) =>
        {
            // Gets the row number back from v; rounding makes up for the inexact division in Lay.
            var row = (int)MathF.Round(v * (rows - 1));
            var upper = row > ringsPerCap;
            var step = upper ? row - ringsPerCap - 1 : row - ringsPerCap;
            var normal = Ball(u, step * MathF.PI / 2 / ringsPerCap);
            return (normal * radius + new Vector3(0, upper ? straight : -straight, 0), normal, new(u, 1 - v));
        });
    }

    /// <summary>
    /// `u` is a share of the full turn, `height` an angle from −π/2 at the bottom to π/2 at the
    /// top. The result has length one and so serves as normal too.
    /// </summary>
    private static Vector3 Ball(float u, float height)
    {
        var angle = u * MathF.Tau;
        return new(MathF.Cos(angle) * MathF.Cos(height), MathF.Sin(height), MathF.Sin(angle) * MathF.Cos(height));
    }

    private static Mesh Grid(string name, int columns, int rows, Func<float, float, (Vector3 Position, Vector3 Normal, Vector2 Uv)> at)
    {
        var vertices = new List<MeshVertex>();
        var indices = new List<int>();
        Lay(vertices, indices, columns, rows, at);
        return Finish(name, vertices, indices);
    }

    private static void Lay(
        List<MeshVertex> vertices, List<int> indices, int columns, int rows, Func<float, float, (Vector3 Position, Vector3 Normal, Vector2 Uv)> at)
    {
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var (position, normal, uv) = at((float)column / (columns - 1), (float)row / (rows - 1));
                if (row > 0 && column > 0)
                {
                    // The number that the vertex is about to get, so this must precede the Add
                    // below. With 3 columns, vertex 4 yields 0, 1, 4 and 0, 4, 3.
                    var here = vertices.Count;
                    indices.AddRange([here - columns - 1, here - columns, here, here - columns - 1, here, here - 1]);
                }
                vertices.Add(Vertex(position, normal, uv));
            }
        }
    }

    private static Mesh Finish(string name, List<MeshVertex> vertices, List<int> indices)
    {
        // The shapes above run round as it suits them: each triangle is turned so that its front is where its normals point.
        for (var i = 0; i < indices.Count; i += 3)
        {
            var (a, b, c) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
            // Same order of factors as in ModelFile.FindNormals. Triangles squashed to a line at
            // the poles give zero and stay as they are.
            var front = Vector3.Cross(c.Position - a.Position, b.Position - a.Position);
            if (Vector3.Dot(front, a.Normal + b.Normal + c.Normal) < 0)
                (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
        }
        return new Mesh([.. vertices], [.. indices]) { Name = name };
    }

    private static MeshVertex Vertex(Vector3 position, Vector3 normal, Vector2 uv) =>
        new() { Position = position, Normal = normal, Uv = uv, Color = uint.MaxValue, Weights = 255 };
}
