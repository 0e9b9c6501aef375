/*
 * Plays growth through the client's own windows against a running server and checks that both
 * sides agree afterwards. The facts hand a static method to `Walk.Run`; it opens its own `Walk`,
 * wraps it in a `GrowthWalker`, gives the items and opens the bag. A typical step picks items,
 * notes what the panel promises, presses the growth button and lets `SeeResult` wait for the
 * presentation and compare client with server. Steps build on each other: an item grown or emptied
 * in one is often the main item or material of a later one, so they cannot be reordered freely.
 */
using System.Numerics;
using Engine;
using Server;
using static Tests.GrowthStock;
using static Tests.GrowthWalker;

namespace Tests;

/// <summary>Each operation of growth by the player's own clicks. What a panel promised is compared with what the server did.</summary>
public class GrowthWalks
{
    /// <summary>
    /// Looks the weapon up at each use, so it gives what the slot holds at that moment and not an
    /// item remembered from before an operation. It requires a worn weapon.
    /// </summary>
    private static InvenItemClient WornWeapon => CharacterManager.instance.GetSelectedCharacterObjectData()!.Equipments.Items[E_CHARACTER_EQUIP_SLOT.WEAPON]!;

    [Fact]
    public void A_worn_weapon_is_levelled_upgraded_and_compounded() => Walk.Run(GrowGrades);

    [Fact]
    public void The_chosen_item_comes_along_to_each_tab_that_takes_it() => Walk.Run(Tabs);

    private static void Tabs()
    {
        using var walk = Walk.InField(new() { Level = 20 }, WalkSetup.Unseen);
        var player = new GrowthWalker(walk);
        var (axe, top) = (player.Give(RareAxe), player.Give(RareTop));
        BagWalks.Open(walk);
        player.Grow<UI_EquipDevelopment_Levelup>(axe, ItemGrowTypes.ItemLevelup);
        player.Switch<UI_EquipDevelopment_Upgrade>(ItemGrowTypes.ItemUpgrade);
        // The axe was given without `Full`, so the upgrade tab stays empty. The next tab shows it
        // again, which proves that the choice outlives a tab that does not take it.
        Assert.Null(UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemUpgrade)!.MainItem);
        player.Switch<UI_EquipDevelopment_Strong>(ItemGrowTypes.ItemStrong);
        Assert.Equal(axe, UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemStrong)!.MainItem?.serial);

        // A double click chooses nothing that takes its place in the bag.
        player.Give(RareAxe);
        // Takes the axe out of the slot and back into the list. `Pick` then moves it away again,
        // and the second click at the same spot falls on whatever has taken its place, such as the
        // other RareAxe. The slot must still hold the first.
        walk.Press(player.Panel.m_mainSlot!.Owner.GetBelow<Button>()!);
        player.Pick(axe);
        walk.Click(Input.Mouse);
        Assert.Equal(axe, UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemStrong)!.MainItem?.serial);

        // Nor does one on a material, which would be lost.
        int[] full = [player.Give(RareAxe, change: Full), player.Give(RareAxe, change: Full), player.Give(RareAxe, change: Full)];
        player.Switch<UI_EquipDevelopment_Compound>(ItemGrowTypes.ItemCompose);
        player.Pick(full[0]);
        // The pause keeps this pick apart from the double click that follows, which is the one
        // under test.
        walk.StepSeconds(1);
        player.Pick(full[1]);
        walk.Click(Input.Mouse);
        Assert.Equal(full[1], UserDataStorage.ItemGrowInfo_Compose.Value.MaterialItem?.serial);
        player.Switch<UI_EquipDevelopment_Strong>(ItemGrowTypes.ItemStrong);

        // What he puts back does not return.
        walk.Press(player.Panel.m_mainSlot!.Owner.GetBelow<Button>()!);
        player.Switch<UI_EquipDevelopment_Levelup>(ItemGrowTypes.ItemLevelup);
        Assert.Null(UserDataStorage.GetItemGrowInfo(ItemGrowTypes.ItemLevelup)!.MainItem);

        // The way back from the sockets leads to the tab on which he chose the gear.
        walk.Press(Key.Escape);
        walk.Press("Tabs/Armor");
        player.Grow<UI_EquipDevelopment_SoulStoneEquip>(top, ItemGrowTypes.SoulStone_Equip);
        walk.Press(Key.Escape);
        Assert.Equal((int)UI_CharacterInfo.TabTypes.Armor, player.Bag.m_InventoryTab.SelectedIndex);

        // A goal leads from another page into the growth, also when the bag is open below.
        var pages = UIManager.instance.PageController;
        pages.Open<UIPage_Mission>();
        UtilCode.Open_UIPage_Inventory(ItemGrowTypes.ItemLevelup, (int)UI_CharacterInfo.TabTypes.Armor);
        Assert.Equal(ItemGrowTypes.ItemLevelup, player.Bag.ItemGrowTypes);

        // Back in the bag, the figure waits for the end of the growth, and can be turned then.
        pages.BackTo(2);
        walk.StepSeconds(0.5);
        // Held on to so that the end of the walk can show that the same object becomes active
        // again, and not a new one in its place.
        var figure = UIPage_Inventory.FieldPreviewCharacterObject!.Owner;
        Assert.False(figure.Active);

        // The totals of a level gained meanwhile are told then, too, and not with the next thing put on.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players.Single().Character, 21));
        // Waits as long as the search for the popup below may take, so its absence here is not
        // just a matter of being early.
        walk.StepSeconds(5);
        Assert.False(walk.Sees("UI_StatusGrowth"));
        walk.Press(Key.Escape);
        Assert.Equal((true, figure), (figure.Active, UIManager.instance.PreviewSystem.PreviewObject));
        walk.Await<UI_StatusGrowth>(seconds: 5);
    }

    [Fact]
    public void Enchant_levels_are_gained_and_handed_on_and_items_transcend() => Walk.Run(GrowEnchant);

    [Fact]
    public void Costumes_trade_options_and_links_lead_to_decomposition() => Walk.Run(GrowCostumes);

    [Fact]
    public void An_attribute_awakes_with_the_top_grade_and_is_handed_on() => Walk.Run(GrowAttribute);

    private static void GrowAttribute()
    {
        using var walk = Walk.InField(new() { Level = 30, Gold = 50_000 });
        var player = new GrowthWalker(walk);
        var (axe, giver, heir) = (player.Give(SunAxe, change: Attributed(1)), player.Give(AncientAxe, change: Attributed(4)), player.Give(AncientAxe, change: Attributed(1)));
        player.Give(UpgradeStone, 25);
        BagWalks.Open(walk);

        player.Grow<UI_EquipDevelopment_Upgrade>(axe, ItemGrowTypes.ItemUpgrade);
        player.Process();
        walk.Await<UI_PolishingActivePopup>();
        walk.StepSeconds(0.5);
        walk.Keep("Awoke");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        player.AssertInStep();

        player.Switch<UI_EquipDevelopment_Succession>(ItemGrowTypes.ItemSuccession);
        player.Pick(giver);
        player.Pick(heir);
        walk.Keep("Succession");
        // There is no Dust yet, so this press only brings a box that names the missing item. After
        // the gift the same press goes through, with the chosen pair still in the panel.
        player.Process();
        Assert.Contains(ItemDataTable.instance.GetItemFromPool(Dust).ItemName, player.Agree(), StringComparison.Ordinal);
        player.Give(Dust, 99);
        player.Process();
        player.SeeResult("Inherited");
        // The levels have changed places: the giver had 4 and keeps 1, the heir had 1 and now has
        // 4.
        Assert.Equal((1, 4), (Item(giver).AttributeLevel, Item(heir).AttributeLevel));

        // Nothing in this walk brings up this popup by clicks, so it is made directly and fed by
        // hand, with four entries in each of the two strings.
        var collection = new ItemAttributeCollectionData { AttributeOptionType = E_ATTRIBUTE_OPTION_TYPE.BEAST, Desc = "I", RefStatusIndexString = "1/8/16/1", StatusValueString = "10/5/50/1" };
        UIManager.instance.New<UI_PolishingActiveItemAttributePopup>().UpdateView(collection);
        walk.StepSeconds(0.5);
        walk.Keep("Collection");
    }

    private static void GrowGrades()
    {
        using var walk = Walk.InField(new() { Level = 4, Gold = 50_000, Gear = [PlainAxe] }, new() { BonusEvents = null });
        var (player, axe) = (new GrowthWalker(walk), WornWeapon.serial);
        int[] spares = [player.Give(PlainAxe), player.Give(PlainAxe), player.Give(RareAxe, change: Full)];
        var (essence, twin) = (player.Give(WeaponEssence), player.Give(RareAxe, change: Full));
        // These three plain axes are of the same kind as the spares, but locked, improved or worn
        // in the other preset. They are there so that the automatic choice below can go wrong.
        player.GiveKeepsakes(PlainAxe, static preset => preset.Gear.snArr);
        player.Give(UpgradeStone, 7);
        player.Give(SealedStone, 4);
        // Changes the server's item only, so the next line sets the same level on the client by
        // hand; otherwise `AssertInStep` would find them apart. `is var bag` always matches and
        // merely gives the bag a name inside the expression, so `default` is never returned.
        walk.Server.Run(world => world.Players[0].Character.State<Bag>() is var bag ? bag.Update(bag[axe] with { magicEnchantLv = 3 }) : default);
        WornWeapon.enchant_level = 3;
        BagWalks.Open(walk);

        var levels = player.Grow<UI_EquipDevelopment_Levelup>(axe, ItemGrowTypes.ItemLevelup);
        var model = UserDataStorage.ItemGrowInfo_LevelUp.Value;
        walk.Press(levels.m_autoSelectCheckBoxes[1]);
        // Sorting the chosen serials matches the spares because these were given one after the
        // other and serials rise.
        Assert.Equal(spares[..2], model.MaterialItems.Select(static item => item.serial).Order());

        // Who has taken them all back chooses them again with one press.
        foreach (var spare in spares[..2])
        {
            player.Pick(spare);
            walk.StepSeconds(1);
        }
        walk.Press(levels.m_autoSelectCheckBoxes[1]);
        Assert.Equal(2, model.MaterialItems.Count);
        walk.StepSeconds(1.1);
        walk.Keep("LevelUp");
        // Both values are taken before the button is pressed, since they are the promise, and the
        // materials behind them are consumed by the operation.
        var (expected, left) = (model.CalcExpectInvenItem()!, Gold - model.CalcMaterialsValue_Cost());
        player.Process();
        player.SeeResult("Levelled", cardSeconds: 1.3);
        Assert.Equal((expected.level, expected.exp, left), (WornWeapon.level, WornWeapon.exp, Gold));

        Assert.Same(WornWeapon, model.MainItem);
        // The essence and the full axe are enough for the highest level, so the third pick is
        // answered by a message. The twin must not be consumed, as compounding needs it later. The
        // full axe as material then brings the warning about deletion.
        player.Pick(essence);
        player.Pick(spares[2]);
        player.Pick(twin);
        Assert.Equal(TextEnum.MESSAGE_UI_EquipDevelopment_Base_02.Text(), player.Agree());
        player.Process();
        Assert.Equal(TextEnum.UI_DELETE_WARNING_MSG.Text(), player.Agree());
        player.SeeResult("FullLevel");
        // After the first levelling the axe stayed in the panel; at level 30 there is nothing left
        // to gain, so the slot is empty and the next tab needs a new pick.
        Assert.Equal((30, null), (WornWeapon.level, model.MainItem));

        var upgrade = player.Switch<UI_EquipDevelopment_Upgrade>(ItemGrowTypes.ItemUpgrade);
        player.Pick(axe);
        // Without the exchange the seven stones are too few and the button is dead. The second
        // press brings the exchange back for the steps that follow.
        walk.Press(upgrade.m_ExchangeItemToggle!);
        Assert.False(upgrade.m_doButton.Interactable);
        walk.Press(upgrade.m_ExchangeItemToggle!);
        walk.Keep("UpgradeShort");
        player.Process();
        player.Agree();
        // Of the four sealed stones one is left, so three were opened to cover what was short.
        // That took the first press of the button; the upgrade itself needs the second.
        walk.Await(static () => Store.GetPlayerInventory().GetStackableItemCount(SealedStone) == 1, "the opened stones");
        walk.StepSeconds(3);
        walk.Keep("Upgrade");
        player.Process();
        player.SeeResult("Upgraded", cardSeconds: 1.1);
        Assert.Equal((axe, (uint)RareAxe, 1), (WornWeapon.serial, WornWeapon.index, WornWeapon.level));

        // A Saturday, with its discount.
        var other = player.Give(RareAxe, change: Full);
        walk.Server.Advance(TimeSpan.FromDays(3));
        var compound = player.Switch<UI_EquipDevelopment_Compound>(ItemGrowTypes.ItemCompose);
        // The server's clock has moved, but the panel takes its price from the client, which has
        // to learn of the event before the items are picked.
        walk.Await(static () => UserDataStorage.InGameEventInfo.Value.IsEventContent(E_EVENT_TYPE.ITEM_COMPOSE_COST), "the event");
        player.Pick(twin);
        player.Pick(other);
        walk.Keep("Compound");
        // Reads the reduced price off the label, so the gold afterwards proves that the player
        // paid what he was shown.
        left = Gold - Number(compound.m_txtPriceDiscount!.Text);
        player.Process();
        player.SeeResult("Compounded", cardSeconds: 0.8);
        Assert.Equal(((uint)DuskAxe, left), (Item(twin).index, Gold));

        // The weapon is above the character's level now, and must not keep him from changing other things.
        walk.Press(Key.Escape);
        var showedHead = walk.Player.CharacterData.Equipments.Items.IsHeadVisible;
        walk.Press("EyeHead");
        walk.StepSeconds(0.5);
        Assert.NotEqual(showedHead, walk.Player.CharacterData.Equipments.Items.IsHeadVisible);
        walk.Keep("Back");
    }

    private static void GrowEnchant()
    {
        using var walk = Walk.InField(new() { Level = 30, Gold = 90_000, Gear = [AncientAxe] });
        var (player, axe) = (new GrowthWalker(walk), WornWeapon.serial);
        var giver = player.Give(AncientAxe, change: static item => Full(item) with { magicEnchantLv = 7 });
        int[] essences = [player.Give(TranscendEssence), player.Give(TranscendEssence)];
        BagWalks.Open(walk);

        var enchant = player.Grow<UI_EquipDevelopment_Strong>(giver, ItemGrowTypes.ItemStrong);
        // They come while the panel is open, as by mail.
        player.Give(Dust, 60);
        player.Give(Scroll, 2);
        walk.Press(enchant.m_use_scroll);
        walk.Keep("Enchant");
        player.Process();
        player.Agree();
        player.SeeResult("Enchanted");
        // A success gives 8. With the scroll a failure leaves the level at 7, so nothing lower is
        // allowed.
        Assert.InRange(Item(giver).enchant_level, 7, 8);

        // The scrolls are used up, and with them the protection that he wants.
        player.Process();
        Assert.StartsWith(enchant.m_textFail.Text, walk.Await<UI_BMessageBox>().TextContents);
        walk.Keep("Unprotected");
        walk.Press(Key.Escape);
        walk.Press(enchant.m_materialSlot!.Owner.GetBelow<Button>()!);
        walk.Keep("Dust", "covered", "lies on");
        walk.Press("UI_ItemInfo_Popup/Close");

        var succession = player.Switch<UI_EquipDevelopment_Succession>(ItemGrowTypes.ItemSuccession);
        player.Pick(axe);
        walk.Keep("Succession");
        // The label holds a range around a tilde; "5 ~ 7" would become 5 and 7, the bounds for the
        // level that the heir receives.
        var promised = succession.m_aftEnchantCount.Text.Split('~').Select(static level => Number(level)).ToArray();
        var glows = 0;
        // Subscribed before the request, so that glows made during the presentation are counted.
        // The handler stays, but the count is checked right after the succession.
        EffectManager.instance.OnCreateEffect.Add(effect => glows += effect.Name.StartsWith("FX_Enchant", StringComparison.Ordinal) ? 1 : 0);
        player.Process();
        player.Agree();
        player.SeeResult("Inherited", cardSeconds: 0.8);
        Assert.InRange(WornWeapon.enchant_level, promised[0], promised[1]);
        Assert.Equal(0, Item(giver).enchant_level);
        Assert.NotEqual(0, glows);

        // Both sides sum up the same for the levels beyond the usual highest.
        walk.Server.Run(world => world.Players[0].Character.State<Bag>() is var bag ? bag.Update(bag[axe] with { byOverLv = 2, nLv = 36 }) : default);
        (WornWeapon.over_level, WornWeapon.level) = (2, 36);
        player.AssertInStep();

        var copy = player.Give(AncientAxe);
        var transcend = player.Switch<UI_EquipDevelopment_Transcend>(ItemGrowTypes.ItemOverLevel);
        // One essence fits beside the main item, and the second is refused with a message. The
        // place that is left belongs to a copy of the weapon.
        player.Pick(giver);
        player.Pick(essences[0]);
        player.Pick(essences[1]);
        Assert.Equal(TextEnum.TRANSCEND_MSG_01.Text(), player.Agree());
        player.Pick(copy);
        walk.Keep("Transcend");

        // The server refuses a locked material, and the panel must hear the bag again afterwards.
        walk.Server.Run(world => world.Players[0].Character.State<Bag>() is var bag ? bag.Update(bag[copy] with { isLock = true }) : default);
        walk.Expect("SC_ItemGrowOverLv");
        player.Process();
        player.Agree();
        player.AssertInStep();
        // The lock was set on the server alone, so the panel had accepted the copy. Picking it
        // once more takes it out and makes room for an unlocked one.
        player.Pick(copy);
        player.Pick(player.Give(AncientAxe));
        player.Process();
        player.SeeResult("Transcended");
        Assert.Equal(34, Item(giver).max_level);

        // The connection is lost with the request under way.
        player.Switch<UI_EquipDevelopment_Strong>(ItemGrowTypes.ItemStrong);
        player.Pick(giver);
        player.Process();
        var question = walk.Await<UI_BMessageBox>();
        // The server stops while the question is still open, so the confirmed request meets a lost
        // connection. Stopping it after the OK could let the request through.
        walk.StopServer();
        question.OnClickOK();
        walk.StartServer();
        // All three conditions are needed: the panel is shown again, the screen is free, and the
        // lock on this request is released. With the lock still held, the next attempt could not
        // be sent.
        walk.Await(() => enchant.m_description.Active && !UIManager.instance.GetLoadedUI<UI_ScreenLock>().Exists() && !PacketLock<CS_ItemMagicEnchant>.IsLock, "the reconnection");
        player.AssertInStep();
        player.Pick(giver);
        player.Process();
        player.Agree();
        player.SeeResult("Reconnected");
        // The succession had left this weapon at 0. Exactly 1 shows that the request lost with the
        // connection did not count as well.
        Assert.Equal(1, Item(giver).enchant_level);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(2);
        walk.Keep("Glow");
    }

    private static void GrowCostumes()
    {
        using var walk = Walk.InField(new() { Level = 30, Gold = 1000, Cash = 40, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 500)] });
        var player = new GrowthWalker(walk);
        var (source, target, crystals) = (player.Give(StarlightTop, change: Blessed), player.Give(SunsetTop, change: Full), player.Give(Crystal, 7));
        // Copied before the transfer, because the source is its material and can no longer be
        // asked afterwards.
        var options = Item(source).options.ToArray();
        walk.Press(BagWalks.Open(walk).m_ButtonCostumeInfo);
        var hint = BagWalks.Inspect(walk, player.Bag, SunsetTop).m_UiOptionTransferExplainText;
        Assert.True(hint.Owner.IsLive);
        Assert.NotEmpty(hint.Text);
        walk.Press("UI_ItemInfo_Popup/Close");

        var transfer = player.Grow<UI_EquipDevelopment_Transfer>(source, ItemGrowTypes.ItemOptionTransfer);
        player.VisitShop();
        Assert.Equal(TextEnum.AVATAR_GrowUp_FashionHouse.Text(), UIManager.instance.uiGameSystemTopBar.m_txtPageCurrentTitle.Text);

        // Gear has levels, but does not trade its options.
        player.Switch<UI_EquipDevelopment_Levelup>(ItemGrowTypes.ItemLevelup);
        walk.Press(player.Bag.m_ButtonCharacterInfo);
        player.Switch<UI_EquipDevelopment_Transfer>(ItemGrowTypes.ItemOptionTransfer);
        player.Pick(source);
        player.Pick(target);
        walk.Keep("Transfer");
        // The price of 100 is split: the 40 of cash that the player has go first, and the other 60
        // come from the 500 of the reward, which leaves the 440 checked below.
        Assert.Equal(("40", "60"), (transfer.m_textCost.Text, transfer.m_SubCurrencyCost.Text));
        player.Process();
        player.SeeResult("Transferred");
        Assert.Equal(options, Item(target).options);
        Assert.Equal(440, UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH));
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);

        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.EQUIPUPGRADE, null, -1, false);
        walk.Await<UI_EquipDevelopment_Upgrade>();
        UserDataStorage.LinkToContentsInfo.Value.Call(ContentsLinks.DECOMPOSE, null, -1, false);
        var decomposition = walk.Await<UI_EquipDevelopment_Decomposition>();
        walk.Press("Tabs/Material");
        player.Pick(crystals);
        // Two presses raise the amount from 1 to 3. Of seven crystals 4 remain, and the 6 Dust
        // make two for each crystal.
        walk.Press("More");
        walk.Press("More");
        walk.Keep("Decompose");
        var left = Gold - Number(decomposition.m_textCost.Text);
        player.Process();
        player.Agree();
        walk.StepSeconds(0.5);
        walk.Keep("Decomposed", "covered", "lies on");
        Assert.Equal((4, 6, left), (Item(crystals).stack_count, Store.GetPlayerInventory().GetStackableItemCount(Dust), Gold));
        player.AssertInStep();

        // Without materials, transcending leads to the conversion that makes a copy.
        var ancient = player.Give(AncientAxe, change: Full);

        // Costumes have levels, but are not transcended.
        player.Switch<UI_EquipDevelopment_Levelup>(ItemGrowTypes.ItemLevelup);
        walk.Press(player.Bag.m_ButtonCostumeInfo);
        var transcend = player.Switch<UI_EquipDevelopment_Transcend>(ItemGrowTypes.ItemOverLevel);
        walk.Press("Tabs/Weapon");
        player.Pick(ancient);
        walk.StepSeconds(2);
        walk.Keep("NoCopies");
        walk.Press(transcend.m_ButtonCraft);
        walk.Await<UI_Craft>();
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.Await<UI_EquipDevelopment_Transcend>();
        walk.StepSeconds(1);
        // The way through the crafting page has emptied the slot, so the weapon is chosen again
        // before the picture is taken.
        player.Pick(ancient);
        walk.Keep("Returned");

        // The figure beside the bag was hidden all the while, and turns again.
        walk.Press(Key.Escape);
        var figure = UIPage_Inventory.FieldPreviewCharacterObject!.Owner;
        var angle = figure.LocalAngles.Y;
        walk.Drag(new Vector2(280, 360), new Vector2(360, 360));
        // The third argument is a tolerance, so the drag must turn the figure by more than 1 to
        // count.
        Assert.NotEqual(angle, figure.LocalAngles.Y, 1f);
    }
}
