/*
 * Ties the packets about conflicts and holy wars to the static methods of PacketFlow_Conflict that
 * receive them. Each row pairs one packet type with one method; the handling itself stays out of
 * this class.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void ConflictRows()
    {
        Row<SC_ConflictFieldNoti>(PacketFlow_Conflict.Recv_SC_ConflictFieldNoti);
        // A conflict's end comes in two packets: this one has no reward fields, while the next
        // adds rewardResult and rewards, so each has its own receiver.
        Row<SC_ConflictFieldJoinResult>(PacketFlow_Conflict.Recv_SC_ConflictFieldJoinResult);
        Row<SC_ConflictFieldResult>(PacketFlow_Conflict.Recv_SC_ConflictFieldResult);
        Row<SC_ConflictFieldList>(PacketFlow_Conflict.Recv_SC_ConflictFieldList);
        Row<SC_ConflictFuncActionCmd>(PacketFlow_Conflict.Recv_SC_ConflictFuncActionCmdResponse);
        Row<SC_ConflictFieldPrepareResurrection>(PacketFlow_Conflict.Recv_SC_ConflictFieldPrepareResurrection);
        Row<SC_ConflictFieldPrepareMapNpcBuff>(PacketFlow_Conflict.Recv_SC_ConflictFieldPrepareMapNpcBuff);
        Row<SC_ConflictPlayEvent>(PacketFlow_Conflict.Recv_SC_ConflictPlayEvent);
        Row<SC_HolyWarMatchingStart>(PacketFlow_Conflict.Recv_SC_HolyWarMatchingStart);
        Row<SC_HolyWarMatchingResult>(PacketFlow_Conflict.Recv_SC_HolyWarMatchingResult);
        Row<SC_HolyWarInvite>(PacketFlow_Conflict.Recv_SC_HolyWarInvite);
        Row<SC_HolyWarJoin>(PacketFlow_Conflict.Recv_SC_HolyWarJoin);
        Row<SC_HolyDungeonOpenInfo>(PacketFlow_Conflict.Recv_SC_HolyDungeonOpenInfo);
    }
}
