/*
 * Holds the rows that describe rankings and their rewards, and the tables that look them up.
 * LoadPool fills a table from its binary file, and until it has run the lookups find nothing.
 * Rankings of one server and those across servers share a base class but live in separate tables,
 * and GetRankType tells which tab a row belongs to. Reward rows point to a ranking by RankIndex,
 * and their text range is parted into numbers while loading, so that Covers can compare them.
 */
using System.Globalization;

/// <summary>What the rankings of one server and those across servers have in common.</summary>
public abstract class RankDataBase
{
    public enum Periods
    {
        Daily = 1,
        Weekly = 2,
        Event = 3,
    }

    public enum OrderTypes
    {
        Ascend = 0,
        Deascend = 1,
    }

    /// <summary>The tabs of the ranking page.</summary>
    public enum Types
    {
        Daily = 1,
        Weekly = 2,
        Event = 3,
        /// <summary>
        /// No period stands for this one; RankTotalData returns it whatever its RankPeriod says.
        /// </summary>
        Total = 4,
    }

    /// <summary>When the scores begin anew.</summary>
    public enum ResetTypes
    {
        Weekly = 1,
        Monthly = 2,
        /// <summary>
        /// UI_Ranking.ShowTimes hides the reset time for this value and the next.
        /// </summary>
        NON_USE = 3,
        NON_USE_CELLING = 4,
    }

    /// <summary>
    /// Key of the ranking dictionaries; two rows with the same index in one table make its LoadPool
    /// throw.
    /// </summary>
    [CSVFieldInfo("rank_index", IsPrimaryKey = true)] public E_RANK_INDEX RankIndex { get; set; }
    [CSVFieldInfo("rank_name", Localize = true)] public string RankName { get; set; } = "";
    [CSVFieldInfo("rank_text", Localize = true)] public string RankText { get; set; } = "";

    /// <summary>How many places the board lists.</summary>
    [CSVFieldInfo("rank_size")] public int RankSize { get; set; }
    [CSVFieldInfo("rank_period")] public Periods RankPeriod { get; set; }
    [CSVFieldInfo("rank_order")] public OrderTypes RankOrderType { get; set; }

    /// <summary>The minutes from one working out of the places to the next.</summary>
    [CSVFieldInfo("refresh_term")] public int RefreshTerm { get; set; }
    [CSVFieldInfo("rank_score_unit", Localize = true)] public string ScoreUnitText { get; set; } = "";

    /// <summary>Above 0 for a tab in the ranking page.</summary>
    [CSVFieldInfo("show_rank_board")] public int ShowRankBoard { get; set; }

    public abstract Types GetRankType();

    public abstract ResetTypes GetResetType();
}

[Table(SystemDefine.RANK_TABLE_FILENAME)]
public sealed class RankData : RankDataBase
{
    /// <summary>The only realm that has it; 0 for both.</summary>
    [CSVFieldInfo("rank_realm")] public int RankRealm { get; set; }

    /// <summary>The weekday on which a weekly ranking is settled: 0 is Sunday.</summary>
    [CSVFieldInfo("adjust_day_of_week")] public int AdjustDayOfWeek { get; set; }
    [CSVFieldInfo("reward_active")] public bool IsRewardActive { get; set; }
    [CSVFieldInfo("data_reset_type")] public ResetTypes DataResetType { get; set; }

    /// <summary>
    /// A period that is neither Event nor Daily counts as Weekly, even a 0 that no enum name has.
    /// </summary>
    public override Types GetRankType() => RankPeriod switch
    {
        Periods.Event => Types.Event,
        Periods.Daily => Types.Daily,
        _ => Types.Weekly,
    };

    public override ResetTypes GetResetType() => DataResetType;
}

[Table(SystemDefine.RANK_TOTAL_TABLE_FILENAME)]
public sealed class RankTotalData : RankDataBase
{
    public override Types GetRankType() => Types.Total;

    /// <summary>
    /// A fixed answer, since these rows have no reset column; it keeps the reset time hidden.
    /// </summary>
    public override ResetTypes GetResetType() => ResetTypes.NON_USE;
}

/// <summary>What some places of a ranking are paid.</summary>
[Table(SystemDefine.RANK_REWARD_TABLE_FILENAME)]
public sealed class RankRewardData
{
    public enum RankRewardTypes
    {
        /// <summary>The range counts places.</summary>
        Value = 1,

        /// <summary>The range counts per cent of all who are ranked.</summary>
        Ratio = 2,
    }

    [CSVFieldInfo("rank_reward_index", IsPrimaryKey = true)] public int RankRewardIndex { get; set; }
    [CSVFieldInfo("rank_reward_name", Localize = true)] public string RankRewardName { get; set; } = "";
    [CSVFieldInfo("rank_reward_text", Localize = true)] public string RankRewardText { get; set; } = "";
    /// <summary>
    /// Several reward rows may name the same ranking, one for each range.
    /// </summary>
    [CSVFieldInfo("rank_index", FKPath = typeof(RankData))] public E_RANK_INDEX RankIndex { get; set; }
    /// <summary>
    /// Decides how Covers reads the range: places are checked at both ends, per cent at the upper
    /// end alone.
    /// </summary>
    [CSVFieldInfo("rank_reward_type")] public RankRewardTypes RankRewardType { get; set; }

    /// <summary>"4/10" is from 4 to 10.</summary>
    [CSVFieldInfo("reward_coverage")] public string RankRewardRange { get; set; } = "";
    [CSVFieldInfo("rank_reward_show")] public bool IsRewardShow { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Both ends are 0 until Update has run. For places they are inclusive: "4/10" covers 4 and 10
    /// but not 11.
    /// </summary>
    public int RankRewardRangeBegin { get; private set; }
    public int RankRewardRangeEnd { get; private set; }
    /// <summary>
    /// Built at the first read and then kept, so the three reward columns must be filled before
    /// that; later changes to them do not show here.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);

    /// <summary>Parts the range; a text that is none throws.</summary>
    public RankRewardData Update()
    {
        // "4/10" gives 4 and 10. A text without a slash has no second part and throws, and so does
        // a part that is not a whole number.
        var range = RankRewardRange.Split('/');
        (RankRewardRangeBegin, RankRewardRangeEnd) = (int.Parse(range[0], CultureInfo.InvariantCulture), int.Parse(range[1], CultureInfo.InvariantCulture));
        // Returns the row itself so that LoadPool can parse and store it in one expression.
        return this;
    }

    /// <param name="percent">What share of the ranked stand there or better.</param>
    public bool Covers(uint rank, float percent) => RankRewardType == RankRewardTypes.Value
        ? RankRewardRangeBegin <= rank && rank <= RankRewardRangeEnd
        : percent <= RankRewardRangeEnd;
}

public sealed class RankDataTable : Singleton<RankDataTable>, ITable
{
    private Dictionary<E_RANK_INDEX, RankData> m_rankDict = [];

    public void LoadPool()
    {
        // The new dictionary is built completely before it replaces the old one, so a failed load
        // leaves the earlier rows in place.
        m_rankDict = TableHelper.ReadBinary<RankData>().ToDictionary(static row => row.RankIndex);
        // The lambda looks the row up when it is called, so names come from the dictionary that is
        // current then. An unknown id gives null.
        NounSubstitutionUtil.AddNames("rank", id => Get((E_RANK_INDEX)id)?.RankName);
    }

    public RankData? Get(E_RANK_INDEX rankIndex) => m_rankDict.GetValueOrDefault(rankIndex);

    /// <summary>
    /// Filters while it is enumerated and walks through the whole table each time; nothing is
    /// cached by type.
    /// </summary>
    public IEnumerable<RankData> Get(RankDataBase.Types type) => m_rankDict.Values.Where(row => row.GetRankType() == type);

    /// <summary>
    /// Lets foreach run over the table itself, yielding pairs of index and row.
    /// </summary>
    public Dictionary<E_RANK_INDEX, RankData>.Enumerator GetEnumerator() => m_rankDict.GetEnumerator();
}

public sealed class RankTotalDataTable : Singleton<RankTotalDataTable>, ITable
{
    private Dictionary<E_RANK_INDEX, RankTotalData> m_rankTotalDict = [];

    public void LoadPool() => m_rankTotalDict = TableHelper.ReadBinary<RankTotalData>().ToDictionary(static row => row.RankIndex);

    public RankTotalData? Get(E_RANK_INDEX rankIndex) => m_rankTotalDict.GetValueOrDefault(rankIndex);

    public IEnumerable<RankTotalData> Get() => m_rankTotalDict.Values;
}

public sealed class RankRewardDataTable : Singleton<RankRewardDataTable>, ITable
{
    /// <summary>
    /// The rankings that occur in the reward rows, gathered at load so that ContainsKey need not
    /// search them. It must be refilled whenever m_dict is.
    /// </summary>
    private readonly HashSet<E_RANK_INDEX> m_RewardIndexes = [];
    private Dictionary<int, RankRewardData> m_dict = [];

    public void LoadPool()
    {
        // Update runs on each row here, so one malformed range stops the load before m_dict is
        // replaced.
        m_dict = TableHelper.ReadBinary<RankRewardData>().ToDictionary(static row => row.RankRewardIndex, static row => row.Update());
        // Without this a second load would keep rankings whose rewards are gone.
        m_RewardIndexes.Clear();
        m_RewardIndexes.UnionWith(m_dict.Values.Select(static row => row.RankIndex));
    }

    public RankRewardData? GetByRewardIndex(int rewardIndex) => m_dict.GetValueOrDefault(rewardIndex);

    /// <summary>
    /// Searches the rows on each enumeration; a ranking without rewards gives an empty sequence,
    /// not null.
    /// </summary>
    public IEnumerable<RankRewardData> GetByRankIndex(E_RANK_INDEX rankIndex) => m_dict.Values.Where(row => row.RankIndex == rankIndex);

    /// <summary>Whether the ranking has any rewards.</summary>
    public bool ContainsKey(E_RANK_INDEX rankIndex) => m_RewardIndexes.Contains(rankIndex);
}
