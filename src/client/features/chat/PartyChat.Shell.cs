public partial class ChatManager
{
    /// <summary>
    /// Takes a ready text instead of a result, unlike the forms that PacketFlow_Chat calls. The
    /// body is empty, so a call has no effect.
    /// </summary>
    public void Recv_SC_ChatMessage_System(string chatMsg, ChatReceiverType type, string receiverNick, long senderCharNo) { }

    public void Recv_SC_PartyPlayRecruitNotice(SC_PartyPlayRecruitNotice notice) { }

    public void Recv_SC_PartyPlayJoinRequestNotify(SC_PartyPlayJoinRequestNotify notice) { }

    public void RemoveWhisperChat(long userNo) { }

    public void SelectTab(ChatTabType tab) { }
}

public static partial class PacketFlow_Chat
{
    public static void Send_CS_ChatRequest(ChatRequestType type, string message, ChatRequestTypeEx typeEx) { }
}
