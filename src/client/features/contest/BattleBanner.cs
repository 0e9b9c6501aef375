/// <summary>A banner across the field that goes by itself.</summary>
public sealed class BattleBanner : UI_TweenEffectItem
{
    private Action? m_whenGone;

    /// <param name="showDuration">Seconds between its opening and its closing.</param>
    public void Show(float showDuration, Action whenGone)
    {
        m_whenGone = whenGone;
        Owner.Active = true;
        Show(showDuration);
    }

    protected override void OnCloseComplete()
    {
        Owner.Active = false;
        var whenGone = m_whenGone;
        m_whenGone = null;
        whenGone?.Invoke();
    }
}
