public static partial class PacketFlow_Siege
{
    public static void Send_CS_SiegeInfo() { }

    public static void Send_CS_SiegeWarJoinCheat(int mapIndex) { }

    public static void Send_CS_JoinSiegeVisitField(uint mapIndex) { }

    public static void SC_JoinSiegeVisitField(SC_JoinSiegeVisitField reply) { }

    public static void Recv_SC_GuildSiegeWarPointDonation(SC_GuildSiegeWarPointDonation reply) { }

    public static void Recv_SC_GuildSiegePointDelivery(SC_GuildSiegePointDelivery reply) { }

    public static void Recv_SC_GuildSiegeActive(SC_GuildSiegeActive reply) { }

    public static void Recv_SC_GuildSiegeContribution(SC_GuildSiegeContribution reply) { }

    public static void Recv_SC_GuildSiegeContributionDelivery(SC_GuildSiegeContributionDelivery reply) { }

    public static void Recv_SC_GuildSiegeBidInfo(SC_GuildSiegeBidInfo reply) { }

    public static void Recv_SC_GuildTaxBalanceAccounts(SC_GuildTaxBalanceAccounts reply) { }

    public static void Recv_SC_GuildSiegeHonorReward(SC_GuildSiegeHonorReward reply) { }

    public static void Recv_SC_GuildSiegeHonorRewardReceive(SC_GuildSiegeHonorRewardReceive reply) { }

    public static void Recv_SC_GuildMemberSiegeHonorReward(SC_GuildMemberSiegeHonorReward reply) { }

    public static void Recv_SC_GuildSiegeWarMatchingInfoDelivery(SC_GuildSiegeWarMatchingInfoDelivery reply) { }
}

public static partial class PacketFlow_SiegeSkirmish
{
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }

    public static void Send_CS_SiegeSkirmishJoinCheat(int ruleIndex) { }
}
