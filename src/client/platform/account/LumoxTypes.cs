using System.Globalization;
using System.Text.Json.Nodes;

public enum LumoxSnsType
{
    LumoxSnsTypeFaceBook = 101,
    LumoxSnsTypeTwitter = 102,
    LumoxSnsTypeGooglePlus = 103,
}

/// <summary>What an answer of the account service answers.</summary>
public enum LumoxRequestTypeTag
{
    LumoxRequestTypeEnter = 1,
    LumoxRequestTypeLogout = 3,
    LumoxRequestTypeUnregisterSVC = 4,
    LumoxRequestTypeGetUserInfo = 5,
    LumoxRequestTypeOnPush = 39,
    LumoxRequestTypeOffPush = 40,
    LumoxRequestTypeShowAccountMenu = 5000,
    LumoxRequestTypeMigrationForGcid = 5006,
    LumoxRequestTypeSNSConnectWithFacebook = 7001,
    LumoxRequestTypeSNSConnectWithGPlus = 7003,
    LumoxRequestTypePlateClosed = 7601,
    ConnectGamePlatform = 8008,
    ShowAchievement = 8009,
    ScreenCapture = 8010,
    LumoxRequestTypeLogin = 9000,
    LumoxRequestTypeLoginWithTwitter = 9992,
    LumoxRequestTypeLoginWithGPlus = 9997,
    LumoxRequestTypeLoginWithFB = 9998,
    LumoxRequestTypeLoginWithGuest = 9999,
}

public enum LumoxPushAgreementType
{
    PushDisagree = 0,
    PushAgree = 1,
}

public enum LumoxLocale
{
    JA_JP = 8,
}

/// <summary>The texts and numbers in the answers of the account service.</summary>
public static class ZelqoDefine
{
    public const string KEY_RESULT = "result";
    public const string KEY_ERROR_CODE = "errorCode";
    public const string KEY_PUSHAGREE = "pushAgree";
    public const string KEY_LUMOXSNUSERINFO = "lumoxsnUserInfo";
    public const string KEY_PUSH_MESSAGE = "message";

    /// <summary>The number under which the push service knows the game.</summary>
    public const string SENDER_ID = "000000000000";

    public const int ERR_INVALID_CERTIFICATION = 5001;

    /// <summary>Closed for maintenance.</summary>
    public const int ERR_SERVICE_CHECK_TIME = -9;
    public const int ERR_CANCEL_LOGIN = 10006;
    public const int ERR_ALREADY_LOGIN = 10011;
    public const int ERR_NOT_RECORDED = 9001;

    /// <summary>The player refused the store's game service.</summary>
    public const int ERR_GAME_PLATFORM_REJECTED = 90201;
    public const int ERR_GAME_PLATFORM_NOT_CONNECTED = 90611;

    /// <summary>The player left the account menu without a choice.</summary>
    public const int ERR_ACCOUNT_MENU_LEFT = 99999;
}

/// <summary>An answer of the account service; error 0 is a success.</summary>
public sealed record LumoxResult(LumoxRequestTypeTag requestTag, int errorCode, JsonObject resultJson)
{
    public static LumoxResult Of(LumoxRequestTypeTag tag, int errorCode = 0, JsonObject? result = null)
    {
        var json = new JsonObject { [ZelqoDefine.KEY_ERROR_CODE] = errorCode };
        if (result is not null)
            json[ZelqoDefine.KEY_RESULT] = result;
        return new(tag, errorCode, json);
    }

    public static string TextOf(JsonNode? value) => value?.ToString() ?? "";

    /// <summary>0 for anything but a whole number.</summary>
    public static int NumberOf(JsonNode? value) => int.TryParse(TextOf(value), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}

/// <summary>What customer support is told.</summary>
public sealed class LumoxCSInfo : Dictionary<string, string>;

public sealed record LumoxNotificationTime(int year, int month, int day, int hour, int minute, int sec);

/// <summary>A notice that the device shows at its time, whether the game runs or not.</summary>
public sealed record LumoxNotificationData(int notificationID, string message, string meta, LumoxNotificationTime time, int pushType)
{
    public int badgeNumber { get; set; }
    public string groupID { get; set; } = "";
}

/// <summary>What a web page leaves free around it, in pixels of the device.</summary>
public readonly record struct TrelkPInset(int left, int top, int right, int bottom);

public interface ILumoxListener
{
    void OnResult(LumoxResult result);
}

public interface ILumoxEndingBannerListener
{
    /// <summary>The player wants to leave.</summary>
    void OnEndingBannerExit();
}

public interface ILumoxPlateListener
{
    void OnActionPerformedResult(LumoxResult result);
}

public interface ILumoxRuntimePermissionListener
{
    /// <param name="grantResults">0 for each permission that was given.</param>
    void OnRequestPermissionsResult(int requestCode, string[] permissions, int[] grantResults);
}
