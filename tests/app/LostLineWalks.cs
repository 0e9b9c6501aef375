/*
 * Breaks the line at awkward moments and checks that the client ends up showing what it would have
 * shown without the break. Most walks start in the field through Start, cut the line around a
 * request or an open page, and wait for the way back with AwaitLine. Pages are compared by their
 * visible text, which Seen reads and See obtains afresh over an intact line. The mail, ranking and
 * guild cases look into the client's stored data instead.
 */
using Engine;
using Server;

namespace Tests.App;

/// <summary>Pages that are open, or about to be, when the line breaks.</summary>
public sealed class LostLineWalks
{
    private static UIPageController Pages => UIManager.instance.PageController;

    [Fact]
    public void An_open_page_says_the_same_when_a_lost_line_is_back() => Walk.Run(KeepPages);

    [Fact]
    public void A_page_that_opens_as_the_line_breaks_is_filled_when_it_is_back() => Walk.Run(FillPages);

    [Fact]
    public void No_mail_is_left_out_when_the_line_breaks_between_two_pages() => Walk.Run(LoadMails);

    [Fact]
    public void A_line_that_is_away_for_longer_is_taken_up_while_nobody_is_there() => Walk.Run(LoseLineForLonger);

    private static void LoseLineForLonger()
    {
        using var walk = Start();
        walk.StopServer();
        walk.Await<UI_BMessageBox>();
        walk.StartServer();
        // The player presses nothing here, so the client has to return by itself and take its
        // message box away.
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back", seconds: 60);
        Assert.False(Loaded.First<UI_BMessageBox>().Exists());
    }

    private static void LoadMails()
    {
        const int Newest = 70, PageSize = 20;
        using var walk = Start();
        // The rewards run from 1 to 70 coins in the order of sending, so an amount also tells a
        // mail's place.
        walk.Server.Run(static world => world.Get<Mails>().Send(
            world.Players[0].Character, MailText.Of(TextEnum.Mail_Gift), [.. Enumerable.Range(1, Newest).Select(static number => Reward.Of(E_REWARD_TYPE.COIN, number))]));
        UIManager.instance.GetOrNew<UI_MailSystem>();
        var store = UserDataStorage.MailBoxInfo.Value;
        walk.Await(() => store.FilteredMailCount == PageSize, "a page");
        AskForMore();
        walk.Await(() => store.FilteredMailCount == 2 * PageSize, "another page");
        walk.BreakLine();
        // Asked for right after the break, so this page has to arrive over the new line.
        AskForMore();
        AwaitLine(walk);
        walk.StepSeconds(2);
        var shown = Enumerable.Range(0, store.FilteredMailCount).Select(slot => (int)store.GetSortedMailInfoBySlotIndex(slot)!.Reward.amount).ToList();
        // The list has to fall by one from the newest: 70, 69, 68 and so on. After three full
        // pages it would end at 11. A page that was skipped or loaded twice would break the row.
        Assert.Equal(Enumerable.Range(0, shown.Count).Select(static place => Newest - place), shown);

        // The oldest mail the client holds marks where the next page begins, so the request
        // depends on what has arrived so far.
        void AskForMore() => MailManager.instance.Send_CS_MailListExpand(store.FilterType, store.GetOldestMail()!.Id);
    }

    private static void KeepPages()
    {
        using var walk = Start();
        Keep(static () => Pages.Open<UIPage_EternalSanctum>());
        Keep(static () => Pages.Open<UIPage_DungeonPartyRaid>());
        Keep(() => walk.Press(Walk.Row(walk.Await<UI_DungeonPartyRaid>().m_ScrollView, 0)));
        Keep(static () => Pages.Open<UIPage_AttributeDungeon>());
        Keep(() => walk.Press(Walk.Row(walk.Await<UI_AttributeDungeon>().m_scrollView, 0)));

        // Takes the text before and after a lost line. The pages opened earlier are not closed in
        // between, so the rows pressed above are found in the page opened just before.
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
            // The page is opened on the broken line, so what it asks for can only be answered
            // after the return.
            open();
            AwaitLine(walk);
            walk.StepSeconds(3);
            var filled = Seen();
            // See goes back to the first page and opens the same one again with the line intact,
            // which gives the text to compare with.
            Assert.Equal(See(walk, open), filled);
        }

        // The season's page asks for two rankings.
        E_RANK_INDEX[] rankings = [E_RANK_INDEX.ATTACK_POINT, E_RANK_INDEX.DEFENCE_POINT];
        // Emptied first, or rankings stored earlier would pass the check below without any reply.
        UserDataStorage.RankInfo.Detail.Value.Clear();
        walk.LoseConnection(() => System.Array.ForEach(rankings, PacketFlow_Rank.Send_CS_RankInfo));
        Assert.All(rankings, static ranking => Assert.NotNull(UserDataStorage.RankInfo.Detail.Value.Get(ranking)));
    }

    [Fact]
    public void Another_guild_is_shown_when_the_line_is_back() => Walk.Run(VisitGuild);

    private static void VisitGuild()
    {
        using var walk = Start();
        var guild = walk.Server.Run(static world => world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [default, E_GUILD_CATEGORY.MAX - 1]).Number);
        walk.BreakLine();
        // The server founded this guild itself, and the client first asks for it while the line is
        // broken.
        PacketFlow_Guild.Send_CS_GuildSearchDetailInfo(guild, showGuildUI: true);
        AwaitLine(walk);
        walk.Await<UI_GuildSystem>(seconds: 5);
        Assert.Equal(guild, UserDataStorage.GuildSearchInfo.Value.GetOherGuildInfo().guildNo);
    }

    private static void AwaitLine(Walk walk)
    {
        // Waits for the loss first. Right after a break the state may still say connected, and the
        // second wait alone could end before anything had happened.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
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

    /// <summary>
    /// Only widgets below a PageScreen are described, which leaves out what lies outside the pages,
    /// such as the rest of the field's screen.
    /// </summary>
    private static List<string> Seen() => ScreenText.Describe(VisibleWidgets.Now().FindAll(static widget => widget.Node.GetAbove<PageScreen>().Exists()), withPages: true);
}
