/*
 * Lists the dungeons that are open on a weekday, takes payment for a start and runs the fight
 * itself. A start is checked against the table and the server's day, then Charge takes the tickets
 * and the price, and only after that is a host opened around a WeekdayRun and the player invited.
 * From there the run keeps the state: it counts the cleared waves, gives what each goal offers as
 * it is reached, and reports the result when it ends.
 */
namespace Server;

/// <summary>The dungeons of waves that change with the day. Today's and the other days' have tickets and rising prices of their own.</summary>
internal sealed class WeekdayDungeons : Feature
{
    /// <summary>From Sunday.</summary>
    private byte Today => (byte)DateOnly.FromDayNumber(Clock.Day).DayOfWeek;

    private Tickets Tickets => World.Get<Tickets>();

    protected override void Register()
    {
        On<CS_WeekDayDungeonInfo>(Describe);
        On<CS_WeekDayDungeonStart>(Start);
        // In a host with other rules the cast gives null, and the request does nothing.
        OnInHost<CS_WeekDayDungeonAbort>((actor, _) => (actor.Host.Rules as WeekdayRun)?.End(RunEnd.GivenUp));
    }

    private static E_TICKET_TYPE TicketOf(bool isToday) => isToday ? E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY : E_TICKET_TYPE.WEEKDAY_DUNGEON_OTHER_DAYS;

    /// <summary>
    /// A day from Weekdays.Count on opens nothing and does not get as far as ToIndex. Start passes
    /// on the number that the client sent.
    /// </summary>
    private IEnumerable<WeekDayDungeonRuleData> OpenOn(byte day) =>
        Tables.Rows<WeekDayDungeonRuleData>().Where(rule => day < Weekdays.Count && rule.IsOpenOn(Weekdays.ToIndex(day)));

    /// <summary>
    /// Rows of entry type 0 hold today's prices, those of other types the other days'. Sorted by
    /// count, the position in the array tells which entry a price is for, and Charge relies on
    /// that.
    /// </summary>
    private Price[] PricesOf(bool isToday) =>
    [
        .. from row in Tables.Rows<WeekdayDungeonEntryRuleData>()
           where row.EntryType == 0 == isToday
           orderby row.EntryCount
           select new Price { priceType = row.PriceType, price = row.Price },
    ];

    private void Describe(Player player, CS_WeekDayDungeonInfo request) => player.Send(new SC_WeekDayDungeonInfo
    {
        result = E_RESULT.SUCCESSED,
        dayOfWeek = Today,
        openedDungeons = [.. OpenOn(Today).Select(rule => rule.MapIndex)],
        todayTicket = Tickets.Describe(player.Character, TicketOf(isToday: true)),
        otherDaysTicket = Tickets.Describe(player.Character, TicketOf(isToday: false)),
        entryRule = new() { todayEntryPrices = PricesOf(isToday: true), otherDaysEntryPrices = PricesOf(isToday: false) },
    });

    private void Start(Player player, CS_WeekDayDungeonStart request)
    {
        // The day played, not the day of the request, decides which ticket and which price list
        // count.
        var (character, isToday) = (player.Character, request.playDayOfWeek == Today);
        Reward[] paid = [];
        var rule = OpenOn(request.playDayOfWeek).FirstOrDefault(rule => rule.MapIndex == request.playMapIndex);
        // After midnight the price that the player has agreed to is not the one that holds.
        var result = rule is null || request.dayOfWeek != Today || rule.GetQuestGroupCondition(character.Realm) > World.Get<Quests>().LastMainGroup(character)
            ? E_RESULT.FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND
            : Charge(character, rule, isToday, request.reqUseUserCash, out paid);
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_WeekDayDungeonStart>(result);
            return;
        }

        // A missing rule has been refused above, so from here on it is not null.
        var (hosts, run) = (World.Get<Hosts>(), new WeekdayRun(rule!));
        World.Raise(new Acted(character, CONTENTS_ACTION.WEEKDAY_DUNGEON_PLAY, Subject: rule!.MapIndex));
        player.Send(Currencies.WithTotals(character, new SC_WeekDayDungeonStart
        {
            result = result,
            ticketInfo = Tickets.Describe(character, TicketOf(isToday)),
            clientHostEntryInfo = hosts.Invite(player, hosts.Open(Tables.Find<SceneData>(rule.MapIndex)!, run), run.Start),
        }));
        Runs.Keep(character, new() { Paid = paid });
    }

    /// <param name="agreedUserCash">The most that may come from the account, where the character's own cash ends.</param>
    private E_RESULT Charge(Character character, WeekDayDungeonRuleData rule, bool isToday, int agreedUserCash, out Reward[] paid)
    {
        paid = [];
        var (tickets, prices) = (Tickets.Describe(character, TicketOf(isToday)), PricesOf(isToday));
        // Tickets missing from the full number count as entries made: with 2 of 3 left, one is
        // used and prices[1] holds, the second price. More tickets than the capacity count as none
        // used.
        var used = Math.Max(0, tickets.capacity - tickets.tickets);
        // The number of price rows also limits the entries: with three rows, a fourth entry is
        // refused even if tickets remain.
        if (used >= prices.Length)
            return E_RESULT.FAILED_NOT_ENOUGH_TICKET;
        var discount = isToday ? E_EVENT_TYPE.WEEKDAY_DUNGEON_TODAY_COST : E_EVENT_TYPE.WEEKDAY_DUNGEON_OTHER_DAYS_COST;
        var price = new Money(prices[used].priceType, World.Get<EventCalendar>().Price(discount, prices[used].price));
        // What the character's own cash doesn't cover must have been agreed to. For a price of 100
        // and a balance of 70 the account owes 30, so an agreed 20 is refused. A negative number
        // counts as 0.
        if (price.Type == E_PRICE_TYPE.CASH && price.Amount - character.Balance(CurrencyType.CharacterCash) > Math.Max(agreedUserCash, 0))
            return E_RESULT.FAILED_NOT_ENOUGH_CASH;
        World.TryPay(character, out var result, Tickets.Cost(tickets.ticketType, rule.UseTicketAmount), price);
        // Filled whatever TryPay answered, as Start reads it only after a success. A price of 0
        // leaves just the ticket in it.
        paid =
        [
            Reward.Of(E_REWARD_TYPE.TICKET, rule.UseTicketAmount, (int)tickets.ticketType),
            .. price.Amount > 0 ? [Reward.Of(price.Type == E_PRICE_TYPE.CASH ? E_REWARD_TYPE.CHAR_CASH : E_REWARD_TYPE.COIN, price.Amount)] : (Reward[])[],
        ];
        return result;
    }
}

/// <summary>One player against the waves. They begin when his client has counted down, and what a goal gives stays his.</summary>
internal sealed class WeekdayRun(WeekDayDungeonRuleData rule) : TimedRun
{
    private int clearedWaves;

    protected override TimeSpan? TimeLimit => TimeSpan.FromSeconds(rule.TotalPlayTime);

    protected override bool EndsWhenAllAreDead => true;

    /// <summary>The client chooses its kind of play by this.</summary>
    public override void OnEntered(PlayerActor actor) => actor.Send(new SC_FieldInfo { state = FIELD_STATE.NORMAL });

    public override void OnWaveCleared(SpawnZone zone, int wave)
    {
        // A wave that falls after the end neither counts nor pays.
        if (State == RunState.Over)
            return;
        clearedWaves++;
        // Goals go by the run's own count, not by the number of the wave in its zone: the third
        // wave cleared looks for WaveIndex 3 at this difficulty. Without such a row there is no
        // reward.
        if (World.Tables.Rows<WeekDayDungeonWaveData>().FirstOrDefault(goal => goal.Difficulty == rule.Difficulty && goal.WaveIndex == clearedWaves) is { } reached)
        {
            foreach (var actor in Host.Players)
                World.Get<KillRewards>().Give(actor, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.ITEM, reached.RewardAmount, rule.RewardIndex));
        }

        // Comes last, so that the count and the reward are in place before the base class acts on
        // the wave.
        base.OnWaveCleared(zone, wave);
    }

    protected override void OnEnded(RunEnd end)
    {
        // The list is empty unless the run was cleared. It is a copy, so listeners may change who
        // is in the host while the loop runs.
        foreach (var actor in Host.Players.Where(_ => end == RunEnd.Cleared).ToList())
            World.Raise(new Acted(actor.Character, CONTENTS_ACTION.WEEKDAY_DUNGEON_CLEAR, Subject: rule.MapIndex));
        Host.Broadcast(new SC_WeekDayDungeonResult
        {
            isCleared = end == RunEnd.Cleared,
            clearedWave = clearedWaves,
            playedTimeSec = (int)Elapsed.TotalSeconds,
            nPlayerDead = end == RunEnd.AllDead ? 1 : 0,
        });
    }
}
