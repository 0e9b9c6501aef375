/*
 * Ties each chat packet that comes from the game server to the method of PacketFlow_Chat that
 * handles it. ChatRows holds one Row call for each type, so a new SC_ chat packet needs its line
 * here as well as a Recv_ method. The CS_ requests have no row, as they are sent and not received.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ChatRows()
    {
        Row<SC_ChatRequest>(PacketFlow_Chat.Recv_SC_ChatRequest);
        Row<SC_ChatWhisperRequest>(PacketFlow_Chat.Recv_SC_ChatWhisperRequest);
        Row<SC_ChatMessage>(PacketFlow_Chat.Recv_SC_ChatMessage);
        Row<SC_ChatCharacterSearch>(PacketFlow_Chat.Recv_SC_ChatCharacterSearch);
        Row<SC_ChatOpenRoomInfo>(PacketFlow_Chat.Recv_SC_ChatOpenRoomInfo);
        Row<SC_ChatOpenRoomAssignRequest>(PacketFlow_Chat.Recv_SC_ChatOpenRoomAssignRequest);
        Row<SC_ChatLinkCharacter>(PacketFlow_Chat.Recv_SC_ChatLinkCharacter);
        Row<SC_ChatVoiceRequest>(PacketFlow_Chat.Recv_SC_ChatVoiceRequest);
        Row<SC_ChatVoiceWhisperRequest>(PacketFlow_Chat.Recv_SC_ChatVoiceWhisperRequest);
        Row<SC_ChatVoiceDataRequest>(PacketFlow_Chat.Recv_SC_ChatVoiceDataRequest);
        Row<SC_ChatBlockRequest>(PacketFlow_Chat.Recv_SC_ChatBlockRequest);
        Row<SC_ChatBlockCancel>(PacketFlow_Chat.Recv_SC_ChatBlockCancel);
        Row<SC_ChatBlockList>(PacketFlow_Chat.Recv_SC_ChatBlockList);
        Row<SC_ChatReportInfo>(PacketFlow_Chat.Recv_SC_ChatReportInfo);
    }
}
