/*
 * Stands between the mailbox's callers and the network: requests go on to PacketFlow, replies to
 * the MailInformation held in UserDataStorage. That store hands each newly known mail back for
 * scheduling. The scheduler component is created on first use and works only between
 * StartScheduler and EndScheduler, when it refreshes the times on show and has the store remove
 * what has expired.
 */
using Engine;

/// <summary>Forwards the mailbox's requests and replies, and keeps the timer that lets mails expire.</summary>
public sealed class MailManager : SingletonBehaviour<MailManager>
{
    private MailBoxScheduler? m_mailBoxScheduler;

    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;
    private MailBoxScheduler Scheduler => m_mailBoxScheduler.Exists() ? m_mailBoxScheduler : m_mailBoxScheduler = CreateMailBoxScheduler();

    /// <summary>Negative once the mail has expired.</summary>
    public static TimeSpan GetRemainTime(int expireSeconds) => NetworkManager.instance.serverTime.CalcRemainTime(expireSeconds);

    /// <summary>True while the mail is still valid.</summary>
    public static bool CheckExpireTime(int expireSeconds) => GetRemainTime(expireSeconds) > TimeSpan.Zero;

    public void StartScheduler() => Scheduler.Owner.Active = true;

    public void EndScheduler() => Scheduler.Owner.Active = false;

    public void AddExpireTimeForScheduler(MailInfo mail) => Scheduler.AddSchedule(mail.ExpireSeconds, mail.Id);

    public void Send_CS_MailList(E_MAIL_TYPE type)
    {
        // Stays true until ReceiveMail has the reply.
        Store.IsLoading = true;
        PacketFlow.Send_CS_MailList(type, 0);
    }

    /// <summary>
    /// The server answers with mails older than lastMailId, so pass the smallest id loaded for the
    /// tab, as GetOldestMail finds it.
    /// </summary>
    public void Send_CS_MailListExpand(E_MAIL_TYPE type, long lastMailId) => PacketFlow.Send_CS_MailList(type, lastMailId);

    public void Recv_SC_MailList(List<MailInfo> mails, int[] typeCount) => Store.ReceiveMail(mails, typeCount);

    public void Send_CS_MailRetrieve(long mailId, Reward selectedReward) => PacketFlow.Send_CS_MailRetrieve(mailId, selectedReward);

    public void Recv_SC_MailRetrieve(MailRetrieveInfo outcome) => Store.RetrieveItem(outcome);

    public void Send_CS_MessageMail(long userNo, long charNo, string characterNick, string contents) => PacketFlow.Send_CS_MailSend(userNo, charNo, characterNick, contents);

    public void ChangeTabEvent(E_MAIL_TYPE tabType)
    {
        // The filter comes first because the listeners notified below read the current tab. They
        // can show the mails already loaded at once, and the reply merges in the newest page
        // later.
        Store.SetFilter(tabType, doUpdate: true, exceptRetrieve: true);
        Send_CS_MailList(tabType);
        Store.NotifyValueChange(isResetScroll: true);
        Store.OnChangeMailCountEvent();
    }

    /// <summary>
    /// Created inactive, so that mails can be scheduled before StartScheduler sets the timer going.
    /// </summary>
    private MailBoxScheduler CreateMailBoxScheduler() => new SceneObject(nameof(MailBoxScheduler), Owner) { Active = false }.Add<MailBoxScheduler>();
}

/// <summary>While its object is active, updates the time left on each mail and removes those that have expired.</summary>
public sealed class MailBoxScheduler : Component
{
    /// <summary>
    /// The expiry time is the priority, so the mail that expires soonest is at the head. Mails
    /// removed in another way stay queued; RemoveMail ignores their ids.
    /// </summary>
    private readonly PriorityQueue<long, int> m_mailScheduleList = new();

    public float m_checkTime = 1;

    private static MailInformation Store => UserDataStorage.MailBoxInfo.Value;

    public void AddSchedule(int expireSeconds, long mailId) => m_mailScheduleList.Enqueue(mailId, expireSeconds);

    protected override void WhenEnabled() => Every(0, m_checkTime, () =>
    {
        UpdateExpireTime();
        RemoveMailAfterExpireTime();
    });

    protected override void WhenDisabled()
    {
        CancelTimers();
        // A mail is scheduled again only if the mailbox has forgotten it and receives it anew,
        // because ReceiveMail enters only new ids.
        m_mailScheduleList.Clear();
    }

    private static void UpdateExpireTime()
    {
        for (var slot = 0; slot < Store.FilteredMailCount; slot++)
            Store.GetSortedMailInfoBySlotIndex(slot)!.m_timeUpdateAction?.Invoke();
    }

    private void RemoveMailAfterExpireTime()
    {
        List<long>? expired = null;
        // Stops at the first valid mail, as the others expire no sooner. With expiry times 100,
        // 200 and 300 and the clock at 250, two are taken out.
        while (m_mailScheduleList.TryPeek(out _, out var expireSeconds) && !MailManager.CheckExpireTime(expireSeconds))
            (expired ??= []).Add(m_mailScheduleList.Dequeue());
        // Removed together, so that the list is rebuilt once, and not at all on a tick without
        // expired mails.
        if (expired is not null)
            Store.RemoveMail(expired);
    }
}
