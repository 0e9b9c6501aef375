/*
 * Describes the rows of the monthly attendance board and of the special attendance events, and
 * picks those that apply to a player. Both tables read their rows at the first lookup that needs
 * them and keep the list until LoadPool runs again. A monthly lookup takes the newest board of a
 * kind that is not later than the player's start date. A special lookup first works out which kind
 * of board the account has at that moment, then keeps the events that are open for that kind and
 * server.
 */
using Brask.DataTypes;

/// <summary>What a row pays.</summary>
public abstract class RewardRow
{
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }

    /// <summary>
    /// Built from the three columns at the first read and then kept, so later changes to the
    /// columns do not show here.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);
}

/// <summary>A day on the monthly attendance board. Days are numbers: 20240131.</summary>
[Table("TBL_ATTENDANCE_MONTH")]
public sealed class AttendanceMonthData : RewardRow
{
    /// <summary>Boards that players begin from this day on have the row; those begun earlier keep theirs.</summary>
    [CSVFieldInfo("start_date")] public int StartDate { get; set; }
    [CSVFieldInfo("attendance_type")] public E_ATTENDANCE_MONTH_TYPE AttendanceType { get; set; }
    [CSVFieldInfo("attendance_count")] public int AttendanceCount { get; set; }
}

[LoadedOnDemand]
public sealed class AttendanceMonthDataTable : Singleton<AttendanceMonthDataTable>, ITable
{
    private List<AttendanceMonthData>? m_table;

    public void LoadPool() => m_table = TableHelper.ReadBinary<AttendanceMonthData>();

    /// <summary>The board of a kind that was the newest on that day, in order.</summary>
    public List<AttendanceMonthData> GetItems(uint startDate, E_ATTENDANCE_MONTH_TYPE type)
    {
        // Nothing has to load the table beforehand; the first lookup does it.
        if (m_table is null)
            LoadPool();
        return FindBoard(m_table!, startDate, type);
    }

    /// <summary>
    /// Works only on the rows it is given, so it needs no loaded table.
    /// </summary>
    public static List<AttendanceMonthData> FindBoard(IEnumerable<AttendanceMonthData> rows, uint startDate, E_ATTENDANCE_MONTH_TYPE type)
    {
        // Numbers of the form yyyymmdd sort like dates. With boards from 20240101 and 20240201, a
        // start date of 20240131 gets the first and 20240201 already gets the second.
        var boards = rows.Where(row => row.AttendanceType == type && row.StartDate <= startDate).GroupBy(static row => row.StartDate);
        // MaxBy gives null when no board of the kind had begun by then, and the result is an empty
        // list. The rows are sorted here because grouping keeps them in table order.
        return boards.MaxBy(static board => board.Key) is { } newest ? [.. newest.OrderBy(static row => row.AttendanceCount)] : [];
    }
}

/// <summary>A day of a special attendance event.</summary>
[Table("TBL_ATTENDANCE_SPECIAL")]
public sealed class AttendanceSpecialData : RewardRow
{
    [CSVFieldInfo("unique_index", IsPrimaryKey = true)] public int UniqueIndex { get; set; }

    /// <summary>The event; all its days have it.</summary>
    [CSVFieldInfo("index")] public int Index { get; set; }
    [CSVFieldInfo("start_date")] public int StartDate { get; set; }

    /// <summary>The last day.</summary>
    [CSVFieldInfo("end_date")] public int EndDate { get; set; }
    [CSVFieldInfo("attendance_count")] public int AttendanceCount { get; set; }
    [CSVFieldInfo("tab_name", Localize = true)] public string TabName { get; set; } = "";
    [CSVFieldInfo("attendance_server_domain")] public int AttendanceServerDomain { get; set; }
    [CSVFieldInfo("attendance_type")] public E_ATTENDANCE_DAILY_TYPE AttendanceType { get; set; }
    [CSVFieldInfo("reward_title", Localize = true)] public string RewardTitle { get; set; } = "";
    [CSVFieldInfo("reward_desc", Localize = true)] public string RewardDesc { get; set; } = "";

    public DateTime StartDateTime => UtilCode.ConvertYYYYMMDDToDateTime(StartDate);
    /// <summary>
    /// The end date still belongs to the event, so a day less one second is added: 20240131 ends on
    /// 31 January at 23:59:59.
    /// </summary>
    public DateTime EndDateTime => UtilCode.ConvertYYYYMMDDToDateTime(EndDate).AddDays(1).AddSeconds(-1);

    /// <summary>The event runs, and players with such a monthly board see it on that server.</summary>
    public bool IsOpen(DateTime now, E_ATTENDANCE_MONTH_TYPE board, int domain) =>
        StartDateTime <= now && now <= EndDateTime
        && AttendanceSpecialDataTable.CheckAttendanceType(AttendanceType, board) && AttendanceSpecialDataTable.CheckServerDomain(AttendanceServerDomain, domain);
}

[LoadedOnDemand]
public sealed class AttendanceSpecialDataTable : Singleton<AttendanceSpecialDataTable>, ITable
{
    /// <summary>
    /// A row with this domain matches every server in CheckServerDomain.
    /// </summary>
    public const int ALL_SERVER_DOMAIN = 0;
    /// <summary>
    /// The highest day that can be looked up, and the count from which DailyRewardInformation no
    /// longer reports an event as new.
    /// </summary>
    public const int Days = 7;

    private List<AttendanceSpecialData>? m_table;

    /// <summary>
    /// Instance lookups read the rows through here rather than from m_table, which is null until
    /// the first load.
    /// </summary>
    private List<AttendanceSpecialData> Rows
    {
        get
        {
            if (m_table is null)
                LoadPool();
            return m_table!;
        }
    }

    /// <summary>Who was away for longer gets the board for it.</summary>
    public static int DaysToReturn => CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.AttendanceReturnCharacterThresholdDay, 0);

    public void LoadPool() => m_table = TableHelper.ReadBinary<AttendanceSpecialData>();

    /// <summary>
    /// An index below 1 gives null without loading the table. Otherwise the first row of the event
    /// in table order is returned, whichever day it is for.
    /// </summary>
    public AttendanceSpecialData? GetDataByEventIndex(int eventIndex) => eventIndex < 1 ? null : Rows.Find(row => row.Index == eventIndex);

    /// <summary>
    /// Days run from 1 to 7, so 0 and 8 both give null before the rows are searched.
    /// </summary>
    public AttendanceSpecialData? GetDataByAttendanceCount(int eventIndex, int attendanceCount) =>
        attendanceCount is < 1 or > Days ? null : Rows.Find(row => row.Index == eventIndex && row.AttendanceCount == attendanceCount);

    /// <summary>The first day of each event that runs then for the player.</summary>
    public List<AttendanceSpecialData> GetDataListByDate(DateTime date)
    {
        var account = UserDataStorage.AccountInfo.Value;
        // The stored record is brought up to the date first, since a long absence or a full board
        // changes the kind of board and with it the events that match.
        var board = account.m_attandenceMonthInfo.At(date, DaysToReturn).m_attendanceType;
        // The row of day 1 stands for its event, so each event is listed once and not seven times;
        // an event needs that row to be found.
        return Rows.FindAll(row => row.AttendanceCount == 1 && row.IsOpen(date, board, account.DomainId));
    }

    public static bool CheckAttendanceType(E_ATTENDANCE_DAILY_TYPE attendanceType, E_ATTENDANCE_MONTH_TYPE board) =>
        attendanceType == E_ATTENDANCE_DAILY_TYPE.ALL || attendanceType == AttendanceMonthTypeToDailyType(board);

    public static bool CheckServerDomain(int serverDomain, int domain) => serverDomain == ALL_SERVER_DOMAIN || serverDomain == domain;

    /// <summary>
    /// The daily enum has ALL at 0, which moves the other kinds up by one: NORMAL 0 becomes 1, NEW
    /// 1 becomes 2 and RETURN 2 becomes 3. The two enums must keep the same order.
    /// </summary>
    public static E_ATTENDANCE_DAILY_TYPE AttendanceMonthTypeToDailyType(E_ATTENDANCE_MONTH_TYPE type) => (E_ATTENDANCE_DAILY_TYPE)(type + 1);
}
