public partial class QuestGroup
{
    public int QuestGroupIndex { get; set; }
    public QUEST_TYPE QuestType { get; set; }
    public List<int> RefZoneIndexList { get; } = [];

    /// <summary>
    /// May be null, so callers must check before reading the step.
    /// </summary>
    public QuestProcess? GetCurQuestProcess() => null;
}
