/// <summary>Gold and items just taken out of mails.</summary>
public partial class MailRetrieveItemInformation;
