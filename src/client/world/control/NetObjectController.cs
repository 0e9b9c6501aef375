using System.Numerics;
using Engine;

/// <summary>Walks an actor to where the server says, fast enough to be there when the next word comes.</summary>
public abstract partial class NetObjectController : BController
{
    private const float Interval = 0.2f, BattleFieldInterval = 0.6f;

    /// <summary>How far the sender aims ahead, and how far behind an actor may fall before it hurries.</summary>
    private const float Ahead = 2, Late = 10;
    private const float Slowest = 0.3f;
    private const float Tolerence = 0.1f;

    private float m_CalculatedSpeedFromServer;

    public Vector3 CurrentPosFromServer { get; private set; }

    /// <summary>Null when the actor has arrived.</summary>
    public Vector3? MoveToPosFromServer { get; private set; }

    private float Speed => m_Owner.LivingData.StatusCurrent.GetValue(StatusData.StatusTypes.MovingSpeed);

    private bool HasWay => MoveToPosFromServer is { } target &&
        new Vector2(target.X - Owner.Position.X, target.Z - Owner.Position.Z).Length() >= Tolerence;

    public void SetMoveToFromServer(Vector3 currentPosFromServer, Vector3 moveToPosFromServer)
    {
        (CurrentPosFromServer, MoveToPosFromServer) = (currentPosFromServer, moveToPosFromServer);
        var distance = Vector3.Distance(currentPosFromServer, moveToPosFromServer);
        if (distance != 0)
            m_CalculatedSpeedFromServer = (distance - Ahead) / (SceneManager.instance.IsBattleFieldScene() ? BattleFieldInterval : Interval);
    }

    public override void Clear() => MoveToPosFromServer = null;

    protected override void UpdateIdle()
    {
        if (APINav.IsNavigationRunning())
            APINav.StopNavigation();
        if (HasWay && Speed > 0 && m_Owner.LivingData.MoveLock.IsUnlock)
            API.SetAiState(AIStateTypes.Move, false, false);
    }

    protected override void UpdateMove()
    {
        if (m_Owner.LivingData.MoveLock.IsLock)
        {
            APINav.StopNavigation();
        }
        else if (HasWay)
        {
            APINav.StartNavigation(MoveToPosFromServer!.Value);
            InterpolateSpeed(MoveToPosFromServer.Value);
        }
        else
        {
            MoveToPosFromServer = null;
            API.SetAiState(AIStateTypes.Idle, false, false);
        }
    }

    private void InterpolateSpeed(Vector3 target)
    {
        var behind = Vector3.Distance(Owner.Position, target) - Vector3.Distance(CurrentPosFromServer, target);
        APINav.SetSpeed(
            behind > Late ? Speed * MathF.Log(behind)
            : m_CalculatedSpeedFromServer > 0 ? Math.Max(m_CalculatedSpeedFromServer, Slowest)
            : Speed);
    }
}

/// <summary>Moves the character of another player.</summary>
public sealed partial class NetPlayerController : NetObjectController
{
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
            API.SetAiState(AIStateTypes.Move, false, false);
    }
}
