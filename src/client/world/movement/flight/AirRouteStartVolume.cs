using System.Collections;
using System.Numerics;
using Engine;

/// <summary>The trigger below a waypoint in which the player takes off.</summary>
public sealed class AirRouteStartVolume : Component, ITriggerListener
{
    private const float StuckSeconds = 2, StuckDistance = 1;

    /// <summary>The landing point, a child of the landing node.</summary>
    [Optional] public SceneObject? m_Destination;
    [Optional] public SceneObject? m_ActiveEffect;
    [Optional] public SceneObject? m_DeactiveEffect;
    [Optional] public int m_volumeIndex = -1;

    private bool m_isPlayerInside;

    /// <summary>Where and when the player was last seen making headway in here; null while he follows no path.</summary>
    private (Vector3 Position, float Time)? m_NavigationStart;

    public bool Usable
    {
        get;
        set
        {
            field = value;
            if (m_ActiveEffect.Exists())
                m_ActiveEffect.Active = value;
            if (m_DeactiveEffect.Exists())
                m_DeactiveEffect.Active = !value;
        }
    } = true;

    private static PlayerController? Player => CharacterManager.instance.Exists() && PlayerController.TryGetCurrent(out var player) ? player : null;

    public void WhenEntered(Collider other)
    {
        if (!m_Destination.Exists() || Player is var player && !player.Exists() || other.Owner != player.Owner)
            return;

        m_isPlayerInside = true;
        TryTakeOff(player);
    }

    public void WhenLeft(Collider other)
    {
        if (Player is var player && player.Exists() && other.Owner == player.Owner)
            m_isPlayerInside = false;
    }

    protected override void EachFrame()
    {
        if (!m_isPlayerInside || Player is var player && !player.Exists())
            return;

        var position = player.Owner.Position;
        if (!player.APINav.IsNavigationRunning())
        {
            m_NavigationStart = null;
            return;
        }

        // A path that begins in here has its take-off behind it at once, and would lead to the landing on foot.
        if (m_NavigationStart is null && !player.m_Owner.Controllers.BattleStateController.IsBattleMode)
            TryTakeOff(player);

        var start = m_NavigationStart ??= (position, Clock.UnscaledTime);
        if (Clock.UnscaledTime - start.Time < StuckSeconds)
            return;

        m_NavigationStart = null;
        if (Vector3.Distance(start.Position, position) <= StuckDistance)
            StartRoutine(LetEnterAgain());
    }

    private void TryTakeOff(PlayerController player)
    {
        if (player.APIMoving.IsFlying || !Usable)
            return;

        if (player.m_Owner.Controllers.BattleStateController.IsBattleMode)
            UI_Alarm_Message.Warn(TextEnum.AirRouteManager_17060077);
        else if (WantsToFly(player))
            StartRoutine(TakeOff(player));
    }

    /// <summary>Who is led along a path flies only if the path says so, and who walks to a click only if he has clicked in here.</summary>
    private bool WantsToFly(PlayerController player)
    {
        var way = player.APINav;
        if (player.IsWalkingToClick)
            return Vector3.Distance(way.GetDestination(), Owner.Position) <= Owner.Get<SphereCollider>()!.Radius;
        return way.IsNavigationRunning()
            ? way.FollowsWayPoints && WayPointManager.instance.IsFlyStartNodeInPathList(Owner.Parent!.Get<WayPointNode>(), m_Destination!.Parent!.Get<WayPointNode>())
            : player.AIState is AIStateTypes.Move or AIStateTypes.Evade;
    }

    private IEnumerator TakeOff(PlayerController player)
    {
        yield return null;
        if (!player.Exists() || player.APIMoving.IsFlying || player.API.IsDead())
            yield break;
        if (!AirRouteManager.instance.TryChooseRoute(m_volumeIndex, out var group, out _))
        {
            Debug.LogWarning($"No air route can be flown from volume {m_volumeIndex}.");
            yield break;
        }

        // He would walk back to a clicked point after the landing.
        player.StopNavigation();
        PacketFlow.CS_CharacterWingState(CharacterWingStateType.UP, m_volumeIndex);
        player.APIMoving.WingFly(group, m_volumeIndex);
        player.API.SetAiState(AIStateTypes.WingFly);
        player.m_Owner.Controllers.AnimationController.SetAnimState(AnimState.WingFly);
        player.m_Owner.LivingData.MoveLock.Lock(MoveLockType.WingFly);
        player.m_Owner.LivingData.ActionLock.Lock(ActionLockType.WingFly);
    }

    /// <summary>The player is stuck in here: his entering is reported anew.</summary>
    private IEnumerator LetEnterAgain()
    {
        var triggers = Owner.GetAllBelow<Collider>().Where(static collider => collider.IsTrigger).ToList();
        triggers.ForEach(static trigger => trigger.Enabled = false);
        m_isPlayerInside = false;
        yield return null;
        triggers.ForEach(static trigger => trigger.Enabled = true);
    }
}
