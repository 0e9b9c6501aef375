using StatusTypes = StatusData.StatusTypes;

namespace Server;

/// <summary>Something that stands on a host and has health.</summary>
/// <param name="id">The same on every host of a map, because a client keeps its actors when it reconnects.</param>
internal abstract class Actor(MapHost host, uint id) : IStatusReader
{
    public MapHost Host => host;
    public uint Id => id;
    public Pos3D Position { get; set; }
    public abstract E_REALM Realm { get; }

    /// <summary>The player whose client decides what it does and reports its hits.</summary>
    public abstract PlayerActor? Controller { get; }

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
        pos = Position,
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
