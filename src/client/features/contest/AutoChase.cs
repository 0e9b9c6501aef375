using System.Numerics;
using Engine;

/// <summary>The way to a place or an actor of a battle that the player has chosen.</summary>
public sealed class AutoChase : RepeatedWay
{
    private const float Nearness = 3;

    private MapObjectData? m_target;

    private Vector3 Place => m_target!.MapObject.Exists() ? m_target.MapObject.Position : m_target.Position;

    /// <summary>The actor to whom the player was sent, once he is there.</summary>
    public LivingObject? Reached => IsOn && m_target!.MapObject.Exists() && Player is var player && player.Exists()
        && Vector3.Distance(player.Owner.Position, Place) <= GameApp.instance.AdjustedPlayerAutoTargetRange ? m_target.MapObject.Get<LivingObject>() : null;

    public static bool MayBegin() => !SceneManager.instance.IsLockStartBattlePlayTypeData() && TryEndReturn();

    public void Begin(MapObjectData target)
    {
        (IsOn, m_target) = (true, target);
        TrySetOut(force: true);
    }

    public void End()
    {
        IsOn = false;
        StopWay();
    }

    /// <inheritdoc cref="RepeatedWay.PauseWay"/>
    public void Pause() => PauseWay();

    protected override bool CanSetOut(bool force) => m_target is not null && base.CanSetOut(force)
        && (Player is var player && !player.Exists() || Vector3.DistanceSquared(player.Owner.Position, Place) > Nearness * Nearness);

    protected override bool SetOut(out bool needToRetry)
    {
        var hasSetOut = m_target!.MapObject.Exists() ? LeadTo(m_target.MapObject) : LeadTo(m_target.Position);
        needToRetry = !hasSetOut;
        return hasSetOut;
    }
}
