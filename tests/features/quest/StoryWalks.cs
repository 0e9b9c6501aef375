namespace Tests.Features;

public class StoryWalks
{
    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void Automatic_play_finishes_the_story_with_the_clicks_that_it_asks_for(string hero) => Walk.Run(WholeStory, hero);

    private static void WholeStory(string hero)
    {
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Story = 0 }, WalkSetup.Unseen, hero);
        var (player, quests) = (new StoryPlayer(walk), QuestManager.instance);
        walk.Frame = 0.1;
        walk.Await(() => quests.CurMainQuest is not null);
        player.PlayUntil(() => quests.CurMainQuest is null && !quests.ContainQuestEvent());

        Assert.Equal("4-6", QuestGroupDataTable.instance.GetMainQuestStepString(quests.CompletedMainQuestGroupIndex.Value));
        Assert.InRange(walk.Player.CharacterData.Level, 22, 25);
        Assert.False(quests.IsPause || walk.Player.LivingData.MoveLock.IsLock);
    }
}
