/*
 * Walks through party matching for the dungeon from the three places a player can have in it:
 * alone, as master, and as member. The player's side goes through the real screens, while his
 * mates answer as bare clients and the server's world is changed directly where a case needs it.
 * OpenEntry leads to the entry screen, the join key links request, answer and entry, and
 * AwaitDungeon checks the squad inside. After each matching that ends, AssertNoMatching makes sure
 * that nothing is left over, since the next one starts in the same field.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using static Tests.PartySteps;

namespace Tests;

public sealed class MatchWalks
{
    private const int Lair = 4301, Field = 1001;

    private static readonly MatchArgument Dungeon = new() { matchType = E_MATCH_TYPE.DUNGEON_MATCH, mapIndex = Lair };
    /// <summary>
    /// Mates are made from it as well, so they meet the level and stand where the player stands;
    /// the novice differs only in his level.
    /// </summary>
    private static readonly GivenCharacter Veteran = new() { Level = 16, Position = MeetingPlace };

    private static PartyMatchingManager Matching => PartyMatchingManager.instance;
    /// <summary>
    /// Fails when there is no squad, so use it only once AwaitDungeon has seen one.
    /// </summary>
    private static Squad Squad => PartyManager.instance.PlayerSquad!;

    [Fact]
    public void A_lone_player_cancels_a_match_and_then_fights_beside_bots() => Walk.Run(MatchAlone);

    [Fact]
    public void A_master_checks_his_party_and_leads_it_in() => Walk.Run(MatchAsMaster);

    [Fact]
    public void A_member_refuses_is_left_by_his_master_and_finds_in_after_a_lost_connection() => Walk.Run(MatchAsMember);

    [Fact]
    public void A_member_below_the_dungeons_level_is_not_asked() => Walk.Run(MatchWithNovice);

    private static void MatchWithNovice()
    {
        using var walk = Walk.InField(Veteran, WalkSetup.Unseen);
        var novice = walk.Meet("Bruna", Veteran with { Level = 13 });
        PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = [new() { charNo = novice.Number }] });
        walk.Confirm(TextEnum.Party_System_Message_RequestParty, "Bruna");
        novice.Answer(true);
        walk.Tap(OpenEntry(walk).m_playPartyManual);
        // The row is there before its values are. A dash stands for an attack that has not come
        // yet, and the state would be read too early.
        var window = walk.Await<UI_PartyPopup>(static window => window.m_PartyMemberListItem[1].m_Attack.Text != "-");
        // The tap tries to choose the novice. It must have no effect, so the request button below
        // stays off.
        walk.Tap(window.m_PartyMemberListItem[1].m_UserName);
        Assert.Equal((TextEnum.BATTLEFIELD_MSG_112.Text(), false), (window.m_PartyMemberListItem[1].m_UserState.Text, window.m_RequestMatchButton.Interactable));

        // Nor for an infiltration, though his story has led him past it.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        Matching.StartManualMatchingUI(PartyMatchingManager.PartyMatchTypes.Infiltration, 2003, requireTicket: 1);
        Assert.Equal(TextEnum.Party_Button_Invite_Unable_08.Text(), walk.Await<UI_PartyPopup>().m_PartyMemberListItem[1].m_UserState.Text);

        // Who joins now is known as soon as the master looks again.
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        var friend = walk.Meet("Corin", Veteran, aside: -3);
        PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = [new() { charNo = friend.Number }] });
        walk.Step(3);
        walk.Confirm(TextEnum.Party_System_Message_RequestParty, "Corin");
        friend.Answer(true);
        // The entry screen has stayed open below the party window, so it is pressed again without
        // OpenEntry.
        walk.Tap(walk.Await<UI_DungeonEnter>().m_playPartyManual);
        window = walk.Await<UI_PartyPopup>();
        walk.StepSeconds(1);
        walk.Tap(window.m_PartyMemberListItem[2].m_UserName);
        // The state's text is given as the message, so a failure tells why the friend could not be
        // chosen.
        Assert.True(window.m_RequestMatchButton.Interactable, window.m_PartyMemberListItem[2].m_UserState.Text);
    }

    private static void MatchAlone()
    {
        using var walk = Walk.InField(Veteran);
        // Nobody has joined his party.
        PacketFlow_Party.CS_PartyPlayCreate();
        walk.Await(static () => PartyManager.instance.HasPlayerParty);
        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        walk.Confirm(TextEnum.Party_UI_Message_PartyOutStart);
        walk.Confirm(TextEnum.Party_System_Message_Leave_Self);
        Assert.Equal("(1/3)", walk.Await<UI_PartyMatchWaiting>().m_MatchingUserText.Text);
        walk.Keep("Waiting");
        // A daily quest is no part of the matching, so cancelling must leave it running;
        // CancelIfAutoRepeat returns true below because it still does. An elite dungeon on repeat,
        // in contrast, ends with the lost connection further down.
        QuestManager.instance.AutoRepeat = QuestManager.AutoRepeatState.dailyQuest;
        walk.Tap("CancelMatching");
        walk.Confirm(TextEnum.MESSAGE_UI_PartyMatchWaiting_02);
        AssertNoMatching(walk);
        Assert.True(QuestManager.instance.CancelIfAutoRepeat(QuestManager.AutoRepeatState.dailyQuest));
        GoesOnThoughTheMatchingEndedMeanwhile(walk);
        IsMatchedThoughThePartyEndedMeanwhile(walk);

        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        QuestManager.instance.AutoRepeat = QuestManager.AutoRepeatState.eliteDungeon;
        walk.LoseConnection();
        AssertNoMatching(walk);
        Assert.Equal(QuestManager.AutoRepeatState.none, QuestManager.instance.AutoRepeat);

        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        // The match is made on the server just before the line goes down, and the player cancels
        // while it is down. Neither may leave a waiting or countdown screen behind.
        walk.Server.Run(world => world.Get<Cheats>().Commands[E_CHEAT_TYPE.FORCIBLY_MATCH](world.Players[0], []));
        walk.LoseConnection(meanwhile: () => Matching.RequestPartyMatchCancel());
        AssertNoMatching(walk);

        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        Assert.True(IsToldThatFightEndsMatching(walk));
        AssertNoMatching(walk);

        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        walk.Await<UI_PartyEnterCountDown>();
        // Once the countdown runs the match is made, so the same blow ends nothing and no message
        // is shown.
        Assert.False(IsToldThatFightEndsMatching(walk));
        walk.Keep("CountDown");
        AwaitDungeon(walk, members: 1, bots: 2);
        var list = walk.Await<UI_SquadList>();
        var place = list.m_PartyMemberScrollView.rectTransform;
        // A point 20 units inside the corner of the list must hit nothing, or the list would catch
        // clicks meant for the game behind it.
        Assert.False(CanvasSystem.Running!.HitAt(place.ToScreen(place.Rect.Min + new Vector2(20, 20))).Exists(), "The ground below the members can be clicked.");
        walk.Tap(list.m_PartyMemberScrollView.GetItems<UI_PartyStatusItem>()[0]!);
        walk.Keep("Squad");
        Assert.Equal((true, false), (list.m_TrackingBtn.Interactable, list.m_AddFriendBtn.Interactable));

        AwaitHelpOfBots(walk);
        walk.Keep("Fight");
        QuestManager.instance.AutoRepeat = QuestManager.AutoRepeatState.eliteDungeon;
        walk.Tap("m_PartyExitObject");
        walk.Confirm(TextEnum.MESSAGE_PartyManager_12);
        walk.AwaitMap(Field);
        Assert.Equal(QuestManager.AutoRepeatState.none, QuestManager.instance.AutoRepeat);
        Assert.False(PartyManager.instance.HasPlayerSquad);
        EnterOnOtherServer(walk);
    }

    /// <summary>He is asked whether it shall end for something else.</summary>
    private static void GoesOnThoughTheMatchingEndedMeanwhile(Walk walk)
    {
        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        var hasGoneOn = false;
        // The move is held back by a question while he is matching. The matching then ends with
        // the question still open, and the confirmation must run the action all the same.
        UserDataStorage.ChannelInfo.Value.RequestChannelMoveAction(() => hasGoneOn = true);
        Matching.RequestPartyMatchCancel();
        walk.Confirm(TextEnum.CHANNEL_TEXT_30);
        Assert.True(hasGoneOn);
    }

    /// <summary>He is asked whether he leaves it for the match.</summary>
    private static void IsMatchedThoughThePartyEndedMeanwhile(Walk walk)
    {
        PacketFlow_Party.CS_PartyPlayCreate();
        walk.Await(static () => PartyManager.instance.HasPlayerParty);
        walk.Tap(OpenEntry(walk).m_playPartyAuto);
        PacketFlow_Party.CS_PartyPlayLeave();
        walk.StepSeconds(0.5);
        // The news that he has left lies over the older question. It is found by its text, as two
        // boxes are open, and closed so that the question can be confirmed.
        UIManager.instance.Owner.GetAllBelow<UI_BMessageBox>().Single(static box => box.TextContents == TextEnum.Party_System_Message_Leave_Self.Text()).Close();
        walk.Confirm(TextEnum.Party_UI_Message_PartyOutStart);
        Assert.True(Matching.IsPartyMatching);
        // Ends the matching again, so that the caller can start its next one from the field.
        Matching.RequestPartyMatchCancel();
        walk.StepSeconds(0.5);
        AssertNoMatching(walk);
    }

    /// <summary>Another player strikes him, and lets him go.</summary>
    private static bool IsToldThatFightEndsMatching(Walk walk)
    {
        var fight = walk.Player.Controllers.BattleStateController;
        fight.RefreshBattleTime();
        fight.RefreshBattleState(false);
        walk.StepSeconds(0.5);
        // Ends the fight before the answer is read, so it does not reach into the next matching.
        // The message must still be on the screen by then.
        fight.Clear();
        return walk.Sees(TextEnum.UI_PlayerStatus_15000169.Text());
    }

    /// <summary>There is only one server, so the test says that the change is done.</summary>
    private static void EnterOnOtherServer(Walk walk)
    {
        walk.Server.Run(world => world.Players[0].Send(new SC_MatchResult
        {
            matchArgument = Dungeon,
            joinKey = world.Get<Dungeons>().Reserve(Lair, [world.Players[0].Character], []),
            serverIndex = 2,
        }));
        // The ready message may go only when the client holds the key for the change and the
        // player's actor has left the field, which is the order of a real change.
        walk.Await(() => Matching.UseJoinKeyForChangeServer && walk.Server.Run(world => world.Players[0].Actor is null), seconds: 2);
        walk.Server.Run(world => world.Players[0].Send(new SC_ChangedServerIsPrepared()));
        // He alone was reserved a place, hence one member and no bots.
        AwaitDungeon(walk, members: 1, bots: 0);
    }

    private static void AwaitHelpOfBots(Walk walk)
    {
        // A set, so a bot that strikes twice counts once. It is filled by the server's listener
        // and also read inside Server.Run.
        var fighters = new HashSet<Actor>();
        walk.Server.Run(world => world.AddListener<Attacked>(blow => fighters.Add(blow.Attacker), 0));
        walk.Await(() => walk.Server.Run(_ => fighters.OfType<Bot>().Count() == 2), "a blow of each bot", seconds: 60);
        Assert.All(Squad.BotList, bot => Assert.InRange(Vector3.Distance(bot.Owner.Position, walk.Player.Owner.Position), 0, 15));
    }

    private static void MatchAsMaster()
    {
        using var walk = Walk.InField(Veteran);
        var (bruna, corin, dagny) = (walk.Meet("Bruna", Veteran), walk.Meet("Corin", Veteran, aside: -3), walk.Meet("Dagny", Veteran, aside: 4));
        // Players are in the order in which they came: the walker is 0, Bruna 1, Corin 2 and Dagny
        // 3. Taking 99 tickets leaves Dagny without one.
        walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[3].Character, E_TICKET_TYPE.ELITE_DUNGEON, -99));
        PacketFlow_Party.CS_PartyPlayReqInvite(new() { inviteePlayers = [new() { charNo = bruna.Number }, new() { charNo = corin.Number }, new() { charNo = dagny.Number }] });
        walk.Step(3);
        Assert.All([bruna, corin, dagny], mate => mate.Answer(true));

        var key = CheckReady(walk, bruna);
        walk.Keep("Asked");
        var asked = UIManager.instance.Get<UI_PartyInviteResponse>()!;
        // The open window is given another kind of match, for which the note about bots must go
        // away.
        asked.SetMatchingInfo(PartyMatchingManager.PartyMatchTypes.Infiltration, 2003);
        Assert.False(asked.m_BotsNote.Active);
        walk.Tap("CancelMatch");
        AssertNoMatching(walk);
        Assert.Equal(E_RESULT.FAILED_MANUAL_MATCH_CANCELED, bruna.Client.Wait<SC_MatchingErrorNotify>().result);

        // One refuses, one does not answer, and the master lets his time pass.
        key = CheckReady(walk, bruna);
        // isAccept is left at its default, false, so this is the refusal.
        bruna.Client.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key });
        // Longer steps of a quarter second pass the waiting time quickly. The usual 1/30 is set
        // again before the walk goes on.
        walk.Frame = 0.25;
        var answers = walk.Await<UI_PartyInviteResponse>(static window => window.m_CountDown.Text != "", seconds: 40);
        walk.Keep("NoAnswer");
        // The rows are the master himself, Bruna who refused and Corin who was silent. Dagny could
        // not be chosen and has no part in it.
        Assert.Equal([TextEnum.Party_UI_ACCEPT.Text(), TextEnum.Party_UI_REJECT.Text(), TextEnum.PARTY_NO_ANSWER.Text()], answers.m_UIUserListItem[..3].Select(static row => row.m_State.Text));
        walk.Await<UI_BMessageBox>(seconds: 40);
        walk.Frame = 1 / 30.0;
        walk.Confirm(TextEnum.PARTY_NOT_STARTED);
        AssertNoMatching(walk);

        key = CheckReady(walk, bruna);
        bruna.Client.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = true });
        corin.LoseConnection(walk.Server);
        var window = walk.Await<UI_PartyInviteResponse>(window => window.m_CountDown.Text == "29");
        walk.Keep("Answered");
        // Bruna has accepted and Corin has lost his line, yet the count is full, so a lost mate
        // does not hold up the start. A bot takes his place inside: two members and one bot.
        Assert.Equal("3/3", window.m_TargetUserCount.Text);

        walk.Tap("StartMatch");
        Enter(bruna);
        AwaitDungeon(walk, members: 2, bots: 1);
        walk.Keep("Inside");

        bruna.Client.Ask<SC_LeaveField>(new CS_DisconnectHost());
        AwaitDungeon(walk, members: 1, bots: 2);
        // The bot that comes for Bruna is the second in the list, and the message names both of
        // them.
        Assert.Equal(TextEnum.MESSAGE_Party_01.Text("Bruna", Squad.BotList[1].Name), UIManager.instance.Get<UI_SystemMessage>()!.m_txtMessage.Text);

        // Again, as a party. What he has pressed for does not wait until he has read a call.
        using (Intent.User.Resume())
            Assert.True(IndunManager.instance.RetryDungeonEnter(Lair));
        walk.Await<UI_PartyPopup>();
        UIManager.instance.New<UI_HolyWar_Alarm>();
        walk.StepSeconds(0.5);
        Assert.True(walk.Sees(nameof(UI_PartyPopup)));
    }

    /// <summary>Of the three members the last has no ticket.</summary>
    private static long CheckReady(Walk walk, Mate invitee)
    {
        walk.Tap(OpenEntry(walk).m_playPartyManual);
        // Waits for the last row's refusal, which shows that the ticket counts have come in.
        var window = walk.Await<UI_PartyPopup>(window => window.m_PartyMemberListItem[3].m_UserState.Text == TextEnum.Party_Button_Invite_Unable_12.Text());
        Assert.False(window.m_RequestMatchButton.Interactable);
        foreach (var row in window.m_PartyMemberListItem[..4])
            walk.Tap(row.m_UserName);

        // A late answer leaves the choice as it is.
        PacketFlow_Party.Recv_SC_InquiryTicketInfo(new() { result = E_RESULT.SUCCESSED, charNo = invitee.Number, ticketType = E_TICKET_TYPE.ELITE_DUNGEON, ticketCount = 3 });
        walk.Keep("ReadyCheck");
        // All four names were tapped, but the fourth has no ticket and stays unchosen. The late
        // ticket answer for Bruna must not undo her choice either.
        Assert.Equal([true, true, true, false], window.m_PartyMemberListItem[..4].Select(row => row.m_SelectObject.Active));

        walk.Tap(window.m_RequestMatchButton);
        // The key reaches the invitee with the invitation; his answer has to carry it.
        return invitee.Client.Wait<SC_InviteManualMatch>().joinKey;
    }

    private static void MatchAsMember()
    {
        using var walk = Walk.InField(Veteran);
        var master = walk.Meet("Aldis", Veteran);
        walk.AcceptInvitationOf(master, "Aldis");

        // His last ticket is enough.
        var spare = 1 - DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.ELITE_DUNGEON);
        // With 5 tickets spare is 1 - 5 = -4, and adding it leaves one. With none it is 1, which
        // gives him one.
        walk.Server.Run(world => world.Get<Tickets>().Add(world.Players[0].Character, E_TICKET_TYPE.ELITE_DUNGEON, spare));

        // In the moment in which he comes to a map his answer would go astray, so the master reads that he can't come.
        GameApp.LoadFieldBySceneID(1002, E_FIELD_JOIN_TYPE.REALM);
        // Loading is awaited twice, first its start and then its end; the second wait alone could
        // pass before the way has begun.
        walk.Await(static () => ClientLoading.IsLoading, "the way");
        walk.Await(static () => !ClientLoading.IsLoading && CharacterManager.instance.Player.Exists(), "the map");
        master.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = Dungeon, listParty = [OwnNumber] });
        walk.AwaitField();
        walk.StepSeconds(1);
        AssertNoMatching(walk);
        // The master takes his request back after each failed try, so that the next one starts
        // afresh.
        master.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());

        // Set before the first invitation to see that accepting one ends it, which is checked
        // after Accept.
        IndunManager.instance.IsChatSupport = true;
        AskWalker(walk, master);
        walk.Keep("Invitation");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        AssertNoMatching(walk);
        master.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());

        // Who accepts on a page sees on the field that he waits.
        walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);
        AskWalker(walk, master);
        Accept(walk);
        Assert.False(IndunManager.instance.IsChatSupport, "He still helps out.");
        walk.Keep("Accepted");
        master.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());
        walk.Await<UI_BMessageBox>(static box => box.TextContents == TextEnum.FAILED_MANUAL_MATCH_CANCELED.Text());
        AssertNoMatching(walk);

        // He has not read that yet.
        var key = AskWalker(walk, master);
        Accept(walk);
        // The message about the cancelled match was left open on purpose. Accepting the new call
        // must clear it away.
        Assert.Null(UIManager.instance.Get<UI_BMessageBox>());
        master.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true });
        Enter(master);
        walk.Await<UI_PartyEnterCountDown>();
        // His request to leave the field goes down with the line.
        walk.StepSeconds(2.95);
        // The line breaks shortly after the countdown came up. Back on the server he must still
        // reach the dungeon, with the master as second member and one bot.
        walk.LoseConnection();
        AwaitDungeon(walk, members: 2, bots: 1);

        master.LoseConnection(walk.Server);
        // Within two seconds the master's bot stands in and is run by this client, which is now
        // master of the party. The lost member himself leaves the count later, so that wait is
        // longer.
        walk.Await(() => Squad.BotList[0].IsPlayerOwnerObject() && PartyManager.instance.IsPlayerMasterOfParty, seconds: 2);
        walk.Await(() => Squad.MemberCount == 1, "the end of his mark", seconds: 10);
    }

    /// <summary>
    /// Asks without waiting for the walker's answer: the key is returned while his invitation is
    /// open, and the caller accepts or refuses.
    /// </summary>
    private static long AskWalker(Walk walk, Mate master)
    {
        var key = master.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = Dungeon, listParty = [OwnNumber] }).joinKey;
        walk.Await<UI_BMessageBox_PartyInvite_Preset>();
        walk.StepSeconds(0.4);
        return key;
    }

    private static void Accept(Walk walk) => walk.Tap(walk.Await<UI_BMessageBox_PartyInvite_Preset>().m_Data.m_OkBtn);

    private static void Enter(Mate mate)
    {
        // Waits for the match result, so call it only after the start; the key in that result
        // opens the dungeon.
        var request = new CS_IndunJoin { dwMapIndex = Lair, entryMode = E_INDUN_ENTRY_MODE.PARTY_PLAY, joinKey = mate.Client.Wait<SC_MatchResult>().joinKey };
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_IndunJoin>(request).eResult);
        mate.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }

    private static UI_DungeonEnter OpenEntry(Walk walk)
    {
        // The elite dungeons' first row is the one whose map the tests know as Lair.
        walk.Press(Walk.Row(walk.Open<UI_AttributeDungeon>(UI_MenuArena.MenuTypes.EliteDungeon).m_scrollView, 0));
        return walk.Await<UI_DungeonEnter>();
    }

    private static void AwaitDungeon(Walk walk, int members, int bots)
    {
        walk.AwaitMap(Lair);
        // The pattern also covers the time in which there is no squad yet. Bots are counted apart
        // from members, and both numbers must fit at the same moment.
        walk.Await(() => PartyManager.instance.PlayerSquad is { SquadType: E_SQUAD_TYPE.DUNGEON_SUQAD } squad && (squad.MemberCount, squad.BotCount) == (members, bots), seconds: 5);
        // Leaves time for a late matching screen to come up before the check that there is none.
        walk.StepSeconds(2);
        AssertNoMatching(walk);
    }

    private static void AssertNoMatching(Walk walk)
    {
        Assert.False(Matching.IsPartyMatching);
        // The flag alone would not show a forgotten window, so each screen is looked for, and its
        // name is the message when it is found.
        Assert.All(
            [nameof(UI_PartyMatchWaiting), nameof(UI_PartyInviteResponse), nameof(UI_PartyEnterCountDown), nameof(UI_BMessageBox_PartyInvite_Preset)],
            screen => Assert.False(walk.Sees(screen), screen));
    }
}
