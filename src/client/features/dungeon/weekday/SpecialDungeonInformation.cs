/// <summary>The waves and rewards of the weekday dungeon that is played, or was played last.</summary>
public sealed class SpecialDungeonInformation
{
    /// <summary>
    /// Applies to each packet: rewards after the fifth are neither listed nor counted.
    /// </summary>
    private const int RewardsPerKill = 5;

    /// <summary>
    /// Clear empties this same list, so whoever holds on to it sees the items vanish when the next
    /// run starts.
    /// </summary>
    public List<RewardItem> ItemList { get; } = [];

    public WeekDayDungeonRuleData? CurRuldData { get; private set; }

    /// <summary>How many of the rule's item were gathered.</summary>
    public int DungeonRewardCount { get; private set; }

    public int CurWaveCount { get; private set; }

    public int TotalWaveCount { get; private set; }

    public int RewardItemCount => ItemList.Count;

    /// <summary>
    /// Null for an index outside the list, negative ones included.
    /// </summary>
    public RewardItem? GetRewardItem(int index) => ItemList.ElementAtOrDefault(index);

    public void Clear()
    {
        ItemList.Clear();
        (CurRuldData, DungeonRewardCount, CurWaveCount, TotalWaveCount) = (null, 0, 0, 0);
    }

    /// <summary>
    /// Reads the number of waves once, so the zone's waves must be known by now. With a total of 0,
    /// IncreaseWaveCount does nothing.
    /// </summary>
    public void Init(WeekDayDungeonRuleData ruleData) => (CurRuldData, TotalWaveCount) = (ruleData, ZoneWaveManager.instance.ZoneWaveDic.Count);

    public void IncreaseWaveCount()
    {
        // Keeps the current wave from passing the total, however often it is called.
        if (CurWaveCount >= TotalWaveCount)
            return;
        CurWaveCount++;
        if (PacketFlow.TryGetScreen<UI_DailyDungeonWave>(out var counter))
            counter.UpdateView(CurWaveCount, TotalWaveCount);
    }

    public void AddReward(SC_KillMobReward packet)
    {
        foreach (var reward in packet.pReward.Take(RewardsPerKill))
        {
            if (reward is { type: E_REWARD_TYPE.ITEM, refIndex: not 0 })
            {
                // An item that cannot be resolved is skipped altogether: the continue also passes
                // over the count below.
                if (DungeonLooks.ItemOf((int)reward.refIndex, (int)reward.amount) is not { } item)
                    continue;
                ItemList.Add(item);
            }

            // Rewards that are not items skip the list but still reach this test. Before Init
            // there is no rule, so nothing matches.
            if (reward.refIndex == CurRuldData?.RewardIndex)
                Count((int)reward.amount);
        }
    }

    private void Count(int amount)
    {
        // The total grows even while the screen is closed. The view gets the total and not the
        // step: 3 and then 2 show as 3 and then 5.
        DungeonRewardCount += amount;
        if (PacketFlow.TryGetScreen<UI_DailyDungeonReward>(out var counter))
            counter.UpdateView(DungeonRewardCount);
    }
}
