/*
 * Tests what stands in the field for players to use or fight: ore, a chest, a ballista and a field
 * boss. Players are thin clients that send raw messages, the tests move the server's clock, and
 * outcomes are read from the messages that come back or from the world itself. Open and Hurt are
 * shared; Hurt deals damage without any skill, so that shares can be set exactly. The boss tests
 * first move the clock on by 185 minutes, so that the boss is there when the players enter.
 */
using Brask;
using System.Numerics;
using Server;

namespace Tests.Server;

public sealed class FieldObjectTests : ServerTest
{
    private const uint Ore = 2001, Ballista = 2005, Chest = 10012004, HollinsBoss = 2102;

    /// <summary>
    /// The camp is about 18 from the ore and 21 from the chest, which is out of reach of both. The
    /// far end is about 63 and 71 away from them.
    /// </summary>
    private static readonly Vector3 AtOre = new(-6, 1, -13), AtChest = new(10, 1, -11), AtBallista = new(7, 1, 0), AtCamp = new(0, 0, -30), AtFarEnd = new(-40, 1, 40);

    /// <summary>
    /// Three seconds beside the ore are enough and one is not; from the camp even three bring
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(true, 3, true)]
    [InlineData(true, 1, false)]
    [InlineData(false, 3, false)]
    public void Gathering_needs_reach_and_time_and_pays_once(bool isNear, int seconds, bool pays)
    {
        var player = Play(new() { Position = isNear ? AtOre : AtCamp });
        player.Send(new CS_ActorUseTargetSkill { targetCount = 1, targetActorIdArr = [Ore] });
        // The server must have the start before the clock moves, or the time would not count for
        // the gathering.
        player.CatchUp();
        server.Advance(TimeSpan.FromSeconds(seconds));
        // The finished work is reported twice and must pay once.
        for (var i = 0; i < 2; i++)
            player.Send(new CS_ActorAttackSkill { victimCount = 1, victimActorIdArr = [Ore] });
        player.CatchUp();
        Assert.Equal(pays ? 1 : 0, player.TakeAll<SC_KillMobReward>().Count);
    }

    [Fact]
    public void A_chest_is_for_one_player_in_reach_and_is_free_again_when_he_leaves()
    {
        var (first, second, distant) = (Play(new() { Position = AtChest }), Play(new() { Position = AtChest }), Play(new() { Position = AtCamp }));
        // They ask one by one in this order: the distant one is out of reach, the first gets the
        // chest, and the second finds it taken.
        Assert.Equal([false, true, false], new[] { distant, first, second }.Select(Open));

        first.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // The second opens at 1 second. At 2.5 the first one's use would be over, had it gone on,
        // but the second has had 1.5 and gets nothing yet. At 3.5 he has had 2.5 and is paid.
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.True(Open(second));

        // The first one's time passes, and must not end the second one's use.
        server.Advance(TimeSpan.FromSeconds(1.5));
        second.CatchUp();
        Assert.Empty(second.TakeAll<SC_KillMobReward>());
        server.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(80, second.Wait<SC_KillMobReward>().nRewardCoin);
        Assert.False(Open(second));

        // Nor is it full again for who goes away and comes back.
        var pass = second.Wait<SC_ReconnectInfo>();
        // The first has left already, so nobody remains once the second loses his line. The chest
        // must stay empty through that and fill with time: it is still shut after 5 seconds and
        // opens 180 seconds later.
        distant.Ask<SC_LeaveField>(new CS_DisconnectHost());
        second.LoseConnection(server);
        server.Advance(TimeSpan.FromSeconds(5));
        Reconnect(second, pass);
        Assert.False(Open(second));
        server.Advance(TimeSpan.FromSeconds(180));
        Assert.True(Open(second));
    }

    [Fact]
    public void What_cannot_be_stored_stays_where_it_was()
    {
        // This starts the server anew with the failing feature, so it has to come before the
        // players enter.
        Restart(extraFeatures: new FullDisk());
        var (miner, opener) = (Play(new() { Position = AtOre }), Play(new() { Position = AtChest }));
        // In round 0 neither prize can be stored and nobody is paid; in round 1 both are stored
        // and each player is paid once. Hence the expected count is the number of the round.
        for (var tries = 0; tries < 2; tries++)
        {
            miner.Send(new CS_ActorUseTargetSkill { targetCount = 1, targetActorIdArr = [Ore] });
            miner.CatchUp();
            // This must succeed in round 1 as well, which shows that the failure has left the
            // chest full.
            Assert.True(Open(opener));
            // Long enough for both. The chest then pays by itself, while the miner still has to
            // report his blow.
            server.Advance(TimeSpan.FromSeconds(3));
            miner.Send(new CS_ActorAttackSkill { victimCount = 1, victimActorIdArr = [Ore] });
            miner.CatchUp();
            opener.CatchUp();
            Assert.Equal([tries, tries], new[] { miner, opener }.Select(static player => player.TakeAll<SC_KillMobReward>().Count));
        }
    }

    /// <summary>A line that delivers late takes nothing from who has walked.</summary>
    [Fact]
    public void A_prize_waits_for_who_can_have_come_to_it()
    {
        var (runner, cheat) = (Play(new() { Position = AtFarEnd }), Play(new() { Position = AtFarEnd }));
        // No time has passed since he came, so a jump of about 71 is not believed.
        Report(cheat, AtChest);
        Assert.False(Open(cheat));

        // The 51 reports come in one burst, each about 1.4 farther than the last. Ten seconds have
        // passed since he came, and that is enough for the whole way.
        server.Advance(TimeSpan.FromSeconds(10));
        for (var step = 0; step <= 50; step++)
            Report(runner, Vector3.Lerp(AtFarEnd, AtChest, step / 50f));
        Assert.True(Open(runner));

        // One jump after the other brings nobody farther than a run.
        foreach (var place in (Vector3[])[AtFarEnd, AtOre, AtFarEnd, AtOre])
            Report(cheat, place);
        // His last report puts him at the ore itself, so it is the way there that speaks against
        // him and not the place he claims.
        cheat.Send(new CS_ActorUseTargetSkill { targetCount = 1, targetActorIdArr = [Ore] });
        cheat.CatchUp();
        server.Advance(TimeSpan.FromSeconds(3));
        cheat.Send(new CS_ActorAttackSkill { victimCount = 1, victimActorIdArr = [Ore] });
        Assert.Empty(cheat.TakeAll<SC_KillMobReward>());

        // Place and target are the same, which says that he stands there.
        static void Report(ThinClient player, Vector3 place) => player.Send(new CS_CharacterMove { stPos = place.ToPos3D(), stPosTarget = place.ToPos3D() });
    }

    /// <summary>The client announces a rare find when its item comes, and items come by a message of their own.</summary>
    [Fact]
    public void Loot_of_several_kinds_comes_whole()
    {
        const int honorAndRing = 830001;
        var player = Play();
        // A single reward, but a package that holds both honor and an item.
        server.Run(static world => world.Get<KillRewards>().Give(world.Players[0].Actor!, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.PACKAGE, 1, honorAndRing)));
        // The var pattern matches whatever comes and serves to name the message inside the
        // expression. The item arrives here together with its reason; the result below brings the
        // 60 honor and counts no items.
        Assert.Equal((E_REWARD_WHY.FIELD_MOB, 180022u), player.Wait<SC_ItemUpdateSlot>() is var update ? (update.rewardWhy, update.invenItemArr.Single().dwItemIndex) : default);
        Assert.Equal((60L, (short)0), player.Wait<SC_RewardToInvenResult>().invenResult is var result ? (result.remainHonor, result.rewardInvenItemArrCount) : default);
    }

    [Fact]
    public void A_vehicle_takes_one_rider_moves_with_him_and_dies_when_he_leaves_the_host()
    {
        var (rider, other) = (Play(new() { Position = AtBallista }), Play(new() { Position = AtBallista }));
        var boarding = rider.Ask<SC_ControllableObjEmbarkStart>(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        // He asks while the first is still boarding and must not take his place: the one who has
        // boarded two seconds later is the rider.
        other.Send(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        other.CatchUp();
        server.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(boarding.playerActorId, other.Wait<SC_ControllableObjEmbarkFinish>().playerActorId);
        // Shots are asked for in the name of the ballista, so the server has to check who sits in
        // it. The rider's second shot follows without a pause and meets the cooldown.
        Assert.NotEqual(E_RESULT.SUCCESSED, Shoot(other));
        Assert.Equal(E_RESULT.SUCCESSED, Shoot(rider));
        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN, Shoot(rider));

        rider.Send(new CS_CharacterMove { stPos = new(7, 1, 3), stPosTarget = new(7, 1, 4) });
        // The rider has reported a move of his own, and the other player sees the ballista move.
        other.Wait<SC_ActorMove>(move => move.actorId == Ballista);
        rider.Ask<SC_LeaveField>(new CS_DisconnectHost());
        other.Wait<SC_ActorDead>(dead => dead.actorId == Ballista);

        static E_RESULT Shoot(ThinClient player) => player.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = Ballista, skillLevelIndex = 37000301 }).result;
    }

    [Fact]
    public void A_field_boss_grades_by_damage_and_does_not_come_back_in_its_hour()
    {
        server.Advance(TimeSpan.FromMinutes(185));
        var at = new GivenCharacter { Level = 20, Map = 3001, Position = new(38, 0, 10) };
        // Hurt takes players by their order of coming: 0 is the weak one, 1 the strong one, and
        // the idle one deals no damage.
        var (weak, strong, idle) = (Play(at), Play(at), Play(at));
        Hurt(0, 5000);
        weak.Wait<SC_FieldBossRewardGrade>();
        var returning = new CS_LocalPartyEnter { squadType = E_SQUAD_TYPE.NORMAL_FIELD_BOSS_SUQAD };
        // Asking again gives the grade already reached, though no damage was added.
        Assert.Equal(FieldBossRewardGrade.B, weak.Ask<SC_FieldBossRewardGrade>(returning).grade);
        // More than the boss can have left, so this kills it, and the strong one's share is the
        // rest of its health.
        Hurt(1, uint.MaxValue);

        // Rank goes by damage: 5000 make rank 2 and grade B, the rest of the health rank 1 and
        // grade S, each with a reward of its own.
        Assert.Equal(
            [(2, FieldBossRewardGrade.B, 443002u), (1, FieldBossRewardGrade.S, 443004u)],
            new[] { weak, strong }.Select(player => player.Wait<SC_FieldBossPlayResult>()).Select(result => ((int)result.rank, result.grade, result.reward.refIndex)));
        idle.CatchUp();
        Assert.Empty(idle.TakeAll<SC_FieldBossPlayResult>());

        foreach (var player in new[] { weak, strong, idle })
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // The field has emptied, and a newcomer must still find the boss dead.
        Play(at);
        Assert.True(server.Run(world => world.Get<Hosts>().Running.Single().Find(HollinsBoss)!.IsDead));
    }

    /// <summary>
    /// Either way his fight is cut short before the boss is dead: he leaves, or the server is
    /// killed.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_hurt_a_field_boss_and_left_or_lost_the_server_finds_his_prize_in_the_mail(bool isServer)
    {
        server.Advance(TimeSpan.FromMinutes(185));
        var player = Play(new() { Level = 20, Map = 3001, Position = new(38, 0, 10) });
        // Read now, because he may no longer be among the players when the letters are looked up.
        var character = server.Run(static world => world.Players[0].Character.Number);
        Hurt(0, 5000);
        if (isServer)
            Kill();
        else
            player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        server.Advance(TimeSpan.FromMinutes(30));
        // 443002 is what 5000 damage bring with grade B to somebody who stays to the end.
        Assert.Single(server.Run(world => world.Get<Mails>().LettersOf(world.Accounts.FindCharacter(character)!)), static letter => letter.Reward.refIndex == 443002);
    }

    [Fact]
    public void A_server_that_dies_takes_no_grade_from_who_fights_on()
    {
        server.Advance(TimeSpan.FromMinutes(185));
        var player = Play(new() { Level = 20, Map = 3001, Position = new(38, 0, 10) });
        var character = server.Run(static world => world.Players[0].Character.Number);
        Hurt(0, 5000);
        Kill();
        player.LogIn(server, "Player1");
        player.Enter(character);
        // One point is added after the crash. The reward is still that of grade B, so the 5000
        // from before must have been kept.
        Hurt(0, 1);
        server.Advance(TimeSpan.FromMinutes(30));
        Assert.Equal(443002u, player.Wait<SC_FieldBossPlayResult>().reward.refIndex);
    }

    [Fact]
    public void A_mercenary_answers_the_call_for_help_against_a_field_boss_if_no_ally_can()
    {
        server.Advance(TimeSpan.FromMinutes(185));
        var at = new GivenCharacter { Level = 20, Map = 3001, Position = new(38, 0, 10) };
        var player = Play(at);
        // He is alone in the field, so a mercenary comes.
        CallForHelp();
        Assert.Equal(1, CountMercenaries());

        // He spares peaceful players of the other realm.
        Play(at with { Class = E_CHARACTER_INDEX.ARCHER });
        // The archer is of the other realm and came second, hence index 1.
        Assert.DoesNotContain(true, server.Run(static world => Mercenaries(world).Select(bot => bot.IsEnemyOf(world.Players[1].Actor!)).ToList()));

        // Now an ally is there. The next call succeeds too, but the count stays at one.
        Play(at);
        server.Advance(TimeSpan.FromMinutes(3));
        CallForHelp();
        Assert.Equal(1, CountMercenaries());
        Hurt(0, uint.MaxValue);
        // The mercenary is gone once the boss is dead.
        Assert.Equal(0, CountMercenaries());

        void CallForHelp()
        {
            Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
            server.Advance(TimeSpan.FromSeconds(3));
        }

        int CountMercenaries() => server.Run(static world => Mercenaries(world).Count());

        // What tells a mercenary from other bots is that he has a master.
        static IEnumerable<Bot> Mercenaries(global::Server.World world) => world.Players[0].Actor!.Host.Actors.OfType<Bot>().Where(static bot => bot.Master is not null);
    }

    [Fact]
    public void Who_falls_before_a_field_boss_finds_it_wounded_when_he_is_back()
    {
        server.Advance(TimeSpan.FromMinutes(185));
        Play(new() { Level = 20, Map = 3001, Position = new(36, 0, 28) });
        Hurt(0, 5000);
        // Hurt takes the victim first and the attacker second, so here the boss kills the player.
        server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!.Host.Find(HollinsBoss)!, uint.MaxValue, isShown: false));
        server.Advance(TimeSpan.FromSeconds(5));
        // The boss has let go of him and still lacks exactly 5000, so it has not healed after its
        // victory.
        Assert.True(server.Run(static world => world.Players[0].Actor!.Host.Find(HollinsBoss) is Monster { Target: null } boss && boss.Health == boss.MaxHealth - 5000));
    }

    private static bool Open(ThinClient player) =>
        player.Ask<SC_InteractableObjInteractStart>(new CS_InteractableObjInteractStart { fieldObjIndex = Chest }).result == E_RESULT.SUCCESSED;

    /// <summary>
    /// Single demands that exactly one host is running, so all players of a test have to share one
    /// field.
    /// </summary>
    private void Hurt(int player, uint damage) => server.Run(world =>
    {
        var host = world.Get<Hosts>().Running.Single();
        world.Get<Vitals>().Hurt(host.Find(HollinsBoss)!, host.Players[player], damage, isShown: false);
    });

    /// <summary>There is room again after the first failure of each kind.</summary>
    private sealed class FullDisk : Feature
    {
        private readonly HashSet<DeedKind> failed = [];

        protected override void Register() => When<Deed>(deed =>
        {
            // The or belongs to the pattern, so Add is reached for these two kinds alone. It
            // returns true the first time: gathering fails once, interacting fails once, and
            // repeats go through.
            if (deed.Kind is DeedKind.Gathered or DeedKind.Interacted && failed.Add(deed.Kind))
                throw new IOException(nameof(FullDisk));
        });
    }
}
