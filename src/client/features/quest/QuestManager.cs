/// <summary>The player's quests: those he follows and those he has done.</summary>
public partial class QuestManager : SingletonBehaviour<QuestManager>
{
    /// <summary>What the character does again and again by itself.</summary>
    public enum AutoRepeatState
    {
        none = 0,
        normalDungeon = 1,
        eliteDungeon = 2,
        infiltration = 3,
        dailyQuest = 4,
    }

    public enum QuestLockType
    {
        SceneLoad = 2,
        BattleState = 8,
    }

    /// <summary>A step was done.</summary>
    public Action<QuestProcess>? OnEventQuestComplete;

    /// <summary>A step was done, and all that it brings has been shown.</summary>
    public Action<QuestProcess, QuestCompletedEventArgs>? OnEventQuestCompleted;

    /// <summary>The group of main quests that was done last; the groups are done in their order.</summary>
    public SourceValue<int> CompletedMainQuestGroupIndex { get; } = new();

    public AutoRepeatState AutoRepeat { get; private set; }
    public QuestGroup? CurInfiltrationQuest { get; private set; }

    /// <summary>The quest that the player chose to follow.</summary>
    public QuestGroup? UserTargetQuest { get; private set; }

    /// <summary>The group of the quest that the player followed last.</summary>
    public int LastUserTargetQuestGroupIndex { get; set; }

    /// <summary>The minute of the hour in which the field was joined.</summary>
    public int _Time { get; set; }
    public QuestGroup? CurRepeatableQuest { get; private set; }

    public bool IsCompletedMainQuestGroup(int group) => CompletedMainQuestGroupIndex.Value >= group;

    public bool IsCompletedQuest(int quest) => false;

    /// <summary>Stops listening to its own lock.</summary>
    public void ClearOnLockEvent() { }

    public bool IsCompletedQuestGroup(int group) => false;

    public void CancelAutoRepeat() => AutoRepeat = AutoRepeatState.none;

    public bool CancelIfAutoRepeat(AutoRepeatState state)
    {
        if (AutoRepeat != state)
            return false;

        AutoRepeat = AutoRepeatState.none;
        return true;
    }

    public void ClearUserTargetQuest() => UserTargetQuest = null;

    public void SetUserTargetQuestByLastGroupIndex() { }

    public void UpdateTargetZoneList() { }

    public void Pause(QuestLockType type) { }

    public void CancelQuest(QuestGroup group) { }
}
