using Engine;
using Tests.Server;

namespace Tests;

/// <summary>The item popup, reached through the bag.</summary>
public class ItemPopupWalks
{
    private const int RareAxe = 110120, Potion = 3000400;

    [Fact]
    public void The_player_inspects_locks_and_equips_an_item() => Walk.Run(ItemPopup);

    private static void ItemPopup()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var character = walk.Player.CharacterData;
        BagWalks.Grant(walk, RareAxe);
        var bag = BagWalks.Open(walk);
        var worn = character.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)!;

        var popup = BagWalks.Inspect(walk, bag, RareAxe);
        var (axe, promised) = (popup.invenItemClient!, popup.m_uiTotalAttack.Text);
        Assert.Contains("▲", popup.m_uiAttackDelta.Text, StringComparison.Ordinal);
        Assert.True(character.Equipments.IsEquipped(worn) && popup.m_ButtonSell.Active);
        walk.Keep("Compare", "covered", "lies on");

        walk.Press(popup.m_lock);
        walk.Await(() => axe.isLock && popup.m_lock.IsOn, "the lock");
        Assert.False(popup.m_ButtonSell.Active);
        walk.Keep("Locked", "covered", "lies on");

        walk.Press(popup.m_ButtonEquip);
        walk.Await(() => character.Equipments.IsEquipped(axe), "the change of weapons");
        walk.StepSeconds(3);
        Assert.Equal(promised, StringUtil.StringThousandsSeperate(character.StatusCurrent.GetTotalAttack(character.GetCurrentSkillLevelDatas())));

        var potion = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(Potion)!;
        UI_ItemInfoPopupBoth.ShowLeft(axe.serial, true);
        UI_ItemInfoPopupBoth.ShowRight(potion.serial);
        walk.StepSeconds(0.3);
        walk.Keep("Both");
        var both = UI_ItemInfoPopupBoth.GetInstance();
        walk.Press(both.m_leftNode.FindBelow("Close")!);
        Assert.False(both.Closed);
        Assert.True(UI_ItemInfoPopupBoth.NotifyValueChanged(potion.serial, 0));
        Assert.True(both.Closed);
    }
}
