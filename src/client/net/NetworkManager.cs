using BNetwork;
using Engine;

/// <summary>
/// Owns the client's two connections: the one to the login server, which lasts until that has named a game server, and the one to
/// the game server, which carries all play. What arrives on them is handled from here, once a frame.
/// </summary>
public sealed partial class NetworkManager : SingletonBehaviour<NetworkManager>
{
    private const float DefaultLoginWaitTime = 10;

    private readonly LoginServerHandler m_SessionActorLoginServer = new();
    private readonly GameServerHandler m_SessionActorGameServer = new();
    private Connector? m_LoginServerConnector;
    private Connector? m_GameServerConnector;
    private UI_BMessageBox? m_UIBMessageBox;

    /// <summary>The player's device put the game to sleep.</summary>
    public event Action? OnSuspend;
    public event Action? OnResume;

    /// <summary>Where the character goes once the present game server has hung up; empty when it stays.</summary>
    public static ServerInfomation ChangeServerInfo { get; set; }

    public ServerTime serverTime { get; } = new();
    public Connector? LoginServerConnector => m_LoginServerConnector;
    public Connector? GameServerConnector => m_GameServerConnector;
    public static DateTime ServerNow => GetCurrentServerTime(useUnscaledTime: true, useCheatableTime: false);

    /// <summary>From now to an epoch second of the server.</summary>
    public static float SecondsUntil(int epochTime) => (float)instance.serverTime.CalcRemainTime(epochTime).TotalSeconds;

    /// <summary>The server's clock; the device's as long as there is no network.</summary>
    public static DateTime GetCurrentServerTime(bool useUnscaledTime, bool useCheatableTime) =>
        instance is var network && network.Exists()
            ? network.serverTime.GetCurrentTime(useUnscaledTime, useCheatableTime)
            : DeviceClock.Now;

    /// <summary>Begins to log in; false when the server cannot even be looked for.</summary>
    public bool StartProcess(string ip, int port)
    {
        if (!Connect(ref m_LoginServerConnector, ip, port, m_SessionActorLoginServer))
            return false;

        Enabled = true;
        AwaitLogin();
        return true;
    }

    /// <summary>Gives the login server time for its next answer.</summary>
    public void AwaitLogin()
    {
        CancelTimer(OnLoginFail);
        After(ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.LoginWaitTime, DefaultLoginWaitTime), OnLoginFail);
    }

    public bool ConnectGameServer(string host, int port) => Connect(ref m_GameServerConnector, host, port, m_SessionActorGameServer);

    public bool ReconnectGameServer() => m_GameServerConnector?.NewReconnect() ?? false;

    /// <summary>Closes the line to the game server at once.</summary>
    /// <param name="tryReconnect">Handle it as a lost line.</param>
    public void ShutdownGameServer(bool tryReconnect)
    {
        if (m_GameServerConnector?.Session is not { } session)
            return;
        if (tryReconnect)
            SessionActor.PushOnDisconnect(session);
        session.Close();
    }

    public void SendToLoginServer(Packet packet) => Send(m_LoginServerConnector, packet);

    /// <summary>False when there is no line, or none that is enciphered yet; the message is lost then.</summary>
    public bool SendToGameServer(Packet packet) => Send(m_GameServerConnector, packet);

    /// <summary>Sends now, or as soon as the host has let the player in. If it does not, the message is dropped.</summary>
    public void SendToGameServerHostLoadComplete(Packet packet)
    {
        if (m_GameServerConnector is null)
            return;
        if (ClientLoading.isHostLoadComplete)
        {
            SendToGameServer(packet);
            return;
        }
        ClientLoading.On_SC_HostLoadingComplete.Add(result =>
        {
            if (result == E_RESULT.SUCCESSED)
                SendToGameServer(packet);
        });
    }

    /// <summary>Asks both servers to hang up.</summary>
    public void Disconnect()
    {
        DisconnectLoginServer();
        DisconnectGameServer();
    }

    public void DisconnectLoginServer() => m_LoginServerConnector?.SendDisconnect();

    public void DisconnectGameServer() => m_GameServerConnector?.SendDisconnect();

    /// <summary>Tells the player that the servers do not let him in, and leads him back to the intro.</summary>
    public void OnLoginFail()
    {
        if (!m_UIBMessageBox.Exists())
        {
            m_UIBMessageBox = UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.LoginServer_fail_Msg);
            m_UIBMessageBox.WhenClosed(static _ => UtilCode.GoIntro());
        }
        CancelOnLoginFail(isDeleteMessageBox: false);
    }

    /// <summary>The login server has answered, or nobody waits for it any more.</summary>
    public void CancelOnLoginFail(bool isDeleteMessageBox)
    {
        CancelTimer(OnLoginFail);
        if (isDeleteMessageBox && m_UIBMessageBox.Exists())
            UIManager.instance.Delete(m_UIBMessageBox.uiFrame);
    }

    /// <summary>There is nothing to do in a frame before the first login.</summary>
    protected override void WhenCreated() => Enabled = false;

    protected override void EachFrame()
    {
        m_SessionActorLoginServer.Update();
        m_SessionActorGameServer.Update();
        RetireOneLock();
    }

    /// <summary>A server that was still being called, or has not enciphered the line yet, could not be asked to hang up.</summary>
    protected override void WhenDestroyed()
    {
        m_LoginServerConnector?.Close();
        m_GameServerConnector?.Close();
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused)
        {
            m_SessionActorGameServer.SetSuspend();
            m_SessionActorLoginServer.SetSuspend();
            OnSuspend.RaiseEach();
        }
        else
        {
            m_SessionActorGameServer.SetResume();
            m_SessionActorLoginServer.SetResume();
            OnResume.RaiseEach();
        }
    }

    private static bool Send(Connector? connector, Packet packet)
    {
        if (connector?.Session is not { } session)
            return false;

        // Once it is on its way, it may be used for another message.
        Debug.LogPacket(packet, fromServer: false);
        ReplyIntents.Note(packet);
        LostQuestions.Note(packet);
        return session.Send(packet);
    }

    /// <summary>A new connector takes the place of the last, whose line nobody listens to any more.</summary>
    private static bool Connect(ref Connector? connector, string host, int port, SessionActor actor)
    {
        connector?.Close();
        connector = new Connector();
        return connector.Start(host, port, new Session(), actor, new PacketReceiver(), null);
    }
}
