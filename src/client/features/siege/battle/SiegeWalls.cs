/*
 * Two map objects that open or close a way by what SiegeManager reports. Each applies the current
 * state when it starts, follows later changes through a callback, and takes its handler off when
 * destroyed.
 */
using Engine;

/// <summary>The back gate of a castle, which only its defenders can walk through.</summary>
public sealed class SiegeDefenseGuildWalkableWallObject : OneSideWalkableWallObject
{
    public override bool CanWalkable => SiegeManager.instance.MySiegePlayPartyType == SiegePlayParty.DEFENSE;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // Without an obstacle there is nothing to switch, so no handler is added.
        if (!m_NavMeshObstacle.Exists())
            return;
        SiegeManager.instance.OnSiegeGuildStatusReceivedCallback.Add(OnSiegeGuildStatusReceivedCallback);
        SetNavMeshObstacle();
    }

    protected override void WhenDestroyed() => SiegeManager.instance.OnSiegeGuildStatusReceivedCallback.Remove(OnSiegeGuildStatusReceivedCallback);

    private void OnSiegeGuildStatusReceivedCallback(SiegeManager siegeManager) => SetNavMeshObstacle();
}

/// <summary>Keeps the besiegers in their camps until the siege begins.</summary>
public sealed class SiegeWarWallEffect : EventObject
{
    protected override void WhenStarted()
    {
        base.WhenStarted();
        SiegeManager.instance.OnSiegeStateChanagedCallback.Add(CheckSiegeState);
        // The wall may be created after the state was set, and the callback tells only of changes.
        CheckSiegeState(SiegeManager.instance.CurrentSiegeState);
    }

    protected override void WhenDestroyed() => SiegeManager.instance.OnSiegeStateChanagedCallback.Remove(CheckSiegeState);

    private void CheckSiegeState(FIELD_STATE siegeState)
    {
        // The wall stays down at the finish; NORMAL and the cutscene keep it up.
        if (siegeState is FIELD_STATE.SIEGE_WAR_PLAYING or FIELD_STATE.SIEGE_WAR_FINISH)
            DeactiveEventObject();
        else
            ActiveEventObject();
    }
}
