/*
 * Sends the requests about a guild's members, applicants, ranks and greetings, and hands the
 * replies to Guild. A request sent with LockAndSend holds a lock on its type until a Recv method
 * releases it, which happens before the result is examined so that refusals free it too.
 * ShowGuildWar and ShowWhyMemberStays show a refusal and return true, on which the handlers leave
 * the stored guild unchanged. Two pieces of static state outlive a call: the time from which the
 * member list may be requested again, and the callbacks waiting for a greeting reply.
 */
using Engine;

/// <summary>Members, their ranks and greetings, and those who want to become members.</summary>
public static partial class PacketFlow_Guild
{
    /// <summary>
    /// Added to Clock.RealTime, so it counts in the same unit. After a list requested at 100 the
    /// next is refused up to and including 110, because the test in Send_CS_GuildMemberInfoList
    /// uses &gt;=.
    /// </summary>
    private const float MemberListSpacing = 10;

    /// <summary>
    /// Filled by Send_CS_GuildMemberGreeting and handed by reference to RaiseOnce when the reply
    /// arrives.
    /// </summary>
    private static Action<SC_GuildMemberGreeting>? OnRecv_SC_GuildMemberGreeting;

    /// <summary>In real time.</summary>
    public static float NextGuildMemberInfoRequestableTime { get; set; }

    /// <returns>False without a guild, and when the last list is too recent or still on its way.</returns>
    public static bool Send_CS_GuildMemberInfoList()
    {
        var now = (float)Clock.RealTime;
        // The order matters: LockAndSend comes last, so nothing is sent or locked without a guild
        // or before the time is up. Its own false means that the request did not go out.
        if (!Guild.IsJoinedGuild() || NextGuildMemberInfoRequestableTime >= now || !PacketFlow.LockAndSend(new CS_GuildMemberList()))
            return false;
        // Moved on only after a request has really been sent; a refused attempt does not lengthen
        // the wait.
        NextGuildMemberInfoRequestableTime = now + MemberListSpacing;
        return true;
    }

    public static void Send_CS_GuildJoinReqUserList() => Send(new CS_GuildJoinReqRecvList());

    public static void Send_CS_GuildJoinAccept(long charNo) => PacketFlow.LockAndSend(new CS_GuildJoinReqAccept { charNo = charNo });

    public static void Send_CS_GuildJoinReject(long charNo) => PacketFlow.LockAndSend(new CS_GuildJoinReqReject { charNo = charNo });

    public static void Send_CS_GuildKick(long charNo) => PacketFlow.LockAndSend(new CS_GuildMemberKick { charNo = charNo });

    public static void Send_CS_GuildLeave() => PacketFlow.LockAndSend(new CS_GuildMemberLeave());

    public static void Send_CS_GuildSubMaster(long userNo, long charNo, string charNick) =>
        PacketFlow.LockAndSend(new CS_GuildSubMasterAdd { userNo = userNo, charNo = charNo, charNick = charNick });

    public static void Send_CS_GuildSubMasterRemove(long userNo, long charNo, string charNick) =>
        PacketFlow.LockAndSend(new CS_GuildSubMasterRemove { userNo = userNo, charNo = charNo, charNick = charNick });

    public static void Send_CS_GuildMasterChange(long userNo, long charNo, string charNick) =>
        PacketFlow.LockAndSend(new CS_GuildMasterChange { userNo = userNo, charNo = charNo, charNick = charNick });

    public static void Send_CS_GuildCheckMasterLastLogoutTime()
    {
        // Without a guild the call does nothing, so callers need not test for one first.
        if (Guild.IsJoinedGuild())
            PacketFlow.LockAndSend(new CS_GuildCheckMasterLastLogoutTime());
    }

    public static void Send_CS_GuildMasterChangeBySystem(long userNo, long charNo, string charNick) =>
        PacketFlow.LockAndSend(new CS_GuildMasterChangeBySystem { userNo = userNo, charNo = charNo, charNick = charNick });

    public static void Send_CS_GuildMemberTypeChange(GuildMemberTypeInfo[] infos) =>
        PacketFlow.LockAndSend(new CS_GuildMemberTypeChange { guildMemberTypeInfoList = [.. infos] });

    /// <param name="callback">Called once, with the reply.</param>
    public static void Send_CS_GuildMemberGreeting(long characterNumber, Action<SC_GuildMemberGreeting> callback)
    {
        // The callback is added only if the request went out. Otherwise it would wait on and be
        // called with the reply to some other greeting. A caller whose request was not sent hears
        // nothing.
        if (PacketFlow.LockAndSend(new CS_GuildMemberGreeting { greetingCharNo = characterNumber }))
            OnRecv_SC_GuildMemberGreeting += callback;
    }

    public static void Recv_SC_GuildJoinReqUserList(SC_GuildJoinReqRecvList reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            return;

        // The server calls an applicant new once, but he may have read only the list of members then.
        var manager = GuildManager.instance;
        // Keeps the larger of the server's count and the one already shown, the latter capped by
        // the number of applicants left. With 0 new from the server, 3 shown and 2 in the list,
        // the result is 2; with 5 new, 1 shown and 6 in the list, it is 5.
        manager.SetReqRecvCount(Math.Max(reply.newReqRecvCount, Math.Min(manager.NewReqRecvCount, reply.reqUserArr.Length)));
        Guild.ResponseGuildJoinReqUserList(reply.reqUserArr);
    }

    public static void Recv_SC_GuildJoinReqRecvListSummary(SC_GuildJoinReqRecvListSummary reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildJoinReqRecvListSummary(reply);
    }

    public static void Recv_SC_GuildJoinReqRecvListLive(SC_GuildJoinReqRecvListLive reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildJoinReqRecvListLive(reply);
    }

    public static void Recv_SC_GuildJoinAccept(SC_GuildJoinReqAccept reply)
    {
        PacketLock<CS_GuildJoinReqAccept>.Unlock();
        switch (reply.result)
        {
            case E_RESULT.SUCCESSED:
                Guild.ResponseGuildJoinAccept(reply.charNo);
                break;
            // A full guild leaves the application in place, so it can be accepted once there is
            // room.
            case E_RESULT.FAILED_GUILD_MEMBERS_MAX:
                UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_14);
                break;
            case E_RESULT.FAILED_NOT_EXIST:
                UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_15);
                // The application is gone on the server, so it is taken off here in the same way
                // as a refused one. Without this the player could go on accepting an entry that no
                // longer exists.
                Guild.ResponseGuildJOinReject(reply.charNo);
                break;
            default:
                ShowError(reply.result);
                break;
        }
    }

    /// <summary>Who has withdrawn meanwhile is as good as refused.</summary>
    public static void Recv_SC_GuildJoinReject(SC_GuildJoinReqReject reply)
    {
        PacketLock<CS_GuildJoinReqReject>.Unlock();
        // FAILED_NOT_EXIST is tested first so that it skips ShowFailure and shows no error. Other
        // failures keep the applicant in the list.
        if (reply.result == E_RESULT.FAILED_NOT_EXIST || !ShowFailure(reply.result))
            Guild.ResponseGuildJOinReject(reply.charNo);
    }

    /// <summary>The first of three messages; the second ends the wait.</summary>
    public static void Recv_SC_GuildMemberInfoList(SC_GuildMemberList reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildMemberInfoList(reply.memberArr);
    }

    public static void Recv_SC_GuildMemberListSummary(SC_GuildMemberListSummary reply)
    {
        // Releases the lock of CS_GuildMemberList, whatever the result. The handlers of the first
        // and third message must leave it alone; after this only the spacing time holds back
        // another request.
        PacketLock<CS_GuildMemberList>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildMemberListSummary(reply);
    }

    public static void Recv_SC_GuildMemberListLive(SC_GuildMemberListLive reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildMemberListLive(reply);
    }

    public static void Recv_SC_GuildKick(SC_GuildMemberKick reply)
    {
        PacketLock<CS_GuildMemberKick>.Unlock();
        if (!ShowWhyMemberStays(reply.result))
            Guild.ResponseGuildKick(reply.charNo);
    }

    public static void Recv_SC_GuildLeave(SC_GuildMemberLeave reply)
    {
        PacketLock<CS_GuildMemberLeave>.Unlock();
        if (!ShowWhyMemberStays(reply.result))
            Guild.ResponseGuildLeave();
    }

    public static void Recv_SC_GuildSubMaster(SC_GuildSubMasterAdd reply)
    {
        PacketLock<CS_GuildSubMasterAdd>.Unlock();
        // Success passes this test as well, since ShowGuildWar answers true for a single result
        // only.
        if (ShowGuildWar(reply.result))
            return;
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.ResponseGuildSubMaster(reply.charNo);
        else if (reply.result == E_RESULT.FAILED_GUILD_SUBMASTER_REMOVE_TODAY)
            UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_07);
        else
            GameServerHandler.LogOnFail(reply, reply.result);
    }

    public static void Recv_SC_GuildSubMasterRemove(SC_GuildSubMasterRemove reply)
    {
        PacketLock<CS_GuildSubMasterRemove>.Unlock();
        // The && stops after the war message, so one refusal does not bring up two boxes. The rank
        // changes only if both tests return false.
        if (!ShowGuildWar(reply.result) && !ShowFailure(reply.result))
            Guild.ResponseGuildSubMasterRemove(reply.charNo);
    }

    public static void Recv_SC_GuildMasterChange(SC_GuildMasterChange reply)
    {
        PacketLock<CS_GuildMasterChange>.Unlock();
        if (ShowGuildWar(reply.result) || ShowFailure(reply.result))
            return;
        Guild.ResponseGuildMasterChange(reply.charNo);
        UI_BMessageLine.Show(TextEnum.GUILD_MEMBER_27.Text());
    }

    public static void Recv_SC_GuildCheckMasterLastLogoutTime(SC_GuildCheckMasterLastLogoutTime reply)
    {
        PacketLock<CS_GuildCheckMasterLastLogoutTime>.Unlock();
        if (reply.result == E_RESULT.SUCCESSED)
            Guild.SetGuildMasterCandidate(reply.candidate, reply.totalDonationPoint);
        else
            Guild.UnsetGuildMasterCandidate();
        // Runs after both branches, because screens must also learn that a candidate has gone.
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_GuildMasterChangeBySystem(SC_GuildMasterChangeBySystem reply)
    {
        PacketLock<CS_GuildMasterChangeBySystem>.Unlock();
        if (ShowGuildWar(reply.result))
            return;
        if (reply.result != E_RESULT.SUCCESSED)
        {
            // A master who has logged in too recently has his own text; the other failures share
            // the second one.
            UI_BMessageBox.Show(reply.result == E_RESULT.FAILED_GUILD_MASTER_LOGIN_WITHIN_7DAYS
                ? TextEnum.UI_GUILDMASTER_CHANGE_MSG_03
                : TextEnum.UI_GUILDMASTER_CHANGE_MSG_04);
            return;
        }
        Guild.ResponseGuildMasterChange(reply.charNo);
        UI_BMessageLine.Show(TextEnum.UI_GUILDMASTER_CHANGE_MSG_02.Text());
        // The candidate was worked out for the previous master, so it is asked for again. This
        // request has a lock type of its own, apart from the one released above.
        Send_CS_GuildCheckMasterLastLogoutTime();
    }

    public static void Recv_SC_GuildMemberTypeChange(SC_GuildMemberTypeChange reply)
    {
        PacketLock<CS_GuildMemberTypeChange>.Unlock();
        if (ShowGuildWar(reply.result))
            return;
        if (reply.result != E_RESULT.SUCCESSED)
        {
            GameServerHandler.LogOnFail(reply, reply.result);
            return;
        }
        // The changes are all applied before the single notification below, so listeners do not
        // see half of a swap of ranks.
        foreach (var info in reply.guildMemberTypeInfoList)
            Guild.SetMemberTypeChange(info.charNo, info.guildMemberType);
        UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);
    }

    public static void Recv_SC_GuildMemberGreeting(SC_GuildMemberGreeting reply)
    {
        // Unlocked before the callbacks run, so that a callback may send the next greeting at
        // once.
        PacketLock<CS_GuildMemberGreeting>.Unlock();
        Guild.ResponseGuildMemberGreeting(reply);
        // The result is not tested here, so callbacks get refusals too and must look at the
        // reply's result themselves. Guild has been updated by then.
        PacketFlow.RaiseOnce(ref OnRecv_SC_GuildMemberGreeting, reply);
    }

    public static void Recv_SC_GuildMemberGreetingDelivery(SC_GuildMemberGreetingDelivery notice) => Guild.ResponseGuildMemberGreetingDelivery(notice);

    public static void Recv_SC_CharacterGreetingInit(SC_CharacterGreetingInit notice) => Guild.InitGreetingInfo(notice);

    public static void Recv_SC_GuildActionDelivery(SC_GuildActionDelivery notice) => Guild.ResponseGuildDelivery(notice);

    public static void Recv_SC_GuildMemberChangeGuildName(SC_GuildMemberChangeGuildName notice)
    {
        // A character who is not present is ignored. The "is var" pattern matches even null, so
        // Exists is what does the testing.
        if (CharacterManager.instance.GetCharacterObject(notice.charNo) is var character && character.Exists())
            (character.CharacterData.GuildNo, character.CharacterData.GuildName) = (notice.guildNo, notice.guildName);
    }

    /// <summary>Nobody comes, goes or changes his rank while the guild is matched for a war.</summary>
    private static bool ShowGuildWar(E_RESULT result)
    {
        // False means only that the war is not the reason. Callers still have to test for success
        // and other failures.
        var isMatching = result == E_RESULT.FAILED_GUILD_WAR_MATCHING_TIME;
        if (isMatching)
            UI_BMessageBox.Show(TextEnum.GUILDWAR_MSG_17);
        return isMatching;
    }

    /// <summary>
    /// Shared by kicking and leaving. It tries the master's refusal first, then the war, then the
    /// general failures, and stops at the first that shows something; false lets the caller remove
    /// the member.
    /// </summary>
    private static bool ShowWhyMemberStays(E_RESULT result)
    {
        if (result != E_RESULT.FAILED_GUILD_WRONG_MASTER)
            return ShowGuildWar(result) || ShowFailure(result);
        UI_BMessageBox.Show(TextEnum.GUILD_MEMBER_01);
        return true;
    }
}
