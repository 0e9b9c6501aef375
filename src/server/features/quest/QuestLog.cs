namespace Server;

/// <summary>An accepted quest group.</summary>
internal sealed class HeldQuest
{
    public int Group { get; init; }

    /// <summary>The quest index of its current step.</summary>
    public int Step { get; set; }

    public int Count { get; set; }

    /// <summary>When its time is up; 0 without a limit.</summary>
    public int EndTime { get; set; }

    public QuestInfo Describe() => new() { dwQuestIndex = (uint)Step, dwProgressCount = (uint)Count, questGroupLimitServerTime = EndTime };
}

/// <summary>A character's quests.</summary>
internal sealed class QuestLog : IDated
{
    public List<HeldQuest> Held { get; } = [];

    /// <summary>Only the groups that are done once.</summary>
    public SortedSet<int> Completed { get; } = [];

    /// <summary>For the quests of events: the first day of the run in which each was done last.</summary>
    public Dictionary<int, int> Runs { get; } = [];

    public QuestDay Today { get; set; } = new();

    /// <summary>The group that a cheat has set last: its next ones may count on it.</summary>
    public int CheatedGroup { get; set; }

    public void KeepTo(ServerClock clock) => Today.KeepTo(clock);
}

/// <summary>What begins anew each day.</summary>
internal sealed class QuestDay : DayCounts
{
    /// <summary>The drawn daily quests that are not done yet.</summary>
    public List<int> Dailies { get; } = [];

    /// <summary>How many have been drawn; 0 while the daily quests are closed to the character.</summary>
    public int Received { get; set; }

    public int Renewals { get; set; }

    /// <summary>How often each group has been completed.</summary>
    public Dictionary<int, int> Completions { get; } = [];
}
