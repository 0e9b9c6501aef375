/// <summary>What the player accepts, follows and is paid for; its steps are rows of the quest table.</summary>
[Table("TBL_QUEST_GROUP")]
public sealed class QuestGroupData
{
    public enum QuestBonusType
    {
        None = 0,
        BOSS = 1,
        EXP = 2,
        ITEM = 3,
        GOLD = 4,
        /// <summary>
        /// The number of values before it, 0 to 4; keep it last and raise it when adding a type.
        /// </summary>
        TypeCount = 5,
    }

    /// <summary>
    /// Filled on the first read of QuestGroupDesc; a later change to the raw text does not reach
    /// it.
    /// </summary>
    private string? m_QuestGroupDescSaved;
    private RewardInformation? m_rewardInformation, m_hotTimeRewardInformation;

    [CSVFieldInfo("quest_group_index", IsPrimaryKey = true)] public int QuestGroupIndex { get; set; }
    [CSVFieldInfo("quest_group_name", Localize = true)] public string QuestGroupName { get; set; } = "";
    [CSVFieldInfo("quest_group_desc", SpecialDataType = SpecialDataTypes.STRING_MULTI_LINE, Localize = true)] public string m_QuestGroupDesc { get; set; } = "";
    /// <summary>
    /// The key of the table's views by map, and the map of any step that names none itself.
    /// </summary>
    [CSVFieldInfo("ref_map_index", FKPath = typeof(SceneData))] public int RefMapIndex { get; set; }
    [CSVFieldInfo("ref_npc_index", FKPath = typeof(NPCData))] public int RefNPCIndex { get; set; }
    [CSVFieldInfo("power_min")] public int RequiredPowerMin { get; set; }
    [CSVFieldInfo("power_max")] public int RequiredPowerMax { get; set; }
    [CSVFieldInfo("defence_min")] public int RequiredDefenceMin { get; set; }
    [CSVFieldInfo("defence_max")] public int RequiredDefenceMax { get; set; }
    /// <summary>
    /// Decides which views of the table receive the group, and whether it counts as repeatable,
    /// daily or done once.
    /// </summary>
    [CSVFieldInfo("quest_group_type")] public QUEST_TYPE QuestType { get; set; }
    [CSVFieldInfo("cond_quest_group", FKPath = typeof(QuestGroupData))] public int ConditionQuestGroup { get; set; }

    /// <summary>Seconds; 0 for no limit.</summary>
    [CSVFieldInfo("time_limit")] public float TimeLimit { get; set; }

    /// <summary>How often a day a repeatable group may be done; 0 for no limit.</summary>
    [CSVFieldInfo("repeat_limit")] public int QuestRepeatLimit { get; set; }
    [CSVFieldInfo("reward_coin")] public int RewardCoin { get; set; }
    [CSVFieldInfo("reward_exp")] public int RewardExp { get; set; }
    [CSVFieldInfo("reward_bonus_type")] public QuestBonusType RewardBonusType { get; set; }
    [CSVFieldInfo("show_type")] public int ShowType { get; set; }
    /// <summary>
    /// Links groups forwards; GetPastStepQuestGroup searches this column to go backwards.
    /// </summary>
    [CSVFieldInfo("next_quest_group_index", FKPath = typeof(QuestGroupData))] public int NextQuestGroupIndex { get; set; }
    [CSVFieldInfo("mirrored_quest", FKPath = typeof(QuestGroupData))] public int MirroredQuest { get; set; }
    [CSVFieldInfo("worldmap_icon_x")] public int WorldMapIconX { get; set; }
    [CSVFieldInfo("worldmap_icon_y")] public int WorldMapIconY { get; set; }
    [CSVFieldInfo("ticket_count")] public int TicketCount { get; set; }
    /// <summary>
    /// NONE offers the group to every realm.
    /// </summary>
    [CSVFieldInfo("realm")] public E_REALM RealmIndex { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("reward_type_hot_time")] public E_REWARD_TYPE HotTimeRewardType { get; set; }
    [CSVFieldInfo("reward_ref_index_hot_time")] public int HotTimeRewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount_hot_time")] public int HotTimeRewardAmount { get; set; }
    [CSVFieldInfo("progress_cond_level")] public int ProgressConditionLevel { get; set; }
    [CSVFieldInfo("cond_equip_sub_type")] public E_ITEM_SUB_TYPE ProgressConditionEquipSubType { get; set; }
    [CSVFieldInfo("cond_equip_grade")] public int ProgressConditionEquipTopGrade { get; set; }
    [CSVFieldInfo("cond_equip_level")] public int ProgressConditionEquipTopLevel { get; set; }
    [CSVFieldInfo("cond_diss_text_idx", FKPath = typeof(TextRawData))] public int ProgressConditionEquipFailedText { get; set; }

    public string QuestGroupDesc => m_QuestGroupDescSaved ??= NounSubstitutionUtil.instance.Do(m_QuestGroupDesc).text;
    /// <summary>
    /// Built from the three reward columns on first use and then shared, so set those columns
    /// before reading it.
    /// </summary>
    public RewardInformation RewardInfo => m_rewardInformation ??= new(RewardType, RewardRefIndex, RewardAmount);
    public RewardInformation HotTimeRewardInfo => m_hotTimeRewardInformation ??= new(HotTimeRewardType, HotTimeRewardRefIndex, HotTimeRewardAmount);
    /// <summary>
    /// True for four types: REPEATABLE, DAILY and the event form of each.
    /// </summary>
    public bool UseHotTime => IsRepeatable || IsDaily;

    public bool IsRepeatable => QuestType is QUEST_TYPE.REPEATABLE or QUEST_TYPE.REPEATABLE_EVENT;
    public bool IsDaily => QuestType is QUEST_TYPE.DAILY or QUEST_TYPE.DAILY_EVENT;

    /// <summary>Its completion is remembered, and it cannot be done again.</summary>
    public bool IsDoneOnce =>
        QuestType is QUEST_TYPE.MAIN or QUEST_TYPE.SUB or QUEST_TYPE.SUB_EVENT or QUEST_TYPE.REPEATABLE_FORCE_COMPLETE_SCROLL or QUEST_TYPE.AWAKEN;

    public bool IsOfferedTo(E_REALM realm) => RealmIndex == E_REALM.NONE || RealmIndex == realm;
}

/// <summary>
/// Keeps the groups in several views, by index, by type and by map, which SetRows empties and
/// refills together through Add. The lookups by map also filter by the selected realm, while the
/// plain lists and the dictionary hold groups of all realms.
/// </summary>
public sealed class QuestGroupDataTable : Singleton<QuestGroupDataTable>, ITable
{
    /// <summary>
    /// In table order, without the REPEATABLE groups, for which Add returns early.
    /// </summary>
    private readonly List<QuestGroupData> m_QuestGrouplist = [];
    private readonly MultiDictionary<int, QuestGroupData> m_mainQuestGroupMultiDicByMapIndex = new();
    private readonly MultiDictionary<int, QuestGroupData> m_subQuestGroupMultiDicByMapIndex = new();
    private readonly MultiDictionary<int, QuestGroupData> m_repeatableQuestGroupMultiDicByMapIndex = new();
    /// <summary>
    /// Lets Get load the table on demand; set by SetRows, so rows given directly also count as
    /// loaded.
    /// </summary>
    private bool m_isLoaded;

    /// <summary>
    /// The one view that holds every group, whatever its type.
    /// </summary>
    public Dictionary<int, QuestGroupData> QuestGroupDic { get; } = [];
    public List<QuestGroupData> SubQuestGroupList { get; } = [];
    public List<QuestGroupData> RepeatableQuestGroupList { get; } = [];
    public List<QuestGroupData> RepeatableEventQuestGroupList { get; } = [];

    public void LoadPool()
    {
        SetRows(TableHelper.ReadBinary<QuestGroupData>());
        // The dictionary is searched at each call, so names follow a later SetRows; an unknown
        // index gives null.
        NounSubstitutionUtil.AddNames("quest", index => QuestGroupDic.GetValueOrDefault(index)?.QuestGroupName);
    }

    /// <summary>
    /// Replaces all rows. Don't pass one of this table's own lists, since they are emptied before
    /// the rows are read.
    /// </summary>
    public void SetRows(IEnumerable<QuestGroupData> rows)
    {
        // Set before the rows are added, so a Get during filling does not start another load.
        m_isLoaded = true;
        QuestGroupDic.Clear();
        m_QuestGrouplist.Clear();
        m_mainQuestGroupMultiDicByMapIndex.Clear();
        m_subQuestGroupMultiDicByMapIndex.Clear();
        m_repeatableQuestGroupMultiDicByMapIndex.Clear();
        SubQuestGroupList.Clear();
        RepeatableQuestGroupList.Clear();
        RepeatableEventQuestGroupList.Clear();
        foreach (var row in rows)
            Add(row);
    }

    public QuestGroupData? Get(int index)
    {
        // Views read directly, as by GetList, do not trigger this load and stay empty until one
        // has run.
        if (!m_isLoaded)
            LoadPool();
        return QuestGroupDic.GetValueOrDefault(index);
    }

    public List<QuestGroupData> GetList() => m_QuestGrouplist;

    /// <summary>
    /// Ignores the realm, so it can be true while GetMainQuestGroupList gives an empty list for the
    /// selected one.
    /// </summary>
    public bool IsMainQuestPlayMap(int mapIndex) => m_mainQuestGroupMultiDicByMapIndex.ContainsKey(mapIndex);

    public bool IsSubQuestPlayMap(int mapIndex) => m_subQuestGroupMultiDicByMapIndex.ContainsKey(mapIndex);

    public bool IsRepeatableQuestPlayMap(int mapIndex) => m_repeatableQuestGroupMultiDicByMapIndex.ContainsKey(mapIndex);

    public List<QuestGroupData> GetMainQuestGroupList(int mapID) => OfSelectedRealm(m_mainQuestGroupMultiDicByMapIndex, mapID);

    public List<QuestGroupData> GetSubQuestGroupList(int mapID) => OfSelectedRealm(m_subQuestGroupMultiDicByMapIndex, mapID);

    public List<QuestGroupData> GetRepeatableQuestGroupList(int mapID) => OfSelectedRealm(m_repeatableQuestGroupMultiDicByMapIndex, mapID);

    /// <summary>
    /// Scans all groups on each call and does not filter by realm.
    /// </summary>
    public List<QuestGroupData> GetQuestGroupListByNpc(int npcid) =>
        [.. QuestGroupDic.Values.Where(row => row.RefNPCIndex == npcid && row.QuestType != QUEST_TYPE.MAIN)];

    /// <summary>Counted from 1. For a group of another map: −1 when it comes after this map's groups, else 0.</summary>
    public int GetMainQuestStepIndex(int mapID, int questGroupIndex)
    {
        // Holds the selected realm's groups alone, so a group of another realm is treated like one
        // of another map.
        var groups = GetMainQuestGroupList(mapID);
        if (groups.FindIndex(row => row.QuestGroupIndex == questGroupIndex) is >= 0 and var position)
            return position + 1;
        // With groups 101, 102 and 105, group 102 gives 2, 110 gives −1, and 99 or 103 gives 0. A
        // map without groups gives 0. This counts on the last row having the highest index.
        return groups is [.., var last] && last.QuestGroupIndex < questGroupIndex ? -1 : 0;
    }

    /// <summary>
    /// The second group of a map whose OrderMain is 3 gives "3-2"; if the map is unknown, the part
    /// before the dash is empty.
    /// </summary>
    public string GetMainQuestStepString(QuestGroupData groupData) =>
        $"{SceneDataTable.instance.Get(groupData.RefMapIndex)?.OrderMain}-{GetMainQuestStepIndex(groupData.RefMapIndex, groupData.QuestGroupIndex)}";

    public string GetMainQuestStepString(int groupIndex) => Get(groupIndex) is { } row ? GetMainQuestStepString(row) : "";

    /// <summary>
    /// The result ends with a space, which matters when comparing or joining it.
    /// </summary>
    public string GetMainQuestStepAndName(QuestGroupData groupData) => $"{GetMainQuestStepString(groupData)} {groupData.QuestGroupName} ";

    /// <summary>
    /// Gives the first group in the dictionary that leads to this one, or null. Pass a real index:
    /// 0 would match a group whose next index is 0.
    /// </summary>
    public QuestGroupData? GetPastStepQuestGroup(int groupIndex) => QuestGroupDic.Values.FirstOrDefault(row => row.NextQuestGroupIndex == groupIndex);

    /// <summary>
    /// Gives a new list on each call, empty for an unknown map, so callers may change it without
    /// harming the views.
    /// </summary>
    private static List<QuestGroupData> OfSelectedRealm(MultiDictionary<int, QuestGroupData> byMap, int map) =>
        byMap.TryGetValue(map, out var rows) ? rows.FindAll(static row => row.IsOfferedTo(SceneDataTable.SelectedRealm)) : [];

    private void Add(QuestGroupData row)
    {
        // Throws on a repeated index, before any other view has taken the row.
        QuestGroupDic.Add(row.QuestGroupIndex, row);
        switch (row.QuestType)
        {
            case QUEST_TYPE.REPEATABLE:
                m_repeatableQuestGroupMultiDicByMapIndex.Add(row.RefMapIndex, row);
                RepeatableQuestGroupList.Add(row);
                // Leaves before the last line, which keeps REPEATABLE groups out of the general
                // list.
                return;
            case QUEST_TYPE.MAIN:
                m_mainQuestGroupMultiDicByMapIndex.Add(row.RefMapIndex, row);
                break;
            case QUEST_TYPE.SUB:
                m_subQuestGroupMultiDicByMapIndex.Add(row.RefMapIndex, row);
                SubQuestGroupList.Add(row);
                break;
            case QUEST_TYPE.REPEATABLE_EVENT:
                // Filed without a map, so IsRepeatableQuestPlayMap does not see event groups.
                RepeatableEventQuestGroupList.Add(row);
                break;
        }
        // Also reached by types without a case, such as DAILY or SUB_EVENT, which end up here and
        // in the dictionary only.
        m_QuestGrouplist.Add(row);
    }
}
