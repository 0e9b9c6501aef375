public sealed class CS_SoulItemEnchant() : Packet(CSID.CS_SoulItemEnchant)
{
    public int itemSerial;
    public int nextEnchantLevel;
    public int materialItemSerial;
    public int materialItemCount;
    public bool isUseScroll;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref itemSerial);
        se.Serialize(ref nextEnchantLevel);
        se.Serialize(ref materialItemSerial);
        se.Serialize(ref materialItemCount);
        se.Serialize(ref isUseScroll);
    }
}

public sealed class SC_SoulItemEnchant() : Packet(CSID.SC_SoulItemEnchant)
{
    public E_RESULT result;
    public bool isSuccessEnchant;
    public bool isDeleteTargetItem;
    public int itemSerial;
    public int newEnchantLevel;
    public long remainCoin;
    public int materialItemSerial;
    public int materialItemRemainCount;
    public int scrollItemSerial;
    public int scrollItemRemainCount;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref isSuccessEnchant);
        se.Serialize(ref isDeleteTargetItem);
        se.Serialize(ref itemSerial);
        se.Serialize(ref newEnchantLevel);
        se.Serialize(ref remainCoin);
        se.Serialize(ref materialItemSerial);
        se.Serialize(ref materialItemRemainCount);
        se.Serialize(ref scrollItemSerial);
        se.Serialize(ref scrollItemRemainCount);
    }
}

/// <summary>A destroyed soul item has left the presets that held it.</summary>
public sealed class SC_CharacterSoulItemUnequipAllSet() : Packet(CSID.SC_CharacterSoulItemUnequipAllSet)
{
    public E_RESULT result;
    public long charNo;
    public byte currentPresetIdx;
    public StatusList currentPresetStatusData;
    public SoulItemPreset[] soulItemPresetArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref currentPresetIdx);
        currentPresetStatusData.Serialize(se);
        se.SerializeVector(ref soulItemPresetArr);
    }
}

public sealed class CS_CharacterSoulSphereEnchant() : Packet(CSID.CS_CharacterSoulSphereEnchant)
{
    public E_CHARACTER_SOUL_SPHERE_SLOT soulSphereType;
    public int soulSphereSlotIndex;
    public int soulSphereSlotNextLevel;
    public SoulSphereSlotEnchantMaterialItem[] materialItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref soulSphereType);
        se.Serialize(ref soulSphereSlotIndex);
        se.Serialize(ref soulSphereSlotNextLevel);
        se.SerializeVector(ref materialItemArr);
    }
}

public sealed class SC_CharacterSoulSphereEnchant() : Packet(CSID.SC_CharacterSoulSphereEnchant)
{
    public E_RESULT result;
    public E_CHARACTER_SOUL_SPHERE_SLOT soulSphereType;
    public int soulSphereSlotIndex;
    public int soulSphereSlotNewLevel;
    public long remainCoin;
    public SoulSphereSlotEnchantMaterialItem[] remainMaterialItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref soulSphereType);
        se.Serialize(ref soulSphereSlotIndex);
        se.Serialize(ref soulSphereSlotNewLevel);
        se.Serialize(ref remainCoin);
        se.SerializeVector(ref remainMaterialItemArr);
    }
}

public sealed class CS_SoulItemEnchantTopLevelCharacterList() : Packet(CSID.CS_SoulItemEnchantTopLevelCharacterList)
{
    public override void SerializeBody(Serializer se) { }
}

public sealed class SC_SoulItemEnchantTopLevelCharacterList() : Packet(CSID.SC_SoulItemEnchantTopLevelCharacterList)
{
    public E_RESULT result;

    /// <summary>The best comes last.</summary>
    public SoulItemEnchantTopLevelCharacter[] topLevelCharacterList = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.SerializeVector(ref topLevelCharacterList);
    }
}

public struct SoulItemEnchantTopLevelCharacter : ISerializer<SoulItemEnchantTopLevelCharacter>
{
    public string charNick;
    public int itemIndex;
    public int enchantLevel;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNick);
        se.Serialize(ref itemIndex);
        se.Serialize(ref enchantLevel);
    }
}
