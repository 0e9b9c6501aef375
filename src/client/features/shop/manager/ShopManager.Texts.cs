/*
 * Builds the texts for a product's purchase limit and for the wait until it can be bought again.
 * GetUpdateLimitationsStrings serves a slot: it gathers the wait, the name of the limit and the
 * count, then picks by limit type which go into the gauge text and which into the count text. The
 * smaller makers return an empty string where they have nothing to say, and their callers rely on
 * that to choose or drop a part. Waits are measured against the server's time.
 */
using static PurchaseLimitType;

/// <summary>What a slot says of a product's limit: how long to wait, and how many are bought.</summary>
public readonly record struct ShopLimitationsStrings(string gaugeText, string countText)
{
    /// <summary>Both in one line; empty when there is nothing to say.</summary>
    public string Line => $"{gaugeText} {countText}".Trim();
}

// Limits and waits in words.
public sealed partial class ShopManager
{
    public ShopLimitationsStrings GetUpdateLimitationsStrings(ShopDisplayData row, bool isNextItemFree)
    {
        if (row.ProductData is not { } product)
            return new("", "");

        var time = GetPurchasableTime(row.ProductIndex, out var percent);
        // The overload called here does not look at percent, so a percent of 0, meaning no wait,
        // has to be caught first.
        var wait = percent == 0 ? "" : MakePurchasableTimeString(time, isNextItemFree);
        var isPerAccount = product.LimitAccountType == PurchaseAccountLimitType.Account;
        var kind = isPerAccount ? GetAccountLimitTypeString(product.LimitType) : GetLimitTypeString(product.LimitType);
        var count = MakePurchaseCountLimitString(product);
        // The guarded period arm must stand before the plain one: with a wait running the count
        // goes in brackets and the kind is dropped, without one kind and count stand together. A
        // Channel limit per account, or without a town limit, falls to the last arm, which has
        // text just for an owned costume.
        return product.LimitType switch
        {
            Cooldown or Cooldown_Day => new(wait, kind),
            Daily or Weekly or Monthly when wait != "" => new(wait, $"({count})"),
            Count or Daily or Weekly or Monthly => new("", $"{kind} {count}"),
            Channel when product.HasTownLimit && !isPerAccount =>
                new("", $"{GetLimitTypeString(Count)} {count} <color=#FFC300FF>{kind} {MakeChennelPurchaseCountLimitString(product)}</color>"),
            _ => new("", OwnsCostume(product) ? TextEnum.ShopCostumeOwned.Text() : ""),
        };
    }

    /// <summary>Empty when there is nothing to wait for.</summary>
    public string MakePurchasableTimeString(ShopDisplayData row)
    {
        var left = GetPurchasableTime(row.ProductIndex, out var percent) - Now;
        return percent == 0 ? "" : left.TotalMinutes < 1 ? TextEnum.MESSAGE_ShopManager_01.Text() : UpToMinutes(left) + TextEnum.MESSAGE_ShopManager_04.Text();
    }

    public string MakePurchasableTimeString(DateTime purchasableTime, bool isNextItemFree)
    {
        var left = purchasableTime - Now;
        // A time already past gives a negative span, which is also below one minute and so gets
        // the short text.
        var wait = left.TotalMinutes < 1 ? TextEnum.MESSAGE_UI_ShopDisplaySlot_05.Text() : UpToMinutes(left) + TextEnum.MESSAGE_UI_ShopDisplaySlot_08.Text();
        return $"{wait} {(isNextItemFree ? TextEnum.MESSAGE_UI_ShopDisplaySlot_04.Text() : "")}{TextEnum.MESSAGE_UI_ShopDisplaySlot_03.Text()}";
    }

    public string GetLimitTypeString(PurchaseLimitType type) => type switch
    {
        Count => TextEnum.MESSAGE_ShopManager_15.Text(),
        Daily => TextEnum.MESSAGE_ShopManager_12.Text(),
        Weekly => TextEnum.MESSAGE_ShopManager_13.Text(),
        Monthly => TextEnum.MESSAGE_ShopManager_14.Text(),
        Channel => TextEnum.TOWN_SHOP_UI_TEXT_01.Text(),
        _ => "",
    };

    public string GetAccountLimitTypeString(PurchaseLimitType type) => type switch
    {
        Daily => TextEnum.MESSAGE_ShopManager_19.Text(),
        Weekly => TextEnum.MESSAGE_ShopManager_20.Text(),
        Monthly => TextEnum.MESSAGE_ShopManager_21.Text(),
        Count or Cooldown or Cooldown_Day => TextEnum.MESSAGE_ShopManager_18.Text(),
        _ => "",
    };

    public string MakePurchaseCountLimitString(ShopProductData product) => CountOfLimit(GetPurchaseCountForLimit(product.ProductIndex), product.PurchaseLimitCount);

    public string MakeChennelPurchaseCountLimitString(ShopProductData product) =>
        CountOfLimit(GetChennelPurchaseBuyCountForLimit(product.ProductIndex), product.TownLimitCount);

    /// <summary>
    /// A limit of 0 gives no text, so no count is shown for it.
    /// </summary>
    private static string CountOfLimit(int count, int limit) => limit == 0 ? "" : TextEnum.MESSAGE_ShopManager_16.Text(count, limit);

    /// <summary>Ends with the bare number of minutes.</summary>
    private static string UpToMinutes(TimeSpan span) =>
        $"{WithUnit(span.Days, TextEnum.MESSAGE_ShopManager_02)}{WithUnit(span.Hours, TextEnum.MESSAGE_ShopManager_03)}{span.Minutes}";

    /// <summary>
    /// Zero units are left out: 1 day, 0 hours and 5 minutes gives 1 with the day unit, then 5.
    /// </summary>
    private static string WithUnit(int number, TextEnum unit) => number == 0 ? "" : $"{number}{unit.Text()}";
}
