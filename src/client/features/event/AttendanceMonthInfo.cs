/// <summary>The board of daily rewards that the player is on this month.</summary>
public partial class AttendanceMonthInfo;
