public sealed class CS_CharacterChangePresetIndex() : Packet(CSID.CS_CharacterChangePresetIndex)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE changePresetType;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref changePresetType);
    }
}

public sealed class SC_CharacterChangePresetIndex() : Packet(CSID.SC_CharacterChangePresetIndex)
{
    public E_RESULT eResult;
    public long charNo;
    public Share.CharacterPreset characterPreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        characterPreset.Serialize(se);
        statusData.Serialize(se);
    }
}

/// <summary>Another character has switched its preset.</summary>
public sealed class SC_CharacterChangePresetIndexHost() : Packet(CSID.SC_CharacterChangePresetIndexHost)
{
    public long charNo;
    public Share.CharacterPreset characterPreset;
    public SkillInfo[] specializeActiveSkill = [];
    public SkillInfo[] specializeChainSkill = [];
    public bool equipVisibleHead;
    public InvenItem[] equipInvenItemArr = [];
    public bool[] costumeVisible = [];
    public InvenItem[] costumInvenItemArr = [];
    public byte[] petVisible = [];
    public InvenItem[] petInvenItemArr = [];
    public InvenItem[] soulItemInvenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        characterPreset.Serialize(se);
        se.SerializeRecords(ref specializeActiveSkill, 2);
        se.SerializeRecords(ref specializeChainSkill, 3);
        se.Serialize(ref equipVisibleHead);
        se.SerializeRecords(ref equipInvenItemArr, (int)E_CHARACTER_EQUIP_SLOT.MAX);
        se.Serialize(ref costumeVisible, (int)E_CHARACTER_COSTUME_SLOT.MAX);
        se.SerializeRecords(ref costumInvenItemArr, (int)E_CHARACTER_COSTUME_SLOT.MAX);
        se.Serialize(ref petVisible, (int)E_CHARACTER_PET_SLOT.MAX);
        se.SerializeRecords(ref petInvenItemArr, (int)E_CHARACTER_PET_SLOT.MAX);
        se.SerializeRecords(ref soulItemInvenItemArr, (int)E_CHARACTER_SOUL_ITEM_SLOT.MAX);
    }
}

public sealed class CS_CharacterChangePresetGroupIndex() : Packet(CSID.CS_CharacterChangePresetGroupIndex)
{
    public long charNo;
    public BindPreset bindPreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        bindPreset.Serialize(se);
    }
}

/// <summary>Brings all bindings, not just the changed one.</summary>
public sealed class SC_CharacterChangePresetGroupIndex() : Packet(CSID.SC_CharacterChangePresetGroupIndex)
{
    public E_RESULT result;
    public long charNo;
    public BindPreset[] bindPreset = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.SerializeVector(ref bindPreset);
    }
}

/// <summary>Follows the selection of a character.</summary>
public sealed class SC_CharacterPresetInfo() : Packet(CSID.SC_CharacterPresetInfo)
{
    public long charNo;
    public E_CHARACTER_PRESET_TYPE presetType;
    public Share.CharacterPreset characterPreset;
    public short presetSize;
    public BindPreset[] bindPreset = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        PackHelper.Serialize(se, ref presetType);
        characterPreset.Serialize(se);
        se.Serialize(ref presetSize);
        se.SerializeVector(ref bindPreset);
    }
}

public sealed class CS_CharacterDressAllInfo() : Packet(CSID.CS_CharacterDressAllInfo)
{
    public long charNo;

    public override void SerializeBody(Serializer se) => se.Serialize(ref charNo);
}

/// <summary>What every preset holds; each list is in the order of the presets.</summary>
public sealed class SC_CharacterDressAllInfo() : Packet(CSID.SC_CharacterDressAllInfo)
{
    public E_RESULT result;
    public long charNo;
    public EquipPreset[] equipPreset = [];
    public CostumePreset[] costumPreset = [];
    public StatusList[] statusList = [];
    public PetPreset[] petPreset = [];
    public SoulItemPreset[] soulItemPreset = [];

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.SerializeVector(ref equipPreset);
        se.SerializeVector(ref costumPreset);
        se.SerializeVector(ref statusList);
        se.SerializeVector(ref petPreset);
        se.SerializeVector(ref soulItemPreset);
    }
}

public sealed class CS_ShopBuyCharPresetSlot() : Packet(CSID.CS_ShopBuyCharPresetSlot)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref orderCount);
        se.Serialize(ref charNo);
        se.Serialize(ref reqUseUserCash);
    }
}

public sealed class SC_ShopBuyCharPresetSlot() : Packet(CSID.SC_ShopBuyCharPresetSlot)
{
    public E_RESULT eResult;
    public uint shopProductIndex;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long charNo;
    public int presetSize;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref shopProductIndex);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
        se.Serialize(ref charNo);
        se.Serialize(ref presetSize);
    }
}
