public static partial class UtilCode
{
    public const long GOLD_SHOW_LIMIT = 99_999_999;
    public const long NOT_GOLD_SHOW_LIMIT = 999_999;

    /// <summary>An amount as the bars show it: above the currency's limit, the limit and a plus.</summary>
    public static string GetCurrencyText(CurrencyType currencyType, long value)
    {
        var limit = currencyType == CurrencyType.Gold ? GOLD_SHOW_LIMIT : NOT_GOLD_SHOW_LIMIT;
        return value > limit ? StringUtil.StringThousandsSeperate(limit) + "+" : StringUtil.StringThousandsSeperate(value);
    }
}
