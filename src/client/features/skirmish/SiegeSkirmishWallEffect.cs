/*
 * Switches its event object by the phase of the skirmish: off during play and finish, on in every
 * other state. It follows the manager's state callback from start to destruction.
 */
using Engine;
using static FIELD_STATE;

/// <summary>Keeps a realm in its camp until the fight begins.</summary>
public sealed class SiegeSkirmishWallEffect : EventObject
{
    public override void WhenEntered(Collider other) { }

    public override void WhenLeft(Collider other) { }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        SiegeSkirmishManager.instance.OnSiegeSkirmishStateChanagedCallback.Add(CheckSiegeState);
        // The callback is raised only on a change, so the current state is applied by hand.
        CheckSiegeState(SiegeSkirmishManager.instance.CurrentFieldState);
    }

    protected override void WhenDestroyed()
    {
        // The manager may be gone first when a scene is torn down.
        if (SiegeSkirmishManager.instance is var skirmish && skirmish.Exists())
            skirmish.OnSiegeSkirmishStateChanagedCallback.Remove(CheckSiegeState);
    }

    private void CheckSiegeState(FIELD_STATE state)
    {
        if (state is SIEGE_SKIRMISH_PLAY or SIEGE_SKIRMISH_FINISH)
            DeactiveEventObject();
        else
            ActiveEventObject();
    }
}
