using BNLib;

namespace Server;

/// <summary>Listens on a port, gives every connection a cipher of its own, and keeps each within its limits.</summary>
internal abstract class Service : SessionActor, IDisposable
{
    private readonly CipheringListener listener = new();

    /// <summary>Whose requests this round has handled, or has still to handle.</summary>
    private readonly HashSet<Connection> active = [];

    public int Port => listener.Port;

    /// <exception cref="IOException">The port is taken.</exception>
    public void Listen(int port)
    {
        if (!listener.Start(LocalServer.Address, port, this, new PacketReceiver()))
            throw new IOException($"Port {port} is taken.");
    }

    public bool HasWaitingRequests => active.Any(connection => connection.HasWaitingRequests);

    /// <summary>Handles what has arrived since the last round.</summary>
    public virtual void RunRound()
    {
        foreach (var connection in active)
            connection.BeginRound();
        active.RemoveWhere(connection => !connection.HasWaitingRequests);
        Update();
    }

    public override void OnSend(Session session, ushort packetId, int transferred) => ((Connection)session).CountSent(transferred);

    public void Dispose() => listener.StopAndHangUp();

    protected PacketHandler Limited(Action<Connection, Packet> handle) => (session, request) =>
    {
        var connection = (Connection)session;
        active.Add(connection);
        connection.Take(handle, request);
    };

    private sealed class CipheringListener : Listener<Connection>
    {
        private readonly List<Connection> connections = [];

        public void StopAndHangUp()
        {
            Stop();
            lock (connections)
                connections.ForEach(connection => connection.Close());
        }

        protected override Connection CreateNewSession(SockRaw newSock)
        {
            var connection = base.CreateNewSession(newSock);
            connection.Cipher = new NewXorEncryption();
            lock (connections)
            {
                connections.RemoveAll(earlier => !earlier.IsConnect());
                connections.Add(connection);
            }
            return connection;
        }
    }
}
