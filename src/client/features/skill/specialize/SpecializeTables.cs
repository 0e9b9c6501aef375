using System.Globalization;

/// <summary>One level of a specialisation. The rows of one specialisation are linked from level 1 up, and are called a line.</summary>
[Table("TBL_SPECIALIZE")]
public sealed class SpecializeData
{
    private const float DefaultRadius = 10, FullAngle = 180, LargestRadius = 999999;

    [CSVFieldInfo("specialize_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("index")] public int IndexDummy { get; set; }
    [CSVFieldInfo("character_index", FKPath = typeof(CharacterDataRecord))] public int CharacterIndex { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("icon", IsSprite = true)] public string IconName { get; set; } = "";

    /// <summary>The points that it takes to reach this level from the one before.</summary>
    [CSVFieldInfo("reinforce_cost")] public int ReinforceCost { get; set; }
    [CSVFieldInfo("seq_name", Localize = true)] public string CategoryName { get; set; } = "";
    [CSVFieldInfo("seq")] public SpecializeCategory Category { get; set; }

    /// <summary>A <see cref="SpecializeActiveType"/>.</summary>
    [CSVFieldInfo("skill_type")] public int SkillType { get; set; }
    [CSVFieldInfo("level")] public int Level { get; set; }
    [CSVFieldInfo("next_specialize")] public int NextSpecializeIndex { get; set; }

    /// <summary>The character level at which it is learned.</summary>
    [CSVFieldInfo("learn_level")] public int LevelLimit { get; set; }
    [CSVFieldInfo("active_skill_level_index")] public int ActiveSkillLevelIndex { get; set; }
    [CSVFieldInfo("passive_skill_level_index")] public int PassiveSkillLevelIndex { get; set; }
    [CSVFieldInfo("desc", Localize = true)] public string DescriptionFormat { get; set; } = "";
    [CSVFieldInfo("desc_params")] public string DescriptionParams { get; set; } = "";
    [CSVFieldInfo("change_active_price_cash")] public int CashCost { get; set; }

    /// <summary>Its button lights up when somebody of this side, within that distance, gets a state of one of these classes.</summary>
    [CSVFieldInfo("link_target")] public E_TARGETOR LinkTarget { get; set; }
    [CSVFieldInfo("link_category")] public string LinkCategory { get; set; } = "";

    /// <summary>Higher ones stand first on the awakening board; one that is not above 0 is not shown there.</summary>
    [CSVFieldInfo("awaken_preview_skill_priority")] public int AwakenPreviewSkillPriority { get; set; }

    /// <summary>radius,angle</summary>
    [CSVFieldInfo("link_distance")] public string LinkDistance { get; set; } = "";

    public int[] LinkCategories { get; private set; } = [];
    public float LinkDistanceRadius { get; private set; } = DefaultRadius;
    public float LinkDistanceAngle { get; private set; } = FullAngle;
    public SpecializeData? PrevLevelSpecilizeData { get; private set; }
    public SpecializeData? NextLevelSpecilizeData { get; private set; }

    public string Desc => StringUtil.StringFormat(DescriptionFormat, DescriptionParams);

    public SpecializeActiveType ActiveType => (SpecializeActiveType)SkillType;

    /// <summary>The level row of the skill that it grants, whatever its kind.</summary>
    public int SkillLevelIndex => ActiveType == SpecializeActiveType.PassiveSkill ? PassiveSkillLevelIndex : ActiveSkillLevelIndex;

    /// <summary>Joins the rows to lines, and reads their links. A row can only lead to a higher level, so no line is a circle.</summary>
    public static void Link(IReadOnlyList<SpecializeData> rows)
    {
        var byIndex = rows.ToDictionary(static row => row.Index);
        foreach (var row in rows)
        {
            row.ReadLink();
            if (!byIndex.TryGetValue(row.NextSpecializeIndex, out var next))
                continue;
            if (next.Level <= row.Level)
                throw new InvalidDataException($"TBL_SPECIALIZE: {row.Index} leads to {next.Index}, which is no higher level");
            (row.NextLevelSpecilizeData, next.PrevLevelSpecilizeData) = (next, row);
        }
    }

    public string GetSpecializeSkillTypeText() => ActiveType switch
    {
        SpecializeActiveType.ActiveSkill => TextEnum.AWAKEN_SPECIALIZE_06.Text(),
        SpecializeActiveType.PassiveSkill => TextEnum.AWAKEN_SPECIALIZE_07.Text(),
        SpecializeActiveType.ChainSkill => TextEnum.AWAKEN_SPECIALIZE_08.Text(),
        _ => "",
    };

    public SpecializeData GetFirstLevelSpecializeData() => PrevLevelSpecilizeData?.GetFirstLevelSpecializeData() ?? this;

    /// <summary>This row or an earlier level.</summary>
    public SpecializeData? FindPrevLevelSpecializeData(int specializeIndex) => Index == specializeIndex ? this : PrevLevelSpecilizeData?.FindPrevLevelSpecializeData(specializeIndex);

    private void ReadLink()
    {
        LinkCategories = [.. LinkCategory.Split('/').Select(static part => part.ToInt32()).Where(static category => category > 0)];
        if (LinkDistance.Split(',') is [var first, var second]
            && float.TryParse(first, CultureInfo.InvariantCulture, out var radius) && float.TryParse(second, CultureInfo.InvariantCulture, out var angle))
            (LinkDistanceRadius, LinkDistanceAngle) = (Math.Clamp(radius, 0, LargestRadius), Math.Clamp(angle, 0, FullAngle));
    }
}

public sealed class SpecializeDataTable : Singleton<SpecializeDataTable>, ITable
{
    private List<SpecializeData> m_List = [];
    private Dictionary<int, SpecializeData> m_Dictionary = [];
    private Dictionary<int, List<SpecializeData>> m_CharacterDictionary = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_List, out m_Dictionary);
        SpecializeData.Link(m_List);
        m_CharacterDictionary = m_List.GroupBy(static row => row.CharacterIndex).ToDictionary(static rows => rows.Key, static rows => rows.ToList());
    }

    public void Clear() => (m_List, m_Dictionary) = ([], []);

    public SpecializeData? GetItemFromPool(int index) => m_Dictionary.GetValueOrDefault(index);

    public IReadOnlyList<SpecializeData> GetAll() => m_List;

    public IReadOnlyList<SpecializeData>? GetListByCharIndex(int characterIndex) => m_CharacterDictionary.GetValueOrDefault(characterIndex);

    /// <summary>The rows of the class and of those that it came from, the base class first.</summary>
    public List<SpecializeData> GetListByCharIndexLineUp(int characterIndex) =>
        [.. CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex).SelectMany(index => GetListByCharIndex(index) ?? [])];
}

/// <summary>The order of the awakening board.</summary>
public sealed class SpecializeData_PriorityComparer : IComparer<SpecializeData>
{
    public int Compare(SpecializeData? x, SpecializeData? y) => Nullable.Compare(y?.AwakenPreviewSkillPriority, x?.AwakenPreviewSkillPriority);
}
