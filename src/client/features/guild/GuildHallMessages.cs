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
