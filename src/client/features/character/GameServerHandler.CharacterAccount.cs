/*
 * Ties the packets about a character's renaming and usage status to their handlers in PacketFlow.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void CharacterAccountRows()
    {
        Row<SC_CharacterNickChange>(PacketFlow.Recv_SC_CharacterNickChange);
        Row<SC_CharacterUsageStatus>(PacketFlow.SC_CharacterUsageStatus);
    }
}
