public struct DecompositionItem : ISerializer<DecompositionItem>
{
    public int itemSerial;
    public int itemCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref itemCount);
    }
}

public struct DecompositionItemResult : ISerializer<DecompositionItemResult>
{
    public int itemSerial;
    public int remainItemCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref remainItemCount);
    }
}

public struct ItemCombineLimit : ISerializer<ItemCombineLimit>
{
    public uint itemIndex;
    public int combinedCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemIndex);
        se.Serialize(ref combinedCount);
    }
}

public struct ItemSnStackCount : ISerializer<ItemSnStackCount>
{
    public int itemSerial;
    public ushort stackCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref stackCount);
    }
}

public struct ItemSnRemainStackCount : ISerializer<ItemSnRemainStackCount>
{
    public int itemSerial;
    public ushort stackCount;
    public ushort remainStackCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref stackCount);
        se.Serialize(ref remainStackCount);
    }
}

public struct InvenItemUse : ISerializer<InvenItemUse>
{
    public int itemSerial;
    public ushort wStackCnt;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref wStackCnt);
    }
}

public struct ItemMaterial : ISerializer<ItemMaterial>
{
    public uint dwItemIndex;
    public ushort wItemCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref dwItemIndex);
        se.Serialize(ref wItemCount);
    }
}

public struct FieldItem : ISerializer<FieldItem>
{
    public int slotIndex;
    public byte isValid;
    public Reward reward;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref slotIndex);
        se.Serialize(ref isValid);
        reward.Serialize(se);
    }
}

public struct FieldItemUse : ISerializer<FieldItemUse>
{
    public int slotIndex;
    public short stackCount;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref slotIndex);
        se.Serialize(ref stackCount);
    }
}

public struct TicketSyncInfo : ISerializer<TicketSyncInfo>
{
    public E_TICKET_TYPE ticketType;
    public int tickets;
    public int capacity;
    public int sumOfPurchased;
    public int remainSeconds;

    public void Serialize(Serializer se)
    {
        PackHelper.Serialize(se, ref ticketType);
        se.Serialize(ref tickets);
        se.Serialize(ref capacity);
        se.Serialize(ref sumOfPurchased);
        se.Serialize(ref remainSeconds);
    }
}

/// <summary>A character of the account with everything that the lobby shows of it.</summary>
public struct InvenCharacter : ISerializer<InvenCharacter>
{
    public long charNo;
    public uint charIndex;
    public string charNick;
    public bool deleteReserved;
    public ushort[] pForm;
    public int lv;
    public long exp;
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

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref charIndex);
        se.Serialize(ref charNick);
        se.Serialize(ref deleteReserved);
        se.Serialize(ref pForm, 5);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref invenItemSize);
        se.Serialize(ref runeInvenSize);
        se.Serialize(ref costumeInvenSize);
        se.Serialize(ref petInvenSize);
        se.Serialize(ref soulItemInvenSize);
        se.Serialize(ref presetSize);
        status.Serialize(se);
        characterPreset.Serialize(se);
        charSkill.Serialize(se);
        charItemSet.Serialize(se);
        se.Serialize(ref lastFieldMapIndex);
        se.Serialize(ref freeMagicEnchantLv);
        se.Serialize(ref currentPetIndex);
        se.Serialize(ref moonstoneInvenSize);
        soulSphereEquip.Serialize(se);
    }
}
