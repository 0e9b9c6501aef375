public sealed partial class SC_InvenCharacter() : Packet(CSID.SC_InvenCharacter)
{
    /// <summary>
    /// Has no count field of its own, and is empty rather than null before it is filled.
    /// </summary>
    public InvenCharacter[] invenCharList = [];
}

public sealed partial class SC_InvenItem() : Packet(CSID.SC_InvenItem)
{
    public E_SEND_INVEN_TYPE invenType;
    /// <summary>
    /// Gives the length of pInvenItem through the Count attribute, so the two must agree when the
    /// packet is filled.
    /// </summary>
    public int nCnt;
    [Count(nameof(nCnt))] public InvenItem[] pInvenItem = [];
}

/// <summary>Items as they now stand, with the occasion that changed them.</summary>
public sealed partial class SC_ItemUpdateSlot() : Packet(CSID.SC_ItemUpdateSlot)
{
    public E_REWARD_WHY rewardWhy;
    public long charNo;
    /// <summary>
    /// Must match the length of invenItemArr, which holds whole items and not just the changed
    /// fields.
    /// </summary>
    public int invenItemArrCnt;
    [Count(nameof(invenItemArrCnt))] public InvenItem[] invenItemArr = [];
}

public sealed partial class SC_UpdateCoinCash() : Packet(CSID.SC_UpdateCoinCash)
{
    public long coin;
    public long charCash;
    public long userCash;
    public long userCashBonus;
}

public sealed partial class SC_ExpiredItems() : Packet(CSID.SC_ExpiredItems)
{
    public int[] expiredItems = [];
}

public sealed partial class CS_ItemLock() : Packet(CSID.CS_ItemLock)
{
    public int itemSerial;
    /// <summary>
    /// The state that is wanted, not a toggle: sending the same request twice asks for the same
    /// thing.
    /// </summary>
    public bool isLock;
}

public sealed partial class SC_ItemLock() : Packet(CSID.SC_ItemLock)
{
    /// <summary>
    /// Serial and state come along with the result, so the answer can be applied without
    /// remembering the request.
    /// </summary>
    public E_RESULT result;
    public int itemSerial;
    public bool isLock;
}

public sealed partial class CS_ItemSell() : Packet(CSID.CS_ItemSell)
{
    /// <summary>
    /// Names the item alone; to sell a number from a stack, CS_ItemCountSell carries a count.
    /// </summary>
    public int itemSerial;
}

public sealed partial class SC_ItemSell() : Packet(CSID.SC_ItemSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    /// <summary>
    /// The only amount in this answer; the other two sale answers also carry soldCoin.
    /// </summary>
    public long remainCoin;
}

public sealed partial class CS_ItemListSell() : Packet(CSID.CS_ItemListSell)
{
    /// <summary>
    /// Must equal the length of the array. BatchSale keeps it small by cutting its list into chunks
    /// of MAX_ITEM_SELL_CNT.
    /// </summary>
    public ushort itemSerialArrCnt;
    [Count(nameof(itemSerialArrCnt))] public int[] itemSerialArr = [];
}

public sealed partial class SC_ItemListSell() : Packet(CSID.SC_ItemListSell)
{
    public E_RESULT eResult;
    public ushort itemSerialArrCnt;
    [Count(nameof(itemSerialArrCnt))] public int[] itemSerialArr = [];
    /// <summary>
    /// The sold serials have a count of their own, so this list can differ in length from
    /// itemSerialArr.
    /// </summary>
    public ushort soldItemSerialArrCnt;
    [Count(nameof(soldItemSerialArrCnt))] public int[] soldItemSerialArr = [];
    /// <summary>
    /// Covers this one answer; BatchSale adds up the amounts of its batches in a long.
    /// </summary>
    public int soldCoin;
    public long remainCoin;
}

public sealed partial class CS_ItemCountSell() : Packet(CSID.CS_ItemCountSell)
{
    public int itemSerial;
    /// <summary>
    /// As a ushort it holds at most 65535, so a larger count has to be split over several requests.
    /// </summary>
    public ushort itemSellCount;
}

public sealed partial class SC_ItemCountSell() : Packet(CSID.SC_ItemCountSell)
{
    public E_RESULT eResult;
    public int itemSerial;
    public ushort itemSellCount;
    /// <summary>
    /// Stands beside the count sold, so the stack can be set without subtracting.
    /// </summary>
    public ushort itemRemainCount;
    public int soldCoin;
    public long remainCoin;
}

public sealed partial class CS_ItemCombine() : Packet(CSID.CS_ItemCombine)
{
    public int itemSerial;
    public ushort useCount;
}

public sealed partial class SC_ItemCombine() : Packet(CSID.SC_ItemCombine)
{
    public E_RESULT result;
    public int itemSerial;
    public ushort remainCount;
    public RewardToInvenResult rewards;
    /// <summary>
    /// A single record here, while SC_ItemCombineLimit brings an array of them.
    /// </summary>
    public ItemCombineLimit itemCombineLimit;
}

public sealed partial class SC_ItemCombineLimit() : Packet(CSID.SC_ItemCombineLimit)
{
    public ItemCombineLimit[] itemCombineLimits = [];
}

public sealed partial class CS_ItemDecomposition() : Packet(CSID.CS_ItemDecomposition)
{
    /// <summary>
    /// Despite the name, each entry holds a count besides the serial.
    /// </summary>
    public DecompositionItem[] itemSerialVec = [];
}

public sealed partial class SC_ItemDecomposition() : Packet(CSID.SC_ItemDecomposition)
{
    public E_RESULT result;
    /// <summary>
    /// One record for each item with what remains of it; the rewards come once for the whole
    /// request.
    /// </summary>
    public DecompositionItemResult[] itemSerialVec = [];
    public RewardToInvenResult rewards;
}

public sealed partial class CS_SealedItemOpenMulti() : Packet(CSID.CS_SealedItemOpenMulti)
{
    public UseItem[] useItemVec = [];
}

public sealed partial class SC_SealedItemOpenMulti() : Packet(CSID.SC_SealedItemOpenMulti)
{
    public E_RESULT result;
    public RewardToInvenResult addItemInvenResult;
    /// <summary>
    /// Results are listed by item, while the rewards of all opened items share one record.
    /// </summary>
    public UseItemResult[] useItemResultVec = [];
}

public sealed partial class CS_FieldUseItem() : Packet(CSID.CS_FieldUseItem)
{
    public int itemSerial;
    public ushort useCount;
    public long option;
}

/// <summary>
/// Serializes its body by hand, because the rewards are present only when a flag says so.
/// </summary>
public sealed class SC_FieldUseItem() : Packet(CSID.SC_FieldUseItem)
{
    public E_RESULT result;
    public int itemSerial;
    public ushort remainCount;
    /// <summary>
    /// Says whether rewards follow; when it is false, the rewards field keeps the value it had.
    /// </summary>
    public bool existRewards;
    public RewardToInvenResult rewards;

    /// <summary>
    /// The order of the calls is the packet format. The flag has to come before the rewards, since
    /// a reader must know it to decide whether to go on: with false the body ends right after it.
    /// </summary>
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

public sealed partial class CS_CharacterSetUsedItemSet() : Packet(CSID.CS_CharacterSetUsedItemSet)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    /// <summary>
    /// Requests a set for one preset type of one character; the answer repeats both beside the
    /// index.
    /// </summary>
    public uint usedItemSetIndex;
}

public sealed partial class SC_CharacterSetUsedItemSet() : Packet(CSID.SC_CharacterSetUsedItemSet)
{
    public E_RESULT eResult;
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public uint currentItemSetIndex;
    /// <summary>
    /// Comes with the answer, so the status need not be worked out from the new set.
    /// </summary>
    public StatusList statusData;
}

/// <summary>Rewards that found no room and went to the mailbox.</summary>
public sealed partial class SC_ItemRewardMail() : Packet(CSID.SC_ItemRewardMail)
{
    public E_REWARD_WHY rewardWhy;
    public long charNo;
    /// <summary>
    /// Holds the rewards themselves, not serials of items in a bag.
    /// </summary>
    public Reward[] rewardToMailArr = [];
}

/// <summary>A member's purchase that brings something to the whole guild.</summary>
public sealed partial class SC_ItemShopGuildReward() : Packet(CSID.SC_ItemShopGuildReward)
{
    public string buyCharNick = "";
    public int buyShopProductIndex;
    public Reward guildReward;
}

public sealed partial class SC_TicketSync() : Packet(CSID.SC_TicketSync)
{
    /// <summary>
    /// Tells which character the tickets belong to; the record itself does not say.
    /// </summary>
    public long charNo;
    public TicketSyncInfo info;
}

/// <summary>Something was given without a request.</summary>
public sealed partial class SC_RewardToInvenResult() : Packet(CSID.SC_RewardToInvenResult)
{
    /// <summary>
    /// Separate from invenResult, so check it first.
    /// </summary>
    public E_RESULT result;
    public RewardToInvenResult invenResult;
}
