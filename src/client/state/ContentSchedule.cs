using Engine;

/// <summary>Says whether a content that has its times can be entered now, and else when it opens next.</summary>
public abstract class ContentSchedule
{
    private DateTime? m_nextOpen;

    public bool CanEnterableTime { get; protected set; }

    /// <summary>As the player reads it today; empty when no opening is known.</summary>
    public string NextOpenTimeString =>
        m_nextOpen is { } open ? DayOf(open) + open.ToString(TextDataTable.instance.GetText(TextEnum.BATTLE_MENU_04), GameApp.ActiveCultureInfo) : "";

    protected static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: true);

    public abstract void OnPlayerLogin();

    public abstract void OnPlayerLogout();

    protected virtual void SetNextOpenDateTime(DateTime? next) => m_nextOpen = next;

    private static string DayOf(DateTime open) => (open.Date - Now.Date).Days switch
    {
        >= 2 => UtilCode.GetDayOfWeekString(open.DayOfWeek) + " ",
        1 => TextDataTable.instance.GetText(TextEnum.BATTLE_MENU_02) + " ",
        _ => "",
    };
}

/// <inheritdoc/>
public abstract class ContentSchedule<T> : ContentSchedule where T : ContentSchedule<T>
{
    private readonly XAction<T> m_OnStateChanged = new();
    private TimeScheduleManager.Scheduler? m_NextCheckScheduler;

    /// <param name="getValue">Also calls the listener now.</param>
    public void AddListener(XAction<T>.Func listener, bool getValue)
    {
        m_OnStateChanged.Add(listener);
        if (getValue)
            listener((T)this);
    }

    public void RemoveListener(XAction<T>.Func listener) => m_OnStateChanged.Remove(listener);

    public void CallStateUpdatedCallback() => m_OnStateChanged.DoEach((T)this);

    /// <summary>Finds out how the content stands.</summary>
    protected abstract void Check();

    protected void CheckAgainAt(DateTime time) => m_NextCheckScheduler = ContentScheduleManager.instance.AddSchedule(time, Check);

    protected void CancelNextCheck()
    {
        ContentScheduleManager.instance.RemoveSchedule(m_NextCheckScheduler);
        m_NextCheckScheduler = null;
    }
}
