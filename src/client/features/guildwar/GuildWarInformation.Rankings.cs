// The rankings of seasons and the records of the guild's members, as far as somebody has looked at them.
public sealed partial class GuildWarInformation
{
    private readonly GuildWarRankPages m_ranking = new(new GuildWarRankingComparer()), m_hallOfFame = new(new GuildWarHallOfFameBoardComparer());
    private readonly List<GuildWarPersonalRecord> m_guildWarPersonalRecordList = [];
    private readonly List<GuildMemberInformation> m_sortedMemberList = [];

    /// <summary>The ranking is to begin with the page on which the guild is.</summary>
    private bool m_sendGuildMine;

    public E_GUILD_MEMBER_SORT_TYPE GuildWarMemberSortType { get; private set; } = E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN;
    public E_GUILD_MEMBER_ORDER_TYPE GuildWarMemberOrderType { get; private set; }

    /// <summary>The player's guild in the ranking.</summary>
    public GuildWarSeasonBundleRankInfo GuildWarSeasonBundleRank { get; private set; }
    public GuildWarSeasonBundleRankInfo MyGuildHallOfFameBoardInfo { get; private set; }
    public int RankSeasonBundleIndex { get; private set; }
    public GuildWarRankPages Ranking => m_ranking;
    public GuildWarRankPages HallOfFame => m_hallOfFame;
    public int RankingListCount => m_ranking.Entries.Count;
    public int TotalRankingCount => m_ranking.TotalCount;

    public void RequestGuildWarSeasonBundleRank(int page)
    {
        (m_sendGuildMine, RankSeasonBundleIndex) = (false, 0);
        PacketFlow_Guild.Send_CS_GuildWarSeasonBundleRank(page);
    }

    public void RequestGuildWarSeasonBundleRankMine()
    {
        m_sendGuildMine = true;
        PacketFlow_Guild.Send_CS_GuildWarSeasonBundleRankMine();
    }

    /// <summary>-1 when it is not among those that have come.</summary>
    public int GetMineGuildIndex(long myGuildNo) => m_ranking.Entries.Index().FirstOrDefault(entry => entry.Item.guildNo == myGuildNo, (-1, default)).Index;

    /// <summary>The guild's members as they were sorted last.</summary>
    public IReadOnlyList<GuildMemberInformation> SortedMembers => m_sortedMemberList;

    public GuildMemberInformation? GetInfo(int index) => m_sortedMemberList.ElementAtOrDefault(index);

    /// <summary>All zero for who has fought in none.</summary>
    public GuildWarPersonalRecord GetPersonalRecord(long charNo) => m_guildWarPersonalRecordList.Find(record => record.charNo == charNo);

    public void ClearList()
    {
        m_ranking.Clear();
        m_hallOfFame.Clear();
    }

    public void SortGuildWarMemberList(E_GUILD_MEMBER_SORT_TYPE sortType)
    {
        GuildWarMemberOrderType = E_GUILD_MEMBER_ORDER_TYPE.ASC;
        SortGuildWarMemberList(sortType, order: false);
    }

    /// <param name="order">The player has pressed the key: the same one again turns the list round.</param>
    public void SortGuildWarMemberList(E_GUILD_MEMBER_SORT_TYPE sortType, bool order)
    {
        if (order)
        {
            GuildWarMemberOrderType = sortType == GuildWarMemberSortType && GuildWarMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.ASC ? E_GUILD_MEMBER_ORDER_TYPE.DESC : E_GUILD_MEMBER_ORDER_TYPE.ASC;
            GuildWarMemberSortType = sortType;
        }

        m_sortedMemberList.Clear();
        if (sortType == E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_BATTLE)
        {
            var byStrength = new GuildWarMemberComparer_Battle();
            m_sortedMemberList.AddRange(Guild.MemberList.OrderBy(static member => member.charNo == Guild.Guild.masterCharNo ? 0 : Guild.IsGuildSubMaster(member.charNo) ? 1 : 2)
                .ThenBy(static member => member, byStrength));
        }
        else
        {
            m_sortedMemberList.AddRange(Guild.MemberList);
            if (ComparerOf(sortType) is { } comparer)
                m_sortedMemberList.Sort(comparer);
        }
        if (GuildWarMemberOrderType == E_GUILD_MEMBER_ORDER_TYPE.DESC)
            m_sortedMemberList.Reverse();
    }

    private static GuildWarRecordComparer? ComparerOf(E_GUILD_MEMBER_SORT_TYPE sortType) => sortType switch
    {
        E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_JOIN => new GuildWarMemberComparer_Join(),
        E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_WIN => new GuildWarMemberComparer_Win(),
        E_GUILD_MEMBER_SORT_TYPE.GUILD_WAR_LOSE => new GuildWarMemberComparer_Lose(),
        _ => null,
    };
}
