/*
 * Builds small navigation meshes and checks nearest points, paths and storage against places
 * worked out by hand. The constructor puts one shared map into the host's NavigationSystem, and
 * the static Navigation calls answer from it; the maze test swaps in a mesh of its own first.
 * FindPath writes its outcome into a reused NavigationPath, so status, corners and length must be
 * read before the next search into the same object.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class NavigationTests : HostTest
{
    /// <summary>
    /// Has all bits set, so an area passes whatever its number. A mask holds one bit per area, as
    /// in ~(1 &lt;&lt; Water) below.
    /// </summary>
    private const int All = -1;
    private const byte Water = 4;

    private readonly NavigationPath path = new();

    /// <summary>
    /// The map is built once for all tests, but each gets a new NavigationSystem, so assigning
    /// another mesh there leaves Map alone.
    /// </summary>
    public NavigationTests() : base(new NavigationSystem()) => Host.System<NavigationSystem>().Mesh = Map;

    /// <summary>
    /// A field from −20 to 20 with a wall from −10 to 10 across its middle, a ramp at x = 20 up to a terrace, a strip of
    /// water at z = −15, a steep bank behind the terrace, a small yard between four walls, and an island at x = 40.
    /// </summary>
    private static NavigationMesh Map { get; } = MakeMap();

    private static NavigationMesh MakeMap()
    {
        var builder = new NavigationBuilder { Fineness = 0.5f, AgentRadius = 0.5f };
        AddSquare(new(-20, 0, -20), new(20, 0, 20));
        AddSquare(new(20, 0, -5), new(30, 5, 5));
        AddSquare(new(30, 5, -5), new(32, 5, 5));
        // Rises 10 over a length of 2, about 79 degrees, where the ramp rises 5 over 10, about 27.
        // The steepest walkable slope must lie between the two.
        AddSquare(new(32, 5, -5), new(34, 15, 5));
        AddSquare(new(40, 0, -5), new(50, 0, 5));
        builder.AddBox(Matrix4x4.CreateTranslation(0, 1, 0), new(20, 2, 1));
        builder.AddBox(Matrix4x4.CreateTranslation(-15, 4, 10), new(4, 1, 4));
        builder.AddBox(Matrix4x4.CreateTranslation(0, 0, -15), new(40, 1, 2), Water);
        builder.AddCapsule(new(15, 0, 15), new(15, 2, 15), 1);
        // Four walls, 1 thick and 4 long, stand 1.5 from (5, 16), so they overlap at the corners
        // and close in a space of 2 by 2.
        foreach (var (x, z) in ((int, int)[])[(-1, 0), (1, 0), (0, -1), (0, 1)])
            builder.AddBox(Matrix4x4.CreateTranslation(5 + x * 1.5f, 1, 16 + z * 1.5f), new(x == 0 ? 4 : 1, 2, z == 0 ? 4 : 1));
        return builder.Build();

        // Height changes along x only: both corners at low.X get low.Y, both at high.X get high.Y.
        // The triangles are wound so that their normals point up.
        void AddSquare(Vector3 low, Vector3 high) => builder.AddGround(
            [low, new(low.X, low.Y, high.Z), high, new(high.X, high.Y, low.Z)], [0, 1, 2, 0, 2, 3], Matrix4x4.Identity);
    }

    private static void Near(Vector3 expected, Vector3 actual, float slack = 0.01f) =>
        Assert.True((expected - actual).Length() <= slack, $"expected {expected}, got {actual}");

    /// <summary>
    /// A miss must also leave the point at zero, since both checks run either way. Found points
    /// keep the agent's radius from walls and edges: half the wall's thickness, 0.5, plus 0.5 gives
    /// z = 1, and the field's edge at −20 becomes −19.5. With a radius of 0 only a point on the
    /// ground itself is found, as the second and third rows show.
    /// </summary>
    [Theory]
    [InlineData(5, 0.5f, 5, 1, true, 5, 0, 5)]
    [InlineData(5, 0, 5, 0, true, 5, 0, 5)]
    [InlineData(5, 0.5f, 5, 0, false, 0, 0, 0)]
    [InlineData(0, 0, 0.2f, 3, true, 0, 0, 1)] // beside the wall, as far as an agent is wide
    [InlineData(25, 2.5f, 0, 0.1f, true, 25, 2.5f, 0)] // on the ramp
    [InlineData(33, 10, 0, 2, false, 0, 0, 0)] // the bank is too steep
    [InlineData(-15, 0, 10, 0, true, -15, 0, 10)] // below what hangs high enough
    [InlineData(15, 0, 15, 1, false, 0, 0, 0)] // in the column
    [InlineData(5, 0, 16, 1, false, 0, 0, 0)] // the yard has no way out
    [InlineData(-30, 0, 3, 20, true, -19.5f, 0, 3)]
    [InlineData(500, 0, 0, 30, false, 0, 0, 0)]
    public void The_nearest_point_lies_on_free_ground(float x, float y, float z, float radius, bool found, float toX, float toY, float toZ)
    {
        Assert.Equal(found, Navigation.FindNearest(new(x, y, z), radius, All, out var nearest));
        Near(new(toX, toY, toZ), nearest, 0.02f);
    }

    [Fact]
    public void Paths_turn_only_where_they_must()
    {
        Assert.True(Navigation.FindPath(new(-15, 0, -8), new(15, 0, -3), All, path));
        Assert.Equal((PathStatus.Complete, 2), (path.Status, path.Count));

        // Start and goal in one place make a complete path of a single point.
        Navigation.FindPath(new(1, 0, 5), new(1, 0, 5), All, path);
        Assert.Equal((PathStatus.Complete, 1), (path.Status, path.Count));

        // Around the nearer end of the wall.
        Navigation.FindPath(new(2, 0, -3), new(2, 0, 3), All, path);
        // Start, two turns and goal. Each turn lies 0.5 diagonally off a wall corner at (10,
        // ±0.5): 0.5 / √2 is about 0.354, which gives 10.354 and 0.854, within the slack.
        Assert.Equal((PathStatus.Complete, 4), (path.Status, path.Count));
        Near(new(10.35f, 0, -0.86f), path[1]);
        Near(new(10.35f, 0, 0.86f), path[2]);
        // Two equal legs of 8.35 along x and 2.14 along z, about 8.62 each, and 1.72 between the
        // turns: 18.96 in all.
        Assert.Equal(1.72f + 2 * MathF.Sqrt(8.35f * 8.35f + 2.14f * 2.14f), path.Length, 0.02f);

        // Up the ramp: the path ends on the terrace, the goal hangs above it.
        Navigation.FindPath(new(0, 0, 8), new(31, 6, 0), All, path);
        Assert.Equal(PathStatus.Complete, path.Status);
        Near(new(31, 5, 0), path[path.Count - 1]);
    }

    [Fact]
    public void A_path_to_another_island_ends_as_near_as_one_can_get()
    {
        // A partial path returns true as well; only its status tells that the goal was missed. The
        // terrace ends at x = 32, less 0.5 for the agent's radius.
        Assert.True(Navigation.FindPath(new(15, 0, -3), new(45, 0, 2), All, path));
        Assert.Equal(PathStatus.Partial, path.Status);
        Near(new(31.5f, 5, 2), path[path.Count - 1]);

        // Without the water's bit the path stops at z = −14, right at the strip, with no agent's
        // radius taken off. With all areas allowed it runs straight through.
        Assert.True(Navigation.FindPath(new(0, 0, -10), new(3, 0, -18), ~(1 << Water), path));
        Assert.Equal(PathStatus.Partial, path.Status);
        Near(new(3, 0, -14), path[path.Count - 1]);
        Navigation.FindPath(new(0, 0, -10), new(3, 0, -18), All, path);
        Assert.Equal((PathStatus.Complete, 2), (path.Status, path.Count));

        // The goal hangs 12 above the ground, too far to be matched with it. The path still held
        // two points from the search before, so a count of 0 shows that a failed search clears it.
        Assert.False(Navigation.FindPath(new(0, 0, -10), new(3, 12, -18), All, path));
        Assert.Equal((PathStatus.Invalid, 0), (path.Status, path.Count));
    }

    [Fact]
    public void Ways_through_a_large_maze_stay_on_the_mesh_and_allocate_nothing()
    {
        // The fixed seed repeats the maze and the points, as long as the calls to Anywhere keep
        // their order.
        var random = new System.Random(5);
        var builder = new NavigationBuilder { Fineness = 0.5f };
        builder.AddGround([new(-99, 0, -99), new(-99, 0, 99), new(99, 0, 99), new(99, 0, -99)], [0, 1, 2, 0, 2, 3], Matrix4x4.Identity);
        // Anywhere also serves as an angle in radians here; the boxes are 1 to 12 long.
        for (var i = 0; i < 200; i++)
            builder.AddBox(Matrix4x4.CreateRotationY(Anywhere()) * Matrix4x4.CreateTranslation(Anywhere(), 1, Anywhere()), new(1 + i % 12, 2, 2));
        Host.System<NavigationSystem>().Mesh = builder.Build();

        var points = new List<Vector3>();
        while (points.Count < 200)
        {
            if (Navigation.FindNearest(new(Anywhere(), 0, Anywhere()), 1, All, out var point))
                points.Add(point);
        }

        var back = new NavigationPath();
        for (var i = 1; i < points.Count; i++)
        {
            Navigation.FindPath(points[i - 1], points[i], All, path);
            Navigation.FindPath(points[i], points[i - 1], All, back);
            // Both directions may choose different ways, so their lengths need only agree within a
            // factor of 1.25, whose inverse is 0.8. A partial path is left out, since it does not
            // end where the way back starts.
            if (path.Status == PathStatus.Complete)
                Assert.InRange(path.Length, back.Length * 0.8f, back.Length * 1.25f);
            for (var corner = 1; corner < path.Count; corner++)
            {
                // Samples each straight part at every twentieth of its length; the radius of 0.02
                // demands that a sample lies on the mesh, not just near it.
                for (var part = 0f; part <= 1; part += 0.05f)
                    Assert.True(Navigation.FindNearest(Vector3.Lerp(path[corner - 1], path[corner], part), 0.02f, All, out _));
            }
        }

        // The same pairs were searched above into the same path, so whatever grows on first use
        // has grown before allocations are counted.
        Assert.Equal(0, Allocations.Of(() =>
        {
            for (var i = 1; i < points.Count; i++)
                Navigation.FindPath(points[i - 1], points[i], All, path);
        }));

        float Anywhere() => random.NextSingle() * 196 - 98;
    }

    [Fact]
    public void A_stored_mesh_reads_back_and_a_damaged_one_is_refused()
    {
        var stream = new MemoryStream();
        Map.Write(stream);
        stream.Position = 0;
        var read = NavigationMesh.Read(stream);
        Assert.Equal(Map.Points, read.Points);
        Assert.Equal(Map.Corners, read.Corners);
        Assert.Equal(Map.Areas, read.Areas);

        // Cutting the last byte copies the array, so the second case still has the full length.
        // Fill changes the array itself and must come after the first check.
        var bytes = stream.ToArray();
        Assert.Throws<InvalidDataException>(() => NavigationMesh.Read(new MemoryStream(bytes[..^1])));
        bytes.AsSpan(4, 4).Fill(0x7F);
        Assert.Throws<InvalidDataException>(() => NavigationMesh.Read(new MemoryStream(bytes)));
    }
}
