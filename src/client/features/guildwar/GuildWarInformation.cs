/// <summary>
/// What the client knows of its guild's wars: for which it has applied, whom it meets, how the last two seasons went, and the rankings
/// as far as they have been looked at.
/// </summary>
public sealed partial class GuildWarInformation
{
    private readonly Dictionary<long, GuildWarCommander[]> m_GuildWarCommanderInfos = [];

    /// <summary>For which war the guild has applied last.</summary>
    public GuildWarReqInfo GuildWarInfo { get; private set; }

    /// <summary>The war that the guild is paired for.</summary>
    public GuildWarMatchingInfo GuildWarMatchInfo { get; private set; }

    /// <summary>Lets the player in who was invited; 0 for none.</summary>
    public long JoinKeyHostIndex { get; private set; }

    /// <summary>The player's last rewards by <see cref="GuildWarRewardType"/>; null until the server has told them.</summary>
    public GuildWarRewardRecvInfo[]? GuildWarRewardInfo { get; private set; }
    public SC_GuildWarMatchupDataDetail? GuildWarMatchupDataDetailPacket { get; private set; }
    public int PreSeasonbundleRank { get; private set; }
    public int NowSeasonBundleRating { get; private set; }
    public int NowSeasonBundleIndex { get; private set; }

    /// <summary>In real time; until then nobody can be called again.</summary>
    public float AllInviteRemainTime { get; set; }

    public XAction<long, IReadOnlyList<GuildWarCommander>?> OnGuildWarCommanderChanged { get; } = new();

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    /// <summary>The guild is paired for the war that it has applied for.</summary>
    private bool IsMatchedAsApplied => GuildWarMatchInfo is { season: >= 1, round: not 0, inning: not 0 } match && IsApplied(match.season, match.round, match.inning);

    public bool IsApplied(int season, int round, int inning) => (GuildWarInfo.reqSeason, GuildWarInfo.reqRound, GuildWarInfo.reqInning) == (season, round, inning);

    /// <summary>The guild has not applied for this inning, or has fought it already.</summary>
    public bool CanRequestJoin() => !IsApplied(CurSeasonIndex, CurRoundIndex, m_curInning)
        || (GuildWarMatchInfo is { state: GuildWarMatchupState.MATCH_FINISHED } match && IsApplied(match.season, match.round, match.inning));

    /// <summary>The player may apply now, and his guild can pay for it.</summary>
    public bool CanRequstJoinAndTime() => Guild.ChecktGuildAuth() && CanRequestJoin() && GuildWarTimeTableDataTable.instance.GetCurrentData() is { } window
        && window.CloseDate >= Now && Guild.Guild.gold >= window.GuildGoldCost;

    /// <summary>The player may enter the guild's battle now.</summary>
    public bool CanBattleJoin()
    {
        var match = GuildWarMatchInfo;
        if (!IsMatchedAsApplied || match.state == GuildWarMatchupState.MATCH_FINISHED)
            return false;
        return match.joinableState switch
        {
            GuildWarJoinableState.READY_MASTER when Guild.ChecktGuildAuthMaster() => true,
            GuildWarJoinableState.READY_SUBMASTER when Guild.ChecktGuildAuth() => true,
            GuildWarJoinableState.READY_ALL or GuildWarJoinableState.MATCH_ALL => true,
            _ => match.state == GuildWarMatchupState.MATCH_IN_PLAY || JoinKeyHostIndex > 0,
        };
    }

    /// <summary>The battle that the guild is paired for has begun, or those who fight in it gather.</summary>
    public bool IsPlaying() => GuildWarMatchInfo.state is not (GuildWarMatchupState.REQ or GuildWarMatchupState.MATCH_FINISHED);

    /// <summary>Whom the guild meets is known, and the battle not over.</summary>
    public bool KnowsEnemy() => IsMatchedAsApplied && IsPlaying();

    public void SetJoinKeyHostIndex(long key)
    {
        if (key > 0)
            JoinKeyHostIndex = key;
    }

    public void ClearJoinKeyHostIndex() => JoinKeyHostIndex = 0;

    /// <summary>Forgets what belongs to one battle.</summary>
    public void Clear()
    {
        ClearJoinKeyHostIndex();
        GuildWarMatchupDataDetailPacket = null;
        m_GuildWarCommanderInfos.Clear();
    }

    /// <summary>Forgets everything, for a character who has no guild or another one.</summary>
    public void ClearGuildWarInfo()
    {
        Clear();
        ClearList();
        (GuildWarMemberSortType, GuildWarMemberOrderType) = (E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN, E_GUILD_MEMBER_ORDER_TYPE.ASC);
        (GuildWarMatchInfo, GuildWarInfo, GuildWarSeasonBundleRank) = (default, default, default);
        m_guildWarMatchupDataList.Clear();
        m_preSeasonMatchupDataList.Clear();
        m_guildWarPersonalRecordList.Clear();
        (NowSeasonBundleRating, PreSeasonbundleRank, CurSeasonIndex) = (0, 0, 0);
        GuildWarRewardInfo = null;
        (RewardType, RankReward) = (GuildWarRewardType.MAX, false);
        Array.Clear(ShowRewardPopup);
    }

    /// <summary>Null when nothing is known of that guild's.</summary>
    public IReadOnlyList<GuildWarCommander>? GetGuildWarCommanders(long guildNumber) => m_GuildWarCommanderInfos.GetValueOrDefault(guildNumber);

    /// <param name="guildNumber">0 for any.</param>
    public GuildWarCommanderType GetGuildWarCommanderType(long characterNumber, long guildNumber)
    {
        foreach (var (guild, commanders) in m_GuildWarCommanderInfos)
        {
            foreach (var commander in commanders)
            {
                if (commander.charNo == characterNumber && (guildNumber == 0 || guildNumber == guild))
                    return commander.commanderType;
            }
        }
        return GuildWarCommanderType.NONE;
    }
}
