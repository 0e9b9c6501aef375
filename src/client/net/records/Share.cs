// The client has types of its own by these names; what travels keeps the protocol's namespace.
namespace Share;

public struct SpecializeInfo : ISerializer<SpecializeInfo>
{
    public int specializeIndex;

    public void Serialize(Serializer se) => se.Serialize(ref specializeIndex);
}

/// <summary>Everything a character puts on and learns together. The preset's type travels in four bytes here.</summary>
public struct CharacterPreset : ISerializer<CharacterPreset>
{
    public int presetType;
    public EquipPreset equipPreset;
    public CostumePreset costumePreset;
    public PetPreset petPreset;
    public SoulItemPreset soulItemPreset;
    public uint usedItemSetIndex;
    public SkillPreset skillPreset;
    public SpecializePresetData specializePreset;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref presetType);
        equipPreset.Serialize(se);
        costumePreset.Serialize(se);
        petPreset.Serialize(se);
        soulItemPreset.Serialize(se);
        se.Serialize(ref usedItemSetIndex);
        skillPreset.Serialize(se);
        specializePreset.Serialize(se);
    }
}
