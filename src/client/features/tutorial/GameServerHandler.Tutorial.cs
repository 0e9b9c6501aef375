/*
 * Routes the two tutorial packets from the game server to their PacketFlow handlers.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void TutorialRows()
    {
        Row<SC_TutorialList>(PacketFlow.SC_TutorialList);
        Row<SC_TutorialComplete>(PacketFlow.SC_TutorialComplete);
    }
}
