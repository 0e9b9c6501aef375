using Engine;

/// <summary>
/// An actor: a character, monster, NPC, bot, pet, resource or vehicle. It holds the identity that the server knows it by, its
/// data and its controllers.
/// </summary>
public abstract partial class LivingObject : BObject
{
    private const int CooldownRatioIndex = 11;

    /// <summary>0 until the server has assigned one.</summary>
    public uint ActorID { get; set; }

    /// <summary>Actors with the same value are on one side.</summary>
    public long IdFriendFoe { get; set; }
    public long PartyKey { get; set; }
    public long SquadKey { get; set; }
    public E_SQUAD_TYPE SquadType { get; set; }
    public bool HasParty => PartyKey != 0;

    /// <summary>Empty for an NPC.</summary>
    public LivingObjectData LivingData { get; set; } = new();

    public virtual LivingObject? TargetObject { get; set; }

    /// <summary>The radar and the war markers skip actors that have it.</summary>
    public bool m_ServerActivation { get; set; }

    public UI_SpeechBalloon? SpeechBalloon { get; set; }

    public XAction<LivingObject> OnIdFriendFoeChanged { get; } = new();

    public abstract LivingObjectTypes LivingObjectType { get; }
    public abstract UserTypes UserType { get; }
    public abstract E_REALM Realm { get; }
    public virtual long GuildNumber => 0;
    public virtual bool IsAttackable => true;

    public bool IsUser => UserType == UserTypes.User;
    public bool IsBot => LivingObjectType == LivingObjectTypes.Bot;
    public bool IsMob => LivingObjectType == LivingObjectTypes.Monster;

    /// <summary>The player whose client runs this monster's or bot's AI; 0 for nobody. Changing it stops and starts the AI.</summary>
    public long OwnerCharacterNumber
    {
        get;
        set
        {
            if (field == value)
                return;

            var controller = Controllers?.BController;
            if (controller.Exists() && IsPlayerOwnerObject())
                controller.StopAIFunction();
            field = value;
            if (controller.Exists() && IsPlayerOwnerObject())
                controller.StartAIFunction();
        }
    }

    /// <summary>This client decides what the actor does. Without a battle server it decides for all.</summary>
    public bool IsPlayerOwnerObject()
    {
        var (scenes, characters) = (SceneManager.instance, CharacterManager.instance);
        if (!scenes.Exists() || !characters.Exists())
            return false;

        return !scenes.IsBattleServerUseScene() || characters.IsPlayerNumber(OwnerCharacterNumber);
    }

    public virtual bool IsPlayer() => false;

    public virtual bool IsInPlayerSquad() => false;

    /// <summary>An actor that can have no health is never dead.</summary>
    public bool IsDie() => LivingData.MaxHealth.Value > 0 && LivingData.Health.Value <= 0;

    public static bool IsNullOrDie([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] LivingObject? actor) => !actor.Exists() || actor.IsDie();

    /// <summary>Takes a new id; the actor is no longer found under its old one.</summary>
    public void SetActorID(uint inActorID)
    {
        if (ActorID == inActorID)
            return;

        RemoveFromActorManager();
        ActorID = inActorID;
    }

    public void ResetActorID() => ActorID = 0;

    /// <summary>Another actor that holds the same id by now stays registered.</summary>
    public void RemoveFromActorManager() => ActorManager.instance.Remove(this);

    public void SetIdFriendFoe(long idFriendFoe)
    {
        if (IdFriendFoe == idFriendFoe)
            return;

        IdFriendFoe = idFriendFoe;
        OnIdFriendFoeChanged.DoEach(this);
    }

    public void SetPartyInfos(long partyKey, E_SQUAD_TYPE squadType, long squadKey)
    {
        PartyKey = partyKey;
        SetSquadKey(squadType, squadKey);
    }

    public void SetSquadKey(E_SQUAD_TYPE squadType, long squadKey)
    {
        (SquadType, SquadKey) = (squadType, squadKey);
        if (PartyManager.instance.Exists())
            PartyManager.instance.UpdateSquadInfo(this);
    }

    /// <summary>Binds the data; the actor is then at full health and free to act.</summary>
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

    public virtual void InitDataFromActorInfoDetail(IActorInfoDetail actorInfoDetail) { }

    /// <summary>Applies the stats that the server sent.</summary>
    public void UpdateStatus(StatusList statusData)
    {
        var cooldownRatio = CooldownRatio;
        Refill(LivingData.StatusValue ??= [], statusData.statArr);
        Refill(LivingData.StatusActorValue ??= [], statusData.statArr);
        LivingData.CalcStatusCurrent();

        // What he has lost by a piece of gear or the end of a buff, he has no more of.
        if (LivingData.Health.Value > LivingData.MaxHealth.Value)
            LivingData.Health.Value = LivingData.MaxHealth.Value;

        if (this is CharacterObject character)
            CharacterManager.instance.OnRecv_SC_ActorStatus(character);
        else if (CooldownRatio != cooldownRatio)
            Controllers?.ActiveSkillController?.OnCooldownChange();
    }

    /// <summary>Unsubscribes from everything, before the actor is destroyed or pooled.</summary>
    public virtual void Clear()
    {
        Controllers?.Clear();
        m_eventHandler?.Clear();
    }

    protected override void WhenCreated() => CacheComponents();

    protected override void WhenStarted() => ConnectColliders();

    protected override void EachFrame() => Controllers?.Update();

    protected override void WhenDestroyed()
    {
        Controllers?.Clear();
        if (SpeechBalloon.Exists())
            SpeechBalloon.Pop();
        UnloadAnimation();
        RemoveFromActorManager();
    }

    private float CooldownRatio => LivingData.StatusValue is { Count: > CooldownRatioIndex } stats ? stats[CooldownRatioIndex] : 0;

    private static void Refill(List<float> list, ReadOnlySpan<float> values)
    {
        list.Clear();
        list.AddRange(values);
    }
}
