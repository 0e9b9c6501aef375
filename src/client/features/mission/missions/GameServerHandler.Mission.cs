/*
 * Pairs five mission packets with the PacketFlow_Mission methods that receive them, so that the
 * dispatch of a packet stays apart from what it changes.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void MissionRows()
    {
        Row<SC_MissionInit>(PacketFlow_Mission.Recv_SC_MissionInit);
        Row<SC_MissionActive>(PacketFlow_Mission.Recv_SC_MissionActive);
        Row<SC_MissionProgress>(PacketFlow_Mission.Recv_SC_MissionProgress);
        Row<SC_MissionComplete>(PacketFlow_Mission.Recv_SC_MissionComplete);
        Row<SC_SpecialMissionGroupInit>(PacketFlow_Mission.Recv_SC_SpecialMissionGroupInit);
    }
}
