/*
 * Draws one achievement as a row in a scrolling list and handles its two buttons. UpdateView fills
 * the shared parts from the entry, then calls ShowDetails for what a subclass adds, while
 * HasShortcut lets each subclass decide when the shortcut button appears. The click handlers use
 * the entry stored by the last UpdateView, so they need one to have run. Claims go out through
 * AchieveManager.
 */
using Engine;

/// <summary>An achievement in a list: its gauge and reward, and a button to take that or to go where it counts.</summary>
public abstract class AchieveRow : ScrollViewSlot
{
    public Label m_TextTitle;
    public UI_Gauge m_GaugeProgression;
    public UI_ItemSlotHolder m_RewardItemSlotHolder;
    public Button m_ButtonReceiveReward, m_ButtonShortCut;
    public SceneObject m_ButtonCompleted, m_ImageMask;

    protected AchieveData? m_AchieveData { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        // A chain is drawn through its Data, so a row need not know whether it shows a single goal
        // or a group.
        if (data is not IAchieveData { Data: var achieve })
            return;

        m_AchieveData = achieve;
        m_TextTitle.Text = achieve.record.Title;
        m_ButtonCompleted.Active = m_ImageMask.Active = achieve.State == AchieveState.Completed;
        m_ButtonReceiveReward.Owner.Active = m_ButtonReceiveReward.Interactable = achieve.IsReadyComplete;
        m_ButtonShortCut.Owner.Active = !achieve.IsReached && HasShortcut(achieve.record);
        // A visible shortcut button can still be disabled, when the row asks for one but has no
        // goal action.
        m_ButtonShortCut.Interactable = achieve.record.GoalAction != CONTENTS_ACTION.NONE;
        m_GaugeProgression.Initialize(achieve.Gauge.Value, achieve.Gauge.Max);
        m_RewardItemSlotHolder.ShowReward(RewardItem.CreateRewardItem(achieve.record.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value));
        ShowDetails(achieve);
    }

    public void OnClick_Receive()
    {
        var row = m_AchieveData!.record;
        // Refuses to claim experience at the highest level. If either level is missing the
        // comparison is false and the claim goes ahead.
        if (row.RewardType == E_REWARD_TYPE.EXP
            && CharacterManager.instance.GetSelectedCharacterObjectData()?.Level >= CharacterLevelDataTable.instance.GetCharacterLevelData_MaxLevel()?.Level)
        {
            UI_BMessageBox.Show(TextEnum.UI_MAX_LEVEL_WARN);
            return;
        }

        // Blocks a second claim while the first is under way; the next UpdateView sets the button
        // from the state again.
        m_ButtonReceiveReward.Interactable = false;
        AchieveManager.instance.SendAchieveComplete(row.Index);
    }

    public void OnClick_ShortCut()
    {
        var row = m_AchieveData!.record;
        UtilCode.ExcuteShortcut(row.GoalAction, row.GoalRef.ToArray(), row.RefZoneServerIndex.ToArray(), row.RefMapIndex);
        // Following the shortcut may have removed this row, so the click is passed on only if it
        // still exists.
        if (this.Exists())
            RaiseClick();
    }

    protected abstract bool HasShortcut(AchieveDataBlock.Handle row);

    protected abstract void ShowDetails(AchieveData achieve);
}

public sealed class UI_Achieve_ListItem : AchieveRow
{
    public Image m_Icon;
    public Label m_TextDescription, m_RemainTimeText;
    public SceneObject m_EventMark;

    protected override void WhenStarted() => Every(1, 1, ShowRemainTime);

    protected override bool HasShortcut(AchieveDataBlock.Handle row) => row.IsShowShortcut;

    protected override void ShowDetails(AchieveData achieve)
    {
        var row = achieve.record;
        m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(achieve.State == AchieveState.Completed ? UI_AchieveReward.ClearIcon : row.Icon);
        (m_TextDescription.Text, m_EventMark.Active) = (row.Description, row.IsEventActive > 0);
        ShowRemainTime();
        if (!GameApp.instance.enableMissionTest)
            return;

        // Appending works because UpdateView has just rewritten both texts; otherwise the suffix
        // would grow with each refresh.
        m_TextTitle.Text += $"/{achieve.State}";
        m_TextDescription.Text += $"/index{row.Index}/turn{row.TurnType}_{row.TurnSequence}/next{row.NextAchieve}"
            + $"/goal{row.GoalAction}_{string.Join(',', row.GoalRef)}_{row.GoalCount}/reward{row.RewardType}_{row.RewardRefIndex}_{row.RewardAmount}";
    }

    /// <summary>
    /// The timer may fire before any entry is set, in which case the pattern fails and the text is
    /// empty.
    /// </summary>
    private void ShowRemainTime() => m_RemainTimeText.Text = m_AchieveData is { record: { IsEventActive: > 0, Index: var index } }
        ? RemainingTime.Until(UserDataStorage.InGameEventInfo.Value.GetEventEndTime(index))
        : "";
}

public sealed class UI_SpecialAchieve_ListItem : AchieveRow
{
    public SceneObject m_CompleteEffect;

    protected override void WhenCreated() => m_GaugeProgression.OnCustomStringFormat = OnGaugeText;

    protected override bool HasShortcut(AchieveDataBlock.Handle row) => row.GoalAction != CONTENTS_ACTION.NONE;

    protected override void ShowDetails(AchieveData achieve) => m_CompleteEffect.Active = achieve.IsReadyComplete;

    /// <summary>
    /// 1500 of 2000 gives "( 1,500/2,000 )" in plain text; only an exact match of both numbers is
    /// coloured.
    /// </summary>
    private static string OnGaugeText(float current, float maximum) =>
        $"( {current:#,##0}/{maximum:#,##0} )" is var text && current == maximum ? $"<color=#F4AC27>{text}</color>" : text;
}
