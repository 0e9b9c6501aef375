/*
 * Plays guild wars against a test server, with thin clients that send requests and read the
 * messages that come back. What no request can bring about quickly is done inside server.Run,
 * which reaches into the world to found guilds, move actors, deal damage or read what was booked.
 * A usual war goes through Play, Found, Fund, Apply, a Pass beyond SecondsToStart, and then Enter,
 * in that order, as each step needs what the one before has left. The position of a client in a
 * test's array, its place in world.Players and its guild's place in Names are the same number, so
 * players must log in in the order of the array.
 */
using Server;
using Tests.Server;
using static E_RESULT;
using static GuildWarMatchupResult;

namespace Tests;

/// <summary>It is noon, and guilds may apply until twelve past. At thirteen past they gather, a minute and eight seconds later they fight.</summary>
public sealed class GuildWarTests : ServerTest
{
    /// <summary>
    /// These are 780 and 848 seconds from noon. Tests mostly enter at SecondsToStart + 12, which is
    /// 792, and a further Pass(60) then leads to 852, four seconds into the fight. Shorter waits
    /// would leave them in the gathering.
    /// </summary>
    private const int SecondsToStart = 13 * 60, SecondsToPlay = SecondsToStart + 68;

    private static GivenCharacter Hero => new() { Level = 24 };

    /// <summary>
    /// Found names a guild by its founder's index, and GoldOf looks it up by the same index.
    /// Several checks spell out "Wolves" for player 0, so a change of the first name must be made
    /// there, too.
    /// </summary>
    private static readonly string[] Names = ["Wolves", "Bears", "Larks"];

    /// <summary>
    /// The refusals come in the order in which a new master would meet them: no guild, then no
    /// gold, then success. The gold is read after the second application, so 5000 - 1000 = 4000
    /// also shows that the refused one has cost nothing.
    /// </summary>
    [Fact]
    public void A_guild_applies_once_and_pays_for_it()
    {
        var player = Play(Hero);
        Assert.Equal(FAILED_NOT_EXIST_GUILD, Apply(player));
        Found(0);
        Assert.Equal(FAILED_GUILD_NOT_ENOUGH_GOLD, Apply(player));
        Fund(5000);
        Assert.Equal(SUCCESSED, Apply(player));
        Assert.Equal(FAILED_NOT_READY, Apply(player));
        Assert.Equal(4000, GoldOf(0));
        // He is admitted before the war starts and is a member when the call goes out, so it is
        // not for want of a guild that he gets none. He is the second to log in and therefore
        // world.Players[1].
        var novice = Play(Hero with { Level = 12 });
        server.Run(static world => world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolves")!, world.Players[1].Character));
        Pass(SecondsToStart);
        Assert.Equal(FAILED_NOT_READY, Apply(player));

        // All members are called, but for those to whom it has not opened.
        Pass(60);
        Assert.NotEmpty(player.TakeAll<SC_GuildWarInvite>());
        Assert.Empty(novice.TakeAll<SC_GuildWarInvite>());
    }

    /// <summary>A player who is alone meets residents, and his guild's battle is booked once, whatever happens to the server meanwhile.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(SecondsToStart + 5)]
    [InlineData(SecondsToStart + 62)]
    [InlineData(SecondsToPlay + 30)]
    [InlineData(SecondsToPlay + 545)]
    public void A_battle_goes_on_after_a_restart(int seconds)
    {
        // The cases restart the server while guilds may still apply (60), in the gathering (785
        // and 842), in the fight (878) and long after its start (1393). The two waits add up to
        // 848 + 560 = 1408 seconds in each case, so the checks look at the same moment whenever
        // the restart came.
        var player = Play(Hero);
        Found(0);
        Fund(5000);
        Apply(player);
        Pass(seconds);
        Restart();
        Pass(SecondsToPlay + 560 - seconds);
        var log = server.Run(static world => world.Get<Guilds>().Find("Wolves")!.State<GuildWarLog>());
        var matchup = Assert.Single(log.Matchups);
        // He has applied but never joins the battle, so his guild loses. From a rating of 1000 it
        // may drop by 1 to 30 points.
        Assert.Equal((DEFEATED, 1000), (matchup.result, matchup.reqRating));
        Assert.InRange(matchup.resultRating, 970, 999);
        // A battle settled both before and after the restart would show up as a second piece of
        // news. The gold below does the same for the fee: 5000 would mean a refund, 3000 a second
        // payment.
        Assert.Equal(1, server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record.News.Count(static news => news.Type == E_GUILD_NEWS_TYPE.GUILD_WAR)));
        Assert.Equal(4000, GoldOf(0));
    }

    /// <summary>It would keep its members in the guild until then.</summary>
    [Fact]
    public void A_battle_of_a_day_that_is_yet_to_come_is_dropped()
    {
        var player = Play(Hero);
        Found(0);
        Fund(5000);
        Apply(player);
        Pass(SecondsToStart);
        // With the clock set back by a day, the match that was stored at the gathering lies a day
        // ahead of the restarted server.
        Restart(static settings => settings with { StartTime = settings.StartTime!.Value.AddDays(-1) });
        using var back = new ThinClient();
        back.LogIn(server, "Player1");
        back.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        // While a match is on, this request is refused with FAILED_GUILD_WAR_MATCHING_TIME, as the
        // test with two guilds shows. Success therefore proves that the match no longer holds him.
        Assert.Equal(SUCCESSED, back.Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);
    }

    /// <summary>Only residents are left there. Who has lost the line may still come back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leads_and_leaves_the_battle_has_lost_it_after_a_minute(bool losesLine)
    {
        var player = FightResidents();
        Pass(60);
        Place(0, 0);
        Pass(10);
        // The battle must already have a score here, so that what follows concerns one that is
        // really being fought.
        Assert.NotEqual((0, 0), Scores(player));
        if (losesLine)
            player.LoseConnection(server);
        else
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // This is five seconds more than the minute of grace. By then the guild of a master who
        // has left has one defeat on record, while that of a master who has merely lost his line
        // has none yet.
        Pass(65);
        Assert.Equal(losesLine ? [] : [DEFEATED], server.Run(static world => world.Get<Guilds>().Find("Wolves")!.State<GuildWarLog>().Matchups.ConvertAll(static matchup => matchup.result)));
    }

    /// <summary>One has lost the line for a minute, the other has left: he gets nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whose_line_or_server_is_lost_in_the_battle_is_paid_by_mail_for_what_it_has_come_to(bool isServer)
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        BeginWar(players);
        Pass(60);
        Place(0, 0);
        Pass(10);
        // The second player leaves of his own accord before the line or the server goes, which is
        // why no letter is expected for him in the end.
        players[1].Ask<SC_LeaveField>(new CS_DisconnectHost());
        if (isServer)
            Kill();
        else
            players[0].LoseConnection(server);
        Pass(600);
        // Wolves hold the middle alone from the tenth second before the loss on, so they win with
        // what they have by then. Assert.Single also makes sure that the battle is booked once for
        // either guild.
        Assert.Equal([WIN, DEFEATED], Names[..2].Select(name => server.Run(world => Assert.Single(world.Get<Guilds>().Find(name)!.State<GuildWarLog>().Matchups).result)));
        Assert.Equal([1, 0], new[] { "Player1", "Player2" }.Select(name => server.Run(world =>
            world.Accounts.FindCharacter(name)!.State<Mailbox>().Letters.Count(static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize)))));
    }

    /// <summary>He would wait for a result that the others have read.</summary>
    [Fact]
    public void Who_still_loads_the_map_when_the_battle_is_decided_is_sent_home()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        BeginWar(players);
        Pass(60);
        // He was already inside through BeginWar. Join takes him out and lets him in again but,
        // unlike Enter, does not report that the map is loaded.
        Join(players[1], 1);
        // The score is set outright, far above the 300 or so at which a played battle ends. The
        // two seconds after it let the server decide the battle before his loading is reported,
        // and this order is the point of the test.
        server.Run(static world => world.State<GuildWarMatches>().Running[0].Sides[0].Score = 1000);
        Pass(2);
        players[1].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Pass(1);
        Assert.Equal(REASON_LEAVE_KICK, players[1].Wait<SC_LeaveField>().eResult);
    }

    [Fact]
    public void Who_should_have_fought_while_the_server_was_off_gets_his_gold_back()
    {
        // The guild pays 1000 on applying. The restarted server wakes an hour later, when the war
        // is long past, and 4000 must be 5000 again after its first second.
        var player = Play(Hero);
        Found(0);
        Fund(5000);
        Apply(player);
        Restart(static settings => settings with { StartTime = settings.StartTime + TimeSpan.FromHours(1) });
        Pass(1);
        Assert.Equal(5000, GoldOf(0));
    }

    /// <summary>Also when the other guild is of the same realm.</summary>
    [Fact]
    public void A_ping_on_the_radar_is_for_the_own_guild()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        BeginWar(players);
        // Ask waits for the sender's own copy, so the ping has certainly gone out before the other
        // client is found to have received none.
        players[0].Ask<SC_HostActionCmd>(new CS_HostActionCmd { actionCmd = HostActionCmd.WARNING_AREA });
        Pass(1);
        Assert.Empty(players[1].TakeAll<SC_HostActionCmd>());
    }

    /// <summary>
    /// A win of one resident guild has to be a defeat of another, so both sums over the last
    /// finished bundle must agree. Equality alone would also hold for a table of zeros, hence the
    /// second check.
    /// </summary>
    [Fact]
    public void What_residents_win_others_of_them_lose()
    {
        var (wins, defeats) = server.Run(static world =>
        {
            var ranks = world.Get<GuildWarRanks>();
            world.Get<GuildLife>().Begin();
            var standings = world.Get<Guilds>().All().ConvertAll(guild => ranks.StandingOf(guild, ranks.CurrentBundle - 1));
            return (standings.Sum(static standing => standing.Wins), standings.Sum(static standing => standing.Defeats));
        });
        Assert.Equal(wins, defeats);
        Assert.True(wins > 0);
    }

    [Fact]
    public void A_new_master_changes_no_ranking()
    {
        Play(Hero);
        Found(0);
        var (before, after) = server.Run(static world =>
        {
            var (guilds, ranks, hero) = (world.Get<Guilds>(), world.Get<GuildWarRanks>(), world.Players[0].Character);
            world.Get<GuildLife>().Begin();
            var own = guilds.Of(hero)!;
            var resident = world.Get<Residents>().In(hero.Realm).Find(resident => guilds.Of(resident) is null)!;
            // The resident is admitted before the first reading, so nothing but the change of
            // master lies between the two. He must be without a guild, as he is to join this one.
            world.Get<GuildJoining>().Admit(own, resident);
            var before = Standings();
            world.Get<GuildMembership>().ChangeMaster(own, resident);
            return (before, Standings());

            // All guilds go into one text of wins and defeats, such as "3:1, 0:4", so a shift in
            // any of them, not just in the player's own, makes the comparison fail.
            string Standings() => string.Join(", ", guilds.All().Select(guild => ranks.StandingOf(guild, ranks.CurrentBundle - 1)).Select(static standing => $"{standing.Wins}:{standing.Defeats}"));
        });
        Assert.Equal(before, after);
    }

    /// <summary>
    /// The guild is placed first and then third in the same ranking, so the second call has to move
    /// a guild that already has a place. ToArray makes both steps run inside server.Run, since
    /// Select by itself would put them off until the result is read.
    /// </summary>
    [Fact]
    public void A_guild_is_given_a_place_in_the_last_ranking()
    {
        Play(Hero);
        Found(0);
        Assert.Equal([1, 3], server.Run(static world =>
        {
            var (ranks, guild) = (world.Get<GuildWarRanks>(), world.Get<Guilds>().Find("Wolves")!);
            return new[] { 1, 3 }.Select(place =>
            {
                ranks.PlaceInLast(guild, place);
                return ranks.RankOf(guild, ranks.CurrentBundle - 1);
            }).ToArray();
        }));
    }

    [Fact]
    public void Two_guilds_fight_for_bases_and_are_paid_for_the_round()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        BeginWar(players);
        Pass(60);
        Assert.Equal(GuildWarMatchupState.MATCH_IN_PLAY, players[0].TakeAll<SC_GuildWarMatchupPlayInfo>()[^1].state);
        Assert.Equal(FAILED_GUILD_WAR_MATCHING_TIME, players[0].Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);

        // Who falls is back in his camp soon, also without a coin.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[1].Actor!, 999_999, isShown: false));
        // The time is in milliseconds, so the nine seconds that follow outlast it by one.
        Assert.Equal(8000, players[0].Wait<SC_ActorPvPDead>().revivalCooltime);
        Pass(9);
        Assert.NotEqual(0u, players[0].Wait<SC_CharacterResurrectHost>().currentHP);

        // The first guild's hero takes the middle. With the other one there, too, nothing moves.
        Place(0, 0);
        // The first hero has the middle to himself for four seconds, which is too short for a
        // point. The next ten seconds are contested, and the score must still be 0:0 after them.
        Pass(4);
        Place(1, 0);
        Pass(10);
        Assert.Equal((0, 0), Scores(players[0]));
        // At 50 the second hero is out of the middle, and the first goes on taking it. Six seconds
        // give him at least one point and at most four.
        Place(1, 50);
        Pass(6);
        var (own, other) = Scores(players[0]);
        Assert.InRange(own, 1, 4);
        Assert.Equal(0, other);

        // Who lies there at the end stands up to read the result.
        do
            Pass(1);
        while (Scores(players[0]).Own < 297);
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!, world.Players[0].Actor!, 999_999, isShown: false));
        // Five seconds are fewer than the eight of a usual revival, so if he is on his feet now,
        // the end of the battle has raised him.
        Pass(5);
        Assert.False(server.Run(static world => world.Players[1].Actor!.IsDead));

        Assert.Equal([WIN, DEFEATED], players.Select(static player => Assert.Single(player.TakeAll<SC_GuildWarMatchupResult>()).matchupResult));
        var data = players[0].TakeAll<SC_GuildWarMatchupDataDelivery>()[^1].matchupData;
        Assert.Equal((1000, 1016), (data.reqRating, data.resultRating));

        // Who comes into the game or the guild now is told that it is over.
        server.Run(static world => world.Get<Guilds>().SendAll(world.Players[0]));
        Assert.Equal(GuildWarMatchupState.MATCH_FINISHED, players[0].TakeAll<SC_GuildWarInfo>()[^1].matchingInfo.state);
        // The four numbers together name one battle. The loser asks here and still gets the winner
        // first, so the sides do not come in an order that depends on who asks.
        var record = players[1].Ask<SC_GuildWarMatchupDataDetail>(new CS_GuildWarMatchupDataDetail { season = data.season, round = data.round, inning = data.inning, matchKey = data.matchKey });
        Assert.Equal([WIN, DEFEATED], record.matchupDataDetails.Select(static side => side.matchupResult));

        // The round ends at three, the season at midnight. Each pays once, and only the guild that has won.
        Assert.NotEqual(SUCCESSED, Claim(players[0], GuildWarRewardType.ROUND));
        // The clock stood at some minutes past noon. Three hours bring it past three, nine more
        // past midnight, and five days past the end of the bundle. Each reward is claimed twice,
        // and the second claim must fail.
        server.Advance(TimeSpan.FromHours(3));
        Assert.Equal(SUCCESSED, Claim(players[0], GuildWarRewardType.ROUND));
        Assert.NotEqual(SUCCESSED, Claim(players[0], GuildWarRewardType.ROUND));
        Assert.NotEqual(SUCCESSED, Claim(players[1], GuildWarRewardType.ROUND));
        server.Advance(TimeSpan.FromHours(9));
        Assert.Equal(SUCCESSED, Claim(players[0], GuildWarRewardType.SEASON));
        Assert.NotEqual(SUCCESSED, Claim(players[0], GuildWarRewardType.SEASON));
        server.Advance(TimeSpan.FromDays(5));
        Assert.Equal(SUCCESSED, Claim(players[0], GuildWarRewardType.SEASON_BUNDLE));
        Assert.NotEqual(SUCCESSED, Claim(players[0], GuildWarRewardType.SEASON_BUNDLE));
    }

    [Fact]
    public void Residents_take_the_players_of_their_guild_along_and_call_them()
    {
        var player = Play(Hero);
        server.Run(static world =>
        {
            world.Get<GuildLife>().Begin();
            var character = world.Players[0].Character;
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().All().Find(guild => guild.Record.Realm == character.Realm)!, character);

            // The master comes along with somebody of his own strength.
            world.Get<Equipment>().GiveGearOfLevel(character, 24);
        });

        // They pay for no battle that was missed while the machine slept.
        var gold = GoldOfOwn();
        server.Advance(TimeSpan.FromHours(3));
        Pass(12);
        // Three hours went by at one stroke, and yet just one fee of 1000 is gone: the one for the
        // war that comes next.
        Assert.Equal(gold - 1000, GoldOfOwn());
        Pass(SecondsToStart);
        Enter(player, 0);
        Pass(60);
        // The hero's own place is kept before the loop, which moves him to the middle together
        // with the others. For the next 32 seconds he stands beside his comrades, and nobody needs
        // to call him.
        var camp = server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            var camp = hero.Position;
            foreach (var fighter in hero.Host.Actors.OfType<CharacterActor>())
                fighter.Position = default;
            return camp;
        });
        Pass(32);
        Assert.Empty(player.TakeAll<SC_RequestHelpToComeHereBroadCast>());
        // Back in camp he is far from them, so the call comes within two seconds. The answer has
        // to lead to the middle, where they were put: the distances along X and Z may add up to 6
        // at most.
        server.Run(world => world.Players[0].Actor!.Position = camp);
        Pass(2);
        var call = Assert.Single(player.TakeAll<SC_RequestHelpToComeHereBroadCast>());
        var answer = player.Ask<SC_ResponseHelpToComeHere>(new CS_ResponseHelpToComeHere { requestCharNo = call.requestCharNo });
        Assert.Equal(SUCCESSED, answer.eResult);
        Assert.InRange(Math.Abs(answer.requestCharPos.fX) + Math.Abs(answer.requestCharPos.fZ), 0, 6);

        long GoldOfOwn() => server.Run(static world => world.Get<Guilds>().Of(world.Players[0].Character)!.Record.Gold);
    }

    [Fact]
    public void Who_comes_first_finds_residents_even_if_a_phase_began_while_he_loaded_the_map()
    {
        // He joins at 792 and has loaded at 852, so the fight, which begins at 848, starts in
        // between.
        FightResidents(secondsToLoad: 60);
        Assert.NotEmpty(server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<StandIn>().ToList()));
    }

    [Fact]
    public void The_strongest_may_call_the_guild_once_its_master_has_left()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        Found(0);
        server.Run(static world =>
        {
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Of(world.Players[0].Character)!, world.Players[1].Character);
        });
        Fund(5000);
        Assert.Equal(SUCCESSED, Apply(players[0]));
        Pass(SecondsToStart + 12);
        Enter(players[0], 0);
        Enter(players[1], 1);
        // While the master is there, the second player hears nothing of a call. The message about
        // its waiting time reaches him once the master has gone, and from then on his own call is
        // accepted.
        Assert.Empty(players[1].TakeAll<SC_RequestHelpToComeHereCoolTime>());
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        players[1].Wait<SC_RequestHelpToComeHereCoolTime>();
        Assert.Equal(SUCCESSED, players[1].Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
    }

    [Theory]
    [InlineData(50, false)]
    [InlineData(70, false)]
    [InlineData(70, true)]
    public void Who_comes_home_late_is_called_once(int secondsLate, bool hasStolenIn)
    {
        // Fifty seconds late is 830, still in the gathering, and seventy is 850, just after the
        // fight has begun. In the third case the server itself puts him into another field,
        // without a request of his.
        var player = Play(Hero);
        Found(0);
        Fund(5000);
        Apply(player);
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        if (hasStolenIn)
        {
            server.Run(static world => world.Players[0].Send(world.Get<Fields>().Smuggle(world.Players[0], world.Tables.Find<SceneData>(2003)!)));
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        }
        Pass(SecondsToStart + secondsLate);
        // What came while he was away is thrown away, so the counts below cover what his arrival
        // brings: one call in the first field and none in the second. A new login brings it once
        // more.
        player.TakeAll<SC_GuildWarInvite>();
        foreach (var (field, calls) in new[] { (1001u, 1), (1002u, 0) })
        {
            Assert.Equal(SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = field }).eResult);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            Pass(12);
            Assert.Equal(calls, player.TakeAll<SC_GuildWarInvite>().Count(static call => call.reqCharNo != 0));
        }

        // He has closed his game, and comes back.
        player.LoseConnection(server);
        player.LogIn(server, "Player1");
        player.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        Assert.Single(player.TakeAll<SC_GuildWarInvite>());
    }

    /// <summary>A resident is in the game at some hours only.</summary>
    [Fact]
    public void The_master_may_call_each_member_who_is_in_the_game()
    {
        var player = FightResidents();
        var (awake, asleep) = server.Run(static world =>
        {
            var guild = world.Get<Guilds>().Find("Wolves")!;
            // Among these six there must be at least one who is awake and one who is asleep at
            // this hour, or the picks below would throw.
            var residents = world.Get<Residents>().In(world.Players[0].Character.Realm)[..6];
            residents.ForEach(resident => world.Get<GuildJoining>().Admit(guild, resident));
            var awake = world.Get<GuildLife>().Awake(guild).ToList();
            return (awake[0].Number, residents.Except(awake).First().Number);
        });
        Assert.Equal(SUCCESSED, Call(awake));
        Assert.Equal(FAILED_NOT_EXIST_USER, Call(asleep));

        E_RESULT Call(long number) => player.Ask<SC_GuildWarInviteMember>(new CS_GuildWarInviteMember { targetCharNo = number }).result;
    }

    /// <summary>The client tells that there is no room, or that the battle is over, at this result only.</summary>
    [Fact]
    public void Who_finds_no_room_in_the_battle_reads_so()
    {
        var player = FightResidents();
        // This is the row that the server itself reads, so a limit of 0 takes effect at once. It
        // has to be restored before the second attempt, which shows that nothing but the limit
        // stood in the way.
        var rule = server.Run(static world => world.Tables.Rows<GuildWarRuleData>()[0]);
        var room = rule.MaxPlayerCount;
        rule.MaxPlayerCount = 0;
        Assert.Equal(FAILED_CANNOT_ENTER_FIELD, AskToJoin(player, 0));
        rule.MaxPlayerCount = room;
        Assert.Equal(SUCCESSED, AskToJoin(player, 0));
    }

    /// <summary>Both guilds are of one realm here: each has its turret all the same.</summary>
    [Fact]
    public void Turrets_shoot_at_the_other_guild_until_they_are_destroyed()
    {
        ThinClient[] players = [Play(Hero), Play(Hero with { Class = E_CHARACTER_INDEX.BLADER })];
        Found(0, 1);
        Fund(5000);
        foreach (var player in players)
            Apply(player);
        Pass(SecondsToStart + 12);
        for (var i = 0; i < players.Length; i++)
        {
            Enter(players[i], i);
            Place(i, -40);
        }
        // At 812 the gathering still lasts, and nobody may be shot yet. After 40 more seconds it
        // is 852, and four seconds of fighting at x = -40 must hurt the second player alone, since
        // the turret there belongs to the first guild.
        Pass(20);
        Assert.Equal([false, false], AreHurt());
        Pass(40);
        Place(0, -40);
        Place(1, -40);
        Pass(4);
        Assert.Equal([false, true], AreHurt());

        // The time of the last hit is read in the same step that destroys the turrets, so no shot
        // can fall between. Ten seconds later it must be unchanged.
        var shots = server.Run(static world =>
        {
            foreach (var turret in world.Players[0].Actor!.Host.Actors.OfType<Monster>())
                world.Get<Vitals>().Hurt(turret, world.Players[0].Actor!, uint.MaxValue, isShown: false);
            return world.Players[1].Actor!.LastHurt;
        });
        Pass(10);
        Assert.Equal(shots, server.Run(static world => world.Players[1].Actor!.LastHurt));
        Assert.Equal(GuildWarMatchupState.MATCH_IN_PLAY, players[0].TakeAll<SC_GuildWarMatchupPlayInfo>()[^1].state);

        bool[] AreHurt() => server.Run(static world => world.Players.Select(static player => player.Actor!.LastHurt != default).ToArray());
    }

    /// <summary>Each leads a guild of his own.</summary>
    private void BeginWar(ThinClient[] players)
    {
        // This founds guilds for players 0 and 1, so it takes exactly two clients, who must be the
        // first two to have logged in.
        Found(0, 1);
        Fund(5000);
        foreach (var player in players)
            Assert.Equal(SUCCESSED, Apply(player));
        Pass(SecondsToStart + 12);
        for (var i = 0; i < players.Length; i++)
            Enter(players[i], i);
    }

    private static E_RESULT Apply(ThinClient player) => player.Ask<SC_GuildWarReq>(new CS_GuildWarReq()).result;

    private static E_RESULT Claim(ThinClient player, GuildWarRewardType type) => player.Ask<SC_GuildWarRewardReceive>(new CS_GuildWarRewardReceive { rewardType = type }).result;

    /// <summary>
    /// It reads the latest of the messages not yet taken and throws if there is none, so time must
    /// pass between two calls. The pattern always matches and just gives the value a name; the
    /// default is never reached.
    /// </summary>
    private static (int Own, int Other) Scores(ThinClient player) => player.TakeAll<SC_GuildWarMatchupPlayInfo>()[^1] is var info ? (info.guild1Score, info.guild2Score) : default;

    /// <summary>The master alone, in a battle that has begun.</summary>
    private ThinClient FightResidents(int secondsToLoad = 0)
    {
        // No other guild of a player applies, so residents take the other side. The time for
        // loading lies between joining and the report that the map is there.
        var player = Play(Hero);
        Found(0);
        Fund(5000);
        Apply(player);
        Pass(SecondsToStart + 12);
        Join(player, 0);
        Pass(secondsToLoad);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        return player;
    }

    private void Enter(ThinClient player, int index)
    {
        Join(player, index);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    private void Join(ThinClient player, int index) => Assert.Equal(SUCCESSED, AskToJoin(player, index));

    private E_RESULT AskToJoin(ThinClient player, int index)
    {
        var number = server.Run(world => world.Players[index].Character.Number);
        // The guild's log holds the key of its match, and the running match is found by it. Before
        // the gathering there is none, and this would throw.
        var call = server.Run(world => world.State<GuildWarMatches>().Running.Find(match => match.Key == world.Get<Guilds>().Of(world.Players[index].Character)!.State<GuildWarLog>().Match)!.Key);
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        return player.Ask<SC_GuildWarJoin>(new CS_GuildWarJoin { charNo = number, hostIndex = (uint)call, joinKeyHostIndex = call }).result;
    }

    /// <summary>Each of these players has a guild of his own.</summary>
    private void Found(params int[] players) => server.Run(world =>
    {
        foreach (var player in players)
            world.Get<GuildJoining>().Found(world.Players[player].Character, Names[player], [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
    });

    private void Fund(int gold) => server.Run(world =>
    {
        // The loop goes over players, not guilds: a guild with two players in the game gets the
        // sum twice, and a player without a guild must not be there.
        foreach (var guild in world.Players.Select(player => world.Get<Guilds>().Of(player.Character)!))
            world.Get<Guilds>().AddFunds(guild, gold, 0);
    });

    private long GoldOf(int guild) => server.Run(world => world.Get<Guilds>().Find(Names[guild])!.Record.Gold);

    private void Place(int player, float x) => server.Run(world =>
    {
        // The actor is put there at once, without walking. 0 is the middle, where points are made,
        // -40 is within reach of the first guild's turret, and 50 is away from the middle.
        world.Players[player].Actor!.Position = new(x, 0, 0);
    });
}
