using System.Collections;
using Engine;

/// <summary>Names the wave that begins, and goes by itself.</summary>
public sealed class UI_WaveStart : UIPopupTweenSeq
{
    private const float ShownSeconds = 1;

    public Label m_waveIndex;

    public static void ShowWaveCount(int waveIndex)
    {
        var banner = UIManager.instance.GetOrNew<UI_WaveStart>();
        banner.m_waveIndex.Text = TextEnum.Weekday_Wave.Text() + waveIndex;
        banner.CancelTimers();
        banner.CloseImmediate();
        banner.Open();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        After(ShownSeconds, Close);
    }
}

/// <summary>Counts the last three seconds of a wait. A shorter wait passes unseen.</summary>
public sealed class UI_WaitNextWave : UIBase
{
    private const float m_animationTime = 3;

    private Routine? m_coWait;

    public SceneObject m_animationObject;

    /// <param name="count">In milliseconds.</param>
    public void StartCount(float count)
    {
        if (count <= 0)
            return;
        m_coWait?.Stop();
        m_animationObject.Active = false;
        m_coWait = StartRoutine(Count(count / 1000));
    }

    private IEnumerator Count(float seconds)
    {
        if (seconds > m_animationTime)
            yield return Wait.Seconds(seconds - m_animationTime);
        m_animationObject.Active = seconds >= m_animationTime;
        yield return Wait.Seconds(Math.Min(seconds, m_animationTime));
        Close();
    }
}

/// <summary>The wave of all waves, or in a raid the time that is left.</summary>
public sealed class UI_DailyDungeonWave : UIBase
{
    private DateTime m_ExpiredTime;
    private StringUtil.UpdateTimeData m_AppliedTimeData;

    public Label m_waveCountText;

    /// <summary>Called every second once the time has run out.</summary>
    public XAction OnFinishTime { get; } = new();

    public void UpdateView(int curCount, int totalCount) => m_waveCountText.Text = $"<size=30>{curCount}</size><color=#8D94A1FF>/{totalCount}</color>";

    public void UpdateExpiredTime(float remainSeconds)
    {
        m_ExpiredTime = DeviceClock.Now.AddSeconds(remainSeconds);
        ShowTime();
    }

    protected override void WhenEnabled()
    {
        m_AppliedTimeData = new(-1, -1);
        if (GameAppPrePlay.IsPrePlay)
            Every(1, 1, ShowTime);
        else if (SceneManager.instance.Exists() && SceneManager.instance.IsRaidTypeScene())
            TickingManager.Tick_1Sec += ShowTime;
    }

    protected override void WhenDisabled()
    {
        CancelTimers();
        TickingManager.Tick_1Sec -= ShowTime;
    }

    private void ShowTime()
    {
        var left = m_ExpiredTime - DeviceClock.Now;
        StringUtil.TryUpdateTimeFormat(m_waveCountText, Math.Max(left.Minutes, 0), Math.Max(left.Seconds, 0), ref m_AppliedTimeData);
        if (left < TimeSpan.Zero)
            OnFinishTime.DoEach();
    }
}

/// <summary>How many of a weekday dungeon's item were gathered.</summary>
public sealed class UI_DailyDungeonReward : UIBase
{
    public Image m_rewardIcon;
    public Label m_rewardCount;
    /// <summary>They play when they appear.</summary>
    public SceneObject[] m_rewardEffects = [];

    public void Init(WeekDayDungeonRuleData ruleData)
    {
        m_rewardIcon.Sprite = DungeonLooks.IconOfItem(ruleData.RewardIndex);
        UpdateView(0);
    }

    public void UpdateView(int rewardCount)
    {
        foreach (var effect in m_rewardEffects)
        {
            effect.Active = false;
            effect.Active = true;
        }

        m_rewardCount.Text = $"x {rewardCount}";
    }
}

/// <summary>The banner at the end of the waves.</summary>
public sealed class UI_DailyDungeon_Result : UIBase
{
    private bool m_isClear;

    public SceneObject m_clearObject;
    public SceneObject m_failObject;
    public Label m_clearMessage;
    public Label m_failMessage;
    /// <summary>As long as the template's effects play.</summary>
    public float m_playTime = 3;

    public void SetResult(bool clear) => m_isClear = clear;

    public void SetClearMessage(string message) => m_clearMessage.Text = message;

    public void SetFailMessage(string message) => m_failMessage.Text = message;

    protected override void WhenStarted()
    {
        (m_clearObject.Active, m_failObject.Active) = (m_isClear, !m_isClear);
        After(m_playTime, Close);
    }
}

/// <summary>The time that is left for the waves; red and pulsing in its last minute.</summary>
public sealed class UI_Timer_DailyDungeon : UIBase
{
    private const float AlertSeconds = 60;

    private StringUtil.UpdateTimeData m_AppliedTimeData = new(-1, -1);

    public Label m_TextBox;
    /// <summary>Plays while it is shown.</summary>
    public SceneObject m_alert;

    public float RemainingTime { get; private set; }

    public Label TextBox => m_TextBox;

    public static UI_Timer_DailyDungeon Show(float remainSec)
    {
        var timer = UIManager.instance.GetOrNew<UI_Timer_DailyDungeon>();
        timer.RemainingTime = remainSec;
        return timer;
    }

    public static void ShowBelowWaves(float remainSec) => Show(remainSec).SetPosition(new(0, -70));

    public static void Hide() => UIManager.instance.Delete<UI_Timer_DailyDungeon>();

    protected override void EachFrame()
    {
        RemainingTime = Math.Max(0, RemainingTime - Clock.UnscaledDelta);
        m_alert.Active = RemainingTime is > 0 and < AlertSeconds;
        m_TextBox.Color = m_alert.Active ? new(1, 0, 0) : Color.White;
        StringUtil.TryUpdateTimeFormat(m_TextBox, (int)RemainingTime / 60, (int)RemainingTime % 60, ref m_AppliedTimeData);
    }
}

/// <summary>The rift of one realm, on the map of the world and for its own people only. A click leads to the raid there.</summary>
public sealed class UI_WorldRaidButton : BComponent
{
    public int m_realmIndex;
    public SceneObject[] m_relatedObjects = [];

    public void OnClickWorldRaid()
    {
        // Whoever is too weak is told so above the map.
        var isLocked = UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.DIMENSIONRAID, 0, 0);
        if (!isLocked && PacketFlow.TryGetScreen<UI_FieldMap_Popup>(out var map))
            map.OnClick_Close();
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.DIMENSION_RAID, null, -1, false);
    }

    protected override void WhenCreated()
    {
        foreach (var part in m_relatedObjects.Append(Owner))
            part.Active = (int)DungeonAccess.Realm == m_realmIndex;
    }
}
