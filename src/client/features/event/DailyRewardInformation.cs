using Engine;

/// <summary>Which of the daily rewards wait for the player.</summary>
public sealed class DailyRewardInformation
{
    private Tween? m_DelayedCallTween;

    public bool hasNewAttendance { get; private set; }
    public bool hasNewDispatch { get; private set; }
    public bool hasNewAttendanceSpecial { get; private set; }
    public bool hasNewAccess { get; private set; }

    /// <summary>For each special event that runs.</summary>
    public List<bool> hasNewAttendanceEvent { get; } = [];

    /// <summary>Looks at all but the time played. Whoever calls it tells the listeners.</summary>
    public void Update()
    {
        var manager = DailyRewardManager.instance;
        hasNewDispatch = manager is { HasDispatchReward: true, IsDispatchRewardReceived: false };
        hasNewAttendanceEvent.Clear();
        foreach (var row in AttendanceSpecialDataTable.instance.GetDataListByDate(InGameEventInformation.Now))
            hasNewAttendanceEvent.Add(manager.GetAttendanceSpecialCount(row.Index) < AttendanceSpecialDataTable.Days && !manager.IsUpdateDateIsToday(row.Index));
        hasNewAttendanceSpecial = hasNewAttendanceEvent.Contains(true);
        hasNewAttendance = UserDataStorage.AccountInfo.Value.m_attandenceMonthInfo.m_isFirstViewAttandence;
    }

    /// <summary>Looks at the time played, tells the listeners, and looks again when the next reward is due.</summary>
    public void CheckHasAccess()
    {
        var access = AccessManager.instance;
        // Asked first: the time runs on meanwhile, and what came due in between would be passed over.
        var seconds = access.NextTimeSec();
        hasNewAccess = access.HasAccessReward();
        UserDataStorage.DailyRewardInfo.NotifyValueChange(ParameterType.None);
        access.onUpdateData.DoEach();
        if (seconds > 0)
            DelayedCall(seconds, CheckHasAccess);
    }

    /// <summary>Replaces the call that waits. It comes also when the scene has changed.</summary>
    public void DelayedCall(float duration, Action delayedMethod)
    {
        CancelDelayCall();
        m_DelayedCallTween = Tweens.Call(duration, delayedMethod).Timed(TweenClock.Unscaled);
    }

    public void CancelDelayCall()
    {
        m_DelayedCallTween?.Stop();
        m_DelayedCallTween = null;
    }
}
