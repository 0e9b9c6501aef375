/*
 * Counts a character's tickets and their refills on demand. Refilled starts from the stored entry
 * and plays through the refills that have come due since, without saving the outcome; Add writes
 * it back together with the start of the current wait. Paying goes through TicketCost, whose Check
 * and Take lead to CountOf and Add, and rewards arrive through Give.
 */
namespace Server;

/// <summary>A character's tickets of each type, as they were when they were last counted.</summary>
internal sealed class TicketPurse : Dictionary<E_TICKET_TYPE, TicketPurse.Entry>, IDated
{
    /// <param name="Since">When the wait for the next refill began.</param>
    public sealed record Entry(int Count, DateTime Since);

    public void KeepTo(ServerClock clock)
    {
        // Overwriting the value of an existing key does not break the enumeration in modern .NET,
        // but adding a key here would.
        foreach (var (type, entry) in this)
            this[type] = entry with { Since = clock.Past(entry.Since) };
    }
}

/// <summary>A price in tickets.</summary>
internal sealed record TicketCost(Tickets Tickets, E_TICKET_TYPE Type, int Count) : Cost
{
    /// <summary>
    /// A negative count is refused because Take negates it: a price of -3 would hand out 3 tickets.
    /// </summary>
    public override E_RESULT Check(Character character) =>
        Count < 0 ? E_RESULT.FAILED_WRONG_INPUT1 : Tickets.CountOf(character, Type) < Count ? E_RESULT.FAILED_NOT_ENOUGH_TICKET : E_RESULT.SUCCESSED;

    public override void Take(World world, Character character) => Tickets.Add(character, Type, -Count);
}

/// <summary>
/// The tickets of <c>TBL_TICKET</c>. Those that refill begin full, and come back one in each cycle or all at a time of the day.
/// Nothing ticks: the refills are counted whenever somebody asks.
/// </summary>
internal sealed class Tickets : Feature
{
    protected override void Register()
    {
        Gives(E_REWARD_TYPE.TICKET, Give);
        WhenInGame(SendAll);
        Cheat(E_CHEAT_TYPE.CHARACTER_TICKET, AddByCheat);
    }

    public TicketCost Cost(E_TICKET_TYPE type, int count) => new(this, type, count);

    public int CountOf(Character character, E_TICKET_TYPE type) => Refilled(character, type).Count;

    /// <summary>Tells the player.</summary>
    public void Add(Character character, E_TICKET_TYPE type, int count)
    {
        if (count == 0)
            return;

        var (held, row) = (Refilled(character, type), RowOf(type));
        // A stock already above the capacity becomes its own ceiling, so a gift never shrinks it.
        // With a capacity of 5, 3 and 4 more make 5, while 7 and 1 more stay 7. The sum is taken
        // as long so that it cannot overflow before the cut.
        var most = row.IsExceedable ? int.MaxValue : Math.Max(row.TicketCapacity, held.Count);
        character.State<TicketPurse>()[type] = held with { Count = (int)Math.Min((long)held.Count + count, most) };
        if (World.PlayerOf(character) is { } player)
            Send(player, type);
    }

    private bool AddByCheat(Player player, string[] arguments)
    {
        if (arguments is not [var first, var second] || !int.TryParse(first, out var type) || !int.TryParse(second, out var count) || count < 0 || Tables.Find<TicketData>(type) is null)
            return false;

        Add(player.Character, (E_TICKET_TYPE)type, count);
        return true;
    }

    public void Send(Player player, E_TICKET_TYPE type) => player.Send(new SC_TicketSync { charNo = player.Character.Number, info = Describe(player.Character, type) });

    public TicketSyncInfo Describe(Character character, E_TICKET_TYPE type)
    {
        var (held, row) = (Refilled(character, type), RowOf(type));
        var wait = held.Count < row.TicketCapacity && NextRefill(row, held.Since) is { } next ? next - Clock.Now : TimeSpan.Zero;
        return new() { ticketType = type, tickets = held.Count, capacity = row.TicketCapacity, remainSeconds = (int)Math.Ceiling(wait.TotalSeconds) };
    }

    /// <summary>
    /// The result lies strictly after since, and a cycle of zero gives null; both keep the loop in
    /// Refilled from running forever. For a refill at 05:00, a wait begun at 03:00 ends the same
    /// day, and one begun at exactly 05:00 ends the next day.
    /// </summary>
    private static DateTime? NextRefill(TicketData row, DateTime since) => (row.RefillType, UtilCode.ConvertHHMMSSToTimeSpan(row.RefillCycle)) switch
    {
        (E_TICKET_REFILL.INTERVAL, { Ticks: > 0 } cycle) => since + cycle,
        (E_TICKET_REFILL.FIXED_TIME, var time) => (since - time).Date.AddDays(1) + time,
        _ => null,
    };

    private TicketData RowOf(E_TICKET_TYPE type) => Tables.Find<TicketData>((int)type) ?? new() { IsExceedable = true };

    private TicketPurse.Entry Refilled(Character character, E_TICKET_TYPE type)
    {
        var row = RowOf(type);
        var (count, since) = character.State<TicketPurse>().GetValueOrDefault(type) ?? new(row.RefillType == E_TICKET_REFILL.NONE ? 0 : row.TicketCapacity, Clock.Now);
        // Since moves to the refill itself and not to now, so a begun cycle is not lost. With an
        // hourly cycle, 2 tickets at 10:00 are 4 at 12:30, waiting since 12:00.
        while (count < row.TicketCapacity && NextRefill(row, since) is { } next && next <= Clock.Now)
            (count, since) = (row.RefillType == E_TICKET_REFILL.INTERVAL ? count + 1 : row.TicketCapacity, next);
        // While the stock is full the wait restarts at each count, so it begins when a ticket is
        // spent.
        return new(count, count < row.TicketCapacity ? since : Clock.Now);
    }

    private void Give(Receipt receipt, Reward reward)
    {
        // An amount beyond int throws here instead of wrapping round to a negative count.
        Add(receipt.Character, (E_TICKET_TYPE)reward.refIndex, checked((int)reward.amount));
        receipt.Others.Add(reward);
    }

    private void SendAll(Player player)
    {
        foreach (var row in Tables.Rows<TicketData>())
            Send(player, (E_TICKET_TYPE)row.TicketIndex);
    }
}
