/*
 * Plays through two collection books in the client, one for item attributes and one for wings, and
 * checks that growing gear makes a step ready and that pressing its button uses it. Each test
 * hands a static method to Walk.Run, which opens its own field and works through a GrowthWalker
 * for the growing and the walk for presses and waits. Every press relies on the screen left by the
 * one before, so escapes, pauses and presses can't be reordered freely. The indicator flags are
 * read along the way to see whether a step is waiting.
 */
using Engine;
using Server;

namespace Tests;

/// <summary>What grown gear unlocks in its books, by the player's own clicks.</summary>
public sealed class CollectionWalks
{
    /// <summary>
    /// Looked up on each use, so it follows the selected character. It needs one to be selected.
    /// </summary>
    private static CharacterObjectData Me => CharacterManager.instance.GetSelectedCharacterObjectData()!;

    private const int DawnWing = 110081, Feather = 700111;

    [Fact]
    public void Grown_attributes_fill_their_book() => Walk.Run(AttributeBook);

    [Fact]
    public void Grown_wings_give_lasting_stats() => Walk.Run(WingBook);

    private static void AttributeBook()
    {
        using var walk = Walk.InField(new() { Level = 30, Gold = 100_000 });
        var player = new GrowthWalker(walk);
        // Give returns the handle by which Grow and Pick later find the same item.
        var axe = player.Give(GrowthStock.SunAxe, change: GrowthStock.Attributed(1));
        player.Give(GrowthStock.UpgradeStone, 25);
        var stones = player.Give(PolishStock.SmallBeastStone, 40);
        BagWalks.Open(walk);
        // The attribute still sleeps, so no step may be announced yet.
        Assert.False(IndicatorManager.EquipIndicatorInformation.HasAttributeCollectionLevelUp());

        // The highest grade wakes the attribute, and this opens the first step.
        player.Grow<UI_EquipDevelopment_Upgrade>(axe, ItemGrowTypes.ItemUpgrade);
        player.Process();
        walk.Await<UI_PolishingActivePopup>();
        walk.StepSeconds(0.5);
        // Three escapes lead from the popup back to the bag, where the button for the book is.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Bag");
        // The button is found by its label from the text table, so a changed wording needs no
        // change here.
        walk.Press(TextEnum.UI_ATTRIBUTE_TITLE.Text());
        var book = walk.Await<UI_PictorialBook_Attribute>();
        walk.StepSeconds(0.5);
        walk.Keep("Waiting");
        walk.Press(book.m_RewardButton);
        walk.Await<UI_PolishingActiveItemAttributePopup>();
        walk.StepSeconds(0.5);
        walk.Keep("Activated");
        walk.Press(Key.Escape);
        player.AssertInStep();
        walk.Keep("First");
        walk.Press(book.m_DetailButton);
        walk.Await<UI_PictorialBook_AttributeDetailPopup>();
        walk.Keep("Steps");
        walk.Press(Key.Escape);
        walk.Press("AccessoryTab");
        walk.Press("DragonTab");
        walk.Keep("Rings");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);

        // It grows to the next step.
        player.Grow<UI_EquipDevelopment_Attribute>(axe, ItemGrowTypes.ItemAttribute);
        // Picking the stones asks for an amount first, and the growth can be processed only after
        // that popup is confirmed.
        player.Pick(stones);
        walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_ConfirmButton);
        walk.StepSeconds(1.1);
        player.Process();
        player.SeeResult("Grown");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);
        walk.Press(TextEnum.UI_ATTRIBUTE_TITLE.Text());
        // The first book was closed, so its reference is replaced before its button is pressed
        // again.
        book = walk.Await<UI_PictorialBook_Attribute>();
        walk.StepSeconds(0.5);
        walk.Press(book.m_RewardButton);
        walk.Await<UI_PolishingActiveItemAttributePopup>();
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        player.AssertInStep();
        walk.Keep("Second");
        Assert.False(IndicatorManager.EquipIndicatorInformation.HasAttributeCollectionLevelUp());
        // Two steps are open by now but the list holds one entry, so a later step doesn't add
        // another.
        Assert.Single(Me.AttributeCollectionInfo.CollectInfoItems);

        // The last step says so.
        walk.Server.Run(static world =>
        {
            // Raises the count behind every step of this category, so the remaining ones open
            // without growing the axe further.
            foreach (var step in ItemAttributeCollectionDataTable.instance.GetCategoryList(E_ATTRIBUTE_OPTION_TYPE.BEAST, E_ITEM_SUB_TYPE.EQUIP_WEAPON))
                world.Get<Achievements>().Raise(world.Players[0].Character, step.RefAchieveIndex, 10);
        });
        walk.StepSeconds(0.5);
        // Leaving the tab and coming back shows the page anew with the raised counts.
        walk.Press("DevilTab");
        walk.Press("BeastTab");
        // Steps 0 and 1 were opened above by hand, so two passes, for 2 and 3, reach the end.
        for (var step = 2; step < 4; step++)
        {
            walk.Press(book.m_RewardButton);
            walk.Await<UI_PolishingActiveItemAttributePopup>();
            walk.Press(Key.Escape);
            walk.StepSeconds(0.5);
        }
        walk.Keep("Last");
    }

    private static void WingBook()
    {
        using var walk = Walk.InField(new() { Level = 12, Gold = 50_000, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, DawnWing), Reward.Of(E_REWARD_TYPE.ITEM, 2, Feather)] });
        var player = new GrowthWalker(walk);
        var bag = BagWalks.Open(walk);
        // A first look while no step is ready. The screen is closed again, so its reference isn't
        // kept.
        Open();
        walk.Keep("Locked");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);

        var wing = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().AllItems.Single(static item => item.index == DawnWing).serial;
        walk.Press("Tabs/Wing");
        var panel = player.Grow<UI_EquipDevelopment_Levelup>(wing, ItemGrowTypes.ItemLevelup);
        // The second automatic choice fills in the feathers, so none is picked by hand.
        walk.Press(panel.m_autoSelectCheckBoxes[1]);
        walk.StepSeconds(0.5);
        walk.Keep("Feathers");
        player.Process();
        player.SeeResult("Grown");
        // The feathers must bring the wing exactly to the level the first step asks for, which is
        // read from the table. Changing their number or the starting level breaks this.
        Assert.Equal(CharacterWingCollectionDataTable.instance.GetInitWingCollection()[0].ConditionLevel, GrowthWalker.Item(wing).level);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);
        Assert.True(IndicatorManager.EquipIndicatorInformation.HasWingCollectionSkillLevelUp());
        player.AssertInStep();

        var book = Open();
        walk.Keep("Ready");
        // Growing the wing may still be showing its totals. They must be gone, or the check during
        // the rise below would see the old ones.
        walk.Await(() => !walk.Sees("UI_StatusGrowth"), "the end of earlier news");
        walk.Press(Cards()[0].m_HaveEffectUseButton);
        walk.Await<UI_Reputation_Increase>();
        walk.StepSeconds(0.6);
        walk.Keep("Rise");
        // The new totals have to wait until the rise is closed, and only then appear.
        Assert.False(walk.Sees("UI_StatusGrowth"));
        // A click high in the middle of the screen closes the news.
        walk.Click(new System.Numerics.Vector2(640, 100));
        walk.Await(() => !walk.Sees("UI_Reputation_Increase"), "the end of the news");
        walk.Await(() => walk.Sees("UI_StatusGrowth"), "the new totals");
        player.AssertInStep();
        walk.Keep("InUse");
        // The flag was true before the step was used, so using it is what clears it.
        Assert.False(IndicatorManager.EquipIndicatorInformation.HasWingCollectionSkillLevelUp());
        walk.Press(Cards()[0].m_HaveEffectInfoButton);
        walk.Await<UI_WingCollectionEffectPopup>();
        walk.Keep("Steps");
        // One escape closes the steps and the next the book, leaving the bag opened at the start
        // for the inspection.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);

        var card = BagWalks.Inspect(walk, bag, DawnWing);
        walk.Press(card.m_SkillSlotTemplate);
        walk.Await<UI_SkillUp_Popup>();
        walk.StepSeconds(0.3);
        walk.Keep("Skill");
        walk.Press(Key.Escape);
        // The wing has to be worn before the presets open, as the last check looks for its skill
        // description there.
        walk.Press(card.m_ButtonEquip);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        var preset = walk.Open<UI_Preset>(MainMenuListType.PresetChange);
        Assert.True(preset.Owner.GetBelow<UI_PresetEquipmentPart>()!.m_WingSkillDescription.IsLive);

        // Searches the book on each call, so cards rebuilt after a use are found. It can be called
        // only once book is set.
        UI_WingCollectionItem[] Cards() => book.m_WingCollectionScrollView.Owner.GetAllBelow<UI_WingCollectionItem>();

        // Presses the button in the bag's stats, so the bag must be in front whenever this is
        // called.
        UI_WingCollection Open()
        {
            walk.Press(bag.m_CharacterStatus.m_Stats.m_WingCollectionButtonState.Owner);
            var screen = walk.Await<UI_WingCollection>();
            walk.StepSeconds(0.5);
            return screen;
        }
    }
}
