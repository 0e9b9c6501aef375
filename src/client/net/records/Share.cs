// The client has types of its own by these names; what travels keeps the protocol's namespace.
namespace Share;

public partial struct SpecializeInfo : ISerializer<SpecializeInfo>
{
    public int specializeIndex;
}

/// <summary>Everything a character puts on and learns together. The preset's type travels in four bytes here.</summary>
public partial struct CharacterPreset : ISerializer<CharacterPreset>
{
    public int presetType;
    public EquipPreset equipPreset;
    public CostumePreset costumePreset;
    public PetPreset petPreset;
    public SoulItemPreset soulItemPreset;
    public uint usedItemSetIndex;
    public SkillPreset skillPreset;
    public SpecializePresetData specializePreset;
}
