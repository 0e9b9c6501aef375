/*
 * Walks agents over a built navigation mesh and checks where they end up, how long their paths are
 * and what obstacles, links and walls do to them. The constructor lays a field of 40 by 40 with a
 * wall across its middle; some tests put another mesh in its place. Make sets an agent on the
 * ground, GoTo gives it a path, and Step lets it walk, while Move pushes it by hand without a
 * path. Agents go at 6 units a second and 60 steps make a second, so a step is 0.1 units.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class AgentTests : HostTest
{
    public AgentTests() : base(new NavigationSystem())
    {
        var builder = new NavigationBuilder { Fineness = 0.5f, AgentRadius = 0.5f };
        builder.AddGround([new(-20, 0, -20), new(-20, 0, 20), new(20, 0, 20), new(20, 0, -20)], [0, 1, 2, 0, 2, 3], Matrix4x4.Identity);
        // The wall covers x -10 to 10 and z -0.5 to 0.5. With the agents' radius of 0.5, the way
        // round begins near x 10.5, and the field ends at 19.5 for them.
        builder.AddBox(Matrix4x4.CreateTranslation(0, 1, 0), new(20, 2, 1));
        // Kept inactive until the mesh is set, so that the ground has it when it comes to life.
        var map = new SceneObject("map") { Active = false };
        map.Add<NavigationGround>().Mesh = builder.Build();
        map.Active = true;
    }

    private static NavigationAgent Make(Vector3 position)
    {
        var agent = new SceneObject("agent") { Position = position }.Add<NavigationAgent>();
        agent.Speed = 6;
        return agent;
    }

    private static void Near(Vector3 expected, Vector3 actual, float slack = 0.01f) =>
        Assert.True((expected - actual).Length() <= slack, $"expected {expected}, got {actual}");

    [Theory]
    [InlineData(ObstacleShape.Capsule)]
    [InlineData(ObstacleShape.Box)]
    public void An_obstacle_is_walked_around_while_it_stands(ObstacleShape shape)
    {
        var obstacle = new SceneObject("obstacle") { Position = new(0.2f, 0, -10), LocalAngles = new(0, 30, 0) }.Add<NavigationObstacle>();
        (obstacle.Shape, obstacle.Radius, obstacle.Size) = (shape, 1.5f, new(3));
        var agent = Make(new(-6, 0, -10));
        // An obstacle cuts the mesh only after it has stood still for a while, hence the second of
        // waiting before the path is sought.
        Step(60);

        agent.GoTo(new(6, 0, -10));
        for (var frame = 0; frame < 200; frame++)
        {
            Step();
            // The obstacle reaches 1.5 from its middle; 1.3 leaves a little slack for the cut
            // corners.
            Assert.True(Vector3.Distance(agent.Position, obstacle.Owner.Position) > 1.3f, $"at {agent.Position}");
        }
        Near(new(6, 0, -10), agent.Position);

        obstacle.Owner.Position += new Vector3(0.5f, 0, 0);
        Step(2);
        agent.GoTo(new(-6, 0, -10));
        // Having just moved, the obstacle cuts nothing for now, so the path is straight and has
        // only its start and its goal.
        Assert.Equal(2, agent.CornerCount);
    }

    /// <summary>Among other players somebody stops or walks on several times a second.</summary>
    [Fact]
    public void An_obstacle_that_comes_or_goes_leaves_the_rest_of_a_large_mesh_as_it_is()
    {
        const int Side = 60;
        // Point number p lies at x p / 60 and z p % 60. Leaving out the last point of each row
        // keeps a square from joining two rows, and each of the 59 * 59 squares gives two
        // triangles with one area byte each.
        NavigationSystem.Running!.Mesh = new(
            [.. Enumerable.Range(0, Side * Side).Select(static point => new Vector3(point / Side, 0, point % Side))],
            [.. Enumerable.Range(0, Side * (Side - 1)).Where(static first => first % Side < Side - 1).SelectMany(static first => (int[])[first, first + 1, first + Side + 1, first, first + Side + 1, first + Side])],
            new byte[2 * (Side - 1) * (Side - 1)]);
        var obstacle = new SceneObject("obstacle") { Position = new(30, 0, 30) }.Add<NavigationObstacle>();
        obstacle.TimeToStand = 0;
        // Lets the obstacle stand once before counting, so the work of the first time is left out.
        Step(40);
        // Copying the mesh's points and indices alone would take 43,200 + 83,544 bytes, more than
        // the limit, so a change has to stay local.
        Assert.InRange(Allocations.Of(() =>
        {
            obstacle.Enabled = !obstacle.Enabled;
            Step(40);
        }), 0, 100_000);
    }

    /// <summary>As a gate that one side walks through.</summary>
    [Fact]
    public void An_obstacle_may_be_open_to_some()
    {
        var gate = new SceneObject("gate") { Position = new(0, 0, -10) }.Add<NavigationObstacle>();
        (gate.Shape, gate.Size, gate.TimeToStand, gate.OpenTo) = (ObstacleShape.Box, new(8, 3, 1), 0, 4);
        var (friend, stranger) = (Make(new(0, 0, -12)), Make(new(1, 0, -12)));
        // All areas but 4, the one the gate is open to. The friend keeps its default areas.
        stranger.Areas = ~(1 << 4);
        Step();
        Assert.Equal((true, false), (GoesThrough(friend), GoesThrough(stranger)));
        gate.OpenTo = null;
        Step(30);
        Assert.False(GoesThrough(friend));

        // Only looks for a path and moves nobody. Two corners mean a straight line through the
        // gate; a way around it has more.
        static bool GoesThrough(NavigationAgent agent)
        {
            var path = new NavigationPath();
            return agent.FindPath(agent.Position with { Z = -8 }, path) && path.Count == 2;
        }
    }

    /// <summary>On a ring of squares, of which the first and the last touch at a corner.</summary>
    [Theory]
    [InlineData(1, 3)]
    [InlineData(3, 1)]
    public void An_agent_at_a_corner_between_two_pieces_of_ground_walks_on_either(float from, float to)
    {
        (int X, int Z)[] ring = [(0, 0), (-1, 0), (-1, 1), (-1, 2), (0, 2), (1, 2), (1, 1)];
        NavigationSystem.Running!.Mesh = new(
            [.. Enumerable.Range(0, 16).Select(static point => new Vector3(2 * (point / 4 - 1), 0, 2 * (point % 4)))],
            [.. ring.Select(static square => 4 * (square.X + 1) + square.Z).SelectMany(static first => (int[])[first, first + 1, first + 5, first, first + 5, first + 4])],
            new byte[2 * ring.Length]);
        var agent = Make(new(from, 0, from));
        Step();
        // Puts the agent exactly on the shared corner, from (1, 1) or from (3, 3), where it could
        // belong to either square.
        agent.Move(new(2 - from, 0, 2 - from));
        agent.GoTo(new(to, 0, to));
        // Enough for 20 units, so the goal is reached even if the path leads once around the ring.
        Step(200);
        Near(new(to, 0, to), agent.Position);
    }

    [Fact]
    public void A_link_leads_through_a_wall_for_those_who_may_use_its_area()
    {
        // The link's ends and area are set before its object becomes active.
        var link = new SceneObject("link") { Active = false }.Add<NavigationLink>();
        (link.From, link.To, link.Area) = (new(0, 0, -1.5f), new(0, 0, 1.5f), 4);
        link.Owner.Active = true;
        var (agent, stranger) = (Make(new(-2, 0, -5)), Make(new(2, 0, -5)));
        stranger.Areas = ~(1 << 4);
        Step();

        agent.GoTo(new(-2, 0, 5));
        stranger.GoTo(new(2, 0, 5));
        // Through the link it is about 4 + 3 + 4 = 11 units; round the end of the wall it is about
        // 9.4 + 2 + 9.4 = 20.8.
        Assert.True(agent.RemainingDistance < 12 && stranger.RemainingDistance > 20);
        Step(130);
        Near(new(-2, 0, 5), agent.Position);

        link.Enabled = false;
        Step();
        agent.GoTo(new(-2, 0, -5));
        Assert.True(agent.RemainingDistance > 20);
    }

    [Fact]
    public void A_link_leads_after_somebody_who_walks_on()
    {
        var gate = new SceneObject("gate") { Position = new(0, 0, -10), Active = false };
        var (wall, link) = (gate.Add<NavigationObstacle>(), gate.Add<NavigationLink>());
        (wall.Shape, wall.Size, wall.TimeToStand, link.From, link.To) = (ObstacleShape.Box, new(9, 3, 1), 0, new(0, 0, -1.6f), new(0, 0, 1.6f));
        gate.Active = true;
        var agent = Make(new(0.5f, 0, -14));
        Step(2);
        for (var frame = 0; frame < 120; frame++)
        {
            // A new goal in every frame, also while the agent is on the link, must neither stop it
            // nor send it back. The last goal is at x 1.19.
            agent.GoTo(new(frame * 0.01f, 0, -6));
            Step();
        }
        Near(new(1.2f, 0, -6), agent.Position, slack: 0.1f);
    }

    [Fact]
    public void An_agent_walks_to_its_goal_and_keeps_its_path()
    {
        var agent = Make(new(0, 0.5f, -5));
        Near(new(0, 0, -5), agent.Owner.Position);
        Assert.True(agent.GoTo(new(1, 0, 5)));
        // Start, two corners at the end of the wall, and the goal.
        Assert.Equal(4, agent.CornerCount);
        var whole = agent.RemainingDistance;

        Step(60);
        Assert.Equal(whole - 6, agent.RemainingDistance, 0.3f);
        // It still heads for the first corner, at about (10.35, -0.86) seen from the start at (0,
        // -5).
        Near(Vector3.Normalize(new(10.35f, 0, 4.14f)), agent.Owner.Forward);

        agent.IsStopped = true;
        Step(30);
        Assert.Equal(whole - 6, agent.RemainingDistance, 0.3f);
        agent.IsStopped = false;
        agent.StoppingDistance = 2;
        Step(240);
        Assert.Equal(2, agent.RemainingDistance, 0.01f);
        // No new GoTo: the path was kept while the agent stood 2 before its goal, and it walks the
        // rest.
        agent.StoppingDistance = 0;
        Step(60);
        Near(new(1, 0, 5), agent.Owner.Position);
        Assert.True(agent.HasPath);
        Assert.Equal((1, 0f), (agent.CornerCount, agent.RemainingDistance));
    }

    [Fact]
    public void Moved_by_hand_it_slides_along_walls_and_never_leaves_the_mesh()
    {
        var agent = Make(new(0, 0, -3));
        for (var i = 0; i < 60; i++)
            agent.Move(new(0.1f, 0, 0.1f));
        // The wall stops z at -1, while x goes on by 60 * 0.1 = 6.
        Near(new(6, 0, -1), agent.Owner.Position, 0.1f);
        for (var i = 0; i < 200; i++)
            agent.Move(new(0.1f, 0, 0.1f));
        // About 45 moves bring it to the end of the wall at 10.5. The other 155 carry z from -1 to
        // 14.5, while x stops at the edge, 19.5.
        Near(new(19.5f, 0, 14.5f), agent.Owner.Position, 1f);
        agent.Move(new(100, 0, 100));
        Near(new(19.5f, 0, 19.5f), agent.Owner.Position, 0.05f);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(45)]
    [InlineData(70)]
    public void No_wall_that_stands_askew_catches_who_walks_along_it(float turn)
    {
        var builder = new NavigationBuilder { Fineness = 0.4f };
        builder.AddGround([new(-20, 0, -20), new(-20, 0, 20), new(20, 0, 20), new(20, 0, -20)], [0, 1, 2, 0, 2, 3], Matrix4x4.Identity);
        var wall = Matrix4x4.CreateRotationY(-turn * Angles.ToRadians);
        builder.AddBox(wall, new(16, 4, 1));
        Host.System<NavigationSystem>().Mesh = builder.Build();

        var agent = Make(Vector3.Transform(new(-6, 0, -2), wall));
        var way = Vector3.TransformNormal(new(0.05f, 0, 0.1f), wall);
        for (var i = 0; i < 200; i++)
            agent.Move(way);
        // Turns the place back into the wall's own directions; for a rotation the transpose is the
        // inverse. Sliding freely it would come from -6 to -6 + 200 * 0.05 = 4, whereas being
        // caught would leave it below 2.
        Assert.InRange(Vector3.Transform(agent.Owner.Position, Matrix4x4.Transpose(wall)).X, 2, 9);
    }

    [Fact]
    public void Off_the_mesh_it_does_nothing_until_it_is_put_back()
    {
        var agent = Make(new(0, 50, 0));
        Assert.False(agent.IsOnMesh || agent.GoTo(new(5, 0, 5)));
        agent.Move(Vector3.UnitX);
        Step();
        Near(new(0, 50, 0), agent.Owner.Position);

        Assert.False(agent.Warp(new(0, 30, 0)));
        Assert.True(agent.Warp(new(5, 1, 5)));
        Near(new(5, 0, 5), agent.Owner.Position);
        agent.Enabled = false;
        // Moved while disabled, the agent takes up its new place on the mesh when it is enabled
        // again, so Move starts from x 7.
        agent.Owner.Position = new(7, 0, 7);
        agent.Enabled = true;
        agent.Move(Vector3.UnitX);
        Near(new(8, 0, 7), agent.Owner.Position);

        Loaded.First<NavigationGround>()!.Enabled = false;
        Assert.False(agent.IsOnMesh);
    }

    [Fact]
    public void Walkers_get_past_each_other_and_push_nobody_who_stands()
    {
        // Stands right on the line that both walkers take, so they have to get round it as well as
        // round each other.
        var standing = Make(new(0, 0, -10));
        var strong = Make(new(-8, 0, -10));
        var weak = Make(new(8, 0, -10));
        strong.Priority = 10;
        strong.GoTo(new(8, 0, -10));
        weak.GoTo(new(-8, 0, -10));
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < 300; i++)
        {
            Step();
            nearest = MathF.Min(nearest, Vector3.Distance(strong.Position, weak.Position));
        }
        Near(new(0, 0, -10), standing.Position);
        Near(new(8, 0, -10), strong.Position);
        Near(new(-8, 0, -10), weak.Position);
        Assert.True(nearest > 0.7f, $"they came as near as {nearest}");
    }
}
