using System.Numerics;
using Engine;

/// <summary>A monster of a field, dungeon or cut-scene.</summary>
public partial class MonsterObject : LivingObject
{
    public const float MOB_VOICE_DISTANCE = 15;
    public const int DEFAULT_PHASE = -1;

    /// <summary>The scene id × 10000 plus the map object id; 0 without a place on the map.</summary>
    [Optional] public uint m_fieldMobIDInServer;
    [Optional] public Zone? m_zone;

    /// <summary>Updates from the server that wait for the death to play out.</summary>
    private readonly List<MobInfoReservePacket> m_mobInfoReservePacket = [];

    public MonsterObjectData MonsterData { get; private set; } = null!;
    public MapObjectData? MapObjectInfoData { get; private set; }
    public int CurrentPhase { get; private set; } = DEFAULT_PHASE;
    public int CurrentPhaseEntry { get; private set; } = DEFAULT_PHASE;

    public E_MOB_TYPE MobType => MonsterData.Record.Type;
    public override UserTypes UserType => UserTypes.NonUser;
    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Monster;
    public override E_REALM Realm => (E_REALM)MonsterData.Record.Realm;
    public override long GuildNumber => 0;
    public override string Name => MonsterData?.Name ?? base.Name;

    public override LivingObject? TargetObject
    {
        set
        {
            if (!base.TargetObject.Exists() && value.Exists())
                ShowPhaseMessage(AIStateTypes.Chase);
            base.TargetObject = value;
        }
    }

    public void SetMapObjectData(MapObjectData? data) => MapObjectInfoData = data;

    public void SetActive(bool active) => Owner.Active = active;

    public void ClearReference() => TargetObject = null;

    public override void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        base.InitData(data, updateChangeLevel);
        MonsterData = (MonsterObjectData)data;
        Owner.LocalScale = new Vector3(MonsterData.Record.Scale);
    }

    public override bool IsShowHealEffect() => Controllers.BController.m_isFieldBoss;

    public override void OnHit(LivingObject? attackerObject, float damage, int fromServer)
    {
        base.OnHit(attackerObject, damage, fromServer);
        Controllers.BController.OnHit(attackerObject, damage, fromServer);
    }

    /// <summary>The marks of the blows that it had begun go at once: nobody has to step aside any more.</summary>
    public override void OnDead(LivingObject? killerObject)
    {
        base.OnDead(killerObject);
        Controllers.EffectController.ReturnEffects();
        if (Controllers.BController is BossMonsterController boss)
            boss.SetKiller(killerObject);
    }

    /// <summary>It goes unbeaten, with the marks of the blows that it had begun.</summary>
    public override void OnLeave()
    {
        base.OnLeave();
        if (CompareAIState(AIStateTypes.Die))
            return;

        Controllers.BController.API_Leave();
        Halt();
        Controllers.EffectController.ReturnEffects();
        if (Controllers.BController is BossMonsterController boss)
            boss.SetKiller(null);
    }

    public override void OnSpawn()
    {
        base.OnSpawn();
        ResetCurrentStatus();
    }

    public bool ResetCurrentStatus()
    {
        if (MonsterData is null)
            return false;

        MonsterData.StatusCurrent.CloneFrom(MonsterData.StatusBase);
        return true;
    }

    /// <summary>Also an action of map events.</summary>
    public void SpawnMonster(MapEventData? mapEventData)
    {
        if (SceneManager.instance.IsStageOver)
            return;

        SetActive(true);
        SetAiState(AIStateTypes.Respawn);
        Controllers.BController.m_stateChangedAsPresetByClient = false;
        StartSpawnEffect();
        MapAnnounceTable.instance.OnMonsterSpawned(this);
    }

    /// <summary>An action of map events.</summary>
    public void DieMonster(MapEventData? mapEventData) => SetAiState(AIStateTypes.Die);

    /// <param name="startState">The state entered.</param>
    public bool OnChangeMonsterState(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (Owner.Get<NavigationObstacle>() is var closure && closure.Exists())
            closure.Enabled = startState != AIStateTypes.Die;
        if (Controllers.BController.HasLeft)
            return false;

        if (startState is AIStateTypes.Chase or AIStateTypes.Attack or AIStateTypes.SkillFury or AIStateTypes.Die or
            (>= AIStateTypes.Skill01 and <= AIStateTypes.SpecialSkill02))
        {
            ShowPhaseMessage(startState);
        }
        if (startState != AIStateTypes.Die)
            return false;

        m_eventHandler?.MonsterDead();
        return true;
    }

    /// <summary>Says in the chat what the speech table has for this monster in its present state.</summary>
    public void ShowPhaseMessage(AIStateTypes startState)
    {
        if (!IsPlayerTooFarToSee() && MobMessageDataTable.instance.GetMessage(this) is { Length: > 0 } line)
            ChatManager.instance.Recv_SC_ChatMessage_Monster(line, Name, m_fieldMobIDInServer, Realm);
    }

    public bool IsPlayerTooFarToSee()
    {
        var player = PlayerSide.Actor;
        return !player.Exists() || Vector3.Distance(Owner.Position, player.Owner.Position) >= MOB_VOICE_DISTANCE;
    }

    /// <summary>Takes the model and skills of a boss phase. False when it is the present one, or unknown.</summary>
    public bool UpdatePhase(int entryIndex, int phase)
    {
        if ((entryIndex, phase) == (CurrentPhaseEntry, CurrentPhase) || MobPhaseEntryDataTable.instance.Get(entryIndex, phase) is not { } entry)
            return false;

        (CurrentPhaseEntry, CurrentPhase) = (entryIndex, phase);
        MonsterManager.instance.ReplaceMonsterObject(this, entry);
        return true;
    }

    /// <summary>Such as a gate: an agent would leave the hole that it makes in the mesh.</summary>
    public bool ClosesItsPlace => Owner.Get<NavigationObstacle>().Exists();

    public void AddMobInfoReservePacket(bool spawn, MobInfo info) => m_mobInfoReservePacket.Add(new(spawn, info));

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Owner.Tag = GameObjectTag.Monster;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        var agent = Owner.Get<NavigationAgent>();
        if (!agent.Exists())
            return;

        // Off and on again seats it on the mesh where it stands now.
        agent.Enabled = false;
        agent.Enabled = !ClosesItsPlace;
        if (MobType == E_MOB_TYPE.FIELD_BOSS && Controllers.BController.Exists())
            Controllers.NavigationController.SetAvoidancePriority(0);
    }

    protected override void WhenEnabled() => FadeIn();

    protected override void WhenDisabled()
    {
        if (Controllers?.BController is var controller && controller.Exists() && controller.AIState == AIStateTypes.Die && !controller.HasLeft)
            m_eventHandler?.MonsterDead();

        if (MonsterManager.instance.Exists())
        {
            foreach (var (spawn, mobInfo) in m_mobInfoReservePacket)
                MonsterManager.instance.RunReservePacket(spawn, mobInfo);
        }
        m_mobInfoReservePacket.Clear();
    }

    private readonly record struct MobInfoReservePacket(bool spawn, MobInfo mobInfo);
}
