// Single requests to the account service, for whoever waits for no chain of them. Without the service they do nothing.
public partial class PlatformZelqo
{
    public void EnterZelqo()
    {
        m_Account = LumoxAccount.Instance;
        m_Account.setLocale(LumoxLocale.JA_JP);
        m_Account.EnterZelqo(this);
    }

    /// <summary>The service asks the player how.</summary>
    public void Login() => m_Account?.Login(this);

    public void LoginWithGuest() => m_Account?.Login(E_LOGIN_MEM_TYPE.GUEST, this);

    public void LoginWithFaceBook() => m_Account?.Login(E_LOGIN_MEM_TYPE.FACEBOOK, this);

    public void LoginWithGooglePlus() => m_Account?.Login(E_LOGIN_MEM_TYPE.GOOGLE_PLUS, this);

    public void Logout() => m_Account?.Logout(this);

    public void GetUserInfo() => m_Account?.GetUserInfo(this);

    public void ConnectPlatform() => m_Account?.ConnectGamePlatform(this);

    public void DisconnectPlatform() => m_Account?.DisconnectGamePlatform(this);

    public void LogoutGamePlatform() => m_Account?.LogoutGamePlatform(this);

    public void Record()
    {
        if (IsEnableGamePlatform())
            m_Account!.ScreenCapture(this);
    }

    public bool NeedGuestLogin() => IsLoggedInWith(E_LOGIN_MEM_TYPE.GUEST);

    public bool NeedGooglePlusLogin() => IsLoggedInWith(E_LOGIN_MEM_TYPE.GOOGLE_PLUS);

    public bool NeedFaceBookLogin() => IsLoggedInWith(E_LOGIN_MEM_TYPE.FACEBOOK);

    public bool NeedTwitterLogin() => IsLoggedInWith(E_LOGIN_MEM_TYPE.TWITTER);

    /// <summary>A guest can still link his account.</summary>
    public bool NeedLinkPlatform() => NeedGuestLogin();

    public bool NeedLogin() => !(NeedGooglePlusLogin() || NeedGuestLogin() || NeedFaceBookLogin());

    private bool IsLoggedInWith(E_LOGIN_MEM_TYPE type) => m_Account?.GetLoginType() == type;
}
