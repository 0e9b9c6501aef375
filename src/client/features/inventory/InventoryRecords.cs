public partial struct DecompositionItem : ISerializer<DecompositionItem>
{
    public int itemSerial;
    /// <summary>
    /// An int, whereas the other item records here count stacks in a ushort or short.
    /// </summary>
    public int itemCount;
}

public partial struct DecompositionItemResult : ISerializer<DecompositionItemResult>
{
    public int itemSerial;
    /// <summary>
    /// What is left of the item, not what was taken.
    /// </summary>
    public int remainItemCount;
}

public partial struct ItemCombineLimit : ISerializer<ItemCombineLimit>
{
    public uint itemIndex;
    /// <summary>
    /// Counted by item index, so all stacks of the same item share it.
    /// </summary>
    public int combinedCount;
}

public partial struct ItemSnStackCount : ISerializer<ItemSnStackCount>
{
    public int itemSerial;
    public ushort stackCount;
}

public partial struct ItemSnRemainStackCount : ISerializer<ItemSnRemainStackCount>
{
    public int itemSerial;
    public ushort stackCount;
    /// <summary>
    /// Carried besides stackCount, so a reader need not know the former stack size.
    /// </summary>
    public ushort remainStackCount;
}

public partial struct InvenItemUse : ISerializer<InvenItemUse>
{
    public int itemSerial;
    public ushort wStackCnt;
}

public partial struct ItemMaterial : ISerializer<ItemMaterial>
{
    public uint dwItemIndex;
    public ushort wItemCount;
}

public partial struct FieldItem : ISerializer<FieldItem>
{
    public int slotIndex;
    /// <summary>
    /// A byte rather than a bool, so it has to be compared with a number.
    /// </summary>
    public byte isValid;
    public Reward reward;
}

public partial struct FieldItemUse : ISerializer<FieldItemUse>
{
    public int slotIndex;
    /// <summary>
    /// Signed, so its limit is 32767 and not the 65535 of the ushort counts.
    /// </summary>
    public short stackCount;
}

public partial struct TicketSyncInfo : ISerializer<TicketSyncInfo>
{
    public E_TICKET_TYPE ticketType;
    public int tickets;
    public int capacity;
    public int sumOfPurchased;
    /// <summary>
    /// A span in seconds, not a point in time; it is right only for the moment it was sent.
    /// </summary>
    public int remainSeconds;
}

/// <summary>A character of the account with everything that the lobby shows of it.</summary>
public partial struct InvenCharacter : ISerializer<InvenCharacter>
{
    public long charNo;
    public uint charIndex;
    /// <summary>
    /// Null in a default struct, since these records have no initialisers.
    /// </summary>
    public string charNick;
    public bool deleteReserved;
    /// <summary>
    /// The length is fixed at five instead of coming from a count field; a default struct has null
    /// here.
    /// </summary>
    [Count(5)] public ushort[] pForm;
    public int lv;
    public long exp;
    /// <summary>
    /// Each kind of bag has its own size, and the one for moonstones stands further down.
    /// </summary>
    public short invenItemSize;
    public short runeInvenSize;
    public short costumeInvenSize;
    public short petInvenSize;
    public short soulItemInvenSize;
    public short presetSize;
    public StatusList status;
    public Share.CharacterPreset characterPreset;
    public CharSkill charSkill;
    public CharItemSet charItemSet;
    public uint lastFieldMapIndex;
    public byte freeMagicEnchantLv;
    public uint currentPetIndex;
    public short moonstoneInvenSize;
    public SoulSphereEquip soulSphereEquip;
}
