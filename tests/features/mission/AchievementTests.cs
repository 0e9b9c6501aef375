using Server;

namespace Tests.Server;

public sealed class AchievementTests : ServerTest
{
    private const int Hunter1 = 580001, Hunter2 = 580002, DailyHunt = 580101;

    [Fact]
    public void A_reward_is_paid_once_and_the_next_step_keeps_the_count()
    {
        var player = Play(new());
        Assert.NotEqual(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);

        Act(CONTENTS_ACTION.KILL, 70);
        Assert.Equal(Hunter1, player.Wait<SC_AchieveDone>().done.achieveIndex);
        Assert.Equal(E_RESULT.SUCCESSED, Claim(player, Hunter1).result);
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
            book.Paid.UnionWith([Level10, Level20]);
            return character.Number;
        });
        player.LogIn(server, "Player1");
        player.Enter(hero);
        Assert.Equal(E_RESULT.SUCCESSED, Claim(player, Level30).result);
    }

    private static SC_AchieveComplete Claim(ThinClient player, int index) => player.Ask<SC_AchieveComplete>(new CS_AchieveComplete { achieveIndex = (uint)index });

    private void Act(CONTENTS_ACTION action, long amount) => server.Run(world => world.Raise(new Acted(world.Players[0].Character, action, amount)));
}
