using System.Net;
using System.Net.Sockets;

namespace BNLib;

/// <summary>Opens a session to a server, opens it again after a loss, and asks the server to close it.</summary>
public sealed class Connector
{
    private Session? _session;
    private SockRaw? _attempt;
    private string _ip = "";
    private int _port;

    public Session? Session => _session;

    /// <summary>Begins to connect; the actor hears how it ended, unless this returns false.</summary>
    public bool Start(string ip, int port, Session session, SessionActor actor, PacketReceiver packetReceiver, IEncryption? cipher)
    {
        _ip = ip;
        _port = port;
        session.Actor = actor;
        session.SetPacketReceiver(packetReceiver);
        session.Cipher = cipher;
        session.SessionConnType = SessionConnType.Connector;
        session.IsReconnecting = false;
        session.ReconnectKey = 0;
        session.ReconnectPass = null;
        Use(session);
        return Connect(ip, port);
    }

    /// <summary>Begins one attempt; exactly one result reaches the actor if this returns true.</summary>
    public bool Connect(string host, int port)
    {
        if (_session is not { } session || session.IsConnect())
            return false;

        var sock = new SockRaw();
        try
        {
            var address = System.Array.Find(Dns.GetHostAddresses(host), found => !found.IsIPv6LinkLocal);
            if (address is null || !sock.CreateSocket(address.AddressFamily))
                return false;
            _attempt = sock;
            session.BeginWait();
            new SockCallback(sock, attempt => CallbackConnect(session, attempt)).Connect(new IPEndPoint(address, port));
            return true;
        }
        catch (Exception e) when (e is SocketException or ArgumentException or InvalidOperationException)
        {
            sock.CloseSocket();
            session.EndWait();
            return false;
        }
    }

    public bool Reconnect()
    {
        if (_session is not { } session || session.IsConnect() || session.ReconnectPass is null || session.IsReconnecting)
            return false;
        session.Cipher = null;
        session.IsReconnecting = true;
        return session.IsReconnecting = Connect(_ip, _port);
    }

    /// <summary>Reconnects with a fresh session; what is still under way on the old one reaches nobody.</summary>
    public bool NewReconnect()
    {
        if (_session is { } old)
        {
            // The old one was reconnecting itself and got no passport: that attempt has failed.
            if (old is { IsReconnecting: true, Cipher: null } && old.IsConnect())
                SessionActor.PushOnConnect(old, SessionResult.Failed);
            old.Close();
            _attempt?.CloseSocket();

            var session = new Session
            {
                Actor = old.Actor,
                Cipher = old.Cipher,
                SessionConnType = old.SessionConnType,
                ReconnectKey = old.ReconnectKey,
                ReconnectPass = old.ReconnectPass,
            };
            session.SetPacketReceiver(old.PackReceiver!);
            Use(session);
        }
        return Reconnect();
    }

    /// <summary>Hangs up at once, also on a server that has not answered yet.</summary>
    public void Close()
    {
        _attempt?.CloseSocket();
        _session?.Close();
    }

    public void SendDisconnect()
    {
        if (_session?.Send(new BN_CloseNetwork()) ?? false)
            _session.BeginWait();
    }

    private void Use(Session session)
    {
        _session = session;
        session.Actor!.CurrentSession = session;
    }

    /// <summary>Ends the attempt for the session that began it, whichever is the current one by now.</summary>
    private static void CallbackConnect(Session session, SockCallback attempt)
    {
        if (attempt.SocketError == SocketError.Success && !session.IsConnect())
        {
            session.SetSock(attempt.Sock);
            if (session.Recv())
            {
                SessionActor.PushOnConnect(session, SessionResult.Success);
                return;
            }
        }
        attempt.Sock.CloseSocket();
        SessionActor.PushOnConnect(session, SessionResult.Failed);
    }
}
