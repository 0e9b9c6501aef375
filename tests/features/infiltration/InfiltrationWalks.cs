/*
 * Walks the game's client through infiltrations by its pages, buttons and keys, against a server
 * that the same walk holds. Each test passes its method to Walk.Run, and the method opens its own
 * Walk in a field. Deeds that would take long are done directly in the server's world, and the
 * walk then waits until the client shows the effect. Client state is reached through static
 * instances and settings, so the steps within a walk build on one another and their order matters.
 */
using System.Numerics;
using Brask;
using Brask.UI;
using Engine;
using Server;

namespace Tests.Features;

public class InfiltrationWalks
{
    private const int Canyon = 1003, Marsh = 2003, Border = 3001, Forge = 4101, Beasts = 4301, HolyWar = 8301;

    /// <summary>
    /// The client's quest manager, looked up anew at each use. In world.Get&lt;Quests&gt;() the
    /// same name means the server's type instead.
    /// </summary>
    private static QuestManager Quests => QuestManager.instance;

    [Fact]
    public void A_player_steals_into_the_other_realm_and_gets_out_again() => Walk.Run(StealingIn);

    [Fact]
    public void Stealing_in_is_repeated_until_the_tickets_are_used_up() => Walk.Run(Repeating);

    [Fact]
    public void Who_cancels_the_next_one_of_a_repeat_goes_home() => Walk.Run(CancelNext);

    /// <summary>
    /// Ends a repeat twice, once with each button that can do it, and then sees how a trip gets on
    /// with automatic holy wars.
    /// </summary>
    private static void CancelNext()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = Canyon }, WalkSetup.Unseen with { HasConflicts = true });
        walk.Halt();
        // Three trips are made here. The added tickets make sure that it is the button that ends
        // the repeat and not a lack of them.
        walk.Server.Run(static world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.INFILTRATION, 5));
        foreach (var button in (string[])["CancelMatching", "EndRepeat"])
        {
            StealIn("Repeat");
            Finish(walk);
            // The repeat looks for its next match while he is still on the other map, and this is
            // the moment to cancel.
            walk.Await(static () => PartyMatchingManager.instance.IsPartyMatching, "the next one", seconds: 60);
            walk.StepSeconds(0.5);
            // Counted after the finished trip was paid for, so that the comparison at home shows
            // whether cancelling cost anything.
            var tickets = PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.INFILTRATION);
            walk.Press(button);
            // The button only asks; the way home begins with the answer.
            walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
            AwaitMap(walk, Canyon);
            Assert.Equal(tickets, PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.INFILTRATION));
        }

        // Who takes part in each holy war does so from home.
        Configuration.AutoHolyWarMatch = true;
        StealIn("AutoMatch");
        walk.StepSeconds(1);
        // As long as he is on the other map he must not be queued for the war; the queue opens by
        // itself once he is home.
        Assert.False(PartyMatchingManager.instance.IsPartyMatching);
        SceneManager.instance.GoToPrevFieldOnForceDisconnectHost();
        AwaitMap(walk, Canyon);
        walk.Await(static () => PartyMatchingManager.instance.IsPartyMatching, "the queue for the war", seconds: 5);

        // Returns only when the quest has arrived and loading is over, since the map can be there
        // before either.
        void StealIn(string button)
        {
            UIManager.instance.PageController.Open<UIPage_Infiltration>();
            walk.StepSeconds(1);
            walk.Press(button);
            AwaitMap(walk, Marsh);
            walk.Await(static () => Quests.CurInfiltrationQuest is not null && !ClientLoading.IsLoading, "the quest", seconds: 40);
        }
    }

    /// <summary>
    /// Ends the quest on the server, one step after the other: kill, harvest, kill, reach a zone.
    /// The order has to be that of the quest, as a deed counts for the step that he is at.
    /// </summary>
    private static void Finish(Walk walk)
    {
        foreach (var target in (QUEST_TARGET[])[QUEST_TARGET.KILL, QUEST_TARGET.GET_HARVEST, QUEST_TARGET.KILL, QUEST_TARGET.MOVE_ZONE])
            walk.Server.Run(world => world.Get<Quests>().Count(world.Players[0].Character, target, static _ => true, 99));
    }

    [Fact]
    public void Who_is_caught_while_he_repeats_it_is_told_at_home_and_follows_his_quest() => Walk.Run(CaughtAgain);

    /// <summary>
    /// Dies by a guard during a repeat, and expects the followed quest at home to go on and the
    /// reason to be shown there.
    /// </summary>
    private static void CaughtAgain()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20 }, WalkSetup.Unseen);
        walk.FollowQuest();
        // The button goes round Manual, AutoNormalAttack and Auto, so at most three presses reach
        // the wanted one.
        while (walk.PressPlayType() != BattlePlayType.AutoNormalAttack) { }
        UIManager.instance.PageController.Open<UIPage_Infiltration>();
        walk.StepSeconds(1);
        walk.Press("Repeat");
        AwaitMap(walk, Marsh);
        // The journey must not change the way of playing that he chose at home.
        Assert.Equal(BattlePlayType.AutoNormalAttack, UserDataStorage.BattleInfo.ChosenPlayType);
        walk.Await(static () => Quests.CurInfiltrationQuest is not null, "the quest");
        // Counts only for the infiltration's own quest; the quest followed at home may want kills
        // too and must stay where it is.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static step => step.RefQuestGroupIndex == Quests.CurInfiltrationQuest!.QuestGroupIndex, 99));
        // The guard comes only after the alarm, which the finished first step has set off.
        walk.Await(() => Guard(walk) is not null, "a guard");
        var guard = Guard(walk)!;
        // The player is the one hurt here and the guard the one who strikes.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, guard, uint.MaxValue, isShown: false));
        walk.Press("UI_GameResult_Popup/Leave");
        AwaitMap(walk, 1001);
        walk.StepSeconds(2);
        FollowedQuest.ExpectToGoOn();
        // The text is looked for after the change of maps, because it has to be readable at home.
        walk.Await(() => walk.Sees(TextEnum.Dungeon_RepeatFell.Text()), "the reason");
    }

    [Fact]
    public void The_quest_at_home_goes_on_after_it_as_the_player_has_chosen() => Walk.Run(HomeAgain);

    /// <summary>
    /// Goes over three times, with automatic play on, with it off, and with it changed on the way,
    /// and compares the followed quest and the way of playing before and after.
    /// </summary>
    private static void HomeAgain()
    {
        const int Story = 103010601;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = Canyon, Story = Story }, WalkSetup.Unseen);

        // One for each time that he steals in.
        var spare = 3 - DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.INFILTRATION);
        // Fills up to three tickets for the three trips below: with 1 left, 2 are added.
        walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.INFILTRATION, spare));
        walk.StepSeconds(2);
        // A press on the quest's line makes him follow it, and play becomes automatic.
        walk.Press(StoryPlayer.Line());
        walk.StepSeconds(1);
        // The quest is remembered as a number, but playType is the live value itself, so reading
        // it later shows the present state.
        var (followed, playType) = (Followed(), UserDataStorage.BattleInfo.PlayType);
        Assert.Equal(BattlePlayType.Auto, playType.Value);
        GoAndComeBack(() =>
        {
            // A step that ends meanwhile does not switch automatic play off.
            walk.Hold(Key.S, 0.5);
            walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 99));
            // Steering by hand and the end of a step both interrupt him, yet within 4 seconds he
            // has to follow the infiltration's quest again.
            walk.Await(IsFollowedOverThere, "the way back to the quest", seconds: 4);

            // As the client asks when it doubts its list.
            Quests.SendQuestInfo();
            walk.StepSeconds(1);
            // The list that the server sends anew must not make him forget which quest he follows.
            Assert.True(IsFollowedOverThere());
            walk.Halt();
        });
        // Back home he follows the old quest again, not the infiltration's, and plays as he did
        // before he left.
        Assert.Equal((followed, BattlePlayType.Auto), (Followed(), playType.Value));

        // In manual play he stands still until it is over.
        var states = Enumerable.Range(0, 4).Select(_ => (walk.PressPlayType(), Followed())).ToList();
        // From Auto four presses give Manual, AutoNormalAttack, Auto and Manual. Each pair is read
        // after its own press, and the last leaves him in manual play for the next trip.
        Assert.Equal([(BattlePlayType.Manual, null), (BattlePlayType.AutoNormalAttack, followed), (BattlePlayType.Auto, followed), (BattlePlayType.Manual, null)], states);

        // Who has switched automatic play off is not led over there either: he would not defend himself. At home his quest waits, whatever he chooses over there.
        List<BattlePlayType> chosen = [];
        // Without the present value the list holds only changes made from here on, so that a brief
        // switch to automatic play during the trip would show as well.
        playType.AddListenerDelegate((type, _) => chosen.Add(type), getValue: false);
        GoAndComeBack(() => Assert.Null(Followed()));
        Assert.All(chosen, static type => Assert.Equal(BattlePlayType.Manual, type));
        // Nobody has taken up the quest at home since the last press, so he must stand still.
        walk.ExpectToWait();
        GoAndComeBack(Choose);
        walk.ExpectToWait();
        walk.PressPlayType();
        // He had chosen AutoNormalAttack over there. That a single press reaches it again at home
        // shows that he had come back in manual play.
        Assert.Equal((followed, BattlePlayType.AutoNormalAttack), (Followed(), playType.Value));

        // Begins and ends over there: he arrives in manual play, lets one enemy be fought for him,
        // and then goes round the ways of playing until the last is AutoNormalAttack.
        void Choose()
        {
            // An enemy whom he picks is fought for him, and then he goes on by hand.
            var controller = (PlayerController)walk.Player.Controllers.BController;
            controller.ManualTargeting(MonsterManager.instance.MonstersByFieldObjectID.Values.First(walk.Player.Controllers.BattleStateController.IsEnemyRelationWith));
            UIManager.instance.Get<UI_PlayButtonSystem>()!.OnClick_PartyStatusItem();
            walk.StepSeconds(0.5);
            // Play is automatic for this one target only; once the target is cleared, manual play
            // has to return.
            Assert.True(controller.IsAutoTypeManualTarget);
            controller.ClearManualTarget();
            walk.StepSeconds(0.5);
            Assert.Equal((BattlePlayType.Manual, false), (playType.Value, IsFollowedOverThere()));

            // A press leads him to the quest over there, unlike a fight for a picked enemy.
            Assert.Equal((BattlePlayType.AutoNormalAttack, true), (walk.PressPlayType(), IsFollowedOverThere()));
            walk.PressPlayType();
            Assert.Equal((BattlePlayType.Manual, false), (walk.PressPlayType(), IsFollowedOverThere()));
            Assert.Equal((BattlePlayType.AutoNormalAttack, true), (walk.PressPlayType(), IsFollowedOverThere()));
            // The waiting quest at home is kept with the account, so it has to be marked although
            // he follows another one right now.
            Assert.True(UserDataStorage.AccountLocalInfo.IsFollowedQuestWaiting, "After a login he would walk off.");
        }

        static int? Followed() => Quests.UserTargetQuest?.QuestGroupIndex;

        // The pattern rules out the case where both are null, which would otherwise count as
        // following.
        static bool IsFollowedOverThere() => Quests.UserTargetQuest is { } quest && quest == Quests.CurInfiltrationQuest;

        // Makes one whole trip by way of the menu, runs the given action on the other map and
        // comes home without finishing the quest. The pauses let pages and followed quests settle
        // before they are used or compared.
        void GoAndComeBack(Action overThere)
        {
            var page = walk.Open<UI_Infiltration>(UI_MenuArena.MenuTypes.Infiltration);
            walk.StepSeconds(1);
            walk.Press(((UI_Infiltration_ListItem)Walk.Row(page.m_scrollView, 0)).icon);
            walk.Await<UI_Infiltration_Popup>();
            walk.StepSeconds(0.5);
            walk.Press(Key.Enter);
            walk.Await(static () => Quests.CurInfiltrationQuest is not null && !ClientLoading.IsLoading, "the quest", seconds: 40);
            walk.StepSeconds(2);

            overThere();
            SceneManager.instance.GoToPrevFieldOnForceDisconnectHost();
            AwaitMap(walk, Canyon);
            walk.StepSeconds(4);
        }
    }

    /// <summary>
    /// One long walk: a whole infiltration by automatic play, then a second trip on which
    /// everything that could call him away is tried, and at last his capture.
    /// </summary>
    private static void StealingIn()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, GearLevel = 20, Map = Canyon });
        // What he slays on the way is not the same each time.
        walk.Varying = ["経験値  <", "<Item_Gold>  "];
        var menu = walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.Press(menu.m_MenuArenaTab.TabButtonList[1]);
        walk.Press("Infiltration");
        walk.Await<UI_Infiltration>();
        walk.StepSeconds(1);
        walk.Keep("Page");
        // The page's own button finds the match and carries him over; no further press is needed
        // until the reward.
        walk.Press("AutoMatch");
        walk.StepSeconds(1);
        walk.Keep("Matching");
        walk.AwaitField();
        walk.Await(static () => Quests.CurInfiltrationQuest is not null, "the quest");
        walk.StepSeconds(3);
        walk.Keep("Hideout");

        // Automatic play takes him through the quest.
        walk.Await(static () => Steps() == 2, "the alarm", seconds: 120);
        // Step 2 begins with the alarm; its notices get time to appear before they are kept.
        walk.StepSeconds(4);
        DropFinds();
        walk.Keep("Alarm");

        // Monsters come back there faster than he could clear them away. While there is something to take, he fights only those that strike him.
        var wasOnFoot = false;
        // The condition is also used to watch him: it is asked again and again until step 3, and
        // fails the test if he starts a needless fight meanwhile.
        walk.Await(
            () =>
            {
                var state = walk.Player.Controllers.BController.AIState;
                // A fight begins when he was idle or moving at the last look and now attacks or
                // uses a skill. An opponent in the queue is left out, because there he only
                // defends himself.
                var hasBegunFight = wasOnFoot && (state.IsAttack() || state.IsSkill()) && !OpeningQueue.Opponent.Exists();
                // Set after it was used, so that it always speaks of the look before. Move and
                // then attack counts once; attack after attack does not.
                wasOnFoot = state is AIStateTypes.Idle or AIStateTypes.Move;
                // Fighting is wrong only while something for the present step can be harvested;
                // with nothing there he may fight.
                Assert.False(hasBegunFight && Quests.CurTargetQuestProcess is { } step && HarvestManager.instance.GetNearestHarvestForQuest(step).Exists());
                // Steps() takes the last two digits of the step's index, and gives 0 when there is
                // no quest.
                return Steps() == 3;
            },
            "the theft", seconds: 240);
        walk.StepSeconds(1);
        DropFinds();
        walk.Keep("Flight");
        walk.Await<UI_Quest_Reward_Edit>();
        walk.StepSeconds(2);
        walk.Keep("Reward");
        // The trip home follows once the reward is accepted.
        walk.Press("UI_Quest_Reward_Edit/Ok");
        AwaitMap(walk, Canyon);
        walk.StepSeconds(2);
        DropFinds();
        walk.Keep("Home");

        // He may go again, until the tickets are used up.
        walk.Open<UI_MenuArena>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Battle);
        walk.Press(UIManager.instance.Get<UI_MenuArena>()!.m_MenuArenaTab.TabButtonList[1]);
        walk.Press("Infiltration");
        walk.StepSeconds(1);
        walk.Keep("Again");
        walk.Press("AutoMatch");
        AwaitMap(walk, Marsh);
        walk.Await(static () => Quests.CurInfiltrationQuest is not null, "the quest");

        // Whatever calls him away asks about the ticket first, also a dungeon, and he stays.
        IndunManager.instance.SingleDungeonEnter(Forge, IndunEnterMethod.BY_UI_INTERACTION, null, null);
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.5);
        walk.Keep("GiveUp");
        // Escape is the answer no here and at the questions below; he stays where he is and the
        // next call can be tried.
        walk.Press(Key.Escape);
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Indun, Beasts);
        walk.Await(() => walk.Sees(TextEnum.Infiltration_GiveUp.Text()), "the question before he is matched", seconds: 5);
        walk.Press(Key.Escape);
        PartyMatchingManager.instance.StartManualMatch(PartyMatchingManager.PartyMatchTypes.Indun, Beasts, [], 0, 0, null);
        walk.Await(() => walk.Sees(TextEnum.Infiltration_GiveUp.Text()), "the question before he gathers others", seconds: 5);
        walk.Press(Key.Escape);
        // Neither of the two requests may have got as far as a queue, since he said no to both.
        Assert.False(PartyMatchingManager.instance.IsPartyMatching);
        // Leaving for the lobby and for the choice of characters would both end the trip, so each
        // has to ask first.
        foreach (var leave in (Action[])[SceneManager.instance.GoToLobbyScene, SceneManager.instance.GoToChacterChangeScene])
        {
            leave();
            walk.Await(() => walk.Sees(TextEnum.Infiltration_GiveUp.Text()), "the question before he leaves the field", seconds: 5);
            walk.Press(Key.Escape);
        }

        // An enemy on another field, too.
        UI_Revenge.FollowRevengeTarget(UserDataStorage.RevengeInfo.Value.UpdateKillerInfoLive(1, Border, E_USER_SUMMARY_STATE.FIELD, 1));
        walk.Await(() => walk.Sees(TextEnum.Infiltration_GiveUp.Text()), "the question before he pursues his killer", seconds: 5);
        walk.Press(Key.Escape);

        // A friend's call tells him, too.
        var friend = walk.Meet("Aldis", new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20 });
        // They have to be in one party before the friend can call him to a dungeon.
        walk.AcceptInvitationOf(friend, "Aldis");
        friend.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.DUNGEON_MATCH, mapIndex = Beasts }, listParty = [PartySteps.OwnNumber] });
        walk.Await<UI_BMessageBox_PartyInvite_Preset>();
        walk.StepSeconds(0.8);
        walk.Keep("Called");
        walk.Press(Key.Escape);

        // To a holy war he goes without being asked at other times.
        Configuration.AutoHolyWarMatch = true;
        // The server sends the invitation itself, so no second player has to be ready for a war.
        walk.Server.Run(static world => world.Players[0].Send(new SC_InviteManualMatch
        {
            matchArgument = new() { matchType = E_MATCH_TYPE.HOLYWAR_MATCH, mapIndex = HolyWar },
            charNick = "Aldis",
            invitieExpiredEpochTime = world.Clock.Epoch + 30,
        }));
        // With automatic holy wars switched on he would go unasked; on an infiltration the
        // question about the ticket comes nevertheless.
        Assert.Contains(TextEnum.Infiltration_GiveUp.Text(), walk.Await<UI_BMessageBox>().m_uiTextContents.Text, StringComparison.Ordinal);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);

        // So he does after a look at the way home on the map.
        SceneManager.instance.AskToMoveScene(Canyon, static isMoving => Assert.False(isMoving));
        // Two questions follow one another: the first, about the move, is accepted, and the
        // second, about the ticket, is declined. The callback therefore has to hear false.
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(() => walk.Sees(TextEnum.Infiltration_GiveUp.Text()), "the question about his ticket", seconds: 5);
        walk.Press(Key.Escape);

        // The alarm calls a guard. He strikes back, and is caught all the same.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 99));
        // With the kill step done the alarm is on, and the guard appears some time later.
        walk.Await(() => Guard(walk) is not null, "a guard");
        var guard = Guard(walk)!;
        walk.Server.Run(world =>
        {
            // Put on the same spot and set on the player, so that the fight starts without a
            // chase.
            guard.Position = world.Players[0].Actor!.Position;
            guard.HandOver(world.Players[0].Actor);
        });
        // Lost health proves that the player struck back before he is killed.
        walk.Await(() => guard.Health < guard.MaxHealth, "a blow at the guard", seconds: 20);
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, guard, uint.MaxValue, isShown: false));
        // The client has dropped the quest. The message that sends him home comes after it and has
        // to be accepted.
        walk.Await(static () => Quests.CurInfiltrationQuest is null, "the failure");
        walk.StepSeconds(4);
        walk.Keep("Caught");
        walk.Await<UI_BMessageBox>();
        walk.StepSeconds(1);
        walk.Keep("SentHome");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        AwaitMap(walk, Canyon);
        walk.StepSeconds(1);
        walk.Keep("HomeAgain");

        // What he finds differs from run to run, so the offers to put it on are cleared, and the
        // client gets two steps to take them off the screen before the next Keep.
        void DropFinds()
        {
            EquipDirectlyManager.instance.ClearCandidates();
            walk.Step(2);
        }
    }

    /// <summary>
    /// Presses Repeat once and then only finishes quests, one for each ticket, until the client
    /// says that it is over.
    /// </summary>
    private static void Repeating()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 20, Map = Canyon });
        walk.Varying = ["経験値  <"];
        walk.Halt();
        UIManager.instance.PageController.Open<UIPage_Infiltration>();
        walk.StepSeconds(1);
        // Counted before the first trip. That one is broken off and its ticket comes back, so the
        // loop still has to run this many times: three tickets, three finished quests.
        var tickets = PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.INFILTRATION);
        walk.Press("Repeat");
        AwaitMap(walk, Marsh);

        // Who loses the line for a moment has his ticket back, and is taken there again.
        walk.LoseConnection();
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        AwaitMap(walk, Canyon);
        for (; tickets > 0; tickets--)
        {
            walk.Await(static () => Quests.CurInfiltrationQuest is not null && !ClientLoading.IsLoading, "the quest", seconds: 40);
            // On each new trip he has to follow that trip's quest without a press.
            FollowedQuest.ExpectToGoOn(Quests.CurInfiltrationQuest!.QuestGroupIndex);
            Finish(walk);
            // The reward marks the end of a round; without this wait the next one could take the
            // finished quest for a new one.
            walk.Await<UI_Quest_Reward_Edit>(seconds: 20);
        }

        // Who is struck all the while hears of it at home.
        var notice = walk.Await<UI_BMessageBox>(seconds: 40);
        walk.Keep("Over");
        walk.Press(notice.m_uiButtonOk);
        // The last reward may still be open behind the notice, but need not be.
        if (walk.Sees("UI_Quest_Reward_Edit/Ok"))
            walk.Press("UI_Quest_Reward_Edit/Ok");
        AwaitMap(walk, Canyon);
    }

    /// <summary>
    /// The map is awaited first, because the field that he is leaving would satisfy AwaitField at
    /// once. No scene may be current during the change, which counts as not there yet.
    /// </summary>
    private static void AwaitMap(Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map, $"the map {map}");
        walk.AwaitField();
    }

    /// <summary>
    /// Null while the player has no actor or no Rival stands on his map, so callers wait for one
    /// first. It is the server's own object, and changes to it take effect there.
    /// </summary>
    private static Rival? Guard(Walk walk) => walk.Server.Run(static world => world.Players[0].Actor?.Host.Actors.OfType<Rival>().FirstOrDefault());

    /// <summary>The step that the infiltrator is at, from 1.</summary>
    private static int Steps() => (Quests.CurInfiltrationQuest?.GetCurQuestProcess()?.QuestIndex ?? 0) % 100;
}
