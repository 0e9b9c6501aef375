// Repeating without the player: a content (a dungeon, an infiltration, the daily quests) or one quest group.
public sealed partial class QuestManager
{
    public enum AutoRepeatState
    {
        none = 0,
        normalDungeon = 1,
        eliteDungeon = 2,
        infiltration = 3,
        dailyQuest = 4,
    }

    public AutoRepeatState AutoRepeat
    {
        get;
        set
        {
            var previous = field;
            field = value;
            if (value == AutoRepeatState.none)
                UI_RepeatDungeonIndicator.Hide();
            else
                UI_RepeatDungeonIndicator.Show(value);
            OnAutoRepeatStateChanged.DoEach(previous, value);
        }
    }

    /// <summary>The map that is repeated, or the group of the daily quest.</summary>
    public int AutoRepeatIndex { get; set; }

    /// <summary>The group that is handed in and accepted again by itself; 0 for none.</summary>
    public int AutoRepeatQuestGroupIndex { get; private set; }

    /// <summary>With the old state and the new one.</summary>
    public XAction<AutoRepeatState, AutoRepeatState> OnAutoRepeatStateChanged { get; } = new();
    public XAction<int> OnAutoRepeatQuestChanged { get; } = new();

    /// <summary>Also the round that a reward has just reserved.</summary>
    public void CancelAutoRepeat()
    {
        (AutoRepeat, AutoRepeatIndex) = (AutoRepeatState.none, 0);
        (m_reserveRequestInfiltration, m_reserveAcceptNextDailyQuest) = (false, false);
    }

    /// <summary>The player has fallen. He may not have been there, and is told at home.</summary>
    public void EndRepeatAfterFall()
    {
        CancelAutoRepeat();
        GameApp.instance.OpeningQueue.AddWindow(static () => UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.Dungeon_RepeatFell));
    }

    public bool CancelIfAutoRepeat(AutoRepeatState state)
    {
        if (AutoRepeat != state)
            return false;

        CancelAutoRepeat();
        return true;
    }

    /// <summary>Ends the repeat that a step belongs to.</summary>
    public bool CancelIfAutoRepeatWithQuestIndex(int questIndex)
    {
        if (!QuestDataTable.instance.TryGetValue(questIndex, out var step) || QuestGroupDataTable.instance.Get(step.RefQuestGroupIndex) is not { } group)
            return false;

        var belongs = (AutoRepeat, group.QuestType) switch
        {
            (AutoRepeatState.normalDungeon or AutoRepeatState.eliteDungeon, QUEST_TYPE.DUNGEON) or (AutoRepeatState.infiltration, QUEST_TYPE.INFILTRATION) =>
                (step.RefMapIndex != 0 ? step.RefMapIndex : group.RefMapIndex) == AutoRepeatIndex,
            (AutoRepeatState.dailyQuest, _) => group.QuestGroupIndex == AutoRepeatIndex,
            _ => false,
        };
        return belongs && CancelIfAutoRepeat(AutoRepeat);
    }

    public bool CancelDailyQuestAutoRepeatIfDiffrentQuest(int groupIndex) =>
        QuestGroupDataTable.instance.Get(groupIndex)?.QuestType is (>= QUEST_TYPE.MAIN and <= QUEST_TYPE.REPEATABLE_EVENT) or QUEST_TYPE.DAILY_EVENT
        && CancelIfAutoRepeat(AutoRepeatState.dailyQuest);

    public void CheckAndRefreshAutoDailyQuestIndex(int groupIndex)
    {
        if (AutoRepeat == AutoRepeatState.dailyQuest)
            AutoRepeatIndex = groupIndex;
    }

    public void SetAutoRepeatQuest(int groupIndex)
    {
        AutoRepeatQuestGroupIndex = groupIndex;
        if (ActiveQuestGroupDic.TryGetValue(groupIndex, out var group))
            KeepUserTargetQuest(group, userClick: false);
        OnAutoRepeatQuestChanged.DoEach(groupIndex);
        RefreshRecommendQuest();
    }

    /// <summary>Only when the tickets do not suffice for another round.</summary>
    public void ClearAutoRepeatQuest()
    {
        if (AutoRepeatQuestGroupIndex != 0 && QuestGroupDataTable.instance.Get(AutoRepeatQuestGroupIndex) is { } row && !HasTicketsFor(row))
            SetAutoRepeatQuest(0);
    }

    /// <summary>At the price of the day.</summary>
    public bool HasTicketsFor(QuestGroupData row) => OwnQuestTicketCount >= QuestBonus.HotTimeOf(row).TicketCost(row.TicketCount);

    /// <summary>The player has left the map before the quest was handed in, or taken again. Now that he is back it goes on, unless he has chosen another one.</summary>
    private void GoOnWithRepeatedQuest()
    {
        if (QuestGroupDataTable.instance.Get(AutoRepeatQuestGroupIndex) is not { } row || row.RefMapIndex != CurrentMap
            || m_questProcessListForEvent.Any(next => next.Step.ParentQuestGroup.QuestGroupData == row))
            return;

        if (ActiveQuestGroupDic.TryGetValue(row.QuestGroupIndex, out var held))
            ProgressQuest(held.GetCurQuestProcess(), QUEST_TARGET.UI_COMPLETE_BTN);
        else if (CurRepeatableQuest is null && !IsAcceptedQuestGroup(LastUserTargetQuestGroupIndex))
            PacketFlow.Send_CS_QuestAccept(QuestDataTable.instance.GetQuestGroupQuests(row.QuestGroupIndex)![0].QuestIndex);
    }
}
