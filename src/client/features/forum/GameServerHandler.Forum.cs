/*
 * Routes the SC_ForumCharacterToken packet to PacketFlow, which stores the key in
 * GameApp.ForumKey.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ForumRows() => Row<SC_ForumCharacterToken>(PacketFlow.Recv_SC_ForumCharacterToken);
}
