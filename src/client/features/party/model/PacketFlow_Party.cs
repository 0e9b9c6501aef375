/*
 * Sends the requests of the ordinary party and takes in the server's replies. Most replies only
 * pass through Succeeded, which shows a failure to the player; the party itself is joined, updated
 * or dropped by SC_PartyPlaySync, through PartyManager. Requests go out by Send without a lock,
 * except the live inquiry, which is both locked and limited in time for each party. Ticket replies
 * are handed to whichever of the party and invitation popups is open.
 */
using BNLib;
using Engine;
using static PartyTexts;
using TicketState = PartyUser.UserTicketInfo.UserTicketInfoState;

/// <summary>Requests and replies of the ordinary party.</summary>
public static partial class PacketFlow_Party
{
    /// <summary>
    /// In seconds, as is the clock it is added to.
    /// </summary>
    private const float LiveInquiryInterval = 10;

    /// <summary>When each party may be asked about again, in real time since the start.</summary>
    public static Dictionary<long, float> PartyLiveInquiryRequestableTimeDic { get; } = [];

    private static PartyManager Parties => PartyManager.instance;

    public static void CS_PartyPlayCreate() => Send(new CS_PartyPlayCreate());

    /// <summary>
    /// Called only for its side effect, the message on failure; a success does nothing here.
    /// </summary>
    public static void SC_PartyPlayCreate(SC_PartyPlayCreate reply) => Succeeded(reply.eResult);

    public static void CS_PartyPlayReqInvite(CS_PartyPlayReqInvite request) => Send(request);

    public static void SC_PartyPlayReqInvite(SC_PartyPlayReqInvite reply)
    {
        if (Succeeded(reply.result))
            Parties.SC_PartyPlayReqInvite(reply);
    }

    public static void SC_PartyPlayInvite(SC_PartyPlayInvite invite) => Parties.ReceiveInvite(invite);

    public static void CS_PartyPlayRespInvite(bool isAccept) => Send(new CS_PartyPlayRespInvite { isAccept = isAccept });

    /// <summary>The sync tells the outcome.</summary>
    public static void SC_PartyPlayRespInvite(SC_PartyPlayRespInvite reply) { }

    /// <summary>The box of the invitation counts down by itself.</summary>
    public static void SC_PartyPlayInviteExpired(SC_PartyPlayInviteExpired notice) { }

    public static void CS_PartyPlayLeave() => Send(new CS_PartyPlayLeave());

    public static void SC_PartyPlayLeave(SC_PartyPlayLeave reply)
    {
        // Only tells the player. The party is dropped when a sync arrives whose result is not a
        // success.
        if (Succeeded(reply.result))
            Notice(TextEnum.Party_System_Message_Leave_Self);
    }

    public static void CS_PartyPlayKickMember(long userNumber, long characterNumber) =>
        Send(new CS_PartyPlayKickMember { userNo = userNumber, charNo = characterNumber });

    public static void SC_PartyPlaySync(SC_PartyPlaySync sync)
    {
        // Here a result other than success means that the player has no party, so it is not
        // reported as an error; the party and any open invitation are cleared.
        if (sync.result != E_RESULT.SUCCESSED)
        {
            Parties.LeaveParty();
            Parties.ClearInviteInfo();
        }
        else if (Parties.HasPlayerParty)
        {
            // An invitation is left alone here, while the first sync of a new party clears it
            // below.
            Parties.UpdateParty(sync.partyPlayInfo);
        }
        else
        {
            Parties.JoinParty(sync.partyPlayInfo);
            Parties.ClearInviteInfo();
        }
    }

    public static void SC_PartyPlayErrorNotify(SC_PartyPlayErrorNotify notice) => ShowErrorCode(notice.result);

    /// <param name="force">Also when the party was asked about a moment ago.</param>
    /// <returns>Whether it was sent.</returns>
    public static bool CS_PartyPlayMemberLiveInquiry(long partyKey, bool force)
    {
        var now = (float)Clock.RealTime;
        // A party not yet asked about counts as 0 and so passes at once. Asked at 100, it is
        // stored as 110: a request at 105 or at 110 is refused, one at 110.5 goes out.
        if (!force && now <= PartyLiveInquiryRequestableTimeDic.GetValueOrDefault(partyKey))
            return false;
        // The force flag skips the interval but not this lock. The next time is stored only after
        // a successful send, so a refused one costs no waiting.
        if (!PacketFlow.LockAndSend(new CS_PartyPlayMemberLiveInquiry { partyKey = partyKey }))
            return false;

        PartyLiveInquiryRequestableTimeDic[partyKey] = now + LiveInquiryInterval;
        return true;
    }

    public static void SC_PartyPlayMemberLiveInquiry(SC_PartyPlayMemberLiveInquiry reply)
    {
        // Released for failures too, or the next inquiry would stay blocked.
        PacketLock<CS_PartyPlayMemberLiveInquiry>.Unlock();
        // On failure the waiting callbacks are cleared, so that they are not called for a later
        // reply that they did not ask for.
        if (Succeeded(reply.result))
            Parties.UpdatePartyMemberLiveInfo(reply);
        else
            Parties.OnReceivedPartyLiveInfo.Clear();
    }

    /// <summary>
    /// Names the new master by user number alone, while a kick needs the character number as well.
    /// </summary>
    public static void CS_PartyPlayMasterChange(long userNumber) => Send(new CS_PartyPlayMasterChange { masterUserNo = userNumber });

    public static void SC_PartyPlayMasterChange(SC_PartyPlayMasterChange reply) => Succeeded(reply.result);

    public static void CS_PartyPlayTitleChange(string title) => Send(new CS_PartyPlayTitleChange { title = title });

    public static void SC_PartyPlayTitleChange(SC_PartyPlayTitleChange reply) => Succeeded(reply.result);

    public static void SC_PartyPlayRecruitNotice(SC_PartyPlayRecruitNotice notice) => ChatManager.instance.Recv_SC_PartyPlayRecruitNotice(notice);

    public static void CS_PartyPlayJoinRequest(long partyKey) => Send(new CS_PartyPlayJoinRequest { partyKey = partyKey });

    public static void SC_PartyPlayJoinRequest(SC_PartyPlayJoinRequest reply)
    {
        // Confirms only that the request was made; whether the player gets in is decided by a
        // later answer.
        if (Succeeded(reply.result))
            UI_BMessageLine.Show(TextEnum.PARTY_JOIN_ASKED.Text());
    }

    public static void SC_PartyPlayJoinRequestNotify(SC_PartyPlayJoinRequestNotify notice)
    {
        // The chat manager gets the whole request, while the party chat gets just a line with the
        // name.
        ChatManager.instance.Recv_SC_PartyPlayJoinRequestNotify(notice);
        PostToPartyChat(TextEnum.Party_System_Message_RequestAlam, notice.player.charNick);
    }

    public static void CS_PartyPlayJoinAccept(long acceptUserNo, bool isAccept) => Send(new CS_PartyPlayJoinAccept { acceptUserNo = acceptUserNo, isAccept = isAccept });

    public static void SC_PartyPlayJoinAccept(SC_PartyPlayJoinAccept reply)
    {
        // The user number comes from the reply, not from what was last sent, so answers to several
        // requests do not get mixed up. The handler does not look at whether the answer was yes or
        // no.
        if (Succeeded(reply.result))
            ChatManager.instance.RemoveWhisperChat(reply.acceptUserNo);
    }

    /// <summary>Each character of the list gets a reply of its own.</summary>
    public static void Send_CS_InquiryTicketInfo(E_TICKET_TYPE ticketType, long charNo, long[] charNoList, long partyKey) =>
        Send(new CS_InquiryTicketInfo { ticketType = ticketType, charNo = charNo, charNoList = charNoList, partyKey = partyKey });

    public static void Recv_SC_InquiryTicketInfo(SC_InquiryTicketInfo reply)
    {
        // Without a party, or for a character outside it, this part is skipped, but the invitation
        // popup below is still served. One reply may update both.
        if (Parties.PlayerParty?.GetPartyUserByCharacterNumber(reply.charNo) is { } user)
        {
            // Stored before the popup is told, since the popup is handed this same user.
            user.SetTicketInfo(TicketState.RecvTicketInfo, reply);
            if (PacketFlow.TryGetScreen(out UI_PartyPopup? partyPopup))
                partyPopup.UpdateUserState(user, callPacket: true);
        }

        if (!PacketFlow.TryGetScreen(out UI_PartyInvitePopup? invitePopup))
            return;
        // A failure puts the entry back to no ticket state with a count of 0, so it does not go on
        // showing an older number.
        if (reply.result == E_RESULT.SUCCESSED)
            invitePopup.UpdateUserTicketData(reply.charNo, reply.ticketType, TicketState.RecvTicketInfo, reply.ticketCount);
        else
            invitePopup.SetTicketInfoUser(reply.charNo, TicketState.None, 0);
    }

    public static void CS_LocalPartyEnter(E_SQUAD_TYPE squadType, long joinKey) => Send(new CS_LocalPartyEnter { squadType = squadType, joinKey = joinKey });

    public static void CS_LocalPartyExit(E_SQUAD_TYPE squadType, long joinKey) => Send(new CS_LocalPartyExit { squadType = squadType, joinKey = joinKey });

    public static void ShowErrorCode(E_RESULT result)
    {
        // This one code takes its text from the error table; the others go through the switch
        // below.
        var text = result == E_RESULT.FAILED_PARTY_FUNC_SIEGE_VISIT_MAP ? ErrorMessageTable.instance.GetDescription(result) : GetErrorText(result).Text();
        // An empty text shows nothing, and during the tutorial no failure is shown at all.
        if (text.Length > 0 && !TutorialManager.instance.IsDoingTutorial)
            Notice(text);
    }

    /// <summary>
    /// A code that is not listed gets the general failure text. That would include a success, so
    /// callers must check for it first.
    /// </summary>
    private static TextEnum GetErrorText(E_RESULT result) => result switch
    {
        E_RESULT.FAILED_PARTY_PLAY_INVITE_REFUSE => TextEnum.Party_Error_Invite_Refuse,
        E_RESULT.FAILED_PARTY_PLAY_JOIN_REQUEST_REFUSE => TextEnum.Party_Error_Join_Request_Refuse,
        E_RESULT.FAILED_PARTY_PLAY_REASON_KICK => TextEnum.Party_Error_Reason_Kick,
        E_RESULT.FAILED_PARTY_PLAY_ALREADY_REQUESTING => TextEnum.Party_Error_Already_Requesting,
        E_RESULT.FAILED_PARTY_PLAY_ALREADY_MEMBER => TextEnum.Party_Error_Already_Member,
        E_RESULT.FAILED_PARTY_PLAY_INVITE_EXPIRED => TextEnum.Party_Error_Invite_Expired,
        E_RESULT.FAILED_PARTY_PLAY_MEMBER_FULL => TextEnum.Party_Error_Member_Full,
        E_RESULT.FAILED_PARTY_PLAY_NOT_FOUND => TextEnum.Party_Error_Not_Found,
        E_RESULT.FAILED_PARTY_PLAY_NOT_AUTH => TextEnum.Party_Error_Not_Auth,
        E_RESULT.FAILED_PARTY_PLAY_JOIN_REQUEST_EXPIRED => TextEnum.Party_Error_Join_Request_Expired,
        E_RESULT.FAILED_PARTY_PLAY_INVALID_MAP => TextEnum.Party_Error_Invalid_Map,
        E_RESULT.FAILED_MATCH_ALEADY_MATCHING => TextEnum.FAILED_MATCH_ALEADY_MATCHING,
        E_RESULT.FAILED_PARTYSERVER_NOT_READY => TextEnum.Party_Error_PartyServer_Down_Party,
        E_RESULT.FAILED_INVALID_STRING => TextEnum.Party_Error_Invalid_String,
        E_RESULT.FAILED_FORBIDDEN_KEYWORD => TextEnum.Party_Error_Forbidden_Keyword,
        _ => TextEnum.Party_UI_Message_Fail,
    };

    /// <summary>Tells the player of a failure.</summary>
    private static bool Succeeded(E_RESULT result)
    {
        // Reports and returns in one step, so a handler can put its work for a success straight
        // into an if.
        if (result != E_RESULT.SUCCESSED)
            ShowErrorCode(result);
        return result == E_RESULT.SUCCESSED;
    }

    /// <summary>
    /// Takes no lock, so replies to these requests have nothing to release. A request moved to
    /// PacketFlow.LockAndSend needs an Unlock in its reply handler, as the live inquiry has.
    /// </summary>
    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
