/// <summary>A daily reward waits. If one does at the login, its page opens by itself, once a day.</summary>
public sealed class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD)
{
    private static QuestManager Quests => QuestManager.instance;

    /// <summary>Before it, a newcomer has other things to look at.</summary>
    private static bool HasMetFirstQuest => Quests.CompletedMainQuestGroupIndex.Value > 0 || Quests.AcceptedQuestGroupDic.Count > 0;

    private bool IsWaiting => IndicatorState.HasFlag(IndicatorState.Attention) && !IsContentLimited;

    private static int Today => (int)UtilCode.ConvertDateTimeToYYYYMMDD(InGameEventInformation.Now);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        UserDataStorage.DailyRewardInfo.AddListenerDelegate(OnRewardStateUpdated, getValue: true);
        if (IsWaiting)
            GameApp.instance.OpeningQueue.AddWindow(OpenOnceADay);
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

    private UIPopup? OpenOnceADay()
    {
        if (!HasMetFirstQuest)
        {
            GameApp.instance.OpeningQueue.AddWindow(OpenOnceADay);
            return null;
        }
        if (!IsWaiting || UserDataStorage.AccountLocalInfo.LastDailyRewardDay == Today)
            return null;

        UserDataStorage.AccountLocalInfo.LastDailyRewardDay = Today;
        OpenDailyRewardPage();
        return PacketFlow.TryGetScreen<UI_DailyReward>(out var window) ? window : null;
    }
}
