/*
 * Plays whole raids through the client's own windows, with a server running beside it, from the
 * way in to the return to the field. The tests hand their scenario to Walk.Run, and the scenario
 * builds a Walk, presses buttons, awaits windows or states and reaches into the server's world to
 * hasten or force an outcome. AwaitMap marks the moments when a change of map is complete.
 * ReturnAfter prepares the two walks that start with a raid already left behind, using a thin
 * client on the same account. Steps must follow the windows' order, since a press needs its window
 * to have come up.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Brask.UI;
using Server;
using Tests.Server;
using Menu = UI_MenuArena.MenuTypes;

namespace Tests;

public sealed class RaidWalks
{
    /// <summary>
    /// Field is where the walks without a map of their own come home to, LastField the map that
    /// ReturnAfter starts from. They differ, so a return to the wrong one would be noticed.
    /// </summary>
    private const int Field = 1001, LastField = 1003, Raid = 4701, EventMap = 4703;

    [Fact]
    public void A_party_raid_is_fought_beside_bots_from_the_list_to_the_reward() => Walk.Run(PartyRaid);

    [Fact]
    public void An_event_raid_that_everybody_falls_in_still_pays_and_leads_back() => Walk.Run(EventRaid);

    [Fact]
    public void Whose_raid_breaks_off_comes_back_to_the_field() => Walk.Run(LostRaid);

    /// <summary>The login leads back into the raid, or tells who comes too late that he has his ticket again.</summary>
    [Fact]
    public void Who_has_closed_his_window_in_a_raid_fights_on_with_the_next_login() => Walk.Run(ClosedWindow);

    [Fact]
    public void Who_comes_too_late_for_his_raid_hears_that_his_ticket_is_back() => Walk.Run(LateReturn);

    /// <summary>He had fallen, and still has to stand up.</summary>
    private static void ClosedWindow()
    {
        // Usings end in reverse order, so the earlier client is disposed after the walk.
        using var earlier = new ThinClient();
        // The raid is 12 seconds old when the line is lost and 37 when the player is back, well
        // within its 180 seconds of fighting. The walk bears this method's name, as the compiler
        // fills in the caller's.
        using var walk = ReturnAfter(seconds: 25, earlier, hasFallen: true);
        AwaitMap(walk, Raid);
        // He comes back still fallen, so the window for the fallen has to appear without another
        // death.
        walk.Await<UI_GameResult_Popup>();
        walk.StepSeconds(6);
        walk.Keep("Fallen");

        // Before he leaves he hears what it costs him.
        walk.Press("UI_GameResult_Popup/Leave");
        walk.Press("UI_Exit_Popup/Leave");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("GiveUp");
        // Escape refuses the offer to give up, so that he stays in the raid and can still be
        // revived.
        walk.Press(Engine.Key.Escape);
        walk.Press("ReviveHere");
        // The monsters may be killed only after he stands, or the walk would not show that the
        // revival worked.
        walk.Await(() => !walk.Player.IsDie(), "the revival");
        walk.StepSeconds(1);
        walk.Keep("Back");
        walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
        walk.Await<UI_DungeonPartyRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Result");
        walk.Press("ToField");
        // He goes back to the map he came from, which the server has kept through the lost
        // connection and the new login.
        AwaitMap(walk, LastField);
    }

    private static void LateReturn()
    {
        using var earlier = new ThinClient();
        // At 12 + 240 = 252 seconds the raid is long over: ten seconds to the start and 180 of
        // fighting make 190.
        using var walk = ReturnAfter(seconds: 240, earlier);
        // The login has to lead straight to the field, so this is asserted at once and not
        // awaited.
        Assert.Equal(LastField, SceneManager.instance.CurrentScene!.SceneID);
        walk.Await(static () => PacketFlow.TryGetScreen<UI_SystemMessage>(out var message) && message.m_txtMessage.Text == TextEnum.Dungeon_TicketIsBack.Text(), "the notice", seconds: 5);
        walk.StepSeconds(0.5);
        walk.Keep("TooLate");
        // Entering took one of his two tickets. He struck no blow before his line was lost, so he
        // has both again.
        Assert.Equal(2, walk.Server.Run(static world => world.Get<Tickets>().CountOf(world.Players[0].Character, E_TICKET_TYPE.RAID)));
    }

    /// <summary>The player was in a raid, closed his window, and starts the game again.</summary>
    private static Walk ReturnAfter(int seconds, ThinClient earlier, bool hasFallen = false, [CallerMemberName] string name = "") => Walk.InField(new() { Serial = "token", Level = 22, Map = LastField }, new()
    {
        Before = server =>
        {
            // The thin client uses the serial of the walk's own account, so that the later login
            // finds the same character. He has to exist before this callback runs, as the next
            // line looks him up by name.
            earlier.LogIn(server, "token");
            earlier.Enter(server.Run(static world => world.Accounts.FindCharacter("Tester")!.Number));
            earlier.Ask<SC_MatchStart>(new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.RAID_MATCH, mapIndex = Raid } });
            server.Advance(TimeSpan.FromSeconds(9));
            earlier.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = Raid, entryMode = E_INDUN_ENTRY_MODE.PARTY_RAID_PLAY, joinKey = earlier.Wait<SC_MatchResult>().joinKey });
            earlier.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            // Twelve seconds lie beyond the ten after which the raid is in play, so the connection
            // is lost in the middle of the fight.
            for (var passed = 0; passed < 12; passed++)
                server.Advance(TimeSpan.FromSeconds(1));
            // The greatest uint is a blow that no health outlasts, so his present health need not
            // be read.
            if (hasFallen)
                server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!.Host.Actors.OfType<Monster>().First(), uint.MaxValue, isShown: false));
            // The clock moves on only after the line is lost, so these seconds are the time he was
            // away.
            earlier.LoseConnection(server);
            server.Advance(TimeSpan.FromSeconds(seconds));
        },
    }, name);

    /// <summary>Its quest has had no time to begin.</summary>
    [Fact]
    public void A_raid_that_is_over_at_once_leads_home() => Walk.Run(ShortRaid);

    private static void ShortRaid()
    {
        using var walk = Walk.InField(new() { Level = 22 }, WalkSetup.Unseen with { SeesCutscenes = true });
        ContestCourse.AskForRaid(walk);
        walk.Frame = 1;
        // The walk strikes no blow itself and only waits for the finish phase, hence the wide
        // limit of 900 seconds.
        walk.Await(() => ContestCourse.HasCome(walk, FIELD_STATE.PARTY_RAID_FINISH), "the end", seconds: 900);
        walk.Frame = 0.3;
        ContestCourse.GoHome(walk, Field);
    }

    private static void LostRaid()
    {
        using var walk = Walk.InField(new() { Level = 18 });

        // A raid that opens is news until the player has looked at the list.
        Assert.False(IsNews());
        // The right-hand assignment runs first, so Level is already 22 when LevelChanged tells its
        // listeners. Without that signal the mark for news could stay as it was.
        walk.Player.CharacterData.LevelChanged.Value = walk.Player.CharacterData.Level = 22;
        Assert.True(IsNews());
        ContestCourse.AskForRaid(walk);
        AwaitMap(walk, Raid);
        // Asking for the raid led through the list, and that has taken the mark away.
        Assert.False(IsNews());

        walk.Await(() => FieldManager.instance.PartyRaidController.IsStarted, "the start");
        walk.StopServer();
        // The client must have noticed the loss before the server is back, or the walk would go
        // past the reconnecting it is meant to test.
        walk.Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        walk.StartServer();
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Press("m_uiButtonOk");
        // The raid did not outlive the server's stop, so confirming the message leads to the field
        // and not back into the fight.
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        walk.Hold(Engine.Key.W, 1);

        // Who has no ticket left is offered one.
        walk.Server.Run(static world =>
        {
            var (tickets, character) = (world.Get<Tickets>(), world.Players[0].Character);
            // Adding the negative of the present count leaves exactly zero, however many tickets
            // he has.
            tickets.Add(character, E_TICKET_TYPE.RAID, -tickets.CountOf(character, E_TICKET_TYPE.RAID));
            return 0;
        });
        walk.Press(Walk.Row(walk.Await<UI_DungeonPartyRaid>().m_ScrollView, 0));
        walk.Press("ButtonPartyAuto");
        // With no ticket the same button that otherwise starts the search opens the offer to buy
        // one.
        walk.Await<UI_BuyItemAmountFixPopup>();

        // At midnight the weekend's raid closes, also to who looks at its card.
        for (var i = 0; i < 2; i++)
        {
            walk.Press(Engine.Key.Escape);
            walk.StepSeconds(0.5);
        }
        walk.Player.CharacterData.Level = 22;
        // Goes to ten seconds before midnight, four days on. From noon on a Monday that is Friday
        // at 23:59:50: the date plus five days, less ten seconds.
        walk.Server.Advance(walk.Server.Now.Date.AddDays(5).AddSeconds(-10) - walk.Server.Now);
        walk.StepSeconds(1);
        walk.Press("Spirit");
        walk.Press(Walk.Row(walk.Await<UI_DungeonPartyRaid>().m_ScrollView, 0));
        var card = walk.Await<UI_DungeonPartyRaidEnter>();
        // The button has to be seen active before midnight, or its vanishing afterwards would
        // prove nothing. The steps since the jump must therefore fit into those ten seconds.
        Assert.True(card.ButtonPartyAuto.Owner.Active);
        // Fifteen seconds are enough to cross midnight with the card left open. The warning must
        // show and the button be gone at the same time.
        walk.Await(() => card.ClosedWarning.Active && !card.ButtonPartyAuto.Owner.Active, "midnight", seconds: 15);

        static bool IsNews() => IndicatorManager.GetIndicatorState(IndicatorTarget.DungeonPartyRaid).HasFlag(IndicatorState.New);
    }

    private static void PartyRaid()
    {
        using var walk = Walk.InField(new() { Level = 18, GearLevel = 18 }, new() { SeesCutscenes = true });
        var list = walk.Open<UI_DungeonPartyRaid>(Menu.PartyRaid);
        walk.StepSeconds(1);
        walk.Keep("List");
        walk.Press("SupportReward");
        var help = walk.Await<UI_BMessageBox_Help>();
        walk.StepSeconds(0.5);
        walk.Keep("Support");
        walk.Press(help.m_RaidSupportReward!);
        walk.Await<UI_DungeonPartyRaidSupportReward>();
        walk.StepSeconds(0.5);
        walk.Keep("SupportRewards");
        walk.Press(Engine.Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Saturday");
        walk.StepSeconds(0.5);
        walk.Keep("OtherDay");
        // DayOfWeek counts from Sunday as 0, so the day buttons must be in that order; on a
        // Wednesday button 3 is pressed. Without going back to today the first row would be
        // another day's raid.
        walk.Press(list.m_DayTab.DayButtons[(int)walk.Server.Now.DayOfWeek]);
        walk.StepSeconds(0.5);
        walk.Press(Walk.Row(list.m_ScrollView, 0));
        walk.Await<UI_DungeonPartyRaidEnter>();
        walk.StepSeconds(1);
        walk.Keep("Entry");
        walk.Press("ButtonPartyAuto");
        AwaitMap(walk, Raid);
        walk.StepSeconds(1);
        walk.Keep("Scene");
        // The raid's scene is there before the fight has begun, so the ping and the walk to the
        // boss wait for the start.
        walk.Await(() => FieldManager.instance.PartyRaidController.IsStarted, "the start");
        walk.Press(UIPage_InGameDungeonPartyRaid.UICollection.Radar!.m_ClickArea.Owner);
        walk.StepSeconds(0.5);
        walk.Keep("Ping");
        walk.Hold(Engine.Key.W, 5);
        walk.StepSeconds(8);
        walk.Keep("Fight");
        Assert.True(CameraController.instance.IsRaidBossSetting && UI_BossStatus.IsUIShowing());

        // At half of his health the boss shows his second form.
        walk.Server.Run(static world =>
        {
            // Health is set directly and not through Vitals.Hurt, so the server has to notice the
            // threshold by itself. The 30 seconds below leave it time for that.
            foreach (var boss in world.Players[0].Actor!.Host.Actors.OfType<Monster>())
                boss.Health = boss.MaxHealth / 2;
        });
        walk.Await(static () => MovieSceneManager.instance.IsPlaying, "the fury", seconds: 30);
        walk.StepSeconds(1.5);
        walk.Keep("Fury");
        walk.Await(static () => !MovieSceneManager.instance.IsPlaying, seconds: 5);
        walk.StepSeconds(1);
        walk.Keep("SecondForm");
        // The monsters die only after the film has ended and the second form was seen, as their
        // death closes the raid.
        walk.Server.Run(static world => DungeonRunTests.KillMonsters(world));
        walk.Await<UI_DungeonPartyRaidResult>();
        walk.StepSeconds(1);
        walk.Keep("Banner");
        // The banner comes before the reward, so the two are awaited in this order.
        var reward = walk.Await<UI_DungeonPartyRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Reward");

        // Its popup has no links to elsewhere, but the next one of an item in the bag has.
        walk.Press(reward.RewardSlotHolder);
        walk.Await<UI_RewardPopup>();
        walk.StepSeconds(0.5);
        // The flag is read while the popup is still open, which shows that opening it has left no
        // ban on links behind.
        Assert.False(UserDataStorage.LinkToContentsInfo.Value.NoWarkLinkToContents);
        walk.Press(Engine.Key.Escape);
        walk.StepSeconds(0.5);
        walk.Press("Ranking");
        walk.StepSeconds(0.5);
        walk.Keep("Ranking");
        walk.Press("Ok");
        walk.StepSeconds(0.5);
        walk.Press(Engine.Key.Enter);
        walk.Press(Engine.Key.Enter);
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        walk.Keep("Back");
    }

    private static void EventRaid()
    {
        using var walk = Walk.InField(new() { Level = 18 });
        var lobby = walk.Open<UI_EventDungeonStage>(Menu.EventDungeon);
        walk.Press(Walk.Row(lobby.m_EventScroll, 0));
        walk.Await<UI_EventDungeon>();
        walk.StepSeconds(1);
        // The tab is pressed on the loaded window, so the window has to have been awaited first.
        // The same holds for the raid list below, which appears with this tab.
        walk.Press(Engine.Loaded.First<UI_EventDungeon>()!.m_DungeonTypeTab.TabButtonList[UIPage_EventDungeon.RaidTab]);
        walk.StepSeconds(0.5);
        walk.Keep("Event");
        walk.Press(Walk.Row(Engine.Loaded.First<UI_EventRaidDungeon>()!.m_RaidDungeonScroll, 0));
        walk.Await<UI_DungeonPartyRaidEnter>();
        walk.StepSeconds(1);
        walk.Keep("Entry");
        walk.Press("ButtonPartyAuto");
        AwaitMap(walk, EventMap);
        walk.Await(() => FieldManager.instance.PartyRaidController.IsStarted, "the start");
        walk.StepSeconds(2);

        // He goes for the boss by himself. Kept from it, he is led there again.
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);
        // Clearing the target takes away where he was being led. A way of more than 3 units from
        // here then shows that he was given a target again.
        QuestManager.instance.ClearUserTargetQuest();
        var start = walk.Player.Owner.Position;
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, start) > 3, "the way to the boss", seconds: 20);
        walk.Keep("Led");

        // Everybody falls, and he has stood up for nothing as often as he may.
        walk.Server.Run(static world =>
        {
            // Setting his revivals to the number of free ones leaves him none. Otherwise the raid
            // would go on waiting for him to stand up, and the reward window would not come.
            var hero = world.Players[0].Actor!;
            ((RaidRun)hero.Host.Rules).FiguresOf(hero.Character).Revivals = hero.Host.Rules.FreeRevivals;
            foreach (var actor in hero.Host.Actors.Where(static actor => actor is PlayerActor or Bot).ToList())
                world.Get<Vitals>().Hurt(actor, hero.Host.Actors.OfType<Monster>().First(), actor.Health, isShown: false);
        });
        walk.Await<UI_DungeonPartyRaidResultReward>();
        walk.StepSeconds(1);
        walk.Keep("Lost");
        // Escape on the reward window is enough to leave the raid; no button is needed.
        walk.Press(Engine.Key.Escape);
        AwaitMap(walk, Field);
        walk.StepSeconds(1);
        walk.Keep("Back");
        walk.Press(Engine.Key.Escape);
        walk.StepSeconds(1);
        walk.Hold(Engine.Key.W, 1);
    }

    /// <summary>
    /// The scene's number alone is not enough, as loading may still be going on, so the end of
    /// loading and the host's completion are awaited too. While there is no scene the comparison is
    /// false and the wait goes on.
    /// </summary>
    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map && !ClientLoading.IsLoading && ClientLoading.isHostLoadComplete, $"map {map}");
        walk.StepSeconds(0.5);
    }
}
