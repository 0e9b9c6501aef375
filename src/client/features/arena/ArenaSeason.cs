/// <summary>A season, and when its ranked matches are played next, on the server's clock.</summary>
public abstract partial class ArenaSeason
{
    public DateTime RankedMatchOpenServerDate { get; set; }
    public DateTime RankedMatchCloseServerDate { get; set; }
}

public partial class ArenaPVPSeason : ArenaSeason;

public partial class ArenaColosseumSeason : ArenaSeason;
