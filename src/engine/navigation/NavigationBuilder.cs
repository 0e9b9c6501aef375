using System.Numerics;

namespace Engine;

/// <summary>
/// Makes a navigation mesh from the ground of a map and what stands on it. It looks at the map from above in small
/// squares, one level of ground each, and joins level squares to rectangles as large as they go.
/// </summary>
public sealed class NavigationBuilder
{
    /// <summary>An area number for what nobody walks on; ground and obstacles of this area leave a hole.</summary>
    public const byte NotWalkable = 1;

    /// <summary>In metres. A way is judged by where it crosses edges, and very long ones mislead the search.</summary>
    private const float LongestEdge = 8;

    private const float Nothing = float.NegativeInfinity;

    private readonly List<(Vector3 A, Vector3 B, Vector3 C, byte Area, bool Widens)> ground = [];
    private readonly List<Obstacle> obstacles = [];

    private int columns, rows;
    private Vector2 origin;
    private float[] heights = [];
    private float[] middles = [];
    private byte[] areas = [];

    /// <summary>Side of a square; edges are exact to about half of it.</summary>
    public float Fineness { get; init; } = 0.25f;

    /// <summary>The mesh keeps this far from edges and obstacles.</summary>
    public float AgentRadius { get; init; } = 0.4f;

    /// <summary>What hangs higher above the ground is no obstacle.</summary>
    public float AgentHeight { get; init; } = 2;

    /// <summary>In degrees; steeper ground is none.</summary>
    public float SteepestSlope { get; init; } = 45;

    /// <summary>How far the mesh may lie above or below the real ground.</summary>
    public float Flatness { get; init; } = 0.1f;

    /// <summary>Adds triangles to walk on; where several lie above each other, the highest counts.</summary>
    /// <param name="widens">Whether the map reaches as far as they do.</param>
    public void AddGround(ReadOnlySpan<Vector3> points, ReadOnlySpan<int> corners, in Matrix4x4 toWorld, byte area = 0, bool widens = true)
    {
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            ground.Add((
                Vector3.Transform(points[corners[i]], toWorld),
                Vector3.Transform(points[corners[i + 1]], toWorld),
                Vector3.Transform(points[corners[i + 2]], toWorld),
                area,
                widens));
        }
    }

    /// <summary>Adds a box around its own middle; with another area it marks the ground in place of blocking it.</summary>
    public void AddBox(in Matrix4x4 toWorld, Vector3 size, byte area = NotWalkable)
    {
        if (!Matrix4x4.Decompose(toWorld, out var scale, out var rotation, out var center))
            throw new ArgumentException("an obstacle may be moved, turned and scaled, not sheared", nameof(toWorld));

        obstacles.Add(new(center, Quaternion.Inverse(rotation), Vector3.Abs(size * scale) / 2, 0, area));
    }

    /// <summary>Adds a capsule by the middles of its round ends.</summary>
    public void AddCapsule(Vector3 end, Vector3 otherEnd, float radius, byte area = NotWalkable)
    {
        var way = otherEnd - end;
        var length = way.Length();
        // A box without thickness along its own z, and a radius around it.
        var rotation = length > 0 ? Angles.Looking(way) : Quaternion.Identity;
        obstacles.Add(new((end + otherEnd) / 2, Quaternion.Inverse(rotation), new(0, 0, length / 2), radius, area));
    }

    public NavigationMesh Build()
    {
        LayOut();
        foreach (var (a, b, c, area, _) in ground)
            Draw(a, b, c, area);
        DropSteep();
        DropEdges();
        foreach (var obstacle in obstacles)
            Mark(obstacle);
        return Triangulate(Rectangles());
    }

    private void LayOut()
    {
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var (a, b, c, _, _) in ground.Where(static triangle => triangle.Widens))
        {
            min = Vector2.Min(min, Vector2.Min(OnMap(a), Vector2.Min(OnMap(b), OnMap(c))));
            max = Vector2.Max(max, Vector2.Max(OnMap(a), Vector2.Max(OnMap(b), OnMap(c))));
        }

        // A margin of one square, so that the outer edge is an edge like others.
        origin = ground.Count == 0 ? Vector2.Zero : min - new Vector2(Fineness);
        var size = ground.Count == 0 ? Vector2.Zero : max - origin;
        columns = (int)MathF.Ceiling(size.X / Fineness) + 1;
        rows = (int)MathF.Ceiling(size.Y / Fineness) + 1;
        heights = new float[(columns + 1) * (rows + 1)];
        middles = new float[columns * rows];
        areas = new byte[columns * rows];
        Array.Fill(heights, Nothing);
        Array.Fill(middles, Nothing);
        Array.Fill(areas, NotWalkable);
    }

    /// <summary>Takes the height of a triangle over to the corners and middles of the squares below it.</summary>
    private void Draw(Vector3 a, Vector3 b, Vector3 c, byte area)
    {
        var whole = Walkway.Turn(a, b, c);
        if (MathF.Abs(whole) < 1e-6f)
            return;

        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        var (left, right) = (Column(min.X), Math.Min(Column(max.X) + 1, columns));
        var (bottom, top) = (Row(min.Z), Math.Min(Row(max.Z) + 1, rows));
        for (var row = bottom; row <= top; row++)
        {
            for (var column = left; column <= right; column++)
            {
                ref var height = ref heights[row * (columns + 1) + column];
                height = MathF.Max(height, HeightAt(column, row));
                if (column == columns || row == rows)
                    continue;

                var square = row * columns + column;
                var middle = HeightAt(column + 0.5f, row + 0.5f);
                if (middle == Nothing || middle < middles[square])
                    continue;
                middles[square] = middle;
                areas[square] = area;
            }
        }

        float HeightAt(float column, float row)
        {
            const float Slack = 1e-4f;
            var point = PointAt(column, row, 0);
            var (toB, toC) = (Walkway.Turn(c, a, point) / whole, Walkway.Turn(a, b, point) / whole);
            return toB < -Slack || toC < -Slack || toB + toC > 1 + Slack ? Nothing : a.Y + (b.Y - a.Y) * toB + (c.Y - a.Y) * toC;
        }
    }

    private void DropSteep()
    {
        var steepest = MathF.Tan(SteepestSlope * Angles.ToRadians) * Fineness * 1.001f;
        for (var square = 0; square < areas.Length; square++)
        {
            var (column, row) = (square % columns, square / columns);
            var (a, b, c, d) = (HeightOf(column, row), HeightOf(column + 1, row), HeightOf(column, row + 1), HeightOf(column + 1, row + 1));
            var slope = new Vector2(MathF.Max(MathF.Abs(b - a), MathF.Abs(d - c)), MathF.Max(MathF.Abs(c - a), MathF.Abs(d - b)));
            // Also true where a corner has no ground: the slope is endless or no number.
            if (!(slope.Length() <= steepest))
                areas[square] = NotWalkable;
        }
    }

    /// <summary>Takes away what is nearer than an agent's radius to where the ground ends.</summary>
    private void DropEdges()
    {
        var wasWalkable = Array.ConvertAll(areas, static area => area != NotWalkable);
        var reach = (int)MathF.Ceiling(AgentRadius / Fineness);
        for (var square = 0; square < areas.Length; square++)
        {
            var (column, row) = (square % columns, square / columns);
            if (wasWalkable[square] || !HasWalkableNeighbour(column, row))
                continue;

            for (var y = Math.Max(0, row - reach); y <= Math.Min(rows - 1, row + reach); y++)
            {
                for (var x = Math.Max(0, column - reach); x <= Math.Min(columns - 1, column + reach); x++)
                {
                    // From the near side of the square without ground to the far side of the other one.
                    var gap = new Vector2(Math.Max(0, Math.Abs(x - column) - 1), Math.Max(0, Math.Abs(y - row) - 1));
                    if (gap.Length() * Fineness < AgentRadius - Fineness / 2)
                        areas[y * columns + x] = NotWalkable;
                }
            }
        }

        bool HasWalkableNeighbour(int column, int row)
        {
            for (var y = Math.Max(0, row - 1); y <= Math.Min(rows - 1, row + 1); y++)
            {
                for (var x = Math.Max(0, column - 1); x <= Math.Min(columns - 1, column + 1); x++)
                {
                    if (wasWalkable[y * columns + x])
                        return true;
                }
            }
            return false;
        }
    }

    /// <summary>
    /// A corner of squares. On an edge it moves to where an obstacle is kept away from: squares alone leave steps before a
    /// wall that stands askew, and who walks along it would be caught in them.
    /// </summary>
    private Vector3 AtWall(int column, int row)
    {
        const float Step = 0.05f;
        var corner = PointAt(column, row, HeightOf(column, row));
        var room = RoomAt(corner);
        if (!IsEdge(column, row) || MathF.Abs(room) > Fineness)
            return corner;

        var away = new Vector3(RoomAt(corner + new Vector3(Step, 0, 0)) - room, 0, RoomAt(corner + new Vector3(0, 0, Step)) - room) / Step;
        return away.LengthSquared() > 0.5f ? corner - away * (room / away.LengthSquared()) : corner;
    }

    /// <summary>To where the nearest obstacle is kept away from; below 0 it is nearer.</summary>
    private float RoomAt(Vector3 place)
    {
        var room = float.PositiveInfinity;
        foreach (var obstacle in obstacles)
        {
            if (obstacle.Area == NotWalkable)
                room = MathF.Min(room, DistanceTo(obstacle, place, AgentRadius) - AgentRadius);
        }
        return room;
    }

    private bool IsEdge(int column, int row)
    {
        var count = 0;
        for (var y = Math.Max(0, row - 1); y <= Math.Min(rows - 1, row); y++)
        {
            for (var x = Math.Max(0, column - 1); x <= Math.Min(columns - 1, column); x++)
                count += areas[y * columns + x] == NotWalkable ? 0 : 1;
        }
        return count < 4;
    }

    /// <summary>From a body that stands there.</summary>
    private float DistanceTo(in Obstacle obstacle, Vector3 ground, float margin)
    {
        var feet = ground + new Vector3(0, margin + 0.01f, 0);
        return obstacle.DistanceTo(feet, feet + new Vector3(0, MathF.Max(0, AgentHeight - 2 * margin), 0));
    }

    private void Mark(in Obstacle obstacle)
    {
        var reach = obstacle.Half.Length() + obstacle.Radius + AgentRadius;
        // Another area ends where its box does; only what blocks is kept away from.
        var margin = obstacle.Area == NotWalkable ? AgentRadius : 0;
        for (var row = Row(obstacle.Center.Z - reach); row <= Row(obstacle.Center.Z + reach); row++)
        {
            for (var column = Column(obstacle.Center.X - reach); column <= Column(obstacle.Center.X + reach); column++)
            {
                var square = row * columns + column;
                if (areas[square] == NotWalkable)
                    continue;

                if (DistanceTo(obstacle, PointAt(column + 0.5f, row + 0.5f, middles[square]), margin) <= margin)
                    areas[square] = obstacle.Area;
            }
        }
    }

    /// <summary>Covers all walkable squares with rectangles of one area that are flat enough, each as square as it can grow.</summary>
    private List<Rectangle> Rectangles()
    {
        // No rectangle reaches beyond a tile, so that one obstacle splits up its surroundings only.
        var tile = Math.Max(1, (int)(LongestEdge / Fineness));
        var made = new List<Rectangle>();
        var isTaken = new bool[areas.Length];
        for (var square = 0; square < areas.Length; square++)
        {
            if (isTaken[square] || areas[square] == NotWalkable)
                continue;

            var (column, row) = (square % columns, square / columns);
            var rectangle = new Rectangle(column, row, column + 1, row + 1, areas[square]);
            var (growsRight, growsUp) = (true, true);
            while (growsRight || growsUp)
            {
                if (growsRight && (growsRight = Fits(rectangle, rectangle.Right, row, rectangle.Right + 1, rectangle.Top)))
                    rectangle = rectangle with { Right = rectangle.Right + 1 };
                if (growsUp && (growsUp = Fits(rectangle, column, rectangle.Top, rectangle.Right, rectangle.Top + 1)))
                    rectangle = rectangle with { Top = rectangle.Top + 1 };
            }

            for (var y = row; y < rectangle.Top; y++)
                isTaken.AsSpan(y * columns + column, rectangle.Right - column).Fill(true);
            made.Add(rectangle);
        }
        return made;

        bool Fits(in Rectangle grown, int left, int bottom, int right, int top)
        {
            if (right > columns || top > rows || (right - 1) / tile != grown.Left / tile || (top - 1) / tile != grown.Bottom / tile)
                return false;

            var (first, perColumn, perRow) = (HeightOf(grown.Left, grown.Bottom), 0f, 0f);
            perColumn = HeightOf(grown.Left + 1, grown.Bottom) - first;
            perRow = HeightOf(grown.Left, grown.Bottom + 1) - first;
            for (var y = bottom; y <= top; y++)
            {
                for (var x = left; x <= right; x++)
                {
                    if (x < right && y < top && (isTaken[y * columns + x] || areas[y * columns + x] != grown.Area))
                        return false;
                    if (MathF.Abs(first + (x - grown.Left) * perColumn + (y - grown.Bottom) * perRow - HeightOf(x, y)) > Flatness)
                        return false;
                }
            }
            return true;
        }
    }

    /// <summary>Cuts the rectangles into triangles whose edges end wherever a neighbour has a corner.</summary>
    private NavigationMesh Triangulate(List<Rectangle> rectangles)
    {
        var points = new List<Vector3>();
        var corners = new List<int>();
        var areasMade = new List<byte>();
        var pointAt = new int[heights.Length];
        Array.Fill(pointAt, -1);
        foreach (var (left, bottom, right, top, _) in rectangles)
        {
            foreach (var (column, row) in (ReadOnlySpan<(int, int)>)[(left, bottom), (right, bottom), (right, top), (left, top)])
            {
                ref var point = ref pointAt[row * (columns + 1) + column];
                if (point >= 0)
                    continue;
                point = points.Count;
                points.Add(AtWall(column, row));
            }
        }

        var rim = new List<int>();
        foreach (var rectangle in rectangles)
        {
            rim.Clear();
            var (left, bottom, right, top, area) = rectangle;
            for (var x = left; x < right; x++)
                AddToRim(x, bottom);
            for (var y = bottom; y < top; y++)
                AddToRim(right, y);
            for (var x = right; x > left; x--)
                AddToRim(x, top);
            for (var y = top; y > bottom; y--)
                AddToRim(left, y);

            if (rim.Count == 4)
            {
                corners.AddRange([rim[0], rim[1], rim[2], rim[0], rim[2], rim[3]]);
                areasMade.AddRange([area, area]);
                continue;
            }

            var middle = points.Count;
            points.Add((points[pointAt[bottom * (columns + 1) + left]] + points[pointAt[top * (columns + 1) + right]]) / 2);
            for (var i = 0; i < rim.Count; i++)
            {
                corners.AddRange([middle, rim[i], rim[(i + 1) % rim.Count]]);
                areasMade.Add(area);
            }
        }
        return new([.. points], [.. corners], [.. areasMade]);

        void AddToRim(int column, int row)
        {
            if (pointAt[row * (columns + 1) + column] is >= 0 and var point)
                rim.Add(point);
        }
    }

    private static Vector2 OnMap(Vector3 point) => new(point.X, point.Z);

    private int Column(float x) => Math.Clamp((int)MathF.Floor((x - origin.X) / Fineness), 0, columns - 1);

    private int Row(float z) => Math.Clamp((int)MathF.Floor((z - origin.Y) / Fineness), 0, rows - 1);

    private Vector3 PointAt(float column, float row, float height) => new(origin.X + column * Fineness, height, origin.Y + row * Fineness);

    private float HeightOf(int column, int row) => heights[row * (columns + 1) + column];

    private readonly record struct Rectangle(int Left, int Bottom, int Right, int Top, byte Area);

    /// <summary>A box, turned, with a radius around it.</summary>
    private readonly record struct Obstacle(Vector3 Center, Quaternion FromWorld, Vector3 Half, float Radius, byte Area)
    {
        public float DistanceTo(Vector3 feet, Vector3 head)
        {
            var (own, other) = Nearest.OfBox(Half, Vector3.Transform(feet - Center, FromWorld), Vector3.Transform(head - Center, FromWorld));
            return Vector3.Distance(own, other) - Radius;
        }
    }
}
