using Engine;

/// <summary>The wider sphere of a zone, inside which its monsters keep chasing. Only leaving it counts, and standing up in it.</summary>
public sealed class ChaseZoneCollider : Component, ITriggerListener
{
    public Zone OwnerZone => Owner.GetAbove<Zone>()!;

    public void WhenEntered(Collider other)
    {
        if (OwnerZone.AwaitsPlayer && Zone.IsPlayerCollider(other).Exists())
            OwnerZone.WhenEntered(other);
    }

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
