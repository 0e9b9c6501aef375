// The way into the hall: a place is reserved, the player leaves his host, joins, and is put down when the map is there.
public sealed partial class GuildHallManager
{
    /// <summary>
    /// Handed to the screen lock with OnChangeServerTimeOver, which turns a server change without
    /// an answer into a failed one.
    /// </summary>
    private const float ServerChangeSeconds = 10;

    /// <summary>
    /// Kept from the reservation, because the join is sent later from callbacks that carry no host
    /// index.
    /// </summary>
    private uint m_GuildHallHostIndex;
    /// <summary>
    /// Kept from the join reply until the scene has loaded, when PlaceAtStart needs it.
    /// </summary>
    private ClientHostEntryInfo m_GuildHallClientHostEntryInfo;

    public void StartEnterGuildHall() => PacketFlow_GuildHall.CS_GuildHallReservation(GuildNumber);

    public void OnGuildHallReservationReceived(SC_GuildHallReservation reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
            return;

        // Stored ahead of both branches, since each of them ends in TryGuildHallJoin, which reads
        // it.
        m_GuildHallHostIndex = reply.hostIndex;
        if (reply.isSameServer)
        {
            // The join hangs on the end of leaving the field, so it is registered before the
            // disconnect is sent.
            PacketFlow.OnLeaveFieldComplete += TryGuildHallJoin;
            PacketFlow.Send_PN_DisconnectHost();
            return;
        }
        UI_ScreenLock.Lock(ScreenLockKeys.WAIT_CHANGE_SERVER, ServerChangeSeconds, OnChangeServerTimeOver, UI_ScreenLock.LockMessageTypes.Normal);
        PacketFlow_Connection.OnRecvChangeServer += OnChangeServer;
        PacketFlow_Connection.Send_CS_ChangeServer(reply.serverIndex);
    }

    /// <summary>
    /// Running out of time takes the same path as a refusal: the lock is lifted and the player is
    /// returned to the field.
    /// </summary>
    public void OnChangeServerTimeOver() => OnChangeServer(E_RESULT.FAILED);

    public void OnChangeServer(E_RESULT result)
    {
        UI_ScreenLock.Unlock(ScreenLockKeys.WAIT_CHANGE_SERVER);
        // Outside a server change this drops the handlers set earlier, so that only the join is
        // left to run. During a change they stay, and the join is added behind them.
        if (!PacketFlow_Connection.IsServerChangeState)
            PacketFlow_Connection.OnChangeServerComplete = static () => { };
        if (result == E_RESULT.SUCCESSED)
            PacketFlow_Connection.OnChangeServerComplete += TryGuildHallJoin;
        else
            ReturnFieldWhenGuildHallJoinFailed();
    }

    public void TryGuildHallJoin() => PacketFlow_GuildHall.CS_GuildHallJoin(GuildNumber, m_GuildHallHostIndex);

    public void OnGuildHallJoinReceived(SC_GuildHallJoin reply)
    {
        if (reply.eResult != E_RESULT.SUCCESSED)
        {
            ReturnFieldWhenGuildHallJoinFailed();
            return;
        }

        m_GuildHallClientHostEntryInfo = reply.clientHostEntryInfo;
        // Done only once the join is granted, so a refused join leaves the data of the last visit
        // alone.
        ForgetLastVisit();
        PacketFlow.PrepareEntry(m_GuildHallClientHostEntryInfo);
        // Registered before LoadScene, because the player is put down only in
        // OnGuildHallSceneLoaded.
        ClientLoading.On_SC_HostLoadingComplete.Add(OnGuildHallSceneLoaded);
        ClientLoading.ReadyFadeOut = true;
        SceneManager.instance.LoadScene((int)m_GuildHallClientHostEntryInfo.mapIndex);
    }

    public void OnGuildHallSceneLoaded(E_RESULT result)
    {
        if (result != E_RESULT.SUCCESSED)
        {
            OnGuildHallSceneLoadFailed();
            return;
        }

        IndunManager.instance.DungeonState = DungeonProgressState.None;
        PacketFlow.PlaceAtStart(m_GuildHallClientHostEntryInfo);
        SceneManager.instance.OnSceneJoinPacket();
        UserDataStorage.BattleInfo.ResetRevivePenalty();
        PartyMatchingManager.instance.ClearPartyMatchInfo();
    }

    public void OnGuildHallSceneLoadFailed() => PacketFlow.LeaveUnloadedHost(TextEnum.MESSAGE_PacketFlow_02);

    public void ReturnFieldWhenGuildHallJoinFailed() => HostEntry.Refuse(TextEnum.MSG_FAIL_ENTER_MAP.Text(), static () => { });
}
