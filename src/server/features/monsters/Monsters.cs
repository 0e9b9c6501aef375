namespace Server;

/// <summary>
/// Fills maps with the monsters of their tables. The server says whom a monster fights and where it strolls; the client of its
/// owner finds the way, picks its attacks and reports them.
/// </summary>
internal sealed partial class Monsters : Feature
{
    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.25);

    protected override void Register()
    {
        OnInHost<CS_MobState>(TakePosition);
        OnInHost<CS_MobMove>(Push);
        OnInHost<CS_ActorMovePathResp>(Stroll);
        When<HostEntered>(entered =>
        {
            foreach (var monster in entered.Actor.Host.Actors.OfType<Monster>())
                entered.Actor.TakeOver(monster.Threat);
            entered.Actor.Show(entered.Actor.Host.Actors.OfType<Monster>().Where(monster => monster is { IsUnique: true, IsDead: false }));
            UpdateViewers(entered.Actor.Host);
        });
        When<HostLeft>(left => UpdateViewers(left.Actor.Host));
        When<Attacked>(Retaliate);
        When<SkillUsed>(ShowAttack);

        // After the others, who may want to know who fought it.
        When<Died>(Bury, order: 1);
    }

    /// <summary>Starts the first wave of every active zone of the host's map.</summary>
    public void Populate(MapHost host)
    {
        var places = Tables.Rows<MapObjectData>(host.Map).Where(place => place.MapObjectType == MapObjectData.DataType.Monster).ToDictionary(place => place.ID);
        var waves = Tables.Rows<ZoneWaveData>(host.Map).OrderBy(wave => wave.OrderNum).ToLookup(wave => wave.ZoneID);

        foreach (var row in Tables.Rows<ZoneData>(host.Map).Where(zone => zone.Active && waves.Contains(zone.ID)))
            Open(host, row, waves[row.ID].Select(wave => (wave.RespawnObjs.Where(places.ContainsKey).Select(id => places[id]), wave)));
        foreach (var loner in places.Values.Where(place => place is { ZoneID: MapObjectData.NoZone, Active: true }))
            Open(host, new ZoneData { Position = loner.Position, ChaseRadius = 20, RespawnDelay = 30 }, [([loner], new())]);
    }

    private void Open(MapHost host, ZoneData row, IEnumerable<(IEnumerable<MapObjectData> Places, ZoneWaveData Row)> waves)
    {
        var rule = Tables.Find<ZoneRandomRespawnRuleData>(row.RuleIndex);
        var zone = new SpawnZone(host, row) { Hours = rule is { IsTimed: true } ? [.. rule.TimesOfDay] : [] };
        foreach (var (places, wave) in waves)
            zone.Waves.Add(([.. places.Select(place => host.Find((uint)place.ID) as Monster ?? host.Add(new Monster(zone, place, RowOf(place))))], wave));
        zone.Open();
        host.Every(Tick, () => Think(zone));
    }

    private MonsterRawDataRecord RowOf(MapObjectData place) =>
        Tables.Find<MonsterRawDataRecord>(place.ObjectID) ?? throw new InvalidDataException($"Map object {place.ID} is the unknown monster {place.ObjectID}.");

    private static void UpdateViewers(MapHost host)
    {
        foreach (var zone in host.Actors.OfType<Monster>().Select(monster => monster.Zone).Distinct())
            zone.UpdateViewers();
    }

    /// <summary>Every client that shows the monster reports; its owner's word counts.</summary>
    private static void TakePosition(PlayerActor sender, CS_MobState report)
    {
        if (sender.FindControlled(report.actorId) is Monster { IsDead: false } monster && report.stPos.IsValid)
            monster.MoveTo(report.stPos);
    }

    /// <summary>Whoever hits a monster reports where that has thrown it, and its owner how it turns.</summary>
    private static void Push(PlayerActor sender, CS_MobMove report)
    {
        if (sender.Host.Find(report.actorId) is not Monster { IsDead: false } monster || !monster.Zone.Viewers.Contains(sender) || (monster.Owner != sender && !sender.IsEnemyOf(monster))
            || !report.currentPos.IsValid || !report.currentDirection.IsValid || !report.targetPos.IsOneLeapFrom(monster.ReportedPosition))
        {
            return;
        }

        monster.MoveTo(report.targetPos);
        sender.Host.Broadcast(except: sender, message: new SC_MobMove
        {
            actorId = monster.Id,
            clientState = report.clientState,
            currentPos = report.currentPos,
            currentDirection = report.currentDirection,
            targetPos = report.targetPos,
            delay = report.delay,
            height = report.height,
        });
    }

    private static void Bury(Died died)
    {
        if (died.Victim is not Monster monster)
            return;
        monster.Target = null;
        monster.Threat.Clear();
        monster.Zone.ReplaceDead(monster);
    }
}
