/*
 * Checks the rankings through what a client is told and what the server's world holds. The
 * constructor logs one seasoned character in, and the tests give him scores, levels or debts
 * through server.Run, move the clock past a refresh or the end of a period, and then ask for
 * standings, boards and rewards. Score, Standing and Cash share the current client and the
 * character's number. After a restart the client must be replaced and logged in again before
 * Standing can be used.
 */
using Server;
using Tests.Server;
using static E_RANK_INDEX;

namespace Tests.Features.Ranking;

/// <summary>What the server makes of scores: places, settled periods and rewards.</summary>
public sealed class RankingTests : ServerTest
{
    /// <summary>
    /// The reward row for first place in the weekly honor ranking, and the cash that claiming it
    /// adds.
    /// </summary>
    private const int FirstPlaceRow = 670201, FirstPlaceCash = 150;

    /// <summary>
    /// Level 10 is where the rankings open: the newcomer below has no place at 9 and gets one at
    /// 10.
    /// </summary>
    private static readonly GivenCharacter Seasoned = new() { Level = 10, Name = "Torgan", Serial = "Torgan" };

    /// <summary>
    /// Not readonly, because a restart of the server needs a new connection.
    /// </summary>
    private ThinClient player = new();
    private readonly long number;

    /// <summary>
    /// The test framework makes a new instance for each test, so each starts with a fresh login.
    /// The number is kept in place of the character, because it still finds him after a restart.
    /// </summary>
    public RankingTests()
    {
        player.Play(server, Seasoned);
        number = server.Run(world => world.Accounts.FindCharacter("Torgan")!.Number);
    }

    [Fact]
    public void A_week_is_ranked_settled_and_paid_once()
    {
        // Scores add up, 100,000 and 50,000 to 150,000; the second does not replace the first.
        Score(WEEKLY_HONOR, 100_000);
        Score(WEEKLY_HONOR, 50_000);
        var standing = Standing(WEEKLY_HONOR);
        Assert.Equal((1u, 150_000, false), (standing.rankScore.rank, standing.rankScore.score, standing.canRewardReceive));
        Assert.InRange(standing.lowRankScore, 1, 1000);

        var board = player.Ask<SC_RankBoard>(new CS_RankBoard { rank_index = WEEKLY_HONOR, realm = E_REALM.TARSK });
        Assert.Equal("Torgan", board.scoreArr[0].userNick);
        // The places must run 1, 2, 3 and so on without gaps or ties, in the order of the lines.
        Assert.Equal(board.scoreArr.Select((_, index) => (uint)index + 1), board.scoreArr.Select(line => line.rank));

        // The server is off when the week ends, and for all of the next.
        Restart(settings => settings with { StartTime = server.Now.AddDays(15) });
        // The character exists already, so the steps of the login are taken singly and end with
        // entering by his number. The notice about the waiting reward comes without being asked
        // for.
        player = new ThinClient();
        player.LogIn(server, Seasoned.Serial);
        player.Ask<SC_SelectUserRealm>(new CS_SelectUserRealm { realm = (byte)E_REALM.TARSK });
        player.Enter(number);
        Assert.Contains((int)WEEKLY_HONOR, player.Wait<SC_RankRewardNotify>().rankIndexs);
        // Place 0 means unranked: the new week has no score of his, while the reward of the old
        // one still waits.
        Assert.Equal((0u, true), (Standing(WEEKLY_HONOR).rankScore.rank, Standing(WEEKLY_HONOR).canRewardReceive));

        var cash = Cash();
        var paid = player.Ask<SC_RankReward>(new CS_RankReward { rank_index = WEEKLY_HONOR });
        Assert.Equal((E_RESULT.SUCCESSED, FirstPlaceRow, 20300107), (paid.eResult, Assert.Single(paid.rankRewardIndexes), paid.adjustDate));
        Assert.Equal(E_RESULT.FAILED_NOT_EXIST, player.Ask<SC_RankReward>(new CS_RankReward { rank_index = WEEKLY_HONOR }).eResult);
        // The refused second claim lies between the two readings, so the 150 have been paid once
        // and not twice.
        Assert.Equal(cash + FirstPlaceCash, Cash());
        Assert.Equal(cash + FirstPlaceCash, AfterKill(world => world.Accounts.FindCharacter(number)!.Balance(CurrencyType.CharacterCash)));
    }

    [Fact]
    public void Others_are_best_in_each_week_and_in_each_weekly_ranking()
    {
        // The empty string keeps the last slot free for the same ranking a week later. All four
        // have to differ, so both another ranking and another week must bring up other names.
        string[] boards = [BestIn(WEEKLY_HONOR), BestIn(WEEKLY_QUEST_COMPLETE_COUNT), BestIn(WEEKLY_DUNGEON_CLEAR_COUNT), ""];
        server.Advance(TimeSpan.FromDays(7));
        boards[^1] = BestIn(WEEKLY_HONOR);
        Assert.Equal(boards.Length, boards.Distinct().Count());

        // Joins the first three names in their order, so the same three in another order count as
        // a different board.
        string BestIn(E_RANK_INDEX ranking) =>
            string.Join(' ', player.Ask<SC_RankBoard>(new CS_RankBoard { rank_index = ranking, realm = E_REALM.TARSK }).scoreArr.Take(3).Select(static line => line.userNick));
    }

    [Fact]
    public void A_reward_that_a_new_version_has_dropped_keeps_nobody_from_the_next()
    {
        server.Run(world =>
        {
            // Two rewards are owed, for places 1 and 2, and then the row for the first is removed.
            // The claim must pass over the one without a row and pay the other.
            foreach (var rank in (uint[])[1, 2])
                world.Get<Rankings>().Owe(world.Accounts.FindCharacter(number)!, WEEKLY_HONOR, rank, count: 100, world.Clock.Now);
            world.Tables.TakeOver<RankRewardData>().RemoveAll(static row => row.RankRewardIndex == FirstPlaceRow);
        });
        Assert.Equal(E_RESULT.SUCCESSED, player.Ask<SC_RankReward>(new CS_RankReward { rank_index = WEEKLY_HONOR }).eResult);
    }

    [Fact]
    public void Rewards_of_several_days_are_claimed_one_by_one_or_all_at_once()
    {
        server.Run(world =>
        {
            world.Get<Levels>().SetLevel(world.Accounts.FindCharacter(number)!, 30);
            world.Get<Equipment>().GiveGearOfLevel(world.Accounts.FindCharacter(number)!, 30);
        });
        // The days pass one by one, and each of the three leaves a reward behind.
        for (var day = 0; day < 3; day++)
            server.Advance(TimeSpan.FromDays(1));
        var waiting = player.TakeAll<SC_RankRewardNotify>()[^1].rankIndexs;
        // Three rewards of one ranking are waiting, yet its index is listed once.
        Assert.Equal([(int)SUM_ATK_DEF], waiting);

        Assert.Single(player.Ask<SC_RankReward>(new CS_RankReward { rank_index = SUM_ATK_DEF }).rankRewardIndexes);
        // One claim took one day's reward and two are left, so the ranking is still in the list.
        Assert.Equal(waiting, player.TakeAll<SC_RankRewardNotify>()[^1].rankIndexs);
        server.Run(world =>
        {
            foreach (var weeks in (int[])[1, 0])
                world.Get<Rankings>().Owe(world.Accounts.FindCharacter(number)!, WEEKLY_QUEST_COMPLETE_COUNT, rank: 1, count: 1, world.Clock.Now.AddDays(-7 * weeks));
        });
        // TOTAL claims everything that waits: the two remaining days and the two weeks owed above
        // make four.
        Assert.Equal(4, player.Ask<SC_RankReward>(new CS_RankReward { rank_index = TOTAL }).rankRewardIndexes.Length);
        Assert.Equal(ServerClock.ToEpoch(server.Now.AddDays(14)), (int)player.TakeAll<SC_CharTitleAcquire>()[^1].newTitle.expireAt);
        // The last notice has to be empty, or the client would go on showing rewards that are
        // already claimed.
        Assert.Empty(player.TakeAll<SC_RankRewardNotify>()[^1].rankIndexs);
    }

    [Fact]
    public void Places_change_at_the_next_refresh_and_remember_the_last_one()
    {
        var before = Standing(CHARACTER_LV).rankScore.rank;
        server.Run(world => world.Get<Levels>().SetLevel(world.Accounts.FindCharacter(number)!, 29));
        // The new level is not in the standing yet, since places are worked out at the refresh and
        // not when a level changes.
        Assert.Equal(before, Standing(CHARACTER_LV).rankScore.rank);

        server.Advance(TimeSpan.FromMinutes(5));
        var after = Standing(CHARACTER_LV);
        // After five minutes he is second with 29 as his score, and the former place is kept in
        // prevRank.
        Assert.Equal((2u, 29, before), (after.rankScore.rank, after.rankScore.score, after.prevRank));
    }

    [Fact]
    public void Early_in_the_week_one_quest_is_a_place()
    {
        // Moves the clock to half past midnight on the Monday, when the week is thirty minutes old
        // and a single quest is enough for first place. The clock must stand before that moment,
        // as the difference is what it advances by.
        server.Advance(new DateTime(2030, 1, 7, 0, 30, 0) - server.Now);
        Score(WEEKLY_QUEST_COMPLETE_COUNT, 1);
        var standing = Standing(WEEKLY_QUEST_COMPLETE_COUNT);
        Assert.Equal((1u, 1), (standing.rankScore.rank, standing.lastScore));
    }

    [Fact]
    public void What_a_newcomer_has_done_counts_when_the_rankings_open_to_him()
    {
        var newcomer = new ThinClient();
        newcomer.Play(server, new() { Level = 9, Name = "Sprout", Serial = "Sprout" });
        // The mission is done at level 9, while he has no place. It must still count later, so the
        // server has to keep score before the rankings open.
        server.Run(static world => world.Raise(new Acted(world.Accounts.FindCharacter("Sprout")!, CONTENTS_ACTION.CLEAR_MISSION)));
        server.Advance(TimeSpan.FromHours(2));
        Assert.Equal((0u, 0u), (Rank(MISSION_COMPLETE_COUNT), Rank(CHARACTER_LV)));

        server.Run(static world => world.Get<Levels>().SetLevel(world.Accounts.FindCharacter("Sprout")!, 10));
        server.Advance(TimeSpan.FromMinutes(5));
        Assert.All([MISSION_COMPLETE_COUNT, CHARACTER_LV, ACCUMULATE_PLAY_TIME], ranking => Assert.NotEqual(0u, Rank(ranking)));
        // Two hours and five minutes are 125 minutes: the play time counts from his first login
        // and not from level 10.
        Assert.Equal(125, newcomer.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = ACCUMULATE_PLAY_TIME }).info.rankScore.score);

        uint Rank(E_RANK_INDEX ranking) => newcomer.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = ranking }).info.rankScore.rank;
    }

    /// <summary>
    /// An unknown ranking is refused when a standing is asked for, but as a board it comes back
    /// empty, as does a known ranking in an unknown realm.
    /// </summary>
    [Fact]
    public void Unknown_rankings_and_realms_are_empty()
    {
        Assert.NotEqual(E_RESULT.SUCCESSED, player.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = (E_RANK_INDEX)77 }).eResult);
        Assert.Empty(player.Ask<SC_RankBoard>(new CS_RankBoard { rank_index = (E_RANK_INDEX)77, realm = E_REALM.TARSK }).scoreArr);
        Assert.Empty(player.Ask<SC_RankBoard>(new CS_RankBoard { rank_index = CHARACTER_LV, realm = (E_REALM)9 }).scoreArr);
    }

    /// <summary>
    /// Adds to what he has in the running period, past any quest or fight that would normally earn
    /// it.
    /// </summary>
    private void Score(E_RANK_INDEX ranking, long points) =>
        server.Run(world => world.Get<Rankings>().Add(world.Accounts.FindCharacter(number)!, ranking, points));

    private RankInfo Standing(E_RANK_INDEX ranking) => player.Ask<SC_RankInfo>(new CS_RankInfo { rank_index = ranking }).info;

    private long Cash() => server.Run(world => world.Accounts.FindCharacter(number)!.Balance(CurrencyType.CharacterCash));
}
