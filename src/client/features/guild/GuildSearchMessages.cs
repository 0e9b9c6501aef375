/// <summary>Asks for a page of the guilds that look for members.</summary>
public sealed partial class CS_GuildAdvertiseSearch() : Packet(CSID.CS_GuildAdvertiseSearch)
{
    public int page;
    public string guildName = "";
    public bool isCheckQualify;
}

public sealed partial class SC_GuildAdvertiseSearch() : Packet(CSID.SC_GuildAdvertiseSearch)
{
    public E_RESULT result;
    public int totalAdvertiseCount;
    public int page;
    public GuildInfo[] searchInfo = [];
}

public sealed partial class CS_GuildSearchDetailInfo() : Packet(CSID.CS_GuildSearchDetailInfo)
{
    public long guildNo;
}

/// <summary>Another guild, as outsiders may see it.</summary>
public sealed partial class SC_GuildSearchDetailInfo() : Packet(CSID.SC_GuildSearchDetailInfo)
{
    public E_RESULT result;
    public GuildInfo guildInfo;
}

public sealed partial class CS_GuildSearchMemberList() : Packet(CSID.CS_GuildSearchMemberList)
{
    public long guildNo;
}

public sealed partial class SC_GuildSearchMemberList() : Packet(CSID.SC_GuildSearchMemberList)
{
    public E_RESULT result;
    public long guildNo;
    public GuildMemberInfo[] memberArr = [];
}

public sealed partial class CS_GuildRankBoard() : Packet(CSID.CS_GuildRankBoard)
{
    public E_RANK_INDEX rank_index;
    public int page;
}

/// <summary>One page of a ranking, asked for or found by one's own guild.</summary>
public sealed partial class SC_GuildRankBoard() : Packet(CSID.SC_GuildRankBoard)
{
    public E_RANK_INDEX rank_index;
    public int page;
    public int nextReloadTime;
    public int topBoardTotalCount;
    public GuildRankScoreAdditional[] guildScoreArr = [];
}

/// <summary>Asks for the page of a ranking that holds one's own guild; <see cref="SC_GuildRankBoard"/> answers.</summary>
public sealed partial class CS_GuildRankListMine() : Packet(CSID.CS_GuildRankListMine)
{
    public E_RANK_INDEX rank_index;
}

/// <summary>Finds guilds by name in a ranking.</summary>
public sealed partial class CS_GuildRankListSearch() : Packet(CSID.CS_GuildRankListSearch)
{
    public E_RANK_INDEX rank_index;
    public string guildName = "";
    public int page;
}

public sealed partial class SC_GuildRankListSearch() : Packet(CSID.SC_GuildRankListSearch)
{
    public E_RESULT result;
    public E_RANK_INDEX rank_index;
    public int page;
    public int totalSearchResultCount;
    public GuildRankScoreAdditional[] guildInfoArr = [];
}

/// <summary>Asks whether a name is free, before the player is asked to pay.</summary>
public sealed partial class CS_GuildCreateCheck() : Packet(CSID.CS_GuildCreateCheck)
{
    public string guildName = "";
}

public sealed partial class SC_GuildCreateCheck() : Packet(CSID.SC_GuildCreateCheck)
{
    public E_RESULT result;
    public string guildName = "";
}

public sealed partial class CS_GuildCreate() : Packet(CSID.CS_GuildCreate)
{
    public string guildName = "";
    public string introduction = "";
    [Count(2)] public E_GUILD_CATEGORY[] categoryArr = new E_GUILD_CATEGORY[2];
}

public sealed partial class SC_GuildCreate() : Packet(CSID.SC_GuildCreate)
{
    public E_RESULT result;
    public long remainRuby;
    public long remainDiamond;
    public long remainDiamondBonus;
}

/// <summary>Asks for the guilds that the player has applied to.</summary>
public sealed class CS_GuildJoinReqList() : Packet(CSID.CS_GuildJoinReqList);

public sealed partial class SC_GuildJoinReqList() : Packet(CSID.SC_GuildJoinReqList)
{
    public E_RESULT result;
    public GuildJoinReqInfo[] guildJoinReqInfoArr = [];
}

public sealed partial class CS_GuildJoinReqReg() : Packet(CSID.CS_GuildJoinReqReg)
{
    public long guildNo;
}

/// <summary>An application has arrived, or the guild has taken the player at once.</summary>
public sealed partial class SC_GuildJoinReqReg() : Packet(CSID.SC_GuildJoinReqReg)
{
    public E_RESULT result;
    public E_GUILD_JOIN_TYPE joinType;
    public GuildJoinReqInfo guildJoinReqInfo;
    public long retCoin;
}

public sealed partial class CS_GuildJoinReqCancel() : Packet(CSID.CS_GuildJoinReqCancel)
{
    public long guildNo;
}

public sealed partial class SC_GuildJoinReqCancel() : Packet(CSID.SC_GuildJoinReqCancel)
{
    public E_RESULT result;
    public long guildNo;
}
