using System.Net;
using System.Net.Sockets;

namespace Tests.Net;

/// <summary>Carries one number; from 10000 on ids belong to the game.</summary>
internal sealed class Number() : Packet(10000)
{
    public int value;

    public override void SerializeBody(Serializer se) => se.Serialize(ref value);
}

/// <summary>Writes down what reaches the game's side of a connection.</summary>
internal class RecordingActor : SessionActor
{
    public readonly List<string> Events = [];
    public readonly List<int> Numbers = [];

    public RecordingActor() => RegisterPacketReceiver<Number>(10000, (_, pkt) => Numbers.Add(((Number)pkt).value));

    public override void OnConnect(Session session, SessionResult eResult) => Events.Add(eResult.ToString());
    public override void OnDisconnect(Session session) => Events.Add("Disconnect");
    public override void OnPongAck(Session session, double latency) => Events.Add("PongAck");

    public int Count(string name) => Events.Count(item => item == name);

    /// <summary>Runs frames until the condition holds; what never comes fails the test.</summary>
    public void UpdateUntil(Func<bool> condition, params SessionActor[] others)
    {
        var isOver = SpinWait.SpinUntil(() =>
        {
            foreach (var actor in (SessionActor[])[this, .. others])
                actor.Update();
            return condition();
        }, TimeSpan.FromSeconds(30));
        Assert.True(isOver, $"Got only {string.Join(", ", Events)} and {Numbers.Count} numbers");
    }
}

/// <summary>The server's side of a connection, as the local server has it too.</summary>
internal sealed class ServerActor : RecordingActor
{
    public readonly List<Session> Accepted = [];

    public ServerActor() =>
        RegisterPacketReceiver<PacketPong>((ushort)PredefineCommand.Pong, (session, _) => session.Send(new PacketPongAck()));

    public override void OnAccept(Session session)
    {
        lock (Accepted)
            Accepted.Add(session);
    }
}

internal sealed class CipheringListener : Listener<Session>
{
    protected override Session CreateNewSession(SockRaw newSock)
    {
        var session = base.CreateNewSession(newSock);
        session.Cipher = new NewXorEncryption();
        return session;
    }
}

/// <summary>A server that sends the bytes it is told, to see what a client makes of them.</summary>
internal sealed class RawServer : IDisposable
{
    private readonly Socket listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);

    public RawServer()
    {
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        listener.Listen();
    }

    public int Port => ((IPEndPoint)listener.LocalEndPoint!).Port;

    public Socket Accept() => listener.Accept();

    public void Dispose() => listener.Dispose();
}
