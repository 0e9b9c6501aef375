/*
 * Plays through the item popup the way a player would, against a running client and server. Each
 * fact hands one private scenario to Walk.Run. The scenario enters the field, has BagWalks grant
 * what it needs and then works the popup through presses or direct packets. Since an answer
 * arrives some steps after its request, a scenario waits for the client's own item data to change
 * before it asserts or goes on. The scenarios share only the item numbers, so each can run alone.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>The item popup, reached through the bag.</summary>
public class ItemPopupWalks
{
    /// <summary>
    /// Potion is not granted in these scenarios; ItemPopup takes it from what the character starts
    /// with.
    /// </summary>
    private const int RareAxe = 110120, PlainAxe = 181200, Hide = 180011, RewardBox = 180021, Potion = 3000400;

    [Fact]
    public void The_player_inspects_locks_and_equips_an_item() => Walk.Run(ItemPopup);

    [Fact]
    public void The_player_sells_in_bulk_and_a_part_of_a_stack() => Walk.Run(ItemSale);

    [Fact]
    public void The_player_opens_a_chosen_number_of_boxes() => Walk.Run(ItemUse);

    [Fact]
    public void An_arrow_is_what_wearing_the_thing_does() => Walk.Run(Arrows);

    private static void Arrows()
    {
        // Applied on the server so that the totals hold a share no item gave; an arrow that
        // counted it as gear would then be wrong.
        const int AttackBuff = 410001;
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 30, Awakenings = 1 }, WalkSetup.Unseen);
        var data = walk.Player.CharacterData;
        List<int> kinds = [];
        walk.Server.Run(world =>
        {
            var player = world.Players.Single();
            // The "or" patterns bind tighter than &&, so level and class limit all three types.
            // Each subtype gives its lowest and highest grade: grades 1, 2 and 4 leave 1 and 4. A
            // group of one stays as it is, otherwise its row would be taken twice.
            kinds = [.. from row in world.Tables.Rows<ItemRawData>()
                where row.Type is E_ITEM_TYPE.EQUIP or E_ITEM_TYPE.COSTUME or E_ITEM_TYPE.SOUL_ITEM_EQUIP && row.limitLv <= 30
                    && row.refUsingCharacterClassIndex is 0 or (int)E_CHARACTER_INDEX.MAGE
                group row by row.SubType into kind
                from row in kind.OrderBy(static row => row.grade).ToArray() is var rows && rows.Length > 1 ? [rows[0], rows[^1]] : rows
                select row.Index];

            // What lasts for a while belongs to no item.
            world.Get<States>().Apply(player.Actor!, world.Tables.Find<StateData>(AttackBuff)!, player.Actor!);
        });
        foreach (var kind in kinds)
            BagWalks.Grant(walk, kind);

        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        // Skips what is worn already, since wearing it again would change nothing. The array is
        // fixed before the loop starts to move gear about.
        var items = kinds.SelectMany(kind => inventory[InventoryOfCharacter.BagOf(ItemDataTable.instance.GetItemFromPool(kind).Type)].Items.Where(item => item.index == kind && !data.Equipments.IsEquipped(item))).ToArray();
        // Keeps the loop below from passing on an empty or one-sided list: each of the three types
        // must have reached the bag. Order sorts by enum value, not by name.
        Assert.Equal([E_ITEM_TYPE.EQUIP, E_ITEM_TYPE.COSTUME, E_ITEM_TYPE.SOUL_ITEM_EQUIP], items.Select(static item => item.itemData.Type).Distinct().Order());
        foreach (var item in items)
        {
            UI_ItemInfoPopupBoth.ShowLeft(item.serial, true);
            walk.Step();
            var popup = UI_ItemInfoPopupBoth.GetInstance().m_leftNode.GetBelow<UI_ItemInfo_Popup>()!;
            // The height after one step has to be the height two steps later, so a layout that
            // settles late fails.
            var height = popup.rectTransform.Height;
            walk.Step(2);
            Assert.Equal(popup.rectTransform.Height, height);
            if (popup.m_SkillSlotTemplate is var skill && skill.Owner.Active)
                Assert.Equal(item.itemData.SubType is E_ITEM_SUB_TYPE.EQUIP_WEAPON or E_ITEM_SUB_TYPE.EQUIP_SUBWEAPON, skill.m_WeaponCategoryText.Owner.Active);
            // Read before Wear, because both the totals and the popup's texts may change once the
            // item is on.
            var (before, promised) = ((data.TotalAttack, data.TotalDefence), (popup.m_uiTotalAttack.Text, popup.m_uiTotalDefence.Text));
            var marks = (popup.m_uiAttackDelta.Text, popup.m_uiDefenceDelta.Text);
            Wear(item);
            walk.Await(() => data.Equipments.IsEquipped(item), item.item_name);
            Assert.True((Number(data.TotalAttack), Number(data.TotalDefence)) == promised, $"{item.item_name} promised {promised} after {before}, and gave {data.TotalAttack}, {data.TotalDefence}");
            // A total that goes from 1,500 to 2,700 must have been announced as "▲1,200".
            Assert.Equal((Mark(data.TotalAttack - before.TotalAttack), Mark(data.TotalDefence - before.TotalDefence)), (Plain(marks.Item1), Plain(marks.Item2)));
        }

        static string Number(int total) => StringUtil.StringThousandsSeperate(total);

        // The arrow carries the sign, so the number is the absolute change; no change is a dash
        // without a number.
        static string Mark(int change) => change == 0 ? "-" : (change > 0 ? "▲" : "▼") + Number(Math.Abs(change));

        // Takes the text out of a colour tag: "<color=red>▲120</color>" splits into "",
        // "color=red", "▲120", "/color" and "", and entry 2 is the mark.
        static string Plain(string text) => text.Contains('>') ? text.Split('>', '<')[2] : text;

        void Wear(InvenItemClient item)
        {
            // Each type has its own packet. MAX from FindSlotToWear means that no slot fits; then
            // nothing is sent, and the caller's wait for IsEquipped is what fails.
            if (item.itemData.Type == E_ITEM_TYPE.COSTUME)
                PacketFlow_Item.CS_CharacterCostumeSet(data, item, equip: true);
            else if (item.itemData.Type == E_ITEM_TYPE.SOUL_ITEM_EQUIP)
                PacketFlow_Item.CS_CharacterSoulItemEquipSet(data, item, equip: true);
            else if (EquipDirectlyManager.FindSlotToWear(item, new()) is var slot and not E_CHARACTER_EQUIP_SLOT.MAX)
                PacketFlow_Item.CS_CharacterEquipSet(data, slot, item, equip: true);
        }
    }

    private static void ItemUse()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        BagWalks.Grant(walk, RewardBox, RewardBox, RewardBox);
        var bag = BagWalks.Open(walk);

        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, RewardBox).m_ButtonUse);
        var popup = walk.Await<UI_UseItemAmountManualPopup>();
        walk.StepSeconds(0.5);
        walk.Keep("All");
        walk.Press(popup.m_ItemCountMinusButton);
        walk.Keep("Amount");
        walk.Press(popup.m_ItemCountInput);
        walk.Type("2");
        // The typed digit has to reach the slider, so that field and slider stand for one amount.
        Assert.Equal(2, popup.m_ItemCountSlider.Value);
        walk.Press(popup.m_ItemCountPlusButton);
        walk.Press(popup.m_ConfirmButton);
        // Watches the stack in the client's inventory, not the popup, because closing the popup
        // does not prove that boxes were opened.
        walk.Await(() => inventory.GetStackableItemCount(RewardBox) == 1, "two opened boxes");
        walk.StepSeconds(1.5);
        walk.Keep("OneLeft");
    }

    private static void ItemSale()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        BagWalks.Grant(walk, PlainAxe, Hide, Hide, Hide);
        var bag = BagWalks.Open(walk);

        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, Hide).m_ButtonSell);
        // The amount starts at one, so a single plus sells two of the three hides and leaves one.
        walk.Press(walk.Await<UI_SellItemAmountManualPopup>().m_sellPlus);
        walk.Keep("Amount");
        walk.Press("ConfirmSale");
        walk.Await(() => inventory.GetStackableItemCount(Hide) == 1, "the sale of two");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(0.5);
        walk.Keep("OneLeft");

        // The button is found by its text from the table, so the press does not depend on the
        // language.
        walk.Press(TextDataTable.instance.GetText(TextEnum.AutoSellTitle));
        var bulk = walk.Await<UI_ItemAutoSell_Popup>();
        walk.Press(bulk.m_selectAll);
        // Taking one grade out after choosing all must also clear the tick for all. The next press
        // on it brings every grade back before the sale.
        walk.Press(bulk.m_gradeChecks[^1]);
        Assert.False(bulk.m_selectAll.IsOn);
        walk.Press(bulk.m_selectAll);
        walk.Keep("Bulk");
        walk.Press("ConfirmSale");
        // All also holds for an empty bag, so only the absence of the axe is asked for.
        walk.Await(() => inventory[InventoryOfCharacter.Bag.item].Items.All(item => item.index != PlainAxe), "the sale in bulk");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.StepSeconds(0.5);
        walk.Keep("Rest");

        // The server takes its time, and then too much of it.
        SellSlowly();
        // Four seconds of waiting are still within what the client bears without a message.
        walk.StepSeconds(4);
        Assert.False(walk.Sees("UI_BMessageBox"));
        int[] axes = [.. inventory[InventoryOfCharacter.Bag.item].Items.Where(static item => item.index == PlainAxe).Select(static item => item.serial)];
        // Goes out directly, past the lock that SellSlowly holds, and so plays the part of the
        // late answer to the first sale.
        NetworkManager.instance.SendToGameServer(new CS_ItemListSell { itemSerialArrCnt = (ushort)axes.Length, itemSerialArr = axes });
        walk.Await<UI_BMessageBox>();
        walk.Keep("Late");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        SellSlowly();
        // This time no packet follows, so the message has to come from the client's own waiting.
        walk.Await<UI_BMessageBox>();
        walk.Keep("NoReply");

        void SellSlowly()
        {
            BagWalks.Grant(walk, PlainAxe);
            walk.Press(TextDataTable.instance.GetText(TextEnum.AutoSellTitle));
            walk.Press(walk.Await<UI_ItemAutoSell_Popup>().m_selectAll);
            // Must come before the press, so that the sale meets a packet type that already counts
            // as waiting for its reply.
            PacketLock<CS_ItemListSell>.Lock(useScreenLock: false);
            walk.Press("ConfirmSale");
        }
    }

    private static void ItemPopup()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        var character = walk.Player.CharacterData;
        BagWalks.Grant(walk, RareAxe);
        var bag = BagWalks.Open(walk);
        var worn = character.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)!;

        var popup = BagWalks.Inspect(walk, bag, RareAxe);
        // The promise is kept as text before the change of weapons and compared with the real
        // total at the end.
        var (axe, promised) = (popup.invenItemClient!, popup.m_uiTotalAttack.Text);
        Assert.Contains("▲", popup.m_uiAttackDelta.Text, StringComparison.Ordinal);
        Assert.True(character.Equipments.IsEquipped(worn) && popup.m_ButtonSell.Active);
        walk.Keep("Compare", "covered", "lies on");

        walk.Press(popup.m_lock);
        // Waits for both the item's flag and the toggle, since either could change without the
        // other.
        walk.Await(() => axe.isLock && popup.m_lock.IsOn, "the lock");
        // The second press of a slow double click.
        walk.StepSeconds(0.3);
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.3);
        // A missing sell button shows that the item is still locked: the second click, on the same
        // spot, did not open the lock again.
        Assert.False(popup.m_ButtonSell.Active);
        walk.Keep("Locked", "covered", "lies on");
        // A later, deliberate press has to work; ignoring the double click must not block the lock
        // for good.
        walk.Press(popup.m_lock);
        walk.Await(() => !axe.isLock && !popup.m_lock.IsOn, "the open lock");
        walk.Keep("Unlocked", "covered", "lies on");

        walk.Press(popup.m_ButtonEquip);
        walk.Await(() => character.Equipments.IsEquipped(axe), "the change of weapons");
        walk.StepSeconds(3);
        walk.Keep("Worn");
        // Worked out from the character's status and skill levels, then formatted with separators
        // like the popup's text.
        Assert.Equal(promised, StringUtil.StringThousandsSeperate(character.StatusCurrent.GetTotalAttack(character.GetCurrentSkillLevelDatas())));

        var potion = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(Potion)!;
        UI_ItemInfoPopupBoth.ShowLeft(axe.serial, true);
        UI_ItemInfoPopupBoth.ShowRight(potion.serial);
        walk.StepSeconds(0.3);
        walk.Keep("Both");
        var both = UI_ItemInfoPopupBoth.GetInstance();

        // Another page hides it for a while; the time left goes on after that.
        var card = both.m_leftNode.GetBelow<UI_ItemInfo_Popup>()!;
        // The division brings the epoch value to seconds before the cast, which would overflow an
        // int otherwise. With 50 seconds left, two seconds are enough to change the text.
        axe.nEpochTimeExpire = (int)(UtilCode.DateTimeToEpoch(NetworkManager.GetCurrentServerTime(false, false)) / 1000) + 50;
        card.UpdateViewByItemSerial(axe.serial);
        both.SetActiveObject(false);
        both.SetActiveObject(true);
        // Read after the popup is shown again, so a difference later on can only come from a
        // countdown that still runs.
        var left = card.m_textExpireTime.Text;
        walk.StepSeconds(2);
        Assert.NotEqual(left, card.m_textExpireTime.Text);

        walk.Press(both.m_leftNode.FindBelow("Close")!);
        // Closing the left card leaves the popup open as long as the right one shows the potion. A
        // count of 0 for that potion then takes away the last card, and the whole popup closes.
        Assert.False(both.Closed);
        Assert.True(UI_ItemInfoPopupBoth.NotifyValueChanged(potion.serial, 0));
        Assert.True(both.Closed);
    }
}
