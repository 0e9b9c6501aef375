public sealed partial class CS_SiegeWarJoin() : Packet(CSID.CS_SiegeWarJoin)
{
    public long charNo;
    public uint hostIndex;
    public long joinKeyHostIndex;
}

public sealed partial class SC_SiegeWarJoin() : Packet(CSID.SC_SiegeWarJoin)
{
    public E_RESULT result;
    public int siegeRuleIndex;
    public GuildSiegeWarMatchingInfo matchingInfo;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>How all guilds of the siege stand. There are three attackers.</summary>
public sealed partial class SC_SiegeWarStatus() : Packet(CSID.SC_SiegeWarStatus)
{
    public SiegeGuildStatus defenseStatus;
    public SiegeGuildStatus[] attackerStatus = [];
}

public sealed partial class SC_SiegeWarPoint() : Packet(CSID.SC_SiegeWarPoint)
{
    public long guildNo;
    public int level;
    public int pointAccum;
}

/// <summary>How often the player's own guild may still stand up again.</summary>
public sealed partial class SC_SiegeWarResurrectTicketAmount() : Packet(CSID.SC_SiegeWarResurrectTicketAmount)
{
    public int ticketAmount;
}

public sealed partial class SC_SiegeWarCommanderChange() : Packet(CSID.SC_SiegeWarCommanderChange)
{
    public long guildNo;
    public long commanderCharNo;
}

public sealed partial class SC_SiegeWarPlayResult() : Packet(CSID.SC_SiegeWarPlayResult)
{
    public long winGuildNo;
    public int playedTimeSec;
    public SiegePlayerRecord[] playerRecords = [];
}

/// <summary>Goes to a siege's map without a war.</summary>
public sealed partial class CS_SiegeWarJoinCheat() : Packet(CSID.CS_SiegeWarJoinCheat)
{
    public int mapIndex;
}

public sealed partial class SC_SiegeWarJoinCheat() : Packet(CSID.SC_SiegeWarJoinCheat)
{
    public E_RESULT result;
    public int ruleIndex;
    public ClientHostEntryInfo clientHostEntryInfo;
}

/// <summary>What a kill of the player's brought his guild.</summary>
public sealed partial class SC_SiegeWarPointAcquire() : Packet(CSID.SC_SiegeWarPointAcquire)
{
    public int acquiredPoint;
}

public sealed partial class SC_SiegeWarResurrectTicketAcquire() : Packet(CSID.SC_SiegeWarResurrectTicketAcquire)
{
    public int acquiredTicket;
}
