public sealed class CS_GuildAttend() : Packet(CSID.CS_GuildAttend);

public sealed partial class SC_GuildAttend() : Packet(CSID.SC_GuildAttend)
{
    public E_RESULT result;
}

public sealed class CS_GuildMemberAttendanceList() : Packet(CSID.CS_GuildMemberAttendanceList);

public sealed partial class SC_GuildMemberAttendanceList() : Packet(CSID.SC_GuildMemberAttendanceList)
{
    public E_RESULT result;
    public GuildAttendanceInfo[] memberArr = [];
}

public sealed class CS_GuildAttendanceRewardReceive() : Packet(CSID.CS_GuildAttendanceRewardReceive);

public sealed partial class SC_GuildAttendanceRewardReceive() : Packet(CSID.SC_GuildAttendanceRewardReceive)
{
    public E_RESULT result;
    public int rewardLevel;
    public RewardToInvenResult rewards;

    public override string ToString() => $"result : {result}, {rewards}";
}

public sealed partial class CS_GuildDonation() : Packet(CSID.CS_GuildDonation)
{
    public int donationGold;
    public int donationRelic;
}

/// <summary>What the player has left, and has given today.</summary>
public sealed partial class SC_GuildDonation() : Packet(CSID.SC_GuildDonation)
{
    public E_RESULT result;
    public long retCoin;
    public long retRelicCount;
    public int addDonationPoint;
    public int dayDonationGold;
    public int dayDonationRelic;
}

/// <summary>What a member has given, this week and in all.</summary>
public sealed partial class SC_GuildDonationDelivery() : Packet(CSID.SC_GuildDonationDelivery)
{
    public long guildNo;
    public int thisWeekDonationPoint;
    public int totalDonationPoint;
    public long reqUserNo;
    public long reqCharNo;
}

public sealed class CS_GuildDonationRewardReceive() : Packet(CSID.CS_GuildDonationRewardReceive);

public sealed partial class SC_GuildDonationRewardReceive() : Packet(CSID.SC_GuildDonationRewardReceive)
{
    public E_RESULT result;
    public RewardToInvenResult rewards;
    public int rewardCount;
}

public sealed partial class CS_GuildGrowUp() : Packet(CSID.CS_GuildGrowUp)
{
    public int relicUseCount;
    public long nowExp;
}

/// <summary>What the relic pieces have brought, and how many are left.</summary>
public sealed partial class SC_GuildGrowUp() : Packet(CSID.SC_GuildGrowUp)
{
    public E_RESULT result;
    public int relicUseCount;
    public int relicUseAfterCount;
    public long addExp;
    public long totalExp;
    public bool isLevelUp;
    public int level;
}

public sealed partial class SC_GuildGrowUpDelivery() : Packet(CSID.SC_GuildGrowUpDelivery)
{
    public long guildNo;
    public int level;
    public long exp;
}

public sealed partial class CS_GuildBuffActive() : Packet(CSID.CS_GuildBuffActive)
{
    public ushort category;
    public long nowGuildGold;
    public long nowGuildRelicPiece;
}

public sealed partial class SC_GuildBuffActive() : Packet(CSID.SC_GuildBuffActive)
{
    public E_RESULT result;
    public ushort category;
}

public sealed partial class CS_GuildBuffLevelUp() : Packet(CSID.CS_GuildBuffLevelUp)
{
    public ushort category;
    public ushort nowBuffLevel;
    public long nowGuildGold;
    public long nowGuildRelicPiece;
}

public sealed partial class SC_GuildBuffLevelUp() : Packet(CSID.SC_GuildBuffLevelUp)
{
    public E_RESULT result;
    public ushort category;
    public ushort buffLevel;
}

public sealed partial class SC_GuildBuffDelivery() : Packet(CSID.SC_GuildBuffDelivery)
{
    public long guildNo;
    public E_GUILD_BUFF_DELIVERY deliveryType;
    public ushort category;
    public ushort buffLevel;
}

/// <summary>Buys a buff of the guild for oneself.</summary>
public sealed partial class CS_GuildMemberBuyBuff() : Packet(CSID.CS_GuildMemberBuyBuff)
{
    public ushort category;
    public ushort buffLevel;
}

public sealed partial class SC_GuildMemberBuyBuff() : Packet(CSID.SC_GuildMemberBuyBuff)
{
    public E_RESULT result;
    public RewardToInvenResult rewards;
}

/// <summary>Buys a buff of the guild for another member.</summary>
public sealed partial class CS_GuildMemberGiftBuff() : Packet(CSID.CS_GuildMemberGiftBuff)
{
    public ushort category;
    public ushort buffLevel;
    public long targetCharNo;
}

public sealed partial class SC_GuildMemberGiftBuff() : Packet(CSID.SC_GuildMemberGiftBuff)
{
    public E_RESULT result;
    public long targetCharNo;
    public long retGuildMark;
}

/// <summary>What the guild owns after it has paid.</summary>
public sealed partial class SC_GuildResourceUseDelivery() : Packet(CSID.SC_GuildResourceUseDelivery)
{
    public long guildNo;
    public long guildGold;
    public long guildRelicPiece;
    public long guildTaxCoin;
    public long guildTaxCash;
}

/// <summary>What the guild owns after it has received something.</summary>
public sealed partial class SC_GuildResourceAddDelivery() : Packet(CSID.SC_GuildResourceAddDelivery)
{
    public long guildNo;
    public long guildGold;
    public long guildRelicPiece;
    public long guildTaxCoin;
    public long guildTaxCash;
}

/// <summary>What the guild has put aside for its members because of what the player has done.</summary>
public sealed partial class SC_GuildShareMaterial() : Packet(CSID.SC_GuildShareMaterial)
{
    public E_RESULT result;
    public long guildNo;
    public E_REWARD_WHY rewardWhy;
    public int indexValue;
    public long addShareGold;
    public long addShareRelicPiece;
    public long addShareEmerald;
}

/// <summary>What the guild has put aside for its members this week.</summary>
public sealed partial class SC_GuildShareMaterialAddDelivery() : Packet(CSID.SC_GuildShareMaterialAddDelivery)
{
    public long guildNo;
    public long guildShareGold;
    public long guildShareRelic;
    public long guildShareEmerald;
}

/// <summary>The points that the player has earned for the guild.</summary>
public sealed partial class SC_GuildActivity() : Packet(CSID.SC_GuildActivity)
{
    public E_RESULT result;
    public int addActivityPoint;
}

/// <summary>The points that a member has earned for the guild, this week and in all.</summary>
public sealed partial class SC_GuildActivityDelivery() : Packet(CSID.SC_GuildActivityDelivery)
{
    public long guildNo;
    public long reqUserNo;
    public long reqCharNo;
    public int thisWeekActivityPoint;
    public int totalActivityPoint;
}

/// <summary>Claims the member's part of what the guild put aside last week.</summary>
public sealed class CS_GuildMemberWeeklyRewardReceive() : Packet(CSID.CS_GuildMemberWeeklyRewardReceive);

public sealed partial class SC_GuildMemberWeeklyRewardReceive() : Packet(CSID.SC_GuildMemberWeeklyRewardReceive)
{
    public E_RESULT result;
    public long charNo;
    public int lastWeekGuildMemberDonationPoint;
    public int lastWeekGuildMemberActivityPoint;
    public E_GUILD_MEMBER_TYPE lastWeekGuildMemberType;
    public RewardToInvenResult resultReward;
}
