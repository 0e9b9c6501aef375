using System.Net;
using System.Net.Sockets;

namespace BNLib;

/// <summary>Accepts connections and greets each with its passport. Who starts one supplies the cipher in <see cref="CreateNewSession"/>.</summary>
public class Listener<SessionType> where SessionType : Session, new()
{
    private SockRaw? _sock;
    private SessionActor? _actor;
    private PacketReceiver? _packetReceiver;
    private string _ip = "";
    private int _port;

    /// <summary>The port that it listens on, also when it was started with 0 for any free one.</summary>
    public int Port => _port;

    /// <summary>Listens on <paramref name="ip"/>, or on every IPv4 address when it is empty.</summary>
    public bool Start(string ip, int port, SessionActor actor, PacketReceiver packetReceiver)
    {
        _ip = ip;
        _port = port;
        _actor = actor;
        _packetReceiver = packetReceiver;

        var sock = new SockRaw();
        try
        {
            sock.CreateSocket(AddressFamily.InterNetwork);
            sock.Sock!.Bind(new IPEndPoint(_ip.Length == 0 ? IPAddress.Any : IPAddress.Parse(_ip), _port));
            sock.Sock.Listen(int.MaxValue);
            _port = ((IPEndPoint)sock.Sock.LocalEndPoint!).Port;
            _sock = sock;
            new SockCallback(sock, CallbackAccept).Accept();
            return true;
        }
        catch (Exception e) when (e is SocketException or FormatException or ArgumentException or InvalidOperationException)
        {
            sock.CloseSocket();
            return false;
        }
    }

    /// <summary>Accepts no more; the sessions stay open.</summary>
    public void Stop() => _sock?.CloseSocket();

    protected virtual SessionType CreateNewSession(SockRaw newSock)
    {
        var session = new SessionType { Actor = _actor, SessionConnType = SessionConnType.Connection };
        session.SetPacketReceiver(_packetReceiver!);
        session.SetSock(newSock);
        return session;
    }

    private void CallbackAccept(SockCallback ar)
    {
        try
        {
            if (ar is { SocketError: SocketError.Success, AcceptSocket: { } accepted })
                Greet(new SockRaw(accepted));
        }
        catch (Exception e)
        {
            CrashReporter.instance.LogException(e);
        }

        try
        {
            if (ar.Sock.Sock is not null)
                ar.Accept();
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException)
        {
            // Stopped meanwhile.
        }
    }

    /// <summary>The passport goes out first, and the actor knows the session before any message of it can arrive.</summary>
    private void Greet(SockRaw sock)
    {
        var session = CreateNewSession(sock);
        if (session.Cipher is { } cipher)
        {
            var passport = new SN_Passport();
            cipher.MakeKeyPassport(out passport.cipher, out passport.data);
            session.Send(passport);
        }
        _actor!.OnAccept(session);
        if (!session.Recv())
            SessionActor.PushOnDisconnect(session);
    }
}
