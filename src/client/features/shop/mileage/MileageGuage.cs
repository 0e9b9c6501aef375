/*
 * Shows progress on a mileage track as a bar and as a count, each with its own animation. The bar
 * is moved by a tween that StartAnimateSlider starts, while the count is worked out from the clock
 * whenever AnimateTextUI is called, until the end time set by StartAnimation is reached.
 */
using Engine;

/// <summary>A mileage track's bar, and its count that runs up. The screen that has it calls <see cref="AnimateTextUI"/> every frame.</summary>
public sealed class MileageGuage : BComponent
{
    private Tween? m_sliding;
    private float m_TextAniStartTime, m_TextAniEndTime;
    private bool m_TextAnimationEnd = true;
    private int m_TextAniEndValue, m_TextAniGoalValue;

    public Slider m_TierSlider;
    public Label m_TierPercent;

    public void SetActiveSlider(bool active) => m_TierSlider.ShowIf(active);

    public void StartAnimateSlider(float startValue, float targetValue, float duration)
    {
        // A tween still running would go on writing to the slider beside the new one.
        m_sliding?.Stop();
        m_TierSlider.Value = duration > 0 ? startValue : targetValue;
        m_sliding = duration > 0 ? Tweens.Value(startValue, targetValue, duration, value => m_TierSlider.Value = value) : null;
    }

    /// <summary>The count runs up from 0, or down from the goal when it ends at 0.</summary>
    public void StartAnimation(int textAniStartValue, int textAniEndValue, int goalValue, float duration)
    {
        (m_TextAniEndValue, m_TextAniGoalValue, m_TextAnimationEnd) = (textAniEndValue, goalValue, false);
        (m_TextAniStartTime, m_TextAniEndTime) = (Clock.Time, Clock.Time + duration);
        ShowCount(textAniStartValue);
        AnimateTextUI();
    }

    public void AnimateTextUI()
    {
        if (m_TextAnimationEnd)
            return;

        // Tested before the division below, so a duration of 0 shows the end value at once and
        // never divides by zero.
        m_TextAnimationEnd = Clock.Time >= m_TextAniEndTime;
        if (m_TextAnimationEnd)
        {
            ShowCount(m_TextAniEndValue);
            return;
        }

        var part = (Clock.Time - m_TextAniStartTime) / (m_TextAniEndTime - m_TextAniStartTime);
        // Halfway to an end value of 40 shows 20; with an end value of 0 and a goal of 100, a
        // quarter of the time shows 75.
        ShowCount((int)(m_TextAniEndValue >= 1 ? part * m_TextAniEndValue : (1 - part) * m_TextAniGoalValue));
    }

    protected override void WhenDestroyed() => m_sliding?.Stop();

    private void ShowCount(int count) => m_TierPercent.Text = TextEnum.UI_SHOP_TIER_TEXT_POINT_02.Text(count, m_TextAniGoalValue);
}
