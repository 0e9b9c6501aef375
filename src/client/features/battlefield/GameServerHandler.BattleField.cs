/*
 * Ties four battlefield packet types to their receivers in PacketFlow_BattleField, so that each
 * incoming one reaches the method that takes its type.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void BattleFieldRows()
    {
        Row<SC_BattleFieldJoin>(PacketFlow_BattleField.Recv_SC_BattleFieldJoin);
        Row<SC_BattleFieldScoreBoard>(PacketFlow_BattleField.Recv_SC_BattleFieldScoreBoard);
        Row<SC_BattleFieldBossResult>(PacketFlow_BattleField.Recv_SC_BattleFieldBossResult);
        Row<SC_BattleFieldPlayResult>(PacketFlow_BattleField.Recv_SC_BattleFieldPlayResult);
    }
}
