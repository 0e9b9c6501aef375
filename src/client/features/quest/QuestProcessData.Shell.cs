public partial class QuestProcessData
{
    /// <summary>
    /// This list and the two below are created once and filled in place; they can't be replaced.
    /// </summary>
    public List<int> RefTargetIndexList { get; } = [];

    public QUEST_TARGET TargetType { get; set; }

    public int RefQuestGroupIndex { get; set; }
    public int RefMapIndex { get; set; }
    public List<int> RefZoneIndexList { get; } = [];
    public List<int> RefAreaIndexList { get; } = [];
}
