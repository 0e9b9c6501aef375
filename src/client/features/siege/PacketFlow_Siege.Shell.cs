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

    public static void Recv_SC_SiegeInfo(SC_SiegeInfo reply) { }

    public static void Recv_SC_SiegeActiveReinforce(SC_SiegeActiveReinforce reply) { }

    public static void Recv_SC_SiegeActiveReinforceDelivery(SC_SiegeActiveReinforceDelivery notice) { }

    public static void Recv_SC_SiegeSelectSpecialize(SC_SiegeSelectSpecialize reply) { }

    public static void Recv_SC_SiegeBiddingDelivery(SC_SiegeBiddingDelivery notice) { }

    public static void Recv_SC_SiegeBiddingError(SC_SiegeBiddingError reply) { }

    public static void Recv_SC_SiegeOffenceGuildInfo(SC_SiegeOffenceGuildInfo notice) { }

    public static void Recv_SC_SiegeContentsOpen(SC_SiegeContentsOpen notice) { }

    public static void Recv_SC_SiegeWarInvite(SC_SiegeWarInvite notice) { }

    public static void Recv_SC_SiegeWarInviteMember(SC_SiegeWarInviteMember reply) { }

    public static void Recv_SC_SiegeWarHallOfFameInfoNoti(SC_SiegeWarHallOfFameInfoNoti reply) { }

    public static void Recv_SC_SiegeWarJoinCheat(SC_SiegeWarJoinCheat reply) { }
}

public static partial class PacketFlow_SiegeSkirmish
{
    public static void Send_CS_SiegeSkirmishJoin(uint mapIndex) { }

    public static void Send_CS_SiegeSkirmishJoinCheat(int ruleIndex) { }

    public static void Recv_SC_SiegeSkirmishJoin(SC_SiegeSkirmishJoin reply) { }

    public static void Recv_SC_SiegeSkirmishScoreBoard(SC_SiegeSkirmishScoreBoard reply) { }

    public static void Recv_SC_SiegeSkirmishPlayResult(SC_SiegeSkirmishPlayResult notice) { }

    public static void Recv_SC_SiegeSkirmishJoinCheat(SC_SiegeSkirmishJoinCheat reply) { }

    public static void Recv_SC_SiegeSkirmishSpecialize(SC_SiegeSkirmishSpecialize reply) { }

    public static void Recv_SC_SiegeSkirmishPlayerInfoList(SC_SiegeSkirmishPlayerInfoList reply) { }
}
