public partial class SiegeSkirmishTimeTableData
{
    /// <summary>
    /// The next opening that SiegeSkirmishSchedule announces while closed.
    /// </summary>
    public DateTime TimeOpen { get; set; }
}
