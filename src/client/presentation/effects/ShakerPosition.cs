using System.Numerics;
using Engine;

namespace Brask;

/// <summary>Shakes an element of a screen around its anchor when it is enabled, less and less.</summary>
[Addition]
public sealed class ShakerPosition : BComponent
{
    public Vector3 m_amount;
    public float m_time;

    public void SetShakerInfo(Vector3 amount, float time) => (m_amount, m_time) = (amount, time);

    protected override void WhenEnabled() => Tweens.Value(0, 1, m_time, Shake).Tagged(this);

    protected override void WhenDisabled() => Tweens.StopTagged(this, complete: true);

    private static float Swing() => Chance.Source.NextSingle() * 2 - 1;

    private void Shake(float progress)
    {
        if (this.Exists())
            rectTransform.Place = new Vector2(m_amount.X * Swing(), m_amount.Y * Swing()) * (1 - progress);
    }
}
