/*
 * Draws the card of one event dungeon and keeps its reset countdown running. UpdateView stores the
 * rule and fills the parts in a fixed order, since the entry limit may overwrite the text of the
 * opening condition. The countdown is a per-minute callback on TimeScheduleManager, registered
 * only for an opened dungeon whose entries are used up, and removed when the card is disabled. The
 * attribute card adds stars and the way to the entrance.
 */
using Engine;
using ResetKind = EventDungeonRuleData.ResetKind;

/// <summary>The card of an event dungeon, made from its <see cref="EventDungeonRuleData"/>.</summary>
public abstract class UI_EventDungeonSlot : ScrollViewSlot
{
    public Label m_TitleText;
    public Label m_OpenEndTimeText;
    public Label m_OpenConditionText;
    public Label m_EnterLimitCountDescriptionText;
    public Label m_EnterLimitCountText;
    public Label m_DifficultyText;
    public Label m_AttackPointText;
    public Label m_DefensePointText;
    public Image m_Image;
    public UI_AttributeIcons m_AttributeIcons;
    public SceneObject m_OpenConditionObject;
    public SceneObject m_CanEnterButtonObject;
    public SceneObject m_CantEnterButtonObject;

    /// <summary>
    /// Null when the slot receives no event dungeon rule; the card then shows empty texts and
    /// cannot be entered.
    /// </summary>
    protected EventDungeonRuleData? m_EventDungeonRuleData { get; private set; }

    protected IndunRuleData? m_IndunRuleData => IndunRuleDataTable.instance.GetItemFromPool(m_EventDungeonRuleData?.EventDungeonIndex ?? 0);

    protected bool m_IsOpened => m_EventDungeonRuleData is { IsOpened: true };

    /// <summary>
    /// HasLimit comes first because the rule is read without a null check, which relies on index 0
    /// having no dungeon rule.
    /// </summary>
    protected bool m_IsEnterLimited => HasLimit && m_EventDungeonRuleData!.IsEnterCountLimited;

    private bool HasLimit => m_IndunRuleData is { ClearCountLimit: > 0, ShowingEntryInfo: not null };

    public override void UpdateView(object? data, bool isSelected)
    {
        // Set before the rest, because the helper properties all read from it.
        m_EventDungeonRuleData = data as EventDungeonRuleData;
        UpdateSceneInfoGroup();
        UpdateOpenTimeInfoGroup();
        UpdateOpenConditionInfoGroup();
        m_AttributeIcons.SetEventDungeonRuleData(m_EventDungeonRuleData);
        UpdateEnterLimitCountGroup();
        DungeonLooks.ShowOwnNeeds(m_DifficultyText, m_AttackPointText, m_DefensePointText, m_IndunRuleData);
        m_CanEnterButtonObject.Active = m_IsOpened && !m_IsEnterLimited;
        m_CantEnterButtonObject.Active = !m_CanEnterButtonObject.Active;
    }

    public abstract void OnClickEnter();

    /// <summary>
    /// Registers the countdown again after WhenDisabled removed it, even if no new data arrives.
    /// </summary>
    protected override void WhenEnabled() => UpdateEnterLimitCountGroup();

    protected override void WhenDisabled() => TimeScheduleManager.instance.RemoveCallbackPerMinute(UpdateResetTime);

    private void UpdateSceneInfoGroup()
    {
        var scene = SceneDataTable.instance.Get(m_EventDungeonRuleData?.EventDungeonIndex ?? 0);
        (m_TitleText.Text, m_Image.Sprite) = (scene?.SceneName ?? "", DungeonLooks.SpriteOf(scene?.WorldmapIconName));
    }

    private void UpdateOpenTimeInfoGroup()
    {
        m_OpenEndTimeText.Owner.Active = m_EventDungeonRuleData is { DisplayEndDate: not EventSchedule.Endless };
        // Splits hhmm, so 1830 passes 18 and 30.
        if (m_EventDungeonRuleData is { DisplayEndTime: var end })
            m_OpenEndTimeText.Text = TextEnum.Dungeon_EventOpenUntil.Text(end / 100, end % 100);
    }

    private void UpdateOpenConditionInfoGroup()
    {
        m_OpenConditionObject.Active = !m_IsOpened;
        m_OpenConditionText.Text = m_EventDungeonRuleData?.OpenConditionDescription ?? "";
    }

    private void UpdateEnterLimitCountGroup()
    {
        // Comes before the early returns, so a slot reused for another dungeon neither keeps the
        // old countdown nor registers it twice.
        TimeScheduleManager.instance.RemoveCallbackPerMinute(UpdateResetTime);
        m_EnterLimitCountText.Owner.Active = m_EnterLimitCountDescriptionText.Owner.Active = HasLimit;
        if (!HasLimit)
            return;
        var entry = m_IndunRuleData!.ShowingEntryInfo!;
        // Keeps the shown count within 0 and the maximum: 5 entries of 3 read 3/3.
        m_EnterLimitCountText.Text = $"{Math.Max(0, Math.Min(entry.EnteredCount, entry.MaxEnterableCount))}/{entry.MaxEnterableCount}";
        m_EnterLimitCountText.Color = m_IsEnterLimited ? new(1, 0, 0) : new(0, 1, 0);
        m_EnterLimitCountDescriptionText.Text = m_EventDungeonRuleData!.ClearLimitCountResetInfo switch
        {
            [(int)ResetKind.Daily, ..] => TextEnum.Dungeon_EntriesToday.Text(),
            [(int)ResetKind.Weekly, ..] => TextEnum.Dungeon_EntriesThisWeek.Text(),
            [(int)ResetKind.Monthly or (int)ResetKind.MonthlyOnDay, ..] => TextEnum.Dungeon_EntriesThisMonth.Text(),
            _ => "",
        };
        // A locked dungeon keeps the text that names its missing condition; the countdown would
        // replace it.
        if (!m_IsEnterLimited || !m_IsOpened)
            return;
        TimeScheduleManager.instance.AddCallbackPerMinute(UpdateResetTime);
        // Shows the time at once instead of after the first minute.
        UpdateResetTime();
    }

    private void UpdateResetTime()
    {
        // Subtracting from a null reset time gives null, so a lifted limit and a moment already
        // reached both end the callback here.
        if (m_EventDungeonRuleData?.NextEnterCountResetDateTime - (DateTime)BDateTime.Now is not { Ticks: > 0 } left)
        {
            TimeScheduleManager.instance.RemoveCallbackPerMinute(UpdateResetTime);
            return;
        }

        // Days, hours and minutes are the parts of the span: 26 hours and 5 minutes give 1, 2 and
        // 5. Below one minute all three would be 0, hence the separate text.
        m_OpenConditionText.Text = left.TotalMinutes < 1 ? TextEnum.Dungeon_EntriesBackSoon.Text() : TextEnum.Dungeon_EntriesBackIn.Text(left.Days, left.Hours, left.Minutes);
        // Needed because an opened dungeon had this object hidden by UpdateOpenConditionInfoGroup.
        m_OpenConditionObject.Active = true;
    }
}

public sealed class UI_EventAttributeDungeonSlot : UI_EventDungeonSlot
{
    public SceneObject[] m_StarObjects = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // Passes false, so the selection never reaches the base card.
        base.UpdateView(data, false);
        DungeonLooks.ShowStars(m_StarObjects, m_IndunRuleData?.ShowingEntryInfo?.MaxStars ?? 0);
    }

    public override void OnClickEnter()
    {
        // Reads the rule's current state, which may have changed since the buttons were drawn.
        // m_IsOpened also ensures that the rule is not null.
        if (m_IsOpened && !m_IsEnterLimited && !SceneManager.instance.CheckPlayerBattleMode())
            UIPage_DungeonEnterBase.OpenFor(m_EventDungeonRuleData!.EventDungeonIndex);
    }
}
