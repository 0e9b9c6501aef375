/*
 * Turns the server's arena messages into changes of the player's data, the screens and the
 * matchmaking. The constructor's arguments hold what differs between the arenas, so the handlers
 * can be shared. Handlers that store data first let HandleError report a failure, then change the
 * objects held in info, and notify listeners last. The way into a match leads through
 * OnJoinMatchTrans, which notes the match and enters its scene, and OnJoin, which hands the host
 * entry to ColosseumManager or undoes the attempt.
 */
using Engine;

/// <summary>What both arenas do with their messages. Each has a PacketFlow class of its own with its names.</summary>
public sealed class ArenaFlow(
    ArenaInformation info, PartyMatchingManager.PartyMatchTypes matchType, E_MATCH_CMD joinRequest, E_RESULT matchingExpired, Func<bool> isInScene)
{
    /// <summary>Tells the player why a request failed.</summary>
    /// <returns>Whether it succeeded.</returns>
    public static bool HandleError(E_RESULT result)
    {
        // Three codes count as success. Handlers that must tell a first part from a later one
        // therefore have to look at the code again, as OnSeasonReward does.
        if (result is E_RESULT.SUCCESSED or E_RESULT.SUCCESSED_NO_DIRTY or E_RESULT.SUCCESSED_SUB_PACKET)
            return true;

        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE.Text(), result switch
        {
            E_RESULT.FAILED_ARENA_NOT_FOUND_MATCH_CHAR => TextEnum.MESSAGE_PacketFlow_Arena_01.Text(),
            E_RESULT.FAILED_ARENA_REDIS_MATCH_CHAR_COUNT => TextEnum.MESSAGE_PacketFlow_Arena_02.Text(),
            _ => ErrorMessageTable.instance.GetDescription(result),
        });
        return false;
    }

    public void OnSeasonRank(SC_ArenaSeasonRank notice)
    {
        if (!HandleError(notice.eResult))
            return;

        // League and rank are both set before the one notification, so listeners don't see the new
        // league with the old rank.
        info.RankInfo.Value.SetLeagueInfo((int)notice.oldLeagueIndex, notice.totalRankerCount);
        info.RankInfo.Value.SetRankInfo(notice.rank);
        info.RankInfo.NotifyValueChange(ParameterType.None);
        // Comes after the data is stored, so ColosseumManager can already find the new rank;
        // outside the arena's scene it is not told.
        if (isInScene())
            ColosseumManager.instance.OnNewRankReceived();
    }

    public void OnSeasonRecord(SC_ArenaSeasonRecord notice)
    {
        if (!HandleError(notice.eResult))
            return;

        info.RecordInfo.Value.SetSeasonInfo(info, notice.currentSeasonNum, notice.currentSeasonEndServerTime, notice.oldRankScore);
        info.RecordInfo.Value.SetRecordInfo(info, notice.record);
        info.RecordInfo.NotifyValueChange(ParameterType.None);
        if (isInScene())
            ColosseumManager.instance.OnNewRecordReceived();
    }

    /// <returns>False for a failure.</returns>
    public bool OnSeasonReward(SC_ArenaSeasonReward notice)
    {
        if (!HandleError(notice.eResult))
            return false;

        // The parts that follow the first one say so.
        if (notice.eResult == E_RESULT.SUCCESSED)
            info.RewardInfo.Value.Clear();
        // A list sent as SUCCESSED and then twice as SUCCESSED_SUB_PACKET is cleared once and
        // added to three times. Listeners are notified after each part, so they may see a list
        // that is still growing.
        info.RewardInfo.Value.AddReward(notice.reward);
        info.RewardInfo.NotifyValueChange(ParameterType.None);
        return true;
    }

    /// <param name="askAgain">Sends the request for a league from its first place on.</param>
    /// <returns>False for a failure.</returns>
    public bool OnRangeRanker(SC_ArenaRangeRanker reply, Action<E_ARENA_LEAGUE> askAgain)
    {
        if (!HandleError(reply.eResult))
            return false;

        // False means that the page was not accepted, and the league is then requested anew. The
        // method still returns true, since the reply itself was no failure.
        if (!info.RangeRankerInfo.Value.SetRangeRankerInfo(reply.snapshotIdx, reply.league, reply.rangeBegin, reply.ranker))
            askAgain(reply.league);
        info.RangeRankerInfo.NotifyValueChange(ParameterType.None);
        return true;
    }

    /// <returns>The serials that were paid; null for a failure.</returns>
    public long[]? OnRewardReceived(SC_ArenaSeasonRewardReceive reply)
    {
        // Null keeps a failure apart from an empty array, which is a success that paid nothing.
        if (!HandleError(reply.eResult))
            return null;

        info.RewardInfo.Value.SetRewardReceived(reply.receivedRewardSnArr);
        info.RewardInfo.NotifyValueChange(ParameterType.None);
        return reply.receivedRewardSnArr;
    }

    public void OnSeasonExpired(SC_ArenaSeasonExpired notice)
    {
        if (HandleError(notice.eResult))
            info.NotifySeason();
    }

    /// <returns>False for a failure.</returns>
    public bool OnPreEnterLobby(SC_ArenaPreEnterLobby reply)
    {
        if (!HandleError(reply.result))
            return false;

        info.RecordInfo.Value.SetRecordInfo(info, reply.record);
        info.RecordInfo.NotifyValueChange(ParameterType.None);
        info.RankInfo.Value.SetRankInfo(reply.rank);
        info.RankInfo.NotifyValueChange(ParameterType.None);
        // The opening times have to be in place before NotifySeason, or its listeners would work
        // with the old ones.
        info.Season.SetRankedMatchOpenInfo(reply.seasonNum, reply.rankedMatchOpenServerTime, reply.rankedMatchCloseServerTime);
        info.NotifySeason();
        return true;
    }

    /// <summary>The way into the arena, with a match or without.</summary>
    public void OnJoin(SC_ArenaJoin reply, bool isMatch)
    {
        // Called before the result is judged, because the loading has to hear of a failure as well
        // as of a success.
        ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, channelFailed: false);
        if (HandleError(reply.result))
        {
            ColosseumManager.instance.OnJoinReceived(reply.clientHostEntryInfo);
            return;
        }

        // Reached only after a failure, whose reason HandleError has already shown. The party
        // match is cleared just for a join that came from one; otherwise it is left alone.
        ColosseumManager.instance.CancelColosseum();
        if (isMatch)
            PartyMatchingManager.instance.ClearPartyMatchInfo();
    }

    public void OnJoinMatchTrans(SC_ArenaJoinMatchTrans reply)
    {
        var match = PartyMatchingManager.instance;
        // Compares the codes itself instead of calling HandleError: waiting is a normal answer
        // here and must not bring up an error box.
        if (reply.result == E_RESULT.FAILED_JOIN_TRANS_WAITING)
        {
            // Ignores an answer to some other command, and a repeated one while the player already
            // waits; otherwise the pages would be stepped back a second time.
            if (reply.matchCmd != joinRequest || match.IsWaitingForPartyJoin)
                return;
            match.WaitForPartyMatching(UI_PartyMatchWaiting.WaitType.WaitAutoPartyMatch);
            UIManager.instance.PageController.BackTo(1);
            match.AutoMatchStarted();
        }
        else if (reply.result == E_RESULT.SUCCESSED)
        {
            // An answer for a map other than the one being matched is dropped, and the current
            // matching goes on.
            if (match.MatchingMapIndex != (int)reply.mapIndex)
                return;
            MovieSceneManager.instance.ForceSkipMovieSceneEvent();
            // The join key and the map are noted before the scene is entered, since
            // EnterPartyScene is given only the server's details.
            match.SetPartyMatchInfo(matchType, reply.joinKey, (int)reply.mapIndex);
            match.EnterPartyScene(reply.isSameServer, reply.serverIndex);
        }
        else
        {
            // Any other code ends the matching. Only the expiry code given to the constructor
            // brings up a message here.
            match.OnCanceledPartyMatchFromServer();
            if (reply.result == matchingExpired)
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.COLOSEUM_MACTH_MSG_12);
        }
    }

    /// <summary>A reward that could not be given holds no balances. The result is shown all the same.</summary>
    public static void OnMatchReward(SC_ArenaMatchReward notice)
    {
        ColosseumManager.instance.SetMatchReward(notice.invenResult);
        // Stricter than HandleError: the other two success codes don't update the balances.
        if (notice.eResult == E_RESULT.SUCCESSED)
            PacketFlow.UpdateRewardInvenResult(notice.invenResult);
    }

    /// <summary>
    /// The amount replaces the stored balance and is not added to it: after a notice of 40 the
    /// player has 40 coins.
    /// </summary>
    public static void OnUpdatePrice(SC_ArenaUpdatePrice notice) =>
        UserDataStorage.AccountInfo.Value.SetCurrencies((CurrencyType.ArenaCoin, (long)notice.remainArenaCoin));

    /// <param name="keep">Notes the new league in the character's data.</param>
    public void OnLeagueChanged(SC_ArenaLeagueIndexUpdateInHost notice, E_ARENA_TYPE type, Action<CharacterObjectData, uint> keep)
    {
        // Without a player character there is nowhere to keep the league, and the box is skipped
        // as well.
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        // Both leagues in the box come from the notice, so it doesn't matter that the character's
        // value is overwritten first.
        keep(player.CharacterData, notice.currentLeagueIndex);
        UI_BMessageBox_Degrade.Show(type, info.GetLeagueData((int)notice.beforeLeagueIndex), info.GetLeagueData((int)notice.currentLeagueIndex));
    }
}
