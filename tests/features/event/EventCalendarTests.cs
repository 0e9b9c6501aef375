using Server;

namespace Tests.Server;

public sealed class EventCalendarTests : ServerTest
{
    [Theory]
    [InlineData(0, 1000)]
    [InlineData(3, 750)]
    [InlineData(4, 750)]
    [InlineData(5, 1000)]
    public void A_weekend_discount_holds_on_the_weekend(int daysAfterWednesday, int price)
    {
        server.Advance(TimeSpan.FromDays(daysAfterWednesday));
        server.Run(world => Assert.Equal(price, world.Get<EventCalendar>().Price(E_EVENT_TYPE.ITEM_COMPOSE_COST, 1000)));
    }
}
