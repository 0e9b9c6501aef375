/// <summary>The other character of a friendship or a request.</summary>
public partial struct FriendMemberInfo : ISerializer<FriendMemberInfo>
{
    public long userNo;
    /// <summary>
    /// The key by which the lists find, reuse and remove entries. It is the only field they take
    /// from this struct; the rest of an entry comes from summaries and live data.
    /// </summary>
    public long charNo;
    public int expireEpochTime;
}

public sealed partial class CS_FriendSearch() : Packet(CSID.CS_FriendSearch)
{
    /// <summary>
    /// Goes out only if the search spacing has passed and no search by name is waiting.
    /// </summary>
    public string charNick = "";
}

public sealed partial class SC_FriendSearch() : Packet(CSID.SC_FriendSearch)
{
    /// <summary>
    /// SUCCESSED_NO_DATA means that nobody was found: the player gets a message and the former
    /// results stay.
    /// </summary>
    public E_RESULT result;
    public CharacterInfoSummary infoSummary;
}

/// <summary>
/// Needs no fields, but counts against the same spacing as a search by name.
/// </summary>
public sealed class CS_FriendSearchRecommend() : Packet(CSID.CS_FriendSearchRecommend);

public sealed partial class SC_FriendSearchRecommend() : Packet(CSID.SC_FriendSearchRecommend)
{
    public E_RESULT result;
    /// <summary>
    /// Replaces the former results, and is shown by last logout rather than in the order sent.
    /// </summary>
    public CharacterInfoSummary[] infoSummaryArr = [];
}

/// <summary>Asks for the requests that the player has sent.</summary>
public sealed class CS_FriendReqList() : Packet(CSID.CS_FriendReqList);

public sealed partial class SC_FriendReqList() : Packet(CSID.SC_FriendReqList)
{
    /// <summary>
    /// This reply does not end the wait for CS_FriendReqList; the summary after it does.
    /// </summary>
    public E_RESULT result;
    /// <summary>
    /// Replaces the whole list, so an empty array in an accepted reply empties it.
    /// </summary>
    public FriendMemberInfo[] friendMemberReqArr = [];
}

public sealed partial class SC_FriendReqListSummary() : Packet(CSID.SC_FriendReqListSummary)
{
    /// <summary>
    /// Whatever it says, the next request for the list becomes possible.
    /// </summary>
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryArr = [];
}

public sealed partial class CS_FriendReqReg() : Packet(CSID.CS_FriendReqReg)
{
    /// <summary>
    /// Sent only if DomainManager finds this character on the player's server.
    /// </summary>
    public long charNo;
}

public sealed partial class SC_FriendReqReg() : Packet(CSID.SC_FriendReqReg)
{
    public E_RESULT result;
    /// <summary>
    /// Its number is taken out of the search results and compared with the character asked last.
    /// </summary>
    public FriendMemberInfo friendMemberReq;
}

public sealed partial class CS_FriendReqCancel() : Packet(CSID.CS_FriendReqCancel)
{
    public long charNo;
}

public sealed partial class SC_FriendReqCancel() : Packet(CSID.SC_FriendReqCancel)
{
    /// <summary>
    /// FAILED_NOT_EXIST is handled like success, since in both cases the request is gone.
    /// </summary>
    public E_RESULT result;
    /// <summary>
    /// The entry is removed by this number, also when the request no longer existed.
    /// </summary>
    public long charNo;
}

/// <summary>Asks for the requests that the player has received.</summary>
public sealed class CS_FriendReqRecvList() : Packet(CSID.CS_FriendReqRecvList);

public sealed partial class SC_FriendReqRecvList() : Packet(CSID.SC_FriendReqRecvList)
{
    public E_RESULT result;
    public FriendMemberInfo[] friendMemberReqArr = [];
}

public sealed partial class SC_FriendReqRecvListSummary() : Packet(CSID.SC_FriendReqRecvListSummary)
{
    /// <summary>
    /// Passed on to those waiting for the list, failures included, so that they stop waiting.
    /// </summary>
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryArr = [];
}

public sealed partial class CS_FriendReqAccept() : Packet(CSID.CS_FriendReqAccept)
{
    public long charNo;
}

public sealed partial class SC_FriendReqAccept() : Packet(CSID.SC_FriendReqAccept)
{
    /// <summary>
    /// On a failure the player sees the reason and the received requests are fetched again.
    /// </summary>
    public E_RESULT result;
    /// <summary>
    /// Joins the friends with its number only; the name follows with the fetched friend list.
    /// </summary>
    public FriendMemberInfo friendMember;
}

public sealed partial class CS_FriendReqReject() : Packet(CSID.CS_FriendReqReject)
{
    public long charNo;
}

public sealed partial class SC_FriendReqReject() : Packet(CSID.SC_FriendReqReject)
{
    /// <summary>
    /// As with a cancelled request, FAILED_NOT_EXIST also removes the entry.
    /// </summary>
    public E_RESULT result;
    public long charNo;
}

/// <summary>
/// Held back for ten seconds after the last one unless it is forced.
/// </summary>
public sealed class CS_FriendMemberList() : Packet(CSID.CS_FriendMemberList);

public sealed partial class SC_FriendMemberList() : Packet(CSID.SC_FriendMemberList)
{
    public E_RESULT result;
    /// <summary>
    /// Its length is also given to OfferWallHandler as the number of friends.
    /// </summary>
    public FriendMemberInfo[] friendMemberReqArr = [];
}

public sealed partial class SC_FriendMemberListSummary() : Packet(CSID.SC_FriendMemberListSummary)
{
    /// <summary>
    /// Ends the wait for CS_FriendMemberList and is passed to the listeners, whatever it is.
    /// </summary>
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryArr = [];
}

/// <summary>Where the friends are who are online.</summary>
public sealed partial class SC_FriendMemberListLive() : Packet(CSID.SC_FriendMemberListLive)
{
    public E_RESULT result;
    /// <summary>
    /// A friend missing from this array is taken to be offline, so it must name everyone who is
    /// online and not just the changes.
    /// </summary>
    public UserInfoSummaryLive[] userInfoLiveArr = [];
}

public sealed partial class CS_FriendMemberRemove() : Packet(CSID.CS_FriendMemberRemove)
{
    public long charNo;
}

public sealed partial class SC_FriendMemberRemove() : Packet(CSID.SC_FriendMemberRemove)
{
    public E_RESULT result;
    public long charNo;
}

/// <summary>What another character has done to the player's lists.</summary>
public sealed partial class SC_FriendActionDelivery() : Packet(CSID.SC_FriendActionDelivery)
{
    /// <summary>
    /// Decides which list changes: received requests for REQ_REG and REQ_CANCEL, sent ones for
    /// REQ_ACCEPT and REQ_REJECT, friends for MEMBER_REMOVE.
    /// </summary>
    public E_FRIEND_ACTION_DELIVERY action;
    public FriendMemberInfo reqFriendMember;
}
