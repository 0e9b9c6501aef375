/// <summary>A character in a list of friends, requests or candidates. Only its number is known until its summary arrives.</summary>
public class FriendInformation
{
    public long UserNumber;
    public long CharacterNumber;
    public string CharacterNick = "";
    /// <summary>
    /// Set by live data, and reset by FriendsContainer.UpdateLive for whoever is missing from the
    /// live list. A summary does not touch it.
    /// </summary>
    public bool isConnected;
    public bool m_isDeleted;
    public int characterIndex;
    public int characterLv;

    /// <summary>The last logout, in seconds since 1970; 0 when unknown.</summary>
    public int lastConnectTime;
    public int GameServerIndex;
    public long m_FieldSn;
    /// <summary>
    /// Stays -1 until live data has come, and keeps the last known map after the character goes
    /// offline.
    /// </summary>
    public int MapIndex = -1;
    public long PartyKey;
    public uint m_ProgressMainQuestGroup;
    /// <summary>
    /// Attack and defence are written by both updates, so the one that arrived last counts.
    /// </summary>
    public int m_CharacterAttack;
    public int m_CharacterDefence;
    public E_REALM m_Realm;
    public int m_ColosseumLeagueIndex;
    public int m_ColosseumRankScore;
    public int m_registTime;
    public int DimensionRaidTopStageGroup;
    public int DimensionRaidTopStage;

    /// <summary>The channel; below 1 where there is none.</summary>
    public int m_HostDisplayIndex;

    /// <summary>
    /// The number is not copied, because the caller has already found or created this entry by it.
    /// Connection and place are left alone.
    /// </summary>
    public void Update(in CharacterInfoSummary summary)
    {
        (UserNumber, CharacterNick, m_Realm, m_isDeleted) = (summary.userNo, summary.charNick, summary.realm, summary.deleted);
        (characterIndex, characterLv, lastConnectTime) = ((int)summary.charIndex, summary.charLv, summary.lastLogoutEpochTime);
        (m_CharacterAttack, m_CharacterDefence) = (summary.charAtk, summary.charDef);
    }

    public void Update(in UserInfoSummaryLive live)
    {
        // Being in the live list is itself the sign of being online; no separate flag is read.
        isConnected = true;
        (GameServerIndex, m_FieldSn, MapIndex, m_HostDisplayIndex) = (live.gameServerIndex, live.fieldSn, (int)live.mapIndex, (int)live.hostDisplayIndex);
        (PartyKey, m_ProgressMainQuestGroup) = (live.partyKey, live.progressMainQuestGroup);
        (m_CharacterAttack, m_CharacterDefence) = (live.charAtk, live.charDef);
        m_ColosseumLeagueIndex = (int)live.arenaColosseumLeagueIndex;
        // The live score is relative to the default one: with a default of 1000, a live score of
        // -50 is stored as 950.
        m_ColosseumRankScore = live.arenaColosseumRankScore + UserDataStorage.ArenaColosseumInfo.DefaultScore;
        (DimensionRaidTopStageGroup, DimensionRaidTopStage) = (live.dimensionRaidCompletedStageGroupNo, live.dimensionRaidCompletedStageNo);
    }
}
