namespace Server;

/// <summary>The balances of a character, or those that the characters of a realm share. Changed by paying and granting only.</summary>
internal sealed class Wallet
{
    private const long Most = 999_999_999_999;

    public Dictionary<CurrencyType, long> Balances { get; } = [];

    public long this[CurrencyType currency] => Balances.GetValueOrDefault(currency);

    public static Wallet Of(Character character, CurrencyType currency) =>
        currency is CurrencyType.Gold or CurrencyType.Opal or CurrencyType.UserCashPaid or CurrencyType.UserCashFree
            ? character.User.State<Wallet>()
            : character.State<Wallet>();

    public void Add(CurrencyType currency, long amount) => Balances[currency] = Math.Min(this[currency] + amount, Most);
}

internal static class Balances
{
    public static long Balance(this Character character, CurrencyType currency) => Wallet.Of(character, currency)[currency];
}

/// <summary>A price in a currency.</summary>
internal sealed record Money(E_PRICE_TYPE Type, long Amount) : Cost
{
    /// <summary>It may come back, so whoever takes it raises <see cref="DeedKind.Spent"/> once it cannot.</summary>
    public bool IsDeposit { get; init; }

    /// <summary>What it is paid from, in this order. Bought cash is spent before free cash, as the client reckons.</summary>
    private CurrencyType[] Sources => Type switch
    {
        E_PRICE_TYPE.CASH => [CurrencyType.CharacterCash, CurrencyType.UserCashPaid, CurrencyType.UserCashFree],
        E_PRICE_TYPE.USER_CASH => [CurrencyType.UserCashPaid, CurrencyType.UserCashFree],
        E_PRICE_TYPE.ARENA_COIN => [CurrencyType.ArenaCoin],
        E_PRICE_TYPE.RELIC_PIECE => [CurrencyType.RelicPiece],
        _ => [UtilCode.ConvertToCurrencyType(Type)],
    };

    public override E_RESULT Check(Character character)
    {
        if (Amount < 0)
            return E_RESULT.FAILED_WRONG_INPUT1;
        return Sources.Sum(character.Balance) >= Amount ? E_RESULT.SUCCESSED : Type switch
        {
            E_PRICE_TYPE.COIN => E_RESULT.FAILED_NOT_ENOUGH_COIN,
            E_PRICE_TYPE.CASH or E_PRICE_TYPE.CHAR_CASH or E_PRICE_TYPE.USER_CASH => E_RESULT.FAILED_NOT_ENOUGH_CASH,
            E_PRICE_TYPE.HONOR => E_RESULT.FAILED_NOT_ENOUGH_HONOR,
            E_PRICE_TYPE.GUILD_MARK => E_RESULT.FAILED_NOT_ENOUGH_GUILD_MARK,
            E_PRICE_TYPE.SAPPHIRE => E_RESULT.FAILED_NOT_ENOUGH_SAPPHIRE,
            _ => E_RESULT.FAILED_NOT_ENOUGH_MATERIAL,
        };
    }

    public override void Take(World world, Character character)
    {
        var owed = Amount;
        foreach (var currency in Sources)
        {
            var taken = Math.Min(owed, character.Balance(currency));
            if (taken == 0)
                continue;
            owed -= taken;
            Wallet.Of(character, currency).Add(currency, -taken);
            if (!IsDeposit)
                world.Raise(new Deed(character, DeedKind.Spent, (int)currency, taken));
        }
        world.PlayerOf(character)?.Send(Currencies.WithTotals(character, new SC_UpdateCoinCash()));
    }
}

/// <summary>A price that takes no more of the account's cash than the player has agreed to.</summary>
internal sealed record AgreedPrice(Money Price, long AccountCash) : Cost
{
    public override E_RESULT Check(Character character) =>
        Price.Type == E_PRICE_TYPE.CASH && Price.Amount - character.Balance(CurrencyType.CharacterCash) > Math.Max(AccountCash, 0) ? E_RESULT.FAILED_NOT_ENOUGH_CASH : Price.Check(character);

    public override void Take(World world, Character character) => Price.Take(world, character);
}
