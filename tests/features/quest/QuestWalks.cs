namespace Tests.Features;

public class QuestWalks
{
    [Fact]
    public void A_new_character_plays_the_first_quest_from_the_tracker() => Walk.Run(FirstQuest);

    private static QuestManager Quests => QuestManager.instance;

    private static void FirstQuest()
    {
        using var walk = Walk.InField(new() { Story = 0 });
        walk.Await<UI_QuestStart>();
        walk.StepSeconds(0.8);
        walk.Keep("Banner");
        walk.Await(EventSayManager.instance.IsShowMiniSay);
        walk.StepSeconds(1.5);
        walk.Keep("Called");
        walk.Await(() => !Quests.ContainQuestEvent());
        walk.StepSeconds(3.5);
        walk.Keep("Tracker");
        var player = new StoryPlayer(walk);
        player.PlayUntil(() => StoryPlayer.Step == 101010102);
        walk.StepSeconds(2);
        walk.Keep("OnTheWay");
        player.PlayUntil(() => Quests.CurMainQuest!.GetCurQuestProcess()!.ProgressCount >= 2);
        walk.Keep("Fight");
        player.PlayUntil(() => walk.Sees("UI_Quest_Reward_Edit"));
        walk.StepSeconds(1.5);
        walk.Keep("Reward");
    }
}
