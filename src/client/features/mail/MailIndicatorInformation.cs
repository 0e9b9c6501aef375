/// <summary>The red dot of the mailbox: rewards wait, or a message is unread. The server's notices count until a list brings the counts.</summary>
public sealed class MailIndicatorInformation() : IndicatorInformation(IndicatorTarget.Mail, E_CONTENT_TYPE.MAIL)
{
    /// <summary>
    /// Indexed by mail type from POINT to SHARE. The MESSAGE slot tells of unread messages, not of
    /// rewards.
    /// </summary>
    private readonly bool[] m_HasRewardMailPerType = new bool[(int)E_MAIL_TYPE.MAX];
    /// <summary>
    /// Set by a notice that names no mail type. It keeps the dot lit until new counts or a logout
    /// clear it; ClearMail leaves it alone.
    /// </summary>
    private bool m_HasRewardMail;
    private bool m_HasNewMessage;

    public XAction OnNeedToCheckHasRewardMail { get; } = new();
    public XAction OnNeedToCheckHasNewMessage { get; } = new();

    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;
    private static bool HasUnreadMessage => StoredMailInfoDataTable.instance.HasUnreadUnexpiredMail();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        Store.ChangeMailCountEvent.Add(OnMailCountChanged);
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        // Undoes the Add of the login; without it the next login would register the handler a
        // second time.
        Store.ChangeMailCountEvent.Remove(OnMailCountChanged);
        m_HasRewardMail = m_HasNewMessage = false;
        m_HasRewardMailPerType.AsSpan().Clear();
    }

    /// <summary>
    /// MESSAGE is left out, since its slot would report an unread text as a reward.
    /// </summary>
    public bool HasRewardMail() => HasRewardMail(E_MAIL_TYPE.POINT) || HasRewardMail(E_MAIL_TYPE.ITEM) || HasRewardMail(E_MAIL_TYPE.SHARE);

    /// <summary>
    /// A type outside the array, such as NONE or MAX, gives false instead of an exception.
    /// </summary>
    public bool HasRewardMail(E_MAIL_TYPE mailType) => m_HasRewardMailPerType.ElementAtOrDefault((int)mailType);

    public bool HasNewMessage() => m_HasNewMessage;

    public void SetHasRewardMail()
    {
        m_HasRewardMail = true;
        Announce(OnNeedToCheckHasRewardMail);
    }

    public void SetNewMailArrived()
    {
        m_HasNewMessage = true;
        Announce(OnNeedToCheckHasNewMessage);
    }

    /// <summary>
    /// Drops only the notice. The dot stays at New while the local record holds an unread message.
    /// </summary>
    public void ClearNewMailIndicator()
    {
        m_HasNewMessage = false;
        Announce(OnNeedToCheckHasNewMessage);
    }

    /// <param name="mailType"><see cref="E_MAIL_TYPE.MAX"/> for all kinds.</param>
    public void ClearMail(E_MAIL_TYPE mailType)
    {
        // MAX lies one past the last slot, so it has to be caught before the indexing.
        if (mailType == E_MAIL_TYPE.MAX)
            m_HasRewardMailPerType.AsSpan().Clear();
        else
            m_HasRewardMailPerType[(int)mailType] = false;
        Announce(OnNeedToCheckHasRewardMail);
    }

    private void OnMailCountChanged()
    {
        // The counts now say more exactly what the notice only hinted at, so it must go or the dot
        // would outlast the last reward.
        m_HasRewardMail = false;
        for (var type = E_MAIL_TYPE.POINT; type < E_MAIL_TYPE.MAX; type++)
            m_HasRewardMailPerType[(int)type] = type == E_MAIL_TYPE.MESSAGE ? HasUnreadMessage : Store.GetMailCountByType(type) > 0;
        Announce(OnNeedToCheckHasRewardMail);
    }

    private void Announce(XAction change)
    {
        // Listeners run before the dot is worked out, so it reflects whatever they change.
        change.DoEach();
        CheckIndicatorState();
    }

    /// <summary>
    /// Rewards outrank messages: with one item mail and one unread message the state is Attention,
    /// and New only shows once no reward is left.
    /// </summary>
    private void CheckIndicatorState() => SetIndicatorState(
        m_HasRewardMail || HasRewardMail() ? IndicatorState.Attention
        : m_HasNewMessage || HasUnreadMessage ? IndicatorState.New
        : IndicatorState.No);
}
