/*
 * Holds the wishes for the first tab in static fields, so that they can be made before a page
 * exists. InitOpenPage weighs them once the page starts, hands the winner to OpenTab and then
 * clears them all. OpenTab is also the way back to Main when the last quest event ends while its
 * tab is selected.
 */
using static UI_QuestBoard_Event;

// Which tab opens first: the one that a shortcut asked for, that of a reserved quest, Special, or the one shown last.
public sealed partial class UI_QuestPage
{
    private static QUEST_TYPE m_reservedOpenQuestType;
    private static QuestGroupData? m_reservedOpenQuest;
    private static (QuestPageType Page, int GoalRef, EVENT_MENU EventPage)? m_InitTab;

    /// <summary>
    /// Goes by the type alone, so it also holds when a type was reserved without a group.
    /// </summary>
    public static bool IsAlreadyReservedOpen => m_reservedOpenQuestType != QUEST_TYPE.NONE;

    private static bool HasSpecialQuests => QuestManager.instance is var quests
        && (quests.CurAwakenQuest is not null || quests.CurDungeonQuest is not null || quests.CurInfiltrationQuest is not null || quests.HasAcceptedScrollQuests);

    /// <summary>
    /// Null withdraws the reservation, since the type then falls back to NONE. InitOpenPage relies
    /// on this.
    /// </summary>
    public static void ReserveOpenQuest(QuestGroupData? questGroupData) =>
        (m_reservedOpenQuest, m_reservedOpenQuestType) = (questGroupData, questGroupData?.QuestType ?? QUEST_TYPE.NONE);

    public static void ReserveOpenQuestType(QUEST_TYPE questType) => (m_reservedOpenQuest, m_reservedOpenQuestType) = (null, questType);

    /// <param name="goalRef">A quest group to point at, or 0.</param>
    public static void SetInitTab(QuestPageType page, int goalRef, EVENT_MENU eventPage) => m_InitTab = (page, goalRef, eventPage);

    /// <summary>
    /// Types without a case of their own, NONE among them, lead to Main.
    /// </summary>
    private static QuestPageType TabOf(QUEST_TYPE type) => type switch
    {
        QUEST_TYPE.SUB => QuestPageType.General,
        QUEST_TYPE.REPEATABLE => QuestPageType.Repeat,
        QUEST_TYPE.DAILY => QuestPageType.Daily,
        QUEST_TYPE.AWAKEN or QUEST_TYPE.DUNGEON or QUEST_TYPE.INFILTRATION or QUEST_TYPE.REPEATABLE_SCROLL or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL =>
            QuestPageType.Special,
        QUEST_TYPE.SUB_EVENT or QUEST_TYPE.REPEATABLE_EVENT or QUEST_TYPE.DAILY_EVENT => QuestPageType.Event,
        _ => QuestPageType.Main,
    };

    private void InitOpenPage()
    {
        foreach (var board in Boards)
            board.SetActiveObject(false);
        // The tabs that come and go are set before OpenTab is called, because it opens Main in
        // place of a tab whose button is inactive.
        m_specialTabBtn.Active = HasSpecialQuests;
        ShowEventTab();

        if (m_InitTab is var (page, goalRef, eventPage))
        {
            m_questBoardEvent.SetInitTab(eventPage);
            OpenTab(page, QuestGroupDataTable.instance.Get(goalRef));
        }
        else if (IsAlreadyReservedOpen)
        {
            OpenTab(TabOf(m_reservedOpenQuestType), m_reservedOpenQuest);
        }
        else
        {
            OpenTab(HasSpecialQuests ? QuestPageType.Special : CurrentQuestPageType, null);
        }

        // The wishes are used up, or the next page would open by them again.
        m_InitTab = null;
        ReserveOpenQuest(null);
    }

    private void ShowEventTab() =>
        m_uiTabControl.TabButtonList[(int)QuestPageType.Event].SetActiveObject(UserDataStorage.InGameEventInfo.Value.IsQuestEvent());

    private void OpenTab(QuestPageType page, QuestGroupData? quest)
    {
        if (!m_uiTabControl.TabButtonList[(int)page].Owner.Active)
            page = QuestPageType.Main;
        // Handed over before SelectTab shows the board. A board of another kind cannot point at a
        // quest, so the quest is then dropped.
        if (quest is not null && Boards[(int)page] is UI_QuestBoard_General board)
            board.ReserveOpenQuest(quest);

        // Or the tabs' event would show the board once before its time.
        CurrentQuestPageType = page;
        m_uiTabControl.SelectTabView((int)page);
        // CurrentQuestPageType already equals the page here, so without init the call would return
        // at once and show no board.
        SelectTab(page, true);
    }
}
