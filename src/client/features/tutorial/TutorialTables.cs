/// <summary>A tutorial: what starts it, the first event of its script, and its reward.</summary>
[Table("TBL_TUTORIAL")]
public sealed partial class TutorialData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("trigger_type")] public TriggerTypes TriggerType { get; set; }
    [CSVFieldInfo("trigger_value1")] public string TriggerValue1 { get; set; } = "";
    [CSVFieldInfo("trigger_value2")] public string TriggerValue2 { get; set; } = "";
    [CSVFieldInfo("filter_type")] public FilterTypes FilterType { get; set; }

    // A list is missing only if the file lacks its column. An empty list of grades lets no item pass, a missing one lets all.
    [CSVFieldInfo("filter_value1", Separator = '/')] public int[]? FilterValues1 { get; set; }
    [CSVFieldInfo("filter_value2", Separator = '/')] public int[]? FilterValues2 { get; set; }
    [CSVFieldInfo("filter_value3", Separator = '/')] public int[]? FilterValues3 { get; set; }
    [CSVFieldInfo("filter_value4", Separator = '/')] public int[]? FilterValues4 { get; set; }

    /// <summary>0 is no bound.</summary>
    [CSVFieldInfo("limit_level_lbound")] public int FilterLevelLBound { get; set; }
    [CSVFieldInfo("limit_level_ubound")] public int FilterLevelUBound { get; set; }

    /// <summary>Types of scenes in which it never starts.</summary>
    [CSVFieldInfo("ignore_scene_types", Separator = '/')] public int[]? IgnoreSceneTypes { get; set; }
    [CSVFieldInfo("event_index", FKPath = typeof(TutorialEventData))] public int EventIndex { get; set; }

    /// <summary>The reward is shown at the end.</summary>
    [CSVFieldInfo("show_reward")] public bool ShowReward { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>None lets any trigger text pass.</summary>
    public List<string> TriggerValues { get; private set; } = [];

    /// <summary>The four lists.</summary>
    public List<int[]?> FilterValues { get; private set; } = [];

    public int FilterValue1 => First(FilterValues1);
    public int FilterValue2 => First(FilterValues2);
    public int FilterValue3 => First(FilterValues3);
    public int FilterValue4 => First(FilterValues4);

    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);

    public void Prepare()
    {
        TriggerValues = [.. new[] { TriggerValue1, TriggerValue2 }.Where(static text => text.Length > 0)];
        FilterValues = [FilterValues1, FilterValues2, FilterValues3, FilterValues4];
    }

    private static int First(int[]? values) => values is [var first, ..] ? first : 0;
}

/// <summary>One step of a tutorial's script.</summary>
[Table("TBL_TUTORIAL_EVENT")]
public sealed partial class TutorialEventData
{
    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }

    /// <summary>0 ends the script.</summary>
    [CSVFieldInfo("next_event_index", FKPath = typeof(TutorialEventData))] public int NextEventIndex { get; set; }
    [CSVFieldInfo("type")] public TutorialEventTypes Type { get; set; }
    [CSVFieldInfo("value", Localize = true)] public string Value { get; set; } = "";

    /// <summary>Milliseconds until the next event.</summary>
    [CSVFieldInfo("delay")] public int Delay { get; set; }
    [CSVFieldInfo("is_pause")] public bool IsPause { get; set; }

    /// <summary><see cref="Value"/>, split at its slashes; none for a type that takes the text whole.</summary>
    public string[] ValueArray { get; private set; } = [];

    /// <summary>It chooses its successor while it runs.</summary>
    public bool IsBranch => Type is TutorialEventTypes.IsAutoEquiped or TutorialEventTypes.SwitchByCharacter;

    /// <summary>A part of the value; empty when it has fewer.</summary>
    public string this[int part] => part < ValueArray.Length ? ValueArray[part] : "";

    public void Split()
    {
        if (Type != TutorialEventTypes.EnablePlayerCommand)
            ValueArray = Value.Split('/', DropsEmptyParts ? StringSplitOptions.RemoveEmptyEntries : StringSplitOptions.None);
    }
}

/// <summary>A part of an input mask: a hole, a pointer, a line of text. Those of one <see cref="Index"/> are shown together.</summary>
[Table("TBL_TUTORIAL_EVENT_INPUTMASK")]
public sealed partial class TutorialEventInputMaskData
{
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("type")] public TutorialEventInputMaskTypes Type { get; set; }
    [CSVFieldInfo("value1")] public int Value1 { get; set; }
    [CSVFieldInfo("value2")] public int Value2 { get; set; }
    [CSVFieldInfo("value3")] public int Value3 { get; set; }
    [CSVFieldInfo("value4")] public int Value4 { get; set; }
    [CSVFieldInfo("anchor")] public TutorialEventInputMaskAnchorTypes Anchor { get; set; }
    [CSVFieldInfo("touch_type")] public TutorialEventInputMaskTouchTypes TouchType { get; set; }
    [CSVFieldInfo("target_type")] public TutorialEventInputMaskTargetTypes TargetType { get; set; }

    /// <summary>The name under which a <c>UI_InputMaskTarget</c> has registered.</summary>
    [CSVFieldInfo("target")] public string Target { get; set; } = "";

    /// <summary>The speaker's picture beside the text.</summary>
    [CSVFieldInfo("desc_npc", IsSprite = true)] public string DescriptionNpc { get; set; } = "";
    [CSVFieldInfo("desc_text", Localize = true)] public string DescriptionText { get; set; } = "";
}

/// <summary>All tutorials, the events of their scripts, and the masks that some events show.</summary>
public sealed class TutorialDataTable : Singleton<TutorialDataTable>, ITable
{
    private Dictionary<int, TutorialData> m_Tutorials = [];
    private Dictionary<int, TutorialEventData> m_Events = [];
    private List<TutorialEventInputMaskData> m_InputMasks = [];

    public IReadOnlyDictionary<int, TutorialData> TutorialDictionary => m_Tutorials;

    public void LoadPool()
    {
        TableHelper.ReadBinary(out m_Tutorials);
        foreach (var tutorial in m_Tutorials.Values)
            tutorial.Prepare();

        TableHelper.ReadBinary(out m_Events);
        var isFaulty = false;
        foreach (var row in m_Events.Values)
        {
            row.Split();
            foreach (var fault in row.FindFaults())
            {
                Debug.LogError(fault);
                isFaulty = true;
            }
        }

        if (isFaulty)
            Debug.LogError($"게임을 종료합니다. {SystemDefine.TableFileNames.TutorialEvent} 테이블 문제가 해결되지 않은 채로 커밋한다거나, 빌드를 묶어서는 안 됩니다!");

        m_InputMasks = TableHelper.ReadBinary<TutorialEventInputMaskData>();
    }

    /// <exception cref="DataNotFoundException"/>
    public TutorialData GetTutorialItemFromPool(int index) =>
        m_Tutorials.GetValueOrDefault(index) ?? throw new DataNotFoundException(typeof(TutorialData), $"{index}");

    /// <exception cref="DataNotFoundException"/>
    public TutorialEventData GetTutorialEventItemFromPool(int index) =>
        m_Events.GetValueOrDefault(index) ?? throw new DataNotFoundException(typeof(TutorialEventData), $"{index}");

    public IEnumerable<KeyValuePair<int, TutorialEventData>> GetTutorialEventItemFromPoolByType(TutorialEventData.TutorialEventTypes type) =>
        m_Events.Where(row => row.Value.Type == type);

    /// <summary>The parts of one mask, in the order of the file. The list is the caller's.</summary>
    public List<TutorialEventInputMaskData> GetTutorialEventInputMaskItemsFromPool(int index) => m_InputMasks.FindAll(row => row.Index == index);
}
