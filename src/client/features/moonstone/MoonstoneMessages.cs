/// <summary>A slot of the moonstone pages, and the serial of the moonstone in it; 0 for none.</summary>
public partial struct MoonstoneSlot : ISerializer<MoonstoneSlot>
{
    public short page;
    public short slotIndex;
    public int itemSerial;
}

/// <summary>A filled slot of another character.</summary>
public partial struct MoonstoneSlotPublicInfo : ISerializer<MoonstoneSlotPublicInfo>
{
    public short page;
    public short slotIndex;
    public InvenItem invenItem;
}

/// <summary>It changes only the slots that it names.</summary>
public sealed partial class SC_MoonstoneSlotList() : Packet(CSID.SC_MoonstoneSlotList)
{
    public E_RESULT result;
    public MoonstoneSlot[] slots = [];
}

/// <summary>Puts a moonstone into a slot, or empties the slot with a serial of 0.</summary>
public sealed partial class CS_MoonstoneEquip() : Packet(CSID.CS_MoonstoneEquip)
{
    public MoonstoneSlot equipSlot;
}

public sealed partial class SC_MoonstoneEquip() : Packet(CSID.SC_MoonstoneEquip)
{
    public E_RESULT result;
    public MoonstoneSlot equipSlot;

    /// <summary>The moonstone that was in the slot; 0 for none.</summary>
    public int unequipItemNo;
}

public sealed partial class CS_MoonstoneBonusEnchant() : Packet(CSID.CS_MoonstoneBonusEnchant)
{
    public int targetItemNo;
}

/// <summary>An attempt that missed is a success with the flag down.</summary>
public sealed partial class SC_MoonstoneBonusEnchant() : Packet(CSID.SC_MoonstoneBonusEnchant)
{
    public E_RESULT result;
    public long remainCoin;
    public InvenItem targetItem;

    /// <summary>The serial of the material.</summary>
    public int consumedItem;
    public ushort stackAfterConsume;
    public bool isBonusEnchantSuccess;
}

public sealed partial class CS_MoonstoneGrowUpgrade() : Packet(CSID.CS_MoonstoneGrowUpgrade)
{
    public int targetItem;
}

/// <inheritdoc cref="SC_MoonstoneBonusEnchant"/>
public sealed partial class SC_MoonstoneGrowUpgrade() : Packet(CSID.SC_MoonstoneGrowUpgrade)
{
    public E_RESULT result;
    public long remainCoin;

    /// <summary>It keeps its serial.</summary>
    public InvenItem newItem;
    public bool isUpgradeSuccess;
}

public sealed partial class CS_MoonstoneGrowCompletion() : Packet(CSID.CS_MoonstoneGrowCompletion)
{
    public int mainItemNo;
    public int[] materialItemNoList = [];
}

public sealed partial class SC_MoonstoneGrowCompletion() : Packet(CSID.SC_MoonstoneGrowCompletion)
{
    public E_RESULT result;
    public InvenItem targetItem;
    public int[] materialItemNoList = [];
    public long remainCoin;
}

public sealed partial class CS_MoonstoneBonusEnchantReset() : Packet(CSID.CS_MoonstoneBonusEnchantReset)
{
    public int targetItem;

    /// <summary>How much of the account's cash the player has agreed to.</summary>
    public int useUserCash;
}

public sealed partial class SC_MoonstoneBonusEnchantReset() : Packet(CSID.SC_MoonstoneBonusEnchantReset)
{
    public E_RESULT result;
    public InvenItem targetItem;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}
