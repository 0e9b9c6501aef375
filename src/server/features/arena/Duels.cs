/*
 * Plugs the one-against-one arena into the shared arena logic, with its own packets, tables and
 * standing. Register ties requests and events to that logic; the matcher calls Arrange, which
 * pairs two players or finds a resident, and passes a DuelMatch to Contests. Some handlers here
 * also serve the team arena, because they look for any ArenaMatch instead of a duel. The season's
 * results are kept in the character's DuelRecord.
 */
namespace Server;

/// <summary>The arena of the duels: one against one.</summary>
internal sealed class Duels : Arena
{
    /// <summary>
    /// Packets come from factories, so each message is a fresh object. Everything named here has to
    /// belong to the duels, as the shared code sends whatever it finds.
    /// </summary>
    public override ArenaKind Kind { get; } = new()
    {
        Content = E_CONTENT_TYPE.ARENA_PVP,
        Ticket = E_TICKET_TYPE.ARENA_PVP,
        Why = E_REWARD_WHY.ARENA_PVP_MATCH,
        Closed = E_RESULT.FAILED_ARENA_PVP_NOT_OPENED_TIME,
        Played = CONTENTS_ACTION.ARENA_PVP_RANKED_PLAY,
        Won = CONTENTS_ACTION.ARENA_PVP_WIN,
        BaseScore = CommonConfigData.Keys.ArenaPvpBaseRankScore,
        PreEnterLobby = static () => new SC_ArenaPvpPreEnterLobby(),
        Rank = static () => new SC_ArenaPvpSeasonRank(),
        Record = static () => new SC_ArenaPvpSeasonRecord(),
        Rewards = static () => new SC_ArenaPvpSeasonReward(),
        Ranking = static () => new SC_ArenaPvpRangeRanker(),
        RewardReceive = static () => new SC_ArenaPvpSeasonRewardReceive(),
        RewardStatus = static () => new SC_ArenaPvpSeasonRewardStatus(),
        SeasonExpired = static () => new SC_ArenaPvpSeasonExpired(),
        OpenStatus = static () => new SC_ArenaPvpOpenStatus(),
        LeagueChanged = static () => new SC_ArenaPvpLeagueIndexUpdateInHost(),
        JoinMatch = static () => new SC_ArenaPvpJoinMatch(),
        JoinNoMatch = static () => new SC_ArenaPvpJoinNoMatch(),
        RequestReady = static () => new SC_ArenaPvpRequestReadyEnterScene(),
        ScoreBoard = static () => new SC_ArenaPvpScoreBoard(),
        RoundScore = static () => new SC_ArenaPvpRoundScore(),
        PlayerReady = static () => new SC_ArenaPvpPlayerReady(),
        MatchResult = static () => new SC_ArenaPvpMatchResult(),
        MatchReward = static () => new SC_ArenaPvpMatchReward(),
    };

    /// <summary>
    /// The shared logic reads seasons, rules, leagues and rewards through these four, so they must
    /// all come from the duel's tables.
    /// </summary>
    protected override IReadOnlyList<ArenaSeasonData> Seasons => Tables.Rows<ArenaPVPSeasonData>();
    protected override IReadOnlyList<ArenaRuleData> Rules => Tables.Rows<ArenaPVPRuleData>();
    protected override IReadOnlyList<ArenaLeagueData> Leagues => Tables.Rows<ArenaPVPLeagueData>();
    protected override IReadOnlyList<ArenaRewardData> RewardRows => Tables.Rows<ArenaPVPRewardData>();

    protected override void Register()
    {
        // Ties the seasons in the table to the event below: when one of them ends, its row is
        // settled.
        World.Openings.Add<ArenaPVPSeasonData>("duel", static rows => rows.Select(OpeningOf));
        When<Ended<ArenaPVPSeasonData>>(ended => Settle(ended.Opening.Row));

        On<CS_ArenaPvpPreEnterLobby>(TellSeason);
        On<CS_ArenaPvpEnterLobby>((player, _) => ShowLobby(player));
        On<CS_ArenaPvpRangeRanker>(TellRanking);
        On<CS_ArenaPvpSeasonRewardReceive>(PayRewards);
        On<CS_ArenaPvpSeasonRewardStatus>((player, _) => TellRewardStatus(player));
        On<CS_ArenaPvpJoinMatch>(JoinMatch);
        On<CS_ArenaPvpJoinNoMatch>(JoinAlone);

        // Clients of both arenas answer with this one.
        OnInHost<CS_ArenaColosseumResponseReadyEnterScene>((actor, _) => (actor.Host.Rules as ArenaMatch)?.OnReady(actor));

        // Takes exactly two words, the side and the points: "t 3" gives 3 points to TARSK and "h
        // 3" to HOLLIN. Other letters, negative numbers and numbers above 65535 fail, as does a
        // player who is in no arena match. It works in matches of either arena.
        Cheat("addscore", static (player, words) => words is [("t" or "h") and var team, var text] && ushort.TryParse(text, out var points)
            && player.Actor?.Host.Rules is ArenaMatch match && match.AddScore(team == "t" ? E_REALM.TARSK : E_REALM.HOLLIN, points));

        // Two sides are asked for, yet Arrange also copes with a single player.
        World.Get<Matcher>().Offer(E_MATCH_TYPE.ARENA_PVP_MATCH, new(Check, Arrange) { Sides = 2 });
        WhenInGame(TellRewardStatus);
        When<HostEntered>(entered => TellLostLeague(entered.Actor));
        When<Reconnected>(SendHome);

        // The league is shown as it is, without the test for residents that the colosseum makes.
        Fills((Character character, ref FieldCharacter record) => record.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref SC_CharacterSelect reply) => reply.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref PublicCharacter record) => record.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref CharacterInfoSummary record) => record.arenaPvpLeagueIndex = ShownLeague(character));
        Fills((Character character, ref ChatSender sender) => sender.arenaPvpLeagueIndex = ShownLeague(character));
        // Takes the full score and stores the distance from the base: with a base of 1000, typing
        // 950 stores -50.
        Cheat(E_CHEAT_TYPE.ARENA_PVP_RANK_SCORE, Cheats.WithNumber((player, score) => RecordOf(player.Character).Score = (int)score - BaseScore));
    }

    /// <summary>
    /// A state type of its own keeps duel results separate from those of the colosseum.
    /// </summary>
    protected override ArenaStanding StandingOf(Character character) => character.State<DuelRecord>();

    /// <summary>The first two play against each other. One who is alone gets a resident of the other realm who is about as strong as he, and next time another.</summary>
    protected override long Arrange(int map, IEnumerable<Character> matched, IEnumerable<int> bots)
    {
        // There must be at least one player, because the first is used without a check. The bots
        // argument is not used.
        List<Character> players = [.. matched];
        // A second player goes before any resident. Otherwise the number of matches played picks
        // the turn: 3 wins, 2 losses and 1 draw make turn 6, and the next result makes it 7, which
        // is how the resident changes. If none is found, no match is made.
        if ((players.ElementAtOrDefault(1) ?? World.Get<Residents>().FindEqual(players[0], turn: RecordOf(players[0]).Played)) is not { } opponent)
            return MatchedContent.NobodyIsFree;

        var parties = World.Get<Parties>();
        // Each fighter gets a party key of his own, even if the two came from the same party, so
        // that they stand as opponents.
        Side[] sides = [new(E_REALM.TARSK, parties.NewKey(), [players[0]]), new(E_REALM.HOLLIN, parties.NewKey(), [opponent])];
        // The invitation goes to the matched players; a resident who fills in is part of the sides
        // but not of this list.
        return World.Get<Contests>().Invite(Tables.Find<SceneData>(map)!, new DuelMatch(this, RuleOf(map)!, sides), players);
    }

    /// <summary>The rewards come last: with them the client opens the lobby.</summary>
    private void ShowLobby(Player player)
    {
        var (character, league) = (player.Character, LeagueOf(player.Character));
        player.Send(DescribeRank(character, league.Index));
        player.Send(DescribeRecord(character, RecordOf(character).Score));
        // Starts at the first rank of his own league and not at his own place. It must stay ahead
        // of the rewards, which open the lobby.
        player.Send(DescribeRanking(league.League, 1, LargestPage));
        player.Send(DescribeRewards(character));
    }

    /// <summary>A client that comes back into an arena whose match is over waits there for a result.</summary>
    private void SendHome(Reconnected back)
    {
        // Both must hold: no actor in the world, and a place still noted that he was away on. A
        // player whose match still runs has his actor and gets nothing here. The failure result is
        // what ends the client's wait.
        if (back.Player.Actor is null && back.Player.Character.State<Whereabouts>().AwayOn != 0)
            back.Player.Send(new SC_ArenaPvpMatchResult { eResult = E_RESULT.FAILED_ARENA_MATCH_RESULT_LEAVE_FIELD });
    }
}
