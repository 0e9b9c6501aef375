using Engine;

namespace Tests.App;

/// <summary>Pages that are open, or about to be, when the line breaks.</summary>
public sealed class LostLineWalks
{
    private static UIPageController Pages => UIManager.instance.PageController;

    [Fact]
    public void An_open_page_says_the_same_when_a_lost_line_is_back() => Walk.Run(KeepPages);

    [Fact]
    public void A_page_that_opens_as_the_line_breaks_is_filled_when_it_is_back() => Walk.Run(FillPages);

    private static void KeepPages()
    {
        using var walk = Start();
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

    private static void FillPages()
    {
        using var walk = Start();
        foreach (var open in (Action[])
            [static () => Pages.Open<UIPage_ArenaPvp>(), static () => Pages.Open<UIPage_Ranking>(), static () => Pages.Open<UIPage_Friend>(), static () => Pages.Open<UIPage_TownShop>()])
        {
            Pages.BackToFirst();
            walk.StepSeconds(1);
            walk.BreakLine();
            open();
            walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
            walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
            walk.StepSeconds(3);
            var filled = Seen();
            Assert.Equal(See(walk, open), filled);
        }

        // The season's page asks for two rankings.
        E_RANK_INDEX[] rankings = [E_RANK_INDEX.ATTACK_POINT, E_RANK_INDEX.DEFENCE_POINT];
        UserDataStorage.RankInfo.Detail.Value.Clear();
        walk.LoseConnection(() => System.Array.ForEach(rankings, PacketFlow_Rank.Send_CS_RankInfo));
        Assert.All(rankings, static ranking => Assert.NotNull(UserDataStorage.RankInfo.Detail.Value.Get(ranking)));
    }

    private static Walk Start() => Walk.InField(new() { Level = 45, Awakenings = 1, GearLevel = 40 }, WalkSetup.Unseen);

    private static List<string> See(Walk walk, Action open)
    {
        Pages.BackToFirst();
        walk.StepSeconds(1);
        open();
        walk.StepSeconds(3);
        return Seen();
    }

    private static List<string> Seen() => ScreenText.Describe(VisibleWidgets.Now().FindAll(static widget => widget.Node.GetAbove<PageScreen>().Exists()), withPages: true);
}
