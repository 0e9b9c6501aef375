/// <summary>Unread mail.</summary>
public partial class MailIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mail, E_CONTENT_TYPE.MAIL);
