/*
 * Checks on the real messages between client and server that a tutorial can be completed only
 * once: the first request raises gold from 1000 to 1500 and brings one item, the later ones fail,
 * and the server's own state still agrees afterwards.
 */
using Server;
using Tests.Server;

namespace Tests.Features.Tutorial;

public class TutorialTests : ServerTest
{
    private const int Welcome = 620001;

    [Fact]
    public void A_tutorial_pays_once_and_never_comes_again()
    {
        var player = Play(new() { Gold = 1000 });
        Assert.Contains(Welcome, player.Wait<SC_TutorialList>().remainedTutorials);

        var reply = player.Ask<SC_TutorialComplete>(new CS_TutorialStart { tutorialIndex = Welcome });
        Assert.Equal((Welcome, E_RESULT.SUCCESSED), (reply.tutorialIndex, reply.ifFailThenTheReason));
        Assert.Equal(1500, reply.resultBackground.remainCoin);
        Assert.Single(reply.resultReward.rewardInvenItemArr);

        // Asking again must fail whether the player wants the reward or declines it, so declining
        // is no way to repeat the tutorial.
        foreach (var declines in new[] { false, true })
        {
            reply = player.Ask<SC_TutorialComplete>(new CS_TutorialStart { tutorialIndex = Welcome, notRecvReward = declines });
            Assert.Equal((Welcome, E_RESULT.FAILED), (reply.tutorialIndex, reply.ifFailThenTheReason));
        }
        Assert.Equal((1500, true), AfterKill(world =>
        {
            var character = world.Accounts.CharactersOf(world.Accounts.Find("Player1")!)[0];
            return (character.Balance(CurrencyType.Gold), character.State<TutorialBook>().Done.Contains(Welcome));
        }));
    }
}
