public partial class QuestGroupData
{
    /// <summary>
    /// QuestIndicatorInformation compares it with a completed group to find newly opened sub
    /// quests.
    /// </summary>
    public int ConditionQuestGroup { get; set; }
}
