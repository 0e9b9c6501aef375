public sealed partial class FriendManager
{
    /// <summary>
    /// Brings numbers only. Entries of members who stay are reused with their details; new ones
    /// have just a number until the summary.
    /// </summary>
    public void OnSC_FriendMemberList(SC_FriendMemberList reply) => m_friends.ClearAndUpdate(reply.friendMemberReqArr);

    /// <summary>
    /// Fills in the details, adds entries for unlisted numbers, and sorts by last logout, latest
    /// first, so positions in the list can change.
    /// </summary>
    public void OnSC_FriendMemberListSummary(SC_FriendMemberListSummary reply) => m_friends.UpdateSummary(reply.charInfoSummaryArr);

    public void OnSC_FriendMemberListLive(SC_FriendMemberListLive reply) => m_friends.UpdateLive(reply.userInfoLiveArr);

    public void OnSC_FriendMemberRemove(SC_FriendMemberRemove reply) => m_friends.RemoveFriend(reply.charNo);

    public void OnSC_FriendReqList(SC_FriendReqList reply) => m_requests.ClearAndUpdate(reply.friendMemberReqArr);

    public void OnSC_FriendReqListSummary(SC_FriendReqListSummary reply) => m_requests.UpdateSummary(reply.charInfoSummaryArr);

    public void OnSC_FriendReqCancel(SC_FriendReqCancel reply) => m_requests.RemoveFriend(reply.charNo);

    public void OnSC_FriendReqRecvList(SC_FriendReqRecvList reply) => m_receivedRequests.ClearAndUpdate(reply.friendMemberReqArr);

    public void OnSC_FriendReqRecvListSummary(SC_FriendReqRecvListSummary reply) => m_receivedRequests.UpdateSummary(reply.charInfoSummaryArr);

    public void OnSC_FriendReqReject(SC_FriendReqReject reply) => m_receivedRequests.RemoveFriend(reply.charNo);

    public void OnSC_FriendSearchRecommend(SC_FriendSearchRecommend reply)
    {
        // UpdateSummary only adds and updates, so without this the former results would remain
        // among the new ones. Listeners hear two updates: one for the empty list, one for the
        // filled one.
        m_friendRecommends.Clear();
        m_friendRecommends.UpdateSummary(reply.infoSummaryArr);
    }

    public void OnSC_FriendSearch(SC_FriendSearch reply)
    {
        m_friendRecommends.Clear();
        m_friendRecommends.UpdateFriend(reply.infoSummary);
        // UpdateFriend raises no event by itself, so the found character would not be shown
        // without this call.
        m_friendRecommends.CallOnUpdate();
    }

    public void OnSC_FriendReqReg(SC_FriendReqReg reply)
    {
        // Somebody who has just been asked is no longer offered among the search results.
        m_friendRecommends.RemoveFriend(reply.friendMemberReq.charNo);
        // The reply may belong to a request that did not go through Ask; then the numbers differ,
        // or nothing is kept, and nobody is told here.
        if (m_asked is var (number, announce) && number == reply.friendMemberReq.charNo)
        {
            // Emptied before the call, so that an announcement which asks somebody else does not
            // lose its own entry.
            m_asked = null;
            announce();
        }
        // The new request is not added locally; it shows up once the list of sent requests has
        // been fetched.
        PacketFlow_Friend.Send_CS_FriendReqList();
    }

    public void OnSC_FriendReqAccept(SC_FriendReqAccept reply)
    {
        m_receivedRequests.RemoveFriend(reply.friendMember.charNo);
        AddFriend(reply.friendMember, static friend => UI_BMessageBox.Show(TextEnum.FriendManager_100018.Text(friend.CharacterNick)));
    }

    public void OnSC_FriendActionDelivery(SC_FriendActionDelivery notice)
    {
        var other = notice.reqFriendMember;
        // An action without a case, such as NONE, changes nothing.
        switch (notice.action)
        {
            case E_FRIEND_ACTION_DELIVERY.REQ_REG:
                // The entry goes in with its number only, so the count and the red dot react
                // before the name is known.
                m_receivedRequests.Add(other);
                ProcessFriendRequested(other);
                break;
            case E_FRIEND_ACTION_DELIVERY.REQ_CANCEL:
                m_receivedRequests.RemoveFriend(other.charNo);
                break;
            case E_FRIEND_ACTION_DELIVERY.REQ_ACCEPT:
                // The accepted request leaves the sent ones before the same character joins the
                // friends.
                m_requests.RemoveFriend(other.charNo);
                AddFriend(other, static friend =>
                {
                    ChatManager.instance.Recv_SC_ChatMessage_System(friend.CharacterNick + TextEnum.MESSAGE_UI_TargetStatus_06.Text());
                    OnFriendRequestAccepted.DoEach(friend);
                });
                break;
            case E_FRIEND_ACTION_DELIVERY.REQ_REJECT:
                m_requests.RemoveFriend(other.charNo);
                // Listeners get the member from the notice, since the entry with the name has just
                // been removed.
                OnFriendRequestRejected.DoEach(other);
                break;
            case E_FRIEND_ACTION_DELIVERY.MEMBER_REMOVE:
                m_friends.RemoveFriend(other.charNo);
                break;
        }
    }

    private static void Once(XAction<E_RESULT> source, Action<E_RESULT> listener)
    {
        source.Add(Hear);

        void Hear(E_RESULT result)
        {
            // Removed before the listener runs, so a listener that causes the same event again is
            // not called twice. It hears the next event, whichever request caused it.
            source.Remove(Hear);
            listener(result);
        }
    }

    /// <summary>The message carries no name: the list is fetched for it.</summary>
    private void AddFriend(FriendMemberInfo member, Action<FriendInformation> announce)
    {
        m_friends.Add(member);
        // Forcing skips the spacing between friend lists, but not the lock: while a list is
        // awaited, nothing more is sent and the listener below hears that reply.
        PacketFlow_Friend.Send_CS_FriendMemberList(bForce: true);
        Once(PacketFlow_Friend.OnUpdateFriendMemberListSummary, result =>
        {
            // The list has been replaced and sorted meanwhile, so the friend is looked up again by
            // number. On any other result, or if he is missing, nothing is announced.
            if (result == E_RESULT.SUCCESSED && GetFriendInfoByCharacterNumber(member.charNo) is { } friend)
                announce(friend);
        });
    }

    /// <summary>The notice carries no name: the list is fetched for it.</summary>
    private void ProcessFriendRequested(FriendMemberInfo member)
    {
        // In other scenes the request stays in the list with its number only, and neither a fetch
        // nor a message follows.
        if (!SceneManager.instance.IsBattleServerUseScene())
            return;

        PacketFlow_Friend.Send_CS_FriendReqRecvList();
        Once(PacketFlow_Friend.OnUpdateFriendRequestedList, result =>
        {
            if (result != E_RESULT.SUCCESSED)
            {
                UI_BMessageBox.Show(result.ToString());
            }
            else if (GetReceivedRequestFriendByCharacterNumber(member.charNo) is { } requester)
            {
                ChatManager.instance.Recv_SC_ChatMessage_System(requester.CharacterNick + TextEnum.FriendManager_12000006.Text());
                OnFriendRequested.DoEach(member);
            }
        });
    }
}
