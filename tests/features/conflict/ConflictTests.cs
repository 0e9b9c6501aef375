/*
 * Plays the field conflicts on a server whose clock the tests move by hand: points, bases, kills,
 * turrets, the boss afterwards, and payment on the spot or by mail. A test places players with
 * Stand, reaches a conflict with Open, reports an area with Join and lets seconds run with Pass.
 * It then reads the notices and results its thin clients received, or looks into the world through
 * server.Run. Players are addressed there by the order in which they came, so the order of the
 * Stand calls matters. Most helpers look at the channel of Players[0].
 */
using Brask;
using System.Numerics;
using Server;
using static E_CONFLICT_EVENT_STATE;

namespace Tests.Server;

public sealed class ConflictTests : ServerTest
{
    /// <summary>
    /// Border is the map of the conflicts. The gold is what one player gets for a won or a lost
    /// conflict.
    /// </summary>
    private const int Border = 3001, WinGold = 12000, LoseGold = 4000;
    private const int HollinsStronghold = 820002;
    private const uint TarsksTurret = 2121, HollinsTurret = 2122;
    /// <summary>
    /// Numbers of areas within the map; Join turns them into full region indices.
    /// </summary>
    private const int Island = 3, WestBridge = 11, Square = 14;

    /// <summary>
    /// The two bridges are bases. The meadow lies far from the fighting, for players who take no
    /// part.
    /// </summary>
    private static readonly Vector3 InSquare = new(0, 0.4f, 5), OnWestBridge = new(-11, 0.4f, 6), OnEastBridge = new(11, 0.4f, 6), OnMeadow = new(-40, 0.8f, 2);

    /// <summary>
    /// Starts the server again with conflicts switched on, before the test of this instance places
    /// anybody.
    /// </summary>
    public ConflictTests() => Restart(static settings => settings with { HasConflicts = true });

    [Fact]
    public void Who_holds_the_ground_wins_and_both_sides_are_paid_once()
    {
        var (tarsk, hollin) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare));
        var list = tarsk.Ask<SC_ConflictFieldList>(new CS_ConflictFieldList());
        Assert.Equal(list.numOfNodes, list.nodes.Length);
        Assert.All(list.nodes, static node => Assert.True(node is { eventState: PRE_EVENT, remainedSeconds: > 0 }));

        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Join(tarsk, Square);
        Join(hollin, Square);
        // Both realms hold the square, so it yields nothing to either.
        Pass(5);
        Assert.Equal((0, 0), PointsOf(tarsk));

        Join(hollin, Square, E_REGION_ACTION.EXIT);
        Pass(10);
        // Alone there, Tarsk gains one point a second: 10 seconds, 10 points.
        Assert.Equal((10, 0), PointsOf(tarsk));

        // With nobody else there, residents come to fight.
        Pass(15);
        Assert.Equal(3, server.Run(static world => Fights(world).OfType<StandIn>().Count()));
        var late = Stand(E_REALM.TARSK, InSquare);
        late.CatchUp();
        Assert.Equal(3, late.TakeAll<SC_ActorListStatic>().SelectMany(static list => list.staticActorInfo).Count(static actor => actor.type == ActorInfo.Type.PLAYER));
        Join(late, Square);
        Pass(1);
        Join(late, Square, E_REGION_ACTION.EXIT);
        // Both sides have to be inside again at the end, or one of them would have no result to
        // wait for.
        Join(hollin, Square);
        Pass(601);

        var (won, lost) = (tarsk.Wait<SC_ConflictFieldResult>(), hollin.Wait<SC_ConflictFieldResult>());
        var winner = won.winningRealm;
        Assert.Equal([winner == E_REALM.TARSK ? WinGold : LoseGold, winner == E_REALM.TARSK ? LoseGold : WinGold], [won.rewards.remainCoin, lost.rewards.remainCoin]);
        late.CatchUp();
        Assert.Empty(late.TakeAll<SC_ConflictFieldJoinResult>());
        Assert.Empty(server.Run(static world => Fights(world).OfType<StandIn>().ToList()));
    }

    [Fact]
    public void A_base_turns_to_whoever_has_more_people_there()
    {
        var (tarsk, hollin) = (Stand(E_REALM.TARSK, OnWestBridge), Stand(E_REALM.HOLLIN, OnWestBridge));
        Open(E_FIELD_CONFLICT.BASE_CONQUEST);
        // The area joined is the island as a whole. Which base he takes follows from where he
        // stands, here the west bridge.
        Join(tarsk, Island);
        Pass(4);
        // One person more than the enemy moves the base by 1000 a second. At 4000 it is still
        // neutral, at 8000 it belongs to Tarsk.
        Assert.Equal((E_REALM.NEUTRAL, 4000), BaseOf(tarsk));
        Pass(4);
        Assert.Equal((E_REALM.TARSK, 8000), BaseOf(tarsk));
        Assert.Equal(E_REALM.TARSK, Assert.Single(tarsk.Wait<SC_AreaStates>().states).realm);

        Join(hollin, Island);
        Pass(3);
        // One against one: the base keeps its owner and its progress.
        Assert.Equal((E_REALM.TARSK, 8000), BaseOf(tarsk));
        Join(tarsk, Island, E_REGION_ACTION.EXIT);
        Pass(8);
        // Hollin alone first takes down what Tarsk had built: 8000 - 8 × 1000 = 0. There the base
        // is neutral, not yet Hollin's.
        Assert.Equal((E_REALM.NEUTRAL, 0), BaseOf(tarsk));
    }

    [Fact]
    public void A_kill_counts_only_among_those_who_take_part()
    {
        var (tarsk, hollin) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare));
        var outsider = Stand(E_REALM.HOLLIN, OnMeadow);
        Open(E_FIELD_CONFLICT.DEATH_MATCH);
        Join(tarsk, Island);
        Join(hollin, Island);
        outsider.CatchUp();
        Pass(1);

        // They can strike each other without having chosen war, and nobody else is drawn in.
        Assert.Equal([E_SQUAD_TYPE.CONFLICT_SUQAD, E_SQUAD_TYPE.CONFLICT_SUQAD, E_SQUAD_TYPE.NONE], server.Run(static world => world.Players.Select(static player => player.Actor!.Squad.Type).ToArray()));
        Assert.True(tarsk.Wait<SC_UpdateCharacterWarModeFlag>().isWarModeFlagOn);
        Assert.Equal([true, false], server.Run(static world => new[] { 1, 2 }.Select(other => world.Players[0].Actor!.IsEnemyOf(world.Players[other].Actor!)).ToArray()));
        // The outsider is of the enemy realm, yet his death brings no point because he never
        // joined.
        Kill(victim: 2, killer: 0);
        Pass(1);
        Assert.Equal((0, 0), PointsOf(tarsk));
        Kill(victim: 1, killer: 0);
        Pass(1);
        Assert.Equal((1, 0), PointsOf(tarsk));

        // Whoever leaves in the middle spoils nothing for the others.
        hollin.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Pass(610);
        Assert.Equal(E_REALM.TARSK, tarsk.Wait<SC_ConflictFieldResult>().winningRealm);
        Assert.Empty(outsider.TakeAll<SC_ConflictFieldResult>());
        Assert.Empty(outsider.TakeAll<SC_UpdateCharacterWarModeFlag>());
        // The last word to both is that war mode is off again: to one because he left, to the
        // other because it ended.
        Assert.All([tarsk, hollin], static player => Assert.False(player.TakeAll<SC_UpdateCharacterWarModeFlag>()[^1].isWarModeFlagOn));
    }

    /// <summary>So say his result and the list beside it, however many the enemies have slain. Who has killed nobody has no place.</summary>
    [Fact]
    public void Who_has_killed_most_of_his_realm_is_its_first()
    {
        ThinClient[] players = [Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare)];
        Open(E_FIELD_CONFLICT.DEATH_MATCH);
        foreach (var player in players)
            Join(player, Island);
        Pass(21);
        // Player 0 kills once, player 2 twice, player 1 never. Places are counted within a realm,
        // so player 0 is first of Tarsk despite the two kills of Hollin, and player 1 gets 0.
        Kill(victim: 2, killer: 0);
        Kill(victim: 0, killer: 2);
        Kill(victim: 1, killer: 2);
        // Ends the running state at once instead of waiting out its time; the next Pass lets the
        // server draw the result.
        server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.EndState());
        Pass(2);
        var list = LastOf(players[0]);
        var places = list.tarskStats.Concat(list.hollinStats).ToDictionary(static stat => stat.userNick, static stat => (int)stat.orderNoTotal);
        Assert.Equal([1, 0, 1], players.Select(static player => (int)player.Wait<SC_ConflictFieldResult>().stats.orderNoBasedOnKill));
        // The list goes by nickname. Names count from 1 and the array from 0, so players[0] is
        // Player1.
        Assert.Equal([1, 0, 1], Enumerable.Range(1, 3).Select(player => places[$"Player{player}"]));
    }

    [Fact]
    public void Who_falls_waits_until_he_stands_up_by_himself_and_outsiders_need_not()
    {
        var (tarsk, hollin, outsider) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare), Stand(E_REALM.HOLLIN, OnMeadow));
        Open(E_FIELD_CONFLICT.DEATH_MATCH);
        Join(tarsk, Island);
        Join(hollin, Island);
        Kill(victim: 1, killer: 0);
        Kill(victim: 2, killer: 0);
        tarsk.CatchUp();
        // In milliseconds: ten seconds for who takes part, none for the outsider.
        Assert.Equal([10000, 0], tarsk.TakeAll<SC_ActorPvPDead>().Select(static dead => dead.revivalCooltime));

        // A lost line shortens nothing, and he is not forgotten.
        Reconnect(hollin, hollin.Wait<SC_ReconnectInfo>());

        var request = new CS_CharacterResurrect { costType = ResurrectCostType.NONE, pos = ResurrectPos.NEAREST_REVIVE_POS };
        // The countdown still runs for one of them, so his wish is refused even after the
        // reconnect. The outsider may rise at once.
        Assert.Equal([E_RESULT.FAILED_PROHIBIT, E_RESULT.SUCCESSED], new[] { hollin, outsider }.Select(player => player.Ask<SC_CharacterResurrect>(request).result));
        // The ten seconds are over, so the fallen fighter has risen without asking, with full
        // health.
        Pass(10);
        Assert.All(server.Run(static world => world.Players.Select(static player => player.Actor!).ToList()), static actor => Assert.Equal(actor.MaxHealth, actor.Health));

        // Who lies there when it is over has a new countdown before him, and stands up when he chooses.
        Pass(LastOf(tarsk).remainedSeconds - 2);
        Kill(victim: 0, killer: 2);
        Pass(15);
        // A success shows that he was still lying there: after the conflict nobody is raised by
        // the countdown alone.
        Assert.Equal(E_RESULT.SUCCESSED, tarsk.Ask<SC_CharacterResurrect>(request).result);
    }

    [Fact]
    public void A_turret_shoots_at_the_other_realm_but_not_at_outsiders_and_stays_destroyed()
    {
        var (tarsk, hollin, outsider) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare), Stand(E_REALM.HOLLIN, InSquare));
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Join(tarsk, Square);
        Join(hollin, Square);
        // With Hollin's turret down, Tarsk's is the one left to shoot. Its target can be just the
        // Hollin fighter, though the outsider of his realm stands on the same spot.
        server.Run(static world => world.Get<Vitals>().Hurt(Turret(world, HollinsTurret), world.Players[0].Actor!, uint.MaxValue, isShown: false));
        Pass(8);
        Assert.Equal([false, true, false], server.Run(static world => world.Players.Select(static player => player.Actor!.LastHurt != default).ToArray()));

        // The victim's own client moves a beast that attacks him. What it does is no deed of his.
        server.Run(static world =>
        {
            var victim = world.Players[1].Actor!;
            var beast = victim.Host.Actors.OfType<Monster>().First(static monster => !monster.IsTurret);
            beast.Zone.HandOver(beast, victim);
            world.Get<Vitals>().Hurt(victim, beast, uint.MaxValue, isShown: false);
        });
        Pass(1);
        // The beast's blow counts as a death, but neither its damage nor an assist is booked to
        // the player whose client moved it.
        var fallen = LastOf(hollin).hollinStats.Single(static stat => stat.deathCount == 1);
        Assert.Equal(0, fallen.assistCount + fallen.sumOfDamage);
        Pass(600);
        // The fight is over by now. Hollin's turret has not come back, and Tarsk's, which nobody
        // struck here, is down as well.
        Assert.All(new[] { TarsksTurret, HollinsTurret }, turret => Assert.True(server.Run(world => Turret(world, turret).IsDead)));
    }

    [Fact]
    public void Players_on_several_channels_are_asked_to_come_together()
    {
        var (first, second, lone) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare), Stand(E_REALM.TARSK, InSquare));
        Travel(lone, channel: 2);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST, lead: 4);
        // Four minutes ahead, the channel with both realms is told to get ready. The lone player's
        // channel is told that its conflict is called off.
        Assert.Equal([PRE_EVENT, PRE_EVENT, PRE_EVENT_CANCELED], new[] { first, second, lone }.Select(StateFor));

        // He comes, and goes back: there is no conflict.
        Travel(lone, channel: 0);
        Assert.Equal(PRE_EVENT, StateFor(lone));
        Travel(lone, channel: 2);
        // Open stopped one second after the mark of four minutes, so 241 more seconds end two
        // seconds past the beginning.
        Pass(241);
        Assert.Equal([IN_PROGRESS, NONE], new[] { first, lone }.Select(StateFor));
    }

    [Fact]
    public void Who_was_paid_on_one_channel_hears_so_on_the_next()
    {
        var player = Stand(E_REALM.TARSK, InSquare);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Assert.Equal((E_RESULT.SUCCESSED, WinGold), Fight());
        Travel(player, channel: 2);
        // The coin is what he owns afterwards. It stays at 12000, so the refused second reward
        // added nothing.
        Assert.Equal((E_RESULT.FAILED_ALREADY_EXIST, WinGold), Fight());

        (E_RESULT, int) Fight()
        {
            Join(player, Square);
            Pass(30);
            // Players[0] is looked up at each call, so after the journey this ends the conflict of
            // the second channel.
            server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.EndState());
            Pass(2);
            // The var pattern matches whatever comes; it is there to name the result within the
            // expression.
            return player.Wait<SC_ConflictFieldResult>() is var result ? (result.rewardResult, (int)result.rewards.remainCoin) : default;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_winners_meet_a_boss_and_all_who_helped_are_paid_once(bool isSlain)
    {
        var (tarsk, healer, hollin, leaver) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.HOLLIN, InSquare), Stand(E_REALM.TARSK, InSquare));
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        // The winners below never join. Being of the winning realm on that field is enough to meet
        // the boss.
        Join(hollin, Square);
        // At 1000 points the conflict is won, and the next second decides it. This saves fighting
        // for it.
        server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
        // One second decides the conflict, five more lead into the wait for the boss. With the 15
        // below that makes 21, the same span that MeetBoss uses elsewhere.
        Pass(1 + 5);
        Assert.Equal(POST_PLAY_READY, StateFor(tarsk));
        Assert.Equal(ReturnCampJumpReason.CONFLICT_END, hollin.Wait<SC_ReturnCampJump>().reason);
        Pass(15);
        Assert.Equal(POST_PLAY_TIME, StateFor(tarsk));
        // The boss is an enemy to the winners but not to the loser, who has been sent back to
        // camp.
        Assert.Equal([true, false], server.Run(static world => new[] { 0, 2 }.Select(player => world.Players[player].Actor!.IsEnemyOf(Boss(world))).ToArray()));

        server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, 5000, isShown: false));
        // The healer and the leaver never strike the boss. Being struck by it is what makes them
        // helpers.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[1].Actor!, Boss(world), 1, isShown: false));
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[3].Actor!, Boss(world), 1, isShown: false));
        Travel(leaver, channel: 2);
        if (isSlain)
            server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, uint.MaxValue, isShown: false));
        // Slain, it is settled within a second; otherwise 300 seconds let the boss run out of
        // time.
        Pass(isSlain ? 1 : 300);

        var results = new[] { tarsk, healer }.Select(static player => player.Wait<SC_FieldBossPlayResult>()).ToList();
        // The timeout flag must be the opposite of isSlain, and there is a reward in both cases.
        Assert.All(results, result => Assert.True(result.isBossTimeOut != isSlain && result.reward.amount > 0));
        // The one who dealt 5000 damage is first, and the healer, who dealt none, second.
        Assert.Equal([1, 2], results.Select(static result => (int)result.rank));
        Assert.Single(tarsk.TakeAll<SC_KillMobReward>(), static reward => reward.type == KillMobRewardType.BOSS_DAILY);
        Assert.Empty(hollin.TakeAll<SC_FieldBossPlayResult>());
        Assert.Equal(NONE, StateFor(tarsk));
        Assert.Null(server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)));

        Pass(1000);
        // Those paid on the spot get no letter. The leaver had gone to another channel before the
        // end, so his prize comes by mail, once.
        Assert.Equal([0, 0, 0, 1], server.Run(static world => world.Players.Select(
            static player => player.Character.State<Mailbox>().Letters.Count(static letter => letter.Text == MailText.Of(TextEnum.BOSS_PRIZE_MAIL))).ToArray()));
    }

    [Fact]
    public void A_conflict_that_the_clock_has_left_behind_is_decided_before_the_next_begins()
    {
        var tarsk = Stand(E_REALM.TARSK, InSquare);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Join(tarsk, Square);
        Pass(30);
        // Moves the next conflict to this moment while the first is still being fought.
        server.Run(static world => world.Openings.BringToNow("conflict"));
        Pass(1);
        // The first one is not dropped: Tarsk's lead after 30 seconds wins it, and in the same
        // second the new one runs.
        Assert.Equal(E_REALM.TARSK, tarsk.Wait<SC_ConflictFieldResult>().winningRealm);
        Assert.Equal(IN_PROGRESS, StateFor(tarsk));
    }

    [Fact]
    public void Who_comes_to_another_field_late_hears_of_it_while_it_is_fought_and_finds_his_enemies_there_after_it()
    {
        // Players[0] has to be on the border, because the conflict is found through him. The
        // others stand on map 1003.
        Stand(E_REALM.TARSK, InSquare);
        var called = Play(new() { Level = 20, Map = 1003 });
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Assert.Equal(((IN_PROGRESS, true), false), (FindFight(), FindsEnemies()));
        server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
        Pass(1);
        // Tuples are evaluated from left to right, so the newcomer has arrived before the rivals
        // are looked for. While it was fought they had no place there; now they have one.
        Assert.Equal(((END_EVENT, false), true), (FindFight(), FindsEnemies()));
        Assert.Equal(END_EVENT, StateFor(called));
        Kill();
        // The server has died and come back, and a newcomer still hears that this conflict is
        // over.
        Assert.Equal((END_EVENT, false), FindFight());

        // Asks for the place of one resident as a rival; null means that he cannot be met now.
        bool FindsEnemies() => server.Run(static world => world.Get<Rivals>().PlaceOf(world.Get<Residents>().All[0]) is not null);

        // What he is told, and whether it is listed.
        (E_CONFLICT_EVENT_STATE, bool) FindFight()
        {
            var late = Play(new() { Level = 20, Map = 1003 });
            late.CatchUp();
            return (StateFor(late), late.Ask<SC_ConflictFieldList>(new CS_ConflictFieldList()).nodes.Any(static node => node.eventState == IN_PROGRESS));
        }
    }

    /// <summary>Who is back in time fights on with what he had done; the others find their reward in the mail. So does whose line is lost at the end.</summary>
    [Fact]
    public void A_server_that_dies_in_the_middle_takes_neither_points_nor_rewards()
    {
        var (tarsk, away, lost, gone) = (Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.TARSK, InSquare), Stand(E_REALM.TARSK, InSquare));
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        foreach (var player in new[] { tarsk, away, lost, gone })
            Join(player, Square);
        Pass(30);
        // He leaves by his own will, unlike the others, and forfeits his reward.
        gone.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Pass(1);
        var points = PointsOf(tarsk);
        // Without arguments this is the inherited method that takes down the whole server, not the
        // one below that slays a player.
        Kill();

        // He logs in first and so becomes Players[0] of the new server, through whom the conflict
        // is found below.
        lost.LogIn(server, "Player3");
        lost.Enter(NumberOf("Player3"));
        tarsk.LogIn(server, "Player1");
        tarsk.Enter(NumberOf("Player1"));
        Pass(1);
        Assert.Equal(points, PointsOf(tarsk));
        lost.LoseConnection(server);
        server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.EndState());
        Pass(2);
        var result = tarsk.Wait<SC_ConflictFieldResult>();
        // The seconds played are the 30 + 1 from before the server died; they were kept along with
        // the points.
        Assert.Equal((WinGold, 31), ((int)result.rewards.remainCoin, result.stats.playSeconds));
        Kill();
        server.Advance(TimeSpan.FromMinutes(20));
        Pass(1);
        // Player1 was paid directly and Player4 had left, so neither gets mail. Player2 never came
        // back and Player3 had no line at the end, so both find theirs there.
        Assert.Equal([0, WinGold, WinGold, 0], Enumerable.Range(1, 4).Select(player => PrizeOf($"Player{player}")));
    }

    /// <summary>His line was lost as it ended on the first channel; on the second it still goes on.</summary>
    [Fact]
    public void Who_was_paid_by_mail_is_not_paid_again_on_another_channel()
    {
        var player = Stand(E_REALM.TARSK, InSquare);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Join(player, Square);
        Pass(30);
        // Taken while he is still connected, because afterwards there may be no Players[0] to find
        // it through.
        var first = server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!);
        player.LoseConnection(server);
        server.Run(_ => first.EndState());
        Pass(7);
        Assert.Equal(WinGold, PrizeOf("Player1"));

        player.LogIn(server, "Player1");
        player.Enter(NumberOf("Player1"));
        player.CatchUp();
        Assert.Equal(NONE, StateFor(player));
        Travel(player, channel: 2);
        // He does not arrive on the square, so he moves there before he reports the area.
        player.Send(new CS_CharacterMove { stPos = InSquare.ToPos3D(), stPosTarget = InSquare.ToPos3D() });
        Join(player, Square);
        Pass(30);
        server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.EndState());
        Pass(2);
        Assert.Equal(E_RESULT.FAILED_ALREADY_EXIST, player.Wait<SC_ConflictFieldResult>().rewardResult);
    }

    [Fact]
    public void Who_goes_on_fighting_on_another_channel_is_paid_there()
    {
        var player = Stand(E_REALM.TARSK, InSquare);
        // Stays on the first channel, so that End can still reach its conflict as Players[1] after
        // the other has left.
        Stand(E_REALM.HOLLIN, InSquare);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        Join(player, Square);
        Pass(30);
        Travel(player, channel: 2);
        player.Send(new CS_CharacterMove { stPos = InSquare.ToPos3D(), stPosTarget = InSquare.ToPos3D() });
        Join(player, Square);
        Pass(30);
        // The first channel ends with a defeat for the player who left it. Paid there, he would
        // hold 4000 and be refused below.
        End(player: 1, winner: E_REALM.HOLLIN);
        End(player: 0, winner: E_REALM.TARSK);
        var result = player.Wait<SC_ConflictFieldResult>();
        // The full 12000, a success and no letter together show that the channel he left gave him
        // nothing.
        Assert.Equal((E_RESULT.SUCCESSED, WinGold, 0), (result.rewardResult, (int)result.rewards.remainCoin, PrizeOf("Player1")));

        void End(int player, E_REALM winner)
        {
            server.Run(world => Conflicts.ConflictOn(world.Players[player].Actor!.Host)!.Points[(int)winner] = 1000);
            Pass(1);
        }
    }

    [Fact]
    public void Who_fights_the_boss_of_one_channel_after_the_other_is_paid_once()
    {
        var player = Stand(E_REALM.TARSK, InSquare);
        Open(E_FIELD_CONFLICT.AREA_CONQUEST);
        MeetBoss();
        Travel(player, channel: 2);
        // Outlasts the 300 seconds of the first boss, so that fight is settled while he is
        // elsewhere. The conflict on the second channel is still running.
        Pass(340);
        MeetBoss();
        server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, uint.MaxValue, isShown: false));
        Pass(900);
        Assert.Single(player.TakeAll<SC_KillMobReward>(), static reward => reward.type == KillMobRewardType.BOSS_DAILY);
        // The first boss, whom he also hit, must not send him a prize on top of the one he was
        // paid for the second.
        Assert.DoesNotContain(server.Run(static world => world.Players[0].Character.State<Mailbox>().Letters.ToList()), static letter => letter.Text == MailText.Of(TextEnum.BOSS_PRIZE_MAIL));

        void MeetBoss()
        {
            server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.TARSK] = 1000);
            // One second decides the conflict and 20 more bring the boss, who must be there before
            // he can be struck.
            Pass(21);
            server.Run(static world => world.Get<Vitals>().Hurt(Boss(world), world.Players[0].Actor!, 5000, isShown: false));
        }
    }

    [Fact]
    public void Residents_come_to_the_base_where_the_player_is()
    {
        var hollin = Stand(E_REALM.HOLLIN, OnEastBridge);
        Open(E_FIELD_CONFLICT.BASE_CONQUEST);
        Join(hollin, Island);
        Pass(25);
        // They settle around the base, more than 1 but less than 4 away from the spot where the
        // player stands, not on top of him.
        Assert.Contains(server.Run(static world => Fights(world).OfType<StandIn>().ToList()), static enemy => enemy.Realm == E_REALM.TARSK && enemy.Home.DistanceTo(OnEastBridge.ToPos3D()) is > 1 and < 4);

        // Nobody moved them while his line was down.
        Reconnect(hollin, hollin.Wait<SC_ReconnectInfo>());
        // The owner is the player whose client moves them. After the reconnect all of them must be
        // his again.
        Assert.True(server.Run(static world => Fights(world).OfType<StandIn>().All(standIn => standIn.Owner == world.Players[0].Actor)));

        // Who has fallen does not stand up in the body of whoever holds the base now.
        server.Run(static world =>
        {
            var (hero, enemy) = (world.Players[0].Actor!, Fights(world).OfType<StandIn>().First(static standIn => standIn.Realm == E_REALM.TARSK));
            // The damage equals the health left, so it is just enough to kill. The hero is then
            // put on the very spot where the fallen one would rise.
            world.Get<Vitals>().Hurt(enemy, hero, enemy.Health, isShown: false);
            hero.Position = enemy.Home;
        });
        Pass(11);
        Assert.All(server.Run(static world => Fights(world).OfType<StandIn>().ToList()), static standIn => Assert.True(!standIn.IsDead && standIn.Position.DistanceTo(standIn.Owner!.Position) > 0.5f));
    }

    private long NumberOf(string name) => server.Run(world => world.Accounts.FindCharacter(name)!.Number);

    /// <summary>The gold that has come by mail.</summary>
    private int PrizeOf(string name) => server.Run(world =>
        world.Accounts.FindCharacter(name)!.State<Mailbox>().Letters.Where(static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize)).Sum(static letter => (int)letter.Reward.amount));

    /// <summary>
    /// Searches the channel of the first player, who therefore has to be on the border.
    /// </summary>
    private static Monster Turret(global::Server.World world, uint turret) => (Monster)world.Players[0].Actor!.Host.Find(turret)!;

    /// <summary>
    /// The boss that a winning Tarsk meets. Single throws unless exactly one is there, so it can be
    /// called just while the boss is on the field.
    /// </summary>
    private static Monster Boss(global::Server.World world) => world.Players[0].Actor!.Host.Actors.OfType<Monster>().Single(static boss => boss.Row.Index == HollinsStronghold);

    private static IEnumerable<Actor> Fights(global::Server.World world) => world.Players[0].Actor!.Host.Actors;

    /// <summary>
    /// The points of the latest notice of a running conflict. Without one it returns (-1, -1),
    /// which cannot be mistaken for a score of 0 to 0.
    /// </summary>
    private static (int, int) PointsOf(ThinClient player) =>
        player.TakeAll<SC_ConflictFieldNoti>().FindLast(static notice => notice.eventState == IN_PROGRESS) is { } notice ? (notice.pointOfTarsk, notice.pointOfHollin) : (-1, -1);

    /// <summary>
    /// Reads the west bridge from the latest notice, which must be one of a base conquest.
    /// </summary>
    private static (E_REALM, int) BaseOf(ThinClient player) =>
        LastOf(player).baseConquestStats.Single(static stat => stat.GetAreaId() == WestBridge) is var stat ? (stat.ownRealm, stat.progress) : default;

    /// <summary>
    /// The realm follows from the class: a mage belongs to Tarsk, an archer to Hollin.
    /// </summary>
    private ThinClient Stand(E_REALM realm, Vector3 place) =>
        Play(new() { Class = realm == E_REALM.TARSK ? E_CHARACTER_INDEX.MAGE : E_CHARACTER_INDEX.ARCHER, Level = 20, Map = Border, Position = place });

    /// <param name="channel">0 for the one with most players.</param>
    private static void Travel(ThinClient player, uint channel)
    {
        // With 0 no channel is selected and the server chooses. Areas reported before do not come
        // along, so who wants to fight there has to join again.
        var request = new CS_JoinField { dwMapIndex = Border, isSelectChannel = channel != 0, hostDisplayIndex = channel, fieldJoinType = E_FIELD_JOIN_TYPE.REALM_EXTRA };
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_JoinField>(request).eResult);
        // The journey takes two requests: the field is granted first, then the client reports that
        // it has loaded.
        player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        player.CatchUp();
    }

    /// <summary>Moves the clock to the next conflict of that type.</summary>
    /// <param name="lead">Minutes that are left then.</param>
    private void Open(E_FIELD_CONFLICT type, int lead = 0)
    {
        // Begins already past are skipped. If the next one is 60 minutes away and lead is 4, the
        // clock moves by 56 minutes, and the second that follows lets the server act on it.
        server.Advance(server.Run(world => world.Openings.All<ConflictData>().First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == type).Begin.AddMinutes(-lead) - world.Clock.Now));
        Pass(1);
    }

    private void Join(ThinClient player, int area, E_REGION_ACTION action = E_REGION_ACTION.ENTER)
    {
        // The client itself reports where it is. Area 14 becomes 3001 × 10000 + 14 = 30010014.
        player.Send(new CS_CharacterRegion { regionType = E_REGION_TYPE.EVENT_AREA, regionIndex = (uint)(Border * 10000 + area), regionAction = action });
        player.CatchUp();
    }

    /// <summary>
    /// Goes straight to the damage, past range, realm and squad, so a test can also slay somebody
    /// whom the killer could not attack. The largest uint exceeds any health.
    /// </summary>
    private void Kill(int victim, int killer) => server.Run(world =>
        world.Get<Vitals>().Hurt(world.Players[victim].Actor!, world.Players[killer].Actor!, uint.MaxValue, isShown: false));

    /// <summary>
    /// The state this client was last told, which may differ from channel to channel.
    /// </summary>
    private static E_CONFLICT_EVENT_STATE StateFor(ThinClient player) => LastOf(player).eventState;

    /// <summary>Holy wars are called out in between.</summary>
    private static SC_ConflictFieldNoti LastOf(ThinClient player) => player.TakeAll<SC_ConflictFieldNoti>().Last(static notice => notice.conflictIndex < 830000);
}
