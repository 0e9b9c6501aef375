/// <summary>The server counts the days of the week from Sunday, the screens from Monday.</summary>
public static class Weekdays
{
    public const int Count = 7;

    public static int ToIndex(int serverDay) => (serverDay + Count - 1) % Count;

    public static byte ToServer(int index) => (byte)((index + 1) % Count);
}

/// <summary>A dungeon of waves that is open on some days of the week.</summary>
[Table("TBL_WEEKDAY_DUNGEON_RULE")]
public sealed class WeekDayDungeonRuleData
{
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    /// <summary>Seven decimal digits from Sunday to Saturday: 1000001 is the weekend.</summary>
    [CSVFieldInfo("open_day")] public int Open_day { get; set; }
    [CSVFieldInfo("use_ticket_amount")] public int UseTicketAmount { get; set; }
    [CSVFieldInfo("portrait_icon", IsSprite = true)] public string PortraitIcon { get; set; } = "";
    [CSVFieldInfo("time_limit_sec")] public int TotalPlayTime { get; set; }
    /// <summary>The item that its waves give.</summary>
    [CSVFieldInfo("reward_index", FKPath = typeof(ItemRawData))] public int RewardIndex { get; set; }
    [CSVFieldInfo("revive_time")] public int ReviveTime { get; set; }
    [CSVFieldInfo("movie_scene_index")] public int MovieSceneIndex { get; set; }
    [CSVFieldInfo("difficulty")] public int Difficulty { get; set; }
    [CSVFieldInfo("cond_quest_group_T")] public int CondQuestGroupT { get; set; }
    [CSVFieldInfo("cond_quest_group_H")] public int CondQuestGroupH { get; set; }
    [CSVFieldInfo("content_limit", Localize = true)] public string ContentLimitText { get; set; } = "";

    /// <param name="day">From Monday.</param>
    public bool IsOpenOn(int day) => Open_day / (int)Math.Pow(10, Weekdays.Count - 1 - Weekdays.ToServer(day)) % 10 != 0;

    public int GetQuestGroupCondition(E_REALM realm) => realm == E_REALM.TARSK ? CondQuestGroupT : CondQuestGroupH;
}

/// <summary>A goal of a difficulty: every fifth wave has one.</summary>
[Table("TBL_WEEKDAY_DUNGEON_WAVE")]
public sealed class WeekDayDungeonWaveData
{
    [CSVFieldInfo("difficulty")] public int Difficulty { get; set; }
    [CSVFieldInfo("wave_index")] public int WaveIndex { get; set; }
    [CSVFieldInfo("power_min")] public int PowerMin { get; set; }
    [CSVFieldInfo("power_max")] public int PowerMax { get; set; }
    [CSVFieldInfo("def_min")] public int DefMin { get; set; }
    [CSVFieldInfo("def_max")] public int DefMax { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
}

/// <summary>The price of an entry, by the entries already made that day.</summary>
[Table("TBL_WEEKDAY_DUNGEON_ENTRY_RULE")]
public sealed class WeekdayDungeonEntryRuleData
{
    /// <summary>0 for the dungeons of the current day.</summary>
    [CSVFieldInfo("entry_type")] public int EntryType { get; set; }
    [CSVFieldInfo("entry_count")] public int EntryCount { get; set; }
    [CSVFieldInfo("price_type")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("price")] public int Price { get; set; }
}

public sealed class WeekDayDungeonRuleDataTable : Singleton<WeekDayDungeonRuleDataTable>, ITable
{
    private List<WeekDayDungeonRuleData>? m_Rules;

    public List<WeekdayDungeonEntryRuleData> EntryRuleDataList { get; private set; } = [];

    public void LoadPool()
    {
        EntryRuleDataList = TableHelper.ReadBinary<WeekdayDungeonEntryRuleData>();
        m_Rules = null;
    }

    public List<WeekDayDungeonRuleData> GetAll() => m_Rules ??= TableHelper.ReadBinary<WeekDayDungeonRuleData>();

    public WeekDayDungeonRuleData? Get(int mapIndex) => GetAll().Find(rule => rule.MapIndex == mapIndex);

    /// <param name="day">From Monday.</param>
    public List<WeekDayDungeonRuleData> GetDay(int day) => GetAll().FindAll(rule => rule.IsOpenOn(day));

    /// <summary>-1 when nothing is open on that day.</summary>
    public int GetRewardIndexByDay(int day) => GetAll().Find(rule => rule.IsOpenOn(day))?.RewardIndex ?? -1;
}

[LoadedOnDemand]
public sealed class WeekDayDungeonWaveDataTable : Singleton<WeekDayDungeonWaveDataTable>, ITable
{
    private List<WeekDayDungeonWaveData>? m_Waves;

    public void LoadPool() => m_Waves = TableHelper.ReadBinary<WeekDayDungeonWaveData>();

    public List<WeekDayDungeonWaveData> GetAll()
    {
        if (m_Waves is null)
            LoadPool();
        return m_Waves!;
    }

    public List<WeekDayDungeonWaveData> GetDifficulty(int difficulty) => GetAll().FindAll(wave => wave.Difficulty == difficulty);
}
