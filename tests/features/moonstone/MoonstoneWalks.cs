/*
 * Drives the moonstone pages by simulated presses and checks the outcome in the client's store and
 * on the cards. Each fact runs one long walk, and each walk opens a field of its own, so nothing
 * passes from one to another. Within a walk the order counts: what is worn, locked, sold or
 * completed in one step is the ground for the next. Serials tie the steps together: SerialOf finds
 * an unworn moonstone, Pick clicks it in the list, Card reads the panel where its card lies, and
 * PressSlot clicks a slot.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using static Tests.GrowthWalker;
using static Tests.MoonstoneStock;

namespace Tests;

/// <summary>Moonstones by the player's own clicks.</summary>
public sealed class MoonstoneWalks
{
    private static MoonstoneManager Manager => MoonstoneManager.instance;
    /// <summary>
    /// Looked up anew at each use, since SeeResult polls it first until the card is there and then
    /// until it is gone.
    /// </summary>
    private static UI_MoonstonePopupDetail? ResultCard => UIManager.instance.Get<UI_MoonstonePopupDetail>();

    [Fact]
    public void Moonstones_go_into_slots_are_swapped_and_sold() => Walk.Run(MoonstoneWearing);

    [Fact]
    public void Visitors_see_the_moonstones_of_a_character() => Walk.Run(MoonstoneVisit);

    [Fact]
    public void Moonstones_are_completed_upgraded_and_enchanted() => Walk.Run(MoonstoneGrowing);

    private static void MoonstoneWearing()
    {
        // The rewards are added to those of the stock, not put in their place. Cheats are allowed
        // because the walk clears a quest by cheat near its end.
        using var walk = Walk.InField(MoonstoneStock.Owner with { Story = 102010201, Rewards = [.. MoonstoneStock.Owner.Rewards, Reward.Of(E_REWARD_TYPE.ITEM, 1, Mist), Reward.Of(E_REWARD_TYPE.ITEM, 3, Dawn), Reward.Of(E_REWARD_TYPE.ITEM, 1, ShortLived)] }, new() { AllowsCheats = true });
        var player = new GrowthWalker(walk);
        var bright = player.Give(Dawn + 22);
        var window = walk.Open<UI_Moonstone>(MainMenuListType.Moonstone);
        walk.StepSeconds(0.6);
        walk.Keep("Page");

        // The third slot waits for a quest.
        PressSlot(walk, 3);
        walk.StepSeconds(0.3);
        walk.Keep("Closed");
        // Answers the message that the closed slot brings up and takes it out of the way of the
        // next presses.
        player.Agree();

        Pick(walk, window, bright);
        walk.StepSeconds(0.5);
        walk.Keep("Card");
        walk.Press(Card(window.m_PopupPanelRight).m_EquipButton);
        walk.StepSeconds(0.5);
        walk.Keep("Choose");
        // Five idle seconds show that the choice of a slot does not run out by itself; it is the
        // press on a slot that ends it.
        walk.StepSeconds(5);
        Assert.True(window.m_ChooseSlotObject.Active);
        PressSlot(walk, 1);
        // A second click where the mouse rests, before the server's answer is awaited. The
        // moonstone must end up in its slot all the same.
        walk.Click(Input.Mouse);
        walk.Await(() => Manager.IsEquippedMoonstone(Item(bright)), "the moonstone in its slot");
        walk.StepSeconds(0.5);
        walk.Keep("Worn");
        Assert.False(window.m_ChooseSlotObject.Active);
        player.AssertInStep();

        // A second one goes into the empty slot, as its card has told.
        var second = SerialOf(Dawn);
        Pick(walk, window, second);
        walk.StepSeconds(0.4);
        walk.Press(Card(window.m_PopupPanelRight).m_EquipButton);
        walk.Await(() => Manager.IsEquippedMoonstone(Item(second)), "both moonstones");
        // The first one must still be worn, or the second has taken its place instead of the empty
        // slot.
        Assert.True(Manager.IsEquippedMoonstone(Item(bright)));
        player.AssertInStep();
        PressSlot(walk, 2);
        walk.StepSeconds(0.4);
        // What is worn has its card in the left panel, what is picked from the list in the right
        // one. So taking out goes by the left card and putting in by the right.
        walk.Press(Card(window.m_PopupPanelLeft).m_UnequipButton);
        walk.Await(() => !Manager.IsEquippedMoonstone(Item(second)), "one moonstone");

        // Its card makes way when the player chooses among other slots.
        PressSlot(walk, 1);
        walk.StepSeconds(0.4);
        // Pick throws when the list does not show the moonstone, so the region tab is pressed
        // before the Mist one is looked for.
        walk.Press(window.m_Inventory.m_RegionFilterTab.TabNodes[0]!);
        Pick(walk, window, SerialOf(Mist));
        walk.StepSeconds(0.4);
        walk.Press(Card(window.m_PopupPanelRight).m_EquipButton);
        // One step only: the left card has to be gone as soon as the choice of slots comes up.
        walk.Step();
        Assert.True(window.m_ChooseSlotObject.IsLive);
        Assert.Null(window.m_PopupPanelLeft.GetBelow<UI_MoonstonePopupDetail>());
        // Leaves the choice without wearing the Mist moonstone, which later steps look up among
        // the unworn ones.
        walk.Press(Key.Escape);

        // Another takes its place, and is taken out again.
        PressSlot(walk, 1);
        walk.StepSeconds(0.4);
        var plain = SerialOf(Dawn);
        Pick(walk, window, plain);
        walk.StepSeconds(0.4);
        walk.Keep("Compared", "lies on");
        walk.Press(Card(window.m_PopupPanelRight).m_EquipButton);
        // Both halves belong to one condition: the new one is worn and the old one is out. That
        // makes it an exchange in slot 1, not a second moonstone beside the first.
        walk.Await(() => Manager.IsEquippedMoonstone(Item(plain)) && !Manager.IsEquippedMoonstone(Item(bright)), "the other moonstone");
        player.AssertInStep();
        PressSlot(walk, 1);
        walk.StepSeconds(0.4);
        Pick(walk, window, bright);
        walk.StepSeconds(0.4);
        walk.Press(Card(window.m_PopupPanelLeft).m_UnequipButton);
        walk.Await(() => !Manager.IsEquippedMoonstone(Item(plain)), "the empty slot");
        player.AssertInStep();

        // The card beside it counts without the one that has gone.
        var card = Card(window.m_PopupPanelRight);
        // The slot is empty now, so the gain is the card's total less the character's present
        // total. With 1500 on the card and 1200 on the character the text must hold ▲300<. The <
        // that begins the next markup tag fixes the end of the number, so an expected 30 is not
        // found in 300.
        Assert.Contains($"▲{Number(card.m_TotalAttackValueText.Text) - walk.Player.CharacterData.TotalAttack}<", card.m_TotalAttackDiffText.Text, StringComparison.Ordinal);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        walk.Keep("TakenOut");

        // One that lasts a day does not develop.
        Pick(walk, window, walk.Server.Run(static world => world.Players[0].Character.State<Bag>().StackOf(ShortLived).itemSerial));
        walk.StepSeconds(0.3);
        walk.Keep("ShortLived");
        Assert.False(Card(window.m_PopupPanelRight).m_DevelopmentCompletionButton.Active);
        walk.Press(Key.Escape);

        // The page's regions narrow the list; several may be on.
        walk.Press(window.m_Inventory.m_RegionFilterTab.TabNodes[2]!);
        Assert.Equal(6, Listed(window).Length);
        walk.Press(window.m_Inventory.m_RegionFilterTab.TabNodes[1]!);
        // The middle one of the three checks tells the most: a single moonstone is left, so the
        // press has narrowed the list, and the next press brings back six.
        Assert.Equal([SerialOf(Mist)], Listed(window));
        walk.Press(window.m_Inventory.m_RegionFilterTab.TabNodes[2]!);
        Assert.Equal(6, Listed(window).Length);
        walk.Press(window.m_Inventory.m_SortComboBox);
        walk.StepSeconds(0.3);
        walk.Keep("Sort", "covered", "lies on");
        walk.Press(window.m_Inventory.m_SortComboBox.Owner.GetAllBelow<UI_ComboBoxSlot>()[1]);
        Assert.Equal(bright, Listed(window)[0]);
        // Kept to see that a look at the materials and back leaves the chosen order as it was.
        var order = window.m_Inventory.m_SortComboBox.m_DropdownButtonText!.Text;
        walk.Press("UI_Moonstone/Materials");
        walk.StepSeconds(0.3);
        // Materials lie in the same list view, so Pick serves here too, with the serial of the
        // dust's stack.
        Pick(walk, window, Store.GetPlayerInventory().GetStackableItem(Dust)!.serial);
        walk.StepSeconds(0.3);
        walk.Keep("Dust");
        walk.Press(Key.Escape);
        walk.Press("UI_Moonstone/Moonstones");
        Assert.Equal(order, window.m_Inventory.m_SortComboBox.m_DropdownButtonText!.Text);

        Pick(walk, window, bright);
        walk.Press("UI_MoonstonePopupDetail/Lock");
        walk.Await(() => Item(bright).isLock, "the lock");
        // A locked moonstone is not offered for sale. This one stays locked to the end of the walk
        // and so is not among those that the batch sale takes.
        Assert.False(Card(window.m_PopupPanelRight).m_SellButton.Active);
        walk.Press(Key.Escape);

        // The closed card on the left has shown the same one, and leaves this one as it is.
        Pick(walk, window, plain);
        // Locks first and unlocks second, because the sale after the loop needs the button that a
        // lock hides. The total is read after each answer to see that the card is still filled.
        foreach (var isLocked in (ReadOnlySpan<bool>)[true, false])
        {
            walk.Press("UI_MoonstonePopupDetail/Lock");
            walk.Await(() => Item(plain).isLock == isLocked, "the lock");
            Assert.NotEmpty(Card(window.m_PopupPanelRight).m_TotalAttackValueText.Text);
        }
        walk.Press(Card(window.m_PopupPanelRight).m_SellButton);
        walk.Press(walk.Await<UI_BMessageBox_Sell>().m_uiButtonOk);
        player.Agree();
        Assert.Null(Store.GetInvenItemClient(plain));
        player.AssertInStep();

        // Given before the batch sale; they must all be in the bag when both sales are over.
        var keepsakes = player.GiveKeepsakes(Dawn);
        walk.Press(window.m_Inventory.m_BatchSellButton);
        var sale = walk.Await<UI_MoonstonePopupAutoSell>();
        walk.Press(sale.m_RaritySlider.m_IncreaseButton!);
        walk.StepSeconds(0.3);
        walk.Keep("Sale");
        // The Mist one and the two plain Dawn ones that are left of three, since one has been sold
        // above.
        Assert.Equal(3, sale.SelectedItemSerials.Count);

        // What the server does not take brings nothing, and is not told as earned.
        Lock(walk, SerialOf(Mist), true);
        walk.Press(sale.m_SubmitButton);
        // Each of the three brings 20. The server refuses the Mist one, whose lock the client does
        // not know of, so the message tells 2 × 20 = 40. Unlocked again, it brings the remaining
        // 20 in the second sale.
        Assert.Contains("40", player.Agree(), StringComparison.Ordinal);
        Lock(walk, SerialOf(Mist), false);
        walk.Press(window.m_Inventory.m_BatchSellButton);
        sale = walk.Await<UI_MoonstonePopupAutoSell>();
        walk.Press(sale.m_SubmitButton);
        Assert.Contains("20", player.Agree(), StringComparison.Ordinal);
        // SerialOf throws when it finds nothing, so this line also proves that the one that lasts
        // a day is still in the bag.
        Assert.DoesNotContain(SerialOf(ShortLived), sale.SelectedItemSerials);
        Assert.All(keepsakes, serial => Assert.NotNull(Store.GetInvenItemClient(serial)));
        player.AssertInStep();

        walk.Press("UI_Moonstone/Expand");
        walk.StepSeconds(0.4);
        walk.Keep("Room");
        walk.Press(Key.Escape);
        walk.Press(window.m_PageMain.m_PageTab.TabButtonList[1]);
        walk.StepSeconds(0.4);
        walk.Keep("SecondPage");

        // The third slot is open when its quest is done.
        NetworkManager.instance.SendToGameServer(new CS_Cheat { cheatType = E_CHEAT_TYPE.QUEST_CLEAR, cmd = "103010301" });
        walk.StepSeconds(1);
        // The walk stands on the second page, while the slot that was closed at the start belongs
        // to the first.
        walk.Press(window.m_PageMain.m_PageTab.TabButtonList[0]);
        PressSlot(walk, 3);
        walk.StepSeconds(0.4);
        walk.Keep("Opened");
        walk.Press(Key.Escape);
        // One Escape has to end the whole page, so the press on the opened slot may leave no
        // message or card in front of it.
        walk.Await(() => !window.Exists(), "the menu");
    }

    /// <summary>On the server alone.</summary>
    private static void Lock(Walk walk, int serial, bool isLocked) => walk.Server.Run(world =>
    {
        var bag = world.Players[0].Character.State<Bag>();
        // Puts a changed copy into the server's bag. The client's item keeps its old isLock, so
        // the sale can still offer what the server then refuses.
        bag.Update(bag[serial] with { isLock = isLocked });
    });

    /// <summary>The pages of another player.</summary>
    private static void MoonstoneVisit()
    {
        using var walk = Walk.InField(MoonstoneStock.Owner);
        using var other = new ThinClient();
        // The copy needs a Serial and a Name of its own, as both players are on one server. The
        // name is also how the walk finds him there.
        other.Play(walk.Server, MoonstoneStock.Owner with { Serial = "other", Name = "Arin" });
        var moonstone = walk.Server.Run(static world => world.Get<Inventory>().Create(world.Accounts.FindCharacter("Arin")!, world.Tables.Find<ItemRawData>(Dawn + 12)!).itemSerial);
        // Ask returns with the server's answer, so he wears the moonstone before anyone visits
        // him. It is his only one, in slot 1 of page 1.
        other.Ask<SC_MoonstoneEquip>(new CS_MoonstoneEquip { equipSlot = new MoonstoneSlot { page = 1, slotIndex = 1, itemSerial = moonstone } });
        // Put together from the server's own record of Arin. If he were not found, info would be
        // the default value and the visit would lead to nobody.
        var info = walk.Server.Run(static world => world.Accounts.FindCharacter("Arin") is { } arin
            ? new ChatCharacterInfo { userNo = arin.User.Number, charNo = arin.Number, charNick = arin.Name, charIndex = (uint)arin.Class, charLv = 10, realm = arin.Realm }
            : default);

        // A moonstone that is offered or linked to tells what it may be like.
        UI_RewardPopup.Show(RewardItem.CreateRewardItem(E_REWARD_TYPE.ITEM, Dawn + 32, 1, characterIndex: 0, isUnique: false), enableLinkToContents: true, null);
        var card = walk.Await<UI_MoonstonePopupInfo>();
        walk.StepSeconds(0.3);
        walk.Press(card.m_CompletionDecreaseButton);
        Assert.Contains("80", card.m_CompletionText.Text, StringComparison.Ordinal);
        walk.StepSeconds(0.3);
        walk.Keep("Kind");
        walk.Press(Key.Escape);
        // Checked without a step in between, so the card must be gone with the press itself.
        Assert.False(card.Exists());

        UI_CharacterInfo_Popup.Show(info, FriendRequestState.ANOTHER_REALM, partyKey: 0, isUnique: false);
        walk.Await<UI_CharacterInfo_Popup>();
        walk.Press("Visit");
        walk.Await<UI_Friend_PlayerInfo>();
        walk.StepSeconds(0.7);
        walk.Keep("Visit", "covered", "lies on");
        walk.Press("UI_Friend_PlayerInfo/Moonstones");
        var pages = walk.Await<UI_Moonstone_Popup>();
        walk.StepSeconds(0.4);
        // His second slot is empty and must bring up no card; the first one then does. The pages
        // are handed in because the short form of PressSlot waits for the player's own page, which
        // is not open here.
        PressSlot(walk, 2, pages.m_PageMain);
        Assert.Null(pages.m_PopupPanelLeft.GetBelow<UI_MoonstonePopupDetail>());
        PressSlot(walk, 1, pages.m_PageMain);
        walk.StepSeconds(0.4);
        walk.Keep("HisMoonstones");
        // The first Escape is for the card, the second for the pages behind it.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        Assert.False(pages.Exists());
    }

    /// <summary>
    /// Takes one Dawn moonstone through completion and upgrade, then a second one through
    /// enchanting and the reset. The result of each step is seen to its end by SeeResult before the
    /// next begins.
    /// </summary>
    private static void MoonstoneGrowing()
    {
        // These rewards replace those of the stock. Twelve equal moonstones leave one to develop
        // and eleven to choose from for it, and the scarce dust is what makes a later enchantment
        // fall short.
        using var walk = Walk.InField(MoonstoneStock.Owner with { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 12, Dawn), Reward.Of(E_REWARD_TYPE.ITEM, 1, Dust), Reward.Of(E_REWARD_TYPE.ITEM, 1, SealedDust)] });
        var player = new GrowthWalker(walk);
        var window = walk.Open<UI_Moonstone>(MainMenuListType.Moonstone);
        walk.StepSeconds(0.6);
        var main = SerialOf(Dawn);
        Pick(walk, window, main);
        walk.Press(Card(window.m_PopupPanelRight).m_DevelopmentCompletionButton);
        walk.StepSeconds(0.5);
        walk.Keep("Completion");

        // A refusal is told, and the player may go on. A double click chooses, too.
        Pick(walk, window, Store.GetPlayerInventory()[InventoryOfCharacter.Bag.Moonstone].Items.First(moonstone => moonstone.serial != main).serial);
        walk.Click(Input.Mouse);
        // The gold is taken after the choice and on the server, so the press still goes out and
        // the refusal comes with the answer. The old sum is kept, to be given back once the
        // refusal is read.
        var gold = walk.Server.Run(static world => SetGold(world, 0));
        walk.Press(walk.Await<UI_MoonstoneDevelopmentCompletion>().m_SubmitButton);
        player.Agree();
        walk.Server.Run(world => SetGold(world, gold));
        walk.Press("UI_Moonstone/Upgrade");
        walk.StepSeconds(0.3);
        walk.Keep("NothingToUpgrade");
        walk.Press("UI_Moonstone/Completion");
        Pick(walk, window, main);

        // Locked ones are left alone.
        var completion = walk.Await<UI_MoonstoneDevelopmentCompletion>();
        List<InvenItemClient> others = [.. Store.GetPlayerInventory()[InventoryOfCharacter.Bag.Moonstone].Items.Where(moonstone => moonstone.serial != main)];
        // Set on the client's own items without asking the server. With all the others locked, the
        // automatic choice finds nothing and says so in a message. The locks come off again before
        // the real choice.
        others.ForEach(static moonstone => moonstone.isLock = true);
        walk.Press(completion.m_AutoSelectProcessButton);
        walk.Await<UI_MoonstoneMessage>();
        others.ForEach(static moonstone => moonstone.isLock = false);
        walk.Press("UI_Moonstone/Limits");
        walk.StepSeconds(0.3);
        walk.Keep("Limits");
        walk.Press("UI_MoonstoneAutoSelectOption_Popup/Submit");
        walk.StepSeconds(1);
        walk.Press(completion.m_AutoSelectProcessButton);
        // A second click on the same button right after the first; the choice must still stand
        // when it is submitted.
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.3);
        walk.Keep("Chosen");
        walk.Press(completion.m_SubmitButton);
        SeeResult(walk, player, "Completed");
        Assert.Equal(100, Item(main).exp);

        // Full, it may rise; a miss costs some of its completion.
        walk.Press("UI_Moonstone/Upgrade");
        Pick(walk, window, main);
        walk.StepSeconds(0.3);
        walk.Keep("Upgrade");
        // The visit comes between the choice and the submit, and the moonstone is not picked
        // again, so the page has to keep it.
        player.VisitShop();
        walk.Press(walk.Await<UI_MoonstoneDevelopmentUpgrade>().m_SubmitButton);
        // No outcome is asserted, since the upgrade may miss; what counts is that either result
        // can be seen to its end.
        SeeResult(walk, player, "Upgraded");

        var second = player.Give(Dawn + 1);
        walk.Press("UI_Moonstone/Enchant");
        Pick(walk, window, second);
        walk.StepSeconds(0.3);
        walk.Keep("Enchant");
        var enchant = walk.Await<UI_MoonstoneDevelopmentBonusEnchant>();
        walk.Press(enchant.m_SubmitButton);
        SeeResult(walk, player, "Enchanted");
        // The level counts from 0: the first enchantment makes it 1, and the reset at the end
        // brings it back to 0.
        Assert.Equal(1, Item(second).level);

        // Short of dust, the player opens his last sealed one, which is just enough, and presses again.
        walk.Press(enchant.m_SubmitButton);
        player.Agree();
        walk.StepSeconds(1);
        walk.Keep("Unsealed", "covered", "lies on");

        // What another page keeps from view is shown afterwards.
        enchant.OnClickSubmit();
        // The submit above was called directly and no step has passed since, so the other page
        // already lies on top when the answer is worked through.
        UIManager.instance.PageController.Open<UIPage_Mission>();
        walk.StepSeconds(1);
        UIManager.instance.PageController.BackTo();
        SeeResult(walk, player, picture: null);
        walk.Press(Key.Escape);

        Pick(walk, window, second);
        walk.Press(Card(window.m_PopupPanelRight).m_DevelopmentResetBonusEnchantButton);
        walk.StepSeconds(0.3);
        walk.Keep("Reset");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonPrice);
        walk.Await(() => Item(second).level == 0, "the reset");
        walk.StepSeconds(0.4);
        walk.Keep("WasReset", "lies on");
        player.AssertInStep();
    }

    /// <summary>
    /// The right side of the exchange is read before anything is assigned: with 500 in the purse,
    /// SetGold(world, 0) returns 500 and leaves 0. The global:: is needed because inside the
    /// namespace Tests the bare name Server means Tests.Server.
    /// </summary>
    private static long SetGold(global::Server.World world, long gold)
    {
        var balances = Wallet.Of(world.Players[0].Character, CurrencyType.Gold).Balances;
        (var old, balances[CurrencyType.Gold]) = (balances[CurrencyType.Gold], gold);
        return old;
    }

    /// <summary>The result shows only after its effect, during which nothing else can be done.</summary>
    private static void SeeResult(Walk walk, GrowthWalker player, string? picture)
    {
        walk.StepSeconds(1.4);
        if (picture is not null)
            walk.Keep(picture + "Effect", "covered", "lies on");
        // Pressed while the effect still runs. It must do nothing, so the page is still in
        // development mode and the result still comes.
        walk.Press(Key.Escape);
        Assert.True(walk.Await<UI_Moonstone>().IsDevelopmentMode);
        walk.Await(static () => ResultCard.Exists(), "the result");
        walk.StepSeconds(1.5);
        if (picture is not null)
            walk.Keep(picture, "covered", "lies on");
        // Without a picture the result is ended by a click, otherwise by Enter, so both ways are
        // walked.
        if (picture is null)
            walk.Click(new Vector2(640, 700));
        else
            walk.Press(Key.Enter);
        // The card's end is not enough: until the top bar takes input again, the next press would
        // be lost.
        walk.Await(() => !ResultCard.Exists() && UIManager.instance.uiGameSystemTopBar.m_CanvasGroup.TakesInput, "the end of the result");
        player.AssertInStep();
        if (picture is not null)
            walk.Keep(picture + "After");
    }

    /// <summary>
    /// Gives the card that lies in the panel at this moment, so ask again after each pick. A panel
    /// without a card fails at the first use of the result.
    /// </summary>
    private static UI_MoonstonePopupDetail Card(SceneObject panel) => panel.GetBelow<UI_MoonstonePopupDetail>()!;

    /// <summary>Of one that is in no slot.</summary>
    private static int SerialOf(int item) =>
        Store.GetPlayerInventory()[InventoryOfCharacter.Bag.Moonstone].Items.First(moonstone => moonstone.index == item && !Manager.IsEquippedMoonstone(moonstone)).serial;

    private static void Pick(Walk walk, UI_Moonstone window, int serial)
    {
        walk.Step(2);
        // Slots without an item are passed over by the null checks. Single throws when no slot
        // shows the serial or when more than one does.
        walk.Press(window.m_Inventory.m_InvenItemScrollView.Owner.GetAllBelow<UI_ItemSlotHolder>().Single(slot => slot.ItemData?.invenItemClient?.serial == serial).Owner.GetBelow<Button>()!);
    }

    /// <summary>
    /// In the order of the list, which the check of the sorting relies on. Unlike Pick it expects
    /// an item in each slot and fails on an empty one.
    /// </summary>
    private static int[] Listed(UI_Moonstone window) =>
        [.. window.m_Inventory.m_InvenItemScrollView.Owner.GetAllBelow<UI_ItemSlotHolder>().Select(static slot => slot.ItemData!.invenItemClient!.serial)];

    private static void PressSlot(Walk walk, short slot) => PressSlot(walk, slot, walk.Await<UI_Moonstone>().m_PageMain);

    private static void PressSlot(Walk walk, short slot, UI_MoonstonePageMain pages) =>
        walk.Press(pages.Owner.GetAllBelow<UI_MoonstoneRegionSlot>().Single(view => view.SlotData.SlotIndex == slot));
}
