/*
 * Checks on the server how achievement steps are reached, paid and carried on, through the packets
 * a player sends and gets. Act raises an action for the first player in the world, and Claim asks
 * for a reward and returns the server's answer, refusals included. A test therefore has to call
 * Play before Act. Some tests also edit the achievement book or the raw tables, to stand for steps
 * that were added after the player had gone past them.
 */
using Server;

namespace Tests.Server;

public sealed class AchievementTests : ServerTest
{
    private const int Hunter1 = 580001, Hunter2 = 580002, Hunter3 = 580003, DailyHunt = 580101;

    [Fact]
    public void A_reward_is_paid_once_and_the_next_step_keeps_the_count()
    {
        var player = Play(new());
        Assert.NotEqual(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);

        Act(CONTENTS_ACTION.KILL, 70);
        Assert.Equal(Hunter1, player.Wait<SC_AchieveDone>().done.achieveIndex);
        Assert.Equal(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);
        // Other goals may report progress too, so the wait picks the notice whose first entry is
        // Hunter2. Its 70 shows that the count is taken over whole, not reduced by what Hunter1
        // needed.
        var next = player.Wait<SC_AchieveProgress>(notice => notice.progressList[0].achieveIndex == Hunter2).progressList.Single();
        Assert.Equal(70, next.achieveProgressValue);
        Assert.NotEqual(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);
    }

    [Fact]
    public void A_new_day_forgets_the_daily_goals_alone()
    {
        var player = Play(new());
        Act(CONTENTS_ACTION.KILL, 50);
        Act(CONTENTS_ACTION.KILL_MOB, 50);

        // Neither reward is claimed before the days pass. The lasting goal must still be payable
        // afterwards, while the daily one has lost its count.
        server.Advance(TimeSpan.FromDays(3));
        Assert.NotEqual(E_RESULT.SUCCESSED, Claim(player, DailyHunt).result);
        Assert.Equal(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);
    }

    [Fact]
    public void A_step_that_was_added_after_the_last_new_level_is_reached_at_the_next_login()
    {
        const int Level10 = 580011, Level20 = 580012, Level30 = 580013;
        var player = Play(new() { Level = 30 });
        var hero = server.Run(static world =>
        {
            var character = world.Players[0].Character;
            var book = character.State<AchievementBook>();
            book.Forget(Level10);
            // Marking the first two steps as paid leaves Level30 as the open one. The level does
            // not change any more, so only the new login can find it reached.
            book.Paid.UnionWith([Level10, Level20]);
            return character.Number;
        });
        player.LogIn(server, "Player1");
        player.Enter(hero);
        Assert.Equal(E_RESULT.SUCCESSED, Claim(player, Level30).result);
    }

    /// <summary>The hunter has been paid for 1,000 kills, and has 1,700 after the restart.</summary>
    [Theory]
    [InlineData(Hunter2, 500, true)]
    [InlineData(Hunter3, 1500, true)]
    [InlineData(Hunter3, 1800, false)]
    public void A_step_that_is_added_to_a_chain_counts_what_was_done(int before, int goal, bool isReached)
    {
        const int Added = 580099;
        // Ends the chain at Hunter3, so that nothing follows it while the three steps are paid.
        server.Run(static world => world.Tables.TakeOver<AchieveRawData>().Find(static row => row.Index == Hunter3)!.NextAchieve = 0);
        var player = Play(new());
        Act(CONTENTS_ACTION.KILL, 1200);
        Assert.All([Hunter1, Hunter2, Hunter3], step => Assert.Equal(E_RESULT.SUCCESSED, Claim(player, step).result));
        Act(CONTENTS_ACTION.KILL, 500);

        Restart();
        var hero = server.Run(world =>
        {
            var rows = world.Tables.TakeOver<AchieveRawData>();
            var last = rows.Find(row => row.Index == before)!;
            rows.Find(static row => row.Index == Hunter3)!.NextAchieve = 0;
            // The new step takes over the successor before the old step is pointed at it; the
            // other way round it would follow itself. With Hunter2 before it, the chain becomes
            // Hunter2, Added, Hunter3; with Hunter3 it ends in Added, as the line above has set
            // that successor to 0.
            rows.Add(new() { Index = Added, GoalAction = CONTENTS_ACTION.KILL, GoalCount = goal, RewardType = E_REWARD_TYPE.COIN, RewardAmount = 1, NextAchieve = last.NextAchieve });
            last.NextAchieve = Added;
            return world.Accounts.FindCharacter("Player1")!.Number;
        });
        player.LogIn(server, "Player1");
        player.Enter(hero);
        Assert.Equal(isReached, Claim(player, Added).result == E_RESULT.SUCCESSED);
        // Where the new step lies before Hunter3, the chain leads to Hunter3 again, and it must
        // not pay a second time.
        Assert.NotEqual(E_RESULT.SUCCESSED, Claim(player, Hunter3).result);
    }

    private static SC_AchieveComplete Claim(ThinClient player, int index) => player.Ask<SC_AchieveComplete>(new CS_AchieveComplete { achieveIndex = (uint)index });

    private void Act(CONTENTS_ACTION action, long amount) => server.Run(world => world.Raise(new Acted(world.Players[0].Character, action, amount)));
}
