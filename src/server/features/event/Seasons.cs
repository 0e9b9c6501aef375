/*
 * Works out the state of each season from the clock and the dates in its row, and keeps clients,
 * bingo cards and rankings in step with it. The openings begin and settle the rankings; they and
 * the hourly check lead to Announce, which compares the states with those in told and sends the
 * changes. Cards are reached through CardOf, which deals board 1 as soon as the running bingo
 * season is not the card's own. Register must run first, as it fills told and links the packages
 * and rankings to the seasons.
 */
using static SeasonEventState;

namespace Server;

/// <summary>The character's bingo board in the running season.</summary>
internal sealed class BingoCard : IDated
{
    public int Season { get; set; }
    public int Board { get; set; }

    /// <summary>When the board was given, in seconds since 1970.</summary>
    public int Since { get; set; }

    /// <summary>
    /// Reset counts its wait from Since, so a moment ahead of the clock would make that wait longer
    /// than the term.
    /// </summary>
    public void KeepTo(ServerClock clock) => Since = clock.Past(Since);
}

/// <summary>Runs the seasons: tells how far each is, gives out bingo boards, and counts the coins for the ranking.</summary>
internal sealed class Seasons : Feature
{
    private static readonly TimeSpan Counting = TimeSpan.FromHours(1);

    /// <summary>What the clients know.</summary>
    private readonly Dictionary<int, SeasonEventState> told = [];

    /// <summary>
    /// Built at first use and then kept. With BonusEvents set the list is empty, so Running and
    /// CardOf give null and no season opens.
    /// </summary>
    private List<SeasonEventData> Rows => field ??= World.Settings.BonusEvents is null ? [.. Tables.Rows<SeasonEventData>().Select(static row => row.Update())] : [];
    /// <summary>
    /// A lookup gives an empty sequence for an unknown season or board, so IsOnBoard needs no check
    /// of its own.
    /// </summary>
    private ILookup<(int Season, int Board), int> Boards => field ??= Tables.Rows<EventBingoData>().ToLookup(static row => (row.SeasonIndex, row.BingoBoardNo), static row => row.AchieveIndex);
    /// <summary>
    /// The goals of all boards in all seasons, so that Deal need not know which board the character
    /// had before.
    /// </summary>
    private HashSet<int> AllGoals => field ??= [.. Tables.Rows<EventBingoData>().Select(static row => row.AchieveIndex)];

    /// <summary>
    /// Should two seasons overlap, the first in table order counts.
    /// </summary>
    private SeasonEventData? Running => Rows.Find(row => StateOf(row) == EVENT_PROGRESS);

    /// <summary>The achievement is on the character's board. Those of bingo boards count only then.</summary>
    public bool IsOnBoard(Character character, int achievement) => CardOf(character) is { } card && Boards[(card.Season, card.Board)].Contains(achievement);

    /// <summary>The last day on which the last season's ranking pays.</summary>
    public int LastRewardDayOf(E_RANK_INDEX ranking) => Rows.FindLast(row => row.EventRankIndex == ranking && row.m_RewardStartDate <= Clock.Now) is { } season
        ? DateOnly.FromDateTime(season.m_RewardEndDate.AddSeconds(-1)).DayNumber
        : Clock.Day;

    protected override void Register()
    {
        // A season's ranking begins with it, and is settled when its rewards begin.
        World.Openings.Add<SeasonEventData>("season", _ => Rows.Select(static row => new Opening<SeasonEventData>(row, row.m_EventStartDate, row.m_RewardStartDate)));
        When<Began<SeasonEventData>>(began => Begin(began.Opening.Row));
        When<Ended<SeasonEventData>>(ended => Settle(ended.Opening.Row));
        // The end of the event, the end of the counting hour and the end of the rewards raise no
        // Began or Ended; this hourly check finds them.
        When<HourBegan>(_ => Announce());

        // Before the achievements, as a new board begins them anew; and after them, as the boards show them.
        WhenInGame(player => CardOf(player.Character), order: -1);
        WhenInGame(SendAll, order: 1);
        On<CS_SeasonEvent>((player, request) => player.Send(Describe(Rows.Find(row => row.Index == request.seasonEventIndex))));
        On<CS_BingoBoardReSet>(Reset);
        When<Deed>(Count);
        Cheat(E_CHEAT_TYPE.RESET_SEASON_EVENT, (player, _) => RestartByCheat(player));

        World.Get<Packages>().IsSeasonRunning = season => Running?.Index == season;
        // Starts from the present states, so that the first Announce sends only what changes from
        // here on. Players who enter get the whole list from SendAll.
        Rows.ForEach(row => told[row.Index] = StateOf(row));
        // Seasons may share a ranking, hence Distinct. A resident's score grows with the season:
        // at level 50 it is 2500 × 0.5 = 1250 halfway through, and 2500 from the end on.
        foreach (var ranking in Rows.Select(static row => row.EventRankIndex).Distinct())
            World.Get<Rankings>().LetResidentsPlay(ranking, resident => (long)(resident.Level * resident.Level * PartOver(ranking)));
    }

    /// <summary>
    /// The order of the tests matters: the reward dates are checked before the counting hour, so
    /// rewards that start within that hour win. With an event that ends on day 10 at 0:00 and
    /// rewards from day 12 to day 19, it is RANK_SCORE_ACCUMULATION_END until 1:00, then
    /// RANKREWARD_WAIT, RANKREWARD_ING from day 12 and EVENT_END from day 19.
    /// </summary>
    private SeasonEventState StateOf(SeasonEventData row) => Clock.Now is var now && now < row.m_EventStartDate ? NONE
        : now < row.m_EventEndDate ? EVENT_PROGRESS
        : now >= row.m_RewardEndDate ? EVENT_END
        : now >= row.m_RewardStartDate ? RANKREWARD_ING
        : now < row.m_EventEndDate + Counting ? RANK_SCORE_ACCUMULATION_END
        : RANKREWARD_WAIT;

    private SeasonEventInfo InfoOf(SeasonEventData row) => new() { eventIndex = row.Index, seasonEventState = StateOf(row) };

    private SC_SeasonEvent Describe(SeasonEventData? row) =>
        row is null ? new() { eResult = E_RESULT.FAILED_NOT_EXIST } : new() { eResult = E_RESULT.SUCCESSED, seasonEventInfo = InfoOf(row) };

    /// <summary>Of the last season that had the ranking.</summary>
    private double PartOver(E_RANK_INDEX ranking) => Rows.FindLast(row => row.EventRankIndex == ranking && row.m_EventStartDate <= Clock.Now) is { } season
        ? Math.Min((Clock.Now - season.m_EventStartDate) / (season.m_EventEndDate - season.m_EventStartDate), 1)
        : 0;

    private void Begin(SeasonEventData season)
    {
        World.Get<Rankings>().Begin(season.EventRankIndex);
        Announce();
    }

    private void Settle(SeasonEventData season)
    {
        // Settled before Announce, which has the rankings notify each player of rewards.
        World.Get<Rankings>().Settle(season.EventRankIndex);
        Announce();
    }

    /// <summary>Tells everybody in the game of each season that has gone on.</summary>
    private void Announce()
    {
        // Each state is sent once: told takes it over before the sending, and a call without
        // changes ends early.
        var changed = Rows.FindAll(row => told.GetValueOrDefault(row.Index) != StateOf(row));
        changed.ForEach(row => told[row.Index] = StateOf(row));
        if (changed.Count == 0)
            return;

        foreach (var player in World.Players.FindAll(static player => player.Selected is not null))
        {
            changed.ForEach(row => player.Send(Describe(row)));
            // Through CardOf this also deals the new season's first board to players who are
            // already in the game.
            SendBoard(player, isNewSeason: true);
            World.Get<Rankings>().NotifyRewards(player.Character);
        }
    }

    private void SendAll(Player player)
    {
        player.Send(new SC_AllSeasonEvent { eventVec = [.. Rows.Where(row => StateOf(row) != NONE).Select(InfoOf)] });
        SendBoard(player, isNewSeason: false);
    }

    /// <param name="isNewSeason">Its goals may have begun anew.</param>
    private void SendBoard(Player player, bool isNewSeason)
    {
        // This may deal a new card, so it must come before the achievements are sent.
        if (CardOf(player.Character) is not { } card)
            return;
        if (isNewSeason)
            World.Get<Achievements>().SendAll(player);
        player.Send(new SC_CharacterBingo { eResult = E_RESULT.SUCCESSED, seasonEventIndex = card.Season, curBingoBoardNo = card.Board, reSetTime = card.Since });
    }

    /// <summary>Null while no bingo runs.</summary>
    private BingoCard? CardOf(Character character)
    {
        // Also null when the running season has another type of game.
        if (Running is not { EventGameType: SeasonEventType.BINGO } season)
            return null;

        var card = character.State<BingoCard>();
        // Reading the card can therefore change it: one from another season is dealt anew, and its
        // old board is lost.
        if (card.Season != season.Index)
            Deal(character, card, season.Index, board: 1);
        return card;
    }

    /// <summary>
    /// Changes the card in place, so a caller that holds it sees the new board. It also restarts
    /// the wait for the next reset, and tells the client nothing; that is up to the callers.
    /// </summary>
    private void Deal(Character character, BingoCard card, int season, int board)
    {
        (card.Season, card.Board, card.Since) = (season, board, Clock.Epoch);
        World.Get<Achievements>().Forget(character, AllGoals);
    }

    private void Reset(Player player, CS_BingoBoardReSet request)
    {
        var term = Tables.Config(Keys.BingoRefreshTermMinute).IntValue * 60;
        // A request that names another season than the card's is refused, so a late one cannot
        // reset the board of a new season.
        if (CardOf(player.Character) is not { } card || card.Season != request.seasonEventIndex)
        {
            player.Send(new SC_BingoBoardReSet { eResult = E_RESULT.FAILED_NOT_EXIST });
            return;
        }
        // With a term of 30 minutes and a board given at second 1000, the reset is allowed from
        // second 2800 on, that second included.
        if (Clock.Epoch < card.Since + term)
        {
            player.Send(new SC_BingoBoardReSet { eResult = E_RESULT.FAILED_PROHIBIT });
            return;
        }

        GiveNextBoard(player, card);
    }

    private void GiveNextBoard(Player player, BingoCard card)
    {
        // After the last board it goes back to the first: with boards 1 to 3, 2 leads to 3 and 3
        // to 1. The boards of a season must be numbered from 1 without gaps, or those after a gap
        // are not reached.
        Deal(player.Character, card, card.Season, Boards.Contains((card.Season, card.Board + 1)) ? card.Board + 1 : 1);
        World.Get<Achievements>().SendAll(player);
        player.Send(new SC_BingoBoardReSet { eResult = E_RESULT.SUCCESSED });
        SendBoard(player, isNewSeason: false);
    }

    /// <summary>The coins gained while the season runs are its score.</summary>
    private void Count(Deed deed)
    {
        // Running ends with the event itself, not with the settling, so coins gained between the
        // two no longer count.
        if (deed.Kind == DeedKind.GotItem && Running is { } season && deed.Subject == season.RankItemIndex)
            World.Get<Rankings>().Add(deed.Character, season.EventRankIndex, deed.Count);
    }

    private bool RestartByCheat(Player player)
    {
        // Unlike Reset, this does not look at the waiting time. Without a running bingo season the
        // command fails.
        if (CardOf(player.Character) is not { } card || Running is not { } season)
            return false;
        GiveNextBoard(player, card);
        player.Send(Describe(season));
        return true;
    }
}
