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
        for (var hour = 0; hour < 14 * 24; hour++)
        {
            (events, hotTimes) = (player.TakeAll<SC_Event>().LastOrDefault(events), player.TakeAll<SC_EventHotTime>().LastOrDefault(hotTimes));
            var isEvening = server.Now.Hour is >= 19 and < 22;
            Assert.Equal((isEvening, true), (hotTimes.eventDataArr.Any(static hotTime => hotTime.endTimeHour == 22), isEvening || hotTimes.count == 0));
            Assert.Equal(
                server.Run(world => world.Tables.Rows<EventScheduleData>().Where(row => row.Begin <= server.Now && server.Now < row.End).Select(static row => (uint)row.EventIndex).Order()),
                events.eventVec.Select(static entry => entry.eventNum).Order());
            Assert.NotEmpty(events.eventVec);
            server.Advance(TimeSpan.FromHours(1));
        }
    }
}
