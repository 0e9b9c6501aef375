/*
 * Ties each tower message from the server to its receiver in PacketFlow_EternalSanctum. The type
 * given to Row must be the one that the receiver takes as its parameter, so a new tower message
 * needs both a receiver there and a row here.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void TowerRows()
    {
        Row<SC_GuildTowerPick>(PacketFlow_EternalSanctum.Recv_SC_GuildTowerPick);
        Row<SC_IndunTowerStatusNotify>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerStatusNotify);
        Row<SC_IndunTowerFieldStateResponse>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerFieldStateResponse);
        Row<SC_IndunTowerPosActionCmd>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerPosActionCmd);
        Row<SC_IndunTowerResultResponse>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerResultResponse);
        Row<SC_IndunTowerBuffBuy>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerBuffBuy);
        Row<SC_IndunTowerInfo>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerInfo);
        Row<SC_IndunTowerDailyOccupationInfo>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerDailyOccupationInfo);
        Row<SC_IndunTowerMemberPointInfo>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerMemberPointInfo);
        Row<SC_IndunTowerOccupationRewardInfo>(PacketFlow_EternalSanctum.Recv_SC_IndunTowerOccupationRewardInfo);
    }
}
