/// <summary>A stat bonus that a skill offers at one of its levels, or one level of its specialise option.</summary>
[Table("TBL_SKILL_OPTION")]
public sealed class SkillOptionData
{
    public enum SkillOptionTypes
    {
        Normal = 1,
        Specialize = 2,
    }

    /// <summary>
    /// The key by which packets name an option and by which GetSkillOptionData finds it.
    /// </summary>
    [CSVFieldInfo("skill_option_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("skill_option_type")] public SkillOptionTypes SkillOptionType { get; set; } = SkillOptionTypes.Normal;
    /// <summary>
    /// Ties the option to skills: a skill's RefOptionGroupIndex names the group whose options it
    /// offers.
    /// </summary>
    [CSVFieldInfo("skill_option_group_index")] public int SkillOptionGroupIndex { get; set; }
    [CSVFieldInfo("slot_level")] public int SlotLevel { get; set; }
    [CSVFieldInfo("skill_option_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("skill_option_description", Localize = true)] public string Description { get; set; } = "";

    /// <summary>Also tells which rows are levels of one specialise option.</summary>
    [CSVFieldInfo("ref_status_index", FKPath = typeof(StatusData))] public int RefStatusIndex { get; set; }
    [CSVFieldInfo("status_value")] public int StatusValue { get; set; }
    [CSVFieldInfo("is_active")] public bool IsActive { get; set; }
    [CSVFieldInfo("prob")] public int Prob { get; set; }
}

/// <summary>
/// Holds the same rows under two keys: by their own index for an option that is known, and by type,
/// group and level for the options to choose from.
/// </summary>
public sealed class SkillOptionDataTable : Singleton<SkillOptionDataTable>, ITable
{
    private Dictionary<int, SkillOptionData> m_Dictionary = [];
    /// <summary>
    /// The type is part of the key because a normal and a specialise option may share a group and a
    /// level.
    /// </summary>
    private Dictionary<(SkillOptionData.SkillOptionTypes Type, int Group, int Level), List<SkillOptionData>> m_Candidates = [];

    /// <summary>
    /// Rebuilds both lookups from a single read, so they share the same row objects. Three normal
    /// rows of group 7 at level 2 become one list of three under (Normal, 7, 2).
    /// </summary>
    public void LoadPool()
    {
        TableHelper.ReadBinary(out List<SkillOptionData> rows, out m_Dictionary);
        m_Candidates = rows.GroupBy(static row => (row.SkillOptionType, row.SkillOptionGroupIndex, row.SlotLevel)).ToDictionary(static slot => slot.Key, static slot => slot.ToList());
    }

    /// <summary>
    /// Null for an index that the table does not have.
    /// </summary>
    public SkillOptionData? GetSkillOptionData(int skillOptionIndex) => m_Dictionary.GetValueOrDefault(skillOptionIndex);

    /// <summary>
    /// Null, not an empty list, when the group offers nothing at that level. The list is the stored
    /// one, so a caller that changes it changes the table.
    /// </summary>
    public List<SkillOptionData>? GetSkillOptionDataList(int groupIndex, int slotLevel) =>
        m_Candidates.GetValueOrDefault((SkillOptionData.SkillOptionTypes.Normal, groupIndex, slotLevel));

    /// <summary>
    /// As above, null when there are no rows, which is how the search for a next level notices the
    /// end.
    /// </summary>
    public List<SkillOptionData>? GetSkillOptionSpecializeDataList(int groupIndex, int slotLevel) =>
        m_Candidates.GetValueOrDefault((SkillOptionData.SkillOptionTypes.Specialize, groupIndex, slotLevel));

    /// <summary>
    /// Takes the highest level among the specialise keys of the group, so levels 1, 2 and 3 give 3.
    /// DefaultIfEmpty puts in a 0 for a group without rows, where Max would throw.
    /// </summary>
    public int GetSkillOptionSpecializeMaxLevel(int groupIndex) =>
        m_Candidates.Keys.Where(slot => slot.Type == SkillOptionData.SkillOptionTypes.Specialize && slot.Group == groupIndex).Select(static slot => slot.Level).DefaultIfEmpty().Max();

    /// <summary>
    /// Steps one level up within the group and keeps to the same stat. From level 2 with
    /// RefStatusIndex 11 it finds the level 3 row that also has 11. Null means that no such row
    /// exists, which the level-up popup treats as the top level.
    /// </summary>
    public SkillOptionData? GetNextLevelSkillOptionSpecializeData(SkillOptionData skillOptionSpecializeData) =>
        GetSkillOptionSpecializeDataList(skillOptionSpecializeData.SkillOptionGroupIndex, skillOptionSpecializeData.SlotLevel + 1)
            ?.Find(next => next.RefStatusIndex == skillOptionSpecializeData.RefStatusIndex);
}

/// <summary>The price and the chance of a try to bring a specialise option to a level.</summary>
[Table("TBL_SKILL_OPTION_LEVEL")]
public sealed class SkillOptionLevelData
{
    /// <summary>
    /// Certain is a full chance in the unit of SuccessRate: 10000 hundredths of a percent are 100%.
    /// </summary>
    public const int MATERIAL_MAX_COUNT = 4, Certain = 10000;

    /// <summary>
    /// Null until MaterialInfos is first read.
    /// </summary>
    private List<RewardInformation>? m_MaterialInfos;

    [CSVFieldInfo("skill_option_group_index")] public int SkillOptionGroupIndex { get; set; }
    /// <summary>
    /// The level to be reached, not the one held: going from 2 to 3 is priced by the row for 3.
    /// </summary>
    [CSVFieldInfo("level")] public int Level { get; set; }

    /// <summary>In hundredths of a percent.</summary>
    [CSVFieldInfo("rate")] public int SuccessRate { get; set; }
    [CSVFieldInfo("gold")] public int NeedGold { get; set; }
    [CSVFieldInfo("material1_type")] public E_REWARD_TYPE Material1_Type { get; set; }
    [CSVFieldInfo("material1_ref_index")] public int Material1_Index { get; set; }
    [CSVFieldInfo("material1_count")] public int Material1_Count { get; set; }
    [CSVFieldInfo("material2_type")] public E_REWARD_TYPE Material2_Type { get; set; }
    [CSVFieldInfo("material2_ref_index")] public int Material2_Index { get; set; }
    [CSVFieldInfo("material2_count")] public int Material2_Count { get; set; }
    [CSVFieldInfo("material3_type")] public E_REWARD_TYPE Material3_Type { get; set; }
    [CSVFieldInfo("material3_ref_index")] public int Material3_Index { get; set; }
    [CSVFieldInfo("material3_count")] public int Material3_Count { get; set; }
    [CSVFieldInfo("material4_type")] public E_REWARD_TYPE Material4_Type { get; set; }
    [CSVFieldInfo("material4_ref_index")] public int Material4_Index { get; set; }
    [CSVFieldInfo("material4_count")] public int Material4_Count { get; set; }

    /// <summary>
    /// Gathers the four column groups into a list and drops those of type NONE, so a row with only
    /// the first and third filled gives two entries in that order. The list is kept after the first
    /// read, so changes to the columns after that do not show in it.
    /// </summary>
    public IReadOnlyList<RewardInformation> MaterialInfos => m_MaterialInfos ??= new List<RewardInformation>
    {
        new(Material1_Type, Material1_Index, Material1_Count), new(Material2_Type, Material2_Index, Material2_Count),
        new(Material3_Type, Material3_Index, Material3_Count), new(Material4_Type, Material4_Index, Material4_Count),
    }.FindAll(static material => material.Type != E_REWARD_TYPE.NONE);
}

/// <summary>
/// Reads its rows at the first lookup, so a caller need not load it beforehand.
/// </summary>
[LoadedOnDemand]
public sealed class SkillOptionLevelDataTable : Singleton<SkillOptionLevelDataTable>, ITable
{
    private List<SkillOptionLevelData>? m_SkillOptionLevelDatas;

    /// <summary>
    /// The ??= keeps the rows already read, which makes it cheap to call before each lookup.
    /// </summary>
    public void LoadPool() => m_SkillOptionLevelDatas ??= TableHelper.ReadBinary<SkillOptionLevelData>();

    public SkillOptionLevelData? GetLevelData(int skillOptionGroupIndex, int level)
    {
        // Must stay ahead of the search, which takes the list to be non-null.
        LoadPool();
        // Null when the group has no row for the level. The popup then has no price to show.
        return m_SkillOptionLevelDatas!.Find(row => row.SkillOptionGroupIndex == skillOptionGroupIndex && row.Level == level);
    }
}

/// <summary>The price of exchanging an option for another of its level.</summary>
[Table("TBL_SKILL_OPTION_RESET")]
public sealed class SkillOptionResetData
{
    [CSVFieldInfo("option_group_index")] public int SkillOptionGroupIndex { get; set; }
    [CSVFieldInfo("skill_option_type")] public SkillOptionData.SkillOptionTypes SkillOptionType { get; set; } = SkillOptionData.SkillOptionTypes.Normal;
    [CSVFieldInfo("slot_level")] public int SlotLevel { get; set; }
    [CSVFieldInfo("need_gold")] public int Gold { get; set; }

    /// <summary>0 for none.</summary>
    [CSVFieldInfo("material_item_index")] public uint MaterialItemIndex { get; set; }
    /// <summary>
    /// Only counts when MaterialItemIndex is not 0, as HasMaterial skips the check otherwise.
    /// </summary>
    [CSVFieldInfo("material_item_count")] public int MaterialItemCount { get; set; }

    /// <summary>
    /// All three parts must match, so a normal price is not taken for a specialise one with the
    /// same group and level.
    /// </summary>
    public bool IsFor(SkillOptionData.SkillOptionTypes type, int group, int level) => (SkillOptionType, SkillOptionGroupIndex, SlotLevel) == (type, group, level);
}

public sealed class SkillOptionResetDataTable : Singleton<SkillOptionResetDataTable>, ITable
{
    /// <summary>
    /// Empty until loaded, so an early lookup finds nothing instead of throwing.
    /// </summary>
    private List<SkillOptionResetData> m_Rows = [];

    public void LoadPool() => m_Rows = TableHelper.ReadBinary<SkillOptionResetData>();

    /// <summary>
    /// The first matching row wins. Without one it gives null, and the set view then sends no
    /// reset.
    /// </summary>
    public SkillOptionResetData? Get(int groupIndex, int slotLevel) => m_Rows.Find(row => row.IsFor(SkillOptionData.SkillOptionTypes.Normal, groupIndex, slotLevel));

    /// <summary>
    /// The price of swapping the specialise option at its level, as opposed to raising it, which
    /// SkillOptionLevelData prices.
    /// </summary>
    public SkillOptionResetData? GetSkillOptionSpecializeResetData(int groupIndex, int optionLevel) =>
        m_Rows.Find(row => row.IsFor(SkillOptionData.SkillOptionTypes.Specialize, groupIndex, optionLevel));
}
