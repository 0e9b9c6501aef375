/*
 * Registers the movement packets: two types are pooled, and the two received ones are bound to
 * their PacketFlow handlers.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void MoveRows()
    {
        PacketPool.RegisterPooledPacket<CS_CharacterMove>();
        PacketPool.RegisterPooledPacket<SC_ActorMove>();
        Row<SC_CharacterMove>(PacketFlow.Recv_HN_CharacterMove);
        PooledRow<SC_ActorMove>(PacketFlow_Actor.SC_ActorMove);
    }
}
