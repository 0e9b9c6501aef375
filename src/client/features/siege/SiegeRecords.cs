/// <summary>A castle and the guild that holds it.</summary>
public partial struct SiegeInfo : ISerializer<SiegeInfo>
{
    public int index;

    /// <summary>0 if nobody holds it.</summary>
    public long ownerGuildNo;
    public int ownerGuildLevel;
    public string ownerGuildName;
    public int ownerGuildMasterLevel;
    public string ownerGuildMasterNick;

    /// <summary>In percent.</summary>
    public float tax;
    public int streakWin;
    public E_REALM ownerGuildRealm;
    public long taxCoin;
    public long taxCash;
    public int scheduleIndex;
    public long preOwnerGuildNo;
}

/// <summary>A guild whose bid lets it attack a castle.</summary>
public partial struct SiegeOffenceGuildInfo : ISerializer<SiegeOffenceGuildInfo>
{
    public int siegeIndex;
    public long guildNo;
    public int guildLevel;
    public string guildName;
    public E_REALM realm;
    public int bidRank;
    public int scheduleIndex;
}

/// <summary>A guild's sieges in a season.</summary>
public partial struct SiegeWarHallOfFameInfo : ISerializer<SiegeWarHallOfFameInfo>
{
    public int seasonNo;
    public int siegeIndex;
    public int totalPlayerKillCount;
    public int guildLevel;
    public byte deffenseCount;
    public byte participationCount;
    public long guildNo;
    public string guildName;
    public E_REALM guildRealm;
    public int guildMemberCount;
    public int bidCount;
}

/// <summary>How a guild stands in a siege.</summary>
public partial struct SiegeGuildStatus : ISerializer<SiegeGuildStatus>
{
    public long guildNo;
    public bool isDefeated;
    public int siegePointAccum;
    public int siegeLevel;
    public int resurrectTicket;
    public long commanderCharNo;
}

/// <summary>What a player did in a siege.</summary>
public partial struct SiegePlayerRecord : ISerializer<SiegePlayerRecord>
{
    public long charNo;
    public uint charIndex;
    public string charNick;
    public int killPointPlayer;
    public int killPointObject;
    public int killedCount;
    public int killAssistCount;
    public int amountDamage;
    public int amountHeal;
}

/// <summary>A guild's reinforcement and when it last changed.</summary>
public partial struct SiegeActiveInfoRef : ISerializer<SiegeActiveInfoRef>
{
    public int lastUpdateTime;
    public SiegeActiveInfo activeInfo;
}

/// <summary>A reinforcement that a guild brings into a siege.</summary>
public partial struct SiegeWarCreateActiveInfo : ISerializer<SiegeWarCreateActiveInfo>
{
    public long guildNo;
    public SiegeActiveInfo activeInfo;
}

/// <summary>What a siege begins with: its castle, who holds it and who attacks.</summary>
public partial struct SiegeWarCreateMatchingInfo : ISerializer<SiegeWarCreateMatchingInfo>
{
    public int siegeIndex;
    public int scheduleIndex;
    public long ownerGuildNo;
    public string ownerGuildName;
    public int ownerGuildLevel;
    public E_REALM ownerGuildRealm;
    public SiegeOffenceGuildInfo[] offenseGuildList;
    public SiegeWarCreateActiveInfo[] siegeWarcreateActiveInfoList;
}

/// <summary>What a player did in a skirmish.</summary>
public partial struct SiegeSkirmishPlayerInfo : ISerializer<SiegeSkirmishPlayerInfo>
{
    public E_REALM realm;
    public ulong charNo;
    public uint charIndex;
    public string charNick;
    public int playScore;
    public int killCountPlayer;
    public int killCountSiegeTower;
    public int killCountSiegeWeapon;
    public int killCountMineral;
}
