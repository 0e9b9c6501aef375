/*
 * Describes the products of the shop and finds them by index. A product row works out its current
 * price, its rewards, whom it is sold to and when it can be bought again; the last comes from
 * ApplyLimit, which takes the purchase history and the time as arguments and so depends only on
 * them and the row. The table loads itself on the first GetData if LoadPool has not run yet, and
 * one lock covers both ways in.
 */
using static PurchaseLimitType;

/// <summary>Something that the shop sells: its price, what it gives, who may buy it and how often.</summary>
[Table("TBL_SHOP_PRODUCT")]
public sealed class ShopProductData
{
    /// <summary>
    /// One object for each product, filled anew by PriceInfo. A caller that needs an earlier price
    /// must keep the values, not the reference.
    /// </summary>
    private readonly PriceInformation m_priceInformation = new();

    public enum BuyUserStatusType
    {
        Everyone = 0,
        New = 1,
        Return = 2,
        NewOrReturn = 3,
    }

    [CSVFieldInfo("product_index", IsPrimaryKey = true)] public uint ProductIndex { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string Desc { get; set; } = "";
    /// <summary>
    /// With PRICE_INCREMENT, PriceInfo leaves Price and PriceSubType aside and has ShopManager work
    /// out the price.
    /// </summary>
    [CSVFieldInfo("price_type")] public E_PRICE_TYPE PriceType { get; set; }
    [CSVFieldInfo("price_sub_type")] public int PriceSubType { get; set; }
    [CSVFieldInfo("price")] public int Price { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE RewardType { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int RewardRefIndex { get; set; }
    [CSVFieldInfo("reward_amount")] public int RewardAmount { get; set; }
    [CSVFieldInfo("reward_type_bonus")] public E_REWARD_TYPE RewardTypeBonus { get; set; }
    [CSVFieldInfo("reward_ref_index_bonus")] public int RewardRefIndexBonus { get; set; }
    [CSVFieldInfo("reward_amount_bonus")] public int RewardAmountBonus { get; set; }
    [CSVFieldInfo("reward_type_guild")] public E_REWARD_TYPE RewardTypeGuild { get; set; }
    [CSVFieldInfo("reward_ref_index_guild")] public int RewardRefIndexGuild { get; set; }
    [CSVFieldInfo("reward_amount_guild")] public int RewardAmountGuild { get; set; }

    /// <summary>One of <see cref="ShopPopupTypes"/>.</summary>
    [CSVFieldInfo("purchase_popup_type")] public int PopupType { get; set; }
    [CSVFieldInfo("purchase_limit_account_type")] public PurchaseAccountLimitType LimitAccountType { get; set; }
    [CSVFieldInfo("purchase_limit_type")] public PurchaseLimitType LimitType { get; set; }

    /// <summary>The wait after a purchase, DDHHMM as a decimal number.</summary>
    [CSVFieldInfo("purchase_limit_period")] public int PurchaseLimitPeriod { get; set; }

    /// <summary>The hour of a daily reset. Weekly and monthly ones are at midnight.</summary>
    [CSVFieldInfo("purchase_reset_time")] public int PurchaseResetTime { get; set; }
    /// <summary>
    /// Numbered as in DayOfWeek: 0 is Sunday, 6 is Saturday.
    /// </summary>
    [CSVFieldInfo("purchase_reset_day_of_week")] public int PurchaseResetDayOfWeek { get; set; }
    /// <summary>
    /// Held within the length of the month: 31 means the last day of a shorter month, and 0 means
    /// the first.
    /// </summary>
    [CSVFieldInfo("purchase_reset_day")] public int PurchaseResetDay { get; set; }
    [CSVFieldInfo("purchase_limit_count")] public int PurchaseLimitCount { get; set; }
    [CSVFieldInfo("town_limit_count")] public int TownLimitCount { get; set; }
    [CSVFieldInfo("cond_quest_group_tarsk")] public int QuestGroupTarsk { get; set; }
    [CSVFieldInfo("cond_quest_group_hollin")] public int QuestGroupHollin { get; set; }
    [CSVFieldInfo("cond_quest_group_visible_type")] public int QuestGroupVisibleType { get; set; }
    [CSVFieldInfo("cond_level")] public int LevelLimit { get; set; }
    [CSVFieldInfo("cond_level_visible_type")] public int LevelLimitVisilbeType { get; set; }
    [CSVFieldInfo("mileage")] public int Mileage { get; set; }
    [CSVFieldInfo("cond_mileage_index")] public int CondMileageIndex { get; set; }
    [CSVFieldInfo("siege_limit_streak_win_count")] public int SiegeLimitStreakWinCount { get; set; }
    [CSVFieldInfo("character_usage_status")] public BuyUserStatusType UserStatus { get; set; }
    [CSVFieldInfo("cond_content_limit_type")] public E_CONTENT_TYPE ContentLimitType { get; set; }
    [CSVFieldInfo("cond_content_limit_visible_type")] public bool IsContentLimitVisible { get; set; }

    /// <summary>What the player pays now. Every read refreshes and returns the same object.</summary>
    public PriceInformation PriceInfo
    {
        get
        {
            // A readonly field cannot be passed by ref outside a constructor, hence the local
            // variable.
            var info = m_priceInformation;
            if (PriceType == E_PRICE_TYPE.PRICE_INCREMENT)
                ShopManager.instance.GetPriceForIncrement(this, ref info);
            else
                (info.Price, info.PriceType, info.PriceSubType) = (Price, PriceType, PriceSubType);
            return info;
        }
    }

    /// <summary>
    /// Built on the first read and then kept, so a later change to the reward columns would not
    /// show. The two below work alike.
    /// </summary>
    public RewardInformation RewardInfo => field ??= new(RewardType, RewardRefIndex, RewardAmount);
    public RewardInformation RewardInfoBonus => field ??= new(RewardTypeBonus, RewardRefIndexBonus, RewardAmountBonus);
    public RewardInformation RewardInfoGuild => field ??= new(RewardTypeGuild, RewardRefIndexGuild, RewardAmountGuild);

    public bool HasLimitCount => LimitType is Count or Daily or Weekly or Monthly or Channel;
    /// <summary>
    /// A TownLimitCount of 0 means that the town sets no limit.
    /// </summary>
    public bool HasTownLimit => LimitType == Channel && TownLimitCount != 0;

    /// <summary>
    /// 11230 gives 1 day, 12 hours and 30 minutes: 11230 / 10000 = 1, 1230 / 100 = 12, and 30 is
    /// left. 0 gives no wait.
    /// </summary>
    private TimeSpan LimitPeriod => new(PurchaseLimitPeriod / 10000, PurchaseLimitPeriod % 10000 / 100, PurchaseLimitPeriod % 100, 0);

    /// <summary>The main quest group that a buyer must have completed; below 1 for none.</summary>
    public int QuestGroupOf(E_REALM realm) => realm switch
    {
        E_REALM.TARSK => QuestGroupTarsk,
        E_REALM.HOLLIN => QuestGroupHollin,
        _ => 0,
    };

    /// <summary>
    /// A status outside the enum reaches the last case and is sold to nobody.
    /// </summary>
    public bool IsSoldTo(CharacterUsageStatus status) => UserStatus switch
    {
        BuyUserStatusType.New => status == CharacterUsageStatus.NEWLY_CREATED,
        BuyUserStatusType.Return => status == CharacterUsageStatus.RETURNED,
        BuyUserStatusType.NewOrReturn => status is CharacterUsageStatus.NEWLY_CREATED or CharacterUsageStatus.RETURNED,
        _ => UserStatus == BuyUserStatusType.Everyone,
    };

    /// <summary>How many of the purchases still count now, and when the next one is possible. Client and server both go by this.</summary>
    public (int Count, DateTime PurchasableTime) ApplyLimit(int count, DateTime lastPurchase, DateTime now)
    {
        // The wait runs from the last purchase, whatever the count is.
        var waitEnd = lastPurchase + LimitPeriod;
        // Types without a reset, Count among them, keep their count for good. The caller has to
        // compare it with the limit, as the time returned covers only the wait.
        if (NextReset(lastPurchase) is not { } reset)
            return (count, waitEnd);
        // The comparison is strict: at the very moment of the reset the old count still stands.
        if (reset < now)
            count = 0;
        // A reset cuts a longer wait short, and a used-up limit lasts until the reset. With a
        // daily reset at 5, a limit of 2, no wait and a last purchase at 10:00, a count of 1 gives
        // 10:00, which has passed, and a count of 2 gives 05:00 the next day.
        return (count, waitEnd > reset || count >= PurchaseLimitCount ? reset : waitEnd);
    }

    /// <summary>
    /// The result lies after the given time. Daily with reset hour 5: 04:30 leads to 05:00 the same
    /// day, 05:00 to the next day. Weekly adds 1 to 7 days, the 6 keeping the remainder from going
    /// negative: from Wednesday (3) to Monday (1) it is (1 - 3 + 6) % 7 + 1 = 5, and from Monday to
    /// Monday 7.
    /// </summary>
    private DateTime? NextReset(DateTime after) => LimitType switch
    {
        Daily or Channel => after.Date.AddHours(PurchaseResetTime + (after.Hour < PurchaseResetTime ? 0 : 24)),
        Weekly => after.Date.AddDays((PurchaseResetDayOfWeek - (int)after.DayOfWeek + 6) % 7 + 1),
        Monthly => ResetInMonthOf(after) is var reset && reset > after ? reset : ResetInMonthOf(after.AddMonths(1)),
        _ => null,
    };

    /// <summary>
    /// Moves within the month by the difference in days: for 15 April and reset day 31, the day
    /// becomes 30 and 15 days are added.
    /// </summary>
    private DateTime ResetInMonthOf(DateTime day) => day.Date.AddDays(Math.Clamp(PurchaseResetDay, 1, DateTime.DaysInMonth(day.Year, day.Month)) - day.Day);
}

/// <summary>The popups in which a purchase is confirmed.</summary>
public static class ShopPopupTypes
{
    public const int Plain = 0;
    public const int ChosenAmount = 1;
    public const int FixedAmount = 2;
    public const int FixedAmountLimited = 3;
    public const int ServerMovement = 4;
}

public sealed class ShopProductDataTable : Singleton<ShopProductDataTable>, ITable
{
    /// <summary>
    /// GetData holds this lock while it calls LoadPool, which takes it again. That works because
    /// the same thread may enter it twice.
    /// </summary>
    private readonly Lock m_loading = new();
    /// <summary>
    /// Null means not loaded yet, which GetData relies on; an empty table is not null.
    /// </summary>
    private Dictionary<uint, ShopProductData>? m_table;

    public void LoadPool()
    {
        // ToDictionary throws if two rows share a product index.
        lock (m_loading)
            m_table = TableHelper.ReadBinary<ShopProductData>().ToDictionary(static row => row.ProductIndex);
        // The name is looked up when it is needed, so it comes from the table that is current
        // then.
        NounSubstitutionUtil.AddNames("shop-product", index => GetData((uint)index)?.Name);
    }

    /// <summary>The package tables ask while they load, possibly before this one has.</summary>
    public ShopProductData? GetData(uint productIndex)
    {
        lock (m_loading)
        {
            if (m_table is null)
                LoadPool();
            // Null for an unknown index. The row is shared by all who ask for it.
            return m_table!.GetValueOrDefault(productIndex);
        }
    }
}
