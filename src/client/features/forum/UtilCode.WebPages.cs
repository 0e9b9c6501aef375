using Engine;

// The addresses of the game's web pages. What identifies the player is only added where nobody can read it on the way. The
// pages of our own server come over plain HTTP and ask for nothing: in the browser's history it would be there for everybody.
public static partial class UtilCode
{
    private const string NoEventPage = "-";

    private static string m_UserAdid = "";

    private static string? EventPageAddress => ClientConfigDataTable.instance.Get(ClientConfigData.EventInfoURL)?.RawValue;

    public static bool IsOpenWebEvent() => EventPageAddress is not (null or NoEventPage);

    public static void OpenWebEvent()
    {
        if (EventPageAddress is { Length: > 0 } address && IsOpenWebEvent())
            PlatformZelqo.instance.OpenWebUrl(TextOrEmpty(TextEnum.UI_MenuMain_2719), MakeEventURL(ResolveWebAddress(address)));
    }

    /// <summary>An address that begins with a slash lies on the web server that listed the game's servers.</summary>
    public static string ResolveWebAddress(string url) =>
        url.StartsWith('/') && Platform.IsWebAddress(Main_Intro.ServerRequestURL, out var home) ? home.GetLeftPart(UriPartial.Authority) + url : url;

    /// <param name="url">Ends with its "?" or "&amp;".</param>
    public static string MakeEventURL(string url)
    {
        if (!MayCarryCredentials(url))
            return url;

        var (platform, account) = (PlatformZelqo.instance, UserDataStorage.AccountInfo.Value);
        return $"{url}lumoxsn={Uri.EscapeDataString(platform.LumoxSN)}&token={Uri.EscapeDataString(platform.LumoxToken)}"
            + $"&lang=ja&os=a&cid={account.SelectedCharacterNumber}&channel={account.DomainId}";
    }

    public static string MakeForumURL(string url) =>
        $"{url}?fct={(MayCarryCredentials(url) ? Uri.EscapeDataString(GameApp.ForumKey) : "")}{(Main_Intro.IsReviewEnvironment ? "&fst=1" : "")}";

    public static string MakeHomeTabURL(string url) => MakeEventURL(MakeForumURL(url) + "&");

    /// <summary>The device's advertising identifier; empty until the platform has told it, and on a desktop.</summary>
    public static string GetADID()
    {
        if (m_UserAdid == "")
            Platform.RequestAdvertisingId?.Invoke(static id => m_UserAdid = id ?? "");
        return m_UserAdid;
    }

    /// <summary>Reports an error that the game survives, with the calls that led to it.</summary>
    public static void ForceMakeExceptionForSend(string msg) => CrashReporter.instance.LogException(msg, GetCallStack());

    private static bool MayCarryCredentials(string url) => !Platform.IsWebAddress(url, out var address) || address.Scheme == Uri.UriSchemeHttps;
}
