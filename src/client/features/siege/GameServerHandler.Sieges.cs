/*
 * Pairs the siege packets from the server with the methods that handle them. Each Row names the
 * packet type as its type argument and passes the handler as a method group, so a handler must
 * accept that packet. The rows fall into three PacketRows methods by the class that handles them:
 * PacketFlow_Siege, PacketFlow_Guild and PacketFlow_SiegeSkirmish.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void SiegeRows()
    {
        // The same name stands for two things: the packet type in the brackets and the handling
        // method in the argument.
        Row<SC_JoinSiegeVisitField>(PacketFlow_Siege.SC_JoinSiegeVisitField);
        Row<SC_GuildSiegeWarPointDonation>(PacketFlow_Siege.Recv_SC_GuildSiegeWarPointDonation);
        Row<SC_GuildSiegePointDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegePointDelivery);
        // Brings a guild's whole list, which SetSiegeActiveInfos puts in place of the old one;
        // SC_SiegeActiveReinforceDelivery brings a single entry.
        Row<SC_GuildSiegeActive>(PacketFlow_Siege.Recv_SC_GuildSiegeActive);
        Row<SC_GuildSiegeContribution>(PacketFlow_Siege.Recv_SC_GuildSiegeContribution);
        Row<SC_GuildSiegeContributionDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegeContributionDelivery);
        Row<SC_GuildSiegeBidInfo>(PacketFlow_Siege.Recv_SC_GuildSiegeBidInfo);
        Row<SC_GuildTaxBalanceAccounts>(PacketFlow_Siege.Recv_SC_GuildTaxBalanceAccounts);
        Row<SC_GuildSiegeHonorReward>(PacketFlow_Siege.Recv_SC_GuildSiegeHonorReward);
        Row<SC_GuildSiegeHonorRewardReceive>(PacketFlow_Siege.Recv_SC_GuildSiegeHonorRewardReceive);
        Row<SC_GuildMemberSiegeHonorReward>(PacketFlow_Siege.Recv_SC_GuildMemberSiegeHonorReward);
        Row<SC_GuildSiegeWarMatchingInfoDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegeWarMatchingInfoDelivery);
        Row<SC_SiegeInfo>(PacketFlow_Siege.Recv_SC_SiegeInfo);
        Row<SC_SiegeActiveReinforce>(PacketFlow_Siege.Recv_SC_SiegeActiveReinforce);
        Row<SC_SiegeActiveReinforceDelivery>(PacketFlow_Siege.Recv_SC_SiegeActiveReinforceDelivery);
        Row<SC_SiegeSelectSpecialize>(PacketFlow_Siege.Recv_SC_SiegeSelectSpecialize);
        // Success and refusal come as different packets, for a bid as for its cancelling, so both
        // this row and the next are needed to learn how a request ended.
        Row<SC_SiegeBiddingDelivery>(PacketFlow_Siege.Recv_SC_SiegeBiddingDelivery);
        Row<SC_SiegeBiddingError>(PacketFlow_Siege.Recv_SC_SiegeBiddingError);
        // SetSiegeOffenceGuildInfo empties the attackers of all castles before it reads this
        // packet, so a castle missing from the list has none afterwards.
        Row<SC_SiegeOffenceGuildInfo>(PacketFlow_Siege.Recv_SC_SiegeOffenceGuildInfo);
        Row<SC_SiegeContentsOpen>(PacketFlow_Siege.Recv_SC_SiegeContentsOpen);
        Row<SC_SiegeWarInvite>(PacketFlow_Siege.Recv_SC_SiegeWarInvite);
        Row<SC_SiegeWarInviteMember>(PacketFlow_Siege.Recv_SC_SiegeWarInviteMember);
        Row<SC_SiegeWarHallOfFameInfoNoti>(PacketFlow_Siege.Recv_SC_SiegeWarHallOfFameInfoNoti);
        Row<SC_SiegeWarJoinCheat>(PacketFlow_Siege.Recv_SC_SiegeWarJoinCheat);
    }

    [PacketRows]
    private void SiegeWarRows()
    {
        Row<SC_SiegeWarJoin>(PacketFlow_Guild.Recv_SC_SiegeWarJoin);
        Row<SC_SiegeWarStatus>(PacketFlow_Guild.SC_SiegeWarStatus);
        Row<SC_SiegeWarPoint>(PacketFlow_Guild.SC_SiegeWarPoint);
        // The handler's name differs from the packet's here, so a search for one does not find the
        // other.
        Row<SC_SiegeWarResurrectTicketAmount>(PacketFlow_Guild.SC_SiegeMyGuildResurrectTicketAmount);
        Row<SC_SiegeWarCommanderChange>(PacketFlow_Guild.SC_SiegeWarCommanderChange);
        Row<SC_SiegeWarPlayResult>(PacketFlow_Guild.SC_SiegeWarPlayResult);
        Row<SC_SiegeWarPointAcquire>(PacketFlow_Guild.SC_SiegeWarPointAcquire);
        Row<SC_SiegeWarResurrectTicketAcquire>(PacketFlow_Guild.SC_SiegeWarResurrectTicketAcquire);
    }

    [PacketRows]
    private void SiegeSkirmishRows()
    {
        Row<SC_SiegeSkirmishJoin>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishJoin);
        Row<SC_SiegeSkirmishScoreBoard>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishScoreBoard);
        Row<SC_SiegeSkirmishPlayResult>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishPlayResult);
        Row<SC_SiegeSkirmishJoinCheat>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishJoinCheat);
        Row<SC_SiegeSkirmishSpecialize>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishSpecialize);
        Row<SC_SiegeSkirmishPlayerInfoList>(PacketFlow_SiegeSkirmish.Recv_SC_SiegeSkirmishPlayerInfoList);
    }
}
