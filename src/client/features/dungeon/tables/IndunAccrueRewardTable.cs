/// <summary>A reward for the stars gathered in the dungeons of one difficulty, or of one event group.</summary>
[Table(SystemDefine.TableFileNames.IndunAccrueReward)]
public sealed class IndunAccrueRewardData
{
    [CSVFieldInfo("index")] public int Index { get; set; }
    /// <summary>An <see cref="E_DUNGEON_TYPE"/>.</summary>
    [CSVFieldInfo("dungeon_type")] public int DungeonType { get; set; }
    [CSVFieldInfo("is_event")] public bool IsEvent { get; set; }
    [CSVFieldInfo("difficulty")] public int Difficulty { get; set; }
    [CSVFieldInfo("event_group_index")] public int EventGroupIndex { get; set; }
    /// <summary>
    /// The threshold that GetNext and GetNextEventStarReward compare with the rewarded stars. A row
    /// stays behind the claim once the count reaches it: with 10 stars rewarded, the row of 10 is
    /// passed over.
    /// </summary>
    [CSVFieldInfo("star_count")] public int StarCount { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("display_name", Localize = true)] public string DisplayName { get; set; } = "";

    /// <summary>
    /// Built from the three reward columns at the first read and then kept, so a column set after
    /// that no longer changes it.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);
}

public sealed class IndunAccrueRewardDataTable : Singleton<IndunAccrueRewardDataTable>, ITable
{
    /// <summary>
    /// Null until LoadPool has run. GetNext then returns null, the same answer as when all is
    /// claimed.
    /// </summary>
    private ILookup<int, IndunAccrueRewardData>? m_Datas;
    private ILookup<int, IndunAccrueRewardData>? m_EventDatas;

    /// <summary>
    /// Type 2 with difficulty 3 gives 23. The key is unique only while the difficulty stays between
    /// 0 and 9: type 1 with difficulty 12 would share 22 with type 2, difficulty 2.
    /// </summary>
    public static int GetFirstDictionaryKey(int dungeonType, int difficulty) => dungeonType * 10 + difficulty;

    public void LoadPool()
    {
        // The sort must come before the lookups. A lookup keeps the order of its source within a
        // key, so the first row above the count is also the lowest: rows of 30, 10 and 20 stars
        // with a count of 10 give 20.
        var rows = TableHelper.ReadBinary<IndunAccrueRewardData>().OrderBy(static row => row.StarCount).ToList();
        m_Datas = rows.Where(static row => !row.IsEvent).ToLookup(static row => GetFirstDictionaryKey(row.DungeonType, row.Difficulty));
        // Event rows are found by their group alone; their dungeon type and difficulty play no
        // part in the key.
        m_EventDatas = rows.Where(static row => row.IsEvent).ToLookup(static row => row.EventGroupIndex);
    }

    /// <summary>The reward to claim next; null when all are claimed.</summary>
    /// <param name="currentCount">The stars that have been rewarded.</param>
    public IndunAccrueRewardData? GetNext(int dungeonType, int difficulty, int currentCount) =>
        m_Datas?[GetFirstDictionaryKey(dungeonType, difficulty)].FirstOrDefault(row => row.StarCount > currentCount);

    /// <inheritdoc cref="GetNext"/>
    public IndunAccrueRewardData? GetNextEventStarReward(int eventGroupIndex, int currentCount) =>
        m_EventDatas?[eventGroupIndex].FirstOrDefault(row => row.StarCount > currentCount);
}
