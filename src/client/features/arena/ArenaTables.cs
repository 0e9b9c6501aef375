/*
 * Defines the rows of the arenas' tables and the singletons that load them and search them.
 * Abstract row classes hold the columns, and abstract table classes hold the dictionary and the
 * lookups; the sealed classes at the end bind both to one arena and one table name. A season's row
 * leads to the others through its group numbers. LoadPool must run before a lookup finds anything.
 * League rows depend on their numbering, as each finds the level above it at its own index plus
 * one.
 */
using Brask.DataTypes;

// Both arenas have the same four tables: seasons, rules, leagues and rewards. Each has its own rows of them.

/// <summary>How a range of rankings is given.</summary>
public enum ArenaRankingNumberType
{
    /// <summary>The score alone counts.</summary>
    None = 0,
    Value = 1,
    Ratio = 2,
    ParticipationCount = 3,

    /// <summary>The range begins with a league's level.</summary>
    StartRankingNumber = 4,
}

/// <summary>
/// The row that ties a season together: its three group numbers select the rules, leagues and
/// rewards that belong to it.
/// </summary>
public abstract class ArenaSeasonData
{
    /// <summary>
    /// ArenaSeason looks a row up by its SeasonNumber.
    /// </summary>
    [CSVFieldInfo("season_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("season_name", Localize = true)] public string SeasonName { get; set; } = "";
    [CSVFieldInfo("begin_date")] public DateTime BeginDate { get; set; }
    [CSVFieldInfo("end_date")] public DateTime EndDate { get; set; }
    /// <summary>
    /// The whole list in one string, which isn't split here.
    /// </summary>
    [CSVFieldInfo("holiday_date_list")] public string HolidayDateList { get; set; } = "";
    [CSVFieldInfo("rule_group_id")] public int RuleGroupID { get; set; }
    [CSVFieldInfo("league_group_id")] public int LeagueGroupID { get; set; }
    [CSVFieldInfo("reward_group_id")] public int RewardGroupID { get; set; }
}

/// <summary>One kind of match. Its times are the lengths of the phases in seconds.</summary>
public abstract class ArenaRuleData
{
    [CSVFieldInfo("rule_index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Shared by several rows; within a group the play type tells them apart.
    /// </summary>
    [CSVFieldInfo("rule_group_id")] public int RuleGroupID { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }
    [CSVFieldInfo("battle_area_index")] public int BattleAreaIndex { get; set; }
    [CSVFieldInfo("play_type")] public ArenaPlayType PlayType { get; set; }
    [CSVFieldInfo("mode_type")] public int ModeType { get; set; }
    [CSVFieldInfo("mode_max_round_count")] public int ModeMaxRoundCount { get; set; }
    /// <summary>
    /// The duel shows its score between rounds only if this is above 1.
    /// </summary>
    [CSVFieldInfo("mode_win_round_count")] public int ModeWinRoundCount { get; set; }

    /// <summary>The kills that end a round.</summary>
    [CSVFieldInfo("mode_round_goal")] public int ModeRoundGoal { get; set; }
    [CSVFieldInfo("title_text_index")] public int TitleTextIndex { get; set; }
    [CSVFieldInfo("enter_state_time")] public int EnterStateTime { get; set; }
    [CSVFieldInfo("enter_scene_state_time")] public int EnterSceneStateTime { get; set; }
    [CSVFieldInfo("play_ready_state_time")] public int PlayReadyStateTime { get; set; }
    [CSVFieldInfo("play_state_time")] public int PlayStateTime { get; set; }
    [CSVFieldInfo("play_overtime_state_time")] public int PlayOvertimeStateTime { get; set; }
    [CSVFieldInfo("play_end_state_time")] public int PlayEndStateTime { get; set; }
    [CSVFieldInfo("awards_state_time")] public int AwardsStateTime { get; set; }
    [CSVFieldInfo("leave_state_time")] public int LeaveStateTime { get; set; }
    [CSVFieldInfo("resurrect_delay_time")] public int ResurrectDelayTime { get; set; }
    /// <summary>
    /// With any type but TICKET and ARENA_COIN, ArenaSeason lets nobody in.
    /// </summary>
    [CSVFieldInfo("fee_type")] public ArenaFeeType FeeType { get; set; }
    /// <summary>
    /// Having exactly this much is enough. A fee of 0 is met by a count of 0, but not by an unknown
    /// count.
    /// </summary>
    [CSVFieldInfo("fee_amount")] public int FeeAmount { get; set; }
    /// <summary>
    /// In the movie columns the ending _e belongs to Tarsk and _a to Hollin.
    /// </summary>
    [CSVFieldInfo("start_movie_scene_e")] public int StartMovieTarsk { get; set; }
    [CSVFieldInfo("start_movie_scene_a")] public int StartMovieHollin { get; set; }
    [CSVFieldInfo("win_movie_scene_e")] public int WinMovieTarsk { get; set; }
    [CSVFieldInfo("win_movie_scene_a")] public int WinMovieHollin { get; set; }
}

/// <summary>A level of a league. The rows are numbered from 1, the lowest first. Scores are relative to the base score.</summary>
public abstract class ArenaLeagueData
{
    /// <summary>
    /// Has to run from 1 without gaps, since both the level above and the count of marks are found
    /// by index plus one.
    /// </summary>
    [CSVFieldInfo("league_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("league_group_id")] public int LeagueGroupID { get; set; }
    [CSVFieldInfo("league")] public E_ARENA_LEAGUE League { get; set; }
    /// <summary>
    /// Identifies the row together with League, while LeagueVisualLevel is the number that LoadPool
    /// compares.
    /// </summary>
    [CSVFieldInfo("league_level")] public int LeagueLevel { get; set; }

    /// <summary>How many of the league's marks are filled.</summary>
    [CSVFieldInfo("league_visual_level")] public int LeagueVisualLevel { get; set; }
    [CSVFieldInfo("league_name", Localize = true)] public string LeagueName { get; set; } = "";

    /// <summary>0 or less for no bound, as in <see cref="EndScore"/>.</summary>
    [CSVFieldInfo("begin_score")] public int BeginScore { get; set; }
    /// <summary>
    /// The last score that still belongs to the level, as Holds includes both ends.
    /// </summary>
    [CSVFieldInfo("end_score")] public int EndScore { get; set; }
    [CSVFieldInfo("rate_num_type")] public ArenaRankingNumberType RankingNumberType { get; set; }
    /// <summary>
    /// The last rank of this level. The level below begins one after it.
    /// </summary>
    [CSVFieldInfo("rate_num_end")] public int RankingEndNumber { get; set; }
    [CSVFieldInfo("win_score")] public int WinScore { get; set; }
    [CSVFieldInfo("lose_score")] public int LoseScore { get; set; }
    [CSVFieldInfo("keep_win_count")] public int KeepWinCount { get; set; }
    /// <summary>
    /// The ending A is for Hollin and E for the other side, as IconBigFor shows.
    /// </summary>
    [CSVFieldInfo("league_icon_big_a")] public string LeagueIconBigA { get; set; } = "";
    [CSVFieldInfo("league_icon_big_e")] public string LeagueIconBigE { get; set; } = "";
    [CSVFieldInfo("league_icon_small_a")] public string LeagueIconSmallA { get; set; } = "";
    [CSVFieldInfo("league_icon_small_e")] public string LeagueIconSmallE { get; set; } = "";
    [CSVFieldInfo("league_icon_effect")] public int LeagueIconEffect { get; set; }
    /// <summary>
    /// Each type goes with the value of the same number; AddStats hands them on as four pairs.
    /// </summary>
    [CSVFieldInfo("status_type_index1")] public int StatusTypeIndex1 { get; set; }
    [CSVFieldInfo("status_type_index2")] public int StatusTypeIndex2 { get; set; }
    [CSVFieldInfo("status_type_index3")] public int StatusTypeIndex3 { get; set; }
    [CSVFieldInfo("status_type_index4")] public int StatusTypeIndex4 { get; set; }
    [CSVFieldInfo("status_value1")] public int StatusValue1 { get; set; }
    [CSVFieldInfo("status_value2")] public int StatusValue2 { get; set; }
    [CSVFieldInfo("status_value3")] public int StatusValue3 { get; set; }
    [CSVFieldInfo("status_value4")] public int StatusValue4 { get; set; }

    /// <summary>
    /// Comes from the player's arena data, not from the table, so the adjusted scores follow it.
    /// </summary>
    public abstract int BaseScore { get; }

    /// <summary>As players see it.</summary>
    public int AdjustedBeginScore => BeginScore < 1 ? BeginScore : BeginScore + BaseScore;
    /// <summary>
    /// A value without a bound stays as it is, so that it can still be recognised. With a base
    /// score of 1000, an end of 200 becomes 1200, while 0 remains 0.
    /// </summary>
    public int AdjustedEndScore => EndScore < 1 ? EndScore : EndScore + BaseScore;

    /// <summary>Ranks are counted from the highest level down.</summary>
    public int RankingStartNumber => Next is { } above ? above.RankingEndNumber + 1 : 1;

    /// <summary>
    /// The level above, or null for the highest. If that level ends at rank 100, this one starts at
    /// 101; the highest starts at 1.
    /// </summary>
    protected abstract ArenaLeagueData? Next { get; }

    /// <summary>A score without the base score that belongs here.</summary>
    public bool Holds(int score) => (BeginScore < 1 || score >= BeginScore) && (EndScore < 1 || score <= EndScore);

    /// <summary>What the league gives to its fighters, everywhere.</summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues(
        (StatusTypeIndex1, StatusValue1), (StatusTypeIndex2, StatusValue2), (StatusTypeIndex3, StatusValue3), (StatusTypeIndex4, StatusValue4));

    /// <summary>
    /// Only HOLLIN gets the A icon; any other realm, NONE included, gets the E one.
    /// </summary>
    public string IconBigFor(E_REALM realm) => realm == E_REALM.HOLLIN ? LeagueIconBigA : LeagueIconBigE;
}

/// <summary>
/// A row holds the conditions for a reward, which GetBy compares, and the reward itself.
/// </summary>
public abstract class ArenaRewardData
{
    [CSVFieldInfo("reward_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("reward_group_id")] public int RewardGroupID { get; set; }
    [CSVFieldInfo("league_type")] public E_ARENA_LEAGUE LeagueType { get; set; }
    [CSVFieldInfo("reward_why")] public E_ARENA_REWARD_WHY RewardWhy { get; set; }
    [CSVFieldInfo("num_type")] public ArenaRankingNumberType RankingNumberType { get; set; }

    /// <summary>The league's level, in a row for reaching one.</summary>
    [CSVFieldInfo("start_num")] public int RankingStartNumber { get; set; }
    /// <summary>
    /// Not compared in GetBy, which goes by the start number alone.
    /// </summary>
    [CSVFieldInfo("end_num")] public int RankingEndNumber { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Made at the first read and then kept, so the three values must be in place by then; later
    /// changes to them don't show.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount, false);
}

/// <summary>
/// TTable is the derived class itself, which gives each table its own instance.
/// </summary>
public abstract class ArenaTable<TTable, TRow> : Singleton<TTable>, ITable where TTable : Singleton<TTable>, new() where TRow : new()
{
    /// <summary>
    /// Empty rather than null before loading, so an early lookup finds nothing instead of failing.
    /// </summary>
    protected Dictionary<int, TRow> m_Data = [];

    /// <summary>
    /// Puts a new dictionary in place of the old one, so an enumeration kept from before still sees
    /// the old rows.
    /// </summary>
    public virtual void LoadPool() => TableHelper.ReadBinary(out m_Data);

    /// <summary>
    /// An unknown index gives null for the row classes here, so callers must test for it.
    /// </summary>
    public TRow? Get(int index) => m_Data.GetValueOrDefault(index);
}

public abstract class ArenaSeasonDataTable<TTable, TRow> : ArenaTable<TTable, TRow> where TTable : Singleton<TTable>, new() where TRow : ArenaSeasonData, new()
{
    /// <summary>In the order of the table, which is that of time.</summary>
    public IEnumerable<TRow> Seasons => m_Data.Values;
}

public abstract class ArenaRuleDataTable<TTable, TRow> : ArenaTable<TTable, TRow> where TTable : Singleton<TTable>, new() where TRow : ArenaRuleData, new()
{
    /// <summary>
    /// Looks through the rows one by one, because the dictionary is keyed by index. If two rows
    /// match, the first one wins.
    /// </summary>
    public TRow? GetData(int ruleGroupID, ArenaPlayType playType) => m_Data.Values.FirstOrDefault(row => row.RuleGroupID == ruleGroupID && row.PlayType == playType);
}

public abstract class ArenaRewardDataTable<TTable, TRow> : ArenaTable<TTable, TRow> where TTable : Singleton<TTable>, new() where TRow : ArenaRewardData, new()
{
    /// <summary>
    /// All five values have to match. The level is compared with RankingStartNumber, so it means a
    /// league's level only in rows of that ranking type.
    /// </summary>
    public TRow? GetBy(int rewardGroupID, E_ARENA_LEAGUE leagueType, int leagueLevel, E_ARENA_REWARD_WHY rewardWhy, ArenaRankingNumberType numType) =>
        m_Data.Values.FirstOrDefault(row => row.RewardGroupID == rewardGroupID && row.LeagueType == leagueType && row.RankingStartNumber == leagueLevel
            && row.RewardWhy == rewardWhy && row.RankingNumberType == numType);
}

public abstract class ArenaLeagueDataTable<TTable, TRow> : ArenaTable<TTable, TRow> where TTable : Singleton<TTable>, new() where TRow : ArenaLeagueData, new()
{
    /// <summary>How many marks each row's league has; the highest league has none.</summary>
    private readonly Dictionary<int, int> m_LevelMax = [];

    /// <summary>
    /// Walks from the highest row down and notices a new league when the visual level is greater
    /// than that of the row above. With levels 1, 2, 1, 2, 3, 0 for rows 1 to 6, row 6 gets 0, rows
    /// 5 to 3 get 3, and rows 2 and 1 get 2. This works only if a league starts with fewer marks
    /// than the one below it ends with.
    /// </summary>
    public override void LoadPool()
    {
        base.LoadPool();
        // Loading again must not leave entries of rows that are gone.
        m_LevelMax.Clear();
        // The highest row has none above it to compare with, so it keeps this 0, as do the rows
        // below it until the first change.
        var levels = 0;
        // Starts at the count, which is the highest index only because the rows are numbered from
        // 1 without gaps.
        for (var index = GetCount(); index >= 1; index--)
        {
            if (Get(index + 1) is { } above && Get(index)!.LeagueVisualLevel > above.LeagueVisualLevel)
                levels = Get(index)!.LeagueVisualLevel;
            // Written for each row, so the lower levels of a league get the number found at its
            // top.
            m_LevelMax[index] = levels;
        }
    }

    /// <summary>
    /// Also the index of the highest level, thanks to the numbering.
    /// </summary>
    public int GetCount() => m_Data.Count;

    /// <summary>
    /// Finds a row by what it means instead of by its index; null if the league has no such level.
    /// </summary>
    public TRow? GetLeagueData(E_ARENA_LEAGUE league, int level) => m_Data.Values.FirstOrDefault(row => row.League == league && row.LeagueLevel == level);

    /// <summary>
    /// Unlike Get, this throws for an index outside 1 to GetCount(), and for any index before
    /// LoadPool has run.
    /// </summary>
    public int GetLeagueLevelMax(int leagueIndex) => m_LevelMax[leagueIndex];
}

/// <summary>
/// Adds only the table's name; the columns are all inherited. A type of its own keeps the duel's
/// rows apart from the colosseum's.
/// </summary>
[Table("TBL_ARENA_PVP_SEASON")]
public sealed class ArenaPVPSeasonData : ArenaSeasonData;

[Table("TBL_ARENA_PVP_RULE")]
public sealed class ArenaPVPRuleData : ArenaRuleData;

[Table("TBL_ARENA_PVP_LEAGUE")]
public sealed class ArenaPVPLeagueData : ArenaLeagueData
{
    /// <summary>
    /// The duel's own base score, so a level's shown bounds can differ between the arenas even with
    /// equal columns.
    /// </summary>
    public override int BaseScore => UserDataStorage.ArenaPvpInfo.DefaultScore;
    /// <summary>
    /// Must ask the duel's table, since the same index in the colosseum's is another row.
    /// </summary>
    protected override ArenaLeagueData? Next => ArenaPVPLeagueDataTableAdapter.instance.Get(Index + 1);
}

[Table("TBL_ARENA_PVP_REWARD")]
public sealed class ArenaPVPRewardData : ArenaRewardData;

[Table("TBL_ARENA_COLOSSEUM_SEASON")]
public sealed class ArenaColosseumSeasonData : ArenaSeasonData;

[Table("TBL_ARENA_COLOSSEUM_RULE")]
public sealed class ArenaColosseumRuleData : ArenaRuleData;

[Table("TBL_ARENA_COLOSSEUM_LEAGUE")]
public sealed class ArenaColosseumLeagueData : ArenaLeagueData
{
    public override int BaseScore => UserDataStorage.ArenaColosseumInfo.DefaultScore;
    /// <summary>
    /// Null above the last row, which makes that row's ranks start at 1.
    /// </summary>
    protected override ArenaLeagueData? Next => ArenaColosseumLeagueDataTableAdapter.instance.Get(Index + 1);
}

[Table("TBL_ARENA_COLOSSEUM_REWARD")]
public sealed class ArenaColosseumRewardData : ArenaRewardData;

/// <summary>
/// This and the adapters below name themselves and their row type and inherit all the rest, so a
/// change to a lookup in a base class reaches both arenas.
/// </summary>
public sealed class ArenaPVPSeasonDataTableAdapter : ArenaSeasonDataTable<ArenaPVPSeasonDataTableAdapter, ArenaPVPSeasonData>;

public sealed class ArenaPVPRuleDataTableAdapter : ArenaRuleDataTable<ArenaPVPRuleDataTableAdapter, ArenaPVPRuleData>;

/// <summary>
/// Its LoadPool also counts the marks, so it does more than the other kinds of table when it loads.
/// </summary>
public sealed class ArenaPVPLeagueDataTableAdapter : ArenaLeagueDataTable<ArenaPVPLeagueDataTableAdapter, ArenaPVPLeagueData>;

public sealed class ArenaPVPRewardDataTableAdapter : ArenaRewardDataTable<ArenaPVPRewardDataTableAdapter, ArenaPVPRewardData>;

public sealed class ArenaColosseumSeasonDataTableAdapter : ArenaSeasonDataTable<ArenaColosseumSeasonDataTableAdapter, ArenaColosseumSeasonData>;

public sealed class ArenaColosseumRuleDataTableAdapter : ArenaRuleDataTable<ArenaColosseumRuleDataTableAdapter, ArenaColosseumRuleData>;

/// <summary>
/// Counts its marks from its own rows, separately from the duel's.
/// </summary>
public sealed class ArenaColosseumLeagueDataTableAdapter : ArenaLeagueDataTable<ArenaColosseumLeagueDataTableAdapter, ArenaColosseumLeagueData>;

public sealed class ArenaColosseumRewardDataTableAdapter : ArenaRewardDataTable<ArenaColosseumRewardDataTableAdapter, ArenaColosseumRewardData>;
