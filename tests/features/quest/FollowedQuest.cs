/*
 * Gives walks the steps to follow a quest, to switch the play type and to check whether the player
 * waits or goes on. FollowQuest begins the group on the server and lets the client follow it once
 * it is known there. The two checks read the followed group and the play state that those steps
 * leave behind.
 */
using Engine;
using Server;

namespace Tests;

/// <summary>A quest that the player has pressed. It goes on after whatever takes him away from its field.</summary>
public static class FollowedQuest
{
    private const int WolfHides = 1010203;

    /// <summary>
    /// Zero means that no quest is followed, and ExpectToWait compares with it.
    /// </summary>
    private static int Followed => QuestManager.instance.UserTargetQuest?.QuestGroupIndex ?? 0;

    public static void FollowQuest(this Walk walk, int group = WolfHides)
    {
        walk.Server.Run(world => world.Get<Quests>().Begin(world.Players[0], group));
        walk.Await(() => QuestManager.instance.IsAcceptedQuestGroup(group));
        using (Intent.User.Resume())
            QuestManager.instance.FollowOnceAccepted(group);
        walk.Await(() => Followed == group);
    }

    public static SceneObject PlayTypeButton(this Walk walk) => walk.Await<Brask.UI.UI_PlayButtonSystem>().m_TogglePair.Single(static pair => pair.Toggle.Owner.Active).Toggle.Owner;

    /// <summary>Switches to the next play type with its button.</summary>
    public static BattlePlayType PressPlayType(this Walk walk)
    {
        walk.Press(walk.PlayTypeButton());
        return UserDataStorage.BattleInfo.PlayType.Value;
    }

    /// <summary>Switches to manual play.</summary>
    public static void Halt(this Walk walk)
    {
        // It presses at least once, so a player already in manual play goes round until manual
        // comes again.
        while (walk.PressPlayType() != BattlePlayType.Manual) { }
    }

    public static void ExpectToWait(this Walk walk)
    {
        walk.StepSeconds(1);
        Assert.Equal((0, BattlePlayType.Manual), (Followed, UserDataStorage.BattleInfo.PlayType.Value));
    }

    public static void ExpectToGoOn(int group = WolfHides) =>
        Assert.Equal((group, true), (Followed, CharacterManager.instance.Player!.Controllers.BController is PlayerController { IsAutoBattle: true }));
}
