using Engine;

namespace Tests.Net;

/// <summary>Only the clock runs: a component that another test has left something for might open a scene, which ends every intent.</summary>
public class ReplyIntentTests : HostTest
{
    [Theory]
    [InlineData(20, true)]
    [InlineData(300, false)]
    public void A_reply_goes_on_with_the_intent_of_its_request_and_much_later_news_does_not(int seconds, bool expected)
    {
        using (Intent.User.Resume())
            ReplyIntents.Note(new CS_NpcQuestAnswer());
        Step((int)(seconds / Frame));
        Assert.Equal(expected, ReplyIntents.Take(new SC_QuestComplete()).IsValid);
    }
}
