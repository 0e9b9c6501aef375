using Engine;

/// <summary>An item and a line about it, for a short time.</summary>
public abstract class UI_ItemNotice : UIBase
{
    public UI_ItemSlotHolder m_rewardIcon;
    public Label m_text;

    protected static T Show<T>(ItemClient item, string description, float seconds = 2) where T : UI_ItemNotice
    {
        var notice = UIManager.instance.New<T>();
        notice.m_rewardIcon.UpdateView(item);
        notice.m_text.Text = description;
        notice.After(seconds, notice.Close);
        return notice;
    }
}

/// <summary>Tells of an item that the player has just received.</summary>
public sealed class UI_BMessageBox_Item : UI_ItemNotice
{
    public static UI_BMessageBox_Item Show(ItemClient item, string description) => Show<UI_BMessageBox_Item>(item, description);
}

/// <summary>Tells of a reward, or of what a trade brought.</summary>
public sealed class UI_BMessageBox_ItemReward : UI_ItemNotice
{
    public static UI_BMessageBox_ItemReward Show(ItemClient item, string description) => Show<UI_BMessageBox_ItemReward>(item, description);

    /// <summary>The reward of the latest of some seasons of duels.</summary>
    public static void ShowReceivedRankingReward(long[] rewardSerials) => ShowSeasonReward(
        UserDataStorage.ArenaPvpInfo, rewardSerials, ArenaPVPRewardDataTableAdapter.instance.Get,
        static (rank, share) => TextEnum.MESSAGE_UI_BMessageBox_ItemReward_01.Text("", rank, share));

    /// <inheritdoc cref="ShowReceivedRankingReward"/>
    public static void ShowReceivedColosseumRankingReward(long[] rewardSerials) => ShowSeasonReward(
        UserDataStorage.ArenaColosseumInfo, rewardSerials, ArenaColosseumRewardDataTableAdapter.instance.Get,
        static (rank, share) => TextEnum.COLOSEUM_MSG_49.Text(rank, share));

    /// <summary>What taking part in duels has brought, in one sum.</summary>
    public static void ShowArenaParticipationReward(long[] rewardSerials)
    {
        if (UserDataStorage.ArenaPvpInfo.SumRewards(rewardSerials) is { } item)
            Show<UI_BMessageBox_ItemReward>(item, TextEnum.MESSAGE_UI_BMessageBox_ItemReward_02.Text(), seconds: 3);
    }

    private static void ShowSeasonReward(
        ArenaInformation arena, long[] rewardSerials, Func<int, ArenaRewardData?> rowOf, Func<int, string, string> describe)
    {
        var rewards = rewardSerials.Select(arena.RewardInfo.Value.Get).OfType<ArenaCharSeasonReward>().OrderBy(static reward => reward.seasonNum).ToList();
        if (rewards is [.., var latest]
            && rowOf(latest.rewardDataIndex) is { } row
            && RewardItem.CreateRewardItem(row.RewardInfo, CharacterManager.instance.SelectedCharacterIndex.Value) is { } item)
        {
            var share = latest.rankNumOfLeague * 100f / Math.Max(latest.totalRankerCountOfLeague, 1);
            Show(item, describe(latest.rankNumOfLeague, share.ToString(".00")));
        }
    }
}
