/*
 * Runs the dungeon clock locally and lets server times correct it. EachFrame derives the elapsed
 * time from m_startTime and redraws when the whole second changes; OnPaused moves m_startTime so
 * that pauses do not count. The rule of the current dungeon, read once in WhenStarted, turns the
 * seconds into stars.
 */
using Engine;

/// <summary>The time played in a dungeon, and the stars that a clear would earn now. The server's clock has the last word.</summary>
public sealed class UI_Timer_Dungeon : UIBase
{
    private const int SecondsBetweenSyncs = 10;

    private IndunRuleData? m_indunRuleData;
    private StringUtil.UpdateTimeData m_AppliedTimeData = new(-1, -1);
    private double m_startTime, m_pauseTime;
    private int m_currentTime;
    private bool m_updateTimer;

    public SceneObject m_StarObject;
    public SceneObject[] m_ratingImg = [];
    public SceneObject m_ratingInfoObject;
    public Label m_ratingDesc;
    public Label m_timerText;

    /// <summary>
    /// Without a rule the stars are shown too, since null is not false; SetDungeonTime then gives
    /// the full number.
    /// </summary>
    private bool ShowsStars => m_indunRuleData?.IsGraded != false;

    public void SetDungeonTime(uint elapsedSec)
    {
        StringUtil.TryUpdateTimeFormat(m_timerText, (int)elapsedSec / 60, (int)elapsedSec % 60, ref m_AppliedTimeData);
        DungeonLooks.ShowStars(m_ratingImg, m_indunRuleData?.GetStars((int)elapsedSec) ?? IndunRuleData.MaxStars);
    }

    public void OnClickTimer() => m_ratingInfoObject.Active = ShowsStars && !m_ratingInfoObject.Active;

    protected override void WhenStarted()
    {
        // The timer can be stopped here but not started; that is left to OnPaused.
        WhileAlive.Add(FieldManager.instance.OnDungeonStateChanged, state => m_updateTimer &= state != FIELD_STATE.INDUN_IDLE);
        WhileAlive.Add(FieldManager.instance.OnDungeonPausedEvent, OnPaused);
        m_indunRuleData = DungeonAccess.CurrentRule;
        m_StarObject.Active = ShowsStars;
        if (m_indunRuleData is { ClearTimeMin: var fast, ClearTimeMax: var slow })
            m_ratingDesc.Text = TextEnum.Dungeon_StarTimes.Text(fast / 60, fast % 60, slow / 60, slow % 60, slow / 60, slow % 60);
        SetDungeonTime(0);
        OnPaused(false, 0);
    }

    protected override void EachFrame()
    {
        var elapsed = (int)(Clock.Time - m_startTime);
        if (!m_updateTimer || elapsed == m_currentTime)
            return;
        m_currentTime = elapsed;
        SetDungeonTime((uint)elapsed);
        // Reached once per whole second, so at 10, 20, 30 and so on a single request goes out.
        if (elapsed % SecondsBetweenSyncs == 0)
            PacketFlow_Indun.CS_IndunPlayPause(false);
    }

    /// <summary>The server tells whole seconds. Within the one that it has told, the time shown so far goes on.</summary>
    private void OnPaused(bool paused, float currentTime)
    {
        // While paused, the time counts up to the pause. Told 20, a local 20.4 stays, 19.7 becomes
        // 20 and 22 becomes 21. Told 0, both limits are 0 and the clock starts afresh, as
        // WhenStarted needs.
        var played = Math.Clamp((m_updateTimer ? Clock.Time : m_pauseTime) - m_startTime, currentTime, currentTime + Math.Min(currentTime, 1));
        (m_updateTimer, m_pauseTime, m_startTime) = (!paused, Clock.Time, Clock.Time - played);
    }
}
