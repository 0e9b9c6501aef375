/// <summary>A slot of a relic, and the rune in it.</summary>
public struct RuneSlot : ISerializer<RuneSlot>
{
    public short relic;
    public short posInRelic;
    public int itemSerial;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref relic);
        se.Serialize(ref posInRelic);
        se.Serialize(ref itemSerial);
    }
}

public sealed class CS_RuneEquip() : Packet(CSID.CS_RuneEquip)
{
    public long charNo;
    public int itemSerial;
    public int relic;
    public int posInRelic;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref relic);
        se.Serialize(ref posInRelic);
    }
}

/// <summary>Answers <see cref="CS_RuneEquip"/> and <see cref="CS_RuneEquipChange"/>.</summary>
public sealed class SC_RuneEquip() : Packet(CSID.SC_RuneEquip)
{
    public E_RESULT result;
    public long charNo;
    public int itemSerial;
    public long remainedCoin;

    /// <summary>The rune that was in the slot; 0 for none.</summary>
    public int deletedItemSerial;
    public bool isRuneDeleted;
    public RuneSlot to;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainedCoin);
        se.Serialize(ref deletedItemSerial);
        se.Serialize(ref isRuneDeleted);
        to.Serialize(se);
    }
}

public sealed class CS_RuneUnequip() : Packet(CSID.CS_RuneUnequip)
{
    public long charNo;

    /// <summary>Its position is always 0: the serial tells the slot.</summary>
    public RuneSlot from;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        from.Serialize(se);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_RuneUnequip() : Packet(CSID.SC_RuneUnequip)
{
    public E_RESULT result;
    public long charNo;
    public RuneSlot from;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        from.Serialize(se);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

/// <summary>Puts a rune into a slot and pays for the one in it, which goes back into the bag.</summary>
public sealed class CS_RuneEquipChange() : Packet(CSID.CS_RuneEquipChange)
{
    public long charNo;
    public RuneSlot unequipSlot;
    public int unequipSlotReqUseUserCash;
    public RuneSlot equipSlot;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        unequipSlot.Serialize(se);
        se.Serialize(ref unequipSlotReqUseUserCash);
        equipSlot.Serialize(se);
    }
}

public sealed class CS_RuneReinforce() : Packet(CSID.CS_RuneReinforce)
{
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;

    /// <summary>Only the first is sent: an attempt takes one rune.</summary>
    public int[] materialSerials = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref numOfMaterials);
        se.Serialize(ref materialSerials, 1);
    }
}

/// <summary>An attempt that missed has a result of its own, and all the rest as well.</summary>
public sealed class SC_RuneReinforce() : Packet(CSID.SC_RuneReinforce)
{
    public E_RESULT result;
    public int reinforcedLevel;
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;
    public int[] materialSerials = [];
    public long remainedCoin;
    public InvenItem runeItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref reinforcedLevel);
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref numOfMaterials);
        se.Serialize(ref materialSerials, numOfMaterials);
        se.Serialize(ref remainedCoin);
        runeItem.Serialize(se);
    }
}

public sealed class CS_RuneReinforceInit() : Packet(CSID.CS_RuneReinforceInit)
{
    public int itemSerial;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_RuneReinforceInit() : Packet(CSID.SC_RuneReinforceInit)
{
    public E_RESULT result;
    public int itemSerial;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public InvenItem runeItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        runeItem.Serialize(se);
    }
}

public sealed class CS_RuneCompose() : Packet(CSID.CS_RuneCompose)
{
    public long charNo;
    public int itemSerial;
    public int numOfMaterials;
    public int[] materialSerials = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref numOfMaterials);
        se.Serialize(ref materialSerials, numOfMaterials);
    }
}

public sealed class SC_RuneCompose() : Packet(CSID.SC_RuneCompose)
{
    public E_RESULT result;
    public long charNo;

    /// <summary>The rune that is gone; the new one takes its slot.</summary>
    public int itemSerial;
    public int numOfMaterials;
    public int[] materialSerials = [];
    public long remainedCoin;
    public InvenItem runeItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref numOfMaterials);
        se.Serialize(ref materialSerials, numOfMaterials);
        se.Serialize(ref remainedCoin);
        runeItem.Serialize(se);
    }
}

public sealed class CS_RuneUpgrade() : Packet(CSID.CS_RuneUpgrade)
{
    public long charNo;
    public int itemSerial;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
    }
}

public sealed class SC_RuneUpgrade() : Packet(CSID.SC_RuneUpgrade)
{
    public E_RESULT result;
    public long charNo;

    /// <summary>The rune that is gone; the new one takes its slot.</summary>
    public int itemSerial;
    public int consumedItem;
    public int consumedItemRemains;
    public long remainedCoin;
    public InvenItem runeItem;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref itemSerial);
        se.Serialize(ref consumedItem);
        se.Serialize(ref consumedItemRemains);
        se.Serialize(ref remainedCoin);
        runeItem.Serialize(se);
    }
}

/// <summary>All the runes that a character wears.</summary>
public sealed class SC_RuneRelicList() : Packet(CSID.SC_RuneRelicList)
{
    public E_RESULT result;
    public long charNo;
    public int numOfSlots;
    public RuneSlot[] slots = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref numOfSlots);
        se.SerializeRecords(ref slots, numOfSlots);
    }
}
