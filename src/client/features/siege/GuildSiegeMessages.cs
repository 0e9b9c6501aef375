public partial struct GuildSiegeHonorRewardInfo : ISerializer<GuildSiegeHonorRewardInfo>
{
    public long guildNo;
    public int scheduleIndex;
    public int siegeIndex;
    public int insertTime;
    public int expireTime;
}

public partial struct GuildMemberSiegeHonorRewardInfo : ISerializer<GuildMemberSiegeHonorRewardInfo>
{
    public long guildNo;
    public int scheduleIndex;
    public long charNo;
}

/// <summary>The siege that waits for the player's guild.</summary>
public partial struct GuildSiegeWarMatchingInfo : ISerializer<GuildSiegeWarMatchingInfo>
{
    public int scheduleIndex;
    public int siegeIndex;
    public E_SIEGE_WAR_MATCHUP_STATE state;
    public E_SIEGE_WAR_JOINABLE_STATE joinableState;
    public int serverIndex;
    public uint hostIndex;
}

public sealed partial class CS_GuildSiegeWarPointDonation() : Packet(CSID.CS_GuildSiegeWarPointDonation)
{
    public int donationSiegeWarPoint;
    public long guildNo;
}

public sealed partial class CS_GuildTaxBalanceAccounts() : Packet(CSID.CS_GuildTaxBalanceAccounts)
{
    public long charNo;
    public long coin;
    public long charCash;
}

public sealed class CS_GuildSiegeHonorRewardReceive() : Packet(CSID.CS_GuildSiegeHonorRewardReceive);
