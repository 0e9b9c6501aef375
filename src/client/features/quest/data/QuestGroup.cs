using Engine;

/// <summary>One step of an accepted group.</summary>
public sealed class QuestProcess(QuestGroup questGroup, QuestDataBlock.Handle data)
{
    /// <summary>A field, so that the handle keeps its converted description.</summary>
    public QuestDataBlock.Handle ProcessData = data;

    public QuestGroup ParentQuestGroup { get; set; } = questGroup;
    public int ProgressCount { get; set; }
    public bool IsComplete { get; set; }

    /// <summary>The player has answered the NPC's question, either way, or closed the page where it goes on.</summary>
    public bool IsRejectQuest { get; set; }

    public int QuestIndex => ProcessData.QuestIndex;
    public QUEST_TARGET TargetType => ProcessData.TargetType;

    /// <summary>The step's own map, or else its group's.</summary>
    public int MapIndex => ProcessData.RefMapIndex != 0 ? ProcessData.RefMapIndex : ParentQuestGroup.QuestGroupData.RefMapIndex;

    public void SetProgressCount(int count) => ProgressCount = count;

    public void CompleteQuest() => (IsComplete, ProgressCount) = (true, ProcessData.TargetCount);
}

/// <summary>An accepted quest group with the progress of its steps. Only the quest manager changes it.</summary>
public sealed class QuestGroup
{
    /// <summary>Kept from its arrival until the reward is shown.</summary>
    public SC_QuestCompleteReward? m_completeRewardPacket;

    private readonly List<QuestProcess> m_questProcessList = [];
    private int remainTime;
    private double startedTime;

    /// <param name="questIndex">Any of its steps; the tables must have it.</param>
    public QuestGroup(int questIndex)
    {
        QuestGroupData = QuestGroupDataTable.instance.Get(QuestDataTable.instance.Get(questIndex).RefQuestGroupIndex)!;
        foreach (var step in QuestDataTable.instance.GetQuestGroupQuests(QuestGroupIndex) ?? [])
            m_questProcessList.Add(new QuestProcess(this, step));
    }

    public QuestGroupData QuestGroupData { get; set; }
    public int QuestGroupIndex => QuestGroupData.QuestGroupIndex;
    public QUEST_TYPE QuestType => QuestGroupData.QuestType;

    /// <summary>Seconds; goes below 0.</summary>
    public int RemainTime => remainTime - (int)(Clock.RealTime - startedTime);
    public bool IsExpired => RemainTime < 1;

    /// <summary>Seconds from now.</summary>
    public int LimitTime
    {
        set => (startedTime, remainTime) = (Clock.RealTime, value);
    }

    /// <summary>The end by the server's clock; 0 for none.</summary>
    public int LimitServerTime
    {
        set => LimitTime = value == 0 ? 0 : QuestGroupData.TimeLimit > 0 ? (int)UtilCode.TimeDiffBetweenNowAndTimestamp(value).TotalSeconds : remainTime;
    }

    public IReadOnlyList<QuestProcess> GetQuestProcessList() => m_questProcessList;

    public QuestProcess? GetQuestProcess(int questIndex) => At(GetQuestProcessOrderIndex(questIndex));

    public int GetQuestProcessOrderIndex(int questIndex)
    {
        for (var i = 0; i < m_questProcessList.Count; i++)
        {
            if (m_questProcessList[i].QuestIndex == questIndex)
                return i;
        }
        return -1;
    }

    /// <summary>The first step that is not complete, or else the last.</summary>
    public QuestProcess? GetCurQuestProcess() => At(GetCurQuestProcessIndex());

    public int GetCurQuestProcessIndex() =>
        m_questProcessList.FindIndex(static step => !step.IsComplete) is >= 0 and var open ? open : m_questProcessList.Count - 1;

    /// <summary>The quest index of the current step.</summary>
    public int GetCurQuestProcessIndexEvent() => GetCurQuestProcess()?.QuestIndex ?? -1;

    public List<QuestProcess> GetCompleteAndProcessQuestList() => m_questProcessList.GetRange(0, GetCurQuestProcessIndex() + 1);

    public QuestProcess? GetFirstQuestProcess() => m_questProcessList is [var first, ..] ? first : null;

    public QuestProcess? GetLastQuestProcess() => At(m_questProcessList.Count - 1);

    public bool IsFirstCurQuestProcess() => GetFirstQuestProcess() is { IsComplete: false };

    public bool IsLastQuestProcess(int questIndex) => GetLastQuestProcess()?.QuestIndex == questIndex;

    /// <summary>The current step waits for the player to hand it in.</summary>
    public bool IsReadyToHandIn() => GetCurQuestProcess()?.TargetType == QUEST_TARGET.UI_COMPLETE_BTN;

    /// <summary>Gives one step its count, and completes all before it.</summary>
    public void SetAllQuestProgress(int questIndex, int progressCount)
    {
        foreach (var step in m_questProcessList)
        {
            if (step.QuestIndex == questIndex)
            {
                step.SetProgressCount(progressCount);
                return;
            }
            step.CompleteQuest();
        }
    }

    private QuestProcess? At(int position) => position < 0 ? null : m_questProcessList[position];
}
