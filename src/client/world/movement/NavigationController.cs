using System.Numerics;
using Engine;

/// <summary>Leads an actor along a path over the map.</summary>
public sealed partial class NavigationController(ControllerCollection parent)
{
    private const float TurnSpeed = 720;
    private const float Acceleration = 80;

    private NavigationAgent? m_navMeshAgent;
    private Vector3 m_targetPos;
    private bool m_isNavigationRunning;

    public bool IsNavMeshEnable => m_navMeshAgent.Exists() && m_navMeshAgent.Enabled;

    public void Init()
    {
        m_navMeshAgent = parent.Owner.Owner.Get<NavigationAgent>() is var agent && agent.Exists() ? agent : parent.Owner.Owner.Add<NavigationAgent>();
        (m_navMeshAgent.TurnSpeed, m_navMeshAgent.Acceleration) = (TurnSpeed, Acceleration);
        parent.Owner.LivingData.MoveLock.OnLockEvent += OnMoveLockChanged;
    }

    public void Clear() => parent.Owner.LivingData.MoveLock.OnLockEvent -= OnMoveLockChanged;

    /// <summary>Goes there, or as near as there is a way. The same place again costs nothing.</summary>
    public void StartNavigation(Vector3 target)
    {
        if (!m_navMeshAgent.Exists() || !m_navMeshAgent.Enabled)
            return;

        m_targetPos = target;
        m_navMeshAgent.IsStopped = false;
        m_isNavigationRunning = m_navMeshAgent.GoTo(target);
    }

    public void StopNavigation()
    {
        m_isNavigationRunning = false;
        if (m_navMeshAgent.Exists())
            m_navMeshAgent.DropPath();
    }

    /// <summary>On its way, and not there yet.</summary>
    public bool IsNavigationRunning() => m_isNavigationRunning && m_navMeshAgent.Exists() && m_navMeshAgent.IsWalking;

    public Vector3 GetDestination() => m_targetPos;

    public void SetSpeed(float speed)
    {
        if (m_navMeshAgent.Exists())
            m_navMeshAgent.Speed = speed;
        parent.AnimationController.SetMoveAnimationBlendRatioWithCurrentSpeed(speed);
    }

    public float GetSpeed() => m_navMeshAgent.Exists() ? m_navMeshAgent.Speed : 0;

    /// <summary>Puts the actor onto the mesh at that place; where there is none, just there.</summary>
    public void SetPosition(Vector3 position)
    {
        StopNavigation();
        if (!m_navMeshAgent.Exists() || !m_navMeshAgent.Warp(position))
            parent.Owner.Owner.Position = position;
    }

    /// <summary>A short way at once, along the edges of the mesh where it ends.</summary>
    public void Move(Vector3 way)
    {
        if (m_navMeshAgent.Exists() && m_navMeshAgent.IsOnMesh)
            m_navMeshAgent.Move(way);
        else
            parent.Owner.Owner.Position += way;
    }

    private void OnMoveLockChanged(bool isLock, uint lockFlag)
    {
        if (isLock)
            StopNavigation();
    }
}
