public partial class QuestGroupDataTable
{
    public List<QuestGroupData> GetQuestGroupListByNpc(int npcIndex) => [];
}
