/*
 * Keeps one guild record that several server messages fill piece by piece: each SetGuild overload
 * writes its own group of fields and leaves the rest alone. The questions about membership, roles
 * and floors read that same record, and the role checks compare it with the number of the selected
 * character. None of the setters here calls Notify, so whoever uses them has to see to it that
 * listeners are told. Leaving resets the stored preferences first, then clears the data and closes
 * the windows.
 */
using Engine;

/// <summary>
/// The player's own guild, as the server last told it: the guild and its news here, the members, applicants and greetings in the other
/// parts. Screens listen to <see cref="UserDataStorage.GuildInfo"/> and ask for changes by the operations named Request.
/// </summary>
public sealed partial class GuildInformation
{
    /// <summary>
    /// The news loaded so far, which may be fewer than m_iTotalNewsListCount says.
    /// </summary>
    private readonly List<GuildNews> m_guildNewsInfoList = [];
    /// <summary>
    /// Shared by all the setters and queries. Assigning it as a whole would lose what other
    /// messages brought, so only ClearGuildInfo does that.
    /// </summary>
    private GuildInfo m_guild;
    private int m_iTotalNewsListCount;

    /// <summary>All zero while the player is in no guild.</summary>
    public GuildInfo Guild => m_guild;

    /// <summary>As name plates show it.</summary>
    public string GuildDisplayName { get; private set; } = "";
    public string GuildCategoryString => m_guild.GetGuildCategoryString();

    /// <summary>The master has been away for long, and the candidate may take his place.</summary>
    public bool GuildMasterChangeable { get; private set; }
    /// <summary>
    /// Meaningful only while GuildMasterChangeable is true; withdrawing the candidate leaves the
    /// old value here.
    /// </summary>
    public CharacterInfoSummary GuildMasterCandidate { get; private set; }
    public int GuildMasterCandidateTotalDonationPoints { get; private set; }

    /// <summary>What the server has, not what is loaded.</summary>
    public int NewsTotalCount => m_iTotalNewsListCount;
    public int NewsListCount => m_guildNewsInfoList.Count;

    /// <summary>
    /// Read anew at each use, so the role checks follow a change of the selected character.
    /// </summary>
    private static long OwnNumber => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    public static GuildInfo EmptyGuildInfo() => default;

    /// <summary>
    /// A guild number of 0 means no guild. The check for the master relies on this, so that a
    /// cleared record cannot match.
    /// </summary>
    public bool IsJoinedGuild() => m_guild.guildNo != 0;

    public long GetGuildSerial() => m_guild.guildNo;

    /// <summary>The player is the master.</summary>
    public bool ChecktGuildAuthMaster() => IsJoinedGuild() && OwnNumber == m_guild.masterCharNo;

    /// <summary>The player is the master or a sub-master.</summary>
    public bool ChecktGuildAuth() => ChecktGuildAuthMaster() || IsGuildSubMaster(OwnNumber);

    /// <summary>
    /// The list of sub-masters may be null; comparing with true turns that into a plain no.
    /// </summary>
    public bool IsGuildSubMaster(long characterNumber) => m_guild.subMasters.members?.Exists(member => member.charNo == characterNumber) == true;

    /// <summary>
    /// For callers that have only the name. The comparison is exact, including upper and lower
    /// case.
    /// </summary>
    public bool IsGuildSubMaster(string characterNickname) => m_guild.subMasters.members?.Exists(member => member.charNick == characterNickname) == true;

    public int GetGuildSubMasterCount() => m_guild.subMasters.members?.Count ?? 0;

    public int GetAutoIndunTowerPickFloor() => m_guild.autoIndunTowerPickFloor;

    public int GetIndunTowerClearFloor() => m_guild.indunTowerClearFloor;

    public int GetIndunTowerChellengeFloor() => m_guild.indunTowerChellengeFloor;

    public bool IsAutoGuildWar() => m_guild.isAutoGuildWar;

    /// <summary>
    /// Looks only among the loaded news. With three loaded, index 2 gives an entry, while index 3
    /// returns false and a default value, which the caller must not show.
    /// </summary>
    public bool GetNewsInfo(int index, out GuildNews news)
    {
        var isLoaded = UtilCode.CheckListIndexIsValid(m_guildNewsInfoList.Count, index);
        news = isLoaded ? m_guildNewsInfoList[index] : default;
        return isLoaded;
    }

    /// <summary>
    /// Drops only the loaded entries. The server's total stays until ClearGuildInfo sets it to 0.
    /// </summary>
    public void NewsClear() => m_guildNewsInfoList.Clear();

    /// <summary>
    /// Copies field by field because the record also holds ranks, shares and the player's own
    /// flags, which this message does not bring. A field added to the message has to be added here
    /// too. Some names differ: memberCountMax becomes maxMemberCount, and relicPiece becomes relic.
    /// </summary>
    public void SetGuild(in GuildDetailInfo info)
    {
        (m_guild.guildNo, m_guild.guildName, m_guild.notice, m_guild.introduction) = (info.guildNo, info.guildName, info.notice, info.introduction);
        (m_guild.guildLevel, m_guild.guildExp, m_guild.guildExpMax, m_guild.guildCreateTime) = (info.guildLevel, info.guildExp, info.guildExpMax, info.guildCreateTime);
        (m_guild.masterUserNo, m_guild.masterCharNo, m_guild.masterCharNick) = (info.masterUserNo, info.masterCharNo, info.masterCharNick);
        (m_guild.subMasters, m_guild.realm, m_guild.categoryArr) = (info.subMasters, info.realm, info.categoryArr);
        (m_guild.joinType, m_guild.joinReqType) = (info.joinType, info.joinReqType);
        (m_guild.memberCount, m_guild.maxMemberCount, m_guild.gold, m_guild.relic) = (info.memberCount, info.memberCountMax, info.gold, info.relicPiece);
        (m_guild.guildJoinReqLimitLv, m_guild.guildJoinReqLimitArea) = (info.guildJoinReqLimitLv, info.guildJoinReqLimitArea);
        (m_guild.guildJoinRequestCount, m_guild.guildBuffPreset, m_guild.advertiseExpireTime) = (info.guildJoinRequestCount, info.guildBuffPreset, info.advertiseExpireTime);
        (m_guild.beforeGuildName, m_guild.guildNameChangeTime, m_guild.isNoticeHide) = (info.beforeGuildName, info.guildNameChangeTime, info.isNoticeHide);
        (m_guild.isAutoGuildWar, m_guild.autoIndunTowerPickFloor) = (info.isAutoGuildWar, info.autoIndunTowerPickFloor);
        (m_guild.indunTowerClearFloor, m_guild.indunTowerChellengeFloor) = (info.indunTowerClearFloor, info.indunTowerChellengeFloor);
        (m_guild.siegePoint, m_guild.siegeTaxCoin, m_guild.siegeTaxCash) = (info.siegePoint, info.siegeTaxCoin, info.siegeTaxCash);
        // Has to follow the copying, as it builds the text from the new guild name.
        RefreshDisplayName();
        // The raid count of the guild hall is not kept in this record but handed to its own
        // manager.
        GuildHallManager.instance.SetGuildHallRaidCount(info.guildHallRaidCount, info.guildHallRaidCountNextResetTime);
        // Guild data can be set while no player object exists; the character's copy of name and
        // number is then left alone.
        if (CharacterManager.instance is var characters && characters.Exists() && characters.Player is var player && player.Exists())
            (player.CharacterData.GuildName, player.CharacterData.GuildNo) = (info.guildName, info.guildNo);
    }

    /// <summary>
    /// Brings ranks, weekly totals and shares. Name, roles and stock are not touched.
    /// </summary>
    public void SetGuild(in GuildSubContentInfo info)
    {
        (m_guild.guildtotalRank, m_guild.guildWeeklyRank) = (info.totalRank, info.thisWeekRank);
        (m_guild.guildWeeklyPercent, m_guild.guildWeeklyGrade) = (info.thisWeekPercent, info.thisWeekGrade);
        (m_guild.lastWeekRank, m_guild.lastWeekRankPercent) = (info.lastWeekRank, info.lastWeekRankPercent);
        (m_guild.bestWeekRank, m_guild.bestWeekRankPercent) = (info.bestWeekRank, info.bestWeekRankPercent);
        m_guild.attendanceCountYesterdayTotal = info.attendanceCountYesterdayTotal;
        (m_guild.donationPointBeforeWeekTotal, m_guild.donationPointThisWeekTotal) = (info.donationPointBeforeWeekTotal, info.donationPointThisWeekTotal);
        (m_guild.activityPointBeforeWeekTotal, m_guild.activityPointThisWeekTotal) = (info.activityPointBeforeWeekTotal, info.activityPointThisWeekTotal);
        (m_guild.guildShareGoldLastWeek, m_guild.guildShareRelicLastWeek, m_guild.guildShareEmeraldLastWeek) =
            (info.guildShareGoldLastWeek, info.guildShareRelicLastWeek, info.guildShareEmeraldLastWeek);
        (m_guild.guildShareGoldThisWeek, m_guild.guildShareRelicThisWeek, m_guild.guildShareEmeraldThisWeek) =
            (info.guildShareGoldThisWeek, info.guildShareRelicThisWeek, info.guildShareEmeraldThisWeek);
    }

    /// <summary>
    /// These flags and daily donations concern the player himself but live in the same record as
    /// the guild's data.
    /// </summary>
    public void SetGuild(in GuildUserInfo info)
    {
        (m_guild.attendanceFlag, m_guild.attendanceRewardFlag) = (info.attendanceFlag, info.attendanceRewardFlag);
        (m_guild.donationRewardFlag, m_guild.activityRewardFlag) = (info.donationRewardFlag, info.activityRewardFlag);
        (m_guild.dayDonationGold, m_guild.dayDonationRelic) = (info.dayDonationGold, info.dayDonationRelic);
    }

    /// <summary>
    /// The values replace this week's shares and are not added to them, so the message has to carry
    /// totals. Last week's stay.
    /// </summary>
    public void SetGuild(SC_GuildShareMaterialAddDelivery notice) =>
        (m_guild.guildShareGoldThisWeek, m_guild.guildShareRelicThisWeek, m_guild.guildShareEmeraldThisWeek) =
        (notice.guildShareGold, notice.guildShareRelic, notice.guildShareEmerald);

    public void SetGuild(SC_GuildTowerInfoDelivery notice) =>
        (m_guild.indunTowerClearFloor, m_guild.indunTowerChellengeFloor) = (notice.indunTowerClearFloor, notice.indunTowerChellengeFloor);

    public void SetSiegePoint(long siegePoint) => m_guild.siegePoint = siegePoint;

    public void SetAutoIndunTowerPickFloor(int floor) => m_guild.autoIndunTowerPickFloor = floor;

    /// <summary>
    /// Does nothing unless the player is the master or a sub-master; SetGuild writes the same floor
    /// without that condition.
    /// </summary>
    public void UpdateindunTowerChellengeFloor(int floor)
    {
        if (ChecktGuildAuth())
            m_guild.indunTowerChellengeFloor = floor;
    }

    public void SetGuildMasterCandidate(in CharacterInfoSummary candidate, int totalDonationPoint) =>
        (GuildMasterChangeable, GuildMasterCandidate, GuildMasterCandidateTotalDonationPoints) = (true, candidate, totalDonationPoint);

    /// <summary>
    /// Lowers the flag only; candidate and points keep their old values until the next candidate or
    /// ClearGuildInfo.
    /// </summary>
    public void UnsetGuildMasterCandidate() => GuildMasterChangeable = false;

    /// <summary>Forgets everything, without telling the listeners.</summary>
    public void ClearGuildInfo()
    {
        (m_guild, GuildDisplayName, m_iTotalNewsListCount) = (default, "", 0);
        (GuildMasterChangeable, GuildMasterCandidate, GuildMasterCandidateTotalDonationPoints) = (false, default, 0);
        NewsClear();
        ClearMembers();
        ClearGreetings();
        // Raised after the fields are reset, so handlers that read the guild find it empty. The
        // listeners to GuildInfo are the ones not told.
        GuildManager.OnGuildRewardUpdate.DoEach();
        // Goes through the selected character's data, not the player object that SetGuild uses,
        // and is skipped when there is none.
        if (CharacterManager.instance is var characters && characters.Exists() && characters.GetSelectedCharacterObjectData() is { } data)
            (data.GuildName, data.GuildNo) = ("", 0);
    }

    /// <summary>The player is in the guild no longer.</summary>
    public void GuildLeave()
    {
        IndicatorManager.RankIndicatorInformation.RemoveReward(E_RANK_INDEX.WEEKLY_GUILD_HONOR_RANK);

        // Their keys hold the guild's name.
        GuildManager.AllClearPrefsData();
        // Must stay behind the reset of preferences. Their keys are built from the current name,
        // so once it is gone other keys would be written and the old ones would keep their values.
        GuildManager.instance.ClearGuildInfo();
        GuildWindows.CloseAll();
    }

    private static void Notify() => UserDataStorage.GuildInfo.NotifyValueChange(ParameterType.None);

    /// <summary>
    /// "Wolves" becomes "&lt;Wolves&gt;". An empty name would give "&lt;&gt;", which is why
    /// ClearGuildInfo sets the text itself.
    /// </summary>
    private void RefreshDisplayName() => GuildDisplayName = $"<{m_guild.guildName}>";
}
