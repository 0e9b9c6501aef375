/*
 * Pairs each type of mail packet from the server with the PacketFlow method that receives it; a
 * further reply is bound by a row whose type fits its handler.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void MailRows()
    {
        Row<SC_MailList>(PacketFlow.Recv_SC_MailList);
        Row<SC_MailRetrieve>(PacketFlow.Recv_SC_MailRetrieve);
        Row<SC_MailRetrieveArr>(PacketFlow.Recv_SC_MailRetrieveArr);
        Row<SC_MailArrived>(PacketFlow.Recv_SC_MailArrived);
        Row<SC_MailRewardList>(PacketFlow.Recv_SC_MailRewardList);
        Row<SC_MailSend>(PacketFlow.Recv_SC_MailSend);
        Row<SC_MailDeleteMessages>(PacketFlow.Recv_SC_MailDeleteMessages);
        Row<SC_MailBoxStatus>(PacketFlow.Recv_SC_MailBoxStatus);
    }
}
