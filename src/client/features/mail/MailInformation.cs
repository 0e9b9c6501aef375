/// <summary>The mails that have been loaded since the mailbox was opened, and those of its current tab in their order.</summary>
public sealed partial class MailInformation
{
    private readonly Dictionary<long, MailInfo> m_totalMailDict = [];
    private readonly List<MailInfo> m_filteredMailInfos = [];
    private readonly int[] m_MailCount = new int[(int)E_MAIL_TYPE.MAX];

    /// <summary>The tab that the list was last built for.</summary>
    private E_MAIL_TYPE m_prevSortFilter;

    /// <summary>A further page has been asked for and is not shown yet.</summary>
    public bool m_isRequestMoreMail;
    public bool m_isReceivedLastMail;
    public bool m_isNeedResetScroll;

    /// <summary>The counts, or which messages have been read, may have changed.</summary>
    public XAction ChangeMailCountEvent { get; } = new();
    public XAction<List<long>> NewArrivedMailIdListEvent { get; } = new();
    public XAction<E_MAIL_TYPE> OnMailArrivedEvent { get; } = new();

    public E_MAIL_TYPE FilterType { get; private set; }

    /// <summary>Nobody knows yet whether there are any.</summary>
    public bool IsLoading { get; set; }

    public int FilteredMailCount => m_filteredMailInfos.Count;

    private static StoredMailInfoDataTable Record => StoredMailInfoDataTable.instance;

    public MailInfo? GetMailInfo(long mailId) => m_totalMailDict.GetValueOrDefault(mailId);

    public MailInfo? GetSortedMailInfoBySlotIndex(int slotIndex) => m_filteredMailInfos.ElementAtOrDefault(slotIndex);

    /// <summary>The next page begins below it. It need not be the last in the list: read messages stand behind all others.</summary>
    public MailInfo? GetOldestMail() => m_filteredMailInfos.MinBy(static mail => mail.Id);

    /// <summary>The mails of the tab whose rewards have not been taken.</summary>
    public long[] GetSortedRetrieveMailIdList() => [.. m_filteredMailInfos.Where(static mail => !mail.IsRetrieveItem).Select(static mail => mail.Id)];

    public int GetMailCountByType(E_MAIL_TYPE type) => m_MailCount.ElementAtOrDefault((int)type);

    public int GetMailCountByCurrentType() => GetMailCountByType(FilterType);

    public void SetFilter(E_MAIL_TYPE tabFilterType, bool doUpdate, bool exceptRetrieve)
    {
        FilterType = tabFilterType;
        if (!doUpdate || tabFilterType == m_prevSortFilter)
            return;
        SortForce(exceptRetrieve);
        m_prevSortFilter = tabFilterType;
    }

    /// <summary>Builds the tab's list again: newest first, and read messages last.</summary>
    public void SortForce(bool exceptRetrieve)
    {
        m_filteredMailInfos.Clear();
        m_filteredMailInfos.AddRange(
            from mail in m_totalMailDict.Values
            where mail.Type == FilterType && !(exceptRetrieve && mail.IsRetrieveItem)
            orderby mail.Type == E_MAIL_TYPE.MESSAGE && Record.IsRead(mail), mail.Id descending
            select mail);
    }

    public void NotifyValueChange(bool isResetScroll)
    {
        m_isNeedResetScroll = isResetScroll;
        UserDataStorage.MailBoxInfo.NotifyValueChange(ParameterType.None);
    }

    public void OnChangeMailCountEvent() => ChangeMailCountEvent.DoEach();

    public void Recv_SC_MailArrived(SC_MailArrived notice) => OnMailArrivedEvent.DoEach(notice.mailType);

    /// <summary>Merges a page. A mail that is known already stays as it is.</summary>
    public void ReceiveMail(List<MailInfo> mails, int[] typeCount)
    {
        IsLoading = false;
        typeCount.CopyTo(m_MailCount, 0);
        mails.ForEach(ReceiveMail);
        ForgetDeletedMessages();
        OnChangeMailCountEvent();
        m_isReceivedLastMail = mails.Count == 0;
        if (m_isReceivedLastMail)
        {
            m_isRequestMoreMail = false;
            return;
        }

        List<long> arrived = [];
        foreach (var mail in mails)
        {
            if (MailManager.CheckExpireTime(mail.ExpireSeconds))
                arrived.Add(mail.Id);
            else
                RemoveMail(mail.Id, isNotify: false);
        }

        // A further page keeps the taken mails, or the list would shrink under the player's finger.
        SortForce(exceptRetrieve: !m_isRequestMoreMail);
        NotifyValueChange(isResetScroll: true);
        NewArrivedMailIdListEvent.DoEach(arrived);
        SaveMessageReadInfo(mails);
    }

    public void RemoveMail(long mailID, bool isNotify)
    {
        if (!m_totalMailDict.Remove(mailID, out var mail))
            return;
        if (!mail.IsRetrieveItem)
            RemoveMailCount(mail.Type);
        if (isNotify)
            Rebuild(isResetScroll: false);
    }

    public void RemoveMail(IEnumerable<long> mailIds)
    {
        foreach (var id in mailIds)
            RemoveMail(id, isNotify: false);
        Rebuild(isResetScroll: true);
    }

    public void ClearMailInfo(bool sendChangeMailCountEvent)
    {
        FilterType = m_prevSortFilter = E_MAIL_TYPE.POINT;
        m_totalMailDict.Clear();
        m_filteredMailInfos.Clear();
        m_MailCount.AsSpan().Clear();
        if (sendChangeMailCountEvent)
            OnChangeMailCountEvent();
    }

    private void ReceiveMail(MailInfo mail)
    {
        if (m_totalMailDict.TryAdd(mail.Id, mail))
            MailManager.instance.AddExpireTimeForScheduler(mail);
    }

    private void RemoveMailCount(E_MAIL_TYPE type)
    {
        if (type is >= 0 and < E_MAIL_TYPE.MAX && --m_MailCount[(int)type] <= 0)
            IndicatorManager.MailIndicatorInformation.ClearMail(type);
        OnChangeMailCountEvent();
    }

    /// <summary>Only the pages that had been loaded are gone.</summary>
    private void LoadIfNoneIsLeft()
    {
        if (GetSortedRetrieveMailIdList().Length == 0 && GetMailCountByCurrentType() > 0)
            MailManager.instance.Send_CS_MailList(FilterType);
    }

    private void Rebuild(bool isResetScroll)
    {
        SortForce(exceptRetrieve: false);
        NotifyValueChange(isResetScroll);
    }
}
