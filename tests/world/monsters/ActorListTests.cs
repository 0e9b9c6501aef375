/*
 * Feeds hand-made actor messages straight into the client's packet handlers and checks what they
 * do to the monsters and the hero of one field scene. A single test opens the field and runs its
 * steps in a fixed order over that shared scene, so later steps build on what earlier ones left
 * behind. Record makes a message entry from a map object's row, and ActorOf finds the live object
 * by the id in it. The id depends on the row alone, so a step can build a fresh record at any time
 * and still reach the same actor.
 */
namespace Tests;

/// <summary>The handlers are called by hand, with actor ids that the server does not use.</summary>
public class ActorListTests
{
    private const int FirstSlime = 101, Boss = 801, SecondPhaseSkill = 148114, Stun = 149001, Burn = 149003, Fury = 149015;

    [Fact]
    public void The_scene_follows_the_actor_messages() => Walk.Run(ActorLists);

    /// <summary>
    /// The order matters. The three boss steps share one boss, spawned by the first and left in
    /// phase 2 for the other two, and the last step leaves the hero dead and locked.
    /// </summary>
    private static void ActorLists()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var slimes = Enumerable.Range(FirstSlime, 4).Select(Record).ToArray();
        PacketFlow_Actor.SC_ActorListStatic(new() { infoCount = 4, staticActorInfo = slimes });

        A_snapshot_drops_whoever_is_on_none_of_its_pages(walk, slimes);
        A_record_from_another_map_creates_nothing();
        Relayed_nonsense_is_ignored(ActorOf(slimes[0]));
        A_living_update_waits_for_the_death_to_play_out(walk, (MonsterObject)ActorOf(slimes[0]));
        A_monster_from_the_pool_has_forgotten_its_orders((MonsterObject)ActorOf(slimes[1]), walk.Player);
        A_boss_takes_its_states_into_the_next_phase();
        Companions_see_the_fury_of_a_boss_that_another_client_runs();
        A_boss_that_was_out_of_sight_has_the_skills_of_its_phase();
        A_level_neither_heals_the_dead_nor_frees_the_bound(walk.Player);
    }

    private static void A_snapshot_drops_whoever_is_on_none_of_its_pages(Walk walk, ActorInfo[] slimes)
    {
        // The second first page discards the snapshot that never ended.
        Page(0, isLast: false, slimes[3]);
        // Slime 3 was on the dropped page, so it must not count as listed. The snapshot that ends
        // below holds slimes 0, 1 and 2 on pages 0, 1 and 2.
        Page(0, isLast: false, slimes[0]);
        Page(1, isLast: false, slimes[1]);
        // No one may go before the last page is in, since a slime not listed so far could still
        // follow.
        Assert.All(slimes, slime => Assert.True(ActorOf(slime).Owner.Active));

        Page(2, isLast: true, slimes[2]);
        Assert.Equal([true, true, true, false], slimes.Select(slime => ActorOf(slime).Owner.Active));
        Assert.True(ActorOf(slimes[3]).CompareAIState(AIStateTypes.Die));
        // The hero is on none of the pages either, yet a snapshot must not take him away.
        Assert.True(walk.Player.Owner.Active && !walk.Player.IsDie());

        // One page can be first and last at once. It brings slime 3 back to life with the record's
        // health of 60.
        Page(0, isLast: true, slimes);
        Assert.True(ActorOf(slimes[3]).Owner.Active && ActorOf(slimes[3]).CompareAIState(AIStateTypes.Idle));
        Assert.Equal(slimes[3].currHp, ActorOf(slimes[3]).LivingData.Health.Value);

        List<LivingObject> withPlates = [];
        UI_Gauge_PlayMonster.GetMonsterListInBattle(ViewAgent.Near, withPlates);
        Assert.Contains(ActorOf(slimes[3]), withPlates);
    }

    private static void A_record_from_another_map_creates_nothing()
    {
        // Row 105 is real and lies just past the four slimes in play, so the shifted field index
        // is what makes the record foreign.
        var stray = Record(FirstSlime + 4);
        ((MobActorInfo)stray.infoDetail!).fieldObjIndex += SceneManager.SERVER_SCENEID_BASE_NUMBER;
        var before = MonsterManager.instance.MonstersByFieldObjectID.Count;

        Assert.False(PacketFlow_Actor.RefreshLivingObject(stray, out _));
        Assert.Equal(before, MonsterManager.instance.MonstersByFieldObjectID.Count);
    }

    /// <summary>
    /// Three messages carry a bad value: state 72, a position that is not a number, and state -1.
    /// The slime has to come out of them with its old state and place.
    /// </summary>
    private static void Relayed_nonsense_is_ignored(LivingObject slime)
    {
        var place = slime.Owner.Position;
        PacketFlow.Recv_SC_MobMove(new() { actorId = slime.ActorID, clientState = 72 });
        PacketFlow.Recv_SC_MobMove(new() { actorId = slime.ActorID, currentPos = new(float.NaN, 0, 0) });
        PacketFlow_Actor.SC_ActorClientStateByAttack(new() { attackerActorId = slime.ActorID, clientState = -1 });

        Assert.True(slime.CompareAIState(AIStateTypes.Idle));
        Assert.Equal(place, slime.Owner.Position);
    }

    private static void A_living_update_waits_for_the_death_to_play_out(Walk walk, MonsterObject slime)
    {
        PacketFlow_Actor.SC_ActorDead(new() { actorId = slime.ActorID });
        // The new health of 90 differs from the record's 60, so reading 90 later proves that this
        // update was kept and applied, while the 0 right after it proves that it waited.
        PacketFlow.Recv_HN_MobInfo(new() { stMobInfo = new() { dwObjIndex = slime.m_fieldMobIDInServer, maxHp = 90, nStatusHp = 90 }, isRespwan = 1 });
        Assert.Equal(0, slime.LivingData.Health.Value);
        walk.Await(() => slime.LivingData.Health.Value == 90 && slime.Owner.Active, seconds: 5);
    }

    private static void A_monster_from_the_pool_has_forgotten_its_orders(MonsterObject slime, LivingObject player)
    {
        var row = slime.MapObjectInfoData!;
        PacketFlow_Actor.SC_ActorChangeAttackTarget(new() { actorId = slime.ActorID, targetActorId = player.ActorID });
        // The attack target and the lock are set before the removal, so that the returning monster
        // has something to forget.
        slime.LivingData.MoveLock.Lock(MoveLockType.Stun);
        MapObjectManager.instance.RemoveMapObject(row);

        Assert.True(PacketFlow_Actor.RefreshLivingObject(Record(row.ID), out var again));
        // Getting the same instance back gives the next two checks their meaning: a new object
        // would have no target and no lock anyway.
        Assert.Same(slime, again);
        Assert.Equal(0u, ((MonsterController)slime.Controllers.BController).MoveToTargetActorID);
        Assert.False(slime.LivingData.MoveLock.IsLock);
    }

    private static void A_boss_takes_its_states_into_the_next_phase()
    {
        var record = Record(Boss);
        record.StateList = [new() { spellUid = 1, spellIndex = Stun, expireMsec = 2000, stackCount = 1 }];
        PacketFlow_Actor.SC_ActorSpawned(new() { actorInfo = record });
        var boss = (MonsterObject)ActorOf(record);
        Assert.True(boss.LivingData.MoveLock.IsLock);
        var shown = 0;
        // Listening starts after the spawn, so the stun is not counted. The final count of 1 shows
        // that the listener outlives the phase change and hears the burn once.
        boss.Controllers.StateController.OnAddState.Add((_, _) => shown++);

        Assert.True(boss.UpdatePhase(boss.MonsterData.ID, 2));
        // Asking for the phase it is already in changes nothing and returns false.
        Assert.False(boss.UpdatePhase(boss.MonsterData.ID, 2));
        Assert.True(boss.LivingData.MoveLock.IsLock);
        // The stun must still be found by its uid 1 after the change, or the boss would stay
        // bound.
        PacketFlow_Actor.SC_ActorStateDel(new() { actorId = boss.ActorID, stateUid = 1 });
        Assert.False(boss.LivingData.MoveLock.IsLock);

        // The screens that show its states hear of new ones, too.
        PacketFlow_Actor.SC_ActorStateAdd(new() { actorId = boss.ActorID, info = new() { spellUid = 3, spellIndex = Burn, expireMsec = 1000, stackCount = 1 } });
        Assert.Equal(1, shown);
    }

    private static void Companions_see_the_fury_of_a_boss_that_another_client_runs()
    {
        var boss = ActorOf(Record(Boss));
        // The added state alone has to put the boss into its fury, as no message here orders an AI
        // state.
        PacketFlow_Actor.SC_ActorStateAdd(new() { actorId = boss.ActorID, info = new() { spellUid = 2, spellIndex = Fury, expireMsec = 1000, stackCount = 1 } });
        Assert.True(boss.CompareAIState(AIStateTypes.SkillFury));
    }

    private static void A_boss_that_was_out_of_sight_has_the_skills_of_its_phase()
    {
        var boss = (MonsterObject)ActorOf(Record(Boss));
        MapObjectManager.instance.RemoveMapObject(boss.MapObjectInfoData!);
        // Record leaves the phase fields at zero, so phase 2 and its skill cannot come from the
        // message.
        Assert.True(PacketFlow_Actor.RefreshLivingObject(Record(Boss), out var again));
        Assert.Same(boss, again);
        Assert.True(boss.CurrentPhase == 2 && boss.Controllers.ActiveSkillController.HasSkill(SecondPhaseSkill));
    }

    /// <summary>
    /// The level arrives while the hero is dead and locked. It must raise the level and leave both
    /// of those as they are.
    /// </summary>
    private static void A_level_neither_heals_the_dead_nor_frees_the_bound(CharacterObject player)
    {
        PacketFlow_Actor.SC_ActorDead(new() { actorId = player.ActorID });
        player.LivingData.MoveLock.Lock(MoveLockType.QuestWait);
        PacketFlow.Recv_HN_CharacterLevelup(new()
        {
            charNo = player.CharacterData.CharacterNumber,
            lv = 2,
            statusData = new() { statArr = [.. player.LivingData.StatusValue!] },
        });

        Assert.Equal(2, player.CharacterData.LevelFromServer);
        Assert.True(player.IsDie() && player.LivingData.MoveLock.IsLock);
    }

    /// <summary>
    /// Builds the same entry for the same row, for example id 900101 for row 101. Health is 60 of
    /// 100, so a test can tell it from full or empty.
    /// </summary>
    private static ActorInfo Record(int mapObjectId)
    {
        var row = MapObjectManager.instance.MapObjectDataFile.Get(mapObjectId)!;
        return new()
        {
            actorId = (uint)(900_000 + mapObjectId),
            pos = new(row.Position.X, row.Position.Y, row.Position.Z),
            maxHp = 100,
            currHp = 60,
            status = new() { statArr = new float[(int)E_STATUS.END] },
            type = ActorInfo.Type.MOB,
            infoDetail = new MobActorInfo { fieldObjIndex = (int)MapObjectManager.FieldObjectIndexOf(row) },
        };
    }

    /// <summary>
    /// Get may find no one; the mark only quiets the compiler, and the caller then fails on null.
    /// </summary>
    private static LivingObject ActorOf(ActorInfo record) => ActorManager.instance.Get(record.actorId)!;

    private static void Page(short number, bool isLast, params ActorInfo[] actors) =>
        PacketFlow_Actor.SC_ActorList(new() { infoCount = (short)actors.Length, actorInfo = actors, pageSeq = number, isLast = isLast });
}
