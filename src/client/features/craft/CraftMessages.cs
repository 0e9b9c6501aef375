/*
 * Carries crafting between client and server: requests to start, cancel or finish a craft at once,
 * each with a reply that holds a result, and notices about learned, running and completed crafts.
 * Recipes are named by craftDesignIndex, which matches CraftData.Index. The two notices that
 * CraftInformation takes in work differently: SC_CharacterCraft brings changes that are merged
 * into what is known, while SC_CraftItemCondition replaces the running crafts as a whole. Arrays
 * start out empty, so a fresh message can be looped over without a null check.
 */
using BNLib;

/// <summary>A recipe that the character has learned.</summary>
public partial struct CraftDesign : ISerializer<CraftDesign>
{
    public int craftDesignIndex;
    public int expireEpochTime;
}

/// <summary>A running craft.</summary>
public partial struct CraftingItem : ISerializer<CraftingItem>
{
    public int craftDesignIndex;
    /// <summary>
    /// TimeLeft subtracts the present time and clamps the rest to the recipe's time: 90 seconds
    /// ahead in a recipe of 60 shows 01:00, and a moment already past shows 00:00.
    /// </summary>
    public int completeEpochTime;
    public int count;
}

public partial struct CraftItemResult : ISerializer<CraftItemResult>
{
    public int craftDesignIndex;
    public bool isSuccess;
}

public sealed partial class SC_CharacterCraft() : Packet(CSID.SC_CharacterCraft)
{
    public CraftDesign[] activatedCraftDesigns = [];
    public int[] deactivatedCraftDesigns = [];
}

/// <summary>The target is the item to convert; 0 for an ordinary craft.</summary>
public sealed partial class CS_CraftItem() : Packet(CSID.CS_CraftItem)
{
    public int craftDesignIndex;
    /// <summary>
    /// RequestCraft sends the same Count with which it worked out the missing items, so the two
    /// must not be taken from different moments.
    /// </summary>
    public int count;
    public int targetItemSerial;
}

public sealed partial class SC_CraftItem() : Packet(CSID.SC_CraftItem)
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
}

/// <summary>Only announces: the products arrive by a message of their own.</summary>
public sealed partial class SC_CompleteToCraftItem() : Packet(CSID.SC_CompleteToCraftItem)
{
    public CraftItemResult[] results = [];
    public Reward[] additionalRewards = [];
}

public sealed partial class CS_CancelToCraftItem() : Packet(CSID.CS_CancelToCraftItem)
{
    public int craftDesignIndex;
}

public sealed partial class SC_CancelToCraftItem() : Packet(CSID.SC_CancelToCraftItem)
{
    public E_RESULT result;
    public int craftDesignIndex;
}

public sealed partial class CS_CompleteToCraftItemImmediately() : Packet(CSID.CS_CompleteToCraftItemImmediately)
{
    public int craftDesignIndex;
    public int reqUseUserCash;
}

public sealed partial class SC_CompleteToCraftItemImmediately() : Packet(CSID.SC_CompleteToCraftItemImmediately)
{
    public E_RESULT result;
    public int craftDesignIndex;
    public long remainCoin;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long remainCharCash;
}

/// <summary>All running crafts.</summary>
public sealed partial class SC_CraftItemCondition() : Packet(CSID.SC_CraftItemCondition)
{
    /// <summary>
    /// An empty array means that nothing is running.
    /// </summary>
    public CraftingItem[] progressedCraftingDesigns = [];
}
