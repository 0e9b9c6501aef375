/// <summary>The events that run now.</summary>
public partial class InGameEventInformation
{
    /// <summary>In hundredths.</summary>
    public float GetDiscount(E_EVENT_TYPE type) => 0;

    public int GetDiscountValue(E_EVENT_TYPE type, int price) => price;
}

/// <summary>The hot times of each map.</summary>
public partial class EventHotTimeInfomation;

/// <summary>The board of daily rewards that the player is on this month.</summary>
public partial class AttendanceMonthInfo;

/// <summary>Which daily rewards are new.</summary>
public partial class DailyRewardInformation;

/// <summary>Attendance rewards to take.</summary>
public partial class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD);

/// <summary>Something to do in the season event.</summary>
public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT);
