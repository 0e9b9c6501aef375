namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ArenaRows() => Row<SC_ChangeTierIconShowType>(PacketFlow.SC_ChangeTierIconShowType);

    [PacketRows]
    private void ArenaPvpRows()
    {
        Row<SC_ArenaPvpUnknownError>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpUnknownError);
        Row<SC_ArenaPvpSeasonRank>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRank);
        Row<SC_ArenaPvpSeasonReward>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonReward);
        Row<SC_ArenaPvpSeasonRecord>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRecord);
        Row<SC_ArenaPvpRangeRanker>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpRangeRanker);
        Row<SC_ArenaPvpSeasonRewardReceive>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRewardReceive);
        Row<SC_ArenaPvpSeasonRewardStatus>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRewardStatus);
        Row<SC_ArenaPvpSeasonExpired>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonExpired);
        Row<SC_ArenaPvpPreEnterLobby>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpPreEnterLobby);
        Row<SC_ArenaPvpJoinNoMatch>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpJoinNoMatch);
        Row<SC_ArenaPvpJoinMatchTrans>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpJoinMatchTrans);
        Row<SC_ArenaPvpJoinMatch>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpJoinMatch);
        Row<SC_ArenaPvpJoinMatchNotify>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpJoinMatchNotify);
        Row<SC_ArenaPvpRequestReadyEnterScene>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpRequestReadyEnterScene);
        Row<SC_ArenaPvpScoreBoard>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpScoreBoard);
        Row<SC_ArenaPvpRoundScore>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpRoundScore);
        Row<SC_ArenaPvpPlayerReady>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpPlayerReady);
        Row<SC_ArenaPvpCharPlayResultList>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpCharPlayResultList);
        Row<SC_ArenaPvpPlayerCharList>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpPlayerCharList);
        Row<SC_ArenaPvpMatchResult>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpMatchResult);
        Row<SC_ArenaPvpMatchReward>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpMatchReward);
        Row<SC_ArenaPvpOpenStatus>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpOpenStatus);
        Row<SC_ArenaPvpUpdatePrice>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpUpdatePrice);
        Row<SC_ArenaPvpLeagueIndexUpdateInHost>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpLeagueIndexUpdateInHost);
    }
}
