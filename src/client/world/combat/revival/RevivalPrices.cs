using SceneType = SceneData.SceneType;

/// <summary>
/// What the common configuration says of standing up on the spot. Where a scene's own rule row decides, the caller asks that.
/// </summary>
public sealed class RevivalPrices(Func<string, CommonConfigData?> config)
{
    public const int TicketItemIndex = 3000700, NoLimit = -1;

    public int PenaltySeconds => Number("RevivalPenaltySecondsAfterUseTicket");

    /// <param name="revivalsInPenalty">Those in a row while the penalty time runs; 0 outside it.</param>
    public int GetTickets(SceneType scene, int revivalsInPenalty) => scene switch
    {
        SceneType.EternalSanctum or SceneType.EternalSanctum_Guild or SceneType.GenocideDungeon or SceneType.HolyWar => int.MaxValue,
        SceneType.GuildWar => (int)Math.Pow(revivalsInPenalty + 1, config("RevivalSquareCountPerRevivalCountOnGuildWar")?.FloatValue ?? 0),
        _ => Number("RevivalTicketUseCountAtFirst") +
            Math.Max(revivalsInPenalty, 0) * Number("RevivalMultiplyCountPerRevivalCountInPenaltyTime"),
    };

    /// <summary>The price for one who lacks the tickets.</summary>
    /// <param name="revivalsInRow">In a raid only those that he has paid for.</param>
    public int GetCash(SceneType scene, int tickets, int revivalsInRow, bool isRankedArena = false) => scene switch
    {
        SceneType.ArenaColosseum => Number(
            isRankedArena ? "RevivalCharCashAmountPerRevivalTicketOnArenaRanked" : "RevivalCharCashAmountPerRevivalTicketOnArenaNormal"),
        SceneType.GuildWar => tickets * Number("RevivalCharCashAmountPerRevivalTicketOnGuildWar"),
        SceneType.DungeonPartyRaid => (revivalsInRow + 1) * Number("RevivalCharCashAmountPerRevivalTicket"),
        SceneType.GuildDungeon => Number("GuildDungeonRevivalRuby") + revivalsInRow * Number("GuildDungeonRevivalRubyIncrease"),
        SceneType.EternalSanctum => Number("TowerRevivalRuby"),
        SceneType.EternalSanctum_Guild => Number("TowerGuildRevivalRuby") + revivalsInRow * Number("TowerGuildRevivalRubyIncrease"),
        _ => tickets * Number("RevivalCharCashAmountPerRevivalTicket"),
    };

    /// <summary>How many in a row are allowed; in a raid, beyond the free ones.</summary>
    public int GetLimit(SceneType scene, bool isRankedArena = false) => scene switch
    {
        SceneType.Field => Number("RevivalMaxImmediateRevivalCountOnField"),
        SceneType.Dungeon => Number("RevivalMaxImmediateRevivalCountOnIndun"),
        SceneType.ArenaColosseum => Number(
            isRankedArena
                ? "RevivalMaxImmediateRevivalCountPerRoundOnArenaRanked"
                : "RevivalMaxImmediateRevivalCountPerRoundOnArenaNormal"),
        SceneType.GuildWar => Number("RevivalMaxImmediateRevivalCountOnGuildWar"),
        SceneType.SpecialDungeon => Number("RevivalMaxImmediateRevivalCountOnWeekDay"),
        SceneType.EternalSanctum => Number("TowerRevivalCount"),
        SceneType.EternalSanctum_Guild => Number("TowerGuildRevivalCount"),
        SceneType.GuildDungeon => Number("GuildDungeonRevivalCount"),
        SceneType.BattleField or SceneType.GenocideDungeon or SceneType.HolyWar or SceneType.DungeonPartyRaid => NoLimit,
        _ => 0,
    };

    private int Number(string key) => config(key)?.IntValue ?? 0;
}
