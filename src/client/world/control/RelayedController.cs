using System.Numerics;
using Engine;
using static AIStateTypes;

/// <summary>Plays what the server relays of an actor that another player steers: his character, or his vehicle.</summary>
public abstract class RelayedController : NetObjectController
{
    /// <summary>On the battlefield the actors take turns, by their ids modulo this.</summary>
    private const int m_IndexRange = 15;

    /// <summary>How far an actor goes in any direction, and backwards, without turning, when it is told where to stand.</summary>
    private const float Step = 1, StepBack = 4;

    /// <summary>How fast one who was met in the air glides to the place that was reported last, per second.</summary>
    private const float GlideRate = 5;

    private LivingObject? m_TargetObjectFromServer;
    private NavigationObstacle? m_NavMeshObstacle;
    private int m_CurrentIndex;

    /// <summary>The state that was left cannot tell this: of several changes in one frame only the last is announced.</summary>
    private bool m_wasStanding = true;

    /// <summary>The target of the last relayed action.</summary>
    public LivingObject? GetTargetObjectFromServer() => m_TargetObjectFromServer;

    public override LivingObject? API_FindTargetMonster(float dist) => m_TargetObjectFromServer;

    public bool IsFloating() => m_aiState is Dash or KnockBack or Airborne;

    /// <summary>1 to 4 within a combo, otherwise 0.</summary>
    public int GetAttackStep()
    {
        var animator = m_Owner.Controllers.AnimationController.Animator;
        var state = animator.Exists() ? AnimationController.GetAnimStateByHashCode(animator.State().Hash) : AnimState.None;
        return state is >= AnimState.Attack and <= AnimState.Attack4 ? state - AnimState.Attack + 1 : 0;
    }

    public void SetNavMeshObstacle(bool enable)
    {
        if (m_NavMeshObstacle.Exists())
            m_NavMeshObstacle.Enabled = enable;
    }

    public override void InitData()
    {
        base.InitData();
        APINav.SetSpeed(APINav.GetSpeed() * 2);
    }

    /// <summary>The actor may have run past the place where the other player stopped. It steps back then, and still looks ahead.</summary>
    public override void SetMoveToFromServer(Vector3 currentPosFromServer, Vector3 moveToPosFromServer, uint moveToTargetActorID)
    {
        base.SetMoveToFromServer(currentPosFromServer, moveToPosFromServer, moveToTargetActorID);
        var (isStop, way) = (Vector3.Distance(currentPosFromServer, moveToPosFromServer) < Step, moveToPosFromServer - Owner.Position);
        APINav.SetTurns(!isStop || way.Length() > (Vector3.Dot(way, Owner.Forward) < 0 ? StepBack : Step));

        // His next turn may be half a second away.
        if (!SceneManager.instance.IsBattleFieldScene())
            return;
        if (m_aiState is Idle or StandIdle)
            UpdateIdle();
        if (m_aiState == Move)
            UpdateMove();
    }

    public override void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos)
    {
        base.SetPositionFromServer(pos, targetPos, syncServerPos);
        if (m_serverPos == Vector3.Zero)
            return;

        if (syncServerPos || !ServerPositionInitialized)
        {
            API_SetPosition(m_serverPos);
            ServerPositionInitialize();
        }
        if (m_serverPos != m_serverTargetPos)
            API.SetAiState(Move);
    }

    public override void SetStateFromServer(AIStateTypes state) => API.SetAiState(state);

    public override void SetActionFromServer(AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    {
        m_TargetObjectFromServer = livingObject;
        API.LookAtDir(forward);
        ClearMoving();
        API_SetPosition(position);
        if (state == m_aiStateAfterDash)
            return;

        if (livingObject.Exists() && livingObject.IsMob)
            livingObject.Controllers.AggroController.SetAggroObject(m_Owner);
        if (state == Dash && afterActionState != None)
            m_aiStateAfterDash = afterActionState;
        if (state is not (None or Idle))
            API.SetAiState(state, skipCheckSkillAvailable: true);
    }

    public override void OnDashEnd()
    {
        if (m_aiState == Dash)
            API.SetAiState(m_aiStateAfterDash, skipCheckSkillAvailable: true);
        m_aiStateAfterDash = None;
    }

    public override void API_SetPosition(Vector3 position) =>
        base.API_SetPosition(CanMove && !IsFloating() && MovingController.GetGroundPosition(out var ground, position) ? ground : position);

    protected override void WhenEnabled()
    {
        // Being disabled took one of its listeners away.
        if (m_Owner.Exists())
            HearOfOwnStates();
    }

    protected override void UpdateReturning() => UpdateIdle();

    protected override void UpdateWingFly()
    {
        if (!APIMoving.IsFakeFlying)
            return;

        var (from, to) = (APIMoving.FakeFlyingCurrentPosition, APIMoving.FakeFlyingTargetPosition);
        var place = from + PhysicsUtility.GetDirection(from, to, ignoreHeight: true) * Vector3.Distance(from, to);
        Owner.Position = Vector3.Lerp(Owner.Position, place, 1 - MathF.Exp(-GlideRate * Clock.Delta));
    }

    /// <summary>Standing, it is an obstacle to the others; it is an agent only while it acts.</summary>
    protected override bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState)
    {
        ResetRandomEmotionProcess();
        if (startState is Idle or StandIdle)
            APINav.SetEnable(false);
        else if (startState == Die)
            APINav.SetEnable(false, false);
        else if (m_wasStanding)
            APINav.SetEnable(true);
        m_wasStanding = startState is Idle or StandIdle or Die;
        return base.OnStateChanged(livingObject, startState, endState);
    }

    protected void HearOfOwnStates()
    {
        Hear(m_Owner.Controllers.ReturnController!.OnStateChanged);
        Hear(APIMoving.OnStateChanged);
        Hear(OnStateChanged);

        void Hear(XFunc<bool, LivingObject, AIStateTypes, AIStateTypes>.Func listener)
        {
            AIStateChanged.Remove(listener);
            AIStateChanged.Add(listener);
        }
    }

    protected bool HasTurn()
    {
        // A blow may begin and end between two turns, and would then hold him for seconds.
        if (!SceneManager.instance.IsBattleFieldScene() || m_aiState is not (Idle or StandIdle or Move))
            return true;

        m_CurrentIndex = (m_CurrentIndex + 1) % (m_IndexRange + 1);
        return m_CurrentIndex == m_Owner.ActorID % m_IndexRange;
    }

    protected void AddObstacle()
    {
        m_NavMeshObstacle = Owner.GetOrAddComponent<NavigationObstacle>();
        m_NavMeshObstacle.Enabled = false;
        if (Owner.Get<CapsuleCollider>() is var capsule && capsule.Exists())
            m_NavMeshObstacle.Fit(capsule, moveThreshold: 0.5f, timeToStationary: 1);
    }
}
