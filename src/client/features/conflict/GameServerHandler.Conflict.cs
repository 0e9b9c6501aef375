namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ConflictRows()
    {
        Row<SC_HolyWarMatchingStart>(PacketFlow_Conflict.Recv_SC_HolyWarMatchingStart);
        Row<SC_HolyWarMatchingResult>(PacketFlow_Conflict.Recv_SC_HolyWarMatchingResult);
        Row<SC_HolyWarInvite>(PacketFlow_Conflict.Recv_SC_HolyWarInvite);
        Row<SC_HolyWarJoin>(PacketFlow_Conflict.Recv_SC_HolyWarJoin);
        Row<SC_HolyDungeonOpenInfo>(PacketFlow_Conflict.Recv_SC_HolyDungeonOpenInfo);
    }
}
