/*
 * One shared bar is created on first use, or again when the old one no longer exists, and is
 * restarted for each cast. EachFrame works out the elapsed share from the clock, and when it
 * reaches 1 the callback runs, which for the static start is Stop.
 */
using Engine;

/// <summary>Fills while a boss casts a skill.</summary>
[PlainTemplate(false)]
public sealed class UI_Gauge_CastingBar : UI_BaseGauge
{
    private static UI_Gauge_CastingBar? castingBar;

    private float m_castingTime;
    private float m_startTime;
    private Action? m_castingEndCallBack;

    public Image m_ImageGauge;
    public Label m_Message;

    public static void StartSkillCastingBar(string text, float time)
    {
        if (!castingBar.Exists())
            castingBar = GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.GetCastingBar() : UIManager.instance.New<UI_Gauge_CastingBar>();
        castingBar.SetActiveObject(true);
        castingBar.StartCastingBar(text, time, Stop);
    }

    public static void Stop() => castingBar.ShowIf(false);

    /// <summary>A cast that still runs is dropped, and its callback with it.</summary>
    public void StartCastingBar(string text, float castingTime, Action? castingEndCallBack)
    {
        m_Message.Text = text;
        (m_castingTime, m_startTime, m_castingEndCallBack) = (castingTime, Clock.Time, castingEndCallBack);
        (CurValue, MaxValue, m_ImageGauge.Amount) = (0, 1, 0);
    }

    public override void UpdateView()
    {
        // A full bar has finished, so nothing more happens until StartCastingBar sets it back to
        // 0.
        if (CurValue >= MaxValue)
            return;

        // A cast without a positive length fills at once, which avoids a division by zero. 1.5
        // seconds into a cast of 6 gives 0.25.
        CurValue = m_castingTime > 0 ? (Clock.Time - m_startTime) / m_castingTime : MaxValue;
        m_ImageGauge.Amount = MathF.Min(CurValue, MaxValue);
        if (CurValue < MaxValue)
            return;

        // The field is emptied before the call, so a callback that starts another cast doesn't
        // have its new callback wiped.
        var callback = m_castingEndCallBack;
        m_castingEndCallBack = null;
        callback?.Invoke();
    }

    protected override void EachFrame() => UpdateView();
}
