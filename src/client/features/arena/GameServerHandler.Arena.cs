namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ArenaRows() => Row<SC_ChangeTierIconShowType>(PacketFlow.SC_ChangeTierIconShowType);
}
