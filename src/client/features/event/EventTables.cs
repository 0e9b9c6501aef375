/*
 * Holds the event tables: what an event covers, how it is shown, the costume buff events and the
 * rewards for staying in a town, along with the schedule and hot time rows for the local server.
 * Each table class fills its collection in LoadPool and then answers from memory. Until that has
 * run the collections are empty, and lookups give null, 0, false or an empty text. What an event
 * covers can depend on the realm that the account has selected, so the same lookup may change its
 * answer when the realm does.
 */
using Brask.DataTypes;

/// <summary>One content that an event covers, or the value that it applies.</summary>
[Table("TBL_EVENTINFO")]
public sealed class EventInfoData
{
    [CSVFieldInfo("event_num")] public int EventIndex { get; set; }
    [CSVFieldInfo("contents_type")] public E_EVENT_TYPE ContentsType { get; set; }

    /// <summary>One entry a realm for missions and quests. Discounts and rates are in ten-thousandths.</summary>
    [CSVFieldInfo("contents_index")] public int[] ContentsIndex { get; set; } = [];

    /// <summary>
    /// Read anew each time, because the selected realm can change. Without a realm, 0 is passed on,
    /// and the kinds that have an entry for each realm then give 0.
    /// </summary>
    public int Index => IndexIn(UserDataStorage.AccountInfo.Value.SelectedRealm?.Index ?? 0);

    /// <summary>
    /// Rounds up, so a fraction is paid in full: 999 with a discount of 1500 is 8500 * 999 / 10000
    /// = 849.15 and costs 850. The decimal constant keeps the product exact and clear of int
    /// overflow. A discount of 10000 makes the price 0.
    /// </summary>
    public static int Discounted(int price, int discount) => (int)Math.Ceiling((10000m - discount) * price / 10000);

    /// <summary>
    /// Realms count from 1 and entries from 0, so realm 2 reads the second entry for a mission.
    /// Other kinds read the first entry in any realm. A missing entry gives 0 rather than an
    /// exception.
    /// </summary>
    public int IndexIn(int realm) => ContentsIndex.ElementAtOrDefault(
        ContentsType is E_EVENT_TYPE.MISSION or E_EVENT_TYPE.SUB_QUEST or E_EVENT_TYPE.REPEATABLE_QUEST or E_EVENT_TYPE.DAILY_QUEST ? realm - 1 : 0);
}

public sealed class EventInfoDataTable : Singleton<EventInfoDataTable>, ITable
{
    /// <summary>
    /// Keyed by event number; an event can have several rows, one for each content or value.
    /// </summary>
    private Dictionary<int, List<EventInfoData>> m_Dictionary = [];

    /// <summary>
    /// Grouping keeps the rows of an event in table order, on which GetData and IsMissionLastIndex
    /// rely for the first and the last row.
    /// </summary>
    public void LoadPool() =>
        m_Dictionary = TableHelper.ReadBinary<EventInfoData>().GroupBy(static row => row.EventIndex).ToDictionary(static same => same.Key, static same => same.ToList());

    /// <summary>
    /// Hands out the stored list itself, so a caller that changed it would change the table.
    /// </summary>
    public List<EventInfoData>? GetListData(int eventIndex) => m_Dictionary.GetValueOrDefault(eventIndex);

    /// <summary>
    /// A list in the dictionary has at least one row because it comes from a group, so only an
    /// unknown event gives null.
    /// </summary>
    public EventInfoData? GetData(int eventIndex) => GetListData(eventIndex)?[0];

    /// <summary>
    /// Compares the number alone, whatever the kind of content. Use the overload with a type where
    /// two kinds may share a number.
    /// </summary>
    public int GetEventIndex(int contentIndex) => FindEvent(row => row.Index == contentIndex);

    public int GetEventIndex(E_EVENT_TYPE contentsType, int contentsIndex) => FindEvent(row => row.ContentsType == contentsType && row.Index == contentsIndex);

    /// <summary>
    /// Looks at the last row of the event in table order, not at the highest number. An unknown
    /// event gives false, since null equals no index.
    /// </summary>
    public bool IsMissionLastIndex(int lastMissionIndex, int eventIndex = 1) => GetListData(eventIndex)?[^1].Index == lastMissionIndex;

    /// <summary>
    /// Goes through the rows of all events and stops at the first match; 0 means that no event has
    /// the content.
    /// </summary>
    private int FindEvent(Func<EventInfoData, bool> matches) => m_Dictionary.Values.SelectMany(static rows => rows).FirstOrDefault(matches)?.EventIndex ?? 0;
}

/// <summary>How an event is shown.</summary>
[Table("TBL_EVENTINFO_TIME")]
public sealed class EventInfoTimeData
{
    [CSVFieldInfo("event_num", IsPrimaryKey = true)] public int EventIndex { get; set; }
    [CSVFieldInfo("event_title", Localize = true)] public string EventTitle { get; set; } = "";
    [CSVFieldInfo("show_ui_order")] public int ShowUIOrder { get; set; }
    [CSVFieldInfo("special_achieve_icon")] public string SpecialAchieveIcon { get; set; } = "";
    [CSVFieldInfo("special_achieve")] public bool SpecialAchieve { get; set; }
}

/// <summary>A time at which an event runs, for the local server. Those that change quests, missions or achievements begin and end at midnight.</summary>
[Table("TBL_EVENT_SCHEDULE", CSVOnly = true)]
public sealed class EventScheduleData
{
    [CSVFieldInfo("event_num", FKPath = typeof(EventInfoTimeData))] public int EventIndex { get; set; }
    [CSVFieldInfo("begin")] public DateTime Begin { get; set; }
    [CSVFieldInfo("end")] public DateTime End { get; set; }
}

public sealed class EventInfoTimeDataTable : Singleton<EventInfoTimeDataTable>, ITable
{
    private Dictionary<int, EventInfoTimeData> m_dictionary = [];

    /// <summary>
    /// Fills the dictionary by the primary key, the event number.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_dictionary);

    /// <summary>
    /// An unknown event gives an empty text, so callers need no null check.
    /// </summary>
    public string EventTitle(int eventIndex) => m_dictionary.GetValueOrDefault(eventIndex)?.EventTitle ?? "";

    public int GetShowOrderUI(int eventIndex) => m_dictionary.GetValueOrDefault(eventIndex)?.ShowUIOrder ?? 0;

    public bool IsSpecialAchieve(int eventIndex) => m_dictionary.GetValueOrDefault(eventIndex)?.SpecialAchieve ?? false;
}

/// <summary>An event in which a costume gives its wearer a buff. Dates are yyyymmdd and times hhmm, by the server's clock.</summary>
[Table("TBL_EVENT_ITEM_BUFF")]
public sealed class EventItemBuffData
{
    /// <summary>The state that the server gives.</summary>
    [CSVFieldInfo("buff_group_index", FKPath = typeof(StateData))] public int BuffGroupIndex { get; set; }
    [CSVFieldInfo("start_date")] public int StartDate { get; set; }
    [CSVFieldInfo("start_time")] public int StartTime { get; set; }
    [CSVFieldInfo("end_date")] public int EndDate { get; set; }
    [CSVFieldInfo("end_time")] public int EndTime { get; set; }
    [CSVFieldInfo("content_link")] public int ContentLink { get; set; }
    [CSVFieldInfo("banner", IsSprite = true)] public string Banner { get; set; } = "";
    [CSVFieldInfo("title", Localize = true)] public string TitleText { get; set; } = "";
    [CSVFieldInfo("explanation", Localize = true)] public string ExplanationText { get; set; } = "";
    [CSVFieldInfo("caution", Localize = true)] public string CautionText { get; set; } = "";
    [CSVFieldInfo("view_status")] public bool ViewStatus { get; set; }

    /// <summary>
    /// Computed from the two numbers at each read, as are the other date properties here.
    /// </summary>
    public DateTime StartDateTime => UtilCode.ConvertYYYYMMDDHHMMToDateTime(StartDate, StartTime);
    public DateTime EndDateTime => UtilCode.ConvertYYYYMMDDHHMMToDateTime(EndDate, EndTime);
    public string StartDateTimeString => ConvertStringToCalendarString(StartDate, StartTime);
    public string EndDateTimeString => ConvertStringToCalendarString(EndDate, EndTime);

    /// <summary>One that has not begun counts as open.</summary>
    public bool IsClosed => EndDateTime < InGameEventInformation.Now;

    /// <summary>
    /// Takes the numbers apart by division: 20240131 and 1830 give month 1, day 31, hour 18 and
    /// minute 30. On the full hour, such as 1800, another text is chosen, though it is passed the
    /// same four values.
    /// </summary>
    public static string ConvertStringToCalendarString(int yyyymmdd, int hhmm) =>
        (hhmm % 100 == 0 ? TextEnum.UI_TBL_EVENT_ITEM_BUFF_03 : TextEnum.UI_TBL_EVENT_ITEM_BUFF_02).Text(yyyymmdd % 10000 / 100, yyyymmdd % 100, hhmm / 100, hhmm % 100);
}

public sealed class EventItemBuffDataTable : Singleton<EventItemBuffDataTable>, ITable
{
    private List<EventItemBuffData> m_EventItemBuffDataList = [];

    public void LoadPool() => m_EventItemBuffDataList = TableHelper.ReadBinary<EventItemBuffData>();

    /// <summary>
    /// Counts all rows, also closed and hidden ones, so it can be higher than the number of orders
    /// that GetDataByOrder answers.
    /// </summary>
    public int GetCount() => m_EventItemBuffDataList.Count;

    /// <summary>Counts only those that are open and shown.</summary>
    public EventItemBuffData? GetDataByOrder(int order) => m_EventItemBuffDataList.Where(static row => row is { ViewStatus: true, IsClosed: false }).ElementAtOrDefault(order);

    /// <summary>
    /// True as well when the only shown event has yet to begin, because IsClosed looks at the end
    /// alone.
    /// </summary>
    public bool isEventOpen() => GetDataByOrder(0) is not null;
}

/// <summary>What is announced when a stay in a town has earned a reward.</summary>
[Table("TBL_TOWN_TIME_REWARD")]
public sealed class TownTimeRewardData
{
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("Mapindex")] public int Mapindex { get; set; }

    /// <summary>In seconds.</summary>
    [CSVFieldInfo("Time")] public long Time { get; set; }
    [CSVFieldInfo("TextIndex", FKPath = typeof(TextRawData))] public int TextIndex { get; set; }

    /// <summary>The buff that the server gives.</summary>
    [CSVFieldInfo("StateIndex", FKPath = typeof(StateData))] public int StateIndex { get; set; }
}

public sealed class TownTimeRewardDataTable : Singleton<TownTimeRewardDataTable>, ITable
{
    /// <summary>
    /// Kept in table order; where two rows share a map and a time, the first one is used.
    /// </summary>
    private List<TownTimeRewardData> m_TownTimeRewardDataList = [];

    public void LoadPool() => m_TownTimeRewardDataList = TableHelper.ReadBinary<TownTimeRewardData>();

    /// <summary>
    /// The time must match a row exactly: a row for 600 seconds is found with 600 but not with 601.
    /// Without a match the text index is 0.
    /// </summary>
    public int GetTextByTime(long time, int mapindex) => m_TownTimeRewardDataList.Find(row => row.Mapindex == mapindex && row.Time == time)?.TextIndex ?? 0;
}

/// <summary>A map's daily bonus hours, for the local server. Rates are in percent.</summary>
[Table("TBL_EVENT_HOT_TIME", CSVOnly = true)]
public sealed class EventHotTimeData
{
    [CSVFieldInfo("map_index", FKPath = typeof(SceneData))] public int MapIndex { get; set; }
    [CSVFieldInfo("start_hour")] public int StartHour { get; set; }

    /// <summary>Before midnight: the client knows only a time of day.</summary>
    [CSVFieldInfo("end_hour")] public int EndHour { get; set; }
    /// <summary>
    /// In percent like the server's message, whose values EventHotTimeInfomation.Event multiplies
    /// by 0.01.
    /// </summary>
    [CSVFieldInfo("exp_bonus")] public float ExpBonus { get; set; }
    [CSVFieldInfo("coin_bonus")] public float CoinBonus { get; set; }
    [CSVFieldInfo("ticket_discount")] public float TicketDiscount { get; set; }
    [CSVFieldInfo("item_bonus")] public bool IsItemBonus { get; set; }
}
