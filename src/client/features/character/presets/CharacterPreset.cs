namespace Brask;

/// <summary>The preset that a character has on: what it wears and its skills.</summary>
public sealed class CharacterPreset(InventoryOfCharacter? inventory = null)
{
    private SkillPreset m_SkillPreset;

    public Equipments Equipments { get; } = new(inventory);

    /// <summary>It always has its slots, if empty ones.</summary>
    public SkillPreset SkillPreset
    {
        get
        {
            m_SkillPreset.charSlotSkillArr ??= new SkillInfo[Skill.MAX_CHAR_SLOT_SKILL_SIZE];
            return m_SkillPreset;
        }
        set => m_SkillPreset = value;
    }
}
