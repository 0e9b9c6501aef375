/*
 * Describes the rows of the monster table and of the appearance table, and looks them up by index.
 * MonsterDataTable loads its block at the first request, finds the handle, and for a monster with
 * a user appearance follows the link from appearance row to character class to take over that
 * class's prefab. MonsterObjectData then copies its fields from the handle. The appearance table
 * is not loaded by that lookup, so LoadPool has to run before it for the prefab to be replaced.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Brask.DataTypes;

/// <summary>A kind of monster in the table's source. The client reads it through <see cref="MonsterDataRecordBlock"/>.</summary>
[Table("TBL_MOB", CSVOnly = true)]
public sealed class MonsterRawDataRecord : IMonsterStats
{
    /// <summary>
    /// SetTableData copies it to the monster's ID, which FindMonsterByFieldObjectID compares.
    /// Several monsters in a scene can share it, unlike the field object index.
    /// </summary>
    [CSVFieldInfo("mob_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string Description { get; set; } = "";
    /// <summary>
    /// Gives way to the prefab of a character class when UserAppearanceMonsterIndex leads to one.
    /// </summary>
    [CSVFieldInfo("prefab_name")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("armor_type")] public ArmorTypes ArmorType { get; set; }
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("text_nick", Localize = true)] public string MonsterNickName { get; set; } = "";
    /// <summary>
    /// FIELD_BOSS makes WhenStarted set the avoidance priority of a monster with a navigation agent
    /// to 0.
    /// </summary>
    [CSVFieldInfo("type")] public E_MOB_TYPE Type { get; set; }
    /// <summary>
    /// Stored as a plain number and cast to E_REALM by MonsterObject, so the values must agree with
    /// that enum.
    /// </summary>
    [CSVFieldInfo("realm")] public int Realm { get; set; }
    [CSVFieldInfo("monster_property")] public int MonsterPropertyFlag { get; set; }
    [CSVFieldInfo("ai_script")] public string AIScriptFile { get; set; } = "";
    /// <summary>
    /// InitData applies it to all three axes of the model alike.
    /// </summary>
    [CSVFieldInfo("scale", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float Scale { get; set; }
    [CSVFieldInfo("status_chase_range")] public float ChaseRange { get; set; }
    /// <summary>
    /// This and the following skill columns refer to rows of Skill, one column for each slot.
    /// </summary>
    [CSVFieldInfo("skill_attack1", FKPath = typeof(Skill))] public int Attack01 { get; set; }
    [CSVFieldInfo("skill_attack2", FKPath = typeof(Skill))] public int Attack02 { get; set; }
    [CSVFieldInfo("skill_attack3", FKPath = typeof(Skill))] public int Attack03 { get; set; }
    [CSVFieldInfo("skill_attack4", FKPath = typeof(Skill))] public int Attack04 { get; set; }
    [CSVFieldInfo("skill01", FKPath = typeof(Skill))] public int Skill01 { get; set; }
    [CSVFieldInfo("skill02", FKPath = typeof(Skill))] public int Skill02 { get; set; }
    [CSVFieldInfo("skill03", FKPath = typeof(Skill))] public int Skill03 { get; set; }
    [CSVFieldInfo("skill04", FKPath = typeof(Skill))] public int Skill04 { get; set; }
    [CSVFieldInfo("skill05", FKPath = typeof(Skill))] public int Skill05 { get; set; }
    [CSVFieldInfo("skill06", FKPath = typeof(Skill))] public int Skill06 { get; set; }
    [CSVFieldInfo("skill07", FKPath = typeof(Skill))] public int Skill07 { get; set; }
    [CSVFieldInfo("skill08", FKPath = typeof(Skill))] public int Skill08 { get; set; }
    [CSVFieldInfo("skill09", FKPath = typeof(Skill))] public int Skill09 { get; set; }
    [CSVFieldInfo("skill10", FKPath = typeof(Skill))] public int Skill10 { get; set; }
    [CSVFieldInfo("skill_special_1", FKPath = typeof(Skill))] public int SpecialSkill1 { get; set; }
    [CSVFieldInfo("skill_special_2", FKPath = typeof(Skill))] public int SpecialSkill2 { get; set; }
    [CSVFieldInfo("skill_intro", FKPath = typeof(Skill))] public int IntroSkill { get; set; }
    [CSVFieldInfo("skill_fury", FKPath = typeof(Skill))] public int SkillFury { get; set; }
    [CSVFieldInfo("optimal_atk_lower")] public int OptimalAttackLower { get; set; }
    [CSVFieldInfo("optimal_atk_upper")] public int OptimalAttackUpper { get; set; }
    [CSVFieldInfo("optimal_def_lower")] public int OptimalDefenceLower { get; set; }
    [CSVFieldInfo("optimal_def_upper")] public int OptimalDefenceUpper { get; set; }
    /// <summary>
    /// Chooses which pair of resistance stats receives the next two columns. A type without a pair
    /// in MonsterStats leaves both unused there.
    /// </summary>
    [CSVFieldInfo("attribute_option_type")] public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; set; }
    [CSVFieldInfo("attribute_damage_resist")] public int AttributeDamageResist { get; set; }
    [CSVFieldInfo("attribute_damage_resist_ratio")] public int AttributeDamageResistRatio { get; set; }
    [CSVFieldInfo("attribute_optimal_atk_lower")] public int AttributeOptimalAtkLower { get; set; }
    [CSVFieldInfo("attribute_optimal_atk_upper")] public int AttributeOptimalAtkUpper { get; set; }
    [CSVFieldInfo("attribute_icon", IsSprite = true)] public string AttributeIcon { get; set; } = "";
    [CSVFieldInfo("animation")] public string Animation { get; set; } = "";
    /// <summary>
    /// Created each time SpawnMonster brings the monster in; an empty name means no effect.
    /// </summary>
    [CSVFieldInfo("create_effect")] public string CreateEffect { get; set; } = "";
    /// <summary>
    /// Key of a UserAppearanceMonsterData row. With 0 or less the monster keeps its own prefab.
    /// </summary>
    [CSVFieldInfo("ref_user_appearance_mob")] public int UserAppearanceMonsterIndex { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    /// <summary>
    /// Any value but 0 marks a unique monster, which counts as one only while the manager's switch
    /// is on.
    /// </summary>
    [CSVFieldInfo("unique_type")] public byte UniqueType { get; set; }
    /// <summary>
    /// From here on the columns serve IMonsterStats. A new one also needs a property in that
    /// interface and a line in SetMonsterStatus to reach the monster's stats.
    /// </summary>
    [CSVFieldInfo("status_attack")] public float Attack { get; set; }
    [CSVFieldInfo("status_defence")] public float Defence { get; set; }
    [CSVFieldInfo("status_hp")] public float HP { get; set; }
    [CSVFieldInfo("status_critical_rate")] public float CriticalRate { get; set; }
    [CSVFieldInfo("status_accuracy_rate")] public float AccuracyRate { get; set; }
    [CSVFieldInfo("status_defence_resist")] public float DefenceResist { get; set; }
    [CSVFieldInfo("status_evasion_rate")] public float EvasionRate { get; set; }
    [CSVFieldInfo("status_damage_resist")] public float DamageResist { get; set; }
    [CSVFieldInfo("status_damage_ratio_resist")] public float DamageRatioResist { get; set; }
    [CSVFieldInfo("status_skill_resist")] public float SkillResist { get; set; }
    [CSVFieldInfo("status_move_speed")] public float MovingSpeed { get; set; }
}

/// <summary>
/// Keeps the block between lookups. ClearList drops it, and the next lookup loads it again.
/// </summary>
[LoadedOnDemand]
public sealed class MonsterDataTable : Singleton<MonsterDataTable>
{
    private MonsterDataRecordBlock? m_MonsterDataRecordBlock;

    /// <summary>The null handle for an unknown index. The block is loaded on first use.</summary>
    public MonsterDataRecordBlock.Handle GetItemFromPool(int index)
    {
        if (!m_MonsterDataRecordBlock.Exists())
            LoadPoolCSV();
        // Asked again because the load may have given no block; that case ends in the default
        // handle, like an unknown index.
        if (!m_MonsterDataRecordBlock.Exists() || !m_MonsterDataRecordBlock.TryGetValue(index, out var monster))
            return default;

        // All three steps must succeed, or the row's own prefab stays. With appearance index 7,
        // row 7 is read, and if its CharacterIndex is 3, the prefab of character class 3 is used.
        if (monster.UserAppearanceMonsterIndex > 0 &&
            UserAppearanceMonsterDataTable.instance.TryGetValue(monster.UserAppearanceMonsterIndex, out var look) &&
            CharacterDataTable.instance.GetItemFromPool(look.CharacterIndex) is { } characterClass)
        {
            // Has to happen before the handle is returned, since SetTableData copies
            // PrefabFileName from it.
            monster.PrefabFileName = characterClass.PrefabFileName;
        }
        return monster;
    }

    public void LoadPoolCSV()
    {
        // Disposed at the end of the method, so the time measured includes the load below.
        using var stopwatch = new StopwatchLogger("MonsterDataRecordBlock.Load()");
        m_MonsterDataRecordBlock = MonsterDataRecordBlock.Load();
    }

    public void ClearList() => m_MonsterDataRecordBlock = null;

    /// <summary>For the table tool: writes the binary table back, and its text form.</summary>
    public void Save(object? data)
    {
        // The rows written below are the ones read here. The argument only decides whether
        // anything is written: null ends the method after the read.
        TableHelper.ReadBinary(out List<MonsterRawDataRecord> rows, out Dictionary<int, MonsterRawDataRecord> _);
        if (data is null)
            return;

        var table = TableHelper.GetTableName<MonsterRawDataRecord>();
        // Both forms are written from the same list, so they hold the same rows.
        TableHelper.WriteBinary(TableHelper.GetFileName_BIN("", table), rows);
        TableHelper.WriteCSV(TableHelper.GetFileName_CSV("", table), rows, '|');
    }
}

/// <summary>The class and gear of a monster that looks like a player's character.</summary>
[Table("TBL_USER_APPEARANCE_MOB")]
public sealed class UserAppearanceMonsterData
{
    /// <summary>
    /// The value that UserAppearanceMonsterIndex of a monster row refers to.
    /// </summary>
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Leads to the character class whose prefab the monster takes. The gear columns below play no
    /// part in that choice.
    /// </summary>
    [CSVFieldInfo("character_index", FKPath = typeof(CharacterDataRecord), FKFieldName = "character_index")] public int CharacterIndex { get; set; }
    [CSVFieldInfo("weapon")] public int Weapon { get; set; }
    [CSVFieldInfo("upper")] public int Top { get; set; }
    [CSVFieldInfo("lower")] public int Bottom { get; set; }
    [CSVFieldInfo("glove")] public int Glove { get; set; }
    [CSVFieldInfo("shoe")] public int Shoes { get; set; }
    [CSVFieldInfo("helmet")] public int Helmet { get; set; }
    [CSVFieldInfo("face")] public string Face { get; set; } = "";
    [CSVFieldInfo("hair")] public string Hair { get; set; } = "";
    [CSVFieldInfo("wing")] public int Wing { get; set; }
}

public sealed class UserAppearanceMonsterDataTable : Singleton<UserAppearanceMonsterDataTable>, ITable
{
    /// <summary>
    /// Empty rather than null before LoadPool, so an early lookup just finds nothing and the
    /// monster keeps its own prefab.
    /// </summary>
    private Dictionary<int, UserAppearanceMonsterData> m_Items = [];

    public Dictionary<int, UserAppearanceMonsterData> Items => m_Items;

    /// <summary>
    /// Puts a new dictionary in place of the old one, so a reference taken from Items earlier does
    /// not see the reloaded rows.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// On false the row is null, which the attribute tells the compiler, so callers must test the
    /// result first.
    /// </summary>
    public bool TryGetValue(int userAppearanceMonsterIndex, [NotNullWhen(true)] out UserAppearanceMonsterData? data) =>
        m_Items.TryGetValue(userAppearanceMonsterIndex, out data);
}
