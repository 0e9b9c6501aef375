public partial class QuestProcess
{
    public QuestGroup ParentQuestGroup { get; } = new();
    public QuestProcessData ProcessData { get; } = new();
}
