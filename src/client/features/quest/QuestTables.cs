/// <summary>Quests that are done one after the other.</summary>
public partial class QuestGroupData
{
    public int QuestGroupIndex { get; set; }
    public string QuestGroupName { get; set; } = "";
    public QUEST_TYPE QuestType { get; set; }
    public E_REALM RealmIndex { get; set; }
    public int RefMapIndex { get; set; }
}

public partial class QuestGroupDataTable : Singleton<QuestGroupDataTable>, ITable
{
    public void LoadPool() { }

    public List<QuestGroupData> GetList() => [];
}

/// <summary>The quests of all groups.</summary>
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

    /// <summary>In the order of their steps; null for a group without any.</summary>
    public QuestDataBlock.Handle[]? GetQuestGroupQuests(int questGroupIndex) => null;

    /// <summary>A null handle for an unknown quest.</summary>
    public QuestDataBlock.Handle Get(int index) => default;
}

/// <summary>What people say in the course of events, read from an open file.</summary>
public partial class EventSayDataTable : Singleton<EventSayDataTable>
{
    public void CloseFile() { }
}
