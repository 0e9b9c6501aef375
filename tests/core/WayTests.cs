/*
 * Checks path finding and physics queries against a small world that the constructor builds anew
 * for each test. The navigation tests walk on its two floors, centred at x = 0 and x = 100, and
 * the physics tests add their own balls or use hand-made hits.
 */
using System.Numerics;
using Brask;
using Engine;

namespace Tests.Core;

/// <summary>Two floors of 40 by 40, out of reach of each other, with a wall across the first.</summary>
public class WayTests : HostTest
{
    public WayTests() : base(new PhysicsSystem(), new NavigationSystem())
    {
        var builder = new NavigationBuilder { Fineness = 0.5f, AgentRadius = 0.5f };
        foreach (var x in (float[])[0, 100])
            builder.AddGround([new(x - 20, 0, -20), new(x - 20, 0, 20), new(x + 20, 0, 20), new(x + 20, 0, -20)], [0, 1, 2, 0, 2, 3], Matrix4x4.Identity);
        builder.AddBox(Matrix4x4.CreateTranslation(0, 1, 0), new(20, 2, 1));
        // The object stays inactive until its ground has a mesh, so the component never becomes
        // active without one.
        var map = new SceneObject("map") { Active = false };
        map.Add<NavigationGround>().Mesh = builder.Build();
        map.Active = true;
    }

    [Fact]
    public void Distances_on_foot()
    {
        // A start 8 above the floor still finds it, and only the 5 along the floor count; from 12
        // above, the last case, the answer is -1. Floors without a connection give 9999.
        Assert.Equal(5, Distance(new(15, 8, 5), new(15, 0, 10)), 0.3f);
        Assert.True(Distance(new(0, 0, -5), new(0, 0, 5)) > 20);
        Assert.Equal(0, Distance(new(15, 0, 5), new(15, 0, 5)));
        Assert.Equal(9999, Distance(new(15, 0, 5), new(100, 0, 0)));
        Assert.Equal(-1, Distance(new(15, 12, 5), new(15, 0, 10)));

        static float Distance(Vector3 from, Vector3 to) => UtilCode.Object3D.CalculatePathDistance(from, to, useWayPointSystem: false);
    }

    [Fact]
    public void A_dash_needs_a_way_without_sharp_turns()
    {
        Assert.True(UtilCode.Object3D.CheckDashAvailable(new(15, 0, -5), Vector3.UnitZ, 10));
        Assert.False(UtilCode.Object3D.CheckDashAvailable(new(0, 0, -5), Vector3.UnitZ, 10));
        Assert.True(UtilCode.Object3D.IsDirectPath(new(15, 0, -5), new(15, 0, 5), out _));
    }

    [Fact]
    public void Hits_are_handed_out_without_allocating_and_no_more_than_64()
    {
        // The balls lie at z = 2 to 71, all within the ray's 100, so only the limit of 64 can
        // shorten the result.
        for (var i = 0; i < 70; i++)
            new SceneObject("ball") { Position = new(0, 0, 2 + i) }.Add<SphereCollider>();
        Step();
        var count = 0;
        Assert.Equal(0, Allocations.Of(() =>
        {
            count = PhysicsUtility.RaycastAll(Vector3.Zero, Vector3.UnitZ, 100, -1).Length;
            PhysicsUtility.OverlapSphere(Vector3.Zero, 100, -1);
        }));
        Assert.Equal(64, count);
    }

    [Fact]
    public void What_was_touched_from_the_start_counts_as_nearest()
    {
        // The last value decides only when it is 0, which wins although its point is 9 away.
        // Otherwise the point nearest to the given position wins: 1 away with a 3 beats 2 away
        // with a 1.
        CastHit[] hits = [new(null!, new(1, 0, 0), default, 3), new(null!, new(9, 0, 0), default, 0), new(null!, new(2, 0, 0), default, 1)];
        Assert.Equal(hits[1], PhysicsUtility.GetNearestCollider(Vector3.Zero, hits));
        Assert.Equal(hits[0], PhysicsUtility.GetNearestCollider(Vector3.Zero, [hits[2], hits[0]]));
        Assert.Null(PhysicsUtility.GetNearestCollider(Vector3.Zero, []));
    }
}
