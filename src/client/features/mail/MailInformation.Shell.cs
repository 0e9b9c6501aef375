public partial class MailInformation
{
    public void ClearMailInfo(bool sendChangeMailCountEvent) { }

    public void SetFilter(E_MAIL_TYPE tabFilterType, bool doUpdate, bool exceptRetrieve) { }
}

public partial class MailRetrieveItemInformation;

public partial class MailIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mail, E_CONTENT_TYPE.MAIL);
