using BNLib;

namespace Server;

/// <summary>Leads one kind of request to its handler.</summary>
internal abstract class Route
{
    /// <summary>Tells the actor as which class to read the request.</summary>
    public abstract void Register(SessionActor actor, CSID id, PacketHandler receiver);

    /// <summary>False when the sender is in no state to ask this.</summary>
    public abstract bool TryHandle(Connection connection, Packet request);
}

internal sealed class Route<TSender, T>(Func<Connection, TSender?> senderOf, Action<TSender, T> handle) : Route
    where TSender : class where T : Packet, new()
{
    public override void Register(SessionActor actor, CSID id, PacketHandler receiver) => actor.RegisterPacketReceiver<T>(id, receiver);

    public override bool TryHandle(Connection connection, Packet request)
    {
        if (senderOf(connection) is not { } sender)
            return false;
        handle(sender, (T)request);
        return true;
    }
}
