[LoadedOnDemand]
public partial class AttendanceMonthDataTable : Singleton<AttendanceMonthDataTable>, ITable
{
    /// <summary>
    /// Does nothing; no rows are kept.
    /// </summary>
    public void LoadPool() { }

    /// <summary>
    /// Gives a new empty list for any arguments, never null.
    /// </summary>
    public List<AttendanceMonthData> GetItems(int startDate, int attendanceType) => [];
}

public partial class AttendanceMonthData
{
    public int AttendanceCount { get; set; }
}
