/*
 * Turns the server's orders into a target and an AI state, then drives that state frame by frame.
 * The methods named FromServer set the target first and the state after it; EachFrame stops stray
 * navigation, returns the agent to the mesh and runs UpdateState. In scenes with a battle server,
 * changes of state go back through OnUpdateStateToServer, which is hooked up when the AI starts
 * and unhooked when it stops. Derived controllers call FollowOrders from their state timer before
 * they choose an attack. InitData has to run before WhenStarted, which already uses
 * m_monsterObject.
 */
using System.Numerics;
using Engine;

/// <summary>
/// The base of the monsters' controllers. The server says whom a monster fights and where it walks; the client of the monster's
/// owner picks its attacks and reports them, and all other clients show what they are told.
/// </summary>
public partial class MonsterController : NetObjectController
{
    private const float ISONNAVIMESH_CHECK_TIME = 1;
    private const float SAMPLE_POSITION_NAVIMESH_NOHIT_CHECKDISTANCE = 30;
    private const float MeshReach = 10, RayHeight = 100;

    /// <summary>Where the present stroll leads.</summary>
    [Optional] public Vector3 m_idleMoveTargetPos;

    /// <summary>The spawn zone follows the monster while it is out of battle.</summary>
    [Optional] public bool AllowDragZone;

    protected MonsterObject m_monsterObject = null!;

    /// <summary>
    /// False only between the start and the end of a battle; OnBattleStateChanged alone changes it.
    /// </summary>
    private bool dragZone = true;
    private float m_lastCheckIsOnNaviMeshTime;

    public float LookAtSpeed { get; set; } = MonsterAI.LookAtSpeed;

    public override void InitData()
    {
        base.InitData();
        m_monsterObject = (MonsterObject)m_Owner;
        MonsterAI.TakeSpawnPoint(this, m_monsterObject);
        if (!m_deathObjectController.Exists())
            return;

        // A monster with a death object gets no death delay and no dissolving.
        // MonsterAI.ApplyDefaults skips such monsters, so these values survive WhenStarted.
        API_SetDieStateAndActive(true, 0);
        API_SetUseDissolveEffect(false, 0);
    }

    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        // The base gets false whatever the caller asked for, because the jump to the server's
        // position is decided below. It happens on the first position that is not zero, and later
        // only on request.
        base.SetPositionFromServer(pos, targetPos, false);
        if (m_serverPos != Vector3.Zero && (!ServerPositionInitialized || syncServerPos))
            ServerPositionInitialize();
    }

    public override void ServerPositionInitialize()
    {
        base.ServerPositionInitialize();
        API_SetPosition(m_serverPos);
    }

    public override void SetStateFromServer(AIStateTypes state)
    {
        // The "or" belongs to the pattern, so both conditions after it guard all five states.
        // Other states are ignored here, as is every order to a dead monster or on the client of
        // its owner.
        if (state is AIStateTypes.GoToSpawnPos or AIStateTypes.Hitten or AIStateTypes.KnockBack or AIStateTypes.KnockDown or AIStateTypes.Die &&
            !m_Owner.IsPlayerOwnerObject() && !API.IsDead())
        {
            API.SetAiState(state);
        }
    }

    public override void SetActionFromServer(
        AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        // The target is set before the state, so that whatever reacts to the change of state
        // already sees the new one.
        m_Owner.TargetObject = livingObject;
        API.SetAiState(state, true);
    }

    public override void SetSkillFromServer(int skillLevelIndex, uint uid, LivingObject? livingObject)
    {
        var skills = m_Owner.Controllers.ActiveSkillController;
        var state = skills.GetAIStateBySkillLevelIndex(skillLevelIndex);
        // An index without a matching state leaves the target, the queue of uids and the present
        // state untouched.
        if (state == AIStateTypes.None)
            return;

        // Queued before the state changes, so that the uid is in place when the skill begins.
        skills.PushReserveUID(skillLevelIndex, uid);
        m_Owner.TargetObject = livingObject;
        API.SetAiState(state, true);
    }

    public bool IsNavigationMoveState() => MonsterAI.IsNavigationMoveState(AIState);

    /// <summary>Starts the skill that the server's AI has picked. One that is out of reach stays queued.</summary>
    public bool TryTransitionToServerSkillState()
    {
        var target = GetMoveToTargetActor();
        // Index 0 means that no skill is queued. A missing target or one out of reach also returns
        // false, but keeps the order for a later try.
        if (NextSkillLevelIndexFromAIServer == 0 || !target.Exists() ||
            !API.CanAttack(target, SkillDataTable.instance.GetSkillLevelData(NextSkillLevelIndexFromAIServer)))
        {
            return false;
        }

        SetSkillFromServer(NextSkillLevelIndexFromAIServer, NextSkillUidFromAIServer, target);
        ClearSkillFromAIServer();
        return true;
    }

    public void OnBattleStateChanged(bool isBattleState, Vector3 battleStartPos)
    {
        if (!AllowDragZone)
            return;

        // Runs while the flag still has its old value. When a battle begins, the zone is moved one
        // last time to where the monster stands; when it ends, this call does nothing and the zone
        // catches up with the next move.
        UpdateDragZone();
        dragZone = !isBattleState;
    }

    public void UpdateDragZone()
    {
        if (AllowDragZone && dragZone && m_monsterObject.m_zone.Exists())
            m_monsterObject.m_zone.Owner.Position = Owner.Position;
    }

    protected override void StartAIFunctionImpl()
    {
        base.StartAIFunctionImpl();
        // Removed first, so that starting the AI twice does not report each change twice.
        AIStateChanged.Remove(OnUpdateStateToServer);
        if (SceneManager.instance.IsBattleServerUseScene())
            AIStateChanged.Add(OnUpdateStateToServer);
    }

    public override void StopAIFunction()
    {
        base.StopAIFunction();
        AIStateChanged.Remove(OnUpdateStateToServer);
    }

    /// <param name="startState">The state entered.</param>
    /// <param name="endState">The state left.</param>
    protected virtual bool OnUpdateStateToServer(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        switch (startState)
        {
            // Entering Idle is reported only when a chase has ended; Idle after an attack or a
            // stroll sends nothing.
            case AIStateTypes.Idle when endState == AIStateTypes.Chase:
            case AIStateTypes.Hitten or AIStateTypes.KnockBack or AIStateTypes.KnockDown:
                PacketFlow.Send_PQ_MobState(m_Owner.ActorID, startState, Owner.Position);
                break;
            case AIStateTypes.IdleMove:
                CustomPacket.Send_CP_MonsterIdleMove(m_monsterObject.m_fieldMobIDInServer, Owner.Position, m_idleMoveTargetPos);
                // Sends the goal of the stroll, where the other states send the present position.
                PacketFlow.Send_PQ_MobState(m_Owner.ActorID, startState, m_idleMoveTargetPos);
                break;
        }
        return false;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        OnBattleStateChangedEvent.Add(OnBattleStateChanged);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // With a battle server, the AI is not started here and has to be started by a separate
        // call.
        if (!SceneManager.instance.IsBattleServerUseScene())
            StartAIFunctionImpl();
        MonsterAI.ApplyDefaults(this);
        AIStateChanged.Add(APIMoving.OnStateChanged);
        AIStateChanged.Add(m_monsterObject.OnChangeMonsterState);
        // Lies one second ahead, so the first mesh check comes after two: started at 10, this
        // holds 11 and the check waits for 12. Later checks are at least one second apart.
        m_lastCheckIsOnNaviMeshTime = Clock.Time + ISONNAVIMESH_CHECK_TIME;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (m_Owner.Exists())
            m_Owner.OwnerCharacterNumber = 0;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Only Chase and GoToSpawnPos may navigate. A path left over from either is stopped before
        // the new state is updated.
        if (APINav.IsNavigationRunning() && !IsNavigationMoveState())
            APINav.StopNavigation();
        if (!GameAppPrePlay.IsPrePlay)
            KeepOnNavigationMesh();
        if (MonsterAI.HasUpdate(AIState))
            UpdateState();
    }

    protected override void UpdateMove()
    {
        base.UpdateMove();
        // Follows the base call, so that the zone gets the position after this frame's step.
        UpdateDragZone();
    }

    protected override void UpdateAttack() => MonsterAI.UpdateAction(this, LookAtSpeed);

    protected override void UpdateSkill() => MonsterAI.UpdateAction(this, LookAtSpeed);

    /// <summary>Enters the queued state and, if the server's AI picks the attacks, its next one.</summary>
    /// <returns>Whether the monster is free to pick an attack itself.</returns>
    protected bool FollowOrders()
    {
        if (m_nextAIState != AIStateTypes.None)
        {
            API.SetAiState(m_nextAIState);
            m_nextAIState = AIStateTypes.None;
        }
        // Covers the state just entered as well: a queued state other than Idle ends the turn, so
        // no attack can replace it on the same tick.
        if (AIState != AIStateTypes.Idle)
            return false;

        if (AttackControlledByAIServer)
            TryTransitionToServerSkillState();
        // False even when no server skill could start, so a monster led by the server never falls
        // back on an attack of its own choice.
        return !AttackControlledByAIServer;
    }

    private void KeepOnNavigationMesh()
    {
        if (Clock.Time < m_lastCheckIsOnNaviMeshTime + ISONNAVIMESH_CHECK_TIME)
            return;

        m_lastCheckIsOnNaviMeshTime = Clock.Time;
        var agent = APINav.NavMeshAgent;
        if (!agent.Exists() || !agent.Enabled || agent.IsOnMesh)
            return;

        // The agent is off while the position is set by hand and comes back on at the new place.
        agent.Enabled = false;
        var ground = SceneManager.GetPositionOnMap(Owner.Position, out bool hasGround, RayHeight);
        // With ground found, the mesh is searched for within 10; without it, within 30. If there
        // is no mesh in reach, the monster is put at the position that the map query returned.
        var reach = hasGround ? MeshReach : SAMPLE_POSITION_NAVIMESH_NOHIT_CHECKDISTANCE;
        Owner.Position = UtilCode.Object3D.SamplePosition(ground, out var onMesh, reach) ? onMesh : ground;
        agent.Enabled = true;
    }
}
