using static E_RESULT;

namespace Server;

/// <summary>The duel arena: its season, its ranking and its rewards. <see cref="DuelMatch"/> is a single duel.</summary>
internal sealed class Duels : Feature
{
    private const int LargestPage = (int)E_ARENA.MAX_RANKING_PAGE_SIZE;

    private Tickets Tickets => World.Get<Tickets>();

    /// <summary>The running season, or the next one.</summary>
    private ArenaPVPSeasonData? Season => (World.Openings.Current<ArenaPVPSeasonData>() ?? World.Openings.Next<ArenaPVPSeasonData>())?.Row;

    protected override void Register()
    {
        World.Openings.Add<ArenaPVPSeasonData>("duel", static rows => rows.Select(static row => new Opening<ArenaPVPSeasonData>(row, row.BeginDate, row.EndDate)));
        When<Ended<ArenaPVPSeasonData>>(ended => Settle(ended.Opening.Row));

        On<CS_ArenaPvpPreEnterLobby>((player, _) => player.Send(DescribeSeason(player.Character)));
        On<CS_ArenaPvpEnterLobby>((player, _) => ShowLobby(player));
        On<CS_ArenaPvpRangeRanker>((player, request) => player.Send(DescribeRanking(request.league, request.rangeBegin, request.rangeEnd)));
        On<CS_ArenaPvpSeasonRewardReceive>(PayRewards);
        On<CS_ArenaPvpSeasonRewardStatus>((player, _) => player.Send(DescribeRewardStatus(player.Character)));
        On<CS_ArenaPvpJoinMatch>((player, request) => Join<SC_ArenaPvpJoinMatch>(player, request.joinKey));
        On<CS_ArenaPvpJoinNoMatch>(JoinAlone);
        OnInHost<CS_ArenaColosseumResponseReadyEnterScene>((actor, _) => (actor.Host.Rules as DuelMatch)?.OnReady(actor));

        World.Get<Matcher>().Offer(E_MATCH_TYPE.ARENA_PVP_MATCH, new(Check, Arrange) { Sides = 2 });
        When<CharacterSelected>(selected => selected.Player.Send(DescribeRewardStatus(selected.Player.Character)));
        When<Reconnected>(SendHome);

        Fills((Character character, ref FieldCharacter record) => record.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref SC_CharacterSelect reply) => reply.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref PublicCharacter record) => record.arenaPvpLeagueIndex = ShownLeague(character));
        Cheat(E_CHEAT_TYPE.ARENA_PVP_RANK_SCORE, Cheats.WithNumber((player, score) => RecordOf(player.Character).Score = (int)score - BaseScore));
    }

    private int BaseScore => Tables.Config(CommonConfigData.Keys.ArenaPvpBaseRankScore).IntValue;

    /// <summary>Of the running season. One of the past was settled when that ended.</summary>
    public DuelRecord RecordOf(Character character)
    {
        var record = character.State<DuelRecord>();
        if (Season is not { Index: var season } || record.Season == season)
            return record;

        (record.Season, record.Score, record.Wins, record.Losses, record.Draws, record.Streak) = (season, 0, 0, 0, 0, 0);
        if (Residents.Includes(World, character))
            Practise(character, record);
        return record;
    }

    public ArenaPVPLeagueData LeagueOf(Character character)
    {
        var score = RecordOf(character).Score;
        return Tables.Rows<ArenaPVPLeagueData>().Last(league => league.Index == 1 || league.Holds(score));
    }

    /// <summary>Books a duel, and pays for it.</summary>
    /// <param name="won">Null for a draw.</param>
    public RewardToInvenResult Finish(Character character, bool? won)
    {
        var (record, league) = (RecordOf(character), LeagueOf(character));
        record.Score = Math.Max(record.Score + (won switch { true => league.WinScore, false => -league.LoseScore, null => 0 }), -BaseScore);
        record.Streak = won == true ? record.Streak + 1 : 0;
        switch (won)
        {
            case true: record.Wins++; break;
            case false: record.Losses++; break;
            default: record.Draws++; break;
        }

        World.Raise(new Acted(character, CONTENTS_ACTION.ARENA_PVP_RANKED_PLAY));
        if (won == true)
            World.Raise(new Acted(character, CONTENTS_ACTION.ARENA_PVP_WIN));

        var why = won switch { true => E_ARENA_REWARD_WHY.RANKED_WIN, false => E_ARENA_REWARD_WHY.RANKED_LOSE, null => E_ARENA_REWARD_WHY.RANKED_DRAW };
        return RewardFor(Season, why, league) is { } reward
            ? World.Grant(character, E_REWARD_WHY.ARENA_PVP_MATCH, Reward.Of(reward.RewardType, reward.RewardAmount, reward.RewardRefIndex))
            : World.Grant(character, E_REWARD_WHY.ARENA_PVP_MATCH);
    }

    /// <summary>One who has left gets nothing, and loses.</summary>
    public void Forfeit(Character character)
    {
        var (record, league) = (RecordOf(character), LeagueOf(character));
        var lost = Math.Min(league.LoseScore, record.Score + BaseScore);
        (record.Score, record.Streak, record.Losses) = (record.Score - lost, 0, record.Losses + 1);
        (record.Penalty, record.PenaltyTime) = (record.Penalty + lost, Clock.Epoch);
    }

    public SC_ArenaPvpSeasonRecord DescribeRecord(Character character, int oldScore) => new()
    {
        eResult = SUCCESSED,
        record = DescribeWins(RecordOf(character)),
        currentSeasonNum = Season?.Index ?? 0,
        currentSeasonEndServerTime = Season is { } season ? ServerClock.ToEpoch(season.EndDate) : 0,
        oldRankScore = oldScore,
    };

    public SC_ArenaPvpSeasonRank DescribeRank(Character character, int oldLeague)
    {
        var ranking = Ranking();
        return new() { eResult = SUCCESSED, rank = DescribePlace(character, ranking), oldLeagueIndex = (uint)oldLeague, totalRankerCount = ranking.Count };
    }

    private static ArenaCharSeasonRecord DescribeWins(DuelRecord record) => new()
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
        World.Get<Residents>().All.ForEach(resident => RecordOf(resident));
        return
        [
            .. from character in World.Accounts.CharactersIn(E_REALM.TARSK).Concat(World.Accounts.CharactersIn(E_REALM.HOLLIN))
               let record = character.State<DuelRecord>()
               where record.Season == Season?.Index && record.Played > 0
               orderby record.Score descending, record.Wins descending, character.Number
               select character,
        ];
    }

    private SC_ArenaPvpPreEnterLobby DescribeSeason(Character character) => Season is not { } season
        ? new() { result = FAILED_ARENA_PVP_NOT_OPENED_TIME }
        : new()
        {
            result = SUCCESSED,
            seasonNum = season.Index,
            currentServerTime = Clock.Epoch,
            rankedMatchOpenServerTime = ServerClock.ToEpoch(season.BeginDate),
            rankedMatchCloseServerTime = ServerClock.ToEpoch(season.EndDate),
            record = DescribeWins(RecordOf(character)),
            rank = DescribePlace(character, Ranking()),
        };

    /// <summary>The rewards come last: with them the client opens the lobby.</summary>
    private void ShowLobby(Player player)
    {
        var (character, league) = (player.Character, LeagueOf(player.Character));
        player.Send(DescribeRank(character, league.Index));
        player.Send(DescribeRecord(character, RecordOf(character).Score));
        player.Send(DescribeRanking(league.League, 1, LargestPage));
        var rewards = character.State<DuelRecord>().Rewards;
        player.Send(new SC_ArenaPvpSeasonReward { eResult = SUCCESSED, totalCount = rewards.Count, rewardCount = (short)rewards.Count, reward = [.. rewards.Select(Describe)] });
    }

    private SC_ArenaPvpRangeRanker DescribeRanking(E_ARENA_LEAGUE league, byte from, byte to)
    {
        ArenaCharRanker[] page =
        [
            .. Ranking().Where(character => league == E_ARENA_LEAGUE.OVERALL || LeagueOf(character).League == league)
                .Take(Math.Min(to, from + LargestPage - 1)).Skip(Math.Max(from - 1, 0)).Select(Describe),
        ];
        return new() { eResult = SUCCESSED, league = league, rangeBegin = from, rangeEnd = to, rankerCount = (byte)page.Length, ranker = page };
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

    private static ArenaCharSeasonReward Describe(DuelReward reward) => new()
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

    private static SC_ArenaPvpSeasonRewardStatus DescribeRewardStatus(Character character) => new()
    {
        eResult = SUCCESSED,
        charNo = character.Number,
        isHaveReward = character.State<DuelRecord>().Rewards.Exists(reward => !reward.IsReceived),
    };

    private uint ShownLeague(Character character) => RecordOf(character).Played == 0 ? 0 : (uint)LeagueOf(character).Index;

    private ArenaPVPRewardData? RewardFor(ArenaPVPSeasonData? season, E_ARENA_REWARD_WHY why, ArenaPVPLeagueData league) => Tables.Rows<ArenaPVPRewardData>().FirstOrDefault(row =>
        row.RewardGroupID == season?.RewardGroupID && row.RewardWhy == why && row.LeagueType == league.League
        && (why != E_ARENA_REWARD_WHY.LEAGUE_RANK || row.RankingStartNumber == league.LeagueLevel));

    /// <summary>Whoever has fought is owed the reward of the league that he has reached.</summary>
    private void Settle(ArenaPVPSeasonData season)
    {
        var fighters = World.Accounts.CharactersIn(E_REALM.TARSK).Concat(World.Accounts.CharactersIn(E_REALM.HOLLIN))
            .Where(character => character.State<DuelRecord>() is { Played: > 0 } record && record.Season == season.Index).ToList();
        var leagues = fighters.ToDictionary(fighter => fighter.Number, fighter => Tables.Rows<ArenaPVPLeagueData>().Last(league => league.Index == 1 || league.Holds(fighter.State<DuelRecord>().Score)));
        foreach (var fellows in fighters.GroupBy(fighter => leagues[fighter.Number].League))
        {
            foreach (var (place, fighter) in fellows.OrderByDescending(fighter => fighter.State<DuelRecord>().Score).Index())
            {
                var (record, league) = (fighter.State<DuelRecord>(), leagues[fighter.Number]);
                if (!Residents.Includes(World, fighter) && !record.Rewards.Exists(reward => reward.Season == season.Index) && RewardFor(season, E_ARENA_REWARD_WHY.LEAGUE_RANK, league) is { } reward)
                    record.Rewards.Add(new(season.Index, season.Index, league.League, place + 1, fellows.Count(), reward.Index));
            }
        }
        foreach (var player in World.Players.Where(player => player.Selected is not null))
            player.Send(DescribeRewardStatus(player.Character));
    }

    private void PayRewards(Player player, CS_ArenaPvpSeasonRewardReceive request)
    {
        var character = player.Character;
        var due = character.State<DuelRecord>().Rewards.FindAll(reward => !reward.IsReceived && request.rewardSnArr.Contains(reward.Serial));
        due.ForEach(reward => reward.IsReceived = true);
        if (due.Count > 0)
        {
            var rows = due.Select(reward => Tables.Find<ArenaPVPRewardData>(reward.Row)).OfType<ArenaPVPRewardData>();
            World.GrantAndTell(player, E_REWARD_WHY.ARENA_PVP_MATCH, rows.Select(row => Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex)));
        }
        player.Send(new SC_ArenaPvpSeasonRewardReceive
        {
            eResult = SUCCESSED,
            charNo = character.Number,
            receivedRewardCount = (short)due.Count,
            receivedRewardSnArr = [.. due.Select(reward => reward.Serial)],
        });
    }

    private ArenaPVPRuleData? RuleOf(int map) => Tables.Rows<ArenaPVPRuleData>().FirstOrDefault(rule => rule.MapIndex == map && rule.RuleGroupID == Season?.RuleGroupID);

    private E_RESULT Check(Character character, int map)
    {
        if (RuleOf(map) is not { } rule || World.Openings.Current<ArenaPVPSeasonData>() is null)
            return FAILED_ARENA_PVP_NOT_OPENED_TIME;
        return World.Get<ContentLimits>().IsLocked(character, E_CONTENT_TYPE.ARENA_PVP) ? FAILED_CANNOT_ENTER_CONTENTS : Fee(rule).Check(character);
    }

    private Cost Fee(ArenaRuleData rule) => rule.FeeType == ArenaFeeType.TICKET ? Tickets.Cost(E_TICKET_TYPE.ARENA_PVP, rule.FeeAmount) : new Money(E_PRICE_TYPE.ARENA_COIN, rule.FeeAmount);

    /// <summary>The first two play against each other. One who is alone gets the resident of the other realm who is as strong as he.</summary>
    private long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        List<Character> players = [.. matched];
        var opponent = players.ElementAtOrDefault(1)
            ?? World.Get<Residents>().All.Where(resident => resident.Realm != players[0].Realm).MinBy(resident => Math.Abs(StrengthOf(resident) - StrengthOf(players[0])))!;
        var parties = World.Get<Parties>();
        Side[] sides = [new(E_REALM.TARSK, parties.NewKey(), [players[0]]), new(E_REALM.HOLLIN, parties.NewKey(), [opponent])];
        return World.Get<Contests>().Invite(Tables.Find<SceneData>(map)!, new DuelMatch(RuleOf(map)!, sides), players);
    }

    private double StrengthOf(Character character)
    {
        var status = World.Get<Stats>().Of(character);
        return status.totalAttackPoint + status.totalDefencePoint;
    }

    /// <summary>Without looking for another player: a resident is there at once.</summary>
    private void JoinAlone(Player player, CS_ArenaPvpJoinNoMatch request)
    {
        var map = (int)request.mapIndex;
        if (Check(player.Character, map) is not SUCCESSED and var reason)
            player.Refuse<SC_ArenaPvpJoinNoMatch>(reason);
        else
            Join<SC_ArenaPvpJoinNoMatch>(player, Arrange(map, [player.Character], []));
    }

    private void Join<T>(Player player, long key) where T : SC_ArenaJoin, new()
    {
        var (contests, character) = (World.Get<Contests>(), player.Character);
        var result = FAILED_MATCH_JOIN_INVALID_JOIN_KEY;
        if (contests.Find(character, key) is not DuelMatch { Rule: var rule } || !World.TryPay(character, out result, Fee(rule)))
        {
            player.Refuse<T>(result);
            return;
        }

        player.Send(new T { result = SUCCESSED, clientHostEntryInfo = contests.Admit(player, key) });
        if (rule.FeeType == ArenaFeeType.TICKET)
            Runs.Keep(character, new() { Paid = [Reward.Of(E_REWARD_TYPE.TICKET, rule.FeeAmount, (int)E_TICKET_TYPE.ARENA_PVP)] });
    }

    /// <summary>A client that comes back into an arena whose duel is over waits there for a result.</summary>
    private void SendHome(Reconnected back)
    {
        if (back.Player.Actor is null && back.Player.Character.State<Whereabouts>().AwayOn != 0)
            back.Player.Send(new SC_ArenaPvpMatchResult { eResult = FAILED_ARENA_MATCH_RESULT_LEAVE_FIELD });
    }

    /// <summary>Residents have been at it since the season began.</summary>
    private static void Practise(Character resident, DuelRecord record)
    {
        var luck = (int)(resident.Number * 7919 % 41) - 20;
        (record.Wins, record.Losses) = (resident.Level / 2 + 2, Math.Max(12 - resident.Level / 4, 2));
        record.Score = (resident.Level - 14) * 18 + luck;
    }
}
