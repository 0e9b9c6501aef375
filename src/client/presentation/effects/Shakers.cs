using System.Numerics;
using Engine;

namespace Brask;

/// <summary>Shakes an element of a screen when it is enabled, less and less.</summary>
public abstract class Shaker : BComponent
{
    public Vector3 m_amount;
    public float m_time;

    protected override void WhenEnabled() => Shake().Eased(Ease.Linear).Tagged(this);

    protected override void WhenDisabled() => Tweens.StopTagged(this, complete: true);

    protected abstract Tween Shake();
}

/// <summary>Shakes around the anchor, and ends on it.</summary>
[Addition]
public sealed class ShakerPosition : Shaker
{
    public void SetShakerInfo(Vector3 amount, float time) => (m_amount, m_time) = (amount, time);

    protected override Tween Shake() => rectTransform.DOShakePositionSimple(m_time, m_amount);
}

/// <summary>Turns to and fro by degrees, and ends upright.</summary>
[Addition]
public sealed class ShakerRotation : Shaker
{
    protected override Tween Shake() =>
        Owner.DOShakeRotationSimple(m_time, m_amount).WhenComplete(() => Owner.Rotation = Quaternion.Identity);
}
