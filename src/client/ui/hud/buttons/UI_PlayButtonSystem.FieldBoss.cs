/*
 * Carries the state of the conflict boss from ConflictManager into Field and shows it on the trace
 * button, its tooltip and the countdown. FieldBossTraceUpdate does the carrying, called by the
 * event handlers and once by FollowFieldBoss; OnEnableTraceBossChanged then switches the button
 * and tooltip. A press starts or clears the tracing in Field, and OnTracingChanged lights the
 * effect. The alarm button is separate: UpdateFieldBossAlarm reads it from Field and may hide the
 * shortcut menu.
 */
using Engine;

namespace Brask.UI;

// The alarm of a field boss, and the button that leads to the one after a won conflict.
public sealed partial class UI_PlayButtonSystem
{
    private double m_TraceBossTooltipShowTime = -1;
    private float m_BossWeakenRemainTime;
    /// <summary>
    /// The whole second last written to the label. It starts at -1, which no running countdown
    /// shows, so the first value is written.
    /// </summary>
    private int m_shownWeakenSeconds = -1;
    /// <summary>
    /// Mirrors whether the shortcut menu is hidden, so that repeated calls with the same value do
    /// no work.
    /// </summary>
    private bool m_ShortcutMenuHiddenForFieldBossBattle;

    public SceneObject m_TraceBoss;
    public SceneObject m_TraceBossActiveEffect;
    public SceneObject m_TraceBossTooltip;
    public Label m_TraceBossTooltipText;
    public float m_TraceBossTooltipShowTimeDuration = 3;
    public Label m_BossWeakenRemainTimeText;
    public Button m_FieldBossAlarmButton;
    public SceneObject m_FieldBossAlarmNormal;
    public SceneObject m_FieldBossAlarmActive;

    public bool ActiveTraceBoss
    {
        set => m_TraceBossActiveEffect.Active = value;
    }

    public float BossWeakenRemainSeconds
    {
        set => m_BossWeakenRemainTime = value;
    }

    /// <summary>From afar only the place of its fight is known.</summary>
    private static SceneObject? FindBoss() =>
        !LivingObject.IsNullOrDie(Field.FieldBoss) ? Field.FieldBoss!.Owner : ConflictManager.instance.CurrentConflictArea is var area && area.Exists() ? area.Owner : null;

    public static bool IsTracingBoss => Field.TracingType is TracingType.FieldBoss or TracingType.BattleFieldBoss;

    public void FieldBossTraceUpdate()
    {
        Field.EnableTraceBoss = ConflictManager.instance.IsConflictBossEnabled;
        // Zero stops the countdown, because UpdateBossWeakenRemainTime returns early at zero or
        // below.
        BossWeakenRemainSeconds = Field.EnableTraceBoss ? ConflictManager.instance.CurrentRemainSeconds : 0;
    }

    public void OnClick_TraceBoss()
    {
        // The button toggles, so two quick presses taken singly would start the tracing and cancel
        // it at once.
        LatePresses.TakeAsOne();
        // A running trace is cleared even if no boss can be found any more. With neither a living
        // boss nor a conflict area, a press that would start one does nothing.
        if (IsTracingBoss)
            Field.ClearTracing(false);
        else if (FindBoss() is var boss && boss.Exists())
            Field.StartTracingFieldBoss(boss);
    }

    public void OnClickFieldBossAlarmButton() => UI_BossAppear_Alarm.OpenDetails();

    public void SetShortcutMenuHiddenForFieldBossBattle(bool hidden)
    {
        if (hidden == m_ShortcutMenuHiddenForFieldBossBattle)
            return;

        m_ShortcutMenuHiddenForFieldBossBattle = hidden;
        // Showing goes through the layout of the current scene rather than plain activation, so
        // the menu returns as that scene wants it.
        if (hidden)
            m_SceneLayoutShortcutMenu.SetActiveObject(false);
        else
            m_SceneLayoutShortcutMenu.ReloadLayoutByCurrentSceneType();
    }

    private void InitFieldBossButtons()
    {
        ActiveTraceBoss = false;
        Field.EnableTraceBoss = false;
        m_TraceBossTooltipShowTimeDuration = ClientConfigDataTable.instance.FindFloatValue("ConflictFieldBossTooltipDuration", m_TraceBossTooltipShowTimeDuration);
        // Taken from the real state of the menu. If it is inactive at the start, the flag is true,
        // and the first call with false really loads the layout; a fixed false would make that
        // call return early.
        m_ShortcutMenuHiddenForFieldBossBattle = !m_SceneLayoutShortcutMenu.Owner.Active;
    }

    /// <summary>
    /// Subscribes before it updates, so that a change which the update makes to
    /// Field.EnableTraceBoss reaches OnEnableTraceBossChanged.
    /// </summary>
    private void FollowFieldBoss()
    {
        WhileShown.Add(ConflictManager.instance.OnConflictStateChanaged, OnConflictChanaged);
        WhileShown.Add(Field.OnFieldBossBattleStateChangedEvent, OnFieldBossBattleStateChanged);
        WhileShown.Add(Field.OnEnableTraceBossChangedEvent, OnEnableTraceBossChanged);

        // The boss may have come, or gone, while a page was open.
        FieldBossTraceUpdate();
    }

    /// <summary>
    /// The arguments of this and the next two handlers are not needed: each reads the present state
    /// anew from ConflictManager.
    /// </summary>
    private void OnConflictChanaged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state) => FieldBossTraceUpdate();

    private void OnFieldBossBattleStateChanged(bool isBattle) => FieldBossTraceUpdate();

    private void OnAreaChanged(CharacterObject player, Area? area) => FieldBossTraceUpdate();

    /// <summary>
    /// Enabling shows the button and starts the tooltip's time. Disabling hides both and also ends
    /// a trace to either kind of boss, since its button is gone.
    /// </summary>
    private void OnEnableTraceBossChanged(bool enable)
    {
        m_TraceBoss.Active = m_TraceBossTooltip.Active = enable;
        if (enable)
        {
            m_TraceBossTooltipShowTime = Clock.RealTime;
            m_TraceBossTooltipText.Text = TextDataTable.instance.GetText(TextEnum.MESSAGE_UI_ActionSlotPad_05);
        }
        else if (IsTracingBoss)
        {
            Field.ClearTracing(false);
        }
    }

    private void OnTracingChanged(TracingType prev, TracingType next)
    {
        // Both kinds of boss light the effect, but the play type changes for FieldBoss alone.
        // Without a current controller it changes too, as no reserved skill can be found.
        ActiveTraceBoss = next is TracingType.FieldBoss or TracingType.BattleFieldBoss;
        // Who fights by hand and only walks up to it to strike goes on by hand.
        if (next == TracingType.FieldBoss && !(PlayerController.TryGetCurrent(out var controller) && controller.HasReservedSkill))
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
    }

    private void UpdateBossWeakenRemainTime()
    {
        if (m_BossWeakenRemainTime <= 0)
            return;

        // Subtracts the time of one frame, so it must run once a frame; a second call would double
        // the speed.
        m_BossWeakenRemainTime -= Clock.Delta;
        var seconds = (int)m_BossWeakenRemainTime;
        if (seconds == m_shownWeakenSeconds)
            return;

        m_shownWeakenSeconds = seconds;
        // 125.4 seconds become 125 and are shown as 02:05. Minutes do not roll over into hours:
        // 3600 seconds give 60:00. The text is built once per whole second, not each frame.
        m_BossWeakenRemainTimeText.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }

    private void HideExpiredTraceBossTooltip()
    {
        // Who lies on the ground reads it when he is up again.
        if (LivingObject.IsNullOrDie(CharacterManager.instance.Player))
            m_TraceBossTooltipShowTime = Clock.RealTime;
        // With a duration of 3, a tooltip shown at 100 would end at 103; if the player lies dead
        // until 110, it ends at 113.
        if (m_TraceBossTooltip.Active && Clock.RealTime >= m_TraceBossTooltipShowTime + m_TraceBossTooltipShowTimeDuration)
            m_TraceBossTooltip.Active = false;
    }

    private void UpdateFieldBossAlarm()
    {
        // Returns before the shortcut menu is touched, so outside a field this method neither
        // hides nor restores it.
        if (!Scene.IsFieldScene())
        {
            m_FieldBossAlarmButton.ShowIf(false);
            return;
        }

        // False as well when there is no current boss opening, since the pattern does not match
        // null.
        var isOpen = Field.CurrentFieldBossOpen is { IsOpen: true, HasAchievedRewardGrade: false };
        m_FieldBossAlarmActive.Active = isOpen;
        // A boss whose reward grade is already achieved can still show the button through IsAlarm.
        // In either case the button also needs CanGoToFieldBoss.
        m_FieldBossAlarmNormal.Active = m_FieldBossAlarmButton.Owner.Active = (isOpen || Field.CurrentFieldBossOpen is { IsAlarm: true }) && Field.CanGoToFieldBoss;
        SetShortcutMenuHiddenForFieldBossBattle(Field.IsFieldBossOpenAndInvolved);
    }
}
