namespace Server;

/// <summary>A herb or a vein of ore. It is dead from being gathered until it has grown back.</summary>
internal sealed class Harvest : Actor
{
    public Harvest(MapHost host, MapObjectData place, HarvestData row) : base(host, (uint)place.ID)
    {
        (Row, Position) = (row, place.Position.ToPos3D());
        BaseStatus = host.World.Get<Stats>().Of(new MonsterRawDataRecord { HP = 1 });
        Health = MaxHealth;
    }

    public HarvestData Row { get; }
    public override E_REALM Realm => E_REALM.NONE;
    public override PlayerActor? Controller => null;
    public override bool IsAttackable => false;

    /// <summary>Who kneels at it, and since when.</summary>
    public Dictionary<PlayerActor, DateTime> Gatherers { get; } = [];

    public override Combatant AsCombatant() => AsCombatant(LivingObjectTypes.Harvest);

    public override ActorInfo Describe() => Describe(ActorInfo.Type.HARVEST, new HarvestActorInfo { fieldObjIndex = Host.IndexOf((int)Id), harvestIndex = Row.Index });
}

/// <summary>Gathering: the client reports its beginning as the use of a skill, and its end as that skill's hit.</summary>
internal sealed class Harvests : Feature
{
    private const float Reach = 6;
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(0.5);

    protected override void Register()
    {
        OnInHost<CS_ActorUseTargetSkill>(Begin);
        When<HostOpened>(opened => Plant(opened.Host));
        When<HostEntered>(entered => entered.Actor.Show(entered.Actor.Host.Actors.OfType<Harvest>().Where(harvest => !harvest.IsDead)));
    }

    /// <summary>The first to have knelt long enough gets it.</summary>
    public void Finish(PlayerActor player, Harvest harvest)
    {
        var row = harvest.Row;
        if (!harvest.Gatherers.Remove(player, out var since) || !CanGather(player, harvest) || Clock.Now + Tolerance < since.AddSeconds(row.GatherTime))
            return;

        harvest.Health = 0;
        // What nobody got still grows there.
        World.OnRollback(() => harvest.Health = harvest.MaxHealth);
        harvest.Gatherers.Clear();
        harvest.Host.Broadcast(new SC_ActorDead { actorId = harvest.Id, killerActorId = player.Id });
        harvest.Host.After(TimeSpan.FromSeconds(row.RespawnTime), harvest.Respawn);
        World.Get<KillRewards>().Give(player, E_REWARD_WHY.FIELD_MOB, Reward.Of(row.RewardType, row.RewardAmount, row.RewardRefIndex));
        World.Raise(new Deed(player.Character, DeedKind.Gathered, row.Index));
    }

    private static bool CanGather(PlayerActor player, Harvest harvest) => !player.IsDead && !harvest.IsDead && player.Position.DistanceTo(harvest.Position) <= Reach;

    private void Plant(MapHost host)
    {
        foreach (var (place, row) in Tables.Placed<HarvestData>(host.Map, MapObjectData.DataType.Harvest))
            host.Add(new Harvest(host, place, row));
    }

    private void Begin(PlayerActor player, CS_ActorUseTargetSkill use)
    {
        if (use.targetActorIdArr is [var id] && player.Host.Find(id) is Harvest harvest && CanGather(player, harvest))
            harvest.Gatherers[player] = Clock.Now;
    }
}
