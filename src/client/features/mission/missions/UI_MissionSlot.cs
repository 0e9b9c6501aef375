/*
 * Draws one mission on the board and sends what the player chooses to do about it. UpdateView
 * stores the mission and fills in the slot, and UpdateButtons derives the buttons from the
 * mission's conditions and progress. There are two sets of buttons for completing at once, and the
 * mission's shortcut setting decides which is in use. The click handlers work on the stored
 * mission and do nothing when there is none. Completing at once goes through a confirmation and
 * the cash payment before the request is sent.
 */
using Engine;

/// <summary>A mission on the board: its goal, its reward, and what can be done about it.</summary>
public sealed class UI_MissionSlot : BComponent
{
    [Record]
    public sealed class CompleteNowButtonCollection
    {
        public SceneObject m_uiCompleteNow, m_CompleteNowDisable;
        public Label m_completeNowDisableText, m_uiCompleteNowCost;

        public void Hide() => m_uiCompleteNow.Active = m_CompleteNowDisable.Active = false;
    }

    private const E_EVENT_TYPE Discount = E_EVENT_TYPE.MISSION_COMPLETE_COST;
    private const string ProductKey = "PRODUCT_INFO_COMPLETE_MISSION_IMMEDIATELY";

    /// <summary>
    /// Null after DefaultView.
    /// </summary>
    private MissionData? m_missionData;

    public Label m_uiDesc;
    public UI_ItemSlotHolder m_uiRewardItem;
    public UI_Gauge m_GaugeProgression;
    public SceneObject m_uiShortCut, m_ShortCutDisable, m_uiComplete, m_uiCompleteReward, m_rewardImage, m_completedImage, m_completedEvent;
    public CompleteNowButtonCollection m_CompleteButtonsShortCutOn = new(), m_CompleteButtonsShortCutOff = new();

    private static InGameEventInformation Events => UserDataStorage.InGameEventInfo.Value;

    /// <summary>
    /// Depends on the stored mission, so the result changes with m_missionData. With no mission it
    /// is the set for a slot without a shortcut.
    /// </summary>
    private CompleteNowButtonCollection m_SelectedCompleteNowButton =>
        m_missionData is { Record.IsShowShortcut: true } ? m_CompleteButtonsShortCutOn : m_CompleteButtonsShortCutOff;

    public void UpdateView(MissionData data)
    {
        // Has to come first, because the choice of the button set below reads this field.
        m_missionData = data;
        var row = data.Record;
        CharacterManager.instance.GetSelectedCharacterObjectData()?.UpdateStatusCurrent();
        m_uiDesc.Text = row.Description;
        // While the discount event runs, the reduced price is shown in colour; otherwise it is the
        // plain cost from the table.
        m_SelectedCompleteNowButton.m_uiCompleteNowCost.Text =
            Events.IsEventContent(Discount) ? $"<color=#92FF47FF>{Events.GetDiscountValue(Discount, row.CompleteNowCost)}</color>" : $"{row.CompleteNowCost}";
        UpdateButtons(data);
        m_uiRewardItem.ShowReward(row.RewardInfo);
        m_GaugeProgression.Initialize(data.ShownValue, row.GoalCount);
        // At most one of these two images shows: event missions have their own, chosen by
        // IsEventActive being 1 or more.
        m_completedImage.Active = data.IsCompleted && row.IsEventActive < 1;
        m_completedEvent.Active = data.IsCompleted && row.IsEventActive >= 1;
        // Done means that the goal is met and the reward can be collected; completed means that it
        // has been.
        m_rewardImage.Active = data.IsDone;
    }

    public void UpdateButtons(MissionData data)
    {
        var (row, buttons) = (data.Record, m_SelectedCompleteNowButton);
        var (isOpen, isForSale) = (MissionManager.instance.ConditionCheck(row), row.CompleteNowSwitch >= 1);
        var isUnderWay = isOpen && data.IsProgressing;
        // Hides both sets of buttons, while the lines below only set the selected one. Without
        // this, a reused slot could keep the other set from its former mission.
        ClearButtons();
        m_uiCompleteReward.Active = isOpen && data.IsCompleted;
        m_uiComplete.Active = isOpen && data.IsDone;
        m_uiShortCut.Active = row.IsShowShortcut && isUnderWay && row.GoalAction != CONTENTS_ACTION.NONE;
        // Shown when the conditions aren't met, or when the mission is under way but its goal has
        // no action to lead to. Once the goal is met, neither form of the shortcut shows.
        m_ShortCutDisable.Active = row.IsShowShortcut && (!isOpen || (isUnderWay && row.GoalAction == CONTENTS_ACTION.NONE));
        buttons.m_uiCompleteNow.Active = isUnderWay && isForSale;
        // The two forms never show together. An open mission that is for sale and already done
        // shows neither, since there is nothing left to buy.
        buttons.m_CompleteNowDisable.Active = !isOpen || !isForSale;
        // The text goes by the sale switch alone, so a mission that is for sale but locked gets
        // the first text.
        buttons.m_completeNowDisableText.Text = (isForSale ? TextEnum.MissionManager_100772 : TextEnum.MissionManager_100773).Text();
    }

    public void DefaultView()
    {
        m_missionData = null;
        m_uiDesc.Text = TextEnum.MissionNone.Text();
        // Both sets are reset, as there is no mission to choose one by.
        m_CompleteButtonsShortCutOn.m_uiCompleteNowCost.Text = m_CompleteButtonsShortCutOff.m_uiCompleteNowCost.Text = "0";
        m_GaugeProgression.Initialize(0, 0);
        ClearButtons();
        m_uiRewardItem.Owner.Active = m_completedImage.Active = m_completedEvent.Active = m_rewardImage.Active = false;
    }

    public void ClearButtons()
    {
        m_uiShortCut.Active = m_ShortCutDisable.Active = m_uiComplete.Active = m_uiCompleteReward.Active = false;
        m_CompleteButtonsShortCutOn.Hide();
        m_CompleteButtonsShortCutOff.Hide();
    }

    public void OnClick_ShortCut()
    {
        if (m_missionData is { } mission)
            MissionViews.GoToGoal(mission.Record);
    }

    public void OnClick_Complete()
    {
        if (m_missionData is { } mission)
            PacketFlow_Mission.Send_CS_MissionComplete(mission.index, false, 0);
    }

    public void OnClick_CompleteNow()
    {
        // The row is taken here and handed to the box's answer, so the purchase is for the mission
        // that was asked about even if the slot shows another by then.
        if (m_missionData is not { Record: var row })
            return;

        var (title, question) = (TextEnum.PVP_OK.Text(), TextEnum.MissionManager_9000001.Text());
        // Both boxes receive the full cost from the table. The price that is charged is worked out
        // in CompleteNow, after the player agrees.
        var box = Events.IsEventContent(Discount)
            ? UI_BMessageBox.ShowPayEvent(title, question, row.CompleteNowCost, CurrencyType.CharacterCash, true, int.MaxValue)
            : UI_BMessageBox.ShowPay(title, question, row.CompleteNowCost, CurrencyType.CharacterCash, true, int.MaxValue);
        box.OnOK = () => CompleteNow(row);
    }

    /// <summary>
    /// Groups the digits and drops decimals, so 1234 of 5000 reads as "1,234/5,000" under English
    /// number settings.
    /// </summary>
    protected override void WhenCreated() => m_GaugeProgression.OnCustomStringFormat = static (value, max) => $"{value:N0}/{max:N0}";

    /// <summary>
    /// The price is read at the moment of payment, so it follows the event's state then. The
    /// request is sent from the payment's callback, with the part to be paid in account cash.
    /// </summary>
    private static void CompleteNow(MissionDataRecord row) => CashPayment.TryPay(
        Events.GetPrice(Discount, row.CompleteNowCost), ProductKey, (userCash, _) => PacketFlow_Mission.Send_CS_MissionComplete(row.Index, true, userCash));
}
