/// <summary>Open while the player's guild may join the battle.</summary>
public class GuildWarSchedule : ContentSchedule<GuildWarSchedule>
{
    /// <summary>
    /// Subscribes with the same method that logout removes; a lambda here could not be removed
    /// again.
    /// </summary>
    public override void OnPlayerLogin() => UserDataStorage.GuildWarInfo.AddListenerDelegate(OnGuildWarChanged, getValue: true);

    public override void OnPlayerLogout()
    {
        UserDataStorage.GuildWarInfo.RemoveListenerDelegate(OnGuildWarChanged);
        // Comes after the listener is gone, so that no later change can run Check and set a new
        // timer.
        CancelNextCheck();
    }

    protected override void Check()
    {
        // The timer of the last run goes first, as FindNextOpening may set another one.
        CancelNextCheck();
        CanEnterableTime = UserDataStorage.GuildWarInfo.Value.CanBattleJoin();
        if (!CanEnterableTime)
            SetNextOpenDateTime(FindNextOpening());
        CallStateUpdatedCallback();
    }

    /// <summary>
    /// Sets the next check as well as finding the date. With a window from 9:00 to 9:30 it gives
    /// 9:00 at 9:10, already past, and checks again at 9:30. With no window left it gives null and
    /// sets no check, so only a change of the guild's war starts another.
    /// </summary>
    private DateTime? FindNextOpening()
    {
        if (GuildWarTimeTableDataTable.instance.GetCurrentData() is { } current)
        {
            CheckAgainAt(current.CloseDate);
            return current.OpenDate;
        }

        if (GuildWarTimeTableDataTable.instance.GetNextData() is not { } next)
            return null;

        CheckAgainAt(next.OpenDate);
        return next.OpenDate;
    }

    private void OnGuildWarChanged(GuildWarInformation guildWar, ParameterType parameter) => Check();
}
