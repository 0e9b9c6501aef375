/*
 * Ties each achievement packet from the game server to its handler in PacketFlow_Achieve; a new
 * packet type of this kind needs its own row here.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void AchieveRows()
    {
        Row<SC_TurnInit>(PacketFlow_Achieve.Recv_SC_TurnInit);
        Row<SC_TurnChange>(PacketFlow_Achieve.Recv_SC_TurnChange);
        Row<SC_AchieveInit>(PacketFlow_Achieve.Recv_SC_AchieveInit);
        Row<SC_AchieveProgress>(PacketFlow_Achieve.Recv_SC_AchieveProgress);
        Row<SC_AchieveDone>(PacketFlow_Achieve.Recv_SC_AchieveDone);
        Row<SC_AchieveComplete>(PacketFlow_Achieve.Recv_SC_AchieveComplete);
    }
}
