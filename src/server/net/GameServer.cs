using System.Diagnostics;
using BNLib;

namespace Server;

/// <summary>Hands each request to its feature, in a transaction of its own. What no feature takes, or fails in one, is refused.</summary>
internal sealed class GameServer : Service
{
    /// <summary>A client that hears nothing for ten seconds takes the connection for dead.</summary>
    private static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(3);

    private readonly World world;
    private readonly HashSet<CSID> unknownRequests = [];
    private readonly Stopwatch sincePing = Stopwatch.StartNew();
    private DateTime lastPing;

    public GameServer(World world)
    {
        this.world = world;
        RegisterPacketReceiver<PacketPong>((ushort)PredefineCommand.Pong, Limited((connection, _) => connection.Send(new PacketPongAck())));
        foreach (var id in Enum.GetValues<CSID>().Where(id => id.ToString().StartsWith("CS_", StringComparison.Ordinal)))
        {
            if (world.Routes.TryGetValue(id, out var route))
                route.Register(this, id, Limited((connection, request) => Handle(route, connection, request)));
            else
                RegisterPacketReceiver<UnreadRequest>(id, Limited((connection, _) => RefuseUnknown(connection, id)));
        }
    }

    public override void RunRound()
    {
        base.RunRound();
        // The client lives by real time, or in step with a clock that a test moves.
        if (sincePing.Elapsed < PingInterval && world.Clock.Now - lastPing < PingInterval)
            return;
        sincePing.Restart();
        lastPing = world.Clock.Now;
        foreach (var player in world.Players)
            player.Connection.Send(new PacketPing());
    }

    public override void OnDisconnect(Session session)
    {
        var connection = (Connection)session;
        connection.Player?.HasLostConnection = true;
        world.TryTransact(() => world.Get<Logins>().LogOut(connection));
    }

    private void Handle(Route route, Connection connection, Packet request)
    {
        var isHandled = false;
        world.DrawFor((CSID)request.Id);
        if (!world.TryTransact(() => isHandled = route.TryHandle(connection, request)) || !isHandled)
            Refuse(connection, (CSID)request.Id);
        world.DrawFor(default);
    }

    private void RefuseUnknown(Connection connection, CSID request)
    {
        if (unknownRequests.Add(request))
            Engine.Log.Info($"{request} is not known to this server");
        Refuse(connection, request);
    }

    private static void Refuse(Connection connection, CSID request)
    {
        if (Refusals.For(request) is { } reply)
            connection.Send(Frame.Of(reply));
    }

    private sealed class UnreadRequest() : Packet(default(ushort));
}
