/// <summary>A skill, whatever its level.</summary>
[Table("TBL_SKILL")]
public sealed class Skill
{
    /// <summary>
    /// Also the Index of a Skill that has not been filled from a table.
    /// </summary>
    public const int INVALID_SKILL_INDEX = -1;

    /// <summary>The skill slots of a character's preset.</summary>
    public const int MAX_CHAR_SLOT_SKILL_SIZE = 4;

    [CSVFieldInfo("skill_index", IsPrimaryKey = true)] public int Index { get; set; } = INVALID_SKILL_INDEX;
    [CSVFieldInfo("ref_option_group_index")] public int RefOptionGroupIndex { get; set; }
    [CSVFieldInfo("text_index_name")] public int TIndex_NameAtGame { get; set; } = -1;
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_index_desc", Localize = true)] public string Description { get; set; } = "";
    /// <summary>
    /// SkillOptionSet makes one option slot for each level up to this one and refuses higher
    /// levels.
    /// </summary>
    [CSVFieldInfo("max_level")] public int MaxLevel { get; set; }

    /// <summary>An <see cref="E_SKILL_TYPE"/>.</summary>
    [CSVFieldInfo("type")] public int Type { get; set; }
    [CSVFieldInfo("attribute")] public int Attribute { get; set; }
    [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    /// <summary>
    /// The object to load; SkillDataTable.GetAnimationClip then picks the clip named by
    /// AnimationClipName from its container.
    /// </summary>
    [CSVFieldInfo("ani_filename")] public string AnimationClipPath { get; set; } = "";
    [CSVFieldInfo("ani_key")] public string AnimationClipName { get; set; } = "";
    [CSVFieldInfo("ani_override")] public bool OverrideAnimation { get; set; } = true;

    /// <summary>The hits of one use, among which the damage to a static object is shared.</summary>
    public int SkillDamageCount { get; set; }

    /// <summary>One of its triggers chooses a target.</summary>
    public bool IsFindTarget { get; set; }

    /// <summary>One of its triggers moves the user.</summary>
    public bool IsRush { get; set; }
}

/// <summary>
/// Needed only while loading: SkillDataTable.Link copies each count to Skill.SkillDamageCount and
/// does not keep these rows.
/// </summary>
[Table("TBL_SKILL_DAMAGE_COUNT")]
public sealed class SkillDamageCountData
{
    [CSVFieldInfo("skill_index")] public int SkillIndex { get; set; }
    [CSVFieldInfo("damage_count")] public int DamageCount { get; set; }
}

/// <summary>The source of <see cref="SkillLevelDataBlock"/>: a skill at one level.</summary>
[Table("TBL_SKILL_LEVEL")]
public sealed class SkillLevelData
{
    /// <summary>
    /// Filled at the first read of ActiveStateIndices. A change to ActiveStateIndex after that has
    /// no effect on the parsed list.
    /// </summary>
    private int[]? m_ActiveStateIndices;

    /// <summary>
    /// Identifies one skill at one level. SkillLevelDataBlock finds a row's offset by it.
    /// </summary>
    [CSVFieldInfo("skill_level_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("skill_index", FKPath = typeof(Skill))] public int SkillIndex { get; set; }
    /// <summary>
    /// The upper limit matches MakeKey, which leaves each skill a hundred keys.
    /// </summary>
    [CSVFieldInfo("level", MaxValue = 100)] public int Level { get; set; }
    [CSVFieldInfo("sp")] public int SP { get; set; }
    [CSVFieldInfo("description", Localize = true)] public string DescriptionFormat { get; set; } = "";
    [CSVFieldInfo("description_params")] public string DescriptionParams { get; set; } = "";
    /// <summary>
    /// Whole centimetres, as the name says; SkillLevelDataBlock.Handle converts to metres.
    /// </summary>
    [CSVFieldInfo("distance")] public int DistanceCm { get; set; }
    [CSVFieldInfo("distance_dash")] public int DistanceDashCm { get; set; }
    [CSVFieldInfo("damage_pvp")] public int DamagePVP { get; set; }
    [CSVFieldInfo("damage_static")] public int DamageStatic { get; set; }
    [CSVFieldInfo("damage")] public int Damage { get; set; }
    [CSVFieldInfo("cooldown")] public int CoolDown { get; set; }
    [CSVFieldInfo("armor_type")] public ArmorTypes ArmorType { get; set; }
    [CSVFieldInfo("attack_type")] public AttackTypes AttackType { get; set; } = AttackTypes.Normal;
    [CSVFieldInfo("drps")] public float DRPS { get; set; }
    /// <summary>
    /// Names the row of the targetor table from which SkillDataTable.TryGetTargetor takes the
    /// target type and value.
    /// </summary>
    [CSVFieldInfo("active_targetor_index")] public int ActiveTargetorIndex { get; set; }
    [CSVFieldInfo("effect")] public string Effect { get; set; } = "";
    /// <summary>
    /// State indices separated by commas; read them through ActiveStateIndices.
    /// </summary>
    [CSVFieldInfo("active_state_index")] public string ActiveStateIndex { get; set; } = "";
    [CSVFieldInfo("active_state_work_time")] public int ActiveStateWorkTime { get; set; }
    [CSVFieldInfo("active_target_type")] public E_TARGETOR ActiveTargetType { get; set; }
    [CSVFieldInfo("transformation_gauge_add")] public float TransformationGaugeAdd { get; set; }

    /// <summary>
    /// Formatted anew at each read. SkillLevelDataBlock.Build reads it once a row and stores the
    /// finished text.
    /// </summary>
    public string Description => StringUtil.StringFormat(DescriptionFormat, DescriptionParams);

    /// <summary>
    /// Pieces that do not give a positive number are left out: "12,0,34" becomes 12 and 34. The
    /// array is shared between calls, so callers must not change it.
    /// </summary>
    public int[] ActiveStateIndices =>
        m_ActiveStateIndices ??= [.. ActiveStateIndex.Split(',').Select(static piece => piece.ToInt32()).Where(static index => index > 0)];

    /// <summary>
    /// Unique for levels 1 to 100: skill 12 takes 1201 to 1300 and skill 13 begins at 1301. Both
    /// the duplicate check in SkillLevelDataBlock.Build and the lookup by skill and level rest on
    /// this.
    /// </summary>
    public static int MakeKey(int skillIndex, int level) => skillIndex * 100 + level;
}

/// <summary>A permanent stat bonus that a class learns in levels.</summary>
[Table("TBL_SKILL_PASSIVE")]
public sealed class SkillPassive
{
    [CSVFieldInfo("skill_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_option_group_index")] public int RefOptionGroupIndex { get; set; }
    [CSVFieldInfo("text_index_name")] public int TIndexName { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    /// <summary>
    /// Sets the number of passive option slots in SkillOptionSet, as Skill.MaxLevel does for active
    /// skills.
    /// </summary>
    [CSVFieldInfo("max_level")] public int MaxLevel { get; set; }
    [CSVFieldInfo("icon", IsSprite = true)] public string Icon { get; set; } = "";
    [CSVFieldInfo("text_index_desc", Localize = true)] public string Description { get; set; } = "";

    /// <summary>The learned level, for the skill screens to set.</summary>
    public int Level { get; set; }

    /// <summary>From the lowest level up.</summary>
    public List<SkillPassiveLevelData> LevelDatas { get; } = [];

    /// <summary>
    /// Searches only this skill's own rows; an index that is not among them gives level 1.
    /// </summary>
    public int GetLevelByLevelDataIndex(int index) => LevelDatas.Find(row => row.Index == index)?.Level ?? 1;

    /// <summary>
    /// Takes the row by position and not by its Level, so the rows must be sorted and run from 1
    /// without gaps: level 3 is the item at 2. Only that row is added, not the lower ones, and a
    /// level outside the list adds nothing.
    /// </summary>
    public void AddStats(StatusCollection status, int level) => LevelDatas.ElementAtOrDefault(level - 1)?.AddStats(status);
}

/// <summary>
/// One level of a passive skill with the stats it grants. SkillDataTable.Link appends each row to
/// the LevelDatas of its skill.
/// </summary>
[Table("TBL_SKILL_PASSIVE_LEVEL")]
public sealed class SkillPassiveLevelData
{
    [CSVFieldInfo("skill_level_index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Refers to SkillPassive.Index, not to the active skills in TBL_SKILL.
    /// </summary>
    [CSVFieldInfo("passive_skill_index")] public int SkillIndex { get; set; }
    [CSVFieldInfo("level")] public int Level { get; set; }
    [CSVFieldInfo("sp")] public int SP { get; set; }
    [CSVFieldInfo("description", Localize = true)] public string DescriptionFormat { get; set; } = "";
    [CSVFieldInfo("description_params")] public string DescriptionParams { get; set; } = "";
    /// <summary>
    /// Each status index belongs with the value of the same number; GetStatusDataList pairs them.
    /// </summary>
    [CSVFieldInfo("status_type_index1")] public int StatusIndex01 { get; set; }
    [CSVFieldInfo("status_value1")] public int StatusValue01 { get; set; }
    [CSVFieldInfo("status_type_index2")] public int StatusIndex02 { get; set; }
    [CSVFieldInfo("status_value2")] public int StatusValue02 { get; set; }
    [CSVFieldInfo("status_type_index3")] public int StatusIndex03 { get; set; }
    [CSVFieldInfo("status_value3")] public int StatusValue03 { get; set; }

    /// <summary>
    /// Put together at each read, so keep the result when it is needed often.
    /// </summary>
    public string Description => StringUtil.StringFormat(DescriptionFormat, DescriptionParams);

    /// <summary>Always three stats with their raw values; index 0 marks an unused one.</summary>
    public List<(int Index, int Value)> GetStatusDataList() => [(StatusIndex01, StatusValue01), (StatusIndex02, StatusValue02), (StatusIndex03, StatusValue03)];

    /// <summary>
    /// Hands over the three pairs unfiltered, so an unused one arrives at AddRoughValues with index
    /// 0.
    /// </summary>
    public void AddStats(StatusCollection status) => status.AddRoughValues([.. GetStatusDataList()]);
}

/// <summary>One function of a trigger as it is exported for a game server. The client loads no table of these.</summary>
[Table("TBL_SKILL_TRIGGER_FUNC", IsDummyData = true)]
public sealed class SkillTriggerFuncServerData
{
    [CSVFieldInfo("skill_index")] public int SkillIndex { get; set; }
    /// <summary>
    /// A skill can have several triggers and a trigger several functions, so the place of a row is
    /// given by skill, trigger and function index together.
    /// </summary>
    [CSVFieldInfo("trigger_index")] public int TriggerIndex { get; set; }
    [CSVFieldInfo("func_index")] public int FuncIndex { get; set; }
    [CSVFieldInfo("func_name")] public string FuncName { get; set; } = "";
    /// <summary>
    /// Kept as text, like the radius and the state index below; nothing in this class parses it.
    /// </summary>
    [CSVFieldInfo("damage_ratio")] public string DamageRatio { get; set; } = "";
    [CSVFieldInfo("damage_radius")] public string DamageRadius { get; set; } = "";
    [CSVFieldInfo("skill_func_state_index")] public string SkillFuncStateIndex { get; set; } = "";
    [CSVFieldInfo("decision_target_type")] public int DecisionTargetType { get; set; }
}

/// <summary>How long a skill runs for one class or monster, as it is exported for a game server.</summary>
[Table("TBL_SKILL_RUNNING_TIME", IsDummyData = true)]
public sealed class SkillRunningTimeData
{
    /// <summary>
    /// The values of ObjectType. They tell whether ObjectIndex means a class or a monster, as the
    /// two kinds may use the same numbers.
    /// </summary>
    public const int ObjectType_Character = 0, ObjectType_Monster = 1;

    [CSVFieldInfo("skill_index")] public int SkillIndex { get; set; }
    [CSVFieldInfo("object_type")] public int ObjectType { get; set; }
    [CSVFieldInfo("object_index")] public int ObjectIndex { get; set; }
    [CSVFieldInfo("running_time")] public float RunningTime { get; set; }

    /// <summary>
    /// Packs three numbers into one: the last two digits hold the type, the ten before them the
    /// object, the rest the skill. Skill 12, type 1, object 345 gives 12000000034501. The L suffix
    /// makes the skill's product 64 bits wide; the object's product is an int and holds up to index
    /// 21474836.
    /// </summary>
    public static long GetKey(int skillIndex, int objectType, int objectIndex) =>
        skillIndex * 1_000_000_000_000L + objectType + objectIndex * 100;
}
