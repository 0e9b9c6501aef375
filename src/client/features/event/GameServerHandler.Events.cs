namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void EventRows()
    {
        Row<SC_Event>(PacketFlow.Recv_SC_Event);
        Row<SC_EventHotTime>(PacketFlow.Recv_SC_EventHotTime);
    }
}
