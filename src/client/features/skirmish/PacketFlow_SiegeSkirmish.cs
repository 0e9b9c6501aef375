/// <summary>The skirmish's requests, and the way of its notices to the <see cref="SiegeSkirmishManager"/> and the screens.</summary>
public static class PacketFlow_SiegeSkirmish
{
    private const float MessageSeconds = 5;

    private static SiegeSkirmishManager Manager => SiegeSkirmishManager.instance;

    /// <summary>Nothing is sent without a match.</summary>
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex)
    {
        var match = PartyMatchingManager.instance;
        // The key is tested first: without a match the condition ends there, so no lock is taken
        // that no reply would ever release.
        if (match.JoinKey == 0 || PacketFlow.LockAndNewPacket<CS_SiegeSkirmishJoin>() is not { } request)
            return;
        request.joinKey = match.JoinKey;
        // The field mapIndex carries the index of the skirmish's rule here, not that of a map.
        request.matchArgument = new() { matchType = match.ServerMatchType, mapIndex = match.SiegeSkirmishRuleIndex };
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_SiegeSkirmishScoreBoard()
    {
        // The lock taken here holds until the score board's reply releases it; on null nothing is
        // sent.
        if (PacketFlow.LockAndNewPacket<CS_SiegeSkirmishScoreBoard>() is { } request)
            NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_SiegeSkirmishJoinCheat(int ruleIndex)
    {
        if (PacketFlow.LockAndNewPacket<CS_SiegeSkirmishJoinCheat>() is not { } request)
            return;
        request.ruleIndex = ruleIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_SiegeSkirmishSpecialize(int specializeIndex)
    {
        if (PacketFlow.LockAndNewPacket<CS_SiegeSkirmishSpecialize>() is not { } request)
            return;
        request.specializeIndex = specializeIndex;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Send_CS_SiegeSkirmishPlayerInfoList(E_REALM realm)
    {
        if (PacketFlow.LockAndNewPacket<CS_SiegeSkirmishPlayerInfoList>() is not { } request)
            return;
        request.realm = realm;
        NetworkManager.instance.SendToGameServer(request);
    }

    public static void Recv_SC_SiegeSkirmishJoin(SC_SiegeSkirmishJoin reply)
    {
        // Released before the result is looked at, so that a refused join does not block the next
        // request. The other replies keep the same order.
        PacketLock<CS_SiegeSkirmishJoin>.Unlock();
        // Loading begins only for an accepted join, with the map that the reply names. The manager
        // gets the reply either way: on failure it clears the match and refuses the entry, on
        // success it waits for the host.
        if (reply.result == E_RESULT.SUCCESSED)
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        Manager.OnSiegeSkirmishJoinReceived(reply);
    }

    public static void Recv_SC_SiegeSkirmishScoreBoard(SC_SiegeSkirmishScoreBoard reply)
    {
        PacketLock<CS_SiegeSkirmishScoreBoard>.Unlock();
        Manager.onRecv_SC_SiegeSkirmishScoreBoard(reply);
    }

    /// <summary>
    /// Answers no request of this class, so there is no lock to release.
    /// </summary>
    public static void Recv_SC_SiegeSkirmishPlayResult(SC_SiegeSkirmishPlayResult notice) => Manager.onRecv_SC_SiegeSkirmishPlayResult(notice);

    public static void Recv_SC_SiegeSkirmishJoinCheat(SC_SiegeSkirmishJoinCheat reply)
    {
        PacketLock<CS_SiegeSkirmishJoinCheat>.Unlock();
        // A refusal ends here with a message and the way back to the previous field; the manager
        // hears nothing of it.
        if (reply.result != E_RESULT.SUCCESSED)
        {
            ShowError(reply.result);
            SceneManager.instance.GoToPrevField();
            return;
        }

        ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        (Manager.SiegeRuleIndex, Manager.SelectRuleData) = (reply.ruleIndex, SiegeSkirmishRuleDataTable.instance.Get(reply.ruleIndex));
        // Chooses the first specialty of the table without asking the server. With an empty table
        // the pattern does not match and the earlier choice stays.
        if (SiegeSkirmishSpecializeDataTable.instance.GetAll() is [var first, ..])
            Manager.SpecializeIndex = first.SpecializeIndex;
        // Repacked as an ordinary join reply, so that the manager takes its usual successful way
        // in: it marks the player as joined and waits for the host.
        Manager.OnSiegeSkirmishJoinReceived(new() { result = reply.result, clientHostEntryInfo = reply.clientHostEntryInfo });
    }

    /// <summary>Only what the server has accepted is marked as chosen.</summary>
    public static void Recv_SC_SiegeSkirmishSpecialize(SC_SiegeSkirmishSpecialize reply)
    {
        PacketLock<CS_SiegeSkirmishSpecialize>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            ShowError(reply.result);
            return;
        }

        // Stored before the screens are told, so that a screen which reads the manager finds the
        // new choice. After a refusal the old one stays.
        Manager.SpecializeIndex = reply.specializeIndex;
        // Either screen may be missing, so each is looked up by itself and none is opened for
        // this.
        if (PacketFlow.TryGetScreen<UI_SiegeSkirmish_Enter>(out var entry))
            entry.OnRecv_SC_SiegeSkirmishSpecialize(reply);
        if (PacketFlow.TryGetScreen<UI_SiegeSkirmish_Invite>(out var invitation))
            invitation.OnRecv_SC_SiegeSkirmishSpecialize(reply);
    }

    public static void Recv_SC_SiegeSkirmishPlayerInfoList(SC_SiegeSkirmishPlayerInfoList reply)
    {
        PacketLock<CS_SiegeSkirmishPlayerInfoList>.Unlock();
        // The screen may come later than this call, so the list is handed over in the callback.
        // After a failure no screen opens and no message is shown.
        if (reply.result == E_RESULT.SUCCESSED)
            UIManager.instance.GetOrNewAsync<UI_SiegeSkirmish_Member>((_, screen) => ((UI_SiegeSkirmish_Member)screen).UpdateView(reply.charInfoSummaryList));
    }

    private static void ShowError(E_RESULT result) => UI_SystemMessage.Show(ErrorMessageTable.instance.GetDescription(result), useQueue: false, playTime: MessageSeconds);
}
