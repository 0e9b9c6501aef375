public partial class UI_Forum
{
    public void ShowWebView(ForumType forumType) { }
}

/// <summary>The parts of the forum.</summary>
public enum ForumType
{
    NEWS = 10,
    EVENT = 20,
    BOARD = 30,
    GUIDE = 40,
    WIKI = 50,
    HOME = 60,
    Max = 61,
}
