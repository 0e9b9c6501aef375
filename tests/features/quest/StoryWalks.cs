/*
 * Plays the main story through the client, with StoryPlayer doing the work, and checks that it
 * goes on without getting stuck. WholeStory starts from nothing and plays until neither a main
 * quest nor a quest event is left, while the watcher from WatchTalks collects talks that opened
 * far from where they fell due. StepInBetween starts in the middle, moves the hero by hand around
 * two changes of map or chapter, and cuts the connection before the second. Both read their
 * progress from QuestManager.instance.
 */
using System.Numerics;
using Engine;

namespace Tests.Features;

public class StoryWalks
{
    /// <summary>Metres that the last blows of a fight may take him away meanwhile: he still sees where it was.</summary>
    private const float MostSteps = 15;

    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void Automatic_play_finishes_the_story_with_the_clicks_that_it_asks_for(string hero) => Walk.Run(WholeStory, hero);

    [Fact]
    public void The_story_leads_on_after_a_step_by_hand_between_two_maps_or_chapters() => Walk.Run(StepInBetween);

    private static void StepInBetween()
    {
        const int Gorge = 1003, Town = 1002, Plain = 3001, WayHome = 1030108, NextChapter = 1040101;
        // Story holds group and step in one number, the group times StepsPerMainGroup plus the
        // step, so he begins at 1 within WayHome.
        using var walk = Walk.InField(new() { Level = 16, Map = Gorge, Story = (WayHome * QuestManager.StepsPerMainGroup) + 1 }, WalkSetup.Unseen);
        var (player, quests) = (new StoryPlayer(walk), QuestManager.instance);
        walk.StepSeconds(1);
        walk.Press(StoryPlayer.Line());
        Arrive(Town, WayHome);

        player.PlayUntil(() => quests.CurQuestEvent?.ParentQuestGroup.QuestGroupIndex == NextChapter);
        // The key stays down during the wait, so he is moving by hand when the title of the new
        // chapter comes.
        walk.Hold(Key.S, () => walk.Await(() => quests.CurQuestEventState == QuestManager.QuestEventState.QuestGroupStartEvent, "the title"));
        // His way there is lost with the line, but not the quest.
        walk.Await(static () => PacketFlow.IsLeavingHost, "the way", seconds: 20);
        walk.LoseConnection();
        walk.Press(StoryPlayer.Line());
        walk.Press(walk.Await<UI_BMessageBox>(seconds: 5).m_uiButtonOk);
        Arrive(Plain, NextChapter);

        // The map has to be there first, then the key is held until the field is ready, so that
        // the step by hand falls into the arrival itself. FollowedQuest is asked once a next step
        // is known.
        void Arrive(int map, int group)
        {
            walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map, "the way", seconds: 20);
            walk.Hold(Key.W, walk.AwaitField);
            walk.Await(() => quests.UserTargetQuest is not null, "the next step", seconds: 10);
            FollowedQuest.ExpectToGoOn(group);
        }
    }

    private static void WholeStory(string hero)
    {
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Story = 0 }, WalkSetup.Unseen, hero);
        var (player, quests) = (new StoryPlayer(walk) { FeedsGear = true }, QuestManager.instance);
        walk.Frame = 0.1;
        walk.Await(() => quests.CurMainQuest is not null);
        var absences = new List<string>();
        walk.Watch = WatchTalks(walk, absences);
        // A missing main quest alone does not end the play, as a quest event may still be held.
        player.PlayUntil(() => quests.CurMainQuest is null && !quests.ContainQuestEvent());

        Assert.Empty(absences);
        Assert.Equal("4-6", QuestGroupDataTable.instance.GetMainQuestStepString(quests.CompletedMainQuestGroupIndex.Value));
        Assert.InRange(walk.Player.CharacterData.Level, 22, 25);
        Assert.False(quests.IsPause || walk.Player.LivingData.MoveLock.IsLock);
    }

    /// <summary>Notes the talks and titles that open far from where the hero stood when they were due.</summary>
    private static Action WatchTalks(Walk walk, List<string> absences)
    {
        // These locals live on between the calls of the returned action: the talk that is due, 0
        // for none, and where he stood when it fell due.
        var (quests, waiting, place) = (QuestManager.instance, 0, Vector3.Zero);
        return () =>
        {
            // After a change of map or a death the noted place says nothing about a walk, so the
            // count begins anew.
            if (ClientLoading.IsLoading || !walk.Player.Exists() || walk.Player.IsDie())
            {
                waiting = 0;
                return;
            }

            // An event in state None has not opened yet and is itself what he waits for; otherwise
            // the next one counts.
            var isWaiting = quests.CurQuestEvent is not null && quests.CurQuestEventState == QuestManager.QuestEventState.None;
            var next = isWaiting ? (quests.CurQuestEventType, quests.CurQuestEvent!) : quests.GetNextQuestEventInfo();
            var talk = next is not var (type, step) ? 0
                : type == QuestManager.QuestEventType.Complete ? step.ProcessData.CompleteEventTalkIndex : step.ProcessData.AcceptEventTalkIndex;
            // While the same talk is due, the place first noted must stay, or the distance would
            // be measured from the last frame.
            if (talk == waiting)
                return;

            var way = Vector3.Distance(place, walk.Player.Owner.Position);
            // A talk due at (0, 0, 0) that gives way to another when he is at (16, 0, 0) is noted
            // with 16 m; at 15 m it is not. With 0 nothing was due, and the place means nothing.
            if (waiting != 0 && way > MostSteps)
                absences.Add($"{waiting} after {way:0} m");
            (waiting, place) = (talk, walk.Player.Owner.Position);
        };
    }
}
