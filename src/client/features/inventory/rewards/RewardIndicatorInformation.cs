/// <summary>A daily reward waits. If one does at the login, its page opens by itself.</summary>
public sealed class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        UserDataStorage.DailyRewardInfo.AddListenerDelegate(OnRewardStateUpdated, getValue: true);
        if (IndicatorState.HasFlag(IndicatorState.Attention) && !UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.ATTENDANCE_REWARD, 0, 0))
            TimeScheduleManager.instance.AddSchedule(default, OpenDailyRewardPage);
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        UserDataStorage.DailyRewardInfo.RemoveListenerDelegate(OnRewardStateUpdated);
    }

    public void CheckIndicatorState(DailyRewardInformation info) => SetIndicatorState(FirstWaitingTab(info) >= 0 ? IndicatorState.Attention : IndicatorState.No);

    public void OpenDailyRewardPage()
    {
        UIPage_DailyReward.LoadUISyncOnce = true;
        UI_DailyReward.OpenAndChangeTab(Math.Max(FirstWaitingTab(UserDataStorage.DailyRewardInfo.Value), 0));
    }

    public void OnRewardStateUpdated(DailyRewardInformation info, ParameterType parameter) => CheckIndicatorState(info);

    private static int FirstWaitingTab(DailyRewardInformation info) =>
        ((ReadOnlySpan<bool>)[info.hasNewAttendance, info.hasNewAccess, info.hasNewDispatch, info.hasNewAttendanceSpecial]).IndexOf(true);
}
