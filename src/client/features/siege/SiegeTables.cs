/*
 * Holds the siege tables: places, rules, skills, skill levels and the rounds of the castle war.
 * Each table class reads its rows in LoadPool and then answers from memory, through a dictionary
 * where rows have a unique key and through a search of the list where they don't. The rules are
 * read at the first question, while the other tables must be loaded beforehand or they answer as
 * if empty. A round's closing time needs both its own row and its rule.
 */
using System.Globalization;
using Brask.DataTypes;

/// <summary>One of the four places in a siege.</summary>
[Table("TBL_SIEGE_REALM")]
public sealed class SiegeRealmData
{
    /// <summary>A <see cref="SiegePlayParty"/>.</summary>
    [CSVFieldInfo("siege_realm", IsPrimaryKey = true)] public int SiegeRealm { get; set; }
    [CSVFieldInfo("siege_realm_name")] public int SiegeRealmName { get; set; }

    /// <summary>The effect expression that marks its commander.</summary>
    [CSVFieldInfo("commander_effect")] public int CommanderEffect { get; set; }
}

/// <summary>
/// One read fills both the list, for going through all places, and the dictionary, for finding one.
/// </summary>
public sealed class SiegeRealmDataTable : Singleton<SiegeRealmDataTable>, ITable
{
    private List<SiegeRealmData> m_List = [];
    private Dictionary<int, SiegeRealmData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Items);

    /// <summary>
    /// Null if no row has this number, as before LoadPool.
    /// </summary>
    public SiegeRealmData? Get(int siegeRealm) => m_Items.GetValueOrDefault(siegeRealm);

    public IReadOnlyList<SiegeRealmData> GetAll() => m_List;
}

/// <summary>How a siege is fought. Times are in seconds.</summary>
[Table("TBL_SIEGE_RULE")]
public sealed class SiegeRuleData
{
    [CSVFieldInfo("rule_index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>From the siege's opening on.</summary>
    [CSVFieldInfo("ready_time_sec")] public int ReadyTimeSec { get; set; }
    [CSVFieldInfo("ready_invite_interval_sec")] public int ReadyInviteIntervalSec { get; set; }
    [CSVFieldInfo("ready_invite_leader_time_sec")] public int ReadyInviteLeaderTimeSec { get; set; }
    [CSVFieldInfo("ready_invite_all_time_sec")] public int ReadyInviteAllTimeSec { get; set; }
    /// <summary>
    /// Follows the ready time. With 600 seconds to get ready and 1800 to play, SiegeTimeClose lies
    /// 2400 seconds after the opening.
    /// </summary>
    [CSVFieldInfo("play_siege_time_sec")] public int PlaySiegeTimeSec { get; set; }

    /// <summary>The guild's tickets that it costs to stand up on the spot.</summary>
    [CSVFieldInfo("need_resurrect_ticket")] public int NeedResurrectTicket { get; set; }
    [CSVFieldInfo("recall_cooltime_sec")] public float RecallCooltime { get; set; }

    /// <summary>Of one guild.</summary>
    [CSVFieldInfo("max_player_count")] public int MaxPlayerCount { get; set; }
    [CSVFieldInfo("max_party_member_count")] public int MaxPartyMemberCount { get; set; }
    /// <summary>
    /// Type, reference and amount describe one reward together, so change them as a set; the same
    /// holds for the defeat's three values.
    /// </summary>
    [CSVFieldInfo("win_reward_type")] public E_REWARD_TYPE WinRewardType { get; set; }
    [CSVFieldInfo("win_reward_ref_index")] public int WinRewardRefIndex { get; set; }
    [CSVFieldInfo("win_reward_amount")] public int WinRewardAmount { get; set; }
    [CSVFieldInfo("defeat_reward_type")] public E_REWARD_TYPE DefeatRewardType { get; set; }
    [CSVFieldInfo("defeat_reward_ref_index")] public int DefeatRewardRefIndex { get; set; }
    [CSVFieldInfo("defeat_reward_amount")] public int DefeatRewardAmount { get; set; }
}

[LoadedOnDemand]
public sealed class SiegeRuleDataTable : Singleton<SiegeRuleDataTable>, ITable
{
    /// <summary>
    /// Null means not read yet, which is different from a table that was read and has no rows.
    /// </summary>
    private Dictionary<int, SiegeRuleData>? m_Items;

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// Loads the table at the first call and answers from the dictionary afterwards. An unknown
    /// index gives null, which SiegeTimeClose accepts as no siege.
    /// </summary>
    public SiegeRuleData? GetData(int ruleIndex)
    {
        if (m_Items is null)
            LoadPool();
        return m_Items!.GetValueOrDefault(ruleIndex);
    }
}

/// <summary>A skill that a fighter of a siege may choose.</summary>
[Table("TBL_SIEGE_SPECIALIZE")]
public sealed class SiegeSpecializeData
{
    /// <summary>Also the skill's index.</summary>
    [CSVFieldInfo("specialize_index", IsPrimaryKey = true)] public int SpecializeIndex { get; set; }
    /// <summary>
    /// Neither Get nor GetAll looks at this, so a caller that wants only active skills has to
    /// filter.
    /// </summary>
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; }
}

public sealed class SiegeSpecializeDataTable : Singleton<SiegeSpecializeDataTable>, ITable
{
    private List<SiegeSpecializeData> m_List = [];
    private Dictionary<int, SiegeSpecializeData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Items);

    /// <summary>
    /// Finds inactive skills as well; null means that there is no such row.
    /// </summary>
    public SiegeSpecializeData? Get(int index) => m_Items.GetValueOrDefault(index);

    public IReadOnlyList<SiegeSpecializeData> GetAll() => m_List;
}

/// <summary>The skill's level from a siege level of the guild on. Rows of a skill go up.</summary>
[Table("TBL_SIEGE_SPECIALIZE_LEVEL")]
public sealed class SiegeSpecializeLevelData
{
    /// <summary>
    /// Repeats over several rows, one for each step of the skill, so it can't serve as a unique
    /// key.
    /// </summary>
    [CSVFieldInfo("specialize_index")] public int SpecializeIndex { get; set; }
    /// <summary>
    /// The lowest guild level at which this row applies.
    /// </summary>
    [CSVFieldInfo("siege_lv")] public int SiegeLv { get; set; }
    [CSVFieldInfo("skill_lv_index")] public int SkillLvIndex { get; set; }

    /// <summary>The highest row that the guild's level reaches; the first one below all.</summary>
    public static SiegeSpecializeLevelData? Find(IEnumerable<SiegeSpecializeLevelData> rows, int index, int level)
    {
        // For rows from levels 1, 3 and 5, level 4 takes 1, then 3, and stops at 5, so 3 is the
        // result. Level 0 takes row 1 because nothing was found yet, and stops at 3.
        SiegeSpecializeLevelData? found = null;
        foreach (var row in rows)
        {
            // Skips instead of stopping, so rows of different skills may be mixed.
            if (row.SpecializeIndex != index)
                continue;
            // Stopping here relies on the rising order within a skill. With rows 1, 5, 3 and level
            // 4 the loop would end at 5 and return 1, never seeing 3.
            if (found is not null && row.SiegeLv > level)
                break;
            found = row;
        }
        // Null only if the skill has no row at all.
        return found;
    }
}

public sealed class SiegeSpecializeLevelDataTable : Singleton<SiegeSpecializeLevelDataTable>, ITable
{
    private List<SiegeSpecializeLevelData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<SiegeSpecializeLevelData>();

    /// <summary>
    /// Goes through the rows on each call, since the answer depends on a range of levels and not on
    /// an exact key.
    /// </summary>
    public SiegeSpecializeLevelData? Get(int specializeIndex, int level) => SiegeSpecializeLevelData.Find(m_List, specializeIndex, level);

    public IReadOnlyList<SiegeSpecializeLevelData> GetAll() => m_List;

    /// <summary>
    /// A new list each time, empty for an unknown skill and in the order of the table.
    /// </summary>
    public List<SiegeSpecializeLevelData> GetAll(int index) => m_List.FindAll(row => row.SpecializeIndex == index);
}

/// <summary>One round of the castle war: the guilds bid, and then fight.</summary>
[Table("TBL_SIEGE_TIME_TABLE")]
public sealed class SiegeTimeTableData
{
    /// <summary>
    /// Each time is parsed at its first use and then kept, so changing the strings later has no
    /// effect. Null marks what wasn't parsed yet; DateTime.MinValue can't, because it is also the
    /// result for unreadable text.
    /// </summary>
    private DateTime? m_BidTimeOpen, m_BidTimeClose, m_SiegeTimeOpen;

    /// <summary>
    /// Not marked as a primary key; the table searches its list for it.
    /// </summary>
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("season")] public int Season { get; set; }
    [CSVFieldInfo("season_text", Localize = true)] public string SeasonText { get; set; } = "";
    [CSVFieldInfo("rule_index")] public int RuleIndex { get; set; }

    /// <summary>As in 20300102. Bidding opens and closes on it.</summary>
    [CSVFieldInfo("bid_open_date")] public string BidOpenDate { get; set; } = "";

    /// <summary>As in 0930; 2400 ends the day.</summary>
    [CSVFieldInfo("bid_open_time")] public string BidOpenTime { get; set; } = "";
    [CSVFieldInfo("bid_close_time")] public string BidCloseTime { get; set; } = "";
    [CSVFieldInfo("siege_open_date")] public string SiegeOpenDate { get; set; } = "";
    [CSVFieldInfo("siege_open_time")] public string SiegeOpenTime { get; set; } = "";

    public DateTime BidTimeOpen => m_BidTimeOpen ??= Parse(BidOpenDate, BidOpenTime);
    /// <summary>
    /// Uses the opening date too, so bidding can last until midnight at most, written as 2400.
    /// </summary>
    public DateTime BidTimeClose => m_BidTimeClose ??= Parse(BidOpenDate, BidCloseTime);
    /// <summary>
    /// Has a date of its own, so the siege may fall on a later day than the bidding.
    /// </summary>
    public DateTime SiegeTimeOpen => m_SiegeTimeOpen ??= Parse(SiegeOpenDate, SiegeOpenTime);

    /// <summary>Without a rule there is no siege.</summary>
    public DateTime SiegeTimeClose(SiegeRuleData? rule) => rule is null ? SiegeTimeOpen : SiegeTimeOpen.AddSeconds(rule.ReadyTimeSec + rule.PlaySiegeTimeSec);

    /// <summary>What cannot be read lies in the past, where nothing opens.</summary>
    public static DateTime Parse(string date, string time)
    {
        // The format's hours end at 23, so 2400 would fail to parse. It is read as 0000 and a day
        // is added: the 2nd at 2400 becomes midnight at the start of the 3rd.
        var endsDay = time == "2400";
        // Date and time must fit exactly, digit for digit: 0930 is read, while 930 or an empty
        // string gives DateTime.MinValue. The invariant culture keeps the player's regional
        // settings out of it.
        return DateTime.TryParseExact($"{date} {(endsDay ? "0000" : time)}", "yyyyMMdd HHmm", CultureInfo.InvariantCulture, DateTimeStyles.None, out var parsed)
            ? parsed.AddDays(endsDay ? 1 : 0)
            : DateTime.MinValue;
    }
}

public sealed class SiegeTimeTableDataTable : Singleton<SiegeTimeTableDataTable>, ITable
{
    private List<SiegeTimeTableData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<SiegeTimeTableData>();

    /// <summary>
    /// Returns the first row with this index, or null if there is none.
    /// </summary>
    public SiegeTimeTableData? Get(int scheduleIndex) => m_List.Find(row => row.Index == scheduleIndex);

    /// <summary>
    /// SiegeHours turns these rows into opening hours, and SiegeSchedule looks through them for the
    /// next siege.
    /// </summary>
    public IReadOnlyList<SiegeTimeTableData> GetAllDatas() => m_List;
}
