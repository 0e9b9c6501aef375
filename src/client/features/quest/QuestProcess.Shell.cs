public partial class QuestProcess
{
    /// <summary>
    /// Created with the step and without a setter, so it is filled in place and can't be exchanged.
    /// </summary>
    public QuestGroup ParentQuestGroup { get; } = new();
    public QuestProcessData ProcessData { get; } = new();

    public int QuestIndex { get; set; }

    public bool IsRejectQuest { get; set; }
    public bool IsComplete { get; set; }
}

public class QuestCompletedEventArgs : EventArgs
{
    public bool WaitTutorial { get; set; }
}

public partial class QuestGroup
{
    public int QuestGroupIndex { get; set; }
    public QUEST_TYPE QuestType { get; set; }
    public List<int> RefZoneIndexList { get; } = [];

    public QuestProcess? GetCurQuestProcess() => null;

    /// <summary>
    /// The quest indicator reads a group's type and index through this object, not from the
    /// properties above.
    /// </summary>
    public QuestGroupData QuestGroupData { get; } = new();
}
