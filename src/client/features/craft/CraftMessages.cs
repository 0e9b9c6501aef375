using BNLib;

/// <summary>A recipe that the character has learned.</summary>
public struct CraftDesign : ISerializer<CraftDesign>
{
    public int craftDesignIndex;
    public int expireEpochTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref expireEpochTime);
    }
}

/// <summary>A running craft.</summary>
public struct CraftingItem : ISerializer<CraftingItem>
{
    public int craftDesignIndex;
    public int completeEpochTime;
    public int count;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref completeEpochTime);
        se.Serialize(ref count);
    }
}

public struct CraftItemResult : ISerializer<CraftItemResult>
{
    public int craftDesignIndex;
    public bool isSuccess;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref isSuccess);
    }
}

public sealed class SC_CharacterCraft() : Packet(CSID.SC_CharacterCraft)
{
    public CraftDesign[] activatedCraftDesigns = [];
    public int[] deactivatedCraftDesigns = [];

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref activatedCraftDesigns);
        se.SerializeVector(ref deactivatedCraftDesigns);
    }
}

/// <summary>The target is the item to convert; 0 for an ordinary craft.</summary>
public sealed class CS_CraftItem() : Packet(CSID.CS_CraftItem)
{
    public int craftDesignIndex;
    public int count;
    public int targetItemSerial;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref count);
        se.Serialize(ref targetItemSerial);
    }
}

public sealed class SC_CraftItem() : Packet(CSID.SC_CraftItem)
{
    public E_RESULT result;
    public int craftDesignIndex;
    public int count;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long remainArenaCoin;
    public long remainEmerald;
    public long remainSapphire;
    public long remainGuildMark;
    public long remainOpal;
    public long remainSiegeWarPoint;
    public UseItemResult[] itemResults = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref count);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref remainArenaCoin);
        se.Serialize(ref remainEmerald);
        se.Serialize(ref remainSapphire);
        se.Serialize(ref remainGuildMark);
        se.Serialize(ref remainOpal);
        se.Serialize(ref remainSiegeWarPoint);
        se.SerializeVector(ref itemResults);
    }
}

/// <summary>Only announces: the products arrive by a message of their own.</summary>
public sealed class SC_CompleteToCraftItem() : Packet(CSID.SC_CompleteToCraftItem)
{
    public CraftItemResult[] results = [];
    public Reward[] additionalRewards = [];

    public override void SerializeBody(Serializer se)
    {
        se.SerializeVector(ref results);
        se.SerializeVector(ref additionalRewards);
    }
}

public sealed class CS_CancelToCraftItem() : Packet(CSID.CS_CancelToCraftItem)
{
    public int craftDesignIndex;

    public override void SerializeBody(Serializer se) => se.Serialize(ref craftDesignIndex);
}

public sealed class SC_CancelToCraftItem() : Packet(CSID.SC_CancelToCraftItem)
{
    public E_RESULT result;
    public int craftDesignIndex;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref craftDesignIndex);
    }
}

public sealed class CS_CompleteToCraftItemImmediately() : Packet(CSID.CS_CompleteToCraftItemImmediately)
{
    public int craftDesignIndex;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_CompleteToCraftItemImmediately() : Packet(CSID.SC_CompleteToCraftItemImmediately)
{
    public E_RESULT result;
    public int craftDesignIndex;
    public long remainCoin;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long remainCharCash;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref craftDesignIndex);
        se.Serialize(ref remainCoin);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref remainCharCash);
    }
}

/// <summary>All running crafts.</summary>
public sealed class SC_CraftItemCondition() : Packet(CSID.SC_CraftItemCondition)
{
    public CraftingItem[] progressedCraftingDesigns = [];

    public override void SerializeBody(Serializer se) => se.SerializeVector(ref progressedCraftingDesigns);
}
