/*
 * Exercises the friend requests of the server through thin clients, with no game client drawn.
 * Each test lets players in with Play, which puts them into the world as Player1, Player2 and so
 * on, and then sends packets and checks the replies. Request and Accept wrap the two packets used
 * most and return their result, and Number turns a name into the character number that both need.
 * Time passes through server.Advance, so days and hours are skipped rather than waited for.
 */
namespace Tests.Server;

/// <summary>The server's friend lists, as conversations.</summary>
public sealed class FriendListTests : ServerTest
{
    [Fact]
    public void Only_a_request_that_is_open_makes_friends_and_they_outlast_a_restart()
    {
        var (asker, asked) = (Play(), Play());
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Accept(asked, Number("Player1")));
        Assert.Equal(E_RESULT.SUCCESSED, Request(asker, Number("Player2")));
        // The asker cannot answer for the other side: the request exists, yet accepting it from
        // the sending end finds nothing.
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Accept(asker, Number("Player2")));

        // After eight days the request has lapsed, so accepting gives the same result as when none
        // was ever sent. A new one then goes through.
        server.Advance(TimeSpan.FromDays(8));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, Accept(asked, Number("Player1")));
        Request(asker, Number("Player2"));
        Assert.Equal(E_RESULT.SUCCESSED, Accept(asked, Number("Player1")));

        // The pass has to be taken before the restart, because Reconnect comes back with it
        // afterwards.
        var pass = asker.Wait<SC_ReconnectInfo>();
        Restart();
        Reconnect(asker, pass);
        Assert.Equal("Player2", asker.Wait<SC_FriendMemberListSummary>(list => list.charInfoSummaryArr.Length > 0).charInfoSummaryArr[0].charNick);
        // Player2 has not come back since the restart, so the friendship is in the summary while
        // the last live list is empty.
        Assert.Empty(asker.TakeAll<SC_FriendMemberListLive>()[^1].userInfoLiveArr);
    }

    [Fact]
    public void Requests_are_refused_for_doubles_the_own_account_the_other_realm_and_beyond_the_limits()
    {
        var (player, other) = (Play(), Play());
        var ownRealm = server.Run(world => world.Players[0].Character.Realm);
        // Picks a class without a predecessor whose realm differs from the player's, so the
        // character made from it below belongs to the other realm.
        var foreignClass = server.Run(world => world.Tables.Rows<CharacterDataRecord>().First(row => row.PrecedeCharacterIndex == 0 && row.Realm != (int)ownRealm).Index);
        Request(other, Number("Player1"));

        Assert.Equal(E_RESULT.FAILED_PROHIBIT, Request(other, Number("Player1")));
        Assert.Equal(E_RESULT.FAILED_FRIEND_MEMBER_MY_CHARACTER, Request(player, Number("Player1")));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST_CHARACTER, Request(player, 5));
        Assert.Equal(E_RESULT.FAILED_WRONG_REALM, Request(player, server.Give(new() { Serial = "foe", Name = "Foe", Class = (E_CHARACTER_INDEX)foreignClass })));

        // The requests refused above take up no room. Of these 21, the one at index 19 still
        // succeeds and the one at index 20 meets the limit, so twenty may be open at once.
        var results = Enumerable.Range(0, 21).Select(i => Request(player, server.Give(new() { Serial = $"Guest{i}", Name = $"Guest{i}" }))).ToList();
        Assert.Equal([E_RESULT.SUCCESSED, E_RESULT.FAILED_FRIEND_INVITE_MAX_LIMIT], results[^2..]);
    }

    [Fact]
    public void Two_who_ask_each_other_are_friends()
    {
        var (one, other) = (Play(), Play());
        Assert.Equal(E_RESULT.SUCCESSED, Request(one, Number("Player2")));
        Assert.Equal(E_RESULT.SUCCESSED, Request(other, Number("Player1")));
        // The second request is answered like an acceptance, and the first asker hears of it as
        // REQ_ACCEPT. Nobody has sent an accept packet.
        Assert.Equal(Number("Player1"), other.Wait<SC_FriendReqAccept>().friendMember.charNo);
        Assert.Equal(E_FRIEND_ACTION_DELIVERY.REQ_ACCEPT, one.Wait<SC_FriendActionDelivery>(notice => notice.reqFriendMember.charNo == Number("Player2")).action);
        Assert.Equal(E_RESULT.FAILED_FRIEND_MEMBER_ALREADY, Request(one, Number("Player2")));
    }

    [Fact]
    public void A_lone_player_finds_a_resident_who_accepts_at_once_and_comes_and_goes()
    {
        var player = Play();
        var resident = player.Ask<SC_FriendSearchRecommend>(new CS_FriendSearchRecommend()).infoSummaryArr[0].charNo;
        Assert.Equal(E_RESULT.SUCCESSED, Request(player, resident));
        Assert.Equal(E_FRIEND_ACTION_DELIVERY.REQ_ACCEPT, player.Wait<SC_FriendActionDelivery>().action);
        var isThere = Enumerable.Range(0, 3).Select(_ => LookAfterAnHour()).ToList();
        Assert.Equal(2, isThere.Count(static isOnline => isOnline));

        // The summons below needs the resident online, so hours are skipped until a look finds him
        // there.
        while (!LookAfterAnHour())
        {
        }
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_SummonFriend>(new CS_SummonFriend { charNo = resident, fieldJoinType = E_FIELD_JOIN_TYPE.FRIEND }).eResult);
        server.Advance(TimeSpan.FromSeconds(4));
        Assert.Equal(SummonFriendResponseType.NO, player.Wait<SC_ResponseSummonFriend>().response);

        bool LookAfterAnHour()
        {
            server.Advance(TimeSpan.FromHours(1));
            player.CatchUp();
            // Lists that arrived earlier are thrown away first, so that the two waits below read
            // the answers to this request.
            player.TakeAll<SC_FriendMemberListLive>();
            player.TakeAll<SC_FriendMemberListSummary>();
            player.Send(new CS_FriendMemberList());
            var isOnline = player.Wait<SC_FriendMemberListLive>().userInfoLiveArr.Length == 1;
            var seen = player.Wait<SC_FriendMemberListSummary>().charInfoSummaryArr[0].lastLogoutEpochTime;
            var now = server.Run(static world => world.Clock.Epoch);
            // For one who is online both bounds are now, so the time must match exactly. For one
            // who is away it may lie up to 3599 seconds back: with now at 10000, from 6401 to
            // 10000.
            Assert.InRange(seen, isOnline ? now : now - 3599, now);
            return isOnline;
        }
    }

    private static E_RESULT Request(ThinClient player, long number) => player.Ask<SC_FriendReqReg>(new CS_FriendReqReg { charNo = number }).result;

    private static E_RESULT Accept(ThinClient player, long number) => player.Ask<SC_FriendReqAccept>(new CS_FriendReqAccept { charNo = number }).result;

    private long Number(string name) => server.Run(world => world.Accounts.FindCharacter(name)!.Number);
}
