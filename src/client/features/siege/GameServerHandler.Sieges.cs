namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void SiegeRows()
    {
        Row<SC_JoinSiegeVisitField>(PacketFlow_Siege.SC_JoinSiegeVisitField);
    }
}
