public partial class AccountInformation
{
    public string LoginID { get; set; } = "";

    public int DomainId { get; private set; }
}
