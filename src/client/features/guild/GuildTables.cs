/// <summary>A level of guilds.</summary>
[Table("TBL_GUILD_LEVEL")]
public sealed class GuildLevelData
{
    [CSVFieldInfo("lv", IsPrimaryKey = true)] public int Lv { get; set; }

    /// <summary>Where the level ends, counted from the guild's creation.</summary>
    [CSVFieldInfo("need_exp")] public uint MaxExp { get; set; }
    [CSVFieldInfo("max_member_count")] public int MaxMemberCount { get; set; }
}

/// <summary>What a step of donated gold or relic pieces is.</summary>
[Table("TBL_GUILD_DONATION")]
public sealed class GuildDonationData
{
    /// <summary>As <see cref="E_GUILD_DONATION_METHOD_TYPE"/> counts.</summary>
    [CSVFieldInfo("resource_type", IsPrimaryKey = true)] public int RewardType { get; set; }
    [CSVFieldInfo("min_donation_count")] public int MinDonationCount { get; set; }

    /// <summary>For each step.</summary>
    [CSVFieldInfo("add_point")] public int AddPoint { get; set; }
}

/// <summary>What the members get for last week's donations.</summary>
[Table("TBL_GUILD_DONATION_REWARD")]
public sealed class GuildDonationRewardData
{
    /// <summary>The points that pay the package once.</summary>
    [CSVFieldInfo("donation_reward_standard")] public int DonationStandard { get; set; }
    [CSVFieldInfo("package_index")] public int PackageIndex { get; set; }
}

/// <summary>What each member gets when so many attended the day before.</summary>
[Table("TBL_GUILD_ATTENDANCE_REWARD")]
public sealed class GuildAttendanceRewardData
{
    [CSVFieldInfo("reward_level", IsPrimaryKey = true)] public int RewardLv { get; set; }
    [CSVFieldInfo("attendance_count")] public int AttendCount { get; set; }
    [CSVFieldInfo("package_index")] public int PackageIndex { get; set; }
}

[Table("TBL_GUILD_CATEGORY")]
public sealed class GuildCategoryData
{
    [CSVFieldInfo("category")] public E_GUILD_CATEGORY Category { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
}

/// <summary>How far in the story an applicant must be: an area, and the quest group of each realm that opens it.</summary>
[Table("TBL_GUILD_RECRUIT_AREA")]
public sealed class GuildRecruitAreaData
{
    [CSVFieldInfo("area")] public int Area { get; set; }
    [CSVFieldInfo("tarsk_quest_group_index")] public int TarskQuestIndex { get; set; }
    [CSVFieldInfo("hollin_quest_group_index")] public int HollinQuestIndex { get; set; }
}

/// <summary>The scenes around a boss of the guild hall.</summary>
[Table("TBL_GUILD_BOSS_RULE")]
public sealed class GuildBossRuleData
{
    [CSVFieldInfo("boss_index")] public int BossIndex { get; set; }
    [CSVFieldInfo("cutscene_start")] public int StartMovieScene { get; set; }
    [CSVFieldInfo("cutscene_victory")] public int WinMovieScene { get; set; }
    [CSVFieldInfo("cutscene_defeat")] public int LoseMovieScene { get; set; }
    [CSVFieldInfo("cutscene_timeover")] public int TimeoverMovieScene { get; set; }
}

/// <summary>By how much a good rank multiplies the weekly reward.</summary>
[Table("TBL_GUILD_RANK_WEEKLY_REWARD_ADD")]
public sealed class GuildRankWeeklyRewardAddData
{
    [CSVFieldInfo("start_rank", IsPrimaryKey = true)] public int StartRank { get; set; }
    [CSVFieldInfo("end_rank")] public int EndRank { get; set; }
    [CSVFieldInfo("add_reward_multiple")] public float AddRewardMultiple { get; set; }
}

/// <summary>Rows in the order of their file, and by their key.</summary>
public abstract class GuildTable<TSelf, TRow> : Singleton<TSelf>, ITable where TSelf : GuildTable<TSelf, TRow>, new() where TRow : class, new()
{
    private List<TRow> m_List = [];
    private Dictionary<int, TRow> m_Dictionary = [];

    protected IReadOnlyList<TRow> Rows => m_List;

    public virtual void LoadPool() => TableHelper.ReadBinary(out m_List, out m_Dictionary);

    public int GetCount() => m_List.Count;

    public TRow? GetListData(int index) => UtilCode.CheckListIndexIsValid(m_List.Count, index) ? m_List[index] : null;

    public TRow? GetData(int key) => m_Dictionary.GetValueOrDefault(key);
}

public sealed class GuildLevelDataTable : GuildTable<GuildLevelDataTable, GuildLevelData>
{
    public int GetMaxLv() => Rows.Count == 0 ? 0 : Rows.Max(static row => row.Lv);

    public long GetMaxLevelExp() => GetData(GetMaxLv())?.MaxExp ?? 0;

    /// <summary>The highest level's row for all beyond it.</summary>
    public GuildLevelData? GetGuildLevelData(int lv) => GetData(Math.Min(lv, GetMaxLv()));

    /// <summary>The level that a guild of level <paramref name="lv"/> reaches with that much experience in all.</summary>
    /// <param name="exp">What is beyond the highest level is cut off.</param>
    public GuildLevelData? GetGuildLevelData(int lv, ref long exp)
    {
        if (GetData(lv) is not { } level || lv == GetMaxLv())
            return GetData(lv);

        var total = exp;
        if (total < level.MaxExp)
            return level;
        if (Rows.FirstOrDefault(row => row.MaxExp > total) is { } reached)
            return reached;

        exp = GetMaxLevelExp();
        return GetData(GetMaxLv());
    }

    /// <summary>Where the level begins.</summary>
    public uint GetMaxExpByPreLevel(int lv) => lv > 1 && GetData(lv) is not null ? GetData(lv - 1)?.MaxExp ?? 0 : 0;
}

public sealed class GuildDonationDataTable : GuildTable<GuildDonationDataTable, GuildDonationData>
{
    public int GetMinDonationCount(E_GUILD_DONATION_METHOD_TYPE type) => GetData((int)type)?.MinDonationCount ?? 0;
}

public sealed class GuildDonationRewardDataTable : Singleton<GuildDonationRewardDataTable>, ITable
{
    private List<GuildDonationRewardData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<GuildDonationRewardData>();

    public int GetPackageIndex() => m_List.FirstOrDefault()?.PackageIndex ?? 0;
}

public sealed class GuildAttendanceRewardDataTable : GuildTable<GuildAttendanceRewardDataTable, GuildAttendanceRewardData>
{
    /// <summary>The step that today's attendance has reached; 0 for none.</summary>
    public int GetAttendByLv() => GetAttendByLv(Rows, UserDataStorage.GuildInfo.Value.AttendMemberList);

    /// <inheritdoc cref="GetAttendByLv()"/>
    public static int GetAttendByLv(IEnumerable<GuildAttendanceRewardData> rows, int attendees) =>
        rows.LastOrDefault(row => row.AttendCount <= attendees)?.RewardLv ?? 0;
}

[LoadedOnDemand]
public sealed class GuildCategoryDataTable : Singleton<GuildCategoryDataTable>, ITable
{
    private List<GuildCategoryData> m_List = [];

    public IReadOnlyList<GuildCategoryData> GuildCategoryDatas
    {
        get
        {
            LoadPool();
            return m_List;
        }
    }

    public void LoadPool()
    {
        if (m_List.Count == 0)
            m_List = TableHelper.ReadBinary<GuildCategoryData>();
    }

    public string GetCategoryName(E_GUILD_CATEGORY category) => GuildCategoryDatas.FirstOrDefault(row => row.Category == category)?.Name ?? "";
}

public sealed class GuildRecruitAreaDataTable : Singleton<GuildRecruitAreaDataTable>, ITable
{
    private List<GuildRecruitAreaData> m_List = [];

    public void LoadPool() => m_List = TableHelper.ReadBinary<GuildRecruitAreaData>();

    public int GetMaxAreaIndex() => m_List.Count == 0 ? 0 : m_List.Max(static row => row.Area);
}

[LoadedOnDemand]
public sealed class GuildBossRuleDataTable : Singleton<GuildBossRuleDataTable>, ITable
{
    private List<GuildBossRuleData> m_List = [];

    public void LoadPool()
    {
        if (m_List.Count == 0)
            m_List = TableHelper.ReadBinary<GuildBossRuleData>();
    }

    public GuildBossRuleData? GetGuildBossRuleData(int bossIndex)
    {
        LoadPool();
        return m_List.Find(row => row.BossIndex == bossIndex);
    }
}

public sealed class GuildRankWeeklyRewardAddDataTable : GuildTable<GuildRankWeeklyRewardAddDataTable, GuildRankWeeklyRewardAddData>;
