/*
 * Plays ranked arena duels on a server held by the test, with thin clients that exchange packets
 * with it, and checks who wins, what is booked and what a lost line costs. A test takes its heroes
 * in with Play, fetches a join key with Match, brings them into the arena with Enter, lets the
 * introduction pass with Begin and decides the fight with Kill. Time moves when Pass,
 * server.Advance or a helper built on them is called, so the order of calls settles the contest's
 * phase. Inside server.Run, world.Players holds the heroes in the order they were played.
 */
using Server;
using static E_RESULT;
using static FIELD_STATE;

namespace Tests.Server;

public sealed class DuelTests : ServerTest
{
    /// <summary>
    /// LoseScore is positive because penaltyRankScore carries it so; where a record's score is
    /// compared, it is negated. A fresh hero has 5 tickets, so a count of 4 in the tests below
    /// means that one was spent.
    /// </summary>
    private const int Arena = 4601, WinScore = 25, LoseScore = 5, WinGold = 1500, DuelQuest = 1040205;

    private static readonly MatchArgument Duel = new() { matchType = E_MATCH_TYPE.ARENA_PVP_MATCH, mapIndex = Arena };

    private static GivenCharacter Tarsk => new() { Level = 20 };
    private static GivenCharacter Hollin => new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 20 };

    /// <summary>
    /// One kill wins the whole duel under the rule as it stands. A key that Match didn't give is
    /// refused, and so is the right key when it is used a second time.
    /// </summary>
    [Fact]
    public void Two_players_of_both_realms_meet_and_each_gets_what_is_his()
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        // The quest has to be running before the duel, or the win would have nothing to complete.
        server.Run(world => world.Get<Quests>().Begin(world.Players[0], DuelQuest));
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Join(players[0], 1).result);
        var key = Match(players);
        Assert.All(players, player => Enter(player, key));
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Join(players[0], key).result);
        Assert.Equal([4, 4], server.Run(world => world.Players.Select(player => world.Get<Tickets>().CountOf(player.Character, E_TICKET_TYPE.ARENA_PVP))));
        // Several lists may have come while the players arrived, so the last is read. The Tarsk
        // side stands first, and Single demands exactly one fighter on a side.
        var sides = players[0].TakeAll<SC_ArenaPvpPlayerCharList>()[^1].playerCharListArr;
        Assert.Equal(["Player1", "Player2"], sides.Select(side => side.Single().charNick));

        // Nobody is hurt before the fight.
        Assert.False(server.Run(world => world.Players[0].Actor!.IsEnemyOf(world.Players[1].Actor!)));
        Begin(players);
        Kill(victim: 1);
        // Sorted, the goals don't depend on which side is listed first: one kill gives 0 and 1
        // either way.
        Assert.Equal([0, 1], players[0].Wait<SC_ArenaPvpRoundScore>().scoreArr.Select(side => side.goalScore).Order());
        Pass(seconds: 8);

        Assert.All(players, player => Assert.Equal(E_REALM.TARSK, player.Wait<SC_ArenaPvpMatchResult>().winRealm));
        // The filter passes over a record that still has score 0. From 0 the winner goes to 25 and
        // the loser to -5, so a score may fall below zero.
        Assert.Equal([WinScore, -LoseScore], players.Select(player => player.Wait<SC_ArenaPvpSeasonRecord>(record => record.record.rankScore != 0).record.rankScore));
        Assert.Equal(WinGold, players[0].Wait<SC_ArenaPvpMatchReward>().invenResult.remainCoin);
        Assert.Equal(DuelQuest * 100 + 1u, players[0].Wait<SC_QuestComplete>().dwQuestIndex);
        // The hero is looked up in the accounts by realm and name, not in world.Players. The
        // pattern "is var record" matches whatever it gets and serves to name the value inside one
        // expression, so the default branch is never taken.
        Assert.Equal((1, WinScore), AfterKill(world => world.Accounts.CharactersIn(E_REALM.TARSK).Single(hero => hero.Name == "Player1").State<DuelRecord>() is var record ? (record.Wins, record.Score) : default));
    }

    /// <summary>Before or after his opponent has come, who then fights a resident.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_cancels_as_he_is_matched_has_lost_nothing(bool isAwaited)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        // Both now hold a key to the same contest, but Player2 doesn't use his. Whether he cancels
        // before or after Player1 has entered, Player1 must get a fight.
        var key = Match(players);
        if (isAwaited)
            Enter(players[0], key);
        Assert.Equal(SUCCESSED, players[1].Ask<SC_MatchCancel>(new CS_MatchCancel()).result);
        if (!isAwaited)
            Enter(players[0], key);
        // Entry 1 is the Hollin side. Somebody else has to stand there by now, or the list would
        // still name the one who cancelled.
        Assert.NotEqual("Player2", players[0].TakeAll<SC_ArenaPvpPlayerCharList>()[^1].playerCharListArr[1].Single().charNick);
        Begin(players[0]);
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Join(players[1], key).result);
        // The fight has time to run out, so that a defeat booked for the absent player at its end
        // would show in the last check.
        Pass(seconds: 130);
        Assert.Equal((0, 0), server.Run(static world => world.Players[1].Character.State<DuelRecord>() is var record ? (record.Losses, record.Score) : default));
    }

    [Fact]
    public void Who_finds_nobody_free_reads_so_and_finds_somebody_later()
    {
        var player = Play(Tarsk);
        // Another contest takes the whole list of residents, so nobody is left to stand in for a
        // missing opponent. The search can then only expire.
        server.Run(static world => world.Get<Contests>().Invite(
            world.Tables.Find<SceneData>(Arena)!, new BattleFieldRun(world.Tables.Rows<BattleFieldRuleData>()[0], default, [new(E_REALM.TARSK, 1, world.Get<Residents>().All)]), []));
        player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Duel });
        server.Advance(TimeSpan.FromSeconds(9));
        Assert.Equal(FAILED_MATCH_MATCHING_EXPIRED, player.Wait<SC_MatchingErrorNotify>().result);
        Assert.Equal(FAILED_MATCH_MATCHING_EXPIRED, player.TakeAll<SC_MatchingNotify>()[^1].result);
        // Asking for a resident without a search meets the same shortage, but is answered with
        // another error.
        Assert.Equal(FAILED_ARENA_NOT_FOUND_MATCH_CHAR, player.Ask<SC_ArenaPvpJoinNoMatch>(new CS_ArenaPvpJoinNoMatch { mapIndex = Arena }).result);
        // After two minutes residents can be had again, and the second search must yield a key, or
        // Match fails.
        server.Advance(TimeSpan.FromMinutes(2));
        Enter(player, Match(player));
    }

    /// <summary>
    /// Player2 has joined but not yet reported his map as loaded when his line breaks. Back at once
    /// or after 5 seconds, he must find the match still open: 30 seconds of fight bring no result,
    /// and the kill then decides it as usual.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_line_that_is_lost_while_the_arena_loads_is_no_desertion(int secondsAway)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        // The pass is picked up while the first connection stands, because Reconnect needs it once
        // that is gone.
        var pass = players[1].Wait<SC_ReconnectInfo>();
        var key = Match(players);
        Enter(players[0], key);
        Assert.Equal(SUCCESSED, Join(players[1], key).result);
        players[1].LoseConnection(server);
        Pass(secondsAway);
        Assert.Equal(Arena, Reconnect(players[1], pass).mapIndex);
        Assert.Equal(SUCCESSED, players[1].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
        Begin(players);
        Pass(seconds: 30);
        Assert.Empty(players[0].TakeAll<SC_ArenaPvpMatchResult>());
        Kill(victim: 1);
        Pass(seconds: 8);
        Assert.Equal([WinScore, -LoseScore], server.Run(static world => world.Players.Select(player => player.Character.State<DuelRecord>().Score)));
    }

    /// <summary>His client shows another map, and leaves what it has never heard of. Or it had the map, and only its word of that was lost.</summary>
    [Theory]
    [InlineData(false, 0, 0, 5)]
    [InlineData(true, -LoseScore, 1, 4)]
    public void Whose_line_took_the_arena_with_it_has_not_lost(bool fights, int score, int losses, int tickets)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        var pass = players[1].Wait<SC_ReconnectInfo>();
        var key = Match(players);
        Enter(players[0], key);
        Assert.Equal(SUCCESSED, Join(players[1], key).result);
        players[1].LoseConnection(server);
        Reconnect(players[1], pass);
        // Hurt takes the victim first, so here Player2 strikes Player1 for 1. The blow shows that
        // he is in the fight although he never reported his map as loaded, and leaving then costs
        // him 5 points and a ticket, 5 - 1 = 4. Without the blow he leaves with score 0 and 5
        // tickets. Player1 wins either way.
        if (fights)
            server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[1].Actor!, 1, isShown: false));
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Pass(seconds: 70);
        Assert.Equal([WinScore, score], server.Run(static world => world.Players.Select(player => player.Character.State<DuelRecord>().Score)));
        Assert.Equal((losses, tickets), server.Run(static world => (world.Players[1].Character.State<DuelRecord>().Losses, world.Get<Tickets>().CountOf(world.Players[1].Character, E_TICKET_TYPE.ARENA_PVP))));
    }

    /// <summary>
    /// A broken line can be taken up again and the duel goes on, whereas CS_DisconnectHost gives it
    /// up: the other has won at once, without any time being passed.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_has_lost_but_a_lost_connection_may_come_back(bool comesBack)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        var pass = players[1].Wait<SC_ReconnectInfo>();
        var key = Match(players);
        Assert.All(players, player => Enter(player, key));
        Begin(players);

        if (comesBack)
        {
            Assert.Equal(Arena, Reconnect(players[1], pass).mapIndex);
            Assert.Equal(ARENA_PLAY, players[1].Wait<SC_FieldInfo>(info => info.state == ARENA_PLAY).state);
            Pass(seconds: 30);
            Assert.Empty(players[0].TakeAll<SC_ArenaPvpMatchResult>());

            // When it is decided, the match counts for him, and so does its ticket.
            Kill(victim: 1);
            // The line is cut after the deciding blow but before the 8 seconds that lead to the
            // result, so the defeat is booked while he is away.
            players[1].LoseConnection(server);
            Pass(seconds: 8);
            Reconnect(players[1], pass);
            Assert.Equal((1, 4), server.Run(static world => (world.Players[1].Character.State<DuelRecord>().Losses, world.Get<Tickets>().CountOf(world.Players[1].Character, E_TICKET_TYPE.ARENA_PVP))));
            return;
        }

        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(E_REALM.TARSK, players[0].Wait<SC_ArenaPvpMatchResult>().winRealm);
        Assert.Equal([WinScore, -LoseScore], server.Run(world => world.Players.Select(player => player.Character.State<DuelRecord>().Score)));
        // The last film is the winner's, and the leaver hears next time what it has cost him.
        Assert.Equal(E_REALM.TARSK, players[0].Wait<SC_ArenaPvpRoundScore>().lastWinRealm);
        // The winner leaves too, so that both are free for a second match, which has a key of its
        // own.
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        key = Match(players);
        Assert.All(players, player => Enter(player, key));
        Begin(players);
        Kill(victim: 0);
        Pass(seconds: 8);
        // The penalty is for leaving, not for being beaten. Player1 has just lost this second
        // match and reads 0; Player2 has won it and reads the 5 that leaving the first one cost
        // him.
        Assert.Equal([0, LoseScore], players.Select(player => player.Wait<SC_ArenaPvpMatchResult>().penaltyRankScore));
        var booked = players[1].TakeAll<SC_ArenaPvpSeasonRecord>().Last();
        // One record covers both matches: it rises by 25 - 5 = 20 from the old score, and 20 + 5
        // is WinScore again.
        Assert.Equal(WinScore, booked.record.rankScore - booked.oldRankScore + LoseScore);
    }

    /// <summary>Nobody has both his ticket and what he would have won with it.</summary>
    [Fact]
    public void Who_logs_in_anew_while_his_match_goes_on_has_left_it()
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        // The hero's number is read before the line breaks. It is needed to enter with him again,
        // and it finds his record later without relying on his place in world.Players.
        var (key, hero) = (Match(players), server.Run(static world => world.Players[0].Character.Number));
        Assert.All(players, player => Enter(player, key));
        Begin(players);
        Kill(victim: 1);
        players[0].LoseConnection(server);
        players[0].LogIn(server, "Player1");
        players[0].Enter(hero);
        Pass(seconds: 30);
        // He had struck the deciding blow, but a new login gives the match up where Reconnect
        // would have kept it. The ticket is back, so he has 5, no win is booked, and a defeat is.
        Assert.Equal((5, 0, 1), server.Run(world => world.Accounts.FindCharacter(hero)! is var character && character.State<DuelRecord>() is var record
            ? (world.Get<Tickets>().CountOf(character, E_TICKET_TYPE.ARENA_PVP), record.Wins, record.Losses) : default));
    }

    [Fact]
    public void Who_has_left_a_match_hears_on_the_next_field_that_he_fell_to_another_league()
    {
        var player = Play(Tarsk);
        // Leaving costs 5 points in the tests above, so 50 becomes 45, enough to fall from league
        // 2 to league 1. The news is awaited after the next field is joined and loaded, hence the
        // two requests before it.
        server.Run(static world => world.Get<Duels>().RecordOf(world.Players[0].Character).Score = 50);
        Enter(player, Match(player));
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 });
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        var fall = player.Wait<SC_ArenaPvpLeagueIndexUpdateInHost>();
        Assert.Equal((2u, 1u), (fall.beforeLeagueIndex, fall.currentLeagueIndex));
    }

    [Theory]
    [InlineData(ARENA_ENTER)]
    [InlineData(ARENA_ENTER_SCENE)]
    [InlineData(ARENA_READY)]
    [InlineData(ARENA_PLAY)]
    [InlineData(ARENA_END)]
    [InlineData(ARENA_AWARDS)]
    public void In_any_phase_the_other_wins_and_is_paid_once_when_one_leaves(FIELD_STATE phase)
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        var key = Match(players);
        Assert.All(players, player => Enter(player, key));
        // Begin would run past the early phases, so the loop looks at the phase and steps one
        // second at a time; a phase shorter than that could be stepped over. To reach ARENA_END or
        // ARENA_AWARDS the fight must be decided, which Kill does. When ARENA_PLAY itself is
        // wanted, the loop ends before the blow.
        while (server.Run(static world => ((Contest)world.Players[0].Actor!.Host.Rules).Phase) is var now && now != phase)
        {
            if (now == ARENA_PLAY)
                Kill(victim: 1);
            Pass(seconds: 1);
        }
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        Pass(seconds: 40);
        // Single is what checks that he is paid once: a second payment, for instance when the
        // other leaves after the result, would bring a second message.
        Assert.Equal(WinGold, Assert.Single(players[0].TakeAll<SC_ArenaPvpMatchReward>()).invenResult.remainCoin);
        Assert.Equal([WinScore, -LoseScore], server.Run(static world => world.Players.Select(static player => player.Character.State<DuelRecord>().Score)));
    }

    [Fact]
    public void Who_arrives_after_the_other_has_left_has_won()
    {
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        var key = Match(players);
        // Player2 has his place by Join alone and reports his loading after Player1 has come and
        // gone. The prize must still reach him, though nobody is left to fight.
        Assert.Equal(SUCCESSED, Join(players[1], key).result);
        Enter(players[0], key);
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        players[1].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Pass(seconds: 40);
        Assert.Equal(WinGold, players[1].Wait<SC_ArenaPvpMatchReward>().invenResult.remainCoin);
    }

    [Fact]
    public void The_last_film_belongs_to_the_winner_of_the_whole_also_when_the_last_round_was_a_draw()
    {
        // The rule is changed before the match is made: at most 3 rounds, 2 wins needed. One kill
        // then leaves the duel open at 1-0.
        server.Run(static world =>
        {
            var rule = world.Tables.TakeOver<ArenaPVPRuleData>()[0];
            (rule.ModeMaxRoundCount, rule.ModeWinRoundCount) = (3, 2);
        });
        ThinClient[] players = [Play(Tarsk), Play(Hollin)];
        var key = Match(players);
        Assert.All(players, player => Enter(player, key));
        Begin(players);
        Kill(victim: 1);
        // Two more rounds run out without a blow, 2 * 161 + 8 = 330 seconds in all. Both are
        // draws, so nobody reaches 2 wins and 1-0 decides after the third round. The fourth
        // message names the winner of the whole.
        Pass(seconds: 2 * (7 + 4 + 120 + 30) + 8);
        Assert.Equal([E_REALM.TARSK, E_REALM.NONE, E_REALM.NONE, E_REALM.TARSK], players[1].TakeAll<SC_ArenaPvpRoundScore>().Select(static round => round.lastWinRealm));
        Assert.Equal(E_REALM.TARSK, players[1].Wait<SC_ArenaPvpMatchResult>().winRealm);
    }

    [Fact]
    public void One_who_is_alone_fights_a_resident_and_the_season_pays_him_once()
    {
        var player = Play(Tarsk);
        Enter(player, Match(player));
        Begin(player);
        var standIn = server.Run(world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Single().Id);
        // The player's client moves the resident by sending a position under the StandIn's number.
        // The server puts him at stPos, with z 2, and not at stPosTarget, with z 3.
        player.Send(new CS_CharacterMove { charNo = standIn, stPos = new(1, 0, 2), stPosTarget = new(1, 0, 3) });
        player.CatchUp();
        Assert.Equal(2, server.Run(world => world.Players[0].Actor!.Host.Find(standIn)!.Position.fZ));

        // A draw when nobody is hurt.
        Pass(seconds: 180);
        Assert.Equal(E_REALM.NONE, player.Wait<SC_ArenaPvpMatchResult>().winRealm);
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());

        server.Advance(TimeSpan.FromDays(7));
        var expired = player.Wait<SC_ArenaPvpSeasonExpired>();
        Assert.Equal((expired.lastSeasonNum + 1, (uint)expired.newSeasonNum), (expired.newSeasonNum, player.Wait<SC_ArenaPvpOpenStatus>().openSeasonIndex));
        var owed = Assert.Single(ShowLobby(player).reward);
        var claim = new CS_ArenaPvpSeasonRewardReceive { rewardSnArr = [owed.rewardSn], rewardCount = 1 };
        // The same claim is sent twice: the first pays one reward, the second none. The lobby
        // still lists the reward afterwards, marked as received.
        Assert.Equal([1, 0], Enumerable.Range(0, 2).Select(_ => (int)player.Ask<SC_ArenaPvpSeasonRewardReceive>(claim).receivedRewardCount));
        Assert.Equal(E_ARENA_REWARD_STATUS.RECEIVED, Assert.Single(ShowLobby(player).reward).rewardStatus);
    }

    [Fact]
    public void One_who_is_alone_meets_somebody_else_the_next_time()
    {
        var player = Play(Tarsk);
        // Three duels run to their end without a kill, and the name on the Hollin side is noted
        // after each. One resident met twice in the three is a failure.
        Assert.Distinct(Enumerable.Range(0, 3).Select(_ =>
        {
            Enter(player, Match(player));
            Begin(player);
            Pass(seconds: 180);
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
            return player.TakeAll<SC_ArenaPvpPlayerCharList>()[^1].playerCharListArr[1].Single().charNick;
        }));
    }

    [Fact]
    public void The_last_match_counts_for_its_season_which_pays_also_after_half_a_year()
    {
        var player = Play(Tarsk);
        var season = server.Run(static world => world.Openings.Current<ArenaPVPSeasonData>()!.Row);
        // Match takes 9 seconds and Begin 10, so about 41 seconds of the season are left when the
        // fight starts, and the 180 that follow carry it past the end. The record must bear the
        // old season's number all the same.
        server.Advance(season.EndDate.AddMinutes(-1) - server.Now);
        Enter(player, Match(player));
        Begin(player);
        Pass(seconds: 180);
        Assert.Equal(season.Index, player.TakeAll<SC_ArenaPvpSeasonRecord>()[^1].record.seasonNum);
        Assert.Equal(FAILED_ARENA_PVP_NOT_OPENED_TIME, player.Ask<SC_ArenaPvpJoinNoMatch>(new CS_ArenaPvpJoinNoMatch { mapIndex = Arena }).result);
        var hours = player.Ask<SC_ArenaPvpPreEnterLobby>(new CS_ArenaPvpPreEnterLobby());
        Assert.True(hours.rankedMatchOpenServerTime > hours.currentServerTime, "The lobby counts down to the next season.");

        var hero = server.Run(static world => world.Players[0].Character.Number);
        player.LoseConnection(server);
        // The server starts again with its clock 180 days on. The client's line is dropped before
        // and he logs in afresh after it, so the reward must have outlasted the restart as well as
        // the time.
        Restart(static settings => settings with { StartTime = settings.StartTime!.Value.AddDays(180) });
        player.LogIn(server, "Player1");
        player.Enter(hero);
        Assert.Equal(season.Index, Assert.Single(ShowLobby(player).reward).seasonNum);
    }

    /// <summary>
    /// CS_ArenaPvpJoinNoMatch takes the place of Match and Join: there is no key and no waiting. A
    /// field such as 1001 is answered as not open. The ticket is spent as after a search, 5 - 1 =
    /// 4.
    /// </summary>
    [Fact]
    public void One_who_does_not_look_for_others_meets_a_resident_at_once()
    {
        var player = Play(Tarsk);
        Assert.Equal(FAILED_ARENA_PVP_NOT_OPENED_TIME, player.Ask<SC_ArenaPvpJoinNoMatch>(new CS_ArenaPvpJoinNoMatch { mapIndex = 1001 }).result);
        Assert.Equal(SUCCESSED, player.Ask<SC_ArenaPvpJoinNoMatch>(new CS_ArenaPvpJoinNoMatch { mapIndex = Arena }).result);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Begin(player);
        Assert.Equal((1, 4), server.Run(world => (world.Players[0].Actor!.Host.Actors.OfType<StandIn>().Count(), world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.ARENA_PVP))));
    }

    [Fact]
    public void A_developer_commands_a_match_to_its_next_phase_and_scores_for_a_side()
    {
        // Cheats are a setting of the server, which is therefore restarted before the player logs
        // in.
        Restart(static settings => settings with { AllowsCheats = true });
        var player = Play(Tarsk);
        Assert.Equal(FAILED, Command("n"));
        Enter(player, Match(player));
        Assert.Equal(FAILED, Command("addscore t 1"));
        // Starting from ARENA_ENTER sends the first command unasked; after that the server's own
        // phase decides. Scoring was refused in the early phase, so the loop goes to ARENA_PLAY
        // before it is tried again.
        for (var phase = ARENA_ENTER; phase != ARENA_PLAY; phase = server.Run(static world => ((Contest)world.Players[0].Actor!.Host.Rules).Phase))
            Assert.Equal(SUCCESSED, Command("n"));
        Assert.Equal(SUCCESSED, Command("addscore h 1"));
        Assert.Equal(E_REALM.HOLLIN, player.Wait<SC_ArenaPvpRoundScore>().lastWinRealm);

        E_RESULT Command(string words) => player.Ask<SC_Cheat>(new CS_Cheat { cheatType = E_CHEAT_TYPE.HOST_CMD, cmd = words }).result;
    }

    private static SC_ArenaPvpSeasonReward ShowLobby(ThinClient player) => player.Ask<SC_ArenaPvpSeasonReward>(new CS_ArenaPvpEnterLobby());

    /// <summary>
    /// The answer is returned unchecked, so that a test can expect a refusal. Enter is the variant
    /// that demands success.
    /// </summary>
    private static SC_ArenaPvpJoinMatch Join(ThinClient player, long key) => player.Ask<SC_ArenaPvpJoinMatch>(new CS_ArenaPvpJoinMatch { joinKey = key });

    private static void Enter(ThinClient player, long key)
    {
        Assert.Equal(SUCCESSED, Join(player, key).result);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    /// <summary>
    /// Returns the one key the players share. They ask before the clock moves, so that they find
    /// each other; a player alone gets a resident in the same 9 seconds. If two were sent to
    /// different contests, Distinct would leave two keys and Single would throw.
    /// </summary>
    private long Match(params ThinClient[] players)
    {
        foreach (var player in players)
            Assert.Equal(SUCCESSED, player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = Duel }).result);
        server.Advance(TimeSpan.FromSeconds(9));
        return players.Select(player => player.Wait<SC_MatchResult>().joinKey).Distinct().Single();
    }

    /// <summary>The cut-scene and the countdown pass.</summary>
    private void Begin(params ThinClient[] players)
    {
        foreach (var player in players)
        {
            // The server's request must have come before it is answered. Send waits for no reply,
            // so CatchUp follows before time goes on.
            player.Wait<SC_ArenaPvpRequestReadyEnterScene>();
            player.Send(new CS_ArenaColosseumResponseReadyEnterScene());
            player.CatchUp();
        }
        Pass(seconds: 10);
        Assert.All(players, player => player.Wait<SC_FieldInfo>(info => info.state == ARENA_PLAY));
    }

    /// <summary>Each phase begins when the one before has ended.</summary>
    private void Kill(int victim) => server.Run(world =>
    {
        // The other player is 1 - victim, so both heroes must be in world.Players; in a duel with
        // a resident there is no second entry. The damage is the victim's whole health, which ends
        // the fight in one blow.
        var (loser, winner) = (world.Players[victim].Actor!, world.Players[1 - victim].Actor!);
        world.Get<Vitals>().Hurt(loser, winner, loser.Health, isShown: false);
    });
}
