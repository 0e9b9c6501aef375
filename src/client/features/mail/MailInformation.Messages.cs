// Mails that players write to each other.
public sealed partial class MailInformation
{
    /// <summary>Lets the player write a message. With numbers of 0 the server finds the receiver by his name.</summary>
    public void SendMessage(string receiverName, long userNo, long charNo)
    {
        var writer = UIManager.instance.New<UI_BMessageBox_Write>();
        writer.SetReceiver(receiverName, userNo, charNo);
        writer.OnOK += OnSendMessage;
    }

    public void DeleteMessage(MailInfo mail) => PacketFlow.Send_CS_MailDeleteMessages([mail.Id]);

    public void OnDeleteAllMessage()
    {
        var ids = GetSortedRetrieveMailIdList();
        if (ids.Length == 0)
        {
            UI_BMessageBox.Show(TextEnum.MailInformation_100142);
            return;
        }
        var question = Record.HasUnreadUnexpiredMail() ? TextEnum.MailManager_100547 : TextEnum.MailManager_100548;
        UI_BMessageBox.ShowOkCancel(question).OnOK = () => PacketFlow.Send_CS_MailDeleteMessages(ids);
    }

    public void Recv_SC_MailDeleteMessages(SC_MailDeleteMessages reply)
    {
        if (reply.result != E_RESULT.SUCCESSED)
        {
            UI_BMessageBox.Show(TextEnum.MailInformation_100143);
            return;
        }
        Record.RemoveMailInfos(reply.mailIds);
        RemoveMail(reply.mailIds);
        UI_BMessageLine.Show(TextEnum.MailManager_100549.Text());
        LoadIfNoneIsLeft();
    }

    private static void OnSendMessage(string contents, string receiver, long userNo, long charNo) =>
        MailManager.instance.Send_CS_MessageMail(userNo, charNo, receiver, contents);

    private void SaveMessageReadInfo(List<MailInfo> mails)
    {
        if (mails is not [{ Type: E_MAIL_TYPE.MESSAGE }, ..])
            return;
        Record.RefreshStoredMailInfo(mails);
        Record.SetLastCheckedMessageID(mails.Max(static mail => mail.Id));
        OnChangeMailCountEvent();
    }

    /// <summary>Once all messages are loaded, any other in the local record was deleted on another device and would keep the red dot lit.</summary>
    private void ForgetDeletedMessages()
    {
        if (m_totalMailDict.Values.Count(static mail => mail.Type == E_MAIL_TYPE.MESSAGE) >= GetMailCountByType(E_MAIL_TYPE.MESSAGE))
            Record.RemoveMailInfos([.. Record.MessageIDs.Except(m_totalMailDict.Keys)]);
    }
}
