using Engine;

/// <summary>The wider sphere of a zone, inside which its monsters keep chasing. Only leaving it counts.</summary>
public sealed class ChaseZoneCollider : Component, ITriggerListener
{
    public Zone OwnerZone => Owner.GetAbove<Zone>()!;

    void ITriggerListener.WhenEntered(Collider other) { }

    public void WhenLeft(Collider other)
    {
        if (!Zone.IsPlayerCollider(other).Exists())
        {
            OwnerZone.OnBotExit(Zone.IsBotCollider(other));
            return;
        }
        OwnerZone.OnPlayerExit();
        FieldManager.instance.OnPlayerExitZone(OwnerZone);
    }
}
