public partial class QuestGroupData
{
    public int QuestGroupIndex { get; set; }
    public string QuestGroupName { get; set; } = "";
    public QUEST_TYPE QuestType { get; set; }
    public E_REALM RealmIndex { get; set; }
    public int RefMapIndex { get; set; }

    /// <summary>
    /// Index of the group whose completion opens this one; the quest indicator matches it against
    /// the group just done.
    /// </summary>
    public int ConditionQuestGroup { get; set; }
}

public partial class QuestGroupDataTable : Singleton<QuestGroupDataTable>, ITable
{
    public void LoadPool() { }

    public List<QuestGroupData> GetList() => [];

    public List<QuestGroupData> GetQuestGroupListByNpc(int npcIndex) => [];

    /// <summary>
    /// May be null, so check before use.
    /// </summary>
    public QuestGroupData? GetItemFromPool(int index) => null;
}

public partial class QuestDataBlock
{
    public readonly record struct Handle(int QuestIndex, int RefQuestGroupIndex = 0)
    {
        public string QuestDesc => "";
        /// <summary>
        /// Index 0 stands for no quest, so the default handle that Get returns reads as missing.
        /// </summary>
        public bool IsNotNull => QuestIndex != 0;
        public List<int> RefZoneIndexList => [];
    }
}

public partial class QuestDataTable : Singleton<QuestDataTable>, ITable
{
    public void LoadPool() { }

    /// <summary>
    /// May be null instead of an empty array, so check it before looping.
    /// </summary>
    public QuestDataBlock.Handle[]? GetQuestGroupQuests(int questGroupIndex) => null;

    public QuestDataBlock.Handle Get(int index) => default;
}
