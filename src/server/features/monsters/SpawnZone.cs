using BNLib;

namespace Server;

/// <summary>On a host whose monsters stay dead.</summary>
/// <param name="Wave">From 0.</param>
internal sealed record WaveCleared(SpawnZone Zone, int Wave);

/// <summary>The monsters of one zone: when they come back, and which players have them in view.</summary>
internal sealed class SpawnZone(MapHost host, ZoneData row)
{
    /// <summary>
    /// A client forgets the monsters beyond its view and needs their records again when it is back. Here the view ends a little
    /// earlier, so that no such trip goes unnoticed.
    /// </summary>
    private const float ViewBegins = ViewAgent.Near - 6, ViewEnds = ViewAgent.Near - 4;

    /// <summary>The client needs this long to show a death.</summary>
    private const int LeastSecondsDead = 5;

    private int wave;

    public MapHost Host => host;
    public ZoneData Row => row;
    public Pos3D Centre => row.Position.ToPos3D();

    /// <summary>In their order.</summary>
    public List<(Monster[] Monsters, ZoneWaveData Row)> Waves { get; } = [];

    /// <summary>The times of day at which its monsters come; none when they come back after a delay.</summary>
    public TimeOnly[] Hours { get; init; } = [];

    /// <summary>Those of the present wave, alive or not.</summary>
    public Monster[] Monsters => Waves[wave].Monsters;

    public List<PlayerActor> Viewers { get; } = [];

    /// <summary>Its last wave has fallen for good.</summary>
    public bool IsCleared { get; private set; }

    /// <summary>It holds the boss or a turret of a field, which <see cref="FieldBosses"/> or a <see cref="Conflict"/> brings and takes away.</summary>
    public bool IsScheduled => host.Rules is FieldRules && Monsters is [{ Row.Type: E_MOB_TYPE.FIELD_BOSS } or { IsTurret: true }];

    public void Open()
    {
        if (IsScheduled)
            return;

        var delay = Hours.Length > 0 ? UntilRespawn() : TimeSpan.FromSeconds(host.Rules.DelaysFirstWaves ? Waves[0].Row.Delay : 0);
        if (delay == TimeSpan.Zero)
            StartWave(0);
        else
            host.After(delay, () => StartWave(0));
    }

    /// <summary>Brings its boss.</summary>
    public void Call()
    {
        StartWave(0);

        // The warp makes those who stand in its zone already enter it again.
        foreach (var boss in Monsters)
            SendToViewers(new SC_ActorWarp { actorId = boss.Id, warpedPos = boss.Position });
    }

    public void StartWave(int number)
    {
        wave = number;
        foreach (var monster in Monsters)
            Spawn(monster);
    }

    /// <summary>In a zone of one wave each monster comes back by itself. Of several, each follows when the last is cleared, round and round.</summary>
    public void ReplaceDead(Monster dead)
    {
        if (IsScheduled)
            return;

        if (!host.Rules.Respawns)
        {
            MoveOn();
            return;
        }

        var next = (wave + 1) % Waves.Count;
        var delay = next == 0 ? UntilRespawn() : TimeSpan.FromSeconds(Waves[next].Row.Delay);
        if (Waves.Count == 1)
        {
            host.After(delay, () => Spawn(dead));
        }
        else if (Monsters.All(monster => monster.IsDead))
        {
            host.After(delay, () => StartWave(next));
            host.Broadcast(DescribeCleared(delay));
        }
    }

    public SC_WaveCleared DescribeCleared(TimeSpan untilNext) =>
        new() { clearedWave = wave, waveIndex = (uint)host.IndexOf(Waves[wave].Row.ID), countdown = (int)untilNext.TotalMilliseconds };

    /// <summary>Takes the monster away unbeaten. It comes back with the next spawn.</summary>
    public void Withdraw(Monster monster)
    {
        (monster.Health, monster.Target) = (0, null);
        monster.Threat.Clear();
        States.RemoveAll(monster);
        host.Broadcast(new SC_ActorRemove { actorId = monster.Id });
    }

    /// <summary>Sends the living monsters to who has come near, and gives each an owner who has it in view.</summary>
    public void UpdateViewers()
    {
        Viewers.RemoveAll(viewer => viewer.Player.Actor != viewer || DistanceOf(viewer) > ViewEnds);
        var newcomers = host.Players.Where(player => DistanceOf(player) < ViewBegins && !Viewers.Contains(player)).ToList();
        Viewers.AddRange(newcomers);
        foreach (var monster in Monsters)
        {
            // Without an owner nobody had it in view: its record tells the newcomers.
            monster.Owner ??= NearestViewer(monster);
            if (monster.Owner is { } owner && !Viewers.Contains(owner))
                HandOver(monster, NearestViewer(monster));
        }

        foreach (var newcomer in newcomers)
            newcomer.Show(Monsters.Where(monster => !monster.IsDead));
    }

    /// <summary>From now on the monster thinks in that player's client.</summary>
    public void HandOver(Monster monster, PlayerActor? owner)
    {
        if (monster.Owner == owner || monster.IsTurret)
            return;

        monster.Owner = owner;
        var now = host.World.Clock.Now;
        host.Broadcast(new SC_ActorOwnerChange
        {
            actorId = monster.Id,
            ownerUser = owner?.Character.Number ?? 0,
            coolInfos =
            [
                .. from cooldown in monster.Cooldowns
                   where cooldown.Value > now
                   select new SkillCoolTimeInfo
                   {
                       index = cooldown.Key.SkillIndex,
                       levelIndex = cooldown.Key.Index,
                       cooldownRemained = (long)(cooldown.Value - now).TotalMilliseconds,
                   },
            ],
        });
    }

    public void SendToViewers(Packet message)
    {
        var frame = Frame.Of(message);
        Viewers.ForEach(viewer => viewer.Send(frame));
    }

    /// <summary>Each wave comes once, and none after the end of the run.</summary>
    private void MoveOn()
    {
        if (!Monsters.All(monster => monster.IsDead))
            return;
        var next = wave + 1;
        IsCleared = next == Waves.Count;
        var delay = TimeSpan.FromSeconds(IsCleared ? 0 : Waves[next].Row.Delay);
        host.Broadcast(DescribeCleared(delay));
        host.World.Raise(new WaveCleared(this, wave));
        host.After(delay, () =>
        {
            if (!IsCleared && host.Rules is not TimedRun { State: RunState.Over })
                StartWave(next);
        });
    }

    private TimeSpan UntilRespawn() => Hours.Length == 0
        ? TimeSpan.FromSeconds(Math.Max(row.RespawnDelay, LeastSecondsDead))
        : Hours.Min(hour => hour - TimeOnly.FromDateTime(host.World.Clock.Now));

    private float DistanceOf(PlayerActor player) => player.ReportedPosition.DistanceTo(Centre) - row.ZoneRadius;

    private PlayerActor? NearestViewer(Monster monster) => monster.IsTurret ? null : Viewers.MinBy(viewer => viewer.Position.DistanceTo(monster.Position));

    private void Spawn(Monster monster)
    {
        monster.Position = monster.Destination = monster.Home;
        (monster.Health, monster.Phase, monster.IsReturning) = (monster.MaxHealth, monster.Phases.FirstOrDefault(), false);
        monster.Owner = NearestViewer(monster);
        monster.Cooldowns.Clear();
        var spawn = new SC_ActorSpawn { actorInfo = monster.Describe() };
        if (monster.IsUnique)
            host.Broadcast(spawn);
        else
            SendToViewers(spawn);
    }
}
