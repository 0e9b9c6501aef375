// The hall of fame: what each guild did in each season.
public sealed partial class CastleWarInformation
{
    /// <summary>
    /// Derived from the list below, each season once, and refilled with it.
    /// </summary>
    private readonly List<int> m_SeasonHallOfFameList = [];
    private readonly List<SiegeWarHallOfFameInfo> m_SiegeWarHallOfFameInfoList = [];

    /// <summary>
    /// Max has no rule of its own: asking with it gives the season's entries unfiltered and in the
    /// order received.
    /// </summary>
    public enum HollOfFrameType { Defence = 0, Attack = 1, Bid = 2, Max = 3 }

    public XAction OnHallOfFame { get; } = new();

    /// <summary>
    /// Each packet replaces everything. The event comes last, so listeners find both lists
    /// complete.
    /// </summary>
    public void Recv_SC_SiegeWarHallOfFameInfoNoti(SC_SiegeWarHallOfFameInfoNoti packet)
    {
        m_SiegeWarHallOfFameInfoList.Clear();
        m_SiegeWarHallOfFameInfoList.AddRange(packet.siegeWarHallOfFameInfoList);
        m_SeasonHallOfFameList.Clear();
        m_SeasonHallOfFameList.AddRange(m_SiegeWarHallOfFameInfoList.Select(static info => info.seasonNo).Distinct());
        OnHallOfFame.DoEach();
    }

    /// <summary>
    /// Sorts in place, lowest season first, and hands out the field itself, so the next packet
    /// changes the list a caller still holds.
    /// </summary>
    public List<int> GetSeasonList()
    {
        m_SeasonHallOfFameList.Sort();
        return m_SeasonHallOfFameList;
    }

    /// <summary>The guilds that did so in a season at the castle that the page shows, the best first; null without any fame at all.</summary>
    public List<SiegeWarHallOfFameInfo>? GetSiegeWarHallOfFameInfoList(int seasonNo, HollOfFrameType type)
    {
        if (m_SiegeWarHallOfFameInfoList.Count == 0)
            return null;

        // Depends on the castle selected at this moment, so ask again after another is chosen. A
        // season without matches gives an empty list, not null.
        var infos = m_SiegeWarHallOfFameInfoList.FindAll(info => info.seasonNo == seasonNo && info.siegeIndex == UIPage_CastleWar.CastleInfoSelectIndex);
        // Later numbers only break ties. For bids participation leads: 5 participations with 1 bid
        // come before 4 with 3 bids.
        return type switch
        {
            HollOfFrameType.Defence => [.. infos.Where(static info => info.deffenseCount > 0).OrderByDescending(static info => (info.deffenseCount, info.participationCount, info.guildLevel))],
            HollOfFrameType.Attack => [.. infos.Where(static info => info.totalPlayerKillCount > 0)
                .OrderByDescending(static info => (info.totalPlayerKillCount, info.participationCount, info.guildLevel))],
            HollOfFrameType.Bid => [.. infos.Where(static info => info.bidCount > 0).OrderByDescending(static info => (info.participationCount, info.bidCount, info.guildLevel))],
            _ => infos,
        };
    }
}
