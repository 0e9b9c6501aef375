namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ActorRows()
    {
        Row<SC_ActorSpawn>(PacketFlow_Actor.SC_ActorSpawned);
        Row<SC_ActorRemove>(PacketFlow_Actor.SC_ActorRemove);
        PacketPool.RegisterPooledPacket<CS_CharacterMove>();
        PacketPool.RegisterPooledPacket<SC_ActorMove>();
        Row<SC_CharacterMove>(PacketFlow.Recv_HN_CharacterMove);
        PooledRow<SC_ActorMove>(PacketFlow_Actor.SC_ActorMove);
    }
}
