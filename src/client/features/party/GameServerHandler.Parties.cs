namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void PartyRows()
    {
        Row<SC_RequestSummonFriend>(PacketFlow.SC_RequestSummonFriend);
    }
}
