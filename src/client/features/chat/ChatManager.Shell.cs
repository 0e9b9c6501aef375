public partial class ChatManager
{
    public void Recv_SC_ChatMessage_Monster(string msg, string senderName, uint fieldMobID, E_REALM realm) { }

    public void Recv_SC_ChatMessage_Npc(string msg, string senderName, uint fieldMobID, E_REALM realm) { }

    public void Send_CS_ChatRequest(ChatRequestType type, string message, bool checkCanSend) { }

    public float m_pkMessageSendingRatio { get; } = 1;
}
