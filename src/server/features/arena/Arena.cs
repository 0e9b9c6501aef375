/*
 * Keeps the scores, leagues, ranking and rewards of an arena's seasons and answers its messages; a
 * derived class supplies the tables, the standings and the way to arrange a match. The clock
 * decides which season counts, and RecordOf moves a character's standing into that season when it
 * is first read there. A player who joins alone passes Check, gets a key from Arrange and pays in
 * Join. ArenaMatch later calls Finish or Forfeit, which change the score that the league is worked
 * out from. Settle turns the scores of a season that is over into rewards, which the players
 * collect through PayRewards.
 */
using static E_RESULT;

namespace Server;

/// <summary>An arena: its season, its ranking and its rewards. <see cref="ArenaMatch"/> is a single match.</summary>
internal abstract class Arena : Feature
{
    protected const int LargestPage = (int)E_ARENA.MAX_RANKING_PAGE_SIZE;

    /// <summary>A season stays so long after its end. No match takes longer, so each counts for the season in which it has begun.</summary>
    private static readonly TimeSpan LastMatches = TimeSpan.FromMinutes(15);

    public abstract ArenaKind Kind { get; }

    /// <summary>In the order of their time.</summary>
    protected abstract IReadOnlyList<ArenaSeasonData> Seasons { get; }
    protected abstract IReadOnlyList<ArenaRuleData> Rules { get; }
    /// <summary>
    /// Has to run from the lowest to the highest and contain index 1, as LeagueAt and KeptLeague
    /// take the last row that fits and fall back on that one.
    /// </summary>
    protected abstract IReadOnlyList<ArenaLeagueData> Leagues { get; }
    protected abstract IReadOnlyList<ArenaRewardData> RewardRows { get; }

    /// <summary>
    /// The standing as it is stored, perhaps still that of an earlier season. Callers write into it
    /// and do not hand it back, so each call has to return the same object for a character.
    /// </summary>
    protected abstract ArenaStanding StandingOf(Character character);

    /// <summary>Puts the sides of a match together, and returns the key that the players' join requests bring.</summary>
    protected abstract long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots);

    /// <summary>The running season, or the next one.</summary>
    private ArenaSeasonData? Season => SeasonAt(Clock.Now - LastMatches);

    /// <summary>
    /// In the minutes after the end, Season is still the old one and this is false: matches are
    /// finished, but none is begun.
    /// </summary>
    private bool IsOpen => Season is { } season && season.BeginDate <= Clock.Now && Clock.Now < season.EndDate;

    /// <summary>
    /// Scores are kept relative to this number: a standing begins a season at 0 and cannot fall
    /// below -BaseScore.
    /// </summary>
    protected int BaseScore => Tables.Config(Kind.BaseScore).IntValue;

    /// <summary>
    /// Ends at the moment when Season moves on, later than the EndDate that the clients are shown.
    /// </summary>
    protected static Opening<T> OpeningOf<T>(T season) where T : ArenaSeasonData => new(season, season.BeginDate, season.EndDate + LastMatches);

    /// <summary>
    /// The beginning is not tested, so between two seasons this is the coming one, and after the
    /// last it is null. If a season ends at 12:00, Season still finds it at 12:10, as it asks for
    /// 11:55, while a call with the present time finds the next.
    /// </summary>
    private ArenaSeasonData? SeasonAt(DateTime time) => Seasons.FirstOrDefault(season => time < season.EndDate);

    /// <summary>Of the running season. What the last one has brought is kept until that is settled.</summary>
    public ArenaStanding RecordOf(Character character)
    {
        // Reading may write: the first call in a new season starts the standing afresh. Without a
        // season the standing stays as it is.
        var record = StandingOf(character);
        if (Season is not { Index: var season } || record.Season == season)
            return record;

        // Has to come before the reset, which wipes the score that is saved here. Penalty,
        // LostLeague and Rewards are not reset, so they outlast the season.
        record.Last = record.ScoreIn(record.Season);
        (record.Season, record.Score, record.Wins, record.Losses, record.Draws, record.Streak) = (season, 0, 0, 0, 0, 0);
        if (Residents.Includes(World, character))
            Practise(character, record);
        return record;
    }

    public ArenaLeagueData LeagueOf(Character character) => LeagueAt(RecordOf(character).Score);

    /// <summary>Books a match, and pays for it.</summary>
    /// <param name="won">Null for a draw.</param>
    public RewardToInvenResult Finish(Character character, bool? won)
    {
        // The league is taken before the score changes, so a win that lifts the character is still
        // scored and paid by the league in which he fought.
        var (record, league) = (RecordOf(character), LeagueOf(character));
        // With a BaseScore of 1000 and a LoseScore of 20, a loss at -990 gives -1000 and not
        // -1010.
        record.Score = Math.Max(record.Score + (won switch { true => league.WinScore, false => -league.LoseScore, null => 0 }), -BaseScore);
        // A draw ends the streak as a loss does.
        record.Streak = won == true ? record.Streak + 1 : 0;
        switch (won)
        {
            case true: record.Wins++; break;
            case false: record.Losses++; break;
            default: record.Draws++; break;
        }

        World.Raise(new Acted(character, Kind.Played));
        if (won == true)
            World.Raise(new Acted(character, Kind.Won));

        var why = won switch { true => E_ARENA_REWARD_WHY.RANKED_WIN, false => E_ARENA_REWARD_WHY.RANKED_LOSE, null => E_ARENA_REWARD_WHY.RANKED_DRAW };
        // Without a matching reward row an empty grant is made, so that the caller has a result to
        // send either way.
        return RewardFor(Season, why, league) is { } reward
            ? World.Award(character, Kind.Why, Reward.Of(reward.RewardType, reward.RewardAmount, reward.RewardRefIndex))
            : World.Grant(character, Kind.Why);
    }

    /// <summary>One who has left gets nothing, and loses.</summary>
    public void Forfeit(Character character)
    {
        var (record, league) = (RecordOf(character), LeagueOf(character));
        // Only what can really be taken, since Penalty has to match the change of the score: with
        // a BaseScore of 1000 and a LoseScore of 20, one at -990 loses 10. ArenaMatch adds Penalty
        // to the old score of the next match that it reports, and then clears it.
        var lost = Math.Min(league.LoseScore, record.Score + BaseScore);
        (record.Score, record.Streak, record.Losses) = (record.Score - lost, 0, record.Losses + 1);
        (record.Penalty, record.PenaltyTime) = (record.Penalty + lost, Clock.Epoch);
        // A league that is still to be told is not overwritten, so after several forfeits the
        // player hears of the one from which he first fell.
        if (record.LostLeague == 0 && LeagueOf(character) != league)
            record.LostLeague = league.Index;
    }

    /// <summary>Whoever has left a match sees no result, so he is told on the next field, as is one whose season ends in a match.</summary>
    protected void TellLostLeague(PlayerActor actor)
    {
        // During a match nothing is cleared, so the notice stays due until a later call finds him
        // on another field.
        if (StandingOf(actor.Character) is not { LostLeague: > 0 and var lost } record || actor.Host.Rules is ArenaMatch)
            return;

        record.LostLeague = 0;
        var notice = Kind.LeagueChanged();
        (notice.beforeLeagueIndex, notice.currentLeagueIndex) = ((uint)lost, (uint)LeagueOf(actor.Character).Index);
        actor.Send(notice);
    }

    /// <summary>
    /// The record is read now, so oldScore has to be noted by the caller before the match is
    /// booked.
    /// </summary>
    public SC_ArenaSeasonRecord DescribeRecord(Character character, int oldScore)
    {
        var notice = Kind.Record();
        (notice.eResult, notice.record, notice.oldRankScore) = (SUCCESSED, DescribeWins(RecordOf(character)), oldScore);
        if (Season is { } season)
            (notice.currentSeasonNum, notice.currentSeasonEndServerTime) = (season.Index, ServerClock.ToEpoch(season.EndDate));
        return notice;
    }

    public SC_ArenaSeasonRank DescribeRank(Character character, int oldLeague)
    {
        var (notice, ranking) = (Kind.Rank(), Ranking());
        (notice.eResult, notice.rank, notice.oldLeagueIndex, notice.totalRankerCount) = (SUCCESSED, DescribePlace(character, ranking), (uint)oldLeague, ranking.Count);
        return notice;
    }

    private static ArenaCharSeasonRecord DescribeWins(ArenaStanding record) => new()
    {
        seasonNum = record.Season,
        win = record.Wins,
        lose = record.Losses,
        draw = record.Draws,
        winStreak = record.Streak,
        rankScore = record.Score,
        participationCount = record.Played,
    };

    private ArenaCharSeasonRank DescribePlace(Character character, List<Character> ranking)
    {
        var league = LeagueOf(character);
        // Compares League and not Index, so rows of one league that differ only in level are
        // ranked together.
        var fellows = ranking.FindAll(other => LeagueOf(other).League == league.League);
        return new()
        {
            seasonNum = Season?.Index ?? 0,
            league = league.League,
            leagueIndex = (uint)league.Index,
            rankNum = PlaceIn(ranking, character),
            rankNumOfLeague = PlaceIn(fellows, character),
            totalRankerCountOfLeague = fellows.Count,
        };
    }

    /// <summary>0 for one who has not fought yet.</summary>
    private static int PlaceIn(List<Character> ranking, Character character) => ranking.FindIndex(other => other.Number == character.Number) + 1;

    /// <summary>Everybody who has fought in this season, the best first.</summary>
    private List<Character> Ranking()
    {
        // Brings the residents into this season first, as they get their figures in RecordOf;
        // otherwise those whom nobody has looked at yet would be missing below.
        World.Get<Residents>().All.ForEach(resident => RecordOf(resident));
        // The others are read without being moved on: whoever still stands in an earlier season
        // has not fought in this one and drops out. Without a season the list is empty. The number
        // comes last in the order, so that equals keep their places from call to call.
        return
        [
            .. from character in World.Accounts.CharactersIn(E_REALM.TARSK).Concat(World.Accounts.CharactersIn(E_REALM.HOLLIN))
               let record = StandingOf(character)
               where record.Season == Season?.Index && record.Played > 0
               orderby record.Score descending, record.Wins descending, character.Number
               select character,
        ];
    }

    protected void TellSeason(Player player, CS_ArenaPreEnterLobby request)
    {
        // While the last matches are played, the clients count down to the next season already.
        var (reply, hours) = (Kind.PreEnterLobby(), SeasonAt(Clock.Now));
        // Closed only when no season is left. Before a season begins the answer is a success that
        // carries its hours.
        reply.result = hours is null ? Kind.Closed : SUCCESSED;
        if (hours is { } season)
        {
            (reply.seasonNum, reply.currentServerTime) = (season.Index, Clock.Epoch);
            (reply.rankedMatchOpenServerTime, reply.rankedMatchCloseServerTime) = (ServerClock.ToEpoch(season.BeginDate), ServerClock.ToEpoch(season.EndDate));
            (reply.record, reply.rank) = (DescribeWins(RecordOf(player.Character)), DescribePlace(player.Character, Ranking()));
        }
        player.Send(reply);
    }

    protected void TellRanking(Player player, CS_ArenaRangeRanker request) => player.Send(DescribeRanking(request.league, request.rangeBegin, request.rangeEnd));

    /// <summary>
    /// Lists received rewards too, marked as such, and counts them in both totals.
    /// </summary>
    protected SC_ArenaSeasonReward DescribeRewards(Character character)
    {
        var (notice, rewards) = (Kind.Rewards(), StandingOf(character).Rewards);
        (notice.eResult, notice.totalCount, notice.rewardCount, notice.reward) = (SUCCESSED, rewards.Count, (short)rewards.Count, [.. rewards.Select(Describe)]);
        return notice;
    }

    protected SC_ArenaRangeRanker DescribeRanking(E_ARENA_LEAGUE league, byte from, byte to)
    {
        // Places count from 1, and both ends belong to the page: 11 to 20 takes 20 and skips 10. A
        // longer range is cut to LargestPage entries, and one that ends before it begins gives an
        // empty page. For a single league the places are those within it.
        ArenaCharRanker[] page =
        [
            .. Ranking().Where(character => league == E_ARENA_LEAGUE.OVERALL || LeagueOf(character).League == league)
                .Take(Math.Min(to, from + LargestPage - 1)).Skip(Math.Max(from - 1, 0)).Select(Describe),
        ];
        var reply = Kind.Ranking();
        (reply.eResult, reply.league, reply.rangeBegin, reply.rangeEnd, reply.rankerCount, reply.ranker) = (SUCCESSED, league, from, to, (byte)page.Length, page);
        return reply;
    }

    private ArenaCharRanker Describe(Character character)
    {
        var status = World.Get<Stats>().Of(character);
        return new()
        {
            charNo = character.Number,
            userNo = character.User.Number,
            charIndex = (uint)character.Class,
            charLv = character.Level,
            charNick = character.Name,
            attackPoint = (int)status.totalAttackPoint,
            defensePoint = (int)status.totalDefencePoint,
            rankScore = RecordOf(character).Score,
            leagueIndex = (uint)LeagueOf(character).Index,
        };
    }

    private static ArenaCharSeasonReward Describe(SeasonReward reward) => new()
    {
        rewardSn = reward.Serial,
        seasonNum = reward.Season,
        league = reward.League,
        rankNumOfLeague = reward.Rank,
        totalRankerCountOfLeague = reward.RankedCount,
        rewardWhy = E_ARENA_REWARD_WHY.LEAGUE_RANK,
        rewardDataIndex = reward.Row,
        rewardStatus = reward.IsReceived ? E_ARENA_REWARD_STATUS.RECEIVED : E_ARENA_REWARD_STATUS.NONE,
    };

    protected void TellRewardStatus(Player player)
    {
        var notice = Kind.RewardStatus();
        (notice.eResult, notice.charNo, notice.isHaveReward) = (SUCCESSED, player.Character.Number, StandingOf(player.Character).Rewards.Exists(reward => !reward.IsReceived));
        player.Send(notice);
    }

    /// <summary>0 for one who has not fought yet.</summary>
    protected uint ShownLeague(Character character) => RecordOf(character).Played == 0 ? 0 : (uint)LeagueOf(character).Index;

    /// <summary>
    /// Index 1 fits any score, so there is an answer also for a score that no row holds. Where
    /// several rows fit, the last one wins.
    /// </summary>
    private ArenaLeagueData LeagueAt(int score) => Leagues.Last(league => league.Index == 1 || league.Holds(score));

    /// <summary>
    /// A standing without a score in that season counts as 0, the score that everybody begins with.
    /// </summary>
    private ArenaLeagueData LeagueIn(ArenaSeasonData season, ArenaStanding record) => LeagueAt(record.ScoreIn(season.Index)?.Score ?? 0);

    /// <summary>
    /// A match is paid by league alone. The reward at a season's end also depends on the level
    /// within the league, which is matched against RankingStartNumber.
    /// </summary>
    private ArenaRewardData? RewardFor(ArenaSeasonData? season, E_ARENA_REWARD_WHY why, ArenaLeagueData league) => RewardRows.FirstOrDefault(row =>
        row.RewardGroupID == season?.RewardGroupID && row.RewardWhy == why && row.LeagueType == league.League
        && (why != E_ARENA_REWARD_WHY.LEAGUE_RANK || row.RankingStartNumber == league.LeagueLevel));

    /// <summary>The league that a season ends in. Whoever has won too few matches to keep his falls to the next that he may keep.</summary>
    private ArenaLeagueData KeptLeague(SeasonScore result)
    {
        // Walks down from the league that was reached: if that is index 5 and asks for 10 wins,
        // and index 4 asks for 8, then 8 wins keep index 4. Index 1 asks for none.
        var reached = LeagueAt(result.Score);
        return Leagues.Last(league => league.Index == 1 || league.Index <= reached.Index && result.Wins >= league.KeepWinCount);
    }

    /// <summary>Whoever has fought is owed the reward of the league that he has kept. A server that was off for months has no row of that season any more.</summary>
    protected void Settle(ArenaSeasonData season)
    {
        var fighters = from character in World.Accounts.CharactersIn(E_REALM.TARSK).Concat(World.Accounts.CharactersIn(E_REALM.HOLLIN))
                       let result = StandingOf(character).LastScore(season.Index)
                       where result is not null
                       select (Character: character, Result: result, League: KeptLeague(result));
        // Places are given within a league, after the fall to the kept one. The list is made
        // first, so that the standings are read before any reward is added.
        foreach (var fellows in fighters.ToList().GroupBy(static fighter => (fighter.Result.Season, fighter.League.League)))
        {
            foreach (var (place, (fighter, result, league)) in fellows.OrderByDescending(static fighter => fighter.Result.Score).Index())
            {
                // Residents take places and count among the ranked, but are owed nothing. Whoever
                // has a reward of that season already gets no second one, so settling again adds
                // none.
                var rewards = StandingOf(fighter).Rewards;
                if (!Residents.Includes(World, fighter) && !rewards.Exists(reward => reward.Season == result.Season) && RewardFor(season, E_ARENA_REWARD_WHY.LEAGUE_RANK, league) is { } reward)
                    rewards.Add(new(result.Season, result.Season, league.League, place + 1, fellows.Count(), reward.Index));
            }
        }
        foreach (var player in World.Players.Where(player => player.Selected is not null))
        {
            // The league is that of the settled season, as the standing may have moved on by now.
            // Anything above index 1 is noted as lost, unless an earlier loss is still to be told.
            var record = StandingOf(player.Character);
            if (record.LostLeague == 0 && LeagueIn(season, record) is { Index: > 1 } reached)
                record.LostLeague = reached.Index;
            TellNextSeason(player, season);
            TellRewardStatus(player);
            if (record.LostLeague == 0 || player.Actor is not { Host.Rules: not ArenaMatch } actor)
                continue;

            // With the league he loses what it gave him.
            TellLostLeague(actor);
            // Only for those on a field outside a match. For the others LostLeague stays set, and
            // TellLostLeague reports it later.
            World.Get<Equipment>().Refresh(player);
        }
    }

    /// <summary>The clients look at the hours of the next season when they hear that the last one is over.</summary>
    private void TellNextSeason(Player player, ArenaSeasonData last)
    {
        var expired = Kind.SeasonExpired();
        (expired.eResult, expired.lastSeasonNum, expired.lastLeague) = (SUCCESSED, last.Index, LeagueIn(last, StandingOf(player.Character)).League);
        // Without a next season only the end is told, and the new season and league keep their
        // defaults.
        if (Season is { } next)
        {
            // Sent before the notice of the end, because the clients look at these hours when that
            // one arrives.
            var hours = Kind.OpenStatus();
            (hours.openSeasonIndex, hours.playType) = ((uint)next.Index, ArenaPlayType.RANKED_MATCH);
            (hours.openServerTime, hours.closeServerTime) = (ServerClock.ToEpoch(next.BeginDate), ServerClock.ToEpoch(next.EndDate));
            player.Send(hours);
            (expired.newSeasonNum, expired.newLeague) = (next.Index, LeagueAt(0).League);
        }
        player.Send(expired);
    }

    protected void PayRewards(Player player, CS_ArenaSeasonRewardReceive request)
    {
        var character = player.Character;
        // Serials that are unknown or already received are passed over; the reply still reports
        // success and lists only what was paid.
        var due = StandingOf(character).Rewards.FindAll(reward => !reward.IsReceived && request.rewardSnArr.Contains(reward.Serial));
        // Marked before anything is granted, so that a second request finds nothing due.
        due.ForEach(reward => reward.IsReceived = true);
        if (due.Count > 0)
        {
            var rows = due.Select(reward => RewardRows.FirstOrDefault(row => row.Index == reward.Row)).OfType<ArenaRewardData>();
            World.GrantAndTell(player, Kind.Why, rows.Select(row => Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex)));
        }
        var reply = Kind.RewardReceive();
        (reply.eResult, reply.charNo, reply.receivedRewardCount, reply.receivedRewardSnArr) = (SUCCESSED, character.Number, (short)due.Count, [.. due.Select(reward => reward.Serial)]);
        player.Send(reply);
    }

    /// <summary>
    /// Null when the map is not played under the season's rule group, which Check reports as
    /// closed.
    /// </summary>
    protected ArenaRuleData? RuleOf(int map) => Rules.FirstOrDefault(rule => rule.MapIndex == map && rule.RuleGroupID == Season?.RuleGroupID);

    protected E_RESULT Check(Character character, int map)
    {
        if (RuleOf(map) is not { } rule || !IsOpen)
            return Kind.Closed;
        // Only tests whether he could pay. The fee is taken in Join, once there is a match to
        // enter.
        return World.Get<ContentLimits>().IsLocked(character, Kind.Content) ? FAILED_CANNOT_ENTER_CONTENTS : Fee(rule).Check(character);
    }

    /// <summary>
    /// Whatever is not a ticket is paid in arena coins.
    /// </summary>
    private Cost Fee(ArenaRuleData rule) => rule.FeeType == ArenaFeeType.TICKET ? World.Get<Tickets>().Cost(Kind.Ticket, rule.FeeAmount) : new Money(E_PRICE_TYPE.ARENA_COIN, rule.FeeAmount);

    protected void JoinMatch(Player player, CS_ArenaJoinMatch request) => Join(player, Kind.JoinMatch(), request.joinKey);

    /// <summary>Without looking for other players: residents are there at once.</summary>
    protected void JoinAlone(Player player, CS_ArenaJoinNoMatch request)
    {
        var (map, reply) = ((int)request.mapIndex, Kind.JoinNoMatch());
        reply.result = Check(player.Character, map);
        // Nothing is arranged for one who failed the check. NobodyIsFree stands in as the key
        // then, and the first error is kept because the next test asks for success.
        var key = reply.result == SUCCESSED ? Arrange(map, [player.Character], []) : MatchedContent.NobodyIsFree;
        if (reply.result == SUCCESSED && key == MatchedContent.NobodyIsFree)
            reply.result = FAILED_ARENA_NOT_FOUND_MATCH_CHAR;
        if (reply.result == SUCCESSED)
            Join(player, reply, key);
        else
            player.Send(reply);
    }

    private void Join(Player player, SC_ArenaJoin reply, long key)
    {
        var (contests, character) = (World.Get<Contests>(), player.Character);
        // Set beforehand for a key that finds no match, or one of another arena. The payment is
        // tried last and then overwrites it with its own result, so a wrong key costs nothing.
        reply.result = FAILED_MATCH_JOIN_INVALID_JOIN_KEY;
        if (contests.Find(character, key) is not ArenaMatch match || match.Arena != this || !World.TryPay(character, out reply.result, Fee(match.Rule)))
        {
            player.Send(reply);
            return;
        }

        // Comes after the payment, so nobody is admitted who could not pay. A ticket is then noted
        // with his run, until ArenaMatch replaces the note when it books the match; coins are not
        // noted.
        reply.clientHostEntryInfo = contests.Admit(player, key);
        player.Send(reply);
        if (match.Rule.FeeType == ArenaFeeType.TICKET)
            Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, match.Rule.FeeAmount, (int)Kind.Ticket)] });
    }

    /// <summary>Residents have been at it since the season began. Each season, in each arena, somebody else is lucky.</summary>
    private void Practise(Character resident, ArenaStanding record)
    {
        // From -30 to 30, worked out from the resident, the season and the ticket type instead of
        // drawn, so it comes out the same whenever it is asked for.
        var luck = (int)((resident.Number * 7919 + record.Season * 104729L + (int)Kind.Ticket * 1299709L) % 61) - 30;
        (record.Wins, record.Losses) = (resident.Level / 2 + 2, Math.Max(12 - resident.Level / 4, 2));
        // At level 30 that is 17 wins, 5 losses and a score of 288 plus luck, so between 258 and
        // 318. Below level 14 it is negative before luck.
        record.Score = (resident.Level - 14) * 18 + luck;
    }
}
