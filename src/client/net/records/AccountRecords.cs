public struct UserInfo : ISerializer<UserInfo>
{
    public long userNo;
    public byte realm;
    public byte restrictionReason;
    public uint restrictionExpireEpochTime;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref realm);
        se.Serialize(ref restrictionReason);
        se.Serialize(ref restrictionExpireEpochTime);
    }
}

/// <summary>A character as the selection screen lists it.</summary>
public struct UserCharacterInfo : ISerializer<UserCharacterInfo>
{
    public long userNo;
    public long charNo;
    public uint characterIndex;
    public short uiOrder;
    public bool deleteReserved;
    public int deleteExpireEpoch;
    public byte restrictionReason;
    public bool restrictionBlocked;

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref characterIndex);
        se.Serialize(ref uiOrder);
        se.Serialize(ref deleteReserved);
        se.Serialize(ref deleteExpireEpoch);
        se.Serialize(ref restrictionReason);
        se.Serialize(ref restrictionBlocked);
    }
}

/// <summary>What lists of friends, members and enemies show of a player who is online.</summary>
public struct UserInfoSummaryLive : ISerializer<UserInfoSummaryLive>
{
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

    public void Serialize(Serializer se)
    {
        se.Serialize(ref userNo);
        se.Serialize(ref charNo);
        se.Serialize(ref gameServerIndex);
        PackHelper.Serialize(se, ref summaryState);
        se.Serialize(ref fieldSn);
        se.Serialize(ref mapIndex);
        se.Serialize(ref hostDisplayIndex);
        se.Serialize(ref partyKey);
        se.Serialize(ref areaRealm);
        se.Serialize(ref areaState);
        se.Serialize(ref progressMainQuestGroup);
        se.Serialize(ref charLv);
        se.Serialize(ref charAtk);
        se.Serialize(ref charDef);
        se.Serialize(ref arenaColosseumLeagueIndex);
        se.Serialize(ref arenaColosseumRankScore);
        se.Serialize(ref arenaPvpLeagueIndex);
        se.Serialize(ref arenaPvpRankScore);
        se.Serialize(ref dimensionRaidCompletedStageGroupNo);
        se.Serialize(ref dimensionRaidCompletedStageNo);
    }
}

/// <summary>What everybody may know of a character, online or not.</summary>
public struct CharacterInfoSummary : ISerializer<CharacterInfoSummary>
{
    public long charNo;
    public long userNo;
    public string charNick;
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

    public void Serialize(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref userNo);
        se.Serialize(ref charNick);
        PackHelper.Serialize(se, ref realm);
        se.Serialize(ref deleted);
        se.Serialize(ref charIndex);
        se.Serialize(ref charLv);
        se.Serialize(ref charAtk);
        se.Serialize(ref charDef);
        se.Serialize(ref lastLogoutEpochTime);
        se.Serialize(ref guildNo);
        se.Serialize(ref arenaColosseumLeague);
        se.Serialize(ref arenaColosseumLeagueIndex);
        se.Serialize(ref arenaColosseumRankScore);
        se.Serialize(ref arenaPvpLeague);
        se.Serialize(ref arenaPvpLeagueIndex);
        se.Serialize(ref arenaPvpRankScore);
        PackHelper.Serialize(se, ref tierIconShowType);
    }
}
