/*
 * Plays an inventory session as a player would, with clicks, drags and keys on a simulated client
 * and server. Each test hands a private method to Walk.Run. Bag goes through one long session in
 * which later steps build on the tab, sorting and gear left by earlier ones, while FullBag
 * measures scrolling with over a thousand items. The internal helpers open the bag, grant items
 * through the server and find, inspect or equip an item. They serve other walks too, and find
 * slots only among those the list shows at that moment.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;
using Tests.Server;
using TabTypes = UI_CharacterInfo.TabTypes;

namespace Tests;

/// <summary>The bag, by the player's own clicks.</summary>
public class BagWalks
{
    private const int RareAxe = 110120, RareTop = 110121, PlainAxe = 181200, UltimateAxe = 181600, FestivalTop = 195101, FestivalBottoms = 195102, MoonlightTop = 195201;

    private static InvenItemInformation Store => UserDataStorage.ItemInventoryInfo.Value;
    private static CharacterObject Figure => UIPage_Inventory.FieldPreviewCharacterObject!;

    [Fact]
    public void The_player_sorts_his_bag_and_changes_gear_and_costume() => Walk.Run(Bag);

    [Fact]
    public void A_thousand_items_share_a_few_slots_and_scroll_without_allocating() => Walk.Run(FullBag);

    private static void Bag()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        Grant(walk, RareAxe, RareTop, PlainAxe, FestivalTop, FestivalBottoms, MoonlightTop);
        // Keeps the lowered value, so the range checked after opening leaves room for up to nine
        // points of natural recovery but fails if opening the bag refills all ten.
        var health = walk.Player.CharacterData.Health.Value -= 10;
        var bag = Open(walk);
        Assert.InRange(walk.Player.CharacterData.Health.Value, health, health + 9);
        Assert.True(bag.m_InventoryTab.TabNodes[(int)TabTypes.Armor]!.IsNew);
        walk.Keep("Open");

        // The first listed entry is left out of the comparison; the two axes must follow it in
        // this order, with nothing after them.
        Assert.Equal([RareAxe, PlainAxe], Listed().Skip(1));
        // Double clicks here and below: the second press does not undo the first.
        walk.Press(bag.m_SortButton);
        walk.Click(Input.Mouse);
        walk.Keep("SortOptions", "covered");

        // Automatic play goes on behind the bag, and wins gold every other second.
        UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        walk.Press(bag.m_SortOptionButtons.m_sharedSortTexts[0].Owner.Parent!);
        Assert.Equal([PlainAxe, RareAxe], Listed().Skip(1));

        // Who sorts by attack to lock his best weapons finds the next one where he has seen it.
        for (var press = 0; press < 2; press++)
        {
            // The options have to be opened again for each choice. The order checked afterwards is
            // the one left by the second pick of entry 2.
            walk.Press(bag.m_SortButton);
            walk.Press(bag.m_SortOptionButtons.m_sharedSortTexts[2].Owner.Parent!);
        }
        Assert.Equal([RareAxe, PlainAxe], Listed().Skip(1));
        // Opened only so that the next press, on an item, can be seen to close the options.
        walk.Press(bag.m_SortButton);
        var axe = Inspect(walk, bag, PlainAxe);
        Assert.False(bag.m_SortOptionButtons.IsLive);
        walk.Press(axe.m_lock);
        // The lock arrives some frames after the press. One more step after it gives the list a
        // chance to rearrange itself, which it must not do.
        walk.Await(() => axe.invenItemClient!.isLock, "the lock");
        walk.Step();
        Assert.Equal([RareAxe, PlainAxe], Listed().Skip(1));
        walk.Press(bag.m_SortButton);
        walk.PointAt(bag.m_SortOptionButtons.m_sharedSortTexts[0].Owner.Parent!);
        walk.Press("UI_ItemInfo_Popup/Close");

        // Both are remembered from before the change, so the checks below show that the numbers
        // and the figure's model follow the new weapon.
        var (attack, weapon) = (bag.m_CharacterStatus.m_Stats.m_TextBoxAttack.Text, Part(E_CHARACTER_EQUIP_SLOT.WEAPON));
        Equip(walk, bag, RareAxe);
        Assert.NotEqual(attack, bag.m_CharacterStatus.m_Stats.m_TextBoxAttack.Text);
        Assert.NotSame(weapon, Part(E_CHARACTER_EQUIP_SLOT.WEAPON));

        var showedHead = Figure.CharacterData.Equipments.Items.IsHeadVisible;
        walk.Press("EyeHead");
        walk.Await(() => Figure.CharacterData.Equipments.Items.IsHeadVisible != showedHead, "the helmet's switch");
        walk.Press("Tabs/Material");
        var container = UIManager.instance.PreviewSystem.CameraContaier!;
        var level = container.Position.Y;
        // A level drag must turn the figure more than one degree away from 180 and leave the
        // camera's height alone. Dragging the Tilt handle 60 up must then tilt the container by 5
        // to 50 degrees.
        walk.Drag(new Vector2(280, 360), new Vector2(360, 360));
        Assert.NotEqual(180, Figure.Owner.LocalAngles.Y, 1f);
        Assert.Equal(level, container.Position.Y, 0.01f);
        walk.Drag(walk.Find("Tilt"), new(0, -60));
        Assert.InRange(container.LocalAngles.X, 5, 50);
        walk.Keep("Equipped");

        // He stays between the slots when the window changes its proportions.
        var (width, height, place) = (walk.Display.Width, walk.Display.Height, PlaceOfFigure());
        // The place is a share of the canvas width, so it can be compared across window sizes. Two
        // steps let the layout and the camera follow before it is read.
        walk.Display.Resize(1706, 720);
        walk.Step(2);
        Assert.Equal(place, PlaceOfFigure(), 0.01f);
        walk.Display.Resize(width, height);
        walk.Step(2);

        walk.Press(bag.m_ButtonCostumeInfo);
        walk.Click(Input.Mouse);
        walk.Press(bag.m_CostumeSeriesListView.GetSlot(0)!.Owner);
        walk.Click(Input.Mouse);
        // Sorted by index, so the check does not depend on the list's own order. The moonlight top
        // was granted too and must be missing from this series.
        Assert.Equal([FestivalTop, FestivalBottoms], Listed().Order());
        var top = Part(E_CHARACTER_EQUIP_SLOT.TOP);
        Equip(walk, bag, FestivalTop);
        Equip(walk, bag, FestivalBottoms);
        Assert.NotSame(top, Part(E_CHARACTER_EQUIP_SLOT.TOP));
        // Single demands exactly one dyed material on the top. Its four mask colours must all
        // differ, and the red of mask A must be 206 of 255, about 0.81.
        var cloth = Part(E_CHARACTER_EQUIP_SLOT.TOP)!.Get<Visual>()!.Materials.Single(static material => material.Shading == Shading.Dyed);
        Assert.Equal(4, "ABCD".Select(mask => cloth.GetColor($"_MaskColor{mask}")).Distinct().Count());
        Assert.Equal(206 / 255f, cloth.GetColor("_MaskColorA").R, 0.01f);
        walk.Keep("Costume");

        walk.Press(bag.m_ButtonCharacterInfo);
        // The material tab was chosen before the costumes were shown, and must still be chosen on
        // the way back.
        Assert.Equal((int)TabTypes.Material, bag.m_InventoryTab.SelectedIndex);
        walk.Press(bag.m_ButtonAttributeState);
        walk.Click(Input.Mouse);
        walk.Keep("Stones", "covered", "lies on");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await(() => !bag.Exists(), "the way back");
        walk.StepSeconds(0.6);
        Assert.False(Figure.Owner.Active);
        walk.Keep("Field");

        // He goes on hunting behind the bag, too.
        bag = Open(walk);
        var status = bag.m_CharacterStatus;
        // Read again, because the gear has changed since the first reading. The hero starts at
        // level 20, so level 21 must change both texts while the bag stays open.
        attack = status.m_Stats.m_TextBoxAttack.Text;
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players.Single().Character, 21));
        walk.Await(() => status.m_TextLevel.Text == "LV21", "the new level beside the bag", seconds: 5);
        Assert.NotEqual(attack, status.m_Stats.m_TextBoxAttack.Text);

        // What he finds early is marked as better: he learns when it will be.
        Grant(walk, UltimateAxe);
        walk.Press("Tabs/Weapon");
        // Equip would not do here: it waits until the item is worn, whereas this press must end in
        // a message box.
        walk.Press(Inspect(walk, bag, UltimateAxe).m_ButtonEquip);
        walk.Await<UI_BMessageBox>();
        walk.Keep("TooYoung");
    }

    private static float PlaceOfFigure() => Camera.Main!.WorldToScreen(Figure.Owner.Position).X / Canvas.Pixels.X;

    private static void FullBag()
    {
        using var walk = Walk.InField(new(), WalkSetup.Unseen);
        Grant(walk, [.. Enumerable.Repeat(RareTop, 40)]);
        FullBags.AddThousandWeapons();
        var bag = Open(walk);
        Assert.True(Store.FilteredItemCount > 1000);
        // The list holds over a thousand items, so a count this small shows that slots are reused
        // as it scrolls.
        Assert.InRange(bag.m_ListView.Children.Count, 20, 60);

        // The smallest of four passes counts, so allocations that happen only while things warm up
        // do not fail the test. One pass must allocate nothing at all.
        Assert.Equal(0, Enumerable.Range(0, 4).Min(_ => Scroll()));
        Assert.Contains(Shown(bag), slot => slot.m_Holder.ItemData == Store.FilterPassedItems[^1]);

        // However far down the weapons were read, the armour begins with its first piece.
        walk.Press("Tabs/Armor");
        Assert.Contains(Shown(bag), slot => slot.m_Holder.ItemData == Store.FilterPassedItems[0]);

        long Scroll()
        {
            var allocated = 0L;
            for (var step = 100; step >= 0; step--)
            {
                // Only the scrolling itself lies between the two readings. The step after it runs
                // a whole frame, whose allocations would otherwise be counted; those of other
                // threads are left out by the counter.
                var before = GC.GetAllocatedBytesForCurrentThread();
                bag.m_ListView.NormalizedPosition = new(0, step / 100f);
                bag.m_ListView.UpdateRect(false);
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
                walk.Step();
            }
            return allocated;
        }
    }

    internal static UI_CharacterInfo Open(Walk walk)
    {
        walk.Press("Inventory");
        var bag = walk.Await<UI_CharacterInfo>();
        walk.StepSeconds(0.7);
        return bag;
    }

    /// <summary>
    /// Gives one piece per entry, so an index repeated forty times yields forty items. The result
    /// is sent to the client by hand, and the pause lets it arrive. Single throws unless exactly
    /// one player is in the world, so call this before a second one joins.
    /// </summary>
    internal static void Grant(Walk walk, params int[] items)
    {
        walk.Server.Run(world =>
        {
            var player = world.Players.Single();
            var result = world.Grant(player.Character, E_REWARD_WHY.CHEAT, [.. items.Select(static item => Reward.Of(E_REWARD_TYPE.ITEM, 1, item))]);
            player.Send(new SC_RewardToInvenResult { result = E_RESULT.SUCCESSED, invenResult = result });
        });
        walk.StepSeconds(0.3);
    }

    internal static UI_ItemInfo_Popup Inspect(Walk walk, UI_CharacterInfo bag, int index)
    {
        walk.Press(SlotOf(bag, index));
        walk.StepSeconds(0.2);
        return bag.m_PanelPopupRight.GetBelow<UI_ItemInfo_Popup>()!;
    }

    /// <summary>
    /// Matches the item's index, not its serial. Single throws if the item is not among the slots
    /// shown or if two copies are, so the right tab must be open first.
    /// </summary>
    internal static Button SlotOf(UI_CharacterInfo bag, int index) =>
        Shown(bag).Single(slot => slot.m_Holder.ItemData?.invenItemClient?.index == index).Owner.GetBelow<Button>()!;

    internal static void Equip(Walk walk, UI_CharacterInfo bag, int index)
    {
        var popup = Inspect(walk, bag, index);
        // Taken before the press, so the wait does not depend on what the popup holds afterwards.
        var item = popup.invenItemClient;
        walk.Press(popup.m_ButtonEquip);
        walk.Await(() => Figure.CharacterData.Equipments.IsEquipped(item), "the server's answer");
        walk.StepSeconds(0.3);
    }

    private static UI_BagSlot[] Shown(UI_CharacterInfo bag) => bag.m_ListView.Owner.GetAllBelow<UI_BagSlot>();

    private static IEnumerable<int> Listed() => Store.FilterPassedItems.Select(static item => (int)item.index);

    /// <summary>
    /// Callers compare the returned object by identity: a different object after equipping means
    /// that the model was replaced.
    /// </summary>
    private static SceneObject? Part(E_CHARACTER_EQUIP_SLOT slot) => Figure.Appearance.CharacterData.EquipPartsInfo[(int)slot].PartsLodObjects[0];
}
