/*
 * Ties each story packet type to the PacketFlow_Story method that receives it, one Row each.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void StoryRows()
    {
        Row<SC_StoryInit>(PacketFlow_Story.Recv_SC_StoryInit);
        Row<SC_StoryComplete>(PacketFlow_Story.Recv_SC_StoryComplete);
        Row<SC_StoryReward>(PacketFlow_Story.Recv_SC_StoryReward);
    }
}
