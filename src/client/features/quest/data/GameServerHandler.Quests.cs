/*
 * Ties each quest message from the server to the PacketFlow method that handles it. To hook up
 * another message, give it a row here and a handler there.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void QuestRows()
    {
        Row<SC_QuestInfos>(PacketFlow.Recv_SC_QuestInfos);
        Row<SC_QuestCancel>(PacketFlow.Recv_SC_QuestCancel);
        Row<SC_QuestAccept>(PacketFlow.Recv_SC_QuestAccept);
        Row<SC_QuestProgress>(PacketFlow.Recv_SC_QuestProgress);
        Row<SC_QuestComplete>(PacketFlow.Recv_SC_QuestComplete);
        Row<SC_QuestCompleteReward>(PacketFlow.Recv_SC_QuestCompleteReward);
        Row<SC_QuestCompleted>(PacketFlow.Recv_SC_QuestCompleted);
        Row<SC_QuestAcceptableDaily>(PacketFlow.Recv_SC_QuestAcceptableDaily);
        Row<SC_QuestHint>(PacketFlow.SC_QuestHint);
    }
}
