/*
 * Plays whole connections through, from login to game server, field, lost line and change of
 * server, along with the ways they can fail. Client sets up the parts of the game that a
 * connection needs, and Peer objects play the servers. Both sides advance together inside
 * Client.Until, so a server reacts while the test waits and is passed in as a peer. The scenarios
 * change static state such as PacketFlow, PacketLock and UserDataStorage, which is why
 * FreshProcess gives each one a process to itself.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;
using Tests.UI;

namespace Tests.Net;

/// <summary>A client against a login server and a game server that say only what the test tells them.</summary>
public class SessionFlowTests
{
    [Fact]
    public void From_the_login_into_a_field_and_back_after_a_lost_line() => FreshProcess.Run(PlayThrough);

    private static void PlayThrough()
    {
        using Client client = new();
        using Peer game = new(), login = new();
        // The reply sends the client on to the other peer, whose port is known because it is
        // already listening.
        login.Answer<CS_LoginDebug>(session => session.Send(new SC_Login
        {
            eResult = E_RESULT.SUCCESSED,
            masterNo = 7,
            szIP = "127.0.0.1",
            wPort = (ushort)game.Port,
            szConnectPass = "pass",
        }));
        game.Answer<CS_JoinField>(session => session.Send(new SC_JoinField
        {
            eResult = E_RESULT.SUCCESSED,
            fieldSn = 42,
            clientHostEntryInfo = { mapIndex = 1001, startPos = new(1, 2, 3) },
        }));
        // Read as Unix seconds, 86400 is 2 January 1970. The year 1970 checked further down can
        // therefore come from this reply but not from the machine's clock.
        game.Answer<CS_Reconnect>(session => session.Send(new SC_Reconnect
        {
            eResult = E_RESULT.SUCCESSED,
            serverTime = 86400,
            mapIndex = 1001,
        }));

        // The login server hangs up when it is asked to, and only then does the client go on.
        Assert.True(client.Network.StartProcess("127.0.0.1", login.Port));
        client.Until(() => client.State == ServerConnectState.GameServer_Connected, login, game);
        Assert.Equal((7, "pass"), (UserDataStorage.AccountInfo.Value.MasterNumber, UserDataStorage.AccountInfo.Value.ConnectPass));

        // The client has to keep this key and password and show them after the line is lost; the
        // CS_Reconnect request is checked for both.
        game.Send(new SC_ReconnectInfo { reconnectKey = 5, reconnectPass = "back" });
        client.SelectCharacter();
        List<(string Message, bool FromServer)> watched = [];
        Debug.OnLogPacket += (message, fromServer) => watched.Add((message.GetType().Name, fromServer));
        var oldMoves = 0;
        // This callback is set before the join and must not outlive it. The leave message handed
        // in after the join would otherwise raise the counter.
        PacketFlow.OnLeaveFieldComplete = () => oldMoves++;
        PacketFlow.Send_CS_JoinField(1001, E_FIELD_JOIN_TYPE.REALM);
        // The reply opens the lock, so waiting for it means waiting for SC_JoinField to be
        // handled.
        client.Until(() => !PacketLock<CS_JoinField>.IsLock, game);
        Assert.Equal([("CS_JoinField", false), ("SC_JoinField", true)], watched.Where(static entry => entry.Message.EndsWith("JoinField", StringComparison.Ordinal)));
        Assert.Equal(new(1, 2, 3), client.Scene.JoinPosition);
        // Joining alone doesn't finish the entry: the field's serial of 42 is awaited after this
        // second message.
        game.Send(new SC_HostLoadingComplete { result = E_RESULT.SUCCESSED });
        client.Until(() => client.Scene.FieldSerial == 42, game);
        PacketFlow.Recv_SC_LeaveField(new());
        Assert.Equal(0, oldMoves);

        // The server passes an action on as it is; here it comes back to the sender.
        game.Answer<CS_RelayAll>((session, relay) => session.Send(relay));
        var driven = new SceneObject("Cart").Add<ControllableObject>();
        var controller = driven.Owner.Add<ObedientController>();
        driven.SetActorID(9);
        (driven.LivingData, driven.Controllers) = (new ControllableObjectData(), new(driven) { BController = controller });
        controller.m_Owner = driven;
        // The action that comes back names its actor by number, so the object has to be registered
        // under 9 to be found.
        ActorManager.instance.Add(driven);
        // Number 9 is both the actor and the target, which is why the controller is expected to
        // receive the driven object itself as the target.
        CustomPacket.Send_CP_ControllableObjectActionToActor(9, AIStateTypes.Attack, 9, new(1, 0, 0), new(4, 5, 6), AIStateTypes.Idle);
        client.Until(() => controller.Done is not null, game);
        Assert.Equal((AIStateTypes.Attack, driven, new(1, 0, 0), new(4, 5, 6), AIStateTypes.Idle), controller.Done);
        Assert.Equal(46, game.Received.OfType<CS_RelayAll>().Single().dataLen);

        List<string> events = [];
        // The handlers note the move lock at the moment they run. It must already be set when the
        // loss is reported, and already be released when the return is.
        client.Connection.OnDisconnect += () => events.Add($"lost, {(driven.LivingData.MoveLock.IsLock ? "stunned" : "free")}");
        client.Connection.OnReconnect += () => events.Add($"back, {(driven.LivingData.MoveLock.IsLock ? "stunned" : "free")}");
        game.HangUp();
        client.Until(() => events.Count == 2, game);

        var request = game.Received.OfType<CS_Reconnect>().Single();
        Assert.Equal((5, "back"), (request.reconnectKey, request.reconnectPass));
        Assert.Equal(["lost, stunned", "back, free"], events);
        Assert.Equal(ServerConnectState.GameServer_Connected, client.State);
        Assert.Equal(1970, NetworkManager.GetCurrentServerTime(false, true).Year);
        Assert.False(UI_ScreenLock.IsLock(ScreenLockKeys.RECONNECT));

        // A change of server is no loss.
        game.Answer<CS_ChangeServer>(session => session.Send(new SC_ChangeServer
        {
            result = E_RESULT.SUCCESSED,
            serverIp = "127.0.0.1",
            serverPort = (ushort)game.Port,
            connectPass = "next",
        }));
        // Earlier connections stay in the list, so the new one is recognised by a higher count,
        // not by a fixed number.
        var lines = game.Accepted.Count;
        PacketFlow_Connection.Send_CS_ChangeServer(0);
        // The state alone wouldn't do, because it still reads as connected right after the request
        // is sent.
        client.Until(() => game.Accepted.Count > lines && client.State == ServerConnectState.GameServer_Connected, game);
        // Another second gives a wrongly started reconnect, or a late report of a loss, the time
        // to show up.
        client.Run(1, game);
        Assert.Equal((lines + 1, 2), (game.Accepted.Count, events.Count));
        Assert.False(NetworkManager.ChangeServerInfo.IsReady);
    }

    [Fact]
    public void A_refused_login_goes_no_further() => FreshProcess.Run(BeRefused);

    private static void BeRefused()
    {
        using Client client = new();
        using Peer game = new(), login = new();
        // The refusal still carries a working address and port, so it is the result that must stop
        // the client, not a lack of somewhere to go.
        login.Answer<CS_LoginDebug>(session => session.Send(new SC_Login
        {
            eResult = E_RESULT.FAILED_RESTRICTION_BLOCK,
            szIP = "127.0.0.1",
            wPort = (ushort)game.Port,
            nEpochTimeRestrictionExpire = uint.MaxValue,
        }));

        client.Network.StartProcess("127.0.0.1", login.Port);
        client.Until(() => client.State == ServerConnectState.LoginServer_Disconnect, login, game);
        // A connection to the game server could come a little after the login line closes, so the
        // test waits on before it looks.
        client.Run(1, login, game);

        Assert.Empty(game.Accepted);
    }

    [Fact]
    public void After_five_failures_the_player_is_asked() => FreshProcess.Run(LoseTheServer);

    private static void LoseTheServer()
    {
        using Client client = new();
        using Peer game = new();
        client.Enter(game);

        // The listener stops before the line is cut. The other way round, the first attempt to
        // reconnect could still get through.
        game.Dispose();
        game.HangUp();
        client.Until(() => client.Connection.IsTryingReconnect);
        var lost = Clock.Time;
        client.Until(() => PacketFlow.TryGetScreen<UI_BMessageBox>(out _));

        // At once and then every three seconds.
        Assert.InRange(Clock.Time - lost, 12, 15);
        Assert.False(client.Connection.IsTryingReconnect);

        PacketFlow.TryGetScreen<UI_BMessageBox>(out var box);
        // Confirming the message starts a new round of attempts, which has a flag of its own.
        box!.OnClickOK();
        Assert.True(client.Connection.IsReTryingReconnect);
    }

    [Fact]
    public void A_server_that_is_not_ready_has_a_second_chance_and_no_third() => FreshProcess.Run(ComeTooEarly);

    private static void ComeTooEarly()
    {
        using Client client = new();
        using Peer game = new();
        // This refusal is worth one more try: the client asks twice in total and then shows the
        // message.
        game.Answer<CS_Reconnect>(session => session.Send(new SC_Reconnect { eResult = E_RESULT.FAILED_NOT_READY }));
        client.Enter(game);

        game.HangUp();
        client.Until(() => PacketFlow.TryGetScreen<UI_BMessageBox>(out _), game);
        Assert.Equal(2, game.Received.OfType<CS_Reconnect>().Count());
    }

    [Fact]
    public void A_server_that_takes_the_player_back_without_a_word_is_given_up() => FreshProcess.Run(WaitForAWord);

    private static void WaitForAWord()
    {
        using Client client = new();
        using Peer game = new();
        client.Enter(game);

        game.HangUp();
        // The line itself is up again at this point, but CS_Reconnect has no answer here. A
        // connection alone must not count as success, so the message comes later and the session
        // is closed.
        client.Until(() => game.Accepted.Count == 2 && !client.Connection.IsTryingReconnect, game);
        Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));
        client.Until(() => PacketFlow.TryGetScreen<UI_BMessageBox>(out _), game);
        Assert.False(client.Network.GameServerConnector!.Session!.IsConnect());
    }

    [Fact]
    public void A_server_that_falls_silent_during_the_login_is_given_up() => FreshProcess.Run(MeetSilence);

    private static void MeetSilence()
    {
        using Client client = new();
        using RawServer mute = new();
        using Peer game = new(), login = new() { HangsUp = false };
        // The steps below share one client and go through the login in order, each stopping at a
        // later point. IsGivenUp clears the message in between, so the order and the clearing both
        // matter.
        PlatformZelqo.ZelqoLoginSelected = true;
        Assert.True(client.Network.StartProcess("127.0.0.1", mute.Port));
        Assert.True(IsGivenUp(), "no passport");

        // This peer has no answer registered yet, so the login request goes without a reply.
        client.Network.StartProcess("127.0.0.1", login.Port);
        Assert.True(IsGivenUp(), "no answer to the login");

        // Whoever stands in the queue waits as long as it takes.
        login.Answer<CS_LoginZelqo>(session => session.Send(new SC_LoginQueueRegister { queueTicketNum = 5 }));
        client.Network.StartProcess("127.0.0.1", login.Port);
        // A place in the queue lifts the time limit, so twenty seconds pass without a message.
        Assert.False(IsGivenUp(), "the queue");

        // The login succeeds, but this peer was made with HangsUp off and ignores the request to
        // close, so the client is stuck before the game server.
        login.Accepted[^1].Send(new SC_Login { eResult = E_RESULT.SUCCESSED, szIP = "127.0.0.1", wPort = (ushort)game.Port });
        Assert.True(IsGivenUp(), "the login server does not hang up");

        client.Network.ConnectGameServer("127.0.0.1", game.Port);
        Assert.True(IsGivenUp(), "no answer to the pass");

        client.Network.AwaitLogin();
        client.Network.ConnectGameServer("127.0.0.1", mute.Port);
        // Two connections to this server have been opened by now, one at the start and one just
        // above, so two are taken and closed.
        mute.Accept().Dispose();
        mute.Accept().Dispose();
        Assert.True(IsGivenUp(), "hung up on");
        // The loss must be reported once. After the message is cleared, another twenty seconds
        // have to pass without a second one.
        Assert.False(IsGivenUp(), "one word is enough");

        bool IsGivenUp()
        {
            // The limit is counted on the game's clock. A true result returns as soon as the
            // message appears, while a false one uses up the whole twenty seconds.
            var end = Clock.Time + 20;
            UI_BMessageBox? box = null;
            client.Until(() => PacketFlow.TryGetScreen(out box) || Clock.Time > end, login, game);
            if (!box.Exists())
                return false;
            // A message left open would make the next check succeed at once.
            UIManager.instance.Delete(box.uiFrame);
            return true;
        }
    }

    private sealed class ObedientController : BController
    {
        /// <summary>
        /// Null until an action arrives, which is what the test waits for.
        /// </summary>
        public (AIStateTypes, LivingObject?, Vector3, Vector3, AIStateTypes)? Done;

        public override void SetActionFromServer(
            AIStateTypes state, LivingObject? livingObject, Vector3 forward, Vector3 position, AIStateTypes afterActionState) =>
            Done = (state, livingObject, forward, position, afterActionState);
    }

    /// <summary>The parts of the client that a connection needs, in a field and with a character.</summary>
    private sealed class Client : UITest
    {
        private const int Character = 3;

        public Client()
        {
            // The folder has to be set before the tables are built, since they are built there and
            // then loaded. Dispose deletes it again.
            AppFolders.Persistent = Directory.CreateTempSubdirectory().FullName;
            TableHelper.BuildTables([typeof(ClientConfigData)], AppFolders.Persistent, TableHelper.GetLocalizedTableDirectory());
            ClientConfigDataTable.instance.LoadPool();

            SceneObject game = new("Game");
            Network = game.Add<NetworkManager>();
            Connection = game.Add<DisconnectHandler>();
            game.Add<CharacterManager>();
            Scenes.Assume(new() { Type = SceneData.SceneType.Field });
            Step();
        }

        public NetworkManager Network { get; }
        public DisconnectHandler Connection { get; }
        public SceneManager Scene => Scenes;
        public ServerConnectState State => Connection.CurrentConnectState;

        /// <summary>Connects to a game server without a login.</summary>
        public void Enter(Peer game)
        {
            // The scenarios that begin with StartProcess don't set this; here the login is
            // skipped, so it is done by hand.
            Network.Enabled = true;
            Network.ConnectGameServer("127.0.0.1", game.Port);
            Until(() => State == ServerConnectState.GameServer_Connected, game);
            game.Send(new SC_ReconnectInfo { reconnectPass = "back" });
            // The password must have arrived before a test cuts the line, or the client would have
            // nothing to reconnect with.
            Until(() => Network.GameServerConnector!.Session!.ReconnectPass is not null, game);

            // This server leaves the first question open, which would lead to a message of its own.
            PacketLock<CS_InquiryUserInfo>.Unlock();
        }

        public void SelectCharacter()
        {
            CharacterManager.instance.CharacterObjectDataList.Value[Character] = new() { CharacterNumber = Character };
            CharacterManager.instance.SelectedCharacterNumber.Value = Character;
            PresetHandler.SetPresetIndex(0, forceUpdate: false);
        }

        /// <summary>
        /// The peers run on the same thread, just before the condition is checked. One that is not
        /// passed in handles nothing meanwhile, so its replies stay out.
        /// </summary>
        public void Until(Func<bool> condition, params Peer[] peers) => Await(() =>
        {
            foreach (var peer in peers)
                peer.Update();
            return condition();
        });

        public void Run(double seconds, params Peer[] peers)
        {
            var end = Clock.Time + seconds;
            Until(() => Clock.Time > end, peers);
        }

        public override void Dispose()
        {
            // The base class is cleaned up while the folder still exists; the files go last.
            base.Dispose();
            Directory.Delete(AppFolders.Persistent, recursive: true);
        }
    }
}
