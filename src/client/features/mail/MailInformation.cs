/// <summary>The mailbox.</summary>
public partial class MailInformation
{
    public void ClearMailInfo(bool sendChangeMailCountEvent) { }
}
