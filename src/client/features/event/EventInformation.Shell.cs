public partial class AttendanceMonthInfo
{
    public int m_attendanceType { get; set; }
    public int m_startDate { get; set; }
    public int m_attendanceCount { get; set; }
    public bool m_isFirstViewAttandence { get; set; }
}

public partial class DailyRewardInformation
{
    public void Update() { }

    public bool hasNewAttendance { get; set; }
    public bool hasNewAccess { get; set; }
    public bool hasNewDispatch { get; set; }
    public bool hasNewAttendanceSpecial { get; set; }
}

public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT)
{
    public void OnRankRewardNotify(E_RANK_INDEX[] rankIndices) { }

    public void RemoveReward(E_RANK_INDEX rankIndex) { }
}
