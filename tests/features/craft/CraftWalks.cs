/*
 * Walks through the craft page from start to end: craft and cancel, finish at once, finish while
 * in the field, learn a recipe from the bag, and convert an axe. It is one long walk in which each
 * part builds on the bag and the pages left by the one before, so the order of the steps matters.
 * The helpers below wait until a screen has settled before they go on, and HoldHerbs changes the
 * server's bag behind the open page.
 */
using System.Numerics;
using Engine;
using Server;
using static Tests.Server.CraftTests;

namespace Tests;

public class CraftWalks
{
    [Fact]
    public void A_player_crafts_cancels_finishes_learns_and_converts() => Walk.Run(Craft);

    private static InventoryOfCharacter Bag => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    private static void Craft()
    {
        using var walk = Walk.InField(Crafter);
        var potions = Bag.GetStackableItemCount(Potion);
        var recipes = walk.Open<UI_Craft>(MainMenuListType.Craft);
        var detail = recipes.m_uiCraftDetail;
        walk.AssertFollows(CurrencyType.Gold, () => detail.m_Button_Craft.Interactable);
        walk.AssertFollows(CurrencyType.Gold, () => ((UI_Craft_ListItem)Walk.Row(recipes.m_scrollView, 0)).m_IconList.Count(static icon => icon.Active));
        walk.Press("m_IncreaseButton");
        walk.Keep("Recipe");

        // Automatic play behind the page brings materials: he sees at once what they suffice for, and his own number stays.
        HoldHerbs(walk, 10);
        // The player's own number is 2 after one press on increase. Ten herbs suffice for 5 crafts
        // at 2 each, and with 5000 the page stops at 999.
        Assert.Equal("2/5", detail.m_SliderValueText.Text);
        HoldHerbs(walk, 5000);
        Assert.Equal("2/999", detail.m_SliderValueText.Text);
        Start(walk, detail);
        walk.StepSeconds(10);
        walk.Keep("Running");
        walk.Press("Cancel");
        // All 5000 herbs must be back, so cancelling returns the materials of both crafts.
        walk.Await(() => Bag.GetStackableItemCount(Herb) == 5000 && !detail.m_ProgressBar.Active);
        walk.Keep("Cancelled");

        // One press is enough again, since the cancelled craft put the number back to 1. The 10
        // potions checked below are those of two crafts.
        walk.Press("m_IncreaseButton");
        Start(walk, detail);
        walk.Press("FinishNow");
        walk.Press("m_uiButtonOk");
        var product = Result(walk, "Done").m_ItemSlotHolder.rectTransform;
        Assert.Equal(potions + 10, Bag.GetStackableItemCount(Potion));
        // A click on the product itself must close the result like a click elsewhere.
        walk.Click(product.ToScreen(Vector2.Zero));
        walk.StepSeconds(0.4);
        Assert.False(PacketFlow.TryGetScreen<UI_Craft_Result>(out _));
        walk.Keep("DoneAfter");

        Start(walk, detail);
        walk.Press(UIManager.instance.uiGameSystemTopBar.m_ShortcutButtons[(int)ShortcutTypes.Exit]);
        walk.StepSeconds(1);
        // Only the server's clock is moved, so the result reaches a player who has already left
        // the page.
        walk.Server.Advance(TimeSpan.FromMinutes(1));
        Assert.True(Result(walk, "InTheField").m_Field.Active);
        walk.StepSeconds(3);

        walk.Open<UI_CharacterInfo>(MainMenuListType.Inventory);
        // A result is shown directly, without any craft behind it, to see it drawn above the open
        // bag.
        UI_Craft_Result.Show(new(CraftIndex: 540101, IsSuccess: true, []));
        Result(walk, "AboveTheBag");
        // Gives the result time to go, so that it does not cover the bag in the next steps.
        walk.StepSeconds(3);
        Inspect(walk, "Material", Design);
        walk.Press("m_ButtonCraft");
        // The first of the two designs is spent here, and the recipe it teaches is marked as new.
        walk.Await(() => IndicatorManager.CraftIndicatorInformation.IsNewReward(Feather), seconds: 5);

        // A second design has nothing more to teach, and stays.
        walk.Press("m_ButtonCraft");
        Assert.Equal(TextEnum.CraftKnown.Text(), walk.Await<UI_BMessageBox>().TextContents);
        walk.Press("m_uiButtonOk");
        Assert.Equal(1, Bag.GetStackableItemCount(Design));
        walk.Press("UI_ItemInfo_Popup/Close");
        walk.StepSeconds(1);
        Inspect(walk, "Weapon", Axe);
        walk.Press("m_TagConvert");
        walk.Keep("Guide");
        walk.Press("m_AfterPage");
        walk.Press("m_BeforePage");
        walk.Press("GoToCraft");
        Convert(walk);

        // From the bag back to the page below, for a recipe of another kind.
        CoverWithBag(walk);
        UtilCode.ExcuteShortcut(CONTENTS_ACTION.CRAFT_SPECIFIC_ITEM_COMPLETE, [Feather], [], 0);
        walk.StepSeconds(1);
        var (page, recipe) = (walk.Await<UI_Craft>(), CraftDataTable.instance.GetItemFromPool(Feather)!);
        // The tabs count from 0 and the enum's value for this one is one higher, hence the
        // subtraction.
        Assert.Equal(((int)CraftTabType.Craft - 1, recipe.CraftDesc), (page.m_uiTab.SelectedIndex, page.m_uiCraftDetail.m_TextDescription.Text));
    }

    /// <summary>
    /// The changed stack is sent by hand, because the client learns of it only through this packet.
    /// The few steps after it let the page take in the new count.
    /// </summary>
    private static void HoldHerbs(Walk walk, ushort count)
    {
        walk.Server.Run(world =>
        {
            var (player, bag) = (world.Players[0], world.Players[0].Character.State<Bag>());
            var herbs = bag.Update(bag.StackOf(Herb) with { wStackCnt = count });
            player.Send(new SC_ItemUpdateSlot { charNo = player.Character.Number, invenItemArrCnt = 1, invenItemArr = [herbs] });
        });
        walk.Step(3);
    }

    private static void Convert(Walk walk)
    {
        walk.Await<UI_Convert_Detail>();
        walk.StepSeconds(1);
        walk.Keep("Convert");
        Choose(walk);
        CoverWithBag(walk);
        // Closing the bag returns to the convert page, where the slot is empty again, so the axe
        // has to be chosen a second time.
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        Choose(walk);
        // Pressing the filled slot opens the same list again, and the axe chosen before must be
        // marked in it.
        walk.Press(walk.Await<UI_Convert_Detail>().m_SelectedItemSlotHolder.Owner.GetBelow<Button>()!);
        Assert.True(((UI_Convert_SelectedListItem)Walk.Row(walk.Await<UI_SelectItemPopup>().m_scrollView, 0)).m_ImageActive.Active);
        walk.StepSeconds(0.3);
        walk.Keep("Chosen");
        walk.Press(Key.Escape);
        walk.Press("m_Info_Reward");
        walk.Keep("Extras");
        walk.Press(Key.Escape);
        walk.Press("m_Button_Convert");
        walk.Keep("Confirm");
        walk.Press("m_uiButtonOk");
        Result(walk, "Converted");
        walk.Press(Key.Enter);
        walk.StepSeconds(0.4);
        Assert.False(PacketFlow.TryGetScreen<UI_Craft_Result>(out _));
        // Only the better axe may be found. Had the old one stayed, the list would hold both.
        Assert.Equal([BetterAxe], Bag.AllItems.Select(static item => (int)item.index).Intersect([Axe, BetterAxe]));
    }

    private static void Choose(Walk walk)
    {
        walk.Press("m_EmptySlotButton");
        walk.StepSeconds(0.3);
        walk.Press(Walk.Row(walk.Await<UI_SelectItemPopup>().m_scrollView, 0));
        walk.StepSeconds(0.3);
        walk.Press("m_ButtonSelect");
    }

    /// <summary>
    /// The craft page must still exist beneath the bag without being live, which is what lets the
    /// player come back to it.
    /// </summary>
    private static void CoverWithBag(Walk walk)
    {
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.EQUIP, null, -1, false);
        walk.StepSeconds(1);
        Assert.False(UIManager.instance.Get<UI_Craft>()!.IsLive);
    }

    private static void Inspect(Walk walk, string tab, int item)
    {
        walk.Press($"Tabs/{tab}");
        walk.StepSeconds(0.5);
        BagWalks.Inspect(walk, walk.Await<UI_CharacterInfo>(), item);
    }

    /// <summary>
    /// Returns only once the progress bar is showing, so callers may cancel, finish or leave
    /// knowing that a craft is running.
    /// </summary>
    private static void Start(Walk walk, UI_Craft_Detail detail)
    {
        walk.Press(detail.m_Button_Craft);
        walk.Await(() => detail.m_ProgressBar.Active, seconds: 5);
    }

    private static UI_Craft_Result Result(Walk walk, string picture)
    {
        var result = walk.Await<UI_Craft_Result>();
        walk.StepSeconds(0.6);
        walk.Keep(picture);
        return result;
    }
}
