public partial class QuestProcessData
{
    public List<int> RefTargetIndexList { get; } = [];
}
