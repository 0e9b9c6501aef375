/*
 * Plays out fights between clients, monsters and bosses and checks what each side is told and what
 * the world holds afterwards. Enter lets a character join and wraps it in a Fighter, which sends
 * what a client reports: Use begins an attack, Hit lands it, and Strike does both and lets half a
 * second pass. The tests move the clock themselves, and Pass does so in small steps. Messages are
 * consumed when they are read, so a second look shows what has come since, and the order of reads
 * matters.
 */
using System.Numerics;
using Brask;
using Brask.DataTypes;

namespace Tests.Server;

/// <summary>Fights on the first map of Tarsk, as conversations. Monsters go by the ids of their map objects.</summary>
public sealed class FightTests : ServerTest
{
    private const uint Slime = 101, Boss = 801;
    private const int Wings = 110081, Blindness = 149012, Border = 3001;
    /// <summary>
    /// These are numbers of skill levels. Without the last two digits they name the skill, which is
    /// how Find looks them up.
    /// </summary>
    private const uint Slash = 14600101, WarCry = 14601301, MagmaCleave = 14601401, SlimeBite = 14710101, Arrow = 14100101, Evade = 14600501;

    private static readonly Vector3 NearSlime = new(-9, 1.4f, -2), NearBoss = new(0, 0.8f, 30), FarFromBoss = new(40, 1, -40);
    /// <summary>
    /// Read from the tables of the default server settings, so that reports carry trigger and
    /// function indexes that exist there.
    /// </summary>
    private static readonly FunctionTriggerTable Functions = SkillTriggerSource.Read(new ServerSettings().Tables).Functions;

    [Fact]
    public void A_kill_pays_once_leads_to_a_level_and_the_monster_comes_back()
    {
        var hero = Enter(new() { Position = NearSlime });
        // This leaves him one point short of the second level, so the kill brings it however
        // little it pays.
        server.Run(world => world.Grant(hero.Actor.Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, world.Tables.Rows<CharacterLevelData>()[0].TotalExp - 1)));

        var health = hero.RecordOf(Slime).currHp;
        // More blows than the slime can take: those after its death must not pay again.
        for (var blows = 0; blows < 10; blows++)
            hero.Strike(Slash, Slime);
        var hits = hero.Client.TakeAll<SC_ActorAttack>();
        // Each hit is checked against the one before it, so the order of the list matters. The
        // damage told may exceed what is left: with 30 health, a hit of 40 leaves 0.
        Assert.All(hits, hit => Assert.Equal(health -= Math.Min(hit.damage, health), hit.remainHp));
        Assert.Equal((Slime, hero.Id), hero.Client.TakeAll<SC_ActorDead>().Select(dead => (dead.actorId, dead.killerActorId)).Single());

        var reward = Assert.Single(hero.Client.TakeAll<SC_KillMobReward>());
        // He came without gold, so his balance is exactly this reward.
        Assert.Equal(reward.nRewardCoin, server.Run(_ => hero.Actor.Character.Balance(CurrencyType.Gold)));
        var level = hero.Client.Wait<SC_CharacterLevelup>();
        Assert.Equal((2, 146012), (level.lv, level.charAllSlotSkill[1].index));

        // The slime is back within 11 seconds under its old id.
        Pass(11);
        Assert.NotEqual(0u, hero.Client.Wait<SC_ActorSpawn>(spawn => spawn.actorInfo.actorId == Slime).actorInfo.currHp);
    }

    [Fact]
    public void Who_is_back_after_a_lost_line_has_his_share_of_a_kill()
    {
        ThinClient[] players = [Play(new() { Position = NearBoss }), Play(new() { Position = NearBoss })];
        var pass = players[1].Wait<SC_ReconnectInfo>();
        // The first deals 10 + 20 = 30 percent and the second 70, with a lost line before the boss
        // dies. Experience follows the shares: for 30 and 70, 7 x 30 equals 3 x 70.
        Strike(player: 0, percent: 10);
        Strike(player: 1, percent: 70);
        Reconnect(players[1], pass);
        Strike(player: 0, percent: 20);
        Assert.Equal(7 * players[0].Wait<SC_KillMobReward>().nRewardExp, 3 * players[1].Wait<SC_KillMobReward>().nRewardExp);

        void Strike(int player, uint percent) => server.Run(world =>
        {
            var (actor, boss) = (world.Players[player].Actor!, world.Players[0].Actor!.Host.Find(Boss)!);
            // Dividing by 100 first drops a remainder of up to 99. With 1250 health one percent is
            // 12, and a hundred of them leave 50 over; the 99 added to the last blow cover that,
            // so the boss surely dies.
            world.Get<Vitals>().Hurt(boss, actor, boss.MaxHealth / 100 * percent + (percent == 20 ? 99u : 0), isShown: false);
        });
    }

    [Fact]
    public void A_lost_line_ends_no_buff_and_no_cooldown()
    {
        const int Buff = 8000001;
        ThinClient hero = Play(new() { Level = 20 }), other = Play();
        var pass = hero.Wait<SC_ReconnectInfo>();
        var plain = server.Run(static world => world.Players[0].Actor!.GetValue(StatusData.StatusTypes.AttackRatio));
        server.Run(world => world.Get<States>().Apply(world.Players[0].Actor!, world.Tables.Find<StateData>(Buff)!, world.Players[0].Actor!));
        // Starts the cooldown that is looked at after his return.
        server.Run(static world => world.Get<Attacks>().Begin(world.Players[0].Actor!, world.Tables.Find<SkillLevelData>((int)WarCry)!));
        hero.LoseConnection(server);
        server.Advance(TimeSpan.FromSeconds(10));
        // Throws older spawns away, so that the next one read is the hero's return.
        other.TakeAll<SC_ActorSpawn>();
        Reconnect(hero, pass);
        // 20 seconds are left after 10 away, so the buff's time runs on while its bearer is gone.
        Assert.Equal((Buff, 20_000u), other.Wait<SC_ActorSpawn>().actorInfo.StateList.Single() is var state ? ((int)state.spellIndex, state.expireMsec) : default);
        Assert.True(Attack() > plain);
        // Who comes back is last in the list, so he is looked up from the end from here on.
        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN, server.Run(static world => world.Get<Attacks>().Check(world.Players[^1].Actor!, WarCry)));
        // One second more than the buff had left.
        server.Advance(TimeSpan.FromSeconds(21));
        Assert.Equal(plain, Attack());

        float Attack() => server.Run(static world => world.Players[^1].Actor!.GetValue(StatusData.StatusTypes.AttackRatio));
    }

    /// <summary>His part in the kill would be nobody's.</summary>
    [Fact]
    public void Poison_works_for_who_is_back_after_a_lost_line()
    {
        const int Poison = 149004;
        var player = Play(new() { Position = NearBoss });
        var pass = player.Wait<SC_ReconnectInfo>();
        // Somebody stays in the field while the poisoner is away.
        Play();
        server.Run(world => world.Get<States>().Apply(world.Players[0].Actor!.Host.Find(Boss)!, world.Tables.Find<StateData>(Poison)!, world.Players[0].Actor!));
        Reconnect(player, pass);
        Pass(2);
        // Whoever the boss holds a threat against must be the very actor that the host finds under
        // that id. An actor from before the lost line would collect damage for nobody.
        server.Run(static world => Assert.All(((Monster)world.Players[0].Actor!.Host.Find(Boss)!).Threat.Keys, fighter => Assert.Same(fighter.Host.Find(fighter.Id), fighter)));
    }

    [Fact]
    public void Nobody_fights_with_what_is_not_his()
    {
        // The cheat's level gives him WarCry, while the owner, who enters without a level given,
        // has no MagmaCleave yet.
        Fighter owner = Enter(new() { Position = NearSlime }), cheat = Enter(new() { Level = 6 });

        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_SYSTEM, cheat.Use(Slash, by: owner.Id));
        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_NO_SKILL, cheat.Use(Arrow));
        Assert.Equal(E_RESULT.FAILED_SKILL_FAILED_NO_SKILL, owner.Use(MagmaCleave));
        // The array runs both uses in order: the first starts the cooldown that the second meets.
        Assert.Equal([E_RESULT.SUCCESSED, E_RESULT.FAILED_SKILL_FAILED_NO_COOLDOWN], new[] { cheat.Use(WarCry), cheat.Use(WarCry) });

        // Five reports that must not land: a bite in the name of a slime, a blow at another
        // player, a skill he does not have, a skill he has not begun, and a victim that does not
        // exist.
        cheat.Hit(SlimeBite, owner.Id, by: Slime);
        cheat.Hit(Slash, owner.Id);
        cheat.Hit(Arrow, Slime);
        cheat.Hit(MagmaCleave, Slime);
        cheat.Hit(Slash, 9999);
        Assert.Empty(cheat.Client.TakeAll<SC_ActorAttack>());
    }

    [Fact]
    public void Who_is_silenced_may_strike_and_evade()
    {
        const int Silence = 149011;
        var hero = Enter(new() { Level = 6 });
        server.Run(world => world.Get<States>().Apply(hero.Actor, world.Tables.Find<StateData>(Silence)!, hero.Actor));
        // Where asks the server for each in turn. WarCry is the one refused, although his level
        // has it.
        Assert.Equal([Slash, Evade], new[] { Slash, WarCry, Evade }.Where(level => hero.Use(level) == E_RESULT.SUCCESSED));
    }

    [Fact]
    public void Blows_have_a_pace_and_a_reach()
    {
        Fighter hero = Enter(new() { Position = NearBoss }), distant = Enter(new() { Position = FarFromBoss });
        // No use has begun this blow, so it does not land.
        hero.Hit(Slash, Boss);
        Assert.Equal(0, Landed());

        hero.Use(Slash);
        // One use carries one blow, however many times it is reported.
        for (var i = 0; i < 3; i++)
            hero.Hit(Slash, Boss);
        Assert.Equal(1, Landed());
        // The clock is not moved during the 20 tries, so this counts how many uses are accepted at
        // one moment: a few, but far from all.
        Assert.InRange(Enumerable.Range(0, 20).Count(_ => hero.Use(Slash) == E_RESULT.SUCCESSED), 3, 7);

        // He stands about 80 from the boss, far out of reach.
        distant.Strike(Slash, Boss);

        // Nor does it help to say that one stands there.
        distant.MoveTo(NearBoss.ToPos3D());
        distant.Strike(Slash, Boss);
        distant.MoveTo(FarFromBoss.ToPos3D());
        // This claims that a skill has brought the boss to where he stands. The server must leave
        // it in its place, more than 20 away.
        distant.Client.Send(new CS_ActorClientStateBySkill { attackerActorId = distant.Id, victimActorId = Boss, targetPos = distant.Actor.Position });
        distant.Client.CatchUp();
        Assert.Equal(0, Landed());
        Assert.True(server.Run(_ => hero.Actor.Host.Find(Boss)!.Position.DistanceTo(distant.Actor.Position)) > 20);

        int Landed() => hero.Client.TakeAll<SC_ActorAttack>().Count;
    }

    [Fact]
    public void Who_strikes_somebody_at_peace_is_told_why_nobody_is_hurt()
    {
        // They stand two apart, so reach is no reason for a miss.
        Fighter hero = Enter(new() { Level = 20, Map = Border, Position = new(-40, 0, 2) });
        Fighter other = Enter(new() { Level = 20, Map = Border, Position = new(-38, 0, 2), Class = E_CHARACTER_INDEX.ARCHER });
        // With both at peace there is no word and no harm. When the striker goes to war, he is
        // told once for three blows that the other is at peace. With both at war the blows hurt
        // and nothing is said.
        Assert.Equal((0, false), Strike());
        GoToWar(hero);
        Assert.Equal((1, false), Strike());
        GoToWar(other);
        Assert.Equal((0, true), Strike());

        (int Lines, bool IsHurt) Strike()
        {
            for (var blows = 0; blows < 3; blows++)
                hero.Strike(Slash, other.Id);
            return (hero.Client.TakeAll<SC_ChatMessage>().Count(static line => line.chat.message.textIndex == (int)TextEnum.Revenge_EnemyAtPeace), other.Actor.Health < other.Actor.MaxHealth);
        }

        static void GoToWar(Fighter fighter) => fighter.Client.Ask<SC_UpdateCharacterWarModeFlag>(new CS_ChangeCharacterWarModeFlag { isWarModeFlagOn = true });
    }

    [Fact]
    public void A_monster_whose_death_cannot_be_stored_lives_on()
    {
        Restart(extraFeatures: new FullDisk());
        var hero = Enter(new() { Position = NearSlime });
        for (var blows = 0; blows < 10; blows++)
            hero.Strike(Slash, Slime);
        // The exception in FullDisk stops the death, so the slime lives on after more blows than
        // it could take. The hits are reported all the same.
        Assert.False(server.Run(_ => hero.Actor.Host.Find(Slime)!.IsDead));
        Assert.NotEmpty(hero.Client.TakeAll<SC_ActorAttack>());
        // The exception carries the feature's name as its message, which is how its trace in the
        // log is recognised.
        Assert.Contains(Logged, text => text.Contains(nameof(FullDisk), StringComparison.Ordinal));
    }

    [Fact]
    public void A_monster_notices_chases_gives_up_and_heals()
    {
        var hero = Enter(new() { Position = NearSlime });
        Pass(1);
        // One second near the slime is enough to be its target, without any blow.
        Assert.Equal(hero.Id, hero.Client.Wait<SC_ActorMove>(move => move.actorId == Slime).targetActorId);

        hero.Strike(Slash, Slime);
        // This takes him too far to be chased. Within 8 seconds the slime heads back to the place
        // in its first record, with 0 as its target, and is healed in full.
        hero.MoveTo(new(0, 0, -30));
        Pass(8);
        Assert.Equal(hero.RecordOf(Slime).pos, hero.Client.Wait<SC_ActorMove>(move => move is { actorId: Slime, targetActorId: 0 }).posTarget);
        Assert.Equal(hero.RecordOf(Slime).maxHp, hero.Client.Wait<SC_ActorHeal>().currentHp);
    }

    [Fact]
    public void Records_come_again_after_a_trip_and_monsters_pass_to_who_stays()
    {
        Fighter first = Enter(new() { Position = NearSlime }), second = Enter(new());
        // The slime belongs to the one who was there first, and the second learns this from the
        // record he gets on entry.
        Assert.Equal(first.Actor.Character.Number, ((MobActorInfo)second.RecordOf(Slime).infoDetail!).ownerUser);

        // Too far to keep the slime, so it passes to the second player.
        first.MoveTo(new(200, 0, 0));
        Pass(1);
        Assert.Equal(second.Actor.Character.Number, second.Client.TakeAll<SC_ActorOwnerChange>().Last(change => change.actorId == Slime).ownerUser);

        first.MoveTo(new(0, 0, -30));
        Pass(1);
        // The lists from his entry were taken when the Fighter was made, so this one was sent
        // after the trip.
        first.Client.Wait<SC_ActorListStatic>(list => list.staticActorInfo.Any(record => record.actorId == Slime));
        // With the second gone, the first is the one left to own the monsters.
        second.Client.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(first.Actor.Character.Number, first.Client.TakeAll<SC_ActorOwnerChange>().Last(change => change.actorId == Slime).ownerUser);
    }

    [Fact]
    public void Each_player_in_a_camp_is_told_that_its_patrol_is_his_until_he_leaves()
    {
        Fighter[] heroes = [Enter(new()), Enter(new())];
        foreach (var hero in heroes)
            hero.Client.Send(new CS_CharacterRegion { regionType = E_REGION_TYPE.AREA, regionAction = E_REGION_ACTION.ENTER, regionIndex = 10010001 });
        heroes[1].Client.CatchUp();
        Pass(1);
        var patrol = server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Bot>().First().Id);
        // Each is told his own number, so two clients hear of different owners for the same bot.
        Assert.All(heroes, hero => Assert.Equal(hero.Actor.Character.Number, Changes(hero)[^1].ownerUser));

        heroes[0].MoveTo(new(0, 0, -90));
        Pass(1);
        // The earlier messages were taken above, so these have come since the walk: 0 tells the
        // one who left that the patrol is no longer his, and the other hears nothing.
        Assert.Equal(0, Assert.Single(Changes(heroes[0])).ownerUser);
        Assert.Empty(Changes(heroes[1]));

        List<SC_ActorOwnerChange> Changes(Fighter hero) => [.. hero.Client.TakeAll<SC_ActorOwnerChange>().Where(change => change.actorId == patrol)];
    }

    [Fact]
    public void A_second_player_sees_gear_skills_and_the_attacks_of_monsters()
    {
        Fighter hero = Enter(new() { Position = NearSlime }), watcher = Enter(new());
        var seen = ((PlayerActorInfo)watcher.Client.Wait<SC_ActorSpawn>(spawn => spawn.actorInfo.actorId == hero.Id).actorInfo.infoDetail!).character;
        Assert.Equal((110110u, 146011), (seen.equipItems[0].dwItemIndex, seen.skillPreset.charSlotSkillArr![0].index));

        Pass(1);
        // The slime is the hero's to lead, so the server accepts a bite that his client reports in
        // its name and passes it on to the watcher.
        Assert.Equal(E_RESULT.SUCCESSED, hero.Use(SlimeBite, by: Slime));
        var bite = watcher.Client.Wait<SC_ActorClientStateByAttack>();
        Assert.Equal((Slime, hero.Id, (int)AIStateTypes.Attack), (bite.attackerActorId, bite.victimActorId, bite.clientState));
    }

    [Fact]
    public void Gear_that_is_owned_and_fits_changes_the_stats()
    {
        var hero = Enter(new() { Gear = [Wings] });
        var worn = hero.Client.Wait<SC_ActorSpawn>().actorInfo;
        var serials = ((PlayerActorInfo)worn.infoDetail!).character.equipPreset.snArr;
        Assert.NotEqual(0, serials[(int)E_CHARACTER_EQUIP_SLOT.WING]);

        // 999 is no serial of his. The second try puts the piece from slot 1 in the place of the
        // weapon, where it does not fit. Going without a weapon is allowed: it lowers his attack,
        // and he can still strike.
        Assert.NotEqual(E_RESULT.SUCCESSED, Wear(999).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, Wear(serials[1]).eResult);
        Assert.True(Wear(0).statusData.totalAttackPoint < worn.status.totalAttackPoint);
        Assert.Equal(E_RESULT.SUCCESSED, hero.Use(Slash));

        // Slot 0 gets the given weapon, slot 1 is emptied, and the other slots keep what he wore
        // on entry.
        SC_CharacterEquipSet Wear(int weapon) => hero.Client.Ask<SC_CharacterEquipSet>(
            new CS_CharacterEquipSet { charNo = hero.Actor.Character.Number, equipPreset = new() { snArr = [weapon, 0, .. serials[2..]] } });
    }

    [Fact]
    public void States_change_stats_hurt_over_time_and_end()
    {
        var hero = Enter(new() { Level = 6, Position = NearBoss });
        hero.Use(WarCry);
        // The report names both, but the state of WarCry goes to the hero alone.
        hero.ApplyStates(WarCry, hero.Id, Boss);
        Assert.Equal(hero.Id, Assert.Single(hero.Client.TakeAll<SC_ActorStateAdd>()).actorId);
        Assert.Equal(0.25f, AttackBonus());

        hero.Use(MagmaCleave);
        // Both are named again, and this time it is the boss that is affected.
        hero.ApplyStates(MagmaCleave, hero.Id, Boss);
        Pass(3);

        // One use brings its states once.
        hero.ApplyStates(MagmaCleave, Boss);
        Pass(10);
        // Four burns are what one use brings. Had the repeated report counted, the burning would
        // have started again and brought more.
        Assert.Equal([Boss, Boss, Boss, Boss], hero.Client.TakeAll<SC_ActorDamage>().Select(burn => burn.actorId));
        // The burning began later than the buff but ends before it.
        Assert.Equal([Boss, hero.Id], hero.Client.TakeAll<SC_ActorStateDel>().Select(ended => ended.actorId));
        Assert.Equal(0, AttackBonus());

        // A type stands in the array at its number less one. Each call takes the next status
        // message: the first shows the buff, the second its end.
        float AttackBonus() => hero.Client.Wait<SC_ActorStatus>().statusData.statArr[(int)StatusData.StatusTypes.AttackRatio - 1];
    }

    [Fact]
    public void The_blinded_miss_but_not_with_a_blow_that_their_client_has_landed_before_it_heard()
    {
        var hero = Enter(new() { Position = NearBoss });
        // Begun before the blindness, so the client may have settled this blow already.
        hero.Use(Slash);
        server.Run(world => world.Get<States>().Apply(hero.Actor, world.Tables.Find<StateData>(Blindness)!, hero.Actor));
        // A generator started from the server's seed and drawn on four times plays the client that
        // has rolled its blow already. The seed in the report shows this to the server, and the
        // blow counts despite the blindness.
        var shown = new SyncRandom(hero.Actor.DamageRandom.GetSeed());
        for (var draw = 0; draw < 4; draw++)
            shown.Random();
        hero.Hit(Slash, Boss, seed: shown.GetSeed());
        Assert.NotEqual(0u, hero.Client.Wait<SC_ActorAttack>().damage);

        server.Advance(TimeSpan.FromSeconds(1));
        // This blow begins while he is blind and brings no such seed, so it misses and no attack
        // is reported.
        hero.Strike(Slash, Boss);
        Assert.Empty(hero.Client.TakeAll<SC_ActorAttack>());
    }

    [Fact]
    public void A_boss_changes_its_form_at_half_health_and_back_when_left_alone()
    {
        var hero = Enter(new() { Level = 30, Position = NearBoss });
        Assert.Equal(1, ((MobActorInfo)hero.RecordOf(Boss).infoDetail!).phaseNo);
        // All is true for an empty list, so the first round strikes without a hit to look at. The
        // loop ends with a hit that leaves half or less: of 1000 health, 500 ends it and 501 does
        // not.
        while (hero.Client.TakeAll<SC_ActorAttack>().All(hit => hit.remainHp > hero.RecordOf(Boss).maxHp / 2))
            hero.Strike(Slash, Boss);

        // The jump leaves the boss without its enemy, so the change to form 2 during the fight is
        // followed by one back to form 1.
        hero.Client.Ask<SC_ReturnCampJump>(new CS_ReturnCampJump { mapIndex = 1001 });
        Pass(1);
        Assert.Equal([2, 1], hero.Client.TakeAll<SC_ActorMobPhaseChange>().Select(change => change.phaseNo));
    }

    [Fact]
    public void Revival_on_the_spot_gets_dearer_and_the_camp_is_free()
    {
        Fighter hero = Enter(new() { Position = NearSlime, Cash = 45 }), friend = Enter(new() { Position = NearSlime });
        // He is still alive, so there is nothing to revive from.
        Assert.Equal(E_RESULT.FAILED_INVALID_USER_HOST_STATE, Revive(ResurrectCostType.CASH, ResurrectPos.CURR_POS).result);
        friend.Strike(Slash, Slime);
        hero.Strike(Slash, Slime);
        // With one point of health left, a single bite is enough to kill the friend.
        server.Run(_ => friend.Actor.Health = 1);
        friend.Hit(SlimeBite, friend.Id, by: Slime);
        Assert.Equal(friend.Id, hero.Client.Wait<SC_ActorDead>().actorId);
        Pass(1);

        // The price is 10 at first and 20 the next time: 45 - 10 = 35 and 35 - 20 = 15. After the
        // visit to the camp it is 10 again: 15 - 10 = 5.
        foreach (var cashLeft in (int[])[35, 15, 5])
        {
            // A visit to the camp makes it cheap again.
            if (cashLeft == 5)
            {
                hero.MoveTo(new(0, 0, -30));
                hero.Client.Send(new CS_CharacterRegion { regionType = E_REGION_TYPE.AREA, regionAction = E_REGION_ACTION.ENTER, regionIndex = 10010001 });
                server.Advance(TimeSpan.FromSeconds(5));
                hero.MoveTo(NearSlime.ToPos3D());
            }
            Die();
            Pass(5);
            if (cashLeft == 35)
            {
                friend.Client.Send(new CS_CharacterResurrect { pos = ResurrectPos.CAMP });
                // Reading this also takes the friend's revival out of the queue, so that the next
                // one read below is the hero's own.
                Assert.Equal(friend.Actor.Character.Number, hero.Client.Wait<SC_CharacterResurrectHost>().charNo);
                friend.MoveTo(FarFromBoss.ToPos3D());
                Pass(1);
            }
            Assert.Equal(cashLeft, Revive(ResurrectCostType.CASH, ResurrectPos.CURR_POS).remainCharCash);

            // He goes on where he was, wherever his friend has stood up.
            if (cashLeft > 5)
                Assert.True(IsSlimeWounded());
            Assert.Equal(NearSlime.ToPos3D(), hero.Client.Wait<SC_CharacterResurrectHost>().currentPos);
        }

        Die();
        // He has 5 left, and the cheapest revival on the spot costs 10. Asking for the spot
        // without a payment is refused as wrong input, while the camp takes nothing and leaves him
        // his 5.
        Assert.Equal(E_RESULT.FAILED_NOT_ENOUGH_CASH, Revive(ResurrectCostType.CASH, ResurrectPos.CURR_POS).result);
        Assert.Equal(E_RESULT.FAILED_WRONG_INPUT1, Revive(ResurrectCostType.NONE, ResurrectPos.CURR_POS).result);
        Assert.Equal(5, Revive(ResurrectCostType.NONE, ResurrectPos.CAMP).remainCharCash);
        Assert.Equal(new Pos3D(0, 0, -30), hero.Client.Wait<SC_CharacterResurrectHost>().currentPos);
        Pass(5);
        // With the hero at the camp the slime is left alone and has healed.
        Assert.False(IsSlimeWounded());

        // Also false when the host has no slime at all.
        bool IsSlimeWounded() => server.Run(_ => hero.Actor.Host.Find(Slime) is { } slime && slime.Health < slime.MaxHealth);

        SC_CharacterResurrect Revive(ResurrectCostType cost, ResurrectPos place) =>
            hero.Client.Ask<SC_CharacterResurrect>(new CS_CharacterResurrect { costType = cost, pos = place });

        void Die()
        {
            // Far more bites than he can survive. Those that follow his death must not report
            // another one.
            for (var bites = 0; bites < 100; bites++)
                hero.Hit(SlimeBite, hero.Id, by: Slime);
            Assert.Single(hero.Client.TakeAll<SC_ActorDead>());

            // Only a revival makes him stand up.
            Assert.Equal(E_RESULT.FAILED, hero.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
            Assert.True(hero.Actor.IsDead);
        }
    }

    private Fighter Enter(GivenCharacter character)
    {
        var client = Play(character);
        // The newcomer is last in the list. His Fighter is made right after Play, so that it can
        // take the records that were sent on entry.
        return new Fighter(server, client, server.Run(world => world.Players[^1].Actor!));
    }

    /// <summary>In steps, so that the monsters think meanwhile.</summary>
    private void Pass(int seconds) => Pass(seconds, step: 0.25);

    /// <summary>
    /// Fails at each death and not just at the first, because the handler throws whenever a Died is
    /// raised.
    /// </summary>
    private sealed class FullDisk : Feature
    {
        protected override void Register() => When<Died>(_ => throw new IOException(nameof(FullDisk)), order: 2);
    }

    /// <summary>Reports what a real client would. Every call returns when the server has handled it.</summary>
    private sealed class Fighter(LocalServer server, ThinClient client, PlayerActor actor)
    {
        /// <summary>
        /// Taking the lists out of the queue keeps them apart from those that the server sends
        /// later.
        /// </summary>
        private readonly ActorInfo[] records = [.. client.TakeAll<SC_ActorListStatic>().SelectMany(list => list.staticActorInfo)];
        /// <summary>
        /// Grows by 7919 with each hit that is given no seed of its own, so that consecutive hits
        /// differ: 7919, then 15838.
        /// </summary>
        private int lastSeed;

        public ThinClient Client => client;
        public PlayerActor Actor => actor;
        public uint Id => actor.Id;

        /// <summary>As it was when the player came.</summary>
        public ActorInfo RecordOf(uint monster) => records.Single(record => record.actorId == monster);

        public void MoveTo(Pos3D position) => Report(new CS_CharacterMove { stPos = position, stPosTarget = position });

        /// <summary>
        /// Without by he acts for himself. With it the request speaks for another actor, such as a
        /// slime that he leads or a player that he is not.
        /// </summary>
        public E_RESULT Use(uint level, uint? by = null) =>
            client.Ask<SC_ActorUseSkillResult>(new CS_ActorUseSkill { userActorId = by ?? Id, skillLevelIndex = level }).result;

        /// <summary>An attack of its own begins, and takes its time.</summary>
        public void Strike(uint level, uint victim)
        {
            // The answer is dropped on purpose: the hit is sent even after a refused use, and it
            // is up to the server to turn it away.
            Use(level);
            Hit(level, victim);
            // Keeps blows at a pace that the server accepts; ten of them take 5 seconds.
            server.Advance(TimeSpan.FromSeconds(0.5));
        }

        /// <param name="seed">What the client's generator has come to.</param>
        public void Hit(uint level, uint victim, uint? by = null, int? seed = null)
        {
            // Of the functions of a skill, the first that deals damage is the blow.
            var (trigger, function) = Find(level, found => found.DamageRatio > 0);
            Report(new CS_ActorAttackSkill
            {
                attackerActorId = by ?? Id,
                victimCount = 1,
                victimActorIdArr = [victim],
                skillLevelIndex = level,
                skillTriggerIndex = trigger,
                skillFunctionIndex = function,
                attackSyncRandSeed = seed ?? (lastSeed += 7919),
            });
        }

        public void ApplyStates(uint level, params uint[] targets)
        {
            // Matched by the beginning of the type's name, so that each type that starts with
            // SendState will do.
            var (trigger, function) = Find(level, found => $"{found.Type}".StartsWith("SendState", StringComparison.Ordinal));
            Report(new CS_ActorStateSkill
            {
                attackerActorId = Id,
                victimCount = (byte)targets.Length,
                victimActorIdArr = targets,
                skillLevelIndex = level,
                skillTriggerIndex = trigger,
                skillFunctionIndex = function,
            });
        }

        /// <summary>
        /// Tries triggers 0 to 9, each with functions 0 to 9, and takes the first match. The
        /// division turns level 14601301 into skill 146013. First throws when nothing matches, so a
        /// test that names a skill without such a function stops here and sends no report.
        /// </summary>
        private static (ushort Trigger, ushort Function) Find(uint level, Func<SkillFunction, bool> which) => (
            from trigger in Enumerable.Range(0, 10)
            from function in Enumerable.Range(0, 10)
            where Functions.GetFunction((int)level / 100, trigger, function) is { } found && which(found)
            select ((ushort)trigger, (ushort)function)).First();

        private void Report(Packet report)
        {
            client.Send(report);
            client.CatchUp();
        }
    }
}
