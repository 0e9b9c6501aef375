/// <summary>The mailbox.</summary>
public partial class MailInformation;
