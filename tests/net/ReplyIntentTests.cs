using Engine;

namespace Tests.Net;

public class ReplyIntentTests
{
    /// <summary>In a process of its own: whichever test opens a scene meanwhile ends every intent.</summary>
    [Fact]
    public void A_reply_goes_on_with_the_intent_of_its_request_and_much_later_news_does_not() => FreshProcess.Run(TakeReplies);

    private static void TakeReplies()
    {
        using var host = new Host(live: false);
        foreach (var (seconds, isAnswer) in ((int, bool)[])[(20, true), (300, false)])
        {
            using (Intent.User.Resume())
                ReplyIntents.Note(new CS_NpcQuestAnswer());
            for (var i = 0; i < seconds; i++)
                host.Step(1);
            Assert.Equal(isAnswer, ReplyIntents.Take(new SC_QuestComplete()).IsValid);
        }
    }
}
