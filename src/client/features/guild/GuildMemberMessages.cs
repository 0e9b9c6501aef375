/// <summary>Asks who has applied to one's own guild.</summary>
public sealed class CS_GuildJoinReqRecvList() : Packet(CSID.CS_GuildJoinReqRecvList);

public sealed partial class SC_GuildJoinReqRecvList() : Packet(CSID.SC_GuildJoinReqRecvList)
{
    public E_RESULT result;
    public int newReqRecvCount;
    public GuildJoinReqRecvInfo[] reqUserArr = [];
}

public sealed partial class SC_GuildJoinReqRecvListSummary() : Packet(CSID.SC_GuildJoinReqRecvListSummary)
{
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryArr = [];
}

/// <summary>Where the applicants are who are online; the last part of the list.</summary>
public sealed partial class SC_GuildJoinReqRecvListLive() : Packet(CSID.SC_GuildJoinReqRecvListLive)
{
    public E_RESULT result;
    public UserInfoSummaryLive[] userInfoLiveArr = [];
}

public sealed partial class CS_GuildJoinReqAccept() : Packet(CSID.CS_GuildJoinReqAccept)
{
    public long charNo;
}

public sealed partial class SC_GuildJoinReqAccept() : Packet(CSID.SC_GuildJoinReqAccept)
{
    public E_RESULT result;
    public long charNo;
}

public sealed partial class CS_GuildJoinReqReject() : Packet(CSID.CS_GuildJoinReqReject)
{
    public long charNo;
}

public sealed partial class SC_GuildJoinReqReject() : Packet(CSID.SC_GuildJoinReqReject)
{
    public E_RESULT result;
    public long charNo;
}

public sealed class CS_GuildMemberList() : Packet(CSID.CS_GuildMemberList);

public sealed partial class SC_GuildMemberList() : Packet(CSID.SC_GuildMemberList)
{
    public E_RESULT result;
    public GuildMemberInfo[] memberArr = [];
}

public sealed partial class SC_GuildMemberListSummary() : Packet(CSID.SC_GuildMemberListSummary)
{
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryArr = [];
}

/// <summary>Where the members are who are online; the last part of the list.</summary>
public sealed partial class SC_GuildMemberListLive() : Packet(CSID.SC_GuildMemberListLive)
{
    public E_RESULT result;
    public UserInfoSummaryLive[] userInfoLiveArr = [];
}

public sealed partial class CS_GuildMemberKick() : Packet(CSID.CS_GuildMemberKick)
{
    public long charNo;
}

public sealed partial class SC_GuildMemberKick() : Packet(CSID.SC_GuildMemberKick)
{
    public E_RESULT result;
    public long charNo;
}

public sealed class CS_GuildMemberLeave() : Packet(CSID.CS_GuildMemberLeave);

public sealed partial class SC_GuildMemberLeave() : Packet(CSID.SC_GuildMemberLeave)
{
    public E_RESULT result;
}

/// <summary>Part of the protocol; the member list tells the same.</summary>
public sealed class CS_GuildMemberDonationList() : Packet(CSID.CS_GuildMemberDonationList);

public sealed partial class SC_GuildMemberDonationList() : Packet(CSID.SC_GuildMemberDonationList)
{
    public E_RESULT result;
    public int donationPointTotal;
    public long[] memberArr = [];
}

public sealed partial class CS_GuildSubMasterAdd() : Packet(CSID.CS_GuildSubMasterAdd)
{
    public long userNo;
    public long charNo;
    public string charNick = "";
}

public sealed partial class SC_GuildSubMasterAdd() : Packet(CSID.SC_GuildSubMasterAdd)
{
    public E_RESULT result;
    public long charNo;
}

public sealed partial class CS_GuildSubMasterRemove() : Packet(CSID.CS_GuildSubMasterRemove)
{
    public long userNo;
    public long charNo;
    public string charNick = "";
}

public sealed partial class SC_GuildSubMasterRemove() : Packet(CSID.SC_GuildSubMasterRemove)
{
    public E_RESULT result;
    public long charNo;
}

public sealed partial class CS_GuildMasterChange() : Packet(CSID.CS_GuildMasterChange)
{
    public long userNo;
    public long charNo;
    public string charNick = "";
}

public sealed partial class SC_GuildMasterChange() : Packet(CSID.SC_GuildMasterChange)
{
    public E_RESULT result;
    public long charNo;
}

/// <summary>Asks whether the master has been away so long that somebody may take his place.</summary>
public sealed class CS_GuildCheckMasterLastLogoutTime() : Packet(CSID.CS_GuildCheckMasterLastLogoutTime);

public sealed partial class SC_GuildCheckMasterLastLogoutTime() : Packet(CSID.SC_GuildCheckMasterLastLogoutTime)
{
    public E_RESULT result;
    public CharacterInfoSummary candidate;
    public int totalDonationPoint;
}

/// <summary>The candidate takes the absent master's place.</summary>
public sealed partial class CS_GuildMasterChangeBySystem() : Packet(CSID.CS_GuildMasterChangeBySystem)
{
    public long userNo;
    public long charNo;
    public string charNick = "";
}

public sealed partial class SC_GuildMasterChangeBySystem() : Packet(CSID.SC_GuildMasterChangeBySystem)
{
    public E_RESULT result;
    public long charNo;
}

/// <summary>Makes members excellent, or plain again.</summary>
public sealed partial class CS_GuildMemberTypeChange() : Packet(CSID.CS_GuildMemberTypeChange)
{
    public GuildMemberTypeInfo[] guildMemberTypeInfoList = [];
}

public sealed partial class SC_GuildMemberTypeChange() : Packet(CSID.SC_GuildMemberTypeChange)
{
    public E_RESULT result;
    public GuildMemberTypeInfo[] guildMemberTypeInfoList = [];
}

/// <summary>Greets a member; both are paid for it once a day.</summary>
public sealed partial class CS_GuildMemberGreeting() : Packet(CSID.CS_GuildMemberGreeting)
{
    public long greetingCharNo;
}

public sealed partial class SC_GuildMemberGreeting() : Packet(CSID.SC_GuildMemberGreeting)
{
    public E_RESULT result;
    public long charNo;
    public int greetingDate;
    public long greetingCharNo;
    public RewardToInvenResult rewards;
}

/// <summary>A member has greeted the player.</summary>
public sealed partial class SC_GuildMemberGreetingDelivery() : Packet(CSID.SC_GuildMemberGreetingDelivery)
{
    public long charNo;
    public int greetingDate;
}

/// <summary>Whom the player has greeted, and who has greeted him, since the last reset.</summary>
public sealed partial class SC_CharacterGreetingInit() : Packet(CSID.SC_CharacterGreetingInit)
{
    public int greetingDate;
    public long[] greetingCharNoVec = [];
    public long[] greetingRecvCharNoVec = [];
}

/// <summary>Something has happened to a member or an applicant.</summary>
public sealed partial class SC_GuildActionDelivery() : Packet(CSID.SC_GuildActionDelivery)
{
    public E_GUILD_ACTION_DELIVERY action;
    public long guildNo;
    public long reqUserNo;
    public long reqCharNo;
    public string reqCharNick = "";
    public int reqTime;
    public int reqCharIndex;
    public int reqCharLevel;
    public int reqCharAtk;
    public int reqCharDef;
    public int reqCharLastLogoutEpochTime;
}

/// <summary>A character near by now belongs to another guild, or to none.</summary>
public sealed partial class SC_GuildMemberChangeGuildName() : Packet(CSID.SC_GuildMemberChangeGuildName)
{
    public long charNo;
    public long guildNo;
    public string guildName = "";
}
