/// <summary>Whatever can tell the amount of a stat.</summary>
public interface IStatusReader
{
    /// <summary>0 for a stat that it does not have.</summary>
    float GetValue(StatusData.StatusTypes statusType);
}

public sealed partial class StatusCollection : IStatusReader;

/// <summary>All that the damage formulas know of an attacker or a target. Client and server each fill it from their own actors.</summary>
public readonly record struct Combatant
{
    public required IStatusReader Stats { get; init; }
    public required LivingObjectTypes ObjectType { get; init; }

    /// <summary>A player is behind it.</summary>
    public bool IsUser { get; init; }
    public int TotalAttack { get; init; }
    public int TotalDefence { get; init; }

    /// <summary>The share of a player's or bot's damage that a character or bot takes; in the arena, its arena rate.</summary>
    public float PVPDamageRate { get; init; }

    /// <summary>It is blinded: every blow of its own misses.</summary>
    public bool ZeroAccuracy { get; init; }
    public MonsterTraits Monster { get; init; }

    public bool IsMob => ObjectType == LivingObjectTypes.Monster;
    public bool IsUserOrBot => IsUser || ObjectType == LivingObjectTypes.Bot;
}

/// <summary>The columns of a monster's row that bear on damage; all zero for other actors.</summary>
public readonly record struct MonsterTraits(
    E_MOB_TYPE Type,
    int UserAppearanceMonsterIndex = 0,
    E_ATTRIBUTE_OPTION_TYPE AttributeOptionType = 0,
    int OptimalAttackLower = 0,
    int OptimalAttackUpper = 0,
    int OptimalDefenceLower = 0,
    int OptimalDefenceUpper = 0,
    int AttributeOptimalAtkLower = 0,
    int AttributeOptimalAtkUpper = 0)
{
    public static MonsterTraits Of(MonsterDataRecordBlock.Handle row) => row.IsNull ? default : new(
        row.Type, row.UserAppearanceMonsterIndex, row.AttributeOptionType, row.OptimalAttackLower, row.OptimalAttackUpper,
        row.OptimalDefenceLower, row.OptimalDefenceUpper, row.AttributeOptimalAtkLower, row.AttributeOptimalAtkUpper);
}

/// <summary>The columns of a skill and of its level that bear on damage.</summary>
public readonly record struct SkillDamage(E_SKILL_TYPE Type, int Damage, int DamagePVP, int DamageStatic = 0, int SkillDamageCount = 0)
{
    public static SkillDamage Of(Skill skill, SkillLevelData level) =>
        new((E_SKILL_TYPE)skill.Type, level.Damage, level.DamagePVP, level.DamageStatic, skill.SkillDamageCount);

    public static SkillDamage Of(Skill skill, SkillLevelDataBlock.Handle level) =>
        new((E_SKILL_TYPE)skill.Type, level.Damage, level.DamagePVP, level.DamageStatic, skill.SkillDamageCount);
}

/// <summary>One blow, before the target's states absorb any of it.</summary>
public readonly record struct DamageResult(int Damage, int HpStolen = 0, bool IsCritical = false, bool IsMiss = false);
