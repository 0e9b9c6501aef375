/*
 * Places colliders and compares the results of rays, moving shapes and overlaps with distances
 * worked out by hand or by a plain search through all objects. Queries write into the two buffers
 * and return how many entries count; Told and Overlapped turn these into text, so that order is
 * checked as well. Many tests move or change colliders and ask again without a step between, since
 * queries must see the present state.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class PhysicsTests() : HostTest(new PhysicsSystem())
{
    private const int All = -1;

    /// <summary>
    /// Reused by the queries of a test, so entries beyond the returned count may stem from an
    /// earlier one. The length also limits how many hits can be returned.
    /// </summary>
    private readonly CastHit[] hits = new CastHit[64];
    private readonly Collider[] found = new Collider[64];

    private static T Make<T>(string name, Vector3 position, int layer = 0) where T : Collider =>
        new SceneObject(name) { LocalPosition = position, Layer = layer }.Add<T>();

    private static MeshCollider MakeGround()
    {
        var ground = Make<MeshCollider>("ground", Vector3.Zero);
        ground.Mesh = new ColliderMesh([new(-99, 0, -99), new(-99, 0, 99), new(99, 0, 99), new(99, 0, -99)], [0, 1, 2, 0, 2, 3]);
        return ground;
    }

    /// <summary>
    /// Gives name and distance of the first hits, rounded to two decimals with trailing zeros left
    /// out: 3.586 becomes 3.59.
    /// </summary>
    private string Told(int count) => string.Join(" ", hits.Take(count).Select(hit => $"{hit.Collider.Name}:{hit.Distance:0.##}"));

    private string Overlapped(int count) => string.Join(" ", found.Take(count).Select(collider => collider.Name));

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 0.002f, $"expected {expected}, got {actual}");

    [Fact]
    public void A_large_mesh_is_hit_wherever_it_is_looked_for()
    {
        const int Side = 30;
        // A grid of 31 by 31 points whose height equals x, so a ray straight down must hit at y =
        // x.
        Vector3[] points = [.. Enumerable.Range(0, (Side + 1) * (Side + 1)).Select(static i => new Vector3(i % (Side + 1), i % (Side + 1), i / (Side + 1)))];
        // Points on the last row and column start no cell, which leaves 900 cells of two
        // triangles. The neighbour along x is at i + 1, the one along z at i + 31.
        int[] corners = [.. Enumerable.Range(0, points.Length).Where(i => points[i] is { X: < Side, Z: < Side })
            .SelectMany(static i => (int[])[i, i + Side + 1, i + 1, i + 1, i + Side + 1, i + Side + 2])];
        var ramp = Make<MeshCollider>("ramp", Vector3.Zero);
        ramp.Mesh = new ColliderMesh(points, corners);
        Step();

        // The first place comes again at the end, after searches elsewhere in the mesh.
        foreach (var (x, z) in ((float, float)[])[(0.3f, 29.6f), (29.4f, 0.2f), (14.7f, 15.1f), (0.3f, 29.6f)])
        {
            Assert.True(Physics.CastRay(new(x, 100, z), -Vector3.UnitY, 200, All, out CastHit hit));
            Near(new(x, x, z), hit.Point);
        }
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(1e30f)]
    public void What_stands_nowhere_takes_no_other_collider_away(float nowhere)
    {
        Make<BoxCollider>("wall", new(0, 0, 5));
        // One collider is lost after it had a proper place, the other never had one; both must
        // leave the wall to be found.
        var lost = Make<SphereCollider>("lost", new(0, 0, 9));
        var comesLost = Make<SphereCollider>("comes lost", new(nowhere, 0, 0));
        Step();
        lost.Owner.LocalPosition = new(0, nowhere, 0);
        Step();
        Assert.Equal("wall:4.5", Told(Physics.CastRay(default, Vector3.UnitZ, 50, All, hits)));

        (lost.Owner.LocalPosition, comesLost.Owner.LocalPosition) = (new(0, 0, 8), new(0, 0, 12));
        // Back in proper places, both are found again without a step. Each sphere is met 0.5
        // before its middle.
        Assert.Equal("wall:4.5 lost:7.5 comes lost:11.5", Told(Physics.CastRay(default, Vector3.UnitZ, 50, All, hits)));
    }

    [Fact]
    public void Casts_find_every_shape_on_their_way_the_nearest_first()
    {
        MakeGround();
        var box = Make<BoxCollider>("box", new(0, 5, 20));
        box.Size = new(2, 4, 1);
        // The scale doubles the depth of 1, so the box reaches from z = 19 to 21.
        box.Owner.LocalScale = new(1, 1, 2);
        Make<CapsuleCollider>("capsule", new(0, 5, 10));
        Make<SphereCollider>("sphere", new(0, 5, 5)).Radius = 1;

        Assert.Equal("sphere:4 capsule:9.5 box:19", Told(Physics.CastRay(new(0, 5, 0), Vector3.UnitZ, 50, All, hits)));
        Near(new(0, 5, 19), hits[2].Point);
        Near(-Vector3.UnitZ, hits[2].Normal);
        // The direction has a length of 3, yet distances count in plain units: 5 − 1 − 0.5 is 3.5,
        // and 10 − 0.5 − 0.5 is 9. The box would be met at 18.5, beyond the limit of 15.
        Assert.Equal("sphere:3.5 capsule:9", Told(Physics.CastSphere(new(0, 5, 0), 0.5f, new(0, 0, 3), 15, All, hits)));

        // Off the middle by 1.2 with radii of 1.5 together: 0.9 before it.
        Assert.Equal("sphere:4.1", Told(Physics.CastSphere(new(1.2f, 5, 0), 0.5f, Vector3.UnitZ, 8, All, hits)));
        // The capsule's lowest point is 1 below its lower end, at y = 3, so it moves 3 down to the
        // ground.
        Assert.Equal("ground:3", Told(Physics.CastCapsule(new(30, 4, 0), new(30, 6, 0), 1, -Vector3.UnitY, float.MaxValue, All, hits)));
        Near(new(30, 0, 0), hits[0].Point);

        // Turned by 45 degrees, the box points an edge at the sphere: 20 − √2 is about 18.59,
        // which is 3.59 from the start at 15. Its top stays at y = 7, so the ray from 1400 travels
        // 1393.
        box.Owner.LocalAngles = new(0, 45, 0);
        Assert.True(Physics.CastRay(new(0, 1400, 20), -Vector3.UnitY, float.PositiveInfinity, All, out var nearest));
        Assert.Equal(("box", 1393f), (nearest.Collider.Name, nearest.Distance));
        Assert.Equal("box:3.59", Told(Physics.CastSphere(new(0, 5, 15), 0.0001f, Vector3.UnitZ, 9, All, hits)));
    }

    [Fact]
    public void What_a_cast_starts_in_is_met_at_once_but_hidden_from_rays()
    {
        Make<SphereCollider>("sphere", Vector3.Zero).Radius = 2;
        Make<BoxCollider>("box", Vector3.Zero).Size = new(3);
        Make<CapsuleCollider>("next", new(0, 0, 5));

        // The ray starts inside sphere and box and passes over both. A moving sphere reports them
        // at distance 0, even with no direction or no way to go.
        Assert.Equal("next:3.5", Told(Physics.CastRay(new(0, 0, 1), Vector3.UnitZ, 9, All, hits)));
        Assert.Equal("sphere:0 box:0 next:2.5", Told(Physics.CastSphere(new(0, 0, 1), 1, Vector3.UnitZ, 9, All, hits)));
        Assert.Equal("sphere:0 box:0", Told(Physics.CastSphere(new(0, 0, 1), 1, Vector3.Zero, 9, All, hits)));
        Assert.Equal("sphere:0 box:0", Told(Physics.CastSphere(new(0, 0, 1), 1, Vector3.UnitZ, 0, All, hits)));
        // NaN spreads through a sum, so one check covers both values, which have to be usable
        // although there was no movement.
        Assert.False(float.IsNaN(hits[0].Point.X + hits[0].Normal.X));
    }

    [Fact]
    public void Queries_see_layers_triggers_and_the_present_moment()
    {
        var parent = new SceneObject("parent");
        var low = Make<SphereCollider>("low", Vector3.Zero, layer: 3);
        var high = Make<SphereCollider>("high", new(0, 1, 0), layer: 31);
        // The parent is still at the origin here, so low stays where it is and moves only along
        // with the parent later.
        low.Owner.SetParent(parent);
        high.IsTrigger = true;
        Assert.Equal("low high", Overlapped(Physics.OverlapSphere(Vector3.Zero, 1, All, found)));
        // A layer is one bit of the mask; 31 is the sign bit, so this mask is a negative number
        // that must work like the others.
        Assert.Equal("high", Overlapped(Physics.OverlapSphere(Vector3.Zero, 1, 1 << 31, found)));

        Host.System<PhysicsSystem>().HitsTriggers = false;
        Assert.Equal("low", Overlapped(Physics.OverlapSphere(Vector3.Zero, 1, All, found)));
        parent.Position = new(9, 0, 0);
        Assert.Equal(0, Physics.OverlapSphere(Vector3.Zero, 1, All, found));
        // The centre makes up for the parent's move by 9, which brings the shape back to the
        // origin.
        low.Center = new(-9, 0, 0);
        Assert.Equal(1, Physics.OverlapSphere(Vector3.Zero, 1, All, found));
        low.Enabled = false;
        Assert.Equal(0, Physics.OverlapSphere(Vector3.Zero, 1, All, found));
        low.Enabled = true;
        Assert.Equal(1, Physics.OverlapSphere(Vector3.Zero, 1, All, found));
        // Destroying the parent takes the child's collider away at once as well.
        parent.Destroy();
        Assert.Equal(0, Physics.OverlapSphere(Vector3.Zero, 1, All, found));
    }

    [Fact]
    public void Thousands_are_searched_without_a_miss_and_without_allocating()
    {
        var random = new System.Random(7);
        // ToArray makes the balls just once; a lazy sequence would make new ones at each pass.
        var balls = Enumerable.Range(0, 3000).Select(i => Make<SphereCollider>($"{i}", Anywhere())).ToArray();
        // So large that it is everywhere.
        Make<SphereCollider>("all", Vector3.Zero, layer: 1).Radius = 2147483648f;
        var many = new Collider[balls.Length];
        for (var round = 0; round < 20; round++)
        {
            // Moves every seventh ball, from another start each round, so most keep their place
            // while some must be found in a new one.
            for (var i = round; i < balls.Length; i += 7)
                balls[i].Owner.Position = Anywhere();
            var (center, radius) = (Anywhere(), 5 + round * 3);
            var count = Physics.OverlapSphere(center, radius, 1, many);
            // The plain search adds the ball's own radius of 0.5 and keeps the order of creation,
            // in which the query has to answer too. The buffer has room for all balls, so nothing
            // is cut off.
            Assert.Equal(balls.Where(ball => Vector3.Distance(ball.Owner.Position, center) <= radius + 0.5f), many.Take(count));
        }
        // A sphere of radius 30 sweeps about three tenths of the field, far more balls than the
        // buffer holds; the count stops at its length.
        Assert.Equal(64, Physics.CastSphere(new(-200, 0, 0), 30, Vector3.UnitX, 400, 1, hits));
        Assert.Equal(1, Physics.OverlapSphere(new(9999, 0, 0), 1, All, found));
        // Lets a few steps pass before allocations are counted, so that work left over from the
        // many moves is not included.
        Step(3);

        Assert.Equal(0, Allocations.Of(() =>
        {
            foreach (var ball in balls.AsSpan(0, 30))
            {
                ball.Owner.Position += Vector3.UnitX;
                Physics.CastSphere(Vector3.Zero, 1, Vector3.UnitX, 100, All, hits);
                Physics.CastRay(Vector3.Zero, Vector3.UnitX, 100, All, out _);
                Physics.OverlapSphere(Vector3.Zero, 20, All, found);
                Step();
            }
        }));

        // Takes x, y and z from the seeded generator in this order, so a run repeats as long as
        // the calls keep theirs.
        Vector3 Anywhere() => new(random.NextSingle() * 200 - 100, random.NextSingle() * 10, random.NextSingle() * 200 - 100);
    }
}
