/// <summary>A mail, with its sender and its text in the player's language.</summary>
public sealed class MailInfo
{
    /// <summary>The expiry of what is the receiver's own.</summary>
    public const int NeverExpires = int.MaxValue;

    public MailInfo(in Mail mail)
    {
        (Id, Type, ExpireSeconds, SenderImageIndex, Reward) = (mail.mailId, mail.type, mail.expireAt, mail.senderImg, mail.reward);
        CanDimensionMaill = UtilCode.CheckDimensionMaillConvertToServerTag(mail.senderName);
        Sender = UtilCode.ConvertToServerTag(mail.senderName);
        IsFromPlayer = Sender == mail.senderName;
        Content = CanDimensionMaill ? UtilCode.ConvertToServerTagDimensionContent(mail.message) : UtilCode.ConvertToServerTag(mail.message);
    }

    public long Id { get; }
    public E_MAIL_TYPE Type { get; }

    /// <summary>In seconds since 1970, by the server's clock.</summary>
    public int ExpireSeconds { get; }
    public short SenderImageIndex { get; }
    public string Sender { get; }

    /// <summary>The server's own mails name their sender by a tag. Nobody reads an answer to them.</summary>
    public bool IsFromPlayer { get; }
    public string Content { get; }
    public Reward Reward { get; }

    /// <summary>It brings a reward of a dimension raid.</summary>
    public bool CanDimensionMaill { get; }

    /// <summary>Its reward has been taken.</summary>
    public bool IsRetrieveItem { get; set; }

    /// <summary>Called every second while the mailbox is open.</summary>
    public Action? m_timeUpdateAction { get; set; }
}

/// <summary>What came of taking one mail.</summary>
public sealed class MailRetrieveInfo(long mailId, E_RESULT result)
{
    public readonly long m_mailId = mailId;
    public E_RESULT m_result = result;
    public string m_errorMessage = "";
}

/// <summary>What has been taken from the mailbox in a row.</summary>
public sealed class MailRetrieveItemInformation
{
    public readonly List<MailRetrieveInfo> m_retrieveInvenItemList = [];
    public long m_retrieveCoin;

    public void Clear()
    {
        m_retrieveCoin = 0;
        m_retrieveInvenItemList.Clear();
    }
}
