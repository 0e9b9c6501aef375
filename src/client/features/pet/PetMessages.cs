/// <summary>The serials of what a pet wears, by <see cref="E_PET_EQUIP_SLOT"/>; 0 is an empty slot.</summary>
public partial struct PetEquipSet : ISerializer<PetEquipSet>
{
    [Count((int)E_PET_EQUIP_SLOT.MAX)] public int[] snArr;
}

public partial struct PetEquipInfo : ISerializer<PetEquipInfo>
{
    public int petSn;
    public PetEquipSet petEquipSet;
}

/// <summary>How far a character has collected a set of pets.</summary>
public partial record struct PetSetInfo : ISerializer<PetSetInfo>
{
    public uint setIndex;
    public PetSetType collectedSetType;

    /// <summary>The stage whose stats count.</summary>
    public PetSetType usedSetType;
    public bool newFlag;
}

/// <summary>Chooses the pet that walks with a preset, and whether it is seen.</summary>
public sealed partial class CS_CharacterPetWalkIngSet() : Packet(CSID.CS_CharacterPetWalkIngSet)
{
    public long charNo;
    public byte petSetIdx;
    public PetPreset petPreset;
}

public sealed partial class CS_PetGrowLv() : Packet(CSID.CS_PetGrowLv)
{
    public int itemSerialMain;
    public ItemSnStackCount[] itemMaterialArr = [];
}

public sealed partial class SC_PetGrowLv() : Packet(CSID.SC_PetGrowLv)
{
    public E_RESULT eResult;
    public int itemSerialMain;
    public int lv;
    public long exp;
    public long remainCoin;
    public ItemSnRemainStackCount[] itemMaterialArr = [];
}

public sealed partial class SC_PetSetCollectionInfo() : Packet(CSID.SC_PetSetCollectionInfo)
{
    public PetSetInfo[] vec = [];
}

/// <summary>A set has reached another stage.</summary>
public sealed partial class SC_PetSetInfo() : Packet(CSID.SC_PetSetInfo)
{
    public uint setIndex;
    public PetSetType collectedSetType;
}

/// <summary>Lets the next stage of a set count.</summary>
public sealed partial class CS_SelectPetSetType() : Packet(CSID.CS_SelectPetSetType)
{
    public uint selectSetIndex;
}

public sealed partial class SC_SelectPetSetType() : Packet(CSID.SC_SelectPetSetType)
{
    public E_RESULT result;
    public uint setIndex;
    public PetSetType usedType;
}

public sealed partial class CS_PetEquipSet() : Packet(CSID.CS_PetEquipSet)
{
    public int petSn;
    public PetEquipSet equipSet;
}

public sealed partial class SC_PetEquipSet() : Packet(CSID.SC_PetEquipSet)
{
    public E_RESULT eResult;
    public int petSn;
    public PetEquipSet equipSet;
    public long charNo;
}

/// <summary>Says what these pets wear; others stay as they are.</summary>
public sealed partial class SC_PetEquipInfoList() : Packet(CSID.SC_PetEquipInfoList)
{
    public PetEquipInfo[] petEquipInfoList = [];
}
