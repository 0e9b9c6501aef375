namespace Server;

/// <summary>One of the four places in a siege: three attack, the last one holds the castle.</summary>
/// <param name="guild">Null for an attacker's place that nobody has, and for a castle without a master.</param>
/// <param name="fighters">Its residents, and those whom it has hired; players join them as they come.</param>
internal sealed class SiegeParty(SiegePlayParty place, Guild? guild, List<Character> fighters)
{
    /// <summary>So many fight for a guild at least, if its realm has them.</summary>
    public const int LineUpSize = 4;

    private const int FirstTickets = 5;

    public SiegePlayParty Place => place;
    public Guild? Guild => guild;
    public List<Character> Fighters => fighters;
    public Side Side { get; } = new((E_REALM)(place + 1), guild?.Number ?? -1 - (long)place, fighters);

    public long Points { get; set; } = guild?.State<GuildSiege>().Points ?? 0;

    /// <summary>How often its fighters may still stand up on the spot.</summary>
    public int Tickets { get; set; } = guild is null ? 0 : FirstTickets;

    /// <summary>A character's number; 0 for none.</summary>
    public long Commander { get; set; }

    /// <summary>The standard in its camp has fallen: it cannot take the castle any more.</summary>
    public bool IsDefeated { get; set; }

    public bool MayWin => guild is not null && !IsDefeated;

    /// <summary>A resident who fights for the guild without being its member.</summary>
    public bool HasHired(Character fighter) => guild?.Find(fighter.Number) is null && Side.Has(fighter);

    public SiegeGuildStatus Describe(int level) => new()
    {
        guildNo = guild?.Number ?? 0,
        isDefeated = IsDefeated,
        siegePointAccum = (int)Math.Min(Points, int.MaxValue),
        siegeLevel = guild is null ? 0 : level,
        resurrectTicket = Tickets,
        commanderCharNo = Commander,
    };
}
