public sealed partial class SC_ItemGrowLv() : Packet(CSID.SC_ItemGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    /// <summary>
    /// Together with lv this has the shape of what GrowthRules.AfterGaining returns: a level and
    /// the accumulated experience, not the progress within that level.
    /// </summary>
    public long exp;
    public long remainCoin;
    public byte itemMaterialCount;
    /// <summary>
    /// The length comes from the byte declared just before, so at most 255 serials fit. The
    /// matching request has no such count and declares a fixed length.
    /// </summary>
    [Count(nameof(itemMaterialCount))] public int[] itemSerialMaterialArr = [];
}

public sealed partial class SC_ItemGrowOverLv() : Packet(CSID.SC_ItemGrowOverLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    /// <summary>
    /// A byte is ample, as GrowthRules.CanOverLevel admits no item that has reached MaxOverLevel,
    /// which is 5.
    /// </summary>
    public byte itemOverLv;
    public long remainCoin;
    public byte itemMaterialCount;
    [Count(nameof(itemMaterialCount))] public int[] itemSerialMaterialArr = [];
}

public sealed partial class SC_ItemGrowCompose() : Packet(CSID.SC_ItemGrowCompose)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int itemSerialSub;
    public long remainCoin;
    /// <summary>
    /// A whole record beside the two serials, because composing yields another item instead of new
    /// values for the main one.
    /// </summary>
    public InvenItem newItem;
    public EquipPreset equipPreset;
}

public sealed partial class SC_ItemGrowUpgrade() : Packet(CSID.SC_ItemGrowUpgrade)
{
    public E_RESULT result;
    public int targetItem;
    /// <summary>
    /// The request names only the target, so the client learns from this serial which item was used
    /// up, and from the next field what is left of its stack.
    /// </summary>
    public int consumedItem;
    public ushort stackAfterConsume;
    public long remainCoin;
    public InvenItem newItem;
}

public sealed partial class SC_ItemSoulStoneAttach() : Packet(CSID.SC_ItemSoulStoneAttach)
{
    public E_RESULT result;
    public int mainItemSe;
    public int soulStoneSe;
    /// <summary>
    /// Five sockets, each with a serial. GrowthItem treats 0 in a record's array of this name as an
    /// empty socket.
    /// </summary>
    [Count(5)] public int[] soulStoneSocketArr = [];
}

public sealed partial class SC_ItemSoulStoneDetach() : Packet(CSID.SC_ItemSoulStoneDetach)
{
    public E_RESULT result;
    public long remainCoin;
    public int mainItemSe;
    public int soulStoneSe;
    /// <summary>
    /// The array covers all five sockets, while the request named only one of them by its index.
    /// </summary>
    [Count(5)] public int[] soulStoneSocketArr = [];
}

public sealed partial class SC_SoulStoneGrowLv() : Packet(CSID.SC_SoulStoneGrowLv)
{
    public E_RESULT eResult;
    public int soulStoneSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    /// <summary>
    /// The literal equals GrowthRules.MostMaterials but does not follow it: a change of that
    /// constant resizes the request and leaves this array at 20.
    /// </summary>
    [Count(20)] public int[] soulStoneSerialMaterialArr = [];
}

public sealed partial class SC_ItemMagicEnchant() : Packet(CSID.SC_ItemMagicEnchant)
{
    public E_RESULT result;
    public int itemSerial;
    /// <summary>
    /// A level, not a difference. It can be lower than before the attempt, since a failure may cost
    /// the levels in MagicEnchantData.enchant_penalty.
    /// </summary>
    public int magicEnchantLv;
    public long remainCoin;
    public int magicDustSerial;
    /// <summary>
    /// Dust and scrolls are separate stacks, so each has its own pair of serial and remainder.
    /// </summary>
    public int remainDust;
    public int scrollSerial;
    public int remainScroll;
}

public sealed partial class SC_ItemSuccession() : Packet(CSID.SC_ItemSuccession)
{
    public E_RESULT result;
    public int beforeItemSerial;
    public int beforeItemMagicEnchantLevel;
    public int afterItemSerial;
    /// <summary>
    /// Sent instead of worked out from the giver's level, because ItemSuccessionData gives the loss
    /// only as a range from penalty_min to penalty_max.
    /// </summary>
    public int afterItemMagicEnchantLevel;
    public int requiredPriceType;
    /// <summary>
    /// Means nothing without requiredPriceType, which says what kind of price it belongs to. It is
    /// an int, where the coin balances are long.
    /// </summary>
    public int requiredPriceRemain;
}

public sealed partial class SC_SoulStoneUpgrade() : Packet(CSID.SC_SoulStoneUpgrade)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public long remainCoin;
    [Count(20)] public int[] materialArr = [];
}

public sealed partial class SC_SoulStoneCarve() : Packet(CSID.SC_SoulStoneCarve)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public long remainCoin;
    public bool isDustMaterial;
    public int materialSn;
    public ushort materialUseStackCount;
    /// <summary>
    /// Used and remaining counts are both sent for the one stack named by materialSn, so neither
    /// has to be derived from the other.
    /// </summary>
    public ushort materialRemainStackCount;
}

public sealed partial class SC_SoulStoneCarveRollback() : Packet(CSID.SC_SoulStoneCarveRollback)
{
    public E_RESULT eResult;
    public int soulStoneMain;
    public InvenItem newSoulStone;
    public byte isRollback;
}

public sealed partial class SC_ItemOptionTransfer() : Packet(CSID.SC_ItemOptionTransfer)
{
    public E_RESULT eResult;
    public InvenItem itemMain;
    /// <summary>
    /// Both records travel whole, since a transfer concerns two items and not just the one that
    /// receives.
    /// </summary>
    public InvenItem itemMaterial;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

public sealed partial class SC_ChangeRandomOption() : Packet(CSID.SC_ChangeRandomOption)
{
    public E_RESULT eResult;
    public InvenItem itemMain;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    /// <summary>
    /// A signed short, so it ends at 32767, while the other stack counts in these replies are
    /// ushort and reach 65535.
    /// </summary>
    public short remainMaterialStackCount;
}

public sealed partial class SC_ChangeRandomOptionRollback() : Packet(CSID.SC_ChangeRandomOptionRollback)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public InvenItem itemMain;
    public byte isRollback;
}

public sealed partial class SC_ItemPolishGrowLv() : Packet(CSID.SC_ItemPolishGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public int stackItemMaterial;
    /// <summary>
    /// What is left of the one stack named by stackItemMaterial. Materials listed by serial follow
    /// separately, with their own count.
    /// </summary>
    public ushort remainStackItemMaterialCount;
    public byte itemMaterialCount;
    [Count(nameof(itemMaterialCount))] public int[] itemSerialMaterialArr = [];
}

public sealed partial class SC_ItemPolishOptionChange() : Packet(CSID.SC_ItemPolishOptionChange)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public int lv;
    public long exp;
    public int stackItemMaterial;
    public ushort stackItemMaterialCount;
    /// <summary>
    /// Belongs to the socket in optionIndex. A commit request and reply exist besides this
    /// exchange, so a change takes more than one step.
    /// </summary>
    public uint polishOption;
}

public sealed partial class SC_ItemPolishOptionOpen() : Packet(CSID.SC_ItemPolishOptionOpen)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public int lv;
    public long exp;
    /// <summary>
    /// An option index; GrowthItem.PolishOption gives 0 for a socket that is still closed, so an
    /// opened one is told by another value.
    /// </summary>
    public uint polishOption;
}

public sealed partial class SC_ItemPolishOptionChangeCommit() : Packet(CSID.SC_ItemPolishOptionChangeCommit)
{
    public E_RESULT eResult;
    public int itemSerial;
    public byte optionIndex;
    public uint polishOption;
}

public sealed partial class SC_ItemAttributeGrowLv() : Packet(CSID.SC_ItemAttributeGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    /// <summary>
    /// An int here but a uint in GrowthItem and in the succession reply, so comparing them needs a
    /// conversion. GrowthRules.AttributeRateGroup takes 0 as no attribute.
    /// </summary>
    public int attributeOptionIndex;
    public long attributeExp;
    public long remainCoin;
    /// <summary>
    /// Each entry pairs a serial with a remaining count, so a stack that is only partly used can
    /// stay.
    /// </summary>
    public ItemSnRemainStackCount[] itemMaterialArr = [];
}

public sealed partial class SC_ItemAttributeSuccession() : Packet(CSID.SC_ItemAttributeSuccession)
{
    public E_RESULT result;
    public int beforeItemSerial;
    public uint beforeItemAttributeOptionIndex;
    public long beforeItemAttributeExp;
    public int afterItemSerial;
    public uint afterItemAttributeOptionIndex;
    /// <summary>
    /// Index and experience are given for both items, because a succession can leave either of them
    /// with new values.
    /// </summary>
    public long afterItemAttributeExp;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public ItemSnRemainStackCount itemMaterial;
}

public sealed partial class SC_ItemEthosAttach() : Packet(CSID.SC_ItemEthosAttach)
{
    public E_RESULT result;
    public int itemSerialMain;
    public int itemSerialMaterial;
    /// <summary>
    /// The weapon's attachment as a whole, so the handler need not merge a single socket into what
    /// it holds.
    /// </summary>
    public EthosAttachment ethosAttachment;
}

public sealed partial class SC_ItemEthosDetach() : Packet(CSID.SC_ItemEthosDetach)
{
    public E_RESULT result;
    public int itemSerialMain;
    public int itemSerialMaterial;
    public EthosAttachment ethosAttachment;
}

/// <summary>The sockets of all of a character's ethos weapons.</summary>
public sealed partial class SC_ItemEthosAttachment() : Packet(CSID.SC_ItemEthosAttachment)
{
    public long charNo;
    public EthosAttachment[] ethosAttachmentArr = [];
}
