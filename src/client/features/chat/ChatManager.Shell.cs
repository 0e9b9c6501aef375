public partial class ChatManager : SingletonBehaviour<ChatManager>
{
    public void ShowChat(bool isVisible) { }

    // The open chat has rooms, and the player is in one of them.
    public int m_RoomNoMin { get; } = 1;
    public int m_RoomNoMax { get; } = 100;

    /// <summary>
    /// Three digits are what the highest room number, 100, takes up, so this has to follow
    /// m_RoomNoMax if that ever reaches 1000.
    /// </summary>
    public int m_RoomNoMaxDigitNumber { get; } = 3;

    /// <summary>
    /// The -1 lies outside the range from m_RoomNoMin to m_RoomNoMax, so it cannot be mistaken for
    /// a room.
    /// </summary>
    public int m_RoomNo { get; private set; } = -1;

    public void Recv_SC_ChatMessage_System(string chatMsg) { }

    public void RebuildChatsSimple() { }

    public void ResizeChatSimpleRectByOption() { }

    public void OnClick_ChatBlockList() { }

    public void ChangeRoomNo(int requestRoomNo) { }

    public void Send_CS_ChatCharacterSearch(string searchCharNick) { }

    public void UpdateMessage(ChatClass chatClass) { }

    public void Recv_SC_ChatMessage_Monster(string msg, string senderName, uint fieldMobID, E_REALM realm) { }

    public void Recv_SC_ChatMessage_Npc(string msg, string senderName, uint fieldMobID, E_REALM realm) { }

    /// <summary>
    /// Only a request for the field gets a response, the not-ready notice. Neither message nor
    /// checkCanSend has a part in the outcome.
    /// </summary>
    public void Send_CS_ChatRequest(ChatRequestType type, string message, bool checkCanSend)
    {
        if (type == ChatRequestType.FIELD)
            ContentLimitManager.ShowNotReady();
    }

    public float m_pkMessageSendingRatio { get; } = 1;

    public void DoStart() { }

    public void DoDestroy() { }

    public void Recv_SC_CharMessage_RoamingNPC(string msg, string senderName, uint fieldMobID, E_REALM realm) { }
}
