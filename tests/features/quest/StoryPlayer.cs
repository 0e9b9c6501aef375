/*
 * Drives the game through its quests by looking for a visible widget, clicking its centre and
 * letting a second of game time pass. PlayUntil does this through Look, which leaves walking and
 * fighting to automatic play and presses only known popups or, after some idle looks, the tracker.
 * The Press overloads and Leave go through Repeat instead, which works towards one goal within a
 * limited number of tries. Clicks made either way pass through Click, which records the name for
 * the failure text and restarts the idle count.
 */
using Engine;

namespace Tests.Features;

/// <summary>Leaves the quests to automatic play, and clicks only what the game puts before him.</summary>
internal sealed class StoryPlayer(Walk walk)
{
    /// <summary>
    /// In seconds of game time. With a glance of 1, the tracker is clicked at the fourth idle look
    /// in a row, and PlayUntil fails once 420 have passed without progress.
    /// </summary>
    private const double Glance = 1, Patience = 4, LongestStep = 420;
    private const int MostTries = 30;

    /// <summary>
    /// Repeat's callers search these ahead of their own target, so a popup lying over it is cleared
    /// first.
    /// </summary>
    private static readonly string[] Buttons =
    [
        "UI_BMessageBox/m_uiButtonOk", "UI_Alarm_GetSpecializeSkill/Ok", "UI_Quest_Reward_Edit/Ok", "UI_Quest_RewardView/Accept", "m_btnHardSelectAfter", "ReviveCamp", "ReviveNear", "ReviveHere",
        "UI_DungeonEnter/m_playNormal", "UI_DungeonEnter/m_playSingle", "UI_GameResult_Dungeon/ToField", "WearOffer", "UI_Conditional_Package/Close", "UI_AwakenComplete/Ok", "ConflictRewardOk", "BossRewardOk", "UI_MissionComplete/m_CloseButton", "UI_DuringRestPopup/Ok",
    ];

    private double idle;
    /// <summary>
    /// Starts at 0, so the first free look already feeds the gear, not only a later level-up.
    /// </summary>
    private int lastLevel;

    /// <summary>At each new level he feeds what he wears.</summary>
    public bool FeedsGear { get; init; }

    public List<string> Clicks { get; } = [];

    /// <summary>Nothing that the game shows holds him up.</summary>
    public bool IsFree { get; private set; }

    /// <summary>
    /// Falls to 0 while there is no main quest, so a wait for a higher step does not end in that
    /// gap.
    /// </summary>
    public static int Step => Quests.CurMainQuest?.GetCurQuestProcessIndexEvent() ?? 0;

    /// <summary>At the highest level only the gold grows.</summary>
    private static (int, long) Progress => (Step, (CharacterManager.instance.GetSelectedCharacterObjectData()?.Exp.Value ?? 0) + UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN));

    private static QuestManager Quests => QuestManager.instance;

    public static UI_PlayQuestListItem Line(int position = 0) => Quests.UIQuestPartyList!.UIPlayQuestSystem.Lines[position];

    public void PlayUntil(Func<bool> isDone)
    {
        var (progress, seconds) = (Progress, 0.0);
        while (!isDone())
        {
            Look();
            // The assignment that follows still compares with the old progress, since both values
            // are worked out before either is stored. A change of step, experience or coins
            // restarts the count.
            walk.StepSeconds(Glance);
            (progress, seconds) = (Progress, Progress == progress ? seconds + Glance : 0);
            Assert.True(seconds < LongestStep, $"Stuck at {progress}: {Describe()}");
        }
    }

    /// <summary>Presses a widget until it has worked, and before it whatever the game opens above it.</summary>
    public void Press(string name, Func<bool> hasWorked) => Press([name], hasWorked);

    /// <summary>The first of them that is there. The last may lead back to the others.</summary>
    public void Press(string[] names, Func<bool> hasWorked) => Repeat(hasWorked, () => VisibleWidgets.FindAny([.. Buttons, .. names]));

    public void Press(Func<Component?> find, Func<bool> hasWorked) => Repeat(hasWorked, () =>
        VisibleWidgets.FindAny(Buttons) ?? (find() is var widget && widget.Exists() ? (widget.Owner.Name, widget.Owner) : null));

    public void Leave(UIBase screen) => Repeat(() => !screen.Exists() || !screen.IsLive, () =>
    {
        if (VisibleWidgets.FindAny(Buttons) is { } above)
            return above;
        // Null keeps Repeat from clicking as well; it waits a glance and then checks the screen
        // again.
        walk.Press(Key.Escape);
        return null;
    });

    private void Repeat(Func<bool> isDone, Func<(string Name, SceneObject Node)?> find)
    {
        // The goal is checked before the first click, and a look that finds nothing also uses up a
        // try.
        for (var tries = 0; !isDone(); tries++)
        {
            Assert.True(tries < MostTries, Describe());
            if (find() is var (name, node))
                Click(node, name);
            walk.StepSeconds(Glance);
        }
    }

    private string Describe() =>
        $"event {Quests.CurQuestEvent?.QuestIndex} {Quests.CurQuestEventState}, paused {Quests.IsPause}, following {Quests.CurTargetQuestProcess?.QuestIndex}, "
        + (PlayerController.TryGetCurrent(out var controller) ? $"{controller.m_autoType} {controller.GetAutoQuestState()} {controller.AIState} at {controller.Owner.Position}" : "")
        + $", last clicks {string.Join(' ', Clicks.TakeLast(5))}\n{Walk.Tree()}";

    private void Look()
    {
        // Cleared first, so that loading or an open popup counts as not free.
        IsFree = false;
        if (ClientLoading.IsLoading)
            return;
        if (VisibleWidgets.FindAny(Buttons) is var (button, node))
        {
            Click(node, button);
            return;
        }

        var dungeon = IndunManager.instance.DungeonState;
        var isQuiet = !Quests.ContainQuestEvent() && !MovieSceneManager.instance.WaitMovieScene && dungeon != DungeonProgressState.DungeonCompleteState;
        IsFree = isQuiet && dungeon == DungeonProgressState.None && walk.Sees("m_questGroupName");

        // First he puts on what is better.
        if (FeedsGear && IsFree && lastLevel != walk.Player.CharacterData.Level && EquipDirectlyManager.instance.GetCandidateSubType() == E_ITEM_SUB_TYPE.NONE)
            FeedGear();

        // Following a quest or a pending quest event resets the count, so the tracker is not
        // pressed while either lasts.
        idle = isQuiet && Quests.UserTargetQuest is null ? idle + Glance : 0;
        if (idle >= Patience && VisibleWidgets.Find("m_Arrow") is var arrow && arrow.Exists())
            Click(arrow.Parent!, "tracker");
    }

    private void FeedGear()
    {
        // Noted before the requests go out, so each level is fed once, whatever comes of them.
        lastLevel = walk.Player.CharacterData.Level;
        foreach (var request in walk.Server.Run(static world => Errands.Feeding(world, world.Players[0])))
        {
            NetworkManager.instance.SendToGameServer(request);
            walk.Step();
        }
    }

    /// <summary>One that is still opening misses, and comes again.</summary>
    private void Click(SceneObject widget, string name)
    {
        // Gives the click four more looks to take effect before the tracker is tried.
        idle = 0;
        Clicks.Add(name);
        walk.Click(Box.Of(widget).ToScreen(Box.Of(widget).Rect.Center));
    }
}
