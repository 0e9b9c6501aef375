/// <summary>What the lists of members and of applicants know of a character.</summary>
public abstract class GuildCharacterInformation
{
    public long userNo { get; set; }
    public long charNo { get; set; }
    public string char_nick { get; set; } = "";
    public int charIndex { get; set; }
    public int charLevel { get; set; }
    public int charAtk { get; set; }
    public int charDef { get; set; }

    /// <summary>Seconds since 1970.</summary>
    public int lastLogoutEpochTime { get; set; }
    /// <summary>
    /// Set by a live update and cleared by SetOffline; a summary does not touch it.
    /// </summary>
    public bool isConnect { get; set; }
    public uint progressMainQuestGroup { get; set; }
    /// <summary>
    /// SetOffline leaves this and the other fields of place as they were, so look at isConnect
    /// before using them.
    /// </summary>
    public long m_FieldSn { get; set; }
    public int mapIndex { get; set; }
    public int m_HostDisplayIndex { get; set; }
    public long partyKey { get; set; }

    /// <summary>
    /// Added up anew on each read, so it follows every update: 1200 and 800 give 2000.
    /// </summary>
    public int BattlePoint => charAtk + charDef;

    /// <summary>
    /// Leaves userNo and charNo alone, so the caller must first have found the entry that the
    /// summary belongs to.
    /// </summary>
    public void Update(in CharacterInfoSummary summary)
    {
        (char_nick, charIndex, charLevel) = (summary.charNick, (int)summary.charIndex, summary.charLv);
        (charAtk, charDef, lastLogoutEpochTime) = (summary.charAtk, summary.charDef, summary.lastLogoutEpochTime);
    }

    /// <summary>
    /// The name, charIndex and last logout are not set here; they stay as the list or a summary
    /// left them.
    /// </summary>
    public virtual void Update(in UserInfoSummaryLive live)
    {
        // No flag is read for this: that a live record came at all means that the character is
        // online.
        isConnect = true;
        (charLevel, charAtk, charDef) = (live.charLv, live.charAtk, live.charDef);
        (progressMainQuestGroup, partyKey) = (live.progressMainQuestGroup, live.partyKey);
        (m_FieldSn, mapIndex, m_HostDisplayIndex) = (live.fieldSn, (int)live.mapIndex, (int)live.hostDisplayIndex);
    }

    /// <summary>Nothing is known of him that is online.</summary>
    public virtual void SetOffline() => (isConnect, progressMainQuestGroup) = (false, 0);
}

/// <summary>A member of a guild.</summary>
public sealed class GuildMemberInformation : GuildCharacterInformation
{
    public int joinEpochTime { get; set; }
    public int weeklyDonationPoint { get; set; }
    public int totalDonationPoint { get; set; }
    public int weeklyActivityPoint { get; set; }
    public int totalActivityPoint { get; set; }
    public int gameServerIndex { get; set; }
    /// <summary>
    /// Written only by a live update; SetInfo and SetOffline keep the last value.
    /// </summary>
    public uint colosseumLeagueIndex { get; set; }
    public int colosseumRankScore { get; set; }
    public E_GUILD_MEMBER_TYPE guildMemberType { get; set; }
    public int totalGuildWarPlayCount { get; set; }
    public int totalSiegeWarPlayCount { get; set; }
    public int DimensionRaidTopStageGroup { get; set; }
    public int DimensionRaidTopStage { get; set; }

    /// <summary>
    /// Fills the entry as offline and without a place. A live update has to come after it, or what
    /// that told is wiped out.
    /// </summary>
    public void SetInfo(in GuildMemberInfo info)
    {
        UpdateInfo(info);
        // Copied only here; UpdateInfo does not refresh it.
        joinEpochTime = info.joinEpochTime;
        SetOffline();
        (m_FieldSn, mapIndex, m_HostDisplayIndex, gameServerIndex) = (0, 0, 0, 0);
    }

    /// <summary>Keeps what is known of a member who is online.</summary>
    public void UpdateInfo(in GuildMemberInfo info)
    {
        (userNo, charNo, char_nick, charIndex) = (info.userNo, info.charNo, info.char_nick, info.charIndex);
        (charLevel, charAtk, charDef, lastLogoutEpochTime) = (info.charLevel, info.charAtk, info.charDef, info.lastLogoutEpochTime);
        (weeklyDonationPoint, totalDonationPoint) = (info.weeklyDonationPoint, info.totalDonationPoint);
        (weeklyActivityPoint, totalActivityPoint) = (info.weeklyActivityPoint, info.totalActivityPoint);
        (guildMemberType, totalGuildWarPlayCount, totalSiegeWarPlayCount) = (info.guildMemberType, info.totalGuildWarPlayCount, info.totalSiegeWarPlayCount);
    }

    /// <summary>
    /// Takes the notice's figures as the new totals and adds nothing: 30 followed by a notice of 45
    /// gives 45. It does not check whose notice it is, so the caller picks the member.
    /// </summary>
    public void UpdateInfo(SC_GuildActivityDelivery notice) => (weeklyActivityPoint, totalActivityPoint) = (notice.thisWeekActivityPoint, notice.totalActivityPoint);

    /// <summary>
    /// Wins, draws and defeats together: 3, 1 and 2 give 6. This replaces the count that came with
    /// the member list.
    /// </summary>
    public void UpdateInfo(GuildWarPersonalRecord record) => totalGuildWarPlayCount = record.win + record.draw + record.lose;

    public override void Update(in UserInfoSummaryLive live)
    {
        base.Update(live);
        (gameServerIndex, colosseumLeagueIndex) = (live.gameServerIndex, live.arenaColosseumLeagueIndex);
        // The live score counts from DefaultScore: if that were 1000, a live score of -50 would
        // give 950. Before the first live update the property is 0, not DefaultScore.
        colosseumRankScore = live.arenaColosseumRankScore + UserDataStorage.ArenaColosseumInfo.DefaultScore;
        (DimensionRaidTopStageGroup, DimensionRaidTopStage) = (live.dimensionRaidCompletedStageGroupNo, live.dimensionRaidCompletedStageNo);
    }
}

/// <summary>A character that has applied to the player's guild.</summary>
public sealed class GuildSupportInformation : GuildCharacterInformation
{
    public int reqTime { get; set; }

    /// <summary>
    /// As with members, this must run before the live update, since it resets presence and place.
    /// </summary>
    public void SetInfo(in GuildJoinReqRecvInfo info)
    {
        (userNo, charNo, char_nick, charIndex) = (info.userNo, info.charNo, info.char_nick, info.charIndex);
        (charLevel, charAtk, charDef) = (info.charLevel, info.charAtk, info.charDef);
        (reqTime, lastLogoutEpochTime) = (info.reqTime, info.lastLogoutEpochTime);
        SetOffline();
        (m_FieldSn, mapIndex, m_HostDisplayIndex, partyKey) = (0, 0, 0, 0);
    }
}
