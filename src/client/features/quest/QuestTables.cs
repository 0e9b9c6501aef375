public partial class QuestDataBlock
{
    public readonly record struct Handle(int QuestIndex, int RefQuestGroupIndex = 0)
    {
        public bool IsNotNull => QuestIndex != 0;
    }
}

public partial class QuestDataTable : Singleton<QuestDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>A null handle for an unknown quest.</summary>
    public QuestDataBlock.Handle Get(int index) => default;
}
