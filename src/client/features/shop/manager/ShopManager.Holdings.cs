/*
 * Works out pairs of current amount and maximum, from which the purchase code decides whether a
 * product still fits. There are two ways in: IsExceed starts from the reward type of a product,
 * while Holding starts from a shop key and also covers gold, bag sizes and preset slots. Both read
 * the inventory and tickets of the current selection anew at each use, and a missing realm or
 * inventory counts as holding 0.
 */
using static ShopItemKey;
using Bag = InventoryOfCharacter.Bag;

// How much the player has of what a product gives, and how much he may have.
public sealed partial class ShopManager
{
    /// <summary>The most of a ticket that may be held beyond its capacity.</summary>
    public const int MaxExceedableTickets = 30000;

    private static TicketInfos? Tickets => Account.SelectedRealm?.TicketInfos;
    private static InventoryOfCharacter? Inventory => UserDataStorage.ItemInventoryInfo.Value.GetInventory(Account.SelectedCharacterNumber);

    /// <summary>
    /// The last arm takes each bag not named above it, so a new kind of bag gets 400 without a
    /// compile error.
    /// </summary>
    public static int MaxSizeOf(Bag bag) => bag switch
    {
        Bag.item => InvenItemInformation.MAX_ITEM_INVEN_SIZE,
        Bag.soulitem => 200,
        _ => 400,
    };

    /// <summary>One more purchase would overfill a stack or the tickets.</summary>
    public bool IsExceed(ShopProductData product, out long current, out long max)
    {
        var ticket = (E_TICKET_TYPE)product.RewardRefIndex;
        (current, max) = product.RewardType switch
        {
            E_REWARD_TYPE.ITEM => StackOf(product.RewardRefIndex),
            E_REWARD_TYPE.TICKET => (Tickets?.GetCount(ticket) ?? 0, Tickets?.GetMaxCount(ticket) ?? 0),
            _ => (0, 0),
        };
        // A maximum below the threshold switches the check off: other reward types have 0, and an
        // item with a stack of 1 is not limited here. With 95 of 99 held, a reward of 5 exceeds
        // (99 < 100) and one of 4 still fits.
        return max >= (product.RewardType == E_REWARD_TYPE.ITEM ? 2 : 1) && max < current + product.RewardAmount;
    }

    /// <summary>The product is a costume of which the player has every piece.</summary>
    public static bool OwnsCostume(ShopProductData product) =>
        product.RewardType is E_REWARD_TYPE.ITEM or E_REWARD_TYPE.PACKAGE && UI_RewardPopupUtility.Expand(product.RewardInfo) is { Count: > 0 } pieces
        && pieces.TrueForAll(static piece => piece.invenItemClient is { itemData.Type: E_ITEM_TYPE.COSTUME, index: var index }
            && Inventory?[Bag.costume].Items.Any(item => item.index == index) == true);

    public long GetCurrentCount(ShopItemKey key, int itemIndex) => Holding(key, itemIndex).Current;

    public long GetMaxCount(ShopItemKey key, int itemIndex) => Holding(key, itemIndex).Max;

    /// <summary>
    /// An exceedable ticket gets the fixed maximum even without a realm. IsExceed does not come
    /// through here: it compares with the realm's own maximum.
    /// </summary>
    public long GetTicketMax(E_TICKET_TYPE type) => TicketDataTable.instance.IsExceedable(type) ? MaxExceedableTickets : Tickets?.GetMaxCount(type) ?? 0;

    /// <summary>
    /// An item that is not in the pool gets a maximum of 0, which IsExceed takes as no limit.
    /// </summary>
    private static (long Current, long Max) StackOf(int itemIndex) =>
        (Inventory?.GetStackableItemCount(itemIndex) ?? 0, ItemDataTable.instance.GetItemFromPool(itemIndex) is { IsNotNull: true } item ? item.MaxStack : 0);

    private static (long Current, long Max) SizeOf(Bag bag) => (Inventory?.Size(bag) ?? 0, MaxSizeOf(bag));

    private static E_TICKET_TYPE? TicketOf(ShopItemKey key) => key switch
    {
        BuyTicketDungeonPartyRaid => E_TICKET_TYPE.RAID,
        BuyTicketArenaPVP => E_TICKET_TYPE.ARENA_PVP,
        BuyTicketDailyDungeon => E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY,
        BuyTicketQuest => E_TICKET_TYPE.QUEST,
        BuyTicketDungeonClear => E_TICKET_TYPE.DUNGEON_CLEAR,
        BuyTicketInfiltration => E_TICKET_TYPE.INFILTRATION,
        BuyTicketDungeon => E_TICKET_TYPE.DUNGEON,
        BuyTicketEliteDungeon => E_TICKET_TYPE.ELITE_DUNGEON,
        BuyTicketArenaColosseum => E_TICKET_TYPE.ARENA_COLOSSEUM,
        BuyTicketEternalSanctum => E_TICKET_TYPE.TOWER_SINGLE,
        BuyTicketGuildDungeon => E_TICKET_TYPE.GUILD_DUNGEON,
        BuyTicketEventAttributeDungeon => E_TICKET_TYPE.EVENT_ELITE_DUNGEON,
        BuyTicketEventRaidDungeon => E_TICKET_TYPE.EVENT_RAID,
        BuyTicketGenocideDungeon => E_TICKET_TYPE.GENOCIDE_DUNGEON,
        BuyTicketHolyWar => E_TICKET_TYPE.HOLY_DUNGEON,
        BuyDailyQuestClearTicket => E_TICKET_TYPE.DAILY_QUEST_CLAER,
        _ => null,
    };

    /// <summary>
    /// Gold gets long.MaxValue, which no sum can pass, so ShowBuyPopup does not refuse it. Only the
    /// potion keys use itemIndex. For a key that no arm knows, (0, 0) makes ShowBuyPopup refuse any
    /// positive amount, whereas IsExceed ignores a maximum of 0.
    /// </summary>
    private (long Current, long Max) Holding(ShopItemKey key, int itemIndex) => key switch
    {
        BuyGold => (Account.SelectedRealm?.Coin ?? 0, long.MaxValue),
        BuyPotionHP or BuyPotionProtect => StackOf(itemIndex),
        BuyExpandEquip or BuyExpandMaterial => SizeOf(Bag.item),
        BuyExpandRune => SizeOf(Bag.rune),
        BuyExpandCostume => SizeOf(Bag.costume),
        BuyExpandPet => SizeOf(Bag.pet),
        BuyExpandMoonstone => SizeOf(Bag.Moonstone),
        BuyExpandSoulInventory => SizeOf(Bag.soulitem),
        BuyPresetSlot => (PresetHandler.CurrentPresetCount, PresetHandler.MaxPresetCount),
        _ => TicketOf(key) is { } ticket ? (Tickets?.GetCount(ticket) ?? 0, GetTicketMax(ticket)) : (0, 0),
    };
}
