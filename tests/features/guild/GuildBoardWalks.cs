/*
 * Drives the game's guild windows as a player would, with buttons, typed text, keys and the wheel,
 * against a server whose world the walk can also change directly. Both walks begin with Found,
 * which makes the player master of a guild on the server, and wait until the client knows that he
 * has joined. Boards then goes through the windows in one long sequence in which later numbers
 * build on earlier ones, so moving a step changes what the following checks must expect.
 * DonateAgain covers two donations in quick succession. The small helpers at the end pace the
 * input, and Own reads the client's view of the guild that the server's answers have changed.
 */
using Engine;
using Server;

namespace Tests;

/// <summary>The master of a young guild uses everything that its boards offer.</summary>
public class GuildBoardWalks
{
    [Fact]
    public void A_master_donates_grows_his_guild_and_gives_a_buff_away() => Walk.Run(Boards);

    [Fact]
    public void Who_donates_again_at_once_sees_what_is_left_and_why_it_fails() => Walk.Run(DonateAgain);

    private static void Boards()
    {
        // The gold exceeds the day's limit of 100,000, so it is the limit and not the purse that
        // cuts the second donation short. Level 12 lies below the 17 and 18 that the locked
        // buttons name.
        using var walk = Walk.InField(new()
        {
            Class = E_CHARACTER_INDEX.MAGE,
            Level = 12,
            Gold = 110_000,
            Rewards = [Reward.Of(E_REWARD_TYPE.RELIC_PIECE, 300), Reward.Of(E_REWARD_TYPE.GUILD_MARK, 50)],
        });
        walk.Server.Run(Found);
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        walk.Keep("Guild");

        // Attending once more only shows who did.
        Press(walk, "Attend", "m_uiButtonOk", "Attend");
        var attendance = walk.Await<UI_GuildAttend_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Attendance");
        Close(walk, attendance);

        // What he is too young for looks locked, and says what opens it.
        foreach (var (button, level) in new[] { ("GuildWar", "18"), ("GuildDungeon", "17") })
        {
            Press(walk, button);
            Assert.Contains(level, walk.Await<UI_BMessageBox>().TextContents, StringComparison.Ordinal);
            Press(walk, "m_uiButtonOk");
        }

        // Guilds may apply for a war now, but he is too young for wars.
        Assert.Equal(IndicatorState.No, IndicatorManager.GetIndicatorState(IndicatorTarget.Guild));

        Press(walk, "Donate");
        var donation = walk.Await<UI_GuildDonation_Popup>();
        // With no amount entered there is nothing to confirm; the typed 5000 enables the button
        // even before Enter is pressed.
        Assert.False(donation.m_confirm.Interactable);
        walk.Press(donation.m_gold.m_input);
        walk.Type("5000");
        Assert.True(donation.m_confirm.Interactable);
        // The field takes the thousands comma and rounds down to a step it allows, so 60,500
        // becomes 60,000.
        Enter(walk, donation.m_gold.m_input, "60,500");
        Assert.Equal(60_000, donation.m_gold.Value);
        walk.Press(donation.m_relic.m_slider.m_IncreaseButton!);
        walk.Keep("Donation");
        // One press on the increase button stands for 10 relic pieces, which with the 200 from
        // Found makes 210. Had the repeated request for 10,000 gold counted as well, the guild
        // would hold 70,000.
        ConfirmOnSlowLine<CS_GuildDonation>(walk, static guild => guild.RequestGuildDonation(10_000, 0));
        Assert.Equal((60_000, 210), (Own.gold, Own.relic));
        walk.StepSeconds(0.5);
        walk.Keep("Donated");

        // When the day's gold is full there is still room for relic pieces, and then for nothing.
        Donate(static popup => popup.m_gold, "60,000");
        // The day has 40,000 gold left, so the 60,000 typed before this ends as 100,000 in the
        // guild. The 60 pieces then lift 210 to 270 and leave the gold as it is.
        Donate(static popup => popup.m_relic, "60");
        Assert.Equal((100_000, 270), (Own.gold, Own.relic));

        Press(walk, "Develop");
        var growth = walk.Await<UI_GuildDevelop_Popup>();
        Enter(walk, growth.m_relic.m_input, "100");
        walk.Keep("Growth");
        // Growth takes 100 of the 270 pieces and leaves 170; the repeated request would have taken
        // 50 more.
        ConfirmOnSlowLine<CS_GuildGrowUp>(walk, static guild => guild.RequestGuildGrowUp(50, Own.guildExp));
        Assert.Equal((2, 170), (Own.guildLevel, Own.relic));
        walk.StepSeconds(0.5);
        walk.Keep("Grown");

        // The entries are written straight into the guild's news, since the master is too young to
        // bring about a war himself. What the index means depends on the type: for a war it is a
        // GuildWarNews value.
        walk.Server.Run(static world =>
        {
            var (guilds, guild) = (world.Get<Guilds>(), world.Get<Guilds>().Of(world.Players[0].Character)!);
            guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_WAR, index: (long)GuildWarNews.Won, text: "Emberwatch");
            guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_WAR, index: (long)GuildWarNews.CastleHeld, count: 2);
            guilds.AddNews(guild, E_GUILD_NEWS_TYPE.GUILD_HALL_RAID, index: 720001);
        });
        Press(walk, "News");
        var news = walk.Await<UI_GuildNews_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("News");
        Close(walk, news);

        // The wheel at the end of the list brings the next page.
        walk.Server.Run(FillNews);
        Press(walk, "News");
        news = walk.Await<UI_GuildNews_Popup>();
        walk.StepSeconds(0.5);
        // The first page holds 20 entries. FillNews has added 20 to the three from above, so there
        // is more to fetch, and the count can pass 20 once the list is turned to its end.
        Assert.Equal(20, UserDataStorage.GuildInfo.Value.NewsListCount);
        // The pointer must be over the list before the wheel turns, so that the list receives the
        // turn.
        walk.PointAt(news.m_scrollView.Owner);
        walk.TurnWheel(-40);
        walk.Await(() => UserDataStorage.GuildInfo.Value.NewsListCount > 20);
        Close(walk, news);

        Press(walk, "Options");
        var options = walk.Await<UI_GuildOption_Popup>();
        walk.StepSeconds(0.5);
        walk.Press(options.m_goggleJoinAuto);
        Enter(walk, options.m_limitLv.m_input, "7");
        walk.Keep("Options");
        Press(walk, "m_GuildCategoryChangeButton");
        var categories = walk.Await<UI_GuildTrend_Popup>().m_GuildCategorySelector.m_GuildCategoryItems;
        // FREE is one of the two categories that the guild was founded with, PARTY is new. The
        // check below therefore looks for PARTY, which can come only from this choice.
        walk.Press(categories[(int)E_GUILD_CATEGORY.FREE]);
        walk.Press(categories[(int)E_GUILD_CATEGORY.PARTY]);
        walk.Keep("Categories");
        // The category window lies over the options, so the first Enter finishes the categories
        // and the second the options. The wait then ends when both the join type and the level
        // limit have reached the client's guild.
        walk.Press(Key.Enter);
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.Await(() => Own is { joinType: E_GUILD_JOIN_TYPE.AUTO, guildJoinReqLimitLv: 7 });
        Assert.Contains(E_GUILD_CATEGORY.PARTY, Own.categoryArr);
        Press(walk, "Options");
        options = walk.Await<UI_GuildOption_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("OptionsAgain");
        Close(walk, options);

        Press(walk, "BuffTab");
        walk.StepSeconds(0.5);
        walk.Keep("Buffs");
        Press(walk, "LevelUp", "m_uiButtonOk");
        // The Buy button appears once the buff is active, so seeing it shows that the level was
        // granted.
        walk.Await(() => walk.Sees("Buy"));
        walk.Keep("BuffActive");

        // The guild is too small for the next level: that is said at once, without a question.
        Press(walk, "LevelUp");
        walk.StepSeconds(0.3);
        walk.Keep("BuffRefused");
        Press(walk, "m_uiButtonOk");
        Press(walk, "Buy", "m_uiButtonOk");
        walk.StepSeconds(1);
        walk.Keep("BuffBought");
        Press(walk, "Gift");
        walk.Await<UI_GuildPresent_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Present");
        Press(walk, "m_SelectButton");
        walk.Await<UI_BMessageBox_Present>();
        walk.Keep("GiftBox");
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.StepSeconds(1);
        walk.Keep("Given");
        // The gift arrives as a letter to the chosen member. Its newest text is read on the server
        // and must hold no # after the conversion of tags.
        Assert.DoesNotContain("#", UtilCode.ConvertToServerTag(
            walk.Server.Run(static world => world.Get<Mails>().LettersOf(world.Accounts.FindCharacter("Rhosyn")!)[0].Text)));

        Press(walk, "SituationTab", "Ranking");
        walk.StepSeconds(1);
        walk.Keep("WeekRank");
        Press(walk, "TotalTab");
        walk.StepSeconds(0.5);
        walk.Keep("TotalRank");
        walk.Press(Key.Escape);

        // The server's clock jumps a week, but the client learns of it only by message; the
        // cleared reward flag shows that this has happened, and the rewards of the past week can
        // be opened.
        walk.Server.Advance(TimeSpan.FromDays(7));
        walk.Await(() => !Own.activityRewardFlag);
        walk.StepSeconds(0.5);
        walk.Keep("WeekOver");
        Press(walk, "DonationReward");
        walk.StepSeconds(1);
        walk.Keep("DonationReward");
        walk.Press(Key.Escape);
        Press(walk, "WeeklyReward");
        walk.Await<UI_GuildWeekReward_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("WeekReward");
        Press(walk, "Confirm");
        walk.StepSeconds(1);
        walk.Keep("WeekPaid");
        Press(walk, "Members");
        walk.StepSeconds(0.5);
        Press(walk, "Contribution");
        walk.Await<UI_GuildContribute_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("Contribution");

        // Enter is pressed twice: inside the helper to complete the amount, and here to confirm
        // the window. The last press closes the message that follows.
        void Donate(Func<UI_GuildDonation_Popup, GuildAmountInput> kind, string amount)
        {
            Press(walk, "Donate");
            Enter(walk, kind(walk.Await<UI_GuildDonation_Popup>()).m_input, amount);
            walk.Press(Key.Enter);
            Press(walk, "m_uiButtonOk");
        }
    }

    private static void DonateAgain()
    {
        using var walk = Walk.InField(new() { Level = 15, Gold = 80_000 }, WalkSetup.Unseen);
        walk.Server.Run(Found);
        walk.Await(static () => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        // The windows are opened and clicked directly, without the guild board, so that the second
        // one is open before the answer to the first donation has come.
        var first = UIManager.instance.Open<UI_GuildDonation_Popup>();
        Enter(walk, first.m_gold.m_input, "60,000");
        first.OnClick();

        // The reply is still on its way.
        var second = UIManager.instance.Open<UI_GuildDonation_Popup>();
        // The first window's 60,000 must show up in the open second one. Of 80,000 gold 20,000
        // remain, which is less than the 40,000 still free that day, so the smaller number is the
        // maximum.
        walk.Await(() => (second.m_textGoldDay.Text, second.m_textGoldMax.Text) == ("60,000 / 100,000", "/ 20,000"), () => $"{second.m_textGoldDay.Text} {second.m_textGoldMax.Text}", seconds: 2);
        Press(walk, "m_uiButtonOk");
        Enter(walk, second.m_gold.m_input, "20,000");
        // Taking 1000 coins on the server after the amount is entered leaves 19,000 for a donation
        // of 20,000. The client has let the amount through, so the refusal has to come from the
        // server and be shown in words.
        walk.Server.Run(static world => world.TryPay(world.Players[0].Character, out _, new Money(E_PRICE_TYPE.COIN, 1000)));
        walk.Press("Confirm");
        walk.Await(() => walk.Sees(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_NOT_ENOUGH_COIN)), "the refusal", seconds: 3);
    }

    /// <summary>
    /// Looked up anew at each use, so a check sees the guild as the latest message left it.
    /// </summary>
    private static GuildInfo Own => UserDataStorage.GuildInfo.Value.Guild;

    /// <summary>The player sees that he has to wait, and pays once.</summary>
    private static void ConfirmOnSlowLine<T>(Walk walk, Action<GuildInformation> pressAgain)
    {
        // With the network halted the answer cannot arrive, so the screen lock named after the
        // request type T must still stand after a second. The repeat goes straight to the guild
        // information, past the locked buttons, and asks for other amounts than the first, so that
        // a second payment would show in the caller's totals.
        NetworkManager.instance.Enabled = false;
        walk.Press("Confirm");
        walk.StepSeconds(1);
        Assert.True(UI_ScreenLock.IsLock(typeof(T).Name));
        pressAgain(UserDataStorage.GuildInfo.Value);
        NetworkManager.instance.Enabled = true;
        Press(walk, "m_uiButtonOk");
    }

    private static void Found(global::Server.World world)
    {
        var (player, joining) = (world.Players[0], world.Get<GuildJoining>());
        var guild = joining.Found(player.Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        // Four residents, those at 4 to 7, join the master, so the realm needs at least eight. The
        // 200 relic pieces added below are the base of the totals in Boards.
        foreach (var resident in world.Get<Residents>().In(player.Character.Realm)[4..8])
            joining.Admit(guild, resident);
        world.Get<Guilds>().AddFunds(guild, 0, 200);
        guild.Record.ThisWeek.Gold = 4000;
        world.Get<Guilds>().SendAll(player);
    }

    private static void FillNews(global::Server.World world)
    {
        var (guilds, master) = (world.Get<Guilds>(), world.Players[0].Character);
        for (var i = 0; i < 20; i++)
            guilds.AddNews(guilds.Of(master)!, E_GUILD_NEWS_TYPE.JOIN, master);
    }

    private static void Enter(Walk walk, TextInput field, string text)
    {
        walk.Press(field);
        walk.Type(text);
        // Enter completes the input; only then is the amount rounded or limited, and the short
        // wait lets that happen before the value is read.
        walk.Press(Key.Enter);
        walk.StepSeconds(0.2);
    }

    private static void Close(Walk walk, UIPopup popup)
    {
        walk.Press(Key.Escape);
        // Waiting until the window is gone keeps the next press from meeting a button of the
        // closing one.
        walk.Await(() => !popup.Exists());
    }

    private static void Press(Walk walk, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            // The pause comes before each press, so a window opened by the previous button has
            // time to appear.
            walk.StepSeconds(0.3);
            walk.Press(button);
        }
    }
}
