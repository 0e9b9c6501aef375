public partial struct GuildSiegeHonorRewardInfo : ISerializer<GuildSiegeHonorRewardInfo>
{
    /// <summary>
    /// LookForHonorReward passes over a reward whose guild is not the player's current one.
    /// </summary>
    public long guildNo;
    /// <summary>
    /// The reward is offered only while the running schedule is one higher, so 41 is offered during
    /// 42.
    /// </summary>
    public int scheduleIndex;
    public int siegeIndex;
    /// <summary>
    /// Epoch time, compared with the member's joinEpochTime: only who joined earlier is offered the
    /// reward.
    /// </summary>
    public int insertTime;
    /// <summary>
    /// Epoch time. If it comes before the bidding opens, it also ends the phase in which the reward
    /// is offered.
    /// </summary>
    public int expireTime;
}

public partial struct GuildMemberSiegeHonorRewardInfo : ISerializer<GuildMemberSiegeHonorRewardInfo>
{
    public long guildNo;
    /// <summary>
    /// When it equals the guild reward's scheduleIndex, the reward counts as claimed and is not
    /// offered again.
    /// </summary>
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

/// <summary>
/// Carries no fields, so the request does not say which reward is meant; the answer brings the
/// result and the member's new reward info.
/// </summary>
public sealed class CS_GuildSiegeHonorRewardReceive() : Packet(CSID.CS_GuildSiegeHonorRewardReceive);

/// <summary>A guild's bid for a castle.</summary>
public partial struct SiegeBidInfo : ISerializer<SiegeBidInfo>
{
    /// <summary>
    /// The key of BidInfoDic, so a guild's later bid replaces its earlier one. With 0, SetBidInfo
    /// clears all bids instead.
    /// </summary>
    public long guildNo;
    public long biddingGuildCoin;
    /// <summary>
    /// 0 means no bid: IsBit relies on it, as a guild without an entry yields a default struct.
    /// </summary>
    public int siegeIndex;
    public int bidRank;
    public int lastBiddingTime;
    public E_REALM guildRealm;
    public E_SIEGE_BID_STATUS bidType;
    public int scheduleIndex;
}

/// <summary>How far a guild has raised one of its reinforcements.</summary>
public partial struct SiegeActiveInfo : ISerializer<SiegeActiveInfo>
{
    /// <summary>
    /// Identifies the reinforcement within the guild's list; a delivery with the same index
    /// replaces the old entry.
    /// </summary>
    public int index;
    public int level;
    public long accumExp;
    public int scheduleIndex;
}

/// <summary>What a member has paid towards the guild's sieges.</summary>
public partial struct SiegeContributionInfo : ISerializer<SiegeContributionInfo>
{
    public long charNo;
    public string charName;
    public int charLevel;
    public int charIndex;
    public long accumContributionCoin;
    /// <summary>
    /// Sorted before coin: a member with 5 cash and 0 coin stands above one with 4 cash and 900
    /// coin.
    /// </summary>
    public long accumContributionCash;
    public int scheduleIndex;
}

public sealed partial class SC_GuildSiegeWarPointDonation() : Packet(CSID.SC_GuildSiegeWarPointDonation)
{
    public E_RESULT result;
    public int donationSiegeWarPoint;

    /// <summary>What the player has left.</summary>
    public long remainSiegeWarPoint;
    public long guildNo;
    public RewardToInvenResult rewards;
}

public sealed partial class SC_GuildSiegePointDelivery() : Packet(CSID.SC_GuildSiegePointDelivery)
{
    public long guildNo;
    public long totalGuildSiegePoint;
}

public sealed partial class SC_GuildSiegeActive() : Packet(CSID.SC_GuildSiegeActive)
{
    public long guildNo;
    public SiegeActiveInfo[] siegeActiveList = [];
}

public sealed partial class SC_GuildSiegeContribution() : Packet(CSID.SC_GuildSiegeContribution)
{
    public long guildNo;
    /// <summary>
    /// Holds the members' contributions, not reinforcements, whatever its name says.
    /// </summary>
    public SiegeContributionInfo[] siegeActiveList = [];
}

public sealed partial class SC_GuildSiegeContributionDelivery() : Packet(CSID.SC_GuildSiegeContributionDelivery)
{
    public long guildNo;
    /// <summary>
    /// Replaces the entry with the same charNo, or is added if there is none; a guild without a
    /// list gets one.
    /// </summary>
    public SiegeContributionInfo contributionInfo;
}

public sealed partial class SC_GuildSiegeBidInfo() : Packet(CSID.SC_GuildSiegeBidInfo)
{
    public SiegeBidInfo bidInfo;
}

public sealed partial class SC_GuildTaxBalanceAccounts() : Packet(CSID.SC_GuildTaxBalanceAccounts)
{
    public E_RESULT result;
}

/// <summary>The guild's members may take an honour reward for a while.</summary>
public sealed partial class SC_GuildSiegeHonorReward() : Packet(CSID.SC_GuildSiegeHonorReward)
{
    public GuildSiegeHonorRewardInfo siegeHonorRewardInfo;
}

public sealed partial class SC_GuildSiegeHonorRewardReceive() : Packet(CSID.SC_GuildSiegeHonorRewardReceive)
{
    public E_RESULT result;
    public GuildMemberSiegeHonorRewardInfo rewardInfo;
}

public sealed partial class SC_GuildMemberSiegeHonorReward() : Packet(CSID.SC_GuildMemberSiegeHonorReward)
{
    public long guildNo;
    public GuildMemberSiegeHonorRewardInfo rewardInfo;
}

public sealed partial class SC_GuildSiegeWarMatchingInfoDelivery() : Packet(CSID.SC_GuildSiegeWarMatchingInfoDelivery)
{
    public long guildNo;
    public GuildSiegeWarMatchingInfo matchingInfo;
}
