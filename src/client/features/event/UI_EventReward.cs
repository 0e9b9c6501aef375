/*
 * Draws the days of one attendance event and claims the reward of the day that is due.
 * SetEventIndex chooses the event, and UpdateView works out from the manager's count which slot,
 * if any, can be claimed. A click on that slot only sends a request; the view moves on when
 * OnGetReward or a change of DailyRewardInfo comes back. Slots without a claim show their item in
 * a popup instead.
 */
using Engine;

/// <summary>The seven days of a special attendance event.</summary>
[PlainTemplate(false)]
public sealed class UI_EventReward : UIBase
{
    public const int RewardCount = AttendanceSpecialDataTable.Days;

    private int m_eventIndex;
    /// <summary>
    /// Place in m_uiItemSlots, counted from 0, or -1 if nothing can be claimed. With three days
    /// taken and none today it is 3, the fourth slot; with all seven taken, or today's already
    /// taken, it is -1.
    /// </summary>
    private int m_TodayItemSlotIndex = -1;

    public Label m_uiTitle, m_uiDesc, m_uiEndDate;
    public UI_EventRewardSlot[] m_uiItemSlots = [];
    public SceneObject m_RewardsPanel, m_RewardEmptyPanel;

    private static AttendanceSpecialDataTable Table => AttendanceSpecialDataTable.instance;
    private static DailyRewardManager Manager => DailyRewardManager.instance;

    public override void OnAwake()
    {
        WhileAlive.Add(Manager.OnGetRewardAttendanceSpecial, OnGetReward);
        WhileAlive.Listen(UserDataStorage.DailyRewardInfo, (_, _) => UpdateView());
    }

    public void SetEventIndex(int index)
    {
        // Zero and negative numbers name no event, so the one shown before stays.
        if (index <= 0)
            return;

        m_eventIndex = index;
        UpdateView();
    }

    public void UpdateView()
    {
        var data = Table.GetDataByEventIndex(m_eventIndex);
        ShowReward(data is not null);
        if (data is null)
            return;

        var count = Manager.GetAttendanceSpecialCount(m_eventIndex);
        var isTodayOpen = count < RewardCount && !Manager.IsUpdateDateIsToday(m_eventIndex);
        m_TodayItemSlotIndex = isTodayOpen ? count : -1;
        // Rows count days from 1, so the next day is count + 1. After the seventh this would be 8,
        // and the cap keeps the text of day 7.
        ShowDay(Table.GetDataByAttendanceCount(m_eventIndex, Math.Min(count + 1, RewardCount)));
        foreach (var (place, slot) in m_uiItemSlots.Index())
        {
            if (Table.GetDataByAttendanceCount(m_eventIndex, place + 1) is not { } row)
                continue;

            var isToday = place == m_TodayItemSlotIndex;
            slot.m_uiReward.UpdateView(RewardItem.CreateRewardItem(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value), createImmediate: true, null);
            // Set anew on each update, so the claim moves to the next due slot and a slot already
            // taken falls back to the popup.
            slot.SetOnClick(isToday ? OnClickReward : static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
            (slot.m_uiTagGet.Active, slot.m_uiTagToday.Active) = (place < count, isToday);
        }
    }

    public void OnClickReward(ItemClient? itemClient)
    {
        LatePresses.TakeAsOne();
        GetReward(m_eventIndex);
    }

    public void GetReward(int index) => PacketFlow.Send_CS_AttendanceSpecialCheck(index);

    public void OnGetReward(uint eventIndex)
    {
        if (eventIndex != m_eventIndex)
            return;

        // The effect must be switched on before UpdateView, which moves m_TodayItemSlotIndex away
        // from the slot just claimed. For -1 ElementAtOrDefault gives null, and no effect is
        // shown.
        if (m_uiItemSlots.ElementAtOrDefault(m_TodayItemSlotIndex) is var slot && slot.Exists())
            slot.m_uiTagGetEffect.Active = true;
        UpdateView();
    }

    public void ShowReward(bool isShow) => (m_uiEndDate.Owner.Active, m_RewardsPanel.Active, m_RewardEmptyPanel.Active) = (isShow, isShow, !isShow);

    protected override void WhenEnabled() => UpdateView();

    protected override void WhenDisabled()
    {
        // UpdateView leaves the effects alone, so they are switched off here, or they would be
        // there at the next opening.
        foreach (var slot in m_uiItemSlots)
            slot.m_uiTagGetEffect.Active = false;
    }

    private void ShowDay(AttendanceSpecialData? row)
    {
        (m_uiTitle.Text, m_uiDesc.Text) = (row?.RewardTitle ?? TextEnum.UI_Event_1912.Text(), row?.RewardDesc ?? TextEnum.UI_Event_1913.Text());
        if (row is not null)
            m_uiEndDate.Text = TextEnum.MESSAGE_UI_EventReward_01.Text(row.EndDateTime.Year, row.EndDateTime.Month, row.EndDateTime.Day);
    }
}

/// <summary>A day of a special attendance event. A click beside its item counts, too.</summary>
public sealed class UI_EventRewardSlot : BComponent
{
    private Action<ItemClient?>? m_onClick;

    public UI_ItemSlotHolder m_uiReward;
    public SceneObject m_uiTagGet, m_uiTagToday, m_uiTagGetEffect;

    public void SetOnClick(Action<ItemClient?> onClick) => m_uiReward.SetOnClick(m_onClick = onClick);

    /// <summary>
    /// Passes the same item and action as a click on the item itself; before SetOnClick there is no
    /// action and nothing happens.
    /// </summary>
    public void OnClickDay() => m_onClick?.Invoke(m_uiReward.ItemData);
}
