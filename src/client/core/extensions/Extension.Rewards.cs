/*
 * Finds the names and descriptions of rewards and tickets, and tells which rewards are shown as
 * one item. Both display methods take their text key from the same table of reward types, whose
 * ticket case passes on to a second table of ticket types. An entry is a pair of keys, where null
 * means that there is no such text. The callers treat null differently: a missing name throws,
 * except for the two types that are answered with an empty name beforehand, while a missing
 * description becomes an empty text. The list of single items is separate from the tables and has
 * to be kept up by itself.
 */
using static TextEnum;

namespace Brask;

// What rewards and tickets are called.
public static partial class Extension
{
    /// <summary>The reward is shown as one item.</summary>
    public static bool IsReturnSingleItem(this E_REWARD_TYPE type) => type is E_REWARD_TYPE.COIN or E_REWARD_TYPE.CHAR_CASH or E_REWARD_TYPE.ITEM
        or E_REWARD_TYPE.HONOR or E_REWARD_TYPE.INVEN_SLOT or E_REWARD_TYPE.RUNE_SLOT or E_REWARD_TYPE.EXP or E_REWARD_TYPE.TICKET
        or E_REWARD_TYPE.REWARD_CHARACTER_ITEM or E_REWARD_TYPE.CHARACTER_TITLE or E_REWARD_TYPE.BUFF_STATE or E_REWARD_TYPE.COSTUME_SLOT
        or E_REWARD_TYPE.PRESET_SLOT or E_REWARD_TYPE.MOONSTONE_INVEN_SLOT;

    /// <exception cref="DataNotFoundException">The type has no name.</exception>
    public static string ToDisplayString(this E_REWARD_TYPE type, E_TICKET_TYPE ticket) =>
        type is E_REWARD_TYPE.NONE or E_REWARD_TYPE.PET_INVEN_SLOT ? "" : TextsOf(type, ticket).Name?.Text()
            ?? throw new DataNotFoundException(typeof(E_REWARD_TYPE), type == E_REWARD_TYPE.TICKET ? $"{type}, {ticket}" : $"{type}");

    /// <summary>Empty for a type without a description.</summary>
    public static string ToDisplayDescString(this E_REWARD_TYPE type, E_TICKET_TYPE ticket) => TextsOf(type, ticket).Description?.Text() ?? "";

    /// <summary>
    /// The ticket matters only when the type is TICKET and is ignored otherwise: COIN gives
    /// REWARD_GOLD whatever ticket comes with it. A type that isn't listed falls to the default, a
    /// pair of two nulls, so its description is empty and asking for its name throws, unless
    /// ToDisplayString has answered before it looks here. A new reward type therefore needs an
    /// entry before its name is shown. Some types share keys, such as USER_CASH and
    /// USER_CASH_BONUS, so a changed text shows up under both.
    /// </summary>
    private static (TextEnum? Name, TextEnum? Description) TextsOf(E_REWARD_TYPE type, E_TICKET_TYPE ticket) => type switch
    {
        E_REWARD_TYPE.COIN => (REWARD_GOLD, REWARD_DESC_GOLD),
        E_REWARD_TYPE.CHAR_CASH => (MESSAGE_UI_CurrencyCollection_10, REWARD_DESC_CHARACTER_CASH),
        E_REWARD_TYPE.ITEM => (MESSAGE_Extension_03, null),
        E_REWARD_TYPE.REWARD_RANDOM => (MESSAGE_Extension_04, null),
        E_REWARD_TYPE.PACKAGE => (MESSAGE_Extension_05, null),
        E_REWARD_TYPE.HONOR => (MESSAGE_UI_CurrencyCollection_01, REWARD_DESC_HONOR),
        E_REWARD_TYPE.SELECT_PACKAGE => (MESSAGE_Extension_07, null),
        E_REWARD_TYPE.INVEN_SLOT => (MESSAGE_Extension_08, REWARD_DESC_INVEN_SLOT),
        E_REWARD_TYPE.RUNE_SLOT => (MESSAGE_Extension_09, REWARD_DESC_RUNE_SLOT),
        E_REWARD_TYPE.EXP => (REWARD_EXPERIENCE, REWARD_DESC_EXP),
        E_REWARD_TYPE.TICKET => TextsOf(ticket),
        E_REWARD_TYPE.REWARD_CHARACTER_ITEM => (MESSAGE_Extension_03, null),
        E_REWARD_TYPE.REWARD_RANDOM_SET => (MESSAGE_Extension_19, null),
        E_REWARD_TYPE.CHARACTER_TITLE => (MESSAGE_Extension_20, REWARD_DESC_CHARACTER_TITLE),
        E_REWARD_TYPE.OPAL => (MESSAGE_UI_CurrencyCollection_14, REWARD_DESC_OPAL),
        E_REWARD_TYPE.USER_CASH => (MESSAGE_UI_CurrencyCollection_15, REWARD_DESC_USER_CASH),
        E_REWARD_TYPE.GUILD_MARK => (GUILD_HARD_52, REWARD_DESC_GUILD_TOKEN),
        E_REWARD_TYPE.RELIC_PIECE => (GUILD_HARD_53, REWARD_DESC_RELIC_PIECE),
        E_REWARD_TYPE.COSTUME_SLOT => (EXTENSION_CUSTUME_SLOT, EXTENSION_COSTUME_INVEN_EXT),
        E_REWARD_TYPE.PRESET_SLOT => (UI_SHOP_PRESET_MSG_03, UI_SHOP_PRESET_MSG_04),
        E_REWARD_TYPE.EMERALD => (MESSAGE_UI_CurrencyCollection_22, REWARD_DESC_EMERALD),
        E_REWARD_TYPE.SAPPHIRE => (MESSAGE_UI_CurrencyCollection_24, REWARD_DESC_SAPPHIRE),
        E_REWARD_TYPE.GUILD_ACTIVITY_POINT => (GUILD_HARD_55, REWARD_DESC_RELIC_PIECE2),
        E_REWARD_TYPE.GUILD_SHARE_GOLD => (GUILD_REWARD_TEXT_01, REWARD_DESC_RELIC_PIECE3),
        E_REWARD_TYPE.GUILD_SHARE_RELIC => (GUILD_REWARD_TEXT_02, REWARD_DESC_RELIC_PIECE4),
        E_REWARD_TYPE.GUILD_SHARE_EMERALD => (GUILD_REWARD_TEXT_03, REWARD_DESC_RELIC_PIECE5),
        E_REWARD_TYPE.SIEGE_WAR_POINT => (SKIRMISH_MSG_066, Siege_Point_Message01),
        E_REWARD_TYPE.MOONSTONE_INVEN_SLOT => (UI_MOONSTONE_MSG_69, REWARD_DESC_MOONSTONE_SLOT),
        E_REWARD_TYPE.SOUL_ITEM_INVEN_SLOT => (PRODUCT_INFO_AWAKENSOUL_INVENTORY_SLOT_NAME, PRODUCT_INFO_AWAKENSOUL_INVENTORY_SLOT_DESC),
        E_REWARD_TYPE.USER_CASH_BONUS => (MESSAGE_UI_CurrencyCollection_15, REWARD_DESC_USER_CASH),
        _ => default,
    };

    /// <summary>
    /// Reached through the TICKET case above. The two weekday tickets and the three support tickets
    /// have a name but no description, so they display an empty one. A ticket that isn't listed
    /// gives two nulls, and asking for its name then throws with both the reward type and the
    /// ticket in the message. SIEGE_SKIRMISH uses the same description key as the reward
    /// SIEGE_WAR_POINT, so a change to that text affects both.
    /// </summary>
    private static (TextEnum? Name, TextEnum? Description) TextsOf(E_TICKET_TYPE ticket) => ticket switch
    {
        E_TICKET_TYPE.RAID => (MESSAGE_UI_CurrencyCollection_03, REWARD_DESC_TICKET_RAID),
        E_TICKET_TYPE.ARENA_PVP => (MESSAGE_UI_CurrencyCollection_04, REWARD_DESC_TICKET1),
        E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY => (MESSAGE_UI_CurrencyCollection_16, null),
        E_TICKET_TYPE.QUEST => (MESSAGE_UI_CurrencyCollection_06, REWARD_DESC_TICKET2),
        E_TICKET_TYPE.DUNGEON_CLEAR => (MESSAGE_UI_DungeonEnter_10, REWARD_DESC_TICKET3),
        E_TICKET_TYPE.INFILTRATION => (MESSAGE_UI_CurrencyCollection_08, REWARD_DESC_TICKET4),
        E_TICKET_TYPE.DUNGEON => (MESSAGE_Extension_16, REWARD_DESC_TICKET5),
        E_TICKET_TYPE.ELITE_DUNGEON => (MESSAGE_Extension_17, REWARD_DESC_TICKET6),
        E_TICKET_TYPE.WEEKDAY_DUNGEON_OTHER_DAYS => (MESSAGE_UI_CurrencyCollection_20, null),
        E_TICKET_TYPE.ARENA_COLOSSEUM => (COLOSEUM_MSG_47, REWARD_DESC_TICKET7),
        E_TICKET_TYPE.TOWER_SINGLE => (TOWER_MSG_26, TOWER_MSG_27),
        E_TICKET_TYPE.GUILD_DUNGEON => (MESSAGE_UI_CurrencyCollection_23, UI_GUILDDUN_TICKET_DESC),
        E_TICKET_TYPE.SIEGE_VISIT => (Siege_OutGame_Message176, REWARD_DESC_SIEGEVISIT_TICKET),
        E_TICKET_TYPE.SIEGE_SKIRMISH => (Siege_OutGame_Message149, Siege_Point_Message01),
        E_TICKET_TYPE.GENOCIDE_DUNGEON => (MESSAGE_UI_CurrencyCollection_28, UI_GENO_TICKET_DESC),
        E_TICKET_TYPE.EVENT_ELITE_DUNGEON => (MESSAGE_UI_CurrencyCollection_25, REWARD_DESC_TICKET8),
        E_TICKET_TYPE.EVENT_RAID => (MESSAGE_UI_CurrencyCollection_26, REWARD_DESC_TICKET9),
        E_TICKET_TYPE.RAID_SUPPORT => (MESSAGE_UI_CurrencyCollection_29, null),
        E_TICKET_TYPE.EVENT_RAID_SUPPORT => (MESSAGE_UI_CurrencyCollection_30, null),
        E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT => (MESSAGE_UI_CurrencyCollection_31, null),
        E_TICKET_TYPE.HOLY_DUNGEON => (MESSAGE_UI_CurrencyCollection_27, UI_HOLYWAR_TICKET_DESC),
        E_TICKET_TYPE.DAILY_QUEST_CLAER => (MESSAGE_UI_CurrencyCollection_32, REWARD_DESC_TICKET10),
        _ => default,
    };
}
