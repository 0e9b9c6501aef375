using Engine;

namespace Tests;

public sealed partial class Walk
{
    /// <summary>What a window shows of a price is another thing while the player has no money, and right again when he has.</summary>
    public void AssertFollows(CurrencyType currency, Func<object> shown)
    {
        var (account, before) = (UserDataStorage.AccountInfo.Value, shown());
        var held = account.GetCurrency(currency, 0);
        account.SetCurrencies((currency, 0));
        Step();
        Assert.NotEqual(before, shown());
        account.SetCurrencies((currency, held));
        Step();
        Assert.Equal(before, shown());
    }
}
