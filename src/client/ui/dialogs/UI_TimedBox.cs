using Engine;

/// <summary>A box that does something when its time is over. The time also runs while it is hidden.</summary>
public abstract class UI_TimedBox : UIPopup, IHasDeadline
{
    public Label m_CountDownText;
    public Group m_canvasGroup;

    /// <summary>Called before the box closes.</summary>
    public Action? OnTimerExpired { get; set; }

    public bool IsVisible => m_canvasGroup.Alpha > 0;

    /// <summary>Seconds of real time.</summary>
    protected float m_RemainTime { get; set; }

    /// <summary>Hidden, it lets every touch through.</summary>
    public virtual void SetVisible(bool visible)
    {
        m_canvasGroup.Alpha = visible ? 1 : 0;
        m_canvasGroup.TakesHits = visible;
    }

    /// <param name="seconds">Until its time is over.</param>
    protected abstract string Write(int seconds);

    protected virtual float TimeToShow => m_RemainTime;

    protected virtual void WhenTimeIsOver()
    {
        OnTimerExpired?.Invoke();
        Close();
    }

    protected override void EachFrame()
    {
        if (Closed)
            return;

        m_RemainTime -= Clock.UnscaledDelta;
        if (TimeToShow < 0)
            WhenTimeIsOver();
        else
            m_CountDownText.Text = Write((int)TimeToShow);
    }
}
