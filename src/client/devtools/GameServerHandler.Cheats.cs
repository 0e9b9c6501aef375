/*
 * Registers PacketFlow_Cheat.Recv_SC_Cheat as the receiver of SC_Cheat packets.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CheatRows()
    {
        Row<SC_Cheat>(PacketFlow_Cheat.Recv_SC_Cheat);
    }
}
