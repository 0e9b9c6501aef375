/*
 * Sends a hero over whole maps with a running client and server, on foot from the first village to
 * the border and by air across the second field. Journey takes the maps in their order, lets
 * GoOnTo pass the portal between two of them and GoTo walk to each sight. GoTo is the step they
 * share: it starts the trace again until its condition holds. Flight first raises the wings on
 * both sides, since no air route is active without that.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests;

public class MapWalkTests
{
    /// <summary>
    /// Portal 50 leads onward in each map that a journey leaves.
    /// </summary>
    private const int OnwardPortal = 50, Wings = 110081;

    /// <summary>Each realm's maps in the order of its portals, with places to see on the way.</summary>
    private static readonly Dictionary<string, (int Map, Vector2[] Sights)[]> Journeys = new()
    {
        ["Tarsk"] =
        [
            (1001, []),
            (1002, [new(0, -7), new(0, 12)]),
            (1003, [new(-64, -17), new(-9, -15), new(15, -9), new(36, 36)]),
            (3001, [new(-38, 6), new(0, 10), new(0, -36)]),
        ],
        ["Hollin"] =
        [
            (2001, []),
            (2002, [new(0, -22), new(0, -9), new(22, 17)]),
            (2003, [new(62, -27), new(17, -26), new(-14, -34), new(-7, 0)]),
            (3001, [new(66, 0), new(38, 24)]),
        ],
    };

    [Theory]
    [InlineData("Tarsk")]
    [InlineData("Hollin")]
    public void A_hero_walks_from_the_first_village_to_the_border(string realm) => Walk.Run(Journey, realm);

    [Theory]
    [InlineData("Tarsk")]
    [InlineData("Hollin")]
    public void The_air_route_of_the_second_field_leads_to_its_far_gate(string realm) => Walk.Run(Flight, realm);

    private static GivenCharacter Hero(string realm) => new() { Class = realm == "Tarsk" ? E_CHARACTER_INDEX.WARRIOR : E_CHARACTER_INDEX.ARCHER, Level = 30 };

    private static void Flight(string realm)
    {
        // Index 2 is the third map of the journey, 1003 or 2003.
        using var walk = Walk.InField(Hero(realm) with { Map = Journeys[realm][2].Map, Gear = [Wings] }, name: $"SecondFlight{realm}");
        walk.Frame = 0.1;
        // Nothing is active yet although the wings are worn; only their second level opens the
        // route.
        Assert.Empty(WayPointManager.instance.ActiveAirRouteVolumeIndices);
        RaiseWings(walk);
        var gate = Loaded.Object("Destination")!.Position;
        var circle = Loaded.Object("TakeOff")!.Position;

        // A trace that only passes the circle does not take off: the hero steps out of it and in again by the keys.
        GoTo(walk, circle, () => Vector3.Distance(walk.Player.Owner.Position, circle) < 0.7f);
        // W ends as soon as he flies or is more than 3.5 from the middle, which is outside the
        // circle. S then brings him back in. If he took off during the first part, the second wait
        // ends at once.
        walk.Hold(Key.W, () => walk.Await(() => IsFlying() || Vector3.Distance(walk.Player.Owner.Position, circle) > 3.5f, seconds: 5));
        walk.Hold(Key.S, () => walk.Await(IsFlying, seconds: 5));
        for (var picture = 1; picture <= 3; picture++)
        {
            walk.StepSeconds(3);
            walk.Keep($"Air{picture}");
        }
        // The flight is over by itself. He must then stand within 1.5 of the gate, at the height
        // the flight aimed for.
        walk.Await(() => !IsFlying());
        Assert.InRange(Vector3.Distance(walk.Player.Owner.Position, gate), 0, 1.5);
        Assert.Equal(walk.Player.Owner.Position.Y, walk.Player.Controllers.MovingController.FlyingTargetPosition.Y, 0.2f);

        bool IsFlying() => walk.Player.Controllers.MovingController.IsFlying;
    }

    /// <summary>The route is closed to new ones.</summary>
    private static void RaiseWings(Walk walk)
    {
        // The level is changed in the server's bag and then sent, as the client learns of it only
        // by this message. Serial and level are read from the stack that Update returns.
        walk.Server.Run(static world =>
        {
            var (player, bag) = (world.Players[0], world.Players[0].Character.State<Bag>());
            var wings = bag.Update(bag.StackOf(Wings) with { nLv = 2 });
            player.Send(new SC_ItemWingGrowLv { eResult = E_RESULT.SUCCESSED, itemSerialMain = wings.itemSerial, lv = wings.nLv, itemLvOptionArr = new uint[4] });
        });
        // Half a second lets the client take in the message before the circle is tried.
        walk.StepSeconds(0.5);
    }

    private static void Journey(string realm)
    {
        using var walk = Walk.InField(Hero(realm), name: $"Journey{realm}");
        walk.Frame = 0.1;
        // The hero already stands in the first map, so only the later ones are reached through a
        // portal.
        foreach (var (map, sights) in Journeys[realm])
        {
            if (SceneManager.instance.CurrentScene!.SceneID != map)
                GoOnTo(walk, map);
            foreach (var (index, sight) in sights.Index())
            {
                // Sights are points on the map: their Y is the world's Z. The distance leaves out
                // the height, which the list does not know.
                GoTo(walk, new(sight.X, 0, sight.Y), () => Vector2.Distance(sight, new(walk.Player.Owner.Position.X, walk.Player.Owner.Position.Z)) < 1.5f);
                walk.StepSeconds(0.5);
                walk.Keep($"{map}-{index + 1}");
            }
        }
    }

    private static void GoOnTo(Walk walk, int map)
    {
        var portal = SceneManager.instance.CurrentScene!.GetMapObjectDataDic()[OnwardPortal].Position;
        // The way ends when the gate has noticed him, not at a distance, because the change of map
        // begins there.
        GoTo(walk, portal, () => MapObjectManager.instance.PortalEventObjects[OnwardPortal].m_enterPlayer);
        // The scene's number alone is not enough, as its data may still be loading.
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && SceneManager.instance.IsSceneDataLoaded, $"the portal to {map}");
        walk.AwaitField();
        walk.StepSeconds(1);
        walk.Keep($"{map}-arrival");
    }

    /// <summary>Sets out again whenever a monster on the way has stopped the hero.</summary>
    private static void GoTo(Walk walk, Vector3 place, Func<bool> isThere) => walk.Await(
        () =>
        {
            // This is asked again at each poll. Arrival is tested first, so no new trace starts at
            // the goal. A trace that was broken off leaves IsTracing false, and the next poll
            // sends him to the same place again.
            if (isThere())
                return true;
            if (!FieldManager.instance.IsTracing)
                FieldManager.instance.StartTracePosition(place, 0, TracingType.Position);
            return false;
        },
        $"the way to {place}");
}
