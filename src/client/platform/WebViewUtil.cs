/// <summary>Shows web pages over the game.</summary>
public static class WebViewUtil
{
    public static void OpenWebUrl(string title, string url)
    {
        if (url != "")
            PlatformZelqo.instance.OpenWebUrl(title, UtilCode.ResolveWebAddress(url));
    }
}
