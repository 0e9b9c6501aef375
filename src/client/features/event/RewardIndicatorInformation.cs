/// <summary>Attendance rewards to take.</summary>
public partial class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD);
