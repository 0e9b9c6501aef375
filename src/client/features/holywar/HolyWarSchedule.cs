/// <summary>Open from ten minutes before a holy war until shortly before it begins.</summary>
public class HolyWarSchedule : ContentSchedule<HolyWarSchedule>
{
    private const int GateSeconds = 600;

    public override void OnPlayerLogin() => Check();

    public override void OnPlayerLogout() => CancelNextCheck();

    /// <summary>
    /// Works out from the server's time whether any holy war can be joined now, and books the next
    /// check for the nearest moment that changes this: a gate still ahead, or the end of one that
    /// is open.
    /// </summary>
    protected override void Check()
    {
        CancelNextCheck();
        CanEnterableTime = false;
        var now = NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);
        DateTime? nextGate = null;
        DateTime? nextCheck = null;
        foreach (var war in ConflictDataTable.instance.GetAll())
        {
            if (war.Type != E_FIELD_CONFLICT.HOLY_WAR)
                continue;

            var start = NextStart(war, now);
            var gate = start.AddSeconds(-GateSeconds);
            var end = start.AddSeconds(-ConflictManager.instance.HolyWarStartMargin);
            if (now < gate)
            {
                nextGate = Earlier(nextGate, gate);
                nextCheck = Earlier(nextCheck, gate);
            }
            else if (now < end)
            {
                CanEnterableTime = true;
                nextCheck = Earlier(nextCheck, end);
            }
        }

        SetNextOpenDateTime(nextGate);
        if (nextCheck is { } time)
            CheckAgainAt(time);
        // Comes last, so that whoever is called back reads the finished CanEnterableTime.
        CallStateUpdatedCallback();
    }

    /// <summary>Today's start counts also when it has passed.</summary>
    private static DateTime NextStart(ConflictData war, DateTime now)
    {
        // Adding 7 keeps the remainder from going negative: from Friday (5) to Tuesday (2) it is
        // (2 - 5 + 7) % 7 = 4 days.
        var days = (war.BeginDayOfWeek - (int)now.DayOfWeek + 7) % 7;
        return now.Date.AddDays(days).AddHours(war.BeginHour).AddMinutes(war.BeginMinute);
    }

    /// <summary>
    /// A comparison with null is false, so the first date offered is taken.
    /// </summary>
    private static DateTime Earlier(DateTime? known, DateTime other) => known < other ? known.Value : other;
}
