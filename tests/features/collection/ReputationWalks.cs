/*
 * Follows reputation through the client: a claimed achievement raises it, and a rise that happened
 * elsewhere is announced when the missions open. The server side is prepared with direct Earn
 * calls and raised events, while claiming and closing go through clicks. The news come one after
 * another, so each must be closed before the next can be awaited.
 */
using System.Numerics;
using Engine;
using Server;

namespace Tests;

/// <summary>Reputation grows with claimed rewards, by the player's own clicks.</summary>
public sealed class ReputationWalks
{
    /// <summary>
    /// A point used only to dismiss news, so it has to stay clear of buttons.
    /// </summary>
    private static readonly Vector2 Anywhere = new(640, 100);

    [Fact]
    public void Claimed_rewards_raise_the_reputation() => Walk.Run(Reputation);

    private static void Reputation()
    {
        using var walk = Walk.InField(new() { Level = 5 });
        var player = new GrowthWalker(walk);
        walk.Server.Run(static world =>
        {
            var character = world.Players[0].Character;
            // Two earnings come first, so that the one claim below is enough to reach level 2.
            world.Get<global::Server.Reputation>().Earn(character);
            world.Get<global::Server.Reputation>().Earn(character);
            world.Raise(new Acted(character, CONTENTS_ACTION.KILL, 400));
            // The event reports level 10 although the character was made with level 5.
            world.Raise(new Acted(character, CONTENTS_ACTION.MAX_LEVEL, 10));
        });
        // Waiting for a banner to show comes first, or the wait for their end could pass before
        // any had appeared.
        walk.Await<UI_AchieveAlarm>();
        walk.Await(() => !UIManager.instance.uiAchieveAlarm.Exists() && !walk.Sees("UI_AchieveAlarm"), "the end of the banners", seconds: 20);

        walk.Open<UI_Achieve>(MainMenuListType.Achievement);
        walk.Keep("Achievements");
        walk.Press("m_ButtonReceiveReward");
        var rise = walk.Await<UI_Reputation_Increase>();
        walk.StepSeconds(1);
        walk.Keep("Rise");
        walk.Click(Anywhere);
        walk.Await(() => !rise.Exists(), "the end of the news");
        // The reward shows only after the rise is closed, which is why the rise is awaited and
        // dismissed first.
        var reward = walk.Await<UI_AchieveReward>();
        walk.StepSeconds(1);
        walk.Keep("Reward");
        walk.Click(Anywhere);
        walk.Await(() => !reward.Exists());
        Assert.Equal(2, CharacterManager.instance.GetSelectedCharacterObjectData()!.ReputationLevel);
        player.AssertInStep();
        walk.Keep("Claimed");

        walk.Press("Reputation");
        walk.Await<UI_ReputationInfoPopup>();
        walk.Keep("Grades");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Open<UI_Mission>(MainMenuListType.Mission);
        walk.Keep("Missions");
        walk.Press("Reputation");
        walk.Await<UI_ReputationInfoPopup>();
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);

        // A level from elsewhere is told here, although more points have come since.
        walk.Server.Run(static world =>
        {
            // 200 earnings are enough to reach the highest level, which the end of the walk relies
            // on.
            for (var claim = 0; claim < 200; claim++)
                world.Get<global::Server.Reputation>().Earn(world.Players[0].Character);
        });
        walk.StepSeconds(0.5);
        walk.Open<UI_Mission>(MainMenuListType.Mission);
        // Nothing was claimed here, so opening the missions is what brings up the news.
        walk.Await<UI_Reputation_Increase>();
        walk.StepSeconds(1);
        walk.Click(Anywhere);

        // It was the last one.
        walk.Press("Reputation");
        walk.Await<UI_ReputationInfoPopup>();
        walk.Keep("Highest");
    }
}
