/*
 * Sends story requests to a server through a thin client and checks the answers, without any user
 * interface. Read and Take wrap the two requests, for completing an episode and for its reward.
 * Episodes must be completed in order, and each reward is claimed on its own. What is refused
 * matters as much as what succeeds, so most steps try the wrong request first.
 */
using Server;
using Tests.Server;
using static E_RESULT;

namespace Tests.Presentation;

public sealed class StoryServerTests : ServerTest
{
    private const int First = 210001, Second = 210002, Third = 210003;

    [Fact]
    public void Episodes_are_read_in_order_and_each_reward_is_paid_once_also_after_a_restart()
    {
        var player = Play(new() { Level = 5 });
        Assert.Equal(FAILED_STORY_EPISODE_CANNOT_COMPLETE, Read(player, 210012).result);
        // Force does not help here: at level 5 the second chapter's first episode stays closed.
        Assert.Equal(FAILED_STORY_EPISODE_CANNOT_COMPLETE, Read(player, 210021, isForce: true).result);
        Assert.Equal(FAILED_STORY_RECV_REWARD, Take(player, First, 210011));

        foreach (var episode in new[] { 210011, 210012, 210013 })
        {
            Assert.Equal(SUCCESSED, Read(player, episode).result);
            Assert.Equal(FAILED_STORY_EPISODE_CANNOT_COMPLETE, Read(player, episode).result);
            // The chapter's reward is refused even in the last round, as the third episode's own
            // reward has not been taken yet. The second request names the wrong chapter.
            Assert.Equal([FAILED_STORY_RECV_REWARD, FAILED_STORY_RECV_REWARD], new[] { Take(player, First, 0), Take(player, Third, episode) });
            Assert.Equal([SUCCESSED, FAILED_STORY_RECV_REWARD], new[] { Take(player, First, episode), Take(player, First, episode) });
        }
        Assert.Equal([SUCCESSED, FAILED_STORY_RECV_REWARD], new[] { Take(player, First, 0), Take(player, First, 0) });

        // Reads the book from the server's world after the restart, so it shows what was stored
        // and not what was in memory.
        var stored = AfterKill(static world => world.Accounts.FindCharacter("Player1")!.State<StoryBook>().Of(First));
        Assert.Equal((210013, 210013, true), (stored.LastRead, stored.LastRewarded, stored.IsRewarded));
    }

    [Fact]
    public void Reading_early_takes_no_more_user_cash_than_was_agreed()
    {
        var player = Play(new() { Level = 10, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 15), Reward.Of(E_REWARD_TYPE.USER_CASH, 100)] });
        Read(player, 210021);
        Take(player, Second, 210021);

        Assert.Equal(FAILED_STORY_EPISODE_CANNOT_COMPLETE, Read(player, 210022).result);
        // The price is 20. The 15 of the character and 4 agreed make only 19, so this is refused
        // although the account has 100. With 5 agreed it works and leaves 0 and 95.
        Assert.Equal(FAILED_NOT_ENOUGH_CASH, Read(player, 210022, isForce: true, userCash: 4).result);
        var reply = Read(player, 210022, isForce: true, userCash: 5);
        Assert.Equal((SUCCESSED, 2000, 0, 95), (reply.result, reply.retCoin, reply.retRuby, reply.retUserCash));
    }

    [Fact]
    public void A_hunter_may_read_on_before_he_takes_the_rewards_of_his_hunt()
    {
        var player = Play(new() { Level = 15 });
        // Reports 300 kills at once, and no reward for them is taken before the last read, which
        // is not forced.
        server.Run(static world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.KILL, 300)));
        Read(player, 210021);
        Take(player, Second, 210021);
        Assert.Equal(SUCCESSED, Read(player, 210022).result);
    }

    private static SC_StoryComplete Read(ThinClient player, int episode, bool isForce = false, int userCash = 0) =>
        player.Ask<SC_StoryComplete>(new CS_StoryComplete { episodeIdx = episode, isForce = isForce, reqUseUserCash = userCash });

    /// <summary>
    /// Episode 0 asks for the reward of the whole chapter.
    /// </summary>
    private static E_RESULT Take(ThinClient player, int chapter, int episode) =>
        player.Ask<SC_StoryReward>(new CS_StoryReward { chapterIdx = chapter, episodeIdx = episode }).result;
}
