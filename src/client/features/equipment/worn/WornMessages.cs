/// <summary>The equipment wanted for one preset.</summary>
public sealed class CS_CharacterEquipSet() : Packet(CSID.CS_CharacterEquipSet)
{
    public long charNo;
    public byte equipSetIdx;
    public EquipPreset equipPreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        equipPreset.Serialize(se);
    }
}

public sealed class SC_CharacterEquipSet() : Packet(CSID.SC_CharacterEquipSet)
{
    public E_RESULT eResult;
    public long charNo;
    public byte equipSetIdx;
    public EquipPreset equipPreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        equipPreset.Serialize(se);
        statusData.Serialize(se);
    }
}

/// <summary>Another character's new equipment, in slot order.</summary>
public sealed class SC_CharacterEquipSetHost() : Packet(CSID.SC_CharacterEquipSetHost)
{
    public long charNo;
    public byte equipSetIdx;
    public bool isVisibleHead;
    public bool isVisibleWing;
    public InvenItem[] invenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        se.Serialize(ref isVisibleHead);
        se.Serialize(ref isVisibleWing);
        se.SerializeRecords(ref invenItemArr, (int)E_CHARACTER_EQUIP_SLOT.MAX);
    }
}

public sealed class CS_CharacterCostumeSet() : Packet(CSID.CS_CharacterCostumeSet)
{
    public long charNo;
    public byte costumeSetIdx;
    public CostumePreset costumePreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref costumeSetIdx);
        costumePreset.Serialize(se);
    }
}

public sealed class SC_CharacterCostumeSet() : Packet(CSID.SC_CharacterCostumeSet)
{
    public E_RESULT eResult;
    public long charNo;
    public byte costumeSetIdx;
    public CostumePreset costumePreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref costumeSetIdx);
        costumePreset.Serialize(se);
        statusData.Serialize(se);
    }
}

public sealed class SC_CharacterCostumeSetHost() : Packet(CSID.SC_CharacterCostumeSetHost)
{
    public long charNo;
    public byte costumeSetIdx;
    public bool[] visible = [];
    public InvenItem[] invenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref costumeSetIdx);
        se.Serialize(ref visible, (int)E_CHARACTER_COSTUME_SLOT.MAX);
        se.SerializeRecords(ref invenItemArr, (int)E_CHARACTER_COSTUME_SLOT.MAX);
    }
}

public sealed class SC_CharacterPetWalkIngSet() : Packet(CSID.SC_CharacterPetWalkIngSet)
{
    public E_RESULT eResult;
    public long charNo;
    public byte petSetIdx;
    public PetPreset petPreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref eResult);
        se.Serialize(ref charNo);
        se.Serialize(ref petSetIdx);
        petPreset.Serialize(se);
        statusData.Serialize(se);
    }
}

public sealed class SC_CharacterPetWalkIngSetHost() : Packet(CSID.SC_CharacterPetWalkIngSetHost)
{
    public long charNo;
    public byte petSetIdx;
    public byte[] visible = [];
    public InvenItem[] invenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref petSetIdx);
        se.Serialize(ref visible, (int)E_CHARACTER_PET_SLOT.MAX);
        se.SerializeRecords(ref invenItemArr, (int)E_CHARACTER_PET_SLOT.MAX);
    }
}

public sealed class CS_CharacterSoulItemEquipSet() : Packet(CSID.CS_CharacterSoulItemEquipSet)
{
    public long charNo;
    public byte equipSetIdx;
    public SoulItemPreset soulItemPreset;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        soulItemPreset.Serialize(se);
    }
}

public sealed class SC_CharacterSoulItemEquipSet() : Packet(CSID.SC_CharacterSoulItemEquipSet)
{
    public E_RESULT result;
    public long charNo;
    public byte equipSetIdx;
    public SoulItemPreset soulItemPreset;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        soulItemPreset.Serialize(se);
        statusData.Serialize(se);
    }
}

public sealed class SC_CharacterSoulItemEquipSetHost() : Packet(CSID.SC_CharacterSoulItemEquipSetHost)
{
    public long charNo;
    public byte equipSetIdx;
    public InvenItem[] invenItemArr = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref equipSetIdx);
        se.SerializeRecords(ref invenItemArr, (int)E_CHARACTER_SOUL_ITEM_SLOT.MAX);
    }
}
