/*
 * Binds the two dye messages of the server to their receivers in PacketFlow.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void DyeRows()
    {
        Row<SC_CharacterColorDye>(PacketFlow.Recv_SC_CharacterColorDye);
        Row<SC_CharacterCachedColorDye>(PacketFlow.Recv_SC_CharacterCachedColorDye);
    }
}
