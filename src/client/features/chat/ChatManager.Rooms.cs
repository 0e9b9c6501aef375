// The open chat has rooms, and the player is in one of them.
public partial class ChatManager
{
    public int m_RoomNoMin { get; } = 1;
    public int m_RoomNoMax { get; } = 100;

    /// <summary>Digits of a room's number.</summary>
    public int m_RoomNoMaxDigitNumber { get; } = 3;

    public int m_RoomNo { get; private set; } = -1;

    public void ChangeRoomNo(int requestRoomNo) { }

    /// <summary>Looks for a player to whisper to.</summary>
    public void Send_CS_ChatCharacterSearch(string searchCharNick) { }
}
