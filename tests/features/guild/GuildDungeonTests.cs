/*
 * Tests the guild dungeon through the messages that clients exchange with the server, while the
 * world is changed directly where playing would take too long. The first test takes two members
 * through matching, fighting and rewards, the second lets one player fall until the run ends, and
 * the third compares two guilds in the weekly ranking. Time passes only as the tests order it, in
 * short steps with Pass or in leaps with Advance, so a result must be given its time before it is
 * read. The ranking is shared by the guilds, which is why the tests look at places or at
 * differences in points.
 */
using Server;
using static E_RESULT;

namespace Tests.Server;

public sealed class GuildDungeonTests : ServerTest
{
    private const int First = 7801, Second = 7802;

    [Fact]
    public void Members_go_together_earn_points_for_the_floor_and_take_its_reward_once()
    {
        ThinClient[] players = [Play(new() { Level = 25 }), Play(new() { Level = 25 })];
        var other = server.Run(static world =>
        {
            var (joining, members) = (world.Get<GuildJoining>(), world.Players.Select(static player => player.Character).ToList());
            joining.Admit(joining.Found(members[0], "Delvers", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]), members[1]);
            return members[1].Number;
        });
        // Joining a guild brings its dungeon state without a request, and a new guild has cleared
        // nothing.
        Assert.Equal(0, players[1].Wait<SC_GuildDungeonInfo>().floorCleared);
        // The second floor is refused while the first is not cleared.
        Assert.Equal(FAILED_CANNOT_JOIN_DUNGEON_INSUFFICIENT_COND, Ask(players[0], Second, other).eResult);
        var tickets = players[0].Ask<SC_InquiryTicketInfo>(new CS_InquiryTicketInfo { ticketType = E_TICKET_TYPE.GUILD_DUNGEON, charNoList = [other] });
        Assert.Equal((SUCCESSED, true), (tickets.result, tickets.ticketCount > 0));
        // Rank 0 means that the guild has no place yet, as it has not scored.
        Assert.Equal(0u, PlaceOfGuild());
        // The same floor is run twice, which separates what adds up, such as points and activity,
        // from what does not: the cleared floor stays 1.
        for (var run = 0; run < 2; run++)
        {
            // The order matters: the request yields the key, the invited member accepts with it,
            // and then the leader starts. Each player enters with the key from his own match
            // result.
            var key = Ask(players[0], First, other).joinKey;
            players[1].Wait<SC_InviteManualMatch>();
            Assert.Equal(SUCCESSED, players[1].Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = true }).eResult);
            Assert.Equal(SUCCESSED, players[0].Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true }).eResult);
            foreach (var player in players)
            {
                var join = new CS_IndunJoin { dwMapIndex = First, entryMode = E_INDUN_ENTRY_MODE.GUILD_DUNGEON_PARTY, joinKey = player.Wait<SC_MatchResult>().joinKey };
                Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(join).eResult);
                // Both have to finish loading before time passes and the monsters are killed, so
                // that both take part in the run.
                player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            }
            Pass(10);
            server.Run(static world => DungeonRunTests.KillMonsters(world));
            Pass(2);
            Assert.All(players, static player =>
            {
                // Taking the results also removes them, so in the second run a single one is again
                // expected for each player.
                var result = Assert.Single(player.TakeAll<SC_IndunResult>());
                Assert.Equal((GuildDungeonResult.CLEARED, 100), (result.guildDungeonResult, result.rating));
                // The bonus must be at least 2000 + 40 * 100 = 6000, and it is part of the score,
                // so it cannot exceed it.
                Assert.All(result.guildDungeonPlayerData, static member => Assert.InRange(member.bonus, 2000 + 40 * 100, member.score));
            });
            foreach (var player in players)
            {
                // Both go back to an ordinary field and load it, so that the next round starts
                // from the same situation as the first.
                player.Ask<SC_LeaveField>(new CS_DisconnectHost());
                player.Ask<SC_JoinField>(new CS_JoinField { dwMapIndex = 1001 });
                player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            }
        }

        Assert.NotEqual(0u, PlaceOfGuild());
        var info = players[0].Ask<SC_GuildDungeonInfo>(new CS_GuildDungeonInfo());
        // Floor 1 is cleared and its reward not yet taken. Two runs by two players at 100 each
        // make 400 points, and both players are listed for the week.
        Assert.Equal([1, 0, 400, 2], (long[])[info.floorCleared, info.floorRewarded, info.totalContribution, info.weekPlayerInfo.Length]);
        // Each member gains 2 activity per run, 4 after both.
        Assert.All(server.Run(static world => world.Get<Guilds>().Find("Delvers")!.Members.ConvertAll(static member => member.ThisWeek.Activity)), static activity => Assert.Equal(4, activity));
        Assert.Equal(SUCCESSED, players[0].Ask<SC_GuildDungeonRewardReceive>(new CS_GuildDungeonRewardReceive { floorReward = 1 }).eResult);
        Assert.Equal(FAILED_PROHIBIT, players[0].Ask<SC_GuildDungeonRewardReceive>(new CS_GuildDungeonRewardReceive { floorReward = 1 }).eResult);

        // A new week sets the cleared floors back to 0, while the place reached in the old one can
        // now be rewarded.
        server.Advance(TimeSpan.FromDays(7));
        Assert.Equal(0, players[0].Ask<SC_GuildDungeonInfo>(new CS_GuildDungeonInfo()).floorCleared);

        // Each who has fought is paid for the guild's place, once.
        Assert.All(players, static player =>
        {
            var claim = new CS_RankReward { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK };
            Assert.Single(player.Ask<SC_RankReward>(claim).rankRewardIndexes);
            Assert.Equal(FAILED_NOT_EXIST, player.Ask<SC_RankReward>(claim).eResult);
        });

        uint PlaceOfGuild() => players[0].Ask<SC_RankInfo>(new CS_RankInfo { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK }).info.rankScore.rank;
    }

    [Fact]
    public void Who_fights_alone_may_stand_up_five_times_and_what_he_has_done_counts()
    {
        var player = Play(new() { Level = 25, Cash = 1000 });
        server.Run(static world =>
        {
            // Guild life has to begin first, as the guild that the player is admitted to is looked
            // up by name and not founded here.
            world.Get<GuildLife>().Begin();
            world.Get<GuildJoining>().Admit(world.Get<Guilds>().Find("Ironvow")!, world.Players[0].Character);
        });
        // The guild may hold points before the player fights, so the later checks count from this
        // number.
        var score = ScoreOfGuild();
        TakeHalf();
        // The numbers are the cash left after each revival. The first two are free and leave 1000;
        // the next three cost 30, 40 and 50, giving 970, 930 and 880. A remainder of 1000 thus
        // also tells which cost type to ask for.
        foreach (var cash in (int[])[1000, 1000, 970, 930, 880])
        {
            Fall();
            Pass(2);
            var request = new CS_CharacterResurrect { pos = ResurrectPos.CURR_POS, costType = cash == 1000 ? ResurrectCostType.NONE : ResurrectCostType.CASH };
            Assert.Equal(cash, player.Ask<SC_CharacterResurrect>(request).remainCharCash);
        }
        // Five falls have not ended the run; the sixth, with no revival left, does.
        Assert.Empty(player.TakeAll<SC_IndunResult>());
        Fall();
        Pass(2);
        var result = player.Wait<SC_IndunResult>();
        // Half of the boss's health gives a rating of 50. The failed run pays neither coins nor
        // experience, yet brings the guild 40 points.
        Assert.Equal((GuildDungeonResult.FAILED_ALL_DIE, 50), (result.guildDungeonResult, result.rating));
        Assert.Equal((0, 0), (result.resultReward.fixedCoin, result.resultReward.fixedExp));
        Assert.Equal(score + 40, ScoreOfGuild());

        // Also when he gives up.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        TakeHalf();
        Fall();
        // He leaves while lying down, without waiting for a result, and the damage still earns
        // another 40 points, 80 in all.
        player.Ask<SC_LeaveField>(new CS_DisconnectHost());
        Assert.Equal(score + 80, ScoreOfGuild());
        Assert.Contains(server.Run(static world => world.Players[0].Character.State<Mailbox>().Letters), static letter => letter.Text == MailText.Of(TextEnum.Mail_Prize));

        void TakeHalf()
        {
            Assert.Equal(SUCCESSED, player.Ask<SC_IndunJoin>(new CS_IndunJoin { dwMapIndex = First, entryMode = E_INDUN_ENTRY_MODE.GUILD_DUNGEON_SINGLE }).eResult);
            player.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
            Pass(10);
            server.Run(static world =>
            {
                // The run needs its 10 seconds before this, since exactly one monster must be
                // there. Half its health is taken directly, which makes the rating independent of
                // the player's strength.
                var boss = world.Players[0].Actor!.Host.Actors.OfType<Monster>().Single();
                world.Get<Vitals>().Hurt(boss, world.Players[0].Actor!, boss.MaxHealth / 2, isShown: false);
            });
        }

        // Residents lead it, and go on earning points.
        long ScoreOfGuild()
        {
            player.Ask<SC_GuildDungeonInfo>(new CS_GuildDungeonInfo());
            return server.Run(static world => world.Get<Rankings>().ScoreOf(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, world.Get<Guilds>().Find("Ironvow")!.Number));
        }

        // The player takes damage equal to all the health he has left, so he falls whatever his
        // strength or the state he revived in.
        void Fall() => server.Run(static world =>
            world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, world.Players[0].Actor!.Health, isShown: false));
    }

    [Fact]
    public void Of_equal_guilds_the_first_is_ahead_and_one_that_ends_leaves_its_place()
    {
        ThinClient[] masters = [Play(new() { Level = 25 }), Play(new() { Level = 25 })];
        server.Run(static world =>
        {
            // The guild's name carries the player's index, so Delvers0 belongs to the first master
            // and Delvers1 to the second, as Earn and the checks expect.
            foreach (var (place, player) in world.Players.Index())
                world.Get<GuildJoining>().Found(player.Character, $"Delvers{place}", [E_GUILD_CATEGORY.PvE, E_GUILD_CATEGORY.FREE]);
        });
        Earn(1, 10_000);
        // The minute between the two gains gives them different times. Both guilds have 10,000
        // points, so the earlier one, Delvers1, must be first.
        server.Advance(TimeSpan.FromMinutes(1));
        Earn(0, 10_000);
        Assert.Equal(1u, PlaceOfSecond());
        Assert.Equal("Delvers1", masters[1].Ask<SC_GuildRankBoard>(new CS_GuildRankBoard { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, page = 1 }).guildScoreArr[0].guildName);
        // One point more, 10,001 against 10,000, outweighs having been first.
        Earn(0, 1);
        Assert.Equal(2u, PlaceOfSecond());
        // The master is the guild's sole member, so his leaving ends it and the other guild moves
        // up.
        Assert.Equal(SUCCESSED, masters[0].Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave()).result);
        Assert.Equal(1u, PlaceOfSecond());

        void Earn(int place, int points) => server.Run(world =>
        {
            var guild = world.Get<Guilds>().Find($"Delvers{place}")!;
            world.Get<Rankings>().Add(E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK, guild.Record.Realm, guild.Number, points);
        });

        uint PlaceOfSecond() => masters[1].Ask<SC_RankInfo>(new CS_RankInfo { rank_index = E_RANK_INDEX.WEEKLY_GUILD_DUNGEON_RANK }).info.rankScore.rank;
    }

    /// <summary>
    /// Asks for a guild match on the given floor with one invited member. The answer carries the
    /// result code and, on success, the key that the following steps need.
    /// </summary>
    private static SC_RequestManualMatch Ask(ThinClient player, int floor, long other) => player.Ask<SC_RequestManualMatch>(
        new CS_RequestManualMatch { matchArgument = new() { matchType = E_MATCH_TYPE.GUILD_DUNGEON_MATCH, mapIndex = floor }, listGuild = [other] });
}
