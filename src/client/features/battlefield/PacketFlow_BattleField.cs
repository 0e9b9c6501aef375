/// <summary>The battlefield's requests, and the way of its notices to the <see cref="BattleFieldManager"/>.</summary>
public static class PacketFlow_BattleField
{
    /// <summary>
    /// Looked up at each use and not stored, so a receiver works with the current instance.
    /// </summary>
    private static BattleFieldManager Manager => BattleFieldManager.instance;

    /// <summary>Nothing is sent without a match.</summary>
    public static void Send_CS_BattleFieldJoin(uint dwMapIndex)
    {
        var match = PartyMatchingManager.instance;
        if (PacketFlow.LockAndNewPacket<CS_BattleFieldJoin>() is not { } request || match.JoinKey == 0)
            return;
        // The key, the match type and the rule all come from PartyMatchingManager, so the match
        // must be set up there before this call.
        request.joinKey = match.JoinKey;
        // The field mapIndex carries the rule's index here, which is how the battlefield is named
        // to the server.
        request.matchArgument = new() { matchType = match.ServerMatchType, mapIndex = match.BattleFieldRuleIndex };
        NetworkManager.instance.SendToGameServer(request);
    }

    /// <summary>
    /// Sent without a lock; the answer arrives by itself in Recv_SC_BattleFieldScoreBoard.
    /// </summary>
    public static void Send_CS_BattleFieldScoreBoard() => NetworkManager.instance.SendToGameServer(new CS_BattleFieldScoreBoard());

    public static void Send_CS_BattleFieldUseScore() => NetworkManager.instance.SendToGameServer(new CS_BattleFieldUseScore());

    public static void Recv_SC_BattleFieldJoin(SC_BattleFieldJoin reply)
    {
        // Unlocked before the result is read, so that a refused join also frees the way for
        // another request.
        PacketLock<CS_BattleFieldJoin>.Unlock();
        // Loading starts only on success. The manager hears of both outcomes, and only after
        // loading has been set off.
        if (reply.result == E_RESULT.SUCCESSED)
            ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        Manager.OnBattleFieldJoinReceived(reply);
    }

    /// <summary>
    /// Hands the time of the next spawn to the manager, which files it under the kind that the
    /// respawn rule stands for.
    /// </summary>
    public static void Recv_SC_BattleFieldRandomSpawnNotice(SC_RandomSpawnNotice notice) => Manager.onRecv_SC_BattleFieldRandomSpawnNotice(notice);

    public static void Recv_SC_BattleFieldRandomSpawnAmount(SC_RandomSpawnAmount notice) => Manager.onRecv_SC_BattleFieldRandomSpawnAmount(notice);

    public static void Recv_SC_BattleFieldScoreBoard(SC_BattleFieldScoreBoard reply) => Manager.onRecv_SC_BattleFieldScoreBoard(reply);

    public static void Recv_SC_BattleFieldBossResult(SC_BattleFieldBossResult notice) => Manager.onRecv_SC_BattleFieldBossResult(notice);

    public static void Recv_SC_BattleFieldPlayResult(SC_BattleFieldPlayResult notice) => Manager.onRecv_SC_BattleFieldPlayResult(notice);

    /// <summary>Its parts arrive by themselves.</summary>
    public static void Recv_SC_GatheredPacket(SC_GatheredPacket notice)
    {
    }
}
