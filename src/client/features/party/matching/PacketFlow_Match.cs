/// <summary>Requests and replies of automatic matching. One lock keeps a second start back until the server has reacted to a start or a cancel.</summary>
public static class PacketFlow_Match
{
    private static PartyMatchingManager Matching => PartyMatchingManager.instance;

    public static void CS_MatchStart(E_MATCH_TYPE matchType, int mapIndex, ArenaPlayType arenaPlayType, bool isChatSupport)
    {
        LatePresses.TakeAsOne();
        PacketFlow.LockAndSend(new CS_MatchStart
        {
            matchArgument = new()
            {
                matchType = matchType,
                mapIndex = mapIndex,
                playType = arenaPlayType,
                indunJoinType = RaidSupportHelper.GetIndunJoinType(matchType, mapIndex, isChatSupport),
            },
        });
    }

    public static void SC_MatchStart(SC_MatchStart reply)
    {
        // Success keeps the lock, since a matching notice or a result is still to come and
        // releases it. A refusal has to release it here, or the player couldn't try again.
        if (reply.result != E_RESULT.SUCCESSED)
            PacketLock<CS_MatchStart>.Unlock();
        Matching.SC_MatchStart(reply);
    }

    public static void SC_MatchingNotify(SC_MatchingNotify notice)
    {
        // Released before the notice is handled, because a failing one runs the cancel callbacks,
        // and these may send the next start. Unlocking afterwards would take away the lock of that
        // new request.
        PacketLock<CS_MatchStart>.Unlock();
        Matching.SC_MatchingNotify(notice);
    }

    public static void SC_MatchResult(SC_MatchResult notice)
    {
        PacketLock<CS_MatchStart>.Unlock();
        Matching.SC_MatchResult(notice);
    }

    /// <summary>
    /// Leaves the lock alone: this only reports an error and doesn't settle the start or the
    /// cancel.
    /// </summary>
    public static void SC_MatchingErrorNotify(SC_MatchingErrorNotify notice) => Matching.ShowErrorCode(notice.result, notice.userNo);

    public static void CS_MatchCancel()
    {
        NetworkManager.instance.SendToGameServer(new CS_MatchCancel());
        // Takes the lock of CS_MatchStart, not one of its own, so that no new start goes out while
        // the server still handles the cancel.
        PacketLock<CS_MatchStart>.Lock(useScreenLock: true);
    }

    public static void SC_MatchCancel(SC_MatchCancel reply)
    {
        // Released for any result, so a refused cancel doesn't leave the player locked out of
        // matching.
        PacketLock<CS_MatchStart>.Unlock();
        Matching.SC_MatchCancel(reply);
    }
}

/// <summary>Requests and replies of a match whose players its leader has chosen.</summary>
public static class PacketFlow_ManualMatch
{
    private static PartyMatchingManager Matching => PartyMatchingManager.instance;

    public static void CS_RequestManualMatch(CS_RequestManualMatch request) => NetworkManager.instance.SendToGameServer(request);

    public static void SC_RequestManualMatch(SC_RequestManualMatch reply) => Matching.SC_RequestManualMatch(reply);

    public static void SC_ResultManualMatch(SC_ResultManualMatch notice) => Matching.SC_ResultManualMatch(notice);

    public static void SC_InviteManualMatch(SC_InviteManualMatch invitation) => Matching.SC_InviteManualMatch(invitation);

    /// <summary>
    /// Has a lock of its own, apart from that of automatic matching; it keeps a second answer back
    /// until SC_InviteResponseManualMatch arrives.
    /// </summary>
    public static void CS_InviteResponseManualMatch(long joinKey, bool accept, MatchArgument matchArgument) =>
        PacketFlow.LockAndSend(new CS_InviteResponseManualMatch { joinKey = joinKey, isAccept = accept, matchArgument = matchArgument });

    public static void SC_InviteResponseManualMatch(SC_InviteResponseManualMatch reply)
    {
        PacketLock<CS_InviteResponseManualMatch>.Unlock();
        Matching.SC_InviteResponseManualMatch(reply);
    }

    /// <summary>
    /// With start false the leader gives the match up. RequestPartyMatchCancel does this without
    /// the lock, so the withdrawal doesn't hold up what the player does next.
    /// </summary>
    public static void CS_StartManualMatch(long joinKey, bool start, bool useLock)
    {
        NetworkManager.instance.SendToGameServer(new CS_StartManualMatch { joinKey = joinKey, isAccept = start });
        if (useLock)
            PacketLock<CS_StartManualMatch>.Lock(useScreenLock: true);
    }

    public static void SC_StartManualMatch(SC_StartManualMatch reply)
    {
        // Also reached after a request sent with useLock false, when no lock was taken here. As
        // elsewhere, it comes before the handler, which may send again.
        PacketLock<CS_StartManualMatch>.Unlock();
        Matching.SC_StartManualMatch(reply);
    }
}
