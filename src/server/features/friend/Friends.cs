/*
 * Keeps friendships and friend requests as matching entries in the lists of both characters, and
 * answers the client's requests about them. A request is checked by CheckRequest and entered on
 * both sides; Accept, or a request the other way, turns it into a friendship through Befriend,
 * while cancelling, rejecting and removing go through Unlink. Whatever changes one side must
 * change the other as well. Lists are reached through ListsOf, which first drops stale entries, so
 * the rest of the code can count on the characters in them to exist.
 */
using static E_FRIEND_ACTION_DELIVERY;

namespace Server;

/// <param name="Expires">In seconds since 1970; 0 for a friendship, which lasts.</param>
internal sealed record Relation(long Character, int Expires = 0);

/// <summary>A character's side of its friendships and requests. The other character has the matching entry.</summary>
internal sealed class FriendLists
{
    public List<Relation> Friends { get; } = [];
    public List<Relation> Sent { get; } = [];
    public List<Relation> Received { get; } = [];
}

/// <summary>Friendships within a realm, the requests that lead to them, and the search for characters.</summary>
internal sealed class Friends : Feature
{
    private int MostFriends => Tables.Config(Keys.MaxFriendMemberCount).IntValue;
    private int MostRequests => Tables.Config(Keys.MaxFriendRequestCount).IntValue;
    private Summaries Summaries => World.Get<Summaries>();

    protected override void Register()
    {
        On<CS_FriendMemberList>((player, _) => SendFriends(player));
        On<CS_FriendReqList>((player, _) => SendSent(player));
        On<CS_FriendReqRecvList>((player, _) => SendReceived(player));
        On<CS_FriendSearch>(Search);
        On<CS_FriendSearchRecommend>(Recommend);
        On<CS_FriendReqReg>(Request);
        On<CS_FriendReqAccept>(Accept);
        // Cancelling and rejecting are mirror images: the sender's Sent entry pairs with the
        // receiver's Received entry. Which list is named first decides whose request is taken
        // back.
        On<CS_FriendReqCancel>((player, request) => player.Send(new SC_FriendReqCancel
        {
            result = Unlink(player.Character, request.charNo, lists => lists.Sent, lists => lists.Received, REQ_CANCEL),
            charNo = request.charNo,
        }));
        On<CS_FriendReqReject>((player, request) => player.Send(new SC_FriendReqReject
        {
            result = Unlink(player.Character, request.charNo, lists => lists.Received, lists => lists.Sent, REQ_REJECT),
            charNo = request.charNo,
        }));
        // A friendship stands in the same list on both sides, so both selectors are alike.
        On<CS_FriendMemberRemove>((player, request) => player.Send(new SC_FriendMemberRemove
        {
            result = Unlink(player.Character, request.charNo, lists => lists.Friends, lists => lists.Friends, MEMBER_REMOVE),
            charNo = request.charNo,
        }));

        // Also when they are empty: the client still has those of its last character.
        WhenInGame(SendAll);
    }

    public bool AreFriends(Character one, Character other) => Has(ListsOf(one).Friends, other);

    /// <summary>
    /// The arms are tried in order, so another realm hides whatever the lists hold. A request
    /// received from the other is not reported: it reads as NONE, and callers that care must look
    /// at Received themselves.
    /// </summary>
    public FriendRequestState StateOf(Character character, Character other) => ListsOf(character) switch
    {
        _ when character.Realm != other.Realm => FriendRequestState.ANOTHER_REALM,
        var lists when Has(lists.Friends, other) => FriendRequestState.FRIEND,
        var lists when Has(lists.Sent, other) => FriendRequestState.REQUEST,
        _ => FriendRequestState.NONE,
    };

    private static bool Has(List<Relation> list, Character character) => list.Exists(relation => relation.Character == character.Number);

    private static FriendMemberInfo Describe(Character character, int expires = 0) => new() { userNo = character.User.Number, charNo = character.Number, expireEpochTime = expires };

    /// <summary>Without the requests that have expired and the characters that were deleted.</summary>
    private FriendLists ListsOf(Character character)
    {
        // This is the stored state, not a copy, so callers change the lists by adding to or
        // removing from what they get back.
        var lists = character.State<FriendLists>();
        // An entry lapses in the very second it names: with Expires 1000 it is kept at 999 and
        // gone at 1000. Friendships have 0 and skip that test. Nothing else clears out old
        // entries; it happens whenever the lists are asked for.
        foreach (var list in new[] { lists.Friends, lists.Sent, lists.Received })
            list.RemoveAll(relation => (relation.Expires > 0 && relation.Expires <= Clock.Epoch) || World.Accounts.FindCharacter(relation.Character) is null);
        return lists;
    }

    /// <summary>
    /// Needs a list fresh from ListsOf, or a deleted character would come out as null.
    /// </summary>
    private List<Character> CharactersOf(List<Relation> list) => list.ConvertAll(relation => World.Accounts.FindCharacter(relation.Character)!);

    private (FriendMemberInfo[] Members, CharacterInfoSummary[] Summaries) Describe(List<Relation> list)
    {
        var characters = CharactersOf(list);
        // ConvertAll keeps order and length, so Zip joins each character to its own relation, and
        // both arrays list the characters in the same order.
        return ([.. characters.Zip(list, (character, relation) => Describe(character, relation.Expires))], [.. characters.Select(Summaries.Of)]);
    }

    private void SendAll(Player player)
    {
        SendFriends(player);
        SendSent(player);
        SendReceived(player);
    }

    private void SendFriends(Player player)
    {
        var friends = ListsOf(player.Character).Friends;
        var (members, summaries) = Describe(friends);
        // Only this part leaves out friends who are offline, so the live array can be shorter than
        // the other two.
        var online = CharactersOf(friends).Where(Summaries.IsOnline);
        player.Send(new SC_FriendMemberList { result = E_RESULT.SUCCESSED, friendMemberReqArr = members });
        player.Send(new SC_FriendMemberListSummary { result = E_RESULT.SUCCESSED, charInfoSummaryArr = summaries });
        player.Send(new SC_FriendMemberListLive { result = E_RESULT.SUCCESSED, userInfoLiveArr = [.. online.Select(Summaries.LiveOf)] });
    }

    private void SendSent(Player player)
    {
        var (members, summaries) = Describe(ListsOf(player.Character).Sent);
        player.Send(new SC_FriendReqList { result = E_RESULT.SUCCESSED, friendMemberReqArr = members });
        player.Send(new SC_FriendReqListSummary { result = E_RESULT.SUCCESSED, charInfoSummaryArr = summaries });
    }

    private void SendReceived(Player player)
    {
        var (members, summaries) = Describe(ListsOf(player.Character).Received);
        player.Send(new SC_FriendReqRecvList { result = E_RESULT.SUCCESSED, friendMemberReqArr = members });
        player.Send(new SC_FriendReqRecvListSummary { result = E_RESULT.SUCCESSED, charInfoSummaryArr = summaries });
    }

    private void Search(Player player, CS_FriendSearch request)
    {
        // Finds by name with the blanks around it cut off. Realm is not looked at here;
        // CheckRequest does that once a request is made.
        if (World.Accounts.FindCharacter(request.charNick.Trim()) is { } found)
            player.Send(new SC_FriendSearch { result = E_RESULT.SUCCESSED, infoSummary = Summaries.Of(found) });
        else
            player.Refuse<SC_FriendSearch>(E_RESULT.SUCCESSED_NO_DATA);
    }

    /// <summary>Strangers of the realm: those who are online first, then those of a like level. Residents who are awake fill the list up, for a player who is alone.</summary>
    private void Recommend(Player player, CS_FriendSearchRecommend request)
    {
        var (own, lists) = (player.Character, ListsOf(player.Character));
        // Whoever already has a relation of any kind is no stranger, including those whose request
        // still waits for an answer.
        List<Relation> known = [.. lists.Friends, .. lists.Sent, .. lists.Received];
        // False sorts before true, so residents come last and players who are online come first.
        // The gap in level only decides within such a group: for a player of level 50, an online
        // 20 goes before an offline 50, but an online 48 before an online 55.
        var strangers =
            from other in World.Accounts.CharactersIn(own.Realm).Union(World.Get<Residents>().In(own.Realm))
            let isResident = Residents.Includes(World, other)
            where other.Account != own.Account && other.Profile.DeleteTime == 0 && !Has(known, other) && (!isResident || Summaries.IsOnline(other))
            orderby isResident, World.PlayerOf(other) is null, Math.Abs(other.Level - own.Level)
            select other;
        var count = Tables.Config(Keys.MaxFriendRecommendCount).IntValue;
        player.Send(new SC_FriendSearchRecommend { result = E_RESULT.SUCCESSED, infoSummaryArr = [.. strangers.Take(count).Select(Summaries.Of)] });
    }

    /// <summary>Two who ask each other are friends.</summary>
    private void Request(Player player, CS_FriendReqReg request)
    {
        var (own, other) = (player.Character, World.Accounts.FindCharacter(request.charNo));
        if (CheckRequest(own, other) is var result and not E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_FriendReqReg>(result);
            return;
        }

        // One time serves both entries, so the request lapses for both characters together.
        var expires = ServerClock.ToEpoch(Clock.Now.AddHours(Tables.Config(Keys.ExpireFriendRequestTimeHour).IntValue));
        player.Send(new SC_FriendReqReg { result = E_RESULT.SUCCESSED, friendMemberReq = Describe(other!, expires) });
        // The other has asked already, so this becomes an acceptance and no second request is
        // entered. The client gets the reply to its request first, then the one from Accept.
        if (Has(ListsOf(own).Received, other!))
        {
            Accept(player, new() { charNo = other!.Number });
            return;
        }

        // Both entries must be in place before Befriend, since Unlink tells the asker of the
        // acceptance only if it finds the request in the list.
        ListsOf(own).Sent.Add(new(other!.Number, expires));
        ListsOf(other).Received.Add(new(own.Number, expires));
        // A resident accepts at once, as the one who was asked; anyone else is only told.
        if (Residents.Includes(World, other))
            Befriend(other, own);
        else
            Tell(other, REQ_REG, own);
    }

    /// <summary>
    /// The order matters: null goes first because later arms use the character, and after the realm
    /// and friend arms a state other than NONE can only mean a request already sent. A request that
    /// answers one received skips the request limits, as it adds none, and needs only room for a
    /// friend.
    /// </summary>
    private E_RESULT CheckRequest(Character own, Character? other) => other switch
    {
        null => E_RESULT.FAILED_NOT_EXIST_CHARACTER,
        _ when other.Account == own.Account => E_RESULT.FAILED_FRIEND_MEMBER_MY_CHARACTER,
        _ when other.Realm != own.Realm => E_RESULT.FAILED_WRONG_REALM,
        _ when AreFriends(own, other) => E_RESULT.FAILED_FRIEND_MEMBER_ALREADY,
        _ when StateOf(own, other) != FriendRequestState.NONE => E_RESULT.FAILED_PROHIBIT,
        _ when Has(ListsOf(own).Received, other) => CheckRoom(own, other),
        _ when ListsOf(own).Sent.Count >= MostRequests => E_RESULT.FAILED_FRIEND_INVITE_MAX_LIMIT,
        _ when ListsOf(other).Received.Count >= MostRequests => E_RESULT.FAILED_FRIEND_INVITE_DEST_MAX_LIMIT,
        _ => CheckRoom(own, other),
    };

    /// <summary>
    /// Both need a free place, as each gets an entry. It is checked when asking and again when
    /// accepting, because the lists may have filled up in between.
    /// </summary>
    private E_RESULT CheckRoom(Character own, Character other) =>
        ListsOf(own).Friends.Count >= MostFriends ? E_RESULT.FAILED_FRIEND_MEMBER_MAX_LIMIT
        : ListsOf(other).Friends.Count >= MostFriends ? E_RESULT.FAILED_FRIEND_MEMBER_DEST_MAX_LIMIT
        : E_RESULT.SUCCESSED;

    private void Accept(Player player, CS_FriendReqAccept request)
    {
        var (own, other) = (player.Character, World.Accounts.FindCharacter(request.charNo));
        // Only a request that is still in Received can be accepted; one that has lapsed or was
        // cancelled fails like one that never existed.
        var result = other is not null && Has(ListsOf(own).Received, other) ? CheckRoom(own, other) : E_RESULT.FAILED_NOT_EXIST;
        if (result != E_RESULT.SUCCESSED)
        {
            player.Refuse<SC_FriendReqAccept>(result);
            return;
        }

        player.Send(new SC_FriendReqAccept { result = E_RESULT.SUCCESSED, friendMember = Describe(other!) });
        Befriend(own, other!);
    }

    private void Befriend(Character asked, Character asker)
    {
        // Clears the request on both sides and tells the asker. Had the asked character no such
        // entry, Unlink would stop early, but the friendship would still be made.
        Unlink(asked, asker.Number, lists => lists.Received, lists => lists.Sent, REQ_ACCEPT);
        AddFriend(asked, asker);
        AddFriend(asker, asked);
    }

    private void AddFriend(Character character, Character friend)
    {
        var friends = ListsOf(character).Friends;
        friends.Add(new(friend.Number));
        // Reports the total after adding, not a step of one: the third friend raises 3. Befriend
        // calls this for each side, so both report their own count.
        World.Raise(new Acted(character, CONTENTS_ACTION.FRIEND_NUM, friends.Count));
    }

    /// <summary>Takes a relation out of both characters' lists, and tells the other one why.</summary>
    private E_RESULT Unlink(Character own, long number, Func<FriendLists, List<Relation>> ownList, Func<FriendLists, List<Relation>> otherList, E_FRIEND_ACTION_DELIVERY why)
    {
        // The own side decides: without an entry there, the other's list is left alone and nobody
        // is told.
        if (ownList(ListsOf(own)).RemoveAll(relation => relation.Character == number) == 0)
            return E_RESULT.FAILED_NOT_EXIST;

        // ListsOf has just dropped the relations of deleted characters, so one that was still
        // there to remove has a character.
        var other = World.Accounts.FindCharacter(number)!;
        otherList(ListsOf(other)).RemoveAll(relation => relation.Character == own.Number);
        Tell(other, why, own);
        return E_RESULT.SUCCESSED;
    }

    /// <summary>
    /// Nothing is sent to a character without a player; it gets its lists from SendAll when it is
    /// next in the game.
    /// </summary>
    private void Tell(Character character, E_FRIEND_ACTION_DELIVERY action, Character actor) =>
        World.PlayerOf(character)?.Send(new SC_FriendActionDelivery { action = action, reqFriendMember = Describe(actor) });
}
