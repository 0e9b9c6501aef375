/*
 * Walks a player through the bag from the outside: gear offers, bulk opening, combining, selling,
 * the over-level book and the showing of finds. A public fact hands its scenario to Walk.Run, and
 * the scenario starts a field of its own with the level and rewards it needs. It then presses
 * controls and lets time pass, or acts on the server through walk.Server.Run, and checks screens,
 * inventory and indicators. A scenario is one long chain: later checks count on the items, open
 * windows and levels left by earlier steps, so moving a step changes what follows. Client state is
 * read from static managers and storage, while Drop, Item and Dismiss serve several scenarios.
 */
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>What the bag does with many items at once, and what it offers by itself.</summary>
public class ItemActionWalks
{
    /// <summary>
    /// The scenarios rest on what the item table says of these numbers. LegendaryAxe, for example,
    /// must be too high for level 15 and wearable at 27 and 30, and the plain axe must be the
    /// weaker of the two lower axes.
    /// </summary>
    private const int RareAxe = 110120, RareBow = 110220, PlainAxe = 181200, LegendaryAxe = 181600, Chest = 180021, LordsBox = 180023, Pouch = 180024, Shard = 180031, Hide = 180011;
    private const int PlainEarring = 187103, GoodEarring = 187203, BestEarring = 187303, DuskSet = 180014, DragonTalisman = 187605;
    private const int Wolf = 640103, PlainClaws = 641013, RareClaws = 641014;
    /// <summary>
    /// Three pieces of a set of six, which is why the notices are expected to end in "[3/6]".
    /// </summary>
    private static readonly int[] DuskPieces = [181401, 181402, 181403];

    /// <summary>
    /// Looked up anew at every use, so a check after a change of scene or a server reply reads the
    /// inventory stored at that moment.
    /// </summary>
    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);

    [Fact]
    public void Better_gear_is_offered_put_on_at_once_and_collected_in_sets() => Walk.Run(BetterGear);

    [Fact]
    public void Boxes_are_opened_pieces_combined_and_the_rest_is_sold() => Walk.Run(BulkActions);

    [Fact]
    public void A_full_bag_ends_the_opening_of_boxes() => Walk.Run(OpenIntoFullBag);

    [Fact]
    public void The_over_level_book_pays_for_a_worn_item() => Walk.Run(OverLevelBook);

    [Fact]
    public void A_rare_find_and_a_costume_on_trial_are_shown() => Walk.Run(Showings);

    /// <summary>
    /// The character stays the same from level 15 to 27, and what is dropped early matters late:
    /// the legendary axe refused at the start is the one offered after the level rises.
    /// </summary>
    private static void BetterGear()
    {
        // Cheats have to be allowed here because the scenario later sends ALL_EQUIP_ITEM_GROW to
        // raise and lower the player's gear.
        using var walk = Walk.InField(new() { Level = 15 }, new() { IsDeveloper = true, AllowsCheats = true });
        var data = walk.Player.CharacterData;

        // Neither another class's weapon nor one of a higher level is offered.
        Drop(walk, RareBow, LegendaryAxe);
        Assert.False(walk.Sees("WearOffer"));

        // Neither is what the player has declined, nor what has become worse than his own. The next offer comes under the second press of a double click.
        Drop(walk, PlainAxe, PlainEarring);
        walk.Press("UI_EquipDirectlyItem/CloseButton");
        walk.StepSeconds(0.15);
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.5);
        Assert.True(walk.Sees("WearOffer"));
        walk.Press("UI_EquipDirectlyItem/CloseButton");
        walk.StepSeconds(0.5);
        // Both the axe and the earring have been closed by now, so asking for a candidate again
        // must find nothing. The next drop of the same kind of axe is offered all the same:
        // declining counts for the one item, not for its index.
        EquipDirectlyManager.instance.ShowCandidate();
        walk.Step(3);
        Assert.False(walk.Sees("WearOffer"));
        Drop(walk, PlainAxe);
        Assert.True(walk.Sees("WearOffer"));
        CheatManager.instance.SendPacket(E_CHEAT_TYPE.ALL_EQUIP_ITEM_GROW, 30);
        walk.StepSeconds(1);
        Assert.False(walk.Sees("WearOffer"));

        // An offer counts what the item is now, not what it was when it came.
        var plainAxe = Inventory.AllItems.Last(static item => item.index == PlainAxe);
        // The level is set on the client's own object, without telling the server. That lets the
        // same item be strong when it is announced and weak when ShowCandidate looks again, so an
        // offer kept from the first look would show up here.
        plainAxe.level = 30;
        EquipDirectlyManager.instance.OnItemReceived(EquipDirectlyManager.RewardType.Field, [InvenItemClient.Create(plainAxe)]);
        walk.Step(3);
        Assert.True(walk.Sees("WearOffer"));
        plainAxe.level = 1;
        EquipDirectlyManager.instance.ShowCandidate();
        walk.Step(3);
        Assert.False(walk.Sees("WearOffer"));
        // Brings the gear back down, since the axes dropped next must again be better than what is
        // worn.
        CheatManager.instance.SendPacket(E_CHEAT_TYPE.ALL_EQUIP_ITEM_GROW, 1);
        walk.StepSeconds(1);
        Dismiss(walk);

        // The rare axe comes first and the plain one after it, yet the rare one must be on offer:
        // worth decides, not the latest arrival.
        Drop(walk, RareAxe, PlainAxe);
        Assert.Equal(ItemDataTable.instance.GetItemFromPool(RareAxe).ItemName, walk.Await<UI_EquipDirectlyItem>().m_itemNameText.Text);
        walk.Keep("Offer");

        // It waits while he cannot change his gear.
        walk.Player.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;
        walk.Step(2);
        Assert.False(walk.Sees("WearOffer"));
        walk.Player.AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.NONE;

        // Nor does it cover the list of enemies nearby.
        var enemies = UIManager.instance.TargetingGuide!;
        // The player himself serves as the entry in the list, so no enemy has to be near.
        // HideAllItems takes him out again, and the offer must be back for the press that follows.
        enemies.m_items[0].SetData(walk.Player);
        walk.Step(2);
        Assert.False(walk.Sees("WearOffer"));
        enemies.HideAllItems(exceptTargeting: false);
        walk.Step(2);
        var attack = data.TotalAttack;
        walk.Press("WearOffer");
        var rise = walk.Await<UI_StatusGrowth>();
        walk.StepSeconds(1.2);
        // The closing "<" belongs to the check: a rise of 12 must read "▲12<", and "▲123<" would
        // not pass for it.
        Assert.Contains($"▲{data.TotalAttack - attack}<", rise.m_AttackText.Text, StringComparison.Ordinal);
        Assert.False(rise.m_DefenseText.Owner.Active || walk.Sees("WearOffer"));
        walk.Keep("Rise");
        walk.Await(() => !rise.Owner.Active, "the end of the notice");

        BagWalks.Grant(walk, [PlainEarring, GoodEarring, .. DuskPieces]);
        Assert.EndsWith("[3/6]", walk.Await<UI_NewSetEffect>().m_Text.Text, StringComparison.Ordinal);
        var bag = BagWalks.Open(walk);
        // Opens the card of the worn top before the automatic change. It is left open on purpose,
        // because its defence delta is read once other gear is on.
        walk.Press(bag.m_Equipment.m_ItemSlotHolders[(int)UI_EquipmentAbstractBase.E_CHARACTER_SLOT.TOP]!.Owner.GetBelow<Button>()!);
        var oldTop = bag.m_PanelPopupLeft.GetBelow<UI_ItemInfo_Popup>()!;
        walk.Press(bag.m_ButtonAutoEquip);
        var proposal = walk.Await<UI_EquipAutoWear_Popup>();
        walk.Step(3);
        // Takes the new value from the last visible row of the proposal. That row may speak of
        // defence or of health, so the check after the change accepts either total, written with
        // the same thousands separators.
        var promised = proposal.m_uiStatus.Last(static row => row.Owner.Active).m_values[1].Text;
        walk.Keep("Proposal");
        walk.StepSeconds(1);
        walk.Press(Key.Enter);
        // The second earring slot is the one to wait for, as the plain earring goes there and the
        // good one into the first. The later exchange for the best earring builds on this order.
        walk.Await(() => data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.ACC_EARRING2)?.index == PlainEarring, "the earrings");
        Assert.Contains(promised, new[] { data.TotalDefence, data.StatusCurrent.GetTotalHp() }.Select(static total => StringUtil.StringThousandsSeperate(total)));

        // The card of what he wore before has stayed open, and tells now what going back would cost.
        var loss = oldTop.m_uiDefenceDelta.Text;
        Assert.Contains("▼", loss, StringComparison.Ordinal);
        walk.Press("UI_ItemInfo_Popup/Close");
        // With the best gear already on, the same button answers with a message box instead of a
        // proposal.
        walk.Press(bag.m_ButtonAutoEquip);
        walk.Await<UI_BMessageBox>();
        walk.Press(Key.Escape);
        walk.StepSeconds(4);
        walk.Keep("BestWorn");

        // Two marks are set together and go separately: looking at the set list clears New, while
        // Attention stays until the set has been chosen.
        Assert.Equal(IndicatorState.New | IndicatorState.Attention, IndicatorManager.ItemSetIndicatorInformation.IndicatorState);

        // Who only looks at the new set still finds it marked.
        walk.Press(bag.m_CharacterStatus.m_Stats.m_ButtonState.Owner);
        walk.Await<UI_PictorialBookEffect_Popup>();
        walk.Press(Key.Escape);
        Assert.Equal(IndicatorState.Attention, IndicatorManager.ItemSetIndicatorInformation.IndicatorState);
        oldTop = BagWalks.Inspect(walk, bag, (int)oldTop.invenItemClient!.index);
        walk.Press(bag.m_CharacterStatus.m_Stats.m_ButtonState.Owner);
        var sets = walk.Await<UI_PictorialBookEffect_Popup>().Owner.GetBelow<UI_PictorialBookEffect_List>()!;
        walk.Step(3);
        walk.Keep("Sets");
        // Health is read just before the set is chosen, so that the rise can be compared exactly
        // with StatusValue01 of the set.
        var health = data.StatusCurrent.GetTotalHp();
        walk.Press(sets.m_ButtonSelect);
        Assert.EndsWith("[3/6]", walk.Await<UI_ChangedSetEffect>().m_Text.Text, StringComparison.Ordinal);
        Assert.Equal(health + ItemSetDataTable.instance.GetSetItem(DuskSet)!.StatusValue01, data.StatusCurrent.GetTotalHp());
        walk.StepSeconds(0.3);
        walk.Keep("Applied");
        walk.StepSeconds(4);
        walk.Press(Key.Escape);
        // Choosing a set must not alter the comparison between two pieces of gear, so the reopened
        // card shows the same loss as before.
        Assert.Equal(loss, oldTop.m_uiDefenceDelta.Text);
        walk.Press("UI_ItemInfo_Popup/Close");
        Assert.Equal(IndicatorState.No, IndicatorManager.ItemSetIndicatorInformation.IndicatorState);

        walk.Press("StatusDetail");
        walk.Step(3);
        walk.Keep("Stats", "covered", "lies on");
        walk.Press(Key.Escape);
        Assert.True(bag.Exists() && !bag.Owner.GetBelow<UI_CharacterDetailInfoV2>().Exists());

        // The best earring takes the place of the plain one, although the bag shows the good one. Arrow and card promise as much.
        Assert.True(IsShown(E_CHARACTER_EQUIP_SLOT.ACC_EARRING));
        BagWalks.Grant(walk, BestEarring);
        walk.Press("Tabs/Accessory");
        var card = BagWalks.Inspect(walk, bag, BestEarring);
        // The total is taken from the card before the earring is put on. Read afterwards, it would
        // no longer be a promise to hold the result against.
        var (earring, total) = (card.invenItemClient!, card.m_uiTotalDefence.Text);
        // Cuts the text at its tag brackets. "<color=x>▲5</color>" gives an empty part, "color=x",
        // "▲5" and "/color", so part 2 is the visible number.
        Assert.Equal($"▲{UtilCode.CalculateStatDelta(earring)}", card.m_uiDefenceDelta.Text.Split('>', '<')[2]);
        walk.Press(card.m_ButtonEquip);
        walk.Await(() => data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.ACC_EARRING2) == earring, "the best earring");
        Assert.Equal(total, StringUtil.StringThousandsSeperate(data.TotalDefence));
        Assert.True(IsShown(E_CHARACTER_EQUIP_SLOT.ACC_EARRING2));

        // Gear for a higher level makes no red dot in its empty slot, but is offered when that level is reached.
        Drop(walk, DragonTalisman);
        Assert.False(HasTalisman());
        // Raises the level on the server, as a real rise would come from there, and leaves the
        // client to find the axe and the talisman wearable by itself.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players.Single().Character, 27));
        var axe = ItemDataTable.instance.GetItemFromPool(LegendaryAxe).ItemName;
        AwaitOffer();
        Assert.True(HasTalisman());

        // Who goes before he has answered is asked again when he is back.
        SceneManager.ReturnToCharacters();
        walk.Press(walk.Await<UI_CharacterCreate>(static window => window.m_characterInfo.m_btnSelect.IsUsable).m_characterInfo.m_btnSelect);
        walk.AwaitField();
        AwaitOffer();

        // So is who has only looked into the lobby.
        LookIntoLobby();
        AwaitOffer();

        // What he has put on, and taken off again, is not.
        var (weapon, slot) = (data.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)!, E_CHARACTER_EQUIP_SLOT.WEAPON);
        walk.Press("WearOffer");
        walk.Await(() => data.Equipments.GetEquippedItem(slot) != weapon, "the axe");
        // Puts the old weapon back by a direct request, without the bag. The axe then lies unworn
        // in the inventory although it is better, and the trip to the lobby would bring its offer
        // back if wearing it had not counted as an answer.
        PacketFlow_Item.CS_CharacterEquipSet(data, slot, weapon, equip: true);
        walk.Await(() => data.Equipments.GetEquippedItem(slot) == weapon, "the old weapon");
        LookIntoLobby();
        walk.StepSeconds(2);
        Assert.False(IsAxeOffered());

        // Gear for pets waits for one, and the best of it comes first, also after the pet was sent away.
        walk.Press("UI_EquipDirectlyItem/CloseButton");
        Drop(walk, RareClaws, PlainClaws);
        Assert.False(walk.Sees("WearOffer"));
        BagWalks.Grant(walk, Wolf);
        var pet = Inventory.AllItems.Single(static item => item.index == Wolf);
        // Along, away, along again: the offer must follow the pet both ways. The plain claws were
        // dropped last, so the rare name at the end shows that the order of arrival does not
        // decide.
        foreach (var isAlong in (bool[])[true, false, true])
        {
            PacketFlow_Item.CS_CharacterPetWalkIngSet(data, pet, isAlong);
            walk.StepSeconds(1);
            Assert.Equal(isAlong, walk.Sees("WearOffer"));
        }
        Assert.Equal(ItemDataTable.instance.GetItemFromPool(RareClaws).ItemName, walk.Await<UI_EquipDirectlyItem>().m_itemNameText.Text);

        // Goes to the lobby and back to the same map, whose id has to be read before leaving. On
        // the way it checks that no offer appears in the lobby.
        void LookIntoLobby()
        {
            var field = SceneManager.instance.CurrentScene!.SceneID;
            SceneManager.instance.GoToLobbyScene();
            walk.Press("m_uiButtonOk");
            walk.Await(static () => SceneManager.instance.IsLobbyScene() && !ClientLoading.IsLoading, "the lobby", seconds: 30);
            walk.StepSeconds(1);
            Assert.False(walk.Sees("WearOffer"));
            walk.Press(Key.Escape);
            walk.AwaitMap(field);
        }

        void AwaitOffer() => walk.Await(IsAxeOffered, "the axe's offer", seconds: 15);

        // Compares the name as well, since a visible offer may be for another item. The name in
        // axe must have been assigned before this is first called.
        bool IsAxeOffered() => PacketFlow.TryGetScreen<UI_EquipDirectlyItem>(out var offer) && offer.Owner.Active && offer.m_itemNameText.Text == axe;

        // The cast between the two enums holds where both give the slot the same number, as they
        // must for the two earring slots asked about here.
        bool IsShown(E_CHARACTER_EQUIP_SLOT slot) => bag.m_Equipment.IsSlotVisible((UI_EquipmentAbstractBase.E_CHARACTER_SLOT)slot);

        static bool HasTalisman() => IndicatorManager.EquipIndicatorInformation.HasItemToEquipSlot(E_CHARACTER_EQUIP_SLOT.SUBWEAPON, 0);
    }

    /// <summary>
    /// The bag is filled so that the counts can be followed to the end: 45 pouches, 45 shards, 9
    /// hides and plain axes to sell. Opening, combining, single sale, potion and automatic sale
    /// then run in turn on one open bag.
    /// </summary>
    private static void BulkActions()
    {
        using var walk = Walk.InField(new() { Level = 10, Rewards = [Item(Pouch, 45), Item(Shard, 45), Item(Hide, 9), Item(PlainAxe, 3)] });
        // Gathers the remaining count from each reply, ten pouches to a request. The whole
        // scenario gives 35, 25 in the first run, 15 and a refused 15 in the second, then 5 and 0,
        // the last request opening just five.
        List<int> left = [];
        PacketFlow_Item.On_SC_FieldUseItem.Add(reply => left.Add(reply.remainCount));
        var player = new GrowthWalker(walk);
        // Axes the automatic sale must spare: those bound to presets and one with an enchantment.
        // Their serials have to stand in rising order here, because the check after the sale
        // compares them with a sorted list.
        int[] keepsakes = [.. player.GiveKeepsakes(PlainAxe, static preset => preset.Gear.snArr), player.Give(PlainAxe, change: static item => item with { magicEnchantLv = 1 })];
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");

        // The first run is held by the question, and ended by its answer.
        StartOpening();
        walk.Await(() => left.Count == 2, "two requests");
        var rewards = walk.Await<UI_MailRewardListPopup>();
        walk.Keep("Opening");
        walk.Press(rewards.m_AutoOpen.ButtonStop);
        var question = walk.Await<UI_BMessageBox>();
        // Seven seconds with the question open, and three more after the answer, are long enough
        // for further requests to show. The list must still hold two entries.
        walk.StepSeconds(7);
        question.OnClickOK();
        walk.StepSeconds(3);
        Assert.Equal([35, 25], left);
        Assert.False(UI_CharacterInfo.GetAutoOpenMode());
        UIManager.instance.Close<UI_MailRewardListPopup>();
        walk.Step(2);

        // Another page takes the ticks back.
        Tick();
        UIManager.instance.PageController.Open<UIPage_Shop>();
        walk.StepSeconds(1);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // The opening mode outlives the visit to the shop, but without a ticked box its start
        // button is off. The mode is therefore ended by hand before the next run.
        Assert.True(UI_CharacterInfo.GetAutoOpenMode() && !bag.m_AutoOpen.ButtonEnbale.Active);
        walk.Press("EndAutoOpen");

        // A refusal ends the run together with its list.
        StartOpening();
        walk.Await(() => left.Count == 3, "a request");
        walk.Await<UI_MailRewardListPopup>();
        // The stack is locked on the server while a run is under way, so the next request is
        // turned down and reports an unchanged 15.
        LockPouches(true);
        walk.Await(() => left.Count == 4, "a refusal");
        walk.Step(2);
        Assert.False(UI_CharacterInfo.GetAutoOpenMode() || PacketFlow.TryGetScreen<UI_MailRewardListPopup>(out _));
        LockPouches(false);
        walk.StepSeconds(3);

        Tick();
        Begin();
        walk.Await(() => left.Count == 6, "the rest");
        Assert.Equal([15, 15, 5, 0], left.Skip(2));
        walk.StepSeconds(0.5);
        walk.Keep("Opened");
        walk.Press(Key.Enter);
        walk.StepSeconds(0.5);

        walk.Press(BagWalks.Inspect(walk, bag, Shard).m_ButtonCombine);
        var combine = walk.Await<UI_ItemCombine_Popup>();
        walk.Press(combine.m_MinusBtton);
        Assert.EndsWith("20</color>/45", combine.m_AmountText.Text, StringComparison.Ordinal);
        // One step up raises the use from 20 to 30 shards, which leaves 45 - 30 = 15.
        walk.Press(combine.m_PlusBtton);
        walk.Keep("Combine");
        walk.Press("ConfirmCombine");
        walk.Await(() => !combine.Exists() && Inventory.GetStackableItemCount(Shard) == 15, "the weapons");
        walk.StepSeconds(2.5);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Keep("Combined");

        var gold = Gold;
        walk.Press(BagWalks.Inspect(walk, bag, Hide).m_ButtonSell);
        // The amount starts at one, so a single plus sells two: 9 hides become 7, and the gold
        // grows by twice the price.
        walk.Press(walk.Await<UI_SellItemAmountManualPopup>().m_sellPlus.Owner);
        walk.Press("ConfirmSale");
        walk.Await(() => Inventory.GetStackableItemCount(Hide) == 7, "the sale");
        Assert.Equal(gold + 2 * ItemDataTable.instance.GetItemFromPool(Hide).price, Gold);
        Dismiss(walk);

        const int Immunity = PotionController.ImmunityPotionIndex;
        var potions = Inventory.GetStackableItemCount(Immunity);
        var potion = BagWalks.Inspect(walk, bag, Immunity);
        walk.Press(potion.m_ButtonUse);
        walk.Await(() => Inventory.GetStackableItemCount(Immunity) == potions - 1, "the potion");
        walk.StepSeconds(1);
        walk.Press(potion.m_ButtonUse);
        Assert.Equal(TextEnum.PresetHandler_17060070.Text(), walk.Await<UI_BMessageBox>(seconds: 1).TextContents);
        walk.Press(Key.Escape);
        // Its way to the materials ends where it lies.
        walk.Press(potion.m_ScrollViewUse.Children[0].Owner);
        walk.Await(() => !potion.IsLive, "the bag behind the popup");

        walk.Press("Tabs/Weapon");
        player.Pick(keepsakes[0]);
        walk.Press(bag.m_ButtonAutoSell);
        var sale = walk.Await<UI_ItemAutoSell_Popup>();
        // Nothing can be sold until a grade is ticked. The price and the gold are read after the
        // tick and before the sale, as both are needed to check what was paid.
        Assert.False(sale.m_sellButton.Interactable);
        walk.Press(sale.m_gradeChecks[1].Owner);
        var (price, before) = (sale.m_priceText.Text, Gold);
        walk.Keep("AutoSell");
        walk.Press("ConfirmSale");
        walk.Await<UI_BMessageBox>();
        Assert.Equal(price, StringUtil.StringThousandsSeperate(Gold - before));
        Assert.Equal(keepsakes, Inventory[InventoryOfCharacter.Bag.item].Items.Where(static item => item.index == PlainAxe).Select(static item => item.serial).Order());
        walk.Keep("Sold");
        walk.Press("m_uiButtonOk");
        Assert.False(walk.Sees(nameof(UI_ItemInfo_Popup)), "What is sold still offers its buttons.");
        walk.StepSeconds(0.5);
        walk.Keep("Rest");

        var wornByOtherPreset = keepsakes[2];
        player.Pick(wornByOtherPreset);
        Assert.False(walk.Await<UI_ItemInfo_Popup>().m_ButtonSell.Active);

        void LockPouches(bool isLocked) => walk.Server.Run(world =>
        {
            var items = world.Players[0].Character.State<global::Server.Bag>();
            items.Update(items.StackOf(Pouch) with { isLock = isLocked });
        });

        // Turns the opening mode on and ticks the pouch, then clicks once more on the same spot.
        // Begin needs the start button afterwards, so the second click must not take the tick
        // back.
        void Tick()
        {
            walk.Press(bag.m_ButtonAutoOpen);
            walk.Press(BagWalks.SlotOf(bag, Pouch));
            walk.Click(Input.Mouse);
        }

        void StartOpening()
        {
            Tick();
            walk.Keep("Ticked");
            Begin();
        }

        void Begin()
        {
            walk.Press(bag.m_AutoOpen.ButtonEnbale);
            walk.Await<UI_BMessageBox>().OnClickOK();
        }
    }

    private static void OpenIntoFullBag()
    {
        // A hundred single axes crowd the bag, so that room runs out before the 25 chests do.
        using var walk = Walk.InField(new() { Level = 10, Rewards = [Item(Chest, 25), .. Enumerable.Repeat(Item(PlainAxe, 1), 100)] });
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(bag.m_ButtonAutoOpen);
        walk.Press(BagWalks.SlotOf(bag, Chest));
        walk.Press(bag.m_AutoOpen.ButtonEnbale);
        walk.Await<UI_BMessageBox>().OnClickOK();

        // The question confirmed just above is the same kind of box, so the text is what tells the
        // notice from it.
        var notice = walk.Await<UI_BMessageBox>(static box => box.TextContents == TextEnum.UI_ITEMBOX_AUTOOPEN_MSG_10.Text());
        // Between 1 and 24 means that at least one chest was opened and at least one is left: the
        // run ended for lack of room, not of chests.
        Assert.InRange(Inventory.GetStackableItemCount(Chest), 1, 24);
        notice.OnClickOK();
        walk.StepSeconds(1);
        Assert.False(UI_CharacterInfo.GetAutoOpenMode() || PacketFlow.TryGetScreen<UI_MailRewardListPopup>(out _));
    }

    /// <summary>
    /// Wears an item that has a step to pay out, collects it, and then looks through the other tab
    /// with its filter. The achievements are rebuilt twice in between, while a window is open, and
    /// the window must go on working.
    /// </summary>
    private static void OverLevelBook()
    {
        using var walk = Walk.InField(new() { Level = 30, Rewards = [Item(LegendaryAxe, 1)] });
        var bag = BagWalks.Open(walk);
        walk.Press(BagWalks.Inspect(walk, bag, LegendaryAxe).m_ButtonEquip);
        walk.StepSeconds(4);
        bag.btnOverLevelBook_Click();
        var book = walk.Await<UI_ItemOverLevelBook>();
        walk.StepSeconds(0.7);
        Assert.True(book.m_TabMain.TabNodes[0]!.IsAttention);
        walk.Keep("Mine");
        walk.Press(Rows().Single().m_ButtonActive);
        var steps = walk.Await<UI_ItemOverLevelBookPopup>();
        walk.Step(2);
        walk.Keep("Steps");
        RebuildAchievements();
        // Fetched after the rebuild, so that the row pressed is one that is there now.
        var firstStep = steps.Owner.GetBelow<UI_ItemOverLevelBookPopupItem>()!;
        walk.Press(firstStep.m_ButtonActive);
        walk.Await(() => UserDataStorage.AccountInfo.Value.SelectedCharacterCash == 10, "the reward");
        Assert.False(book.m_TabMain.TabNodes[0]!.IsAttention);
        Assert.True(firstStep.m_ButtonCompleted.Active);
        walk.StepSeconds(3);
        Dismiss(walk);
        steps.Close();
        walk.StepSeconds(0.5);
        walk.Keep("StepPaid");

        walk.Press(book.m_TabMain.TabNodes[1]!.Owner);
        Assert.Single(Rows());
        walk.Press(book.m_TabSub.TabNodes[(int)UI_ItemOverLevelBook.SubTabTypes.Accessory]!.Owner);
        walk.Press(book.m_ButtonFilter);
        RebuildAchievements();
        walk.Keep("Filter", "covered", "lies on");
        walk.Press(book.m_Filters.Single(static filter => filter.m_ItemSubType == E_ITEM_SUB_TYPE.EQUIP_ACC_RING).m_Button);
        Assert.Single(Rows());

        // Searches the window at every call, because tabs and filters change which rows exist.
        UI_ItemOverLevelBookItem[] Rows() => book.Owner.GetAllBelow<UI_ItemOverLevelBookItem>();

        // As a lost connection does.
        void RebuildAchievements()
        {
            AchieveManager.instance.CoroutineBuild();
            walk.Step(2);
        }
    }

    private static void Showings()
    {
        const int UniqueGear = 441005, FestivalProduct = 195001;
        using var walk = Walk.InField(new() { Level = 10, Rewards = [Item(LordsBox, 1)] });
        walk.Server.Run(world => world.Get<KillRewards>().Give(world.Players.Single().Actor!, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.REWARD_RANDOM, 1, UniqueGear)));
        var find = walk.Await<UI_UniqueRewardItem_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("RareFind");
        // A click ends this showing early, within a second. The later one from the box is left
        // alone and has to go by itself within five.
        walk.Click(new System.Numerics.Vector2(640, 500));
        walk.Await(() => !find.Exists(), "its end", seconds: 1);
        walk.StepSeconds(1);
        var bag = BagWalks.Open(walk);
        Assert.Equal(1, CountFinds());
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, LordsBox).m_ButtonUse);
        find = walk.Await<UI_UniqueRewardItem_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("FoundInBox");
        walk.Await(() => !find.Exists(), "its end", seconds: 5);
        UIManager.instance.Close<UI_MailRewardListPopup>();
        walk.StepSeconds(0.3);

        // Whoever leaves before it has appeared finds it marked in the bag.
        var known = CountFinds();
        Drop(walk, LordsBox);
        walk.Press(BagWalks.Inspect(walk, bag, LordsBox).m_ButtonUse);
        walk.Await<UI_MailRewardListPopup>();
        walk.Press(Key.Escape);
        walk.Step(3);
        Assert.Equal(known + 1, CountFinds());
        walk.Press(Key.Escape);
        walk.Await(() => !bag.Exists(), "the field");

        // The product has to be set before the page is opened, as nothing is passed to the page
        // itself. Trying it on must leave the worn costumes empty.
        UIPage_CostumePreview.m_DisplayItem = new() { ProductIndex = FestivalProduct };
        UIManager.instance.PageController.Open<UIPage_CostumePreview>();
        walk.StepSeconds(0.8);
        walk.Keep("Costume");
        Assert.Empty(walk.Player.CharacterData.Equipments.Costumes.GetEquippedItems());
        walk.Press(Key.Escape);
        walk.Await(() => UIManager.instance.PageController.PageCount == 1, "the way back");

        var (model, archer) = (new Model(), (int)E_CHARACTER_INDEX.ARCHER);
        // A model keeps one preview figure for a character: a second request gives null, the first
        // figure is still found by its index, and the list that excludes this character leaves it
        // out.
        var figure = model.CreatePreviewCharacterFromIndex(archer, isAwakenPreview: false);
        Assert.Null(model.CreatePreviewCharacterFromIndex(archer, isAwakenPreview: false));
        Assert.Same(figure, model.GetCharacterObject(archer, Model.NoCharacter));
        Assert.DoesNotContain(figure, model.GetExcludeCharacterObjects(archer, Model.NoCharacter));
    }

    /// <summary>
    /// Takes the index first and the count second, the reverse of Reward.Of. Both are whole
    /// numbers, so a mix-up would compile.
    /// </summary>
    private static Reward Item(int index, int count) => Reward.Of(E_REWARD_TYPE.ITEM, count, index);

    private static int CountFinds() => Inventory[InventoryOfCharacter.Bag.item].Items.Count(static item => item.IsUnique);

    /// <summary>
    /// Gives the items one after another as rewards for a kill, in the order they are named, then
    /// waits for the client to receive them. Single demands exactly one player in the world.
    /// </summary>
    private static void Drop(Walk walk, params int[] items)
    {
        foreach (var item in items)
            walk.Server.Run(world => world.Get<KillRewards>().Give(world.Players.Single().Actor!, E_REWARD_WHY.FIELD_MOB, Item(item, 1)));
        walk.StepSeconds(0.6);
    }

    private static void Dismiss(Walk walk)
    {
        // Closing one box may bring up another, so it looks again until none is left, with a step
        // in between for the change to take effect.
        while (PacketFlow.TryGetScreen<UI_BMessageBox>(out var box))
        {
            box.OnClickOK();
            walk.Step();
        }
    }
}
