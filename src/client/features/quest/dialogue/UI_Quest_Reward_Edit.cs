/*
 * Shows what a completed quest paid and decides when to go on. Show and ShowForceComplete call
 * Appear, which places the window and sets the start of the count-up, then updateData, which fills
 * it from the packet. EachFrame counts the amounts up and runs the timers for closing, for the
 * next infiltration and for the next daily quest. Buttons and timers finish through End, which
 * hides the window and calls EndQuestReward; a follow-up is reserved in QuestManager before that
 * call. Pause and Resume hide and show the window without ending the reward.
 */
using Engine;
using static QuestManager;

/// <summary>What a completed quest has paid, counted up. While quests repeat by themselves, it closes itself and asks for the next.</summary>
public sealed class UI_Quest_Reward_Edit : UIPopup, INotice
{
    public const float TEXT_ANIMATION_START_TIME_AFTER_OPEN = 1;
    public const float TEXT_ANIMATION_DURATION_TIME = 1;
    /// <summary>
    /// Seconds until the reward of the group that repeats by itself is closed.
    /// </summary>
    public const float AUTO_REWARD_SHOW_TIME = 5;
    public const float INFILTRATION_AUTO_REPEAT_WAIT_TIME = 5;
    public const float DAILYQUEST_AUTO_REPEAT_WAIT_TIME = 3;

    /// <summary>The row that gives its title to quests that were finished with tickets.</summary>
    private const int ForcedCompletionGroup = 9000002;
    private const float GaugeSeconds = 1;

    public Label m_Title;
    public Image m_TitleIcon;
    public UI_QuestRewardPanel m_Rewards;
    public UI_GaugeSimple m_expSlider;
    public Label m_expPercent;
    public Button m_repeatButton;
    public Label m_repeatButtonText;

    private QuestGroupData? m_questGroupData;
    /// <summary>
    /// m_exp and m_gold hold the full amounts, the animated ones what the labels have reached.
    /// m_shownSeconds is the number on the repeat button, 0 for none.
    /// </summary>
    private int m_exp, m_gold, m_animatedExp, m_animatedGold, m_shownSeconds;
    private float m_textAniStartTime, m_autoShowRemainTime, m_autoRepeatWaitTime;
    private bool m_textAnimationEnd, m_autoClose, m_lastActive;

    public bool ActiveSelf => Owner.Active;

    private static QuestManager Quests => QuestManager.instance;
    private bool IsInfiltration => m_questGroupData is { QuestType: QUEST_TYPE.INFILTRATION };
    private bool IsRepeatedDaily => Quests.AutoRepeat == AutoRepeatState.dailyQuest && Quests.AutoRepeatIndex == m_questGroupData?.QuestGroupIndex;

    /// <summary>
    /// No realm counts as no tickets, and no data row as no tickets required. It needs
    /// m_questGroupData, so callers test IsInfiltration first.
    /// </summary>
    private bool HasInfiltrationTickets =>
        (UserDataStorage.AccountInfo.Value.SelectedRealm?.TicketInfos.GetCount(E_TICKET_TYPE.INFILTRATION) ?? 0)
        >= (InfiltrationDataTable.instance.Get(m_questGroupData!.RefMapIndex)?.RequireTickets ?? 0);

    public void Show(QuestGroup questGroup, SC_QuestCompleteReward packet)
    {
        var group = questGroup.QuestGroupData;
        // The && binds before the ||: main and sub quests vibrate in any case, repeatable ones
        // unless they are the group repeating by itself, and other types not at all.
        var vibrates = group.QuestType is QUEST_TYPE.MAIN or QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT
            || group.QuestType is QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT && group.QuestGroupIndex != Quests.AutoRepeatQuestGroupIndex;
        Appear(vibrates);
        updateData(group, packet);
    }

    public void ShowForceComplete(SC_QuestCompleteReward packet)
    {
        Appear(vibrates: true);
        updateData(null, packet);
    }

    public void Hide()
    {
        // Cleared so that a later Resume does not bring back a reward that is over.
        m_lastActive = false;
        SetActiveObject(false);
        Quests.ClearStatusViewData();
    }

    public void Pause()
    {
        // Adds to the old value, so that a second Pause, with the window already hidden, does not
        // forget that it was open.
        m_lastActive |= ActiveSelf;
        SetActiveObject(false);
    }

    public void Resume()
    {
        if (m_lastActive)
            uiFrame.Reopen();
        m_lastActive = false;
    }

    public override bool OnDownBackButton()
    {
        OnClickOKBtn();
        return true;
    }

    public void OnClickOKBtn()
    {
        // Taken before End, so that the checks after it still mean this quest, whatever End sets
        // off.
        var group = m_questGroupData;
        if (IsRepeatedDaily)
            Quests.m_reserveAcceptNextDailyQuest = true;
        // Automatic play has closed it in a fight, in which he could not be told.
        if (Quests.CancelIfAutoRepeat(AutoRepeatState.infiltration) && IsInfiltration && !HasInfiltrationTickets)
            GameApp.instance.OpeningQueue.AddWindow(TellLackOfTickets);
        End();

        if (group is not null)
            Quests.CheckReviewQuestGroup(group.QuestGroupIndex);
        if (!CharacterManager.instance.PendingLevelUpEffect)
            EquipDirectlyManager.instance.ShowCandidate();
        if (group is { QuestType: QUEST_TYPE.AWAKEN })
            Quests.CheckMoveToAwakenPage();
    }

    public void OnClickRepeatBtn()
    {
        Quests.m_reserveRequestInfiltration = true;
        End();
    }

    public void OnClickHotTimeButton()
    {
        if (m_questGroupData is not null)
            UI_HotTimeInfo_Popup.Show(m_questGroupData.RefMapIndex);
    }

    public void OnClickQuestRewardCoinInfo() => QuestRewards.Explain(E_REWARD_TYPE.COIN, m_gold);

    public void OnClickQuestRewardExpInfo() => QuestRewards.Explain(E_REWARD_TYPE.EXP, m_exp);

    protected override void EachFrame()
    {
        if (uiFrame.IsAside)
            return;

        // The single & lets both amounts count in the same frame; && would hold the gold back
        // until the experience is through.
        if (!m_textAnimationEnd && Clock.Time >= m_textAniStartTime)
            m_textAnimationEnd = CountUp(m_Rewards.m_Exp, ref m_animatedExp, m_exp) & CountUp(m_Rewards.m_Gold, ref m_animatedGold, m_gold);

        // This time runs down just with m_autoClose set. Until it is over, the branches below
        // still get their turn.
        if (m_autoClose && (m_autoShowRemainTime -= Clock.Delta) < 0)
            End();
        else if (IsInfiltration && Quests.AutoRepeat == AutoRepeatState.infiltration)
            CountDownToInfiltration();
        else if (IsRepeatedDaily && (m_autoRepeatWaitTime -= Clock.Delta) <= 0)
            GoOnToNextDaily();
    }

    /// <summary>True when it is through.</summary>
    private static bool CountUp(UI_QuestRewardAmount view, ref int counter, int amount)
    {
        if (counter >= amount)
            return true;

        // The step is this frame's share of the duration, but at least 1: in a frame of 0.025 s it
        // is 25 for an amount of 1000 and 1 for an amount of 5. The sum is a long, so it cannot
        // overflow before Min cuts it to the amount.
        counter = (int)Math.Min(amount, counter + Math.Max(1, (long)(Clock.Delta / TEXT_ANIMATION_DURATION_TIME * amount)));
        view.ShowAmount(counter);
        return counter == amount;
    }

    private static void Prepare(UI_QuestRewardAmount view, int amount)
    {
        // Stays blank until the count-up starts; an amount of 0 is hidden altogether.
        view.m_Text.Text = "";
        view.ShowIf(amount > 0);
    }

    /// <summary>How far the character is within the level that its experience has reached, of which it may not have been told yet.</summary>
    private static float LevelProgress()
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return 0;

        var (levels, level) = (CharacterLevelDataTable.instance, character.Level);
        int within, needed;
        // With 150 gained where the level needs 100, the next level's figures are tried, if there
        // is a row for it; exactly 100 stays and gives a full gauge. Without a further row, Clamp
        // holds the result at 1.
        while (levels.GetCurrentExp(level, character.Exp.Value, out within, out needed) && within > needed && levels.GetCharacterLevelData(level + 1) is not null)
            level++;
        return needed > 0 ? Math.Clamp(within, 0, needed) / (float)needed : 0;
    }

    private void Appear(bool vibrates)
    {
        UIManager.instance.OnOpenUi.DoEach(nameof(UI_Quest_Reward_Edit));

        // A page that covers the world, as the quest book does, hides the layer of cut-scenes. During a cut-scene only that layer is seen.
        var isOverPage = !MovieSceneManager.instance.WaitMovieScene && UIManager.instance.PageController.CurrentPage is { BackCulling: true };
        UI_RewardPopupUtility.MoveTo(this, isOverPage ? UIFrame.Layer.USER : UIFrame.Layer.MOVIE_SCENE);
        Owner.Reactivate();
        (m_textAniStartTime, m_textAnimationEnd) = (Clock.Time + TEXT_ANIMATION_START_TIME_AFTER_OPEN, false);
        if (vibrates)
            UtilCode.Vibrate(SystemDefine.VibrationType.Quest);
    }

    private void End()
    {
        Hide();
        Quests.EndQuestReward();
    }

    private void updateData(QuestGroupData? ownGroup, SC_QuestCompleteReward packet)
    {
        // A forced completion takes its title from the fixed row instead of the group passed in.
        // The group may still be null; title and icon then use NONE, and no bonus is shown.
        var group = m_questGroupData = packet.isForceComplete ? QuestGroupDataTable.instance.Get(ForcedCompletionGroup) : ownGroup;
        (m_autoClose, m_autoShowRemainTime) = (group?.QuestGroupIndex == Quests.AutoRepeatQuestGroupIndex, AUTO_REWARD_SHOW_TIME);
        var result = new RewardResultData(packet.invenResult, QuestRewards.PlayerClass);
        GameApp.instance.UniqueNotificationManager.TryEnqueue(result);

        (m_Title.Text, m_Title.Color) = (Quests.GetQuestTitleText(group, false, false), Quests.GetQuestTitleColor(group?.QuestType ?? QUEST_TYPE.NONE));
        m_TitleIcon.Sprite = Quests.GetQuestTitleIcon(group?.QuestType ?? QUEST_TYPE.NONE);
        m_Rewards.ShowBonus(group is null ? default : QuestBonus.HotTimeOf(group).WithStats(
            group, Quests.GetStatusViewData(StatusData.StatusTypes.QuestEXPRate), Quests.GetStatusViewData(StatusData.StatusTypes.QuestGoldRate)));
        SetRewardExp((int)result.FixedExp);
        SetRewardGold((int)result.FixedCoin);
        m_Rewards.ShowItems(result.RewardItems);
        PrepareRepeat();
        // Automatic play presses OK at once. This has to come last, since it reads the group set
        // above and ends the reward.
        if (Configuration.AutoPlay)
            OnClickOKBtn();
    }

    private void SetRewardExp(int exp)
    {
        (m_exp, m_animatedExp) = (exp, 0);
        Prepare(m_Rewards.m_Exp, exp);

        var progress = LevelProgress();
        m_expPercent.Text = $"{progress * 100:F2}%";
        // Emptied first, so that the gauge fills up to the progress over GaugeSeconds. The
        // percentage stands from the start: 0.1234 reads 12.34%.
        m_expSlider.ImageGauge.Amount = 0;
        (m_expSlider.CurValue, m_expSlider.MaxValue) = (progress, 1);
        m_expSlider.UpdateView(GaugeSeconds, Ease.OutQuad);
    }

    private void SetRewardGold(int gold)
    {
        (m_gold, m_animatedGold) = (gold, 0);
        Prepare(m_Rewards.m_Gold, gold);
    }

    private void PrepareRepeat()
    {
        m_autoRepeatWaitTime = IsInfiltration ? INFILTRATION_AUTO_REPEAT_WAIT_TIME : DAILYQUEST_AUTO_REPEAT_WAIT_TIME;
        m_repeatButton.ShowIf(IsInfiltration);
        if (!IsInfiltration)
            return;

        m_repeatButton.Interactable = HasInfiltrationTickets;
        // A 0 gives the button its plain text, without a countdown.
        ShowSecondsLeft(HasInfiltrationTickets && Quests.AutoRepeat == AutoRepeatState.infiltration ? (int)INFILTRATION_AUTO_REPEAT_WAIT_TIME : 0);
    }

    private void ShowSecondsLeft(int seconds)
    {
        m_shownSeconds = seconds;
        m_repeatButtonText.Text = seconds > 0 ? TextEnum.UI_QUEST_REWARD_EDIT_FAST_PARTY_AFTER_SEC.Text(seconds) : TextEnum.UI_QUEST_REWARD_EDIT_FAST_PARTY.Text();
    }

    private void CountDownToInfiltration()
    {
        if (!HasInfiltrationTickets)
        {
            // The repeat is stopped after the amounts have been counted up and outside a fight;
            // until then each frame asks again.
            if (m_textAnimationEnd && !OpeningQueue.IsInFight)
                StopForLackOfTickets();
            return;
        }

        m_autoRepeatWaitTime -= Clock.Delta;
        // Rounds up, so 4.2 s left reads 5 and 0.3 s reads 1. It reaches 0 when the time is over,
        // which presses the repeat button below.
        var seconds = m_autoRepeatWaitTime > 0 ? (int)m_autoRepeatWaitTime + 1 : 0;
        if (seconds != m_shownSeconds)
            ShowSecondsLeft(seconds);
        if (seconds == 0)
            OnClickRepeatBtn();
    }

    private static void StopForLackOfTickets()
    {
        // Does not call End: the reward stays open, and the message box is handed on to be raised
        // over it.
        Quests.CancelAutoRepeat();
        UI_RewardPopupUtility.RaiseOverQuestReward(TellLackOfTickets());
    }

    private static UI_BMessageBox TellLackOfTickets() => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_Dungeon_Repeat_02);

    private void GoOnToNextDaily()
    {
        Quests.m_reserveAcceptNextDailyQuest = true;
        End();
    }
}
