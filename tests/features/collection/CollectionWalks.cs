using Engine;
using Server;

namespace Tests;

/// <summary>What grown gear unlocks in its books, by the player's own clicks.</summary>
public sealed class CollectionWalks
{
    private static CharacterObjectData Me => CharacterManager.instance.GetSelectedCharacterObjectData()!;

    [Fact]
    public void Grown_attributes_fill_their_book() => Walk.Run(AttributeBook);

    private static void AttributeBook()
    {
        using var walk = Walk.InField(new() { Level = 30, Gold = 100_000 });
        var player = new GrowthWalker(walk);
        var axe = player.Give(GrowthStock.SunAxe, change: GrowthStock.Attributed(1));
        player.Give(GrowthStock.UpgradeStone, 25);
        var stones = player.Give(PolishStock.SmallBeastStone, 40);
        BagWalks.Open(walk);
        Assert.False(IndicatorManager.EquipIndicatorInformation.HasAttributeCollectionLevelUp());

        // The highest grade wakes the attribute, and this opens the first step.
        player.Grow<UI_EquipDevelopment_Upgrade>(axe, ItemGrowTypes.ItemUpgrade);
        player.Process();
        walk.Await<UI_PolishingActivePopup>();
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Bag");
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
        player.Pick(stones);
        walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_ConfirmButton);
        walk.StepSeconds(1.1);
        player.Process();
        player.SeeResult("Grown");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.7);
        walk.Press(TextEnum.UI_ATTRIBUTE_TITLE.Text());
        book = walk.Await<UI_PictorialBook_Attribute>();
        walk.StepSeconds(0.5);
        walk.Press(book.m_RewardButton);
        walk.Await<UI_PolishingActiveItemAttributePopup>();
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        player.AssertInStep();
        walk.Keep("Second");
        Assert.False(IndicatorManager.EquipIndicatorInformation.HasAttributeCollectionLevelUp());
        Assert.Single(Me.AttributeCollectionInfo.CollectInfoItems);
    }
}
