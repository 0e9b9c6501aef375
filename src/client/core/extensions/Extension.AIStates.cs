namespace Brask;

// Classes of AI states, and the skill slots that belong to them.
public static partial class Extension
{
    public static bool IsAttack(this AIStateTypes state) => state is >= AIStateTypes.Attack and <= AIStateTypes.Attack4;

    public static bool IsSkill(this AIStateTypes state) => state is (>= AIStateTypes.Skill01 and <= AIStateTypes.Skill10) or AIStateTypes.AwakenTransformAttack;

    public static bool IsSpecialSkill(this AIStateTypes state) => state is AIStateTypes.SpecialSkill01 or AIStateTypes.SpecialSkill02;

    public static bool IsAIStateAttackAndSkill(this AIStateTypes state) => state is >= AIStateTypes.Attack and <= AIStateTypes.SpecializeSiege;

    /// <summary>A state without a slot of its own, and each step of a combo, gives the first attack.</summary>
    public static ActiveSkillTypes ToActiveSkillTypes(this AIStateTypes state) => state switch
    {
        >= AIStateTypes.Skill01 and <= AIStateTypes.Skill10 => ActiveSkillTypes.Skill01 + (state - AIStateTypes.Skill01),
        AIStateTypes.SpecialSkill01 => ActiveSkillTypes.SpecialSkill1,
        AIStateTypes.SpecialSkill02 => ActiveSkillTypes.SpecialSkill2,
        AIStateTypes.Evade => ActiveSkillTypes.Evade,
        AIStateTypes.SkillFury => ActiveSkillTypes.SkillFury,
        AIStateTypes.AwakenTransform => ActiveSkillTypes.AwakenTransform,
        AIStateTypes.AwakenTransformAttack => ActiveSkillTypes.AwakenTransformAttack,
        _ => ActiveSkillTypes.Attack1,
    };

    /// <summary>Not quite the reverse: the transformation's attack, too, gives <see cref="AIStateTypes.Attack"/>.</summary>
    public static AIStateTypes ToAiStateTypes(this ActiveSkillTypes slot) => slot switch
    {
        >= ActiveSkillTypes.Skill01 and <= ActiveSkillTypes.Skill10 => AIStateTypes.Skill01 + (slot - ActiveSkillTypes.Skill01),
        ActiveSkillTypes.SpecialSkill1 => AIStateTypes.SpecialSkill01,
        ActiveSkillTypes.SpecialSkill2 => AIStateTypes.SpecialSkill02,
        ActiveSkillTypes.Evade => AIStateTypes.Evade,
        ActiveSkillTypes.SkillFury => AIStateTypes.SkillFury,
        ActiveSkillTypes.AwakenTransform => AIStateTypes.AwakenTransform,
        _ => AIStateTypes.Attack,
    };
}
