/*
 * Opens the in-game pages in turn to check which HUD elements they bring up, and checks how
 * UI_SceneLayout picks a saved layout. EveryPage shares one walk and one UIManager among the
 * pages, so it empties the UI before each page and again at the end, where the events it looks at
 * must have no listeners left. SceneLayouts works offline on a single box.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using SceneType = SceneData.SceneType;

namespace Tests;

public class PlayPageTests
{
    [Fact]
    public void Every_kind_of_scene_gets_one_pad_and_raids_wait_with_their_buttons() => Walk.Run(EveryPage);

    [Fact]
    public void An_element_takes_the_layout_of_its_scene_or_else_the_common_one() => Walk.Run(SceneLayouts);

    private static void EveryPage()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var ui = UIManager.instance;
        // IsSubclassOf leaves out UIPage_InGame itself. A new derived page joins the test by
        // itself and needs a public constructor without parameters, or CreateInstance throws.
        foreach (var type in typeof(UIPage_InGame).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(UIPage_InGame))))
        {
            ui.DeleteAll();
            walk.Step();
            var page = (UIPageBase)Activator.CreateInstance(type)!;
            page.Create(ui.PageController);
            page.Open();
            walk.Await(() => ui.Get<UI_PlayButtonSystem>().Exists() && ui.Get<UI_DeviceStatus>().Exists(), type.Name, seconds: 5);
            walk.Step(5);

            Assert.Single(ui.Owner.GetAllBelow<UI_ActionSlotPad>());
            Assert.True(ui.Get<UI_SystemCC_Indicator>().Exists(), $"{type} does not tell what stuns the player");
            var isRaid = page is UIPage_InGameDungeonPartyRaid or UIPage_InGameDimensionRaid or UIPage_InGameGuildDungeon;
            Assert.Equal(!isRaid, ui.Get<UI_PlayButtonSystem>()!.Owner.Active);
            Assert.Equal(page is not UIPage_InGameArenaColosseum, ui.Get<UI_PlayButtonSystem>()!.m_TopRightGroup.Active);
        }

        // No screen of a page that is gone still listens.
        ui.DeleteAll();
        walk.Step();
        Assert.True(PacketFlow_Item.OnPlayerEquipChanged.IsEmpty());
        Assert.True(PartyManager.instance.OnPlayerJoinSquad.IsEmpty());
        Assert.Null(PacketFlow.OnRecvSupportRequest);
    }

    private static void SceneLayouts()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        var box = Box.Of(new SceneObject("Element", UIManager.instance.Owner));
        var layout = box.Owner.Add<UI_SceneLayout>();
        // The place is derived from the anchor, so a loaded layout is known by its numbers:
        // Vector2.One gives (-10, -10), Vector2.Zero gives (0, 0).
        void Save(SceneType type, Vector2 anchor, bool isShown)
        {
            (box.AnchorMin, box.AnchorMax, box.Pivot, box.ExtraSize, box.Place, box.Owner.Active) = (anchor, anchor, anchor, new(80, 40), anchor * -10, isShown);
            layout.SaveLayout(type);
        }

        Save(SceneType.Field, Vector2.UnitX, isShown: false);
        Save(SceneType.Field, Vector2.One, isShown: true);
        // Nothing is saved for Dungeon or None yet, so the box stays as the last Save left it.
        layout.LoadLayout(SceneType.Dungeon);
        Assert.True(box.Owner.Active);

        // Saving the common layout also hides the box, so the Field load must bring back the later
        // of the two Field saves.
        Save(SceneType.None, Vector2.Zero, isShown: false);
        layout.LoadLayout(SceneType.Field);
        Assert.Equal((true, Vector2.One, new Vector2(-10), new Vector2(80, 40)), (box.Owner.Active, box.AnchorMin, box.Place, box.Size));
        layout.LoadLayout(SceneType.Dungeon);
        Assert.Equal((false, Vector2.Zero), (box.Owner.Active, box.Place));
    }
}
