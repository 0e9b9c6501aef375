/*
 * Plays the pet window and the pets in the field through presses, clicks and held keys against a
 * running server. PetKeeping is one long story in which a hatched pet is fed, dressed, raised and
 * kept while others are broken up or sold, so its order matters: later counts and lookups rest on
 * what earlier steps left in the bag. PetFollowing adds a second player and watches how pets
 * appear, run and rest. Both wait for states with Await, keep named views along the way, and use
 * Pick or Held to find items by index.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Pets by the player's own clicks.</summary>
public sealed class PetWalks
{
    /// <summary>
    /// Adding to an index reaches related items: Claws + 1 is the next grade of the claws, and
    /// Claws + 10 is 641023, the same as Vest.
    /// </summary>
    private const int Wolf = 640103, Bat = 640203, Bunny = 640506, Egg = 640021, Claws = 641013, Vest = 641023, Helmet = 641053, Biscuit = 640011, Stone = 640001, WeaponEssence = 640031, GearStone = 640002;
    /// <summary>
    /// These are indexes of achievements. They share their numbers with Egg and WeaponEssence,
    /// which are indexes of items.
    /// </summary>
    private const int FirstUpgrade = 640021, Departures = 640031;

    private static GivenCharacter Keeper => new()
    {
        Level = 10,
        Gold = 100_000,
        Rewards = [.. new[] { (Wolf, 1), (Bat, 1), (Wolf + 3, 1) }.Select(static item => Reward.Of(E_REWARD_TYPE.ITEM, item.Item2, item.Item1))],
    };

    [Fact]
    public void Pets_follow_their_owners_and_play() => Walk.Run(PetFollowing);

    [Fact]
    public void Pets_are_born_fed_dressed_and_sent_along() => Walk.Run(PetKeeping);

    private static void PetKeeping()
    {
        // The new Rewards replace those of Keeper, so this player starts without a pet and the
        // first one must come from an egg. Level and gold stay as they were.
        using var walk = Walk.InField(Keeper with { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 2, Egg), Reward.Of(E_REWARD_TYPE.ITEM, 1, Claws), Reward.Of(E_REWARD_TYPE.ITEM, 200, Biscuit), Reward.Of(E_REWARD_TYPE.ITEM, 30, Stone)] });
        var player = new GrowthWalker(walk);
        // The bag was left on one kind of materials.
        GrowthWalker.Store.SetFilterSubTabindex(2, doSort: false);
        // The window has to show the eggs in spite of the filter set above, because Pick fails
        // when no live slot holds the wanted item.
        var window = walk.Open<UI_PetInventory>(MainMenuListType.Pet);
        walk.StepSeconds(0.6);
        walk.Keep("Eggs");

        Pick(walk, window, Egg);
        walk.StepSeconds(0.4);
        walk.Keep("Egg");
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonUse);
        EarnDuringEffect();
        walk.StepSeconds(0.6);
        walk.Keep("Birth");
        walk.Await(() => !window.IsPlayingGrowUpDirection, "the new pet");
        walk.StepSeconds(0.6);
        walk.Keep("Born", "covered");
        walk.StepSeconds(2.5);
        // The pet is read from the window, and no kind is assumed for it. Further on it is found
        // by its own index or serial, never by a constant.
        var (me, pet) = (CharacterManager.instance.GetSelectedCharacterObjectData()!, window.SelectedPet!);

        walk.Press(window.m_EquipHandlingButton);
        walk.Await(() => me.Equipments.Pets.IsEquipped(pet), "the walking pet");
        // An impatient second press does not send it away again; a later one does.
        walk.Press(window.m_EquipHandlingButton);
        // The pause gives a request sent by the second press time to take effect before the check.
        // It also lets enough time pass for the next press to count.
        walk.StepSeconds(1);
        Assert.True(me.Equipments.Pets.IsEquipped(pet));
        walk.Press(window.m_EquipHandlingButton);
        walk.Await(() => !me.Equipments.Pets.IsEquipped(pet), "the pet's rest");
        walk.StepSeconds(1);
        walk.Press(window.m_EquipHandlingButton);
        walk.Await(() => me.Equipments.Pets.IsEquipped(pet), "the walking pet again");
        player.AssertInStep();
        walk.Press("m_PetVisibleToggleButton");
        // The mouse still rests on the toggle, so this is a second click right after the first.
        // The pet has to end up hidden and stay so, and not be switched back.
        walk.Click(Input.Mouse);
        walk.Await(() => !me.Equipments.Pets.IsVisible, "the hidden pet");
        walk.Keep("Hidden");
        Assert.False(me.Equipments.Pets.IsVisible);
        walk.Press("m_PetVisibleToggleButton");
        walk.Await(() => me.Equipments.Pets.IsVisible, "the pet again");

        // What it wears counts at once, and keeps it from being sold.
        walk.Press(window.m_PetItemSlotHolders[0].Owner.GetBelow<Button>()!);
        Pick(walk, window, Claws);
        walk.StepSeconds(0.4);
        walk.Keep("Claws");
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonEquip);
        walk.Await(() => PetManager.instance.IsEquippedSlot(pet.serial, E_PET_EQUIP_SLOT.WEAPON), "its claws");
        walk.StepSeconds(0.4);
        player.AssertInStep();
        walk.Keep("Dressed");
        walk.Press("StateInfo");
        var range = walk.Await<UI_PetStateInfo>();
        walk.StepSeconds(0.3);
        walk.Keep("Range");
        walk.Press(Key.Escape);
        // Escape closes the popup alone. The next press needs the pet window still open beneath
        // it.
        Assert.True(range.IsHidden);

        // It eats until it is full.
        walk.Press("LevelUp");
        walk.StepSeconds(0.4);
        player.VisitShop();
        Pick(walk, window, Biscuit);
        var amount = walk.Await<UI_UseItemAmountManualPopup>();
        amount.UpdateItemCount(10);
        walk.Press(amount.m_ConfirmButton);
        walk.StepSeconds(1);
        walk.Keep("Food");
        // The pages of growth stand in the order level, upgrade and break, at 0, 1 and 2.
        walk.Press(window.m_GrowUpPage.m_Pages[0].m_SubmitButton);
        // Both halves are needed: before the effect starts nothing is playing but the level is
        // still 1, and the level alone would not tell that the effect is over.
        walk.Await(() => !window.IsPlayingGrowUpDirection && pet.level > 1, "the level");
        player.AssertInStep();
        walk.StepSeconds(0.5);
        walk.Keep("Fed");

        // Food can be chosen in the bag too, and taken back. As much as the pet can eat makes it full grown.
        walk.Press(Key.Escape);
        UseMaterial(walk, window, Biscuit);
        walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_ConfirmButton);
        Pick(walk, window, Biscuit);
        walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_CancelButton);
        // Picking the chosen food again opens its amount, and Cancel there takes the food back.
        // With nothing chosen, the button to feed must be dead.
        Assert.False(window.m_GrowUpPage.m_Pages[0].m_SubmitButton.Interactable);
        // This time the offered amount is confirmed unchanged. Reaching level 30 below shows that
        // it was enough for all the levels left.
        Pick(walk, window, Biscuit);
        walk.Press(walk.Await<UI_UseItemAmountManualPopup>().m_ConfirmButton);
        walk.StepSeconds(0.5);
        walk.Keep("Feast");
        walk.Press(window.m_GrowUpPage.m_Pages[0].m_SubmitButton);
        walk.StepSeconds(0.6);
        walk.Keep("Playing");
        // Escape during the effect must neither end it nor leave the page. EarnDuringEffect checks
        // the first, the assertion after it the second.
        walk.Press(Key.Escape);
        EarnDuringEffect();
        Assert.True(window.CurPage == ePetPage.ePetLevelUp);
        walk.Await(() => !window.IsPlayingGrowUpDirection && pet.level == 30, "the full pet");
        player.AssertInStep();

        // It rises to the next grade, with another look and the same serial.
        var serial = pet.serial;
        walk.StepSeconds(0.5);
        walk.Keep("FullGrown");
        walk.Press("UpgradeTab");
        Pick(walk, window, pet.itemData.Index);
        walk.StepSeconds(0.5);
        walk.Keep("Upgrade");
        walk.Press(window.m_GrowUpPage.m_Pages[1].m_SubmitButton);
        EarnDuringEffect();
        // From here the pet is looked up by its serial, which survives the change of grade while
        // its index does not.
        walk.Await(() => !window.IsPlayingGrowUpDirection && GrowthWalker.Item(serial).grade == 4, "the next grade");
        walk.StepSeconds(0.5);
        walk.Keep("Risen");
        player.AssertInStep();
        // The new look has to reach the preview in the window as well as the pet in the field,
        // which is checked separately because it may follow later.
        Assert.Equal(GrowthWalker.Item(serial).itemData.Index, UIPage_Pet.FieldPreviewPetObject!.PetIndex);
        walk.Await(() => walk.Player.GetPetObjectData()?.ID == GrowthWalker.Item(serial).itemData.Index, "its new look in the field");

        // Its set gives more now.
        walk.Press(Key.Escape);
        walk.Press(window.m_ButtonPetCollectionSet);
        var sets = walk.Await<UI_Pet_CollectEffect>();
        walk.StepSeconds(0.5);
        walk.Keep("Sets");
        // Single also checks that no other set offers a stage to switch on, for the pet that has
        // just risen is the one reason for a new stage.
        walk.Press(sets.m_ScrollView.Owner.GetAllBelow<UI_Pet_CollectionEffectScrollItem>().Single(static set => set.m_On.Owner.IsLive).m_On);
        walk.Await(() => CharacterManager.instance.GetSelectedCharacterObjectData()!.PetCollectionInfo.PetCollectInfoItems.Exists(static set => set.usedSetType == PetSetType.PET_SET_2), "its stage");
        walk.StepSeconds(0.5);
        walk.Keep("Stage");
        // The news of the stage has to be gone before the next button can be pressed, so it is
        // clicked away and its end is awaited.
        walk.Click(new Vector2(640, 100));
        walk.Await(() => !walk.Sees("UI_Reputation_Increase"), "the end of the news");
        player.AssertInStep();
        walk.Press("Sum");
        walk.StepSeconds(0.4);
        walk.Keep("Sum", "covered");
        walk.Press(Key.Escape);
        walk.Press(sets.m_DropDownSort.Owner.Parent!);
        walk.StepSeconds(0.3);
        walk.Keep("Order", "covered", "lies on");
        // The second order is chosen from the list, and the next line opens the first set under
        // that order.
        walk.Press(sets.m_DropDownSort.Owner.GetAllBelow<UI_DropDownSort.DropItem>()[1]);
        walk.Press(sets.m_ScrollView.Owner.GetAllBelow<UI_Pet_CollectionEffectScrollItem>()[0].Owner.GetAllBelow<Button>().Single(static button => button.Owner.Name == "Detail"));
        var detail = walk.Await<UI_PetDetailInfo>();
        walk.Press("More");
        walk.Press("Emotion2");
        walk.StepSeconds(0.6);
        walk.Keep("Detail");
        walk.Press(detail.m_PetRanks.TabNodes[3]!);
        walk.Press("Most");
        Assert.Contains("30/30", detail.m_PetAbilityLevel.Text, StringComparison.Ordinal);
        Assert.Contains(detail.m_PetStats.Owner.GetAllBelow<UI_PetScrollItem>(), static row => row.m_StatNum.Text.Contains('~', StringComparison.Ordinal));
        walk.Press(Key.Escape);
        walk.StepSeconds(0.3);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Keep("Back");
        walk.Press(window.m_SortButton);
        Assert.True(window.m_SortButtons.IsLive);
        walk.Press(Key.Escape);
        // Escape folds up the sort buttons and leaves the window open, since the next step picks a
        // pet in it.
        Assert.False(window.m_SortButtons.IsLive);
        Pick(walk, window, GrowthWalker.Item(serial).itemData.Index);
        walk.StepSeconds(0.5);
        walk.Keep("Again");

        // The other preset begins with the same pet.
        walk.Press(window.m_PresetTab.TabNodes[1]!);
        walk.StepSeconds(1);
        // The pet is worn in the second preset without having been chosen there. Going back to the
        // first must also select it again in the window.
        Assert.True(me.Equipments.Pets.IsEquipped(GrowthWalker.Item(serial)));
        player.AssertInStep();
        walk.Press(window.m_PresetTab.TabNodes[0]!);
        walk.Await(() => window.SelectedPet?.serial == serial, "the first preset with its pet");
        player.AssertInStep();
        UseMaterial(walk, window, Stone);
        walk.StepSeconds(0.5);
        walk.Keep("TooYoung");
        walk.Press("BreakTab");

        // One that goes leaves stones behind.
        var bat = player.Give(Bat);
        Pick(walk, window, Bat);
        walk.StepSeconds(0.5);
        walk.Keep("Break");
        walk.Press(window.m_GrowUpPage.m_Pages[2].m_SubmitButton);
        player.Agree();
        // The effect of breaking up gives stones, and so does the reward that arrives meanwhile.
        // AssertInStep below fails if one total overwrites the other.
        EarnDuringEffect();
        walk.Await(() => !window.IsPlayingGrowUpDirection, "the pet's departure", seconds: 8);
        Assert.Null(GrowthWalker.Store.GetInvenItemClient(bat));
        player.AssertInStep();
        walk.StepSeconds(2.5);
        walk.Keep("Gone");

        // Many at once.
        player.Give(Bat);
        player.Give(Wolf);
        // The callback points at the pet slots of a preset, where these wolves are placed. They
        // must survive the breaking of many at once, although they are of the same kind as the
        // wolf given before.
        var keepsakes = player.GiveKeepsakes(Wolf, static preset => preset.Pets.snArr);
        walk.Press("BreakAll");
        var many = walk.Await<UI_PetPopupBreak>();
        walk.Press(many.m_Toggles[0]);
        // The bat and the wolf just given make two. The keepsakes and the player's own risen pet
        // must not be among the selected.
        Assert.Equal(2, many.SelectedItemSerials.Count);
        walk.StepSeconds(0.3);
        walk.Keep("Many");
        walk.AssertFollows(CurrencyType.Gold, () => many.m_TotalPriceText.Color);
        walk.Press(many.m_SubmitButton);
        player.Agree();
        // What stays is the risen pet, counted as 1, and the keepsakes.
        walk.Await(() => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.Count(static item => item.itemData.Type == E_ITEM_TYPE.PET) == 1 + keepsakes.Length, "their departure");
        walk.StepSeconds(2.5);
        // The single bat and the two broken up together make 3 departures. The first upgrade was
        // reached when the pet rose.
        Assert.Equal((true, 3), walk.Server.Run(static world => world.Players[0].Character is var keeper ? (world.Get<Achievements>().IsReached(keeper, FirstUpgrade), keeper.State<AchievementBook>().Counts[Departures]) : default));

        // Equipment grows as the gear of heroes does.
        walk.Press(Key.Escape);
        // Held asks for exactly one piece of that index, so the claws are taken before more
        // equipment comes into the bag. The same object is watched below while its level grows.
        var (claws, food) = (Held(Claws), player.Give(WeaponEssence));
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eEquipment]!);

        // An essence says what it is for, and its way to the pets ends behind its popup.
        Pick(walk, window, WeaponEssence);
        var essence = walk.Await<UI_ItemInfo_Popup>();
        walk.StepSeconds(0.4);
        walk.Keep("Essence");
        walk.Press(essence.m_ScrollViewUse.Children[0].Owner);
        Assert.False(essence.IsLive);

        // Another page has been open over the card, and then something has come into the bag.
        Pick(walk, window, Claws);
        var card = walk.Await<UI_ItemInfo_Popup>();
        walk.Press(window.m_ButtonPetCollectionSet);
        walk.Await(() => !card.IsLive, "the other page");
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.Await(() => card.IsLive, "the way back");
        // The gift changes the bag while the card is open again. The press on the card must still
        // lead to the claws, which the wait for their level confirms.
        player.Give(GrowthStock.Dust);
        walk.Press(card.m_ButtonItemGrow[(int)ItemGrowTypes.ItemLevelup]);
        var panel = walk.Await<UI_PetEquipDevelopmentLevelUp>();
        walk.StepSeconds(0.3);
        Pick(walk, window, WeaponEssence);
        walk.StepSeconds(1.2);
        walk.Keep("Gear");
        walk.Press("GrowthButton");
        player.Agree();
        walk.Await(() => claws.level > 1, "its level");
        walk.StepSeconds(3.5);
        walk.Keep("GearDone", "covered", "lies on");
        player.AssertInStep();
        walk.Press(Key.Escape);

        // At its highest level it rises, and then suits pets of one set.
        player.Give(WeaponEssence);
        // The box selects material by itself, so nothing is picked from the list. The one essence
        // just given is enough to reach level 30.
        walk.Press(panel.m_autoSelectCheckBoxes[3]);
        walk.Press("GrowthButton");
        player.Agree();
        walk.Await(() => claws.level == 30, "its highest level");
        walk.StepSeconds(3.5);
        walk.Press(Key.Escape);
        player.Give(GearStone, 9);
        walk.Press(window.m_PanelPopupDevelopment.GetBelow<UI_PetEquipDevelopment>()!.m_Tab.TabNodes[1]!);
        walk.StepSeconds(0.4);
        walk.Await<UI_PetEquipDevelopmentUpgrade>();
        // The upgrade page may already hold the claws from the level page. They are picked only
        // when no main item is set, so both beginnings lead to the same state.
        if (UserDataStorage.GetItemGrowInfo(ItemGrowTypes.PetEquipUpgrade)!.MainItem is null)
            Pick(walk, window, Claws);
        walk.StepSeconds(0.4);
        walk.Keep("GearUpgrade");
        walk.Press("GrowthButton");
        walk.Await(() => GrowthWalker.Item(claws.serial).grade == 4, "its next grade");
        walk.StepSeconds(5);
        walk.Keep("GearRisen", "covered", "lies on");
        player.AssertInStep();
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        // Two presses of Escape have to close the result and then the panel, and end in the bag.
        // One more or less would leave another page open.
        Assert.True(!panel.Exists() && window.CurPage == ePetPage.ePetInventory);
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eEquipment]!);
        // The claws have risen, so they are now found under the next index.
        Pick(walk, window, Claws + 1);
        walk.StepSeconds(0.3);
        walk.Press("Synergy");
        walk.Await<UI_PetSynergy_Popup>();
        walk.StepSeconds(0.3);
        walk.Keep("Synergy");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);

        // Equipment is sold by its kind and grade.
        player.Give(Claws + 10);
        player.GiveKeepsakes(Claws + 10);
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eEquipment]!);
        walk.Press("m_BatchSellButton");
        var sale = walk.Await<UI_PetPopupAutoSell>();
        // Nothing can be sold until a kind or grade is chosen.
        Assert.False(sale.m_SubmitButton.Interactable);
        walk.Press(sale.m_Toggles[1]);
        walk.StepSeconds(0.3);
        walk.Keep("Sale");
        walk.Press(sale.m_SubmitButton);
        player.Agree();
        // The risen claws and two vests stay, in the order of the bag. A sale that took the
        // keepsakes, or went by kind without regard to what is in use, would shorten this list.
        Assert.Equal([Claws + 1, Claws + 10, Claws + 10], UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.Where(static item => item.itemData.Type == E_ITEM_TYPE.PET_EQUIP).Select(static item => item.itemData.Index));

        // Who sends one pet along and then another has pressed for each.
        player.Give(Bat);
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eInventory]!);
        foreach (var index in (int[])[Bat, GrowthWalker.Item(serial).itemData.Index])
        {
            // The pause that swallows a second press must belong to one pet. Here the presses come
            // close together but on different pets, and the short limit of two seconds demands
            // that both count.
            Pick(walk, window, index);
            walk.Press(window.m_EquipHandlingButton);
            walk.Await(() => me.Equipments.Pets.IsEquipped(window.SelectedPet!), "the chosen pet", seconds: 2);
        }

        // A helmet is compared with what is on the head: the vest gives the same stat, and stays out of it.
        player.Give(Vest);
        player.Give(Helmet);
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eEquipment]!);
        Pick(walk, window, Vest);
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonEquip);
        // The loop above ended with this pet, so the vest goes to it. It has to be worn before the
        // helmet is picked, or there would be no wrong piece to compare with.
        walk.Await(() => PetManager.instance.IsEquippedSlot(serial, E_PET_EQUIP_SLOT.TOP), "its vest");
        Pick(walk, window, Helmet);
        walk.StepSeconds(0.4);
        walk.Keep("Helmet");

        // His mercenary brings something home. The effect's reply holds older totals.
        void EarnDuringEffect()
        {
            // Call this right after the press that starts an effect, and wait for the end of the
            // effect afterwards. The reward has to arrive in between.
            walk.Await(() => window.IsPlayingGrowUpDirection, "the effect");
            // The grant raises the totals on the server and its result is sent at once. If the
            // client later took the older totals from the effect's reply, the next AssertInStep
            // would find coins, biscuits or stones missing.
            walk.Server.Run(static world => world.Players[0].Send(new SC_RewardToInvenResult
            {
                result = E_RESULT.SUCCESSED,
                invenResult = world.Grant(world.Players[0].Character, E_REWARD_WHY.FIELD_MOB, Reward.Of(E_REWARD_TYPE.COIN, 100), Reward.Of(E_REWARD_TYPE.ITEM, 1, Biscuit), Reward.Of(E_REWARD_TYPE.ITEM, 1, Stone)),
            }));
            walk.Step(2);
            // Had the effect ended by now, the two replies would not have overlapped and the step
            // would prove nothing.
            Assert.True(window.IsPlayingGrowUpDirection);
        }
    }

    /// <summary>
    /// Goes through the slots in view and presses the first with this index; slots may be empty,
    /// hence the null checks. First throws when the item is not shown, so each pick also tests the
    /// open tab and its filter.
    /// </summary>
    private static void Pick(Walk walk, UI_PetInventory window, int index) =>
        walk.Press(window.m_ListView.Owner.GetAllBelow<UI_ItemSlotHolder>().First(slot => slot.IsLive && slot.ItemData?.invenItemClient?.itemData.Index == index).Owner.GetBelow<Button>()!);

    /// <summary>
    /// The tab is changed first, because Pick sees live slots only. What opens after the use button
    /// depends on the material, so the caller handles it.
    /// </summary>
    private static void UseMaterial(Walk walk, UI_PetInventory window, int index)
    {
        walk.Press(window.m_InventoryTab.TabNodes[(int)ePetTab.eMaterial]!);
        Pick(walk, window, index);
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonUse);
    }

    private static void PetFollowing()
    {
        using var walk = Walk.InField(Keeper);
        using var other = new ThinClient();
        // The second player gets his own serial and name on the same server. His Rewards replace
        // those of Keeper, so he owns a bunny and a bat but no wolf.
        other.Play(walk.Server, Keeper with { Serial = "other", Name = "Arin", Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, Bunny), Reward.Of(E_REWARD_TYPE.ITEM, 1, Bat)] });
        var (number, bunny) = walk.Server.Run(static world => (world.Accounts.FindCharacter("Arin")!.Number, world.Accounts.FindCharacter("Arin")!.State<Bag>().StackOf(Bunny).itemSerial));
        SendAlong(bunny);
        walk.Await(() => CharacterManager.instance.GetCharacterObject(number) is var arin && arin.Exists() && arin.PetObject.Exists(), "the other player's pet");

        // A film hides it with him.
        var stranger = CharacterManager.instance.GetCharacterObject(number)!;
        var reasons = CharacterManager.instance.ShowNetPlayers;
        reasons.Lock(CharacterManager.NetPlayerHideTypes.MovieScene);
        walk.Step(2);
        // The pet object itself stays while he is hidden; only its models are gone. They must
        // return once the lock is taken away.
        Assert.Empty(stranger.PetObject!.Owner.GetAllBelow<ModelVisual>());
        reasons.Unlock(CharacterManager.NetPlayerHideTypes.MovieScene);
        walk.Step(2);
        Assert.NotEmpty(stranger.PetObject!.Owner.GetAllBelow<ModelVisual>());

        // In a crowd he waits for his model. His pets are seen all the same.
        var room = GameApp.instance.NetPlayerAsyncLoadCount;
        GameApp.instance.NetPlayerAsyncLoadCount = 0;
        // His model has to be complete before it is unloaded. Otherwise the last check of this
        // part could pass just because it had never been there.
        walk.Await(() => stranger.m_enabledParts, "his model");
        CharacterManager.instance.UnloadCharacterAsync(stranger);
        CharacterManager.instance.LoadCharacterAsync(stranger);
        walk.Await(() => stranger.PetObject.Exists(), "his pet again");
        SendAlong(walk.Server.Run(static world => world.Accounts.FindCharacter("Arin")!.State<Bag>().StackOf(Bat).itemSerial));
        walk.Await(() => stranger.PetObject.Exists() && stranger.PetObject.PetIndex == Bat, "his other pet");
        // With room for no models he is still without one, so both pets above were shown while he
        // waited. The old count is put back afterwards for the rest of the walk.
        Assert.False(stranger.m_enabledParts);
        GameApp.instance.NetPlayerAsyncLoadCount = room;

        var (me, hero) = (CharacterManager.instance.GetSelectedCharacterObjectData()!, CharacterManager.instance.Player!);
        PacketFlow_Item.CS_CharacterPetWalkIngSet(me, Held(Wolf), equip: true);
        walk.Await(() => hero.PetObject.Exists(), "the pet");
        walk.StepSeconds(1);
        walk.Keep("Beside");
        Assert.True(Away() < 2);

        // The checks inside run while the key is down, since the pet goes back to rest soon after
        // its owner stops.
        walk.Hold(Key.W, () =>
        {
            walk.StepSeconds(1.5);
            Assert.Equal(AnimState.Move, hero.PetObject!.AnimState);
            walk.Keep("Running");
            walk.StepSeconds(1);
        });
        // After a run of 2.5 seconds the pet may lag behind, but not by 6 m. Once he has stood for
        // 2 seconds, the limit below is 2.5 m.
        Assert.True(Away() < 6, $"{Away()} m away");

        // In bends it does not turn back to where he was.
        var trembling = new Trembling(hero.PetObject!);
        walk.Watch = trembling.Look;
        // Eight legs of half a second go twice around a square. The quick corners are where a pet
        // that chases old positions would turn back.
        foreach (var way in (Key[])[Key.W, Key.D, Key.S, Key.A, Key.W, Key.D, Key.S, Key.A])
            walk.Hold(way, 0.5);
        // The watcher is taken off before the count is read, so turning while the pet settles down
        // is not counted.
        walk.Watch = null;
        Assert.Equal(0, trembling.Times);
        walk.StepSeconds(2);
        Assert.True(Away() < 2.5f, $"{Away()} m away");
        Assert.Equal(AnimState.Idle, hero.PetObject!.AnimState);
        // The play begins by itself after some rest, so the wait is given up to 9 seconds.
        walk.Await(() => hero.PetObject!.AnimState == AnimState.EmotionRandom01, "its play", seconds: 9);
        walk.StepSeconds(0.7);
        walk.Keep("Playing");

        // Another pet takes its place, and a hidden one is gone.
        PacketFlow_Item.CS_CharacterPetWalkIngSet(me, Held(Bat), equip: true);
        walk.Await(() => hero.PetObject.Exists() && hero.PetObject.PetIndex == Bat, "the other pet");
        walk.StepSeconds(1);
        walk.Keep("Bat");

        void SendAlong(int pet) => other.Ask<SC_CharacterPetWalkIngSet>(new CS_CharacterPetWalkIngSet { charNo = number, petPreset = new() { snArr = [pet], visible = [1] } });

        // Reads the current pet at each call, so it throws when there is none and follows a change
        // of pets.
        float Away() => Vector3.Distance(hero.Owner.Position, hero.PetObject!.Owner.Position);
    }

    /// <summary>
    /// Single throws when the index is missing from the bag or is there twice, so this suits items
    /// held exactly once. Pick takes the first of several instead.
    /// </summary>
    private static InvenItemClient Held(int index) => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory()[InventoryOfCharacter.Bag.pet].Items.Single(item => item.itemData.Index == index);
}
