using System.Text;

/// <summary>One thing that was given, or will be.</summary>
public partial struct Reward : ISerializer<Reward>
{
    public E_REWARD_TYPE type;

    /// <summary>The table row that the type refers to: an item, a package, a ticket, a title …</summary>
    public uint refIndex;
    public uint amount;
    public bool isUnique;
    public string typeDataXmlStr;

    public override readonly string ToString() => $"reward type{type}, ref_index{refIndex}, amount{amount}, isUnique{isUnique}";
}

public partial struct RewardInvenItem : ISerializer<RewardInvenItem>
{
    public ushort addStackCount;

    /// <summary>The whole stack as it now stands.</summary>
    public InvenItem invenItem;
}

/// <summary>What a reward came to: the balances after it, and where its items went.</summary>
public partial struct RewardToInvenResult : ISerializer<RewardToInvenResult>
{
    public long charNo;
    public E_REWARD_WHY rewardWhy;
    public int fixedCoin;
    public int fixedExp;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long remainOpal;
    public long remainRelicPiece;
    public long remainGuildMark;
    public long remainHonor;
    public long remainExp;
    public long remainArenaCoin;
    public long remainEmerald;
    public long remainSapphire;
    public long remainSiegeWarPoint;
    public short rewardInvenItemArrCount;
    [Count(nameof(rewardInvenItemArrCount))] public RewardInvenItem[] rewardInvenItemArr;

    /// <summary>Every item that was given, before stacks were put together.</summary>
    public int rewardInvenItemUnmergeCount;
    [Count(nameof(rewardInvenItemUnmergeCount))] public Reward[] rewardInvenItemUnmergeArr;
    public int rewardInvenWithoutItemArrCount;
    [Count(nameof(rewardInvenWithoutItemArrCount))] public Reward[] rewardInvenWithoutItemArr;
    public short rewardToMailArrCount;
    [Count(nameof(rewardToMailArrCount))] public Reward[] rewardToMailArr;

    /// <summary>What an event added; it is counted above as well.</summary>
    public short rewardEventItemArrCount;
    [Count(nameof(rewardEventItemArrCount))] public Reward[] rewardEventItemArr;

    /// <summary>The stacks that have grown, as objects of their own and not those in the bag.</summary>
    public readonly InvenItemClient[] CreateItems() => [.. (rewardInvenItemArr ?? []).Select(stack => InvenItemClient.Create(stack.invenItem)).OfType<InvenItemClient>()];

    public override readonly string ToString()
    {
        var text = new StringBuilder($"charNo : {charNo}");
        AppendAboveZero(", fixedCoin : ", fixedCoin);
        AppendAboveZero(", fixedExp : ", fixedExp);
        text.Append($", remainCoin : {remainCoin}, remainCharCash : {remainCharCash}, remainUserCash : {remainUserCash}");
        text.Append($", remainUserCashBonus : {remainUserCashBonus}\r\n, remainCharOpal : {remainOpal}, remainHonor : {remainHonor}");
        text.Append($", remainExp : {remainExp}, remainRelicPiece : {remainRelicPiece}, remainGuildMark : {remainGuildMark}");
        text.Append($", remainArenaCoin : {remainArenaCoin}, remainEmerald : {remainEmerald}, remainSapphire: {remainSapphire}");
        text.Append($", remainSiegeWarPoint: {remainSiegeWarPoint}");
        AppendAboveZero(", rewardInvenItemArrCount : ", rewardInvenItemArrCount);
        AppendAboveZero(", rewardToMailArrCount : ", rewardToMailArrCount);
        AppendAboveZero(", rewardInvenWithoutItemArrCount : ", rewardInvenWithoutItemArrCount);
        return text.ToString();

        void AppendAboveZero(string name, int value)
        {
            if (value > 0)
                text.Append(name).Append(value);
        }
    }
}
