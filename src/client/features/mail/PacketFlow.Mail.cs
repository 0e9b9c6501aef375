public static partial class PacketFlow
{
    private static MailInformation MailBox => UserDataStorage.MailBoxInfo.Value;

    public static void Send_CS_MailList(E_MAIL_TYPE type, long prevMailId)
    {
        // Until the host has loaded, the request is dropped, not kept for later.
        if (ClientLoading.isHostLoadComplete)
            NetworkManager.instance.SendToGameServer(new CS_MailList { type = type, prevMailId = prevMailId });
    }

    /// <summary>
    /// The handler of the reply has to release this packet type through PacketLock, as it does for
    /// the two requests below that also use LockAndSend.
    /// </summary>
    public static void Send_CS_MailRewardList(long mailId) => LockAndSend(new CS_MailRewardList { mailId = mailId });

    public static void Send_CS_MailRetrieve(long mailId, Reward reward) =>
        LockAndSend(new CS_MailRetrieve { mailId = mailId, retrievedInfo = reward });

    public static void Send_CS_MailRetrieveArr(long[] mailIds) => LockAndSend(new CS_MailRetrieveArr { mailIds = mailIds });

    public static void Send_CS_MailDeleteMessages(long[] mailIds) => NetworkManager.instance.SendToGameServer(new CS_MailDeleteMessages { mailIds = mailIds });

    /// <summary>
    /// The sender's picture is not set and goes out as 0; the name is empty while no realm is
    /// selected.
    /// </summary>
    public static void Send_CS_MailSend(long receiverUserNo, long receiverCharNo, string receiverName, string message) => NetworkManager.instance.SendToGameServer(new CS_MailSend
    {
        receiverUserNo = receiverUserNo,
        receiverCharNo = receiverCharNo,
        receiverName = receiverName,
        senderName = UserDataStorage.AccountInfo.Value.SelectedRealm?.NickName ?? "",
        message = message,
    });

    public static void Recv_SC_MailList(SC_MailList reply)
    {
        Debug.Log($"[Packet]Recv_SC_MailList, Count={reply.count} Packet Mail Count={reply.mails.Length}");
        Debug.Log(string.Join(", ", reply.typeCount.Select(static (count, type) => $"type : {type} Count : {count}")));
        // Each reply carries the counts of all mail types, indexed by E_MAIL_TYPE. They replace
        // the counts that the mailbox has lowered by itself since the last page.
        MailManager.instance.Recv_SC_MailList([.. reply.mails.Select(static mail => new MailInfo(mail))], reply.typeCount);
    }

    public static void Recv_SC_MailRewardList(SC_MailRewardList reply)
    {
        // Released before the result is looked at, so that a refusal also lets the player ask
        // again.
        PacketLock<CS_MailRewardList>.Unlock();
        if (MailInformation.CheckMailRetrieveErrorMsg(reply.result))
            UIManager.instance.New<UI_SelectRewardPopup>().UpdateView(reply.reward, reply.rewardCnt, reply.mailId);
    }

    public static void Recv_SC_MailRetrieve(SC_MailRetrieve reply)
    {
        PacketLock<CS_MailRetrieve>.Unlock();
        MailBox.Recv_SC_MailRetrieve(reply);
        // Raised after a refusal too, but only once the mailbox has dealt with the reply, so
        // listeners find its state up to date.
        On_SC_MailRetrieve.RaiseEach();
    }

    public static void Recv_SC_MailRetrieveArr(SC_MailRetrieveArr reply)
    {
        PacketLock<CS_MailRetrieveArr>.Unlock();
        MailBox.Recv_SC_MailRetrieveArr(reply);
        On_SC_MailRetrieveArr.RaiseEach();
    }

    public static void Recv_SC_MailArrived(SC_MailArrived notice)
    {
        // The notice holds no mail, only its type. The mail itself comes with the next list that
        // is asked for.
        if (notice.mailType == E_MAIL_TYPE.MESSAGE)
            IndicatorManager.MailIndicatorInformation.SetNewMailArrived();
        else
            IndicatorManager.MailIndicatorInformation.SetHasRewardMail();
        MailBox.Recv_SC_MailArrived(notice);
    }

    public static void Recv_SC_MailSend(SC_MailSend reply)
    {
        if (reply.result == E_RESULT.SUCCESSED)
        {
            UI_BMessageLine.Show(TextEnum.MailInformation_100518.Text());
            return;
        }

        UI_BMessageBox_Write.ForgetLast();
        UI_BMessageBox.Show(reply.result == E_RESULT.FAILED_MAIL_FIND_SENDER
            ? TextEnum.MailInformation_15000276.Text()
            : TextEnum.MailInformation_100519.Text(reply.result));
    }

    public static void Recv_SC_MailDeleteMessages(SC_MailDeleteMessages reply) => MailBox.Recv_SC_MailDeleteMessages(reply);

    public static void Recv_SC_MailBoxStatus(SC_MailBoxStatus notice)
    {
        if (notice.result != E_RESULT.SUCCESSED)
            return;

        // The record answers for the selected character, so the selection must be made before this
        // notice is handled.
        var record = StoredMailInfoDataTable.instance;
        var lastChecked = record.GetLastCheckedMessageID();
        if (notice.isHaveMail)
            IndicatorManager.MailIndicatorInformation.SetHasRewardMail();
        // With 40 listed last, a newest id of 45 is a new message. With 45 on both sides, the
        // local record decides whether one is still unread. With 50 against 45, nothing is lit for
        // messages.
        if (lastChecked < notice.lastMessageMailId || (lastChecked == notice.lastMessageMailId && record.HasUnreadUnexpiredMail()))
            IndicatorManager.MailIndicatorInformation.SetNewMailArrived();
    }
}
