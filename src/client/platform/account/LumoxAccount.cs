using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Engine;

/// <summary>
/// The account service on a desktop. Each profile has one guest account, which is made at its first login and kept in
/// the preferences; there are no social networks, no store and no push messages. Answers come in the next frame.
/// </summary>
public sealed class LumoxAccount
{
    public const string SerialKey = "ACCOUNT_SERIAL";
    public const string TokenKey = "ACCOUNT_TOKEN";
    public const int LOCAL_PUSH_TYPE_ON = 1;

    private const string PushKey = "ACCOUNT_PUSH";
    private const string LoggedOutKey = "ACCOUNT_LOGGED_OUT";

    /// <summary>There is no login that could be gone on with.</summary>
    private const int NotLoggedIn = 401;

    public static LumoxAccount Instance { get; } = new();

    private static bool HasLogin => Preferences.Has(SerialKey) && Preferences.Get(LoggedOutKey, 0) == 0;

    public bool isAuthCrashError(int errorCode) => errorCode == NotLoggedIn;

    public void setLocale(LumoxLocale locale) { }

    public void pushInit(string senderId) { }

    public void EnterZelqo(ILumoxListener listener) =>
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeEnter, HasLogin ? 0 : NotLoggedIn);

    public void Login(E_LOGIN_MEM_TYPE type, ILumoxListener listener)
    {
        if (type != E_LOGIN_MEM_TYPE.GUEST)
        {
            Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeLogin, ZelqoDefine.ERR_CANCEL_LOGIN);
            return;
        }

        if (!Preferences.Has(SerialKey))
        {
            Preferences.Set(TokenKey, RandomNumberGenerator.GetHexString(64, lowercase: true));
            Preferences.Set(SerialKey, RandomNumberGenerator.GetString("0123456789", 16));
        }
        Preferences.Delete(LoggedOutKey);
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeLoginWithGuest);
    }

    public void Logout(ILumoxListener listener)
    {
        Preferences.Set(LoggedOutKey, 1);
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeLogout);
    }

    /// <summary>Forgets the guest for good: the next login is another player.</summary>
    public void UnregisterService(ILumoxListener listener)
    {
        foreach (var key in (string[])[SerialKey, TokenKey, PushKey, LoggedOutKey])
            Preferences.Delete(key);
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeUnregisterSVC);
    }

    public void GetUserInfo(ILumoxListener listener)
    {
        if (!HasLogin)
        {
            Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeGetUserInfo, NotLoggedIn);
            return;
        }

        var serial = Preferences.Get(SerialKey, "");
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeGetUserInfo, 0, new JsonObject
        {
            ["lumoxsn"] = serial,
            ["lumoxToken"] = Preferences.Get(TokenKey, ""),
            ["lumoxaCode"] = "G" + serial,
            [ZelqoDefine.KEY_LUMOXSNUSERINFO] = new JsonObject { ["memType"] = (int)E_LOGIN_MEM_TYPE.GUEST, ["memID"] = serial },
            [ZelqoDefine.KEY_PUSHAGREE] = Preferences.Get(PushKey, 0),
        });
    }

    public E_LOGIN_MEM_TYPE GetLoginType() => HasLogin ? E_LOGIN_MEM_TYPE.GUEST : E_LOGIN_MEM_TYPE.NOT_LOGINED;

    /// <summary>Names the device without saying who owns it.</summary>
    public string getUUID() => Convert.ToHexString(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(Environment.MachineName)), 0, 16);

    public string GetCountryLetterCode() => System.Globalization.RegionInfo.CurrentRegion.TwoLetterISORegionName;

    public void SetPushAgreement(LumoxPushAgreementType agreement, ILumoxListener listener)
    {
        Preferences.Set(PushKey, (int)agreement);
        var tag = agreement == LumoxPushAgreementType.PushAgree ? LumoxRequestTypeTag.LumoxRequestTypeOnPush : LumoxRequestTypeTag.LumoxRequestTypeOffPush;
        Answer(listener, tag);
    }

    /// <summary>A guest of a desktop has nothing to be linked with.</summary>
    public void ShowAccountMenu(ILumoxListener listener) =>
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeShowAccountMenu, ZelqoDefine.ERR_ACCOUNT_MENU_LEFT);

    public void snsConnect(LumoxSnsType type, ILumoxListener listener) => Answer(
        listener,
        type == LumoxSnsType.LumoxSnsTypeFaceBook ? LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithFacebook : LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithGPlus,
        ZelqoDefine.ERR_CANCEL_LOGIN);

    /// <summary>A guest can be linked with another account.</summary>
    public bool CanLink => false;

    public bool IsEnableGamePlatform() => false;

    public void ConnectGamePlatform(ILumoxListener listener) =>
        Answer(listener, LumoxRequestTypeTag.ConnectGamePlatform, ZelqoDefine.ERR_GAME_PLATFORM_REJECTED);

    public void DisconnectGamePlatform(ILumoxListener listener) => Answer(listener, LumoxRequestTypeTag.ConnectGamePlatform);

    public void LogoutGamePlatform(ILumoxListener listener) => Answer(listener, LumoxRequestTypeTag.ConnectGamePlatform);

    public void showAchievement(ILumoxListener listener) => Answer(listener, LumoxRequestTypeTag.ShowAchievement);

    public void unlockAchievement(string id) { }

    public void setStepsAchievement(string id, int steps) { }

    public void incrementAchievement(string id, int increment) { }

    public void ScreenCapture(ILumoxListener listener) =>
        Answer(listener, LumoxRequestTypeTag.ScreenCapture, ZelqoDefine.ERR_NOT_RECORDED);

    /// <summary>The desktop asks its user itself when a program wants to listen.</summary>
    public void RequestPermissions(string[] permissions, int requestCode, string rationale, ILumoxRuntimePermissionListener listener) =>
        MainThread.Post(() => listener.OnRequestPermissionsResult(requestCode, permissions, new int[permissions.Length]));

    public void ShowBanner(string group) { }

    public void ShowNotice() { }

    public void ShowFAQ() { }

    public void ShowWeb(string title, string url) => Platform.OpenAddress(url);

    public void Share(string title, string content, string url) => PlatformConfigurationInstance.SetText($"{title}: {content} {url}");

    /// <summary>Shows a web page beside the game, for lack of a view inside it.</summary>
    public void GoCustomWebUrl(string url) => Platform.OpenAddress(url);

    public void CloseCustomWeb() { }

    public void ShowPlate(int group, LumoxCSInfo info, ILumoxPlateListener listener) =>
        MainThread.Post(() => listener.OnActionPerformedResult(LumoxResult.Of(LumoxRequestTypeTag.LumoxRequestTypePlateClosed)));

    public void dispatchLocalPush(LumoxNotificationData notice) { }

    public void cancelLocalPush(int notificationID) { }

    /// <summary>Asks over everything else whether to leave the game.</summary>
    public void ShowEndingBanner(ILumoxEndingBannerListener listener) => EndingBanner.Show(listener);

    private static void Answer(ILumoxListener listener, LumoxRequestTypeTag tag, int errorCode = 0, JsonObject? result = null) =>
        MainThread.Post(() => listener.OnResult(LumoxResult.Of(tag, errorCode, result)));
}
