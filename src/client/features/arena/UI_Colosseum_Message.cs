using Engine;

/// <summary>A line over a match. Several wait for their turn; each fades in its last second.</summary>
[PlainTemplate(false)]
public sealed class UI_Colosseum_Message : UIBase
{
    private readonly Queue<(string Text, float Seconds)> m_MessageQueue = [];
    private float m_RemainSeconds;

    public Group m_CanvasGroup;
    public Label m_Message;

    /// <summary>Nothing is said while everybody gathers.</summary>
    public void Show(string message, float duration)
    {
        if (ColosseumManager.instance.CurrentFieldState != FIELD_STATE.ARENA_ENTER)
            m_MessageQueue.Enqueue((message, duration));
    }

    public void ClearQueue() => m_MessageQueue.Clear();

    protected override void WhenEnabled() => m_CanvasGroup.Owner.Active = false;

    protected override void EachFrame()
    {
        if (m_RemainSeconds <= 0 && m_MessageQueue.TryDequeue(out var next))
            (m_Message.Text, m_RemainSeconds) = next;
        // Once it has faded, it hides no names either.
        m_CanvasGroup.Owner.Active = m_RemainSeconds > 0;
        if (m_RemainSeconds <= 0)
            return;

        m_RemainSeconds -= Clock.UnscaledDelta;
        m_CanvasGroup.Alpha = Math.Clamp(m_RemainSeconds, 0, 1);
    }
}
