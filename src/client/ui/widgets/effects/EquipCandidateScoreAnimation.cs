using System.Numerics;
using Engine;

/// <summary>The arrows on a slot that say whether a chosen item would raise or lower the totals there.</summary>
[Record]
public sealed class EquipCandidateScoreAnimation
{
    /// <summary>How far each stands aside while both are seen.</summary>
    public const float Apart = 10;

    /// <summary>From the arrow's own place, again and again.</summary>
    public Vector3[] m_MovePath = [];
    public Ease m_MoveEase = Ease.Linear;
    public float m_MoveDuration = 2;
    public float m_FadeStartAlpha = 1;
    public float m_FadeEndAlpha = 0.7f;
    public float m_FadeDuration = 2;

    public void Show(Image arrow, bool isShown)
    {
        Tweens.StopOn(arrow);
        Tweens.StopOn(arrow.Owner);
        arrow.Owner.Active = isShown;
        if (!isShown || m_MovePath.Length < 2)
            return;

        (arrow.Owner.LocalPosition, arrow.Color) = (m_MovePath[0], arrow.Color.WithAlpha(m_FadeStartAlpha));
        arrow.Owner.Follow(m_MovePath, m_MoveDuration, isCurved: false).Eased(m_MoveEase).Looped();
        arrow.FadeTo(m_FadeEndAlpha, m_FadeDuration).Looped();
    }
}
