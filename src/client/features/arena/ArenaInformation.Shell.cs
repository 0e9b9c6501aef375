public partial class ArenaPVPInformation
{
    /// <summary>
    /// There is no setter, so listeners stay bound to the same SourceValue while its content
    /// changes.
    /// </summary>
    public SourceValue<ArenaPVPSeason> SeasonInfo { get; } = new(new());

    public int LeagueIndex => 0;
}

public partial class ArenaColosseumInformation
{
    public int DefaultScore => 0;

    public SourceValue<ArenaColosseumSeason> SeasonInfo { get; } = new(new());

    public int LeagueIndex => 0;

    public int RankScore => 0;
}

public abstract partial class ArenaSeason
{
    /// <summary>Null between the seasons.</summary>
    public object? SeasonData => null;

    /// <summary>
    /// Always true, so a test such as CheckArena's stops here and m_CanPlay becomes false.
    /// </summary>
    public bool IsRankedMatchLocked => true;

    /// <summary>
    /// DateTime.MinValue until it is set, which makes a wait counted from the server's time
    /// negative, so no timer starts.
    /// </summary>
    public DateTime RankedMatchOpenServerDate { get; set; }
    public DateTime RankedMatchCloseServerDate { get; set; }

    /// <summary>
    /// False for each rule, null included.
    /// </summary>
    public bool CheckEnoughTicketOrCoin(ArenaRuleData? rule) => false;
}

public partial class ArenaPVPSeason : ArenaSeason;

public partial class ArenaColosseumSeason : ArenaSeason;

public partial class ArenaIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.Arena, E_CONTENT_TYPE.ARENA_PVP, E_TICKET_TYPE.ARENA_PVP);

public partial class ColosseumIndicatorInformation() : IndicatorInformation(IndicatorTarget.Colosseum, E_CONTENT_TYPE.ARENA_COLOSSEUM);
