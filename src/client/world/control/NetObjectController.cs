using System.Numerics;
using Engine;

/// <summary>Walks an actor to where the server says, or after the actor that it names, fast enough to keep up with its reports.</summary>
public abstract partial class NetObjectController : BController
{
    /// <summary>The sender aims at where it will be after one interval, and this many metres further.</summary>
    private const float Ahead = 2, Interval = 0.2f, BattleFieldInterval = 0.6f;

    /// <summary>How far an actor may fall behind before it hurries.</summary>
    private const float Late = 10;
    private const float Slowest = 0.3f;

    /// <summary>Another player makes up for a late start: by this share of his speed for each metre that he is behind.</summary>
    private const float CatchUp = 0.5f;

    private float m_CalculatedSpeedFromServer;

    public Vector3 CurrentPosFromServer { get; protected set; }

    /// <summary>Null when the actor has arrived.</summary>
    public Vector3? MoveToPosFromServer { get; protected set; }

    /// <summary>Whom to follow and attack; 0 for nobody.</summary>
    public uint MoveToTargetActorID { get; protected set; }

    public int NextSkillLevelIndexFromAIServer { get; protected set; }
    public uint NextSkillUidFromAIServer { get; protected set; }

    /// <summary>How near on the ground counts as arrived.</summary>
    public float Tolerence { get; protected set; } = 0.1f;

    /// <summary>A boss began or ended its fight, with the place where it began.</summary>
    public XAction<bool, Vector3> OnBattleStateChangedEvent { get; } = new();

    private static float ReportInterval => SceneManager.instance.IsBattleFieldScene() ? BattleFieldInterval : Interval;

    protected bool HasWayToGo => MoveToPosFromServer is { } goal && ((goal - Owner.Position) with { Y = 0 }).Length() >= Tolerence;

    public virtual void SetBattleState(bool isBattleState, Vector3 battleStartPosition) => OnBattleStateChangedEvent.Do(isBattleState, battleStartPosition);

    public virtual void SetTargetActor(uint targetActorID) => MoveToTargetActorID = targetActorID;

    /// <summary>A new target to attack.</summary>
    public virtual void SetMoveToFromServer(uint moveToTargetActorID) => MoveToTargetActorID = moveToTargetActorID;

    /// <summary>The AI server commands a skill. From now on only it chooses the target.</summary>
    public virtual void SetMoveToFromServer(uint moveToTargetActorID, int targetSkillIndex, uint targetSkillUid)
    {
        // From here on the timers of all clients tick together, so that all see the skill when it strikes.
        StopStateTimer();
        AttackControlledByAIServer = true;
        (MoveToTargetActorID, NextSkillLevelIndexFromAIServer, NextSkillUidFromAIServer) = (moveToTargetActorID, targetSkillIndex, targetSkillUid);
    }

    public virtual void SetMoveToFromServer(Vector3 currentPosFromServer, Vector3 moveToPosFromServer, uint moveToTargetActorID)
    {
        (CurrentPosFromServer, MoveToPosFromServer) = (currentPosFromServer, moveToPosFromServer);
        if (!m_AttackControlledByAIServer)
            MoveToTargetActorID = moveToTargetActorID;

        var distance = Vector3.Distance(currentPosFromServer, moveToPosFromServer);
        if (distance != 0)
            m_CalculatedSpeedFromServer = (distance - Ahead) / ReportInterval;
    }

    /// <summary>How far in front of an actor its report has to aim for the others to know its speed.</summary>
    public static float LeadAt(float speed) => ReportInterval * speed + Ahead;

    public LivingObject? GetMoveToTargetActor() => ActorManager.instance.Get(MoveToTargetActorID);

    public void ClearMoving() => (MoveToPosFromServer, MoveToTargetActorID) = (null, 0);

    public void ClearSkillFromAIServer() => (NextSkillLevelIndexFromAIServer, NextSkillUidFromAIServer) = (0, 0);

    public override void Clear()
    {
        ClearMoving();
        ClearSkillFromAIServer();
    }

    protected void InterpolateSpeed()
    {
        if (MoveToPosFromServer is not { } goal)
            return;

        var speed = m_Owner.LivingData.MovingSpeed;
        var behind = Vector3.Distance(Owner.Position, goal) - Vector3.Distance(CurrentPosFromServer, goal);
        if (behind > Late)
            speed *= MathF.Log(behind);
        else if (m_CalculatedSpeedFromServer > 0 && this is NetPlayerController)
            speed = Math.Max(m_CalculatedSpeedFromServer, Slowest) * (1 + CatchUp * Math.Max(behind, 0));
        APINav.SetSpeed(speed);
    }

    protected override void UpdateIdle()
    {
        APINav.StopNavigation();
        if (m_Owner.LivingData.MoveLock.IsUnlock && m_Owner.LivingData.MovingSpeed != 0 && HasWayToGo && !WaitsForRaid())
            SetOut(AIStateTypes.Move);
    }

    /// <summary>Goes after the target, or without one to the goal in that state.</summary>
    protected void SetOut(AIStateTypes moveState)
    {
        if (ActiveTarget() is var target && !target.Exists())
            API.SetAiState(moveState);
        else if (!API.CanAttack(target, API.FirstAttackLevel))
            BeginChase(target);
    }

    protected void StopAtGoal()
    {
        // It may still be on its way to where it was to go before.
        APINav.StopNavigation();
        MoveToPosFromServer = null;
        API.SetAiState(AIStateTypes.Idle);
    }

    protected override void UpdateMove()
    {
        if (m_Owner.LivingData.MoveLock.IsLock)
        {
            API.SetAiState(AIStateTypes.Idle);
        }
        else if (ActiveTarget() is var target && target.Exists())
        {
            BeginChase(target);
        }
        else if (HasWayToGo)
        {
            WalkTo(MoveToPosFromServer!.Value);
        }
        else
        {
            StopAtGoal();
        }
    }

    protected override void UpdateChase()
    {
        if (m_Owner.LivingData.MoveLock.IsLock)
        {
            API.SetAiState(AIStateTypes.Idle);
            return;
        }
        if (ActiveTarget() is var target && !target.Exists())
        {
            API.SetAiState(AIStateTypes.Move);
            return;
        }

        m_Owner.TargetObject = target;
        if (API.CanAttack(target, API.FirstAttackLevel))
            API.SetAiState(AIStateTypes.Idle);
        else
            WalkTo(target.Owner.Position);
    }

    /// <summary>Reports the skills of the monsters that this client runs.</summary>
    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        if (startState != AIStateTypes.Evade && !startState.IsAttack() && !startState.IsSkill() && !startState.IsSpecialSkill())
            return false;

        var missing = !livingObject.Exists() ? 1 : livingObject.Controllers is null ? 2 : livingObject.Controllers.LivingObjectUtilityController is null ? 3 : 0;
        if (missing == 0 && livingObject.Controllers!.LivingObjectUtilityController!.IsPlayerOwnerMonster())
        {
            missing = !m_Owner.Exists() ? 4 : m_Owner.Controllers is null ? 5 : m_Owner.Controllers.ActiveSkillController is null ? 6 : 0;
            if (missing == 0)
                m_Owner.Controllers!.ActiveSkillController!.UseSkill(startState);
        }
        if (missing != 0)
            CrashReporter.instance.Log($"NetObjectController.OnStateChanged exception. state({missing}) startState({startState})");
        return false;
    }

    private static bool WaitsForRaid() => SceneManager.instance.IsEternalSanctumGuildScene() &&
        FieldManager.instance.PartyRaidController is not { FieldState: FIELD_STATE.PARTY_RAID_PLAY, IsStarted: true };

    private LivingObject? ActiveTarget() => GetMoveToTargetActor() is var target && target.Exists() && target.Owner.Active ? target : null;

    private void BeginChase(LivingObject target)
    {
        m_Owner.TargetObject = target;
        API.SetAiState(AIStateTypes.Chase);
    }

    protected void WalkTo(Vector3 goal)
    {
        if (!APINav.IsNavigationRunning())
            APINav.ResumeNavigation();
        APINav.StartNavigation(goal, useWayPoint: false);
        if (this is not MonsterController)
            InterpolateSpeed();
    }
}
