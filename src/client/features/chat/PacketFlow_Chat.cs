/*
 * Builds the chat's requests and sends them to the game server, and takes the replies apart for
 * ChatManager. A request goes out through Send; the matching Recv_ method later looks at the
 * result, hands the data to the manager on success and reports a refusal otherwise. State travels
 * in the packets, except for the character link, which holds a packet lock and one flag from its
 * request until its reply. Notices such as SC_ChatMessage, SC_ChatBlockList and SC_ChatReportInfo
 * have no result to test and go to the manager whatever they hold.
 */
using Engine;

/// <summary>The chat's requests and replies. A refusal becomes a system line where the player wrote.</summary>
public static class PacketFlow_Chat
{
    /// <summary>
    /// Remembers isUnique between request and reply, because the reply does not carry it. One field
    /// is enough as long as the packet lock lets a single link request wait at a time.
    /// </summary>
    private static bool m_IsUniqueChatLinkCharacter;

    private static ChatManager Manager => ChatManager.instance;

    public static void Send_CS_ChatRequest(ChatRequestType type, string message, ChatRequestTypeEx typeEx) =>
        Send(new CS_ChatRequest { type = type, message = message, typeEx = typeEx });

    public static void Recv_SC_ChatRequest(SC_ChatRequest reply)
    {
        // This result gets a message box instead of a line in the chat. Success passes both
        // branches without any effect.
        if (reply.result == E_RESULT.FAILED_DIFFERENT_DOMAIN_ID)
            UI_BMessageBox.Show(TextEnum.MATCHING_MSG_10);
        else if (reply.result != E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatMessage_System(reply.result, reply.type);
    }

    public static void Send_CS_ChatWhisperRequest(long receiverUserNo, string receiverCharNick, string message) =>
        Send(new CS_ChatWhisperRequest { receiverUserNo = receiverUserNo, receiverCharNick = receiverCharNick, message = message });

    public static void Recv_SC_ChatWhisperRequest(SC_ChatWhisperRequest reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatMessage_System(reply.result, ChatReceiverType.WHISPER, reply.receiverCharNick);
    }

    public static void Recv_SC_ChatMessage(SC_ChatMessage notice)
    {
        // The list pattern wants exactly one argument, the enemy, and fails on a null array too.
        // The var pattern matches even a null, so Exists decides whether the character is there to
        // show peace. The chat line goes on to the manager either way.
        if (notice.chat.message is { textIndex: (int)TextEnum.Revenge_EnemyAtPeace, arguments: [var enemy] }
            && CharacterManager.instance.GetCharacterObject(enemy.characterInfoSummary.charNo) is var peaceful && peaceful.Exists())
            peaceful.ShowPeace();
        Manager.Recv_SC_ChatMessage(notice.chat);
    }

    public static void Send_CS_ChatCharacterSearch(string searchCharNick) => Send(new CS_ChatCharacterSearch { searchCharNick = searchCharNick });

    public static void Recv_SC_ChatCharacterSearch(SC_ChatCharacterSearch reply)
    {
        // Runs before the result is tested, so a refused search is ended as well.
        Manager.EndCharacterSearch(reply.searchCharNick);
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatCharacterSearch(ChatCharacterInfo.Create(reply.characterInfoSummary));
        else
            Manager.Recv_SC_ChatMessage_System(reply.result, charNick: reply.searchCharNick);
    }

    public static void Recv_SC_ChatOpenRoomInfo(SC_ChatOpenRoomInfo notice) => Manager.Recv_SC_ChatOpenRoomInfo(notice.openRoomNo);

    public static void Send_CS_ChatOpenRoomAssignRequest(int requestRoomNo) => Send(new CS_ChatOpenRoomAssignRequest { openRoomNo = requestRoomNo });

    public static void Recv_SC_ChatOpenRoomAssignRequest(SC_ChatOpenRoomAssignRequest reply)
    {
        // The reply names no channel, so a refusal is filed under OPEN.
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatOpenRoomAssignRequest(reply.openRoomNo);
        else
            Manager.Recv_SC_ChatMessage_System(reply.result, ChatReceiverType.OPEN);
    }

    public static void Send_CS_ChatLinkCharacter(E_REALM realm, long userNo, long charNo, bool isUnique)
    {
        // Without a packet nothing is sent, and the flag keeps the value that belongs to the
        // request still waiting. Set above this test, it would be overwritten by a call that sends
        // nothing.
        if (PacketFlow.LockAndNewPacket<CS_ChatLinkCharacter>() is not { } request)
            return;

        m_IsUniqueChatLinkCharacter = isUnique;
        (request.realm, request.userNo, request.charNo) = (realm, userNo, charNo);
        Send(request);
    }

    public static void Recv_SC_ChatLinkCharacter(SC_ChatLinkCharacter reply)
    {
        // Comes first so that a refusal also frees the lock; left closed, it would hold back later
        // link requests.
        PacketLock<CS_ChatLinkCharacter>.Unlock();
        if (reply.result != E_RESULT.SUCCESSED)
        {
            m_IsUniqueChatLinkCharacter = false;
            Manager.Recv_SC_ChatMessage_System(reply.result);
            return;
        }
        // Success leaves the flag as it is, since the next request sets it again before sending.
        Manager.Recv_SC_ChatLinkCharacter(ChatCharacterInfo.Create(reply.characterInfoSummary), reply.friendRequestState, reply.partyKey, m_IsUniqueChatLinkCharacter);
    }

    public static void Send_CS_ChatVoiceRequest(ChatRequestType type, byte[] voice, uint voiceMs, uint rawDataLength) =>
        Send(new CS_ChatVoiceRequest { type = type, voice = voice, voiceMs = voiceMs, rawDataLength = rawDataLength });

    public static void Recv_SC_ChatVoiceRequest(SC_ChatVoiceRequest reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatMessage_System(reply.result, reply.type);
    }

    public static void Send_CS_ChatVoiceWhisperRequest(long receiverUserNo, string receiverCharNick, byte[] voice, uint voiceMs, uint rawDataLength) =>
        Send(new CS_ChatVoiceWhisperRequest
        {
            receiverUserNo = receiverUserNo,
            receiverCharNick = receiverCharNick,
            voice = voice,
            voiceMs = voiceMs,
            rawDataLength = rawDataLength,
        });

    public static void Recv_SC_ChatVoiceWhisperRequest(SC_ChatVoiceWhisperRequest reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatMessage_System(reply.result, ChatReceiverType.WHISPER, reply.receiverCharNick);
    }

    public static void Send_CS_ChatVoiceDataRequest(long voiceNo) => Send(new CS_ChatVoiceDataRequest { voiceNo = voiceNo });

    public static void Recv_SC_ChatVoiceDataRequest(SC_ChatVoiceDataRequest reply)
    {
        // A refusal carries voiceNo rather than a channel, so the manager is told which voice line
        // failed.
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatVoiceDataRequest(reply.voiceNo, reply.voiceData, reply.rawDataLength);
        else
            Manager.Recv_SC_ChatMessage_System(reply.result, reply.voiceNo);
    }

    public static void Send_CS_ChatBlockRequest(long targetUserNo, ChatBlock targetChatBlock) =>
        Send(new CS_ChatBlockRequest { targetUserNo = targetUserNo, targetChatBlock = targetChatBlock });

    public static void Recv_SC_ChatBlockRequest(SC_ChatBlockRequest reply)
    {
        // Block replies report a refusal in a warning box, not as a line in the chat.
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatBlockRequest(reply.targetChatBlock);
        else
            ShowBlockErrorMessage(reply.result);
    }

    public static void Send_CS_ChatBlockCancel(long targetCharNo) => Send(new CS_ChatBlockCancel { targetCharNo = targetCharNo });

    public static void Recv_SC_ChatBlockCancel(SC_ChatBlockCancel reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
            Manager.Recv_SC_ChatBlockCancel(reply.targetCharNo);
        else
            ShowBlockErrorMessage(reply.result);
    }

    public static void Recv_SC_ChatBlockList(SC_ChatBlockList notice) => Manager.Recv_SC_ChatBlockList(notice.chatBlockVec);

    public static void Send_CS_ChatReportRequest(long targetUserNo, long targetCharNo, ChatReportType type) =>
        Send(new CS_ChatReportRequest { targetUserNo = targetUserNo, targetCharNo = targetCharNo, type = type });

    public static void Recv_SC_ChatReportInfo(SC_ChatReportInfo notice) => Manager.Recv_SC_ChatReportInfo(notice.ban_sec, notice.ban_sec_op);

    /// <summary>
    /// Reaching the most blocks allowed has its own text; other results take their description from
    /// the error table.
    /// </summary>
    private static void ShowBlockErrorMessage(E_RESULT result) => UI_BMessageBox.ShowWarning(
        TextDataTable.instance.GetText(TextEnum.MSG_TITLE_NOTICE),
        result == E_RESULT.FAILED_CHAT_BLOCK_REQUEST_U_COUNT_MAX
            ? TextDataTable.instance.GetText(TextEnum.CHAT_MASSAGE_04)
            : ErrorMessageTable.instance.GetDescription(result));

    /// <summary>
    /// The one way out for the requests built here, the locked link request included.
    /// </summary>
    private static void Send(Packet request) => NetworkManager.instance.SendToGameServer(request);
}
