/*
 * Checks the rules of the towers on the server with thin clients that send packets and read the
 * answers, without any windows. A personal floor runs through Begin and Clear; a guild's floor
 * needs a guild from Found, a climber who has reached the floor, a Pick, a Join and then
 * WinGuildFloor. The tests reach into the world to set up climbs, scores and hits, where
 * Players[0] is the first client that has called Play. Time moves by server.Advance or Pass, so
 * countdowns, time limits and the settling of a day happen when a test lets them.
 */
using Server;
using Tests.Server;
using static E_INDUN_ENTRY_MODE;
using static E_RESULT;

namespace Tests;

public sealed class TowerTests : ServerTest
{
    /// <summary>
    /// These are map numbers, apart from FloorOfDay, which is looked up among the achievements.
    /// GuildFloor is the map that may be joined once the guild has chosen the floor in Picked.
    /// </summary>
    private const int First = 7501, Second = 7502, GuildFloor = 7552, FloorOfDay = 580104;

    /// <summary>
    /// Names the floor alone and leaves the rest at its default. It is compared by value with the
    /// floors that the server sends.
    /// </summary>
    private static readonly TowerFloor Picked = new() { floor = 2 };

    private static GivenCharacter Hero => new() { Level = 26 };

    [Fact]
    public void Floors_open_one_by_one_and_pay_most_the_first_time()
    {
        var player = Play(Hero);
        // The second floor is tried first, while nothing is cleared, and must be refused. The same
        // floor is cleared further down, once the first one is done.
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Join(player, Second).eResult);
        var first = Clear(player, First);
        var again = Clear(player, First);
        Assert.Equal((TowerResult.CLEARED, First), (first.towerResult, first.entryNode.dungeonIndex));
        Assert.True(first.resultReward.rewardInvenItemArr.Length > again.resultReward.rewardInvenItemArr.Length);
        Assert.True(server.Run(static world => world.Get<Achievements>().IsReached(world.Players[0].Character, FloorOfDay)));
        Clear(player, Second);
        // The cleared floor is the highest one and not the number of runs: floors 1, 1 and 2 have
        // been cleared, three runs, and the answer is 2.
        Assert.Equal((2, 2), (Info(player).floorCleared.GetFloorCleared(E_ATTRIBUTE_OPTION_TYPE.NONE), Tickets(E_TICKET_TYPE.TOWER_SINGLE)));
        // Looks the character up in the accounts by the number from the first result, so the check
        // does not depend on a player who is connected.
        Assert.Equal(2, AfterKill(world => world.Accounts.FindCharacter(first.resultReward.charNo)!.State<TowerClimb>().In(E_ATTRIBUTE_OPTION_TYPE.NONE)));
    }

    [Fact]
    public void A_floor_pays_what_its_picture_promises() => server.Run(static world =>
    {
        // Each row becomes a tuple of package, type, item and amount, so a promise counts as kept
        // if the very same four values stand in one row. It works in one direction: a package may
        // pay more than its picture shows. Rows without a picture are left out.
        var paid = world.Tables.Rows<RewardPackageData>().Select(static row => (row.Index, row.RewardType, row.RewardRefIndex, row.RewardAmount)).ToHashSet();
        Assert.All(
            world.Tables.Rows<EternalSanctumRewardData>().Where(static row => row.DisplayType != E_REWARD_TYPE.NONE),
            row => Assert.Contains((row.reward_ref_index, row.DisplayType, row.DisplayIndex, row.DisplayAmount), paid));
    });

    [Theory]
    [InlineData(TowerResult.FAILED_TIME_OUT)]
    [InlineData(TowerResult.FAILED_ABORT)]
    public void Who_fails_gets_nothing_keeps_his_gold_and_may_try_again(TowerResult end)
    {
        var player = Play(Hero with { Gold = 500 });
        Begin(player, First);
        // One run ends by the player's own request, the other by letting five minutes pass. Both
        // must lead to the same kind of result, which differs in its reason alone.
        if (end == TowerResult.FAILED_ABORT)
            player.Send(new CS_IndunTowerAbort());
        else
            server.Advance(TimeSpan.FromMinutes(5));
        var result = player.Wait<SC_IndunResult>();
        // Nothing is paid and the 500 gold from the start are still there. The floor stays at 0
        // afterwards, and Clear then enters again straight from the failed run.
        Assert.Equal((end, 0, 500), (result.towerResult, result.resultReward.fixedCoin, result.resultReward.remainCoin));
        Assert.Equal(0, Info(player).floorCleared.GetFloorCleared(E_ATTRIBUTE_OPTION_TYPE.NONE));
        Assert.Equal(TowerResult.CLEARED, Clear(player, First).towerResult);
    }

    [Fact]
    public void Who_fights_alone_for_his_guild_stands_up_as_often_as_the_tower_allows()
    {
        var player = Play(Hero with { Cash = 500 });
        Found();
        // The climb must stand at 2 before the pick, because a guild may not choose a floor above
        // that of its best climber.
        server.Run(static world => world.Players[0].Character.State<TowerClimb>().Floors[0] = 2);
        Pick(player);
        Assert.Equal(SUCCESSED, Join(player, GuildFloor, TOWER_GUILD_SINGLE).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Pass(10);
        // Three deaths are each followed by a revival for cash. The fourth ends the run, and the
        // empty list in between proves that no result has been sent too early.
        for (var revival = 0; revival < 3; revival++)
        {
            Die();
            Assert.Equal(SUCCESSED, player.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = ResurrectCostType.CASH, pos = ResurrectPos.CURR_POS }).result);
        }
        Assert.Empty(player.TakeAll<SC_IndunResult>());
        Die();
        Assert.Equal(TowerResult.FAILED_ALL_DIE, player.Wait<SC_IndunResult>().towerResult);

        void Die()
        {
            server.Run(static world =>
            {
                var hero = world.Players[0].Actor!;
                // Hurt takes the one who is hit first and the one who hits second. The damage
                // equals his present health, so one blow is enough whatever he has left.
                world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(), hero.Health, isShown: false);
            });
            Pass(2);
        }
    }

    [Fact]
    public void A_guild_picks_one_floor_a_day_as_high_as_its_best_climber()
    {
        var (master, member) = (Play(Hero), Play(Hero));
        Found();
        // Nobody in the guild has cleared a floor yet, so even its master cannot pick.
        Assert.Equal(FAILED_WRONG_INPUT1, Pick(master));
        // Raises the second player, who is a plain member. The master may then pick floor 2
        // without having climbed himself.
        server.Run(static world => world.Players[1].Character.State<TowerClimb>().Floors[0] = 2);
        // The picks run from left to right: the member lacks the right, the master succeeds, and
        // his second pick fails because the day's choice is made.
        Assert.Equal([FAILED_PROHIBIT, SUCCESSED, FAILED_PROHIBIT], new[] { Pick(member), Pick(master), Pick(master) });
        Assert.Equal(2, member.Wait<SC_GuildTowerInfoDelivery>().indunTowerChellengeFloor);
        // The member waits for the notice of success, so a refusal of his own pick cannot be taken
        // for it.
        Assert.Equal(Picked, member.Wait<SC_GuildTowerPick>(static notice => notice.result == SUCCESSED).towerFloor);
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Join(member, 7555, TOWER_GUILD_SINGLE).eResult);
        Assert.Equal((Picked, SUCCESSED), (Info(member).currentPickFloor, Info(member).guildTowerEnterableState));
    }

    /// <summary>A master's client picks by itself when it hears of it.</summary>
    [Fact]
    public void A_guild_hears_of_a_higher_floor_and_of_a_new_day()
    {
        // Found makes Players[0] the founder, so the first client is the one who picks below. The
        // second is admitted to the guild and serves as the listener whose notices are read.
        var (climber, master) = (Play(Hero), Play(Hero));
        Found();
        server.Run(static world =>
        {
            // Leaves out tower 0 and sets the others to 5. The floor that the guild hears of, 1
            // and then 2, must therefore come from the tower that is behind and not from the
            // highest one.
            for (var tower = 1; tower < (int)E_ATTRIBUTE_OPTION_TYPE.MAX; tower++)
                world.Players[0].Character.State<TowerClimb>().Floors[tower] = 5;
        });
        Clear(climber, First);
        Assert.Equal((1, 0), Floors());
        Clear(climber, Second);
        Assert.Equal((2, 0), Floors());
        Pick(climber);
        Assert.Equal((2, 2), Floors());

        // From noon to four o'clock: an hour at a time, as it passes for those who stay.
        for (var hour = 0; hour < 16; hour++)
            server.Advance(TimeSpan.FromHours(1));
        // The new day takes back the pick but not the climb.
        Assert.Equal((2, 0), Floors());

        (int Cleared, int Picked) Floors() => master.TakeAll<SC_GuildTowerInfoDelivery>().Last() is var notice ? (notice.indunTowerClearFloor, notice.indunTowerChellengeFloor) : default;
    }

    /// <summary>Whether the server was on at half past three or not.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    public void The_best_guild_takes_the_floor_and_its_fighters_are_paid_once(int days, bool isRunning)
    {
        var player = Play(Hero);
        Found();
        server.Run(static world => world.Players[0].Character.State<TowerClimb>().Floors[0] = 2);
        Pick(player);
        Assert.Equal(SUCCESSED, Join(player, GuildFloor, TOWER_GUILD_SINGLE).eResult);
        var result = WinGuildFloor(player);
        Assert.Equal((TowerResult.CLEARED, TOWER_GUILD_SINGLE), (result.towerResult, result.entryMode));
        // Must be read before the day ends, as the points for the current floor start again from
        // 0. The owner is later checked against this score.
        var score = Info(player).currentPickFloorPoint;
        Assert.Equal(result.towerPlayerData.Single().score, score);
        Assert.Equal("Player1", player.Ask<SC_IndunTowerMemberPointInfo>(new CS_IndunTowerMemberPointInfo()).towerPlayerData.Single().charNick);

        // Finds the character in the accounts later on, also after a restart, when the earlier
        // player is gone.
        var number = server.Run(static world => world.Players[0].Character.Number);
        if (isRunning)
        {
            server.Advance(TimeSpan.FromDays(days));
        }
        else
        {
            // The server comes back with its clock set days ahead, so the hour of settling has
            // passed while it was off and has to be made up for.
            Restart(settings => settings with { StartTime = settings.StartTime!.Value.AddDays(days) });
            player = Play(Hero);
        }

        // Asked again and again, also after a restart.
        for (var time = 0; time < 2; time++)
        {
            // Asking for the tower's state must not pay again: the second round, an hour later,
            // still has to find exactly one letter and the same owner.
            var (owner, mails) = server.Run(world =>
            {
                SC_IndunTowerInfo info = new();
                var hero = world.Accounts.FindCharacter(number)!;
                world.Get<GuildTowers>().Describe(hero, info);
                return (info.floorOwnerInfoList.Single(static floor => floor.towerFloor.Equals(Picked)), world.Get<Mails>().LettersOf(hero).Count(static letter => letter.Text == MailText.Of(TextEnum.Tower_MailOwned)));
            });
            Assert.Equal(("Climbers", score, 1), (owner.guildName, owner.occupationPoint, mails));
            server.Advance(TimeSpan.FromHours(1));
        }
    }

    [Fact]
    public void A_resident_who_comes_along_fights_for_the_guild_too()
    {
        var player = Play(Hero);
        Found();
        var comrade = server.Run(static world =>
        {
            world.Players[0].Character.State<TowerClimb>().Floors[0] = 2;
            var guild = world.Get<Guilds>().Find("Climbers")!;
            // Residents have to be members before one of the guild's awake ones can be chosen. The
            // slice needs at least six of them, and the number that is returned is what the
            // packets carry.
            world.Get<Residents>().In(guild.Record.Realm)[..6].ForEach(resident => world.Get<GuildJoining>().Admit(guild, resident));
            return world.Get<GuildLife>().Awake(guild).First().Number;
        });
        Pick(player);
        Enter();
        WinGuildFloor(player);
        var won = Scores();
        Assert.Contains(comrade, won.Keys);

        // Also when the player gives up.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Enter();
        AwaitGuildFight(player);
        server.Run(static world =>
        {
            // Each fighter deals 1000 to the boss, and the player then leaves without a result.
            // The list is copied first, so that the blows cannot change it while it is being
            // walked through.
            var boss = world.Players[0].Actor!.Host.Actors.OfType<Monster>().Single();
            foreach (var fighter in boss.Host.Actors.OfType<CharacterActor>().ToList())
                world.Get<Vitals>().Hurt(boss, fighter, 1000, isShown: false);
        });
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // Compares each member with his score after the victory: from 5000, a new score of 6000
        // just passes. A member who was not among the earlier ones would throw at the lookup.
        Assert.All(Scores(), member => Assert.InRange(member.Value - won[member.Key], 1000, 100_000));

        void Enter()
        {
            // A party enters in two steps: the match names the comrade and yields a key, and the
            // join must bring that key along.
            player.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.TOWER_MATCH, mapIndex = GuildFloor }, listGuild = [comrade] });
            var join = new CS_IndunJoin { dwMapIndex = GuildFloor, entryMode = TOWER_GUILD_PARTY, joinKey = player.Wait<SC_MatchResult>().joinKey };
            Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(join).eResult);
        }

        Dictionary<long, long> Scores() => player.Ask<SC_IndunTowerMemberPointInfo>(new CS_IndunTowerMemberPointInfo()).towerPlayerData.ToDictionary(static member => (long)member.charNo, static member => member.score);
    }

    /// <summary>The residents' own points come on top of his, but are no more than his.</summary>
    [Fact]
    public void A_player_in_a_residents_guild_fights_for_the_floor_that_they_pick()
    {
        var player = Play(Hero);
        server.Run(static world =>
        {
            // Has to run before the lookup, since Emberwatch must exist when the player is
            // admitted to it.
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Emberwatch")!, world.Players[0].Character);
        });
        // The player has picked nothing, yet a floor stands: his guild's residents have chosen it.
        Assert.Equal(Picked, Info(player).currentPickFloor);
        Assert.Equal(SUCCESSED, Join(player, GuildFloor, TOWER_GUILD_SINGLE).eResult);
        WinGuildFloor(player);
        var points = Info(player).currentPickFloorPoint;
        server.Advance(TimeSpan.FromDays(1));
        var morning = Info(player);
        Assert.Equal((Picked, 0), (morning.currentPickFloor, morning.currentPickFloorPoint));
        var owner = morning.floorOwnerInfoList.Single(static floor => floor.towerFloor.Equals(Picked));
        Assert.Equal("Emberwatch", owner.guildName);
        // The guild's total must exceed the player's own points by at least one and may reach
        // twice as much. With 400 of his own, 401 to 800 passes.
        Assert.InRange(owner.occupationPoint, points + 1, points * 2);
        Assert.Single(server.Run(static world => world.Get<Mails>().LettersOf(world.Players[0].Character)), static letter => letter.Text == MailText.Of(TextEnum.Tower_MailOwned));

        // Who fights for two guilds is paid once.
        server.Run(static world =>
        {
            var hero = world.Players[0].Character;
            foreach (var name in (string[])["Emberwatch", "Oldforge"])
            {
                if (world.Get<Guilds>().Of(hero) is { } former)
                    world.Get<GuildMembership>().Remove(former, hero);
                world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find(name)!, hero);
                // Scores on the guild floors of the whole table, so the points count for whichever
                // floor each of the two guilds has picked. He leaves the former guild before he
                // joins the next.
                foreach (var floor in world.Tables.Rows<IndunRuleData>().Where(static rule => rule.IndunType == IndunTypes.EternalSanctum_Guild))
                    world.Get<GuildTowers>().Score(hero, floor, 100);
            }
        });
        server.Advance(TimeSpan.FromDays(1));
        Info(player);
        // One letter is from the day before and one from this day. Two guilds paying him for the
        // same day would make three.
        Assert.Equal(2, server.Run(static world => world.Get<Mails>().LettersOf(world.Players[0].Character))
            .Count(static letter => letter.Text == MailText.Of(TextEnum.Tower_MailOwned) || letter.Text == MailText.Of(TextEnum.Tower_MailTried)));
    }

    [Fact]
    public void What_a_guild_still_owes_is_paid_when_its_last_member_leaves()
    {
        var player = Play(Hero);
        Found();
        server.Run(static world => world.Players[0].Character.State<TowerClimb>().Floors[0] = 2);
        Pick(player);
        server.Run(static world =>
        {
            // Gives points without a fight and leaves a tax of 700 unpaid, so the guild owes both
            // when its last member goes.
            world.Get<GuildTowers>().Score(world.Players[0].Character, world.Tables.Find<IndunRuleData>(GuildFloor)!, 100);
            world.Get<Guilds>().Find("Climbers")!.State<GuildSiege>().TaxGold = 700;
        });
        Assert.Equal(SUCCESSED, player.Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);
        // Read after AfterKill, so the letters must have been saved and not merely shown to the
        // player who was connected.
        var letters = AfterKill(static world => world.Get<Mails>().LettersOf(world.Accounts.FindCharacter("Player1")!));
        Assert.Equal(700u, letters.Single(static letter => letter.Text == MailText.Of(TextEnum.Castle_TaxMail)).Reward.amount);
        Assert.Contains(letters, static letter => letter.Text == MailText.Of(TextEnum.Tower_MailTried));
    }

    private static SC_IndunTowerInfo Info(ThinClient player) => player.Ask<SC_IndunTowerInfo>(new CS_IndunTowerInfo());

    private static E_RESULT Pick(ThinClient player) => player.Ask<SC_GuildTowerPick>(new CS_GuildTowerPick { towerFloor = Picked }).result;

    /// <summary>
    /// Hands back the answer whether the floor opens or not, so a caller who expects to get in has
    /// to check the result himself.
    /// </summary>
    private static SC_IndunJoin Join(ThinClient player, uint map, E_INDUN_ENTRY_MODE mode = TOWER_SINGLE) =>
        player.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = map, entryMode = mode });

    /// <summary>
    /// The order is fixed: join, report the loading as done, then start the play. Each Ask waits
    /// for its answer before the next request goes out.
    /// </summary>
    private static void Begin(ThinClient player, uint map)
    {
        Assert.Equal(SUCCESSED, Join(player, map).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        player.Ask<SC_IndunPlayPause>(new CS_IndunPlayPause());
    }

    private SC_IndunResult WinGuildFloor(ThinClient player)
    {
        AwaitGuildFight(player);
        server.Run(static world => DungeonRunTests.KillMonsters(world));
        server.Advance(TimeSpan.FromSeconds(1));
        return player.Wait<SC_IndunResult>();
    }

    /// <summary>
    /// Passes the countdown second by second and then waits for the notice that the fight is on, so
    /// that the blows of the caller fall within it.
    /// </summary>
    private void AwaitGuildFight(ThinClient player)
    {
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        for (var second = 0; second < 10; second++)
            server.Advance(TimeSpan.FromSeconds(1));
        player.Wait<SC_IndunTowerStatusNotify>(static notice => notice.fieldState == FIELD_STATE.TOWER_GUILD_PLAY);
    }

    private SC_IndunResult Clear(ThinClient player, uint map)
    {
        Begin(player, map);
        // Each round kills what stands there and lets three seconds pass, which gives a further
        // wave time to appear. The loop ends with the state of play, also if the run has failed,
        // so callers look at the result where it matters.
        while (server.Run(static world => ((TimedRun)world.Players[0].Actor!.Host.Rules).State == RunState.Playing))
        {
            server.Run(static world => DungeonRunTests.KillMonsters(world));
            server.Advance(TimeSpan.FromSeconds(3));
        }
        return player.Wait<SC_IndunResult>();
    }

    private int Tickets(E_TICKET_TYPE type) => server.Run(world => world.Get<Tickets>().CountOf(world.Players[0].Character, type));

    /// <summary>
    /// Founds the guild for the first player and admits those who are connected by now. Clients
    /// that call Play afterwards stay outside.
    /// </summary>
    private void Found() => server.Run(static world =>
    {
        var guild = world.Get<GuildJoining>().Found(world.Players[0].Character, "Climbers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        foreach (var other in world.Players.Skip(1))
            world.Get<GuildJoining>().Admit(guild, other.Character);
    });
}
