/// <summary>How far an account is on its monthly attendance board. Days are numbers: 20240131.</summary>
public sealed record AttendanceMonthInfo
{
    public const int Days = 28;

    public E_ATTENDANCE_MONTH_TYPE m_attendanceType { get; init; }

    /// <summary>0 if the account has never had a board.</summary>
    public uint m_startDate { get; init; }
    public int attendanceCount { get; init; }

    /// <summary>0 for never.</summary>
    public uint m_lastUpdateDate { get; init; }

    /// <summary>Today's reward is not taken.</summary>
    public bool m_isFirstViewAttandence { get; init; }

    /// <summary>The record as that moment finds it: a newcomer, somebody who was long away and a full board get a new one. Client and server go by it.</summary>
    public AttendanceMonthInfo At(DateTime now, int daysToReturn)
    {
        var today = UtilCode.ConvertDateTimeToYYYYMMDD(now);
        var info = this;
        if (info.m_startDate == 0)
            info = info with { m_startDate = today, m_attendanceType = E_ATTENDANCE_MONTH_TYPE.NEW };
        if (info.m_lastUpdateDate != 0 && info.m_lastUpdateDate < UtilCode.ConvertDateTimeToYYYYMMDD(now.AddDays(-daysToReturn)))
            info = info with { attendanceCount = 0, m_startDate = today, m_attendanceType = E_ATTENDANCE_MONTH_TYPE.RETURN };
        if (info.m_lastUpdateDate != today && info.attendanceCount == Days)
            info = info with { attendanceCount = 0, m_startDate = today, m_attendanceType = E_ATTENDANCE_MONTH_TYPE.NORMAL };
        return info with { m_isFirstViewAttandence = today > info.m_lastUpdateDate };
    }
}
