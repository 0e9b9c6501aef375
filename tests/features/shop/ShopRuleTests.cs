/*
 * Checks three shop rules as plain calculations on table rows built by hand, with no server or
 * client: when a purchase limit is reset, when a product is on sale and how large a bonus is. The
 * times pass through At, which puts them in one fixed year.
 */
using System.Globalization;
using static PurchaseLimitType;

namespace Tests;

public class ShopRuleTests
{
    /// <summary>Three purchases are allowed, with a wait of a minute. Resets are at 5:00, on Mondays and on the 31st. The 7th of January is a Monday.</summary>
    [Theory]
    [InlineData(Daily, 3, "01-07 04:59", "01-07 04:59", 3, "01-07 05:00")]
    [InlineData(Daily, 3, "01-07 05:00", "01-07 06:00", 3, "01-08 05:00")]
    [InlineData(Daily, 2, "01-07 05:00", "01-07 06:00", 2, "01-07 05:01")]
    [InlineData(Channel, 3, "01-06 06:00", "01-07 05:01", 0, "01-06 06:01")]
    [InlineData(Weekly, 3, "01-07 00:00", "01-07 10:00", 3, "01-14 00:00")]
    [InlineData(Weekly, 3, "01-06 10:00", "01-06 11:00", 3, "01-07 00:00")]
    [InlineData(Monthly, 3, "01-31 10:00", "02-01 00:00", 3, "02-28 00:00")]
    [InlineData(Count, 3, "01-07 10:00", "12-01 00:00", 3, "01-07 10:01")]
    public void A_limit_is_reset_at_its_time(PurchaseLimitType type, int bought, string last, string now, int counted, string purchasable)
    {
        // The result is the count that still stands and the earliest time of the next purchase.
        // With 2 of 3 bought at 5:00 the minute's wait gives 5:01, with 3 it is 5:00 the next day.
        // The weekly and monthly rows turn at midnight, and day 31 becomes the 28th in February.
        var product = new ShopProductData { LimitType = type, PurchaseLimitCount = 3, PurchaseLimitPeriod = 1, PurchaseResetTime = 5, PurchaseResetDayOfWeek = 1, PurchaseResetDay = 31 };
        Assert.Equal((counted, At(purchasable)), product.ApplyLimit(bought, At(last), At(now)));
    }

    [Theory]
    [InlineData(E_SHOP_SALE_TIME_TYPE.SPECIFIC, "01-03 12:00:59", true)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.SPECIFIC, "01-03 12:01", false)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.SPECIFIC, "01-06 11:00", false)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.PERIOD, "01-03 03:00", true)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.PERIOD, "01-05 12:00", true)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.PERIOD, "01-05 12:00:01", false)]
    [InlineData(E_SHOP_SALE_TIME_TYPE.PERIOD, "01-01 09:59", false)]
    public void A_sale_has_daily_hours_or_one_long_span(E_SHOP_SALE_TIME_TYPE type, string now, bool isOnSale)
    {
        // SPECIFIC opens from 10 to 12 on each day and includes the whole minute of 12:00. PERIOD
        // runs unbroken from 10:00 on the first day to 12:00:00 on the last, nights included.
        var row = new ShopDisplayData { ShopSaleTimeType = type, StartDate = 20300101, EndDate = 20300105, StartTimeHour = 10, EndTimeHour = 12, DayOfWeeks = new("1111111") };
        Assert.Equal(isOnSale, row.IsOnSale(At(now)));
    }

    /// <summary>
    /// At a rate of 0.2, 755 gives 151, which goes up to the next ten, 160, while 750 gives 150 and
    /// stays. The row of 1000 does not apply to either.
    /// </summary>
    [Theory]
    [InlineData(50, 10)]
    [InlineData(750, 150)]
    [InlineData(755, 160)]
    public void A_bonus_goes_by_its_range_and_is_rounded_up(int amount, int bonus) => Assert.Equal(bonus, ShopProductAdditionalDataTable.GetBonus(
        [new() { Range = 100, AddRate = 0.1f, Ceiling = 10 }, new() { Range = 500, AddRate = 0.2f, Ceiling = 10 }, new() { Range = 1000, AddRate = 0.5f }], 0, amount));

    /// <summary>
    /// The year matters, since the weekdays of the limits and the dates of the sale rows depend on
    /// it.
    /// </summary>
    private static DateTime At(string time) => DateTime.Parse($"2030-{time}", CultureInfo.InvariantCulture);
}
