public partial class QuestGroupDataTable
{
    /// <summary>
    /// Gives an empty list rather than null, so callers can loop unchecked.
    /// </summary>
    public List<QuestGroupData> GetQuestGroupListByNpc(int npcIndex) => [];

    public QuestGroupData? GetItemFromPool(int index) => null;
}
