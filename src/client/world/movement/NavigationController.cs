/*
 * Sets up and switches the navigation agent of one actor: its size, speed, avoidance priority and
 * the mesh areas it may enter. The constructor gets the agent and turns it off; Init then gives it
 * its size and steering values and subscribes to the actor's locks, and Clear takes the
 * subscriptions back. SetEnable runs through SwitchAgent, which coordinates the agent with the
 * obstacle that some actors have. A move lock stops navigation, a push lock changes the priority
 * for as long as it holds, and siege scenes add the areas of the actor's own side to the mask.
 */
using System.Numerics;
using Engine;

/// <summary>The areas that maps give their navigation mesh. An area's bit in a mask is 1 shifted left by its value.</summary>
public enum NavigationAreas
{
    Walkable = 0,
    NotWalkable = 1,
    Jump = 2,
    /// <summary>
    /// Areas 3 to 5 are missing from the default mask: 8 + 16 + 32 is 56, whose complement is -57.
    /// OpenArea adds them one by one.
    /// </summary>
    SiegeDefenseWalkable = 3,
    TarskWalkable = 4,
    HollinWalkable = 5,

    /// <summary>A mask: every area but those that belong to one side.</summary>
    DefaultAreaMask = ~(1 << SiegeDefenseWalkable | 1 << TarskWalkable | 1 << HollinWalkable),
}

/// <summary>Wraps an actor's navigation agent. The agent steers; callers decide when the actor has arrived.</summary>
public sealed partial class NavigationController
{
    private const float NAVIGATION_ANGULAR_SPEED = 7200;
    private const float NAVIGATION_ACCELARATION = 80;
    private const float AgentSizeRatio = 0.7f;

    /// <summary>A field boss is huge; with its full width it could not pass where players do.</summary>
    private const float FieldBossRadiusRatio = 0.2f;
    private const int WeakestPriority = 99;

    private readonly ControllerCollection m_Parent;
    private readonly NavigationAgent m_navMeshAgent;
    /// <summary>
    /// Kept by SetAvoidancePriority so that the end of a push lock can restore it.
    /// </summary>
    private int m_DefaultAvoidancePriority;

    public NavigationController(ControllerCollection parent)
    {
        // Must come first, because Actor reads its owner through m_Parent.
        m_Parent = parent;
        m_navMeshAgent = Actor.Owner.GetOrAddComponent<NavigationAgent>();
        m_navMeshAgent.Enabled = false;
        m_navMeshAgent.Areas = (int)NavigationAreas.DefaultAreaMask;
    }

    public NavigationAgent NavMeshAgent => m_navMeshAgent;

    public bool IsNavMeshEnable => m_navMeshAgent.Exists() && m_navMeshAgent.Enabled;

    public float Radius
    {
        get => m_navMeshAgent.Radius;
        set => m_navMeshAgent.Radius = value;
    }

    private LivingObject Actor => m_Parent.Owner;
    /// <summary>
    /// False for a monster that closes its place: its agent is kept off, and SetPosition moves its
    /// object directly.
    /// </summary>
    private bool MayMove => Actor is not MonsterObject { ClosesItsPlace: true };

    /// <summary>
    /// Needs the actor's LivingData, which the subscriptions use without a check.
    /// </summary>
    public void Init()
    {
        SetPassCollider(false);
        InitNaveMeshAgent();
        InitRigidBody();

        // Takes back what an earlier Init subscribed, so that a repeated Init does not attach the
        // lock handlers twice.
        Clear();
        Actor.LivingData.MoveLock.OnLockEvent += OnMoveLockChanged;
        Actor.LivingData.NavAgentPushLock.OnLockEvent += OnNavAgentPushLockChanged;
        if (Actor is CharacterObject && SceneManager.instance.Exists())
            OpenAreasOfOwnSide(SceneManager.instance);
    }

    /// <summary>
    /// Also undoes what SetTurns and SetAcceleration have changed.
    /// </summary>
    public void InitNaveMeshAgent() => (m_navMeshAgent.TurnSpeed, m_navMeshAgent.Acceleration) = (NAVIGATION_ANGULAR_SPEED, NAVIGATION_ACCELARATION);

    public void InitRigidBody()
    {
        if (Actor.Owner.Get<Body>() is var body && body.Exists())
            (body.Falls, body.IsDriven) = (false, true);
    }

    public void Clear()
    {
        if (Actor.LivingData is { } data)
        {
            data.MoveLock.OnLockEvent -= OnMoveLockChanged;
            data.NavAgentPushLock.OnLockEvent -= OnNavAgentPushLockChanged;
        }
        // Outside the check above, since this callback hangs on the manager and not on the actor's
        // data.
        SiegeManager.instance.OnSiegeGuildStatusReceivedCallback.Remove(OnSiegeGuildStatusReceivedCallback);
    }

    /// <summary>While it is on, the agent has no size and passes through other agents.</summary>
    public void SetPassCollider(bool enable)
    {
        // Without a controller there are no collider sizes to derive from, so the agent keeps its
        // present size, whatever is asked.
        if (m_Parent.BController is var controller && !controller.Exists())
            return;

        // Only the radius differs for a field boss: a collider radius of 5 gives 1 instead of 3.5,
        // while the height is scaled by 0.7 for both.
        var radiusRatio = Actor is MonsterObject { MobType: E_MOB_TYPE.FIELD_BOSS } ? FieldBossRadiusRatio : AgentSizeRatio;
        (m_navMeshAgent.Height, m_navMeshAgent.Radius) = enable
            ? (0, 0)
            : (controller.m_origianlColliderHeight * AgentSizeRatio, controller.m_originalColliderRadius * radiusRatio);
    }

    public void SetPosition(Vector3 position)
    {
        if (!m_navMeshAgent.Exists())
            return;

        // Turns the agent on even if a caller had switched it off, and before Warp is tried. If
        // the agent must stay off or Warp reports failure, the object itself is moved.
        m_navMeshAgent.Enabled = MayMove;
        if (!MayMove || !m_navMeshAgent.Warp(position))
            Actor.Owner.Position = position;
    }

    public void SetSpeed(float speed)
    {
        m_navMeshAgent.Speed = speed;
        // Keeps the move animation in step with the agent; without an AnimationController only the
        // agent gets the speed.
        m_Parent.AnimationController?.SetMoveAnimationBlendRatioWithCurrentSpeed(speed);
    }

    public float GetSpeed() => m_navMeshAgent.Speed;

    /// <summary>Whether the actor faces the way it goes.</summary>
    public void SetTurns(bool enable) => m_navMeshAgent.TurnSpeed = enable ? NAVIGATION_ANGULAR_SPEED : 0;

    public void SetAcceleration(float acceleration) => m_navMeshAgent.Acceleration = acceleration;

    public float GetAcceleration() => m_navMeshAgent.Acceleration;

    public void SetStoppingDistance(float distance) => m_navMeshAgent.StoppingDistance = distance;

    /// <summary>
    /// The height at which the agent is in the world, not its size.
    /// </summary>
    public float GetHeight() => m_navMeshAgent.Position.Y;

    /// <param name="priority">0 gives way to nobody, 99 to everybody.</param>
    public void SetAvoidancePriority(int priority) => m_navMeshAgent.Priority = m_DefaultAvoidancePriority = priority;

    /// <summary>
    /// During a push lock this is normally WeakestPriority, not the remembered default.
    /// </summary>
    public int GetAvoidPriority() => m_navMeshAgent.Priority;

    public void SetEnable(bool enable) => SwitchAgent(enable, !enable);

    public void SetEnable(bool enableAgent, bool enableAObstacle)
    {
        // A vehicle without a player gets no agent. The whole call is dropped then, so its
        // obstacle stays as it was too; switching the agent off is let through.
        if (!enableAgent || Actor is not ControllableObject vehicle || vehicle.Player.Exists())
            SwitchAgent(enableAgent, enableAObstacle);
    }

    public void AgentEableForMovingController(bool enable)
    {
        if (m_navMeshAgent.Exists())
            m_navMeshAgent.Enabled = enable && MayMove;
    }

    /// <summary>Switches the obstacle that an actor of another player is while it stands; false for actors that have none.</summary>
    public bool SetNavMeshObstacle(bool enable)
    {
        switch (m_Parent.BController)
        {
            case NetPlayerController player:
                player.SetNavMeshObstacle(enable);
                return true;
            case NetControllableObjectController vehicle:
                vehicle.SetNavMeshObstacle(enable);
                return true;
            default:
                // Tells SwitchAgent that no hole in the mesh has to close, so the agent may be
                // switched at once.
                return false;
        }
    }

    /// <summary>An agent that replaces an obstacle comes on later, when the hole in the mesh has closed.</summary>
    private void SwitchAgent(bool enableAgent, bool enableObstacle)
    {
        // Off first, so that an obstacle coming on does not meet the actor's own running agent.
        AgentEableForMovingController(false);
        if (SetNavMeshObstacle(enableObstacle))
            m_Parent.HelpController!.AgentChange(enableAgent);
        else
            AgentEableForMovingController(enableAgent);
    }

    private void OpenAreasOfOwnSide(SceneManager scenes)
    {
        if (scenes.IsSiegeWarScene())
        {
            // Subscribed before the direct call, because that call removes the subscription again
            // if the side is already known.
            SiegeManager.instance.OnSiegeGuildStatusReceivedCallback.Add(OnSiegeGuildStatusReceivedCallback);
            OnSiegeGuildStatusReceivedCallback(SiegeManager.instance);
        }
        else if (scenes.IsSiegeSkirmishScene() && Actor.Realm is E_REALM.TARSK or E_REALM.HOLLIN)
        {
            OpenArea(Actor.Realm == E_REALM.TARSK ? NavigationAreas.TarskWalkable : NavigationAreas.HollinWalkable);
        }
    }

    private void OnSiegeGuildStatusReceivedCallback(SiegeManager siegeManager)
    {
        var party = siegeManager.GetSiegePlayPartyType(Actor.GuildNumber);
        // The side is not known yet; the subscription stays, and the next status tries again.
        if (party == SiegePlayParty.INVALID)
            return;

        if (party == SiegePlayParty.DEFENSE)
            OpenArea(NavigationAreas.SiegeDefenseWalkable);
        // A known side ends the waiting, also one that opens no area.
        siegeManager.OnSiegeGuildStatusReceivedCallback.Remove(OnSiegeGuildStatusReceivedCallback);
    }

    /// <summary>
    /// Sets one bit and keeps the rest: area 3 adds 8, which turns the default -57 into -49.
    /// </summary>
    private void OpenArea(NavigationAreas area) => m_navMeshAgent.Areas |= 1 << (int)area;

    private void OnMoveLockChanged(bool isLock, uint lockFlag)
    {
        // The end of a lock does not resume the way that its start has stopped.
        if (!isLock)
            return;

        StopNavigation();
        // The chases below are kept by shared managers, so a lock on some other actor must not end
        // them.
        if (!Actor.IsPlayer())
            return;

        ConflictManager.instance.StopConflictChase();
        GuildWarManager.instance.StopGuildWarChase();
        SiegeManager.instance.StopSiegeChase();
    }

    /// <summary>
    /// With a default of 50, the lock sets 99 and its end brings back 50.
    /// </summary>
    private void OnNavAgentPushLockChanged(bool isLock, uint lockFlag) => m_navMeshAgent.Priority = isLock ? WeakestPriority : m_DefaultAvoidancePriority;
}
