/*
 * Draws one row of the quest book, either for a quest group or for an achievement. Init ties the
 * row to its page; after that SetQuestGroupData or SetAchieveData clears the old content, stores
 * the new and redraws all parts. While shown, the row listens for season, ticket and status
 * changes, and compares its bonus every frame so that a hot time that starts or ends redraws it.
 * Event quests also run a timer for the time left. The same controls serve both kinds of content,
 * so each redraw has to set or hide what the other kind may have left.
 */
using Engine;

/// <summary>The row of every list in the quest book: a quest group, or an achievement of a map.</summary>
[PlainTemplate(false)]
public sealed partial class UI_QuestBoard_QuestListItem : UIBase
{
    public enum UIItemType
    {
        Quest = 0,
        Achieve = 1,
    }

    /// <summary>
    /// The numbers are indexes into m_questBtnArray, whose order has to match. TypeCount lies past
    /// the last button and stands for a state without one.
    /// </summary>
    public enum UIQuestStateBtnType
    {
        Completed = 0,
        Playing = 1,
        DoPlay = 2,
        NeedClear = 3,
        Accept = 4,
        Reward = 5,
        TypeCount = 6,
    }

    /// <summary>The values of a group's <c>ShowType</c>.</summary>
    public enum UIQuestTypeSprite
    {
        None = 0,
        MonsterKill = 1,
        EliteKill = 2,
        FieldBoss = 3,
        DungeonSingle = 4,
        DungeonParty = 5,
        Collect = 6,
        Sampling = 7,
        Research = 8,
        PK = 9,
        TotalCount = 10,
    }

    /// <summary>
    /// Indexed by a group's ShowType, in the order of UIQuestTypeSprite.
    /// </summary>
    public Sprite[] m_typeSpriteArray = [];
    public Image m_typeIconImage, m_mapIconImage, m_titleIconImage;
    public Button m_detailBtn;
    public SceneObject m_timeLimitImage;
    public Label m_titleText, m_DescText;
    public UI_GaugeSimple m_gaugeUI;
    public SceneObject m_questInfoObject;
    public Label m_processInfo, m_questDifficulty;
    public SceneObject m_lockObject, m_iconlockObject;
    public Label m_clearText;
    public SceneObject[] m_questBtnArray = [];
    [Optional] public SceneObject? m_TagProgress;
    public Label m_EventQuestRemainTime;
    public Color m_completeColor = Color.White, m_processColor = Color.White, m_goalColor = Color.White;

    private UI_QuestPage? m_uiQuestPage;
    private QuestGroupData? m_questGroupData;
    private AchieveData? m_achieveData;
    private int m_sceneID;
    /// <summary>
    /// The title's place beside its icon. Achievement rows move the title to 0, and quest rows need
    /// this value to move it back.
    /// </summary>
    private float m_titleOriginalPosX;

    public int QuestGroupIndex => m_questGroupData?.QuestGroupIndex ?? 0;
    public int QuestRefMapIndex => m_questGroupData?.RefMapIndex ?? 0;

    private static QuestManager Quests => QuestManager.instance;

    public void Init(UI_QuestPage page)
    {
        // The title's place is read just once per page. If Init ran again after an achievement had
        // been shown, it would record 0 as the original place.
        if (!m_uiQuestPage.Exists())
            (m_uiQuestPage, m_titleOriginalPosX) = (page, m_titleText.Box.Place.X);
    }

    public void SetQuestGroupData(QuestGroupData questGroupData)
    {
        // Clearing first keeps the two kinds of content exclusive, which OnClickReward and
        // ShowState depend on.
        ClearData();
        m_questGroupData = questGroupData;
        UpdateQuestUI();
    }

    public void SetAchieveData(int sceneID, AchieveData achieveData)
    {
        ClearData();
        (m_sceneID, m_achieveData) = (sceneID, achieveData);
        UpdateAchieveUI();
    }

    public void ClearData()
    {
        (m_questGroupData, m_achieveData, m_sceneID) = (null, null, 0);
        // New data hides the progress tag too, so a caller that wants it has to switch it on after
        // setting the data.
        SetActiveTagProgress(false);
    }

    public void SetActiveTagProgress(bool active) => m_TagProgress.ShowIf(active);

    public void UpdateQuestUI()
    {
        if (m_questGroupData is not { } group)
            return;

        // ShowRewards has to come before UpdateHotTimeUI, which shows the extra item count
        // computed there.
        ShowHeading(group);
        ShowRewards(group);
        UpdateQuestStateUI(group);
        UpdateDifficultyUI();
        UpdateHotTimeUI();
        UpdateEventQuestUI();
    }

    public void UpdateAchieveUI()
    {
        if (m_achieveData is not { } goal)
            return;

        ShowIcon(null, m_sceneID);
        m_timeLimitImage.Active = m_rewardObject.Active = m_questInfoObject.Active = false;
        m_titleIconImage.ShowIf(false);
        // The title icon is hidden here, so the title moves to 0.
        ShowTexts(goal.record.Title, Color.White, 0, goal.record.Description);
        ShowState(goal.State switch
        {
            AchieveState.Progressing => UIQuestStateBtnType.Playing,
            AchieveState.Done => UIQuestStateBtnType.Reward,
            AchieveState.Completed => UIQuestStateBtnType.Completed,
            _ => UIQuestStateBtnType.TypeCount,
        });
        // Has to follow ShowState, which sets the same object by another rule. For an achievement
        // the lock object covers a completed row, for a quest one whose conditions are unmet.
        m_lockObject.Active = goal.State == AchieveState.Completed;
        m_gaugeUI.SetActiveObject(true);
        (m_gaugeUI.CurValue, m_gaugeUI.MaxValue) = (goal.CurrentCount, goal.GoalCount);
        m_gaugeUI.UpdateViewWithAnimation(false);
        // With no group these two calls clear up after an earlier quest: the first resets the
        // bonus and its labels, the second stops the countdown and hides it.
        UpdateHotTimeUI();
        UpdateEventQuestUI();
    }

    public void UpdateDifficultyUI()
    {
        if (m_questGroupData is not null)
            QuestLooks.ShowDifficulty(m_questDifficulty, m_questGroupData);
    }

    protected override void WhenEnabled()
    {
        WhileShown.Add(SeasonEventManager.instance.OnChangeeSeasonEventState, OnSeasonChanged);
        WhileShown.Add(Quests.OnQuestTicketCountChanged, OnQuestTicketCountChanged);
        WhileShown.BindStatus(OnStatusChanged);
        // The character's status may have changed while the row was not listening.
        UpdateDifficultyUI();
    }

    protected override void EachFrame()
    {
        FollowHotTime();
        // The redraw stores the new bonus in m_bonus, so one change leads to one redraw and not to
        // one each frame.
        if (CurrentBonus != m_bonus)
            UpdateQuestUI();
    }

    /// <summary>
    /// Gives the first unmet condition in a fixed order: equipment, then level for event quests,
    /// then the main quest that must come before. If the condition group is missing or is not a
    /// main quest, a general text is used.
    /// </summary>
    private static string RequirementOf(QuestGroupData group)
    {
        if (!Quests.IsEquipQuestGroupData(group))
            return TextDataTable.instance.GetText(group.ProgressConditionEquipFailedText);
        if (Quests.IsEventQuest(group.QuestType) && !Quests.IsAcceptableLevelQuestGroupData(group.QuestGroupIndex))
            return TextEnum.QuestManager_100776.Text(group.ProgressConditionLevel);

        var table = QuestGroupDataTable.instance;
        return table.Get(group.ConditionQuestGroup) is { QuestType: QUEST_TYPE.MAIN } before
            ? TextEnum.QuestManager_100416.Text(table.GetMainQuestStepString(before))
            : TextEnum.QuestManager_100417.Text();
    }

    private void OnSeasonChanged(SeasonEventServerData season) => UpdateQuestUI();

    private void OnStatusChanged(long characterNumber)
    {
        // Reports about other characters are ignored, as the difficulty is shown for the selected
        // one.
        if (characterNumber == CharacterManager.instance.SelectedCharacterNumber.Value)
            UpdateDifficultyUI();
    }

    private void ShowHeading(QuestGroupData group)
    {
        var type = group.QuestType;
        var prefix = type switch
        {
            QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT => TextEnum.QuestManager_100414.Text(),
            QUEST_TYPE.REPEATABLE_SCROLL or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL => TextEnum.QuestManager_10000096.Text() + " ",
            _ => "",
        };
        // Main and awakening quests, and those of type NONE, show the icon of their map; the
        // others show the sprite for their ShowType.
        ShowIcon(type is QUEST_TYPE.NONE or QUEST_TYPE.MAIN or QUEST_TYPE.AWAKEN ? null : group.ShowType, group.RefMapIndex);
        m_timeLimitImage.Active = group.TimeLimit > 0 && (group.UseHotTime || type is QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT);
        m_titleIconImage.ShowIf(true);
        m_titleIconImage.Sprite = Quests.GetQuestTitleIcon(type);
        ShowTexts(prefix + group.QuestGroupName, Quests.GetQuestTitleColor(type), m_titleOriginalPosX, group.QuestGroupDesc);
    }

    /// <param name="showType">Without one, the map's icon.</param>
    private void ShowIcon(int? showType, int map)
    {
        m_typeIconImage.ShowIf(showType is not null);
        m_mapIconImage.ShowIf(showType is null);
        // A number outside the sprite array gives a null sprite, not an exception.
        if (showType is { } kind)
            m_typeIconImage.Sprite = m_typeSpriteArray.ElementAtOrDefault(kind);
        else
            m_mapIconImage.Sprite = QuestLooks.MapIcon(map);
    }

    private void ShowTexts(string title, Color color, float titleX, string description)
    {
        (m_titleText.Text, m_titleText.Color) = (title, color);
        m_titleText.Box.Place = m_titleText.Box.Place with { X = titleX };
        // Descriptions carry line breaks as a backslash followed by n; these two characters become
        // a real break.
        m_DescText.Text = description.Replace("\\n", "\n", StringComparison.Ordinal);
    }

    private void ShowState(UIQuestStateBtnType state)
    {
        QuestLooks.ShowOnly(m_questBtnArray, (int)state);
        m_lockObject.Active = m_iconlockObject.Active = m_clearText.Owner.Active = state == UIQuestStateBtnType.NeedClear;

        // An achievement has no details, and cannot be followed.
        m_detailBtn.Interactable = m_questBtnArray[(int)UIQuestStateBtnType.Playing].Get<Button>()!.Interactable = m_questGroupData is not null;
    }

    private void UpdateQuestStateUI(QuestGroupData group)
    {
        // isDone and held can both be true, as when a finished quest has been accepted again, so
        // they are kept apart below.
        var (steps, isDone) = (QuestLooks.StepCount(group), Quests.IsCompletedQuestGroup(group.QuestGroupIndex));
        var held = HeldQuest;
        // The first match wins. A held quest whose current step waits for the complete button
        // offers the reward; any other held quest is either playing or ready to play. Just a quest
        // that is not held can show as completed, open to accept or locked. Without a held quest
        // the first comparison meets null and fails.
        var state = held?.GetCurQuestProcess()?.ProcessData.TargetType == QUEST_TARGET.UI_COMPLETE_BTN ? UIQuestStateBtnType.Reward
            : held is not null ? Quests.IsActiveQuestGroup(held) ? UIQuestStateBtnType.Playing : UIQuestStateBtnType.DoPlay
            : isDone ? UIQuestStateBtnType.Completed
            : Quests.IsAcceptableQuestGroupData(group) ? UIQuestStateBtnType.Accept : UIQuestStateBtnType.NeedClear;
        ShowState(state);
        m_gaugeUI.SetActiveObject(false);
        m_questInfoObject.Active = true;
        m_questDifficulty.ShowIf(state != UIQuestStateBtnType.Completed);
        // Follows isDone and not the button state, so a finished quest that is being played again
        // keeps its marks. The progress text puts the held quest first: at index 1 of 4 it gets 2
        // and 4, a finished one 4 and 4, one not begun 0 and 4.
        foreach (var mark in m_rewardCompleteImgArray)
            mark.Active = isDone;

        (m_processInfo.Text, m_processInfo.Color) =
            held is not null ? (TextEnum.MESSAGE_UI_QuestBoard_MainItem_02.Text(held.GetCurQuestProcessIndex() + 1, steps), m_processColor)
            : isDone ? (TextEnum.MESSAGE_UI_QuestBoard_QuestListItem_03.Text(steps, steps), m_completeColor)
            : (TextEnum.MESSAGE_UI_QuestBoard_QuestListItem_06.Text(0, steps), m_goalColor);
        // The requirement is worked out for locked rows alone; in other states ShowState has
        // hidden the text.
        if (state == UIQuestStateBtnType.NeedClear)
            m_clearText.Text = RequirementOf(group);
        OnQuestTicketCountChanged();
    }

    private void UpdateEventQuestUI()
    {
        // Cancelled before anything else, so a redraw doesn't add a second timer and a row that
        // turns to another kind of quest doesn't keep the old one.
        CancelTimer(ExpireTimer);
        var isEvent = m_questGroupData is { } group && Quests.IsEventQuest(group.QuestType);
        m_EventQuestRemainTime.ShowIf(isEvent);
        if (!isEvent)
            return;

        // Called once directly so that the row doesn't show an old time until the timer first
        // fires.
        ExpireTimer();
        Every(1, 1, ExpireTimer);
    }

    private void ExpireTimer()
    {
        // Worked out anew from the end time on every call, so late or missed ticks don't add up to
        // an error.
        var left = UserDataStorage.InGameEventInfo.Value.GetEventEndTime(QuestGroupIndex) - InGameEventInformation.Now;
        m_EventQuestRemainTime.Text = TextEnum.QuestManager_15000177.Text() + RemainingTime.Of(left);
    }
}
