/*
 * Plays war mode, killing and revenge between players against the server, with thin clients that
 * send packets and read the answers. The tests set up and inspect the world through server.Run,
 * and let time pass with server.Advance, so a cooldown of ten seconds or a change of day needs no
 * real waiting. PlayOn adds the players, and the order of its calls gives the indices that Number,
 * Kill and AreEnemies take: the first is world.Players[0]. GoToWar and Pursue go the way of a
 * client's request, while Kill acts on the world directly. Computer-led enemies are Rival actors,
 * read from the map on which the first player stands.
 */
using Server;

namespace Tests.Server;

public sealed class RevengeTests : ServerTest
{
    /// <summary>
    /// Price is what the first pursuit from another map costs. The next one costs twice as much, so
    /// 2000 is followed by 4000.
    /// </summary>
    private const int Border = 3001, Price = 2000;

    /// <summary>
    /// Follows one feud from the kill to the revenge. Its steps build on each other: the kill
    /// enters the killer among the recent ones, choosing him as target permits the pursuit, and the
    /// pursuit brings the victim back to the map on which he strikes.
    /// </summary>
    [Fact]
    public void Only_who_is_at_war_fights_and_a_killer_is_remembered_reached_and_killed()
    {
        ThinClient victim = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40), killer = PlayOn(Border, E_CHARACTER_INDEX.ARCHER, -38);
        Assert.False(AreEnemies());
        GoToWar(victim);
        Assert.False(AreEnemies());
        GoToWar(killer);
        Assert.True(AreEnemies());

        // The quest has to be running before the kill, because the kill is what completes it. The
        // completion is reported with the quest's number followed by 01.
        server.Run(static world => world.Get<Quests>().Begin(world.Players[1], 2040208));
        Kill(killer: 1, victim: 0);
        Assert.Equal(1, victim.Wait<SC_ActorPvPDead>().continuousKillCount);
        Assert.Equal([10, 0, 0], killer.Wait<SC_KillPlayerReward>().honorArr);
        Assert.Equal(204020801u, killer.Wait<SC_QuestComplete>().dwQuestIndex);
        // The victim learns here by which number he can name his killer. The entry is RECENT,
        // which does not yet make him a target.
        var enemy = victim.Wait<SC_RevengeAdd>().attackerMember;
        Assert.Equal((Number(1), RevengeMemoryState.RECENT), (enemy.charNo, enemy.memoryState));

        // Nobody pursues a stranger, nor somebody whom he has not chosen.
        Assert.NotEqual(E_RESULT.SUCCESSED, victim.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = Number(0) }).result);
        // The killer is known by now but not yet chosen, so this pursuit must fail although the
        // same call succeeds further down.
        Assert.NotEqual(E_RESULT.SUCCESSED, Pursue(victim, enemy.charNo).eResult);
        // Peace is refused while a fight lasts, so its ten seconds must be over first. The victim
        // has to be at peace here because the end of the test checks that his revenge returns him
        // to it.
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.False(victim.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag()).isWarModeFlagOn);
        Assert.Equal(E_RESULT.SUCCESSED, victim.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = enemy.charNo, targetOnRevenge = true }).result);

        // Where there are no areas, as in a guild's dungeon.
        server.Run(static world => world.Players[1].Actor!.Position = new(9999, 0, 0));
        // The victim leaves the map so that the pursuit has a price and a way to go. A journey is
        // complete when the client has reported the end of its loading, hence the second request
        // after each one.
        victim.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1003 });
        victim.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        var live = victim.Ask<SC_RevengeListLive>(new CS_RevengeList { targetCharNo = enemy.charNo });
        Assert.Equal((Price, (uint)Border), (live.nextRevengeCost.cost, Assert.Single(live.userInfoSummaryList).mapIndex));
        Assert.Equal(E_RESULT.SUCCESSED, Pursue(victim, enemy.charNo).eResult);
        // He began with 5000 and paid 2000, so 3000 must remain.
        Assert.Equal(5000 - Price, victim.Wait<SC_RewardToInvenResult>().invenResult.remainCoin);
        victim.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        // The list names the price of the next pursuit, which has doubled to 4000 through the one
        // just paid.
        Assert.Equal(2 * Price, victim.Ask<SC_RevengeListLive>(new CS_RevengeList()).nextRevengeCost.cost);

        // Also from a ballista.
        Kill(killer: 0, victim: 1, drives: true);
        // The first slot holds 10 as for the killer's own kill. The second, which was 0 then,
        // holds 20 because the dead man was the chosen target.
        Assert.Equal([10, 20, 0], victim.Wait<SC_KillPlayerReward>().honorArr);
        // The pattern with var matches whatever arrives and just gives the packet a name, so that
        // two of its fields can be compared at once.
        Assert.Equal((enemy.charNo, true), victim.Wait<SC_RevengeMemoryRemove>() is var done ? (done.targetCharNo, done.isKilled) : default);
        Assert.Empty(AfterKill(world => world.Accounts.FindCharacter(Number(0))!.State<Grudges>().Remembered));

        // Who was at peace before is so again.
        server.Advance(TimeSpan.FromSeconds(1));
        victim.CatchUp();
        // The last two messages count, since earlier switches may still be in the queue: war came
        // with the choice of a target, peace after the revenge.
        Assert.Equal([true, false], victim.TakeAll<SC_UpdateCharacterWarModeFlag>().Select(static told => told.isWarModeFlagOn).TakeLast(2));
    }

    /// <summary>
    /// Both cases expect the same refusal. The second shows that a player cannot shorten the fight
    /// by dropping his connection and coming back.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_makes_peace_in_the_middle_of_a_fight(bool losesConnection)
    {
        ThinClient hunter = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40), victim = PlayOn(Border, E_CHARACTER_INDEX.ARCHER, -38);
        GoToWar(hunter);
        GoToWar(victim);
        // The hunter strikes for one point, which is enough to begin a fight and leaves the victim
        // alive.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!, world.Players[0].Actor!, 1, isShown: false));
        if (losesConnection)
        {
            var pass = hunter.Wait<SC_ReconnectInfo>();
            // Spawns from before the reconnection are thrown away, so that the one awaited below
            // is the hunter's return. It tells the others that his fight still has ten seconds to
            // run.
            victim.TakeAll<SC_ActorSpawn>();
            Reconnect(hunter, pass);
            Assert.Equal(10, ((PlayerActorInfo)victim.Wait<SC_ActorSpawn>().actorInfo.infoDetail!).attackStateHoldingSecs);
        }
        // The request leaves its flag at false and so asks for peace. The answer carries the mode
        // that is in force, which is still war; ten seconds later the same request is granted.
        Assert.True(hunter.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag()).isWarModeFlagOn);
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.False(hunter.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag()).isWarModeFlagOn);
    }

    /// <summary>
    /// The avenger does not switch to war himself. He counts as an enemy through his chosen target,
    /// and giving that up would end it at once if no fight were going on.
    /// </summary>
    [Fact]
    public void Who_gives_up_his_revenge_in_the_middle_of_a_fight_can_still_be_struck()
    {
        ThinClient avenger = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40), killer = PlayOn(Border, E_CHARACTER_INDEX.ARCHER, -38);
        GoToWar(killer);
        Kill(killer: 1, victim: 0);
        server.Run(static world => world.Players[0].Actor!.Respawn());
        avenger.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = Number(1), targetOnRevenge = true });
        // It is the killer who strikes here, so being struck holds the avenger in the fight as
        // well.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[1].Actor!, 1, isShown: false));
        avenger.Ask<SC_RevengeMemoryRemove>(new CS_RevengeMemoryRemove { targetCharNo = Number(1), forgetTarget = true });
        Assert.True(AreEnemies());
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.False(AreEnemies());
    }

    /// <summary>
    /// Five kills a day must bring three rewards, and the second day shows that the count begins
    /// anew. The ten kills leave one entry in the victim's list, as they are the work of one
    /// killer.
    /// </summary>
    [Fact]
    public void The_same_enemy_earns_honor_three_times_a_day()
    {
        ThinClient killer = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40), victim = PlayOn(Border, E_CHARACTER_INDEX.ARCHER, -38);
        for (var day = 1; day <= 2; day++)
        {
            for (var kill = 0; kill < 5; kill++)
            {
                Kill(killer: 0, victim: 1);
                // Without a respawn the next blow would fall on somebody with no health left.
                server.Run(static world => world.Players[1].Actor!.Respawn());
            }
            killer.CatchUp();
            // Taking the rewards also empties them from the queue, so the second day is counted
            // from zero.
            Assert.Equal(3, killer.TakeAll<SC_KillPlayerReward>().Count);
            server.Advance(TimeSpan.FromDays(1));
        }
        Assert.Single(victim.Ask<SC_RevengeListSummary>(new CS_RevengeList()).charInfoSummaryList);
    }

    [Fact]
    public void An_enemy_comes_around_the_camp_to_who_is_at_war_beside_it()
    {
        GoToWar(PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -70));
        // Moves the player to the side of the camp, where the enemy has to find a way around it.
        // The Owner of a rival is the player whom he hunts, so the last check means that he got
        // there and noticed him.
        server.Run(static world => world.Players[0].Actor!.Position = new(-70, 0, -28));
        Pass(60, step: 0.5);
        Assert.Equal(Number(0), Assert.Single(Rivals()).Owner?.Character.Number);
    }

    /// <summary>
    /// Follows one rival through his whole life: he appears for a player at war, hunts, kills,
    /// rests, is struck, leaves and returns. The number taken from the first kill identifies him
    /// from then on, because the Rival object itself is replaced.
    /// </summary>
    [Fact]
    public void A_lone_player_at_war_meets_an_enemy_who_hunts_him_and_can_be_found_again()
    {
        var player = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40);
        server.Advance(TimeSpan.FromSeconds(1));
        // At peace nobody comes, which shows that the enemy below is there on account of the war
        // mode.
        Assert.Empty(Rivals());
        GoToWar(player);
        server.Advance(TimeSpan.FromSeconds(1));
        var rival = Assert.Single(Rivals());
        Assert.Equal(E_REALM.HOLLIN, rival.Realm);
        Assert.True(rival.Character.Level < 15, "Who still wears his first gear meets an enemy whom he can beat.");

        // He does not walk through the camp of his enemies to who stands behind it.
        server.Run(static world => world.Players[0].Actor!.Position = new(-88, 0, 20));
        server.Advance(TimeSpan.FromSeconds(40));
        // The player stands at -88, but the rival must have stayed between -40 and 0 after forty
        // seconds.
        Assert.InRange(server.Run(_ => rival.Position.fX), -40, 0);

        // He comes to who waits far from him, too.
        server.Run(static world => world.Players[0].Actor!.Position = new());
        server.Advance(TimeSpan.FromSeconds(40));
        Assert.Equal(Number(0), server.Run(_ => rival.Owner?.Character.Number));
        // The largest possible damage kills whatever health the player has. With his prey dead the
        // rival has no Owner any more.
        server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, rival, uint.MaxValue, isShown: false));
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.Null(server.Run(_ => rival.Owner));
        server.Run(_ => rival.Health = 1);
        server.Advance(TimeSpan.FromMinutes(1));
        // From a health of 1 he must have recovered somewhat within a minute, but to no more than
        // half, so that a weakened enemy stays weakened for who returns quickly.
        Assert.InRange(server.Run(_ => rival.Health), 2u, rival.MaxHealth / 2);
        var enemy = player.Wait<SC_RevengeAdd>().attackerMember.charNo;

        // Whom he has killed he leaves alone for a while, until he is struck.
        server.Run(world =>
        {
            world.Players[0].Actor!.Respawn();
            // Put on the very spot of the rival, the player could not be overlooked. That he is
            // still not hunted is therefore due to the kill and not to the distance.
            world.Players[0].Actor!.Position = rival.Position;
        });
        server.Advance(TimeSpan.FromSeconds(10));
        Assert.Null(server.Run(_ => rival.Owner));
        server.Run(world => world.Get<Vitals>().Hurt(rival, world.Players[0].Actor!, 1, isShown: false));
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.NotNull(server.Run(_ => rival.Owner));

        // A blow would end the matching that he waits for.
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.DUNGEON_MATCH, mapIndex = 4301 } }).result);
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.Null(server.Run(_ => rival.Owner));
        // The matching is cancelled so that it does not keep the rival away from the following
        // steps.
        player.Ask<SC_MatchCancel>(new CS_MatchCancel());

        // It is he who comes again, though others are now nearer to the player's level.
        server.Run(world =>
        {
            world.Get<Levels>().SetLevel(world.Players[0].Character, 26);
            rival.Dismiss();
        });
        server.Advance(TimeSpan.FromSeconds(1));
        rival = Assert.Single(Rivals());
        Assert.Equal(enemy, rival.Character.Number);
        player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1003 });
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        player.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = enemy, targetOnRevenge = true });
        // The player is on another map now, and yet his target is reported on the border, where he
        // can be pursued.
        Assert.Equal((uint)Border, Assert.Single(player.Ask<SC_RevengeListLive>(new CS_RevengeList()).userInfoSummaryList).mapIndex);

        // Peace ends the pursuit.
        player.Send(new CS_ChangeCharacterWarModeFlag());
        // Peace is sent without awaiting its own answer, because what matters is the message that
        // the target is given up. The pursuit after it fails for want of a target, and the line
        // below chooses him again.
        Assert.True(player.Wait<SC_RevengeMemoryRemove>().forgetTarget);
        Assert.NotEqual(E_RESULT.SUCCESSED, Pursue(player, enemy).eResult);
        player.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = enemy, targetOnRevenge = true });

        // He has grown meanwhile, so that another enemy is there.
        server.Run(world =>
        {
            var host = world.Get<Hosts>().Running.Single(host => host.Map.SceneID == Border);
            // Exchanges the rival for another resident of the same realm, whose number must
            // differ, or the check below would find the wanted one without the pursuit having
            // brought him.
            host.Remove(rival);
            host.Add(new Rival(host, world.Get<Residents>().In(E_REALM.HOLLIN).First(resident => resident.Number != enemy)));
        });
        Assert.Equal(E_RESULT.SUCCESSED, Pursue(player, enemy).eResult);
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.Contains(enemy, Rivals().Select(static other => other.Character.Number));

        // Whom he looks for here comes, even if he pursues nobody and another enemy is there.
        player.Ask<SC_RevengeMemoryRemove>(new CS_RevengeMemoryRemove { targetCharNo = enemy, forgetTarget = true });
        var found = Rivals().Single(other => other.Character.Number == enemy);
        server.Run(_ => found.Dismiss());
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.DoesNotContain(enemy, Rivals().Select(static other => other.Character.Number));
        // Asking where he is brings him to the map. No time passes before the check, so the
        // request itself must do it.
        player.Ask<SC_RevengeListLive>(new CS_RevengeList { targetCharNo = enemy });
        Assert.Contains(enemy, Rivals().Select(static other => other.Character.Number));
    }

    /// <summary>
    /// The hunter draws first blood and a resident deals the rest. Honor goes to the hunter, while
    /// the victim remembers the resident who killed him. The second case shows that the hunter's
    /// share outlasts a lost connection.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_resident_who_has_the_last_blow_leaves_the_prize_to_the_player(bool losesConnection)
    {
        ThinClient hunter = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40), victim = PlayOn(Border, E_CHARACTER_INDEX.ARCHER, -38);
        // Both are fetched before the connection is lost, so the later steps do not depend on how
        // the players are listed after the return.
        var (number, prey) = server.Run(static world => (world.Players[0].Character.Number, world.Players[1].Actor!));
        server.Run(world => world.Get<Vitals>().Hurt(prey, world.Players[0].Actor!, 1, isShown: false));
        if (losesConnection)
        {
            var pass = hunter.Wait<SC_ReconnectInfo>();
            hunter.LoseConnection(server);
            Reconnect(hunter, pass);
        }
        server.Run(world =>
        {
            var guard = prey.Host.Add(new Rival(prey.Host, world.Get<Residents>().In(E_REALM.TARSK).First()));
            world.Get<Vitals>().Hurt(prey, guard, prey.Health, isShown: false);
        });
        Assert.Equal([10, 0, 0], hunter.Wait<SC_KillPlayerReward>().honorArr);
        Assert.NotEqual(number, victim.Wait<SC_RevengeAdd>().attackerMember.charNo);
    }

    /// <summary>
    /// Five killers can be remembered, one of them as target. A sixth is refused as a mere memory,
    /// but as a target he replaces the former one, so the number stays at five.
    /// </summary>
    [Fact]
    public void With_five_remembered_a_new_target_takes_the_place_of_the_old_one()
    {
        var player = PlayOn(Border, E_CHARACTER_INDEX.WARRIOR, -40);
        var enemies = server.Run(static world =>
        {
            var numbers = world.Get<Residents>().In(E_REALM.HOLLIN).Take(6).Select(static enemy => enemy.Number).ToArray();
            // The killers are entered directly as recent ones, which saves six real kills. Who is
            // not among them could not be remembered.
            world.Players[0].Character.State<Grudges>().Recent.AddRange(numbers.Select(static number => new Grudges.Killer(number, 0)));
            return numbers;
        });
        foreach (var enemy in enemies[..5])
            Assert.Equal(E_RESULT.SUCCESSED, Remember(enemy, isTarget: enemy == enemies[0]));

        Assert.NotEqual(E_RESULT.SUCCESSED, Remember(enemies[5], isTarget: false));
        Assert.Equal(E_RESULT.SUCCESSED, Remember(enemies[5], isTarget: true));
        Assert.Equal(enemies[0], player.Wait<SC_RevengeMemoryRemove>().targetCharNo);
        // The first of the six is gone and the others keep their order, with the new target at the
        // end.
        Assert.Equal(enemies[1..], server.Run(static world => world.Players[0].Character.State<Grudges>().Remembered.ConvertAll(static killer => killer.Number)));

        // Who comes back is told of both lists, without who was deleted.
        server.Run(static world => world.Players[0].Character.State<Grudges>().Recent.Add(new(long.MaxValue, 0)));
        var pass = player.Wait<SC_ReconnectInfo>();
        // Empties the queue, so that what is read after the reconnection was sent because of it.
        player.TakeAll();
        Reconnect(player, pass);
        var killers = player.Wait<SC_RevengeInfo>().memberList;
        // All six are recent, although five of them are remembered too. Those appear twice, once
        // for each list, and the number without a character is left out.
        Assert.Equal(enemies, killers.Where(static killer => killer.memoryState == RevengeMemoryState.RECENT).Select(static killer => killer.charNo));
        Assert.Equal(enemies[5], killers.Single(static killer => killer.memoryState == RevengeMemoryState.MEMORY_AND_TARGET).charNo);
        server.Advance(TimeSpan.FromSeconds(1));
        player.CatchUp();
        // He has not asked for war in this test. It comes from his target, and he must be told of
        // it again on his return.
        Assert.True(player.TakeAll<SC_UpdateCharacterWarModeFlag>()[^1].isWarModeFlagOn);

        E_RESULT Remember(long enemy, bool isTarget) => player.Ask<SC_RevengeMemoryAdd>(new CS_RevengeMemoryAdd { attackerCharNo = enemy, targetOnRevenge = isTarget }).result;
    }

    /// <summary>
    /// The array is made inside server.Run and is a snapshot. It shows the map of the first player,
    /// so after a journey it tells of the new map, and that player must have an actor.
    /// </summary>
    private Rival[] Rivals() => server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Rival>().ToArray());

    /// <summary>
    /// Answered with the same packet as an ordinary journey. After a success the caller must still
    /// report that loading is complete.
    /// </summary>
    private static SC_JoinField Pursue(ThinClient player, long enemy) =>
        player.Ask<SC_JoinField>(new CS_JoinFieldFollow { destCharNo = enemy, fieldJoinType = E_FIELD_JOIN_TYPE.REVENGE });

    private ThinClient PlayOn(int map, E_CHARACTER_INDEX characterClass, float x) =>
        Play(new() { Class = characterClass, Level = 20, Map = map, Position = new(x, 0, 2), Gold = 5000 });

    private static void GoToWar(ThinClient player) =>
        Assert.True(player.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true }).isWarModeFlagOn);

    private long Number(int player) => server.Run(world => world.Players[player].Character.Number);

    /// <summary>
    /// Asks from the side of the first player alone.
    /// </summary>
    private bool AreEnemies() => server.Run(static world => world.Players[0].Actor!.IsEnemyOf(world.Players[1].Actor!));

    /// <summary>
    /// Deals exactly as much damage as the loser has health. It works between players at peace too,
    /// since the blow is given directly in the world.
    /// </summary>
    private void Kill(int killer, int victim, bool drives = false) => server.Run(world =>
    {
        var (winner, loser) = (world.Players[killer].Actor!, world.Players[victim].Actor!);
        if (drives)
        {
            // Seat and rider must point to each other. The map needs a vehicle for this, or First
            // throws. The blow then comes from winner.Body instead of the player's own actor.
            winner.Vehicle = winner.Host.Actors.OfType<Vehicle>().First();
            (winner.Vehicle.State, winner.Vehicle.Rider) = (ControllableObjState.IN_CONTROL, winner);
        }
        world.Get<Vitals>().Hurt(loser, winner.Body, loser.Health, isShown: false);
    });
}
