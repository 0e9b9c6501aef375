/// <summary>The account, its realms and characters, and what they own.</summary>
public partial class AccountInformation
{
    public string LoginID { get; set; } = "";

    public int DomainId { get; private set; }

    public long GetCurrency(CurrencyType type, int index) => 0;
}
