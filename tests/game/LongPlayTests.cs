using Engine;
using Tests.Features;

namespace Tests;

/// <summary>Someone starts automatic play and leaves the room.</summary>
public class LongPlayTests
{
    /// <summary>In seconds of the game. The first minutes meet most things for the first time.</summary>
    private const int FirstCount = 480, BetweenCounts = 120, Counts = 5;

    [Fact]
    public void Automatic_play_through_maps_and_dungeons_piles_nothing_up() => Walk.Run(PlayOn);

    private static void PlayOn()
    {
        using var walk = Walk.InField(new() { Story = 0 }, WalkSetup.Unseen);
        walk.Frame = 0.1;
        walk.Await(static () => QuestManager.instance.CurMainQuest is not null);
        var (player, maps) = (new StoryPlayer(walk), new HashSet<int>());
        var (objects, memory) = (new List<Dictionary<Type, int>>(), new List<long>());
        for (var i = 0; i < Counts; i++)
        {
            var end = Clock.Time + (i == 0 ? FirstCount : BetweenCounts);
            player.PlayUntil(() =>
            {
                maps.Add(SceneManager.instance.CurrentScene?.SceneID ?? 0);
                return Clock.Time >= end && !ClientLoading.IsLoading;
            });
            // The bag fills, and letters are seen for the first time; screens, figures and listeners come and go.
            objects.Add(Reachable.Count().Where(static pair => pair.Key.IsSubclassOf(typeof(Component)) || pair.Key.IsSubclassOf(typeof(Delegate))).ToDictionary());
            memory.Add(GC.GetTotalMemory(forceFullCollection: true));
        }

        Assert.True(maps.Count >= 4, $"only {maps.Count} maps");
        Assert.True(Reachable.Growing(objects) is var growing && growing == "", growing);
        Assert.True(memory[^1] < memory[0] * 1.2, $"bytes in use: {string.Join(", ", memory)}");
    }
}
