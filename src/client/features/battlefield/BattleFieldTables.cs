/*
 * Holds the battlefield tables: the rules, the times at which they are open, and the weekly
 * ranking's rewards. Each table class is a singleton that LoadPool fills from binary data, and
 * until then it is empty. A time table row points to its rule through battleFieldRuleIndex, and
 * turns its texts into times of today by the server's clock. The rule table also translates
 * monster and respawn indexes into the kind of target that BattleFieldManager tracks.
 */
using System.Globalization;
using Brask.DataTypes;

/// <summary>A battlefield: its map, whom it takes, what counts there and for how long one may stay.</summary>
[Table("TBL_BATTLEFIELD_RULE")]
public sealed class BattleFieldRuleData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("game_group")] public int GameGroup { get; set; }

    /// <summary>The first level that is too high; <see cref="BattleFieldManager.MAX_LEVEL_LIMMIT"/> for none.</summary>
    [CSVFieldInfo("char_lv_max")] public int LevelLimit { get; set; }
    /// <summary>
    /// GetUseMapIndex searches by this value to get from a map back to its rule.
    /// </summary>
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    [CSVFieldInfo("desc")] public string Desc { get; set; } = "";
    [CSVFieldInfo("resurrection_state_index")] public int ResurrectionStateIndex { get; set; }
    [CSVFieldInfo("resurrection_cash_cost")] public int ResurrectionCashCost { get; set; }
    [CSVFieldInfo("resurrection_ticket_cost")] public int ResurrectionTicketCost { get; set; }

    /// <summary>What the buff costs.</summary>
    [CSVFieldInfo("max_score")] public int MaxScore { get; set; }
    [CSVFieldInfo("score_kill")] public int ScoreKill { get; set; }
    [CSVFieldInfo("score_assist")] public int ScoreAssist { get; set; }
    [CSVFieldInfo("score_die")] public int ScoreDie { get; set; }
    [CSVFieldInfo("score_state_index")] public int ScoreStateIndex { get; set; }
    [CSVFieldInfo("gold_chest_mob_index")] public int GoldBoxMobIndex { get; set; }
    /// <summary>
    /// TypeOfMonster does not look at this one, so a silver box counts as eNone, unless its index
    /// is also one of the other three, and is not tracked.
    /// </summary>
    [CSVFieldInfo("silver_chest_mob_index")] public int SilverBoxMobIndex { get; set; }
    [CSVFieldInfo("sub_boss_mob_index")] public int EliteMobIndex { get; set; }
    [CSVFieldInfo("boss_mob_index")] public int DragonBossMobIndex { get; set; }
    [CSVFieldInfo("box_respawn_rule_index")] public int BoxRespawnRuleIndex { get; set; }
    [CSVFieldInfo("sub_boss_respawn_rule_index")] public int EliteMonsterRespawnRuleIndex { get; set; }
    [CSVFieldInfo("dragon_respawn_rule_index")] public int DragonRespawnRuleIndex { get; set; }

    /// <summary>In seconds.</summary>
    [CSVFieldInfo("playtime_init_sec")] public int PlayTimeBase { get; set; }
    [CSVFieldInfo("playtime_extend_limit_sec")] public int PlayTimePlusLimit { get; set; }
    [CSVFieldInfo("is_ranked")] public int IsRanked { get; set; }

    /// <summary>What the player is led to.</summary>
    public eTraceTarget TypeOfMonster(int monster) => TypeOf(monster, GoldBoxMobIndex, DragonBossMobIndex, EliteMobIndex);

    /// <summary>
    /// Works like TypeOfMonster, but on respawn rules, which are a different set of indexes; mixing
    /// the two up would still compile.
    /// </summary>
    public eTraceTarget TypeOfRespawn(int respawnRule) => TypeOf(respawnRule, BoxRespawnRuleIndex, DragonRespawnRuleIndex, EliteMonsterRespawnRuleIndex);

    /// <summary>
    /// The three indexes are plain ints, so callers must keep to the order box, dragon, elite. If
    /// two of them are equal, the earlier test wins: an index that is both box and dragon gives
    /// eGoldBox.
    /// </summary>
    private static eTraceTarget TypeOf(int index, int box, int dragon, int elite) =>
        index == box ? eTraceTarget.eGoldBox : index == dragon ? eTraceTarget.eDragonBoss : index == elite ? eTraceTarget.eEliteMonster : eTraceTarget.eNone;
}

public sealed class BattleFieldRuleDataTable : Singleton<BattleFieldRuleDataTable>, ITable
{
    private Dictionary<int, BattleFieldRuleData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// Null for an unknown index, which CanJoinBattleField turns into CONTENT_LIMMIT.
    /// </summary>
    public BattleFieldRuleData? Get(int index) => m_Items.GetValueOrDefault(index);

    public IReadOnlyCollection<BattleFieldRuleData> GetAll() => m_Items.Values;

    /// <summary>
    /// If several rules share a map, the first one met is returned; null if none uses it.
    /// </summary>
    public BattleFieldRuleData? GetUseMapIndex(int mapIndex) => m_Items.Values.FirstOrDefault(rule => rule.MapIndex == mapIndex);

    public eTraceTarget GetTypeByRuleIndex(int index) => FirstType(rule => rule.TypeOfRespawn(index));

    public eTraceTarget GetTypeByMobIndex(int index) => FirstType(rule => rule.TypeOfMonster(index));

    /// <summary>
    /// Asks the rules one by one and stops at the first that knows the index. The search is not
    /// limited to the battlefield being played, so an index should mean the same kind in each rule
    /// that names it. An empty table gives eNone.
    /// </summary>
    private eTraceTarget FirstType(Func<BattleFieldRuleData, eTraceTarget> typeOf)
    {
        foreach (var rule in m_Items.Values)
        {
            if (typeOf(rule) is not eTraceTarget.eNone and var type)
                return type;
        }
        return eTraceTarget.eNone;
    }
}

/// <summary>A time of day at which a battlefield is open. It ends on the day on which it begins.</summary>
[Table("TBL_BATTLEFIELD_TIME_TABLE")]
public sealed class BattleFieldTimeTableData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("begin_dayofweek")] public DayOfWeeksValue beginDayOfWeek { get; set; }
    /// <summary>As "HHmm".</summary>
    [CSVFieldInfo("open_time")] public string openTime { get; set; } = "";
    [CSVFieldInfo("close_time")] public string closeTime { get; set; } = "";
    [CSVFieldInfo("battlefield_rule_index", FKPath = typeof(BattleFieldRuleData))] public int battleFieldRuleIndex { get; set; }

    /// <summary>
    /// The text is parsed on first use and the result kept, so a later change of openTime has no
    /// effect.
    /// </summary>
    public TimeSpan Begin => m_begin ??= TimeOf(openTime);
    public TimeSpan End => m_end ??= TimeOf(closeTime);

    /// <summary>Today, by the server's clock.</summary>
    public DateTime OpenDate => NetworkManager.ServerNow.Date + Begin;
    /// <summary>
    /// Moves on to the new date at midnight, so the value must be read afresh and not stored over a
    /// change of day.
    /// </summary>
    public DateTime CloseDate => NetworkManager.ServerNow.Date + End;

    private TimeSpan? m_begin, m_end;

    public bool IsSameDayOfWeek(DayOfWeek dayofweek) => beginDayOfWeek.ContainsDayOfWeek(dayofweek);

    /// <summary>
    /// Needs exactly four digits: "0930" gives 09:30, while "930" or an empty text throws a
    /// FormatException. "2400" throws too, as HH ends at 23, so the latest time is "2359".
    /// ParseExact fills in a date, which TimeOfDay drops.
    /// </summary>
    private static TimeSpan TimeOf(string text) => DateTime.ParseExact(text, "HHmm", CultureInfo.InvariantCulture).TimeOfDay;
}

public sealed class BattleFieldTimeTableDataTable : Singleton<BattleFieldTimeTableDataTable>, ITable
{
    private List<BattleFieldTimeTableData> m_Items = [];

    public void LoadPool() => m_Items = TableHelper.ReadBinary<BattleFieldTimeTableData>();

    /// <summary>
    /// The loaded list itself, in the order of the data and not sorted by time or day.
    /// </summary>
    public IReadOnlyList<BattleFieldTimeTableData> GetAll() => m_Items;
}

/// <summary>What the page of the battlefields tells of the weekly ranking's rewards. <c>TBL_RANK_REWARD</c> pays the same.</summary>
[Table("TBL_BATTLEFIELD_WEEK_REWARD")]
public sealed class BattleFieldWeekRewardData
{
    /// <summary>From 1, the best places first.</summary>
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>The last place that gets it.</summary>
    [CSVFieldInfo("week_rank")] public int WeekRank { get; set; }
    [CSVFieldInfo("main_reward_type")] public E_REWARD_TYPE MainRewardType { get; set; }
    [CSVFieldInfo("main_reward_ref_index")] public int MainRewardRefIndex { get; set; }
    [CSVFieldInfo("main_reward_amount")] public int MainRewardAmount { get; set; }
    [CSVFieldInfo("sub_reward_type")] public E_REWARD_TYPE SubRewardType { get; set; }
    [CSVFieldInfo("sub_reward_ref_index")] public int SubRewardRefIndex { get; set; }
    [CSVFieldInfo("sub_reward_amount")] public int SubRewardAmount { get; set; }
    [CSVFieldInfo("main_reward_name")] public string MainRewardName { get; set; } = "";
    [CSVFieldInfo("main_reward_description")] public string MainRewardDescription { get; set; } = "";

    /// <summary>
    /// Built anew from the three columns at each read.
    /// </summary>
    public RewardInformation MainReward => new(MainRewardType, MainRewardRefIndex, MainRewardAmount);
    public RewardInformation SubReward => new(SubRewardType, SubRewardRefIndex, SubRewardAmount);

    /// <summary>The last place of the reward before; 0 for none.</summary>
    public int PrevWeekRank => BattleFieldWeekRewardDataTable.instance.GetAll().Where(row => row.WeekRank < WeekRank).Max(static row => (int?)row.WeekRank) ?? 0;

    /// <summary>
    /// With last places of 1, 3 and 10, the third row covers 4 to 10, since the one before ends at
    /// 3. Rank 0 is covered by no row, because the lower bound is at least 0 and is itself left
    /// out.
    /// </summary>
    public bool Covers(int rank) => PrevWeekRank < rank && rank <= WeekRank;
}

public sealed class BattleFieldWeekRewardDataTable : Singleton<BattleFieldWeekRewardDataTable>, ITable
{
    /// <summary>
    /// Keyed by index. PrevWeekRank looks for the greatest lower WeekRank instead of the
    /// neighbouring row, so it does not depend on the order here.
    /// </summary>
    private Dictionary<int, BattleFieldWeekRewardData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public IReadOnlyCollection<BattleFieldWeekRewardData> GetAll() => m_Items.Values;
}
