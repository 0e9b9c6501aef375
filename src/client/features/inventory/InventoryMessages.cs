public sealed class SC_InvenCharacter() : Packet(CSID.SC_InvenCharacter)
{
    public InvenCharacter[] invenCharList = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref invenCharList);
}

public sealed class SC_InvenItem() : Packet(CSID.SC_InvenItem)
{
    public E_SEND_INVEN_TYPE invenType;
    public int nCnt;
    public InvenItem[] pInvenItem = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref invenType);
        se.Serialize(ref nCnt);
        se.SerializeRecords(ref pInvenItem, nCnt);
    }
}

/// <summary>Items as they now stand, with the occasion that changed them.</summary>
public sealed class SC_ItemUpdateSlot() : Packet(CSID.SC_ItemUpdateSlot)
{
    public E_REWARD_WHY rewardWhy;
    public long charNo;
    public int invenItemArrCnt;
    public InvenItem[] invenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref rewardWhy);
        se.Serialize(ref charNo);
        se.Serialize(ref invenItemArrCnt);
        se.SerializeRecords(ref invenItemArr, invenItemArrCnt);
    }
}

public sealed class SC_UpdateCoinCash() : Packet(CSID.SC_UpdateCoinCash)
{
    public long coin;
    public long charCash;
    public long userCash;
    public long userCashBonus;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref coin);
        se.Serialize(ref charCash);
        se.Serialize(ref userCash);
        se.Serialize(ref userCashBonus);
    }
}

public sealed class SC_ExpiredItems() : Packet(CSID.SC_ExpiredItems)
{
    public int[] expiredItems = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref expiredItems);
}

public sealed class CS_ItemLock() : Packet(CSID.CS_ItemLock)
{
    public int itemSerial;
    public bool isLock;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref isLock);
    }
}

public sealed class SC_ItemLock() : Packet(CSID.SC_ItemLock)
{
    public E_RESULT result;
    public int itemSerial;
    public bool isLock;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerial);
        se.Serialize(ref isLock);
    }
}

public sealed class CS_ItemSell() : Packet(CSID.CS_ItemSell)
{
    public int itemSerial;

    public override void SerializeBody(Serializer se) => se.Serialize(ref itemSerial);
}

public sealed class SC_ItemSell() : Packet(CSID.SC_ItemSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    public long remainCoin;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCoin);
    }
}

public sealed class CS_ItemListSell() : Packet(CSID.CS_ItemListSell)
{
    public ushort itemSerialArrCnt;
    public int[] itemSerialArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerialArrCnt);
        se.Serialize(ref itemSerialArr, itemSerialArrCnt);
    }
}

public sealed class SC_ItemListSell() : Packet(CSID.SC_ItemListSell)
{
    public E_RESULT eResult;
    public ushort itemSerialArrCnt;
    public int[] itemSerialArr = [];
    public ushort soldItemSerialArrCnt;
    public int[] soldItemSerialArr = [];
    public int soldCoin;
    public long remainCoin;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerialArrCnt);
        se.Serialize(ref itemSerialArr, itemSerialArrCnt);
        se.Serialize(ref soldItemSerialArrCnt);
        se.Serialize(ref soldItemSerialArr, soldItemSerialArrCnt);
        se.Serialize(ref soldCoin);
        se.Serialize(ref remainCoin);
    }
}

public sealed class CS_ItemCountSell() : Packet(CSID.CS_ItemCountSell)
{
    public int itemSerial;
    public ushort itemSellCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref itemSellCount);
    }
}

public sealed class SC_ItemCountSell() : Packet(CSID.SC_ItemCountSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    public ushort itemSellCount;
    public ushort itemRemainCount;
    public int soldCoin;
    public long remainCoin;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref itemSerial);
        se.Serialize(ref itemSellCount);
        se.Serialize(ref itemRemainCount);
        se.Serialize(ref soldCoin);
        se.Serialize(ref remainCoin);
    }
}

public sealed class CS_ItemCombine() : Packet(CSID.CS_ItemCombine)
{
    public int itemSerial;
    public ushort useCount;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref useCount);
    }
}

public sealed class SC_ItemCombine() : Packet(CSID.SC_ItemCombine)
{
    public E_RESULT result;
    public int itemSerial;
    public ushort remainCount;
    public RewardToInvenResult rewards;
    public ItemCombineLimit itemCombineLimit;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCount);
        rewards.Serialize(se);
        itemCombineLimit.Serialize(se);
    }
}

public sealed class SC_ItemCombineLimit() : Packet(CSID.SC_ItemCombineLimit)
{
    public ItemCombineLimit[] itemCombineLimits = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref itemCombineLimits);
}

public sealed class CS_ItemDecomposition() : Packet(CSID.CS_ItemDecomposition)
{
    public DecompositionItem[] itemSerialVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref itemSerialVec);
}

public sealed class SC_ItemDecomposition() : Packet(CSID.SC_ItemDecomposition)
{
    public E_RESULT result;
    public DecompositionItemResult[] itemSerialVec = [];
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeVector(ref itemSerialVec);
        rewards.Serialize(se);
    }
}

public sealed class CS_SealedItemOpenMulti() : Packet(CSID.CS_SealedItemOpenMulti)
{
    public UseItem[] useItemVec = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref useItemVec);
}

public sealed class SC_SealedItemOpenMulti() : Packet(CSID.SC_SealedItemOpenMulti)
{
    public E_RESULT result;
    public RewardToInvenResult addItemInvenResult;
    public UseItemResult[] useItemResultVec = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        addItemInvenResult.Serialize(se);
        se.SerializeVector(ref useItemResultVec);
    }
}

public sealed class CS_FieldUseItem() : Packet(CSID.CS_FieldUseItem)
{
    public int itemSerial;
    public ushort useCount;
    public long option;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref useCount);
        se.Serialize(ref option);
    }
}

public sealed class SC_FieldUseItem() : Packet(CSID.SC_FieldUseItem)
{
    public E_RESULT result;
    public int itemSerial;
    public ushort remainCount;
    public bool existRewards;
    public RewardToInvenResult rewards;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCount);
        se.Serialize(ref existRewards);
        if (existRewards)
            rewards.Serialize(se);
    }
}

public sealed class CS_CharacterSetUsedItemSet() : Packet(CSID.CS_CharacterSetUsedItemSet)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public uint usedItemSetIndex;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref presetType);
        se.Serialize(ref usedItemSetIndex);
    }
}

public sealed class SC_CharacterSetUsedItemSet() : Packet(CSID.SC_CharacterSetUsedItemSet)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public uint currentItemSetIndex;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref presetType);
        se.Serialize(ref currentItemSetIndex);
        statusData.Serialize(se);
    }
}

/// <summary>Rewards that found no room and went to the mailbox.</summary>
public sealed class SC_ItemRewardMail() : Packet(CSID.SC_ItemRewardMail)
{
    public E_REWARD_WHY rewardWhy;
    public long charNo;
    public Reward[] rewardToMailArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref rewardWhy);
        se.Serialize(ref charNo);
        se.SerializeVector(ref rewardToMailArr);
    }
}

/// <summary>A member's purchase that brings something to the whole guild.</summary>
public sealed class SC_ItemShopGuildReward() : Packet(CSID.SC_ItemShopGuildReward)
{
    public string buyCharNick = "";
    public int buyShopProductIndex;
    public Reward guildReward;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref buyCharNick);
        se.Serialize(ref buyShopProductIndex);
        guildReward.Serialize(se);
    }
}

public sealed class SC_TicketSync() : Packet(CSID.SC_TicketSync)
{
    public long charNo;
    public TicketSyncInfo info;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        info.Serialize(se);
    }
}

/// <summary>Something was given without a request.</summary>
public sealed class SC_RewardToInvenResult() : Packet(CSID.SC_RewardToInvenResult)
{
    public E_RESULT result;
    public RewardToInvenResult invenResult;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        invenResult.Serialize(se);
    }
}
