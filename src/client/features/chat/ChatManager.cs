/// <summary>What is said, and who hears it.</summary>
public partial class ChatManager : SingletonBehaviour<ChatManager>
{
    // The open chat has rooms, and the player is in one of them.
    public int m_RoomNoMin { get; } = 1;
    public int m_RoomNoMax { get; } = 100;

    /// <summary>Digits of a room's number.</summary>
    public int m_RoomNoMaxDigitNumber { get; } = 3;

    public int m_RoomNo { get; private set; } = -1;

    /// <summary>Adds a line of the game itself.</summary>
    public void Recv_SC_ChatMessage_System(string chatMsg) { }

    /// <summary>Fills the small chat window anew, from the channels that the options choose.</summary>
    public void RebuildChatsSimple() { }

    /// <summary>Gives it the size that the options want.</summary>
    public void ResizeChatSimpleRectByOption() { }

    /// <summary>Shows whom the player does not hear.</summary>
    public void OnClick_ChatBlockList() { }

    public void ChangeRoomNo(int requestRoomNo) { }

    /// <summary>Looks for a player to whisper to.</summary>
    public void Send_CS_ChatCharacterSearch(string searchCharNick) { }

    /// <summary>Shows a line in the chat windows, unless its sender is blocked.</summary>
    public void UpdateMessage(ChatClass chatClass) { }
}
