using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json.Nodes;
using Engine;

/// <summary>
/// The account service on a desktop. Each profile has one account, which is made as a guest's at the first login, may be
/// linked, and is kept in the preferences. Nothing leaves the machine. Answers come in the next frame.
/// </summary>
public sealed class LumoxAccount
{
    public const string SerialKey = "ACCOUNT_SERIAL";
    public const string TokenKey = "ACCOUNT_TOKEN";
    public const int LOCAL_PUSH_TYPE_ON = 1;

    private const string PushKey = "ACCOUNT_PUSH";
    private const string LoggedOutKey = "ACCOUNT_LOGGED_OUT";

    /// <summary>What the account is linked with; a guest's has none.</summary>
    private const string LinkKey = "ACCOUNT_LINK";

    /// <summary>There is no login that could be gone on with.</summary>
    private const int NotLoggedIn = 401;

    private readonly LocalJournal achievements = new("achievements.txt");
    private readonly HashSet<string> unlocked = [];
    private bool isGameServiceConnected;

    public static LumoxAccount Instance { get; } = new();

    /// <summary>Lets a request fail with a code, or with <see cref="NoAnswer"/>: maintenance and lost lines, for tests and developers.</summary>
    public Func<LumoxRequestTypeTag, int>? Refuse { get; set; }

    public const int NoAnswer = int.MinValue;

    private static bool HasLogin => Preferences.Has(SerialKey) && Preferences.Get(LoggedOutKey, 0) == 0;

    private static E_LOGIN_MEM_TYPE BoundTo => (E_LOGIN_MEM_TYPE)Preferences.Get(LinkKey, (int)E_LOGIN_MEM_TYPE.GUEST);

    public bool isAuthCrashError(int errorCode) => errorCode == NotLoggedIn;

    public void setLocale(LumoxLocale locale) { }

    public void pushInit(string senderId) { }

    public void EnterZelqo(ILumoxListener listener)
    {
        if (!IsRefused(listener, LumoxRequestTypeTag.LumoxRequestTypeEnter))
            Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeEnter, HasLogin ? 0 : NotLoggedIn);
    }

    /// <summary>The player chooses how. On a desktop there is only his own account.</summary>
    public void Login(ILumoxListener listener) => Login(BoundTo, listener);

    /// <param name="type">That of a guest also stands for the linked account that he has become.</param>
    public void Login(E_LOGIN_MEM_TYPE type, ILumoxListener listener)
    {
        if (type != E_LOGIN_MEM_TYPE.GUEST && type != BoundTo)
        {
            Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeLogin, ZelqoDefine.ERR_CANCEL_LOGIN);
            return;
        }

        // Another game of this profile may just have made the guest.
        Preferences.SetTogether(static () =>
        {
            if (!Preferences.Has(SerialKey))
            {
                Preferences.Set(TokenKey, RandomNumberGenerator.GetHexString(64, lowercase: true));
                Preferences.Set(SerialKey, RandomNumberGenerator.GetString("0123456789", 16));
            }
            Preferences.Delete(LoggedOutKey);
        });
        Answer(listener, TagOfLogin(BoundTo));
    }

    public void Logout(ILumoxListener listener)
    {
        if (IsRefused(listener, LumoxRequestTypeTag.LumoxRequestTypeLogout))
            return;

        Preferences.Set(LoggedOutKey, 1);
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeLogout);
    }

    /// <summary>Forgets the account for good: the next login is another player.</summary>
    public void UnregisterService(ILumoxListener listener)
    {
        if (IsRefused(listener, LumoxRequestTypeTag.LumoxRequestTypeUnregisterSVC))
            return;

        // The game's server lets go of the characters and their names.
        var form = new ServerListRequestForm { MasterId = Preferences.Get(SerialKey, ""), AuthToken = Preferences.Get(TokenKey, "") };
        form.CreateRequest(UtilCode.ResolveWebAddress("/accounts/delete")).Send();
        Preferences.SetTogether(static () =>
        {
            foreach (var key in (string[])[SerialKey, TokenKey, PushKey, LoggedOutKey, LinkKey])
                Preferences.Delete(key);
        });
        Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeUnregisterSVC);
    }

    public void GetUserInfo(ILumoxListener listener)
    {
        if (IsRefused(listener, LumoxRequestTypeTag.LumoxRequestTypeGetUserInfo))
            return;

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
            [ZelqoDefine.KEY_LUMOXSNUSERINFO] = new JsonObject { ["memType"] = (int)BoundTo, ["memID"] = serial },
            [ZelqoDefine.KEY_PUSHAGREE] = Preferences.Get(PushKey, 0),
        });
    }

    public E_LOGIN_MEM_TYPE GetLoginType() => HasLogin ? BoundTo : E_LOGIN_MEM_TYPE.NOT_LOGINED;

    /// <summary>Names the device without saying who owns it.</summary>
    public string getUUID() => Convert.ToHexString(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(Environment.MachineName)), 0, 16);

    public string GetCountryLetterCode() => System.Globalization.RegionInfo.CurrentRegion.TwoLetterISORegionName;

    public void SetPushAgreement(LumoxPushAgreementType agreement, ILumoxListener listener)
    {
        Preferences.Set(PushKey, (int)agreement);
        var tag = agreement == LumoxPushAgreementType.PushAgree ? LumoxRequestTypeTag.LumoxRequestTypeOnPush : LumoxRequestTypeTag.LumoxRequestTypeOffPush;
        Answer(listener, tag);
    }

    /// <summary>A guest chooses what to link his account with. It stays the same account.</summary>
    public void ShowAccountMenu(ILumoxListener listener) => AccountMenu.Show(type =>
    {
        if (type is not { } chosen)
        {
            Answer(listener, LumoxRequestTypeTag.LumoxRequestTypeShowAccountMenu, ZelqoDefine.ERR_ACCOUNT_MENU_LEFT);
            return;
        }

        if (IsRefused(listener, TagOfLogin(chosen)))
            return;
        Preferences.Set(LinkKey, (int)chosen);
        Answer(listener, TagOfLogin(chosen));
    });

    public void snsConnect(LumoxSnsType type, ILumoxListener listener) => Answer(
        listener,
        type == LumoxSnsType.LumoxSnsTypeFaceBook ? LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithFacebook : LumoxRequestTypeTag.LumoxRequestTypeSNSConnectWithGPlus,
        ZelqoDefine.ERR_CANCEL_LOGIN);

    public bool IsEnableGamePlatform() => isGameServiceConnected;

    public void ConnectGamePlatform(ILumoxListener listener)
    {
        if (IsRefused(listener, LumoxRequestTypeTag.ConnectGamePlatform))
            return;

        isGameServiceConnected = true;
        Answer(listener, LumoxRequestTypeTag.ConnectGamePlatform);
    }

    public void DisconnectGamePlatform(ILumoxListener listener) => LogoutGamePlatform(listener);

    public void LogoutGamePlatform(ILumoxListener listener)
    {
        isGameServiceConnected = false;
        Answer(listener, LumoxRequestTypeTag.ConnectGamePlatform);
    }

    public void showAchievement(ILumoxListener listener) => Answer(listener, LumoxRequestTypeTag.ShowAchievement);

    public void unlockAchievement(string id)
    {
        if (unlocked.Add(id))
            achievements.Write("unlocked " + id);
    }

    public void setStepsAchievement(string id, int steps) => achievements.Write(string.Create(CultureInfo.InvariantCulture, $"steps {id} {steps}"));

    public void incrementAchievement(string id, int increment) => achievements.Write(string.Create(CultureInfo.InvariantCulture, $"steps {id} +{increment}"));

    public void ScreenCapture(ILumoxListener listener) =>
        Answer(listener, LumoxRequestTypeTag.ScreenCapture, ZelqoDefine.ERR_NOT_RECORDED);

    /// <summary>The desktop asks its user itself when a program wants to listen.</summary>
    public void RequestPermissions(string[] permissions, int requestCode, string rationale, ILumoxRuntimePermissionListener listener) =>
        MainThread.Post(() => listener.OnRequestPermissionsResult(requestCode, permissions, new int[permissions.Length]));

    public void ShowBanner(string group) { }

    public void ShowNotice() => ShowPage("news");

    public void ShowFAQ() => ShowPage("guide");

    public void ShowWebShop() => ShowPage("shop");

    public void ShowWeb(string title, string url) => GoCustomWebUrl(url);

    public void Share(string title, string content, string url) => PlatformConfigurationInstance.SetText($"{title}: {content} {url}");

    /// <summary>Makes room for a web page in the game. A desktop shows it in the browser.</summary>
    public void ShowCustomWeb(TrelkPInset margins, Action whenShown) => MainThread.Post(whenShown);

    public void GoCustomWebUrl(string url)
    {
        LatePresses.TakeAsOne();
        Platform.OpenAddress(url);
    }

    public void CloseCustomWeb() { }

    /// <summary>Shows the support page, which repeats what support asks for.</summary>
    public void ShowPlate(int group, LumoxCSInfo info, ILumoxPlateListener listener)
    {
        ShowPage("support?" + string.Join('&', info.Select(static entry => $"{entry.Key}={Uri.EscapeDataString(entry.Value)}")));
        MainThread.Post(() => listener.OnActionPerformedResult(LumoxResult.Of(LumoxRequestTypeTag.LumoxRequestTypePlateClosed)));
    }

    public void dispatchLocalPush(LumoxNotificationData notice) { }

    public void cancelLocalPush(int notificationID) { }

    /// <summary>Asks over everything else whether to leave the game.</summary>
    public void ShowEndingBanner(ILumoxEndingBannerListener listener) => EndingBanner.Show(listener);

    /// <summary>The service's pages lie on the server that the game was started with.</summary>
    private void ShowPage(string page) => GoCustomWebUrl(UtilCode.ResolveWebAddress("/pages/" + page));

    private static LumoxRequestTypeTag TagOfLogin(E_LOGIN_MEM_TYPE type) => type switch
    {
        E_LOGIN_MEM_TYPE.FACEBOOK => LumoxRequestTypeTag.LumoxRequestTypeLoginWithFB,
        E_LOGIN_MEM_TYPE.TWITTER => LumoxRequestTypeTag.LumoxRequestTypeLoginWithTwitter,
        E_LOGIN_MEM_TYPE.GOOGLE_PLUS => LumoxRequestTypeTag.LumoxRequestTypeLoginWithGPlus,
        _ => LumoxRequestTypeTag.LumoxRequestTypeLoginWithGuest,
    };

    private bool IsRefused(ILumoxListener listener, LumoxRequestTypeTag tag)
    {
        var code = Refuse?.Invoke(tag) ?? 0;
        if (code is not (0 or NoAnswer))
            Answer(listener, tag, code);
        return code != 0;
    }

    private static void Answer(ILumoxListener listener, LumoxRequestTypeTag tag, int errorCode = 0, JsonObject? result = null) =>
        MainThread.Post(() => listener.OnResult(LumoxResult.Of(tag, errorCode, result)));
}
