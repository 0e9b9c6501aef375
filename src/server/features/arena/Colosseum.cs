/*
 * Plugs the team arena into the shared arena logic: it supplies packets, season tables and the
 * character's standing, and routes requests and world events to that logic or to the running
 * match. Register does the wiring. The matcher then calls Arrange, which forms two teams, fills
 * them up with residents and hands a ColosseumMatch to Contests. From there the match is found
 * again through the rules of the actor's host, so no list of matches is kept here. Season results
 * live in each character's ColosseumRecord, and the league drawn from them goes into outgoing
 * records and into the stats.
 */
namespace Server;

/// <summary>The colosseum: two teams of four. Residents take the places that no player takes.</summary>
internal sealed class Colosseum : Arena
{
    /// <summary>
    /// What the shared arena code needs to speak for this arena. The packets are given as
    /// factories, so each send starts from a fresh one instead of changing a shared instance.
    /// </summary>
    public override ArenaKind Kind { get; } = new()
    {
        Content = E_CONTENT_TYPE.ARENA_COLOSSEUM,
        Ticket = E_TICKET_TYPE.ARENA_COLOSSEUM,
        Why = E_REWARD_WHY.ARENA_COLOSSEUM_MATCH,
        Closed = E_RESULT.FAILED_ARENA_COLOSSEUM_NOT_OPENED_TIME,
        Played = CONTENTS_ACTION.ARENA_COLOSSEUM_RANKED_PLAY,
        Won = CONTENTS_ACTION.ARENA_COLOSSEUM_WIN,
        BaseScore = CommonConfigData.Keys.ArenaColosseumBaseRankScore,
        PreEnterLobby = static () => new SC_ArenaColosseumPreEnterLobby(),
        Rank = static () => new SC_ArenaColosseumSeasonRank(),
        Record = static () => new SC_ArenaColosseumSeasonRecord(),
        Rewards = static () => new SC_ArenaColosseumSeasonReward(),
        Ranking = static () => new SC_ArenaColosseumRangeRanker(),
        RewardReceive = static () => new SC_ArenaColosseumSeasonRewardReceive(),
        RewardStatus = static () => new SC_ArenaColosseumSeasonRewardStatus(),
        SeasonExpired = static () => new SC_ArenaColosseumSeasonExpired(),
        OpenStatus = static () => new SC_ArenaColosseumOpenStatus(),
        LeagueChanged = static () => new SC_ArenaColosseumLeagueIndexUpdateInHost(),
        JoinMatch = static () => new SC_ArenaColosseumJoinMatch(),
        JoinNoMatch = static () => new SC_ArenaColosseumJoinNoMatch(),
        RequestReady = static () => new SC_ArenaColosseumRequestReadyEnterScene(),
        ScoreBoard = static () => new SC_ArenaColosseumScoreBoard(),
        RoundScore = static () => new SC_ArenaColosseumRoundScore(),
        PlayerReady = static () => new SC_ArenaColosseumPlayerReady(),
        MatchResult = static () => new SC_ArenaColosseumMatchResult(),
        MatchReward = static () => new SC_ArenaColosseumMatchReward(),
    };

    /// <summary>
    /// These four tables are all that tells the shared season, rule, league and reward logic which
    /// arena it is working on; the row types must belong to the same arena as the packets in Kind.
    /// </summary>
    protected override IReadOnlyList<ArenaSeasonData> Seasons => Tables.Rows<ArenaColosseumSeasonData>();
    protected override IReadOnlyList<ArenaRuleData> Rules => Tables.Rows<ArenaColosseumRuleData>();
    protected override IReadOnlyList<ArenaLeagueData> Leagues => Tables.Rows<ArenaColosseumLeagueData>();
    protected override IReadOnlyList<ArenaRewardData> RewardRows => Tables.Rows<ArenaColosseumRewardData>();

    protected override void Register()
    {
        // The opening is registered under the same row type that the next line listens for, so the
        // end of a colosseum season settles this arena and leaves the duels alone.
        World.Openings.Add<ArenaColosseumSeasonData>("colosseum", static rows => rows.Select(OpeningOf));
        When<Ended<ArenaColosseumSeasonData>>(ended => Settle(ended.Opening.Row));

        On<CS_ArenaColosseumPreEnterLobby>(TellSeason);
        On<CS_ArenaColosseumEnterLobby>((player, _) => ShowLobby(player));
        On<CS_ArenaColosseumRangeRanker>(TellRanking);
        On<CS_ArenaColosseumSeasonRewardReceive>(PayRewards);
        On<CS_ArenaColosseumSeasonRewardStatus>((player, _) => TellRewardStatus(player));
        On<CS_ArenaColosseumJoinMatch>(JoinMatch);
        On<CS_ArenaColosseumJoinNoMatch>(JoinAlone);

        OnInHost<CS_ArenaColosseumPosActionCmd>(Point);
        // Outside a colosseum match MatchOf gives null and the report is dropped without an
        // answer, whereas the request for results below is answered with an empty list.
        OnInHost<CS_ArenaColosseumTargetingCount>(static (actor, report) => MatchOf(actor)?.Aim(actor, report.targetActorId));
        OnInHost<CS_ArenaColosseumCharPlayResultList>(static (actor, _) => actor.Send(new SC_ArenaColosseumCharPlayResultList { resultArr = MatchOf(actor)?.DescribeResults() ?? [] }));
        // Blows that do no damage, and those where either side is not a character, are left out.
        // What passes is noted by the match as a wound, from which it later counts supports and
        // assists.
        When<Attacked>(static attacked =>
        {
            if (attacked is { Amount: > 0, Victim: CharacterActor victim, Attacker: CharacterActor attacker })
                MatchOf(victim)?.OnHurt(victim, attacker);
        });

        // Before the match hears of the death, which may end the round.
        When<Died>(static died =>
        {
            // The match credits the kill and turns the victim's noted wounds into assists. It
            // needs a character as killer, so a death by anything else brings nobody a kill.
            if (died is { Victim: CharacterActor victim, Killer: CharacterActor killer })
                MatchOf(victim)?.OnKilled(victim, killer);
        }, order: -1);

        // A match may have moved him to another league, which gives other stats.
        When<HostLeft>(left =>
        {
            // The test relies on the actor still pointing at the host he is leaving; that is how a
            // match is told from any other place.
            if (MatchOf(left.Actor) is not null)
                World.Get<Stats>().Send(left.Actor.Player);
        });

        // Check decides who may queue and Arrange builds the match from those who were matched.
        World.Get<Matcher>().Offer(E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH, new(Check, Arrange) { Sides = 2 });
        WhenInGame(TellRewardStatus);
        When<HostEntered>(entered => TellLostLeague(entered.Actor));

        // Every record that shows a character to others goes through LeagueWorn, so a resident
        // appears with league 0 in all of them.
        Fills((Character character, ref FieldCharacter record) => record.arenaColosseumLeagueIndex = LeagueWorn(character));
        Fills((Character character, ref SC_CharacterSelect reply) => reply.arenaColosseumLeagueIndex = LeagueWorn(character));
        Fills((Character character, ref PublicCharacter record) => record.arenaColosseumLeagueIndex = LeagueWorn(character));
        Fills((Character character, ref CharacterInfoSummary record) => record.arenaColosseumLeagueIndex = LeagueWorn(character));
        Fills((Character character, ref ChatSender sender) => sender.arenaColosseumLeagueIndex = LeagueWorn(character));

        // The league is 0 for residents and for those to whom the content is still locked; the
        // score is filled in either way.
        Fills((Character character, ref UserInfoSummaryLive live) =>
        {
            // A party can take along only who has a league: the lowest is his also before the season's first match.
            var mayFight = !Residents.Includes(World, character) && !World.Get<ContentLimits>().IsLocked(character, Kind.Content);
            (live.arenaColosseumLeagueIndex, live.arenaColosseumRankScore) = (mayFight ? (uint)LeagueOf(character).Index : 0, RecordOf(character).Score);
        });
        Fills((Character character, ref Loadout loadout) =>
        {
            // Uses the same test as the displayed league, so whoever is shown without one also
            // gets no stats from it.
            if (LeagueWorn(character) != 0)
                LeagueOf(character).AddStats(loadout.Status);
        });

        // Without the rule an invited member's client takes him for short of tickets.
        Fills((Character _, ref SC_InviteManualMatch invitation) =>
        {
            // A map offered for this match type must have a rule row, since the result is used
            // without a check for null.
            if (invitation.matchArgument.matchType == E_MATCH_TYPE.ARENA_COLOSSEUM_MATCH)
                invitation.colosseumRuleIndex = (uint)RuleOf(invitation.matchArgument.mapIndex)!.Index;
        });
        // The number typed is the full score, while the record holds the distance from the base.
        // With a base of 1000, typing 1200 stores 200 and typing 900 stores -100.
        Cheat(E_CHEAT_TYPE.ARENA_COLOSSEUM_RANK_SCORE, Cheats.WithNumber((player, score) => RecordOf(player.Character).Score = (int)score - BaseScore));
    }

    /// <summary>
    /// The state type is what keeps this standing apart from that of the duels, which a character
    /// has as well.
    /// </summary>
    protected override ArenaStanding StandingOf(Character character) => character.State<ColosseumRecord>();

    /// <summary>A party stays together, and two of them meet. All others are dealt out so that both sides are about as strong.</summary>
    protected override long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        // Copied because the sequence is gone through several times below. The bots argument is
        // not used; free places are filled through Residents.
        List<Character> players = [.. matched];
        var (parties, stats, size) = (World.Get<Parties>(), World.Get<Stats>(), Tables.Find<PartyRuleData>(map)!.StartUserNum);
        // Somebody whose group has no other member among the matched players counts as single and
        // is dealt out below.
        var groups = parties.GroupsOf(players).FindAll(static group => group.Count > 1);
        // The first two groups become the cores of the two teams, and a missing group leaves an
        // empty list. Members of a third group would be dealt out one by one.
        List<Character>[] teams = [[.. groups.ElementAtOrDefault(0) ?? []], [.. groups.ElementAtOrDefault(1) ?? []]];

        // Each one left joins the weaker team that still has room, the first team on a tie.
        // Strengths 50, 40, 30 and 20 in that order give 50, then 40, then 40+30, then 50+20, so
        // 70 against 70. There may be no more players than places: with both teams full MinBy
        // finds none and the call to Add fails.
        foreach (var fighter in players.Except(teams.SelectMany(static team => team)).ToList())
            teams.Where(team => team.Count < size).MinBy(team => team.Sum(stats.StrengthOf))!.Add(fighter);
        // Has to come before the sides are made, because they are built from these same lists.
        if (!World.Get<Residents>().TryComplete(teams, [null, null], size))
            return MatchedContent.NobodyIsFree;

        // Both sides get new party keys, so players from different parties, or from none, form one
        // party for the match. Invitations go to the matched players, not to the residents who
        // fill the teams.
        Side[] sides = [new(E_REALM.TARSK, parties.NewKey(), teams[0]), new(E_REALM.HOLLIN, parties.NewKey(), teams[1])];
        return World.Get<Contests>().Invite(Tables.Find<SceneData>(map)!, new ColosseumMatch(this, RuleOf(map)!, sides), players);
    }

    /// <summary>Residents are as strong as their level and gear say, and no stronger.</summary>
    private uint LeagueWorn(Character character) => Residents.Includes(World, character) ? 0 : ShownLeague(character);

    /// <summary>
    /// Null when the actor's host runs by other rules, a duel for example. Callers must allow for
    /// that, as these messages can arrive outside a match.
    /// </summary>
    private static ColosseumMatch? MatchOf(Actor actor) => actor.Host.Rules as ColosseumMatch;

    private static void Point(PlayerActor actor, CS_ArenaColosseumPosActionCmd request)
    {
        // A place that is not valid is refused with the same result as a missing match, so that it
        // never reaches the comrades.
        if (MatchOf(actor) is { } match && request.actionPos.IsValid)
            match.Point(actor, request);
        else
            actor.Player.Refuse<SC_ArenaColosseumPosActionCmd>(E_RESULT.FAILED_INVALID_USER_HOST_STATE);
    }

    /// <summary>The ranking comes last: with it the client opens the lobby.</summary>
    private void ShowLobby(Player player)
    {
        var (character, league) = (player.Character, LeagueOf(player.Character));
        player.Send(DescribeRank(character, league.Index));
        player.Send(DescribeRecord(character, RecordOf(character).Score));
        player.Send(DescribeRewards(character));
        // Lists his own league from the first rank, as much as one page holds.
        player.Send(DescribeRanking(league.League, 1, LargestPage));
    }
}
