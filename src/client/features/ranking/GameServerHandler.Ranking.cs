/*
 * Ties the five ranking packets that the server sends to their handlers in PacketFlow_Rank, which
 * store the content and inform the screens.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void RankingRows()
    {
        Row<SC_RankBoard>(PacketFlow_Rank.Recv_SC_RankBoard);
        Row<SC_TotalRankBoard>(PacketFlow_Rank.Recv_SC_TotalRankBoard);
        Row<SC_RankInfo>(PacketFlow_Rank.Recv_SC_RankInfo);
        Row<SC_RankReward>(PacketFlow_Rank.Recv_SC_RankReward);
        Row<SC_RankRewardNotify>(PacketFlow_Rank.Recv_SC_RankRewardNotify);
    }
}
