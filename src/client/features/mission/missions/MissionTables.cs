/// <summary>The list that a mission stands in.</summary>
public enum MissionType
{
    /// <summary>
    /// The board casts a tab's index straight to this type, so these numbers are also tab
    /// positions: tab 0 is Main and tab 1 is Awaken.
    /// </summary>
    Main = 0,
    Awaken = 1,
    /// <summary>
    /// Where event tabs begin. Each further event takes the next tab, so on the board a value of 3
    /// can mean the second event's tab; compare with "at least Event" there, not with equality.
    /// </summary>
    Event = 2,
    NewBieUser = 3,
    ReturnUser = 4,
    Max = 5,
}

/// <summary>A mission. The board shows them in the order of the file, eight at a time.</summary>
[Table("TBL_MISSION")]
public sealed class MissionDataRecord
{
    /// <summary>
    /// The divisor that cuts a written zone number down to its last four digits, in
    /// CreateRefZoneIndices.
    /// </summary>
    private const int ZonesInMap = 10000;

    [CSVFieldInfo("mission_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("mission_name", Localize = true)] public string m_Title { get; set; } = "";
    [CSVFieldInfo("mission_incon_name", IsSprite = true)] public string Icon { get; set; } = "";
    [CSVFieldInfo("mission_type")] public MissionType MissionType { get; set; }

    /// <summary>From 1 on it may be completed at once, for <see cref="CompleteNowCost"/> in cash.</summary>
    [CSVFieldInfo("force_complete_switch")] public int CompleteNowSwitch { get; set; }
    [CSVFieldInfo("mission_desc", Localize = true)] public string m_Description { get; set; } = "";
    /// <summary>
    /// Arguments for the placeholders in the description. They are filled in after noun
    /// substitution, so they don't go through that step themselves.
    /// </summary>
    [CSVFieldInfo("mission_desc_params")] public string MissionDescriptionParams { get; set; } = "";
    [CSVFieldInfo("mission_tip", Localize = true)] public string MissionTip { get; set; } = "";
    /// <summary>
    /// Read as a group's index only for the types NewBieUser and ReturnUser, see
    /// CanNewReturnMissionData. SpecialMissionGroupDataTable selects its missions by this number
    /// and the realm.
    /// </summary>
    [CSVFieldInfo("mission_type_value", FKPath = typeof(SpecialMissionGroupData))] public int NewReturnMissionGroupIndex { get; set; }
    [CSVFieldInfo("force_complete_price")] public int CompleteNowCost { get; set; }
    [CSVFieldInfo("level_limit")] public int LevelLimit { get; set; }
    [CSVFieldInfo("character_index")] public int characterindex { get; set; }
    [CSVFieldInfo("realm")] public E_REALM Realm { get; set; }
    [CSVFieldInfo("prev_mission_index", FKPath = typeof(MissionDataRecord))] public int PrevMissionIndex { get; set; }
    [CSVFieldInfo("prev_condition_action_1")] public CONTENTS_ACTION PrevConditionAction1 { get; set; }
    [CSVFieldInfo("prev_condition_ref_1")] public int PrevConditionRef1 { get; set; }
    [CSVFieldInfo("prev_condition_count_1")] public int PrevConditionCount1 { get; set; }
    [CSVFieldInfo("prev_condition_action_2")] public CONTENTS_ACTION PrevConditionAction2 { get; set; }
    [CSVFieldInfo("prev_condition_ref_2")] public int PrevConditionRef2 { get; set; }
    [CSVFieldInfo("prev_condition_count_2")] public int PrevConditionCount2 { get; set; }

    /// <summary>Where the shortcut leads. The goal counts on every map.</summary>
    [CSVFieldInfo("ref_map_index", FKPath = typeof(SceneData))] public int RefMapIndex { get; set; }
    [CSVFieldInfo("goal_action")] public CONTENTS_ACTION GoalAction { get; set; }
    /// <summary>
    /// One or more whole numbers with a slash between them, parsed by CreateGoalRefs.
    /// </summary>
    [CSVFieldInfo("goal_ref")] public string GoalRef { get; set; } = "";
    [CSVFieldInfo("ref_zone_index")] public string RefZoneIndex { get; set; } = "";
    [CSVFieldInfo("goal_count")] public int GoalCount { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("start_event_scene_index", FKPath = typeof(EventSayData))] public int StartEventSay { get; set; }
    [CSVFieldInfo("complete_event_scene_index", FKPath = typeof(EventSayData))] public int CompleteEventSay { get; set; }
    [CSVFieldInfo("event")] public int IsEventActive { get; set; }
    [CSVFieldInfo("show_shortcuts")] public bool IsShowShortcut { get; set; }

    /// <summary>
    /// Worked out at the first read and then kept on the row, so a later change in what the nouns
    /// stand for doesn't reach a title that was read before. Description works the same way.
    /// </summary>
    public string Title => field ??= NounSubstitutionUtil.instance.Do(m_Title).text;
    public string Description => field ??= StringUtil.StringFormat(NounSubstitutionUtil.instance.Do(m_Description).text, MissionDescriptionParams);
    public RewardInformation RewardInfo => new(RewardType, RewardRefIndex, RewardAmount);
    /// <summary>
    /// Both parts are needed: a group number of 1 or more on a mission of another type doesn't
    /// count, nor does the right type with a group of 0.
    /// </summary>
    public bool CanNewReturnMissionData => NewReturnMissionGroupIndex >= 1 && MissionType is (MissionType.NewBieUser or MissionType.ReturnUser);

    /// <summary>What must hold besides the level and the previous mission.</summary>
    public (CONTENTS_ACTION Action, int Ref, int Count)[] Conditions => field ??=
        [(PrevConditionAction1, PrevConditionRef1, PrevConditionCount1), (PrevConditionAction2, PrevConditionRef2, PrevConditionCount2)];

    /// <summary>
    /// Parses the text anew on each call and returns an array of its own, so callers should keep
    /// the result rather than ask in a loop.
    /// </summary>
    public int[] CreateGoalRefs() => Numbers(GoalRef);

    /// <summary>
    /// Keeps the zone's number within its map: "120034/50007" gives 34 and 7.
    /// </summary>
    public int[] CreateRefZoneIndices() => [.. Numbers(RefZoneIndex).Select(static zone => zone % ZonesInMap)];

    /// <summary>
    /// Empty pieces are dropped before parsing, so an empty text gives an empty array and "5//7/"
    /// gives 5 and 7.
    /// </summary>
    private static int[] Numbers(string text) => [.. text.Split('/', StringSplitOptions.RemoveEmptyEntries).Select(static piece => piece.ToInt32())];
}

/// <summary>
/// Holds the mission rows twice, as a list that keeps the order of the file for the screens and as
/// a dictionary for lookups by index. Both share the same row objects, so the texts cached on a row
/// serve either way in.
/// </summary>
public sealed class MissionDataTable : Singleton<MissionDataTable>, ITable
{
    private Dictionary<int, MissionDataRecord> m_Items = [];
    private List<MissionDataRecord> m_List = [];

    public void LoadPool()
    {
        m_List = TableHelper.ReadBinary<MissionDataRecord>();
        // Built from the list just read, so both always describe the same load. Indices must be
        // unique, as ToDictionary throws on a duplicate.
        m_Items = m_List.ToDictionary(static row => row.Index);
    }

    /// <summary>
    /// Null for an index that isn't in the table, 0 included unless a row has it; callers have to
    /// check.
    /// </summary>
    public MissionDataRecord? GetItemFromPool(int index) => m_Items.GetValueOrDefault(index);

    /// <summary>
    /// The held list itself and not a copy. LoadPool puts a new list in its place, so a reference
    /// kept across a reload shows the old rows.
    /// </summary>
    public IReadOnlyList<MissionDataRecord> GetList() => m_List;
}

/// <summary>A series of missions for new or returning players.</summary>
[Table("TBL_SPECIAL_MISSION_GROUP")]
public sealed class SpecialMissionGroupData
{
    [CSVFieldInfo("group_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("title_name", Localize = true)] public string TitleName { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("unique_index")] public long UniqueIndex { get; set; }
}
