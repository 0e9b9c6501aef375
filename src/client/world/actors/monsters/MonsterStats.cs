/*
 * Turns the stat columns of a monster row into entries of a StatusCollection. The setters are
 * generic over IMonsterStats, so ToStats can pass a source row and MonsterObjectData a handle of
 * the block, and both get the same mapping. The collection must hold its stat definitions before a
 * setter is called, because Set passes over a missing one.
 */
using static StatusData;

/// <summary>The stat columns of the monster table, in its source rows and in the block alike.</summary>
public interface IMonsterStats
{
    float Attack { get; }
    float Defence { get; }
    float HP { get; }
    float CriticalRate { get; }
    float AccuracyRate { get; }
    float DefenceResist { get; }
    float EvasionRate { get; }
    float DamageResist { get; }
    float DamageRatioResist { get; }
    float SkillResist { get; }
    float MovingSpeed { get; }
    E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; }
    int AttributeDamageResist { get; }
    int AttributeDamageResistRatio { get; }
}

/// <summary>Which column is which stat. It touches no loaded table, so the server uses it too.</summary>
public static class MonsterStats
{
    /// <summary>All stats of a monster, in the order of their definitions.</summary>
    public static float[] ToStats(this MonsterRawDataRecord row, List<StatusData> definitions)
    {
        // Filled anew for each row, so no value carries over between monsters. The result has one
        // total per entry of the collection.
        var status = new StatusCollection();
        status.AddItemRange(definitions);
        status.SetMonsterStatus(row);
        status.SetMonsterAttribute(row);
        return [.. status.List.Select(static stat => stat.Value_Total)];
    }

    public static void SetMonsterStatus<T>(this StatusCollection status, T row) where T : IMonsterStats
    {
        status.Set(StatusTypes.Attack, row.Attack);
        status.Set(StatusTypes.Defence, row.Defence);
        status.Set(StatusTypes.HP, row.HP);
        status.Set(StatusTypes.CriticalRatio, row.CriticalRate);
        status.Set(StatusTypes.AccuracyRatio, row.AccuracyRate);
        // Column and stat differ in name here: DefenceResist fills DefEffectIgnore, and
        // SkillResist below fills SkillDamageRatioResist.
        status.Set(StatusTypes.DefEffectIgnore, row.DefenceResist);
        status.Set(StatusTypes.EvasionRatio, row.EvasionRate);
        status.Set(StatusTypes.DamageResist, row.DamageResist);
        status.Set(StatusTypes.DamageRatioResist, row.DamageRatioResist);
        status.Set(StatusTypes.SkillDamageRatioResist, row.SkillResist);
        status.Set(StatusTypes.MovingSpeed, row.MovingSpeed);
    }

    /// <summary>A monster resists the damage of its own attribute.</summary>
    public static void SetMonsterAttribute<T>(this StatusCollection status, T row) where T : IMonsterStats
    {
        // The pattern fails on null, so an attribute without a pair leaves the collection as it
        // was. For DRAGON with the columns 20 and 5, the dragon resistance is set from 20 and its
        // rate from 5.
        if (Resistances(row.AttributeOptionType) is not var (resist, resistRate))
            return;

        status.Set(resist, row.AttributeDamageResist);
        status.Set(resistRate, row.AttributeDamageResistRatio);
    }

    /// <summary>
    /// An attribute added to the enum needs an arm here, or its two resistance columns have no
    /// effect.
    /// </summary>
    private static (StatusTypes, StatusTypes)? Resistances(E_ATTRIBUTE_OPTION_TYPE attribute) => attribute switch
    {
        E_ATTRIBUTE_OPTION_TYPE.BEAST => (StatusTypes.ATTRIBUTE_BEAST_DAM_RESIST, StatusTypes.ATTRIBUTE_BEAST_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.DEVIL => (StatusTypes.ATTRIBUTE_DEVIL_DAM_RESIST, StatusTypes.ATTRIBUTE_DEVIL_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.SPIRIT => (StatusTypes.ATTRIBUTE_SPIRIT_DAM_RESIST, StatusTypes.ATTRIBUTE_SPIRIT_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.DRAGON => (StatusTypes.ATTRIBUTE_DRAGON_DAM_RESIST, StatusTypes.ATTRIBUTE_DRAGON_DAM_RESIST_RATE),
        _ => null,
    };

    /// <summary>
    /// The indexer gives null for a stat without a definition, and the value is then dropped
    /// without an error.
    /// </summary>
    private static void Set(this StatusCollection status, StatusTypes type, float roughValue) => status[type]?.SetRoughValue(roughValue, true);
}
