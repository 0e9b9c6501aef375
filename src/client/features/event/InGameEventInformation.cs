/// <summary>The events that the server has announced, begun or not. A price is lower only while <see cref="IsEventContent"/> says so.</summary>
public sealed class InGameEventInformation
{
    /// <summary>
    /// Sorted by ShowOrderUI, highest first. That order decides which entry Find falls back to and
    /// what GetIndex counts.
    /// </summary>
    private List<EventInfoTime> m_eventData = [];

    /// <summary>
    /// FieldDisplayDataTable and SeasonEventManager read this clock too, so windows, events and
    /// seasons are judged by the same time.
    /// </summary>
    internal static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    private static EventInfoDataTable Contents => EventInfoDataTable.instance;

    /// <summary>
    /// Replaces the whole list, so an event missing from the packet is gone. The sort is stable:
    /// entries of equal order stay as the server sent them.
    /// </summary>
    public void OnRecv_Event(SC_Event packet) =>
        m_eventData = [.. packet.eventVec.Select(static time => new EventInfoTime(time)).OrderByDescending(static entry => entry.ShowOrderUI)];

    /// <summary>
    /// True if any event of the type runs, since Find prefers a running one.
    /// </summary>
    public bool IsEventContent(E_EVENT_TYPE eventType) => Find(eventType) is { IsRunning: true };

    public bool IsEventAchieve(bool isSpecialAchieve) => Achieves(isSpecialAchieve).Any(static entry => entry.IsRunning);

    /// <summary>
    /// Counts an announced event even when it does not run, unlike IsEventAchieve.
    /// </summary>
    public bool IsEventSpecialAchieve() => Achieves(true).Any();

    public bool IsEventProduct(int productIdx) => Find(Contents.GetEventIndex(E_EVENT_TYPE.GACHA_RATE_UP, productIdx)) is { IsRunning: true };

    public bool IsQuestEvent() =>
        IsEventContent(E_EVENT_TYPE.SUB_QUEST) || IsEventContent(E_EVENT_TYPE.DAILY_QUEST) || IsEventContent(E_EVENT_TYPE.REPEATABLE_QUEST);

    public bool IsQuestEventNew() => IsQuestEvent();

    /// <summary>
    /// A quest type without a case is asked as NONE, which is true only if an event of type NONE
    /// itself runs.
    /// </summary>
    public bool IsQuestEvent(QUEST_TYPE questType) => IsEventContent(questType switch
    {
        QUEST_TYPE.SUB_EVENT => E_EVENT_TYPE.SUB_QUEST,
        QUEST_TYPE.REPEATABLE_EVENT => E_EVENT_TYPE.REPEATABLE_QUEST,
        QUEST_TYPE.DAILY_EVENT => E_EVENT_TYPE.DAILY_QUEST,
        _ => E_EVENT_TYPE.NONE,
    });

    /// <summary>
    /// Needs both a running event and a mission still to be completed; an event with all its
    /// missions completed is no longer new.
    /// </summary>
    public bool IsMissionEventNew() =>
        IsEventContent(E_EVENT_TYPE.MISSION) && MissionManager.instance.MissionListByType[(int)MissionType.Event].Exists(static mission => !mission.IsCompleted);

    /// <summary>
    /// An achieve that is Done also counts as new, because only Completed ends it. An index without
    /// table rows adds nothing.
    /// </summary>
    public bool IsAchieveEventNew(bool isSpecialAchieve) => IsEventAchieve(isSpecialAchieve)
        && GetEventAchieveList(isSpecialAchieve).SelectMany(static index => Contents.GetListData(index) ?? []).Any(static row =>
            AchieveManager.instance.AchieveListByType[(int)AchieveTurnType.Event].Exists(entry => entry.Data.record.Index == row.Index && entry.Data.State != AchieveState.Completed));

    public List<int> GetEventAchieveList(bool isSpecialAchieve) => [.. Achieves(isSpecialAchieve).Select(static entry => entry.EventIndex)];

    public List<int> GetEventList(E_EVENT_TYPE eventType) => [.. m_eventData.Where(entry => entry.EventType == eventType).Select(static entry => entry.EventIndex)];

    public int GetLength(E_EVENT_TYPE eventType) => GetEventList(eventType).Count;

    /// <summary>
    /// Counts from 0 in display order. With events 12 and 7, num 1 gives 7 and num 2 gives 0, which
    /// stands for none.
    /// </summary>
    public int GetIndex(E_EVENT_TYPE eventType, int num) => GetEventList(eventType).ElementAtOrDefault(num);

    public int GetEventIndex(E_EVENT_TYPE eventType) => Find(eventType)?.EventIndex ?? 0;

    public string GetTitle(int eventIndex) => Find(eventIndex)?.Title ?? "";

    /// <summary>
    /// An unknown event ends now, so a countdown made from it starts at zero.
    /// </summary>
    public DateTime GetEventEndTime(E_EVENT_TYPE eventType) => Find(eventType)?.EndDateTime ?? Now;

    /// <summary>
    /// Takes the index of a content row and looks up its event first. GetEventEndTimeByIndex takes
    /// the event's own index; both are plain ints, so the compiler will not notice a mix-up.
    /// </summary>
    public DateTime GetEventEndTime(int contetIndex) => GetEventEndTimeByIndex(Contents.GetEventIndex(contetIndex));

    public DateTime GetEventEndTimeByIndex(int eventIndex) => Find(eventIndex)?.EndDateTime ?? Now;

    /// <summary>
    /// Goes from type to event index to table row, and gives 0 when either step finds nothing.
    /// </summary>
    public int GetContentValue(E_EVENT_TYPE eventType) => GetMission(GetEventIndex(eventType));

    public int GetMission(int eventIndex) => Contents.GetData(eventIndex)?.Index ?? 0;

    public bool IsMissionLastIndex(int lastMissionIndex, int eventIndex) => Contents.IsMissionLastIndex(lastMissionIndex, eventIndex);

    /// <summary>In percent.</summary>
    public float GetDiscount(E_EVENT_TYPE eventType) => GetContentValue(eventType) * 0.01f;

    /// <summary>
    /// Does not ask whether the event runs; GetPrice does that before it calls this.
    /// </summary>
    public int GetDiscountValue(E_EVENT_TYPE eventType, int origin) => EventInfoData.Discounted(origin, GetContentValue(eventType));

    /// <summary>What is to be paid now: the discounted price while the event runs.</summary>
    public int GetPrice(E_EVENT_TYPE eventType, int origin) => IsEventContent(eventType) ? GetDiscountValue(eventType, origin) : origin;

    public int GetEventRate(int productIdx) => GetMission(Contents.GetEventIndex(productIdx));

    private IEnumerable<EventInfoTime> Achieves(bool isSpecial) =>
        m_eventData.Where(entry => entry.EventType == E_EVENT_TYPE.ACHIEVE && entry.IsSpecialAchieve == isSpecial);

    private EventInfoTime? Find(int eventIndex) => m_eventData.Find(entry => entry.EventIndex == eventIndex);

    /// <summary>A running one goes before one that is over, whose value would be a wrong price.</summary>
    private EventInfoTime? Find(E_EVENT_TYPE eventType)
    {
        // Kept as the fallback. With one event over and a second one running, the first is
        // remembered and the second returned; if neither runs, the first is the answer.
        EventInfoTime? first = null;
        foreach (var entry in m_eventData)
        {
            if (entry.EventType != eventType)
                continue;
            if (entry.IsRunning)
                return entry;
            first ??= entry;
        }
        return first;
    }

    /// <summary>
    /// Index, type and times are fixed on creation, while the table is asked for the order and a
    /// missing title at each access.
    /// </summary>
    public sealed class EventInfoTime(EventTime time)
    {
        public int EventIndex { get; } = (int)time.eventNum;
        public E_EVENT_TYPE EventType { get; } = (E_EVENT_TYPE)time.contentsType;
        public DateTime StartDateTime { get; } = UtilCode.EpochToDateTime(time.startEchoTime);
        public DateTime EndDateTime { get; } = UtilCode.EpochToDateTime(time.endEchoTime);

        /// <summary>A server that speaks to clients of several languages sends none.</summary>
        public string Title => string.IsNullOrEmpty(time.title) ? EventInfoTimeDataTable.instance.EventTitle(EventIndex) : time.title;
        public int ShowOrderUI => EventInfoTimeDataTable.instance.GetShowOrderUI(EventIndex);
        public bool IsSpecialAchieve => EventInfoTimeDataTable.instance.IsSpecialAchieve(EventIndex);
        /// <summary>
        /// Reads the clock once for both comparisons. The start belongs to the event, the end does
        /// not.
        /// </summary>
        public bool IsRunning => Now is var now && StartDateTime <= now && now < EndDateTime;
    }
}
