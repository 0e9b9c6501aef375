/// <summary>The equipment wanted for one preset.</summary>
public sealed partial class CS_CharacterEquipSet() : Packet(CSID.CS_CharacterEquipSet)
{
    public long charNo;
    public byte equipSetIdx;
    /// <summary>
    /// Goes out whole, with the serials of all slots and the visibility switches, even when one
    /// slot changes.
    /// </summary>
    public EquipPreset equipPreset;
}

public sealed partial class SC_CharacterEquipSet() : Packet(CSID.SC_CharacterEquipSet)
{
    /// <summary>
    /// Checked before the preset below is cached or worn.
    /// </summary>
    public E_RESULT eResult;
    public long charNo;
    /// <summary>
    /// The preset that the reply is about. If it is not the current one, an ordinary reply is
    /// cached but not worn.
    /// </summary>
    public byte equipSetIdx;
    public EquipPreset equipPreset;
    public StatusList statusData;
}

/// <summary>Another character's new equipment, in slot order.</summary>
public sealed partial class SC_CharacterEquipSetHost() : Packet(CSID.SC_CharacterEquipSetHost)
{
    public long charNo;
    public byte equipSetIdx;
    /// <summary>
    /// The two switches stand on their own, because a relay brings no preset that could hold them.
    /// </summary>
    public bool isVisibleHead;
    public bool isVisibleWing;
    /// <summary>
    /// The length comes from the slot enum, so a slot added there changes the number of elements
    /// here.
    /// </summary>
    [Count((int)E_CHARACTER_EQUIP_SLOT.MAX)] public InvenItem[] invenItemArr = [];
}

public sealed partial class CS_CharacterCostumeSet() : Packet(CSID.CS_CharacterCostumeSet)
{
    public long charNo;
    public byte costumeSetIdx;
    /// <summary>
    /// Made by CreateCostumePreset as a copy, so later changes to the worn costumes do not reach
    /// it.
    /// </summary>
    public CostumePreset costumePreset;
}

public sealed partial class SC_CharacterCostumeSet() : Packet(CSID.SC_CharacterCostumeSet)
{
    public E_RESULT eResult;
    public long charNo;
    public byte costumeSetIdx;
    public CostumePreset costumePreset;
    public StatusList statusData;
}

public sealed partial class SC_CharacterCostumeSetHost() : Packet(CSID.SC_CharacterCostumeSetHost)
{
    public long charNo;
    public byte costumeSetIdx;
    /// <summary>
    /// Has the same length as the items below, one switch for each costume slot.
    /// </summary>
    [Count((int)E_CHARACTER_COSTUME_SLOT.MAX)] public bool[] visible = [];
    [Count((int)E_CHARACTER_COSTUME_SLOT.MAX)] public InvenItem[] invenItemArr = [];
}

public sealed partial class SC_CharacterPetWalkIngSet() : Packet(CSID.SC_CharacterPetWalkIngSet)
{
    public E_RESULT eResult;
    public long charNo;
    public byte petSetIdx;
    public PetPreset petPreset;
    public StatusList statusData;
}

public sealed partial class SC_CharacterPetWalkIngSetHost() : Packet(CSID.SC_CharacterPetWalkIngSetHost)
{
    public long charNo;
    public byte petSetIdx;
    /// <summary>
    /// Bytes and not bools, as in Equipment_Pet, where 1 means visible.
    /// </summary>
    [Count((int)E_CHARACTER_PET_SLOT.MAX)] public byte[] visible = [];
    [Count((int)E_CHARACTER_PET_SLOT.MAX)] public InvenItem[] invenItemArr = [];
}

public sealed partial class CS_CharacterSoulItemEquipSet() : Packet(CSID.CS_CharacterSoulItemEquipSet)
{
    public long charNo;
    public byte equipSetIdx;
    /// <summary>
    /// Filled with serials only when the request is built.
    /// </summary>
    public SoulItemPreset soulItemPreset;
}

public sealed partial class SC_CharacterSoulItemEquipSet() : Packet(CSID.SC_CharacterSoulItemEquipSet)
{
    /// <summary>
    /// Called result here, while the equipment and costume replies call theirs eResult.
    /// </summary>
    public E_RESULT result;
    public long charNo;
    public byte equipSetIdx;
    public SoulItemPreset soulItemPreset;
    public StatusList statusData;
}

public sealed partial class SC_CharacterSoulItemEquipSetHost() : Packet(CSID.SC_CharacterSoulItemEquipSetHost)
{
    public long charNo;
    public byte equipSetIdx;
    /// <summary>
    /// Whole items, where the preset in the reply to one's own request brings serials.
    /// </summary>
    [Count((int)E_CHARACTER_SOUL_ITEM_SLOT.MAX)] public InvenItem[] invenItemArr = [];
}
