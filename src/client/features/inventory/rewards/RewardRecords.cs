using System.Text;

/// <summary>One thing that was given, or will be.</summary>
public struct Reward : ISerializer<Reward>
{
    public E_REWARD_TYPE type;

    /// <summary>The table row that the type refers to: an item, a package, a ticket, a title …</summary>
    public uint refIndex;
    public uint amount;
    public bool isUnique;
    public string typeDataXmlStr;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref type);
        se.Serialize(ref refIndex);
        se.Serialize(ref amount);
        se.Serialize(ref isUnique);
        se.Serialize(ref typeDataXmlStr);
    }

    public override readonly string ToString() => $"reward type{type}, ref_index{refIndex}, amount{amount}, isUnique{isUnique}";
}

public struct RewardInvenItem : ISerializer<RewardInvenItem>
{
    public ushort addStackCount;

    /// <summary>The whole stack as it now stands.</summary>
    public InvenItem invenItem;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref addStackCount);
        invenItem.Serialize(se);
    }
}

/// <summary>What a reward came to: the balances after it, and where its items went.</summary>
public struct RewardToInvenResult : ISerializer<RewardToInvenResult>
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
    public RewardInvenItem[] rewardInvenItemArr;

    /// <summary>Every item that was given, before stacks were put together.</summary>
    public int rewardInvenItemUnmergeCount;
    public Reward[] rewardInvenItemUnmergeArr;
    public int rewardInvenWithoutItemArrCount;
    public Reward[] rewardInvenWithoutItemArr;
    public short rewardToMailArrCount;
    public Reward[] rewardToMailArr;

    /// <summary>What an event added; it is counted above as well.</summary>
    public short rewardEventItemArrCount;
    public Reward[] rewardEventItemArr;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref rewardWhy);
        se.Serialize(ref fixedCoin);
        se.Serialize(ref fixedExp);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref remainOpal);
        se.Serialize(ref remainRelicPiece);
        se.Serialize(ref remainGuildMark);
        se.Serialize(ref remainHonor);
        se.Serialize(ref remainExp);
        se.Serialize(ref remainArenaCoin);
        se.Serialize(ref remainEmerald);
        se.Serialize(ref remainSapphire);
        se.Serialize(ref remainSiegeWarPoint);
        se.Serialize(ref rewardInvenItemArrCount);
        se.SerializeRecords(ref rewardInvenItemArr, rewardInvenItemArrCount);
        se.Serialize(ref rewardInvenItemUnmergeCount);
        se.SerializeRecords(ref rewardInvenItemUnmergeArr, rewardInvenItemUnmergeCount);
        se.Serialize(ref rewardInvenWithoutItemArrCount);
        se.SerializeRecords(ref rewardInvenWithoutItemArr, rewardInvenWithoutItemArrCount);
        se.Serialize(ref rewardToMailArrCount);
        se.SerializeRecords(ref rewardToMailArr, rewardToMailArrCount);
        se.Serialize(ref rewardEventItemArrCount);
        se.SerializeRecords(ref rewardEventItemArr, rewardEventItemArrCount);
    }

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
