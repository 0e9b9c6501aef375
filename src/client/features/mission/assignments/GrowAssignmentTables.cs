public enum GrowAssignmentChapterStateTypes
{
    Lock = 0,
    Current = 1,

    /// <summary>The current chapter, whose reward waits.</summary>
    CurrentDone = 2,
    Completed = 3,
}

public enum GrowAssignmentGuideResultTypes
{
    Fail = 0,
    Case1 = 1,
    Case2 = 2,
}

/// <summary>A chapter of a realm's growth assignment. They follow each other by their indices.</summary>
[Table("TBL_GROW_ASSIGNMENT_CHAPTER")]
public sealed class GrowAssignmentChapterData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("realm")] public E_REALM Realm { get; set; }
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("description", Localize = true)] public string Description { get; set; } = "";
    [CSVFieldInfo("start_say", FKPath = typeof(EventSayData))] public int StartSay { get; set; }
    [CSVFieldInfo("end_say", FKPath = typeof(EventSayData))] public int EndSay { get; set; }
    [CSVFieldInfo("auto_clear_rule_type")] public int AutoClearRuleType { get; set; }
    [CSVFieldInfo("auto_clear_rule_value")] public int AutoClearRuleValue { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>The package that is offered while the chapter is the current one.</summary>
    [CSVFieldInfo("shop_product")] public int ShopProduct { get; set; }

    public ViewElements ViewElement { get; } = new();
    public RewardInformation RewardInfo => new(RewardType, RewardRefIndex, RewardAmount);

    public sealed class ViewElements
    {
        public bool Selected { get; set; }

        /// <summary>As of the last <see cref="GrowAssignmentInformation.UpdateChapterState"/>.</summary>
        public GrowAssignmentChapterStateTypes State { get; set; }
        public bool IsCurrent => State is GrowAssignmentChapterStateTypes.Current or GrowAssignmentChapterStateTypes.CurrentDone;
    }
}

/// <summary>A goal of a chapter. The server counts it as an achievement.</summary>
[Table("TBL_GROW_ASSIGNMENT_GOAL")]
public sealed class GrowAssignmentGoalData
{
    [CSVFieldInfo("goal_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("ref_chapter_index", FKPath = typeof(GrowAssignmentChapterData))] public int RefChapterIndex { get; set; }
    [CSVFieldInfo("goal_order")] public int GoalOrder { get; set; }
    [CSVFieldInfo("guide_index")] public int GuideIndex { get; set; }
    [CSVFieldInfo("ref_achieve_index", FKPath = typeof(AchieveRawData))] public int RefAchieveIndex { get; set; }

    public ViewElements ViewElement { get; } = new();

    public sealed class ViewElements
    {
        public bool Selected { get; set; }
        public bool NeedPlayEffect { get; set; }
    }
}

/// <summary>A hint for a goal. It applies while its main check holds, and its sub check chooses between its two cases.</summary>
[Table("TBL_GROW_ASSIGNMENT_GUIDE")]
public sealed class GrowAssignmentGuideData
{
    /// <summary>Shared by the hints of one goal, which are tried by their <see cref="Order"/>.</summary>
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("order")] public int Order { get; set; }
    [CSVFieldInfo("main_check_type")] public int MainCheckType { get; set; }
    [CSVFieldInfo("main_check_value1")] public int[] MainCheckValues1 { get; set; } = [];
    [CSVFieldInfo("main_check_value2")] public int[] MainCheckValues2 { get; set; } = [];
    [CSVFieldInfo("sub_check_type")] public int SubCheckType { get; set; }
    [CSVFieldInfo("sub_check_value1")] public int[] SubCheckValues1 { get; set; } = [];
    [CSVFieldInfo("sub_check_value2")] public int[] SubCheckValues2 { get; set; } = [];

    /// <summary>The <see cref="ContentsLinks"/> of which one is proposed; the text has its name as {0}.</summary>
    [CSVFieldInfo("case1_contents")] public int[] Case1Contents { get; set; } = [];
    [CSVFieldInfo("case1_text", Localize = true)] public string Case1Text { get; set; } = "";
    [CSVFieldInfo("case2_contents")] public int[] Case2Contents { get; set; } = [];
    [CSVFieldInfo("case2_text", Localize = true)] public string Case2Text { get; set; } = "";
    [CSVFieldInfo("unique_index")] public int unique_index { get; set; }
}

/// <summary>A condition under which a content may be proposed.</summary>
[Table("TBL_GROW_ASSIGNMENT_CONTENT")]
public sealed class GrowAssignmentGuideContentData
{
    [CSVFieldInfo("index", FKPath = typeof(ContentsLinkData))] public int Index { get; set; }
    [CSVFieldInfo("type")] public int Type { get; set; }
    [CSVFieldInfo("value")] public int Value { get; set; }
    [CSVFieldInfo("value1")] public int[] Values1 { get; set; } = [];
    [CSVFieldInfo("value2")] public int[] Values2 { get; set; } = [];
}

public sealed class GrowAssignmentDataTable : Singleton<GrowAssignmentDataTable>, ITable
{
    private Dictionary<int, GrowAssignmentChapterData> m_ChapterDataDictionary = [];
    private Dictionary<int, GrowAssignmentGoalData> m_GoalDataDictionary = [];

    public IReadOnlyDictionary<int, GrowAssignmentChapterData> ChapterDataDictionary => m_ChapterDataDictionary;
    public IReadOnlyDictionary<int, GrowAssignmentGoalData> GoalDataDictionary => m_GoalDataDictionary;
    public List<GrowAssignmentGuideContentData> GuideContentDataList { get; private set; } = [];
    public List<GrowAssignmentGuideData> GuideDataList { get; private set; } = [];

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_ChapterDataDictionary);
        TableHelper.ReadBinary(out m_GoalDataDictionary);
        GuideContentDataList = TableHelper.ReadBinary<GrowAssignmentGuideContentData>();
        GuideDataList = TableHelper.ReadBinary<GrowAssignmentGuideData>();
    }
}
