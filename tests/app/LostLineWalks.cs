using Engine;

namespace Tests.App;

/// <summary>Pages that are open, or about to be, when the line breaks.</summary>
public sealed class LostLineWalks
{
    private static UIPageController Pages => UIManager.instance.PageController;

    [Fact]
    public void An_open_page_says_the_same_when_a_lost_line_is_back() => Walk.Run(KeepPages);

    private static void KeepPages()
    {
        using var walk = Walk.InField(new() { Level = 45, Awakenings = 1, GearLevel = 40 }, WalkSetup.Unseen);
        Keep(static () => Pages.Open<UIPage_EternalSanctum>());
        Keep(static () => Pages.Open<UIPage_DungeonPartyRaid>());
        Keep(() => walk.Press(Walk.Row(walk.Await<UI_DungeonPartyRaid>().m_ScrollView, 0)));
        Keep(static () => Pages.Open<UIPage_AttributeDungeon>());
        Keep(() => walk.Press(Walk.Row(walk.Await<UI_AttributeDungeon>().m_scrollView, 0)));

        void Keep(Action open)
        {
            open();
            walk.StepSeconds(3);
            var before = Seen();
            walk.LoseConnection();
            walk.StepSeconds(1);
            Assert.Equal(before, Seen());
        }
    }

    private static List<string> Seen() => ScreenText.Describe(VisibleWidgets.Now().FindAll(static widget => widget.Node.GetAbove<PageScreen>().Exists()), withPages: true);
}
