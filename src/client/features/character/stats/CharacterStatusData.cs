/// <summary>The base stats of a class at one level, in raw table units.</summary>
public interface IBaseStatus
{
    /// <summary>
    /// These amounts are raw, so they can't be compared with the display units in a
    /// StatusCollection. StatusCollection.SetBaseStatus reads them through a generic parameter,
    /// which lets it take a table row or a block handle without boxing the handle.
    /// </summary>
    int StatusAttack { get; }
    int StatusDefence { get; }
    /// <summary>
    /// SetBaseStatus uses this amount only when its caller passes no HP of its own.
    /// </summary>
    int StatusHP { get; }
    int StatusHPRegen { get; }
    int StatusCriticalRate { get; }
    int StatusAccuracyRate { get; }
    int StatusEvasionRate { get; }
    int StatusMovingSpeed { get; }
}

/// <summary>A class at one level: its base stats, its skills and its specialisation slots.</summary>
[Table("TBL_CHARACTER_STATUS")]
public sealed class CharacterStatusData : IBaseStatus
{
    /// <summary>
    /// Matches the number of passive columns below. A further column has to be added to this row,
    /// to the block's arrays, to its Handle and to the argument lists of the passive getters, or it
    /// can't be reached by number.
    /// </summary>
    public const int PASSIVE_SKILL_MAX_COUNT = 11;

    /// <summary>
    /// First sort key of CharacterStatusDataBlock. It repeats on each level's row of the class.
    /// </summary>
    [CSVFieldInfo("character_index")] public int Index { get; set; }
    /// <summary>
    /// Second sort key. Lookups search for the value itself, so levels needn't start at 1 or be
    /// free of gaps, but a class should have one row for each level, as a search could return
    /// either of two equal ones.
    /// </summary>
    [CSVFieldInfo("lv")] public int Level { get; set; }
    /// <summary>
    /// StatusData.FromRough shows how raw amounts convert: with a division of 100 on a percentage
    /// stat, 1250 becomes 12.5 and then the fraction 0.125.
    /// </summary>
    [CSVFieldInfo("status_attack")] public int StatusAttack { get; set; }
    [CSVFieldInfo("status_defence")] public int StatusDefence { get; set; }
    [CSVFieldInfo("status_hp")] public int StatusHP { get; set; }
    [CSVFieldInfo("status_hp_regen")] public int StatusHPRegen { get; set; }
    [CSVFieldInfo("status_critical_rate")] public int StatusCriticalRate { get; set; }
    [CSVFieldInfo("status_accuracy_rate")] public int StatusAccuracyRate { get; set; }
    [CSVFieldInfo("status_evasion_rate")] public int StatusEvasionRate { get; set; }
    [CSVFieldInfo("status_move_speed")] public int StatusMovingSpeed { get; set; }
    [CSVFieldInfo("spell_point")] public int SpellPoint { get; set; }
    /// <summary>
    /// The number in the name is the one callers pass to GetSkillIndex: 1 picks Skill01 and 20
    /// picks Skill20. The order of that argument list makes the link, so it must follow the column
    /// numbers.
    /// </summary>
    [CSVFieldInfo("skill01")] public int Skill01 { get; set; }
    [CSVFieldInfo("skill02")] public int Skill02 { get; set; }
    [CSVFieldInfo("skill03")] public int Skill03 { get; set; }
    [CSVFieldInfo("skill04")] public int Skill04 { get; set; }
    [CSVFieldInfo("skill05")] public int Skill05 { get; set; }
    [CSVFieldInfo("skill06")] public int Skill06 { get; set; }
    [CSVFieldInfo("skill07")] public int Skill07 { get; set; }
    [CSVFieldInfo("skill08")] public int Skill08 { get; set; }
    [CSVFieldInfo("skill09")] public int Skill09 { get; set; }
    [CSVFieldInfo("skill10")] public int Skill10 { get; set; }
    [CSVFieldInfo("skill11")] public int Skill11 { get; set; }
    [CSVFieldInfo("skill12")] public int Skill12 { get; set; }
    [CSVFieldInfo("skill13")] public int Skill13 { get; set; }
    [CSVFieldInfo("skill14")] public int Skill14 { get; set; }
    [CSVFieldInfo("skill15")] public int Skill15 { get; set; }
    [CSVFieldInfo("skill16")] public int Skill16 { get; set; }
    [CSVFieldInfo("skill17")] public int Skill17 { get; set; }
    [CSVFieldInfo("skill18")] public int Skill18 { get; set; }
    [CSVFieldInfo("skill19")] public int Skill19 { get; set; }
    [CSVFieldInfo("skill20")] public int Skill20 { get; set; }
    /// <summary>
    /// Picked by number in the same way, from 1 here. The block's Handle also offers
    /// GetSkillPassive, which counts from 0, so its 0 is this column.
    /// </summary>
    [CSVFieldInfo("passive_skill01")] public int SkillPassive01 { get; set; }
    [CSVFieldInfo("passive_skill02")] public int SkillPassive02 { get; set; }
    [CSVFieldInfo("passive_skill03")] public int SkillPassive03 { get; set; }
    [CSVFieldInfo("passive_skill04")] public int SkillPassive04 { get; set; }
    [CSVFieldInfo("passive_skill05")] public int SkillPassive05 { get; set; }
    [CSVFieldInfo("passive_skill06")] public int SkillPassive06 { get; set; }
    [CSVFieldInfo("passive_skill07")] public int SkillPassive07 { get; set; }
    [CSVFieldInfo("passive_skill08")] public int SkillPassive08 { get; set; }
    [CSVFieldInfo("passive_skill09")] public int SkillPassive09 { get; set; }
    [CSVFieldInfo("passive_skill10")] public int SkillPassive10 { get; set; }
    [CSVFieldInfo("passive_skill11")] public int SkillPassive11 { get; set; }
    /// <summary>
    /// The total open at this level, not the number gained at it. CharacterStatusDataTable finds a
    /// slot's opening level by looking for the first row of the class whose total equals the slot's
    /// number counted from 1.
    /// </summary>
    [CSVFieldInfo("specialize_active_skill_slot")] public int SpecializeActiveSkillSlotCount { get; set; }
    [CSVFieldInfo("specialize_passive_skill_slot")] public int SpecializePassiveSkillSlotCount { get; set; }
    [CSVFieldInfo("specialize_chain_skill_slot")] public int SpecializeChainSkillSlotCount { get; set; }
    [CSVFieldInfo("specialize_skill_point")] public int SpecializeSkillPoint { get; set; }

    /// <summary>The class's skills from 1 to 20; 0 for none.</summary>
    public int GetSkillIndex(int skillLevel) => NumberedColumns.Pick(skillLevel - 1,
        Skill01, Skill02, Skill03, Skill04, Skill05, Skill06, Skill07, Skill08, Skill09, Skill10, Skill11, Skill12, Skill13, Skill14,
        Skill15, Skill16, Skill17, Skill18, Skill19, Skill20);

    /// <summary>The class's passive skills from 1 to 11; 0 for none.</summary>
    public int GetPassiveSkillIndex(int passiveSkillLevel) => NumberedColumns.Pick(passiveSkillLevel - 1,
        SkillPassive01, SkillPassive02, SkillPassive03, SkillPassive04, SkillPassive05, SkillPassive06, SkillPassive07, SkillPassive08,
        SkillPassive09, SkillPassive10, SkillPassive11);
}
