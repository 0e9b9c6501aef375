/// <summary>For which war the guild has applied last.</summary>
public partial struct GuildWarReqInfo : ISerializer<GuildWarReqInfo>
{
    public int reqSeason;
    public byte reqRound;
    public byte reqInning;
    public int lastUpdateEpochTime;
}

/// <summary>One of the two guilds in a war.</summary>
public partial struct GuildWarMatchingGuildInfo : ISerializer<GuildWarMatchingGuildInfo>
{
    public long guildNo;
    public string guildName;
    public uint guildLevel;
    public int rating;
    public int win;
    public int winByDefault;
    public int draw;
    public int defeat;
    public int rank;
}

/// <summary>The war that the guild is paired for.</summary>
public partial struct GuildWarMatchingInfo : ISerializer<GuildWarMatchingInfo>
{
    public int season;
    public byte round;
    public byte inning;
    public GuildWarMatchingGuildInfo guild1;
    public GuildWarMatchingGuildInfo guild2;
    public GuildWarMatchupState state;
    public GuildWarJoinableState joinableState;
    public int serverIndex;
    public uint hostIndex;
    public int lastUpdateEpochTime;
}

/// <summary>A war of the season, as one guild sees it.</summary>
public partial struct GuildWarMatchupData : ISerializer<GuildWarMatchupData>
{
    public int season;
    public byte round;
    public byte inning;
    public GuildWarMatchupState state;

    /// <summary>The other guild.</summary>
    public long matchGuildNo;
    public long matchKey;
    public GuildWarMatchupResult result;
    public int reqRating;
    public int resultRating;
}

/// <summary>What a member did in a war that is over.</summary>
public partial struct GuildWarMatchupPlayerRecord : ISerializer<GuildWarMatchupPlayerRecord>
{
    public long userNo;
    public long charNo;
    public uint charIndex;
    public string charNick;
    public short killCount;
    public short assistCount;
    public short deathCount;
    public short supportCount;
    public long sumOfDamage;
    public long sumOfHeal;
}

/// <summary>One guild's side of a war that is over.</summary>
public partial struct GuildWarMatchupDataDetail : ISerializer<GuildWarMatchupDataDetail>
{
    public long guildNo;
    public string guildName;
    public int guildLevel;
    public int reqRating;
    public int resultRating;
    public int win;
    public int winByDefault;
    public int draw;
    public int defeat;
    public int rank;
    public GuildWarMatchupState matchupState;
    public GuildWarMatchupResult matchupResult;
    public GuildWarMatchupPlayerRecord[] playerRecords;
}

/// <summary>The last reward of one type that the player has received.</summary>
public partial struct GuildWarRewardRecvInfo : ISerializer<GuildWarRewardRecvInfo>
{
    public int seasonBundle;
    public int season;
    public byte round;
}

/// <summary>A line of the ranking, or of a hall of fame.</summary>
public partial struct GuildWarSeasonBundleRankInfo : ISerializer<GuildWarSeasonBundleRankInfo>
{
    public int rank;
    public float rankPercent;
    public E_REALM realm;
    public long guildNo;
    public int guildLv;
    public string guildName;
    public int win;
    public int winByDefault;
    public int draw;
    public int lose;
    public int rating;
}

/// <summary>What a player has done so far in the war that is fought.</summary>
public partial struct GuildWarPlayerStat : ISerializer<GuildWarPlayerStat>
{
    public long userNo;
    public long charNo;
    public uint charIndex;
    public string charNick;
    public long guildNo;
    public short killCount;
    public short assistCount;
    public short deathCount;
    public short supportCount;
    public long sumOfDamage;
    public long sumOfHeal;
}

/// <summary>Who holds a base, and who is taking it.</summary>
public partial struct GuildWarConquestStat : ISerializer<GuildWarConquestStat>
{
    public uint areaIndex;

    /// <summary>0 for nobody.</summary>
    public long ownGuild;

    /// <summary>In milliseconds; positive towards the first guild.</summary>
    public int progress;
    public long autoConquestTryGuildNo;
    public int autoConquestMilliSec;
}

/// <summary>Who leads a guild in the war.</summary>
public partial struct GuildWarCommander : ISerializer<GuildWarCommander>
{
    public long charNo;
    public GuildWarCommanderType commanderType;
}
