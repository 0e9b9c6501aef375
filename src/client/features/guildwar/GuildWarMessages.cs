/// <summary>How a member has fared in guild wars.</summary>
public partial struct GuildWarPersonalRecord : ISerializer<GuildWarPersonalRecord>
{
    public long charNo;
    public int win;
    public int draw;
    public int lose;
    public int last_result;
}

public sealed partial class CS_GuildWarMatchupDataDetail() : Packet(CSID.CS_GuildWarMatchupDataDetail)
{
    public int season;
    public byte round;
    public byte inning;
    public long matchKey;
}

public sealed class CS_GuildWarReq() : Packet(CSID.CS_GuildWarReq);

public sealed partial class CS_GuildWarInviteMember() : Packet(CSID.CS_GuildWarInviteMember)
{
    public long targetUserNo;
    public long targetCharNo;
}

public sealed partial class CS_GuildWarJoin() : Packet(CSID.CS_GuildWarJoin)
{
    public long charNo;
    public uint hostIndex;
    public long joinKeyHostIndex;
}

public sealed partial class CS_GuildWarRewardReceive() : Packet(CSID.CS_GuildWarRewardReceive)
{
    public GuildWarRewardType rewardType;
}

public sealed partial class CS_GuildWarSeasonBundleRank() : Packet(CSID.CS_GuildWarSeasonBundleRank)
{
    public int page;
}

public sealed class CS_GuildWarSeasonBundleRankMine() : Packet(CSID.CS_GuildWarSeasonBundleRankMine);

public sealed partial class CS_GuildWarSeasonBundleRankSearch() : Packet(CSID.CS_GuildWarSeasonBundleRankSearch)
{
    public string guildName = "";
}

public sealed partial class CS_GuildWarHallOfFameBoard() : Packet(CSID.CS_GuildWarHallOfFameBoard)
{
    public int seasonBundle;
    public int page;
}

public sealed partial class CS_GuildWarHallOfFameBoardSearch() : Packet(CSID.CS_GuildWarHallOfFameBoardSearch)
{
    public int seasonBundle;
    public string guildName = "";
}

public sealed class CS_GuildWarPersonalRecord() : Packet(CSID.CS_GuildWarPersonalRecord);
