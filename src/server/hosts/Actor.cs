using StatusTypes = StatusData.StatusTypes;

namespace Server;

/// <summary>Something that stands on a host and has health.</summary>
/// <param name="id">The same on every host of a map, because a client keeps its actors when it reconnects.</param>
internal abstract class Actor(MapHost host, uint id) : IStatusReader
{
    /// <summary>In metres a second. No run, dash, ride or flight keeps up more.</summary>
    private const float TopSpeed = 15;

    /// <summary>So much time without a step counts for the next ones: a line may deliver late, and a gate leads far. Less of it is there after a warp.</summary>
    private static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(6), PauseAfterWarp = TimeSpan.FromSeconds(2);

    /// <summary>The last place that it has surely reached, and since when its time there is not used up.</summary>
    private (Pos3D Place, DateTime Since) footing;

    private DateTime ArrivesAt => footing.Since.AddSeconds(footing.Place.DistanceTo(ReportedPosition) / TopSpeed);

    public MapHost Host => host;
    public uint Id => id;

    /// <summary>Where others see it, as its client says.</summary>
    public Pos3D ReportedPosition { get; private set; }

    /// <summary>Where it counts: the reported place once the way there could be done, and the last one until then. The server puts it somewhere by this.</summary>
    public Pos3D Position
    {
        get => ArrivesAt <= host.World.Clock.Now ? ReportedPosition : footing.Place;
        set => (ReportedPosition, footing) = (value, (value, host.World.Clock.Now - PauseAfterWarp));
    }
    public abstract E_REALM Realm { get; }

    /// <summary>The player whose client decides what it does and reports its hits.</summary>
    public abstract PlayerActor? Controller { get; }

    /// <summary>The character whose fight this is: its own, or that of who drives it.</summary>
    public virtual CharacterActor? Fighter => null;

    /// <summary>Without the states.</summary>
    public StatusList BaseStatus
    {
        get;
        protected set
        {
            field = value;
            RecalculateStatus();
        }
    }

    public StatusList Status { get; private set; }
    public List<ActiveState> States { get; } = [];

    /// <summary>The indices of the skill levels that it may use.</summary>
    public HashSet<int> Skills { get; protected set; } = [];

    /// <inheritdoc cref="Loadout.SkillBonuses"/>
    public Dictionary<(int Skill, StatusTypes Stat), float> SkillBonuses { get; protected set; } = [];

    /// <summary>How often and when each skill level was last used, and when it is ready again.</summary>
    public Dictionary<SkillLevelData, (int Count, DateTime Last)> SkillUses { get; } = [];
    public Dictionary<SkillLevelData, DateTime> Cooldowns { get; } = [];

    /// <summary>When all that it has done lately is over, at the quickest pace that there is.</summary>
    public DateTime BusyUntil { get; set; }

    /// <summary>How often each blow of each skill level has landed on each victim.</summary>
    public Dictionary<(int Level, (int, int) Place, uint Victim), int> BlowsLanded { get; } = [];

    /// <summary>In a fight, <see cref="Vitals"/> changes it.</summary>
    public uint Health { get; set; }
    public uint MaxHealth => (uint)GetValue(StatusTypes.HP);
    public bool IsDead => Health == 0;
    public DateTime LastHurt { get; set; }

    public (E_SQUAD_TYPE Type, long Key) Squad { get; private set; }

    /// <summary>Its client says that it has gone there.</summary>
    public void MoveTo(Pos3D place)
    {
        var (now, arrival) = (host.World.Clock.Now, ArrivesAt);
        if (arrival <= now)
            footing = (ReportedPosition, arrival > now - LongestPause ? arrival : now - LongestPause);
        ReportedPosition = place;
    }

    /// <summary>At once, unless it is faster than it can be; then as soon as it can be where it is reported, which may be farther by then.</summary>
    public void WhenArrived(Action work)
    {
        if (ArrivesAt <= host.World.Clock.Now)
            work();
        else
            host.After(ArrivesAt - host.World.Clock.Now, () => WhenArrived(work));
    }

    public float GetValue(StatusTypes statusType) => Status.statArr[(int)statusType - 1];

    public bool Has(E_STATE_WORK work) => States.Exists(state => state.Row.WorkType == work);

    public virtual bool IsAttackable => true;

    /// <summary>Whether that player's client should have it.</summary>
    public virtual bool IsShownTo(PlayerActor player) => !IsDead;

    /// <summary>What the others see and fight: itself, or what it drives.</summary>
    public virtual Actor Body => this;

    public bool IsEnemyOf(Actor other) => other.IsAttackable && host.Rules.AreEnemies(this, other);

    /// <summary>Appears to everybody on the host with all its health.</summary>
    public void Respawn()
    {
        Health = MaxHealth;
        host.Broadcast(new SC_ActorSpawn { actorInfo = Describe() });
    }

    public void JoinSquad(E_SQUAD_TYPE type, long key)
    {
        Squad = (type, key);
        Host.Broadcast(new SC_ActorsSquadKeySync { syncInfoVec = [new() { actorId = Id, squadType = type, squadKey = key }] });
    }

    public void RecalculateStatus()
    {
        var values = (float[])BaseStatus.statArr.Clone();
        foreach (var (stat, amount) in States.SelectMany(state => state.StatChanges))
            values[(int)stat - 1] += amount;

        ref var speed = ref values[(int)StatusTypes.MovingSpeed - 1];
        speed = Math.Max(speed, 0);
        Status = BaseStatus with { statArr = values };
        Health = Math.Min(Health, MaxHealth);
    }

    /// <summary>What the damage formulas know of it.</summary>
    public abstract Combatant AsCombatant();

    /// <summary>What a client needs to show it.</summary>
    public abstract ActorInfo Describe();

    protected ActorInfo Describe(ActorInfo.Type type, IActorInfoDetail detail) => new()
    {
        type = type,
        infoDetail = detail,
        actorId = Id,
        pos = ReportedPosition,
        maxHp = MaxHealth,
        currHp = Health,
        status = Status,
        stateCount = (ushort)States.Count,
        StateList = [.. States.Select(state => state.Describe(host.World.Clock.Now))],
        idFriendFoe = host.Rules.SideOf(this),
        squadType = Squad.Type,
        squadKey = Squad.Key,
    };

    protected Combatant AsCombatant(LivingObjectTypes type) => new()
    {
        Stats = this,
        ObjectType = type,
        TotalAttack = (int)Status.totalAttackPoint,
        TotalDefence = (int)Status.totalDefencePoint,
        ZeroAccuracy = Has(E_STATE_WORK.UNCONTROL_BLIND),
        PVPDamageRate = 1,
    };
}
