/*
 * Lists the daily quests on offer and lets the player redraw, repeat or finish them. UpdateUI
 * rebuilds the view from QuestManager; it runs on showing and when the offer or the active quests
 * change, while a change of auto repeat touches only its two buttons. Redrawing and finishing have
 * a price, so both ask first, and the answer passes through ForThisList, which drops it if other
 * quests have come meanwhile. What is agreed to goes out as a packet; the list itself is redrawn
 * only by those events.
 */
using Engine;
using static QuestManager;

/// <summary>Today's quests. They can be drawn anew for cash, played one after the other, or finished with tickets.</summary>
public sealed class UI_QuestBoard_Daily : UI_QuestBoard_Mileage
{
    private const string ResetProduct = "PRODUCT_INFO_DAILY_QUEST_RESET";

    public Label m_dailyQuestCount;
    public Label m_levelLimit;
    public SceneObject m_completeImage, m_completeText;
    public SceneObject m_HideGroup;
    public ScrollArea m_list;
    public SceneObject m_resetText, m_resetButton, m_resetLimitText;
    public Label m_resetCash;
    public Label m_resetDecText;
    public SceneObject m_AutoButton, m_AutoButtonDisable, m_ImmediateCompleteButton;
    public Label m_ImmediateCompleteTicketNeedCount;
    public Color m_normalTextColor = Color.White;
    public Color m_completedTextColor = Color.White;

    private List<QuestGroupData> m_dailyQuestList = [];

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    /// <summary>
    /// The configured tickets per quest, times the quests listed by the last UpdateUI: 2 tickets
    /// and 5 quests make 10. It is 0 for an empty list.
    /// </summary>
    private int FinishPrice => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.DailyQuestFinishTicket, 0) * m_dailyQuestList.Count;

    public static bool IsDailyQuestAvailable() => DailyQuestLimit.IsPassed(Quests.IsCompletedMainQuest);

    /// <summary>
    /// Needs a quest on offer and a passed limit, and is false while the daily repeat already runs,
    /// so that the start and stop buttons do not show together.
    /// </summary>
    public static bool IsDailyQuestAutoRepeatAvailable() =>
        Quests.AcceptableDailyQuestList.Count > 0 && Quests.AutoRepeat != AutoRepeatState.dailyQuest && IsDailyQuestAvailable();

    public override void OnAwake()
    {
        m_levelLimit.Text = DailyQuestLimit.Text;
        m_resetDecText.Text = TextEnum.QuestManager_100405.Text(CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.QuestDailyResetHour, 0));
        InitMileage(QUEST_TYPE.DAILY);
    }

    /// <summary>
    /// The character's own cash is spent first. With a cost of 100, 30 of its own and 80 of the
    /// realm's user cash, the player is asked to pay 30 and 70; with only 60 of user cash the shop
    /// opens instead.
    /// </summary>
    public void OnResetBtnClick()
    {
        // Both are read once, so the amount that the player agrees to is also the amount that
        // Reset sends.
        var (cost, own) = (Quests.DailyQuestResetCash, Account.SelectedCharacterCash);
        if (own >= cost)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK.Text(), TextEnum.QuestManager_100409.Text(cost)).WhenClosed(ForThisList(() => Reset(cost, 0)));
        else if (own + (Account.SelectedRealm?.UserCash ?? 0) < cost)
            ShopManager.instance.ShowBuyDiamond();
        else
            AskToSplitCost((int)own, cost - (int)own);
    }

    public void OnImmediateCompleteButtonClick()
    {
        // No quests are listed, or finishing has no price: there is nothing to ask or send.
        if (FinishPrice == 0)
            return;

        if ((Account.SelectedRealm?.TicketInfos.GetCount(E_TICKET_TYPE.DAILY_QUEST_CLAER) ?? 0) < FinishPrice)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.QuestManager_17060044);
            return;
        }

        UI_BMessageBox.ShowPay(TextEnum.PVP_OK.Text(), TextEnum.QuestManager_17060045.Text(), FinishPrice, CurrencyType.DailyQuestClearTicket, true, int.MaxValue)
            .WhenClosed(ForThisList(PacketFlow.Send_CS_DailyQuestClear));
    }

    public void OnAutoBtnClick()
    {
        Quests.AskToBeLed();
        Quests.SelectAndRepeatDailyQuest();
        UIManager.instance.PageController.BackTo(1);
    }

    public void OnAutoDisableBtnClick()
    {
        Quests.CancelIfAutoRepeat(AutoRepeatState.dailyQuest);
        SetActiveAutoRepeatButton(IsDailyQuestAutoRepeatAvailable());
    }

    public void SetActiveAutoRepeatButton(bool on) => (m_AutoButton.Active, m_AutoButtonDisable.Active) = (on, Quests.AutoRepeat == AutoRepeatState.dailyQuest);

    public void UpdateUI()
    {
        m_dailyQuestList = ListedQuests();
        // Quests that are listed open the tab even when the limit is not passed. Only an open tab
        // with an empty list counts as done; a locked one shows the limit instead.
        var isOpen = m_dailyQuestList.Count > 0 || IsDailyQuestAvailable();
        var isAllDone = isOpen && m_dailyQuestList.Count == 0;
        m_dailyQuestCount.Text = !isOpen ? "" : isAllDone ? TextEnum.NotProcess_100407.Text() : TextEnum.QuestManager_100406.Text(m_dailyQuestList.Count);
        m_dailyQuestCount.Color = isAllDone ? m_completedTextColor : m_normalTextColor;
        m_levelLimit.ShowIf(!isOpen);
        m_HideGroup.Active = isOpen;
        m_completeImage.Active = m_completeText.Active = isAllDone;

        // The sequence counts from 0 here: with a maximum of 3, a reset is offered at 0 and 1, but
        // not at 2.
        var canReset = Quests.DailyQuestListSeq + 1 < Quests.DailyQuestMaxRequest;
        (m_resetText.Active, m_resetButton.Active, m_resetLimitText.Active) = (canReset, canReset, !canReset);
        m_resetCash.Text = $"{Quests.DailyQuestResetCash}";

        SetActiveAutoRepeatButton(IsDailyQuestAutoRepeatAvailable());
        m_ImmediateCompleteButton.Active = m_dailyQuestList.Count > 0;
        m_ImmediateCompleteTicketNeedCount.Text = $"{FinishPrice}";
        Stack(m_list.Content!, RowsFor(m_dailyQuestList));
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Add(Quests.OnAcceptableDailyQuestChanged, UpdateUI);
        WhileShown.Add(Quests.OnActiveQuestChanged, UpdateUI);
        WhileShown.Add(Quests.OnAutoRepeatStateChanged, OnAutoRepeatDailyQuestChaged);
        UpdateUI();
    }

    protected override void WhenDisabled() => base.WhenDisabled();

    /// <summary>What is on offer, with the quest in hand first.</summary>
    private static List<QuestGroupData> ListedQuests()
    {
        // With nothing on offer the quest in hand is left out too, so the tab can show as done.
        // Otherwise it is taken out of the offer by its index, so that it is not listed twice.
        var offered = Quests.AcceptableDailyQuestList;
        return offered.Count > 0 && Quests.CurDailyQuest?.QuestGroupData is { QuestType: QUEST_TYPE.DAILY } held
            ? [held, .. offered.Where(group => group.QuestGroupIndex != held.QuestGroupIndex)]
            : [.. offered];
    }

    private static void AskToSplitCost(int characterCash, int userCash)
    {
        var purchase = UIManager.instance.GetOrNew<UI_Purchase_Popup>();
        purchase.UpdateViewShopExceptionInfo(ResetProduct, userCash, characterCash);
        // The popup takes the user cash first, while Reset takes the character's cash first; keep
        // the two orders apart when changing either call.
        purchase.OnClosed = ForThisList(() => Reset(characterCash, userCash));
    }

    /// <summary>The player agrees to it for the quests that he was asked about. At midnight others come by themselves.</summary>
    private static Action<DialogResults> ForThisList(Action action)
    {
        // A copy, taken when the question is put; the check below compares it with the offer at
        // the time of the answer.
        QuestGroupData[] list = [.. Quests.AcceptableDailyQuestList];
        return answer =>
        {
            if (answer != DialogResults.Ok)
                return;

            // One new quest is enough to refuse. A list that has only become shorter still passes:
            // of A, B and C, B and C may remain.
            if (Quests.AcceptableDailyQuestList.TrueForAll(list.Contains))
                action();
            else
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.QuestBook_OtherDailies);
        };
    }

    private static void Reset(int characterCash, int userCash)
    {
        // Listeners hear of the reset before the request is sent, not when its answer arrives.
        Quests.OnDailyQuestListResetClick.DoEach();
        PacketFlow.Send_CS_QuestAcceptableDaily(userCash, characterCash);
    }

    private void OnAutoRepeatDailyQuestChaged(AutoRepeatState lastState, AutoRepeatState currentState) => SetActiveAutoRepeatButton(IsDailyQuestAutoRepeatAvailable());
}
