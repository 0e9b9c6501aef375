using Brask.DataTypes;

/// <summary>A skirmish: its ground, how long it lasts, how many fight and what they get.</summary>
[Table("TBL_SIEGE_SKIRMISH_RULE")]
public sealed class SiegeSkirmishRuleData
{
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }

    /// <summary>From so long before the opening on, the fields count down to it.</summary>
    [CSVFieldInfo("pre_open_alarm_time_sec")] public int PreOpenAlarmTimeSec { get; set; }
    [CSVFieldInfo("pre_open_alarm_index", FKPath = typeof(TextRawData))] public int PreOpenAlarmIndex { get; set; }
    [CSVFieldInfo("open_alarm_display_index", FKPath = typeof(TextRawData))] public int OpenAlarmDisplayIndex { get; set; }
    [CSVFieldInfo("ready_time_sec")] public int ReadyTimeSec { get; set; }
    [CSVFieldInfo("play_scene_time_sec")] public int PlaySceneTimeSec { get; set; }
    [CSVFieldInfo("play_skirmish_time_sec")] public int PlaySkirmishTimeSec { get; set; }

    /// <summary>How long a place is kept for a player who was matched.</summary>
    [CSVFieldInfo("enter_permit_time_sec")] public int EnterPermitTimeSec { get; set; }

    /// <summary>Nobody stands up in the last seconds of the fight.</summary>
    [CSVFieldInfo("resurrect_limit_sec")] public int ResurrectLimitSec { get; set; }

    /// <summary>How long the dead wait.</summary>
    [CSVFieldInfo("resurrect_sec")] public int ResurrectSec { get; set; }
    [CSVFieldInfo("resurrect_cash_cost")] public int ResurrectCashCost { get; set; }
    [CSVFieldInfo("resurrect_cash_limit")] public int ResurrectCashLimit { get; set; }
    [CSVFieldInfo("player_count_min")] public int PlayerCountMin { get; set; }

    /// <summary>Of each realm.</summary>
    [CSVFieldInfo("player_count_max")] public int PlayerCountMax { get; set; }

    /// <summary>Whoever stands in one of these areas is in its squad.</summary>
    [CSVFieldInfo("party_area_index")] public int[] SquadAreaIndices { get; set; } = [];
    [CSVFieldInfo("radar_data_index")] public int RadarDataIndex { get; set; }
    [CSVFieldInfo("radar_ping_cooltime_sec")] public int RadarPingCooltimeSec { get; set; }
    [CSVFieldInfo("win_reward_type")] public E_REWARD_TYPE WinRewardType { get; set; }
    [CSVFieldInfo("win_reward_ref_index")] public int WinRewardRefIndex { get; set; }
    [CSVFieldInfo("win_reward_amount")] public int WinRewardAmount { get; set; }
    [CSVFieldInfo("defeat_reward_type")] public E_REWARD_TYPE DefeatRewardType { get; set; }
    [CSVFieldInfo("defeat_reward_ref_index")] public int DefeatRewardRefIndex { get; set; }
    [CSVFieldInfo("defeat_reward_amount")] public int DefeatRewardAmount { get; set; }
    [CSVFieldInfo("draw_reward_type")] public E_REWARD_TYPE DrawRewardType { get; set; }
    [CSVFieldInfo("draw_reward_ref_index")] public int DrawRewardRefIndex { get; set; }
    [CSVFieldInfo("draw_reward_amount")] public int DrawRewardAmount { get; set; }

    /// <summary>For who has waited in vain.</summary>
    [CSVFieldInfo("wait_reward_type")] public int WaitRewardType { get; set; }
    [CSVFieldInfo("wait_reward_ref_index")] public int WaitRewardRefIndex { get; set; }
    [CSVFieldInfo("wait_reward_amount")] public int WaitRewardAmount { get; set; }
    [CSVFieldInfo("cutscene_start")] public int CutsceneStart { get; set; }
    [CSVFieldInfo("cutscene_victory")] public int CutsceneVictory { get; set; }
    [CSVFieldInfo("cutscene_defeat")] public int CutsceneDefeat { get; set; }
    [CSVFieldInfo("comment")] public string Comment { get; set; } = "";

    /// <param name="winner">No realm for a draw.</param>
    public RewardInformation RewardOf(E_REALM realm, E_REALM winner) =>
        winner == E_REALM.NONE ? new(DrawRewardType, DrawRewardRefIndex, DrawRewardAmount)
        : realm == winner ? new(WinRewardType, WinRewardRefIndex, WinRewardAmount)
        : new(DefeatRewardType, DefeatRewardRefIndex, DefeatRewardAmount);
}

public sealed class SiegeSkirmishRuleDataTable : Singleton<SiegeSkirmishRuleDataTable>, ITable
{
    private List<SiegeSkirmishRuleData> m_Data = [];

    public void LoadPool() => m_Data = TableHelper.ReadBinary<SiegeSkirmishRuleData>();

    public SiegeSkirmishRuleData? Get(int ruleIndex) => m_Data.Find(rule => rule.RuleIndex == ruleIndex);

    public SiegeSkirmishRuleData? GetUseMapIndex(int mapIndex) => m_Data.Find(rule => rule.MapIndex == mapIndex);

    public IReadOnlyList<SiegeSkirmishRuleData> GetAll() => m_Data;
}

/// <summary>One of the skills among which a player chooses before a skirmish.</summary>
[Table("TBL_SIEGE_SKIRMISH_SPECIALIZE")]
public sealed class SiegeSkirmishSpecializeData
{
    [CSVFieldInfo("specialize_index", IsPrimaryKey = true)] public int SpecializeIndex { get; set; }
    [CSVFieldInfo("skill_lv_index", FKPath = typeof(SkillLevelData))] public int SkillLvIndex { get; set; }
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; }
}

public sealed class SiegeSkirmishSpecializeDataTable : Singleton<SiegeSkirmishSpecializeDataTable>, ITable
{
    private List<SiegeSkirmishSpecializeData> m_Data = [];
    private Dictionary<int, SiegeSkirmishSpecializeData> m_SiegeSkirmishSpecializeData = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Data, out m_SiegeSkirmishSpecializeData);

    public SiegeSkirmishSpecializeData? Get(int index) => m_SiegeSkirmishSpecializeData.GetValueOrDefault(index);

    public IReadOnlyList<SiegeSkirmishSpecializeData> GetAll() => m_Data;
}

/// <summary>An opening of the skirmish.</summary>
[Table("TBL_SIEGE_SKIRMISH_TIME_TABLE")]
public sealed class SiegeSkirmishTimeTableData
{
    private DateTime? m_TimeOpen, m_TimeClose;

    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }

    /// <summary>As "yyyyMMdd".</summary>
    [CSVFieldInfo("open_date")] public string OpenDate { get; set; } = "";

    /// <summary>As "HHmm"; "2400" is the end of the day.</summary>
    [CSVFieldInfo("open_time")] public string OpenTime { get; set; } = "";
    [CSVFieldInfo("close_date")] public string CloseDate { get; set; } = "";
    [CSVFieldInfo("close_time")] public string CloseTime { get; set; } = "";

    public DateTime TimeOpen => m_TimeOpen ??= SiegeTimeTableData.Parse(OpenDate, OpenTime);
    public DateTime TimeClose => m_TimeClose ??= SiegeTimeTableData.Parse(CloseDate, CloseTime);

    /// <summary>The same time of day on the server's date.</summary>
    public DateTime OpenTimeToDataTime => NetworkManager.ServerNow.Date + TimeOpen.TimeOfDay;

    /// <inheritdoc cref="OpenTimeToDataTime"/>
    public DateTime CloseDateToDataTime => NetworkManager.ServerNow.Date + TimeClose.TimeOfDay;
}

public sealed class SiegeSkirmishTimeTableDataTable : Singleton<SiegeSkirmishTimeTableDataTable>, ITable
{
    private List<SiegeSkirmishTimeTableData> m_Data = [];

    public void LoadPool() => m_Data = TableHelper.ReadBinary<SiegeSkirmishTimeTableData>();

    public IReadOnlyList<SiegeSkirmishTimeTableData> GetAll() => m_Data;
}

/// <summary>Some areas of a skirmish's ground, and what is worth fighting for there.</summary>
[Table("TBL_SIEGE_SKIRMISH_RADAR")]
public sealed class SiegeSkirmishRadarData
{
    /// <summary>All rows with the same one belong together.</summary>
    [CSVFieldInfo("index")] public int Index { get; set; }

    /// <summary>Areas, and objects, are numbered by map × 10000 + their id there.</summary>
    [CSVFieldInfo("areas")] public int[] AreaIndices { get; set; } = [];
    [CSVFieldInfo("target_objects")] public int[] TargetObjects { get; set; } = [];

    public static List<SiegeSkirmishRadarData> GetSiegeSkirmishRadarData(int index) =>
        TableHelper.ReadBinary<SiegeSkirmishRadarData>().FindAll(row => row.Index == index);
}
