/// <summary>A slot of a relic, and the rune in it.</summary>
public partial struct RuneSlot : ISerializer<RuneSlot>
{
    public short relic;
    public short posInRelic;
    public int itemSerial;
}

public sealed partial class CS_RuneEquip() : Packet(CSID.CS_RuneEquip)
{
    public long charNo;
    public int itemSerial;
    public int relic;
    public int posInRelic;
}

/// <summary>Answers <see cref="CS_RuneEquip"/> and <see cref="CS_RuneEquipChange"/>.</summary>
public sealed partial class SC_RuneEquip() : Packet(CSID.SC_RuneEquip)
{
    public E_RESULT result;
    public long charNo;
    public int itemSerial;
    public long remainedCoin;

    /// <summary>The rune that was in the slot; 0 for none.</summary>
    public int deletedItemSerial;
    public bool isRuneDeleted;
    public RuneSlot to;
}

public sealed partial class CS_RuneUnequip() : Packet(CSID.CS_RuneUnequip)
{
    public long charNo;

    /// <summary>Its position is always 0: the serial tells the slot.</summary>
    public RuneSlot from;
    public int reqUseUserCash;
}

public sealed partial class SC_RuneUnequip() : Packet(CSID.SC_RuneUnequip)
{
    public E_RESULT result;
    public long charNo;
    public RuneSlot from;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

/// <summary>Puts a rune into a slot and pays for the one in it, which goes back into the bag.</summary>
public sealed partial class CS_RuneEquipChange() : Packet(CSID.CS_RuneEquipChange)
{
    public long charNo;
    public RuneSlot unequipSlot;
    public int unequipSlotReqUseUserCash;
    public RuneSlot equipSlot;
}

public sealed partial class CS_RuneReinforce() : Packet(CSID.CS_RuneReinforce)
{
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;

    /// <summary>Only the first is sent: an attempt takes one rune.</summary>
    [Count(1)] public int[] materialSerials = [];
}

/// <summary>An attempt that missed has a result of its own, and all the rest as well.</summary>
public sealed partial class SC_RuneReinforce() : Packet(CSID.SC_RuneReinforce)
{
    public E_RESULT result;
    public int reinforcedLevel;
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;
    [Count(nameof(numOfMaterials))] public int[] materialSerials = [];
    public long remainedCoin;
    public InvenItem runeItem;
}

public sealed partial class CS_RuneReinforceInit() : Packet(CSID.CS_RuneReinforceInit)
{
    public int itemSerial;
    public int reqUseUserCash;
}

public sealed partial class SC_RuneReinforceInit() : Packet(CSID.SC_RuneReinforceInit)
{
    public E_RESULT result;
    public int itemSerial;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public InvenItem runeItem;
}

public sealed partial class CS_RuneCompose() : Packet(CSID.CS_RuneCompose)
{
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;
    [Count(nameof(numOfMaterials))] public int[] materialSerials = [];
}

public sealed partial class SC_RuneCompose() : Packet(CSID.SC_RuneCompose)
{
    public E_RESULT result;
    public long charNo;

    /// <summary>The rune that is gone; the new one takes its slot.</summary>
    public int itemSerial;
    public int numOfMaterials;
    [Count(nameof(numOfMaterials))] public int[] materialSerials = [];
    public long remainedCoin;
    public InvenItem runeItem;
}

public sealed partial class CS_RuneUpgrade() : Packet(CSID.CS_RuneUpgrade)
{
    public long charNo;
    public int itemSerial;
}

public sealed partial class SC_RuneUpgrade() : Packet(CSID.SC_RuneUpgrade)
{
    public E_RESULT result;
    public long charNo;

    /// <summary>The rune that is gone; the new one takes its slot.</summary>
    public int itemSerial;
    public int consumedItem;
    public int consumedItemRemains;
    public long remainedCoin;
    public InvenItem runeItem;
}

/// <summary>All the runes that a character wears.</summary>
public sealed partial class SC_RuneRelicList() : Packet(CSID.SC_RuneRelicList)
{
    public E_RESULT result;
    public long charNo;
    public int numOfSlots;
    [Count(nameof(numOfSlots))] public RuneSlot[] slots = [];
}
