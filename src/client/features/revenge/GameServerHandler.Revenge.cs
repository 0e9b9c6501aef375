/*
 * Connects the packets about revenge, kill rewards and war mode to their handlers, each row
 * pairing a packet type with the static method that receives it; war mode goes to PacketFlow, the
 * rest to PacketFlow_PVP.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void RevengeRows()
    {
        Row<SC_RevengeInfo>(PacketFlow_PVP.SC_RevengeInfo);
        Row<SC_RevengeAdd>(PacketFlow_PVP.SC_RevengeAdd);
        Row<SC_RevengeMemoryAdd>(PacketFlow_PVP.SC_RevengeMemoryAdd);
        Row<SC_RevengeMemoryRemove>(PacketFlow_PVP.SC_RevengeMemoryRemove);
        Row<SC_RevengeListSummary>(PacketFlow_PVP.SC_RevengeListSummary);
        Row<SC_RevengeListLive>(PacketFlow_PVP.SC_RevengeListLive);
        Row<SC_KillPlayerReward>(PacketFlow_PVP.SC_KillPlayerReward);
        Row<SC_UpdateCharacterWarModeFlag>(PacketFlow.SC_UpdateCharacterWarModeFlag);
    }
}
