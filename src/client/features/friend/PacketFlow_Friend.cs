/*
 * Sends the friend requests to the game server and receives the replies. TrySend locks by packet
 * type, so a second request of one kind is refused until a reply unlocks it; for the lists that is
 * the summary, not the numbers before it. Receivers check the result, let FriendManager change its
 * lists, and then raise the events here, so listeners find the lists up to date. The friend list
 * also has a minimum spacing, and can be held back once while a character is being selected. Both
 * kinds of search share the spacing kept by FriendManager.
 */
using Engine;

/// <summary>Requests about friends, and their replies. A list comes as numbers first; its summary follows and ends the wait.</summary>
public static partial class PacketFlow_Friend
{
    /// <summary>
    /// In seconds, like the clock to which it is added.
    /// </summary>
    private const float FriendListSpacing = 10;

    /// <summary>In real time; a forced request does not wait for it.</summary>
    public static float NextFriendListRequestableTime { get; set; }

    /// <summary>A character is being selected: the next friend list is held in <see cref="onRecv_SC_FriendMemberList"/>.</summary>
    public static bool isCall_SC_FriendMemberList { get; set; }

    /// <summary>
    /// Whoever sets the flag above has to run this later to apply the held list. ApplyFriendList
    /// empties it.
    /// </summary>
    public static Action? onRecv_SC_FriendMemberList { get; set; }

    /// <summary>
    /// Raised for failures too, unlike OnFriendRequestedAccept, which is raised on success only.
    /// </summary>
    public static XAction<E_RESULT> OnFriendReqReg { get; } = new();
    public static XAction<E_RESULT> OnFriendRequestedAccept { get; } = new();
    public static XAction<E_RESULT> OnUpdateFriendRequestedList { get; } = new();
    public static XAction<E_RESULT> OnUpdateFriendMemberList { get; } = new();
    public static XAction<E_RESULT> OnUpdateFriendMemberListSummary { get; } = new();

    private static FriendManager Friends => FriendManager.instance;

    public static bool Send_CS_FriendMemberList(bool bForce)
    {
        var now = (float)Clock.RealTime;
        // A list sent at 100 sets the next time to 110: a call at 110 is refused, one at 110.5
        // goes out. The time is checked first, so a refusal for spacing leaves the lock alone.
        if ((!bForce && NextFriendListRequestableTime >= now) || !TrySend(new CS_FriendMemberList()))
            return false;
        // Moved on only after a request has gone out, forced ones included, so a refused call does
        // not lengthen the wait.
        NextFriendListRequestableTime = now + FriendListSpacing;
        return true;
    }

    public static void Send_CS_FriendReqList() => TrySend(new CS_FriendReqList());

    public static void Send_CS_FriendReqRecvList() => TrySend(new CS_FriendReqRecvList());

    public static void Send_CS_FriendSearch(string name) => Search(new CS_FriendSearch { charNick = name });

    public static void Send_CS_FriendSearchRecommend() => Search(new CS_FriendSearchRecommend());

    public static bool Send_CS_FriendReqReg(long charNo)
    {
        // The check comes before the lock, so a character on another server costs only a message
        // and no wait.
        if (DomainManager.instance.IsUserSameServerAsPlayer(charNo))
            return TrySend(new CS_FriendReqReg { charNo = charNo });
        UI_BMessageBox.Show(TextEnum.MATCHING_MSG_02);
        return false;
    }

    public static void Send_CS_FriendReqCancel(long charNo) => TrySend(new CS_FriendReqCancel { charNo = charNo });

    public static void Send_CS_FriendReqAccept(long charNo) => TrySend(new CS_FriendReqAccept { charNo = charNo });

    public static void Send_CS_FriendReqReject(long charNo) => TrySend(new CS_FriendReqReject { charNo = charNo });

    public static void Send_CS_FriendMemberRemove(long charNo) => TrySend(new CS_FriendMemberRemove { charNo = charNo });

    public static void Recv_SC_FriendMemberList(SC_FriendMemberList reply)
    {
        if (!isCall_SC_FriendMemberList)
        {
            ApplyFriendList(reply);
            return;
        }
        // Reset at once, so only one list is held and the next is applied directly.
        isCall_SC_FriendMemberList = false;
        // The lock stays until the summary. If that comes first, the entries it adds keep their
        // details, because applying the list reuses entries by number.
        onRecv_SC_FriendMemberList = () => ApplyFriendList(reply);
    }

    public static void Recv_SC_FriendMemberListSummary(SC_FriendMemberListSummary reply)
    {
        // Unlocked before the listeners are called, so one of them can ask for the list again.
        PacketLock<CS_FriendMemberList>.Unlock();
        if (IsList(reply.result))
            Friends.OnSC_FriendMemberListSummary(reply);
        // Also raised on failure, since FriendManager waits here for the name of a new friend and
        // has to stop listening.
        OnUpdateFriendMemberListSummary.DoEach(reply.result);
    }

    public static void Recv_SC_FriendMemberListLive(SC_FriendMemberListLive reply)
    {
        // No lock is released here, because live data has no request of its own.
        if (IsList(reply.result))
            Friends.OnSC_FriendMemberListLive(reply);
    }

    public static void Recv_SC_FriendReqList(SC_FriendReqList reply)
    {
        if (IsList(reply.result))
            Friends.OnSC_FriendReqList(reply);
    }

    public static void Recv_SC_FriendReqListSummary(SC_FriendReqListSummary reply)
    {
        PacketLock<CS_FriendReqList>.Unlock();
        if (IsList(reply.result))
            Friends.OnSC_FriendReqListSummary(reply);
    }

    public static void Recv_SC_FriendReqRecvList(SC_FriendReqRecvList reply)
    {
        if (IsList(reply.result))
            Friends.OnSC_FriendReqRecvList(reply);
    }

    public static void Recv_SC_FriendReqRecvListSummary(SC_FriendReqRecvListSummary reply)
    {
        PacketLock<CS_FriendReqRecvList>.Unlock();
        if (IsList(reply.result))
            Friends.OnSC_FriendReqRecvListSummary(reply);
        // The announcement of a newly received request waits for this, as the name is known only
        // after the summary.
        OnUpdateFriendRequestedList.DoEach(reply.result);
    }

    public static void Recv_SC_FriendSearch(SC_FriendSearch reply)
    {
        // Succeeded must run first whatever the result, because it also ends the wait. Finding
        // nobody is a separate result and not a success.
        if (Succeeded<CS_FriendSearch>(reply.result))
            Friends.OnSC_FriendSearch(reply);
        else if (reply.result == E_RESULT.SUCCESSED_NO_DATA)
            UI_BMessageBox.Show(TextEnum.FriendManager_100527);
    }

    public static void Recv_SC_FriendSearchRecommend(SC_FriendSearchRecommend reply)
    {
        if (Succeeded<CS_FriendSearchRecommend>(reply.result))
            Friends.OnSC_FriendSearchRecommend(reply);
    }

    public static void Recv_SC_FriendReqReg(SC_FriendReqReg reply)
    {
        // Kept in a variable because asking also unlocks, and because the listeners are to hear
        // the result before the error is shown.
        var isSent = Succeeded<CS_FriendReqReg>(reply.result);
        if (isSent)
            Friends.OnSC_FriendReqReg(reply);
        OnFriendReqReg.DoEach(reply.result);
        if (!isSent)
            ShowError(reply.result);
    }

    public static void Recv_SC_FriendReqCancel(SC_FriendReqCancel reply)
    {
        // A request that no longer exists is removed as well, or it would stay in the player's
        // list.
        if (IsGone<CS_FriendReqCancel>(reply.result))
            Friends.OnSC_FriendReqCancel(reply);
    }

    public static void Recv_SC_FriendReqAccept(SC_FriendReqAccept reply)
    {
        if (!Succeeded<CS_FriendReqAccept>(reply.result))
        {
            ShowError(reply.result);
            // After a failure the list may be out of date, for example when the other one has
            // withdrawn, so it is fetched anew.
            Send_CS_FriendReqRecvList();
            return;
        }
        Friends.OnSC_FriendReqAccept(reply);
        // Raised after the character has moved from the requests to the friends, so listeners see
        // both lists changed.
        OnFriendRequestedAccept.DoEach(reply.result);
    }

    public static void Recv_SC_FriendReqReject(SC_FriendReqReject reply)
    {
        if (IsGone<CS_FriendReqReject>(reply.result))
            Friends.OnSC_FriendReqReject(reply);
    }

    public static void Recv_SC_FriendMemberRemove(SC_FriendMemberRemove reply)
    {
        if (IsGone<CS_FriendMemberRemove>(reply.result))
            Friends.OnSC_FriendMemberRemove(reply);
    }

    public static void Recv_SC_FriendActionDelivery(SC_FriendActionDelivery notice) => Friends.OnSC_FriendActionDelivery(notice);

    private static void ApplyFriendList(SC_FriendMemberList reply)
    {
        if (IsList(reply.result))
        {
            OfferWallHandler.instance.SetUserCohortFriecdCount(reply.friendMemberReqArr.Length);
            Friends.OnSC_FriendMemberList(reply);
        }
        // Raised for a failed reply too, but then the list has not changed.
        OnUpdateFriendMemberList.DoEach(reply.result);
        onRecv_SC_FriendMemberList = null;
    }

    private static void Search<T>(T request) where T : Packet
    {
        // The time is checked before TrySend, which would otherwise lock and send. The clock
        // restarts only if the request has gone out.
        if (Friends.IsPossibleToSendSearchPacket && TrySend(request))
            Friends.UpdatePacketSendTime();
    }

    /// <summary>False while the last request of its kind awaits its reply.</summary>
    private static bool TrySend<T>(T request) where T : Packet
    {
        // Each packet type has its own lock, so waiting for a cancellation does not stop an
        // acceptance. T must be the concrete type, as the receiver unlocks by that same type.
        if (PacketLock<T>.IsLock)
            return false;
        PacketLock<T>.Lock(useScreenLock: true);
        NetworkManager.instance.SendToGameServer(request);
        return true;
    }

    /// <summary>Also ends the wait for the request.</summary>
    private static bool Succeeded<T>(E_RESULT result) where T : Packet
    {
        // Done for every result; otherwise a failed request would block all later ones of its
        // kind.
        PacketLock<T>.Unlock();
        return result == E_RESULT.SUCCESSED;
    }

    /// <summary>Also when it had expired, or the other one was faster.</summary>
    private static bool IsGone<T>(E_RESULT result) where T : Packet => Succeeded<T>(result) || result == E_RESULT.FAILED_NOT_EXIST;

    /// <summary>
    /// SUCCESSED_NO_DIRTY counts for lists only; replies to single actions are checked by
    /// Succeeded, which does not accept it.
    /// </summary>
    private static bool IsList(E_RESULT result) => result is E_RESULT.SUCCESSED or E_RESULT.SUCCESSED_NO_DIRTY;

    private static void ShowError(E_RESULT result) => UI_BMessageBox.Show(ErrorMessageTable.instance.GetDescription(result));
}
