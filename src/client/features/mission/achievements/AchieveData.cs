/// <summary>One entry of a list of achievements: a single one, or a chain that shows its current step.</summary>
public interface IAchieveData
{
    AchieveData Data { get; }

    /// <param name="completed">The achievements whose reward is taken.</param>
    void Update(HashSet<int> completed);
}

/// <summary>How far the selected character is with one achievement.</summary>
public sealed class AchieveData(AchieveDataBlock.Handle row) : IAchieveData
{
    private AchieveState state;
    private List<int>? m_ActiveDomainIdList;

    public event Action<AchieveState>? OnStateUpdateEvent;

    public AchieveData Data => this;
    public AchieveDataGroup? group { get; set; }
    public AchieveDataBlock.Handle record => row;

    /// <summary>The item of a goal in the over-level book.</summary>
    public ItemDataBlock.Handle ItemData { get; set; }
    public bool IsCanOverLevel { get; set; }
    public bool IsEquiped { get; set; }

    public long CurrentCount { get; set; }
    public int ResetCount { get; set; }
    public long GoalCount => record.GoalCount;
    public float Progress => (float)CurrentCount / GoalCount;
    public bool IsReadyComplete => state == AchieveState.Done;
    public bool IsReached => state is AchieveState.Done or AchieveState.Completed;

    /// <summary>What a gauge shows. A rank or a time is either good enough or not.</summary>
    public (long Value, long Max) Gauge => record.GoalAction.IsLowerBetter ? (IsReached ? 1 : 0, 1) : (CurrentCount, GoalCount);

    /// <summary>Empty where it is shown in every domain, as it is when the column holds anything but numbers.</summary>
    public List<int> ActiveDomainIdList => m_ActiveDomainIdList ??=
        UtilCode.ParseDomainIds(record.ShopServerDomain);

    public AchieveState State
    {
        get => state;
        set
        {
            state = value;
            OnStateUpdateEvent?.Invoke(value);
        }
    }

    public void Update(HashSet<int> completed)
    {
        if (completed.Contains(row.Index))
            (state, CurrentCount) = (AchieveState.Completed, GoalCount);
        else if (state == AchieveState.None)
            (state, CurrentCount) = (AchieveState.Progressing, 0);
    }

    public void Reach(AchieveState reached) => (CurrentCount, State) = (GoalCount, reached);
}

/// <summary>A chain of achievements, of which one step is shown at a time.</summary>
public sealed class AchieveDataGroup : IAchieveData
{
    public List<AchieveData> list { get; } = [];
    public int CurrentIndexAtGroup { get; private set; }
    public AchieveData Data => list[CurrentIndexAtGroup];

    public void Add(AchieveData achieve)
    {
        achieve.group = this;
        if (!list.Contains(achieve))
            list.Add(achieve);
    }

    public void Update(HashSet<int> completed)
    {
        var taken = list.Count(step => completed.Contains(step.record.Index));
        foreach (var step in list.Take(taken))
            step.Reach(AchieveState.Completed);
        CurrentIndexAtGroup = Math.Min(taken, list.Count - 1);
        if (Data.State == AchieveState.None)
            Data.State = AchieveState.Progressing;
    }
}
