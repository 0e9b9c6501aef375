/*
 * Two links to the mailbox lead into one private method that differs only in the mail type, and
 * sets the filter before the mail screen is requested.
 */
using Engine;

public partial class LinkToContentsInfomation
{
    /// <summary>The ways to the mailbox; what lies below it stays open.</summary>
    public sealed class UIMail(LinkToContentsInfomation parent)
    {
        private readonly LinkToContentsInfomation m_Parent = parent;

        [ContentsLink(ContentsLinks.MAIL1)] public void OpenTab00() => OpenMail(E_MAIL_TYPE.POINT);

        [ContentsLink(ContentsLinks.MAIL2)] public void OpenTab01() => OpenMail(E_MAIL_TYPE.ITEM);

        private void OpenMail(E_MAIL_TYPE mailType)
        {
            // Set on the parent, because its Call reads the flag once the way returns and then
            // skips DeleteUI and CloseWindows.
            m_Parent.m_NoUseDeletePopup = true;
            UserDataStorage.MailBoxInfo.Value.SetFilter(mailType, doUpdate: true, exceptRetrieve: false);
            UIManager.instance.GetOrNewAsync<UI_MailSystem>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_MAIL, static (_, screen) => screen.uiFrame.Open()));
        }
    }

    private readonly UIMail m_UIMail;
}
