namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ConflictRows()
    {
        Row<SC_HolyDungeonOpenInfo>(PacketFlow_Conflict.Recv_SC_HolyDungeonOpenInfo);
    }
}
