/*
 * Checks who may enter the guild's hall, how a lost connection leads back into it, when members
 * are enemies in its arena, and how the boss is called, beaten, survived and limited. Enter takes
 * a client all the way into the hall. It has to come before the raids and fights, since BossOf
 * finds the boss through Player1's place there. Blow uses the horn that calls the boss, and Cross
 * reports a step into or out of the arena. Damage is dealt directly on the server, and
 * server.Advance or Pass carries a raid from one phase to the next.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests;

/// <summary>The hall of the guild Wolves, which "Player1" leads and "Player2" belongs to.</summary>
public sealed class GuildHallTests : ServerTest
{
    private const uint Arena = 72010002, Boss = 101;
    private const int Horn = 720001;

    private readonly ThinClient master, member;

    /// <summary>
    /// Nine horns are enough for the seven times the master blows in the longest test, even if each
    /// took one. The member has one too, so that his refusal comes from his place in the guild and
    /// not from an empty bag.
    /// </summary>
    public GuildHallTests()
    {
        (master, member) = (Play(new() { Level = 15, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 9, Horn)] }), Play(new() { Level = 15, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, Horn)] }));
        server.Run(world =>
        {
            var joining = world.Get<GuildJoining>();
            joining.Admit(joining.Found(Character(world, 1), "Wolves", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]), Character(world, 2));
        });
    }

    [Fact]
    public void Members_meet_in_their_hall_and_leave_it_with_the_guild()
    {
        Assert.Equal(FAILED_NOT_EXIST_GUILD, Play().Ask<SC_GuildHallReservation>(new CS_GuildHallReservation()).eResult);
        Assert.Equal(0, Info().memberCount);
        Enter(master);
        // The filter passes over news of fields in the normal state, which may have come before
        // the hall's.
        Assert.Equal(FIELD_STATE.GUILD_HALL_IDLE, master.Wait<SC_FieldInfo>(info => info.state != FIELD_STATE.NORMAL).state);
        Enter(member);
        Assert.Equal((2, 0), (Info().memberCount, Info().guildHallRaidCount));
        Assert.Equal(["Player1", "Player2"], member.Ask<SC_GuildHallMemberList>(new CS_GuildHallMemberList()).members.Select(guest => guest.nick));

        server.Run(world => world.Get<GuildMembership>().Remove(Guild(world), Character(world, 2)));
        // He also left a field on his way into the hall, and that went well; the filter waits for
        // the departure that puts him out.
        Assert.Equal(REASON_LEAVE_KICK, member.Wait<SC_LeaveField>(reply => reply.eResult != SUCCESSED).eResult);
        // Info asks through the member, who has no guild any more, so the server is asked
        // directly.
        Assert.Equal(1, server.Run(world => world.Get<GuildHalls>().Describe(Guild(world)).memberCount));
    }

    /// <summary>Also after the server was restarted, when the hall is another one.</summary>
    [Fact]
    public void A_lost_connection_leads_back_into_the_hall()
    {
        Enter(member);
        // This one pass serves the three reconnections below, the one after the restart among
        // them.
        var pass = member.Wait<SC_ReconnectInfo>();
        Restart();
        member.WaitUntil(() => member.IsLost, "the end of the server");
        Assert.Equal((SUCCESSED, 7201), Reconnect(member, pass) is var back ? (back.eResult, (int)back.mapIndex) : default);
        Assert.Equal(1, Info().memberCount);

        // Also when it was lost on the way.
        member.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(SUCCESSED, member.Ask<SC_GuildHallJoin>(new CS_GuildHallJoin()).eResult);
        // He has joined but not yet reported the end of loading. He must still come back to the
        // hall, finish there and be counted once.
        member.LoseConnection(server);
        Assert.Equal(7201, Reconnect(member, pass).mapIndex);
        Assert.Equal(SUCCESSED, member.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
        Assert.Equal(1, Info().memberCount);

        // The serial of his hall is now that of the first dungeon after a restart.
        member.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // Gives his visit the serial one above the highest now running, which the next host is to
        // get. The dungeon joined below then shares it, and the reconnection must still lead to
        // 4101 and not to the hall.
        server.Run(static world => world.Players[^1].Character.State<HallVisit>().Host = world.Get<Hosts>().Running.Max(static host => host.Serial) + 1);
        var forge = member.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = 4101 });
        Assert.Equal((SUCCESSED, 4101), (forge.eResult, (int)forge.clientHostEntryInfo.mapIndex));
        member.LoseConnection(server);
        Assert.Equal(4101, Reconnect(member, pass).mapIndex);
    }

    [Fact]
    public void Members_are_friends_until_both_are_in_the_arena()
    {
        Enter(master);
        Enter(member);
        Assert.False(AreEnemies());
        // The area next in number is not the arena, and reporting it is refused.
        Assert.Equal(FAILED_INVALID_USER_HOST_STATE, Cross(master, E_REGION_ACTION.ENTER, Arena + 1).eResult);
        Cross(master, E_REGION_ACTION.ENTER, Arena);
        Assert.False(AreEnemies());
        Cross(member, E_REGION_ACTION.ENTER, Arena);
        Assert.True(AreEnemies());
        var pass = member.Wait<SC_ReconnectInfo>();
        member.LoseConnection(server);
        Reconnect(member, pass);
        // His stay in the arena outlasts the lost connection; he does not have to cross its border
        // again.
        Assert.True(AreEnemies());

        // The first actor is the one hurt and the second the one who strikes, so the kill goes to
        // Player1.
        server.Run(world => world.Get<Vitals>().Hurt(Actor(world, 2), Actor(world, 1), 99_999, isShown: false));
        Assert.Equal(new() { charNo = Number(1), killCount = 1 }, Assert.Single(member.Wait<SC_GuildHallPvpScoreBoard>().entries));
        Cross(member, E_REGION_ACTION.EXIT, Arena);
        Assert.False(AreEnemies());

        // The client reports it even when the arena is far away.
        member.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(SUCCESSED, Cross(member, E_REGION_ACTION.EXIT, Arena).eResult);

        bool AreEnemies() => server.Run(world => Actor(world, 1).IsEnemyOf(Actor(world, 2)));
    }

    [Fact]
    public void Only_the_master_calls_the_boss_three_times_a_week_and_all_who_fight_are_paid()
    {
        Assert.Equal(FAILED_GUILD_HALL_WRONG_MAP_TYPE, Blow(master));
        Enter(master);
        Enter(member);
        Assert.Equal(FAILED_GUILD_WRONG_MASTER, Blow(member));
        // The second blow finds a raid under way, so the state of the field refuses it and not the
        // limit of the week.
        Assert.Equal([SUCCESSED, FAILED_GUILD_HALL_FIELD_STATE], new[] { Blow(master), Blow(master) });
        Assert.Equal(1, member.Wait<SC_GuildHallInfo>().guildHallRaidCount);
        // Six seconds take the raid from the call into play, which starts with 600 seconds on its
        // clock.
        server.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal(600, member.Wait<SC_FieldInfo>(static info => info.state == FIELD_STATE.GUILD_HALL_RAID_PLAY).stateRemainSec);

        // It gives up enemies who are far away, but does not heal.
        server.Run(static world => world.Get<Vitals>().Hurt(BossOf(world), Actor(world, 1), 1000, isShown: false));
        server.Advance(TimeSpan.FromSeconds(1));
        var health = server.Run(static world => (int)BossOf(world).MaxHealth);
        // The blow is as strong as the boss's full health, but 1000 are gone already, so the score
        // is health - 1000. Had the boss healed in the second before, it would be the full health.
        server.Run(world => world.Get<Vitals>().Hurt(BossOf(world), Actor(world, 2), (uint)health, isShown: false));
        var result = member.Wait<SC_GuildHallRaidResult>();
        Assert.Equal((E_GUILD_HALL_RAID_RESULT.CLEARED, FieldBossRewardGrade.S, 100), (result.raidResult, result.grade, (int)result.rating));
        Assert.Equal([1000, health - 1000], result.users.Select(static user => user.score).Order());
        Assert.Equal(30u, server.Run(world => (uint)world.Get<Mails>().LettersOf(Character(world, 1))[0].Reward.amount));

        // The second ends when its time is up, the third with the death of all.
        server.Advance(TimeSpan.FromSeconds(11));
        // Eleven seconds after a result the hall is ready for the next call.
        Assert.Equal(SUCCESSED, Blow(master));

        // Who comes later finds the boss, though it is at the other end of the hall.
        member.Ask<SC_LeaveField>(new CS_DisconnectHost());
        // Drops the lists of his first visit, so that the boss found below must have been sent on
        // this one.
        member.TakeAll<SC_ActorListStatic>();
        Enter(member);
        Assert.Contains(member.TakeAll<SC_ActorListStatic>().SelectMany(static list => list.staticActorInfo), static actor => actor.actorId == Boss);
        // Longer than the 600 seconds of play and the few before them together.
        server.Advance(TimeSpan.FromMinutes(11));
        Assert.Equal(E_GUILD_HALL_RAID_RESULT.FAILED_TIME_OUT, member.Wait<SC_GuildHallRaidResult>().raidResult);
        server.Advance(TimeSpan.FromSeconds(11));
        Assert.Equal(SUCCESSED, Blow(master));

        // It thinks in the client of the one whom it fights. Whom else it strikes down he has not beaten in the arena.
        server.Run(static world => ((Monster)BossOf(world)).Zone.HandOver((Monster)BossOf(world), (PlayerActor)Actor(world, 1)));
        foreach (var player in (int[])[2, 1])
            server.Run(world => world.Get<Vitals>().Hurt(Actor(world, player), BossOf(world), 99_999, isShown: false));
        Assert.Equal(E_GUILD_HALL_RAID_RESULT.FAILED_ALL_DIE, member.Wait<SC_GuildHallRaidResult>().raidResult);
        Assert.All(member.TakeAll<SC_GuildHallPvpScoreBoard>(), static board => Assert.Empty(board.entries));
        server.Advance(TimeSpan.FromSeconds(11));
        // The raid that was won, the one that ran out of time and the one that was lost all count,
        // so the fourth call is one too many until a week has passed.
        Assert.Equal(FAILED_GUILD_HALL_RAID_OVER_LIMIT_COUNT, Blow(master));
        server.Advance(TimeSpan.FromDays(7));
        Assert.Equal(SUCCESSED, Blow(master));
    }

    [Fact]
    public void Residents_who_lead_call_the_boss_at_full_hours_for_the_members_in_the_hall()
    {
        server.Run(static world =>
        {
            // With a resident as master and no horn blown in this test, the raids counted below
            // are the server's own calls.
            var resident = world.Get<Residents>().In(Guild(world).Record.Realm)[0];
            world.Get<GuildJoining>().Admit(Guild(world), resident);
            world.Get<GuildMembership>().ChangeMaster(Guild(world), resident);
        });
        // A full hour passes while the hall is empty, and no call is spent on it.
        server.Advance(TimeSpan.FromHours(1));
        Assert.Equal(0, Info().guildHallRaidCount);
        Enter(member);
        // Four hours bring three raids, the most that a week allows. Steps of 30 seconds let a
        // raid of 600 seconds run its course within the hour.
        for (var hour = 0; hour < 4; hour++)
            Pass(3600, step: 30);
        Assert.Equal(3, member.TakeAll<SC_GuildHallRaidResult>().Count);
    }

    /// <summary>Those who have left it to the boss are paid for what they did.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_call_that_the_server_breaks_off_costs_nothing(bool isServer)
    {
        Enter(master);
        Assert.Equal(SUCCESSED, Blow(master));
        server.Advance(TimeSpan.FromSeconds(6));
        server.Run(static world => world.Get<Vitals>().Hurt(BossOf(world), Actor(world, 1), 1000, isShown: false));
        // When the server dies, the call is given back and the count is 0 again. When the master
        // drops out, the raid runs on without him, counts as 1 and is paid by letter for the 1000
        // he dealt.
        if (isServer)
            Kill();
        else
            master.LoseConnection(server);
        Pass(12 * 60, step: 30);
        var (text, count) = isServer ? (TextEnum.GuildHall_CallIsBack, 0) : (TextEnum.GuildHall_RaidMail, 1);
        Assert.Equal(count, server.Run(static world => world.Get<Guilds>().Find("Wolves")!.Record.HallRaids));
        Assert.Equal(MailText.Of(text), server.Run(static world => world.Get<Mails>().LettersOf(Character(world, 1))[0].Text));
    }

    private static SC_GuildHallPvpRegion Cross(ThinClient player, E_REGION_ACTION action, uint area)
    {
        // Drops reports that came earlier, so that the one returned belongs to this crossing.
        player.TakeAll<SC_GuildHallPvpRegion>();
        return player.Ask<SC_GuildHallPvpRegion>(new CS_GuildHallPvpRegion { regionType = E_REGION_TYPE.AREA, regionIndex = area, regionAction = action });
    }

    /// <summary>
    /// Takes the steps in turn: reserve, leave the present field, join, report the end of loading.
    /// Before the last step a player has joined but not arrived, a state that the test of lost
    /// connections brings about on purpose.
    /// </summary>
    private static void Enter(ThinClient player)
    {
        Assert.True(player.Ask<SC_GuildHallReservation>(new CS_GuildHallReservation()).isSameServer);
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(SUCCESSED, player.Ask<SC_GuildHallJoin>(new CS_GuildHallJoin()).eResult);
        Assert.Equal(SUCCESSED, player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete()).result);
    }

    private static Character Character(global::Server.World world, int player) => world.Accounts.FindCharacter($"Player{player}")!;

    private static Guild Guild(global::Server.World world) => world.Get<Guilds>().Find("Wolves")!;

    /// <summary>
    /// The player must be logged in and have an actor; otherwise one of the lookups gives null and
    /// the caller fails.
    /// </summary>
    private static PlayerActor Actor(global::Server.World world, int player) => world.PlayerOf(Character(world, player))!.Actor!;

    /// <summary>
    /// Searches the host in which Player1 stands, so he has to be in the hall whenever the boss is
    /// needed.
    /// </summary>
    private static Actor BossOf(global::Server.World world) => Actor(world, 1).Host.Find(Boss)!;

    private E_RESULT Blow(ThinClient player)
    {
        // The serial is looked up for each blow, since an item used before may be gone. First
        // throws when no horn is left.
        var serial = server.Run(world => Character(world, player == master ? 1 : 2).State<Bag>().Items.First(item => item.dwItemIndex == Horn).itemSerial);
        return player.Ask<SC_FieldUseItem>(new CS_FieldUseItem { itemSerial = serial, useCount = 1 }).result;
    }

    private long Number(int player) => server.Run(world => Character(world, player).Number);

    /// <summary>
    /// Asks as the member, who has to be connected and in the guild but need not be in the hall.
    /// </summary>
    private SC_GuildHallInfo Info() => member.Ask<SC_GuildHallInfo>(new CS_GuildHallInfo());
}
