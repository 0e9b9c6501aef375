/*
 * Ties each arena packet from the server to the method that receives it. Every row names a packet
 * type and hands Row a method of PacketFlow, PacketFlow_ArenaPvp or PacketFlow_ArenaColosseum, so
 * the rows only register and the work is done in those classes. The table is split by arena into
 * methods marked with PacketRows. The two arenas have separate packet types even where the names
 * run parallel, so a packet that both need takes a row in each table.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    /// <summary>
    /// Stands apart from the two tables below because its packet belongs to neither arena and its
    /// receiver is in the general PacketFlow.
    /// </summary>
    [PacketRows]
    private void ArenaRows() => Row<SC_ChangeTierIconShowType>(PacketFlow.SC_ChangeTierIconShowType);

    /// <summary>
    /// Each row here has a twin in ArenaColosseumRows. A change to the handling of one arena does
    /// not reach the other.
    /// </summary>
    [PacketRows]
    private void ArenaPvpRows()
    {
        Row<SC_ArenaPvpUnknownError>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpUnknownError);
        Row<SC_ArenaPvpSeasonRank>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRank);
        // Three packet types begin with SeasonReward: this one, Receive and Status. Each has its
        // own receiver, so take care to pair the full names.
        Row<SC_ArenaPvpSeasonReward>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonReward);
        Row<SC_ArenaPvpSeasonRecord>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRecord);
        Row<SC_ArenaPvpRangeRanker>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpRangeRanker);
        Row<SC_ArenaPvpSeasonRewardReceive>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRewardReceive);
        Row<SC_ArenaPvpSeasonRewardStatus>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonRewardStatus);
        Row<SC_ArenaPvpSeasonExpired>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpSeasonExpired);
        Row<SC_ArenaPvpPreEnterLobby>(PacketFlow_ArenaPvp.Recv_SC_ArenaPvpPreEnterLobby);
        // The answers to joining are four separate packets: no match, a transfer, the match itself
        // and a notice. Each goes to its own method, so none has to look at a code to tell which
        // it is.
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

    /// <summary>
    /// Follows the order of the other table, which makes a missing twin easy to spot. Type and
    /// method carry the same packet name in each row.
    /// </summary>
    [PacketRows]
    private void ArenaColosseumRows()
    {
        Row<SC_ArenaColosseumUnknownError>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumUnknownError);
        Row<SC_ArenaColosseumSeasonRank>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonRank);
        Row<SC_ArenaColosseumSeasonReward>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonReward);
        Row<SC_ArenaColosseumSeasonRecord>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonRecord);
        Row<SC_ArenaColosseumRangeRanker>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumRangeRanker);
        Row<SC_ArenaColosseumSeasonRewardReceive>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonRewardReceive);
        Row<SC_ArenaColosseumSeasonRewardStatus>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonRewardStatus);
        Row<SC_ArenaColosseumSeasonExpired>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumSeasonExpired);
        Row<SC_ArenaColosseumPreEnterLobby>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumPreEnterLobby);
        Row<SC_ArenaColosseumJoinNoMatch>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumJoinNoMatch);
        Row<SC_ArenaColosseumJoinMatchTrans>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumJoinMatchTrans);
        Row<SC_ArenaColosseumJoinMatch>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumJoinMatch);
        Row<SC_ArenaColosseumJoinMatchNotify>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumJoinMatchNotify);
        // The client's answer is CS_ArenaColosseumResponseReadyEnterScene, which
        // CoWaitUntilFullLoading sends when both sides are full and loaded.
        Row<SC_ArenaColosseumRequestReadyEnterScene>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumRequestReadyEnterScene);
        Row<SC_ArenaColosseumScoreBoard>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumScoreBoard);
        Row<SC_ArenaColosseumRoundScore>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumRoundScore);
        Row<SC_ArenaColosseumPlayerReady>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumPlayerReady);
        // This row and the next have no twin in the other table, which is why this one is two rows
        // longer, 26 against 24.
        Row<SC_ArenaColosseumPosActionCmd>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumPosActionCmd);
        Row<SC_ArenaColosseumTargetingCount>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumTargetingCount);
        Row<SC_ArenaColosseumCharPlayResultList>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumCharPlayResultList);
        Row<SC_ArenaColosseumPlayerCharList>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumPlayerCharList);
        // Outcome and reward are separate packets. ColosseumManager stores each and accepts them
        // in either order before it opens the reward screen.
        Row<SC_ArenaColosseumMatchResult>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumMatchResult);
        Row<SC_ArenaColosseumMatchReward>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumMatchReward);
        Row<SC_ArenaColosseumOpenStatus>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumOpenStatus);
        Row<SC_ArenaColosseumUpdatePrice>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumUpdatePrice);
        Row<SC_ArenaColosseumLeagueIndexUpdateInHost>(PacketFlow_ArenaColosseum.Recv_SC_ArenaColosseumLeagueIndexUpdateInHost);
    }
}
