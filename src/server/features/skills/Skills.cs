namespace Server;

/// <summary>The skills in a character's slots: the first four of its class, each from the level at which its slot opens.</summary>
internal sealed class Skills : Feature
{
    public static IEnumerable<int> FirstLevels(params int[] skills) => skills.Where(skill => skill > 0).Select(skill => SkillLevelData.MakeKey(skill, 1));

    protected override void Register()
    {
        Fills<Loadout>(AddSlots);
        Fills((Character character, ref Share.CharacterPreset preset) => preset.skillPreset = PresetOf(character));
        Fills((Character character, ref FieldCharacter record) => record.skillPreset = PresetOf(character));
        Fills((Character character, ref SC_CharacterLevelup notice) => notice.charAllSlotSkill = SlotsOf(character));
    }

    private SkillInfo[] SlotsOf(Character character)
    {
        var (characterClass, level) = (Tables.Find<CharacterDataRecord>(character.Class)!, World.Get<Stats>().LevelRowOf(character));
        var slots = new SkillInfo[Skill.MAX_CHAR_SLOT_SKILL_SIZE];
        for (var slot = 0; slot < slots.Length; slot++)
        {
            if (level.GetSkillIndex(slot + 1) is > 0 and var skill && level.Level >= characterClass.GetSkillSlotOpenLevel(slot))
                slots[slot] = new SkillInfo { index = skill, levelIndex = SkillLevelData.MakeKey(skill, 1) };
        }
        return slots;
    }

    private SkillPreset PresetOf(Character character) => new() { isUseSkillPreset = true, charSlotSkillArr = SlotsOf(character) };

    private void AddSlots(Character character, ref Loadout loadout)
    {
        foreach (var level in SlotsOf(character).Select(slot => Tables.Find<SkillLevelData>(slot.levelIndex)).OfType<SkillLevelData>())
        {
            loadout.Skills.Add(level.Index);
            loadout.SkillDamagePerSecond += level.DRPS;
        }
    }
}
