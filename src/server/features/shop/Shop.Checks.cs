/*
 * Tests an order before anything is paid. Check looks up the product, compares the request with
 * it, runs CheckConditions and CheckLimits, and then raises Buying so that other features can
 * refuse or add rewards. Sell goes on with CheckRoom, which needs the opened rewards; a mere limit
 * check stops after Check. SetTime shifts the time by which IsOffered judges the sale period,
 * while purchase limits stay on the real clock.
 */
using System.Globalization;
using static E_RESULT;

namespace Server;

// Whether an order may be carried out.
internal sealed partial class Shop
{
    /// <summary>
    /// Links a reward that enlarges a bag to the item type kept in it. Null means that the reward
    /// enlarges none, which the callers use as a filter.
    /// </summary>
    private static E_ITEM_TYPE? BagGrownBy(E_REWARD_TYPE reward) => reward switch
    {
        E_REWARD_TYPE.INVEN_SLOT => E_ITEM_TYPE.EQUIP,
        E_REWARD_TYPE.COSTUME_SLOT => E_ITEM_TYPE.COSTUME,
        E_REWARD_TYPE.RUNE_SLOT => E_ITEM_TYPE.RUNE,
        E_REWARD_TYPE.PET_INVEN_SLOT => E_ITEM_TYPE.PET_MATERIAL,
        E_REWARD_TYPE.MOONSTONE_INVEN_SLOT => E_ITEM_TYPE.MOONSTONE,
        E_REWARD_TYPE.SOUL_ITEM_INVEN_SLOT => E_ITEM_TYPE.SOUL_ITEM_MATERIAL,
        _ => null,
    };

    /// <summary>
    /// Comparing with true turns a missing item row into false.
    /// </summary>
    private bool IsForGuildMaster(ShopProductData product) =>
        product.RewardType == E_REWARD_TYPE.ITEM && Tables.Find<ItemRawData>(product.RewardRefIndex)?.SubType.IsForGuildMaster() == true;

    /// <summary>Several at once would pass by a wait or a price step, so only the amount popup's products come that way.</summary>
    private static int MostPerOrder(ShopProductData product) =>
        product is { PopupType: ShopPopupTypes.ChosenAmount, PurchaseLimitPeriod: 0, PriceType: not E_PRICE_TYPE.PRICE_INCREMENT } ? UI_BuyItemAmountManualPopup.m_buyCountMax : 1;

    /// <summary>All but the price and the room for it. Changes nothing.</summary>
    private E_RESULT Check(Player player, Order order, out Buying? buying)
    {
        // Stays null when the order is refused before the event is raised, and Sell tests for
        // that.
        buying = null;
        if (Tables.Find<ShopProductData>(order.Product) is not { } product || Tables.Find<ShopDisplayData>(order.Product) is not { } display)
            return FAILED_NOT_EXIST;

        // A product listed with an exception type must come by the request made for that type: one
        // that expands the inventory is refused when it arrives as an ordinary purchase.
        var kind = Tables.Rows<ShopExceptionInfoData>().FirstOrDefault(row => row.ProductIndex == order.Product)?.Type ?? ShopExceptionInfoData.Types.None;
        // The count is bounded before RewardsOf multiplies by it, and the buyer must be the
        // player's own character.
        if (order.Buyer != player.Character.Number || order.Count < 1 || order.Count > MostPerOrder(product) || order.Kind != kind || RewardsOf(product, order.Count) is not { } rewards)
            return FAILED_WRONG_INPUT1;

        var result = CheckConditions(player.Character, product, display);
        if (result != SUCCESSED || (result = CheckLimits(player.Character, product, order)) != SUCCESSED)
            return result;

        // The product's own rewards go in before the event, so a listener adds to a complete list.
        // Result starts as SUCCESSED and changes only if a listener sets it.
        buying = new(player, product, order.Count);
        buying.Rewards.AddRange(rewards);
        World.Raise(buying);
        return buying.Result;
    }

    /// <summary>
    /// The arms are tried from top to bottom and the first that matches gives the reason, so their
    /// order decides what a player who fails several is told. A buyer without a guild fails the
    /// master test too, because null is not true.
    /// </summary>
    private E_RESULT CheckConditions(Character buyer, ShopProductData product, ShopDisplayData display) => product switch
    {
        _ when !IsOffered(display) || World.Get<ContentLimits>().IsLocked(buyer, E_CONTENT_TYPE.SHOP) => FAILED_NOT_EXIST,
        _ when !product.IsSoldTo(World.Get<Newcomers>().StatusOf(buyer)) || product.SiegeLimitStreakWinCount > World.Get<Castles>().StreakOf(buyer) => FAILED_NOT_EXIST,
        _ when buyer.Level < product.LevelLimit => FAILED_CHARACTER_LEVEL_LIMIT,
        _ when product.QuestGroupOf(buyer.Realm) is > 0 and var group && !World.Get<Quests>().HasCompleted(buyer, group) => FAILED_CHARACTER_QUEST_LIMIT,
        _ when World.Get<ContentLimits>().IsLocked(buyer, product.ContentLimitType) => FAILED_NOT_EXIST,
        _ when display.IsForMembersOnly(product) && World.Get<Guilds>().Of(buyer) is null => FAILED_NOT_EXIST_GUILD,
        _ when IsForGuildMaster(product) && World.Get<Guilds>().Of(buyer)?.IsMaster(buyer) != true => FAILED_GUILD_WRONG_MASTER,
        _ => SUCCESSED,
    };

    /// <summary>A time of "year/month/day/hour/minute" for what the shop offers; nothing or 0 goes back to the clock.</summary>
    private bool SetTime(Player player, string[] arguments)
    {
        var isBack = arguments is [] or ["0"];
        var time = Clock.Now;
        if (!isBack && (arguments is not [var text] || !DateTime.TryParseExact(text, "yyyy/M/d/H/m", CultureInfo.InvariantCulture, DateTimeStyles.None, out time)))
            return false;

        // The shift is stored, not the time itself, so the shop's time keeps running from the one
        // that was set.
        var ahead = isBack ? TimeSpan.Zero : time - Clock.Now;
        // The shift is reported to the client as an int of seconds, so more than about 68 years
        // either way is refused.
        if (Math.Abs(ahead.TotalSeconds) > int.MaxValue)
            return false;

        timeAhead = ahead;
        return true;
    }

    /// <summary>
    /// The shifted clock applies to the sale period alone. Categories from Cheat upwards are not
    /// offered.
    /// </summary>
    private bool IsOffered(ShopDisplayData display) =>
        display.IsOnSale(Clock.Now + timeAhead) && display.IsForThisPlatform && display.IsInDomain(ServerNames.Domain) && display.CategoryType < ShopCategoryTypes.Cheat;

    /// <summary>Null when an amount is too large to be counted.</summary>
    private List<Reward>? RewardsOf(ShopProductData product, int count)
    {
        // Multiplying as long keeps large orders exact: 3 times 1,000,000,000 is above
        // int.MaxValue, so the result is null and Check answers FAILED_WRONG_INPUT1. The
        // additional bonus is looked up for the amount of the whole order, not of one piece.
        var (amount, bonus) = ((long)product.RewardAmount * count, (long)product.RewardAmountBonus * count);
        amount += ShopProductAdditionalDataTable.GetBonus(Tables.Rows<ShopProductAdditionalData>(), product.ProductIndex, amount);
        return Math.Max(amount, bonus) > int.MaxValue
            ? null
            : [Reward.Of(product.RewardType, amount, product.RewardRefIndex), Reward.Of(product.RewardTypeBonus, bonus, product.RewardRefIndexBonus)];
    }

    /// <summary>
    /// Equal rewards are added up before the cap is tested: two of 60 each fit under 100, but
    /// together they do not. The inventory's own answer is the fallback, so it counts only when no
    /// cap is broken.
    /// </summary>
    private E_RESULT CheckRoom(Character buyer, List<Reward> rewards) => rewards
        .GroupBy(reward => (reward.type, reward.refIndex))
        .Select(same => CheckCap(buyer, same.Key.type, (int)same.Key.refIndex, same.Sum(reward => reward.amount)))
        .FirstOrDefault(result => result != SUCCESSED, World.Get<Inventory>().CheckRoom(buyer, rewards));

    /// <summary>
    /// Reaching a cap exactly is allowed; only going above it fails. Rewards without a cap here
    /// pass.
    /// </summary>
    private E_RESULT CheckCap(Character buyer, E_REWARD_TYPE type, int row, long amount) => type switch
    {
        E_REWARD_TYPE.TICKET when World.Get<Tickets>().CountOf(buyer, (E_TICKET_TYPE)row) + amount > MostTickets(row) => FAILED_STACK_FULL,
        E_REWARD_TYPE.PRESET_SLOT when buyer.State<Outfit>().All().Count + amount > PresetHandler.MaxPresetCount => FAILED_SHOP_INVEN_SIZE_MAX,
        _ when BagGrownBy(type) is { } items && InventoryOfCharacter.BagOf(items) is var bag
            && buyer.State<Bag>().SizeOf(bag) + amount > ShopManager.MaxSizeOf(bag) => FAILED_SHOP_INVEN_SIZE_MAX,
        _ => SUCCESSED,
    };

    /// <summary>
    /// Only a ticket whose row forbids exceeding uses its own capacity; one without a row gets the
    /// general maximum as well.
    /// </summary>
    private int MostTickets(int type) => Tables.Find<TicketData>(type) is { IsExceedable: false } row ? row.TicketCapacity : ShopManager.MaxExceedableTickets;
}
