namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void RaidRows()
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
        Row<SC_DimensionRaidMatchingStart>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidMatchingStart);
        Row<SC_DimensionRaidMatchingResult>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidMatchingResult);
        Row<SC_DimensionRaidInvite>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidInvite);
        Row<SC_DimensionRaidJoin>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidJoin);
        Row<SC_DimensionRaidPlayResult>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidPlayResult);
        Row<SC_DimensionRaidPlayInfo>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidPlayInfo);
        Row<SC_DimensionRaidReward>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidReward);
        Row<SC_DimensionRaidRankingRecord>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidRankingRecord);
        Row<SC_DimensionRaidPersonalRecord>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidPersonalRecord);
        Row<SC_DimensionRaidRankingRecordDetail>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidRankingRecordDetail);
        Row<SC_DimensionRaidPersonalRecordDetail>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidPersonalRecordDetail);
        Row<SC_DimensionRaidStatusNotify>(PacketFlow_DimensionRaid.Recv_SC_DimensionRaidStatusNotify);
    }
}
