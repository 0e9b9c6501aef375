/*
 * Keeps the daily quests that the server offers and plays them in turn. OnQuestAcceptableDaily
 * replaces both offer lists and then tells the listeners. SelectAndRepeatDailyQuest chooses how to
 * go on: hand in a finished quest, continue an accepted one, or accept the first row on offer.
 * These paths lead to RepeatDaily, which stores the repeat state and the group index together.
 * After a reward RepeatDailyQuest starts the choice again, or ends the repeating once the list is
 * empty.
 */
using Engine;

// The daily quests that the server offers, and playing them one after the other.
public sealed partial class QuestManager
{
    private int m_dailyQuestTodayCount;

    public List<QuestGroupData> AcceptableDailyQuestList { get; } = [];
    public List<QuestGroupData> AcceptableDailyEventQuestList { get; } = [];

    /// <summary>How often today's list has been renewed.</summary>
    public int DailyQuestListSeq { get; private set; }

    /// <summary>The price of the next renewal.</summary>
    public int DailyQuestResetCash { get; private set; }
    public int DailyQuestStartLevel { get; private set; }
    public int DailyQuestMaxRequest { get; private set; }
    /// <summary>
    /// Spreads today's count over the lists so far, which are the renewals plus the first one. With
    /// a sequence of 2 and a count of 30 it gives 30 / 3 = 10; whole-number division drops a
    /// remainder. Max keeps the divisor at 1 or more.
    /// </summary>
    public int DailyQuestCountPerList => m_dailyQuestTodayCount / Math.Max(DailyQuestListSeq + 1, 1);

    public XAction OnAcceptableDailyQuestChanged { get; } = new();
    public XAction OnDailyQuestListResetClick { get; } = new();

    public void OnQuestAcceptableDaily(SC_QuestAcceptableDaily packet)
    {
        (DailyQuestListSeq, m_dailyQuestTodayCount, DailyQuestResetCash) = (packet.renewalSeq, packet.receiveToday, packet.renewalCash);
        AcceptableDailyQuestList.Clear();
        AcceptableDailyEventQuestList.Clear();
        // OfType lets no null through, so the lists hold only real rows. OrderBy keeps the
        // packet's order among equal conditions, and this order matters: AcceptDailyQuest takes
        // the first row.
        var rows = packet.groupArr.Select(static index => QuestGroupDataTable.instance.Get((int)index)).OfType<QuestGroupData>();
        foreach (var row in rows.OrderBy(static row => row.ConditionQuestGroup))
            (IsEventQuest(row.QuestType) ? AcceptableDailyEventQuestList : AcceptableDailyQuestList).Add(row);

        RefreshRecommendQuest();
        // Raised last, so that listeners read the new lists and numbers.
        OnAcceptableDailyQuestChanged.DoEach();
    }

    public bool CheckSelectedActiveQuestIsDailyQuest() => SelectedActiveQuestGroup?.QuestType == QUEST_TYPE.DAILY;

    public bool CheckUserTargetQuestIsDailyQuest() => UserTargetQuest?.QuestType == QUEST_TYPE.DAILY;

    public QuestGroup? HasRewardNotRevceivedDailyQuest() =>
        AcceptedQuestGroupDic.Values.FirstOrDefault(static group => group.QuestType == QUEST_TYPE.DAILY && group.IsReadyToHandIn());

    public QuestGroup? GetAcceptedDailyQuestIfExist() => AcceptedQuestGroupDic.Values.FirstOrDefault(static group => group.QuestType == QUEST_TYPE.DAILY);

    /// <summary>Goes on with the daily quests from wherever the player is in them.</summary>
    public void SelectAndRepeatDailyQuest()
    {
        // Asked first, because a finished daily quest is still among the accepted ones and would
        // otherwise be caught by a later branch.
        if (HasRewardNotRevceivedDailyQuest() is { } finished)
        {
            // The next one follows its reward.
            SelectActiveQuest(finished);
            UpdateActiveQuest();
            ProgressQuest(finished.GetCurQuestProcess(), QUEST_TARGET.UI_COMPLETE_BTN);
            Once(OnEventQuestComplete, step => RepeatDaily(step.ParentQuestGroup.QuestGroupIndex));
        }
        else if (SelectedActiveQuestGroup is { QuestType: QUEST_TYPE.DAILY } selected)
        {
            RepeatDaily(selected.QuestGroupIndex);
            if (!CheckUserTargetQuestIsDailyQuest())
                KeepUserTargetQuest(selected, userClick: !IsHalted);
        }
        else if (GetAcceptedDailyQuestIfExist() is not null)
        {
            DoDailyQuest();
        }
        else if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
        {
            // Nothing is accepted here yet: AcceptDailyQuest is handed over as the callback of the
            // party question.
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, AcceptDailyQuest);
        }
        else
        {
            AcceptDailyQuest();
        }
    }

    public void DoDailyQuest()
    {
        if (GetAcceptedDailyQuestIfExist() is not { } group)
            return;

        RepeatDaily(group.QuestGroupIndex);
        SelectActiveQuest(group);
        UpdateActiveQuest();
        KeepUserTargetQuest(group, userClick: !IsHalted);
    }

    public void AcceptDailyQuest()
    {
        if (AcceptableDailyQuestList is not [var row, ..])
            return;

        // The callback holds on to this row, so a list that arrives in the meantime can't change
        // which group is recorded.
        OnClickAcceptNewQuest(row, () =>
        {
            LastUserTargetQuestGroupIndex = row.QuestGroupIndex;
            RepeatDaily(row.QuestGroupIndex);
        });
    }

    /// <summary>After a daily quest's reward: the next one, or the news that there is none.</summary>
    public void RepeatDailyQuest()
    {
        if (AcceptableDailyQuestList.Count > 0)
        {
            SelectAndRepeatDailyQuest();
            return;
        }

        // The news is queued only when a single page is open. The repeating ends below in either
        // case.
        if (UIManager.instance.PageController.PageCount == 1)
        {
            GameApp.instance.OpeningQueue.AddWindow(TellEndOfDailies);
            OnEventQuestCompleted.DoEach(CurQuestEvent, new());
        }
        CancelIfAutoRepeat(AutoRepeatState.dailyQuest);
    }

    /// <summary>Where the day's rewards can be taken. If nobody reads it, the page goes with the news: he would only strike back behind it.</summary>
    private static UI_BMessageBox TellEndOfDailies()
    {
        var pages = UIManager.instance.PageController;
        pages.Open<UIPage_Quest>();
        var news = UI_BMessageBox.Show(TextEnum.UIPage_Quest_15000263);
        news.OnClosing.Add(_ =>
        {
            // The key that closes the news may be the first that he presses.
            if (GameApp.instance.BreakTimeManager.IsResting && !Input.IsUsed)
                pages.BackToFirst();
        });
        return news;
    }

    private static void Once(XAction<QuestProcess> source, Action<QuestProcess> listener)
    {
        source.Add(Run);

        void Run(QuestProcess step)
        {
            // Taken off before the listener is called, so that an event raised from within the
            // listener does not run it a second time.
            source.Remove(Run);
            listener(step);
        }
    }

    private void RepeatDaily(int groupIndex) => (AutoRepeat, AutoRepeatIndex) = (AutoRepeatState.dailyQuest, groupIndex);
}
