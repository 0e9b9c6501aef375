using Engine;

namespace Tests.Features;

/// <summary>Leaves the quests to automatic play, and clicks only what the game puts before him.</summary>
internal sealed class StoryPlayer(Walk walk)
{
    private const double Glance = 1, Patience = 4, LongestStep = 420;

    /// <summary>In the order in which they lie on top of each other.</summary>
    private static readonly string[] Buttons =
    [
        "UI_BMessageBox/m_uiButtonOk", "UI_Alarm_GetSpecializeSkill/Ok", "UI_Quest_Reward_Edit/Ok", "UI_Quest_RewardView/Accept", "m_btnHardSelectAfter", "ReviveCamp", "ReviveNear",
        "UI_DungeonEnter/m_playNormal", "UI_DungeonEnter/m_playSingle", "UI_GameResult_Dungeon/ToField", "WearOffer",
    ];

    private double idle;

    public List<string> Clicks { get; } = [];

    public static int Step => Quests.CurMainQuest?.GetCurQuestProcessIndexEvent() ?? 0;

    private static QuestManager Quests => QuestManager.instance;

    public static UI_PlayQuestListItem Line(int position = 0) => Quests.UIQuestPartyList!.UIPlayQuestSystem.Lines[position];

    public void PlayUntil(Func<bool> isDone)
    {
        var (step, seconds) = (Step, 0.0);
        while (!isDone())
        {
            Look();
            walk.StepSeconds(Glance);
            (step, seconds) = (Step, Step == step ? seconds + Glance : 0);
            Assert.True(seconds < LongestStep, $"Stuck at {step}: {Describe()}");
        }
    }

    private string Describe() =>
        $"event {Quests.CurQuestEvent?.QuestIndex} {Quests.CurQuestEventState}, paused {Quests.IsPause}, following {Quests.CurTargetQuestProcess?.QuestIndex}, "
        + (PlayerController.TryGetCurrent(out var controller) ? $"{controller.m_autoType} {controller.GetAutoQuestState()} {controller.AIState} at {controller.Owner.Position}" : "")
        + $", last clicks {string.Join(' ', Clicks.TakeLast(5))}";

    private void Look()
    {
        if (ClientLoading.IsLoading)
            return;
        if (Buttons.FirstOrDefault(walk.Sees) is { } button)
        {
            Click(walk.Find(button), button);
            return;
        }

        var isIdle = Quests.UserTargetQuest is null && Quests.CurMainQuest is not null && !Quests.ContainQuestEvent() && walk.Sees("m_questGroupName")
            && !MovieSceneManager.instance.WaitMovieScene && IndunManager.instance.DungeonState != DungeonProgressState.DungeonCompleteState;
        idle = isIdle ? idle + Glance : 0;
        if (idle >= Patience)
            Click(Line().Owner, "tracker");
    }

    /// <summary>One that is covered or still opening misses, and comes again.</summary>
    private void Click(SceneObject widget, string name)
    {
        idle = 0;
        Clicks.Add(name);
        walk.Click(Box.Of(widget).ToScreen(Box.Of(widget).Rect.Center));
    }
}
