/// <summary>A time of the day at which field bosses appear. It ends on the same day.</summary>
[Table(SystemDefine.TableFileNames.FieldBossTime)]
public sealed class FieldBossTimeData
{
    /// <summary>
    /// OnSC_FieldBossOpenData looks a row up by this key with the index from the server's message.
    /// An index of 0 is refused there before the lookup.
    /// </summary>
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("boss_group_id")] public int BossGroupID { get; set; }

    /// <summary>HHMM.</summary>
    [CSVFieldInfo("open_time")]
    public string OpenTime
    {
        // Both parts are padded to two digits, so 9 hours and 5 minutes read back as "0905".
        get => $"{OpenTimeHour:00}{OpenTimeMinute:00}";
        // A text that cannot be parsed changes neither part: a new row keeps 0 and 0, which reads
        // as "0000".
        set => (OpenTimeHour, OpenTimeMinute) = UtilCode.TryParseTime(value, out var hour, out var minute) ? (hour, minute) : (OpenTimeHour, OpenTimeMinute);
    }

    [CSVFieldInfo("close_time")]
    public string CloseTime
    {
        get => $"{CloseTimeHour:00}{CloseTimeMinute:00}";
        set => (CloseTimeHour, CloseTimeMinute) = UtilCode.TryParseTime(value, out var hour, out var minute) ? (hour, minute) : (CloseTimeHour, CloseTimeMinute);
    }

    [CSVFieldInfo("rate")] public float Rate { get; set; }

    /// <summary>
    /// These four parts are the stored form of the times; the two strings are only views of them,
    /// and only their setters write here.
    /// </summary>
    public int OpenTimeHour { get; private set; }
    public int OpenTimeMinute { get; private set; }
    /// <summary>
    /// GetCloseTimeSpan subtracts hours and minutes separately, and a negative minute part is in
    /// order: from 21:50 to 22:10 it gets 1 hour and -40 minutes, which makes 20 minutes.
    /// </summary>
    public int CloseTimeHour { get; private set; }
    public int CloseTimeMinute { get; private set; }

    /// <summary>How long the opening lasts.</summary>
    public TimeSpan GetCloseTimeSpan() => new(CloseTimeHour - OpenTimeHour, CloseTimeMinute - OpenTimeMinute, 0);
}

public sealed class FieldBossTimeDataTable : Singleton<FieldBossTimeDataTable>, ITable
{
    /// <summary>
    /// Empty rather than null at first, so that Get answers null before LoadPool has run instead of
    /// throwing.
    /// </summary>
    private Dictionary<int, FieldBossTimeData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public FieldBossTimeData? Get(int index) => m_Items.GetValueOrDefault(index);
}

[Table("TBL_FIELD_BOSS_RULE")]
public sealed class FieldBossRuleData
{
    [CSVFieldInfo("boss_index", IsPrimaryKey = true, FKPath = typeof(MonsterRawDataRecord))] public int BossIndex { get; set; }

    /// <summary>Above 0, players may call others for help.</summary>
    [CSVFieldInfo("can_invite")] public int CanInvite { get; set; }
    [CSVFieldInfo("boss_portrait_icon", IsSprite = true)] public string BossPortraitIcon { get; set; } = "";
    [CSVFieldInfo("cutscene_start")] public int CutsceneStartIndex { get; set; }
    [CSVFieldInfo("cutscene_victory")] public int CutsceneVictoryIndex { get; set; }
    [CSVFieldInfo("cutscene_timeover")] public int CutsceneTimeOverIndex { get; set; }
}

[Table("TBL_FIELD_BOSS_NOTICE")]
public sealed class FieldBossNoticeData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("boss_index", FKPath = typeof(MonsterRawDataRecord))] public int BossIndex { get; set; }

    /// <summary>{0} is the boss's name.</summary>
    [CSVFieldInfo("notice_text", Localize = true)] public string NoticeText { get; set; } = "";
}

/// <summary>
/// Serves two tables by different ways: the rules are read by LoadPool, the notices only when one
/// is first asked for.
/// </summary>
public sealed class FieldBossRuleDataTable : Singleton<FieldBossRuleDataTable>, ITable
{
    /// <summary>
    /// Null means not read yet, which an empty dictionary could not tell from a table without rows.
    /// </summary>
    private Dictionary<int, FieldBossRuleData>? m_Rules;
    private Dictionary<int, FieldBossNoticeData>? m_Notices;

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Rules);
        // Dropped and not read here: the next GetFieldBossNoticeData reads the table afresh, so no
        // notice from before a reload is handed out.
        m_Notices = null;
    }

    public FieldBossRuleData? GetItemFromPool(int bossIndex)
    {
        // A caller that comes before LoadPool causes the read itself. A boss without a rule gives
        // null.
        if (m_Rules is null)
            TableHelper.ReadBinary(out m_Rules);
        return m_Rules.GetValueOrDefault(bossIndex);
    }

    public FieldBossNoticeData? GetFieldBossNoticeData(int index)
    {
        if (m_Notices is null)
            TableHelper.ReadBinary(out m_Notices);
        return m_Notices.GetValueOrDefault(index);
    }
}

[Table(SystemDefine.TableFileNames.FieldBossReward)]
public sealed class FieldBossRewardData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("boss_index", FKPath = typeof(MonsterRawDataRecord))] public int BossIndex { get; set; }
    [CSVFieldInfo("reward_grade")] public FieldBossRewardGrade RewardGrade { get; set; }
    [CSVFieldInfo("reward_min_damage")] public int RewardMinDamage { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Built at the first read and then kept, so each caller gets the same object. A change to the
    /// type, index or amount after that does not reach it.
    /// </summary>
    public RewardInformation RewardInformation => field ??= new() { Type = RewardType, RefIndex = RewardRefIndex, Amount = RewardAmount };
}

/// <summary>
/// Offers the reward rows by their own index and by boss. LoadPool has to run first: until then
/// both lookups find nothing.
/// </summary>
public sealed class FieldBossRewardDataTable : Singleton<FieldBossRewardDataTable>, ITable
{
    private Dictionary<int, FieldBossRewardData> m_Items = [];
    private Dictionary<int, List<FieldBossRewardData>> m_ItemsByBoss = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out List<FieldBossRewardData> rows, out m_Items);
        // Grouping keeps the order of the table within each boss. Rows for bosses 7, 9 and 7
        // become two lists, with two rows under 7 and one under 9.
        m_ItemsByBoss = rows.GroupBy(static row => row.BossIndex).ToDictionary(static boss => boss.Key, static boss => boss.ToList());
    }

    public FieldBossRewardData? GetItem(int index) => m_Items.GetValueOrDefault(index);

    /// <summary>
    /// A boss without rewards gives null and not an empty list. The list is the table's own, so a
    /// caller that sorts or alters it changes it for the others.
    /// </summary>
    public List<FieldBossRewardData>? GetItemsByBossIndex(int bossIndex) => m_ItemsByBoss.GetValueOrDefault(bossIndex);
}
