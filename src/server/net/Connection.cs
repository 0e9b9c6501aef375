using BNLib;

namespace Server;

/// <summary>A client's connection. One that floods the server, or does not read what it is sent, is dropped.</summary>
internal sealed class Connection : Session
{
    private const int MostUnsentBytes = 4 << 20;
    private const int MostRequestsAtOnce = 2000;

    private int unsentBytes;
    private long round;
    private int requestsInRound;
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

    /// <summary>Counts a request among those that piled up for one round of the server. False when it is not to be handled.</summary>
    public bool Admit(long currentRound)
    {
        requestsInRound = round == currentRound ? requestsInRound + 1 : 1;
        round = currentRound;
        if (requestsInRound > MostRequestsAtOnce)
            Drop("floods the server");
        return !isDropped;
    }

    private void Drop(string why)
    {
        if (isDropped)
            return;
        isDropped = true;
        Engine.Log.Warning($"A client {why} and is disconnected.");
        Close();
        SessionActor.PushOnDisconnect(this);
    }
}
