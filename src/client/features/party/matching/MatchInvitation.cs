/*
 * Works out where a manual match's invitation leads, whether the invited player is short of
 * tickets, and which shop item to offer him. Of translates the server's match type and index into
 * a kind and a map, then builds the record in the branch for that kind. Contents with several
 * tickets, a support ticket or arena rules have a method of their own. Tickets are counted while
 * the record is built, so IsShort doesn't follow a later purchase; a new record is needed for
 * that.
 */
using static PartyMatchingManager;

/// <summary>What an invitation into a manual match means for the invited player: where it leads, and whether he can pay for it.</summary>
/// <param name="Kind">None for the contents that only the match result names.</param>
/// <param name="Prefix">Stands before the map's name.</param>
/// <param name="Offer">What the shop has for a player who is short of tickets.</param>
/// <param name="IsSupport">He comes to help, with a support ticket.</param>
public sealed record MatchInvitation(
    PartyMatchTypes Kind, int Map, string Prefix = "'", bool IsShort = false, ShopItemKey? Offer = null, bool IsSupport = false, ArenaRuleData? ArenaRule = null)
{
    private const string Quote = "'";

    /// <summary>
    /// Adds only the closing quote, so Prefix has to bring the opening one: Tag gives '[Title] and
    /// the whole reads '[Title]Name'. A map without scene data leaves the name empty.
    /// </summary>
    public string PlaceText => $"{Prefix}{SceneDataTable.instance.Get(Map)?.SceneName}{Quote}";

    private static IndunRuleDataTable Rules => IndunRuleDataTable.instance;

    public static MatchInvitation Of(SC_InviteManualMatch invitation)
    {
        var index = invitation.matchArgument.mapIndex;
        var kind = ConvertFromServerMatchType(invitation.matchArgument.matchType);
        // Some kinds send the index of a rule, which is replaced by that rule's map. Where there
        // is none, the index already is the map.
        var map = GetMapOfRule(kind, index) ?? index;
        // BattleField has no ticket check, so it is never short. Kinds without a branch, such as
        // HolyWar and DimensionRaid, keep their map but get None as their kind.
        return kind switch
        {
            PartyMatchTypes.Indun => OfDungeon(map),
            PartyMatchTypes.DungeonPartyRaid => OfRaid(map),
            PartyMatchTypes.GenocideDungeon => OfGenocideDungeon(map),
            PartyMatchTypes.ArenaPvp or PartyMatchTypes.ArenaColosseum => OfArena(kind, map, (int)invitation.colosseumRuleIndex),
            PartyMatchTypes.Infiltration => new(
                kind, map, Tag(TextEnum.MESSAGE_UIPageList_20), Lacks(E_TICKET_TYPE.INFILTRATION, InfiltrationDataTable.instance.Get(map)?.RequireTickets),
                ShopItemKey.BuyTicketInfiltration),
            PartyMatchTypes.EternalSanctum_Guild => new(kind, map, Quote, Lacks(E_TICKET_TYPE.TOWER_GUILD, 1)),
            PartyMatchTypes.GuildDungeon => new(
                kind, map, Quote, Lacks(E_TICKET_TYPE.GUILD_DUNGEON, Rules.GetGuildDungeonDataPair(map)?.RuleData?.TicketCountPerEnter), ShopItemKey.BuyTicketGuildDungeon),
            PartyMatchTypes.SiegeSkirmish => new(kind, map, Quote, Lacks(E_TICKET_TYPE.SIEGE_SKIRMISH, 1)),
            PartyMatchTypes.BattleField => new(kind, map),
            _ => new(PartyMatchTypes.None, map),
        };
    }

    private static MatchInvitation OfDungeon(int map)
    {
        // One kind covers dungeons with different tickets, so the map decides the ticket, and the
        // ticket decides title and shop item.
        var ticket = GetTicketType(PartyMatchTypes.Indun, map);
        var (title, offer) = ticket switch
        {
            E_TICKET_TYPE.EVENT_ELITE_DUNGEON => (TextEnum.UI_EVENT_DUNGEON_24, ShopItemKey.BuyTicketEventAttributeDungeon),
            E_TICKET_TYPE.HOLY_DUNGEON => (TextEnum.HOLYWAR_TEXT_Dungeon_1, ShopItemKey.BuyTicketHolyWar),
            _ => (TextEnum.MESSAGE_UIPageList_23, ShopItemKey.BuyTicketEliteDungeon),
        };
        return new(PartyMatchTypes.Indun, map, Tag(title), Lacks(ticket, Rules.GetItemFromPool(map)?.TicketCountPerEnter), offer);
    }

    private static MatchInvitation OfRaid(int map)
    {
        var ticket = GetTicketType(PartyMatchTypes.DungeonPartyRaid, map);
        var (supportTicket, offer) = ticket == E_TICKET_TYPE.EVENT_RAID
            ? (E_TICKET_TYPE.EVENT_RAID_SUPPORT, ShopItemKey.BuyTicketEventRaidDungeon)
            : (E_TICKET_TYPE.RAID_SUPPORT, ShopItemKey.BuyTicketDungeonPartyRaid);
        var isShort = Lacks(ticket, Rules.GetPartyRaidDataPair(map)?.RuleData?.TicketCountPerEnter);
        // Support is a fallback: the raid's own ticket comes first. With a price of 1, no raid
        // ticket and one support ticket, the player is a supporter and not short; without the
        // support ticket he is short. The offer remains the raid's own ticket either way.
        var isSupport = isShort && !Lacks(supportTicket, 1);
        return new(PartyMatchTypes.DungeonPartyRaid, map, Quote, isShort && !isSupport, offer, isSupport);
    }

    private static MatchInvitation OfGenocideDungeon(int map)
    {
        var price = Rules.GetItemFromPool(map)?.TicketCountPerEnter;
        var isShort = Lacks(E_TICKET_TYPE.GENOCIDE_DUNGEON, price);
        // Unlike a raid, the dungeon's rule must allow support, and the support ticket costs the
        // same price as the normal one, not a fixed 1.
        var isSupport = isShort && GenocideDungeonRuleDataTable.instance.GetItemFromPool(map) is { IsActiveSupport: true } &&
            !Lacks(E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT, price);
        return new(PartyMatchTypes.None, map, Quote, isShort && !isSupport, ShopItemKey.BuyTicketGenocideDungeon, isSupport);
    }

    /// <summary>
    /// The two arenas keep their rules and season in different tables and stores; the tuple brings
    /// both to common types, so that one check serves them. An index without a rule gives a null
    /// rule, and then no shop item is offered.
    /// </summary>
    private static MatchInvitation OfArena(PartyMatchTypes kind, int map, int ruleIndex)
    {
        (ArenaRuleData? rule, ArenaSeason season, ShopItemKey offer) = kind == PartyMatchTypes.ArenaPvp
            ? ((ArenaRuleData?)ArenaPVPRuleDataTableAdapter.instance.Get(ruleIndex), (ArenaSeason)UserDataStorage.ArenaPvpInfo.SeasonInfo.Value, ShopItemKey.BuyTicketArenaPVP)
            : (ArenaColosseumRuleDataTableAdapter.instance.Get(ruleIndex), UserDataStorage.ArenaColosseumInfo.SeasonInfo.Value, ShopItemKey.BuyTicketArenaColosseum);
        return new(kind, map, Quote, !season.CheckEnoughTicketOrCoin(rule), rule is null ? null : offer, ArenaRule: rule);
    }

    private static string Tag(TextEnum content) => $"{Quote}[{content.Text()}]";

    /// <summary>
    /// A null price compares as false, so content without a known price never counts as short.
    /// Otherwise 2 tickets at a price of 3 are too few, and 3 are enough.
    /// </summary>
    private static bool Lacks(E_TICKET_TYPE ticket, int? price) => CountOwnTickets(ticket) < price;
}
