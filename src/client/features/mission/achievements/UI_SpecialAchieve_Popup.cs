/*
 * Shows special-event achievements on boards, each given an event by its position. The popup
 * listens to achievement and event changes and refills the boards on either, but closes with a
 * message when no special event is left. A board keeps the index it was given and works out its
 * title, list and countdown from it; index 0 hides its contents.
 */
using Engine;

/// <summary>The achievements of up to two special events, side by side.</summary>
public sealed class UI_SpecialAchieve_Popup : UIPopup
{
    public UI_SpecialAchieve_Board[] m_SpecialAchieveBoard = [];

    public override void OnAwake()
    {
        WhileAlive.Listen(AchieveManager.instance, OnAchieveUpdated);
        WhileAlive.Listen(UserDataStorage.InGameEventInfo, OnUpdateInGameEventInfo);
        UserDataStorage.LinkToContentsInfo.Value.AddDeletePopupList(this);
        foreach (var board in m_SpecialAchieveBoard)
            board.m_ScrollView.SetOnClickSlot((_, _) => Close());
    }

    public void UpdateView()
    {
        var running = UserDataStorage.InGameEventInfo.Value.GetEventAchieveList(true);
        // ElementAtOrDefault gives 0 past the end, which a board reads as no event: with only
        // event 7 running, the first board gets 7 and the second 0.
        foreach (var (position, board) in m_SpecialAchieveBoard.Index())
            board.UpdateView(running.ElementAtOrDefault(position));
    }

    public void ShowReward(AchieveDataBlock.Handle row) => UI_AchieveReward.Show(row, isOmake: false);

    protected override void WhenDestroyed()
    {
        // Must undo the AddDeletePopupList of OnAwake, or the list would go on holding a destroyed
        // popup.
        UserDataStorage.LinkToContentsInfo.Value.RemoveDeletePopupList(this);
        base.WhenDestroyed();
    }

    private void OnAchieveUpdated(AchieveData? achieve) => UpdateView();

    private void OnUpdateInGameEventInfo(InGameEventInformation events, ParameterType parameter)
    {
        if (events.IsEventSpecialAchieve())
        {
            UpdateView();
            return;
        }

        Close();
        UI_BMessageLine.Show(TextEnum.UI_SpecialAchieve_ListItem_17007023.Text());
    }
}

public sealed class UI_SpecialAchieve_Board : BComponent
{
    /// <summary>
    /// Set at the start of UpdateView, because ExpireTimer and RefreshList take the event from here
    /// and not from a parameter.
    /// </summary>
    private int m_AchieveEventIndex;

    public Label m_EventTime, m_TextTitle;
    public SceneObject m_None, m_Contents;
    public UI_ScrollViewTemplate m_ScrollView;

    /// <param name="eventIndex">0 for none.</param>
    public void UpdateView(int eventIndex)
    {
        (m_AchieveEventIndex, m_None.Active, m_Contents.Active) = (eventIndex, eventIndex < 1, eventIndex > 0);
        if (eventIndex < 1)
            return;

        m_TextTitle.Text = UserDataStorage.InGameEventInfo.Value.GetTitle(eventIndex);
        ExpireTimer();
        RefreshList();
    }

    protected override void WhenStarted() => Every(1, 1, ExpireTimer);

    private void RefreshList()
    {
        var rows = EventInfoDataTable.instance.GetListData(m_AchieveEventIndex) ?? [];
        // Three conditions must hold: the entry is shown as an achievement, marked as a special
        // event, and listed in this event's rows. An event without rows leaves the list empty.
        var entries = AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Event].FindAll(entry =>
            entry.Data.record is { ShowUIType: E_SHOW_UI_TYPE.ACHIEVE, IsEventActive: (int)EventAchieveType.SpecialEvent, Index: var index } && rows.Exists(row => row.Index == index));
        AchieveManager.Sort(entries);
        m_ScrollView.SetData(entries);
    }

    private void ExpireTimer() => m_EventTime.Text =
        TextEnum.UI_SpecialAchieve_ListItem_17001159.Text() + RemainingTime.Until(UserDataStorage.InGameEventInfo.Value.GetEventEndTimeByIndex(m_AchieveEventIndex));
}
