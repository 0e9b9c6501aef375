using Engine;

/// <summary>
/// The entry tickets of the account on one realm. The server says how many there are and when the next one comes; from then on
/// they come back here by themselves, so that screens count along with the server.
/// </summary>
public class TicketInfos
{
    private readonly Ticket[] m_Tickets = new Ticket[(int)E_TICKET_TYPE.TICKET_TYPE_COUNTS];

    public TicketInfos()
    {
        for (var type = 0; type < m_Tickets.Length; type++)
            m_Tickets[type] = new();
        Clear();
    }

    public record struct TicketInfo
    {
        public E_TICKET_TYPE TicketType;
        public int Count;
        public int Max;

        /// <summary>Seconds from <see cref="LastUpdateTime"/> to the next ticket; 0 when there are all.</summary>
        public float RemainTime;

        /// <summary>In real time since the start, which goes on while the game is paused.</summary>
        public float LastUpdateTime;
    }

    private sealed class Ticket
    {
        public TicketInfo Info;
        public XAction<TicketInfo> Changed = new();
        public Tween? Refill;
    }

    private static float Now => (float)Clock.RealTime;

    /// <summary>Forgets all tickets, and who wanted to hear of them.</summary>
    public void Clear()
    {
        foreach (var ticket in m_Tickets)
        {
            ticket.Refill?.Stop();
            ticket.Refill = null;
            ticket.Changed.Clear();
            ticket.Info = default;
        }
    }

    public void Update(TicketSyncInfo info) => Update(info.ticketType, info.tickets, info.capacity, info.remainSeconds, Now);

    public void Update(E_TICKET_TYPE type, int count, int max, float remainTime, float lastUpdatedTime) => SetTicketInfo(
        type,
        new() { TicketType = type, Count = count, Max = max, RemainTime = count < max ? remainTime : 0, LastUpdateTime = lastUpdatedTime },
        needToRunTicketCountChecker: true);

    /// <summary>Adds tickets up to the capacity, or takes some away. The wait for the next one goes on.</summary>
    public void AddTicket(E_TICKET_TYPE type, int count)
    {
        if (count == 0 || Find(type) is not { } ticket)
            return;

        var remainTime = GetRemainTimeToNext(type, needToRunTicketCountChecker: false);
        var (held, max) = (ticket.Info.Count, ticket.Info.Max);
        Update(type, held < max ? Math.Clamp(held + count, 0, max) : held, max, remainTime, Now);
    }

    /// <param name="needToRunTicketCountChecker">Calls again when the next ticket comes.</param>
    public void SetTicketInfo(E_TICKET_TYPE type, TicketInfo info, bool needToRunTicketCountChecker)
    {
        if (Find(type) is not { } ticket)
            return;

        ticket.Info = info;
        ticket.Changed.DoEach(info);
        if (needToRunTicketCountChecker)
            CheckRemainTime(type);
    }

    public bool GetTicketInfo(E_TICKET_TYPE type, out TicketInfo info)
    {
        var ticket = Find(type);
        info = ticket?.Info ?? default;
        return ticket is not null;
    }

    public int GetCount(E_TICKET_TYPE type) => Find(type)?.Info.Count ?? 0;

    public int GetMaxCount(E_TICKET_TYPE type) => Find(type)?.Info.Max ?? 0;

    /// <summary>Seconds to the next ticket, after those that have come meanwhile are counted; 0 when none will come.</summary>
    public float GetRemainTimeToNext(E_TICKET_TYPE type, bool needToRunTicketCountChecker = true) =>
        Find(type) is { } ticket ? CalculateTicketInfo(type, ticket.Info, needToRunTicketCountChecker) : 0;

    /// <param name="getValue">Also calls the listener now.</param>
    public void AddTicketChangedCallback(E_TICKET_TYPE type, XAction<TicketInfo>.Func? listener, bool getValue)
    {
        if (listener is null || Find(type) is not { } ticket)
            return;

        ticket.Changed.Add(listener);
        if (getValue)
            listener(ticket.Info);
    }

    public void RemoveTicketChangedCallback(E_TICKET_TYPE type, XAction<TicketInfo>.Func listener) => Find(type)?.Changed.Remove(listener);

    /// <summary>The tickets that a currency stands for.</summary>
    public static E_TICKET_TYPE GetTicketType(CurrencyType type) => type switch
    {
        CurrencyType.DungeonPartyRaidTicket => E_TICKET_TYPE.RAID,
        CurrencyType.ArenaTicket => E_TICKET_TYPE.ARENA_PVP,
        CurrencyType.DayOfWeekTicket => E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY,
        CurrencyType.QuestTicket => E_TICKET_TYPE.QUEST,
        CurrencyType.DungeonClearTicket => E_TICKET_TYPE.DUNGEON_CLEAR,
        CurrencyType.InfiltrationTicket => E_TICKET_TYPE.INFILTRATION,
        CurrencyType.DungeonTicket => E_TICKET_TYPE.DUNGEON,
        CurrencyType.EliteDungeonTicket => E_TICKET_TYPE.ELITE_DUNGEON,
        CurrencyType.ColosseumTicket => E_TICKET_TYPE.ARENA_COLOSSEUM,
        CurrencyType.EternalSanctumTicket_Single => E_TICKET_TYPE.TOWER_SINGLE,
        CurrencyType.EternalSanctumTicket_Guild => E_TICKET_TYPE.TOWER_GUILD,
        CurrencyType.GuildDungeon => E_TICKET_TYPE.GUILD_DUNGEON,
        CurrencyType.SiegeVisit => E_TICKET_TYPE.SIEGE_VISIT,
        CurrencyType.SiegeSkirmish => E_TICKET_TYPE.SIEGE_SKIRMISH,
        CurrencyType.GenocideDungeon => E_TICKET_TYPE.GENOCIDE_DUNGEON,
        CurrencyType.GenocideDungeonRaid => E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT,
        CurrencyType.DungeonPartyRaidSupportTicket => E_TICKET_TYPE.RAID_SUPPORT,
        CurrencyType.HolyDungeon => E_TICKET_TYPE.HOLY_DUNGEON,
        CurrencyType.DailyQuestClearTicket => E_TICKET_TYPE.DAILY_QUEST_CLAER,
        CurrencyType.EventDungeonTicket => E_TICKET_TYPE.EVENT_ELITE_DUNGEON,
        CurrencyType.EventRaidTicket => E_TICKET_TYPE.EVENT_RAID,
        CurrencyType.EventDungeonPartyRaidSupportTicket => E_TICKET_TYPE.EVENT_RAID_SUPPORT,
        _ => E_TICKET_TYPE.NONE,
    };

    private Ticket? Find(E_TICKET_TYPE type) => (uint)type < m_Tickets.Length ? m_Tickets[(int)type] : null;

    private float CalculateTicketInfo(E_TICKET_TYPE type, TicketInfo info, bool needToRunTicketCountChecker)
    {
        if (info.Count >= info.Max)
            return 0;

        var now = Now;
        var over = now - info.LastUpdateTime - info.RemainTime;
        if (over < 0)
            return -over;

        var cycle = TicketDataTable.instance.GetTicketRefillCycleBySec((int)type);
        switch (TicketDataTable.instance.Get((int)type)?.RefillType)
        {
            case E_TICKET_REFILL.FIXED_TIME:
                info.Count = info.Max;
                break;
            case E_TICKET_REFILL.INTERVAL when cycle > 0:
                info.Count = (int)Math.Min(info.Max, info.Count + 1L + (long)(over / cycle));
                break;
            default:
                return 0;
        }

        info.RemainTime = info.Count < info.Max ? cycle - over % cycle : 0;
        info.LastUpdateTime = now;
        SetTicketInfo(type, info, needToRunTicketCountChecker);

        // As after a report of the server: most screens hear of their tickets with the account.
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
        return info.RemainTime;
    }

    private void CheckRemainTime(E_TICKET_TYPE type)
    {
        var ticket = m_Tickets[(int)type];
        ticket.Refill?.Stop();
        var delay = GetRemainTimeToNext(type, needToRunTicketCountChecker: false);
        ticket.Refill = delay > 0 ? Tweens.Call(delay, () => CheckRemainTime(type)).Timed(TweenClock.Unscaled) : null;
    }
}
