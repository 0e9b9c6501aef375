/// <summary>Whether a player enters a raid as one of its party, or only to help others: with a support ticket, once his own are used up.</summary>
public static class RaidSupportHelper
{
    /// <summary>
    /// An event raid draws on its own ticket type, so ordinary raid tickets do not count for it. A
    /// map without a party raid or without rule data gives false.
    /// </summary>
    public static bool HasRaidTicket(int mapIndex) =>
        RaidOf(mapIndex) is { RuleData: { } rule } && HasTicket(rule.IsEvent ? E_TICKET_TYPE.EVENT_RAID : E_TICKET_TYPE.RAID);

    /// <summary>
    /// Needs two things: the raid itself must allow support, and a support ticket of the matching
    /// kind, event or ordinary, must be left.
    /// </summary>
    public static bool HasRaidSupportTicket(int mapIndex) => RaidOf(mapIndex) is { RuleData: { } rule, PartyRaidData.CanRaidSupport: true }
        && HasTicket(rule.IsEvent ? E_TICKET_TYPE.EVENT_RAID_SUPPORT : E_TICKET_TYPE.RAID_SUPPORT);

    public static bool HasGenocideTicket(int mapIndex) =>
        IndunRuleDataTable.instance.GetGenocideDungeonPairDataPair(mapIndex) is not null && HasTicket(E_TICKET_TYPE.GENOCIDE_DUNGEON);

    public static bool HasGenocideSupportTicket(int mapIndex) =>
        IndunRuleDataTable.instance.GetGenocideDungeonPairDataPair(mapIndex) is { GenocideDungeonData.IsActiveSupport: true } && HasTicket(E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT);

    /// <summary>
    /// The player's own ticket goes first. With 1 own and 3 support tickets this is false; with 0
    /// and 3 it is true; with 0 and 0 it is false again.
    /// </summary>
    public static bool CanRaidSupport(IndunTypes indunType, int mapIndex) => indunType switch
    {
        IndunTypes.GENOCIDE_DUNGEON => !HasGenocideTicket(mapIndex) && HasGenocideSupportTicket(mapIndex),
        IndunTypes.PartyRaid => !HasRaidTicket(mapIndex) && HasRaidSupportTicket(mapIndex),
        _ => false,
    };

    /// <summary>
    /// Modes without a case fall to Single, which GetIndunJoinType turns into a NORMAL join.
    /// </summary>
    public static IndunTypes GetIndunType(E_INDUN_ENTRY_MODE entryType) => entryType switch
    {
        E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY => IndunTypes.PartyRaid,
        E_INDUN_ENTRY_MODE.GENOCIDE_DUNGEON => IndunTypes.GENOCIDE_DUNGEON,
        _ => IndunTypes.Single,
    };

    public static IndunTypes GetIndunType(E_MATCH_TYPE matchType) => matchType switch
    {
        E_MATCH_TYPE.RAID_MATCH => IndunTypes.PartyRaid,
        E_MATCH_TYPE.GENOCIDE_DUNGEON_MATCH => IndunTypes.GENOCIDE_DUNGEON,
        _ => IndunTypes.Single,
    };

    /// <param name="isChatSupport">The player follows a call in the chat.</param>
    public static IndunJoinType GetIndunJoinType(E_INDUN_ENTRY_MODE entryMode, int mapIndex, bool isChatSupport) => GetIndunJoinType(GetIndunType(entryMode), mapIndex, isChatSupport);

    public static IndunJoinType GetIndunJoinType(E_MATCH_TYPE matchType, int mapIndex, bool isChatSupport) => GetIndunJoinType(GetIndunType(matchType), mapIndex, isChatSupport);

    /// <summary>
    /// A chat call is enough by itself and skips the ticket check, even if the player still has his
    /// own tickets. Single stays NORMAL even with a chat call.
    /// </summary>
    public static IndunJoinType GetIndunJoinType(IndunTypes indunType, int mapIndex, bool isChatSupport) =>
        indunType != IndunTypes.Single && (isChatSupport || CanRaidSupport(indunType, mapIndex)) ? IndunJoinType.SUPPORT : IndunJoinType.NORMAL;

    /// <summary>
    /// Drops a pair that lacks its PartyRaidData, so callers treat it like an unknown map.
    /// </summary>
    private static IndunRulePartyRaidDataPair? RaidOf(int mapIndex) => IndunRuleDataTable.instance.GetPartyRaidDataPair(mapIndex) is { PartyRaidData: not null } raid ? raid : null;

    private static bool HasTicket(E_TICKET_TYPE type) => DungeonAccess.Tickets.GetCount(type) > 0;
}
