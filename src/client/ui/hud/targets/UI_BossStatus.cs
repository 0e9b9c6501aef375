/*
 * Shows a boss's name, health, fury countdown and expiry countdown in a panel that is driven
 * through static methods. Show and PrePlayShow lead to Begin, which stores the panel, the boss and
 * the times, and Initialize then fills the view. Health arrives through bindings made in
 * WhenEnabled, while EachFrame drives the timers. The static m_bossObject survives Stop, so Resume
 * can bring the same fight back; Hide ends it. Turns with the target panel rest on a flag kept
 * there, which TakeTurnWithTargetStatus sets and Hide clears.
 */
using Engine;

/// <summary>The panel of the boss that is being fought. There is one at most; it takes turns with <see cref="UI_TargetStatus"/>.</summary>
[PlainTemplate(false)]
public sealed class UI_BossStatus : UIBase
{
    public const string UINAME_BOSS = "UI_BossStatus";
    public const string UINAME_RAIDBOSS = "UI_BossRaidStatus";
    private const float FuryWarningSeconds = 60;

    private static UI_BossStatus? m_uiBossStatus;
    private static MonsterObject? m_bossObject;

    /// <summary>
    /// A moment on Clock.RealTime, not a remainder: 180 seconds left at time 1000 are stored as
    /// 1180.
    /// </summary>
    private double m_ExpireTime;
    private float m_remainTimeToFury;
    /// <summary>
    /// The last whole second written to the fury label, so the text is formatted when the second
    /// changes and not in each frame. The -1 differs from an ordinary countdown value and so forces
    /// the first write.
    /// </summary>
    private int shownFurySeconds = -1;
    private StringUtil.UpdateTimeData m_AppliedTimeData;

    public UI_BaseGauge m_uiGauge;
    public Label m_uiBossName;
    public SceneObject m_uiFuryTimerBG;
    public Label m_uiFuryTimer;
    public SceneObject m_IconHard;
    public Color m_furyTimerColorNormal = Color.White;
    public TweenTextColor m_uiFuryWarningTweener;
    [Optional] public SceneObject? m_uiManualTargetFocusing;
    public Label m_uiExpireTimer;
    public Image m_AttributeIcon;
    public SceneObject m_Attributae;

    /// <summary>Tells the boss when the panel appears, and null when it goes.</summary>
    public static XAction<LivingObject?> OnTargetChanged { get; } = new();

    /// <summary>
    /// Null when the panel is not showing, even if m_bossObject still holds the boss for Resume.
    /// </summary>
    public static MonsterObject? ShownBoss => IsUIShowing() ? m_bossObject : null;

    private static UI_TargetStatus? TargetStatus =>
        !GameAppPrePlay.IsPrePlay && PlayerSide.Controller is var controller && controller.Exists() ? controller.UITargetStatus : null;

    public static void Show(MonsterObject? monsterObject, bool isRaid, float remainTimeToFury, float remainTimeToExpire)
    {
        // The same boss with an existing panel is left as it is, so repeated calls do not restart
        // the timers.
        if (!monsterObject.Exists() || (monsterObject == m_bossObject && m_uiBossStatus.Exists()))
            return;

        // The old panel signs off first; deleted alone, it would do so after the new one has told its boss.
        Stop();
        if (m_uiBossStatus.Exists())
            UIManager.instance.Delete(m_uiBossStatus.uiFrame);

        // Set ahead of New, because WhenEnabled reads it to bind the health and announce the boss,
        // and may run before Begin does.
        m_bossObject = monsterObject;
        Begin(UIManager.instance.New<UI_BossStatus>(isRaid ? UINAME_RAIDBOSS : UINAME_BOSS), monsterObject, remainTimeToFury, remainTimeToExpire);
    }

    /// <summary>
    /// The caller supplies the panel here, so none is created or deleted. A missing boss leaves the
    /// current state untouched.
    /// </summary>
    public static void PrePlayShow(UI_BossStatus? uiBossStatus, MonsterObject? monsterObject, float remainTimeToFury, float remainTimeToExpire)
    {
        if (monsterObject.Exists())
            Begin(uiBossStatus, monsterObject, remainTimeToFury, remainTimeToExpire);
    }

    /// <summary>Makes room for another target, and keeps the boss.</summary>
    public static void Stop() => m_uiBossStatus.ShowIf(false);

    public static void Resume() => m_uiBossStatus.ShowIf(true);

    public static void Hide()
    {
        Stop();
        UI_Gauge_CastingBar.Stop();
        m_bossObject = null;
        // With the flag gone, a later Hide of the target panel no longer calls Resume for a fight
        // that is over.
        if (TargetStatus is var status && status.Exists())
            status.RemoveBossStatus();
    }

    /// <summary>Either panel can be the first to arrive.</summary>
    public static void TakeTurnWithTargetStatus()
    {
        if (!m_bossObject.Exists() || TargetStatus is var status && !status.Exists())
            return;

        // Has to precede status.Hide below, which calls Resume only when this flag is set.
        status.AddBossStatus();
        var controller = PlayerSide.Controller!;
        // The target panel gives way unless the player has chosen an enemy other than the boss by
        // hand. In that case the boss panel steps back, provided the other one is on screen.
        if (!controller.IsManualTargetEnemy() || controller.ManualTarget == m_bossObject)
            status.Hide();
        else if (status.IsVisible)
            Stop();
    }

    public static bool IsUIShowing() => m_uiBossStatus.Exists() && m_uiBossStatus.IsLive;

    public void SetHpLineCount(int bossID)
    {
        // At least one bar, so a configured 0 becomes 1. With another kind of gauge, or no config
        // for the boss, the count is left alone.
        if (m_uiGauge is UI_GaugeNested bars && BossConfigDataTable.instance.Get(bossID) is { } config)
            bars.MaxBarCount = Math.Max(1, config.HpLineCount);
    }

    public void OnUpdateBossHP(float hp, ParameterType parameter)
    {
        m_uiGauge.CurValue = hp;
        m_uiGauge.UpdateView();
    }

    public void OnUpdateBossMaxHP(float value, ParameterType parameter)
    {
        m_uiGauge.MaxValue = value;
        m_uiGauge.UpdateView();
    }

    /// <summary>Chooses the boss by hand, or lets the chosen target go.</summary>
    public void OnClickBody()
    {
        if (PlayerSide.Controller is var controller && !controller.Exists())
            return;

        LatePresses.TakeAsOne();
        // Whatever target was chosen is let go, not just this boss: with another enemy chosen, the
        // first click clears it and the second chooses the boss.
        if (controller.IsManualTargetExist())
        {
            controller.ClearManualTarget();
        }
        else
        {
            controller.ManualTargeting(m_bossObject);
            if (!GameAppPrePlay.IsPrePlay && UIManager.instance.Get<UI_PlayButtonSystem>() is var buttons && buttons.Exists())
                buttons.OnClick_PartyStatusItem();
        }
        controller.UpdateTopGaugeUI();
    }

    /// <summary>
    /// The height replaces Y instead of being added to it, so repeated reports do not pile up; 80
    /// gives Y = -80.
    /// </summary>
    public void OnConflictUIHeightChanged(float conflictUIHeight) => rectTransform.Place = rectTransform.Place with { Y = -conflictUIHeight };

    protected override void WhenEnabled()
    {
        m_AppliedTimeData = new(-1, -1);
        // Without a boss there is nothing to bind or announce, so m_bossObject has to be set
        // before the panel is enabled.
        if (!m_bossObject.Exists())
            return;

        WhileShown.Bind(m_bossObject.LivingData.Health, OnUpdateBossHP);
        WhileShown.Bind(m_bossObject.LivingData.MaxHealth, OnUpdateBossMaxHP);
        OnTargetChanged.DoEach(m_bossObject);
    }

    protected override void WhenDisabled() => OnTargetChanged.DoEach(null);

    protected override void EachFrame()
    {
        if (!GameAppPrePlay.IsPrePlay)
        {
            UpdateFuryTimer();
            UpdateExpireTimer();
        }
        if (PlayerSide.Controller is var controller && controller.Exists())
            m_uiManualTargetFocusing.ShowIf(controller.IsManualTargetExist() && controller.ManualTarget == m_bossObject);
    }

    private static void Begin(UI_BossStatus? panel, MonsterObject boss, float remainTimeToFury, float remainTimeToExpire)
    {
        if (!panel.Exists())
            return;

        (m_uiBossStatus, m_bossObject) = (panel, boss);
        (panel.m_remainTimeToFury, panel.m_ExpireTime) = (remainTimeToFury, Clock.RealTime + remainTimeToExpire);
        panel.Initialize(boss);
    }

    private void Initialize(MonsterObject boss)
    {
        var (data, player, scene) = (boss.MonsterData, PlayerSide.Player, SceneManager.instance);
        // The difficulty is relative to the player's character; with no player it counts as
        // Normal.
        var difficulty = player.Exists() ? CommonConfigData.GetReviseType(player.CharacterData, data) : CommonConfigData.ReviseTypes.Normal;
        SetHpLineCount(data.ID);
        m_uiBossName.Color = CommonConfigData.GetReviseColorInWindow(difficulty);
        m_uiBossName.Text = boss.MobType is E_MOB_TYPE.BOSS or E_MOB_TYPE.USER_APPEARANCE_ELITE
            ? TextDataTable.instance.GetTextFormat(TextEnum.UI_BossStatus_100155, data.Name)
            : data.Name;
        if (!GameAppPrePlay.IsPrePlay)
        {
            m_IconHard.Active = difficulty == CommonConfigData.ReviseTypes.Hard;
            AttributeMarker.Show(m_Attributae, m_AttributeIcon, boss);
            TakeTurnWithTargetStatus();
        }

        if (Owner.Get<BVerticalLayoutElement>() is var element && element.Exists())
            element.Size = scene.IsRaidTypeScene() || scene.IsBattleFieldScene() || scene.IsGuildHallScene() ? 60 : 120;
        // Brings the timers and the focus mark up to date at once instead of at the next frame.
        // Outside pre-play it also takes one Clock.Delta off a running fury time.
        EachFrame();
    }

    private void UpdateFuryTimer()
    {
        var isCounting = m_remainTimeToFury > 0;
        m_uiFuryTimerBG.Active = m_uiFuryTimer.Owner.Active = isCounting;
        if (!isCounting)
            return;

        m_remainTimeToFury -= Clock.Delta;
        m_uiFuryWarningTweener.Enabled = m_remainTimeToFury < FuryWarningSeconds;
        // The tweener may have left the label in another colour, so the normal one is put back
        // while it is off.
        if (!m_uiFuryWarningTweener.Enabled)
            m_uiFuryTimer.Color = m_furyTimerColorNormal;

        // The cast drops the fraction: 125.4 gives 125, shown as 2 and 5. A last step from 0.01 to
        // -0.006 still gives 0, and the next call hides the timer.
        var seconds = (int)m_remainTimeToFury;
        if (seconds != shownFurySeconds)
            m_uiFuryTimer.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_BossStatus_100156, seconds / 60, seconds % 60);
        shownFurySeconds = seconds;
    }

    private void UpdateExpireTimer()
    {
        // At zero or below the label is hidden, so a boss begun with no time to expire does not
        // show it at all.
        var remaining = (float)(m_ExpireTime - Clock.RealTime);
        m_uiExpireTimer.ShowIf(remaining > 0);
        if (remaining > 0)
            StringUtil.TryUpdateTimeFormat(m_uiExpireTimer, remaining, ref m_AppliedTimeData);
    }
}
