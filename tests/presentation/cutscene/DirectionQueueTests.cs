/*
 * Checks how DirectionManager orders presentations when one is added while another plays. Each
 * case adds the same directions, differing only in how LevelUp is added, and writes starts and
 * interruptions into a string that is compared with the expected course.
 */
using static DirectionType;

namespace Tests.Presentation;

public class DirectionQueueTests
{
    [Fact]
    public void A_new_direction_waits_interrupts_or_plays_beside_the_current_one() => Walk.Run(Queue);

    /// <summary>The menu is current and a reward waits when a level-up comes. Then each that has started finishes in turn.</summary>
    private static void Queue()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        (DirectionAddType Add, DirectionType[] Conflicts, string Course)[] cases =
        [
            (DirectionAddType.None, [], "MainMenu | QuestReward LevelUp"),
            (DirectionAddType.KeepFirst, [], "MainMenu | LevelUp QuestReward"),
            (DirectionAddType.Force, [], "MainMenu -MainMenu LevelUp | QuestReward"),
            (DirectionAddType.HoldAndPlay, [], "MainMenu -MainMenu LevelUp | MainMenu QuestReward"),
            (DirectionAddType.Play, [], "MainMenu LevelUp | QuestReward"),
            (DirectionAddType.Play, [MainMenu], "MainMenu | LevelUp QuestReward"),
        ];
        // Names before the bar come while adding, those after it while finishing; a minus marks an
        // interruption. With HoldAndPlay, MainMenu gives way to LevelUp and starts again before
        // QuestReward; with Force it does not return.
        foreach (var (add, conflicts, expected) in cases)
        {
            var (course, playing) = (new List<string>(), new List<(DirectionType Type, Action Finish)>());
            Add(new(MainMenu, 0));
            // The second MainMenu must be dropped: no course shows it playing again on its own
            // account.
            Add(new(MainMenu, 0));
            Add(new(QuestReward, 0));
            Add(new(LevelUp, add, 0, conflicts));
            course.Add("|");
            while (playing is [var first, ..])
            {
                // Removed before it finishes, because Finish may start the next direction, which
                // then adds itself to this list.
                playing.RemoveAt(0);
                first.Finish();
            }
            Assert.Equal(expected, string.Join(' ', course));

            // The first callback records a start and keeps its finish action; the last records an
            // interruption and drops that action, so that the loop does not finish it later.
            void Add(DirectionParameter parameter) => DirectionManager.instance.Add(
                (finish, _) =>
                {
                    course.Add($"{parameter.type}");
                    playing.Add((parameter.type, finish));
                },
                parameter,
                () =>
                {
                    course.Add($"-{parameter.type}");
                    playing.RemoveAll(entry => entry.Type == parameter.type);
                });
        }
    }
}
