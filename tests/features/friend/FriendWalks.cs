/*
 * Plays one long friendship story through the real client windows, while Aldis, Bruna and Corin
 * act as thin clients on the same server. Friendship holds the story and calls Answer, Ask,
 * AskTooMany and AskEachOther for its chapters. These depend on one another: each leaves friends
 * and requests in FriendManager and on the server that the next one counts on, so their order
 * matters. Dagny has a character but does not log in here, which leaves her requests unanswered.
 * The Press helpers and Row find widgets by name and let half a second pass after a press.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

public sealed class FriendWalks
{
    /// <summary>
    /// Aldis starts here, away from the walker, so that following her means a change of field.
    /// </summary>
    private const int SecondField = 1003;

    private static FriendManager Friends => FriendManager.instance;
    private static IndicatorState Dot => IndicatorManager.GetIndicatorState(IndicatorTarget.Friend);
    private static long OwnNumber => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    [Fact]
    public void Players_find_each_other_become_friends_write_follow_and_part() => Walk.Run(Friendship);

    private static void Friendship()
    {
        // Declared before the thin clients, so it is disposed after them and its server outlives
        // their connections.
        using var walk = Walk.InField(new() { Level = 12 });
        using ThinClient aldis = new(), bruna = new(), corin = new();
        // Aldis is the first to join after the walker, which makes her Players[1] when the hosts
        // are compared further down.
        aldis.Play(walk.Server, new() { Serial = "a", Name = "Aldis", Level = 14, Map = SecondField });
        bruna.Play(walk.Server, new() { Serial = "b", Name = "Bruna", Level = 9 });
        corin.Play(walk.Server, new() { Serial = "c", Name = "Corin", Level = 3 });
        walk.Server.Give(new() { Serial = "d", Name = "Dagny" });

        // Corin asks before Bruna, so that Bruna's row can move up into his place once he is
        // refused in Answer.
        corin.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = OwnNumber });
        bruna.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = OwnNumber });
        walk.Await(() => Dot == IndicatorState.New && Friends.ReceivedRequestCount == 2, seconds: 2);
        walk.StepSeconds(0.5);
        walk.Open<UI_Friend>(MainMenuListType.Friend);
        walk.Keep("NoFriends");

        Answer(walk, corin);
        Assert.Equal(E_FRIEND_ACTION_DELIVERY.REQ_ACCEPT, bruna.Wait<SC_FriendActionDelivery>().action);
        Assert.Equal(E_FRIEND_ACTION_DELIVERY.REQ_REJECT, corin.Wait<SC_FriendActionDelivery>().action);

        // The answer to a request of his does not turn the page that he reads.
        Ask(walk);
        Press(walk, "ReceivedTab");
        // Aldis takes the number out of the notice she received, so this also checks that the
        // notice names the right asker.
        aldis.Ask<SC_FriendReqAccept>(new CS_FriendReqAccept { charNo = aldis.Wait<SC_FriendActionDelivery>().reqFriendMember.charNo });
        // The two friends are Bruna, accepted in Answer, and Aldis. No request is left, because
        // the one to Dagny was withdrawn in Ask.
        walk.Await(() => Friends is { FriendCount: 2, RequestCount: 0 }, seconds: 2);
        Assert.True(walk.Await<UI_FriendReceivedRequestList>().IsLive);
        walk.Await(static () => ChatManager.instance.m_SimpleChats.Any(static line => line.textChat.text == "Aldis" + TextEnum.MESSAGE_UI_TargetStatus_06.Text()), "the news", seconds: 2);

        // Bruna leaves the world for the realm scene, which makes her the absent friend: her row
        // shows the text for one minute and cannot be followed. Aldis, who is new and online,
        // carries the mark.
        bruna.Ask<SC_ReturnToRealmScene>(new CS_ReturnToRealmScene());
        Press(walk, "FriendsTab");
        walk.Keep("Friends");
        Assert.Equal(UI_FriendSlot.GetAbsenceText(TimeSpan.FromMinutes(1)), Row("Bruna").m_lastConnectTime.Text);
        Assert.Equal((false, true), (Row("Bruna").m_btnFollow!.Interactable, Row("Aldis").m_NewIndicator!.Active));

        Press(walk, "Aldis", "Write");
        walk.Await<UI_BMessageBox_Write>();
        walk.Step(2);
        walk.Type("On my way");
        Press(walk, "m_uiButtonSend");
        Assert.Equal(E_MAIL_TYPE.MESSAGE, aldis.Wait<SC_MailArrived>().mailType);

        Press(walk, "Bruna", "Remove");
        Press(walk, "m_uiButtonOk");
        Assert.Equal(1, Friends.FriendCount);
        walk.Keep("Parted");
        AskTooMany(walk);
        AskEachOther(walk, corin);

        var list = walk.Await<UI_FriendList>();
        // The refresh button can be locked for a while, and a press during that time would do
        // nothing, so the walk waits until it is free.
        walk.Await(() => list.m_uiRefreshButton.Interactable, seconds: 12);
        walk.Press(list.m_uiRefreshButton);
        Press(walk, "m_uiButtonOk");

        Press(walk, "Aldis", "m_btnFollow");
        walk.Keep("Follow");

        // She leaves before he has made up his mind. He is told once, and stays.
        aldis.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Press(walk, "m_uiButtonOk");
        Assert.Equal(TextEnum.CHANNEL_TEXT_41.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");
        // A second box would mean that he was told twice that she is gone.
        Assert.False(walk.Sees("m_uiButtonOk"));

        // Joining and reporting the end of loading are separate packets. Aldis sends both, so that
        // she stands in a field again and can be followed.
        aldis.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = SecondField });
        aldis.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
        Press(walk, "Aldis", "m_btnFollow");
        walk.Press("m_uiButtonOk");
        // Compares the hosts and not the map numbers, since two hosts could run the same map and
        // he must arrive in hers.
        walk.Await(() => walk.Server.Run(world => world.Players[0].Actor?.Host == world.Players[1].Actor!.Host), "the friend's field", seconds: 30);
        walk.AwaitField();
        Assert.Equal(IndicatorState.No, Dot);

        // She ends the friendship, which he did not ask for.
        var count = Friends.FriendCount;
        aldis.Ask<SC_FriendMemberRemove>(new CS_FriendMemberRemove { charNo = OwnNumber });
        walk.Await(() => Friends.FriendCount == count - 1, "the parting", seconds: 2);

        // One request is lost with the line, and the next is announced once.
        walk.Open<UI_Friend>(MainMenuListType.Friend);
        Press(walk, "SearchTab");
        Search(walk, "dagny");
        // The number lies a million above his own, so this request differs from the one to Dagny,
        // which must be announced exactly once after the line is back.
        walk.LoseConnection(static () => Friends.AddFriend(OwnNumber + 1_000_000));
        Press(walk, "Dagny", "m_add");
        Assert.Equal(1, CountAnnouncements());

        // The map and the panel of the chosen player have a line of their own, and none for a refusal.
        var announced = 0;
        // Asking himself is refused, so the callback must not run and announced stays 0 until
        // Dagny is asked.
        Friends.Ask(OwnNumber, () => announced++);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        var dagny = Friends.GetRequestFriend(Friends.RequestCount - 1)!.CharacterNumber;
        PacketFlow_Friend.Send_CS_FriendReqCancel(dagny);
        // Lets the line announcing the first request to Dagny fade. Otherwise it would still be
        // counted below, where 0 is expected.
        walk.StepSeconds(5);
        Assert.Equal(0, announced);
        Friends.Ask(dagny, () => announced++);
        walk.Await(static () => Friends.GetRequestFriend(Friends.RequestCount - 1)?.CharacterNick == "Dagny", seconds: 2);
        // The callback ran once and the usual line stayed away, because a caller that brings a
        // callback announces the request itself.
        Assert.Equal((1, 0), (announced, CountAnnouncements()));

        static int CountAnnouncements() =>
            UIManager.instance.Owner.GetAllBelow<UI_BMessageLine>().Count(static line => line.m_uiMessage.Text == TextEnum.Friend_RequestSent.Text());
    }

    private static void Answer(Walk walk, ThinClient corin)
    {
        Press(walk, "RequestsTab");
        walk.Keep("Received");

        // Bruna moves up under the second press of a double click.
        walk.Press(Row("Corin").Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "Reject"));
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.5);
        // Bruna can be accepted only if her request survived the second click on the place where
        // Corin's button had been.
        Press(walk, "Bruna", "Accept");
        Assert.Contains("Bruna", walk.Await<UI_BMessageBox>().TextContents, StringComparison.Ordinal);
        Press(walk, "m_uiButtonOk");
        walk.Keep("Answered");

        // A request that has expired leaves the list when it is refused.
        corin.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = OwnNumber });
        walk.StepSeconds(0.5);
        // Empties the lists on the server behind the client's back. The client still shows Corin's
        // request, the server no longer knows it, and refusing it must clear the row all the same.
        walk.Server.Run(static world =>
        {
            world.Players.ForEach(static player => player.Character.State<FriendLists>().Sent.Clear());
            world.Players.ForEach(static player => player.Character.State<FriendLists>().Received.Clear());
        });
        Press(walk, "Corin", "Reject");
        Assert.Equal(0, Friends.ReceivedRequestCount);
    }

    private static void Ask(Walk walk)
    {
        Press(walk, "SearchTab");
        walk.Keep("Recommended");
        var list = walk.Await<UI_FriendSearch>().m_uiScrollView;
        list.ScrollToBottom();
        // Remembers where the list stands, so that coming back from a profile can be shown to keep
        // the scroll position.
        var place = list.m_rectContent.Place;
        LookAtLast(walk);
        Assert.Equal(place, list.m_rectContent.Place);
        list.ScrollToTop();

        // Corin moves up under the second press of a double click.
        walk.Press(Row("Aldis").m_add!);
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.5);
        // One request, to Aldis. A count of two would mean that the second click had also asked
        // Corin.
        Assert.Equal(1, Friends.RequestCount);

        Search(walk, "Nobody");
        Assert.Equal(TextEnum.FriendManager_100527.Text(), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");
        // Written in lower case although the name is Bruna, so the search must not mind the case.
        Search(walk, "bruna");
        Press(walk, "Bruna", "m_add");
        walk.Keep("FriendAlready");
        Assert.False(UIManager.instance.Owner.GetBelow<UI_BMessageLine>().Exists(), "A refused request is called sent.");
        Press(walk, "m_uiButtonOk");
        Search(walk, "dagny");
        LookAtLast(walk);
        // The search result is still the single row for Dagny after the visit. A list loaded anew
        // would hold the recommendations again.
        Assert.Equal(1, Friends.RecommendCount);
        Press(walk, "Dagny", "m_add");

        Press(walk, "RequestsTab");
        walk.Keep("Sent");
        // Dagny's request is taken back here, which leaves the one to Aldis for Friendship to have
        // answered.
        Press(walk, "Dagny", "Withdraw");
        Press(walk, "m_uiButtonOk");
        walk.Keep("Withdrawn");
    }

    /// <summary>He opens the profile of the last one in view, and comes back.</summary>
    private static void LookAtLast(Walk walk)
    {
        Press(walk, "View");
        walk.Await(() => UIManager.instance.PageController.CurrentPage is UIPage_Visit, seconds: 5);
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
    }

    /// <summary>As many requests wait as may. One is answered, and there is room for the last.</summary>
    private static void AskTooMany(Walk walk)
    {
        // Fills the sent list directly with residents of his own realm instead of sending each
        // request. The list is empty at this point, so it ends up holding exactly the maximum. The
        // client learns of it through the list request that follows.
        walk.Server.Run(static world =>
        {
            var own = world.Players[0].Character;
            own.State<FriendLists>().Sent.AddRange(world.Accounts.CharactersIn(own.Realm).Where(other => Residents.Includes(world, other))
                .Take(FriendManager.MaxFriendRequestCount).Select(static other => new Relation(other.Number)));
        });
        PacketFlow_Friend.Send_CS_FriendReqList();
        walk.Await(static () => Friends.RequestCount == FriendManager.MaxFriendRequestCount, "the requests", seconds: 2);
        Press(walk, "SearchTab");
        Search(walk, "dagny");
        Press(walk, "Dagny", "m_add");
        Assert.Equal(TextEnum.FriendManager_100020.Text(FriendManager.MaxFriendRequestCount), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");

        // Dropping the first entry stands for one answer. It frees a single place, which the
        // second press on Dagny's row, still on screen, fills again.
        walk.Server.Run(static world => world.Players[0].Character.State<FriendLists>().Sent.RemoveAt(0));
        PacketFlow_Friend.Send_CS_FriendReqList();
        walk.Await(static () => Friends.RequestCount == FriendManager.MaxFriendRequestCount - 1, "the answer", seconds: 2);
        Press(walk, "Dagny", "m_add");
        Assert.Equal(FriendManager.MaxFriendRequestCount, Friends.RequestCount);

        // Who withdraws several goes on where he was.
        Press(walk, "RequestsTab");
        var list = walk.Await<UI_FriendRequestList>().m_uiScrollView;
        list.MoveTop(5);
        // The list stands at row 5 and the request at index 7 is withdrawn, so a row in view
        // vanishes and the position must still hold.
        var place = list.m_rectContent.Place;
        PacketFlow_Friend.Send_CS_FriendReqCancel(Friends.GetRequestFriend(7)!.CharacterNumber);
        walk.Await(static () => Friends.RequestCount == FriendManager.MaxFriendRequestCount - 1, "the withdrawal", seconds: 2);
        Assert.Equal(place, list.m_rectContent.Place);
        // Clears what is left, Dagny's request included, so that the chapters after this one start
        // without requests and she can be asked again.
        walk.Server.Run(static world => world.Players[0].Character.State<FriendLists>().Sent.Clear());
        PacketFlow_Friend.Send_CS_FriendReqList();
        walk.Await(static () => Friends.RequestCount == 0, "the other answers", seconds: 2);
    }

    /// <summary>Both ask in the same moment, so the client knows nothing of the other one but a number when they are friends.</summary>
    private static void AskEachOther(Walk walk, ThinClient corin)
    {
        Press(walk, "SearchTab");
        Search(walk, "corin");
        walk.PointAt(Row("Corin").Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "m_add").Owner);
        // The button goes down here and is let up only after Corin's request has reached the
        // server. The click completes on release, so the client's request arrives second and makes
        // them friends at once.
        walk.Display.Next.ButtonsDown = MouseButtons.Left;
        walk.Step(2);
        corin.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = OwnNumber });
        walk.Display.Next.ButtonsDown = MouseButtons.None;
        Assert.Equal(TextEnum.FriendManager_100018.Text("Corin"), walk.Await<UI_BMessageBox>().TextContents);
        Press(walk, "m_uiButtonOk");
        Press(walk, "FriendsTab");
    }

    private static void Search(Walk walk, string name)
    {
        var input = walk.Await<UI_FriendSearch>().m_searchName;
        input.Text = "";
        walk.StepSeconds(1.1);
        walk.Press(input);
        walk.Type(name);
        Press(walk, "Search");
    }

    /// <summary>
    /// Matches the end of the text, so anything shown before the name does not matter. Rows that
    /// are not live or have no active body are skipped, and Single throws if no row or more than
    /// one is left.
    /// </summary>
    private static UI_FriendSlot Row(string name) => UIManager.instance.Owner.GetAllBelow<UI_FriendSlot>()
        .Single(row => row.IsLive && row.m_Body.Active && row.m_userName.Text.EndsWith(name, StringComparison.Ordinal));

    private static void Press(Walk walk, string widget)
    {
        walk.Press(widget);
        walk.StepSeconds(0.5);
    }

    /// <summary>
    /// Each row has buttons of the same names, so the button is looked for below the row of the
    /// given player and not in the whole window.
    /// </summary>
    private static void Press(Walk walk, string name, string button)
    {
        walk.Press(Row(name).Owner.GetAllBelow<Button>().Single(candidate => candidate.Owner.Name == button));
        walk.StepSeconds(0.5);
    }
}
