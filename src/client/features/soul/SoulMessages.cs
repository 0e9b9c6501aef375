public sealed partial class CS_SoulItemEnchant() : Packet(CSID.CS_SoulItemEnchant)
{
    public int itemSerial;
    /// <summary>
    /// The level asked for, not the present one: for an item at level 4, CreatePacket sends the
    /// level of the row found for 5.
    /// </summary>
    public int nextEnchantLevel;
    /// <summary>
    /// CreatePacket puts Invalid_Serial here when the inventory has no stack of the material.
    /// </summary>
    public int materialItemSerial;
    public int materialItemCount;
    /// <summary>
    /// Taken from CanUseLuckyScroll, which can only be switched on while there are enough scrolls.
    /// </summary>
    public bool isUseScroll;
}

public sealed partial class SC_SoulItemEnchant() : Packet(CSID.SC_SoulItemEnchant)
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
}

/// <summary>A destroyed soul item has left the presets that held it.</summary>
public sealed partial class SC_CharacterSoulItemUnequipAllSet() : Packet(CSID.SC_CharacterSoulItemUnequipAllSet)
{
    /// <summary>
    /// The presets are updated on SUCCESSED only; other values are just logged.
    /// </summary>
    public E_RESULT result;
    public long charNo;
    /// <summary>
    /// Travels as a byte; the handler casts it to E_CHARACTER_PRESET_TYPE.
    /// </summary>
    public byte currentPresetIdx;
    public StatusList currentPresetStatusData;
    /// <summary>
    /// Starts as an empty array, so a new message can be walked through without a null check.
    /// </summary>
    public SoulItemPreset[] soulItemPresetArr = [];
}

public sealed partial class CS_CharacterSoulSphereEnchant() : Packet(CSID.CS_CharacterSoulSphereEnchant)
{
    public E_CHARACTER_SOUL_SPHERE_SLOT soulSphereType;
    public int soulSphereSlotIndex;
    public int soulSphereSlotNextLevel;
    public SoulSphereSlotEnchantMaterialItem[] materialItemArr = [];
}

public sealed partial class SC_CharacterSoulSphereEnchant() : Packet(CSID.SC_CharacterSoulSphereEnchant)
{
    /// <summary>
    /// Decides whether the reply reaches SoulSphereAmplifyInfo or only the log; the request is
    /// unlocked in both cases.
    /// </summary>
    public E_RESULT result;
    public E_CHARACTER_SOUL_SPHERE_SLOT soulSphereType;
    public int soulSphereSlotIndex;
    public int soulSphereSlotNewLevel;
    public long remainCoin;
    public SoulSphereSlotEnchantMaterialItem[] remainMaterialItemArr = [];
}

public sealed class CS_SoulItemEnchantTopLevelCharacterList() : Packet(CSID.CS_SoulItemEnchantTopLevelCharacterList)
{
    /// <summary>
    /// The request has no fields of its own, so there is nothing to write.
    /// </summary>
    public override void SerializeBody(Serializer se) { }
}

public sealed partial class SC_SoulItemEnchantTopLevelCharacterList() : Packet(CSID.SC_SoulItemEnchantTopLevelCharacterList)
{
    /// <summary>
    /// Must be SUCCESSED before the list below is shown.
    /// </summary>
    public E_RESULT result;

    /// <summary>The best comes last.</summary>
    public SoulItemEnchantTopLevelCharacter[] topLevelCharacterList = [];
}

public partial struct SoulItemEnchantTopLevelCharacter : ISerializer<SoulItemEnchantTopLevelCharacter>
{
    /// <summary>
    /// Null in a default value of this struct, as it has no initializer.
    /// </summary>
    public string charNick;
    public int itemIndex;
    public int enchantLevel;
}
