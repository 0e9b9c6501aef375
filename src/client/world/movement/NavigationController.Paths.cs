using System.Numerics;
using Engine;

public enum CanNavigationResults
{
    Ok = 0,
    FailNotGround = 1,
    FailEndNodePathPartial = 2,
    FailEndNodePathInvalid = 3,
    FailNoWayPoint = 4,
    FailNaviFounded = 5,
    Fail = 6,
}

// The destination, the waypoints on the way to it, and whether it can be reached.
public sealed partial class NavigationController
{
    private const float MIN_DIST_BETWEEN_WAYPOINT = 3;
    private const float DIST_RE_FIND_PATH = 20;
    private const float TIME_RE_FIND_PATH = 1;
    private const float NEW_WAYPOINT_TARGET_DIST = 1;

    // How far from the mesh a goal may lie: when walking there, and when asking for it.
    internal const float GoalSampleRadius = 3;
    private const float GroundSampleRadius = 10;

    private static readonly NavigationPath m_TempPath = new();

    private readonly List<WayPointNode> m_wayPointList = [];
    private readonly NavigationPath m_calculatedPath = new();
    private bool m_isNavigationRunning;
    private Vector3 m_targetPos;
    private Vector3 m_WayPointTargetPos;
    private Vector3 m_DestinationPos;
    private Vector3 m_preSearchPos;
    private float m_preSearchTime;
    private int m_PrePathCornerLength;

    /// <summary>The waypoints still to visit, the next one first.</summary>
    public List<WayPointNode> WayPointList => m_wayPointList;

    /// <summary>False on a straight way, as up to an enemy: the last search was for another goal then.</summary>
    public bool FollowsWayPoints => Vector3.Distance(m_WayPointTargetPos, m_targetPos) <= NEW_WAYPOINT_TARGET_DIST;

    private bool IsOnMesh => IsNavMeshEnable && m_navMeshAgent.IsOnMesh;

    /// <summary>Meant to be called every frame: the same goal again plans nothing. A stopped agent also needs <see cref="ResumeNavigation"/>.</summary>
    public void StartNavigation(Vector3 target, bool useWayPoint = false)
    {
        if (!IsNavMeshEnable)
            return;

        // A path that has grown means the actor was pushed off its way.
        if (m_PrePathCornerLength > 1 && m_navMeshAgent.CornerCount > m_PrePathCornerLength)
            m_DestinationPos = Vector3.Zero;

        m_targetPos = target;
        var goal = useWayPoint && WayPointManager.instance.UseWayPointScene ? NextWayPoint(target) : target;
        if (m_navMeshAgent.IsOnMesh)
        {
            SetDestination(goal);
            m_isNavigationRunning = true;
        }
        m_PrePathCornerLength = m_navMeshAgent.CornerCount;
    }

    public void StopNavigation()
    {
        if (IsSteeredByPlayer() && FieldManager.instance is var field && field.Exists())
            field.StopCoroutine_TraceQuestPosition();
        if (IsOnMesh)
            (m_navMeshAgent.IsStopped, m_isNavigationRunning) = (true, false);
    }

    public void ResumeNavigation()
    {
        if (IsOnMesh)
            (m_navMeshAgent.IsStopped, m_isNavigationRunning) = (false, true);
    }

    /// <summary>Started and not stopped; it stays so after the arrival.</summary>
    public bool IsNavigationRunning() => m_isNavigationRunning;

    /// <summary>It has come as near as it can get to where no way leads.</summary>
    public bool IsAtDeadEnd => IsOnMesh && m_navMeshAgent.PathStatus != PathStatus.Complete && !m_navMeshAgent.IsStopped && !m_navMeshAgent.IsWalking;

    public bool IsNavigationMoveState() => m_Parent.BController!.AIState is AIStateTypes.Chase or AIStateTypes.GoToSpawnPos;

    public Vector3 GetDestination() => m_targetPos;

    public float CalcStopDistance(float distance) => m_navMeshAgent.StoppingDistance + distance;

    /// <summary>In a straight line.</summary>
    public float GetRemainingDistance() => Vector3.Distance(Actor.Owner.Position, m_targetPos);

    public float GetRemainingSqrDistance() => Vector3.DistanceSquared(Actor.Owner.Position, m_targetPos);

    /// <summary>Along the path.</summary>
    public float GetNavigationRemainingDistance() => m_navMeshAgent.Exists() ? m_navMeshAgent.RemainingDistance : 0;

    public Vector3[] GetPaths()
    {
        var count = m_navMeshAgent.GetPathNonAlloc().GetCornersLessAlloc(out var corners);
        return corners[..count];
    }

    public void ClearNavigationSearchInfo()
    {
        m_targetPos = m_WayPointTargetPos = m_DestinationPos = m_preSearchPos = Vector3.Zero;
        m_preSearchTime = 0;
    }

    /// <param name="target">Moved onto the mesh; zero when there is no ground near it.</param>
    public CanNavigationResults CanNavigation(ref Vector3 target)
    {
        if (!UtilCode.Object3D.SamplePosition(target, out target, GroundSampleRadius))
            return CanNavigationResults.FailNotGround;
        if (!m_navMeshAgent.FindPath(target, m_TempPath))
            return FindWayPointNear(target).Exists() ? CanNavigationResults.Ok : CanNavigationResults.Fail;

        if (m_TempPath.Status == PathStatus.Partial)
        {
            if (FindWayPointNear(target) is var lastNode && !lastNode.Exists())
                return CanNavigationResults.FailNoWayPoint;
            if (!Navigation.FindPath(lastNode.Owner.Position, target, m_navMeshAgent.Areas, m_TempPath))
                return CanNavigationResults.Ok;
            if (m_TempPath.Status == PathStatus.Partial)
                return CanNavigationResults.FailEndNodePathPartial;
        }

        target = m_TempPath[m_TempPath.Count - 1];
        return CanNavigationResults.Ok;
    }

    private static bool IsSame(Vector3 one, Vector3 other) => Vector3.DistanceSquared(one, other) < 1e-10f;

    private bool IsSteeredByPlayer() => Actor.IsPlayer() || Actor is ControllableObject vehicle && vehicle.Player.Exists() && vehicle.Player.IsPlayer();

    /// <summary>The waypoint nearest to a target, if the graph leads there from the actor.</summary>
    private WayPointNode? FindWayPointNear(Vector3 target)
    {
        var wayPoints = WayPointManager.instance;
        var last = wayPoints.FindNearestNode(target);
        return wayPoints.HasAvailableWayPointPath(wayPoints.FindNearestNode(m_navMeshAgent.Position), last) ? last : null;
    }

    private Vector3 NextWayPoint(Vector3 target)
    {
        var position = Actor.Owner.Position;
        var isNewGoal = !FollowsWayPoints;
        var wasWarped = m_preSearchTime + TIME_RE_FIND_PATH < Clock.Time && Vector3.Distance(m_preSearchPos, position) > DIST_RE_FIND_PATH;
        (m_preSearchPos, m_preSearchTime) = (position, Clock.Time);
        if (isNewGoal)
            m_WayPointTargetPos = target;
        if (isNewGoal || wasWarped)
        {
            m_wayPointList.Clear();
            m_wayPointList.AddRange(WayPointManager.instance.FindPath(m_navMeshAgent.Position, m_WayPointTargetPos));
        }

        if (m_wayPointList is [var next, ..] && Vector3.Distance(m_navMeshAgent.Position, next.Owner.Position) <= CalcStopDistance(MIN_DIST_BETWEEN_WAYPOINT))
            m_wayPointList.RemoveAt(0);
        return m_wayPointList.Count > 0 ? m_wayPointList[0].Owner.Position : target;
    }

    private void SetDestination(Vector3 goal)
    {
        if (!IsSame(m_DestinationPos, goal) || !m_navMeshAgent.HasPath)
        {
            m_DestinationPos = goal;
            m_navMeshAgent.DropPath();
            if (!m_navMeshAgent.GoTo(goal) && UtilCode.Object3D.SamplePosition(goal, out var onMesh, GoalSampleRadius))
                m_navMeshAgent.GoTo(onMesh);
        }
        else if (m_navMeshAgent.CornerCount <= 1 && m_navMeshAgent.FindPath(goal, m_calculatedPath) && m_calculatedPath.Count > 1)
        {
            // It had arrived, and was moved away again.
            m_navMeshAgent.Follow(m_calculatedPath);
        }
    }
}
