public static partial class UtilCode
{
    /// <summary>The currency that a price of this type is paid with; none for those that no currency stands for.</summary>
    public static CurrencyType ConvertToCurrencyType(E_PRICE_TYPE priceType) => priceType switch
    {
        E_PRICE_TYPE.COIN => CurrencyType.Gold,
        E_PRICE_TYPE.CASH or E_PRICE_TYPE.CHAR_CASH => CurrencyType.CharacterCash,
        E_PRICE_TYPE.HONOR => CurrencyType.HonorPoint,
        E_PRICE_TYPE.OPAL => CurrencyType.Opal,
        E_PRICE_TYPE.USER_CASH => CurrencyType.UserCash,
        E_PRICE_TYPE.GUILD_MARK => CurrencyType.GuildMark,
        E_PRICE_TYPE.EMERALD => CurrencyType.Emerald,
        E_PRICE_TYPE.SAPPHIRE => CurrencyType.Sapphire,
        E_PRICE_TYPE.SIEGE_WAR_POINT => CurrencyType.SiegeWarPoint,
        E_PRICE_TYPE.ITEM_COIN => CurrencyType.ItemCoin,
        _ => CurrencyType.None,
    };

    /// <param name="value">The kind of ticket, for a ticket.</param>
    public static CurrencyType ConvertToCurrencyType(E_REWARD_TYPE rewardType, int value) => rewardType switch
    {
        E_REWARD_TYPE.COIN => CurrencyType.Gold,
        E_REWARD_TYPE.CHAR_CASH => CurrencyType.CharacterCash,
        E_REWARD_TYPE.HONOR => CurrencyType.HonorPoint,
        E_REWARD_TYPE.OPAL => CurrencyType.Opal,
        E_REWARD_TYPE.USER_CASH => CurrencyType.UserCashPaid,
        E_REWARD_TYPE.USER_CASH_BONUS => CurrencyType.UserCashFree,
        E_REWARD_TYPE.GUILD_MARK => CurrencyType.GuildMark,
        E_REWARD_TYPE.RELIC_PIECE => CurrencyType.RelicPiece,
        E_REWARD_TYPE.EMERALD => CurrencyType.Emerald,
        E_REWARD_TYPE.SAPPHIRE => CurrencyType.Sapphire,
        E_REWARD_TYPE.GUILD_SHARE_GOLD => CurrencyType.ShareGuild_Gold,
        E_REWARD_TYPE.GUILD_SHARE_RELIC => CurrencyType.ShareGuild_Relic,
        E_REWARD_TYPE.GUILD_SHARE_EMERALD => CurrencyType.ShareGuild_Emerald,
        E_REWARD_TYPE.SIEGE_WAR_POINT => CurrencyType.SiegeWarPoint,
        E_REWARD_TYPE.TICKET => ConvertToCurrencyType((E_TICKET_TYPE)value),
        _ => CurrencyType.None,
    };

    /// <summary>
    /// The way through the reward type is no substitute for converting a price to its currency
    /// directly. USER_CASH becomes the reward USER_CASH, which the reward overload turns into
    /// UserCashPaid, while the price overload gives UserCash. ITEM_COIN has a currency but no
    /// reward here, so it ends as NONE; ARENA_COIN has a reward but no currency. CASH and CHAR_CASH
    /// fall together in CHAR_CASH, so the price cannot be told from the result.
    /// </summary>
    public static E_REWARD_TYPE ConvertToRewardType(E_PRICE_TYPE priceType) => priceType switch
    {
        E_PRICE_TYPE.COIN => E_REWARD_TYPE.COIN,
        E_PRICE_TYPE.CASH => E_REWARD_TYPE.CHAR_CASH,
        E_PRICE_TYPE.CHAR_CASH => E_REWARD_TYPE.CHAR_CASH,
        E_PRICE_TYPE.HONOR => E_REWARD_TYPE.HONOR,
        E_PRICE_TYPE.OPAL => E_REWARD_TYPE.OPAL,
        E_PRICE_TYPE.USER_CASH => E_REWARD_TYPE.USER_CASH,
        E_PRICE_TYPE.ARENA_COIN => E_REWARD_TYPE.ARENA_COIN,
        E_PRICE_TYPE.GUILD_MARK => E_REWARD_TYPE.GUILD_MARK,
        E_PRICE_TYPE.EMERALD => E_REWARD_TYPE.EMERALD,
        E_PRICE_TYPE.SAPPHIRE => E_REWARD_TYPE.SAPPHIRE,
        E_PRICE_TYPE.SIEGE_WAR_POINT => E_REWARD_TYPE.SIEGE_WAR_POINT,
        _ => E_REWARD_TYPE.NONE,
    };

    /// <summary>Empty for the prices that have no name.</summary>
    public static string GetName(E_PRICE_TYPE priceType) => TextOrEmpty(priceType switch
    {
        E_PRICE_TYPE.COIN => TextEnum.PRICE_GOLD,
        E_PRICE_TYPE.CASH => TextEnum.PRICE_CASH,
        E_PRICE_TYPE.HONOR => TextEnum.PRICE_HONOR,
        E_PRICE_TYPE.OPAL => TextEnum.PRICE_OPAL,
        E_PRICE_TYPE.CHAR_CASH => TextEnum.PRICE_CHAR_CASH,
        E_PRICE_TYPE.USER_CASH => TextEnum.PRICE_USER_CASH,
        E_PRICE_TYPE.MONEY => TextEnum.PRICE_MONEY,
        E_PRICE_TYPE.EMERALD => TextEnum.PRICE_EMERALD,
        E_PRICE_TYPE.SIEGE_WAR_POINT => TextEnum.SKIRMISH_MSG_066,
        E_PRICE_TYPE.SAPPHIRE => TextEnum.PRICE_SAPPHIRE,
        _ => null,
    });

    /// <summary>
    /// Goes by way of the currency, so prices without one, such as MONEY and ARENA_COIN, are all
    /// looked up as CurrencyType.None. An ITEM_COIN price gets the icon listed for ItemCoin in the
    /// currency table, as no item index is known here; for the icon of the item itself, convert the
    /// price first and call the overload that takes priceSubType.
    /// </summary>
    public static string GetIconName(E_PRICE_TYPE priceType) => GetIconName(ConvertToCurrencyType(priceType));

    /// <summary>
    /// A currency without a row and a row without an icon name both give an empty string, so
    /// callers need no check for null. The table's instance must exist already: the null check
    /// begins only after GetCurrencyInfo. The overload with priceSubType also ends here for every
    /// currency but ItemCoin.
    /// </summary>
    public static string GetIconName(CurrencyType currencyType) => CurrencyInfoDataTable.instance.GetCurrencyInfo(currencyType)?.IconName ?? "";

    /// <param name="priceSubType">The item's index, where the currency is an item.</param>
    public static string GetIconName(CurrencyType currencyType, int priceSubType) => currencyType != CurrencyType.ItemCoin
        ? GetIconName(currencyType)
        : ItemDataTable.instance.TryGetValue(priceSubType, out var item) ? item.IconName : "";

    /// <summary>
    /// The nullable parameter lets GetName and ShowHelpConflict end their switches with null for a
    /// value that has no text. Null returns before the text table is touched. Only null counts as
    /// missing: a TextEnum whose number is zero is looked up like the others.
    /// </summary>
    private static string TextOrEmpty(TextEnum? text) => text is { } known ? TextDataTable.instance.GetText(known) : "";

    /// <summary>
    /// The reward overload comes here for TICKET, with its value cast to the enum. The cast checks
    /// nothing, so a number that no member stands for arrives as it is and ends as None instead of
    /// throwing. The names on the two sides do not always match: RAID gives DungeonPartyRaidTicket,
    /// TOWER_SINGLE gives EternalSanctumTicket_Single, and GENOCIDE_DUNGEON_SUPPORT gives
    /// GenocideDungeonRaid. A new kind of ticket needs an arm here, or its reward counts as having
    /// no currency.
    /// </summary>
    private static CurrencyType ConvertToCurrencyType(E_TICKET_TYPE ticket) => ticket switch
    {
        E_TICKET_TYPE.RAID => CurrencyType.DungeonPartyRaidTicket,
        E_TICKET_TYPE.ARENA_PVP => CurrencyType.ArenaTicket,
        E_TICKET_TYPE.QUEST => CurrencyType.QuestTicket,
        E_TICKET_TYPE.DUNGEON_CLEAR => CurrencyType.DungeonClearTicket,
        E_TICKET_TYPE.INFILTRATION => CurrencyType.InfiltrationTicket,
        E_TICKET_TYPE.DUNGEON => CurrencyType.DungeonTicket,
        E_TICKET_TYPE.ELITE_DUNGEON => CurrencyType.EliteDungeonTicket,
        E_TICKET_TYPE.ARENA_COLOSSEUM => CurrencyType.ColosseumTicket,
        E_TICKET_TYPE.TOWER_SINGLE => CurrencyType.EternalSanctumTicket_Single,
        E_TICKET_TYPE.TOWER_GUILD => CurrencyType.EternalSanctumTicket_Guild,
        E_TICKET_TYPE.GUILD_DUNGEON => CurrencyType.GuildDungeon,
        E_TICKET_TYPE.SIEGE_VISIT => CurrencyType.SiegeVisit,
        E_TICKET_TYPE.SIEGE_SKIRMISH => CurrencyType.SiegeSkirmish,
        E_TICKET_TYPE.GENOCIDE_DUNGEON => CurrencyType.GenocideDungeon,
        E_TICKET_TYPE.EVENT_ELITE_DUNGEON => CurrencyType.EventDungeonTicket,
        E_TICKET_TYPE.EVENT_RAID => CurrencyType.EventRaidTicket,
        E_TICKET_TYPE.RAID_SUPPORT => CurrencyType.DungeonPartyRaidSupportTicket,
        E_TICKET_TYPE.EVENT_RAID_SUPPORT => CurrencyType.EventDungeonPartyRaidSupportTicket,
        E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT => CurrencyType.GenocideDungeonRaid,
        E_TICKET_TYPE.HOLY_DUNGEON => CurrencyType.HolyDungeon,
        E_TICKET_TYPE.DAILY_QUEST_CLAER => CurrencyType.DailyQuestClearTicket,
        _ => CurrencyType.None,
    };
}
