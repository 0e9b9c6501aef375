/*
 * Walks through the castle screens of the client, with the server's clock moved along so that each
 * phase of the hourly round can be seen. The first walk is a guild master's whole round, from the
 * bid to the sharing of taxes; the others visit a castle without a guild, once in time and once
 * too late. Pass moves the server and lets the client catch up, Keep takes a picture once the
 * screen is at rest, and Press does both for a popup that Escape closes. The minutes passed add
 * up, so a wait that is changed shifts all the phases after it.
 */
using Engine;
using Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class CastleWalks
{
    [Fact]
    public void A_master_bids_for_a_castle_prepares_its_siege_and_wears_its_honor() => Walk.Run(CastleWar);

    private static void CastleWar()
    {
        using var walk = Walk.InField(new() { Level = 25, Gold = 40_000 });
        // The guild is founded directly on the server, behind the client's back. SendAll then
        // tells the client of it, which has to happen before the castle screen is opened.
        walk.Server.Run(static world =>
        {
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]).Record.Gold = 12_000;
            world.Get<Guilds>().SendAll(world.Players[0]);
        });
        walk.Open<UI_CastleWar>(Menu.SiegeWar);
        Keep(walk, "Castles");
        Press(walk, "Gifts", "Steps");
        Press(walk, "Taxes", "Taxes");
        Press(walk, "Rewards", "Rewards");

        // Nobody has done anything for a castle yet. The hall of fame hears of what follows.
        walk.Press("RankTab");
        walk.StepSeconds(0.5);
        walk.Press("InfoTab");

        Pass(walk, 10);
        var castles = walk.Await<UI_CastleWar_Info>().m_Castles;
        // The second in the list, which is castle 2 for the server. The siege is later settled for
        // that number, so the bid has to be on this one.
        walk.Press(castles.GetItems<UI_CastleInfoScrollItem>().ElementAt(1)!);
        Keep(walk, "Bidding");
        walk.Press("Action");
        walk.Await<UI_CastleWarBid_Popup>();
        Keep(walk, "Bid");
        walk.Press("Send");
        Keep(walk, "BidMade");
        // The same button changes its meaning with the state: it bids, takes the bid back, and
        // after the siege claims the honor. The presses only make sense in this order.
        walk.Press("Action");
        Keep(walk, "TakeBack");
        walk.Press(Key.Enter);
        walk.StepSeconds(1);
        Keep(walk, "TakenBack");
        walk.Press("RankTab");
        Keep(walk, "NoFame");
        walk.Press("InfoTab");
        walk.StepSeconds(0.5);
        // Bids a second time, since the guild must have a bid standing when the attackers are
        // chosen 15 minutes later.
        walk.Press("Action");
        walk.Await<UI_CastleWarBid_Popup>();
        walk.Press("Send");
        walk.StepSeconds(1);

        Pass(walk, 15);
        Keep(walk, "Attackers");
        walk.Press("AdminTab");
        Keep(walk, "Reinforcements");
        Press(walk, "Contributions", "NoContributions");
        Press(walk, "Effects", "Effects");
        walk.Press("Reinforce");
        var payment = walk.Await<UI_CastleWar_Reinforce_Popup>();
        walk.StepSeconds(0.5);
        walk.Drag(payment.m_Gold.m_slider.m_Slider.Handle!.Owner, new(250, 0));
        Keep(walk, "Reinforcing");
        walk.Press(Key.Enter);
        Keep(walk, "Reinforced");
        Press(walk, "Contributions", "Contributions");
        Press(walk, "Map", "Ground");
        walk.Press("SkillTab");
        walk.StepSeconds(0.5);
        walk.Press("Choose");
        Keep(walk, "Skills");
        walk.Press("StoreTab");
        Keep(walk, "Shop");
        walk.Press("SupportTab");
        Keep(walk, "Support");
        Press(walk, "SkirmishRewards", "SkirmishRewards");
        walk.Press("PointTab");
        Keep(walk, "Points");

        // Who declines the call to the siege is not asked again. It is played in a walk of its own.
        Pass(walk, 10);
        walk.Await<UI_BMessageBox>();
        Keep(walk, "Called");
        walk.Press("m_uiButtonCancel");
        // 37 past, two minutes into the siege. A call that was repeated would have come up by now.
        Pass(walk, 2);
        Assert.False(walk.Sees("UI_BMessageBox"));
        Pass(walk, 8);
        walk.Server.Run(static world => world.Get<Castles>().Settle(2, world.Get<Guilds>().Find("Wolves")));
        // 10 + 15 + 10 + 2 + 8 + 16 = 61 minutes: the next round has just begun, and the result of
        // the last one can be seen.
        Pass(walk, 16);
        walk.Press("InfoTab");
        Keep(walk, "Won");
        walk.Press("Action");
        walk.Await<UI_RewardsPopup>();
        Keep(walk, "Honor");
        walk.Press(Key.Escape);
        Keep(walk, "Claimed");

        // The siege paid the old holder. The next one, which is quiet, pays the guild.
        walk.Press("Settle");
        var members = walk.Await<UI_CastleWarGuildMember>();
        Keep(walk, "NoTaxes");
        walk.Press(members.m_DropDownSort.Owner.Parent!);
        walk.StepSeconds(0.5);
        // The third entry of the list that the press before has unfolded. The half second between
        // lets it open.
        walk.Press(members.m_DropDownSort.Owner.GetAllBelow<UI_DropDownSort.DropItem>()[2]);
        Keep(walk, "ByPower");
        walk.Server.Run(static world =>
        {
            var castles = world.Get<Castles>();
            // Far more than an int can hold, whose largest value is 2,147,483,647. The amount has
            // to come through the payment, the messages and the slider undamaged.
            castles.HolderOf(2)!.State<GuildSiege>().TaxGold += 5_000_000_100;
            world.Get<CastleRewards>().PayTaxes(castles.War().Castles[1], castles.HolderOf(2)!);
        });
        Keep(walk, "Taxed");
        walk.Press("SettleOne");
        var part = walk.Await<UI_CastleWarCalculate_Popup>();
        walk.StepSeconds(0.5);
        var handle = part.m_Gold.m_slider.m_Slider.Handle!.Owner;
        walk.Drag(handle, new(600, 0));
        // Dragged beyond its end, the handle stops at the whole amount, 6,000 more than was added
        // to the taxes. The figure must be exact to the last coin, which a value kept with too
        // little precision would miss.
        Assert.Equal(5_000_006_100, part.m_Gold.Value);
        // Back to the lower end first, so that the next drag of 200 starts from a known place.
        walk.Drag(handle, new(-600, 0));
        walk.Drag(handle, new(200, 0));
        Keep(walk, "Part");
        walk.Press("PayMember");
        Keep(walk, "Paid");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("SettleAll");
        Keep(walk, "ForAll");
        walk.Press("PayAll");
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        Keep(walk, "AllPaid");
        // Everything has been shared out, so the same button now has to show that there is nothing
        // left to give.
        walk.Press("SettleAll");
        Keep(walk, "NothingForAll");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.Await<UI_CastleWar>();
        walk.StepSeconds(1);
        walk.Press("RankTab");
        Keep(walk, "Fame");
        walk.Press(Walk.Row(Loaded.First<UI_CastleWarBoard_Honor>()!.m_ScrollViewTemplateRank, 2));
        Keep(walk, "Ranking");
    }

    [Fact]
    public void A_player_without_a_guild_visits_a_castle_and_comes_back() => Walk.Run(CastleVisit);

    private static void CastleVisit()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        walk.Open<UI_CastleWar>(Menu.SiegeWar);
        walk.StepSeconds(1);
        // Without a guild there is no bid to make, and the same button offers a visit to the
        // castle.
        walk.Press("Action");
        Keep(walk, "Question");
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, 8611);
        Keep(walk, "Castle");
        walk.Press("LeaveRun");
        walk.Await<UI_Exit_Popup>();
        walk.StepSeconds(0.5);
        walk.Press("Leave");
        Keep(walk, "Leave");
        walk.Press("m_uiButtonOk");
        // He comes back to the field he left. The castle screen can only be opened again when that
        // map is ready.
        AwaitMap(walk, 1001);
        walk.Open<UI_CastleWar>(Menu.SiegeWar);
        Keep(walk, "OneTicketLess");

        // He has no guild that could bid. So it leads to where one is joined.
        walk.Press("OwnBid");
        walk.Await<UI_GuildJoin>();
        walk.StepSeconds(1);
        Assert.False(walk.Sees("UI_BMessageBox"));

        // The holder is shown once, also to who leaves by the exit button.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Press("HolderGuild");
        walk.Await(() => walk.Sees("AskToJoin"));
        // Leaves by the bar at the top and not by Escape. The guild screen opened next must not
        // still hold the holder that was shown from the castle screen.
        walk.Press(UIManager.instance.uiGameSystemTopBar.m_ShortcutButtons[(int)ShortcutTypes.Exit]);
        walk.StepSeconds(1);
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        Assert.False(walk.Sees("AskToJoin"));
    }

    [Fact]
    public void Who_comes_from_a_castle_too_late_for_another_one_stands_in_his_field_again() => Walk.Run(LateVisit);

    private static void LateVisit()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        // The first visit succeeds. The second is asked for from inside the castle, so that being
        // turned away raises the question of where he ends up.
        AskToVisit();
        walk.Press("m_uiButtonOk");
        AwaitMap(walk, 8611);
        AskToVisit();
        // 33 minutes and 18 seconds go by between the question and the answer. He agrees to
        // something that was possible when he was asked and is not any more.
        walk.Server.Advance(TimeSpan.FromMinutes(33.3));
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(2);
        walk.Press(Key.Escape);
        AwaitMap(walk, 1001);
        // Asks the server where the hero stands, since the client alone could show the field while
        // the server still had him elsewhere. No message may be left open either.
        Assert.Equal((1001, false), (walk.Server.Run(static world => world.Players[0].Actor?.Host.Map.SceneID), walk.Sees("UI_BMessageBox")));

        // Stops with the question on the screen. The caller answers it, which lets the late visit
        // move the clock in between.
        void AskToVisit()
        {
            walk.Open<UI_CastleWar>(Menu.SiegeWar);
            walk.StepSeconds(1);
            walk.Press("Action");
            walk.StepSeconds(1);
        }
    }

    /// <summary>
    /// The scene alone is not enough: the hero has to exist in it before anything is pressed. The
    /// map's number is part of the message if 30 seconds do not suffice.
    /// </summary>
    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && CharacterManager.instance.Player.Exists(), $"map {map}", seconds: 30);
        walk.StepSeconds(2);
    }

    /// <summary>
    /// For buttons that open something Escape closes again, so the walk stands where it did before.
    /// What has to stay open is pressed directly and kept with Keep.
    /// </summary>
    private static void Press(Walk walk, string button, string name)
    {
        walk.Press(button);
        Keep(walk, name);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
    }

    private static void Keep(Walk walk, string name)
    {
        walk.StepSeconds(1);

        // A contest's opening is told a moment before these or over them.
        walk.NotesScreens = name is not ("Steps" or "Honor");
        // The two names are those of pictures, so renaming one there means renaming it here. The
        // setting goes back to true after each picture, whatever it was before.
        walk.Keep(name);
        walk.NotesScreens = true;
    }

    /// <summary>
    /// The server's clock jumps at once, but the client only learns of it from messages. The three
    /// seconds let them arrive and the screens change.
    /// </summary>
    private static void Pass(Walk walk, int minutes)
    {
        walk.Server.Advance(TimeSpan.FromMinutes(minutes));
        walk.StepSeconds(3);
    }
}
