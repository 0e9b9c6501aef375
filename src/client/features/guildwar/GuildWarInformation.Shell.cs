public partial class GuildWarInformation
{
    public bool CanBattleJoin() => false;

    public bool CanRequestJoin() => false;

    public bool CanRequstJoinAndTime() => false;

    /// <summary>
    /// Constantly false, so nothing that asks here ever waits for a pairing.
    /// </summary>
    public bool IsMatching => false;

    public int CurSeasonIndex => 0;

    public GuildWarTimeTableData? GuildTimeTable => null;

    /// <summary>
    /// MAX sizes the reward arrays in the packets and is no reward type itself, so here it stands
    /// for no reward.
    /// </summary>
    public GuildWarRewardType RewardType => GuildWarRewardType.MAX;

    public bool RankReward => false;

    public void UpdateReward() { }

    /// <summary>
    /// Hands back an empty text and not null, so a caller can show it as it is.
    /// </summary>
    public void GetGuildWarRemainTime(out string text) => text = "";

    public void SetPreSeasonBundleRank(int rank) { }

    public void ClearGuildWarInfo() { }

    public void ClearList() { }

    public XAction<long, IReadOnlyList<GuildWarCommander>?> OnGuildWarCommanderChanged { get; } = new();

    /// <summary>
    /// Null for every guild number, so callers must check before they walk the list.
    /// </summary>
    public IReadOnlyList<GuildWarCommander>? GetGuildWarCommanders(long guildNumber) => null;

    public GuildWarCommanderType GetGuildWarCommanderType(long characterNumber, long guildNumber) => GuildWarCommanderType.NONE;
}
