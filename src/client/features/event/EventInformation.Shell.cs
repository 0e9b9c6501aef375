public partial class InGameEventInformation
{
    public float GetDiscount(E_EVENT_TYPE type) => 0;

    public int GetDiscountValue(E_EVENT_TYPE type, int price) => price;

    public bool IsEventSpecialAchieve() => false;

    public bool IsEventContent(E_EVENT_TYPE type) => false;

    public bool IsQuestEventNew() => false;

    public bool IsMissionEventNew() => false;

    public bool IsAchieveEventNew(bool isSpecial) => false;
}

public partial class EventHotTimeInfomation
{
    public TimeSpan GetRemainTime(int mapIndex) => TimeSpan.Zero;
}

public partial class AttendanceMonthInfo;

public partial class DailyRewardInformation
{
    public void Update() { }
}

public partial class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD);

public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT);
