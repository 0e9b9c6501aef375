using System.Numerics;
using Engine;

/// <summary>
/// Decides from frame to frame what an actor does. It keeps the actor's AI state; only
/// <see cref="LivingObjectUtilityController.SetAiState"/> changes that, and listeners hear of it in the controller's next frame.
/// </summary>
public abstract partial class BController : Component, ITouchListener
{
    public const float MIN_DIST_BETWEEN_NOBJECT = 0.5f, MIN_DIST_BETWEEN_NPC = 3, TARGET_DIST_BETWEEN_NPC = 1.8f, MIN_DIST_BETWEEN_FIELDBOSS = 10;

    private static readonly int[] m_aiStateHashDic = [.. Enum.GetNames<AIStateTypes>().Select(static name => NameHash.Of(name))];

    public LivingObject m_Owner = null!;

    internal AIStateTypes m_preAIState, m_aiState, m_nextAIState;

    /// <summary>The attack or skill that a dash leads to.</summary>
    public AIStateTypes m_aiStateAfterDash;

    /// <summary>A change waits to be announced.</summary>
    internal bool m_stateChanged;

    /// <summary>The client changed the state ahead of the server.</summary>
    internal bool m_stateChangedAsPresetByClient;

    /// <summary>The state's own animation has been seen, so the state ends when the animator is idle again.</summary>
    internal bool m_checkIdleState;
    internal float m_checkAnimTime;

    internal LivingObject? m_attackTarget;
    internal bool m_isFieldBoss;
    internal Vector3 m_spawnPos, m_spawnAngle;

    /// <summary>The body's capsule as the template has it.</summary>
    internal float m_originalColliderRadius, m_origianlColliderHeight, m_originalColliderCenterY;

    /// <summary>The same in the world.</summary>
    internal float m_colliderRadius, m_colliderHeight, m_colliderCenterY;
    internal float scale = 1;

    /// <summary>Touching one of these layers stops a tweened move.</summary>
    internal int m_pathTweenLayerMask;

    protected bool m_isDashAvailable;
    protected Vector3 m_serverPos, m_serverTargetPos;
    private float m_LastTime;

    /// <summary>Called with the actor, the state that it entered, and the one that it left.</summary>
    public XFunc<bool, LivingObject, AIStateTypes, AIStateTypes> AIStateChanged { get; } = new();

    public AIStateTypes AIState => m_aiState;

    /// <summary>The server's first position has been applied.</summary>
    public bool ServerPositionInitialized { get; protected set; }

    public bool IsDashAvailable => m_isDashAvailable && m_Owner.LivingData is { MoveLock.IsUnlock: true, ActionLock.IsUnlock: true };

    public bool IsHumanoid => this is HumanoidMonsterController or HumanoidBotController;

    public LivingObjectUtilityController API => m_Owner.Controllers.LivingObjectUtilityController;
    public NavigationController APINav => m_Owner.Controllers.NavigationController;
    public MovingController APIMoving => m_Owner.Controllers.MovingController;

    /// <summary>The hash of the animator state that has the AI state's name.</summary>
    public static int GetAIStateHash(AIStateTypes state) => m_aiStateHashDic[(int)state];

    /// <summary>Starts anew from the actor's data: idle, or dead with the whole die time ahead.</summary>
    public virtual void InitData()
    {
        if (m_Owner.LivingObjectType != LivingObjectTypes.ControllableObject)
            RestartState();
        ResumeStance();
        MeasureBody();

        var animator = m_Owner.Controllers.AnimationController?.Animator;
        m_isDashAvailable = animator.Exists() && animator.Has(AnimatorHash.Dash);
        InitDeath();
    }

    /// <summary>The actor's skills or stats have changed.</summary>
    public virtual void UpdateData(bool forceUpdateCooltime)
    {
        m_Owner.Controllers.ActiveSkillController.InitSkillList(forceUpdateCooltime);
        m_Owner.Controllers.ActiveSkillController.InitCoolTimeLength();
        ReloadForSkills();
    }

    public virtual void UpdateAwakenTransformData()
    {
        m_Owner.Controllers.ActiveSkillController.InitSkillList(false);
        ReloadForSkills();
    }

    public virtual void Clear() { }

    public virtual void SetActionCancelable(bool enable) { }

    public virtual void OnTargetChanged(LivingObject? oldTarget, LivingObject? newTarget) { }

    public virtual void OnAreaChanged(Area? area) { }

    public virtual void OnHit(LivingObject? attackerObject, float damage, int fromServer) { }

    /// <summary>A foot comes down.</summary>
    public virtual void OnStepL() { }

    public virtual void OnStepR() { }

    public void OnAIStateChanged(LivingObject sender, AIStateTypes startState, AIStateTypes endState) => AIStateChanged.Do(sender, startState, endState);

    public virtual LivingObject? API_FindTargetMonster(float dist) => API.FindAttackableLivingObject_LowAngleAroundMe(dist);

    protected override void WhenStarted() => m_LastTime = Clock.UnscaledTime;

    /// <summary>Subclasses run this first, and then what the current state does.</summary>
    protected override void EachFrame()
    {
        if (m_stateChanged)
            AnnounceState();

        var controllers = m_Owner.Controllers;
        controllers.ActiveSkillController?.UpdateCoolTime(Clock.UnscaledTime - m_LastTime);
        m_LastTime = Clock.UnscaledTime;
        controllers.PassiveSkillController?.UpdateSkills();
        controllers.PassiveSkillController?.Skills.Update();
    }

    protected override void WhenDisabled()
    {
        ServerPositionInitialized = false;
        StopAIFunction();
    }

    private void AnnounceState()
    {
        m_stateChanged = false;
        OnAIStateChanged(m_Owner, m_aiState, m_preAIState);
        var passives = m_Owner.Controllers.PassiveSkillController;
        passives?.OnStateClosing(m_preAIState);
        passives?.OnStateBegin(m_aiState);
    }

    private void RestartState()
    {
        if (!m_Owner.IsDie())
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }

        // Only a respawn leads out of a death.
        API.SetAiState(AIStateTypes.Respawn);
        API.SetAiState(AIStateTypes.Die);
    }

    private void ResumeStance()
    {
        var animation = m_Owner.Controllers.AnimationController;
        if (m_preAIState == AIStateTypes.StandIdle)
        {
            API.SetAiState(AIStateTypes.StandIdle);
            animation.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.StandIdleTrigger);
        }
        else if (m_preAIState == AIStateTypes.WingFly)
        {
            API.SetAiState(AIStateTypes.WingFly);
            animation.SetAnimState(AnimState.WingFlyLoop);
        }
    }

    private void MeasureBody()
    {
        float? recordScale = m_Owner.LivingData switch
        {
            MonsterObjectData monster => monster.Record.Scale,
            BotObjectData bot => bot.Record.AppearanceScale,
            ControllableObjectData vehicle => vehicle.Record.Scale,
            _ => null,
        };
        m_isFieldBoss = IsFieldBossRecord;
        scale = recordScale ?? scale;

        var factor = recordScale ?? 1;
        m_colliderRadius = m_originalColliderRadius * factor;
        m_colliderHeight = m_origianlColliderHeight * factor;
        m_colliderCenterY = m_originalColliderCenterY * factor;
    }

    private bool IsFieldBossRecord => m_Owner.LivingData is MonsterObjectData { Record.Type: E_MOB_TYPE.FIELD_BOSS };

    private void ReloadForSkills()
    {
        var controllers = m_Owner.Controllers;
        controllers.AnimationController.InitAnimation(allowLobbyAnimation: false);
        controllers.PassiveSkillController.InitPassiveSkills();
        controllers.SetSpeed();
    }
}
