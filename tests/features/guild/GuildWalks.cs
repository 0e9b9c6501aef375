/*
 * Walks through the guild screens as a player does: buttons are pressed by name, simulated seconds
 * pass, and what the client shows or holds is checked. Each test hands a private scenario to
 * Walk.Run, and the scenario opens its own Walk, with a server behind it, and disposes it at the
 * end. Changes the player does not make himself are made in the server's world through
 * walk.Server.Run or sent by a ThinClient, and the walk then waits until the client has caught up.
 * The client's state is read from shared instances such as UserDataStorage, GuildManager and
 * UIManager, so a check made before the update has arrived sees old values. Steps build on the
 * screen left by the one before, so their order cannot be changed freely.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Guilds as a player meets them.</summary>
public class GuildWalks
{
    [Fact]
    public void A_player_searches_applies_cancels_and_joins_a_guild_that_takes_everybody() => Walk.Run(JoinAGuild);

    [Fact]
    public void A_stranger_comes_from_the_ranking_and_is_accepted_while_he_reads_who_the_members_are() => Walk.Run(JoinFromTheRanking);

    [Fact]
    public void A_master_founds_a_guild_and_leads_it() => Walk.Run(LeadAGuild);

    [Fact]
    public void A_master_buys_a_feast_and_renames_the_guild() => Walk.Run(FeastAndRename);

    [Fact]
    public void Members_greet_each_other_and_an_expelled_one_is_told_where_he_stands() => Walk.Run(GreetAndBeExpelled);

    [Fact]
    public void The_lists_of_guilds_are_up_to_date_and_lead_to_the_own_one() => Walk.Run(Lists);

    [Fact]
    public void A_master_goes_on_while_his_guild_is_busy() => Walk.Run(LeadABusyGuild);

    /// <summary>
    /// Ironvow does not admit him at once as Emberwatch does in JoinAGuild: his request stays open
    /// while he looks at the members, and the acceptance has to reach him on that page.
    /// </summary>
    private static void JoinFromTheRanking()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 18, Gold = 5000 });
        walk.Open<UI_GuildSystem>(MainMenuListType.GuildRanking);
        walk.Await(() => walk.Sees("Ironvow"));
        walk.StepSeconds(1);
        walk.Keep("Ranking");
        // Without a guild he gets a message box instead of the guild war, and it is closed before
        // the walk goes on.
        Press(walk, "GuildWar");
        Assert.Equal(TextEnum.GUILDWAR_UI_61.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");

        // He has no guild that could stand in it, and still sees the others.
        Press(walk, "Jump", "m_uiButtonOk");
        walk.Await(() => walk.Sees("Ironvow"));
        walk.Press("Ironvow");
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Keep("RankingAgain");

        walk.Press("Ironvow");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        // The button that takes the request back is the sign that the request has been registered.
        walk.Await(() => walk.Sees("Cancel"));
        walk.Keep("Requested");
        Press(walk, "Members");
        walk.StepSeconds(0.5);
        walk.Keep("Strangers");
        // Acceptance comes in its own time, hence the limit of 30 seconds. The text is compared so
        // that another message line does not end the wait too early.
        walk.Await<UI_BMessageLine>(static line => line.m_uiMessage.Text == TextEnum.GUILD_INFIELD_05.Text(), seconds: 30);
        walk.StepSeconds(1);
        walk.Keep("Own");
        walk.Press(Key.Escape);
        walk.Await(() => !PacketFlow.TryGetScreen<UI_GuildSystem>(out _));
    }

    private static void JoinAGuild()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 10, Gold = 5000 });
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.Await(() => walk.Sees("Ironvow"));
        walk.StepSeconds(1);
        walk.Keep("Search");

        walk.Press("Ironvow");
        walk.Keep("Stranger");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        walk.Await(() => walk.Sees("Cancel"));
        walk.Keep("Requested");
        Press(walk, "Cancel", "m_uiButtonOk");
        // After the withdrawal the page has to show its state for players without a guild, not the
        // guild he had asked.
        walk.Await(() => walk.Sees("m_goGuildNone"));
        walk.StepSeconds(0.5);
        walk.Keep("Withdrawn");

        Press(walk, "SearchTab");
        walk.Press("Emberwatch");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        // Nobody has to accept him here, so the walk waits for the membership itself and not for a
        // Cancel button.
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.StepSeconds(1);
        walk.Keep("Own");
        Assert.Equal("<Emberwatch>", UserDataStorage.GuildInfo.Value.GuildDisplayName);
        Press(walk, "Donate");
        Assert.Equal(TextEnum.GUILD_DONATION_03.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");

        Press(walk, "Members");
        walk.StepSeconds(0.5);
        walk.Keep("Members");
        // Picks a connected member other than Tester, since following and summoning need somebody
        // who is there. First throws if nobody is connected, so the walk then stops here. The row
        // is looked up again by name before each press, so a list that was rebuilt in between does
        // no harm.
        var awake = Guild.MemberList.First(member => member.isConnect && member.char_nick != "Tester");
        walk.Press(Row(awake.char_nick).m_btnFollow);
        walk.StepSeconds(1);
        walk.Keep("Follow");
        Press(walk, "m_uiButtonOk");
        walk.Press(Row(awake.char_nick).m_btnSummon);
        walk.StepSeconds(1);
        walk.Keep("Summon");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(4);
        walk.Keep("Summoned");
        walk.Press(Row(awake.char_nick).m_goDetailBtn);
        walk.StepSeconds(2);
        walk.Keep("Visit");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Back");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Field");
    }

    private static void Lists()
    {
        using var walk = Walk.InField(new() { Level = 12 }, WalkSetup.Unseen);
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.Await(() => walk.Sees("Ironvow"));

        // Who comes back from a guild that he searched for sees all of them again.
        Search(walk.Await<UI_GuildBoard_List>().m_inputSearch, "Ember");
        walk.Await(() => !walk.Sees("Ironvow"));
        walk.Press("Emberwatch");
        // Lets the client's own refresh interval pass, so that the return to the list comes after
        // it and not within it.
        walk.StepSeconds(GuildManager.REFRESH_REMAIN_TIME);

        // He is faster than they are, and still sees the one that he has picked.
        NetworkManager.instance.Enabled = false;
        // With the NetworkManager disabled, both presses run ahead of the server's answers. The
        // list arrives only after Emberwatch has been picked again, and it must not push that
        // guild off the page.
        walk.Press(Key.Escape);
        walk.Press("Emberwatch");
        NetworkManager.instance.Enabled = true;
        walk.StepSeconds(0.5);
        // Going to another tab and back draws the page anew, which would bring up the list if the
        // late answer had replaced the picked guild.
        Press(walk, "BuffTab", "SituationTab");
        Assert.True(walk.Sees("Emberwatch") && !walk.Sees("Ironvow"));
        walk.Press(Key.Escape);
        walk.Await(() => walk.Sees("Ironvow"));

        // The own guild is the last: too far down to be seen without scrolling.
        walk.Server.Run(world =>
        {
            // Runs in the server's world, so these guilds come into being without any press in the
            // client.
            var (guilds, joining, player) = (world.Get<Guilds>(), world.Get<GuildJoining>(), world.Players[0]);
            // Takes the first six residents without a guild, and the range throws if there are
            // fewer. FindAll has made its own list before the loop begins, so founding guilds
            // inside it does not change the choice. Pack0 to Pack5 get 1000 experience each and
            // Wolves gets none, which puts Wolves behind them.
            foreach (var (i, resident) in world.Get<Residents>().All.FindAll(resident => guilds.Of(resident) is null)[..6].Index())
                joining.Found(resident, $"Pack{i}", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]).Record.Experience = 1000;
            joining.Found(player.Character, "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            // Sends the player the new state. The wait for IsJoinedGuild below depends on his
            // client hearing of it.
            guilds.SendAll(player);
            return 0;
        });
        walk.Await(() => Guild.IsJoinedGuild());
        Press(walk, "Ranking", "TotalTab");
        walk.StepSeconds(0.5);
        // Makes sure that the own guild really is out of view. Otherwise the jump below would
        // prove nothing.
        Assert.False(walk.Sees("Wolves"));
        // The search leaves a filtered list without Wolves, so Jump has to drop the filter as well
        // as scroll.
        Search(walk.Await<UI_GuildBoard_Rank>().m_inputSearch, "Pack1");
        walk.Await(() => !walk.Sees("Ironvow"));
        Press(walk, "Jump");
        walk.Await(() => walk.Sees("Wolves"));

        // So does who comes back from another ranking.
        walk.StepSeconds(GuildManager.REFRESH_REMAIN_TIME);
        Search(walk.Await<UI_GuildBoard_Rank>().m_inputSearch, "Pack2");
        walk.Await(() => !walk.Sees("Wolves"));
        Press(walk, "WeekTab", "TotalTab");
        // Ironvow was hidden by the search for Pack2, so seeing it shows that the filter did not
        // outlive the change of tabs.
        walk.Await(() => walk.Sees("Ironvow"));

        Press(walk, "WeekTab");
        var week = walk.Await<UI_GuildBoard_WeekRank>();
        // No guild has a place at the top of the week yet. The next step writes activity straight
        // into the server's record, which the client learns only by asking again.
        Assert.False(week.m_goTopRank.Active);
        walk.Server.Run(world => world.Get<Guilds>().Of(world.Players[0].Character)!.Record.ThisWeek.Activity = 1000);
        // The search button may be locked for a while after the last request, so the walk waits
        // until it can be pressed. Pressing it fetches the week's ranking again.
        walk.Await(() => week.m_btnSearch.Interactable, seconds: 15);
        walk.Press(week.m_btnSearch);
        walk.Await(() => week.m_goTopRank.Active);

        // The page is closed before the guild that he has picked arrives. The next time it shows his own.
        NetworkManager.instance.Enabled = false;
        Press(walk, "Ironvow");
        // Closes the page while the answer about Ironvow is still held back. The answer then
        // arrives with no page to show it, and must not decide what the next opening shows.
        UIManager.instance.PageController.BackToFirst();
        walk.StepSeconds(0.5);
        NetworkManager.instance.Enabled = true;
        walk.StepSeconds(0.5);
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        // Checks both the remembered state and what is drawn, since either could still belong to
        // Ironvow.
        Assert.False(GuildManager.instance.IsOtherGuildMember());
        Assert.True(walk.Sees("Develop"));

        // Types a name into the given field and confirms with Enter. It does not wait for the
        // result, so callers await a change in the list themselves.
        void Search(TextInput field, string name)
        {
            walk.Press(field);
            walk.Type(name);
            walk.Press(Key.Enter);
        }
    }

    private static void LeadABusyGuild()
    {
        using var walk = Walk.InField(new() { Level = 15 }, WalkSetup.Unseen);
        walk.Server.Run(static world =>
        {
            var (joining, master) = (world.Get<GuildJoining>(), world.Players[0]);
            // Ranges of this list are used throughout the walk: 0 and 1 become members, 2 to 4
            // apply first, and 5 to 16 apply later. The realm therefore needs at least 17
            // residents, or a range throws.
            var residents = world.Get<Residents>().In(master.Character.Realm);
            var guild = joining.Found(master.Character, "Wolfpack", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            residents[..2].ForEach(resident => joining.Admit(guild, resident));
            // The members are admitted before this, so they are part of what is sent. The three
            // applications follow only afterwards.
            world.Get<Guilds>().SendAll(master);
            residents[2..5].ForEach(resident => joining.Register(guild, resident));
        });
        walk.Await(() => Guild.IsJoinedGuild());
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);

        // He is faster than the list, and sees all who are on it.
        NetworkManager.instance.Enabled = false;
        Press(walk, "Members", "SupportTab");
        NetworkManager.instance.Enabled = true;
        walk.StepSeconds(0.5);
        // The applicants' tab was already open when the list arrived, so they count as read.
        Assert.False(GuildManager.instance.IsNewReqRecv());

        // The next applicant moves up under the second press of a double click.
        var applicants = walk.Await<UI_GuildMain_Member>().Owner.GetAllBelow<UI_GuildBoard_Support>().Single();
        walk.Press(applicants.m_scrollView.Children[0].Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "Reject"));
        // Clicks again where the pointer rests. The first press has removed a row and another
        // applicant may now lie under it, but he must not be refused too: of three, two remain.
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        Assert.Equal(2, Guild.JoinReqUserInfoListCount);

        // One to whom he has scrolled can be refused at once.
        walk.Server.Run(static world =>
        {
            var master = world.Players[0].Character;
            // Twelve more apply, which makes 14 with the two who are left. The tab is open
            // meanwhile, so they must not be marked as new either.
            world.Get<Residents>().In(master.Realm)[5..17].ForEach(resident => world.Get<GuildJoining>().Register(world.Get<Guilds>().Of(master)!, resident));
        });
        walk.Await(() => Guild.JoinReqUserInfoListCount == 14, seconds: 2);
        walk.StepSeconds(1);
        Assert.False(GuildManager.instance.IsNewReqRecv());
        // The wheel acts on what is under the pointer, so the pointer has to be over the list
        // before it turns.
        walk.PointAt(applicants.m_scrollView.Owner);
        walk.TurnWheel(-4);
        walk.Press(applicants.m_scrollView.Children[0].Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "Reject"));
        walk.StepSeconds(1);
        Assert.Equal(13, Guild.JoinReqUserInfoListCount);

        // Who has gone without a word leaves the list when he is refused.
        walk.Server.Run(static world => world.Get<Guilds>().Of(world.Players[0].Character)!.Record.Applications.Clear());
        // The applications were cleared on the server without telling the client, which still
        // lists 13. Refusing one of them must remove that row although the server no longer knows
        // him, and leave the other 12.
        walk.Press(applicants.m_scrollView.Children[0].Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "Reject"));
        walk.StepSeconds(1);
        Assert.Equal(12, Guild.JoinReqUserInfoListCount);

        // What others do leaves a menu open, and a choice that is not sent yet.
        Press(walk, "Sort");
        // The donation makes the server send an update while the menu is open. If that update
        // closed the menu, the press on Level would find no button.
        Donate();
        Press(walk, "Level");
        Assert.Equal(E_GUILD_JOIN_SORT_TYPE.LEVEL, Guild.JoinReqUserSortType);
        Press(walk, "MemberTab", "Sort");
        Donate();
        Press(walk, "Class");
        Assert.Equal(E_GUILD_MEMBER_SORT_TYPE.CLASS, Guild.GuildMemberSortType);
        Press(walk, "Sort");
        // A press beside the menu has to close it. The check is for live menus, since closed ones
        // may still exist below the page.
        walk.Press(walk.Await<UI_GuildBoard_Member>().m_textMemberCount);
        Assert.DoesNotContain(walk.Await<UI_GuildMain_Member>().Owner.GetAllBelow<UI_GuildSortMenu>(), static menu => menu.IsLive);
        // The choice exists only in the client until Choose and Ok send it, so a page rebuilt by
        // the donation would lose it. The new member type, which the walk awaits at the end, shows
        // that the right choice was sent.
        Press(walk, "ChooseMvp", Guild.MemberList[1].char_nick);
        Donate();
        Press(walk, "Choose", "Ok");
        walk.Await(() => Guild.MemberList[1].guildMemberType == E_GUILD_MEMBER_TYPE.EXCELLENT, seconds: 3);

        // Books a donation on the server as if another member had made it, then gives the update
        // half a second to arrive. Members[2] exists because two residents were admitted beside
        // the master.
        void Donate()
        {
            walk.Server.Run(static world =>
            {
                var (guilds, master) = (world.Get<Guilds>(), world.Players[0].Character);
                guilds.AddDonation(guilds.Of(master)!, guilds.Of(master)!.Members[2], 10);
            });
            walk.StepSeconds(0.5);
        }
    }

    private static void LeadAGuild()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 15, Cash = 500 });
        using ThinClient aldis = new(), bruna = new(), corin = new();
        // These three are connected without a user interface of their own. They apply by direct
        // requests, and what the server sends them can be checked.
        aldis.Play(walk.Server, new() { Serial = "a", Name = "Aldis", Class = E_CHARACTER_INDEX.ARCHER, Level = 14, Gold = 1000 });
        bruna.Play(walk.Server, new() { Serial = "b", Name = "Bruna", Class = E_CHARACTER_INDEX.ARCHER, Level = 9, Gold = 1000 });
        corin.Play(walk.Server, new() { Serial = "c", Name = "Corin", Class = E_CHARACTER_INDEX.ARCHER, Level = 13, Gold = 1000 });

        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        Press(walk, "CreateTab");
        walk.Press(walk.Await<UI_GuildBoard_Create>().m_inputName);
        walk.Type("Wolfpack");
        var categories = walk.Await<UI_GuildBoard_Create>().m_categorySelector.m_GuildCategoryItems;
        walk.Press(categories[0]);
        // Presses the first category a second time in the same place before two others are
        // pressed.
        walk.Click(Input.Mouse);
        walk.Press(categories[3]);
        walk.Press(categories[4]);
        walk.Keep("Found");
        Press(walk, "m_btnCreate");
        walk.StepSeconds(1);
        walk.Keep("Confirm");
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        // Buying in the popup only sends the request. The guild exists for the client once the
        // server's answer is in.
        walk.Await(() => Guild.IsJoinedGuild());
        walk.StepSeconds(1);
        walk.Keep("Founded");

        Press(walk, "EditText");
        walk.StepSeconds(0.5);
        walk.Press(walk.Await<UI_BMessageBox_Input>().m_uiWriteInput);
        walk.Type("Howl at nine!");
        walk.Keep("Notice");
        walk.Press(walk.Await<UI_BMessageBox_Input>().m_textBtn);
        walk.StepSeconds(1);

        // The guild has no gold yet: what he has written waits for it.
        Press(walk, "IntroTab", "EditText");
        var advertisement = walk.Await<UI_BMessageBox_Input>();
        walk.Type("Join us!");
        walk.Keep("Advertisement");
        // The message box opens over the input and must not discard it, so the text is compared
        // after the box is closed.
        walk.Press(advertisement.m_textBtn);
        Assert.Equal(TextEnum.GUILD_MAIN_01.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");
        Assert.Equal("Join us!", advertisement.m_uiWriteInput.Text);
        walk.Press(Key.Escape);
        Press(walk, "NoticeTab");

        // Each answer is awaited and checked in turn, so all three applications stand before the
        // master opens his list, in this order.
        foreach (var client in new[] { aldis, bruna, corin })
            Assert.Equal(E_RESULT.SUCCESSED, client.Ask<SC_GuildJoinReqReg>(new CS_GuildJoinReqReg { guildNo = Guild.GetGuildSerial() }).result);
        walk.StepSeconds(1);
        walk.Keep("Applied");

        // Whoever reads the list of members twice has still not seen them.
        Press(walk, "Members");
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        Press(walk, "Members");
        walk.StepSeconds(0.5);
        // Opening the members' page alone does not count as reading the applications. Only the
        // SupportTab below shows them.
        Assert.True(GuildManager.instance.IsNewReqRecv());
        Press(walk, "SupportTab");
        walk.StepSeconds(0.5);
        walk.Keep("Applicants");
        // The button is found by name alone, so the order of the list decides who is refused. It
        // has to be Corin, because later steps need Aldis and Bruna as members.
        Press(walk, "Reject");
        walk.StepSeconds(0.5);
        walk.Keep("Rejected");
        Press(walk, "Accept");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(0.5);
        Press(walk, "Accept", "m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Keep("Accepted");
        Press(walk, "MemberTab");
        walk.StepSeconds(0.5);
        walk.Keep("Members");

        // One question for all who are there, and none about each.
        Press(walk, "SummonAll");
        walk.StepSeconds(0.3);
        walk.Keep("SummonAll");
        Press(walk, "m_uiButtonOk");
        // A single confirmation is enough for the request to reach Bruna, and it must name the
        // master as the one who asks.
        Assert.Equal(Guild.Guild.masterCharNo, bruna.Wait<SC_RequestSummonFriend>().reqCharNo);
        walk.StepSeconds(0.5);

        Manage("Bruna", "Appoint");
        walk.Keep("Appoint");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Keep("Appointed");
        Manage("Bruna", "Dismiss");
        walk.Keep("Dismiss");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Keep("Dismissed");

        Press(walk, "ChooseMvp");
        walk.StepSeconds(0.5);
        Press(walk, "Aldis");
        walk.Keep("Mvps");
        Press(walk, "Choose");
        walk.StepSeconds(0.5);
        walk.Keep("MvpConfirm");
        Press(walk, "Ok");
        walk.StepSeconds(1);
        walk.Keep("MvpChosen");
        Press(walk, "Back");
        walk.StepSeconds(0.5);

        // Aldis can go only now, since he was needed for the choice of the MVP before.
        Manage("Aldis", "Expel");
        walk.Keep("Expel");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(1);
        walk.Keep("Expelled");
        // Handing over comes last because the steps before it need the rights of a master.
        Manage("Bruna", "HandOver");
        walk.Keep("HandOver");
        Press(walk, "m_uiButtonOk");
        walk.StepSeconds(1);
        walk.Keep("HandedOver");

        // Opens the menu in the member's row and presses one duty. It stops at the confirmation,
        // so that the caller can keep a picture of it and press m_uiButtonOk himself.
        void Manage(string member, string duty)
        {
            walk.Press(Row(member).m_goAdminBtn);
            walk.StepSeconds(0.3);
            walk.Keep("Manage");
            Press(walk, duty);
            walk.StepSeconds(0.3);
        }
    }

    private static void FeastAndRename()
    {
        using var walk = Walk.InField(new() { Level = 15, Cash = 500 });
        var shop = walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
        ShopWalks.SelectTab(walk, shop, ShopCategoryTypes.Guild);
        walk.StepSeconds(1);
        walk.Keep("WithoutGuild");
        walk.Server.Run(world =>
        {
            // The guild is founded while the shop stands open on its guild tab, so the tab has to
            // change without being opened again.
            world.Get<GuildJoining>().Found(world.Players[0].Character, "Wolfpack", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
            world.Get<Guilds>().SendAll(world.Players[0]);
            return 0;
        });
        walk.StepSeconds(2);
        walk.Keep("Shop");
        ShopWalks.BuyAndConfirm(walk, 660301);
        walk.StepSeconds(3);
        walk.Keep("Feast");
        ShopWalks.BuyAndConfirm(walk, 660302);
        walk.StepSeconds(3);
        walk.Press(Key.Escape);
        walk.Await(() => !shop.Exists());
        walk.StepSeconds(1);

        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        // Using this item from the bag opens the popup for the new name.
        walk.Press(BagWalks.Inspect(walk, bag, 660201).m_ButtonUse);
        var popup = walk.Await<UI_NameChangePopup>();
        walk.Keep("Name");
        walk.Type("Moonpack");
        walk.Press("UI_NameChangePopup/Change");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        // The popup closes only when the renaming has gone through, and a further message box then
        // has to be confirmed before the bag can be closed.
        walk.Await(() => !popup.Exists(), "the new name");
        walk.StepSeconds(1);
        walk.Keep("Renamed");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.Await(() => !bag.Exists());
        walk.StepSeconds(1);
        walk.Keep("Field");

        // The guild ends with him.
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        // He is the only member, so there is nobody to summon: a message line appears in place of
        // the confirmation that LeadAGuild gets.
        Press(walk, "Members", "SummonAll");
        Assert.Equal(TextEnum.PARTY_NO_GUILD_MEMBERS.Text(), walk.Await<UI_BMessageLine>().m_uiMessage.Text);
        Press(walk, "ChooseMvp");
        walk.StepSeconds(0.5);
        walk.Keep("NobodyToChoose");
        Press(walk, "Back", "Leave");
        walk.StepSeconds(0.5);
        walk.Keep("Leave");
        Press(walk, "m_uiButtonOk");
        // Leaving is confirmed in a box, and the client is out of the guild only after the
        // server's answer.
        walk.Await(() => !Guild.IsJoinedGuild());
        walk.StepSeconds(1);
        walk.Keep("Left");
    }

    private static void GreetAndBeExpelled()
    {
        using var walk = Walk.InField(new() { Level = 12 });
        using var aldis = new ThinClient();
        aldis.Play(walk.Server, new() { Serial = "a", Name = "Aldis", Level = 14, Cash = 100 });
        Assert.Equal(E_RESULT.SUCCESSED, aldis.Ask<SC_GuildCreate>(new CS_GuildCreate { guildName = "Wolfpack", categoryArr = [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE] }).result);
        walk.Server.Run(world =>
        {
            // Admits the player on the server, with no application and no SendAll, so the
            // admission itself has to reach his client.
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Wolfpack")!, world.Players[0].Character);
            return 0;
        });
        walk.Await(() => Guild.IsJoinedGuild());
        walk.StepSeconds(1);
        walk.Keep("Admitted");
        // The number is read while Aldis is still connected, because he is looked up among the
        // present players. The second client needs it to enter with the same character.
        var number = walk.Server.Run(world => world.Players.Find(player => player.Character.Name == "Aldis")!.Character.Number);
        aldis.Dispose();
        walk.StepSeconds(2);
        // Logs in with the same serial, so the master comes back in a new session. The two seconds
        // before let the server notice that the old one has gone.
        using var again = new ThinClient();
        again.LogIn(walk.Server, "a");
        again.Enter(number);
        walk.StepSeconds(2);
        ChatWalks.OpenWindow(walk);
        walk.Press("UI_Chat/GUILD");
        walk.Press("m_GreetingButton");
        // The greeting has to reach the master and carry the number of the one who greets.
        Assert.Equal(UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, again.Wait<SC_GuildMemberGreetingDelivery>().charNo);
        walk.Press(UIManager.instance.Get<UI_Chat>()!.m_inputField);
        walk.Type("Good evening!");
        walk.Press(Key.Enter);
        // System lines can arrive in the same channel, so they are skipped until a line written by
        // a player comes.
        Assert.Equal("Good evening!", again.Wait<SC_ChatMessage>(line => line.chat.message.type != ChatMessageType.SYSTEM).chat.message.content);
        walk.StepSeconds(0.5);
        walk.Keep("Greeting");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.StepSeconds(1);
        Press(walk, "Members");
        walk.StepSeconds(0.5);
        Press(walk, "Contribution");
        var contributions = walk.Await<UI_GuildContribute_Popup>();
        // Opens a second guild window directly, beside the contributions. The expulsion has to
        // close both, since neither has a guild to show any more.
        var dungeon = UIManager.instance.GetOrNew<UI_GuildDungeonEnter>();
        // The master expels him from the other client, so the player's own client learns of it
        // without having asked.
        again.Ask<SC_GuildMemberKick>(new CS_GuildMemberKick { charNo = UserDataStorage.AccountInfo.Value.SelectedCharacterNumber });
        walk.StepSeconds(2);
        Assert.False(contributions.Exists() || dungeon.Exists());
        walk.Keep("Expelled");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("After");
    }

    /// <summary>
    /// Finds the row of a member by the name it shows. Only live rows count, as others with the
    /// same name may remain in hidden lists. Single throws if there is no such row or more than
    /// one, so the list has to be open and filled.
    /// </summary>
    private static UI_GuildBoard_MemberItem Row(string name) => UIManager.instance.Owner.GetAllBelow<UI_GuildBoard_MemberItem>()
        .Single(row => row.IsLive && row.m_textName.Text == name);

    /// <summary>
    /// Reads the current value at each use, so a wait that calls it again and again sees an update
    /// as soon as it is in.
    /// </summary>
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>
    /// Presses the buttons in order, with 0.3 seconds before each so that the effect of the one
    /// before can appear. With "AskToJoin" and "m_uiButtonOk" the confirmation thus has 0.3 seconds
    /// to open. There is no pause after the last press, so callers wait for its result themselves.
    /// </summary>
    private static void Press(Walk walk, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            walk.StepSeconds(0.3);
            walk.Press(button);
        }
    }
}
