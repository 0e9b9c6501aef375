using System.Collections;
using Engine;

/// <summary>
/// The player's account with the publisher: who is logged in, and the chains of requests that log in, link and log out.
/// The routines are run by whoever needs them; all answers of the service arrive here.
/// </summary>
public partial class PlatformZelqo : Singleton<PlatformZelqo>, ILumoxListener, ILumoxEndingBannerListener, ILumoxPlateListener, ILumoxRuntimePermissionListener
{
    private const string GPGS_LOGIN_PLAYERPREFS_KEY = "GPGS_LOGIN";
    private const int GameServiceRejected = 1;
    private const int GameServiceConnected = 2;
    private const string PublisherAddress = "https://twinrealms.example/m";

    /// <summary>Seconds after which a logout no longer waits for its answer.</summary>
    private const int RECV_TIME = 5;

    private LumoxAccount? m_Account;
    private ZelqoStep? m_Step;
    private float m_timer;

    public sealed class InitEventArgs
    {
        public bool Cancel { get; set; }
        public string Message { get; set; } = "";
    }

    /// <summary>A step of a routine has its answer.</summary>
    public event Action OnZelqoResult = static () => { };

    /// <summary>The login screen offers the account login only.</summary>
    public static bool ZelqoLoginSelected { get; set; }

    /// <summary>The account's number and the token that proves it. Both are empty when nobody is logged in.</summary>
    public string LumoxSN { get; set; } = "";
    public string LumoxToken { get; set; } = "";

    /// <summary>The number that the player reads out to customer support.</summary>
    public string LumoxACode { get; set; } = "";
    public E_LOGIN_MEM_TYPE MemType { get; set; }
    public string MemID { get; set; } = "";
    public bool PushAgree { get; set; }
    public E_LOGIN_SERVICE_ID ServiceID { get; set; } = E_LOGIN_SERVICE_ID.LIVE;

    public bool IsGuest => MemType == E_LOGIN_MEM_TYPE.GUEST;

    public bool IsAccountLink() =>
        MemType is E_LOGIN_MEM_TYPE.FACEBOOK or E_LOGIN_MEM_TYPE.TWITTER or E_LOGIN_MEM_TYPE.GOOGLE_PLUS;

    public void Clear()
    {
        m_timer = 0;
        LumoxSN = LumoxToken = "";
        MemType = E_LOGIN_MEM_TYPE.DEFAULT;
    }

    /// <summary>The service knows no user any more: neither does the game.</summary>
    public void ForgetUser()
    {
        Clear();
        UserDataStorage.AccountInfo.Value.Logout();
    }

    public void SetUserInfo(LumoxResult answer)
    {
        var user = answer.resultJson[ZelqoDefine.KEY_RESULT];
        var binding = user?[ZelqoDefine.KEY_LUMOXSNUSERINFO];
        var before = MemType;
        LumoxSN = LumoxResult.TextOf(user?["lumoxsn"]);
        LumoxToken = LumoxResult.TextOf(user?["lumoxToken"]);
        LumoxACode = LumoxResult.TextOf(user?["lumoxaCode"]);
        MemType = (E_LOGIN_MEM_TYPE)LumoxResult.NumberOf(binding?["memType"]);
        MemID = LumoxResult.TextOf(binding?["memID"]);
        PushAgree = LumoxResult.NumberOf(user?[ZelqoDefine.KEY_PUSHAGREE]) == 1;

        if (NetworkManager.instance.Exists() && MemType != before && IsAccountLink())
            PacketFlow_Connection.Send_CS_ChangeLoginMemType(MemType);
    }

    public T CreateStep<T>() where T : ZelqoStep, new() => ZelqoStep.Create<T>(m_Account, this);

    /// <summary>Enters the service and logs in, as a guest at the first time.</summary>
    public IEnumerator CO_Init(InitEventArgs e)
    {
        m_Account = LumoxAccount.Instance;
        for (ZelqoStep? step = Begin(CreateStep<ZelqoStep_EnterZelqo>()); step is not null; step = BeginNext(step))
        {
            while (!step.HasRecvResult)
                yield return null;
            if (Fails(step, e))
                yield break;
        }

        yield return null;
        m_Account.ShowBanner("1");
        yield return null;
    }

    public IEnumerator CO_GetUserInfo(InitEventArgs e)
    {
        m_Account = LumoxAccount.Instance;
        var step = Begin(CreateStep<ZelqoStep_GetUserInfo>());
        while (!step.HasRecvResult)
            yield return null;
        Fails(step, e);
    }

    public IEnumerator CO_Logout()
    {
        m_timer = 0;
        for (ZelqoStep? step = Begin(CreateStep<ZelqoStep_Logout>()); step is not null; step = BeginNext(step))
        {
            while (!step.HasRecvResult && m_timer <= RECV_TIME)
            {
                m_timer += Clock.UnscaledDelta;
                yield return null;
            }
            if (step.HasRecvResult)
                OnZelqoResult();
            else
                ZelqoStep.ShowMessage(BuiltInTextEnum.ZELQOSTEP_FAILED_LOGOUT.Text());
        }
        yield return null;
    }

    /// <summary>Ends with a logout of the game when another account came out of it.</summary>
    public IEnumerator CO_LinkAccount()
    {
        m_Account ??= LumoxAccount.Instance;
        var before = LumoxSN;
        for (ZelqoStep? step = Begin(CreateStep<ZelqoStep_LinkAccount>()); step is not null; step = BeginNext(step))
        {
            while (!step.HasRecvResult)
                yield return null;
            if (step.ErrorCode != 0)
                ZelqoStep.ShowMessage(ZelqoErrorCodeDataTable.instance.GetText(step.ErrorCode));
        }
        if (LumoxSN != before)
            UserDataStorage.AccountInfo.Value.Logout();
    }

    public IEnumerator CO_UnRegister() => RunChain(CreateStep<ZelqoStep_UnregisterService>());

    public IEnumerator CO_LogoutGamePlatform() => RunChain(CreateStep<ZelqoStep_LogoutGamePlatform>());

    public IEnumerator CO_Record() => RunChain(CreateStep<ZelqoStep_Record>());

    public IEnumerator CO_ConnectPlatform(bool showAchievement)
    {
        var step = CreateStep<ZelqoStep_ConnectPlatform>();
        step.IsShowAchievement = showAchievement;
        return RunChain(step);
    }

    /// <summary>The player's answer arrives later.</summary>
    public IEnumerator CO_Permissions()
    {
        Begin(CreateStep<ZelqoStep_Permission>());
        yield return null;
    }

    public void OnResult(LumoxResult result)
    {
        // One that has its answer waits for no other.
        if (m_Step is { HasRecvResult: false } waiting)
            waiting.OnResult(result);
        OfferWallHandler.instance.OnResult(result);
    }

    public void OnRequestPermissionsResult(int requestCode, string[] permissions, int[] grantResults) =>
        m_Step?.OnResultPermissions(requestCode, permissions, grantResults);

    public string GetUUID() => m_Account?.getUUID() ?? "";

    public bool IsEnableGamePlatform() => m_Account?.IsEnableGamePlatform() ?? false;

    public bool IsGPGSLoginReject() => Preferences.Get(GPGS_LOGIN_PLAYERPREFS_KEY, 0) == GameServiceRejected;

    public bool IsGPGSLoginCompleted() => Preferences.Get(GPGS_LOGIN_PLAYERPREFS_KEY, 0) == GameServiceConnected;

    public void GPGSLoginReject() => Preferences.Set(GPGS_LOGIN_PLAYERPREFS_KEY, GameServiceRejected);

    public void GPGSLoginComplete() => Preferences.Set(GPGS_LOGIN_PLAYERPREFS_KEY, GameServiceConnected);

    public void SetPushAgreement(bool agree) =>
        m_Account?.SetPushAgreement(agree ? LumoxPushAgreementType.PushAgree : LumoxPushAgreementType.PushDisagree, this);

    /// <summary>The servers no longer take this client: shows where the new one is.</summary>
    public void OnFailedClientVer() => Platform.OpenAddress(Main_Intro.UpdateURL);

    private static bool Fails(ZelqoStep step, InitEventArgs e)
    {
        if (step.ErrorCode == 0)
            return false;

        e.Message = ZelqoErrorCodeDataTable.instance.GetText(step.ErrorCode);
        e.Cancel = true;
        return true;
    }

    private ZelqoStep Begin(ZelqoStep step)
    {
        m_Step = step;
        step.StartStep();
        return step;
    }

    private ZelqoStep? BeginNext(ZelqoStep step) => step.NextStep is { } next ? Begin(next) : null;

    private IEnumerator RunChain(ZelqoStep first)
    {
        for (ZelqoStep? step = Begin(first); step is not null; step = BeginNext(step))
        {
            while (!step.HasRecvResult)
                yield return null;
            OnZelqoResult();
        }
    }
}
