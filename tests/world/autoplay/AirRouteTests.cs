/*
 * Checks air routes on plain data, in two tests that share no state: the curve that CubicSpline
 * fits through given points, and the choice that AirRouteManager makes from rows in reverse order.
 */
using System.Numerics;
using NodeTypes = MapAirRouteData.NodeTypes;

namespace Tests.World;

public class AirRouteTests
{
    [Fact]
    public void The_spline_is_the_natural_one_through_its_points()
    {
        // The doubled point has to count once. Both chords are then 5 long, and y halfway along
        // each is 2 + 0.75 = 2.75, not the 2 of a straight line.
        var curve = CubicSpline.FitGeometric([new(0, 0, 0), new(3, 4, 0), new(3, 4, 0), new(6, 0, 0)], 5);
        Vector3[] expected = [new(0, 0, 0), new(1.5f, 2.75f, 0), new(3, 4, 0), new(4.5f, 2.75f, 0), new(6, 0, 0)];
        Assert.All(expected.Zip(curve), pair => Assert.True(Vector3.Distance(pair.First, pair.Second) < 1e-4f, $"{pair}"));
    }

    [Theory]
    [InlineData(NodeTypes.LoopStart, NodeTypes.LandingStart, true)]
    [InlineData(NodeTypes.LandingStart, NodeTypes.LoopStart, false)]
    [InlineData(NodeTypes.LoopStart, NodeTypes.None, false)]
    public void A_route_is_flown_only_with_its_three_stages_in_order(NodeTypes second, NodeTypes third, bool canBeFlown)
    {
        var routes = new AirRouteManager();
        // Orders 0 to 3 arrive reversed, so row order alone would give a wrong route.
        routes.SetRows(new[] { NodeTypes.None, second, third, NodeTypes.None }
            .Select((type, order) => new MapAirRouteData { GroupNumber = 4, GroupRefVolume = 2, Order = order, NodeType = type, Position = new(order * 5, 0, 0) })
            .Reverse());

        Assert.False(routes.TryChooseRoute(1, out _, out _));
        Assert.Equal(canBeFlown, routes.TryChooseRoute(2, out _, out var route));
        if (canBeFlown)
            Assert.Equal((15, 14, 15), (route!.SegmentsJumping.Length, route.SegmentsFlying.Length, route.SegmentsLanding.Length));
    }
}
