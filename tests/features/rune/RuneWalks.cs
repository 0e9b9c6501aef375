/*
 * Plays through the rune windows and the rune shop as a player does, by presses, clicks and keys.
 * Each test hands one private method to Walk.Run; that method enters the field with a chosen
 * character, opens a window, acts, waits for the outcome and compares what the window shows with
 * the client's data. GrowthWalker gives items and checks that the player is in step. Every step
 * builds on the gold, runes and open windows left by the one before, so steps can't be reordered
 * freely. Helpers at the end pick runes by serial and press slots.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Brask.UI;
using Engine;
using Server;
using static Tests.GrowthWalker;
using static Tests.RuneStock;
using RelicPage = Equipment_Rune.RelicPage;
using Slot = Equipment_Rune.Slot;

namespace Tests;

/// <summary>Runes by the player's own clicks.</summary>
public sealed class RuneWalks
{
    /// <summary>
    /// Looked up on each read. A character has to be selected already, or the members used on it
    /// fail on null.
    /// </summary>
    private static CharacterObjectData Me => CharacterManager.instance.GetSelectedCharacterObjectData()!;

    [Fact]
    public void Runes_are_put_on_replaced_compared_and_taken_off() => Walk.Run(RuneWearing);

    [Fact]
    public void Runes_are_reinforced_upgraded_composed_and_broken() => Walk.Run(RuneGrowing);

    [Fact]
    public void Sealed_stones_are_opened_for_an_upgrade() => Walk.Run(RuneUnsealing);

    [Fact]
    public void Runes_are_bought_for_honour() => Walk.Run(RuneShopping);

    [Fact]
    public void An_offer_of_runes_that_has_come_by_itself_is_not_paid_away() => Walk.Run(RenewedMeanwhile);

    private static void RuneWearing()
    {
        // Level 16 opens Slot_7 of the first relic, which RuneTests shows to be refused at level
        // 10.
        using var walk = Walk.InField(Bearer with { Level = 16 });
        var player = new GrowthWalker(walk);
        // Given with levels and bonuses so that the reset further down has something to take away.
        var sword = player.Give(Sword + 3, change: static rune => rune with { nLv = 4, bonusOptions = [1, 0, 1, 0, 0, 0] });
        var window = walk.Open<UI_Rune>(MainMenuListType.Rune);
        walk.StepSeconds(0.6);
        walk.Keep("Relic");

        Pick(walk, window, SerialOf(Fang));
        var popup = walk.Await<UI_RunePopupDetail>();
        walk.StepSeconds(0.3);
        walk.Keep("Rune");
        walk.Press(popup.btnPutOn);
        // Reversed, so the second relic is pressed first and the walk ends on the first relic,
        // where the slots below are meant.
        foreach (var relic in window.m_PanelRelicButton.GetAllBelow<UI_RuneRelicButton>().Take(2).Reverse())
            walk.Press(relic);
        walk.StepSeconds(0.6);
        walk.Keep("Choose");
        // A Fang does not fit Slot_2. The player gets a message, and the choice of a slot stays
        // open for the next press.
        PutInto(walk, Slot.Slot_2);
        walk.Await<UI_SystemMessage>();
        // Read before the rune is worn, because the window is expected to show the difference.
        var attack = Me.TotalAttack;
        PutInto(walk, Slot.Slot_1);
        var box = walk.Await<UI_RuneMessageBox>();
        walk.StepSeconds(0.3);
        walk.Keep("Ask");
        walk.Press(Key.Enter);
        walk.Await(() => At(Slot.Slot_1) is not null, "the rune in its slot");
        walk.StepSeconds(0.5);
        walk.Keep("Worn");
        // The closing bracket ends the number: with a rise from 100 to 112 the text must hold
        // ▲12<, and ▲123< would not pass.
        Assert.Contains($"▲{Me.TotalAttack - attack}<", window.m_AttackFromPage.Text, StringComparison.Ordinal);
        player.AssertInStep();

        // Another takes its place, and the first is paid for.
        Choose(walk, window, sword, Slot.Slot_1);
        box = walk.Await<UI_RuneMessageBox>();
        walk.StepSeconds(0.3);
        walk.Keep("Replace");
        // This button keeps the old rune and costs 50 gold; the gold is checked after the slot has
        // changed.
        walk.Press(box.m_ChangeBtn);
        walk.Await(() => At(Slot.Slot_1)?.serial == sword, "the other rune");
        Assert.Equal(10_000 - 50, Gold);
        // All three serials are looked up before the first is put on. That works because they are
        // three different items, and SerialOf passes over the Sword + 3 that is already worn.
        foreach (var (rune, slot) in new[] { (SerialOf(Sword), Slot.Slot_4), (SerialOf(Hide), Slot.Slot_2), (SerialOf(Fang), Slot.Slot_7) })
        {
            Choose(walk, window, rune, slot);
            walk.Press(walk.Await<UI_RuneMessageBox>().btnOk);
            walk.Await(() => At(slot)?.serial == rune, "a further rune");
        }
        player.AssertInStep();

        // With the worn rune chosen first and a loose one picked after it, the window shows two
        // cards: the worn rune on the left and the other on the right.
        PutInto(walk, Slot.Slot_1);
        Pick(walk, window, SerialOf(Fang));
        walk.StepSeconds(0.3);
        walk.Keep("Compared");

        // Without its levels the worn rune is worth less, so the card beside it promises more.
        var (worn, other) = (window.m_PanelRunePopupLeft.GetBelow<UI_RunePopupDetail>()!, window.m_PanelRunePopupRight.GetBelow<UI_RunePopupDetail>()!);
        // Kept as text before the reset, since the card on the right must change although its own
        // rune does not.
        var gain = other.txtTotalAttack.Text;
        walk.Press(worn.btnReinforceInit);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonPrice);
        walk.Await(() => Item(sword).level == 1, "the rune as it was at first");
        walk.StepSeconds(0.3);
        player.Agree();
        Assert.NotEqual(gain, other.txtTotalAttack.Text);
        walk.Press(window.m_PanelRunePopupLeft.GetBelow<UI_RunePopupDetail>()!.btnPutOff);
        player.Agree();
        walk.Await(() => At(Slot.Slot_1) is null, "the empty slot");
        player.AssertInStep();
        walk.StepSeconds(0.3);
        walk.Keep("TakenOff");
        walk.Press(window.m_ButtonSet);
        walk.StepSeconds(0.3);
        walk.Keep("Sum");
        walk.Press(window.m_ButtonSet);

        // The card that the comparison has hidden keeps quiet.
        Pick(walk, window, SerialOf(Fang));
        walk.Press(window.m_PanelRunePopupRight.GetBelow<UI_RunePopupDetail>()!.m_CompareButton);
        var compared = window.m_PanelRunePopupLeft.GetBelow<UI_RunePopupDetail>()!;
        walk.Press(compared.m_lock);
        walk.Await<UI_BMessageLine>();
        // Both cards know the lock button, so two lines here would mean that the hidden one had
        // answered too.
        Assert.Single(UIManager.instance.Owner.GetAllBelow<UI_BMessageLine>());
        walk.Press(compared.m_lock);
        // The second press takes the lock off again, and the walk waits until the card's own data
        // says so.
        walk.Await(() => !compared.DataSource!.isLock, "the rune without its lock");
        walk.Press(Key.Escape);
        walk.StepSeconds(3);

        var keepsakes = player.GiveKeepsakes(Fang);
        walk.Press(window.m_ButtonAutoSell);
        var sale = walk.Await<UI_RunePopupAutoSell>();
        walk.Press(sale.toggleGrades[0]);
        walk.StepSeconds(0.3);
        walk.Keep("Sale");
        // Read before the late rune arrives, so this is exactly what the player has seen listed
        // for sale.
        var loose = sale.GetSelectedItemSerials();

        // The player has not read of this one.
        var late = player.Give(Fang);
        walk.Press("ConfirmSale");
        player.Agree();
        Assert.All(loose, serial => Assert.Null(Store.GetInvenItemClient(serial)));
        // The keepsakes must outlast the sale, and so must the late rune, although it is a Fang
        // like those sold.
        Assert.All([.. keepsakes, late], serial => Assert.NotNull(Store.GetInvenItemClient(serial)));
        player.AssertInStep();
        walk.Keep("Sold");

        // Who puts on one that is too good for this relic reads so before he looks for a slot, and also when he comes from a better relic.
        Pick(walk, window, player.Give(Fang + 4));
        var relics = window.m_PanelRelicButton.GetAllBelow<UI_RuneRelicButton>().ToArray();
        var putOn = window.m_PanelRunePopupRight.GetBelow<UI_RunePopupDetail>()!.btnPutOn;
        walk.Press(putOn);
        AssertTooGood();
        walk.Press(relics[1]);
        walk.Press(putOn);
        // On the second relic the same button leads straight to the choice of a slot. Going back
        // to the first relic with that choice still open has to bring the message and end the
        // choice.
        Assert.True(window.m_ChooseSlot.IsLive);
        walk.Press(relics[0]);
        AssertTooGood();
        walk.StepSeconds(0.3);
        walk.Keep("TooGood");
        for (var i = 0; i < 3; i++)
            walk.Press(Key.Escape);

        // However far down the player was, the runes of one kind begin with the first.
        for (var i = 0; i < 40; i++)
            player.Give(Hide);
        // Opened again after the Escapes, now with 40 more runes, so that the list is long enough
        // to scroll.
        window = walk.Open<UI_Rune>(MainMenuListType.Rune);
        // Without scrolling down first, the check for the top would pass even if the filter did
        // nothing to the position.
        window.m_ListViewRune.ScrollToBottom();
        walk.Press(window.m_FilterController.m_FilterButton);
        walk.Press(TextEnum.MESSAGE_UI_ItemSortOptionButtons_05.Text());
        // A vertical position of 1 is the top of the list; it is compared to two decimals.
        Assert.Equal(1, window.m_ListViewRune.NormalizedPosition.Y, 2);

        // The last relic opens while he looks at the others.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 25));
        walk.Await(() => !window.m_PanelRelicButton.GetAllBelow<UI_RuneRelicButton>()[^1].m_PanelLock.Active, "the last relic", seconds: 5);

        // Checks the text of the message, closes it and makes sure that no choice of a slot is
        // left open behind it.
        void AssertTooGood()
        {
            Assert.Equal(TextEnum.UI_RuneMessageBox_100445.Text(), walk.Await<UI_BMessageBox>().TextContents);
            walk.Press(Key.Escape);
            Assert.False(window.m_ChooseSlot.IsLive);
        }
    }

    private static void RuneGrowing()
    {
        // Twelve more Hides serve as material for the attempts and for the composition.
        using var walk = Walk.InField(Bearer with { Level = 16, Rewards = [.. Bearer.Rewards, Reward.Of(E_REWARD_TYPE.ITEM, 12, Hide)] });
        var player = new GrowthWalker(walk);
        // Kept aside for the decomposition near the end.
        var top = player.Give(Sword + 5);
        var window = walk.Open<UI_Rune>(MainMenuListType.Rune);
        walk.StepSeconds(0.6);
        var fang = SerialOf(Fang);
        Pick(walk, window, fang);
        walk.Press(walk.Await<UI_RunePopupDetail>().btnReinforce);
        var reinforce = walk.Await<UI_RuneDevelopmentReinforce>();
        var material = SerialOf(Hide);
        Pick(walk, window, material);
        walk.StepSeconds(0.5);
        walk.Keep("Reinforce");

        // An attempt takes only what is listed, so the panel shows no other rune and its chance.
        window.m_FilterController.SetFilter((int)E_ITEM_SUB_TYPE.RUNE_OF_ATTACK);
        // The filter hides the chosen Hide, so the panel drops it and the button goes dead.
        // Clearing the filter must bring the same serial back, not just some rune.
        Assert.Equal((null, false), (reinforce.itemMaterial.DataSource, reinforce.btnReinforce.Interactable));
        window.m_FilterController.SetFilter(0);
        Assert.Equal(material, reinforce.itemMaterial.DataSource!.serial);

        // What was chosen before a lost line is used up, so the player has to see it marked.
        walk.LoseConnection();
        // One of at most 20 materials is still chosen after the new connection, and its entry in
        // the list is marked.
        Assert.Equal(("1/20", true), (reinforce.txtMaterialCount.Text, Item(material).selected));

        // One attempt, and then as many as it takes.
        walk.Press(reinforce.btnReinforce);
        player.Agree();
        walk.StepSeconds(0.7);
        walk.Keep("Flying", "covered", "lies on");
        // Escape in the middle of the effect must not lose the attempt: afterwards the rune has
        // gone from level 1 to 2, and the moving picture is back at its starting place.
        walk.Press(Key.Escape);
        walk.StepSeconds(1.8);
        walk.Keep("Hit", "covered", "lies on");
        walk.Await(() => TopBar.m_CanvasGroup.TakesInput, "the end of the attempt");
        Assert.Equal(2, Item(fang).level);
        Assert.Equal(default, reinforce.m_Effects.materialItem.LocalPosition);
        player.AssertInStep();

        // A tick goes with the last rune that it has chosen.
        reinforce.m_autoSelectCheckBoxes[0].Switch(true);
        // Removing the runes one by one must clear the tick as well. If it stayed, the next press
        // would switch the selection off and leave nothing to reinforce with. The list is copied
        // first, so changes to it can't disturb the loop.
        foreach (var rune in Store.FilterPassedItems.ToArray())
            reinforce.RemoveMaterial(rune);
        // These must still be there after the automatic selection has fed the whole run.
        var keepsakes = player.GiveKeepsakes(Eye);
        walk.Press(reinforce.m_autoSelectCheckBoxes[0]);
        walk.Press(reinforce.btnContinuousReinforce);
        player.Agree();
        walk.StepSeconds(4);
        walk.Keep("Running", "covered", "lies on");
        // The panel closes by itself once the rune is full at level 4. Attempts can fail, hence
        // the long limit.
        walk.Await(() => !window.IsDevelopmentActive, "a full rune", seconds: 60);
        player.Agree();
        Assert.Equal(4, Item(fang).level);
        Assert.All(keepsakes, serial => Assert.NotNull(Store.GetInvenItemClient(serial)));
        player.AssertInStep();

        Pick(walk, window, fang);
        walk.Press(walk.Await<UI_RunePopupDetail>().btnUpgrade);
        walk.StepSeconds(0.3);
        walk.Keep("Upgrade");
        walk.Press(walk.Await<UI_RuneDevelopmentUpgrade>().m_ButtonUpgrade);
        SeeResult(walk, player, Fang + 1);
        walk.Press(Key.Escape);

        // Given at level 4, which is full, so it can be composed without further attempts.
        var hide = player.Give(Hide, change: static rune => rune with { nLv = 4 });
        Pick(walk, window, hide);
        walk.Press(walk.Await<UI_RunePopupDetail>().btnCompound);
        var compose = walk.Await<UI_RuneDevelopmentCompound>();
        // A composition takes three materials. The last listed rune is read anew for each pick.
        for (var i = 0; i < 3; i++)
            Pick(walk, window, Store.FilterPassedItems[^1].serial);
        walk.StepSeconds(0.3);
        walk.Keep("Compose");
        walk.Press(compose.m_ButtonCompound);
        // Which rune comes out is not fixed, so no item is expected.
        SeeResult(walk, player, item: null);
        walk.Press(Key.Escape);

        Pick(walk, window, top);
        walk.Press(walk.Await<UI_RunePopupDetail>().m_DecomposeButton);
        var decompose = walk.Await<UI_RuneDevelopmentDecompose>();
        walk.StepSeconds(0.3);
        walk.Keep("Decompose");
        player.VisitShop();

        // The neighbour that takes its place in the list is not meant by a double click.
        player.Give(Sword + 5);
        // A press on the chosen rune puts it back, so that another choice can be made.
        walk.Press(decompose.m_MainItemSlot.Owner.GetBelow<Button>()!);
        // Two equal swords are now in the bag. The variable is set again to whichever is listed
        // first, because the checks below follow that one.
        Pick(walk, window, top = Store.FilterPassedItems[0].serial);
        // Clicks once more where the mouse already is, as the second half of a double click. The
        // chosen rune has left the list and its neighbour lies there now, yet the choice must
        // stay.
        walk.Click(Input.Mouse);
        Assert.Equal(top, decompose.DataSource?.serial);
        walk.Press(decompose.m_DecomposeButton);
        player.Agree();
        walk.Await(() => Store.GetInvenItemClient(top) is null, "the stones");
        player.AssertInStep();
        walk.Press(Key.Escape);

        // An option with a bonus promises what it gains, without the bonus on both sides.
        Pick(walk, window, player.Give(Sword + 3, change: static rune => rune with { bonusOptions = [0, 0, 1, 0, 0, 0] }));
        walk.Press(walk.Await<UI_RunePopupDetail>().btnReinforce);
        walk.StepSeconds(0.3);
        // Single demands that exactly one row shows a bonus, which fits the one bonus given to
        // this rune.
        var row = window.Owner.GetAllBelow<UI_RuneDevelopmentReinforce_StatusSlot>().Single(static row => row.txtValue.Text.Contains("(+", StringComparison.Ordinal));
        var (now, next) = (Numbers(row.txtValue), Numbers(row.txtAfterValue));
        // If the second numbers of the two texts are 1.5 and 0.25, the later text has to begin
        // with 1.75. The margin of just over a hundredth allows for rounded figures.
        Assert.Equal(now[1] + next[1], next[0], 0.011f);
        walk.Press(Key.Escape);

        // The gain of a percentage is told, too.
        Pick(walk, window, player.Give(Eye));
        // Two numbers are expected, the value and its gain, both 0.25 when nothing is worn in
        // comparison.
        Assert.Equal([0.25f, 0.25f], Numbers(window.m_PanelRunePopupRight.GetBelow<UI_RunePopupDetail>()!.statusMain.m_statusValue!));
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await(() => !PacketFlow.TryGetScreen<UI_Rune>(out _), "the menu");
    }

    /// <summary>
    /// Tags are removed first, because digits inside them would count as numbers:
    /// &lt;size=20&gt;1.5&lt;/size&gt; (+0.25%) gives 1.5 and 0.25. Signs are dropped, and the
    /// invariant culture reads the dot as the decimal point on every machine.
    /// </summary>
    private static float[] Numbers(Label label) =>
        [.. Regex.Matches(Regex.Replace(label.Text, "<.*?>", ""), @"[\d.]+").Select(static number => float.Parse(number.Value, CultureInfo.InvariantCulture))];

    private static void RuneUnsealing()
    {
        // Starts without runes or stones, so everything counted below was given in this walk.
        using var walk = Walk.InField(new() { Level = 10, Gold = 10_000 });
        var player = new GrowthWalker(walk);
        player.Give(Sword + 5);
        // The bag holds a loose rune, yet the indicator stays off, since it is too good for every
        // relic open at level 10.
        Assert.False(IndicatorManager.RuneIndicatorInformation.HasUnequipedRune(null), "no relic takes it yet");
        player.Give(SealedStone, 7);
        // Already full, so the upgrade is possible at once.
        var fang = player.Give(Fang, change: static rune => rune with { nLv = 4, bonusOptions = [5, 0, 0, 0, 0, 0] });
        var window = walk.Open<UI_Rune>(MainMenuListType.Rune);
        walk.StepSeconds(0.6);
        Choose(walk, window, fang, Slot.Slot_1);
        walk.Press(walk.Await<UI_RuneMessageBox>().btnOk);
        walk.Await(() => At(Slot.Slot_1)?.serial == fang, "the rune in its slot");
        // Opens the card of the worn rune, so the upgrade starts from the slot and not from the
        // list.
        PutInto(walk, Slot.Slot_1);
        walk.Press(window.m_PanelRunePopupLeft.GetBelow<UI_RunePopupDetail>()!.btnUpgrade);
        var upgrade = walk.Await<UI_RuneDevelopmentUpgrade>();
        walk.Press(upgrade.m_ImageMaterial.Owner.Parent!);
        // A grant without any reward is told to the player while the stone's details are open; the
        // walk goes on from there undisturbed.
        walk.Server.Run(static world => world.GrantAndTell(world.Players[0], E_REWARD_WHY.FIELD_MOB));
        walk.StepSeconds(0.3);
        walk.Keep("Stone");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.3);
        // Without the exchange there are no open stones at all, so the upgrade can't be pressed.
        // The second press turns the exchange on again.
        walk.Press(upgrade.m_ExchangeItemToggle);
        Assert.False(upgrade.m_ButtonUpgrade.Interactable);
        walk.Press(upgrade.m_ExchangeItemToggle);
        walk.StepSeconds(0.3);
        walk.Keep("Sealed");

        // The first press only opens stones; the upgrade itself needs the second one below.
        walk.Press(upgrade.m_ButtonUpgrade);
        player.Agree();
        // An upgrade takes 5 stones, so 5 of the 7 sealed ones are opened and 2 stay sealed.
        walk.Await(static () => Store.GetPlayerInventory().GetStackableItemCount(Stone) == 5, "the opened stones");
        Assert.Equal(2, Store.GetPlayerInventory().GetStackableItemCount(SealedStone));
        walk.StepSeconds(3);
        // An older notice still on screen would satisfy the wait below before the upgrade had
        // happened.
        walk.Await(() => !walk.Sees("UI_StatusGrowth"), "the end of earlier news");
        walk.Press(upgrade.m_ButtonUpgrade);
        walk.Await<UI_StatusGrowth>(seconds: 3);
        SeeResult(walk, player, Fang + 1);
    }

    private static void RuneShopping()
    {
        // The rewards of Bearer are replaced, so the bag holds no rune before the purchase. Cash
        // starts at 100 + 15 = 115.
        using var walk = Walk.InField(Bearer with { Rewards = [Reward.Of(E_REWARD_TYPE.HONOR, 200), Reward.Of(E_REWARD_TYPE.CHAR_CASH, 15)] });
        var shop = walk.Open<UI_Shop>(MainMenuListType.Shop);
        ShopWalks.SelectTab(walk, shop, ShopCategoryTypes.Rune);
        var offer = walk.Await<UI_Shop_Rune>();
        walk.Await(() => Cards(offer).Length > 0, "runes on offer");
        walk.StepSeconds(1);
        walk.Keep("Offer");
        walk.Press(Cards(offer)[0].Owner.FindBelow("Look")!);
        walk.StepSeconds(0.5);
        walk.Keep("Look");
        walk.Press(Key.Escape);

        walk.Press(offer.m_renewButton);
        // The second click of a double one must not pay again: 115 - 10 leaves 105, while a second
        // renewal at 20 would leave 85.
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.3);
        Assert.Equal(105, Account.SelectedCharacterCash);
        walk.Keep("Renewed");
        walk.Press(offer.m_symbolFilterButton);
        walk.StepSeconds(0.3);
        walk.Keep("Symbols", "covered");
        walk.Press(offer.m_shapeFilterButton);
        walk.StepSeconds(0.3);
        walk.Keep("Shapes");
        walk.Press(offer.m_shapeFilterButton);
        // The press before has closed the filter, and the second click of a double one must not
        // open it again.
        walk.Click(Input.Mouse);
        Assert.False(offer.m_shapeFilter.Active);

        walk.Press(Cards(offer)[0].Owner.FindBelow("Buy")!);
        var question = walk.Await<UI_BMessageBox>();
        walk.StepSeconds(0.3);
        walk.Keep("Ask");
        walk.Press(question.m_uiButtonOk);
        // The rune costs 150 of the 200 honour.
        walk.Await(() => Account.GetCurrency(E_PRICE_TYPE.HONOR) == 50, "the price");
        walk.StepSeconds(1);
        walk.Keep("Bought");
        Assert.Equal(4, Assert.Single(Store.GetPlayerInventory()[InventoryOfCharacter.Bag.rune].Items).grade);
    }

    private static void RenewedMeanwhile()
    {
        // The character has 5 cash and the account 50, enough together for a renewal at 10.
        // Unchanged purses at the end therefore prove that nothing was paid, not that nothing
        // could be.
        using var walk = Walk.InField(Bearer with { Level = 7, Cash = 5, Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 50)] }, WalkSetup.Unseen);
        ShopWalks.SelectTab(walk, walk.Open<UI_Shop>(MainMenuListType.Shop), ShopCategoryTypes.Rune);
        var offer = walk.Await<UI_Shop_Rune>();
        walk.Await(() => Cards(offer).Length > 0, "runes on offer");
        walk.Press(offer.m_renewButton);
        var tooEarly = walk.Await<UI_BMessageBox>();
        // At level 7 the shop can be looked at, but a renewal is answered with the guide text for
        // runes.
        Assert.Equal(UserDataStorage.ContentLimitInfo.Value.GetContentGuideText(E_CONTENT_TYPE.RUNE), tooEarly.m_uiTextContents.Text);
        walk.Press(tooEarly.m_uiButtonOk);
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 8));
        walk.Await(static () => Me.Level == 8, "the level that opens the runes");
        // First case: the next offer arrives while the question is open. Seven hours outlast the
        // six of an offer, and the client's clock is set to the server's before the wait. Agreeing
        // must then bring a message instead of a payment.
        AgreeAfter(() =>
        {
            walk.Server.Advance(TimeSpan.FromHours(7));
            SetClock(0);
            AwaitNextOffer();
        });

        // The client's clock was ahead, and its only request for the next offer came too soon.
        SetClock(7 * 3600);
        walk.StepSeconds(2);
        walk.Server.Advance(TimeSpan.FromHours(7));
        // Second case: nothing happens while the question is open, because the offer has already
        // run out on the server. The client learns of it from its attempt to pay.
        AgreeAfter(static () => { });
        AwaitNextOffer();
        Assert.Equal((5, 50), (Account.SelectedCharacterCash, Account.GetCurrency(CurrencyType.UserCash, 0)));

        // Opens the question, lets something happen behind it and then agrees. The message at the
        // end must appear in both cases.
        void AgreeAfter(Action meanwhile)
        {
            walk.Press(offer.m_renewButton);
            var question = walk.Await<UI_Purchase_Popup>();
            meanwhile();
            walk.Press(question.m_BuyButton);
            walk.Confirm(TextEnum.RuneShopManager_100479);
        }

        // Takes the server's present time plus a lead in seconds, so 0 brings both clocks
        // together.
        void SetClock(int ahead) => NetworkManager.instance.serverTime.SetLoginTime(walk.Server.Run(static world => world.Clock.Epoch) + ahead, isReconnect: false);

        // An offer counts as the next one once its end lies ahead of the client's idea of the
        // server time.
        void AwaitNextOffer() => walk.Await(static () => RuneShopManager.instance.ExpiredTime > NetworkManager.ServerNow, "the next offer");
    }

    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    /// <summary>
    /// Empty until an offer has arrived, which is why callers wait for a length above 0. Read it
    /// again after a renewal.
    /// </summary>
    private static UI_ShopRuneSlot[] Cards(UI_Shop_Rune offer) => offer.m_uiScrollView.Owner.GetAllBelow<UI_ShopRuneSlot>();

    /// <summary>
    /// Ends an upgrade or composition: waits for the card in the middle, checks it and closes it.
    /// Pass null for item when the outcome is not fixed.
    /// </summary>
    private static void SeeResult(Walk walk, GrowthWalker player, int? item)
    {
        var center = walk.Await<UI_Rune>().m_PanelRunePopupCenter;
        walk.Await(() => center.GetBelow<UI_RunePopupDetail>().Exists(), "the new rune");
        var popup = center.GetBelow<UI_RunePopupDetail>()!;

        // The second press of a double one, which was meant for the question before it.
        walk.Press(Key.Enter);
        walk.StepSeconds(0.5);
        walk.Keep("Result", "covered", "lies on");
        if (item is not null)
            Assert.Equal(item, (int)popup.DataSource!.index);
        walk.Press(Key.Enter);
        walk.Step();
        player.AssertInStep();
        walk.Keep("After");
    }

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    /// <summary>
    /// Stops at the question that follows the press on the slot; the caller has to answer it.
    /// </summary>
    private static void Choose(Walk walk, UI_Rune window, int serial, Slot slot)
    {
        Pick(walk, window, serial);
        walk.Press(walk.Await<UI_RunePopupDetail>().btnPutOn);
        PutInto(walk, slot);
    }

    /// <summary>Of one that is not worn.</summary>
    private static int SerialOf(int item) =>
        Store.GetPlayerInventory()[InventoryOfCharacter.Bag.rune].Items.First(rune => rune.index == item && !Me.Equipments.Runes.IsEquipped(rune)).serial;

    /// <summary>
    /// Looks at the first page only and gives null for an empty slot.
    /// </summary>
    private static InvenItemClient? At(Slot slot) => Me.Equipments.Runes[RelicPage.Page_1, slot];

    /// <summary>
    /// Works only for a rune that the list is showing: Single throws if a filter or the scroll
    /// position keeps it out. The two steps before give the list time to follow the last change.
    /// </summary>
    private static void Pick(Walk walk, UI_Rune window, int serial)
    {
        walk.Step(2);
        walk.Press(window.m_ListViewRune.Owner.GetAllBelow<UI_ItemSlotHolder>().Single(slot => slot.ItemData?.invenItemClient?.serial == serial).Owner.GetBelow<Button>()!);
    }

    /// <summary>
    /// Presses the slot on the relic that is open at the moment, so choose the relic first.
    /// </summary>
    private static void PutInto(Walk walk, Slot slot) => walk.Press(walk.Await<UI_RuneRelic>().Slots[(int)slot]);
}
