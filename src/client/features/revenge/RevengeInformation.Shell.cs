public partial class RevengeInformation
{
    public bool IsInMemory(long characterNumber) => false;
}
