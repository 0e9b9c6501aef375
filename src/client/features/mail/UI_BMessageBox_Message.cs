/*
 * Holds one mail for its two buttons, which hand it to the mailbox and then close the popup. Call
 * SetMessage first: without a mail, the buttons only close.
 */
using Engine;

/// <summary>Shows a message from the mailbox, to be answered or deleted.</summary>
public sealed class UI_BMessageBox_Message : UIPopup
{
    private MailInfo? m_mailInfo;

    public Label m_sender;
    public Label m_content;
    public Button m_reply;

    public void SetMessage(MailInfo mail, string content)
    {
        m_mailInfo = mail;
        m_sender.Text = mail.Sender;
        m_reply.Owner.Active = mail.IsFromPlayer;
        m_content.Text = NounSubstitutionUtil.instance.Do(content).text;
    }

    public void OnClick_Delete()
    {
        if (m_mailInfo is not null)
            UserDataStorage.MailBoxInfo.Value.DeleteMessage(m_mailInfo);
        Close();
    }

    public void OnClick_Reply()
    {
        // With 0 for both numbers, the receiver is found by the sender's name.
        if (m_mailInfo is not null)
            UserDataStorage.MailBoxInfo.Value.SendMessage(m_mailInfo.Sender, 0, 0);
        Close();
    }
}
