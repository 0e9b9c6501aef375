using Engine;

/// <summary>A daily reward waits. If one does at the login, its page opens by itself, once a day.</summary>
public sealed class RewardIndicatorInformation() : IndicatorInformation(IndicatorTarget.Reward, E_CONTENT_TYPE.ATTENDANCE_REWARD)
{
    /// <summary>Before his first quest is done, a newcomer has other things to look at, and what a quest has to tell comes first.</summary>
    private static bool IsQuestFirst => QuestManager.instance is var quests && (quests.CompletedMainQuestGroupIndex.Value == 0 || quests.ContainQuestEvent());

    /// <summary>A page cannot step aside for a fight.</summary>
    private static bool IsSafe => SceneManager.instance.IsTownScene() || CharacterManager.instance.Player is var player && player.Exists() && player.IsInCamp;

    private bool IsWaiting => IndicatorState.HasFlag(IndicatorState.Attention) && !IsContentLimited;

    private static int Today => (int)UtilCode.ConvertDateTimeToYYYYMMDD(InGameEventInformation.Now);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Bind(UserDataStorage.DailyRewardInfo, OnRewardStateUpdated);
        if (IsWaiting)
            GameApp.instance.OpeningQueue.AddWindow(OpenOnceADay, hasPlace: static () => !IsQuestFirst && IsSafe);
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
        if (!IsWaiting || UserDataStorage.AccountLocalInfo.LastDailyRewardDay == Today)
            return null;

        UserDataStorage.AccountLocalInfo.LastDailyRewardDay = Today;
        OpenDailyRewardPage();
        return PacketFlow.TryGetScreen<UI_DailyReward>(out var window) ? window : null;
    }
}
