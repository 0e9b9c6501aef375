/*
 * Ties each friend message from the server to its receiver in PacketFlow_Friend, which checks the
 * result and passes the data on to FriendManager. A new message of this kind needs a row here as
 * well as a receiver that takes its type.
 */
namespace BNetwork;

public sealed partial class GameServerHandler
{
    [PacketRows]
    private void FriendRows()
    {
        Row<SC_FriendSearch>(PacketFlow_Friend.Recv_SC_FriendSearch);
        Row<SC_FriendSearchRecommend>(PacketFlow_Friend.Recv_SC_FriendSearchRecommend);
        Row<SC_FriendReqList>(PacketFlow_Friend.Recv_SC_FriendReqList);
        Row<SC_FriendReqListSummary>(PacketFlow_Friend.Recv_SC_FriendReqListSummary);
        Row<SC_FriendReqReg>(PacketFlow_Friend.Recv_SC_FriendReqReg);
        Row<SC_FriendReqCancel>(PacketFlow_Friend.Recv_SC_FriendReqCancel);
        Row<SC_FriendReqRecvList>(PacketFlow_Friend.Recv_SC_FriendReqRecvList);
        Row<SC_FriendReqRecvListSummary>(PacketFlow_Friend.Recv_SC_FriendReqRecvListSummary);
        Row<SC_FriendReqAccept>(PacketFlow_Friend.Recv_SC_FriendReqAccept);
        Row<SC_FriendReqReject>(PacketFlow_Friend.Recv_SC_FriendReqReject);
        Row<SC_FriendMemberList>(PacketFlow_Friend.Recv_SC_FriendMemberList);
        Row<SC_FriendMemberListSummary>(PacketFlow_Friend.Recv_SC_FriendMemberListSummary);
        Row<SC_FriendMemberListLive>(PacketFlow_Friend.Recv_SC_FriendMemberListLive);
        Row<SC_FriendMemberRemove>(PacketFlow_Friend.Recv_SC_FriendMemberRemove);
        // A notice of what somebody else did: it carries no result to check and ends no wait.
        Row<SC_FriendActionDelivery>(PacketFlow_Friend.Recv_SC_FriendActionDelivery);
    }
}
