/*
 * Holds the table rows for event groups and event dungeons, and works out from them when each is
 * open, shown or reset. Both row types turn their date columns into an EventSchedule, and their
 * check methods store the resulting flags and return the moment of the next check. Flags are only
 * as fresh as the last check, so the checks must run before anything sorts, filters or removes by
 * them. EventDungeonDataCollection joins one group with its rules and serves a prepared list to a
 * scroll view.
 */
using Engine;

/// <summary>Dates are yyyymmdd and times hhmm; a day's window ends at 2400 at the latest.</summary>
public readonly record struct EventSchedule(int StartDate, int EndDate, int StartTime, int EndTime, DayOfWeeksValue Days)
{
    /// <summary>
    /// An event dungeon's card hides its end time when the end date is exactly this value.
    /// </summary>
    public const int Endless = 99990101;

    public bool IsOpen(DateTime now) => Closes(now) is not null;

    /// <summary>When it closes or opens next; null when it is over.</summary>
    public DateTime? NextChange(DateTime now) => Closes(now) ?? UtilCode.GetNextScheduleOpenDateTime(now, StartDate, EndDate, StartTime, EndTime, Days);

    /// <summary>
    /// A null is read as closed, by IsOpen directly and by NextChange as the cue to look for the
    /// next opening. With a daily window from 0900 to 1800, 10:00 leads to 18:00 today, and 20:00
    /// leads to 09:00 on the next day allowed.
    /// </summary>
    private DateTime? Closes(DateTime now) => UtilCode.GetNextScheduleCloseDateTime(now, StartDate, EndDate, StartTime, EndTime, Days);
}

/// <summary>A group of event dungeons, and when it is open.</summary>
[Table("TBL_EVENT_DUNGEON_DISPLAY")]
public sealed class EventDungeonDisplayData
{
    [CSVFieldInfo("event_group_index", IsPrimaryKey = true)] public int EventGroupIndex { get; set; }
    [CSVFieldInfo("event_group_name", Localize = true)] public string EventGroupName { get; set; } = "";
    [CSVFieldInfo("event_banner", IsSprite = true)] public string EventGroupImage { get; set; } = "";
    [CSVFieldInfo("in_order")] public int DisplayOrder { get; set; }
    [CSVFieldInfo("start_date")] public int OpenStartDate { get; set; }
    [CSVFieldInfo("start_time")] public int OpenStartTime { get; set; }
    [CSVFieldInfo("end_date")] public int OpenEndDate { get; set; }
    [CSVFieldInfo("end_time")] public int OpenEndTime { get; set; }
    [CSVFieldInfo("day_of_week")] public DayOfWeeksValue OpenDayOfWeeksValue { get; set; }

    public EventSchedule Schedule => new(OpenStartDate, OpenEndDate, OpenStartTime, OpenEndTime, OpenDayOfWeeksValue);

    /// <summary>
    /// False until CheckOpenCondition has run, and unchanged between two checks even when the
    /// schedule passes a boundary.
    /// </summary>
    public bool IsOpened { get; private set; }

    /// <summary>It will not open again.</summary>
    public bool IsPassed { get; private set; }

    public string OpenStartDateString => DateText(OpenStartDate);

    public string OpenEndDateString => DateText(OpenEndDate);

    public string OpenStartTimeString => TimeText(OpenStartTime);

    public string OpenEndTimeString => TimeText(OpenEndTime);

    /// <returns>When to check again.</returns>
    public DateTime? CheckOpenCondition(DateTime now)
    {
        // Null means neither a closing nor an opening lies ahead. A passed group is therefore
        // never open as well, because an open one always has its closing as next change.
        var next = Schedule.NextChange(now);
        (IsOpened, IsPassed) = (Schedule.IsOpen(now), next is null);
        return next;
    }

    /// <summary>
    /// Cuts the digits apart by division: 20240305 gives 2024, 3 and 5, shown as 2024.03.05.
    /// </summary>
    private static string DateText(int date) => $"{date / 10000:0000}.{date / 100 % 100:00}.{date % 100:00}";

    /// <summary>
    /// Pads both halves, so 930 becomes 09:30, and an end of 2400 stays 24:00.
    /// </summary>
    private static string TimeText(int time) => $"{time / 100:00}:{time % 100:00}";
}

/// <summary>What an event dungeon has beside its dungeon rule: when it is shown, what opens it, and when its entries come back.</summary>
[Table("TBL_EVENT_DUNGEON_RULE")]
public sealed class EventDungeonRuleData
{
    /// <summary>
    /// The numbers are matched against the first element of ClearLimitCountResetInfo, so they must
    /// agree with the table's data.
    /// </summary>
    public enum ResetKind
    {
        Daily = 0,
        Weekly = 1,
        Monthly = 2,
        MonthlyOnDay = 3,
    }

    [CSVFieldInfo("event_group_index", FKPath = typeof(EventDungeonDisplayData))] public int EventGroupIndex { get; set; }
    /// <summary>
    /// One number serves as key of this rule, of the dungeon's IndunRuleData and of its scene, and
    /// is compared with map indexes.
    /// </summary>
    [CSVFieldInfo("event_dungeon_index", IsPrimaryKey = true, FKPath = typeof(IndunRuleData))] public int EventDungeonIndex { get; set; }
    [CSVFieldInfo("in_order")] public int DisplayOrder { get; set; }
    /// <summary>A <see cref="ResetKind"/>, and for two of them the day of the week or of the month.</summary>
    [CSVFieldInfo("clear_count_reset")] public int[] ClearLimitCountResetInfo { get; set; } = [];
    [CSVFieldInfo("start_date")] public int DisplayStartDate { get; set; }
    [CSVFieldInfo("start_time")] public int DisplayStartTime { get; set; }
    [CSVFieldInfo("end_date")] public int DisplayEndDate { get; set; }
    [CSVFieldInfo("end_time")] public int DisplayEndTime { get; set; }
    [CSVFieldInfo("day_of_week")] public DayOfWeeksValue DisplayDayOfWeeksValue { get; set; }
    [CSVFieldInfo("view_attribute")] public int[] DisplayAttributeTypes { get; set; } = [];
    [CSVFieldInfo("view_attribute_value")] public int[] DisplayAttributeValues { get; set; } = [];
    /// <summary>The dungeon to clear first; 0 for none.</summary>
    [CSVFieldInfo("cond_dungeon_index")] public int OpenDungeonIndex { get; set; }
    [CSVFieldInfo("cond_achieve_index")] public int OpenAchieveIndex { get; set; }

    public EventSchedule Schedule => new(DisplayStartDate, DisplayEndDate, DisplayStartTime, DisplayEndTime, DisplayDayOfWeeksValue);

    public bool IsDisplaying { get; private set; }

    /// <summary>
    /// Tells whether the player meets the conditions, not whether the schedule allows the dungeon;
    /// IsDisplaying covers that.
    /// </summary>
    public bool IsOpened { get; private set; }

    /// <summary>Names what is lacking; empty when nothing is.</summary>
    public string OpenConditionDescription { get; private set; } = "";

    /// <summary>Set while the entries are used up.</summary>
    public DateTime? NextEnterCountResetDateTime { get; private set; }

    public bool IsEnterCountLimited => NextEnterCountResetDateTime is not null;

    private static IndunInformation Information => UserDataStorage.IndunInfo.Value;

    /// <summary>The midnight at which the entries come back; null when they never do. A month without the day takes its last.</summary>
    public DateTime? GetNextReset(DateTime now)
    {
        // Goes back to the first of the month: on the 17th, 1 - 17 subtracts 16 days.
        var (today, month) = (now.Date, now.Date.AddDays(1 - now.Day));
        // The weekly sum gives 1 to 7 days, never 0, with Sunday as 0. For Monday (1) on a
        // Wednesday (3), (1 - 3 + 6) % 7 + 1 is 5; on Monday itself it is 7. A weekly or
        // day-of-month entry without its second number falls through to null.
        return ClearLimitCountResetInfo switch
        {
            [(int)ResetKind.Daily, ..] => today.AddDays(1),
            [(int)ResetKind.Weekly, var day, ..] => today.AddDays((day - (int)today.DayOfWeek + 6) % 7 + 1),
            [(int)ResetKind.Monthly, ..] => month.AddMonths(1),
            [(int)ResetKind.MonthlyOnDay, var day, ..] => DayOf(month, day) > today ? DayOf(month, day) : DayOf(month.AddMonths(1), day),
            _ => null,
        };

        // Caps the day at the month's length, so 31 in April gives the 30th. On that 30th the date
        // is no longer later than today, and the caller moves on to 31 May.
        static DateTime DayOf(DateTime month, int day) => month.AddDays(Math.Min(day, DateTime.DaysInMonth(month.Year, month.Month)) - 1);
    }

    /// <returns>When to check again.</returns>
    public DateTime? CheckDisplayCondition(DateTime now)
    {
        IsDisplaying = Schedule.IsOpen(now);
        return Schedule.NextChange(now);
    }

    /// <summary>
    /// Uses no time, so it is run when quests, achievements or entry info change instead of being
    /// booked.
    /// </summary>
    public void CheckOpenCondition()
    {
        var lacking = FindUnmetCondition();
        (IsOpened, OpenConditionDescription) = (lacking is null, lacking ?? "");
    }

    /// <summary>
    /// Stores and returns the same value. Having entries left, or no entry info at all, sets it to
    /// null and so lifts an earlier limit.
    /// </summary>
    public DateTime? CheckEnterCountLimitCondition(DateTime now) =>
        NextEnterCountResetDateTime = Information.GetEntryInfoByMapIndex(EventDungeonIndex) is { IsUsedUp: true } ? GetNextReset(now) : null;

    /// <summary>
    /// Tests quest group, level, earlier dungeon and achievement in that order and returns the text
    /// of the first one lacking, so the player sees one reason at a time. Null means that nothing
    /// bars the way.
    /// </summary>
    private string? FindUnmetCondition()
    {
        var (rule, realm) = (IndunRuleDataTable.instance.GetItemFromPool(EventDungeonIndex), DungeonAccess.Realm);
        if (rule is not null && QuestManager.instance.Exists() && !rule.IsAvailableOnCompleteQuestGroup(realm, DungeonAccess.CompletedQuestGroup))
            return DungeonAccess.DescribeQuestGroup(rule.GetQuestGroupIndexCondition(realm));
        // A missing dungeon rule does not match the pattern, so the level bars nothing then.
        if (rule is { MeetsLevel: false })
            return TextEnum.Dungeon_NeedsLevel.Text(rule.LevelCondition);
        // Only an entry that is found and not cleared bars the dungeon; an index without entry
        // info, as when 0 stands for none, passes.
        if (Information.GetEntryInfoByMapIndex(OpenDungeonIndex) is { IsCleared: false })
            return TextEnum.Dungeon_OpensAfterDungeon.Text(SceneDataTable.instance.Get(OpenDungeonIndex)?.SceneName ?? "");
        // Done and Completed both satisfy the condition, and so does an achievement that is not
        // found.
        return AchieveManager.instance.Exists() && AchieveManager.instance.GetAchieveData(OpenAchieveIndex) is { State: not (AchieveState.Done or AchieveState.Completed) } goal
            ? goal.record.Title
            : null;
    }
}

public sealed class EventDungeonDisplayDataTable : Singleton<EventDungeonDisplayDataTable>, ITable, IDataSource
{
    private List<EventDungeonDisplayData> m_Items = [];

    /// <summary>Without the groups that are over.</summary>
    public IReadOnlyList<EventDungeonDisplayData> Groups => m_Items;

    public void LoadPool() => m_Items = TableHelper.ReadBinary<EventDungeonDisplayData>();

    /// <summary>
    /// An index outside the list gives null instead of throwing.
    /// </summary>
    public object? GetData(int index) => Groups.ElementAtOrDefault(index);

    public int GetTotalCount() => Groups.Count;

    /// <summary>The open ones first.</summary>
    public void Sort() => m_Items.Sort(static (one, other) => (!one.IsOpened, one.DisplayOrder).CompareTo((!other.IsOpened, other.DisplayOrder)));

    /// <summary>
    /// Removes nothing before the first CheckOpenCondition, since IsPassed starts as false.
    /// </summary>
    public void RemovePassedEventDungeonDisplayData() => m_Items.RemoveAll(static group => group.IsPassed);
}

public sealed class EventDungeonRuleDataTable : Singleton<EventDungeonRuleDataTable>, ITable
{
    private List<EventDungeonRuleData> m_Items = [];

    public IReadOnlyList<EventDungeonRuleData> Rules => m_Items;

    public void LoadPool() => m_Items = TableHelper.ReadBinary<EventDungeonRuleData>();
}

/// <summary>The dungeons of one event group by their kind, and as a list's items those of one kind that are shown now.</summary>
public sealed class EventDungeonDataCollection(EventDungeonDisplayData display, IEnumerable<EventDungeonRuleData> rules) : IDataSource
{
    /// <summary>
    /// Built once, at construction, so the dungeon rules must be loaded by then. Rules without a
    /// dungeon rule gather under a null key, and a kind that is absent yields an empty sequence.
    /// </summary>
    private readonly ILookup<IndunTypes?, EventDungeonRuleData> m_rules =
        rules.ToLookup(static rule => IndunRuleDataTable.instance.GetItemFromPool(rule.EventDungeonIndex)?.IndunType);

    /// <summary>
    /// A snapshot: a dungeon that opens or disappears later changes neither content nor order until
    /// PrepareCollection runs again.
    /// </summary>
    private List<EventDungeonRuleData> m_prepared = [];

    public EventDungeonDisplayData DisplayData => display;

    /// <summary>
    /// The cast goes by number, so both enums must give a kind the same value.
    /// </summary>
    public IEnumerable<EventDungeonRuleData> GetEventDungeonRuleDatas(E_DUNGEON_TYPE indunType) => m_rules[(IndunTypes)indunType];

    /// <summary>
    /// Call it before the collection is handed to a list. Opened dungeons come first because false
    /// sorts before true: an opened one with order 5 precedes a locked one with order 1.
    /// </summary>
    public void PrepareCollection(E_DUNGEON_TYPE indunType) =>
        m_prepared = [.. GetEventDungeonRuleDatas(indunType).Where(static rule => rule.IsDisplaying).OrderBy(static rule => (!rule.IsOpened, rule.DisplayOrder))];

    public object? GetData(int index) => m_prepared.ElementAtOrDefault(index);

    public int GetTotalCount() => m_prepared.Count;
}
