/// <summary>The mailbox.</summary>
public partial class MailInformation
{
    public void ClearMailInfo(bool sendChangeMailCountEvent) { }

    /// <summary>Chooses the tab of the mailbox.</summary>
    public void SetFilter(E_MAIL_TYPE tabFilterType, bool doUpdate, bool exceptRetrieve) { }
}

/// <summary>Gold and items just taken out of mails.</summary>
public partial class MailRetrieveItemInformation;

/// <summary>Unread mail.</summary>
public partial class MailIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mail, E_CONTENT_TYPE.MAIL);
