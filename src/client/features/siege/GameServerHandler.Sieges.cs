namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void SiegeRows()
    {
        Row<SC_JoinSiegeVisitField>(PacketFlow_Siege.SC_JoinSiegeVisitField);
        Row<SC_GuildSiegeWarPointDonation>(PacketFlow_Siege.Recv_SC_GuildSiegeWarPointDonation);
        Row<SC_GuildSiegePointDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegePointDelivery);
        Row<SC_GuildSiegeActive>(PacketFlow_Siege.Recv_SC_GuildSiegeActive);
        Row<SC_GuildSiegeContribution>(PacketFlow_Siege.Recv_SC_GuildSiegeContribution);
        Row<SC_GuildSiegeContributionDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegeContributionDelivery);
        Row<SC_GuildSiegeBidInfo>(PacketFlow_Siege.Recv_SC_GuildSiegeBidInfo);
        Row<SC_GuildTaxBalanceAccounts>(PacketFlow_Siege.Recv_SC_GuildTaxBalanceAccounts);
        Row<SC_GuildSiegeHonorReward>(PacketFlow_Siege.Recv_SC_GuildSiegeHonorReward);
        Row<SC_GuildSiegeHonorRewardReceive>(PacketFlow_Siege.Recv_SC_GuildSiegeHonorRewardReceive);
        Row<SC_GuildMemberSiegeHonorReward>(PacketFlow_Siege.Recv_SC_GuildMemberSiegeHonorReward);
        Row<SC_GuildSiegeWarMatchingInfoDelivery>(PacketFlow_Siege.Recv_SC_GuildSiegeWarMatchingInfoDelivery);
    }
}
