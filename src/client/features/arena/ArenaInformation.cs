/// <summary>The arena's season, and the player's record, rank and rewards in it.</summary>
public partial class ArenaPVPInformation
{
    public SourceValue<ArenaPVPSeason> SeasonInfo { get; } = new(new());
}

/// <summary>The colosseum's season, and the player's record, rank and rewards in it.</summary>
public partial class ArenaColosseumInformation
{
    public SourceValue<ArenaColosseumSeason> SeasonInfo { get; } = new(new());
}

/// <summary>A season, and when its ranked matches are played next, on the server's clock.</summary>
public abstract partial class ArenaSeason
{
    public DateTime RankedMatchOpenServerDate { get; set; }
    public DateTime RankedMatchCloseServerDate { get; set; }
}

public partial class ArenaPVPSeason : ArenaSeason;

public partial class ArenaColosseumSeason : ArenaSeason;

/// <summary>Arena tickets to use, or rewards to take.</summary>
public partial class ArenaIndicatorInformation()
    : TicketIndicatorInformation(IndicatorTarget.Arena, E_CONTENT_TYPE.ARENA_PVP, E_TICKET_TYPE.ARENA_PVP);

/// <summary>Colosseum rewards to take.</summary>
public partial class ColosseumIndicatorInformation() : IndicatorInformation(IndicatorTarget.Colosseum, E_CONTENT_TYPE.ARENA_COLOSSEUM);
