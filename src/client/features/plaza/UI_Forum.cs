using Engine;

/// <summary>The publisher's forum.</summary>
[PlainTemplate(false)]
public partial class UI_Forum : UIBase
{
    /// <summary>Opens it once, when the player is ready for it.</summary>
    public static void CheckOnceShowForum() { }

    public void ShowWebView(ForumType forumType) { }
}
