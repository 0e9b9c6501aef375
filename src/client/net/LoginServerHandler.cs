/// <summary>
/// The client's end of the line to the login server: proves the account, waits in the queue, and goes on to the game server that the
/// reply names once this line is closed.
/// </summary>
public sealed class LoginServerHandler : SessionActor
{
    // Where the last login leads to; nowhere when there was none or it was refused.
    private string? m_GameServerIp;
    private ushort m_GameServerPort;

    public LoginServerHandler()
    {
        RegisterPacketReceiver<SC_Login>(CSID.SC_Login, OnLogin);
        RegisterPacketReceiver<SC_LoginQueueRegister>(CSID.SC_LoginQueueRegister, OnQueue);
        RegisterPacketReceiver<SC_LoginQueueUpdate>(CSID.SC_LoginQueueUpdate, PacketFlow_Connection.Recv_SC_LoginQueueUpdate);
        RegisterPacketReceiver<SC_DomainGroupNotify>(CSID.SC_DomainGroupNotify, PacketFlow_Connection.Recv_SC_DomainGroupNotify);
    }

    public override void OnConnect(Session session, SessionResult eResult)
    {
        switch (eResult)
        {
            case SessionResult.PassportSuccess:
                m_GameServerIp = null;
                if (PlatformZelqo.ZelqoLoginSelected)
                    PacketFlow_Connection.Send_CS_LoginZelqo();
                else
                    PacketFlow_Connection.Send_CQ_LoginDebug();
                NetworkManager.instance.CancelOnLoginFail(isDeleteMessageBox: true);
                NetworkManager.instance.AwaitLogin();
                DisconnectHandler.instance.CurrentConnectState = ServerConnectState.LoginServer_Connected;
                break;
            case SessionResult.Failed:
                NetworkManager.instance.OnLoginFail();
                break;
        }
    }

    public override void OnDisconnect(Session session)
    {
        var wasWaiting = DisconnectHandler.instance.CurrentConnectState == ServerConnectState.LoginServer_Connected;
        DisconnectHandler.instance.CurrentConnectState = ServerConnectState.LoginServer_Disconnect;

        // After a refusal its own notice leads back to the intro, after a cancelled login the player is there already.
        var goesOn = m_GameServerIp is null ? !wasWaiting : ConnectToGameServer(m_GameServerIp);
        if (!goesOn)
            NetworkManager.instance.OnLoginFail();
    }

    /// <summary>However long it takes.</summary>
    private static void OnQueue(SC_LoginQueueRegister notice)
    {
        NetworkManager.instance.CancelOnLoginFail(isDeleteMessageBox: true);
        PacketFlow_Connection.Recv_SC_LoginQueueRegister(notice);
    }

    private void OnLogin(SC_Login reply)
    {
        SendDisconnect(NetworkManager.instance.LoginServerConnector);
        DisconnectHandler.instance.CurrentConnectState = ServerConnectState.LoginServer_TryDisconnect;
        m_GameServerIp = reply.eResult == E_RESULT.SUCCESSED ? reply.szIP : null;
        if (m_GameServerIp is null)
        {
            NetworkManager.instance.CancelOnLoginFail(isDeleteMessageBox: true);
            CloseQueue();
        }
        else
        {
            NetworkManager.instance.AwaitLogin();
        }
        m_GameServerPort = reply.wPort;
        PacketFlow_Connection.Recv_SA_Login(reply);
    }

    private bool ConnectToGameServer(string ip)
    {
        m_GameServerIp = null;
        var isConnecting = NetworkManager.instance.ConnectGameServer(ip, m_GameServerPort);
        CloseQueue();
        return isConnecting;
    }

    private static void CloseQueue()
    {
        if (PacketFlow.TryGetScreen<UI_ServerWait_Popup>(out var queue))
            queue.Close();
    }
}
