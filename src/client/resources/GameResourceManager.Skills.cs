/*
 * Finds the skills of a living character, or the preview pair in a class's table row, and asks for
 * the sounds behind each of their triggers at the caller's priority. Both ways end in
 * PreLoadCharacterSkill, which goes through the sound table trigger by trigger. Nothing is
 * returned or remembered here.
 */
using Engine;

// The sounds of skills, loaded before the first blow.
public sealed partial class GameResourceManager
{
    public void PreLoadCharacterResources(CharacterObject? character, LOAD_PRIORITY priority)
    {
        if (!character.Exists() || character.Controllers?.ActiveSkillController is not { } skills)
            return;

        PreLoadCharacterSkills(skills.Attacks, priority);
        PreLoadCharacterSkills(skills.Skills, priority);
        PreLoadCharacterSkill(skills.SkillEvade, priority);
        PreLoadCharacterSkills(skills.SkillSpecialize, priority);
    }

    /// <summary>The two skills that a class shows off with.</summary>
    public void PreLoadCharacterPreviewResources(int characterIndex, LOAD_PRIORITY priority)
    {
        if (CharacterDataTable.instance.GetItemFromPool(characterIndex) is not { } record)
            return;

        PreLoadCharacterSkill(SkillDataTable.instance.GetSkill(record.RefPreviewSkillEffect), priority);
        PreLoadCharacterSkill(SkillDataTable.instance.GetSkill(record.RefPreviewSkillEffect2), priority);
    }

    public void PreLoadCharacterSkill(Skill? skill, LOAD_PRIORITY priority)
    {
        // Lists may hold empty slots and a table lookup may find no skill, so callers pass on what
        // they have and the check is made once here.
        if (skill is null)
            return;

        var sounds = SkillDataTable.instance.RuntimeSkillTriggerHandler.SoundFunctionTable;
        var count = SkillDataTable.instance.GetTriggerCount(skill.Index);
        // A count of 3 visits triggers 0, 1 and 2; without a sound table the condition fails at
        // once.
        for (var trigger = 0; trigger < count && sounds.Exists(); trigger++)
            sounds.Iterate(skill.Index, trigger, (block, entry) => block.Preload(entry, priority));
    }

    private void PreLoadCharacterSkills(IReadOnlyList<Skill?> skills, LOAD_PRIORITY priority)
    {
        for (var i = 0; i < skills.Count; i++)
            PreLoadCharacterSkill(skills[i], priority);
    }
}
