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

    public bool hasNewAttendance { get; set; }
    public bool hasNewAccess { get; set; }
    public bool hasNewDispatch { get; set; }
    public bool hasNewAttendanceSpecial { get; set; }
}

public partial class SeasonEventIndicatorInformation() : IndicatorInformation(IndicatorTarget.SeasonEvent, E_CONTENT_TYPE.SEASON_EVENT);
