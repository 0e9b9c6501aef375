public partial class MailInformation
{
    /// <summary>Chooses the tab of the mailbox.</summary>
    public void SetFilter(E_MAIL_TYPE tabFilterType, bool doUpdate, bool exceptRetrieve) { }
}
