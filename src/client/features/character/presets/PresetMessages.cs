public sealed partial class CS_CharacterChangePresetIndex() : Packet(CSID.CS_CharacterChangePresetIndex)
{
    public long charNo;
    /// <summary>
    /// ChangePresetIndex lets only values below CurrentPresetCount through to the request.
    /// </summary>
    public E_CHARACTER_PRESET_TYPE changePresetType;
}

public sealed partial class SC_CharacterChangePresetIndex() : Packet(CSID.SC_CharacterChangePresetIndex)
{
    public E_RESULT eResult;
    public long charNo;
    /// <summary>
    /// HandleCharacterChangePreset takes the new index from the presetType in a structure of this
    /// kind.
    /// </summary>
    public Share.CharacterPreset characterPreset;
    public StatusList statusData;
}

/// <summary>Another character has switched its preset.</summary>
public sealed partial class SC_CharacterChangePresetIndexHost() : Packet(CSID.SC_CharacterChangePresetIndexHost)
{
    public long charNo;
    public Share.CharacterPreset characterPreset;
    [Count(2)] public SkillInfo[] specializeActiveSkill = [];
    [Count(3)] public SkillInfo[] specializeChainSkill = [];
    public bool equipVisibleHead;
    /// <summary>
    /// Whole items, one for each slot, whereas characterPreset.equipPreset refers to its items by
    /// serial.
    /// </summary>
    [Count((int)E_CHARACTER_EQUIP_SLOT.MAX)] public InvenItem[] equipInvenItemArr = [];
    [Count((int)E_CHARACTER_COSTUME_SLOT.MAX)] public bool[] costumeVisible = [];
    [Count((int)E_CHARACTER_COSTUME_SLOT.MAX)] public InvenItem[] costumInvenItemArr = [];
    [Count((int)E_CHARACTER_PET_SLOT.MAX)] public byte[] petVisible = [];
    [Count((int)E_CHARACTER_PET_SLOT.MAX)] public InvenItem[] petInvenItemArr = [];
    [Count((int)E_CHARACTER_SOUL_ITEM_SLOT.MAX)] public InvenItem[] soulItemInvenItemArr = [];
}

public sealed partial class CS_CharacterChangePresetGroupIndex() : Packet(CSID.CS_CharacterChangePresetGroupIndex)
{
    public long charNo;
    /// <summary>
    /// Holds the group and the preset bound to it, so one request changes one group.
    /// </summary>
    public BindPreset bindPreset;
}

/// <summary>Brings all bindings, not just the changed one.</summary>
public sealed partial class SC_CharacterChangePresetGroupIndex() : Packet(CSID.SC_CharacterChangePresetGroupIndex)
{
    /// <summary>
    /// The bindings are replaced only on SUCCESSED. FAILED_NOT_USABLE_PRESET shows a message box,
    /// and the old bindings stay.
    /// </summary>
    public E_RESULT result;
    public long charNo;
    /// <summary>
    /// SetBindPresets clears the old bindings before it takes these, so a group that is missing
    /// here falls back to the first preset.
    /// </summary>
    public BindPreset[] bindPreset = [];
}

/// <summary>Follows the selection of a character.</summary>
public sealed partial class SC_CharacterPresetInfo() : Packet(CSID.SC_CharacterPresetInfo)
{
    public long charNo;
    /// <summary>
    /// The same type is also in characterPreset.presetType, which is where
    /// HandleCharacterPresetInfo reads the index.
    /// </summary>
    public E_CHARACTER_PRESET_TYPE presetType;
    public Share.CharacterPreset characterPreset;
    public short presetSize;
    public BindPreset[] bindPreset = [];
}

public sealed partial class CS_CharacterDressAllInfo() : Packet(CSID.CS_CharacterDressAllInfo)
{
    /// <summary>
    /// LoadAllPresetInfo asks for this when the cache lacks a part of any preset within the current
    /// count.
    /// </summary>
    public long charNo;
}

/// <summary>What every preset holds; each list is in the order of the presets.</summary>
public sealed partial class SC_CharacterDressAllInfo() : Packet(CSID.SC_CharacterDressAllInfo)
{
    public E_RESULT result;
    public long charNo;
    public EquipPreset[] equipPreset = [];
    public CostumePreset[] costumPreset = [];
    /// <summary>
    /// IsAllPresetCached does not look at stats; it needs only the other four kinds of list.
    /// </summary>
    public StatusList[] statusList = [];
    public PetPreset[] petPreset = [];
    public SoulItemPreset[] soulItemPreset = [];
}

public sealed partial class CS_ShopBuyCharPresetSlot() : Packet(CSID.CS_ShopBuyCharPresetSlot)
{
    public uint shopProductIndex;
    public ushort orderCount;
    public long charNo;
    public int reqUseUserCash;
}

public sealed partial class SC_ShopBuyCharPresetSlot() : Packet(CSID.SC_ShopBuyCharPresetSlot)
{
    public E_RESULT eResult;
    public uint shopProductIndex;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
    public long charNo;
    public int presetSize;
}
