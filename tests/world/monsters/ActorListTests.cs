namespace Tests;

/// <summary>The handlers are called by hand, between two frames, so the server has no say.</summary>
public class ActorListTests
{
    private const int FirstSlime = 101;

    [Fact]
    public void The_scene_follows_the_actor_messages() => Walk.Run(ActorLists);

    private static void ActorLists()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var slimes = Enumerable.Range(FirstSlime, 4).Select(Record).ToArray();
        PacketFlow_Actor.SC_ActorListStatic(new() { infoCount = 4, staticActorInfo = slimes });

        A_snapshot_drops_whoever_is_on_none_of_its_pages(walk, slimes);
        A_record_from_another_map_creates_nothing();
        Relayed_nonsense_is_ignored(ActorOf(slimes[0]));
        A_living_update_waits_for_the_death_to_play_out((MonsterObject)ActorOf(slimes[0]));
    }

    private static void A_snapshot_drops_whoever_is_on_none_of_its_pages(Walk walk, ActorInfo[] slimes)
    {
        // The second first page discards the snapshot that never ended.
        Page(0, isLast: false, slimes[3]);
        Page(0, isLast: false, slimes[0]);
        Page(1, isLast: false, slimes[1]);
        Assert.All(slimes, slime => Assert.True(ActorOf(slime).Owner.Active));

        Page(2, isLast: true, slimes[2]);
        Assert.Equal([true, true, true, false], slimes.Select(slime => ActorOf(slime).Owner.Active));
        Assert.True(ActorOf(slimes[3]).CompareAIState(AIStateTypes.Die));
        Assert.True(walk.Player.Owner.Active && !walk.Player.IsDie());

        Page(0, isLast: true, slimes);
        Assert.True(ActorOf(slimes[3]).Owner.Active && ActorOf(slimes[3]).CompareAIState(AIStateTypes.Idle));
        Assert.Equal(slimes[3].currHp, ActorOf(slimes[3]).LivingData.Health.Value);
    }

    private static void A_record_from_another_map_creates_nothing()
    {
        var stray = Record(FirstSlime + 4);
        ((MobActorInfo)stray.infoDetail!).fieldObjIndex += SceneManager.SERVER_SCENEID_BASE_NUMBER;
        var before = MonsterManager.instance.MonstersByFieldObjectID.Count;

        Assert.False(PacketFlow_Actor.RefreshLivingObject(stray, out _));
        Assert.Equal(before, MonsterManager.instance.MonstersByFieldObjectID.Count);
    }

    private static void Relayed_nonsense_is_ignored(LivingObject slime)
    {
        var place = slime.Owner.Position;
        PacketFlow.Recv_SC_MobMove(new() { actorId = slime.ActorID, clientState = 72 });
        PacketFlow.Recv_SC_MobMove(new() { actorId = slime.ActorID, currentPos = new(float.NaN, 0, 0) });
        PacketFlow_Actor.SC_ActorClientStateByAttack(new() { attackerActorId = slime.ActorID, clientState = -1 });

        Assert.True(slime.CompareAIState(AIStateTypes.Idle));
        Assert.Equal(place, slime.Owner.Position);
    }

    private static void A_living_update_waits_for_the_death_to_play_out(MonsterObject slime)
    {
        PacketFlow_Actor.SC_ActorDead(new() { actorId = slime.ActorID });
        PacketFlow.Recv_HN_MobInfo(new() { stMobInfo = new() { dwObjIndex = slime.m_fieldMobIDInServer, maxHp = 90, nStatusHp = 90 }, isRespwan = 1 });
        Assert.Equal(0, slime.LivingData.Health.Value);
    }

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

    private static LivingObject ActorOf(ActorInfo record) => ActorManager.instance.Get(record.actorId)!;

    private static void Page(short number, bool isLast, params ActorInfo[] actors) =>
        PacketFlow_Actor.SC_ActorList(new() { infoCount = (short)actors.Length, actorInfo = actors, pageSeq = number, isLast = isLast });
}
