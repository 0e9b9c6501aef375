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
            m_Parent.m_NoUseDeletePopup = true;
            UserDataStorage.MailBoxInfo.Value.SetFilter(mailType, doUpdate: true, exceptRetrieve: false);
            UI_ScreenLock.Lock(ScreenLockKeys.OPEN_MAIL);
            UIManager.instance.GetOrNewAsync<UI_MailSystem>(static (_, screen) =>
            {
                if (screen.uiFrame.Exists())
                    screen.uiFrame.Open();
                UI_ScreenLock.Unlock(ScreenLockKeys.OPEN_MAIL);
            });
        }
    }

    private readonly UIMail m_UIMail;
}
