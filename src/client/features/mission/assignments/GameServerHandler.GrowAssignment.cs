/*
 * Binds the two growth assignment packets, status and chapter completion, to their handlers in
 * PacketFlow_GrowAssignment.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void GrowAssignmentRows()
    {
        Row<SC_GrowAssignmentStatus>(PacketFlow_GrowAssignment.SC_GrowAssignmentStatus);
        Row<SC_GrowAssignmentChapterComplete>(PacketFlow_GrowAssignment.SC_GrowAssignmentChapterComplete);
    }
}
