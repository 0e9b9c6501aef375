/*
 * Holds four lists of characters: friends, sent requests, received requests, and the results of a
 * search or recommendation. PacketFlow_Friend passes each accepted reply to a handler of this
 * class, which changes one or more lists, and every list tells its listeners through its own
 * event. Screens read the lists by position, by number or by name. New requests start in AddFriend
 * or Ask, which remember the character asked and the announcement to make, and the matching reply
 * completes them.
 */
using Engine;

/// <summary>The player's friends, the requests to and from him, and what he has searched for. The server replaces each list as a whole.</summary>
public sealed partial class FriendManager : Singleton<FriendManager>
{
    /// <summary>
    /// The same spacing covers a search by name and a request for recommendations.
    /// </summary>
    private static readonly TimeSpan SearchSpacing = TimeSpan.FromSeconds(1);

    private readonly FriendsContainer m_friends = new();
    private readonly FriendsContainer m_requests = new();
    private readonly FriendsContainer m_receivedRequests = new();
    /// <summary>
    /// Search results and recommendations share this list, so each replaces the other.
    /// </summary>
    private readonly FriendsContainer m_friendRecommends = new();
    /// <summary>
    /// Starts at the creation of the manager, so the spacing applies to the first search too.
    /// </summary>
    private double m_packetSendTime = Clock.RealTime;

    /// <summary>Who was asked last, and what tells the player that it has reached him.</summary>
    private (long Number, Action Announce)? m_asked;

    public static XAction<FriendInformation> OnFriendRequestAccepted { get; } = new();
    public static XAction<FriendMemberInfo> OnFriendRequestRejected { get; } = new();
    public static XAction<FriendMemberInfo> OnFriendRequested { get; } = new();

    /// <summary>
    /// The three limits are looked up at each call. A request limit of 0 makes AddFriend refuse
    /// everybody, since even no sent requests reach it.
    /// </summary>
    public static int MaxFriendMemberCount => Limit(CommonConfigData.Keys.MaxFriendMemberCount);
    public static int MaxFriendRequestCount => Limit(CommonConfigData.Keys.MaxFriendRequestCount);
    public static int MaxFriendRecommendCount => Limit(CommonConfigData.Keys.MaxFriendRecommendCount);

    public XAction onUpdateFriendMemberDelegate => m_friends.onUpdateDelegate;
    public XAction onUpdateFriendReqDelegate => m_requests.onUpdateDelegate;
    public XAction onUpdateFriendReqRecvDelegate => m_receivedRequests.onUpdateDelegate;
    public XAction onUpdateFriendRecommendDelegate => m_friendRecommends.onUpdateDelegate;
    /// <summary>
    /// The same event as the one for recommendations, because both fill one list; a listener on
    /// both is called twice for each change.
    /// </summary>
    public XAction onUpdateFriendSearchDelegate => m_friendRecommends.onUpdateDelegate;

    public int FriendCount => m_friends.Count;
    public int RequestCount => m_requests.Count;
    public int ReceivedRequestCount => m_receivedRequests.Count;
    public int RecommendCount => m_friendRecommends.Count;

    /// <summary>The player is visiting somebody from a list: the search keeps its result for his return.</summary>
    public bool IsKeepRecommendList { get; set; }

    /// <summary>
    /// With the last search at 50.0 seconds, one at 51.0 is still refused and one at 51.2 is
    /// allowed, as the spacing must be exceeded.
    /// </summary>
    public bool IsPossibleToSendSearchPacket => Clock.RealTime - m_packetSendTime > SearchSpacing.TotalSeconds;

    public static bool IsMyAccountCharacter(long characterNumber) => CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber) is not null;

    /// <summary>
    /// Gives null for a position outside the list. Positions change when a summary sorts the list,
    /// so keep the character number rather than the index.
    /// </summary>
    public FriendInformation? GetFriendInfo(int index) => m_friends.GetFriendInformation(index);

    public FriendInformation? GetRequestFriend(int index) => m_requests.GetFriendInformation(index);

    public FriendInformation? GetReceivedRequestFriend(int index) => m_receivedRequests.GetFriendInformation(index);

    public FriendInformation? GetRecommendFriend(int index) => m_friendRecommends.GetFriendInformation(index);

    public FriendInformation? GetFriendInfoByCharacterNumber(long characterNumber) => m_friends.GetFriendInformationByCharacterNumber(characterNumber);

    public FriendInformation? GetRequestFriendByCharacterNumber(long characterNumber) => m_requests.GetFriendInformationByCharacterNumber(characterNumber);

    public FriendInformation? GetReceivedRequestFriendByCharacterNumber(long characterNumber) => m_receivedRequests.GetFriendInformationByCharacterNumber(characterNumber);

    /// <summary>
    /// The name must match exactly, including case. A friend whose summary has not arrived has no
    /// name to be found by yet.
    /// </summary>
    public FriendInformation? GetFriendInfoByCharacterNick(string characterNick) => m_friends.GetFriendInformationByCharacterNick(characterNick);

    /// <summary>
    /// This is the list itself, not a copy: later replies change it, and changing it during a
    /// foreach over it throws. Copy what must outlast an update.
    /// </summary>
    public IReadOnlyList<FriendInformation> GetFriendInformationList() => m_friends.GetFriendInformationList();

    public IReadOnlyList<FriendInformation> GetReceivedRequestList() => m_receivedRequests.GetFriendInformationList();

    /// <summary>
    /// Called by PacketFlow_Friend after a search has really gone out, so a refused one does not
    /// prolong the wait.
    /// </summary>
    public void UpdatePacketSendTime() => m_packetSendTime = Clock.RealTime;

    /// <summary>Asks the character to be a friend, or tells the player why he cannot.</summary>
    public void AddFriend(long characterNumber)
    {
        // The first reason that applies is the one shown, so a full list of sent requests hides
        // that this character has already been asked.
        if (RequestCount >= MaxFriendRequestCount)
            UI_BMessageBox.Show(TextEnum.FriendManager_100020.Text(MaxFriendRequestCount));
        else if (GetRequestFriendByCharacterNumber(characterNumber) is not null)
            UI_BMessageBox.Show(TextEnum.FriendManager_100021);
        else if (GetReceivedRequestFriendByCharacterNumber(characterNumber) is not null)
            UI_BMessageBox.Show(TextEnum.FriendManager_100022);
        else if (IsMyAccountCharacter(characterNumber))
            UI_BMessageBox.Show(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_FRIEND_MEMBER_MY_CHARACTER));
        else
            Ask(characterNumber, static () => UI_BMessageLine.Show(TextEnum.Friend_RequestSent.Text()));
    }

    /// <param name="announce">Once the server has agreed.</param>
    /// <returns>False if no request has gone out.</returns>
    public bool Ask(long characterNumber, Action announce)
    {
        // Fails when the character is on another server or when an earlier request still awaits
        // its reply. The earlier announcement is then left in place.
        if (!PacketFlow_Friend.Send_CS_FriendReqReg(characterNumber))
            return false;
        // OnSC_FriendReqReg compares this number with the one in the reply before it announces
        // anything.
        m_asked = (characterNumber, announce);
        return true;
    }

    private static int Limit(string key) => CommonConfigDataTable.instance.FindIntValue(key, 0);
}
