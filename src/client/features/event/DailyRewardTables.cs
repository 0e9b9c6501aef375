using Brask.DataTypes;

/// <summary>What a character finds after some time away from the game.</summary>
[Table("TBL_DISPATCH_REWARD")]
public sealed class DispatchRewardData : RewardRow
{
    [CSVFieldInfo("dispatch_reward_index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>The least time away for it. The server chooses the longest that was reached.</summary>
    [CSVFieldInfo("dispatch_minute")] public int Minutes { get; set; }
}

[LoadedOnDemand]
public sealed class DispatchDataTable : Singleton<DispatchDataTable>, ITable
{
    private Dictionary<int, DispatchRewardData>? m_memoryDic;

    public void LoadPool() => TableHelper.ReadBinary(out m_memoryDic);

    public void LoadAll()
    {
        if (m_memoryDic is null)
            LoadPool();
    }

    public DispatchRewardData? Get(int index)
    {
        LoadAll();
        return m_memoryDic!.GetValueOrDefault(index);
    }
}

/// <summary>A reward for the time played in a day.</summary>
[Table("TBL_PLAYING_TIME_REWARD_ITEM")]
public sealed class PlayingTimeRewardItemData
{
    /// <summary>The list that it belongs to.</summary>
    [CSVFieldInfo("index")] public int Index { get; set; }

    /// <summary>In minutes. They rise within a list.</summary>
    [CSVFieldInfo("time")] public int rewardTime { get; set; }
    [CSVFieldInfo("target_type")] public string targetType { get; set; } = "";
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE rewardType { get; set; }
    [CSVFieldInfo("reward_index")] public int rewardIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int rewardAmount { get; set; }

    /// <summary>1 for a slot that says it is special.</summary>
    [CSVFieldInfo("label_active")] public int labelActive { get; set; }

    public RewardInformation RewardInfo => field ??= new(rewardType, rewardIndex, rewardAmount);
}

public sealed class PlayingTimeRewardItemDataTable : Singleton<PlayingTimeRewardItemDataTable>, ITable
{
    private readonly Dictionary<int, List<PlayingTimeRewardItemData>> m_data = [];

    public void LoadPool()
    {
        m_data.Clear();
        foreach (var list in TableHelper.ReadBinary<PlayingTimeRewardItemData>().GroupBy(static row => row.Index))
            m_data.Add(list.Key, [.. list]);
    }

    public List<PlayingTimeRewardItemData>? GetByIndex(int index)
    {
        if (!m_data.TryGetValue(index, out var list))
            CrashReporter.instance.Log($"PlayingTimeRewardItemData is null - index : {index}");
        return list;
    }
}
