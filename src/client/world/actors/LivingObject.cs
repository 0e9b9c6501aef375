using Engine;

/// <summary>An object of the world that map events can reach.</summary>
public abstract partial class BObject : Component;

/// <summary>
/// Whatever lives or is driven in a field: one component with its data and its controllers. The server knows it by
/// <see cref="ActorID"/>.
/// </summary>
public abstract partial class LivingObject : BObject
{
    private long m_idFriendFoe;

    /// <summary>0 until the server has told it.</summary>
    public uint ActorID { get; private set; }

    /// <summary>Actors with the same value are on one side.</summary>
    public long IdFriendFoe => m_idFriendFoe;
    public long PartyKey { get; set; }
    public bool HasParty => PartyKey != 0;

    public LivingObjectData LivingData { get; set; } = null!;

    /// <summary>None until the actor is set up.</summary>
    public ControllerCollection? Controllers { get; set; }

    public virtual LivingObject? TargetObject { get; set; }

    public XAction<LivingObject> OnIdFriendFoeChanged { get; } = new();
    public XAction<LivingObject> OnSpawnEvent { get; } = new();
    public XAction<LivingObject> OnDeadEvent { get; } = new();

    /// <summary>With the most it can have, and what it has now.</summary>
    public XAction<LivingObject, float, float> OnHPChanged { get; } = new();

    public abstract LivingObjectTypes LivingObjectType { get; }
    public abstract UserTypes UserType { get; }
    public abstract E_REALM Realm { get; }
    public virtual long GuildNumber => 0;
    public virtual bool IsAttackable => true;

    public bool IsUser => UserType == UserTypes.User;
    public bool IsBot => LivingObjectType == LivingObjectTypes.Bot;
    public bool IsMob => LivingObjectType == LivingObjectTypes.Monster;

    /// <summary>The root of its model; missing until that is loaded.</summary>
    public SceneObject? BaseObject { get; set; }

    public virtual float ColliderHeight => Controllers is { BController: var controller } && controller.Exists() ? controller.m_colliderHeight : 0;

    /// <summary>An actor that can have no health is never dead.</summary>
    public bool IsDie() => LivingData.MaxHealth.Value > 0 && LivingData.Health.Value <= 0;

    public static bool IsNullOrDie(LivingObject? actor) => !actor.Exists() || actor.IsDie();

    public virtual bool IsPlayer() => false;

    /// <summary>This client decides what the actor does, and tells the others.</summary>
    public virtual bool IsPlayerOwnerObject() => false;

    /// <summary>Takes the number by which the server speaks of the actor. Nobody finds it under an old one any more.</summary>
    public void SetActorID(uint actorID)
    {
        if (ActorID == actorID)
            return;

        RemoveFromActorManager();
        ActorID = actorID;
    }

    public void ResetActorID() => ActorID = 0;

    public void RemoveFromActorManager()
    {
        if (ActorID != 0 && ActorManager.instance.Get(ActorID) == this)
            ActorManager.instance.Remove(ActorID);
    }

    public void SetIdFriendFoe(long idFriendFoe)
    {
        if (m_idFriendFoe == idFriendFoe)
            return;

        m_idFriendFoe = idFriendFoe;
        OnIdFriendFoeChanged.DoEach(this);
    }

    /// <summary>Takes up its data, in full health and free to act.</summary>
    public virtual void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        LivingData = data;
        data.LevelChanged.NotifyValueChange(ParameterType.None);
        data.MaxHealth.Value = data.StatusCurrent.GetValue(StatusData.StatusTypes.HP);
        data.Health.Value = data.MaxHealth.Value;
        data.SpecialSkill.Clear();
        data.ZeroAccuracy.Clear();
        data.SkillLock.Clear();
        data.AttackLock.Clear();
        data.MoveLock.Clear();
        data.ActionLock.Clear();
    }

    public virtual void OnSpawn() => OnSpawnEvent.DoEach(this);

    public virtual void OnDead(LivingObject? killerObject)
    {
        Controllers?.LivingObjectUtilityController.SetAiState(AIStateTypes.Die, false, false);
        Controllers?.NavigationController.StopNavigation();
        OnDeadEvent.DoEach(this);
    }

    public virtual void OnLeave() { }

    /// <summary>Lets go of what it listens to, before it is destroyed or used again.</summary>
    public virtual void Clear() => Controllers?.Clear();

    protected override void WhenDestroyed()
    {
        Controllers?.Clear();
        RemoveFromActorManager();
    }
}
