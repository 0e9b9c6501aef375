/*
 * Checks on a server with a movable clock that clients learn of events as they begin and end, and
 * that a costume's buff follows both event and wardrobe. With BonusEvents set to null the events
 * follow the schedule table. The tests advance the clock and compare the packets received, or the
 * states on the hero's actor, with what that moment demands.
 */
using Server;

namespace Tests.Server;

public sealed class EventCalendarTests : ServerTest
{
    [Fact]
    public void Clients_know_at_each_hour_of_the_weeks_what_runs()
    {
        Restart(static settings => settings with { BonusEvents = null });
        var player = Play(new());
        var (events, hotTimes) = (player.Wait<SC_Event>(), player.Wait<SC_EventHotTime>());
        // Two weeks make 336 looks. Where no new packet has come, the last one stands, so a change
        // that was never announced fails as an outdated list.
        for (var hour = 0; hour < 14 * 24; hour++)
        {
            (events, hotTimes) = (player.TakeAll<SC_Event>().LastOrDefault(events), player.TakeAll<SC_EventHotTime>().LastOrDefault(hotTimes));
            var isEvening = server.Now.Hour is >= 19 and < 22;
            // Both ways are checked: the hot time ending at 22 is listed from 19:00 until just
            // before 22:00, and outside these hours the list is empty.
            Assert.Equal((isEvening, true), (hotTimes.eventDataArr.Any(static hotTime => hotTime.endTimeHour == 22), isEvening || hotTimes.count == 0));
            // A row runs from Begin up to but not including End. Both sides are sorted because the
            // order in the packet does not matter.
            Assert.Equal(
                server.Run(world => world.Tables.Rows<EventScheduleData>().Where(row => row.Begin <= server.Now && server.Now < row.End).Select(static row => (uint)row.EventIndex).Order()),
                events.eventVec.Select(static entry => entry.eventNum).Order());
            server.Advance(TimeSpan.FromHours(1));
        }
    }

    [Fact]
    public void A_costume_gives_its_buff_while_the_event_runs_and_as_long_as_it_is_worn()
    {
        Restart(static settings => settings with { BonusEvents = null });
        var player = Play(new());
        var costume = server.Run(static world => GrowthStock.Put(world, GrowthStock.StarlightTop)).itemSerial;
        Wear(costume);
        Assert.Equal([740111], Buffs());
        // The costume stays on, so the buff has to change with the event and not with the
        // dressing.
        server.Advance(TimeSpan.FromDays(28));
        Assert.Equal([740112], Buffs());
        Wear(0);
        Assert.Empty(Buffs());

        void Wear(int serial)
        {
            var worn = server.Run(static world => world.Players[0].Character.State<Outfit>().Worn().Costumes);
            // A copy, so that only the top changes in the request and the list read from the world
            // is left as it was. Serial 0 empties the slot.
            int[] serials = [.. worn.snArr];
            serials[(int)E_CHARACTER_COSTUME_SLOT.TOP] = serial;
            var request = new CS_CharacterCostumeSet { charNo = server.Run(static world => world.Players[0].Character.Number), costumePreset = worn with { snArr = serials } };
            Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_CharacterCostumeSet>(request).eResult);
        }

        List<int> Buffs() => server.Run(static world => world.Players[0].Actor!.States.ConvertAll(static state => state.Row.Index));
    }
}
