/*
 * Checks which milestones OfferWallHandler and TrelkAdsHandler pass on, by reading marketing.txt
 * and attribution.txt from the walk's folder. What is asked of them before InitHandler leaves no
 * line. After it, placements and events are appended in the order of the calls, so the test
 * compares whole lists. The achievements of a level are tested apart from this, without a walk.
 */
using Brask.DataTypes;
using Engine;
using PlacementType = OfferWallDefine.PlacementType;

namespace Tests.PlatformServices;

/// <summary>What the services of others would be told, as the files of the profile have it.</summary>
public sealed class MarketingTests
{
    [Fact]
    public void Services_hear_of_milestones_after_their_start() => Walk.Run(Tell);

    private static void Tell()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        var (wall, ads) = (OfferWallHandler.instance, TrelkAdsHandler.instance);
        wall.RequestPlacement(PlacementType.EnterShop1);
        wall.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_SERVERSELECT);
        ads.TrackingEvent(TrelkAdsDefine.ADJUST_JOIN_GUILD);
        Assert.Empty(Lines("marketing.txt").Concat(Lines("attribution.txt")));

        wall.InitHandler();
        // A second start must not request the launch placement again.
        wall.InitHandler();
        Assert.Equal(["placement AppLaunch1"], Lines("marketing.txt"));

        // What is closed may have a successor.
        OfferWallService.RaiseContentDismiss(new(nameof(PlacementType.EnterSetting3)));
        OfferWallService.RaiseContentDismiss(new(nameof(PlacementType.EnterSetting4)));
        OfferWallService.RaiseContentDismiss(new("Home"));
        wall.Check(new SceneData { SceneID = 2010 });
        wall.Check(new SceneData { SceneID = 5 });
        wall.CheckContinuelyReviveCount(1);
        wall.CheckContinuelyReviveCount(2);
        wall.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_SERVERSELECT);
        wall.SendFunnelEvent(OfferWallDefine.FUNNEL_EVENT_SERVERSELECT);
        wall.SendFunnelEvent(OfferWallCustomEventTable.instance.GetFunnelFromQuest(101010203));
        wall.SendFunnelEvent(OfferWallCustomEventTable.instance.GetFunnelFromQuest(101010101));
        // Ten calls leave five lines. Closing EnterSetting3 leads to EnterSetting4, which has no
        // successor, nor has "Home". Scene 5 and a single revival say nothing, a repeated funnel
        // event is sent once, and of the two quests one has an event.
        Assert.Equal(
            ["placement EnterSetting4", "placement In1Area", "placement IsMultipleDead", "event Funnel F02_ServerSelect1 0", "event Funnel C04_Main1-2_Comp 0"],
            Lines("marketing.txt").Skip(1));

        ads.InitHandler();
        foreach (var quest in (int[])[204010108, 204010107])
            ads.TrackingEvent(ads.EventNameFromQuestIndex(quest));
        Assert.Equal(["event MAIN4-1_COMP"], Lines("attribution.txt"));

        // The fixed date serves for its length alone: it cuts the 20 characters of the time stamp.
        // A missing file has no lines.
        string[] Lines(string file) => Path.Combine(walk.Folder, file) is var path && File.Exists(path)
            ? [.. File.ReadLines(path).Select(static line => line["2030-01-01 00:00:00 ".Length..])]
            : [];
    }

    /// <summary>
    /// Achievements come at every tenth level up to 60, highest first: 45 gives 40 to 10, and 99
    /// gives no more than 60 does.
    /// </summary>
    [Theory]
    [InlineData(9, "")]
    [InlineData(10, "10")]
    [InlineData(45, "40 30 20 10")]
    [InlineData(99, "60 50 40 30 20 10")]
    public void A_level_unlocks_the_achievements_of_all_before_it(int level, string expected) => Assert.Equal(
        expected, string.Join(' ', new GoogleAchievement().GetAchievement_AboutLevelUp(level).Select(static id => id["level-".Length..])));
}
