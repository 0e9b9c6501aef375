/*
 * Ties the server's dimension raid messages to their receivers in PacketFlow_DimensionRaid.
 * RaidRows calls no receiver itself; it hands Row a message type and the method that takes it.
 * Most receivers pass the message on to PartyPlayManager, while those for play info, rankings and
 * personal records drop it.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// The type argument must match the receiver's parameter, so a new message needs both a
    /// receiver and a row here.
    /// </summary>
    [PacketRows]
    private void RaidRows()
    {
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
