/*
 * Keeps the hot times from the server's latest message, grouped by map, and adds up their bonuses
 * for a map. Each message replaces the whole lookup. The sums do not look at the clock, while the
 * remaining time does, and it goes by the map's first event only.
 */
using Engine;

/// <summary>The maps on which quests pay more for a while. The sums hold until the next message: ask <see cref="HasActiveHotTimeEventNow"/> first.</summary>
public sealed class EventHotTimeInfomation
{
    /// <summary>
    /// A lookup gives an empty sequence for an unknown map, so Get is never null and the rates are
    /// then 0.
    /// </summary>
    private ILookup<int, Event> m_events = Enumerable.Empty<Event>().ToLookup(static _ => 0);

    public void OnRecv_EventHotTime(SC_EventHotTime packet) =>
        m_events = packet.eventDataArr.Select(static sum => new Event(sum)).ToLookup(static hotTime => (int)hotTime.MapIndex);

    public int Count() => m_events.Sum(static map => map.Count());

    public IEnumerable<Event> Get(int mapIndex) => m_events[mapIndex];

    public float GetExpBonusRate(int mapIndex) => Get(mapIndex).Sum(static hotTime => hotTime.ExpBonusRate);

    public float GetGoldBonusRate(int mapIndex) => Get(mapIndex).Sum(static hotTime => hotTime.GoldBonusRate);

    public float GetTicketDiscountRate(int mapIndex) => Get(mapIndex).Sum(static hotTime => hotTime.TicketDiscountRate);

    public bool GetIsItemBonus(int mapIndex) => Get(mapIndex).Any(static hotTime => hotTime.IsItemBonus);

    /// <summary>
    /// With an end of 22:30, 21:00 leaves an hour and a half, while 22:30 or later leaves zero and
    /// gives false. So does a map without events.
    /// </summary>
    public bool HasActiveHotTimeEventNow(int mapIndex) => GetRemainTime(mapIndex) > TimeSpan.Zero;

    /// <summary>Of the map's first event, by the device's clock.</summary>
    public TimeSpan GetRemainTime(int mapIndex) =>
        Get(mapIndex).FirstOrDefault()?.EndTime - DeviceClock.Now.TimeOfDay is { Ticks: > 0 } left ? left : TimeSpan.Zero;

    /// <summary>Its rates are fractions.</summary>
    public sealed class Event(EventHotTimeSum sum)
    {
        public uint MapIndex => sum.mapIndex;
        /// <summary>
        /// Turns percent into a fraction: 50 becomes 0.5.
        /// </summary>
        public float ExpBonusRate => sum.expBonusRate * 0.01f;
        public float GoldBonusRate => sum.coinBonusRate * 0.01f;
        public float TicketDiscountRate => sum.ticketConsumeRate * 0.01f;
        public bool IsItemBonus => sum.isItemBonus;
        public TimeSpan EndTime => new(sum.endTimeHour, sum.endTimeMin, 0);
    }
}
