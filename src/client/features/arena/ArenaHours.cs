/// <summary>An arena is open while a season's ranked matches are played.</summary>
public abstract class ArenaHours<TTable, TRow>(TextEnum name, E_CONTENT_TYPE content) : ContestHours where TTable : ArenaSeasonDataTable<TTable, TRow>, new() where TRow : ArenaSeasonData, new()
{
    public override string Name => name.Text();

    public override E_CONTENT_TYPE Content => content;

    /// <summary>
    /// Gives one pair for each row of Seasons, from the season's own begin and end dates and not
    /// from RankedMatchOpenServerDate. Select is deferred, so the rows are read when the caller
    /// enumerates, and again at each further enumeration.
    /// </summary>
    public override IEnumerable<(DateTime Begin, DateTime End)> Openings => Singleton<TTable>.instance.Seasons.Select(static season => (season.BeginDate, season.EndDate));
}

public sealed class DuelHours() : ArenaHours<ArenaPVPSeasonDataTableAdapter, ArenaPVPSeasonData>(TextEnum.ARENA_PVP, E_CONTENT_TYPE.ARENA_PVP);

public sealed class ColosseumHours() : ArenaHours<ArenaColosseumSeasonDataTableAdapter, ArenaColosseumSeasonData>(TextEnum.OfferWallHandler_10000081, E_CONTENT_TYPE.ARENA_COLOSSEUM);
