/*
 * Plays dungeon runs on a server through ThinClients and checks entry, price, result and what
 * happens when somebody leaves or is cut off. A run usually begins with Reserve, which gives a key
 * for a party, then Join, then the message that loading is complete; Enter does the last two
 * together. Time moves when a test advances the server's clock, and KillWaves does the fighting.
 * Tickets and characters are looked up by the names Player1, Player2 and so on, so the order in
 * which a test calls Play decides who is who.
 */
using Brask;
using Server;
using static E_RESULT;
using static E_TICKET_TYPE;

namespace Tests.Server;

public sealed class DungeonRunTests : ServerTest
{
    private const int Forge = 4101, HardForge = 4103, Beasts = 4301, Dragons = 4304, Embers = 4401, Lanterns = 4402, EventRaid = 4703, HerbTrial = 4511, IronTrial = 4501, Herb = 180014;
    private const int StoryStep = 103010701;
    /// <summary>
    /// The days count from Monday as 1. Wednesday is also the day that Start takes for today, so
    /// CrystalTrial is the dungeon of the day and the other trials belong to other days.
    /// </summary>
    private const byte Tuesday = 2, Wednesday = 3, Monday = 1, CrystalDay = Wednesday;
    private const uint CrystalTrial = 4521;

    private static GivenCharacter Hero => new() { Level = 21 };

    /// <summary>
    /// The rows are a dungeon whose conditions the hero does not meet, an instant clear without an
    /// earlier victory, a party dungeon without a key, and a weekday dungeon asked for with the
    /// wrong message. Tickets must stay at 5 and 3 throughout.
    /// </summary>
    [Theory]
    [InlineData(HardForge, E_INDUN_ENTRY_MODE.SINGLE_PLAY, FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND)]
    [InlineData(Forge, E_INDUN_ENTRY_MODE.INSTANT_CLEAR, FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND)]
    [InlineData(Beasts, E_INDUN_ENTRY_MODE.SINGLE_PLAY, FAILED_MATCH_JOIN_INVALID_JOIN_KEY)]
    [InlineData(IronTrial, E_INDUN_ENTRY_MODE.SINGLE_PLAY, FAILED_NOT_EXIST)]
    public void A_refused_entry_costs_nothing(int map, E_INDUN_ENTRY_MODE mode, E_RESULT refusal)
    {
        var player = Play(Hero);
        Assert.Equal(refusal, Join(player, map, mode: mode).eResult);
        Assert.Equal((5, 3), (TicketsOf(DUNGEON), TicketsOf(DUNGEON_CLEAR)));
    }

    /// <summary>
    /// Two tables have to agree: the level at which a menu opens must suit at least one dungeon of
    /// its kind. Dungeons of events do not count, since they are not there all the time.
    /// </summary>
    [Theory]
    [InlineData(E_CONTENT_TYPE.DUNGEON, IndunTypes.Single)]
    [InlineData(E_CONTENT_TYPE.ELITE_DUNGEON, IndunTypes.Party)]
    [InlineData(E_CONTENT_TYPE.PARTY_RAID_DUNGEON, IndunTypes.PartyRaid)]
    [InlineData(E_CONTENT_TYPE.TOWER_SINGLE, IndunTypes.EternalSanctum_Single)]
    [InlineData(E_CONTENT_TYPE.TOWER_GUILD, IndunTypes.EternalSanctum_Guild)]
    [InlineData(E_CONTENT_TYPE.GUILD_DUNGEON, IndunTypes.GuildDungeon)]
    [InlineData(E_CONTENT_TYPE.HOLY_DUNGEON, IndunTypes.HolyWar)]
    [InlineData(E_CONTENT_TYPE.GENOCIDE_DUNGEON, IndunTypes.GENOCIDE_DUNGEON)]
    [InlineData(E_CONTENT_TYPE.DIMENSIONRAID, IndunTypes.DimensionRaid)]
    public void The_level_that_opens_a_menu_opens_one_of_its_dungeons(E_CONTENT_TYPE menu, IndunTypes type) => server.Run(world =>
    {
        var level = world.Tables.Rows<ContentLimitData>().Single(row => row.ContentType == menu).Params.ToInt32();
        Assert.Contains(world.Tables.Rows<IndunRuleData>(), rule => rule.IndunType == type && !rule.IsEvent && rule.IsAvailableOnLevel(level));
    });

    [Fact]
    public void No_message_gets_round_the_price()
    {
        var player = Play(Hero);
        // The message for fields must not open a dungeon, because it would lead past the ticket.
        Assert.NotEqual(SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = Forge }).eResult);
        // Whatever mode the client names here, the server treats the entry as single play. The
        // loop ends only because these entries use up tickets; if they were free, it would run on.
        for (var mode = E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY; TicketsOf(DUNGEON) > 0; mode++)
            Assert.Equal(E_INDUN_ENTRY_MODE.SINGLE_PLAY, Join(player, Forge, mode: mode).entryMode);
        Assert.Equal(FAILED_NOT_ENOUGH_TICKET, Join(player, Forge).eResult);

        // At this step of the story Forge lets the hero in without a ticket. The neighbouring map
        // still wants one, so the exception holds for the dungeon of the quest and not for all.
        server.Run(world => world.Get<Quests>().SetStory(Character(world), StoryStep));
        Assert.Equal(SUCCESSED, Join(player, Forge).eResult);
        Assert.Equal(FAILED_NOT_ENOUGH_TICKET, Join(player, Forge + 1).eResult);
    }

    [Fact]
    public void A_run_pays_once_by_the_clock_and_its_stars_buy_a_reward_and_instant_clears()
    {
        var player = Play(Hero);
        Enter(player, Forge);
        // Of the time that passes, only these 100 seconds count. The 500 in the pause and the five
        // minutes standing still are left out, so the clock must read between 100 and 120.
        server.Advance(TimeSpan.FromSeconds(100));
        Assert.True(player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause { pause = true }).paused);
        server.Advance(TimeSpan.FromSeconds(500));

        // A computer that sleeps takes no time from it, either.
        Assert.False(player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause()).paused);
        server.Run(static world =>
        {
            world.Skip(TimeSpan.FromMinutes(5));
            world.Raise(new StoodStill(TimeSpan.FromMinutes(5)));
        });
        Assert.InRange(player.Wait<SC_IndunPlayPause>().playingTime, 100, 120);
        ClearAll();
        var result = player.Wait<SC_IndunResult>();
        Assert.Equal((3, 3), (result.rating, result.accrueRewardCounter.sumOfStars));
        Assert.InRange(result.elapsedSec, 100u, 120u);
        // The run is ended a second time on purpose: no second result may come, and the run can no
        // longer be paused.
        server.Run(world => ((TimedRun)world.Players[0].Actor!.Host.Rules).End(RunEnd.Cleared));
        // Earlier messages about the pause are cleared away, so that the next one read is the
        // reply to this question.
        player.TakeAll<SC_IndunPlayPause>();
        Assert.Equal(FAILED_INVALID_USER_HOST_STATE, player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause()).result);
        Assert.Empty(player.TakeAll<SC_IndunResult>());

        var claim = new CS_IndunAccrueRewardGet { difficulty = E_DIFFICULTY.EASY };
        // The three stars pay for the reward once. The same claim again is refused.
        Assert.Equal(3, player.Ask<SC_IndunAccrueRewardGet>(claim).accrueRewardCounter.receipt);
        Assert.NotEqual(SUCCESSED, player.Ask<SC_IndunAccrueRewardGet>(claim).result);

        var instant = player.Ask<SC_IndunResult>(new CS_IndunJoin { dwMapIndex = Forge, entryMode = E_INDUN_ENTRY_MODE.INSTANT_CLEAR });
        // The run and the instant clear each took one ticket, 5 to 3, and the instant clear also
        // one of its own, 3 to 2. The stars stay at 3, for the same dungeon does not add them
        // twice.
        Assert.Equal((3, 3, 2), (instant.accrueRewardCounter.sumOfStars, TicketsOf(DUNGEON), TicketsOf(DUNGEON_CLEAR)));
        Assert.Equal(3, AfterKill(world => world.Accounts.FindCharacter(instant.resultReward.charNo)!.State<DungeonLog>().RecordOf(Forge).BestStars));
    }

    [Fact]
    public void The_preset_of_a_dungeon_is_worn_there_only()
    {
        var player = Play(Hero);
        var (field, hero) = server.Run(static world => (world.Players[0].Actor!.Host.Map.SceneID, world.Players[0].Character.Number));
        // A change of preset in the field also binds the new preset to the group of the dungeon,
        // which the next message shows.
        player.Ask<SC_CharacterChangePresetIndex>(new CS_CharacterChangePresetIndex { charNo = hero, changePresetType = E_CHARACTER_PRESET_TYPE.B_TYPE });
        var group = server.Run(static world => world.Tables.Find<SceneData>(Beasts)!.PresetGroup);
        Assert.Contains(player.Wait<SC_CharacterChangePresetGroupIndex>().bindPreset, binding => binding.presetGroup == group && binding.presetType == E_CHARACTER_PRESET_TYPE.B_TYPE);

        // No preset is named here, so the group goes back to the first one, 0, while the field
        // stays with 1. The entry and the return must then differ.
        player.Ask<SC_CharacterChangePresetGroupIndex>(new CS_CharacterChangePresetGroupIndex { charNo = hero, bindPreset = new() { presetGroup = group } });
        var entry = Join(player, Beasts, Reserve(Beasts, 1)).clientHostEntryInfo;
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        var back = player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = (uint)field }).clientHostEntryInfo;
        Assert.Equal((0, 1), (entry.characterPreset.presetType, back.characterPreset.presetType));

        // Nobody fights without gear there because he has chosen a new preset.
        var beginner = Play(Hero);
        hero = server.Run(static world => world.Players[1].Character.Number);
        // The beginner has never filled his second preset. On binding it, he gets it with the gear
        // of the first.
        beginner.Ask<SC_CharacterChangePresetGroupIndex>(new CS_CharacterChangePresetGroupIndex { charNo = hero, bindPreset = new() { presetGroup = group, presetType = E_CHARACTER_PRESET_TYPE.B_TYPE } });
        var presets = beginner.Wait<SC_CharacterDressAllInfo>().equipPreset;
        Assert.Contains(presets[1].snArr, static serial => serial != 0);
        Assert.Equal(presets[0].snArr, presets[1].snArr);
    }

    [Fact]
    public void Parties_never_meet_and_an_empty_host_is_gone()
    {
        ThinClient[] players = [Play(Hero), Play(Hero), Play(Hero)];
        // Two keys for the same map make two separate runs. The third player is not in the first
        // party, so its key does not let him in.
        var (ours, theirs) = (Reserve(Beasts, 1, 2), Reserve(Beasts, 3));
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Join(players[2], Beasts, ours).eResult);
        Enter(players[0], Beasts, ours);
        Enter(players[1], Beasts, ours);
        Enter(players[2], Beasts, theirs);
        Assert.Equal([2, 1], Runs().Select(host => host.Players.Count));
        // Nobody can stop the clock for a whole party, and the key is of no use to one who is
        // already inside.
        Assert.False(players[0].Ask<SC_IndunPlayPause>(new CS_IndunPlayPause { pause = true }).paused);
        Assert.Equal(FAILED_MATCH_JOIN_INVALID_JOIN_KEY, Join(players[0], Beasts, ours).eResult);

        // A bot takes the place of who leaves.
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        var left = Runs()[0];
        // The bot must stand in the squad of the player who stayed, or it would not fight on his
        // side.
        Assert.Equal(left.Players.Single().Squad, left.Actors.OfType<Bot>().Single().Squad);
        foreach (var player in players[1..])
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // Bots alone do not keep a run going: it ends with its last player.
        Assert.Empty(Runs());
    }

    /// <summary>The first bot was chosen for the strength of the whole party, the second for that of the one who leaves.</summary>
    [Fact]
    public void The_bot_for_who_leaves_is_no_twin_of_the_one_that_is_there()
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        // The twin is another row with the same appearance as the bot that would be the first
        // choice. It is reserved from the start, so the choice for the leaver must pass over that
        // look.
        var key = server.Run(world =>
        {
            List<Character> party = [Character(world, 1), Character(world, 2)];
            var best = world.Tables.Find<BotData>(world.Get<Matcher>().ChooseBots(party)[0])!;
            var twin = world.Tables.Rows<BotData>().First(bot => bot.Index != best.Index && bot.AppearanceCharacterIndex == best.AppearanceCharacterIndex);
            return world.Get<Dungeons>().Reserve(Beasts, party, [twin.Index]);
        });
        foreach (var player in players)
            Enter(player, Beasts, key);
        players[0].Ask<SC_LeaveField>(new CS_DisconnectHost());
        // Two looks among the bots mean both that a second bot has come and that it is no twin.
        Assert.Equal(2, Runs().Single().Actors.OfType<Bot>().DistinctBy(static bot => bot.Row.AppearanceCharacterIndex).Count());
    }

    /// <summary>He has cancelled just as he was matched, his line breaks while the map loads, or he never asks for it.</summary>
    [Theory]
    [InlineData("cancels", 0)]
    [InlineData("cancels while another loads the map", 0)]
    [InlineData("is lost", 20)]
    [InlineData("sleeps", 120)]
    public void A_bot_takes_the_place_of_who_does_not_come(string late, int seconds)
    {
        ThinClient[] players = [Play(Hero), Play(Hero)];
        var key = Reserve(Beasts, 1, 2);
        if (late == "cancels")
            Cancel();
        Assert.Equal(SUCCESSED, Join(players[0], Beasts, key).eResult);
        if (late == "cancels while another loads the map")
            Cancel();
        players[0].Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        if (late == "is lost")
        {
            Assert.Equal(SUCCESSED, Join(players[1], Beasts, key).eResult);
            players[1].LoseConnection(server);
        }
        server.Advance(TimeSpan.FromSeconds(seconds));
        Assert.Single(Runs().Single().Actors.OfType<Bot>());

        // This tells the dungeons that the second player declines the match, naming the key so
        // that the right reservation is meant.
        void Cancel() => server.Run(world => world.Raise(new MatchDeclined(Character(world, 2), key)));
    }

    [Fact]
    public void Who_loses_the_connection_comes_back_to_a_fight_but_not_to_a_result()
    {
        var (master, member) = (Play(Hero), Play(Hero));
        // The pass from the login is kept, because every return after a broken line has to show
        // it.
        var pass = master.Wait<SC_ReconnectInfo>();
        var key = server.Run(world => world.Get<Dungeons>().Reserve(Beasts, [Character(world, 1), Character(world, 2)], [world.Tables.Rows<BotData>()[0].Index]));
        Enter(master, Beasts, key);
        Enter(member, Beasts, key);
        // An unusual health of 7 is a mark: if it is still there after the return, the hero has
        // been given back as he was and not made anew.
        server.Run(world => world.PlayerOf(Character(world))!.Actor!.Health = 7);

        // After a while a second bot fights in his place, until he is back; only one, however often the line breaks.
        master.LoseConnection(server);
        server.Advance(TimeSpan.FromSeconds(10));
        Reconnect(master, pass);
        master.LoseConnection(server);
        Assert.Single(Runs().Single().Actors.OfType<Bot>());
        server.Advance(TimeSpan.FromSeconds(10));
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(2, Runs().Single().Actors.OfType<Bot>().Count());
        Assert.Equal(Beasts, Reconnect(master, pass).mapIndex);
        master.CatchUp();
        Assert.Equal(7u, server.Run(world => world.PlayerOf(Character(world))!.Actor!.Health));
        Assert.Equal("Player2", Runs().Single().Actors.OfType<Bot>().Single().Owner!.Character.Name);
        var bot = Runs().Single().Actors.OfType<Bot>().Single();
        // The bot is killed before the victory, so that the check below can tell whether anything
        // revives it once the run is over.
        server.Run(world => world.Get<Vitals>().Hurt(bot, bot.Host.Actors.OfType<Monster>().First(), uint.MaxValue, isShown: false));
        ClearAll();
        Assert.Equal(E_INDUN_ENTRY_MODE.PARTY_PLAY, member.Wait<SC_IndunResult>().entryMode);
        master.Wait<SC_IndunResult>();

        // No companion returns into the victor's pose.
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.True(bot.IsDead);

        // After the result there is no run to come back to. The reply names map 0, and the hero
        // has to enter a field, where the old result is not sent again.
        Assert.Equal(0, Reconnect(master, pass).mapIndex);
        Assert.Equal(SUCCESSED, master.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 }).eResult);
        Assert.Empty(master.TakeAll<SC_IndunResult>());
    }

    [Fact]
    public void A_login_leads_back_into_a_partys_run_for_three_minutes_but_not_who_has_left_it()
    {
        var (master, member) = (Play(Hero), Play(Hero));
        var (key, hero) = (Reserve(Beasts, 1, 2), server.Run(static world => Character(world).Number));
        Enter(master, Beasts, key);
        Enter(member, Beasts, key);
        // The master dies before his line breaks, to show that a new login does not bring him back
        // to life.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!.Host.Actors.OfType<Monster>().First(), uint.MaxValue, isShown: false));
        master.LoseConnection(server);
        // At 170 seconds the login still leads into the run; the 190 further down lie beyond the
        // three minutes.
        Pass(170);
        Assert.Equal(Beasts, (int)LogIn<SC_IndunJoin>().clientHostEntryInfo.mapIndex);
        master.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // The member is alive, and the master, who joined the list again behind him, is still
        // dead.
        Assert.Equal([false, true], Runs().Single().Players.Select(static player => player.IsDead));

        var tickets = TicketsOf(ELITE_DUNGEON);
        master.LoseConnection(server);
        Pass(190);
        LogIn<SC_JoinField>();
        master.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // The run has gone on without him for too long, so he lands in the field, gets his ticket
        // back and is told so.
        Assert.Equal((int)TextEnum.Dungeon_TicketIsBack, master.Wait<SC_ChatMessage>().chat.message.textIndex);
        Assert.Equal(tickets + 1, TicketsOf(ELITE_DUNGEON));

        Enter(master, Beasts, Reserve(Beasts, 1));
        // Here he leaves of his own will. Even an immediate login then leads to the field.
        master.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        LogIn<SC_JoinField>();

        // The others win while he loads the map, before he has struck a blow.
        key = Reserve(Beasts, 1, 2);
        // The field from the last login must be loaded before he can enter another run.
        master.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        tickets = TicketsOf(ELITE_DUNGEON);
        Enter(master, Beasts, key);
        Enter(member, Beasts, key);
        master.LoseConnection(server);
        LogIn<SC_IndunJoin>();
        // The run is won while the master is still loading. He is sent out one second after his
        // arrival, and the ticket count is what it was before he entered.
        server.Run(static world => ((TimedRun)world.Get<Hosts>().Running.Single(static host => host.Rules is TimedRun).Rules).End(RunEnd.Cleared));
        master.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Pass(1);
        Assert.Equal(REASON_LEAVE_KICK, master.Wait<SC_LeaveField>().eResult);
        Assert.Equal(tickets, TicketsOf(ELITE_DUNGEON));

        // The type tells where the login should lead: SC_IndunJoin for the run, SC_JoinField for
        // the field. Older messages are dropped first, so that Wait cannot be satisfied by one
        // from an earlier login.
        T LogIn<T>() where T : Packet
        {
            master.LogIn(server, "Player1");
            master.TakeAll();
            master.Ask<SC_CharacterSelect>(new CS_CharacterSelect { charNo = hero });
            return master.Wait<T>();
        }
    }

    [Fact]
    public void A_run_that_the_server_or_the_line_breaks_off_costs_nothing_and_leaves_no_quest()
    {
        var player = Play(Hero);
        var pass = player.Wait<SC_ReconnectInfo>();
        Enter(player, Forge);
        Assert.Equal((4, 1), (TicketsOf(DUNGEON), Guides()));

        // The server stops in the middle of the run. The ticket comes back, and the guiding quest
        // that began with the entry is gone.
        Restart();
        Reconnect(player, pass);
        player.CatchUp();
        Assert.Equal((5, 0), (TicketsOf(DUNGEON), Guides()));

        // A lone player, too, has a moment to come back.
        Assert.Equal(SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 }).eResult);
        Enter(player, Forge);
        // He is back at once, so the run goes on: the ticket stays spent and the quest stays open.
        Assert.Equal(Forge, Reconnect(player, pass).mapIndex);
        player.CatchUp();
        Assert.Equal((4, 1), (TicketsOf(DUNGEON), Guides()));
        player.LoseConnection(server);
        // Twenty seconds are too long for a lone player. The run is over, and ticket and quest are
        // as before the entry.
        server.Advance(TimeSpan.FromSeconds(20));
        Assert.Equal(0, Reconnect(player, pass).mapIndex);
        player.CatchUp();
        Assert.Equal((5, 0), (TicketsOf(DUNGEON), Guides()));

        Assert.Equal(SUCCESSED, player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 }).eResult);
        Enter(player, Forge);
        var hero = server.Run(static world => Character(world).Number);
        player.LoseConnection(server);
        // A fresh login instead of a return with the pass also gives up the run, with the same
        // refund.
        player.LogIn(server, "Player1");
        player.Enter(hero);
        player.CatchUp();
        Assert.Equal((5, 0), (TicketsOf(DUNGEON), Guides()));

        Enter(player, Forge);
        pass = player.Wait<SC_ReconnectInfo>();
        // He leaves by himself, and that costs the ticket. The restart afterwards must not be
        // taken for a break that would give it back.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Restart();
        Reconnect(player, pass);
        player.CatchUp();
        Assert.Equal(4, TicketsOf(DUNGEON));

        // The line breaks while the map loads. If the reply went with it, his client leaves what it has never heard of.
        foreach (var (hasLoaded, tickets) in ((bool, int)[])[(false, 4), (true, 3)])
        {
            Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = Forge }).eResult);
            player.LoseConnection(server);
            Assert.Equal(Forge, Reconnect(player, pass).mapIndex);
            if (hasLoaded)
                Assert.Equal(SUCCESSED, player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
            Assert.Equal(tickets, TicketsOf(DUNGEON));
        }

        // Counts the open steps whose quest group is of the dungeon kind, which tells whether an
        // entry has left its guiding quest behind.
        int Guides() => server.Run(world => world.Get<Quests>().CurrentSteps(Character(world)).Count(step => world.Tables.Find<QuestGroupData>(step.RefQuestGroupIndex)!.QuestType == QUEST_TYPE.DUNGEON));
    }

    [Fact]
    public void An_event_dungeon_keeps_its_hours_and_its_limit_and_an_elite_one_asks_only_for_its_level()
    {
        var player = Play(Hero);
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Join(player, Lanterns, Reserve(Lanterns, 1)).eResult);
        Assert.Equal(SUCCESSED, Join(player, Dragons, Reserve(Dragons, 1)).eResult);

        // Three tickets are free each day, and two more are sold.
        server.Run(static world => world.Get<Tickets>().Add(Character(world), EVENT_ELITE_DUNGEON, 2));
        // Three free and two bought make five entries, and the sixth is refused. Each try reserves
        // a key of its own, so a used key cannot be the reason.
        Assert.Equal([.. Enumerable.Repeat(SUCCESSED, 5), FAILED_CANNOT_ENTER_CONTENTS], Enumerable.Range(0, 6).Select(_ => Join(player, Embers, Reserve(Embers, 1)).eResult));
        server.Advance(TimeSpan.FromDays(1));
        // A day later the count of entries starts again at 1.
        Assert.Equal(1, Join(player, Embers, Reserve(Embers, 1)).entryNode.enteredCount);
    }

    [Fact]
    public void Whose_tickets_for_an_events_raid_are_used_up_supports_others_there()
    {
        var player = Play(Hero);
        // Two normal entries use up the tickets. The third is for support and must still be let
        // in.
        Assert.All([IndunJoinType.NORMAL, IndunJoinType.NORMAL, IndunJoinType.SUPPORT], kind =>
            Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = EventRaid, joinKey = Reserve(EventRaid, 1), indunJoinType = kind }).eResult));
    }

    [Fact]
    public void The_first_weekday_entry_is_free_and_the_others_cost_what_the_server_says()
    {
        var player = Play(Hero with { Cash = 25, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 100)] });
        // The herb trial is not open on that day, so the request is refused. The next one claims
        // that today is Tuesday, and the server does not take the client's word for it.
        Assert.NotEqual(SUCCESSED, Start(player, HerbTrial, CrystalDay).result);
        Assert.NotEqual(SUCCESSED, Start(player, HerbTrial, Tuesday, today: Tuesday).result);
        // The first entry of the day's dungeon leaves the 25 untouched; the second costs 20 and
        // leaves 5.
        Assert.Equal(25, Start(player, CrystalTrial, CrystalDay).remainCharCash);
        Assert.Equal(5, Start(player, CrystalTrial, CrystalDay).remainCharCash);
        // With 5 left, 24 of the user's cash is too little and 25 is enough, which takes that
        // purse from 100 to 75.
        Assert.Equal(FAILED_NOT_ENOUGH_CASH, Start(player, IronTrial, Monday, userCash: 24).result);
        Assert.Equal(75, Start(player, IronTrial, Monday, userCash: 25).remainUserCash);
        Assert.Equal((1, 1), (TicketsOf(WEEKDAY_DUNGEON_TODAY), TicketsOf(WEEKDAY_DUNGEON_OTHER_DAYS)));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void The_waves_end_with_the_time_or_with_a_death_and_what_they_gave_stays(bool dies, int deaths)
    {
        var player = Play(Hero with { Cash = 100 });
        Start(player, HerbTrial, Tuesday);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // Sent without pause, this sets the clock of the waves going after loading.
        player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause());
        for (var wave = 0; wave < 6; wave++)
            KillWaves();
        server.Run(world =>
        {
            if (world.Players[0].Actor is { } hero && dies)
                world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(), uint.MaxValue, isShown: false);
        });
        // Six minutes are more than the run has left. Dead or alive, the hero gets one result with
        // the six finished waves, and the herbs he has won stay in his bag.
        server.Advance(TimeSpan.FromMinutes(6));

        var result = player.Wait<SC_WeekDayDungeonResult>();
        Assert.Equal((false, 6, deaths), (result.isCleared, result.clearedWave, result.nPlayerDead));
        Assert.Empty(player.TakeAll<SC_WeekDayDungeonResult>());
        Assert.Equal(2, (int)server.Run(world => Character(world).State<Bag>().StackOf(Herb).wStackCnt));
    }

    /// <summary>
    /// After four waves nothing has been given out yet, so a run that breaks off gives the ticket
    /// back. The fifth brings the first prize, and from then on the ticket is spent.
    /// </summary>
    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 1)]
    public void The_first_prize_of_a_run_has_used_the_ticket(int waves, int ticketsUsed)
    {
        var player = Play(Hero);
        var tickets = TicketsOf(WEEKDAY_DUNGEON_TODAY);
        Start(player, CrystalTrial, CrystalDay);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause());
        for (var wave = 0; wave < waves; wave++)
            KillWaves();
        Kill();
        player.LogIn(server, "Player1");
        player.Enter(server.Run(static world => world.Accounts.FindCharacter("Player1")!.Number));
        Assert.Equal(ticketsUsed, tickets - TicketsOf(WEEKDAY_DUNGEON_TODAY));
    }

    /// <summary>Kills what stands on the first player's host, by his hand.</summary>
    internal static void KillMonsters(global::Server.World world, Func<Monster, bool>? which = null)
    {
        // The hero is the first player whose actor stands in a timed run; one must exist. Without
        // a filter every living monster is struck. The list is copied first, because a death may
        // change the actors of the host.
        var hero = world.Players.Select(player => player.Actor).First(actor => actor?.Host.Rules is TimedRun)!;
        foreach (var monster in hero.Host.Actors.OfType<Monster>().Where(monster => !monster.IsDead && which?.Invoke(monster) != false).ToList())
            world.Get<Vitals>().Hurt(monster, hero, monster.Health, isShown: false);
    }

    /// <summary>
    /// The character must be in the world, or Single throws; somebody whose line is broken may not
    /// be found this way.
    /// </summary>
    private static Character Character(global::Server.World world, int player = 1) => world.Players.Single(other => other.Character.Name == $"Player{player}").Character;

    /// <summary>
    /// A key of 0 stands for no reservation, which is right for a dungeon entered alone. After this
    /// call the player is still loading the map; Enter also completes that.
    /// </summary>
    private static SC_IndunJoin Join(ThinClient player, int map, long key = 0, E_INDUN_ENTRY_MODE mode = default) =>
        player.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = (uint)map, joinKey = key, entryMode = mode });

    private static void Enter(ThinClient player, int map, long key = 0)
    {
        Assert.Equal(SUCCESSED, Join(player, map, key).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    /// <summary>
    /// The defaults describe an honest request on Wednesday, paid without the user's cash.
    /// </summary>
    private static SC_WeekDayDungeonStart Start(ThinClient player, uint map, byte day, byte today = Wednesday, int userCash = 0) =>
        player.Ask<SC_WeekDayDungeonStart>(new CS_WeekDayDungeonStart { playMapIndex = map, playDayOfWeek = day, dayOfWeek = today, reqUseUserCash = userCash });

    /// <summary>
    /// Players are given by number from 1, not by place in a list. No bots are asked for, so a bot
    /// seen later has come as a replacement.
    /// </summary>
    private long Reserve(int map, params int[] players) => server.Run(world => world.Get<Dungeons>().Reserve(map, players.Select(player => Character(world, player)), []));

    /// <summary>
    /// Counts the tickets of Player1 only, whichever client the test has just used.
    /// </summary>
    private int TicketsOf(E_TICKET_TYPE type) => server.Run(world => world.Get<Tickets>().CountOf(Character(world), type));

    private List<MapHost> Runs() => server.Run(world => world.Get<Hosts>().Running.Where(host => host.Rules is TimedRun).ToList());

    /// <summary>
    /// The three seconds after the blow let the run react, for instance with the next wave, before
    /// anything else is struck.
    /// </summary>
    private void KillWaves()
    {
        server.Run(world => KillMonsters(world));
        server.Advance(TimeSpan.FromSeconds(3));
    }

    /// <summary>
    /// The second round strikes monsters that appear only after the first has fallen. The six
    /// seconds that pass are why the times of a run are checked as a range.
    /// </summary>
    private void ClearAll()
    {
        KillWaves();
        KillWaves();
    }
}
