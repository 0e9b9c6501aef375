/// <summary>Open while ranked matches are played. Once a season is over, the server is asked for the next one.</summary>
public abstract class ArenaSchedule<T, TSeason>(E_CONTENT_TYPE content) : ContentSchedule<T>
    where T : ArenaSchedule<T, TSeason>
    where TSeason : ArenaSeason
{
    /// <summary>
    /// True from the question to the server until the next Check, which reads and clears it.
    /// </summary>
    private bool m_IsSyncWithServer;

    protected abstract SourceValue<TSeason> SeasonInfo { get; }

    private bool IsLocked => UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);

    /// <summary>
    /// While the content is locked, only the unlocking is listened for; OnContentLimitChanged then
    /// moves on to the season.
    /// </summary>
    public override void OnPlayerLogin()
    {
        if (IsLocked)
            UserDataStorage.ContentLimitInfo.AddListenerDelegate(OnContentLimitChanged, getValue: false);
        else
            SeasonInfo.AddListenerDelegate(OnSeasonChanged, getValue: true);
    }

    /// <summary>
    /// Removes both listeners, since it depends on the lock which of them was registered.
    /// </summary>
    public override void OnPlayerLogout()
    {
        UserDataStorage.ContentLimitInfo.RemoveListenerDelegate(OnContentLimitChanged);
        SeasonInfo.RemoveListenerDelegate(OnSeasonChanged);
        CancelNextCheck();
    }

    /// <summary>Asks for the season. The player need not wait for it.</summary>
    protected abstract void SendPreEnterLobby(long characterNumber);

    protected override void Check()
    {
        if (IsLocked)
            return;

        // The time is taken once, so that all comparisons below speak of the same moment.
        var (now, open, close) = (Now, SeasonInfo.Value.RankedMatchOpenServerDate, SeasonInfo.Value.RankedMatchCloseServerDate);
        // Copied before it is cleared, so only the first check after a question sees it. If the
        // season is still over by then, the next check waits a minute and, with the flag gone,
        // asks again.
        var wasAsked = m_IsSyncWithServer;
        m_IsSyncWithServer = false;
        // Drops the check planned earlier, since the season's hours may have changed.
        CancelNextCheck();

        // The closing time itself is outside: with 18:00 to 23:00, a check at 18:00 finds it open
        // and one at 23:00 finds it closed.
        CanEnterableTime = open <= now && now < close;
        if (CanEnterableTime)
        {
            CheckAgainAt(close);
        }
        else
        {
            // Not open and yet before the close can only mean before the opening.
            if (now < close)
                CheckAgainAt(open);
            else if (wasAsked)
                CheckAgainAt(now.AddMinutes(1));
            else
                AskServer();
            SetNextOpenDateTime(open);
        }
        // Comes last, so that listeners see the new state.
        CallStateUpdatedCallback();
    }

    private void AskServer()
    {
        // Set before sending, so that the check caused by the answer finds it.
        m_IsSyncWithServer = true;
        SendPreEnterLobby(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber);
    }

    private void OnContentLimitChanged(ContentLimitInformation limits, ParameterType parameter)
    {
        if (IsLocked)
            return;

        // Its work is done after the unlocking; if it stayed, each later change of the limits
        // would add the season's listener again.
        UserDataStorage.ContentLimitInfo.RemoveListenerDelegate(OnContentLimitChanged);
        SeasonInfo.AddListenerDelegate(OnSeasonChanged, getValue: true);
    }

    private void OnSeasonChanged(TSeason season, ParameterType parameter) => Check();
}

public class ArenaPvpSchedule() : ArenaSchedule<ArenaPvpSchedule, ArenaPVPSeason>(E_CONTENT_TYPE.ARENA_PVP)
{
    protected override SourceValue<ArenaPVPSeason> SeasonInfo => UserDataStorage.ArenaPvpInfo.SeasonInfo;

    protected override void SendPreEnterLobby(long characterNumber)
    {
        PacketFlow_ArenaPvp.Send_CS_ArenaPvpPreEnterLobby(characterNumber);
        // The request is made in the background, so its screen lock is lifted at once and the
        // player can go on.
        PacketLock<CS_ArenaPvpPreEnterLobby>.UnlockOnlyScreenLock();
    }
}

public class ArenaColosseumSchedule() : ArenaSchedule<ArenaColosseumSchedule, ArenaColosseumSeason>(E_CONTENT_TYPE.ARENA_COLOSSEUM)
{
    protected override SourceValue<ArenaColosseumSeason> SeasonInfo => UserDataStorage.ArenaColosseumInfo.SeasonInfo;

    protected override void SendPreEnterLobby(long characterNumber)
    {
        PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumPreEnterLobby(characterNumber);
        // Lifted for the same reason as in the duel's schedule.
        PacketLock<CS_ArenaColosseumPreEnterLobby>.UnlockOnlyScreenLock();
    }
}
