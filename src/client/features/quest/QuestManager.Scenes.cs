public partial class QuestManager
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
    }

    public AutoRepeatState AutoRepeat { get; private set; }
    public QuestGroup? CurInfiltrationQuest { get; private set; }

    /// <summary>The quest that the player chose to follow.</summary>
    public QuestGroup? UserTargetQuest { get; private set; }

    /// <summary>The group of the quest that the player followed last.</summary>
    public int LastUserTargetQuestGroupIndex { get; set; }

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
}
