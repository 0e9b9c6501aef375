using BNLib;

namespace Server;

/// <summary>
/// A client's connection. So that nobody holds up the others, only some of its requests are handled in each round of the server.
/// One that floods the server, or does not read what it is sent, is dropped.
/// </summary>
internal sealed class Connection : Session
{
    private const int MostUnsentBytes = 4 << 20;
    private const int MostWaitingRequests = 2000, RequestsPerRound = 20;

    private readonly Queue<(Action<Connection, Packet> Handle, Packet Request)> waiting = new();
    private int unsentBytes;
    private int handledInRound;
    private volatile bool isDropped;

    /// <summary>Null until the login.</summary>
    public Player? Player { get; set; }

    public override bool Send(Packet packet)
    {
        if (Interlocked.Add(ref unsentBytes, Packet.GetHeaderSize() + ((packet as Frame)?.BodySize ?? 0)) > MostUnsentBytes)
            Drop("does not read");
        return !isDropped && base.Send(packet);
    }

    public void CountSent(int bytes) => Interlocked.Add(ref unsentBytes, -bytes);

    public bool HasWaitingRequests => waiting.Count > 0;

    public void BeginRound()
    {
        handledInRound = 0;
        HandleWaiting();
    }

    /// <summary>Handles the request in its turn.</summary>
    public void Take(Action<Connection, Packet> handle, Packet request)
    {
        if (isDropped)
            return;
        waiting.Enqueue((handle, request));
        if (waiting.Count > MostWaitingRequests)
            Drop("floods the server");
        HandleWaiting();
    }

    private void HandleWaiting()
    {
        while (!isDropped && handledInRound < RequestsPerRound && waiting.TryDequeue(out var next))
        {
            handledInRound++;
            next.Handle(this, next.Request);
        }
    }

    private void Drop(string why)
    {
        if (isDropped)
            return;
        isDropped = true;
        waiting.Clear();
        Engine.Log.Warning($"A client {why} and is disconnected.");
        Close();
        SessionActor.PushOnDisconnect(this);
    }
}
