/*
 * Gives the forum's entry points empty bodies, so calls do nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Forum : UIBase
{
    public static void CheckOnceShowForum() { }

    public void ShowWebView(ForumType forumType) { }

    public void ShowHelpWebView(string url, bool showNotReady) { }
}
