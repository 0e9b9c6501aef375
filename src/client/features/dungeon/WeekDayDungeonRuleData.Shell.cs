public partial class WeekDayDungeonRuleData
{
    /// <summary>
    /// Reads 0 until it is set, the default of an int.
    /// </summary>
    public int ReviveTime { get; set; }
}
