/*
 * Carries guild war traffic in both directions. Send methods wrap their arguments in a request;
 * receive methods hand replies and notices to the shared War data or to GuildWarManager. A request
 * sent with PacketFlow.LockAndSend holds a lock for its type, and the matching receive method
 * releases it before anything else, so failed replies free it too. Requests sent with plain Send
 * take no such lock. Several handlers first drop notices meant for another guild, then store the
 * data, then call NotifyWar so that listeners read the new state.
 */
using static E_RESULT;

// Guild wars: applying, meeting the other guild, and what comes of it.
public static partial class PacketFlow_Guild
{
    /// <summary>
    /// Used for the match start message on screen; the chat line with the same text takes no
    /// duration.
    /// </summary>
    private const float WarMessageSeconds = 5;

    /// <summary>
    /// Read from storage at each use, so a handler works on the instance held there at that moment.
    /// </summary>
    private static GuildWarInformation War => UserDataStorage.GuildWarInfo.Value;

    /// <summary>It also goes out by itself, while the master does something else.</summary>
    public static void Send_CS_GuildWarReq() => PacketFlow.LockAndSend(new CS_GuildWarReq(), useScreenLock: false);

    /// <summary>
    /// Locks until Recv_SC_GuildWarMatchupDataDetail arrives, whatever its result.
    /// </summary>
    public static void Send_CS_GuildWarMatchupDataDetail(int season, byte round, byte inning, long matchKey) =>
        PacketFlow.LockAndSend(new CS_GuildWarMatchupDataDetail { season = season, round = round, inning = inning, matchKey = matchKey });

    /// <summary>Calls a member into the battle; (0, 0) calls all who are in the game.</summary>
    public static void Send_CS_GuildWarInviteMember(long userNo, long charNo) => PacketFlow.LockAndSend(new CS_GuildWarInviteMember { targetUserNo = userNo, targetCharNo = charNo });

    public static void Send_CS_GuildWarJoin(long charNo, uint hostIndex, long joinKeyHostIndex) =>
        PacketFlow.LockAndSend(new CS_GuildWarJoin { charNo = charNo, hostIndex = hostIndex, joinKeyHostIndex = joinKeyHostIndex });

    public static void Send_CS_GuildWarRewardReceive(GuildWarRewardType rewardType) => PacketFlow.LockAndSend(new CS_GuildWarRewardReceive { rewardType = rewardType });

    /// <summary>
    /// Goes out without a PacketLock, which is why the handler for its reply releases none.
    /// </summary>
    public static void Send_CS_GuildWarSeasonBundleRank(int page) => Send(new CS_GuildWarSeasonBundleRank { page = page });

    public static void Send_CS_GuildWarSeasonBundleRankMine() => Send(new CS_GuildWarSeasonBundleRankMine());

    /// <summary>
    /// A guild without a rank comes back as a failure code, which the handler turns into a message
    /// box.
    /// </summary>
    public static void Send_CS_GuildWarSeasonBundleRankSearch(string guildName) => Send(new CS_GuildWarSeasonBundleRankSearch { guildName = guildName });

    public static void Send_CS_GuildWarHallOfFameBoard(int seasonBundle, int page) => PacketFlow.LockAndSend(new CS_GuildWarHallOfFameBoard { seasonBundle = seasonBundle, page = page });

    public static void Send_CS_GuildWarHallOfFameBoardSearch(int seasonBundle, string guildName) =>
        Send(new CS_GuildWarHallOfFameBoardSearch { seasonBundle = seasonBundle, guildName = guildName });

    public static void Send_CS_GuildWarPersonalRecord() => PacketFlow.LockAndSend(new CS_GuildWarPersonalRecord());

    /// <summary>
    /// Hands over the whole notice with no guild check, and does not call NotifyWar itself.
    /// </summary>
    public static void Recv_SC_GuildWarInfo(SC_GuildWarInfo notice) => War.ResponseGuildWarInfo(notice);

    public static void Recv_SC_GuildWarProgressNotify(SC_GuildWarProgressNotify notice)
    {
        // Only the start of a match is announced, and only to players for whom guild war content
        // is unlocked; other progress types end here.
        if (notice.notifyType != GuildWarProgressNotifyType.MATCH_START || GuildLinks.IsLocked(E_CONTENT_TYPE.GUILD_WAR))
            return;
        UI_SystemMessage.Show(TextEnum.GuildWarInformation_7004053, useQueue: false, WarMessageSeconds);
        ChatManager.instance.Recv_SC_ChatMessage_System(TextEnum.GuildWarInformation_7004053.Text());
    }

    public static void Recv_SC_GuildWarMatchupDataDetail(SC_GuildWarMatchupDataDetail reply)
    {
        PacketLock<CS_GuildWarMatchupDataDetail>.Unlock();
        // A failed detail request shows no message and leaves the stored matchup data as it was.
        if (reply.result == SUCCESSED)
            War.ResponseGuildWarMatchupDataDetail(reply);
    }

    public static void Recv_SC_GuildWarReq(SC_GuildWarReq reply)
    {
        PacketLock<CS_GuildWarReq>.Unlock();
        switch (reply.result)
        {
            case FAILED_GUILD_WAR_MATCHING_NOT_ENOUGH_MEMBER_COUNT:
                // The message needs the member limit from the rule row of the current time table.
                // If either lookup gives null, the case ends without a box.
                if (War.GuildTimeTable is { } window && GuildWarRuleDataTable.instance.GetData(window.RuleIndex) is { } rule)
                    UI_BMessageBox.Show(TextEnum.GUILDWAR_UI_49.Text(rule.GuildWarLimit));
                break;
            case FAILED_NOT_READY:
                UI_BMessageBox.Show(TextEnum.GUILDWAR_UI_15);
                break;
            case SUCCESSED:
                // The application is stored before NotifyWar, so listeners woken by it find the
                // new request info.
                War.ResponseGuildWarReq(reply.reqInfo);
                NotifyWar();
                // Only an accepted application cancels the automatic one; after a refusal it is
                // left alone.
                GuildManager.instance.CancelAutoGuildWarRequest();
                break;
            default:
                ShowError(reply.result);
                break;
        }
    }

    public static void Recv_SC_GuildWarReqInfoDelivery(SC_GuildWarReqInfoDelivery notice)
    {
        // The guild number is compared before War is touched, so a notice for another guild
        // changes nothing.
        if (!IsOwn(notice.guildNo))
            return;
        War.ResponseGuildWarReq(notice.reqInfo);
        NotifyWar();
    }

    public static void Recv_SC_GuildWarMatchingInfoDelivery(SC_GuildWarMatchingInfoDelivery notice)
    {
        if (!IsOwn(notice.guildNo))
            return;
        War.ResponseGuildWarMatchingInfoDelivery(notice.matchingInfo);
        // Checked after the new matching info is stored; when no war is being played, the call to
        // battle is ended.
        if (!War.IsPlaying())
            GuildWarManager.instance.EndCall();
        NotifyWar();
    }

    public static void Recv_SC_GuildWarMatchupDataDelivery(SC_GuildWarMatchupDataDelivery notice)
    {
        if (!IsOwn(notice.guildNo))
            return;
        War.ResponseGuildWarMatchupDataDelivery(notice.matchupData);
        NotifyWar();
        // The join key set by an invite is dropped once the match is over.
        if (notice.matchupData.state == GuildWarMatchupState.MATCH_FINISHED)
            War.ClearJoinKeyHostIndex();
        // Tested apart from the state, so a win by default is announced whatever state comes with
        // it.
        if (notice.matchupData.result == GuildWarMatchupResult.WIN_BY_DEFAULT)
            UI_BMessageBox.Show(TextEnum.GuildWarInformation_7004047);
    }

    public static void Recv_SC_GuildWarInvite(SC_GuildWarInvite notice)
    {
        if (!IsOwn(notice.guildNo))
            return;
        War.ResponseGuildWarMatchingInfoDelivery(notice.matchingInfo);
        // Stored before the box can open, so the key is in place by the time the player answers.
        War.SetJoinKeyHostIndex(notice.joinKeyHostUniq);
        // A non-zero reqCharNo shows the box whatever the joinable state. With 0 the state decides
        // by rank: under READY_SUBMASTER a helper sees the box, while the master and ordinary
        // members do not.
        if (notice.reqCharNo != 0 || IsCalled(notice.matchingInfo.joinableState))
            GuildWarManager.instance.ShowInviteMessageBox(notice.inHostGuildMemberCount, notice.reqCharNo);
        NotifyWar();
    }

    public static void Recv_SC_GuildWarInviteMember(SC_GuildWarInviteMember reply)
    {
        PacketLock<CS_GuildWarInviteMember>.Unlock();
        // ShowFailure returns true once it has dealt with a failure, so War records the invited
        // member only on success.
        if (!ShowFailure(reply.result))
            War.ResponseGuildWarInviteMember(reply.targetCharNo);
    }

    public static void Recv_SC_GuildWarJoin(SC_GuildWarJoin reply)
    {
        PacketLock<CS_GuildWarJoin>.Unlock();
        // Runs for failed joins as well; the shared join handling gets the result and the map
        // before GuildWarManager sees the reply.
        ClientLoading.Recv_SC_JoinField_Common(reply.result, reply.clientHostEntryInfo.mapIndex, false);
        GuildWarManager.instance.OnGuildWarJoinReceived(reply);
    }

    public static void Recv_SC_GuildWarMatchupPlayInfo(SC_GuildWarMatchupPlayInfo notice) => GuildWarManager.instance.OnGuildWarMatchupPlayInfoReceived(notice);

    public static void Recv_SC_GuildWarMatchupResult(SC_GuildWarMatchupResult notice) => GuildWarManager.instance.OnGuildWarMatchupResultReceived(notice);

    /// <summary>
    /// Passes the guild number along instead of filtering with IsOwn, so commanders of other guilds
    /// reach War too.
    /// </summary>
    public static void Recv_SC_GuildWarSetCommander(SC_GuildWarSetCommander notice) => War.ResponseGuildWarCommander(notice.guildNo, notice.commanders);

    public static void Recv_SC_GuildWarRewardInfo(SC_GuildWarRewardInfo notice)
    {
        if (notice.result != SUCCESSED)
            return;
        War.ResponseGuildWarRewardInfo(notice.rewardRecvInfo);
        NotifyWar();
    }

    public static void Recv_SC_GuildWarRewardReceive(SC_GuildWarRewardReceive reply)
    {
        PacketLock<CS_GuildWarRewardReceive>.Unlock();
        // Every failure gets the same fixed text, and neither inventory nor War is changed.
        if (reply.result != SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.GuildWarInformation_7004046);
            return;
        }
        // Inventory and War are both brought up to date before OnGuildRewardUpdate and NotifyWar
        // run, so their listeners see the reward as received.
        PacketFlow.UpdateRewardInvenResult(reply.rewards);
        War.ResponseGuildWarRewardInfo(reply.rewardRecvInfo);
        War.ResponseGuildWarRewardReceive(reply.rewardType, reply.rewards);
        War.UpdateReward();
        GuildManager.OnGuildRewardUpdate.DoEach();
        NotifyWar();
    }

    public static void Recv_SC_GuildWarSeasonBundleRank(SC_GuildWarSeasonBundleRank reply) => War.ResponseGuildWarSeasonBundleRank(reply);

    public static void Recv_SC_GuildWarSeasonBundleRankSearch(SC_GuildWarSeasonBundleRankSearch reply)
    {
        // Only a guild missing from the ranking is reported; other failures leave the shown
        // ranking unchanged without a message.
        if (reply.result == FAILED_GUILD_NOT_EXIST_SEASON_BUNDLE_RANK)
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_01);
        else if (reply.result == SUCCESSED)
            War.ResponseGuildWarSeasonBundleRankSearch(reply);
    }

    public static void Recv_SC_GuildWarHallOfFameBoard(SC_GuildWarHallOfFameBoard reply)
    {
        PacketLock<CS_GuildWarHallOfFameBoard>.Unlock();
        // The result is not examined here; War receives the reply as it came.
        War.ResponseGuildWarHallOfFameBoard(reply);
    }

    public static void Recv_SC_GuildWarHallOfFameBoardSearch(SC_GuildWarHallOfFameBoardSearch reply)
    {
        if (reply.result == FAILED_GUILD_NOT_EXIST_SEASON_BUNDLE_RANK)
            UI_BMessageBox.Show(TextEnum.GUILD_JOIN_01);
        else if (reply.result == SUCCESSED)
            War.ResponseGuildWarHallOfFameBoardSearch(reply);
    }

    public static void Recv_SC_GuildWarPersonalRecord(SC_GuildWarPersonalRecord reply)
    {
        PacketLock<CS_GuildWarPersonalRecord>.Unlock();
        if (reply.result != SUCCESSED)
            return;
        // The same record goes to two places, the war data and the guild's member info, so both
        // must be updated together.
        War.ResponseGuildWarPersonalRecord(reply.personalRecord);
        Guild.ResponseGuildWarMemberInfo(reply.personalRecord);
    }

    /// <summary>
    /// Handlers change the object inside GuildWarInfo and do not assign a new Value, so they
    /// announce changes through this call.
    /// </summary>
    private static void NotifyWar() => UserDataStorage.GuildWarInfo.NotifyValueChange(ParameterType.None);

    /// <summary>
    /// Compares with the guild held at the time of arrival: if that is 7, a notice for 9 is
    /// dropped.
    /// </summary>
    private static bool IsOwn(long guildNo) => guildNo == Guild.Guild.guildNo;

    /// <summary>The call goes to the master first, then to his helpers, then to everybody.</summary>
    private static bool IsCalled(GuildWarJoinableState state) => state switch
    {
        GuildWarJoinableState.READY_ALL => true,
        GuildWarJoinableState.READY_SUBMASTER => Guild.ChecktGuildAuth() && !Guild.ChecktGuildAuthMaster(),
        GuildWarJoinableState.READY_MASTER => Guild.ChecktGuildAuthMaster(),
        _ => false,
    };
}
