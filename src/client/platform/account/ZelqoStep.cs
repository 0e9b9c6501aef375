/*
 * Carries out the game's account requests as steps that send a request with Zelqo as the listener
 * and decide from the answer what follows. StartStep sends, OnResult or OnResultPermissions takes
 * the answer, and HasRecvResult then marks the step as done, with NextStep and ErrorCode already
 * decided. A login goes from entering, through connecting the game platform or logging in, to
 * reading the user info. Linking an account joins that path again at the user info. The steps
 * share the user state in Zelqo and the static EnterZelqoOnce, which failed logins clear.
 */
using Engine;

/// <summary>
/// One request to the account service. Its answer ends the step and may name the next one; an error code ends the whole
/// chain. <see cref="PlatformZelqo"/> runs the chains.
/// </summary>
public abstract class ZelqoStep
{
    protected PlatformZelqo Zelqo { get; private set; } = null!;
    /// <summary>
    /// May be null. Login and Permission then send nothing, while a step that writes LumoxAccount!
    /// needs it to be set.
    /// </summary>
    protected LumoxAccount? LumoxAccount { get; private set; }

    public bool HasRecvResult { get; set; }
    /// <summary>
    /// Stays 0 unless the step gives up its chain. Logging out, linking and recording show their
    /// failures themselves and leave it at 0.
    /// </summary>
    public int ErrorCode { get; set; }
    public ZelqoStep? NextStep { get; set; }

    /// <summary>
    /// Fills in the account and Zelqo, whose setters are private to this class. A step made with
    /// new alone would have no listener to pass on.
    /// </summary>
    public static T Create<T>(LumoxAccount? account, PlatformZelqo zelqo) where T : ZelqoStep, new() => new() { LumoxAccount = account, Zelqo = zelqo };

    public void StartStep() => OnStartStep();

    public void OnResult(LumoxResult result)
    {
        OnRecvResult(result);
        // Set last, so that whoever waits for it finds NextStep and ErrorCode already decided.
        HasRecvResult = true;
    }

    public void OnResultPermissions(int requestCode, string[] permissions, int[] grantResults)
    {
        (this as IRecvPermissions)?.OnRecvResult(requestCode, permissions, grantResults);
        // A step without IRecvPermissions ignores the arrays, yet still counts as answered.
        HasRecvResult = true;
    }

    protected abstract void OnStartStep();

    protected virtual void OnRecvResult(LumoxResult result) { }

    /// <summary>
    /// Only records the step and hands it back for further settings; it does not start it. A second
    /// call replaces the first.
    /// </summary>
    protected T Next<T>() where T : ZelqoStep, new()
    {
        var next = Create<T>(LumoxAccount, Zelqo);
        NextStep = next;
        return next;
    }

    /// <summary>
    /// The tag follows what the account is bound to, not what was asked for: a guest login on an
    /// account linked with Facebook is answered with 9998. A cancelled login comes under the plain
    /// tag 9000.
    /// </summary>
    protected static bool IsLogin(LumoxResult result) => result.requestTag is LumoxRequestTypeTag.LumoxRequestTypeLogin
        or LumoxRequestTypeTag.LumoxRequestTypeLoginWithTwitter or LumoxRequestTypeTag.LumoxRequestTypeLoginWithGPlus
        or LumoxRequestTypeTag.LumoxRequestTypeLoginWithFB or LumoxRequestTypeTag.LumoxRequestTypeLoginWithGuest;

    protected static string Text(BuiltInTextEnum text) => BuiltInTextDataTable.instance.GetText(text);

    /// <summary>In whichever box can be shown now: that of the intro, or that of the game.</summary>
    internal static void ShowMessage(string text)
    {
        // In the intro the box needs the canvas of Main_Intro; if there is none, the text is
        // dropped.
        if (!UtilCode.IsIntroScene())
            UI_BMessageBox.Show(Text(BuiltInTextEnum.ZELQO_NOTICE), text);
        else if (Loaded.First<Main_Intro>() is var intro && intro.Exists())
            UI_IntroMessageBox.Show(Text(BuiltInTextEnum.ZELQO_NOTICE), text, intro.Canvas.Owner, UI_IntroMessageBox.MessageBoxButtons.OK);
    }
}

public interface IRecvPermissions
{
    void OnRecvResult(int requestCode, string[] permissions, int[] grantResults);
}

/// <summary>Goes on with the login of the last time, once in a process.</summary>
public sealed class ZelqoStep_EnterZelqo : ZelqoStep
{
    /// <summary>
    /// True once the enter request was sent. An error there other than a missing login, or an error
    /// in the login or user info step, sets it back, so that the next chain asks the service again.
    /// </summary>
    public static bool EnterZelqoOnce { get; set; }

    protected override void OnStartStep()
    {
        if (EnterZelqoOnce)
        {
            if (Zelqo.LumoxSN == "")
                Next<ZelqoStep_Login>();
            // No request goes out on this path, so no answer would come to set the flag.
            HasRecvResult = true;
            return;
        }

        EnterZelqoOnce = true;
        LumoxAccount!.setLocale(LumoxLocale.JA_JP);
        LumoxAccount.pushInit(ZelqoDefine.SENDER_ID);
        LumoxAccount.EnterZelqo(Zelqo);
    }

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.errorCode == 0)
        {
            Next<ZelqoStep_GetUserInfo>();
            return;
        }

        // Code 401 only says that there is no login to go on with, so it leads to a login and is
        // no error of the chain. Another code, such as -9 for maintenance, ends the chain.
        if (!LumoxAccount!.isAuthCrashError(result.errorCode))
        {
            if (result.errorCode == ZelqoDefine.ERR_SERVICE_CHECK_TIME)
                OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.ServerExamination);
            EnterZelqoOnce = false;
            ErrorCode = result.errorCode;
        }
        else if (Zelqo.IsGPGSLoginReject() || Zelqo.IsEnableGamePlatform())
        {
            Next<ZelqoStep_Login>();
        }
        else
        {
            // Neither refused nor connected yet, so the platform is tried first. That step goes on
            // to the login itself while LumoxSN is empty.
            Next<ZelqoStep_ConnectPlatform>();
        }
    }
}

/// <summary>Logs in, as a guest unless another kind was chosen.</summary>
public sealed class ZelqoStep_Login : ZelqoStep
{
    private E_LOGIN_MEM_TYPE m_loginType;

    public void SetLoginTypeSelect() => m_loginType = E_LOGIN_MEM_TYPE.DEFAULT;

    public void SetLoginTypeFaceBook() => m_loginType = E_LOGIN_MEM_TYPE.FACEBOOK;

    public void SetLoginTypeGooglePlus() => m_loginType = E_LOGIN_MEM_TYPE.GOOGLE_PLUS;

    public void SetLoginTypeGuest() => m_loginType = E_LOGIN_MEM_TYPE.GUEST;

    protected override void OnStartStep()
    {
        // GUEST also logs in an account that has since been linked. Another type must equal the
        // stored link, or LumoxAccount answers ERR_CANCEL_LOGIN (10006).
        if (m_loginType == E_LOGIN_MEM_TYPE.DEFAULT)
            m_loginType = E_LOGIN_MEM_TYPE.GUEST;
        LumoxAccount?.Login(m_loginType, Zelqo);
    }

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.errorCode != 0)
        {
            ZelqoStep_EnterZelqo.EnterZelqoOnce = false;
            ErrorCode = result.errorCode;
        }
        else if (IsLogin(result))
        {
            // The login's answer carries only its tag and code; serial and token come with the
            // next request.
            Next<ZelqoStep_GetUserInfo>();
        }
    }
}

/// <summary>Learns who is logged in.</summary>
public sealed class ZelqoStep_GetUserInfo : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.GetUserInfo(Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.errorCode != 0)
        {
            ZelqoStep_EnterZelqo.EnterZelqoOnce = false;
            ErrorCode = result.errorCode;
            return;
        }

        // Must come first, because the calls below read LumoxACode and LumoxSN from Zelqo.
        Zelqo.SetUserInfo(result);
        OfferWallHandler.instance.SetUserID(Zelqo.LumoxACode);
        TrelkAdsHandler.instance.AfterZelqoLogIn(Zelqo.LumoxSN);
        TrelkAdsHandler.instance.TrackingEvent(TrelkAdsDefine.ADJUST_LUMOXSN_COMPLETE);
        // Connects again if the player completed this before but there is no connection now.
        // LumoxAccount keeps the connection in a plain field, which is false again in a new
        // process.
        if (Zelqo.IsGPGSLoginCompleted() && !Zelqo.IsEnableGamePlatform())
            Next<ZelqoStep_ConnectPlatform>();
        LumoxAccount!.pushInit(ZelqoDefine.SENDER_ID);
    }
}

/// <summary>Connects the store's game service and remembers what the player said to it.</summary>
public sealed class ZelqoStep_ConnectPlatform : ZelqoStep
{
    public bool IsShowAchievement { get; set; }

    protected override void OnStartStep() => LumoxAccount!.ConnectGamePlatform(Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.requestTag != LumoxRequestTypeTag.ConnectGamePlatform)
            return;

        // Only this code is remembered as a refusal; other errors leave the stored answer of the
        // player as it was.
        if (result.errorCode == ZelqoDefine.ERR_GAME_PLATFORM_REJECTED)
            Zelqo.GPGSLoginReject();
        if (result.errorCode == 0)
        {
            if (Zelqo.LumoxSN != "" && IsShowAchievement)
                Next<ZelqoStep_ShowAchievement>();
            Zelqo.GPGSLoginComplete();
        }
        // Reached after a failed connection too, which leaves ErrorCode at 0 and so does not stop
        // the login. The test is the opposite of the one above, so one next step does not replace
        // the other.
        if (Zelqo.LumoxSN == "")
            Next<ZelqoStep_Login>();
    }
}

public sealed class ZelqoStep_ShowAchievement : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.showAchievement(Zelqo);
}

public sealed class ZelqoStep_Logout : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.Logout(Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.requestTag != LumoxRequestTypeTag.LumoxRequestTypeLogout)
            return;

        // A missing login counts as success, since there is nothing left to log out of.
        if (result.errorCode == 0 || LumoxAccount!.isAuthCrashError(result.errorCode))
            Zelqo.ForgetUser();
        else
            ShowMessage(Text(BuiltInTextEnum.ZELQOSTEP_FAILED_LOGOUT));
    }
}

/// <summary>Deletes the account.</summary>
public sealed class ZelqoStep_UnregisterService : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.UnregisterService(Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.requestTag != LumoxRequestTypeTag.LumoxRequestTypeUnregisterSVC)
            return;

        // When a success arrives, LumoxAccount has already deleted serial, token and link from the
        // preferences; Zelqo's side follows here.
        if (result.errorCode == 0 || LumoxAccount!.isAuthCrashError(result.errorCode))
            Zelqo.ForgetUser();
        else
            ShowMessage(Text(BuiltInTextEnum.ZELQOSTEP_FAILED_QUIT));
    }
}

public sealed class ZelqoStep_LogoutGamePlatform : ZelqoStep
{
    /// <summary>
    /// LumoxAccount answers this with the tag ConnectGamePlatform, as it does a connection. The
    /// inherited OnRecvResult does nothing, so the answer is not mistaken for one.
    /// </summary>
    protected override void OnStartStep() => LumoxAccount!.LogoutGamePlatform(Zelqo);
}

public sealed class ZelqoStep_DisconnectGamePlatform : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.DisconnectGamePlatform(Zelqo);
}

/// <summary>Opens the menu in which a guest links the account, or takes one over from another device.</summary>
public sealed class ZelqoStep_LinkAccount : ZelqoStep
{
    protected override void OnStartStep() => LumoxAccount!.ShowAccountMenu(Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        var success = result.errorCode == 0;
        // A choice in the menu is answered with the login tag of the chosen kind; the menu's own
        // tag comes when the player leaves it.
        if (result.requestTag == LumoxRequestTypeTag.LumoxRequestTypeShowAccountMenu)
        {
            if (result.errorCode == ZelqoDefine.ERR_ACCOUNT_MENU_LEFT)
                ShowMessage(Text(BuiltInTextEnum.ZELQOSTEP_CANCEL_CONNECT_ACCOUNT));
        }
        else if (result.requestTag == LumoxRequestTypeTag.LumoxRequestTypeMigrationForGcid)
        {
            ShowMessage(Text(success ? BuiltInTextEnum.ZELQOSTEP_SUCCESS_ADD_DEVICE : BuiltInTextEnum.ZELQOSTEP_FAILED_ADD_DEVICE));
        }
        else if (IsLogin(result))
        {
            // The serial stays the same, but memType has changed, so the user info is read again.
            if (success)
                Next<ZelqoStep_GetUserInfo>();
            else
                ShowMessage(Text(BuiltInTextEnum.ZELQOSTEP_FAILED_CONNECT_ACCOUNT));
        }
    }
}

/// <summary>Records the screen, connecting the store's game service first if need be.</summary>
public sealed class ZelqoStep_Record : ZelqoStep
{
    protected override void OnStartStep()
    {
        HasRecvResult = false;
        // Connects first only if the player refused earlier and there is still no connection.
        if (!Zelqo.IsGPGSLoginReject() || Zelqo.IsEnableGamePlatform())
            LumoxAccount!.ScreenCapture(Zelqo);
        else
            LumoxAccount!.ConnectGamePlatform(Zelqo);
    }

    protected override void OnRecvResult(LumoxResult result)
    {
        if (result.requestTag == LumoxRequestTypeTag.ScreenCapture && result.errorCode != 0)
        {
            // On a desktop the capture is answered with 9001, which gives the NOT_SUPPORT text.
            ShowMessage(TextDataTable.instance.GetText(result.errorCode switch
            {
                ZelqoDefine.ERR_NOT_RECORDED => TextEnum.ZELQOSTEP_FAILED_RECORD_NOT_SUPPORT,
                ZelqoDefine.ERR_GAME_PLATFORM_NOT_CONNECTED => TextEnum.ZELQOSTEP_FAILED_RECORD_GPGS_NOT_CONNECTED,
                _ => TextEnum.ZELQOSTEP_FAILED_RECORD_DEFAULT,
            }));
        }
        if (result.requestTag != LumoxRequestTypeTag.ConnectGamePlatform)
            return;

        if (result.errorCode == ZelqoDefine.ERR_GAME_PLATFORM_REJECTED)
            Zelqo.GPGSLoginReject();
        if (result.errorCode != 0)
            return;

        Zelqo.GPGSLoginComplete();
        // A new step makes the second attempt, since this one is done once its answer is handled.
        Next<ZelqoStep_Record>();
    }
}

/// <summary>Asks for the microphone.</summary>
public sealed class ZelqoStep_Permission : ZelqoStep, IRecvPermissions
{
    private const string Microphone = "android.permission.RECORD_AUDIO";
    private const int RequestCode = 1;

    protected override void OnStartStep() =>
        LumoxAccount?.RequestPermissions([Microphone], RequestCode, Text(BuiltInTextEnum.MESSAGE_Chat_Error_Message_00), Zelqo);

    void IRecvPermissions.OnRecvResult(int requestCode, string[] permissions, int[] grantResults)
    {
        // A first result of 0 means given and shows nothing, as does an empty array; [-1] shows
        // the message. LumoxAccount answers with a 0 for each permission.
        if (requestCode == RequestCode && permissions is [Microphone, ..] && grantResults is [not 0, ..])
            ShowMessage(Text(BuiltInTextEnum.ZELQO_PERMISSION_MIC));
    }
}

/// <summary>Connects a social network.</summary>
public sealed class ZelqoStep_SnsConnect : ZelqoStep
{
    private LumoxSnsType m_snsType = LumoxSnsType.LumoxSnsTypeFaceBook;

    public void SetSnsType(LumoxSnsType type) => m_snsType = type;

    protected override void OnStartStep() => LumoxAccount!.snsConnect(m_snsType, Zelqo);

    protected override void OnRecvResult(LumoxResult result)
    {
        BuiltInTextEnum? network = result.requestTag switch
        {
            LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithFacebook => BuiltInTextEnum.ZELQOSTEP_FAILED_FACEBOOK,
            LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithGPlus => BuiltInTextEnum.ZELQOSTEP_FAILED_GOOGLE_PLUS,
            _ => null,
        };
        // A success stays silent, and so does an answer whose tag names neither network.
        if (network is not null && result.errorCode != 0)
            ShowMessage(string.Format(GameApp.ActiveCultureInfo, Text(BuiltInTextEnum.ZELQOSTEP_FAILED_FORMAT), Text(network.Value)));
    }
}
