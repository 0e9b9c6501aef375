/*
 * Offers a quest step, or in check mode asks whether to go on with it. Show stores step and mode
 * and calls updateData, which also runs on status changes and works out the level limit and the
 * difficulty that icons, texts and buttons depend on. The buttons then accept, decline, make the
 * quest the target, or leave for another page. The limit is not kept in a field: DeclineIfLimited
 * and AcceptIfAllowed read it back from m_LevelLimitText and m_btnLimit, so the visibility of both
 * must keep following isLimited.
 */
using Engine;

/// <summary>A quest step on offer: how hard it is, what it pays, and where to get stronger. In check mode it only warns of a hard one.</summary>
public sealed class UI_Quest_RewardView : UIPopup
{
    public Label m_Title;
    public Image m_TitleIcon;
    public Image m_DifficultyIcon;
    public Label m_DifficultyText;
    public Label m_LevelLimitText;
    public SceneObject m_QuestLimitLevel, m_CurLevel;
    public Label m_RequiredLevel, m_RequiredAttack, m_RequiredDefence;
    public Label m_PlayerLevel, m_PlayerAttack, m_PlayerDefence;
    public SceneObject m_comment, m_commentWorning;
    public Label m_commentWorningText;
    public SceneObject m_btnEasy, m_btnHard, m_btnHardSelect, m_btnHardSelectAfter, m_btnLimit, m_btnMission, m_btnAchievement;
    public UI_QuestRewardPanel m_Rewards;

    private QuestProcess? m_questProcess;
    private NPCObject? m_npc;
    private bool m_checkPopup;
    /// <summary>
    /// The amounts with their bonus, kept so that the info buttons explain the same numbers that
    /// are shown.
    /// </summary>
    private int m_GoldCount, m_ExpCount;

    public bool ActiveSelf => Owner.Active;

    /// <summary>It asks whether he goes on though the step is too hard for him.</summary>
    public bool OnlyWarns => m_checkPopup;

    private static QuestManager Quests => QuestManager.instance;
    private static UIPageController Pages => UIManager.instance.PageController;
    private QuestGroupData? GroupData => m_questProcess?.ParentQuestGroup.QuestGroupData;

    public void Show(QuestProcess process, bool checkPopup)
    {
        UIManager.instance.OnOpenUi.DoEach(nameof(UI_Quest_RewardView));
        // Has to come before updateData, which does nothing while the view is inactive.
        SetActiveObject(true);
        (m_questProcess, m_checkPopup) = (process, checkPopup);
        updateData(CharacterManager.instance.SelectedCharacterNumber.Value);
    }

    public void Hide()
    {
        SetActiveObject(false);
        DeclineIfLimited();
    }

    public override void Close()
    {
        DeclineIfLimited();
        base.Close();
    }

    public override bool OnDownBackButton()
    {
        OnCancelClick();
        return true;
    }

    public void OnOKClick()
    {
        AcceptQuest();
        Hide();
    }

    /// <summary>False for a quest that wants a higher level.</summary>
    public bool AcceptIfAllowed()
    {
        // The limit button is on just when the level is too low; the offer then stays open.
        if (m_btnLimit.Active)
            return false;

        if (m_checkPopup)
            OnClickContinue();
        else
            OnOKClick();
        return true;
    }

    public void OnCancelClick()
    {
        CancelQuest();
        Hide();
    }

    public void AcceptQuest() => QuestOffer.Accept(m_questProcess, m_npc);

    public void CancelQuest() => QuestOffer.Decline(m_questProcess, m_npc);

    /// <summary>
    /// Makes the group the user's target and accepts nothing. In check mode the level limit is off,
    /// so the Hide in here does not decline the quest either.
    /// </summary>
    public void OnClickContinue()
    {
        if (m_questProcess?.ParentQuestGroup is not { } group)
            return;

        var index = group.QuestGroupData.QuestGroupIndex;
        Quests.SetUserTargetQuest(group, true);
        Quests.LastUserTargetQuestGroupIndex = index;
        Hide();
        Quests.CancelDailyQuestAutoRepeatIfDiffrentQuest(index);
    }

    public void OnClickGotoEquipUI() => LeaveFor<UIPage_Inventory>();

    public void OnClickGotoSkillUI()
    {
        if (UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            LeaveFor<UIPage_Skill>();
    }

    public void OnClickGotoShopUI()
    {
        // Leaves first, so the offer is declined whether or not the shop opens.
        Leave();
        Pages.TryOpen<UIPage_Shop>(out _);
    }

    public void OnClick_MenuArena() => LeaveFor<UIPage_MenuArena>();

    public void OnClick_MenuMission() => LeaveFor<UIPage_Mission>(E_CONTENT_TYPE.MISSION);

    public void OnClick_MenuAchieve() => LeaveFor<UIPage_Achieve>(E_CONTENT_TYPE.ACHIEVE);

    public void OnClickHotTimeButton()
    {
        if (GroupData is { } group)
            UI_HotTimeInfo_Popup.Show(group.RefMapIndex);
    }

    public void OnClickQuestRewardCoinInfo() => QuestRewards.Explain(E_REWARD_TYPE.COIN, m_GoldCount);

    public void OnClickQuestRewardExpInfo() => QuestRewards.Explain(E_REWARD_TYPE.EXP, m_ExpCount);

    protected override void WhenEnabled() => WhileShown.Add(CharacterManager.instance.OnPlayerStatusChanged, updateData);

    private static bool IsLocked(E_CONTENT_TYPE content) => UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    private static string LevelText(int level) => $"Lv.{StringUtil.StringThousandsSeperate(level)}";

    /// <summary>
    /// Hiding or closing the view on a quest above the character's level counts as declining it;
    /// otherwise the quest is left as it is.
    /// </summary>
    private void DeclineIfLimited()
    {
        if (m_LevelLimitText.Owner.Active)
            CancelQuest();
    }

    /// <summary>
    /// Going to another page declines the offer, whether it is limited or not.
    /// </summary>
    private void Leave()
    {
        Hide();
        CancelQuest();
    }

    private void LeaveFor<T>(E_CONTENT_TYPE? content = null) where T : UIPageBase, new()
    {
        // The lock is tested before Leave, so that a locked page brings up its guide while the
        // offer stays open. Pages asked for without a content value skip the test.
        if (content is { } guarded && IsLocked(guarded))
        {
            ContentLimitManager.instance.ShowContentGuide(guarded, false);
            return;
        }

        Leave();
        Pages.Open<T>();
    }

    private void updateData(long characterNumber)
    {
        // News of a character other than the selected one is ignored. For the selected one all is
        // filled anew, since level, attack and defence decide on limit and difficulty.
        if (!ActiveSelf || GroupData is not { } group || characterNumber != CharacterManager.instance.SelectedCharacterNumber.Value
            || CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return;

        m_npc = QuestOffer.FindNpc(m_questProcess!);
        // With a required level of 30, a character of level 29 is limited and one of level 30 is
        // not. Check mode knows no limit.
        var isLimited = !m_checkPopup && character.Level < group.ProgressConditionLevel;
        var difficulty = Quests.GetQuestDifficultyLevel(character.TotalAttack, character.TotalDefence, group);
        Quests.SetQuestTitleText(m_Title, group, false, false);
        m_TitleIcon.Sprite = Quests.GetQuestTitleIcon(group.QuestType);
        ShowDifficulty(group, difficulty, isLimited);
        ShowRequirements(group, character, isLimited);
        ShowAdvice(difficulty == QuestManager.QuestDifficultyLevel.Hard, isLimited);
        ShowRewards(group);
    }

    private void ShowDifficulty(QuestGroupData group, QuestManager.QuestDifficultyLevel difficulty, bool isLimited)
    {
        m_DifficultyIcon.Sprite = isLimited ? Quests.GetQuestLevelLimitIcon() : Quests.GetQuestLevelIcon(difficulty);
        (m_DifficultyText.Text, m_DifficultyText.Color) = (Quests.GetDifficultyText(difficulty), Quests.GetDifficultyTextColor(difficulty));
        m_DifficultyText.ShowIf(!isLimited);
        m_LevelLimitText.Text = LevelText(group.ProgressConditionLevel);
        // Either the difficulty or the required level is shown. DeclineIfLimited later reads this
        // visibility, so it is more than a matter of looks.
        m_LevelLimitText.ShowIf(isLimited);
    }

    private void ShowRequirements(QuestGroupData group, CharacterObjectData character, bool isLimited)
    {
        // A quest without a required level hides both level rows, though their texts are still
        // set.
        m_QuestLimitLevel.Active = m_CurLevel.Active = group.ProgressConditionLevel > 0;
        m_RequiredLevel.Text = LevelText(group.ProgressConditionLevel);
        (m_PlayerLevel.Text, m_PlayerLevel.Color) = (LevelText(character.Level), isLimited ? Quests.HardLevelColor : Quests.EasyLevelColor);
        m_RequiredAttack.Text = StringUtil.StringThousandsSeperate(group.RequiredPowerMin);
        m_RequiredDefence.Text = StringUtil.StringThousandsSeperate(group.RequiredDefenceMin);
        QuestLooks.ShowOwnStats(m_PlayerAttack, m_PlayerDefence, character, group);
    }

    /// <summary>
    /// Of the easy, hard and limit buttons exactly one is on. The limit goes first: a quest that is
    /// both hard and out of reach shows m_btnLimit and the limit's warning text.
    /// </summary>
    private void ShowAdvice(bool isHard, bool isLimited)
    {
        m_commentWorning.Active = isHard || isLimited;
        m_comment.Active = !m_commentWorning.Active;
        m_commentWorningText.Text = (isLimited ? TextEnum.UI_QUEST_WARN2 : TextEnum.UI_QUEST_WARN1).Text();

        (m_btnEasy.Active, m_btnHard.Active, m_btnLimit.Active) = (!isLimited && !isHard, !isLimited && isHard, isLimited);
        (m_btnHardSelect.Active, m_btnHardSelectAfter.Active) = (!m_checkPopup, m_checkPopup);
        (m_btnMission.Active, m_btnAchievement.Active) = (!IsLocked(E_CONTENT_TYPE.MISSION), !IsLocked(E_CONTENT_TYPE.ACHIEVE));
    }

    private void ShowRewards(QuestGroupData group)
    {
        var bonus = QuestBonus.Of(group);
        (m_ExpCount, m_GoldCount) = (QuestBonus.Raise(group.RewardExp, bonus.ExpRate), QuestBonus.Raise(group.RewardCoin, bonus.GoldRate));
        m_Rewards.ShowBonus(bonus);
        m_Rewards.m_Exp.ShowAmount(m_ExpCount);
        m_Rewards.m_Gold.ShowAmount(m_GoldCount);
        m_Rewards.ShowItems(QuestRewards.Items(group.RewardInfo));
    }
}
