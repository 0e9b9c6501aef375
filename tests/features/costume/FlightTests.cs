/*
 * Checks on the server, without a client's screens, who is told of a flight and what becomes of it
 * when the channel changes. Each test sends the wing state before the flying move.
 */
namespace Tests.Server;

public class FlightTests : ServerTest
{
    private const int Wings = 110081, OpenRoute = 1;

    /// <summary>
    /// The first three rows each spoil one condition of the last: no wings, an unknown route, or
    /// another map.
    /// </summary>
    [Theory]
    [InlineData(0, 1001, OpenRoute, false)]
    [InlineData(Wings, 1001, 99, false)]
    [InlineData(Wings, 1003, OpenRoute, false)]
    [InlineData(Wings, 1001, OpenRoute, true)]
    public void Others_see_a_flight_only_with_wings_on_a_route_that_is_open_to_them(int gear, int map, int route, bool isSeen)
    {
        var (flyer, other) = (Play(new() { Level = 30, Map = map, Gear = gear == 0 ? [] : [gear] }), Play(new() { Level = 30, Map = map }));
        flyer.Send(new CS_CharacterWingState { wingStateType = CharacterWingStateType.UP, flightObjectIndex = route });
        flyer.Send(new CS_CharacterWingFlyMove { stPos = new() { fY = 9 }, stPosTarget = new() { fY = 10 } });
        // The flyer must not get his own move back, even where the other player sees it.
        Assert.Empty(flyer.TakeAll<SC_ActorFlyingMove>());
        Assert.Equal(isSeen ? 1 : 0, other.TakeAll<SC_ActorFlyingMove>().Count);
    }

    [Fact]
    public void Who_changes_the_channel_in_flight_is_on_the_ground_there()
    {
        var flyer = Play(new() { Gear = [Wings] });
        flyer.Send(new CS_CharacterWingState { wingStateType = CharacterWingStateType.UP, flightObjectIndex = OpenRoute });
        flyer.Send(new CS_CharacterWingFlyMove { stPos = new() { fY = 17 }, stPosTarget = new() { fY = 17 } });
        var join = flyer.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001, isSelectChannel = true, hostDisplayIndex = 2 });
        // He flew at a height of 17, so a start between -2 and 2 shows that the height was not
        // carried over.
        Assert.InRange(join.clientHostEntryInfo.startPos.fY, -2, 2);
    }
}
