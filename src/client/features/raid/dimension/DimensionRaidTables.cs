/*
 * Holds the dimension raid's stages and their rewards, read from two tables into dictionaries by
 * primary key. LoadPool has to run first; it reads both tables and then has Arrange sort the
 * stages into groups and link them. Rules and rewards go together by index: the reward of a stage
 * is looked up under the stage's own Index. A lookup of something unknown gives null or an empty
 * list and does not throw. The player's progress is not kept here; the check for a waiting weekly
 * reward asks DimensionRaidManager about each stage.
 */
using Brask.DataTypes;

/// <summary>A stage of the dimension raid. Its times are the lengths of the phases in seconds.</summary>
[Table("TBL_DIMENSION_RAID_RULE")]
public sealed class DimensionRaidRuleData
{
    /// <summary>That of the stage's map, so that the matching finds the party's rule by it.</summary>
    [CSVFieldInfo("rule_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    /// <summary>
    /// The key by which Arrange gathers the stages, and the number that GetGroup takes.
    /// </summary>
    [CSVFieldInfo("stage_group_no")] public int StageGroupIndex { get; set; }
    /// <summary>
    /// Only sorts the stages within their group. It may have gaps, because StageLevel is counted
    /// from the sorted position: stages numbered 10, 20 and 40 get the levels 1, 2 and 3.
    /// </summary>
    [CSVFieldInfo("stage_no")] public int StageIndex { get; set; }
    [CSVFieldInfo("stage_name", Localize = true)] public string StageName { get; set; } = "";

    /// <summary>The stage that must be cleared first; 0 for none.</summary>
    [CSVFieldInfo("cond_completed_stage_group_no")] public int RequireStageGroupIndex { get; set; }
    /// <summary>
    /// Goes with RequireStageGroupIndex: stage numbers count within a group, so it takes both to
    /// name the required stage.
    /// </summary>
    [CSVFieldInfo("cond_completed_stage_no")] public int RequireStageIndex { get; set; }
    [CSVFieldInfo("ready_time_sec")] public float ReadyStateSeconds { get; set; }
    [CSVFieldInfo("scene_time_sec")] public float EnterMovieSceneRunningTime { get; set; }
    [CSVFieldInfo("play_time_sec")] public float PlayStateSeconds { get; set; }
    [CSVFieldInfo("invite_repeat_sec")] public float InviteRepeatSeconds { get; set; }

    /// <summary>What has to be guarded, as the server numbers the map's monsters; 0 for nothing.</summary>
    [CSVFieldInfo("failure_target_field_obj_index")] public int InhibitorObjectIndex { get; set; }

    /// <summary>Whose death clears the stage.</summary>
    [CSVFieldInfo("clear_target_field_obj_index")] public int TargetFieldObjectIndex { get; set; }
    [CSVFieldInfo("revival_free_count")] public int FreeReviveCount { get; set; }
    [CSVFieldInfo("revival_cash_cost")] public int PaidReviveCost { get; set; }
    [CSVFieldInfo("revival_cash_count")] public int PaidReviveCount { get; set; }
    [CSVFieldInfo("cutscene_start")] public int EnterMovieScene { get; set; }
    [CSVFieldInfo("cutscene_321")] public int CountdownMovieScene { get; set; }
    [CSVFieldInfo("cutscene_victory")] public int VictoryMovieScene { get; set; }
    [CSVFieldInfo("cutscene_defeat")] public int DefeatMovieScene { get; set; }
    [CSVFieldInfo("cutscene_timeover")] public int TimeOverMovieScene { get; set; }
    [CSVFieldInfo("start_notify_icon", IsSprite = true)] public string StartNotifyIcon { get; set; } = "";
    [CSVFieldInfo("start_notify_text_key", FKPath = typeof(TextRawData))] public int StartNotifyText { get; set; }
    [CSVFieldInfo("result_ui_win_text_key", FKPath = typeof(TextRawData))] public int ResultWinTextIndex { get; set; }
    [CSVFieldInfo("result_ui_lose_text_key", FKPath = typeof(TextRawData))] public int ResultLoseTextIndex { get; set; }
    [CSVFieldInfo("clear_condition_text_key", FKPath = typeof(TextRawData))] public int ClearConditionTextIndex { get; set; }
    [CSVFieldInfo("ui_boss_portrait_img", IsSprite = true)] public string BossPortraitName { get; set; } = "";
    [CSVFieldInfo("main_ui_bg_img", IsSprite = true)] public string MainBackgroundImage { get; set; } = "";

    /// <summary>From 1, within its group.</summary>
    public int StageLevel { get; set; }

    /// <summary>The stage after it in its group.</summary>
    public DimensionRaidRuleData? Next { get; set; }
}

/// <summary>What a stage pays: one reward for its first clear of a week, another for each later one.</summary>
[Table("TBL_DIMENSION_RAID_REWARD")]
public sealed class DimensionRaidRewardData
{
    /// <summary>
    /// Has to equal the Index of the stage it pays for, since the raid's main screen passes that to
    /// GetRewardData.
    /// </summary>
    [CSVFieldInfo("rule_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("reward_gold")] public int RewardGold { get; set; }
    [CSVFieldInfo("reward_exp")] public int RewardExp { get; set; }
    [CSVFieldInfo("weekly_reward_type")] public E_REWARD_TYPE WeeklyRewardType { get; set; }
    [CSVFieldInfo("weekly_reward_ref_index")] public int WeeklyRewardRefIndex { get; set; }
    [CSVFieldInfo("weekly_reward_amount")] public int WeeklyRewardAmount { get; set; }
    [CSVFieldInfo("repeat_reward_type")] public E_REWARD_TYPE RepeatRewardType { get; set; }
    [CSVFieldInfo("repeat_reward_ref_index")] public int RepeatRewardRefIndex { get; set; }
    [CSVFieldInfo("repeat_reward_amount")] public int RepeatRewardAmount { get; set; }

    /// <summary>
    /// Builds a new object on each call from the columns of the chosen type. Only WEEKLY and REPEAT
    /// give a reward; any other value gives null, so a caller that passes on an unchecked type must
    /// expect null.
    /// </summary>
    public RewardInformation? RewardOf(DimensionRaidRewardType type) => type switch
    {
        DimensionRaidRewardType.WEEKLY => new(WeeklyRewardType, WeeklyRewardRefIndex, WeeklyRewardAmount),
        DimensionRaidRewardType.REPEAT => new(RepeatRewardType, RepeatRewardRefIndex, RepeatRewardAmount),
        _ => null,
    };
}

/// <summary>
/// Until LoadPool has run the dictionaries are empty, so lookups find nothing but do not fail.
/// </summary>
public sealed class DimensionRaidRuleDataTable : Singleton<DimensionRaidRuleDataTable>, ITable
{
    private Dictionary<int, DimensionRaidRuleData> m_Data = [];
    /// <summary>
    /// Made from m_Data by Arrange and holding the same objects, so that the StageLevel and Next
    /// set through a group are also seen on a stage got by Get or GetByMapIndex.
    /// </summary>
    private Dictionary<int, List<DimensionRaidRuleData>> m_GroupData = [];
    private Dictionary<int, DimensionRaidRewardData> m_RewardData = [];

    /// <summary>A reward of this week waits.</summary>
    public bool CanReceiveWeekyReward => m_Data.Values.Any(static stage => DimensionRaidManager.instance.CanReceiveWeeklyReward(stage));

    /// <summary>
    /// Replaces the dictionaries as a whole, so a second call leaves no old rows, but stages
    /// fetched before it are then no longer the table's own objects.
    /// </summary>
    public void LoadPool()
    {
        // The type of the out argument tells the helper which row class, and so which table, to
        // read.
        TableHelper.ReadBinary(out m_Data);
        TableHelper.ReadBinary(out m_RewardData);
        // Comes after the rules are read, since it works from m_Data alone; called earlier it
        // would build empty groups.
        Arrange();
    }

    public DimensionRaidRuleData? Get(int index) => m_Data.GetValueOrDefault(index);

    /// <summary>
    /// Searches the stages one by one, as the dictionary is keyed by rule and not by map. If two
    /// stages share a map, the first one met is returned; an unknown map gives null.
    /// </summary>
    public DimensionRaidRuleData? GetByMapIndex(int mapIndex) => m_Data.Values.FirstOrDefault(stage => stage.MapIndex == mapIndex);

    /// <summary>The stages of a group in their order.</summary>
    public IReadOnlyList<DimensionRaidRuleData> GetGroup(int stageGroup) => m_GroupData.GetValueOrDefault(stageGroup) ?? [];

    public DimensionRaidRewardData? GetRewardData(int index) => m_RewardData.GetValueOrDefault(index);

    private void Arrange()
    {
        // The sort has to come before the loop below, which takes level and successor from the
        // position in the list. Stages with equal numbers keep the order they had in m_Data and
        // still get different levels.
        m_GroupData = m_Data.Values.GroupBy(static stage => stage.StageGroupIndex)
            .ToDictionary(static group => group.Key, static group => group.OrderBy(static stage => stage.StageIndex).ToList());
        foreach (var group in m_GroupData.Values)
        {
            // In a group of three, i = 0 gives level 1 and the second stage as Next, while i = 2
            // gives level 3 and null, because ElementAtOrDefault finds nothing at 3. Next is
            // therefore null just for the last stage and never leads into another group.
            for (var i = 0; i < group.Count; i++)
                (group[i].StageLevel, group[i].Next) = (i + 1, group.ElementAtOrDefault(i + 1));
        }
    }
}
