/// <summary>The requests that wait for the player's answer.</summary>
public sealed class UI_FriendReceivedRequestList : UI_FriendListBase
{
    protected override XAction OnChanged => Friends.onUpdateFriendReqRecvDelegate;

    protected override int GetCount() => Friends.ReceivedRequestCount;

    protected override int GetMax() => FriendManager.MaxFriendRequestCount;

    protected override FriendInformation? GetFriendInfo(int indexData) => Friends.GetReceivedRequestFriend(indexData);

    protected override void Bind(UI_FriendSlot slot)
    {
        slot.onClickView += OnClickVisit;
        slot.onClickAccept += OnClickAccept;
        // Rejecting is sent straight away, without the question that removing a friend or
        // cancelling a request asks.
        slot.onClickRemove += PacketFlow_Friend.Send_CS_FriendReqReject;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // The base has already drawn the stored requests, so the list isn't empty while the
        // server's answer is awaited.
        PacketFlow_Friend.Send_CS_FriendReqRecvList();
    }

    /// <summary>
    /// Done on leaving, so new requests stay marked for as long as the list is shown.
    /// </summary>
    protected override void WhenDisabled() => IndicatorManager.FriendIndicatorInformation.ClearNewFriendRequestIndicator();

    private static void OnClickAccept(long characterNumber)
    {
        // Checked before sending: with as many friends as the maximum, the player gets a message
        // naming that limit and the request stays unanswered.
        if (Friends.FriendCount < FriendManager.MaxFriendMemberCount)
            PacketFlow_Friend.Send_CS_FriendReqAccept(characterNumber);
        else
            UI_BMessageBox.Show(TextEnum.UI_Friend_100323.Text(FriendManager.MaxFriendMemberCount));
    }
}

/// <summary>The player's requests that have not been answered.</summary>
public sealed class UI_FriendRequestList : UI_FriendListBase
{
    protected override XAction OnChanged => Friends.onUpdateFriendReqDelegate;

    protected override int GetCount() => Friends.RequestCount;

    /// <summary>
    /// The same limit as for received requests, although the two lists are counted separately.
    /// </summary>
    protected override int GetMax() => FriendManager.MaxFriendRequestCount;

    protected override FriendInformation? GetFriendInfo(int indexData) => Friends.GetRequestFriend(indexData);

    /// <summary>
    /// Only removing is bound, so the other click handlers of these rows find no action and do
    /// nothing.
    /// </summary>
    protected override void Bind(UI_FriendSlot slot) => slot.onClickRemove += OnClickCancel;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        // UI_FriendInvite also sends this when the sent tab is selected; here it covers the list
        // being enabled in any other way.
        PacketFlow_Friend.Send_CS_FriendReqList();
    }

    /// <summary>
    /// The row's remove button cancels the request here, and the packet leaves only when the player
    /// confirms.
    /// </summary>
    private static void OnClickCancel(long characterNumber) =>
        Confirm(TextEnum.UI_Friend_100324.Text(), () => PacketFlow_Friend.Send_CS_FriendReqCancel(characterNumber));
}
