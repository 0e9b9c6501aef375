/// <summary>Runes that add something when enough of them are on one relic.</summary>
[Table("TBL_RUNE_SET")]
public sealed class RuneSet
{
    private string m_Description = "";

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";

    [CSVFieldInfo("desc", Localize = true)]
    public string Description
    {
        get => StringUtil.StringFormat(m_Description, DescriptionParams);
        set => m_Description = value;
    }

    /// <summary>Format arguments, separated by "/".</summary>
    [CSVFieldInfo("desc_params")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("type")] public E_RUNE_SET_TYPE Type { get; set; }
    [CSVFieldInfo("set_count")] public int SetCount { get; set; }
    [CSVFieldInfo("ref_status_index", FKPath = typeof(StatusData))] public int StatusIndex { get; set; }
    [CSVFieldInfo("value1")] public int Value01 { get; set; }
    [CSVFieldInfo("value2")] public int Value02 { get; set; }
}

/// <summary>A page of seven slots. Its index is the number of the page.</summary>
[Table("TBL_RUNE_RELIC")]
public sealed class RuneRelic
{
    private int[]? m_SlotLimitLevels;
    private RuneSlotType[]? m_SlotTypes;

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("desc", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("limit_level_relic")] public int LimitLevel { get; set; }
    [CSVFieldInfo("slot_type_1")] public RuneSlotType SlotType01 { get; set; }
    [CSVFieldInfo("slot_type_2")] public RuneSlotType SlotType02 { get; set; }
    [CSVFieldInfo("slot_type_3")] public RuneSlotType SlotType03 { get; set; }
    [CSVFieldInfo("slot_type_4")] public RuneSlotType SlotType04 { get; set; }
    [CSVFieldInfo("slot_type_5")] public RuneSlotType SlotType05 { get; set; }
    [CSVFieldInfo("slot_type_6")] public RuneSlotType SlotType06 { get; set; }
    [CSVFieldInfo("slot_type_7")] public RuneSlotType SlotType07 { get; set; }
    [CSVFieldInfo("limit_level_slot_1")] public int LimitLevelSlot01 { get; set; }
    [CSVFieldInfo("limit_level_slot_2")] public int LimitLevelSlot02 { get; set; }
    [CSVFieldInfo("limit_level_slot_3")] public int LimitLevelSlot03 { get; set; }
    [CSVFieldInfo("limit_level_slot_4")] public int LimitLevelSlot04 { get; set; }
    [CSVFieldInfo("limit_level_slot_5")] public int LimitLevelSlot05 { get; set; }
    [CSVFieldInfo("limit_level_slot_6")] public int LimitLevelSlot06 { get; set; }
    [CSVFieldInfo("limit_level_slot_7")] public int LimitLevelSlot07 { get; set; }
    [CSVFieldInfo("max_rune_grade")] public int MaxRuneGrade { get; set; }
    [CSVFieldInfo("illust_name", IsSprite = true)] public string IllustName { get; set; } = "";

    /// <summary>The template of its page.</summary>
    [CSVFieldInfo("ui_prefab")] public string UIPrefab { get; set; } = "";

    public int[] GetRuneSlotLimitLevels() => m_SlotLimitLevels ??=
        [LimitLevelSlot01, LimitLevelSlot02, LimitLevelSlot03, LimitLevelSlot04, LimitLevelSlot05, LimitLevelSlot06, LimitLevelSlot07];

    public RuneSlotType[] GetRuneSlotTypes() => m_SlotTypes ??= [SlotType01, SlotType02, SlotType03, SlotType04, SlotType05, SlotType06, SlotType07];

    /// <summary>Whether the rune is neither too good for the relic nor for a character of that level.</summary>
    public bool Takes(InvenItemClient rune, int currentLevel) => rune.grade <= MaxRuneGrade && currentLevel >= rune.itemData.limitLv;

    /// <summary>Where that rune can be put.</summary>
    public List<Equipment_Rune.Slot> GetEquipableSlots(InvenItemClient rune, int currentLevel) => Takes(rune, currentLevel) ? GetEquipableSlots(rune.itemData.SubType, currentLevel) : [];

    /// <summary>The slots that are open at that level and take such a rune. What is no rune fits all of them.</summary>
    public List<Equipment_Rune.Slot> GetEquipableSlots(E_ITEM_SUB_TYPE subType, int currentLevel)
    {
        List<Equipment_Rune.Slot> slots = [];
        for (var slot = Equipment_Rune.Slot.Slot_1; slot < Equipment_Rune.Slot.Max; slot++)
        {
            if (currentLevel >= GetRuneSlotLimitLevels()[(int)slot] && (!subType.IsRune() || GetRuneSlotTypes()[(int)slot].IsEquipable(subType)))
                slots.Add(slot);
        }
        return slots;
    }
}

/// <summary>A stat that a rune may have, with its values by the rune's grade.</summary>
[Table("TBL_RUNE_OPTION")]
public sealed class RuneOption
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_status_index", FKPath = typeof(StatusData))] public int StatusIndex { get; set; }

    /// <summary>The kind of rune that has it as its first option; <see cref="E_ITEM_SUB_TYPE.NONE"/> for the further options of all.</summary>
    [CSVFieldInfo("type")] public E_ITEM_SUB_TYPE Type { get; set; }

    /// <summary>How good it is among the options of its stat.</summary>
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    [CSVFieldInfo("option_1")] public int Option01 { get; set; }
    [CSVFieldInfo("option_2")] public int Option02 { get; set; }
    [CSVFieldInfo("option_3")] public int Option03 { get; set; }
    [CSVFieldInfo("option_4")] public int Option04 { get; set; }
    [CSVFieldInfo("option_5")] public int Option05 { get; set; }
    [CSVFieldInfo("option_6")] public int Option06 { get; set; }
    [CSVFieldInfo("option_7")] public int Option07 { get; set; }
    [CSVFieldInfo("option_increase_1")] public int OptionIncrease01 { get; set; }
    [CSVFieldInfo("option_increase_2")] public int OptionIncrease02 { get; set; }
    [CSVFieldInfo("option_increase_3")] public int OptionIncrease03 { get; set; }
    [CSVFieldInfo("option_increase_4")] public int OptionIncrease04 { get; set; }
    [CSVFieldInfo("option_increase_5")] public int OptionIncrease05 { get; set; }
    [CSVFieldInfo("option_increase_6")] public int OptionIncrease06 { get; set; }
    [CSVFieldInfo("option_increase_7")] public int OptionIncrease07 { get; set; }
    [CSVFieldInfo("option_bonus_1")] public int OptionBonus01 { get; set; }
    [CSVFieldInfo("option_bonus_2")] public int OptionBonus02 { get; set; }
    [CSVFieldInfo("option_bonus_3")] public int OptionBonus03 { get; set; }
    [CSVFieldInfo("option_bonus_4")] public int OptionBonus04 { get; set; }
    [CSVFieldInfo("option_bonus_5")] public int OptionBonus05 { get; set; }
    [CSVFieldInfo("option_bonus_6")] public int OptionBonus06 { get; set; }
    [CSVFieldInfo("option_bonus_7")] public int OptionBonus07 { get; set; }

    public int GetOptionValue(int grade) => RuneDataTable.ByGrade<RuneOption>("GetOption", grade, Option01, Option02, Option03, Option04, Option05, Option06, Option07);

    /// <summary>Added for each level above the first.</summary>
    public int GetOptionIncreaseValue(int grade) => RuneDataTable.ByGrade<RuneOption>("GetOptionIncrease", grade,
        OptionIncrease01, OptionIncrease02, OptionIncrease03, OptionIncrease04, OptionIncrease05, OptionIncrease06, OptionIncrease07);

    /// <summary>Added for each bonus that reinforcing has brought.</summary>
    public int GetOptionBonusValue(int grade) =>
        RuneDataTable.ByGrade<RuneOption>("GetOptionBonus", grade, OptionBonus01, OptionBonus02, OptionBonus03, OptionBonus04, OptionBonus05, OptionBonus06, OptionBonus07);

    /// <summary>What it gives on such a rune, as the table counts it.</summary>
    public int ValueAt(int grade, int level, int bonusCount) => GetOptionValue(grade) + GetOptionIncreaseValue(grade) * (level - 1) + GetOptionBonusValue(grade) * bonusCount;
}

/// <summary>The step from one level to the next.</summary>
[Table("TBL_RUNE_REINFORCE")]
public sealed class RuneReinforce
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>The level that the step leaves.</summary>
    [CSVFieldInfo("level")] public int Level { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    [CSVFieldInfo("cost")] public int Cost { get; set; }
    [CSVFieldInfo("chance_material_1")] public int ChanceMaterial01 { get; set; }
    [CSVFieldInfo("chance_material_2")] public int ChanceMaterial02 { get; set; }
    [CSVFieldInfo("chance_material_3")] public int ChanceMaterial03 { get; set; }
    [CSVFieldInfo("chance_material_4")] public int ChanceMaterial04 { get; set; }
    [CSVFieldInfo("chance_material_5")] public int ChanceMaterial05 { get; set; }
    [CSVFieldInfo("chance_material_6")] public int ChanceMaterial06 { get; set; }
    [CSVFieldInfo("chance_material_7")] public int ChanceMaterial07 { get; set; }
    [CSVFieldInfo("add_chance_material")] public int AddEnchantChance { get; set; }

    /// <summary>In percent.</summary>
    public int GetChanceMaterial(int materialGrade) => RuneDataTable.ByGrade<RuneReinforce>("GetChanceMaterial", materialGrade,
        ChanceMaterial01, ChanceMaterial02, ChanceMaterial03, ChanceMaterial04, ChanceMaterial05, ChanceMaterial06, ChanceMaterial07);
}

/// <summary>What it costs to get a rune out of its slot unharmed.</summary>
[Table("TBL_RUNE_RELEASE_COST")]
public sealed class RuneReleaseCost
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("grade")] public int Grade { get; set; }
    [CSVFieldInfo("cost_type")] public E_PRICE_TYPE CostType { get; set; }
    [CSVFieldInfo("release_cost")] public int ReleaseCost { get; set; }
}

public sealed class RuneDataTable : Singleton<RuneDataTable>, ITable
{
    private List<RuneSet> m_Sets = [];
    private List<RuneRelic> m_Relics = [];
    private Dictionary<int, RuneOption> m_Options = [];
    private List<RuneReinforce> m_Reinforces = [];
    private List<RuneReleaseCost> m_ReleaseCosts = [];
    private readonly Dictionary<int, int> m_ReinforceMaxLevel = [];

    public List<RuneSet> Sets => m_Sets;
    public List<RuneRelic> Relics => m_Relics;
    public List<RuneReinforce> Reinforces => m_Reinforces;
    public List<RuneReleaseCost> ReleaseCosts => m_ReleaseCosts;

    /// <summary>By grade, the last level that can still be raised. A full rune is one above it.</summary>
    public Dictionary<int, int> ReinforceMaxLevel => m_ReinforceMaxLevel;

    public static RuneDataTable Of(
        IEnumerable<RuneSet> sets, IEnumerable<RuneRelic> relics, IEnumerable<RuneOption> options, IEnumerable<RuneReinforce> reinforces, IEnumerable<RuneReleaseCost> releaseCosts)
    {
        var table = new RuneDataTable
        {
            m_Sets = [.. sets],
            m_Relics = [.. relics],
            m_Options = options.ToDictionary(option => option.Index),
            m_Reinforces = [.. reinforces],
            m_ReleaseCosts = [.. releaseCosts],
        };
        table.FindMaxLevels();
        return table;
    }

    public void LoadPool()
    {
        m_Sets = TableHelper.ReadBinary<RuneSet>();
        m_Relics = TableHelper.ReadBinary<RuneRelic>();
        TableHelper.ReadBinary(out m_Options);
        m_Reinforces = TableHelper.ReadBinary<RuneReinforce>();
        m_ReleaseCosts = TableHelper.ReadBinary<RuneReleaseCost>();
        FindMaxLevels();
    }

    public RuneOption? GetDicOptions(int index) => m_Options.GetValueOrDefault(index);

    public RuneRelic? GetRelic(int index) => m_Relics.Find(relic => relic.Index == index);

    /// <summary>Null when a rune of that grade cannot be raised from that level.</summary>
    public RuneReinforce? GetReinforce(int grade, int level) => m_Reinforces.Find(step => step.Grade == grade && step.Level == level);

    public RuneReleaseCost? GetReleaseCost(int grade) => m_ReleaseCosts.Find(cost => cost.Grade == grade);

    /// <summary>It cannot be reinforced any further, so it can go on to the next grade.</summary>
    public bool IsFull(int grade, int level) => level > m_ReinforceMaxLevel.GetValueOrDefault(grade);

    /// <summary>The set of each rune of one page.</summary>
    public static IEnumerable<int> SetsOf(Equipment_Rune.RelicPage page, Equipment_Rune runes) =>
        Enumerable.Range(0, (int)Equipment_Rune.Slot.Max).Select(slot => runes[page, (Equipment_Rune.Slot)slot]).OfType<InvenItemClient>().Select(rune => rune.itemData.refSetItemIndex);

    /// <summary>The sets that are complete on that page.</summary>
    public List<RuneSet> GetRuneSets(Equipment_Rune.RelicPage page, Equipment_Rune runes) => GetRuneSets(SetsOf(page, runes));

    /// <param name="setIndices">The set of each rune of one page; 0 for none.</param>
    public List<RuneSet> GetRuneSets(IEnumerable<int> setIndices) =>
    [
        .. from pieces in setIndices.Where(index => index != 0).CountBy(index => index)
           let set = m_Sets.Find(set => set.Index == pieces.Key)
           where set is not null && pieces.Value >= set.SetCount
           select set,
    ];

    /// <summary>Adds what a rune gives.</summary>
    public void AddStats(StatusCollection status, int grade, int level, uint[] options, byte[] bonuses)
    {
        for (var position = 0; position < options.Length; position++)
        {
            if (GetDicOptions((int)options[position]) is { } option)
                status.AddRoughValues((option.StatusIndex, option.ValueAt(grade, level, bonuses[position])));
        }
    }

    /// <summary>Adds what the sets of one page give. Those that bring a state instead add nothing.</summary>
    public void AddSets(StatusCollection status, IEnumerable<int> setIndices)
    {
        foreach (var set in GetRuneSets(setIndices))
        {
            if (set.Type == E_RUNE_SET_TYPE.STAT_CHANGE)
                status.AddRoughValues((set.StatusIndex, set.Value01));
        }
    }

    public static int ByGrade<TRow>(string family, int grade, params ReadOnlySpan<int> values) =>
        grade >= 1 && grade <= values.Length ? values[grade - 1] : throw new DataNotFoundException(typeof(TRow), $"{family}.{grade}");

    private void FindMaxLevels()
    {
        m_ReinforceMaxLevel.Clear();
        foreach (var step in m_Reinforces)
            m_ReinforceMaxLevel[step.Grade] = Math.Max(m_ReinforceMaxLevel.GetValueOrDefault(step.Grade), step.Level);
    }
}

/// <summary>A symbol that runes bear, and the kind of rune that bears it.</summary>
[Table("TBL_RUNE_CATEGORY")]
public sealed class RuneCategoryData
{
    /// <summary>From 1 on without gaps.</summary>
    [CSVFieldInfo("type_symbol", IsPrimaryKey = true)] public int Symbol { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("type_shape")] public int Shape { get; set; }
}

[LoadedOnDemand]
public sealed class RuneCategoryDataTable : Singleton<RuneCategoryDataTable>, ITable
{
    private Dictionary<int, RuneCategoryData>? m_datas;

    private Dictionary<int, RuneCategoryData> Rows
    {
        get
        {
            if (m_datas is null)
                LoadPool();
            return m_datas!;
        }
    }

    public void LoadPool() => TableHelper.ReadBinary(out m_datas);

    public RuneCategoryData? GetData(int symbol) => Rows.GetValueOrDefault(symbol);

    public int GetTotalCount() => Rows.Count;
}
