/// <summary>A character in the guild hall.</summary>
public partial struct GuildHallMember : ISerializer<GuildHallMember>
{
    public long userNo;
    public long charNo;
    public string nick;
}

/// <summary>How often a character has won in the arena of the hall.</summary>
public partial struct GuildHallPvpEntry : ISerializer<GuildHallPvpEntry>
{
    public long charNo;
    public int killCount;
}

/// <summary>What a character did against the boss of the hall.</summary>
public partial struct GuildHallRaidPlayerData : ISerializer<GuildHallRaidPlayerData>
{
    public ulong charNo;
    public int attackDamageAmount;
    public int attackedDamageAmount;
    public int healAmount;
    public int deathCount;
    public int score;
}

public sealed partial class CS_GuildHallInfo() : Packet(CSID.CS_GuildHallInfo)
{
    public long guildNo;
}

public sealed partial class CS_GuildHallMemberList() : Packet(CSID.CS_GuildHallMemberList)
{
    public long guildNo;
}

public sealed partial class CS_GuildHallReservation() : Packet(CSID.CS_GuildHallReservation)
{
    public long guildNo;
}

public sealed partial class CS_GuildHallJoin() : Packet(CSID.CS_GuildHallJoin)
{
    public long guildNo;
    public uint hostIndex;
}

public sealed partial class CS_GuildHallPvpRegion() : Packet(CSID.CS_GuildHallPvpRegion)
{
    public long charNo;
    public E_REGION_TYPE regionType;
    public uint regionIndex;
    public E_REGION_ACTION regionAction;
}

public sealed partial class SC_GuildHallInfo() : Packet(CSID.SC_GuildHallInfo)
{
    public E_RESULT eResult;
    public long guildNo;

    /// <summary>Who is in the hall now.</summary>
    public int memberCount;
    public int guildHallRaidCount;

    /// <summary>When the count of raids is 0 again.</summary>
    public int guildHallRaidCountNextResetTime;
}

public sealed partial class SC_GuildHallMemberList() : Packet(CSID.SC_GuildHallMemberList)
{
    public E_RESULT eResult;
    public long guildNo;
    public GuildHallMember[] members = [];
}

/// <summary>A place in the hall; the client joins it on that server.</summary>
public sealed partial class SC_GuildHallReservation() : Packet(CSID.SC_GuildHallReservation)
{
    public E_RESULT eResult;
    public long guildNo;
    public bool isSameServer;
    public int serverIndex;
    public uint hostIndex;
}

public sealed partial class SC_GuildHallJoin() : Packet(CSID.SC_GuildHallJoin)
{
    public E_RESULT eResult;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>A character has entered or left the arena of the hall.</summary>
public sealed partial class SC_GuildHallPvpRegion() : Packet(CSID.SC_GuildHallPvpRegion)
{
    public E_RESULT eResult;
    public long charNo;
    public E_REGION_TYPE regionType;
    public uint regionIndex;
    public E_REGION_ACTION regionAction;
}

public sealed partial class SC_GuildHallPvpScoreBoard() : Packet(CSID.SC_GuildHallPvpScoreBoard)
{
    public GuildHallPvpEntry[] entries = [];
}

public sealed partial class SC_GuildHallRaidResult() : Packet(CSID.SC_GuildHallRaidResult)
{
    public E_GUILD_HALL_RAID_RESULT raidResult;
    public uint elapsedSec;
    public byte rating;
    public FieldBossRewardGrade grade;
    public Reward reward;
    public GuildHallRaidPlayerData[] users = [];
}
