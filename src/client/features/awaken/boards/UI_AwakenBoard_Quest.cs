/*
 * Lists the quest groups of one awakening and shows the selected group with its progress, demands
 * and rewards. InitData chooses the awakening, whose row supplies the list. UpdateView then draws
 * the list before the detail, because drawing the list may first pick a default group.
 * SelectedQuestGroupIndex ties the two halves together. Enabling the board runs InitData alone,
 * while an awakening or a new level runs Renew, which chooses and draws. The slots of the list use
 * the static ProgressOf and IsLocked, so both views judge a group alike.
 */
using Engine;
using StatusTypes = StatusData.StatusTypes;

/// <summary>The quest groups that lead to the next awakening, and one of them in detail.</summary>
public sealed class UI_AwakenBoard_Quest : UI_AwakenBoard_Base
{
    public enum UIQuestStateBtnType
    {
        Accept = 0,
        Playing = 1,
        Completed = 2,
        /// <summary>
        /// Sizes m_questBtnArray, in which the value of a state is the place of its button.
        /// </summary>
        TypeCount = 3,
    }

    /// <summary>
    /// The row whose quests are listed; null until InitData has found one.
    /// </summary>
    private CharacterAwakenData? m_CharAwakenData;

    public UI_ScrollViewTemplate m_QuestGroupList, m_RewardList;
    public SceneObject m_Detail;
    public Label m_Title, m_Description, m_Progress, m_Difficulty, m_RequiredAttack, m_RequiredDefence;
    [KeyedBy(typeof(UIQuestStateBtnType))] public Button[] m_questBtnArray = new Button[(int)UIQuestStateBtnType.TypeCount];
    public Color m_CompleteColor = Color.White, m_ProcessColor = Color.White, m_GoalColor = Color.White;

    /// <summary>0 for none.</summary>
    public int SelectedQuestGroupIndex { get; private set; }

    /// <summary>
    /// Empty while there is no row, so callers need no check of their own.
    /// </summary>
    private List<int> AwakenQuestGroupIndexList => m_CharAwakenData?.SortAwakenQuestGroupList ?? [];

    private QuestGroupData? SelectedGroup => SelectedQuestGroupIndex == 0 ? null : QuestGroupDataTable.instance.Get(SelectedQuestGroupIndex);

    /// <summary>What the player can do with a group, and how many of its steps are done or under way.</summary>
    public static (UIQuestStateBtnType State, int Steps) ProgressOf(QuestGroupData group) =>
        Quests.GetAcceptedQuestGroupByQuestType(group.QuestType) is { } held && held.QuestGroupIndex == group.QuestGroupIndex ? (UIQuestStateBtnType.Playing, held.GetCurQuestProcessIndex() + 1)
        : Quests.IsCompletedQuestGroup(group.QuestGroupIndex) ? (UIQuestStateBtnType.Completed, QuestLooks.StepCount(group))
        : (UIQuestStateBtnType.Accept, 0);

    /// <summary>
    /// A condition of 0 means none; otherwise the group stays locked until the group it names is
    /// completed.
    /// </summary>
    public static bool IsLocked(QuestGroupData group) => group.ConditionQuestGroup != 0 && !Quests.IsCompletedQuestGroup(group.ConditionQuestGroup);

    public override void OnAwake()
    {
        m_QuestGroupList.SetOnClickSlot(OnClickQuestGroupScrollItem);
        // The index of the new class is ignored, because InitData reads the present class again.
        ListenToProgress(_ => Renew(), Renew);
    }

    public override void UpdateView()
    {
        UpdateQuestGroupScroll();
        UpdateSelectedQuestGroup();
    }

    public void OnClickQuestInfo()
    {
        if (SelectedGroup is { } group)
            UI_AwakenQuestGoal_Popup.Show_Awaken(group);
    }

    public void OnClickAccept() => FollowOrAccept(AcceptQuest);

    /// <summary>
    /// Only chooses the row; the drawing follows when SelectBoard calls UpdateView on the board it
    /// has shown.
    /// </summary>
    protected override void WhenEnabled() => InitData();

    /// <summary>
    /// The quest limit is within reach only if the row still has an unfinished group or an
    /// awakening group is already accepted.
    /// </summary>
    private static bool IsWithinReach(CharacterAwakenData row) => row.GetAwakenJobState() switch
    {
        AwakenJobState.CanAwakening => true,
        AwakenJobState.CantAwakenNowLimmitQuest => row.GetNotCompletedAwakenQuestGroupIndex() != 0 || Quests.IsAcceptedAwakenQuestGroup(),
        _ => false,
    };

    private static IEnumerable<AwakenRewardSlotData> RewardsOf(QuestGroupData group, CharacterObjectData character)
    {
        // Completion is judged for the whole group, so its rewards are all marked as received or
        // none is.
        var isReceived = Quests.IsCompletedQuestGroup(group.QuestGroupIndex);
        yield return Raised(E_REWARD_TYPE.COIN, group.RewardCoin, StatusTypes.QuestGoldRate);
        yield return Raised(E_REWARD_TYPE.EXP, group.RewardExp, StatusTypes.QuestEXPRate);
        foreach (var item in RewardItem.CreateRewardItems(group.RewardInfo, character.CharacterTableIndex, getDetailList: false))
            yield return new(item, isReceived, m_UseClickSlot: true);

        AwakenRewardSlotData Raised(E_REWARD_TYPE type, int amount, StatusTypes stat)
        {
            // The rate is used twice: to raise the amount, and as a value handed to the slot.
            // Rewards from RewardInfo get neither.
            var rate = character.StatusActorCurrent.GetValue(stat);
            return new(RewardItem.CreateRewardItem(type, 0, QuestBonus.Raise(amount, rate), isUnique: false)!, isReceived, m_UseClickSlot: true, rate);
        }
    }

    private void Renew()
    {
        // The row must be chosen first, or the list would be drawn from the former class.
        InitData();
        UpdateView();
    }

    /// <summary>Chooses the next class's quests while they are within reach, else those that led to the present class. A first class has none of its own.</summary>
    private void InitData()
    {
        var node = CharacterDataTable.instance.GetCharacterDataTree(Character?.CharacterTableIndex ?? 0);
        var next = RowOf(node?.GetFirstLeapData());
        // The last fallback belongs to the second choice only: a next class out of reach is still
        // used when the present class has no row.
        var row = next is not null && IsWithinReach(next) ? next : RowOf(node) ?? next;
        // With the row unchanged the selection is left alone, so a refresh does not take away what
        // the player clicked.
        if (row is null || row == m_CharAwakenData)
            return;

        m_CharAwakenData = row;
        // A group that is not in the new list cannot stay selected. The accepted group replaces
        // it, and a 0 here is turned into the first entry by UpdateQuestGroupScroll.
        if (!AwakenQuestGroupIndexList.Contains(SelectedQuestGroupIndex))
            SelectedQuestGroupIndex = Quests.GetAcceptedAwakenQuestGroupIndex();
    }

    private void OnClickQuestGroupScrollItem(int index, object? data)
    {
        if (data is AwakenQuestScrollItemData entry)
            SelectedQuestGroupIndex = entry.m_QuestGroupIndex;
        // The mark of selection is stored in the entries, so the list has to be built again for it
        // to move.
        UpdateView();
    }

    private void UpdateQuestGroupScroll()
    {
        // An empty list yields 0 again, which leaves nothing selected and hides the detail.
        if (SelectedQuestGroupIndex == 0)
            SelectedQuestGroupIndex = AwakenQuestGroupIndexList.FirstOrDefault();
        m_QuestGroupList.SetData(AwakenQuestGroupIndexList.Select(index => new AwakenQuestScrollItemData(index, index == SelectedQuestGroupIndex)));
    }

    private void UpdateSelectedQuestGroup()
    {
        // Set before the early return, so that the detail of an earlier group does not stay on
        // screen.
        m_Detail.Active = SelectedGroup is not null;
        if (SelectedGroup is not { } group || Character is not { } character)
            return;

        (m_Title.Text, m_Description.Text) = (group.QuestGroupName, group.QuestGroupDesc.Replace("\\n", "\n", StringComparison.Ordinal));
        ShowProgress(group);
        QuestLooks.ShowDifficulty(m_Difficulty, group);
        (m_RequiredAttack.Text, m_RequiredAttack.Color) =
            (StringUtil.StringThousandsSeperate(group.RequiredPowerMax), Quests.GetQuestDifficultyAttackColor(character.TotalAttack, group));
        (m_RequiredDefence.Text, m_RequiredDefence.Color) =
            (StringUtil.StringThousandsSeperate(group.RequiredDefenceMax), Quests.GetQuestDifficultyDefenceColor(character.TotalDefence, group));
        m_RewardList.SetData(RewardsOf(group, character));
    }

    private void ShowProgress(QuestGroupData group)
    {
        // A held group is tested before a completed one, so a group that is both counts as
        // playing.
        var (state, steps) = ProgressOf(group);
        for (var i = 0; i < m_questBtnArray.Length; i++)
            m_questBtnArray[i].ShowIf(i == (int)state);
        // Serves twice: it blocks the accept button, and in the Accept state it replaces the
        // progress caption with the description of the row.
        var isLevelReached = Quests.IsAcceptableLevelQuestGroupData(group.QuestGroupIndex);
        m_questBtnArray[(int)UIQuestStateBtnType.Accept].Interactable = !IsLocked(group) && isLevelReached;

        var (caption, color) = state switch
        {
            UIQuestStateBtnType.Playing => (TextEnum.MESSAGE_UI_QuestBoard_MainItem_02, m_ProcessColor),
            UIQuestStateBtnType.Completed => (TextEnum.MESSAGE_UI_QuestBoard_QuestListItem_03, m_CompleteColor),
            _ => (TextEnum.MESSAGE_UI_QuestBoard_QuestListItem_06, m_GoalColor),
        };
        (m_Progress.Text, m_Progress.Color) = state == UIQuestStateBtnType.Accept && !isLevelReached
            ? (m_CharAwakenData!.Description, Quests.HardLevelColor)
            : (caption.Text(steps, QuestLooks.StepCount(group)), color);
    }

    private void AcceptQuest()
    {
        if (SelectedGroup is not { } group)
            return;

        // The callback uses the captured group, so a change of selection before the answer does
        // not matter. The page is left only once the callback runs.
        Quests.OnClickAcceptNewQuest(group, () =>
        {
            Quests.FollowOnceAccepted(group.QuestGroupIndex);
            UIManager.instance.PageController.BackToFirst();
        });
    }
}

/// <summary>
/// One entry of the list; m_Selected is fixed when the entry is built and does not follow later
/// clicks.
/// </summary>
public sealed record AwakenQuestScrollItemData(int m_QuestGroupIndex, bool m_Selected);

/// <summary>A quest group in the list of the quest board.</summary>
public sealed class UI_AwakenBoard_QuestScrollItem : ScrollViewSlot
{
    private static readonly Color DEFAULT_COLOR = Color.FromRgb(0xE6E6E6), COMPLETE_COLOR = Color.FromRgb(0x787878), ACCEPT_COLOR = Color.FromRgb(0xFFE673);

    public Label m_Title, m_Progress;
    public Image m_StateImage;
    public SceneObject m_CompletedMark, m_SelectedMark, m_Lock;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type or an unknown group leaves the slot as it was.
        if (data is not AwakenQuestScrollItemData entry || QuestGroupDataTable.instance.Get(entry.m_QuestGroupIndex) is not { } group)
            return;

        // Both can be true; the colour of the title then follows the accepted state.
        var (isAccepted, isCompleted) = (QuestManager.instance.IsAcceptedQuestGroup(entry.m_QuestGroupIndex), QuestManager.instance.IsCompletedQuestGroup(entry.m_QuestGroupIndex));
        (m_Title.Text, m_Title.Color) = (group.QuestGroupName, isAccepted ? ACCEPT_COLOR : isCompleted ? COMPLETE_COLOR : DEFAULT_COLOR);
        (m_CompletedMark.Active, m_SelectedMark.Active, m_Lock.Active) = (isCompleted, entry.m_Selected, UI_AwakenBoard_Quest.IsLocked(group));
        // Reads m_Lock, so it must come after the marks have been set.
        m_Progress.ShowIf(!isCompleted && !m_Lock.Active);
        // The step under way is counted too: a held group at process index 1 with five steps shows
        // (2/5).
        m_Progress.Text = $"({UI_AwakenBoard_Quest.ProgressOf(group).Steps}/{QuestLooks.StepCount(group)})";
        m_StateImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(isAccepted ? "Story_Chapter_Active" : "Story_Chapter_Disable");
    }
}

/// <summary>The steps of an awakening quest.</summary>
public sealed class UI_AwakenQuestGoal_Popup : UI_Quest_GoalPopup
{
    /// <summary>
    /// Creates a new popup on each call and returns it already filled with the group.
    /// </summary>
    public static UI_AwakenQuestGoal_Popup Show_Awaken(QuestGroupData questGroupData)
    {
        var popup = UIManager.instance.New<UI_AwakenQuestGoal_Popup>();
        popup.SetQuestGroupData(questGroupData);
        return popup;
    }
}
