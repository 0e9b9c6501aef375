// The week of the castle wars: bids, reinforcements, invitations and fame. A siege itself has SiegeWarMessages.cs.

public sealed class CS_SiegeInfo() : Packet(CSID.CS_SiegeInfo);

public sealed partial class SC_SiegeInfo() : Packet(CSID.SC_SiegeInfo)
{
    public SiegeInfo[] siegeInfoList = [];
}

/// <summary>Pays for one of the guild's reinforcements.</summary>
public sealed partial class CS_SiegeActiveReinforce() : Packet(CSID.CS_SiegeActiveReinforce)
{
    public int activeIndex;
    public int useCoin;
    public int useCash;
    public int useUserCash;
}

public sealed partial class SC_SiegeActiveReinforce() : Packet(CSID.SC_SiegeActiveReinforce)
{
    public E_RESULT result;
    public long remainCoin;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

/// <summary>A member has raised one of the guild's reinforcements.</summary>
public sealed partial class SC_SiegeActiveReinforceDelivery() : Packet(CSID.SC_SiegeActiveReinforceDelivery)
{
    public SiegeActiveInfo activeInfo;
}

/// <summary>Chooses what the character is good at in sieges.</summary>
public sealed partial class CS_SiegeSelectSpecialize() : Packet(CSID.CS_SiegeSelectSpecialize)
{
    public int specializeIndex;
}

public sealed partial class SC_SiegeSelectSpecialize() : Packet(CSID.SC_SiegeSelectSpecialize)
{
    public E_RESULT result;
    public int specializeIndex;
}

public sealed partial class CS_SiegeBidding() : Packet(CSID.CS_SiegeBidding)
{
    public int siegeIndex;
    public long biddingGuildCoin;
}

public sealed class CS_SiegeBiddingCancel() : Packet(CSID.CS_SiegeBiddingCancel);

/// <summary>What became of the guild's bid. It answers both requests.</summary>
public sealed partial class SC_SiegeBiddingDelivery() : Packet(CSID.SC_SiegeBiddingDelivery)
{
    public SiegeBidInfo bidInfo;
}

/// <summary>Refuses a bid, or its end.</summary>
public sealed partial class SC_SiegeBiddingError() : Packet(CSID.SC_SiegeBiddingError)
{
    public E_RESULT result;
}

public sealed partial class SC_SiegeOffenceGuildInfo() : Packet(CSID.SC_SiegeOffenceGuildInfo)
{
    public SiegeOffenceGuildInfo[] siegeOffenceGuildList = [];
}

/// <summary>The schedule that holds from now on.</summary>
public sealed partial class SC_SiegeContentsOpen() : Packet(CSID.SC_SiegeContentsOpen)
{
    public int scheduleIndex;
}

/// <summary>A member calls the player into the guild's siege.</summary>
public sealed partial class SC_SiegeWarInvite() : Packet(CSID.SC_SiegeWarInvite)
{
    public long guildNo;
    public long reqCharNo;
    public GuildSiegeWarMatchingInfo matchingInfo;
    public long joinKeyHostUniq;
    public byte inHostGuildMemberCount;
}

public sealed partial class CS_SiegeWarInviteMember() : Packet(CSID.CS_SiegeWarInviteMember)
{
    public long targetUserNo;
    public long targetCharNo;
}

public sealed partial class SC_SiegeWarInviteMember() : Packet(CSID.SC_SiegeWarInviteMember)
{
    public E_RESULT result;
    public long targetUserNo;
    public long targetCharNo;
}

public sealed class CS_SiegeWarHallOfFameInfoReq() : Packet(CSID.CS_SiegeWarHallOfFameInfoReq);

public sealed partial class SC_SiegeWarHallOfFameInfoNoti() : Packet(CSID.SC_SiegeWarHallOfFameInfoNoti)
{
    public SiegeWarHallOfFameInfo[] siegeWarHallOfFameInfoList = [];
}
