/*
 * Plays the server's side on a loopback port that the system picks, so several peers can run next
 * to each other. A test registers its replies with Answer and then keeps calling Update to have
 * them given.
 */
namespace Tests.Net;

/// <summary>A server: what it receives is kept, and answered if the test said how.</summary>
public sealed class Peer : SessionActor, IDisposable
{
    private readonly CipheringListener listener = new();

    public Peer()
    {
        RegisterPacketReceiver<BN_CloseNetwork>((ushort)PredefineCommand.Close, (session, _) =>
        {
            if (HangsUp)
                session.Close();
        });
        Assert.True(listener.Start("127.0.0.1", 0, this, new PacketReceiver()));
    }

    /// <summary>When it is asked to.</summary>
    public bool HangsUp { get; init; } = true;

    public int Port => listener.Port;
    public List<Session> Accepted { get; } = [];
    public List<Packet> Received { get; } = [];

    public override void OnAccept(Session session) => Accepted.Add(session);

    public void Answer<T>(Action<Session> answer) where T : Packet, new() => Answer<T>((session, _) => answer(session));

    /// <summary>
    /// A throwaway instance supplies the Id, so the key can't differ from the one the packet type
    /// sends. The packet is recorded before the reply goes out, and a kind without an Answer
    /// doesn't reach Received.
    /// </summary>
    public void Answer<T>(Action<Session, T> answer) where T : Packet, new() =>
        RegisterPacketReceiver<T>(new T().Id, (session, packet) =>
        {
            Received.Add(packet);
            answer(session, (T)packet);
        });

    /// <summary>
    /// Sessions stay in the list after they close, so the last one is the connection made by the
    /// latest reconnect.
    /// </summary>
    public void Send(Packet packet) => Accepted[^1].Send(packet);

    public void HangUp() => Accepted[^1].Close();

    public void Dispose() => listener.Stop();
}
