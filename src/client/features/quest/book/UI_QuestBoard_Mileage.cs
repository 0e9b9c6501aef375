/*
 * Runs the mileage bar of a quest board, for daily or repeatable quests. InitMileage pairs the
 * achievements of the type, sorted by goal, with markers along the bar; UpdateMileage then
 * refreshes markers, total, gauge and reward button from the state of those achievements. It runs
 * when the board is enabled and again when AchieveManager reports a change. The reward button acts
 * on the first fitting target in goal order, and the request it sends goes to AchieveManager. A
 * marker draws its own state and opens the reward tooltip.
 */
using Engine;

/// <summary>A board with a bar that counts finished quests. Its markers are achievements, each with a reward.</summary>
public abstract class UI_QuestBoard_Mileage : UI_QuestBoard
{
    /// <summary>
    /// The values are indexes into m_btnReward, so the order of that array has to match them.
    /// </summary>
    public enum BtnStatus
    {
        eView = 0,
        eReceive = 1,
        eComplete = 2,
    }

    // A board that never calls InitMileage has no bar.
    [Optional] public Label m_textTotalMileage;
    [Optional] public UI_GaugeSimplePro m_mileageGauge;
    [Optional] public Box m_goSectionPanel;
    [Optional, KeyedBy(typeof(BtnStatus))] public SceneObject[] m_btnReward = [];

    private readonly List<MileageTarget> m_mileageTargetList = [];
    /// <summary>
    /// The highest goal, which is both the gauge's maximum and the full length against which
    /// markers are placed.
    /// </summary>
    private long m_maxCnt;
    /// <summary>
    /// Stays null until InitMileage accepts a type; UpdateMileage then finds no targets and returns
    /// before it touches the optional controls.
    /// </summary>
    private QUEST_TYPE? m_MileageType;

    private readonly record struct MileageTarget(AchieveData data, UI_QuestBoard_MileageItem item);

    public void InitMileage(QUEST_TYPE type)
    {
        if (type is not (QUEST_TYPE.REPEATABLE or QUEST_TYPE.DAILY))
        {
            CrashReporter.instance.LogException(new ArgumentException($"invalid quest_type : {type}"));
            return;
        }

        m_MileageType = type;
        var shownAs = type == QUEST_TYPE.DAILY ? E_SHOW_UI_TYPE.QUEST_TYPE_DAILY : E_SHOW_UI_TYPE.QUEST_TYPE_REPEATABLE;
        // Sorted upwards because the last entry supplies m_maxCnt and FirstIn relies on the order
        // to find the lowest goal.
        var goals = (AchieveManager.instance.MileageDatas.GetValueOrDefault(shownAs) ?? []).OrderBy(static goal => goal.GoalCount).ToList();
        var panel = m_goSectionPanel.Owner;
        // Markers are copied from the first child until there is one for each goal; the panel must
        // therefore hold at least one child if there are goals.
        while (panel.Children.Count < goals.Count)
            panel.Children[0].Copy(panel);

        m_maxCnt = goals.Count > 0 ? goals[^1].GoalCount : 0;
        m_mileageGauge.MaxValue = m_maxCnt;
        m_mileageTargetList.Clear();
        for (var i = 0; i < goals.Count; i++)
        {
            var marker = panel.Children[i].Get<UI_QuestBoard_MileageItem>()!;
            // A goal of 30 on a bar of 120 stands at 0.25. The lower bound of 1 avoids a division
            // by zero when the highest goal is 0.
            marker.StandAt(goals[i].GoalCount / MathF.Max(1, m_maxCnt));
            m_mileageTargetList.Add(new(goals[i], marker));
        }
    }

    /// <param name="curData">The achievement that has changed, if it was a single one.</param>
    public void UpdateMileage(AchieveData? curData)
    {
        // A new day or a new level builds all achievements anew.
        if (m_MileageType is { } type)
            InitMileage(type);
        // Max below would throw on an empty list.
        if (m_mileageTargetList.Count == 0)
            return;

        // Other achievements are reported here too, so the popup needs a match among this bar's
        // targets. The call on enabling passes null and shows none.
        if (curData is { State: AchieveState.Completed } && m_mileageTargetList.Exists(target => target.data == curData))
            UIManager.instance.ShowRatingRewardPopup(curData.record.RewardInfo, "");
        m_mileageTargetList.ForEach(static target => target.item.update(target.data));

        var isAllTaken = m_mileageTargetList.TrueForAll(static target => target.data.State == AchieveState.Completed);
        // Once every reward is taken the bar is shown full, whatever the counters say; before that
        // the largest counter among the targets stands for the total.
        var current = isAllTaken ? m_maxCnt : m_mileageTargetList.Max(static target => target.data.CurrentCount);
        RewardBtnCtr((int)(isAllTaken ? BtnStatus.eComplete : FirstIn(AchieveState.Done) is null ? BtnStatus.eView : BtnStatus.eReceive));
        m_textTotalMileage.Text = $"{(m_MileageType == QUEST_TYPE.DAILY ? TextEnum.UI_QuestBoard_Mileage_100561 : TextEnum.UI_QuestBoard_Mileage_100557).Text()}\n({current}/{m_maxCnt})";
        m_mileageGauge.CurValue = current;
        m_mileageGauge.UpdateView();
    }

    public void RewardBtnCtr(int index)
    {
        // A board may leave the button array empty or short; the index is then ignored.
        if (index < m_btnReward.Length)
            QuestLooks.ShowOnly(m_btnReward, index);
    }

    public void OnClick_ReceiveReward()
    {
        // Claims one reward per click, the lowest goal that is done. With nothing to claim the
        // click does nothing.
        if (FirstIn(AchieveState.Done) is { } target)
            AchieveManager.instance.SendAchieveComplete(target.data.record.Index);
    }

    public void OnClick_ViewReward() => FirstIn(AchieveState.Progressing)?.item.OnclickTarget();

    public void OnClick_CloseReward() => m_mileageTargetList.ForEach(static target => target.item.ShowTooltip(false));

    protected override void WhenEnabled()
    {
        WhileShown.Listen(AchieveManager.instance, UpdateMileage);
        UpdateMileage(null);
    }

    /// <summary>
    /// Uses an index because MileageTarget is a struct: Find would return an empty target where
    /// this returns null.
    /// </summary>
    private MileageTarget? FirstIn(AchieveState state) =>
        m_mileageTargetList.FindIndex(target => target.data.State == state && target.data.record.IsNotNull) is >= 0 and var found ? m_mileageTargetList[found] : null;
}

/// <summary>A marker on the mileage bar; a click shows its reward.</summary>
[PlainTemplate(false)]
public sealed class UI_QuestBoard_MileageItem : UIBase
{
    public Label Text_SectionNone, Text_Section;
    public SceneObject SectionType_None, SectionType_Reward, SectionType_Complete;
    public UI_RewardIcon m_rewardIcons;
    public SceneObject m_TooltipCloseBtn;

    private AchieveData? m_data;

    /// <param name="share">Of the bar, from its left end.</param>
    public void StandAt(float share)
    {
        // Both anchors sit at the same share, so the marker keeps its place in proportion when the
        // bar changes width; the zero offset puts it right on that point.
        rectTransform.AnchorMin = rectTransform.AnchorMax = new(share, 0.5f);
        rectTransform.Place = default;
    }

    public void update(AchieveData data)
    {
        m_data = data;
        Text_SectionNone.Text = Text_Section.Text = $"{data.GoalCount}";
        Text_SectionNone.ShowIf(!data.IsReached);
        Text_Section.ShowIf(data.IsReached);
        SectionType_None.Active = !data.IsReached;
        SectionType_Reward.Active = data.State == AchieveState.Done;
        SectionType_Complete.Active = data.State == AchieveState.Completed;
    }

    public void OnclickTarget()
    {
        // A marker that update has not yet filled has no reward to show.
        if (m_data is null)
            return;

        ShowTooltip(true);
        m_rewardIcons.UpdateView(RewardItem.CreateRewardItem(m_data.record.RewardInfo, QuestRewards.PlayerClass), false);
        var icon = m_rewardIcons.Owner;
        // Takes the marker's horizontal position but keeps its own height, then moves left by half
        // its width: 40 for a panel 80 wide.
        icon.Position = icon.Position with { X = Owner.Position.X };
        m_rewardIcons.rectTransform.Place -= new System.Numerics.Vector2(m_rewardIcons.rectTransform.Width / 2, 0);
    }

    public void ShowTooltip(bool shown)
    {
        m_rewardIcons.SetActiveObject(shown);
        m_TooltipCloseBtn.Active = shown;
    }
}
