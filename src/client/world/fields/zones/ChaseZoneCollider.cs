using Engine;

/// <summary>The wider sphere of a zone, inside which its monsters keep chasing. Only leaving it counts.</summary>
public sealed class ChaseZoneCollider : Component, ITriggerListener
{
    public Zone m_zone;

    public Zone OwnerZone => m_zone;

    void ITriggerListener.WhenEntered(Collider other) { }

    public void WhenLeft(Collider other)
    {
        if (!Zone.IsPlayerCollider(other).Exists())
        {
            m_zone.OnBotExit(Zone.IsBotCollider(other));
            return;
        }
        m_zone.OnPlayerExit();
        FieldManager.instance.OnPlayerExitZone(m_zone);
    }
}
