/*
 * Fills the controller of a displayed model with skills in three ways: from its class record or
 * presets at character creation, from a list that the caller hands over, or from its weapon and
 * the encyclopaedia table. Each way sets the lists first and rebuilds the lookup maps afterwards,
 * since the maps are made from the lists. The two creation ways end in FinishDemonstration, which
 * also sets the preview skills and warms up effects. An owner that is no character with a record
 * leaves the controller as it was.
 */
using Engine;

// The skills of the models on the character screens.
public sealed partial class ActiveSkillController
{
    public void InitCreateCharacterActiveSkill()
    {
        if (Owner is not CharacterObject { CharacterData: { Record: { } record } data })
            return;

        m_Skills.Clear();
        if (data.CharacterNumber != 0)
        {
            AddPresetSlots(data);
        }
        else
        {
            Fill(m_Skills, [.. record.RefSkillIndexList]);
            if (FindTransformingClass(record) is { RefTransformSkillIndexList: [var transform, ..] })
                (SkillAwakenTransform, SkillLevelDataAwakenTransform) = Entry(transform);
        }
        FinishDemonstration(record);
    }

    /// <param name="skills">Becomes the list of slots itself.</param>
    public void InitCreateCharacterActiveSkill(List<Skill?> skills, Skill? skillAwakenTransform, Skill? skillAwakenTransformAttack)
    {
        if (Owner is not CharacterObject { CharacterData.Record: { } record })
            return;

        m_Skills.Skills = skills;
        SkillLevelDatas.Clear();
        // Levels are matched to skills by position, so an empty slot needs an entry too: [A, null,
        // B] gives A's level 1, a default handle, B's level 1.
        SkillLevelDatas.AddRange(skills.Select(static skill => skill is null ? default : Table.GetSkillLevelData(skill.Index, 1)));
        if (skillAwakenTransform is not null)
            (SkillAwakenTransform, SkillLevelDataAwakenTransform) = Entry(skillAwakenTransform.Index);
        if (skillAwakenTransformAttack is not null)
            (SkillAwakenTransformAttack, SkillLevelDataAwakenTransformAttack) = Entry(skillAwakenTransformAttack.Index);
        FinishDemonstration(record);
    }

    /// <summary>The set of a model in the encyclopaedia.</summary>
    public void InitPreviewActiveSkill()
    {
        if (Owner is not CharacterObject { CharacterData.Record: { } record })
            return;

        var weapon = UserDataStorage.WikiModelInfo.Value.GetModelEquipedItem(E_CHARACTER_EQUIP_SLOT.WEAPON);
        if (weapon.IsNull)
            weapon = ItemDataTable.instance.GetItemFromPool(record.RefItemIndexWeapon);
        SetAttacks(weapon);
        SetEvade(weapon);

        var shown = WikiSkillDataTable.instance.Get(record.Index);
        int[] slots =
            [weapon.IsNull ? 0 : weapon.refSkillIndex1, shown?.SkillIndex1 ?? 0, shown?.SkillIndex2 ?? 0, shown?.SkillIndex3 ?? 0];
        // Zeros are dropped, so the slots close up: 0, 11, 12, 0 becomes 11, 12 and the first
        // table skill takes the first slot.
        Fill(m_Skills, [.. slots.Where(static index => index > 0)]);
        InitCooldown();
        RebuildMaps();
    }

    public static void WarmUpPrefab(EffectTriggerDataBlock datablock, int offset) => datablock.WarmUpPrefab(offset);

    /// <summary>A class of the third grade shows its own transformation, one of the second that of the class it first leads to.</summary>
    private static CharacterDataRecord? FindTransformingClass(CharacterDataRecord record)
    {
        var classes = CharacterDataTable.instance;
        // A class of the second grade that leads to no third one falls through to null, as does
        // any other grade.
        return classes.GetCharacterDataTree(record.Index) switch
        {
            { Grade: AwakenGrade.Grade_3 } => record,
            { Grade: AwakenGrade.Grade_2 } tree when tree.GetLeapCharDataTress(true, AwakenGrade.Grade_3) is [var leap, ..] =>
                classes.GetItemFromPool(leap.CharacterIndex),
            _ => null,
        };
    }

    private void FinishDemonstration(CharacterDataRecord record)
    {
        // Set before RebuildMaps, which binds both preview skills to the EmotionSelect animation
        // states.
        SkillPreview = Table.GetSkill(record.RefPreviewSkillEffect);
        SkillPreview2 = Table.GetSkill(record.RefPreviewSkillEffect2);
        InitCooldown();
        RebuildMaps();
        InitSkillCoolDownTime();

        var effects = Table.RuntimeSkillTriggerHandler.EffectFunctionTable;
        if (!effects.Exists() || !EffectManager.instance.Exists())
            return;

        // OfType passes over the empty slots. Only slot skills are warmed up here, not the attacks
        // or the transformation.
        foreach (var skill in Skills.OfType<Skill>())
        {
            for (var trigger = 0; trigger < Table.GetTriggerCount(skill.Index); trigger++)
                effects.Iterate(skill.Index, trigger, WarmUpPrefab);
        }
    }
}
