/*
 * Binds two infiltration messages from the server to their handlers in PacketFlow_Infiltration, by
 * message type.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void InfiltrationRows()
    {
        Row<SC_InfiltrationStartForParty>(PacketFlow_Infiltration.SC_InfiltrationStartForParty);
        Row<SC_InfiltrationQuestProgress>(PacketFlow_Infiltration.SC_InfiltrationQuestProgress);
    }
}
