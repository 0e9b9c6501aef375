using System.Numerics;
using Engine;

/// <summary>
/// Decides from frame to frame what an actor does. It keeps the state that the actor is in; only
/// <see cref="LivingObjectUtilityController.SetAiState"/> changes it, and everyone hears of it in the next frame.
/// </summary>
public abstract partial class BController : Component
{
    private const float StateTimerPeriod = 1;

    public LivingObject m_Owner = null!;

    /// <summary>Height of the actor's collider in the world, 0 until its model is loaded.</summary>
    public float m_colliderHeight;

    protected internal AIStateTypes m_preAIState;
    protected internal AIStateTypes m_aiState;
    protected internal bool m_stateChanged;

    protected Vector3 m_serverPos;
    protected Vector3 m_serverTargetPos;
    private bool m_OnStateTimerStarted;

    /// <summary>Told with the actor, the state that it entered, and the one that it left.</summary>
    public XFunc<bool, LivingObject, AIStateTypes, AIStateTypes> AIStateChanged { get; } = new();

    public AIStateTypes AIState => m_aiState;

    /// <summary>The server has said where the actor is.</summary>
    public bool ServerPositionInitialized { get; private set; }

    protected LivingObjectUtilityController API => m_Owner.Controllers!.LivingObjectUtilityController;
    protected NavigationController APINav => m_Owner.Controllers!.NavigationController;
    protected MovingController APIMoving => m_Owner.Controllers!.MovingController!;

    public virtual void SetPositionFromServer(Pos3D pos, Pos3D targetPos, bool syncServerPos) =>
        (m_serverPos, m_serverTargetPos) = (UtilCode.Pos3DToVector3(pos), UtilCode.Pos3DToVector3(targetPos));

    /// <summary>Another client has decided it.</summary>
    public virtual void SetActionFromServer(
        AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState)
    { }

    public virtual void SetActionCancelable(bool enable) { }

    public virtual void ServerPositionInitialize() => ServerPositionInitialized = true;

    /// <summary>Begins anew with the actor's data: idle, or dead with all its time left.</summary>
    public virtual void InitData()
    {
        if (m_Owner.IsDie())
        {
            API.SetAiState(AIStateTypes.Respawn, false, false);
            API.SetAiState(AIStateTypes.Die, false, false);
        }
        else
        {
            API.SetAiState(AIStateTypes.Idle, false, false);
        }
    }

    /// <summary>The actor's stats have changed.</summary>
    public virtual void UpdateData(bool forceUpdateCooltime) => m_Owner.Controllers!.SetSpeed();

    public virtual void Clear() { }

    public virtual void API_SetPosition(Vector3 position)
    {
        if (m_Owner.Exists() && m_Owner.Controllers?.MovingController is var moving && moving.Exists())
            moving.SetPosition(position);
        else
            Owner.Position = position;
    }

    /// <param name="angle">Degrees in the world.</param>
    public virtual void API_SetPosition(Vector3 position, Vector3 angle)
    {
        API_SetPosition(position);
        Owner.WorldAngles = angle;
    }

    public void StartAIFunction()
    {
        if (Enabled)
            StartAIFunctionImpl();
    }

    public virtual void StopAIFunction()
    {
        AIStateChanged.Remove(OnStateChanged);
        CancelTimer(OnStateTimer);
        m_OnStateTimerStarted = false;
    }

    protected virtual void StartAIFunctionImpl()
    {
        if (!m_Owner.Exists() || m_Owner.Controllers is null || m_OnStateTimerStarted)
            return;

        AIStateChanged.Add(OnStateChanged);
        Every(StateTimerPeriod, StateTimerPeriod, OnStateTimer);
        m_OnStateTimerStarted = true;
        if (m_aiState != AIStateTypes.BossShowUp)
            API.SetAiState(AIStateTypes.Idle, false, false);
    }

    protected virtual bool OnStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState) => false;

    protected virtual void OnStateTimer() { }

    protected virtual void UpdateIdle() { }

    protected virtual void UpdateMove() { }

    /// <summary>Calls what the present state does in each frame.</summary>
    protected virtual void UpdateState()
    {
        switch (m_aiState)
        {
            case AIStateTypes.Idle or AIStateTypes.StandIdle:
                UpdateIdle();
                break;
            case AIStateTypes.Move:
                UpdateMove();
                break;
            case AIStateTypes.Respawn:
                API.SetAiState(AIStateTypes.Idle, false, false);
                break;
        }
    }

    protected override void EachFrame()
    {
        if (m_stateChanged)
        {
            m_stateChanged = false;
            AIStateChanged.Do(m_Owner, m_aiState, m_preAIState);
        }
        UpdateState();
    }

    protected override void WhenDisabled()
    {
        ServerPositionInitialized = false;
        StopAIFunction();
    }
}
