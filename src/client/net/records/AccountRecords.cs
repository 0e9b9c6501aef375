public partial struct UserInfo : ISerializer<UserInfo>
{
    public long userNo;
    public byte realm;
    public byte restrictionReason;
    /// <summary>
    /// Unsigned, while deleteExpireEpoch in UserCharacterInfo is a signed int, so assigning one to
    /// the other needs a cast.
    /// </summary>
    public uint restrictionExpireEpochTime;
}

/// <summary>A character as the selection screen lists it.</summary>
public partial struct UserCharacterInfo : ISerializer<UserCharacterInfo>
{
    public long userNo;
    public long charNo;
    public uint characterIndex;
    public short uiOrder;
    public bool deleteReserved;
    /// <summary>
    /// At 32 bits it has no room for a present-day Unix time in milliseconds. Counted in seconds, a
    /// signed value reaches 2147483647, which falls in January 2038.
    /// </summary>
    public int deleteExpireEpoch;
    public byte restrictionReason;
    public bool restrictionBlocked;
}

/// <summary>What lists of friends, members and enemies show of a player who is online.</summary>
public partial struct UserInfoSummaryLive : ISerializer<UserInfoSummaryLive>
{
    /// <summary>
    /// userNo stands before charNo here and after it in CharacterInfoSummary. Both are long, so the
    /// compiler does not notice when a copy by position swaps them.
    /// </summary>
    public long userNo;
    public long charNo;
    public int gameServerIndex;
    public E_USER_SUMMARY_STATE summaryState;
    public long fieldSn;
    public uint mapIndex;
    public uint hostDisplayIndex;
    public long partyKey;
    public byte areaRealm;
    public byte areaState;
    public uint progressMainQuestGroup;
    public int charLv;
    public int charAtk;
    public int charDef;
    public uint arenaColosseumLeagueIndex;
    public int arenaColosseumRankScore;
    public uint arenaPvpLeagueIndex;
    public int arenaPvpRankScore;
    public int dimensionRaidCompletedStageGroupNo;
    public int dimensionRaidCompletedStageNo;
}

/// <summary>What everybody may know of a character, online or not.</summary>
public partial struct CharacterInfoSummary : ISerializer<CharacterInfoSummary>
{
    public long charNo;
    public long userNo;
    /// <summary>
    /// A reference inside a struct, so it is null rather than empty in a default value.
    /// </summary>
    public string charNick;
    /// <summary>
    /// An E_REALM here but a plain byte in UserInfo, so comparing the two takes a cast.
    /// </summary>
    public E_REALM realm;
    public bool deleted;
    public uint charIndex;
    public int charLv;
    public int charAtk;
    public int charDef;
    public int lastLogoutEpochTime;
    public long guildNo;
    public byte arenaColosseumLeague;
    public uint arenaColosseumLeagueIndex;
    public int arenaColosseumRankScore;
    public byte arenaPvpLeague;
    public uint arenaPvpLeagueIndex;
    public int arenaPvpRankScore;
    public E_TIER_ICON_SHOW_TYPE tierIconShowType;
}
