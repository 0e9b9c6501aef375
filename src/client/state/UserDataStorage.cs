public static partial class UserDataStorage
{
    public static readonly SourceValue<AccountInformation> AccountInfo = new(new AccountInformation());
}
