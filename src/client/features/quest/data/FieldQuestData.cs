/// <summary>A quest that an area offers, outside the quest groups.</summary>
[Table("TBL_FIELD_QUEST")]
public sealed class FieldQuestData
{
    public enum QuestUIType
    {
        Normal = 0,
        Elite = 1,
        NoReward = 2,
    }

    public enum QuestType
    {
        Main = 0,
        Repeat = 1,
    }

    [CSVFieldInfo("quest_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("quest_name")] public string Name { get; set; } = "";
    [CSVFieldInfo("quest_desc")] public string Description { get; set; } = "";
    [CSVFieldInfo("ref_area_index")] public int RefAreaIndex { get; set; }
    /// <summary>
    /// The raw text of the column. GetAll parses it into RefZoneIndexList, and likewise
    /// RefTargetIndexString into RefTargetIndexList.
    /// </summary>
    [CSVFieldInfo("ref_zone_index")] public string RefZoneIndexString { get; set; } = "";
    [CSVFieldInfo("target_type")] public QUEST_TARGET TargetType { get; set; }
    [CSVFieldInfo("target_ref_index")] public string RefTargetIndexString { get; set; } = "";
    [CSVFieldInfo("target_count")] public int TargetCount { get; set; }
    [CSVFieldInfo("accept_event_scene_index")] public int AcceptEventTalkIndex { get; set; }
    [CSVFieldInfo("complete_event_scene_index")] public int CompleteEventTalkIndex { get; set; }
    [CSVFieldInfo("show_ui_type")] public QuestUIType ShowUIType { get; set; }
    [CSVFieldInfo("quest_repeat_type")] public QuestType QuestRepeatType { get; set; }

    /// <summary>
    /// Empty until GetAll fills them, so a row read in any other way has only the text.
    /// </summary>
    public List<int> RefZoneIndexList { get; } = [];
    public List<int> RefTargetIndexList { get; } = [];
}

/// <summary>
/// The area quests by index. They are read at the first Get, or earlier through LoadPool; GetAll
/// reads them again on each call.
/// </summary>
[LoadedOnDemand]
public sealed class FieldQuestDataTable : Singleton<FieldQuestDataTable>, ITable
{
    /// <summary>
    /// Null means not loaded yet, which is what Get goes by. An empty dictionary counts as loaded.
    /// </summary>
    public Dictionary<int, FieldQuestData>? FieldQuestDic { get; private set; }

    public void LoadPool() => GetAll();

    /// <summary>Reads the table anew.</summary>
    public List<FieldQuestData> GetAll()
    {
        (FieldQuestDic ??= []).Clear();
        // The dictionary is emptied and refilled, not replaced, so a reference taken earlier shows
        // the new rows.
        var rows = TableHelper.ReadBinary<FieldQuestData>();
        foreach (var row in rows)
        {
            // Appends, so the rows must come from the reader with empty lists.
            row.RefZoneIndexList.AddRange(QuestRawData.ParseIndexes(row.RefZoneIndexString));
            row.RefTargetIndexList.AddRange(QuestRawData.ParseIndexes(row.RefTargetIndexString));
            // A duplicate index throws and ends the load, with the rows before it already in the
            // dictionary.
            FieldQuestDic.Add(row.Index, row);
        }
        return rows;
    }

    /// <summary>
    /// Gives null for an index that the table does not have.
    /// </summary>
    public FieldQuestData? Get(int index)
    {
        if (FieldQuestDic is null)
            LoadPool();
        return FieldQuestDic!.GetValueOrDefault(index);
    }
}
