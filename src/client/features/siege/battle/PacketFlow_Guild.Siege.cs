// The way into a siege, and its notices.
public static partial class PacketFlow_Guild
{
    /// <param name="joinKeyHostIndex">From the invitation; 0 for who comes uninvited.</param>
    public static void Send_CS_SiegeWarJoin(long charNo, uint hostIndex, long joinKeyHostIndex)
    {
        // Without a packet nothing is sent and the call ends silently. The lock taken here is
        // released by Recv_SC_SiegeWarJoin.
        if (PacketFlow.LockAndNewPacket<CS_SiegeWarJoin>() is not { } request)
            return;
        (request.charNo, request.hostIndex, request.joinKeyHostIndex) = (charNo, hostIndex, joinKeyHostIndex);
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_SiegeWarJoin(SC_SiegeWarJoin reply)
    {
        // Released before the result is looked at, so that a refused join does not block the next
        // request.
        PacketLock<CS_SiegeWarJoin>.Unlock();
        UserDataStorage.CastleWarInfo.Value.Recv_SC_SiegeWarJoin(reply);
        // Only a successful join starts loading the field, with the map index from the reply.
        if (reply.result == E_RESULT.SUCCESSED)
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        // Told of refusals as well, and only after the castle war data has taken in the reply.
        SiegeManager.instance.OnSiegeWarJoinReceived(reply);
    }

    public static void SC_SiegeWarStatus(SC_SiegeWarStatus notice) => SiegeManager.instance.SetSiegeWarStatus(notice);

    public static void SC_SiegeWarPoint(SC_SiegeWarPoint notice) => SiegeManager.instance.SetSiegeWarPoint(notice);

    public static void SC_SiegeMyGuildResurrectTicketAmount(SC_SiegeWarResurrectTicketAmount notice) => SiegeManager.instance.SetSiegeMyGuildResurrectTicketAmount(notice);

    public static void SC_SiegeWarCommanderChange(SC_SiegeWarCommanderChange notice) => SiegeManager.instance.SetCommander(notice.guildNo, notice.commanderCharNo);

    public static void SC_SiegeWarPlayResult(SC_SiegeWarPlayResult notice) => SiegeManager.instance.SiegeWarPlayResult(notice);

    public static void SC_SiegeWarPointAcquire(SC_SiegeWarPointAcquire notice) => ShowGain(screen => screen.ShowSiegePoint(notice.acquiredPoint));

    public static void SC_SiegeWarResurrectTicketAcquire(SC_SiegeWarResurrectTicketAcquire notice) => ShowGain(screen => screen.ShowResurrectTicket(notice.acquiredTicket));

    /// <summary>
    /// The screen may not be there yet, so the gain is shown from the callback that delivers it.
    /// The cast turns what the callback hands over into the type that show expects.
    /// </summary>
    private static void ShowGain(Action<UI_PlayerKill_Siege> show) =>
        UIManager.instance.GetOrNewAsync<UI_PlayerKill_Siege>((_, screen) => show((UI_PlayerKill_Siege)screen));
}
