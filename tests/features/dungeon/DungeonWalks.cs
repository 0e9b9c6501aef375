/*
 * Drives a character through normal, elite and weekday dungeons, in the client's windows and on a
 * server that the walk controls, and checks tickets, rewards, repetition, automatic play and the
 * way home. Each fact gives one static method to Walk.Run, and most of these methods open a list,
 * enter by a card, wait for the map, end the fight and look at the result. Fights are mostly cut
 * short by killing the monsters on the server until the client reports the end; only FightThrough
 * lets the character win by himself. The frame length belongs to the walk, so a method that makes
 * it coarse to pass long waits has to set it back if finer steps matter later.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Features;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed partial class DungeonWalks
{
    /// <summary>
    /// Forge, Crypt and Field are scene numbers, to be compared with Map. Forge also names the
    /// dungeon that a quest reserves. FirstMission is a mission's number and no map.
    /// </summary>
    private const int Forge = 4101, Crypt = 4201, Field = 1001, FirstMission = 312101;

    /// <summary>Gear and runes in a result are drawn after a fight.</summary>
    private static readonly string[] FoundGear = ["<Socket_", "<METERIAL_RUNETYPE"];

    /// <summary>
    /// This is the client's scene, which lags behind the server. While a scene loads the number
    /// alone says little, so AwaitMap looks at the loading flags as well.
    /// </summary>
    private static int Map => SceneManager.instance.CurrentScene!.SceneID;

    /// <summary>
    /// The client's own count of the normal dungeon's tickets. A change made on the server shows
    /// here only after the client has been told, so it has to be awaited.
    /// </summary>
    private static int Tickets => DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.DUNGEON);

    [Fact]
    public void A_dungeon_is_fought_through_and_its_stars_are_spent() => Walk.Run(DungeonClear);

    [Fact]
    public void A_dungeon_repeats_until_the_tickets_end_and_a_lost_run_leads_to_the_field() => Walk.Run(DungeonRepeat);

    [Fact]
    public void The_weekday_waves_are_played_and_the_next_entry_costs() => Walk.Run(WeekdayWaves);

    [Fact]
    public void A_boss_kills_whoever_stays_in_the_marked_areas() => Walk.Run(MarkedAreas);

    [Fact]
    public void Who_was_struck_while_he_was_asked_can_enter_after_the_fight() => Walk.Run(StruckMeanwhile);

    private static void StruckMeanwhile()
    {
        using var walk = Walk.InField(new() { Level = 19 }, WalkSetup.Unseen);
        // As a member of a quest squad he is asked before he may enter. That question is the
        // window during which the fight breaks out.
        walk.Server.Run(static world => world.Players[0].Actor!.JoinSquad(E_SQUAD_TYPE.QUEST_SUQAD, 1));
        walk.StepSeconds(1);
        var enter = OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0).m_playSingle;
        walk.Press(enter);
        walk.Await<UI_BMessageBox>();
        var fight = walk.Player.Controllers.BattleStateController;
        // These two calls put the client into the state of a fight without any enemy. The yes that
        // follows must not lead him in.
        fight.RefreshBattleTime();
        fight.RefreshBattleState(false);
        walk.Press("UI_BMessageBox/m_uiButtonOk");
        walk.StepSeconds(1);
        fight.Clear();
        // The same button is pressed again once the fight is cleared, so the refused entry must
        // have left it usable.
        walk.Press(enter);
        walk.Press("UI_BMessageBox/m_uiButtonOk");
        AwaitMap(walk, Forge);

        // The way to the keeper of the souls would cost him the run.
        SoulKeeper.AskToVisit();
        walk.Confirm(TextEnum.AWAKEN_SOUL_ITEM_MSG_76);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.StepSeconds(1);
        Assert.Equal(Forge, Map);

        // Who enters the same dungeon from there begins anew.
        var tickets = DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.DUNGEON);
        enter = OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0).m_playSingle;
        // An enemy in the dungeon may have put him into a fight again, which would hold back the
        // entry as it did above.
        walk.Player.Controllers.BattleStateController.Clear();
        walk.Press(enter);
        walk.Await(() => DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.DUNGEON) == tickets - 1);
        AwaitMap(walk, Forge);
    }

    [Fact]
    public void Of_all_that_is_bought_at_a_dungeon_only_the_ticket_that_was_lacking_leads_in() => Walk.Run(BoughtAtDungeon);

    private static void BoughtAtDungeon()
    {
        using var walk = Walk.InField(new() { Level = 16, Cash = 100 }, WalkSetup.Unseen);
        var enter = OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0).m_playSingle;
        // The state is set by hand, with no run behind it. The cancel below returns true only if
        // neither the gold nor the ticket bought in between has ended it.
        QuestManager.instance.AutoRepeat = QuestManager.AutoRepeatState.normalDungeon;
        Buy(ShopItemKey.BuyGold, tickets: 5);

        // With no ticket left, the button offers to sell one. This offer is turned down, so the
        // next ticket comes from the shop and not from the entry.
        Take(5);
        walk.Press(enter);
        walk.Press("m_CancelButton");
        Buy(ShopItemKey.BuyTicketDungeon, tickets: 1);
        Assert.True(QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.normalDungeon));

        Take(1);
        walk.Press(enter);
        // One ticket of the ten was bought above, so nine are left. This time the purchase comes
        // from the entry itself, and it leads in without another press.
        Assert.Equal("9/10", walk.Await<UI_BuyItemAmountFixPopup>().m_purchaseCountText.Text);
        walk.Press("m_BuyButton");
        AwaitMap(walk, Forge);

        // Buys from the shop and waits two seconds. Had the purchase led him into the dungeon, the
        // entry would have spent a ticket and the count would be too low.
        void Buy(ShopItemKey product, int tickets)
        {
            ShopManager.instance.ShowBuyPopup(product, isShowShortage: false);
            walk.Press("m_BuyButton");
            walk.StepSeconds(2);
            Assert.Equal(tickets, Tickets);
        }

        // The number must be all that he has, since the wait ends only when the client counts
        // zero. Take(5) fits the start, and Take(1) the single ticket bought after it.
        void Take(int tickets)
        {
            walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.DUNGEON, -tickets));
            walk.Await(static () => Tickets == 0, "the last ticket's end");
        }
    }

    [Fact]
    public void A_link_to_the_dungeons_closes_the_window_that_held_it() => Walk.Run(DungeonLink);

    private static void DungeonLink()
    {
        using var walk = Walk.InField(new() { Level = 16 }, WalkSetup.Unseen);
        OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // Escape has closed only the card. The list is still the current page, and the sound must
        // still be that of a menu.
        Assert.Equal((typeof(UIPage_Dungeon), SoundManager.SnapshotType.Menu), (UIManager.instance.PageController.CurrentPage!.GetType(), SoundManager.instance.GetCurrentPreset().type));
        UIManager.instance.PageController.BackTo(1);
        walk.StepSeconds(0.5);

        foreach (var link in new[] { ContentsLinks.DUNGEON, ContentsLinks.ELITEDUNGEONHARD })
        {
            var window = UIManager.instance.New<UI_PartyPopup>();
            window.SetPartyInfo(new());
            walk.StepSeconds(0.5);
            // The link is called while the party window is open, as from one of its own buttons.
            // The window must be gone afterwards, and not lie over the new page.
            UserDataStorage.LinkToContentsInfo.Value.Call(link, null, -1, false);
            walk.StepSeconds(1);
            Assert.True(UIManager.instance.PageController.CurrentPage is UIPage_Dungeon or UIPage_AttributeDungeon);
            Assert.False(window.Exists());
            UIManager.instance.PageController.BackTo(1);
            walk.StepSeconds(0.5);
        }

        // So does the entry to which a quest has led, with the reward on its card.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(Forge);
        var entry = walk.Await<UI_DungeonEnter>();
        walk.Press(entry.m_scrollView.Children[1].Owner);
        var card = walk.Await<UI_ItemInfo_Popup>();
        walk.StepSeconds(0.4);
        walk.Press(card.m_ScrollViewUse.Children[0].Owner);
        walk.StepSeconds(1);
        // Two pages mean that the list lies directly on the first one. An entry window left open
        // below the card would still exist.
        Assert.Equal((2, false), (UIManager.instance.PageController.PageCount, entry.Exists()));

        // The cards of the lobby's bag lead there, too, and nobody fights in a lobby.
        UIManager.instance.PageController.BackTo(1);
        walk.StepSeconds(0.5);
        walk.Open<UI_BMessageBox>(MainMenuListType.Character).OnClickOK();
        walk.Await<UI_Dashboard>();
        walk.StepSeconds(1);
        // The same link is now called from the lobby, where he has no figure in a field. The entry
        // has to work from there without a way back into the field first.
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.DUNGEON, null, -1, false);
        walk.StepSeconds(1);
        OpenCard(walk, walk.Await<UI_Dungeon>(), 0);
        walk.Press("m_playSingle");
        AwaitMap(walk, Forge);
    }

    /// <summary>The dungeon has no quest of its own then.</summary>
    [Fact]
    public void Automatic_play_goes_on_after_a_step_by_hand_also_where_the_story_led() => Walk.Run(StoryDungeon);

    private static void StoryDungeon()
    {
        // FollowStory opens the walk for two tests, so each hands over its own name.
        using var walk = FollowStory(nameof(StoryDungeon));

        // An enemy behind a closed gate is let go, on automatic play and when he is to be struck by hand.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // The first pass only taps the key and the second holds it for 0.3 seconds. Either way the
        // target has to be given up within 20 seconds.
        foreach (var seconds in new[] { 0, 0.3 })
        {
            controller.ManualTargeting(MonsterManager.instance.MonstersByFieldObjectID.Values.Last());
            walk.Hold(Key.Space, seconds);
            walk.Await(() => !controller.ManualTarget.Exists(), "the gate", seconds: 20);
        }
        // FollowStory has left him on automatic play with a quest to follow, which Interrupt
        // needs. That he then reaches the second zone shows that he found his way again.
        Interrupt(walk);
        walk.Await(() => ZoneManager.instance.GetZone(2)!.IsPlayerInZone);

        // Nor does he lose his quest who fights to the end by hand.
        walk.Halt();
        walk.Hold(Key.S, 0.5);
        KillAll(walk);
        walk.Await<UI_GameResult_Dungeon>();
        walk.StepSeconds(3);
        walk.Press("ToField");
        AwaitMap(walk, Canyon);
        UIManager.instance.PageController.BackToFirst();
        // The check for null is needed, because two missing quests would be equal and the wait
        // would end at once.
        walk.Await(static () => QuestManager.instance.UserTargetQuest is not null && QuestManager.instance.UserTargetQuest == QuestManager.instance.CurMainQuest, "the next step", seconds: 20);
    }

    [Fact]
    public void Who_leaves_the_dungeon_of_his_story_is_not_led_back() => Walk.Run(LeftStory);

    private static void LeftStory()
    {
        using var walk = FollowStory(nameof(LeftStory));
        walk.StepSeconds(1);

        // Who taps the quest hunts where he is, until he taps it again or chooses how to fight.
        foreach (var goOn in new Action[] { () => walk.Press(StoryPlayer.Line()), () => { while (walk.PressPlayType() != BattlePlayType.Auto) { } } })
        {
            // Both passes begin with a quest that is being followed, as this press is to drop it.
            // The wait at the end of the first pass restores that for the second.
            walk.Press(StoryPlayer.Line());
            walk.Hold(Key.S, 0.5);
            walk.StepSeconds(1);
            // The quest is gone but he still fights by himself. The step by hand before it must
            // not have brought the quest back.
            Assert.Equal((null, true), (QuestManager.instance.UserTargetQuest, ((PlayerController)walk.Player.Controllers.BController).IsAutoBattle));
            goOn();
            walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, "the quest", seconds: 2);
        }

        Leave(walk, Canyon);
        // Three seconds give a wrong return to the quest time to show itself before its absence is
        // checked.
        walk.StepSeconds(3);
        Assert.Null(QuestManager.instance.UserTargetQuest);
    }

    /// <summary>Into the dungeon where it goes on, and by himself there.</summary>
    private static Walk FollowStory(string name)
    {
        // The walk is returned open, and the caller disposes of it.
        var walk = Walk.InField(new() { Level = 19, Map = Canyon }, WalkSetup.Unseen, name);
        // The story is moved on the server only, so the client then asks for its quests and gets
        // half a second for the answer.
        walk.Server.Run(static world => world.Get<Quests>().SetStory(world.Players[0].Character, StoryStep));
        QuestManager.instance.SendQuestInfo();
        walk.StepSeconds(0.5);
        // The loop presses at least once and goes round the play types until the wanted one comes
        // up.
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        QuestManager.instance.KeepUserTargetQuest(QuestManager.instance.CurMainQuest!, userClick: true);
        walk.Press(OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0).m_playNormal);
        AwaitMap(walk, Forge);
        // Entering must not change how he fights. Only after this check is he switched to fully
        // automatic play.
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);
        while (walk.PressPlayType() != BattlePlayType.Auto) { }
        return walk;
    }

    private static void MarkedAreas()
    {
        using var walk = Walk.InField(new() { Level = 16 }, WalkSetup.Unseen);
        walk.Press(OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 0).m_playSingle);
        AwaitMap(walk, Forge);
        // In manual play he neither fights nor walks off by himself, so he stays in the marked
        // areas once he has been led there.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;

        // After a pause the clock goes on in the middle of the second.
        TimeSpan Played() => walk.Server.Run(static world => ((TimedRun)world.Players[0].Actor!.Host.Rules).Elapsed);
        // The pause has to begin late in a second. With 3.85 seconds played, 0.4 more make 4.25
        // and the clock shows 00:04; a clock that began its second anew would still show 00:03.
        walk.Await(() => Played() is { Seconds: > 0, Milliseconds: > 800 }, "the end of a second");
        PacketFlow_Indun.CS_IndunPlayPause(true);
        walk.StepSeconds(1);
        PacketFlow_Indun.CS_IndunPlayPause(false);
        walk.StepSeconds(0.4);
        Assert.Equal($"{Played():mm\\:ss}", walk.Await<UI_Timer_Dungeon>().m_timerText.Text);

        // Each time it is asked, this kills all but the boss, reads the boss's place on the server
        // and sends the hero there. Repeating it covers monsters that appear later and a boss that
        // moves. It ends when he stands closer than 4.
        walk.Await(() =>
        {
            var boss = walk.Server.Run(static world =>
            {
                DungeonRunTests.KillMonsters(world, static monster => monster.Row.Type != E_MOB_TYPE.BOSS);
                return world.Players[0].Actor!.Host.Actors.OfType<Monster>().FirstOrDefault(static monster => monster.Row.Type == E_MOB_TYPE.BOSS)?.Position ?? default;
            });
            var place = new Vector3(boss.fX, boss.fY, boss.fZ);
            ((PlayerController)walk.Player.Controllers.BController!).GoTo(place);
            return Vector3.Distance(place, walk.Player.Owner.Position) < 4;
        });
        // Nothing is done for him any more, so only the boss's blows can bring him down.
        walk.Await(walk.Player.IsDie, seconds: 60);
    }

    private static void DungeonClear()
    {
        using var walk = Walk.InField(new() { Level = 19 }, new() { SeesCutscenes = true });
        walk.Varying = FoundGear;
        // The quest is followed before he enters, so that it can be checked after his return
        // whether he goes on with it.
        walk.FollowQuest();
        var list = walk.Open<UI_Dungeon>(Menu.Dungeon);
        walk.Keep("List");
        // No stars are earned yet, so the button is the disabled one and answers with a message.
        // After the fight its counterpart pays out.
        walk.Press(list.m_starReward.m_rewardReceiveDisable);
        Agree(walk);
        walk.Press(list.m_tabControl.TabButtonList[2]);
        walk.Keep("Locked");
        walk.Press(list.m_tabControl.TabButtonList[1]);

        // The difficulty that is shown is the one that is entered.
        var entry = OpenCard(walk, list, 0);
        // The list stands on its second tab and the card is put on its first, so the two differ
        // when he enters.
        walk.Press(entry.m_tabControl.TabButtonList[0]);
        walk.Keep("Entry");
        walk.Press(entry.m_playSingle);
        AwaitMap(walk, Forge);
        Assert.Equal(4, Tickets);
        walk.Keep("Start");

        var result = FightThrough(walk);
        walk.Keep("Result");
        walk.Press("ToField");
        AwaitMap(walk, Field);
        // The list that opens after his return is taken anew, as the old one belongs to the time
        // before the dungeon.
        list = walk.Await<UI_Dungeon>();
        FollowedQuest.ExpectToGoOn();
        walk.Press(list.m_tabControl.TabButtonList[0]);
        walk.Keep("Stars");
        walk.Press(list.m_starReward.m_rewardReceive);
        var reward = walk.Await<UI_RatingReward>();
        walk.Keep("StarReward");
        walk.Press(reward);
        walk.Await(() => !reward.Exists());
        walk.Keep("StarsSpent");

        walk.Press(OpenCard(walk, list, 0).m_completeImmediatley);
        Agree(walk);
        walk.Await<UI_DungeonResultPopup>();
        walk.Keep("InstantClear");
        walk.Press("Again");
        // The fight left 4 tickets. The first instant clear takes one and the repeated one
        // another, which leaves 2.
        walk.Await(() => Tickets == 2);

        // The next result opens under the second press of a double click.
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        // The second click of the pair fell on the new result. A count of 1 would mean that it had
        // started another clear.
        Assert.Equal(2, Tickets);
        walk.Press(Key.Enter);
        Assert.False(PacketFlow.TryGetScreen<UI_DungeonResultPopup>(out _));
        Assert.Equal((2, Field), (Tickets, Map));
    }

    private static void DungeonRepeat()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 14 });
        // The map is noted before anything is entered, to be compared with where the repetition
        // leads him in the end.
        var home = Map;

        // The dungeon of a quest that he does not enter has no say in where the next one leads back to.
        using (Intent.User.Resume())
            IndunManager.instance.Reserve_IndunInfo_OpenDungeonEnterUI_ByQuest(Forge);
        walk.Await<UI_DungeonEnter>();

        // He does not run behind its window, which hides him.
        var place = walk.Player.Owner.Position;
        walk.Hold(Key.W, 0.5);
        Assert.Equal(place, walk.Player.Owner.Position);
        walk.Press(Key.Escape);
        // Of 5 tickets 1 is left, and repeating takes more than one. The ticket added below makes
        // 2, and the open card has to notice it by itself.
        AddTickets(-4);
        var repeat = OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 1).m_repeatEnter;
        Assert.False(repeat.Interactable, "There is only one ticket.");
        AddTickets(1);
        walk.Await(() => repeat.Interactable, seconds: 2);
        walk.Press(repeat);
        AwaitMap(walk, Crypt);
        walk.StepSeconds(5);
        walk.Keep("Repeating");

        // The next run does not begin while he may have to choose between old and new options.
        BagWalks.Open(walk).ShowUIItemDevelopment(ItemGrowTypes.ItemOptionChange, null, ItemPartTypes.WEAPON);
        // The run ends while the options window is open. The result must wait for that window, and
        // with it the countdown to the next run.
        KillAll(walk);
        walk.Frame = 0.1;
        walk.StepSeconds(70);
        walk.Frame = 1 / 30.0;
        Assert.False(UIManager.instance.GetLoadedUI<UI_GameResult_Dungeon>()!.IsLive);

        // Meanwhile his figure there stands in the light, and what he does is answered at once.
        Assert.True(SceneManager.instance.SceneInfo!.mainLight!.Owner.Active);
        // The mission is fulfilled on the server and claimed by the client. An answer within 3
        // seconds shows that the waiting result holds up nothing else.
        walk.Server.Run(static world => world.Get<Missions>().Reach(world.Players[0].Character, FirstMission));
        PacketFlow_Mission.Send_CS_MissionComplete(FirstMission, completeNow: false, userCash: 0);
        walk.Press(walk.Await<UI_MissionComplete>(seconds: 3).m_CloseButton);
        // Closing the pages takes away what held the result back, so it opens now and its
        // countdown starts.
        UIManager.instance.PageController.BackToFirst();
        walk.Await<UI_GameResult_Dungeon>();
        Assert.False(SceneManager.instance.SceneInfo!.mainLight!.Owner.Active);
        walk.StepSeconds(1);
        walk.Keep("CountDown");

        // While he is asked into a party, whether to buy a ticket, or to stop, none is spent.
        walk.Meet("Friend", new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 14 }).Invite(PartySteps.OwnNumber);
        walk.StepSeconds(8);
        walk.Press("m_uiButtonCancel");
        walk.Press("m_uiButtonOk");
        walk.Press("BuyTickets");
        walk.StepSeconds(8);
        walk.Press("m_CancelButton");
        walk.Press("ToField");
        walk.StepSeconds(8);
        // Three waits of 8 seconds have passed, each under another question. The last ticket is
        // still there, so the countdown stood still meanwhile.
        Assert.Equal(1, Tickets);
        walk.Press(Key.Escape);
        // Escape withdraws the question whether to stop. The countdown goes on, and the last
        // ticket is spent on a second run without a press.
        walk.Await(() => Tickets == 0);
        AwaitMap(walk, Crypt);
        KillAll(walk);

        // Nobody is there to read that it has ended.
        walk.Await<UI_BMessageBox>();
        walk.Frame = 0.1;
        AwaitMap(walk, home);
        walk.Frame = 1 / 30.0;
        Assert.False(UI_RepeatDungeonIndicator.IsActive());

        // The repetition has used up everything, so these 2 tickets are just enough to begin a new
        // one.
        AddTickets(2);
        walk.Press(OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 1).m_repeatEnter);
        AwaitMap(walk, Crypt);
        Assert.True(UI_RepeatDungeonIndicator.IsActive());
        walk.Server.Run(world => world.Get<Quests>().Fail(world.Players[0].Character, QUEST_TYPE.DUNGEON, QUEST_CANCEL_REASON.USER_REQUEST));
        walk.Await(() => !UI_RepeatDungeonIndicator.IsActive());
        walk.StopServer();
        // The server comes back only after the client has noticed the loss and tries to reconnect.
        // If it returned sooner, the break might pass unseen.
        walk.Await(() => DisconnectHandler.instance.IsTryingReconnect);
        walk.StartServer();

        // Nor is anybody there to read that the run is lost, or to close menus at home.
        walk.Frame = 0.1;
        AwaitMap(walk, home);
        walk.StepSeconds(2);
        Assert.Equal(1, UIManager.instance.PageController.PageCount);

        // A negative count takes tickets away. Only the server is changed here, so callers that
        // need the client's count wait for it.
        void AddTickets(int count) => walk.Server.Run(world => world.Get<global::Server.Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.DUNGEON, count));
    }

    [Fact]
    public void Who_falls_in_a_repeated_dungeon_while_he_is_away_is_taken_home() => Walk.Run(FallAlone);

    private static void FallAlone()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Level = 15 }, WalkSetup.Unseen);
        var home = Map;
        // One press chooses the play type that he is expected to have again at home, after the
        // repeated dungeon.
        walk.PressPlayType();
        walk.Press(OpenCard(walk, walk.Open<UI_Dungeon>(Menu.Dungeon), 1).m_repeatEnter);
        AwaitMap(walk, Crypt);
        Fall();

        // Who has just come back has a minute to choose.
        walk.StepSeconds(50);
        // Turning the wheel is a sign that he is there, and starts his minute anew. After 50 and
        // 30 seconds he would be gone by the first count, but by the second only 30 have passed.
        walk.TurnWheel(1);
        walk.StepSeconds(30);
        Assert.Equal(Crypt, Map);
        AwaitMap(walk, home);
        Assert.False(UI_RepeatDungeonIndicator.IsActive());
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.PlayType.Value);
        walk.Await(() => walk.Sees(TextEnum.Dungeon_RepeatFell.Text()), "the reason", seconds: 10);

        // To a run that he has entered just once he may come back for some minutes. Bots wait for him as long as he lies there.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Press(OpenCard(walk, walk.Open<UI_AttributeDungeon>(Menu.EliteDungeon), 0).m_playPartyAuto);
        AwaitMap(walk, Beasts);
        Fall();
        // This run was entered once and not repeated, so the minute from above does not count:
        // after 300 seconds he still lies there, and he is taken home within 400 more.
        walk.StepSeconds(300);
        Assert.Equal(Beasts, Map);
        walk.Await(() => Map == home, "the way home", seconds: 400);

        // Strikes him down for all the health he has left, in the name of a monster that must
        // still be on the map. The coarse frame stays set afterwards, as long waits follow each
        // fall.
        void Fall()
        {
            walk.Server.Run(static world =>
            {
                var hero = world.Players[0].Actor!;
                world.Get<Vitals>().Hurt(hero, hero.Host.Actors.OfType<Monster>().First(), hero.Health, isShown: false);
            });
            walk.Await<UI_GameResult_Popup>(seconds: 20);
            walk.Frame = 0.1;
        }
    }

    [Fact]
    public void Who_is_away_when_a_run_ends_is_taken_home_and_goes_on_there() => Walk.Run(EndAlone);

    private static void EndAlone()
    {
        using var walk = Walk.InField(new() { Level = 18 }, WalkSetup.Unseen);
        walk.FollowQuest();
        foreach (var run in (string[])["dungeon", "weekday", "climb"])
        {
            ContestCourse.All[run].Ask(walk);
            // A map other than the field is not enough. The run must be in progress, or the
            // monsters to be killed might not be there yet.
            walk.Await(() => Map != Field && !ClientLoading.IsLoading && IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState, run);
            walk.StepSeconds(1);

            // The result of this one also comes while he is in the shop.
            if (run == "climb")
                walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
            KillAll(walk);
            // The climb has its own result window, with a shop behind it. After the other two runs
            // the pose of victory is looked at instead.
            if (run == "climb")
                LookIntoShop(walk);
            else
                ExpectPoseAfterThrow(walk);

            // He may still want to read the result.
            walk.StepSeconds(30);
            // After half a minute he must still be in the dungeon. The wait that follows proves
            // that he is taken home without a press.
            Assert.NotEqual(Field, Map);
            walk.Frame = 0.1;
            AwaitMap(walk, Field);
            Assert.Equal(1, UIManager.instance.PageController.PageCount);
            walk.Await(static () => QuestManager.instance.UserTargetQuest is not null, $"the quest after the {run}", seconds: 20);
            FollowedQuest.ExpectToGoOn();
            // The fine frame is set back, because the next run of the loop checks short moments
            // again.
            walk.Frame = 1 / 30.0;
        }
    }

    /// <summary>The last enemy's blow still has him in the air when the film of his victory begins.</summary>
    private static void ExpectPoseAfterThrow(Walk walk)
    {
        // He is thrown up right after the last enemy has died. The height of 0 a second later
        // shows that he poses on the ground and not in the air.
        walk.Player.Controllers.MovingController.HitOnAirborneUsingTween();
        walk.Await(() => walk.Player.CompareAIState(AIStateTypes.Ending), "his pose");
        walk.StepSeconds(1);
        Assert.Equal((AnimState.Ending, 0), (walk.Player.Controllers.AnimationController.AnimState, walk.Player.BaseObject!.LocalPosition.Y));
    }

    /// <summary>He has no rubies for another ticket.</summary>
    private static void LookIntoShop(Walk walk)
    {
        var result = walk.Await<UI_GameResult_EternalSanctum>();
        GoToShop();
        // Escape must close the shop only and leave the result beneath it alive. He then goes
        // back, so the shop is open while the caller waits for the way home.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Assert.Equal((false, true), (walk.Sees(nameof(UI_Shop)), result.IsLive));
        GoToShop();

        // The ticket's purchase fails for want of money, and agreeing to the question that follows
        // opens the shop. The pauses let each window settle before the next press.
        void GoToShop()
        {
            walk.StepSeconds(2);
            walk.Press("BuyTickets");
            walk.StepSeconds(0.5);
            walk.Press("m_BuyButton");
            walk.StepSeconds(0.5);
            walk.Press("UI_BMessageBox/m_uiButtonOk");
            walk.Await<UI_Shop>();
            walk.StepSeconds(1);
        }
    }

    [Fact]
    public void At_midnight_the_page_of_the_weekday_dungeons_goes_on_to_the_new_day() => Walk.Run(WeekdayMidnight);

    private static void WeekdayMidnight()
    {
        using var walk = Walk.InField(new() { Level = 16, Cash = 50 }, WalkSetup.Unseen);
        var week = walk.Open<UI_SpecialDungeon_Daily>(Menu.Daily);
        // The mark's index stands for the day that the page takes as today. It is 2 at first and
        // has to be 3 after the server's midnight.
        Assert.Equal(2, Marked());

        // The client's midnight comes first: it asks now and then, and not in each frame.
        var (time, questions) = (NetworkManager.instance.serverTime, 0);
        UIManager.instance.OnOpenUi.Add(name => questions += name == nameof(UIPage_DailyDungeon) ? 1 : 0);
        time.SetLoginTime(time.LoginEpochTime + 12 * 60 * 60, isReconnect: false);
        walk.StepSeconds(3);
        // Three seconds of a client clock that is ahead of the server may cause one to three
        // questions. One in each frame would count far more.
        Assert.InRange(questions, 1, 3);
        Assert.Equal(2, Marked());
        // The client's clock is set back to the server's, so that the next midnight comes to both
        // together.
        time.SetLoginTime(walk.Server.Run(static world => world.Clock.Epoch), isReconnect: false);
        walk.StepSeconds(0.5);

        // Nobody sells tickets for another day.
        Assert.True(walk.Sees("BuyTickets"));
        walk.Press("Monday");
        Assert.False(walk.Sees("BuyTickets"));
        walk.AssertFollows(CurrencyType.CharacterCash, () => week.m_uiDungeonInfo.m_txtEnterChargeCount.Color);
        walk.Press(week.m_uiDungeonInfo.m_btEnterCharge);
        walk.Await<UI_BMessageBox>();
        // The question about payment is still open while the day changes. Twelve hours are enough
        // to pass midnight here, as they were for the client's clock above.
        walk.Server.Advance(TimeSpan.FromHours(12));
        walk.StepSeconds(2);
        Assert.Equal(3, Marked());
        Assert.True(week.m_imgDayOfWeekActiveSigns[3].Active);

        // The question was about the day before.
        walk.Confirm(TextEnum.Weekday_AskPay);
        walk.Confirm(TextEnum.Weekday_NewDay);

        // Nor does he leave the quest of a party for such a dungeon.
        walk.Server.Run(static world =>
        {
            world.Players[0].Actor!.JoinSquad(E_SQUAD_TYPE.QUEST_SUQAD, 1);
            // With a squad and a running quest of its own he is asked whether to leave it.
            // Midnight then passes under that question too.
            world.Get<Quests>().Begin(world.Players[0], 1030601);
        });
        walk.StepSeconds(1);
        walk.Press(week.m_uiDungeonInfo.m_btEnterFree);
        walk.Await<UI_BMessageBox>();
        walk.Server.Advance(TimeSpan.FromDays(1));
        walk.StepSeconds(2);
        walk.Confirm(TextEnum.MESSAGE_PartyManager_11);
        walk.Confirm(TextEnum.Weekday_NewDay);
        // He agreed to leave, but for a dungeon of the day before. The entry is refused, and so he
        // must keep the quest.
        Assert.NotNull(QuestManager.instance.CurInfiltrationQuest);

        // The new day's dungeon is entered for the new day's ticket.
        walk.Press(week.m_uiDungeonInfo.m_btEnterFree);
        walk.Confirm(TextEnum.MESSAGE_PartyManager_11);
        walk.Await(static () => SceneManager.instance.IsSpecialDungeonScene());

        // Gives the first active mark, or -1 if none is active, which would fail the checks for 2
        // and 3.
        int Marked() => System.Array.FindIndex(week.m_imgDayOfWeekToday, static mark => mark.Active);
    }

    private static void WeekdayWaves()
    {
        using var walk = Walk.InField(new() { Level = 16, Cash = 50 });
        var week = walk.Open<UI_SpecialDungeon_Daily>(Menu.Daily);
        walk.Press("Goal5");
        walk.Press("Goal10");
        walk.Server.Run(static world => world.GrantAndTell(world.Players[0], E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.COIN, 0)));
        walk.StepSeconds(0.2);
        walk.Keep("Today");
        walk.Press(week.m_uiDungeonInfo.m_btEnterFree);
        walk.Await(() => SceneManager.instance.IsSpecialDungeonScene() && IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState);
        walk.StepSeconds(2);
        walk.Keep("FirstWave");
        var run = UserDataStorage.SpecialDungeonInfo;
        // The counter stands at 6 when five waves are done, so the picture shows the first goal as
        // reached.
        KillUntil(walk, () => run.CurWaveCount == 6);
        walk.Keep("FirstGoal");
        KillAll(walk);
        var result = walk.Await<UI_GameResult_SpecialDungeon>();
        walk.StepSeconds(0.5);
        walk.Keep("Result");
        Assert.Equal(("15", 12), (result.m_waveCount.Text, run.DungeonRewardCount));

        walk.Press(Key.Enter);
        // The window is taken anew after the return, since the run lay between it and the first
        // one.
        week = walk.Await<UI_SpecialDungeon_Daily>();
        walk.AwaitField();
        walk.Press("Monday");
        walk.Keep("OtherDay");
        walk.Press(week.m_uiDungeonInfo.m_btEnterCharge);
        Agree(walk);
        walk.Await(() => IndunManager.instance.DungeonState == DungeonProgressState.DungeonInProgressState);

        // The way to the other characters would end the run, too.
        UI_Configuration.Show();
        walk.Press(walk.Await<UI_Configuration>().m_uiTab.TabButtonList[(int)UI_Configuration.ConfigType.Account]);
        walk.Await<UI_ConfigurationAccount>();
        walk.Press("Characters");
        // Refusing keeps the run alive, so it can still be left through the exit further down.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        // The first Escape closes the settings. The second reaches the dungeon and opens the
        // question about leaving.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Press("UI_Exit_Popup/Leave");
        Agree(walk);
        walk.Press(walk.Await<UI_GameResult_SpecialDungeon>().m_btGotoField);
        AwaitMap(walk, Field);
        // The first entry was free and the second was paid for. Of 50 there are 20 left, so it
        // cost 30, and giving up the run returned nothing.
        Assert.Equal(20, UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH));
    }

    /// <summary>
    /// The list must already be open. The index counts its rows from 0: the first row of the normal
    /// list leads to Forge and the second to Crypt.
    /// </summary>
    private static UI_DungeonEnter OpenCard(Walk walk, DungeonList list, int index)
    {
        walk.Press(Walk.Row(list.m_scrollView, index));
        return walk.Await<UI_DungeonEnter>();
    }

    private static void Agree(Walk walk) => walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);

    private static void AwaitMap(Walk walk, int map)
    {
        // The completed state is ruled out because a repeated run has the same map number: without
        // that, the finished run would pass for the next one.
        walk.Await(() => Map == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete && IndunManager.instance.DungeonState != DungeonProgressState.DungeonCompleteState);
        walk.AwaitField();
        walk.StepSeconds(0.5);
    }

    /// <summary>The character finds its own way, and strikes its own blows.</summary>
    private static UI_GameResult_Dungeon FightThrough(Walk walk)
    {
        // The fight takes long and is played out in full, so time goes in steps of a tenth of a
        // second. The frame is not set back for the caller.
        walk.Frame = 0.1;
        walk.Await(() => ZoneManager.instance.GetZone(2)!.IsPlayerInZone);
        walk.StepSeconds(2);
        walk.Keep("Fight");
        Interrupt(walk);
        walk.Await(() => ZoneManager.instance.GetZone(4)!.IsPlayerInZone);
        walk.StepSeconds(3);
        walk.Keep("Entrance");
        walk.StepSeconds(7);
        walk.Keep("Boss");
        // Automatic play does not avoid the marked blows, and a few of them in a row bring him down.
        walk.Await(() =>
        {
            if (walk.Sees("ReviveHere"))
                walk.Press("ReviveHere");
            return Loaded.First<UI_GameResult_Dungeon>().Exists();
        });
        // Existing is not enough for the next press, so the window is awaited once more like any
        // other before it is handed back.
        var result = walk.Await<UI_GameResult_Dungeon>();
        walk.StepSeconds(1);
        return result;
    }

    /// <summary>After a step by hand he goes on. In manual play he stands still, also on his way.</summary>
    private static void Interrupt(Walk walk)
    {
        var controller = (PlayerController)walk.Player.Controllers.BController;
        walk.Hold(Key.S, 0.5);
        // The step by hand must not have ended his quest or his automatic play. Only when he walks
        // again by himself does the press below test a change in the middle of his way.
        walk.Await(() => controller.IsAutoTypeQuest && controller.AIState == AIStateTypes.Move, "his way");
        PressPlayType(walk);
        walk.Await(() => controller.AIState == AIStateTypes.Idle, "the end of his blow", seconds: 2);
        var place = walk.Player.Owner.Position;
        walk.StepSeconds(1);

        // A blow may push him a little.
        Assert.Equal((BattlePlayType.Manual, AIStateTypes.Idle), (UserDataStorage.BattleInfo.PlayType.Value, controller.AIState));
        Assert.True(Vector3.Distance(place, walk.Player.Owner.Position) < 1);
        // One press led from automatic to manual play, and two more go round to automatic play
        // again, on which the callers rely.
        PressPlayType(walk);
        PressPlayType(walk);
    }

    /// <summary>
    /// Single throws unless exactly one of the toggles is active, so the press cannot go to a
    /// hidden one.
    /// </summary>
    private static void PressPlayType(Walk walk) =>
        walk.Press(Loaded.First<Brask.UI.UI_PlayButtonSystem>()!.m_TogglePair.Single(static pair => pair.Toggle.Owner.Active).Toggle);

    /// <summary>
    /// The end is read from the client, so the caller may go on to the result as soon as this
    /// returns.
    /// </summary>
    private static void KillAll(Walk walk) => KillUntil(walk, () => IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState);

    /// <summary>
    /// Kills again on each try until the condition holds, so that monsters of later waves fall too.
    /// It is checked before the blow, so nothing is killed once it is met, and after it, to end
    /// without another round.
    /// </summary>
    private static void KillUntil(Walk walk, Func<bool> isDone) => walk.Await(() =>
    {
        if (!isDone())
            walk.Server.Run(world => DungeonRunTests.KillMonsters(world));
        return isDone();
    });
}
