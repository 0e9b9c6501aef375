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
}
