/// <summary>
/// The castle war as the player's client knows it: the castles and who holds, attacks and bids for them, and what the guild does for its
/// siege. The other parts have its phases, the way into a siege, the marks of what is new and the hall of fame.
/// </summary>
public sealed partial class CastleWarInformation
{
    private readonly Dictionary<long, string> m_SiegeWarGuildName = [];
    private bool m_IsDefenceGuild, m_IsBit, m_IsAttackGuild;
    private int m_MyGuildCastleIndexBefore;

    public enum E_CastleWarType { NONE = 0, War = 1, HonorWar = 2, MAX = 3 }

    public Dictionary<int, SiegeInfo> SiegeInfoDic { get; } = [];
    public Dictionary<long, SiegeBidInfo> BidInfoDic { get; } = [];

    /// <summary>The guilds that attack each castle, the best bid first.</summary>
    public Dictionary<int, List<SiegeOffenceGuildInfo>> SiegeDefenceGuildInfoDic { get; } = [];

    /// <summary>The reinforcements of each guild.</summary>
    public Dictionary<long, List<SiegeActiveInfo>> SiegeActiveInfoDic { get; } = [];
    public Dictionary<long, List<SiegeContributionInfo>> SiegeContributionInfoDic { get; } = [];

    /// <summary>An honour war when one realm holds every castle: then everybody may attack.</summary>
    public E_CastleWarType CastleWarType { get; private set; }

    /// <summary>The castle that the player's guild holds; 0 for none.</summary>
    public int MyGuildCastleIndex { get; private set; }

    /// <summary>The castle that it attacks; 0 for none.</summary>
    public int MyGuildAttackCastleIndex { get; private set; }

    /// <summary>How often in a row it has defended its castle.</summary>
    public int DefenceCount { get; private set; }

    /// <summary>The guild screen opens on <see cref="OrderGuildNo"/>.</summary>
    public bool UseOrderGuildShow { get; set; }

    /// <summary>-1 for the player's own.</summary>
    public long OrderGuildNo { get; set; }

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;
    private static long OwnGuild => Guild.IsJoinedGuild() ? Guild.Guild.guildNo : 0;

    /// <param name="initialize">For another character.</param>
    public void Clear(bool initialize)
    {
        m_IsEnteringCastleWar = false;
        if (!initialize)
            return;

        m_declinedRound = 0;
        SiegeInfoDic.Clear();
        BidInfoDic.Clear();
        SiegeDefenceGuildInfoDic.Clear();
        SiegeActiveInfoDic.Clear();
        SiegeContributionInfoDic.Clear();
        MatchingInfoDic.Clear();
        m_SiegeWarGuildName.Clear();
        (m_IsDefenceGuild, m_IsBit, m_IsAttackGuild) = (false, false, false);
        (MyGuildCastleIndex, m_MyGuildCastleIndexBefore, MyGuildAttackCastleIndex, DefenceCount) = (0, 0, 0, 0);
        (CastleWarType, ContentsType, m_ContentsTypeOld) = (E_CastleWarType.NONE, E_SIEGE_OPEN_CONTENTS_TYPE.NONE, E_SIEGE_OPEN_CONTENTS_TYPE.NONE);
        (SiegeHonorRewardInfo, MemberSiegeHonorRewardInfo) = (default, default);
        Seen.ClearCastleWarBid();
    }

    public void SetSiegeInfo(SiegeInfo info)
    {
        SiegeInfoDic[info.index] = info;
        SetGuildName(info.ownerGuildNo, info.ownerGuildName);
        IsDefenceGuild(true);
    }

    /// <param name="update">Looks at the castles anew.</param>
    public bool IsDefenceGuild(bool update)
    {
        if (!update)
            return m_IsDefenceGuild;

        var castles = SiegeInfoDic.Values;
        var own = OwnGuild > 0 ? castles.LastOrDefault(static castle => castle.ownerGuildNo == OwnGuild) : default;
        (m_IsDefenceGuild, MyGuildCastleIndex, DefenceCount) = (own.index != 0, own.index, own.streakWin);
        m_MyGuildCastleIndexBefore = OwnGuild > 0 ? castles.LastOrDefault(static castle => castle.preOwnerGuildNo == OwnGuild).index : 0;

        var first = castles.FirstOrDefault(static castle => castle.ownerGuildNo > 0);
        CastleWarType = castles.Count(castle => castle.ownerGuildNo > 0 && castle.ownerGuildRealm == first.ownerGuildRealm) switch
        {
            0 => E_CastleWarType.NONE,
            < 3 => E_CastleWarType.War,
            _ => E_CastleWarType.HonorWar,
        };
        return m_IsDefenceGuild;
    }

    /// <summary>The player's guild holds that castle.</summary>
    public bool IsDefenceGuild(int siegeIndex) => siegeIndex == MyGuildCastleIndex;

    /// <summary>It held it until the last siege.</summary>
    public bool IsBeforeDefenceGuild(int siegeIndex) => siegeIndex == m_MyGuildCastleIndexBefore;

    /// <param name="info">One without a guild ends all bids.</param>
    public void SetBidInfo(SiegeBidInfo info)
    {
        if (info.guildNo == 0)
            BidInfoDic.Clear();
        else
            BidInfoDic[info.guildNo] = info;
        IsBit(true);
    }

    /// <summary>The player's guild has made a bid.</summary>
    public bool IsBit(bool update)
    {
        if (update)
            m_IsBit = GetMyBitInfo().siegeIndex != 0;
        return m_IsBit;
    }

    public SiegeBidInfo GetMyBitInfo() => OwnGuild == 0 ? default : BidInfoDic.GetValueOrDefault(OwnGuild);

    public void SetSiegeOffenceGuildInfo(SC_SiegeOffenceGuildInfo packet)
    {
        SiegeDefenceGuildInfoDic.Clear();
        foreach (var castle in packet.siegeOffenceGuildList.GroupBy(static guild => guild.siegeIndex))
            SiegeDefenceGuildInfoDic[castle.Key] = [.. castle.OrderBy(static guild => guild.bidRank).ThenByDescending(static guild => guild.guildLevel)];
        foreach (var guild in packet.siegeOffenceGuildList)
            SetGuildName(guild.guildNo, guild.guildName);
        IsAttackGuild(true);
    }

    /// <inheritdoc cref="IsDefenceGuild(bool)"/>
    public bool IsAttackGuild(bool update)
    {
        if (update)
        {
            MyGuildAttackCastleIndex = OwnGuild == 0 ? 0 : SiegeDefenceGuildInfoDic.FirstOrDefault(static castle => castle.Value.Exists(static guild => guild.guildNo == OwnGuild)).Key;
            m_IsAttackGuild = MyGuildAttackCastleIndex != 0;
        }
        return m_IsAttackGuild;
    }

    public bool IsAttackGuild(int siegeIndex) => siegeIndex == MyGuildAttackCastleIndex;

    public void SetSiegeActiveInfos(SC_GuildSiegeActive packet) => SiegeActiveInfoDic[packet.guildNo] = [.. packet.siegeActiveList];

    public void SetSiegeActiveInfo(SC_SiegeActiveReinforceDelivery packet)
    {
        if (OwnGuild != 0)
            Replace(SiegeActiveInfoDic, OwnGuild, packet.activeInfo, info => info.index == packet.activeInfo.index);
    }

    public void SetSiegeContributionInfos(SC_GuildSiegeContribution packet) => SiegeContributionInfoDic[packet.guildNo] = [.. packet.siegeActiveList];

    public void SetSiegeContributionInfo(SC_GuildSiegeContributionDelivery packet) =>
        Replace(SiegeContributionInfoDic, packet.guildNo, packet.contributionInfo, info => info.charNo == packet.contributionInfo.charNo);

    /// <summary>All zero for who has given nothing.</summary>
    public SiegeContributionInfo GetSiegeContributionInfo(long guildNo, long charNo) =>
        SiegeContributionInfoDic.GetValueOrDefault(guildNo)?.Find(info => info.charNo == charNo) ?? default;

    /// <summary>Who has given most comes first.</summary>
    public static int SortSiegeContributionInfo(SiegeContributionInfo a, SiegeContributionInfo b) =>
        (b.accumContributionCash, b.accumContributionCoin).CompareTo((a.accumContributionCash, a.accumContributionCoin));

    public void SetGuildName(long guildNo, string name) => m_SiegeWarGuildName[guildNo] = name;

    public string GetGuildName(long guildNo) => m_SiegeWarGuildName.GetValueOrDefault(guildNo, "");

    /// <param name="guildNo">-1 for the player's own, or for where he can join one.</param>
    public void ShowGuildUI(long guildNo)
    {
        if (UserDataStorage.ContentLimitInfo.Value.IsContentLock(E_CONTENT_TYPE.GUILD, 0, 0))
        {
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.GUILD, false);
            return;
        }

        (UseOrderGuildShow, OrderGuildNo) = (guildNo != -1 && guildNo != OwnGuild, guildNo);
        if (PacketFlow.TryGetScreen<UI_GuildSystem>(out _))
        {
            UseOrderGuildShow = false;
            UserDataStorage.GuildSearchInfo.Value.ReqGuildGuildSearchDetailInfo(OrderGuildNo, false);
        }
        else
            UIManager.instance.PageController.Open<UIPage_Guild>();
    }

    private static void Replace<T>(Dictionary<long, List<T>> lists, long guild, T info, Predicate<T> isOld)
    {
        if (!lists.TryGetValue(guild, out var list))
            lists.Add(guild, list = []);
        if (list.FindIndex(isOld) is >= 0 and var old)
            list.RemoveAt(old);
        list.Add(info);
    }
}
