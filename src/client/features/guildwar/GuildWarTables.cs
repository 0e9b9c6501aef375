/*
 * Loads the tables that say when guild wars take place, how they are fought and what they bring,
 * and answers look-ups on them. Each table is a singleton that finds nothing until its LoadPool
 * has run. GuildWarDates turns date and time into one number, and seasons, bundles and innings are
 * sorted by their lower bound so that a binary search can find the right one. Rows refer to each
 * other by plain index: an inning to its rule, a bundle to its grades, a grade to its rewards, a
 * round or season to its reward group.
 */
using System.Globalization;
using Brask.DataTypes;

/// <summary>The tables say when it is in digits: 20300102 and 930 are half past nine on 2 January 2030.</summary>
public static class GuildWarDates
{
    /// <summary>
    /// Moves the date four digits to the left, which leaves room for hours and minutes below it.
    /// </summary>
    private const long TimeDigits = 10000;

    /// <summary>
    /// Has to be in the same form as ValueOf, because the range searches compare the two directly.
    /// </summary>
    public static long Now => UtilCode.ToDateTimeValue(NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true));

    /// <summary>
    /// 20300102 and 930 give 203001020930. That is too big for an int, so the product is made in
    /// long. Such numbers sort as the times do, but must not be subtracted: 959 and 1000 are one
    /// minute apart and differ by 41.
    /// </summary>
    public static long ValueOf(int date, int time) => date * TimeDigits + time;

    /// <summary>
    /// The time is filled up to four digits, so 930 is read as 0930; without that the exact format
    /// would not match. Digits that make no date, such as a date of 0, throw a FormatException.
    /// </summary>
    public static DateTime Parse(int date, int time) =>
        DateTime.ParseExact($"{date} {time:0000}", "yyyyMMdd HHmm", CultureInfo.InvariantCulture);
}

/// <summary>What so many wins in a round or a season bring. Rounds and seasons have groups of their own.</summary>
[Table(SystemDefine.GUILD_WAR_REWARD)]
public sealed class GuildWarRewardData
{
    /// <summary>
    /// Names a group and not a row: several rows share it, one for each number of wins.
    /// </summary>
    [CSVFieldInfo("index")] public int RewardIndex { get; set; }
    [CSVFieldInfo("winning_count")] public int WinningCount { get; set; }
    [CSVFieldInfo("contribution")] public long Contribution { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Made on the first read and then kept, so a later change to the three reward properties does
    /// not reach it.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);
}

public sealed class GuildWarRewardDataTable : Singleton<GuildWarRewardDataTable>, ITable
{
    /// <summary>
    /// Starts as an empty lookup and not as null, so that GetList also works before LoadPool.
    /// </summary>
    private ILookup<int, GuildWarRewardData> m_Groups = Array.Empty<GuildWarRewardData>().ToLookup(static row => row.RewardIndex);

    public void LoadPool() => m_Groups = TableHelper.ReadBinary<GuildWarRewardData>().ToLookup(static row => row.RewardIndex);

    /// <summary>
    /// A lookup gives an empty group for an unknown key, so Contains is asked first to answer null
    /// instead. Each call builds a new array, which the caller may change without harm to the
    /// table.
    /// </summary>
    public GuildWarRewardData[]? GetList(int index) => m_Groups.Contains(index) ? [.. m_Groups[index]] : null;
}

[Table(SystemDefine.GUILD_WAR_ROUND)]
public sealed class GuildWarRoundData
{
    [CSVFieldInfo("season")] public int Season { get; set; }
    [CSVFieldInfo("round")] public int Round { get; set; }
    /// <summary>
    /// Leads to a group of GuildWarRewardData by its RewardIndex.
    /// </summary>
    [CSVFieldInfo("ref_guild_war_reward_index")] public int RoundRewardIndex { get; set; }
}

public sealed class GuildWarRoundDataTable : Singleton<GuildWarRoundDataTable>, ITable
{
    private Dictionary<int, List<GuildWarRoundData>> m_Seasons = [];

    /// <summary>
    /// Grouping keeps the rows of a season in the order of the table, on which GetDataByIndex
    /// depends.
    /// </summary>
    public void LoadPool() => m_Seasons = TableHelper.ReadBinary<GuildWarRoundData>().GroupBy(static row => row.Season).ToDictionary(static rows => rows.Key, static rows => rows.ToList());

    public List<GuildWarRoundData>? GetBySeason(int season) => m_Seasons.GetValueOrDefault(season);

    /// <summary>
    /// Goes by the round's own number; null when the season or the round is unknown.
    /// </summary>
    public GuildWarRoundData? GetData(int season, int round) => GetBySeason(season)?.Find(row => row.Round == round);

    /// <summary>
    /// Goes by place from 0 and not by number: if the table lists rounds 1, 2 and 3, index 0 is
    /// round 1. An index outside the list gives null.
    /// </summary>
    public GuildWarRoundData? GetDataByIndex(int season, int index) => GetBySeason(season)?.ElementAtOrDefault(index);
}

/// <summary>How a war is fought: its map, the lengths of its phases, what wins, and what both sides get.</summary>
[Table(SystemDefine.GUILD_WAR_RULE)]
public sealed class GuildWarRuleData
{
    [CSVFieldInfo("rule_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("map_index")] public int MapIndex { get; set; }

    /// <summary>Areas where one fights in a squad, between slashes. Of these and the next, the last four digits are the area's id.</summary>
    [CSVFieldInfo("area_index", Separator = '/')] public int[] SquadAreaIndices { get; set; } = [];
    [CSVFieldInfo("radar_area_index", Separator = '/')] public int[] RadarAreaIndices { get; set; } = [];

    /// <summary>A <see cref="global::GuildWarType"/>.</summary>
    [CSVFieldInfo("guild_war_type")] public int GuildWarType { get; set; }

    /// <summary>So many members must be in the game when their guild applies.</summary>
    [CSVFieldInfo("guild_war_limit_people")] public int GuildWarLimit { get; set; }
    [CSVFieldInfo("ready_time_sec")] public int ReadyTimeSec { get; set; }
    [CSVFieldInfo("ready_invite_interval_sec")] public int ReadyInviteIntervalSec { get; set; }

    /// <summary>Masters are called at once, sub-masters and all others so many seconds later.</summary>
    [CSVFieldInfo("ready_invite_submaster_time_sec")] public int ReadyInviteSubmasterTimeSec { get; set; }
    [CSVFieldInfo("ready_invite_all_time_sec")] public int ReadyInviteAllTimeSec { get; set; }
    [CSVFieldInfo("play_scene_time_sec")] public int PlaySceneTimeSec { get; set; }
    /// <summary>
    /// Runs only after ReadyTimeSec and PlaySceneTimeSec: with 300, 10 and 600 the guilds fight
    /// from second 310, and the match ends at 910.
    /// </summary>
    [CSVFieldInfo("play_time_sec")] public int PlayTimeSec { get; set; }
    [CSVFieldInfo("clear_score")] public int ClearScore { get; set; }
    [CSVFieldInfo("resurrect_sec")] public int ResurrectSec { get; set; }
    [CSVFieldInfo("recall_cooltime_sec")] public int RecallCooltime { get; set; }
    [CSVFieldInfo("max_player_count")] public int MaxPlayerCount { get; set; }

    /// <summary>See <see cref="GetArg"/>.</summary>
    [CSVFieldInfo("rule_args")] public string RuleArgs { get; set; } = "";
    [CSVFieldInfo("win_reward_type")] public E_REWARD_TYPE WinRewardType { get; set; }
    [CSVFieldInfo("win_reward_ref_index")] public int WinRewardRefIndex { get; set; }
    [CSVFieldInfo("win_reward_amount")] public int WinRewardAmount { get; set; }
    [CSVFieldInfo("draw_reward_type")] public E_REWARD_TYPE DrawRewardType { get; set; }
    [CSVFieldInfo("draw_reward_ref_index")] public int DrawRewardRefIndex { get; set; }
    [CSVFieldInfo("draw_reward_amount")] public int DrawRewardAmount { get; set; }
    [CSVFieldInfo("defeat_reward_type")] public E_REWARD_TYPE DefeatRewardType { get; set; }
    [CSVFieldInfo("defeat_reward_ref_index")] public int DefeatRewardRefIndex { get; set; }
    [CSVFieldInfo("defeat_reward_amount")] public int DefeatRewardAmount { get; set; }

    /// <summary>
    /// Each of the three rewards is built on its first read and kept from then on.
    /// </summary>
    public RewardInformation WinRewardInfo => field ??= new(WinRewardType, WinRewardRefIndex, WinRewardAmount);
    public RewardInformation DrawRewardInfo => field ??= new(DrawRewardType, DrawRewardRefIndex, DrawRewardAmount);
    public RewardInformation DefeatRewardInfo => field ??= new(DefeatRewardType, DefeatRewardRefIndex, DefeatRewardAmount);

    /// <summary>From the match's start until the guilds fight.</summary>
    public int SecondsToPlay => ReadyTimeSec + PlaySceneTimeSec;

    /// <summary>From its start to its end.</summary>
    public int TotalSeconds => SecondsToPlay + PlayTimeSec;

    /// <summary>0: the seconds that a side needs from the middle to a base's end; 4: after so many alone there, it goes on when they have left.</summary>
    public float? GetArg(int place) =>
        RuleArgs.Split('/').ElementAtOrDefault(place) is { } text ? float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0 : null;
}

public sealed class GuildWarRuleDataTable : Singleton<GuildWarRuleDataTable>, ITable
{
    private Dictionary<int, GuildWarRuleData> m_Items = [];

    /// <summary>
    /// Replaces the whole dictionary, so rows that were handed out before a reload are no longer
    /// those in the table.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public GuildWarRuleData? GetData(int ruleIndex) => m_Items.GetValueOrDefault(ruleIndex);
}

/// <summary>Seasons that share one ranking.</summary>
[Table(SystemDefine.GUILD_WAR_SEASON_BUNDLE)]
public sealed class GuildWarSeasonBundleData : UtilCode.IRangeElement
{
    [CSVFieldInfo("season_bundle", IsPrimaryKey = true)] public int SeasonBundle { get; set; }

    /// <summary>In order.</summary>
    [CSVFieldInfo("ref_seasons", Separator = '/')] public int[] GuildWarSeasonBundle { get; set; } = [];
    /// <summary>
    /// Shared by all grade rows of this bundle; pass it to GuildWarSeasonBundleGradeDataTable
    /// together with a grade or a rank.
    /// </summary>
    [CSVFieldInfo("rank_reward_idx")] public int RankRewardIndex { get; set; }

    /// <summary>Its first season.</summary>
    public long MinValue { get => GuildWarSeasonBundle.FirstOrDefault(); set { } }

    /// <summary>Its last season.</summary>
    public long MaxValue { get => GuildWarSeasonBundle.LastOrDefault(); set { } }
}

public sealed class GuildWarSeasonBundleDataTable : Singleton<GuildWarSeasonBundleDataTable>, ITable
{
    private Dictionary<int, GuildWarSeasonBundleData> m_Items = [];
    /// <summary>
    /// The same bundles as in m_Items, but in order of their first season, as the search by season
    /// needs them.
    /// </summary>
    private List<GuildWarSeasonBundleData> m_List = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_List, out m_Items);
        // Must follow each load, since GetDataBySeason searches by halves and GetLastSeasonBundle
        // takes the end of the list. A bundle without seasons has 0 as its lower bound and comes
        // to the front.
        m_List.Sort(static (left, right) => left.MinValue.CompareTo(right.MinValue));
    }

    public GuildWarSeasonBundleData? GetData(int bundle) => m_Items.GetValueOrDefault(bundle);

    /// <summary>
    /// The upper bound is itself a season of the bundle and so has to count: with 1/2/3 and 4/5/6,
    /// season 6 belongs to the second. A negative result means that no bundle holds the season, and
    /// gives null.
    /// </summary>
    public GuildWarSeasonBundleData? GetDataBySeason(int curSeason) =>
        UtilCode.RangeBinarySearch(m_List, curSeason, withMaxValue: true) is >= 0 and var index ? m_List[index] : null;

    /// <summary>
    /// 0 both for an unknown bundle and for one that lists no seasons.
    /// </summary>
    public int GetFirstSeason(int seasonBundleIndex) => (int)(GetData(seasonBundleIndex)?.MinValue ?? 0);

    public int GetLastSeason(int seasonBundleIndex) => (int)(GetData(seasonBundleIndex)?.MaxValue ?? 0);

    /// <summary>
    /// The bundle that begins last, which need not be the one with the highest number; 0 when the
    /// table is empty.
    /// </summary>
    public int GetLastSeasonBundle() => m_List.LastOrDefault()?.SeasonBundle ?? 0;

    public int GetCount() => m_List.Count;
}

/// <summary>Ranks that share one reward.</summary>
[Table(SystemDefine.GUILD_WAR_SEASON_BUNDLE_GRADE)]
public sealed class GuildWarSeasonBundleGradeData
{
    [CSVFieldInfo("rank_reward_idx")] public int RankRewardIndex { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }

    /// <summary>One rank, or the first and the last: "4/10".</summary>
    [CSVFieldInfo("rank_range", Separator = '/')] public int[] RankRange { get; set; } = [];
    /// <summary>
    /// Leads to a group of GuildWarSeasonBundleRewardData by its Index.
    /// </summary>
    [CSVFieldInfo("ref_guild_war_sb_reward_index")] public int RewardIndex { get; set; }

    /// <summary>
    /// Both ends count: 4/10 holds 4 and 10 but not 11. With a single number the upper index falls
    /// back to 0, so 4 alone holds only rank 4. An empty range holds nothing.
    /// </summary>
    public bool Holds(int rank) => RankRange is [var first, ..] && first <= rank && rank <= RankRange[Math.Min(1, RankRange.Length - 1)];
}

public sealed class GuildWarSeasonBundleGradeDataTable : Singleton<GuildWarSeasonBundleGradeDataTable>, ITable
{
    private List<GuildWarSeasonBundleGradeData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<GuildWarSeasonBundleGradeData>();

    /// <summary>
    /// The grade alone is not enough, as every reward index may have its own grade 1.
    /// </summary>
    public GuildWarSeasonBundleGradeData? GetData(int rank_reward_index, int grade) => m_List.Find(row => row.RankRewardIndex == rank_reward_index && row.Grade == grade);

    /// <summary>
    /// Takes the first row in table order that holds the rank, which decides if ranges should
    /// overlap. Null when the rank lies in none.
    /// </summary>
    public GuildWarSeasonBundleGradeData? GetDataByRank(int rank_reward_index, int rank) => m_List.Find(row => row.RankRewardIndex == rank_reward_index && row.Holds(rank));

    /// <summary>
    /// Counts the grades that one bundle's ranking has, while GetCount counts the rows of all of
    /// them.
    /// </summary>
    public int GetSeaonBundleRewardCount(int rank_reward_index) => m_List.Count(row => row.RankRewardIndex == rank_reward_index);

    public int GetCount() => m_List.Count;
}

[Table(SystemDefine.GUILD_WAR_SEASON_BUNDLE_REWARD)]
public sealed class GuildWarSeasonBundleRewardData
{
    [CSVFieldInfo("index")] public int Index { get; set; }

    /// <summary>The row with the highest one is what the grade is known for.</summary>
    [CSVFieldInfo("contribution")] public int Contribution { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Built once on the first read, like the rewards of the other tables.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardIndex, RewardAmount);
}

public sealed class GuildWarSeasonBundleRewardDataTable : Singleton<GuildWarSeasonBundleRewardDataTable>, ITable
{
    private ILookup<int, GuildWarSeasonBundleRewardData> m_Groups = Array.Empty<GuildWarSeasonBundleRewardData>().ToLookup(static row => row.Index);

    public void LoadPool() => m_Groups = TableHelper.ReadBinary<GuildWarSeasonBundleRewardData>().ToLookup(static row => row.Index);

    /// <summary>
    /// An unknown key gives an empty group and therefore 0, not an exception.
    /// </summary>
    public int GetCount(int key) => m_Groups[key].Count();

    /// <summary>
    /// Null for an unknown key, since the group is then empty. Of rows with equal contribution the
    /// first in the table wins.
    /// </summary>
    public GuildWarSeasonBundleRewardData? GetDataTopReward(int key) => m_Groups[key].MaxBy(static row => row.Contribution);
}

/// <summary>Some rounds of wars, and a reward for all that were won in them.</summary>
[Table(SystemDefine.GUILD_WAR_SEASON)]
public sealed class GuildWarSeasonData : UtilCode.IRangeElement
{
    /// <summary>
    /// Filled by the first read of each date, so the digits are parsed once and later changes to
    /// them are not seen.
    /// </summary>
    private DateTime? m_StartDate, m_EndDate;

    [CSVFieldInfo("season")] public int Season { get; set; }
    [CSVFieldInfo("start_date")] public int StartDate { get; set; }
    [CSVFieldInfo("start_time")] public int StartTime { get; set; }
    [CSVFieldInfo("end_date")] public int EndDate { get; set; }
    [CSVFieldInfo("end_time")] public int EndTime { get; set; }

    /// <summary>On which guilds may apply.</summary>
    [CSVFieldInfo("day_of_week", SpecialDataType = SpecialDataTypes.SLASH_DIVIDED_DAY_OF_WEEKS)] public DayOfWeeksValue DayOfWeek { get; set; }
    [CSVFieldInfo("ref_guild_war_reward_index")] public int SesonRewardIndex { get; set; }

    /// <summary>
    /// Follows from date and time on each read, and the setter drops what it is given. To move the
    /// bound, change StartDate or StartTime.
    /// </summary>
    public long MinValue { get => GuildWarDates.ValueOf(StartDate, StartTime); set { } }
    public long MaxValue { get => GuildWarDates.ValueOf(EndDate, EndTime); set { } }
    /// <summary>
    /// Parses only when read, so a row with digits that make no date loads without trouble and
    /// throws here.
    /// </summary>
    public DateTime SeasonStartDate => m_StartDate ??= GuildWarDates.Parse(StartDate, StartTime);
    public DateTime SeasonEndDate => m_EndDate ??= GuildWarDates.Parse(EndDate, EndTime);
}

public sealed class GuildWarSeasonDataTable : Singleton<GuildWarSeasonDataTable>, ITable
{
    private List<GuildWarSeasonData> m_List = [];

    public void LoadPool()
    {
        m_List = TableHelper.ReadBinary<GuildWarSeasonData>();
        // The search for the current season needs this order, and GetFirstData relies on it to
        // give the earliest.
        m_List.Sort(static (left, right) => left.MinValue.CompareTo(right.MinValue));
    }

    /// <summary>
    /// Looks at each row's number, because the list is in order of time and a place in it says
    /// nothing about the season.
    /// </summary>
    public GuildWarSeasonData? GetData(int season) => m_List.Find(row => row.Season == season);

    /// <summary>Players know a season by its day, not by its number.</summary>
    public DateTime GetDay(long season) => GetData((int)season)?.SeasonStartDate ?? default;

    /// <summary>
    /// The end is left out, so a season is over in the minute that its end names. Null between
    /// seasons, and before the first or after the last.
    /// </summary>
    public GuildWarSeasonData? GetCurrentData() => UtilCode.RangeBinarySearch(m_List, GuildWarDates.Now, withMaxValue: false) is >= 0 and var index ? m_List[index] : null;

    public GuildWarSeasonData? GetFirstData() => m_List.FirstOrDefault();
}

/// <summary>One inning: when guilds apply for it, and when those who were paired meet.</summary>
[Table(SystemDefine.GUILD_WAR_TIME_TABLE)]
public sealed class GuildWarTimeTableData : UtilCode.IRangeElement
{
    private DateTime? m_OpenDate, m_CloseDate, m_MatchStartDate;

    [CSVFieldInfo("season")] public int Season { get; set; }
    [CSVFieldInfo("round")] public int Round { get; set; }
    [CSVFieldInfo("inning")] public int Inning { get; set; }
    [CSVFieldInfo("match_date")] public int MatchDate { get; set; }
    [CSVFieldInfo("req_open_time")] public int OpenTime { get; set; }
    [CSVFieldInfo("req_close_time")] public int CloseTime { get; set; }
    [CSVFieldInfo("req_guild_gold_cost")] public int GuildGoldCost { get; set; }
    [CSVFieldInfo("req_guild_lv_limit")] public int GuildLvLimit { get; set; }
    /// <summary>
    /// Has no date of its own: applying and fighting share MatchDate, so an inning cannot run from
    /// one day into the next.
    /// </summary>
    [CSVFieldInfo("match_start_time")] public int MatchStartTime { get; set; }
    /// <summary>
    /// Leads to the GuildWarRuleData by which this inning is fought.
    /// </summary>
    [CSVFieldInfo("ref_rule_index")] public int RuleIndex { get; set; }

    /// <summary>Its place among all innings of its season, from 1.</summary>
    public int InningCount { get; set; }

    /// <summary>
    /// Only the window for applying is the range that is searched. The match's start lies outside
    /// of it and is compared separately.
    /// </summary>
    public long MinValue { get => GuildWarDates.ValueOf(MatchDate, OpenTime); set { } }
    public long MaxValue { get => GuildWarDates.ValueOf(MatchDate, CloseTime); set { } }
    /// <summary>
    /// The start as a number, to be compared with GuildWarDates.Now; MatchStartDate is the same
    /// moment as a DateTime.
    /// </summary>
    public long MatchStartDateTimeValue => GuildWarDates.ValueOf(MatchDate, MatchStartTime);
    public DateTime OpenDate => m_OpenDate ??= GuildWarDates.Parse(MatchDate, OpenTime);
    public DateTime CloseDate => m_CloseDate ??= GuildWarDates.Parse(MatchDate, CloseTime);
    public DateTime MatchStartDate => m_MatchStartDate ??= GuildWarDates.Parse(MatchDate, MatchStartTime);

    public bool IsOf(int season, int round, int inning) => (Season, Round, Inning) == (season, round, inning);
}

public sealed class GuildWarTimeTableDataTable : Singleton<GuildWarTimeTableDataTable>, ITable
{
    /// <summary>
    /// By season, then by round. Holds the same row objects as m_List, but each inner list stays in
    /// the order of the table.
    /// </summary>
    private readonly Dictionary<int, Dictionary<int, List<GuildWarTimeTableData>>> m_Seasons = [];
    private List<GuildWarTimeTableData> m_List = [];

    public IReadOnlyList<GuildWarTimeTableData> All => m_List;

    public void LoadPool()
    {
        // The dictionary lives on through a reload, so without this the new rows would join the
        // old ones, and no season would start its count again.
        m_Seasons.Clear();
        m_List = TableHelper.ReadBinary<GuildWarTimeTableData>();
        var count = 0;
        foreach (var row in m_List)
        {
            if (!m_Seasons.TryGetValue(row.Season, out var rounds))
            {
                m_Seasons.Add(row.Season, rounds = []);
                // Starts again with the first row of a season, so the rows of one season must
                // stand together. In the order A, A, B, A the last A would get 2 a second time.
                count = 0;
            }
            if (!rounds.TryGetValue(row.Round, out var innings))
                rounds.Add(row.Round, innings = []);
            // A round's list is made only when a row is about to go in, so none is ever empty;
            // GetLastInning depends on that.
            innings.Add(row);
            row.InningCount = ++count;
        }
        // Comes after the loop, because InningCount is given by the order of the table. Only
        // m_List is sorted, for the search by time.
        m_List.Sort(static (left, right) => left.MinValue.CompareTo(right.MinValue));
    }

    /// <summary>
    /// Goes by the inning's own number, and is null as soon as season, round or inning is unknown.
    /// </summary>
    public GuildWarTimeTableData? GetData(int season, int round, int inning) => InningsOf(season, round)?.Find(row => row.Inning == inning);

    /// <summary>
    /// Goes by place in the round from 0, in table order, and not by the inning's number.
    /// </summary>
    public GuildWarTimeTableData? GetDataByInningIndex(int season, int round, int index) => InningsOf(season, round)?.ElementAtOrDefault(index);

    /// <summary>For which guilds may apply now.</summary>
    public GuildWarTimeTableData? GetCurrentData() => Find() is >= 0 and var index ? m_List[index] : null;

    /// <summary>For which they may apply next.</summary>
    public GuildWarTimeTableData? GetNextData() => m_List.ElementAtOrDefault(Find() is var index && index < 0 ? ~index : index + 1);

    /// <summary>Which is paired or fought: from the end of its window to the next window, or after the last one to its match's start.</summary>
    public GuildWarTimeTableData? GetPlayData()
    {
        // Lets through only the gaps after a window. 0 and above is an open window, and -1, the
        // complement of 0, is the time before the first one, where no inning has closed yet.
        if (Find() is not (< -1 and var place))
            return null;
        // The complement is the place of the next window, so the one before it has closed last.
        // After the second of three windows place is -3, its complement 2, and the row that of
        // index 1.
        var last = m_List[~place - 1];
        // With three windows, 2 is less than 3 and the second inning counts until the third window
        // opens. After the last one the complement is 3, and the inning counts only until its
        // match starts.
        return ~place < m_List.Count || GuildWarDates.Now < last.MatchStartDateTimeValue ? last : null;
    }

    /// <summary>
    /// The last one by place in the table, which InningCount holds, and not by date. Null for an
    /// unknown season.
    /// </summary>
    public GuildWarTimeTableData? GetLastDataBySeason(int season) => InningsOf(season)?.MaxBy(static row => row.InningCount);

    /// <summary>
    /// The number of rounds, which is also the last round's number only if they run from 1 without
    /// gaps; -1 for an unknown season.
    /// </summary>
    public int GetLastRoundNum(int season) => m_Seasons.TryGetValue(season, out var rounds) ? rounds.Count : -1;

    /// <summary>
    /// The number of the round's last row in table order; -1 when season or round is unknown.
    /// </summary>
    public int GetLastInning(int season, int round) => InningsOf(season, round)?[^1].Inning ?? -1;

    /// <summary>
    /// Goes by the time its window opens, unlike GetLastDataBySeason.
    /// </summary>
    public GuildWarTimeTableData? GetFirstDataBySeason(int seasonIndex) => InningsOf(seasonIndex)?.MinBy(static row => row.MinValue);

    /// <summary>
    /// The inning whose window opens last of all seasons, as m_List is in order of time; null when
    /// the table is empty.
    /// </summary>
    public GuildWarTimeTableData? GetLastData() => m_List.LastOrDefault();

    /// <summary>
    /// The place of the open window, or a negative number whose complement is the place of the next
    /// one. The closing minute no longer counts as open. It reads the clock at each call, so a
    /// caller should keep the result and not ask twice.
    /// </summary>
    private int Find() => UtilCode.RangeBinarySearch(m_List, GuildWarDates.Now, withMaxValue: false);

    /// <summary>
    /// Joins the innings of all rounds of a season; null, and not an empty sequence, for an unknown
    /// one.
    /// </summary>
    private IEnumerable<GuildWarTimeTableData>? InningsOf(int season) => m_Seasons.GetValueOrDefault(season)?.Values.SelectMany(static innings => innings);

    /// <summary>
    /// Hands out the table's own list and not a copy, so callers must only read it.
    /// </summary>
    private List<GuildWarTimeTableData>? InningsOf(int season, int round) => m_Seasons.GetValueOrDefault(season)?.GetValueOrDefault(round);
}
