/*
 * Plays four longer stories through the client's own interface: a Walk drives clicks, keys and
 * time for the player Tester, while Mates are other players who speak to the same server by
 * packets. Each test hands a private method to Walk.Run, and these methods share the getters
 * Parties, List and Listed. The steps build on each other: indices into slots and rows, and the
 * expected lists of names, hold just for the members whom the earlier steps have left. Waits stand
 * where the client has yet to learn something from the server.
 */
using System.Numerics;
using Engine;
using Server;
using static Tests.PartySteps;

namespace Tests;

public sealed class PartyWalks
{
    private const int SecondField = 1003, RaidLobby = 1004, Border = 3001, DimensionRaid = 4801, BorderHunt = 1040203;

    private static PartyManager Parties => PartyManager.instance;
    /// <summary>
    /// Looked up anew at each use, since the stories change maps; using it fails if no list is
    /// loaded.
    /// </summary>
    private static UI_PartyList List => Loaded.First<UI_PartyList>()!;
    /// <summary>
    /// The names shown, from the top, without the slots that are empty. The master comes first and
    /// the player himself is among them; an invited player counts while his invitation is open.
    /// </summary>
    private static string[] Listed => [.. List.m_PartyMemberSlots.Where(slot => slot.m_NickName.IsLive).Select(slot => slot.m_NickName.Text)];

    [Fact]
    public void A_master_invites_recruits_kicks_and_hands_over() => Walk.Run(PartyMaster);

    [Fact]
    public void A_player_joins_follows_is_summoned_and_leaves() => Walk.Run(PartyMember);

    [Fact]
    public void Allies_call_each_other_to_a_field_boss() => Walk.Run(PartyHelp);

    [Fact]
    public void A_double_click_in_the_ready_check_kicks_one_member_and_keeps_the_marks() => Walk.Run(KickOne);

    private static void KickOne()
    {
        using var walk = Walk.InField(new() { Level = 12, Position = MeetingPlace }, WalkSetup.Unseen);
        var corin = walk.Meet("Corin", new() { Level = 24 }, aside: -3);
        // Bruna is invited first and so gets row 1, Corin row 2. Corin was met before the loop
        // because he is needed again below.
        foreach (var mate in new[] { walk.Meet("Bruna"), corin })
        {
            Parties.RequestInvite(mate.User, mate.Number, "", 0, 0);
            walk.Await<UI_BMessageBox>().Close();
            mate.Answer(true);
            walk.StepSeconds(0.5);
        }
        var window = UIManager.instance.New<UI_PartyPopup>();
        // Makes the window a ready check for the raid: its rows then say why a member cannot be
        // chosen yet.
        window.SetMatchingInfo(PartyMatchingManager.PartyMatchTypes.DimensionRaid, DimensionRaid, 0, 0, 0);
        walk.StepSeconds(1);
        var reason = window.m_PartyMemberListItem[2].m_UserState.Text;
        Assert.NotEmpty(reason);
        walk.Tap(window.m_KickMemberButton);
        walk.Press(window.m_PartyMemberListItem[1].m_KickUserButton);
        // The first press kicks Bruna, and Corin's row can move up under the mouse. The second
        // click, at the same spot, must not kick Corin as well.
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        Assert.Equal(["Tester", "Corin"], Listed);
        walk.Tap(window.m_CancelKickMemberButton);
        // Leaving kick mode shows the marks again, and Corin's has moved with him from row 2 to
        // row 1.
        Assert.Equal(reason, window.m_PartyMemberListItem[1].m_UserState.Text);

        // He comes to where the members must be, and can be chosen.
        corin.Client.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = RaidLobby });
        corin.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        walk.StepSeconds(0.5);
        Assert.False(window.m_PartyMemberListItem[1].m_UserState.IsLive);
    }

    private static void PartyMaster()
    {
        using var walk = Walk.InField(new() { Level = 12, Position = MeetingPlace });
        InviteResident(walk);
        var (bruna, corin) = (walk.Meet("Bruna"), walk.Meet("Corin", new() { Level = 9 }, aside: -3));
        // One unit above the position, so the click meets the body and not the ground at the feet.
        walk.Click(CharacterManager.instance.GetCharacterObject(bruna.Number)!.Owner.Position + Vector3.UnitY);
        walk.StepSeconds(1);
        walk.Tap(PlayerSide.Controller!.UITargetStatus!.m_uiSubMenuButton);
        walk.Tap("btnPartyInvite");
        walk.Confirm(TextEnum.Party_System_Message_RequestParty, "Bruna");
        walk.Keep("Invited");
        // The invited player has slot 1 already, with the loading mark on it until the answer
        // comes.
        Assert.True(List.m_PartyMemberSlots[1].m_LoadingObject.Active);

        bruna.Answer(true);
        walk.Await(() => Parties.PlayerSquad is { SquadType: E_SQUAD_TYPE.PARTY_SUQAD, MemberCount: 2 }, seconds: 2);
        Assert.Equal(["Tester", "Bruna"], Listed);
        var marker = Loaded.First<UI_PlayerStatus>()!.m_Party;
        Assert.True(marker.Active);

        // The order counts: the first leaves Corin out again once his invitation lapses, the
        // second brings him in, and the third removes him, so that Bruna is the one other member
        // when the master is changed.
        InviteInVain(walk);
        Recruit(walk, corin);
        KickInTheWindow(walk, corin);

        walk.Tap(List.m_PartyMemberSlots[1]);
        walk.Keep("MemberMenu");
        walk.Tap(List.m_EntrustMasterButton);
        Assert.Equal(["Bruna", "Tester"], Listed);
        walk.Tap(List.m_PartyMemberSlots[0]);
        // Bruna leads now and sits in slot 0; a plain member may open the menu but not kick.
        Assert.False(List.m_KickMemberButton.Interactable);

        // A quest turns the panel to its tab for a moment, in which a talk may hide it or a tutorial begin.
        var panel = QuestManager.instance.UIQuestPartyList!;
        panel.ShowQuestEvent();
        // Hiding and showing the panel must not lose the pending turn back: four seconds later the
        // party list is there again.
        panel.Hide();
        panel.Show(force: false);
        walk.StepSeconds(4);
        Assert.True(List.IsLive);
        panel.ShowQuestEvent();
        // The tutorial's event is raised by hand. Until the tutorials are completed, the pending
        // turn must not bring the list back; completion does so at once.
        TutorialManager.instance.OnTutorialStarted.DoEach(new());
        walk.StepSeconds(4);
        Assert.False(List.IsLive);
        TutorialManager.instance.OnTutorialsCompleted.DoEach();
        Assert.True(List.IsLive);

        // Another has just done so, and would turn it back.
        panel.ShowQuestEvent();
        Assert.False(List.IsLive);
        UIManager.instance.PageController.Open<UIPage_Colosseum>();
        var partyButton = walk.Await<UI_Colosseum>().m_CreatePartyText;
        walk.StepSeconds(0.5);
        Assert.Equal(TextEnum.Party_UI_TITLE_StartParty.Text(), partyButton.Text);
        // The page stays open while Bruna kicks the player, so its button has to change its text
        // by itself.
        bruna.Client.Ask<SC_PartyPlayKickMember>(new CS_PartyPlayKickMember { charNo = OwnNumber });
        walk.Confirm(TextEnum.Party_Error_Reason_Kick);
        Assert.Equal(TextEnum.Party_UI_InviteParty.Text(), partyButton.Text);
        // Long enough for the turn that ShowQuestEvent left pending; without a party it must not
        // bring the list back.
        walk.StepSeconds(4);
        Assert.False(Parties.HasPlayerParty || Parties.HasPlayerSquad || List.IsLive || marker.Active);
    }

    /// <summary>He fights beside players, but stays on his own.</summary>
    private static void InviteResident(Walk walk)
    {
        var place = MeetingPlace + new Vector3(2, 0, 2);
        // The resident is put into the player's own host; otherwise the client would have no
        // object to click.
        var resident = walk.Server.Run(world =>
        {
            var host = world.Players[0].Actor!.Host;
            var resident = host.Add(new StandIn(host, world.Get<Residents>().In(E_REALM.TARSK)[0]));
            resident.StandUp(new(place.X, 1, place.Z));
            return resident;
        });
        walk.StepSeconds(1);
        walk.Click(CharacterManager.instance.GetCharacterObject(resident.Character.Number)!.Owner.Position + Vector3.UnitY);
        walk.StepSeconds(1);
        walk.Tap(PlayerSide.Controller!.UITargetStatus!.m_uiSubMenuButton);
        walk.Tap("btnPartyInvite");
        walk.Confirm(TextEnum.Party_Error_Invite_Refuse);
        walk.Server.Run(_ => resident.Dismiss());
        walk.StepSeconds(0.5);
    }

    private static void InviteInVain(Walk walk)
    {
        // Corin has just put on something better.
        var defence = walk.Server.Run(static world =>
        {
            var corin = world.Players.Single(static player => player.Character.Name == "Corin");
            world.Get<Equipment>().GiveAndWear(corin.Character, 187502);
            world.Get<Equipment>().Refresh(corin);
            return (int)corin.Actor!.Status.totalDefencePoint;
        });
        walk.Tap(List.m_PartyMemberSlots[2]);
        var popup = walk.Await<UI_PartyInvitePopup>();
        walk.Keep("NoFriends");
        SelectFriendInSkirmish(walk, popup);
        walk.Press(popup.m_tabButtons[(int)UI_PartyInvitePopup.UITabType.FieldPlayers]);
        walk.Tap("Sort");
        walk.Tap(popup.m_SortTypeText[(int)UI_PartyInvitePopup.UserSortType.Level]);
        walk.Tap("m_SelectBtn");
        walk.Keep("Candidates");
        // Bruna comes first by level and cannot be chosen, being a member already. The toggle then
        // hides such rows and leaves Corin alone in row 0.
        Assert.Equal(TextEnum.Party_UI_TEXT_NowParty.Text(), ((UI_PartyUserListItem)Walk.Row(popup.m_UserScrollview, 0)).m_DisableBtnText!.Text);
        walk.Tap(popup.m_CanInviteToggle);
        Assert.Equal(1, popup.m_UserScrollview.ItemCount);
        Assert.Equal($"{defence}", ((UI_PartyUserListItem)Walk.Row(popup.m_UserScrollview, 0)).m_Defence.Text);

        walk.Tap("m_RequestButton");
        walk.Confirm(TextEnum.Party_System_Message_RequestParty, "Corin");
        // Corin is listed though he has not answered. After 33 seconds on the server's clock the
        // invitation lapses and the client drops him.
        Assert.Equal(["Tester", "Bruna", "Corin"], Listed);
        walk.Server.Advance(TimeSpan.FromSeconds(33));
        walk.Await(() => Listed.Length == 2, seconds: 2);
    }

    /// <summary>He can't be invited there, one by one or with all.</summary>
    private static void SelectFriendInSkirmish(Walk walk, UI_PartyInvitePopup popup)
    {
        const int Skirmish = 8701;
        var friends = FriendManager.instance;
        // The friends are fed straight into the client's handlers: first their numbers, then their
        // names, then where they are.
        friends.OnSC_FriendMemberList(new() { friendMemberReqArr = [new() { charNo = 77 }, new() { charNo = 78 }] });
        friends.OnSC_FriendMemberListSummary(new() { charInfoSummaryArr = [new() { charNo = 77, charNick = "Dagny" }, new() { charNo = 78, charNick = "Einar" }] });
        friends.OnSC_FriendMemberListLive(new() { userInfoLiveArr = [new() { charNo = 77, mapIndex = Skirmish }, new() { charNo = 78, mapIndex = Skirmish, arenaColosseumRankScore = 50 }] });
        walk.StepSeconds(0.5);
        popup.OnClickSortType(UI_PartyInvitePopup.UserSortType.ColosseumRankScore);
        // Dagny has no score, which counts as 0, and Einar has 50: the higher score comes first,
        // against the order in which they were fed.
        Assert.Equal(["Einar", "Dagny"], Enumerable.Range(0, popup.m_UserScrollview.ItemCount).Select(row => ((UI_PartyUserListItem)Walk.Row(popup.m_UserScrollview, row)).m_UserName.Text));
        walk.Tap(popup.m_btnAutoSelect);
        Assert.Equal(0, popup.m_TargetUserScrollview.ItemCount);
    }

    private static void Recruit(Walk walk, Mate applicant)
    {
        OpenChat(walk, "INVITEPARTY");
        walk.Tap("m_QuickPartyPR");
        walk.Tap("UI_Chat_QuickPartyPR/m_inputField");
        walk.Type("Wolves");
        walk.Press(Key.Enter);
        walk.Tap("UI_Chat_QuickPartyPR/m_SendButton");
        // Waiting for the notice proves that the advertisement went out, and gives the key with
        // which Corin asks.
        applicant.AskToJoin(applicant.Client.Wait<SC_PartyPlayRecruitNotice>().partyKey);
        walk.Tap("UI_Chat/WHISPER");
        walk.Tap("m_Chat_WhisperList");
        walk.Keep("JoinRequest");
        walk.Tap("Accept");
        walk.Tap("UI_Chat/PARTY");
        walk.Keep("PartyChat");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        Assert.Equal(["Tester", "Bruna", "Corin"], Listed);
    }

    private static void KickInTheWindow(Walk walk, Mate member)
    {
        walk.Press("PartyMenu");
        // A second click at the same spot: the menu opened by the first must still be there
        // afterwards.
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.4);
        walk.Keep("PartyMenu");
        walk.Tap("PartyInfo");
        // The attack value is a dash until the member's details have arrived.
        var window = walk.Await<UI_PartyPopup>(window => window.m_PartyMemberListItem[2].m_Attack.Text != "-");
        walk.Keep("Window");
        Assert.True(window.m_RefreshTimeObject.Active);

        walk.Tap(window.m_KickMemberButton);
        walk.Keep("Kicking");
        walk.Press(window.m_PartyMemberListItem[2].m_KickUserButton);
        // Kick mode is left before the checks: the server must have removed Corin, and his row
        // must be empty rather than hold old data.
        walk.Tap(window.m_CancelKickMemberButton);
        Assert.Null(member.Party);
        Assert.Null(window.m_PartyMemberListItem[2].GetPartyUser());
        walk.Keep("Kicked");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
    }

    private static void PartyMember()
    {
        using var walk = Walk.InField(new() { Level = 12, Position = MeetingPlace });
        var (aldis, bruna) = (walk.Meet("Aldis", new() { Level = 16, Map = SecondField, Position = new(-45, 0.5f, -16) }), walk.Meet("Bruna", aside: 9));
        // One invitation goes to both. Bruna accepts, so the party exists whatever the player does
        // with his own.
        aldis.Invite(bruna.Number, OwnNumber);
        bruna.Answer(true);
        var box = walk.Await<UI_BMessageBox>();
        walk.Keep("Invitation");
        // Coarser frames shorten the long wait: 32 seconds take 128 of them instead of 960. The
        // finer step is set again right after it.
        walk.Frame = 0.25;
        // Letting the count-down run out counts as a refusal.
        walk.Await(() => !box.Exists(), "the count-down", seconds: 32);
        walk.Frame = 1 / 30.0;
        walk.Confirm(TextEnum.Party_System_Message_SelfReject, "Aldis");

        // One that is taken back asks no longer.
        aldis.Invite(OwnNumber);
        box = walk.Await<UI_BMessageBox>();
        aldis.Client.Ask<SC_PartyPlayKickMember>(new CS_PartyPlayKickMember { charNo = OwnNumber });
        walk.Await(() => !box.Exists(), seconds: 1);

        AskToJoin(walk, aldis);
        Assert.Equal(["Aldis", "Bruna", "Tester"], Listed);

        walk.Press(List.m_PartyMemberSlots[1]);
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.4);
        walk.Tap("GoTo");
        var near = CharacterManager.instance.GetCharacterObject(bruna.Number)!;
        walk.Await(() => Vector3.Distance(near.Owner.Position, walk.Player.Owner.Position) < 5, seconds: 10);

        // Who stands beside him already has arrived, and is not spoken to by the NPC to whom he was on his way.
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 5);
        // Moves Bruna in the client alone, one unit from the player, so there is no way left to
        // go.
        near.Owner.Position = walk.Player.Owner.Position + Vector3.UnitX;
        walk.Tap(List.m_PartyMemberSlots[1]);
        // The NPC farthest from Bruna is chosen, so that the player is still on his way when GoTo
        // is tapped.
        FieldManager.instance.GoAndTalkToNPC(NPCManager.instance.NPCObjectDic.Values.MaxBy(npc => Vector3.Distance(npc.Owner.Position, near.Owner.Position)));
        walk.Tap("GoTo");
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 2);
        Assert.Null(EventSayManager.instance.CurNpcData);

        walk.Tap(List.m_PartyMemberSlots[0]);
        walk.Tap("GoTo");
        walk.Tap("m_uiButtonOk");
        walk.AwaitMap(SecondField);
        // Bruna stays on the first map. The squad counts the two who are here, while the party
        // still has three.
        walk.Await(() => Parties.PlayerSquad?.MemberCount == 2, seconds: 2);
        walk.Keep("Followed");
        var far = CharacterManager.instance.GetCharacterObject(aldis.Number)!;
        walk.Await(() => Vector3.Distance(far.Owner.Position, walk.Player.Owner.Position) < 3, "the member who was followed", seconds: 10);

        // The question of a call that nobody answers goes with it.
        Summon();
        walk.Await(() => !walk.Sees("m_uiButtonOk"), "the end of the call", seconds: 35);
        Assert.Equal(SummonFriendResponseType.NO, bruna.Client.Wait<SC_ResponseSummonFriend>().response);
        Summon();
        walk.Keep("Summoned");
        walk.Tap("m_uiButtonOk");
        walk.AwaitMap(1001);
        Assert.Equal(SummonFriendResponseType.OK, bruna.Client.Wait<SC_ResponseSummonFriend>().response);

        aldis.LoseConnection(walk.Server);
        walk.Tap("m_PartyTabButton");
        // Bruna leads now and has traded places with Aldis, who stays listed while offline.
        Assert.Equal(["Bruna", "Aldis", "Tester"], Listed);
        walk.Tap("PartyMenu");
        walk.Tap("PartyInfo");
        Assert.True(walk.Await<UI_PartyPopup>().m_PartyMemberListItem[1].m_OfflineObject.Active);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Tap("PartyMenu");
        walk.Tap("LeaveParty");
        walk.Confirm(TextEnum.Party_System_Message_Leave_Self);

        // Sent past the menus, as the player has no tie to Aldis: the error that comes back has to
        // be shown in words.
        PacketFlow.CS_SummonFriend(aldis.User, aldis.Number, E_FIELD_JOIN_TYPE.FRIEND);
        Assert.Equal(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_NOT_EXIST_USER), walk.Await<UI_BMessageBox>().TextContents);
        walk.Press(Key.Enter);

        // An invitation that is open as he goes through a portal waits for him behind it.
        Assert.Equal(E_RESULT.SUCCESSED, bruna.Invite(OwnNumber).result);
        // The box has to be open before he leaves, or no question would be pending when he goes
        // through the portal.
        walk.Await<UI_BMessageBox>();
        SceneManager.instance.GoToScene(SecondField, E_FIELD_JOIN_TYPE.REALM);
        walk.AwaitMap(SecondField);
        walk.Confirm(TextEnum.Party_UI_Message_InviteParty, "Bruna");
        walk.Await(static () => Parties.HasPlayerParty, "the party", seconds: 2);

        void Summon()
        {
            bruna.Client.Ask<SC_SummonFriend>(new CS_SummonFriend { charNo = OwnNumber, fieldJoinType = E_FIELD_JOIN_TYPE.PARTY_PLAY_MEMBER });
            walk.Await<UI_BMessageBox>();
            walk.StepSeconds(1);
        }
    }

    private static void AskToJoin(Walk walk, Mate master)
    {
        master.Advertise("<b>Wolves at dusk");
        OpenChat(walk, "INVITEPARTY");
        walk.Tap("m_ViewButton");
        var window = walk.Await<UI_PartyPopup>();
        walk.Keep("OtherParty");
        walk.Await(() => !window.m_RefreshTimeObject.Active, seconds: 12);
        walk.Tap("UI_PartyPopup/Refresh");
        // Refreshing must fill the same window, not open a second one.
        Assert.Same(window, Assert.Single(UIManager.instance.Owner.GetAllBelow<UI_PartyPopup>()));

        walk.Tap(window.m_RequestPartyJoinButton);
        Assert.Equal(TextEnum.PARTY_JOIN_ASKED.Text(), walk.Await<UI_BMessageLine>().m_uiMessage.Text);
        var request = master.Client.Wait<SC_PartyPlayJoinRequestNotify>();
        master.Client.Ask<SC_PartyPlayJoinAccept>(new CS_PartyPlayJoinAccept { acceptUserNo = request.player.userNo, isAccept = true });
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
    }

    private static void PartyHelp()
    {
        // He waits beside an NPC. The boss has followed his ally out of its ring.
        var edge = new Vector3(36, 0, 12);
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 30, Map = Border, Position = new(-66, 0, 0) }, WalkSetup.Unseen);
        var ally = walk.Meet("Aldis", new() { Level = 30, Map = Border, Position = edge });
        // PutBossAtEdge fails if the host holds no boss, so the clock is moved on first. From his
        // place, about 103 units from the edge, the player does not see it.
        walk.Server.Advance(TimeSpan.FromMinutes(180));
        walk.StepSeconds(2);
        Assert.False(FieldManager.instance.FieldBoss.Exists());
        PutBossAtEdge();

        Assert.Equal(E_RESULT.SUCCESSED, ally.Client.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        Assert.NotEqual(E_RESULT.SUCCESSED, ally.Client.Ask<SC_RequestHelpToComeHere>(new CS_RequestHelpToComeHere()).eResult);
        walk.Await(() => walk.Sees("supportResponseButton"), seconds: 3);

        // Who cannot leave yet may press again.
        var control = walk.Player.LivingData.ClientControlLock;
        // The lock is set by hand. A press that comes to nothing must not use up the button, which
        // is pressed again below.
        control.Lock(ClientControlLockTypes.Fear);
        walk.Press("supportResponseButton");
        control.Unlock(ClientControlLockTypes.Fear);

        // His quest lets him fight the boss.
        walk.FollowQuest(BorderHunt);
        walk.Press("supportResponseButton");
        walk.Await(() => Vector3.Distance(walk.Player.Owner.Position, edge) < 2, seconds: 15);
        // He has been given no command to attack, so the quest that he follows must have started
        // the fight.
        walk.Await(static () => FieldManager.instance.FieldBoss!.LivingData.HealthRatio < 1, "a blow", seconds: 15);

        // By hand, too, his next blow counts where he has stood up.
        walk.Halt();
        ((PlayerController)walk.Player.Controllers.BController).API_Warp(new(36, 0, 15), default);
        walk.StepSeconds(0.5);
        walk.Fall();
        walk.StepSeconds(1);
        walk.Press("ReviveHere");
        walk.Await(() => !walk.Player.IsDie(), "his revival");
        // The boss may have moved during the fall and the revival, and has to be within reach of
        // his blow.
        PutBossAtEdge();
        // The button for a call appears once he is fighting, so the key is held until then.
        walk.Hold(Key.Space, () => walk.Await(() => walk.Sees("supportRequestButton"), "the fight", seconds: 3));
        walk.Press("supportRequestButton");
        walk.Confirm(TextEnum.MESSAGE_UI_ActionSlotPad_03);
        Assert.Equal(OwnNumber, ally.Client.Wait<SC_RequestHelpToComeHereBroadCast>().requestCharNo);
        Assert.False(walk.Sees("supportRequestButton"));

        // The next login knows of the call.
        Assert.InRange(walk.Server.Run(static world => world.Fill(world.Players[0].Character, new SC_CharacterSelect()).helpToComeHereServerCoolTime - world.Clock.Epoch), 170, 180);

        // Finds the boss through the ally, Players[1], whose host it shares. Setting the position
        // changes the server's side; the broadcast tells the clients.
        void PutBossAtEdge() => walk.Server.Run(static world =>
        {
            var boss = world.Players[1].Actor!.Host.Find(World.FieldBossWalks.HollinsBoss)!;
            boss.Position = new(36, 0, 17);
            boss.Host.Broadcast(new SC_ActorWarp { actorId = boss.Id, warpedPos = boss.Position });
        });
    }

    private static void OpenChat(Walk walk, string tab)
    {
        var lines = walk.Await<UI_ChatSimple>().m_ScrollView.rectTransform;
        // Min plus Size is the far corner, and the point lies 3 and 10 inside it. With Min (0, 0)
        // and Size (300, 120) the click goes to (297, 110).
        walk.Click(lines.ToScreen(lines.Rect.Min + lines.Size - new Vector2(3, 10)));
        walk.StepSeconds(0.5);
        walk.Tap($"UI_Chat/{tab}");
    }
}
