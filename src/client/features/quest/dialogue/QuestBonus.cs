using static StatusData;

/// <summary>What a hot time and the character's stats add to a quest's reward. Rates are fractions.</summary>
public readonly record struct QuestBonus(float ExpRate, float GoldRate, bool IsHotTime, bool IsItemBonus, float TicketDiscountRate)
{
    private static EventHotTimeInfomation HotTimes => UserDataStorage.EventHotTimeInfo.Value;

    /// <summary>Hot times are for daily and repeatable quests, but not for those of events.</summary>
    public static QuestBonus Of(QuestGroupData group) => HotTimeOf(group).WithStats(group);

    public static QuestBonus HotTimeOf(QuestGroupData group) => group.QuestType is QUEST_TYPE.DAILY or QUEST_TYPE.REPEATABLE ? OnMap(group.RefMapIndex) : default;

    public static QuestBonus OnMap(int map) => HotTimes.HasActiveHotTimeEventNow(map)
        ? new(HotTimes.GetExpBonusRate(map), HotTimes.GetGoldBonusRate(map), true, HotTimes.GetIsItemBonus(map), HotTimes.GetTicketDiscountRate(map))
        : default;

    /// <summary>Halves go to the even neighbour.</summary>
    public static int Raise(int amount, float rate) => (int)MathF.Round(amount * rate + amount);

    public static string RateText(float rate) => $"+{rate * 100:0.##}%";

    /// <param name="expRate">Above 0 it counts in place of the stat, as does <paramref name="goldRate"/>.</param>
    public QuestBonus WithStats(QuestGroupData group, float expRate = 0, float goldRate = 0)
    {
        if (CharacterManager.instance.GetSelectedCharacterObjectData()?.StatusActorCurrent is not { } stats)
            return this;

        var exp = ExpRate + (expRate > 0 ? expRate : stats.GetValue(StatusTypes.QuestEXPRate));
        var gold = GoldRate + (goldRate > 0 ? goldRate : stats.GetValue(StatusTypes.QuestGoldRate));
        return group.UseHotTime
            ? this with { ExpRate = exp + stats.GetValue(StatusTypes.DailyRepeatQuestExpRate), GoldRate = gold + stats.GetValue(StatusTypes.DailyRepeatQuestCoinRate) }
            : this with { ExpRate = exp, GoldRate = gold };
    }

    public int TicketCost(int tickets) => tickets - (int)(tickets * TicketDiscountRate);
}

/// <summary>How many things a reward gives for sure, and at most.</summary>
public readonly record struct RewardCount(int Sure, int Total)
{
    public static RewardCount Of(RewardInformation reward)
    {
        if (reward.Type != E_REWARD_TYPE.PACKAGE)
            return reward.Type == E_REWARD_TYPE.NONE ? default : new(1, 1);

        var rows = RewardDataTable.instance.GetRewardPackageDatas(reward.RefIndex, QuestRewards.PlayerClass);
        return new(rows.Count(static row => row.IsDecided == 1), rows.Count);
    }

    public static RewardCount Of(QuestGroupData group, QuestBonus bonus) => Of(group.RewardInfo) + (bonus.IsItemBonus ? Of(group.HotTimeRewardInfo) : default);

    public static RewardCount operator +(RewardCount one, RewardCount other) => new(one.Sure + other.Sure, one.Total + other.Total);

    public override string ToString() => Sure == Total ? $"x{Sure}" : $"x{Sure}~{Total}";
}

/// <summary>A quest's rewards, as slots and popups show them.</summary>
public static class QuestRewards
{
    public static int PlayerClass => CharacterManager.instance.SelectedCharacterIndex.Value;

    public static List<RewardItem> Items(RewardInformation reward) => RewardItem.CreateRewardItems(reward, PlayerClass, getDetailList: false);

    /// <summary>With those that the hot time adds.</summary>
    public static List<RewardItem> Items(QuestGroupData group, QuestBonus bonus)
    {
        var items = Items(group.RewardInfo);
        if (bonus.IsItemBonus)
        {
            var extras = Items(group.HotTimeRewardInfo);
            extras.ForEach(static item => item.IsHotTime = true);
            items.AddRange(extras);
        }
        return items;
    }

    public static UIPopup? Explain(ItemClient? item) => UI_RewardPopupUtility.ShowPopup(item, 0, true, null);

    public static UIPopup? Explain(E_REWARD_TYPE type, int amount) => Explain(RewardItem.CreateRewardItem(type, 0, amount, PlayerClass, isUnique: false));
}
