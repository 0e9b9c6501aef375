/*
 * Describes how a boss changes between phases, along with records of the server's phase and
 * roaming data. LoadPool reads the phase entries into a dictionary whose single int key is made by
 * MakeKey from the entry and the phase, and Get builds the same key to find a row.
 * MonsterManager.ReplaceMonsterObject takes such a row, loads its model and hands the row on to
 * the boss's skill controller. LoadPool has to run before Get can find anything.
 */
namespace Brask.DataTypes;

/// <summary>The model and skills of a boss in one phase. The server starts it when health falls to <see cref="HpRatio"/> per cent.</summary>
[Table("TBL_MOB_PHASE_ENTRY")]
public sealed class MobPhaseEntryData
{
    [CSVFieldInfo("EntryIndex")] public int EntryIndex { get; set; }
    [CSVFieldInfo("Phase")] public int Phase { get; set; }
    /// <summary>
    /// Appended to MonsterManager.PrefabFolder to load the model. If that fails, the boss keeps its
    /// present model but still gets the skills of this row.
    /// </summary>
    [CSVFieldInfo("PrefabName")] public string PrefabName { get; set; } = "";
    [CSVFieldInfo("PhaseStartMovieScene")] public int PhaseStartMovieScene { get; set; }
    [CSVFieldInfo("HpRatio")] public int HpRatio { get; set; }
    [CSVFieldInfo("ActiveStateIndex")] public int ActiveStateIndex { get; set; }
    [CSVFieldInfo("Attack01", FKPath = typeof(Skill))] public int Attack01 { get; set; }
    [CSVFieldInfo("Attack02", FKPath = typeof(Skill))] public int Attack02 { get; set; }
    [CSVFieldInfo("Attack03", FKPath = typeof(Skill))] public int Attack03 { get; set; }
    [CSVFieldInfo("Attack04", FKPath = typeof(Skill))] public int Attack04 { get; set; }
    [CSVFieldInfo("Skill01", FKPath = typeof(Skill))] public int Skill01 { get; set; }
    [CSVFieldInfo("Skill02", FKPath = typeof(Skill))] public int Skill02 { get; set; }
    [CSVFieldInfo("Skill03", FKPath = typeof(Skill))] public int Skill03 { get; set; }
    [CSVFieldInfo("Skill04", FKPath = typeof(Skill))] public int Skill04 { get; set; }
    [CSVFieldInfo("Skill05", FKPath = typeof(Skill))] public int Skill05 { get; set; }
    [CSVFieldInfo("Skill06", FKPath = typeof(Skill))] public int Skill06 { get; set; }
    [CSVFieldInfo("Skill07", FKPath = typeof(Skill))] public int Skill07 { get; set; }
    [CSVFieldInfo("Skill08", FKPath = typeof(Skill))] public int Skill08 { get; set; }
    [CSVFieldInfo("Skill09", FKPath = typeof(Skill))] public int Skill09 { get; set; }
    [CSVFieldInfo("Skill10", FKPath = typeof(Skill))] public int Skill10 { get; set; }
    [CSVFieldInfo("SpecialSkill1", FKPath = typeof(Skill))] public int SpecialSkill1 { get; set; }
    [CSVFieldInfo("SpecialSkill2", FKPath = typeof(Skill))] public int SpecialSkill2 { get; set; }
    [CSVFieldInfo("IntroSkill", FKPath = typeof(Skill))] public int IntroSkill { get; set; }
    [CSVFieldInfo("SkillFury", FKPath = typeof(Skill))] public int SkillFury { get; set; }
}

public sealed class MobPhaseEntryDataTable : Singleton<MobPhaseEntryDataTable>, ITable
{
    /// <summary>
    /// Phases must lie between 0 and 9 for keys to be unique: entry 3 with phase 10 would give 40,
    /// the key of entry 4 with phase 0.
    /// </summary>
    private const int PhasesPerEntry = 10;

    private Dictionary<int, MobPhaseEntryData> m_Data = [];

    /// <summary>
    /// Entry 12 with phase 3 gives 123. LoadPool and Get must both go through here, or lookups
    /// would miss.
    /// </summary>
    public static int MakeKey(int entryIndex, int phase) => phase + entryIndex * PhasesPerEntry;

    /// <summary>
    /// ToDictionary throws if two rows share a key. The field is assigned last, so a failed load
    /// leaves the former rows in place.
    /// </summary>
    public void LoadPool() => m_Data = TableHelper.ReadBinary<MobPhaseEntryData>().ToDictionary(row => MakeKey(row.EntryIndex, row.Phase));

    /// <summary>
    /// Null when the entry has no such phase, which callers must check before they replace a model.
    /// </summary>
    public MobPhaseEntryData? Get(int entryIndex, int phase) => m_Data.GetValueOrDefault(MakeKey(entryIndex, phase));
}

/// <summary>Which phases a boss has. Only the server reads it.</summary>
[Table("TBL_MOB_PHASE", CSVOnly = true)]
public sealed class MobPhaseData
{
    [CSVFieldInfo("MobIndex", IsPrimaryKey = true, FKPath = typeof(MonsterRawDataRecord))] public int MobIndex { get; set; }
    [CSVFieldInfo("EntryIndex")] public int EntryIndex { get; set; }
}

/// <summary>A node of a roaming path in the server's data.</summary>
public sealed class AIMobRoamPathData
{
    [CSVFieldInfo("Key", IsPrimaryKey = true)] public int Key { get; set; }
    [CSVFieldInfo("PathIndex")] public int PathIndex { get; set; }
    [CSVFieldInfo("PathNodeSeq")] public int PathNodeSeq { get; set; }
    [CSVFieldInfo("RefMapIndex")] public int RefMapIndex { get; set; }
    [CSVFieldInfo("PositionX")] public float PositionX { get; set; }
    [CSVFieldInfo("PositionY")] public float PositionY { get; set; }
    [CSVFieldInfo("PositionZ")] public float PositionZ { get; set; }
    [CSVFieldInfo("IdleMoveStopSec")] public float IdleMoveStopSec { get; set; }
}
