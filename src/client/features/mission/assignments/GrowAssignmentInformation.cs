using static GrowAssignmentChapterStateTypes;

/// <summary>The chapter of the growth assignment that the server has named, and whether it is complete.</summary>
public sealed class GrowAssignmentInformation
{
    public sealed class CompletedInformation
    {
        public int CompletedChapterIndex { get; set; } = -1;

        public void Clear() => CompletedChapterIndex = -1;
    }

    /// <summary>-1 while there is none: every chapter reads as completed then.</summary>
    public int CurrentChapterIndex { get; set; } = -1;
    public CompletedInformation CompletedInfo { get; } = new();

    /// <summary>In their order, without those that the character has no achievement for.</summary>
    public static List<GoalAchieveDataPair> GoalsOf(GrowAssignmentChapterData chapter) =>
    [
        .. from goal in GrowAssignmentDataTable.instance.GoalDataDictionary.Values
           where goal.RefChapterIndex == chapter.Index
           let achieve = AchieveManager.instance.GetAchieveData(goal.RefAchieveIndex)
           where achieve is { record.ShowUIType: E_SHOW_UI_TYPE.GROW_ASSIGNMENT }
           orderby goal.GoalOrder
           select new GoalAchieveDataPair(goal, achieve),
    ];

    public void Clear()
    {
        CurrentChapterIndex = -1;
        CompletedInfo.Clear();
    }

    public void UpdateChapterState(GrowAssignmentChapterData chapter) => chapter.ViewElement.State =
        CurrentChapterIndex < 0 || chapter.Index < CurrentChapterIndex ? Completed
        : chapter.Index > CurrentChapterIndex ? GrowAssignmentChapterStateTypes.Lock
        : chapter.Index == CompletedInfo.CompletedChapterIndex ? CurrentDone
        : Current;

    /// <summary>What the player should see to next: the chapter's reward, a goal's reward, or a goal. Null without a current chapter.</summary>
    public (string Title, bool HasReward)? NextStep()
    {
        if (!GrowAssignmentDataTable.instance.ChapterDataDictionary.TryGetValue(CurrentChapterIndex, out var chapter))
            return null;

        UpdateChapterState(chapter);
        if (chapter.ViewElement.State == CurrentDone)
            return (chapter.Name, true);

        var goals = GoalsOf(chapter).ConvertAll(static pair => pair.AchieveData);
        return (goals.Find(static goal => goal.IsReadyComplete) ?? goals.Find(static goal => goal.State == AchieveState.Progressing)) is { } next
            ? (next.record.Title, next.IsReadyComplete)
            : ("", false);
    }
}

/// <summary>A goal with the achievement that counts it.</summary>
public sealed class GoalAchieveDataPair(GrowAssignmentGoalData goal, AchieveData achieve)
{
    public GrowAssignmentGoalData GoalData => goal;

    /// <summary>A new level makes the store build its entries anew.</summary>
    public AchieveData AchieveData => AchieveManager.instance.GetAchieveData(goal.RefAchieveIndex) ?? achieve;
}

/// <summary>A reward of the current chapter waits.</summary>
public sealed class GrowthAssignmentIndicatorInformation() : IndicatorInformation(IndicatorTarget.GrowthAssignment, E_CONTENT_TYPE.GROW_ASSIGNMENT)
{
    private bool m_IsAttention;

    public bool IsAttAttention() => m_IsAttention;

    public void CheckIndicatorState() => SetIndicatorState(m_IsAttention ? IndicatorState.Attention : IndicatorState.No);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.AddGrowthListener(Refresh);
        Refresh();
    }

    private static bool HasAttention() => UserDataStorage.GrowAssignmentInfo.NextStep() is { HasReward: true };

    private void Refresh()
    {
        m_IsAttention = HasAttention();
        CheckIndicatorState();
    }
}
