/// <summary>The player's quests: those he follows and those he has done.</summary>
public partial class QuestManager : SingletonBehaviour<QuestManager>
{
    /// <summary>A step was done.</summary>
    public Action<QuestProcess>? OnEventQuestComplete;

    /// <summary>A step was done, and all that it brings has been shown.</summary>
    public Action<QuestProcess, QuestCompletedEventArgs>? OnEventQuestCompleted;

    /// <summary>The group of main quests that was done last; the groups are done in their order.</summary>
    public SourceValue<int> CompletedMainQuestGroupIndex { get; } = new();

    public bool IsCompletedMainQuestGroup(int group) => CompletedMainQuestGroupIndex.Value >= group;

    public bool IsCompletedQuest(int quest) => false;

    /// <summary>Stops listening to its own lock.</summary>
    public void ClearOnLockEvent() { }
}
