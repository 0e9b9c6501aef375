/*
 * Plays the shop's screens as a player would, against a game server that the same walk can reach
 * into. Each test hands one private method to Walk.Run; that method builds its walk with the
 * money, level and map it needs, presses its way through tabs, cards and popups, and keeps
 * pictures on the way. SelectTab, Card, Buy and BuyAndConfirm are the common path to a product,
 * and OpenCards sees the box screen through to its end. The steps of a walk build on each other:
 * balances and counts checked late are the sum of what was bought before, so a purchase added or
 * moved changes the numbers below it.
 */
using Engine;
using Server;
using Tests.Server;
using static Tests.Server.ShopTests;

namespace Tests;

public class ShopWalks
{
    /// <summary>
    /// Potion is the index of an item in the bag, while Potions, used with the cards, is the index
    /// of the product that sells it. The two are not interchangeable.
    /// </summary>
    private const int Potion = 3000400, TarskTown = 1002, Merchant = 120512, Healer = 120514;
    /// <summary>
    /// ShopBoxes divides a product's place in the list by this to get the row to scroll to, so it
    /// has to agree with the layout of the list.
    /// </summary>
    private const int CardsInRow = 4;
    private const uint GuardCostume = 730101, DawnMoonstone = 650011;

    /// <summary>
    /// Looked up anew at each use, so a check after a purchase reads the present balances and not
    /// those from the start of the walk.
    /// </summary>
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();

    [Fact]
    public void A_player_browses_and_buys_in_every_way() => Walk.Run(ShopBuying);

    [Fact]
    public void Boxes_fill_the_mileage_and_the_bonus_goals() => Walk.Run(ShopBoxes);

    [Fact]
    public void The_shop_tells_which_boxes_have_raised_chances() => Walk.Run(ShopRaisedChances);

    [Fact]
    public void Who_has_no_room_for_a_moonstone_is_offered_a_larger_bag_for_them() => Walk.Run(FullMoonstoneBag);

    [Fact]
    public void A_town_has_a_shared_stock_and_a_buff() => Walk.Run(ShopTown);

    /// <summary>
    /// The purse is followed from step to step. The character starts with 5 and the account with
    /// 200; the daily gift makes the 5 into 25, the bag takes 25 and 15, and the preset slot takes
    /// 100 more from the account, which leaves 0 and 85 when BeRefusedAndExchange begins.
    /// </summary>
    private static void ShopBuying()
    {
        using var walk = Walk.InField(new() { Level = 10, Gold = 200_000, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 5), Reward.Of(E_REWARD_TYPE.USER_CASH, 200)] });
        Assert.Equal(IndicatorState.Attention, IndicatorManager.ShopIndicatorInformation.IndicatorState);
        var shop = walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
        walk.StepSeconds(1);
        walk.Keep("Recommended");
        walk.Press(Walk.Row(shop.Owner.GetBelow<UI_Shop_Recommend>()!.m_ScrollView, 0));
        walk.Keep("Goods");

        // The contents of one product cover the magnifier of another. It counts as soon as they are gone, and twice is once.
        walk.Press(Card(walk, Potions).Owner.FindPath("Preview")!);
        walk.Press("m_txtPageCurrentTitle");
        // Taken by its place on the screen and clicked there, because the open preview may lie
        // over it. A press on the element itself would not show what a click at that spot does.
        var magnifier = Box.Of(Card(walk, DailyGift).Owner.FindPath("Preview")!);
        walk.Click(magnifier.ToScreen(magnifier.Rect.Center));
        walk.Click(magnifier.ToScreen(magnifier.Rect.Center));
        walk.StepSeconds(1.5);
        walk.Keep("Preview");
        var preview = Loaded.First<UI_ShopPreviewTooltip>()!;
        // A reward inside the preview opens a popup of its own. Escape must close only that one,
        // which is why the preview is checked to be live afterwards.
        walk.Press(preview.m_ItemScrollViewTemplate.Owner.GetBelow<UI_ShopRewardSlot>()!);
        walk.Await<UI_RewardPopup>();
        walk.Press(Key.Escape);
        Assert.True(preview.IsLive);

        // It does not stay behind when the list moves on.
        walk.PointAt(Card(walk, Potions).Owner.FindPath("Preview")!);
        walk.TurnWheel(-1);
        walk.Step(2);
        Assert.False(UIManager.instance.Get<UI_ShopPreviewTooltip>().Exists());
        walk.TurnWheel(1);
        walk.Press(Card(walk, DailyGift).Owner.FindPath("Preview")!);

        // Who has looked at what it holds buys it with one press.
        Buy(walk, DailyGift);
        Assert.False(UIManager.instance.Get<UI_ShopPreviewTooltip>().Exists());
        // 5 from the start and 20 from the gift. The bag's split price in ExpandBagWithAccountCash
        // counts on exactly these 25.
        walk.Await(() => Account.SelectedCharacterCash == 25);
        // The two checks belong together: nothing free is left in the category now, yet a positive
        // wait remains, after which the gift is to be had again.
        Assert.False(IndicatorManager.ShopIndicatorInformation.HasFreeItemInCategory(ShopCategoryTypes.Etc, -1));
        Assert.True(ShopIndicatorInformation.WaitFor(ShopProductDataTable.instance.GetData(DailyGift)!) > 0, "The red dot does not come back tomorrow.");

        BuyPotions(walk);
        ExpandBagWithAccountCash(walk);
        Buy(walk, PresetSlot);
        walk.Keep("FixedAmount");
        // The slot is sold in a fixed amount, so two popups follow each other: the one with the
        // amount, then the question about the price.
        walk.Press(walk.Await<UI_BuyItemAmountFixPopup>().m_BuyButton);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        walk.Await(() => PresetHandler.CurrentPresetCount == 3);
        walk.StepSeconds(3);
        walk.Keep("Bought");

        BeRefusedAndExchange(walk, shop);
        walk.Press("Coupon");
        walk.Press(walk.Await<UI_BMessageBox_Coupon>().m_uiTextCoupon);
        walk.Type("welcome");
        walk.PressTwice(walk.Find(TextEnum.MSG_COMMON_02.Text()));
        walk.Await(() => walk.Sees(TextEnum.COUPON_CORRECT.Text()), seconds: 5);
        // The confirmation was pressed twice. The short wait leaves time for an answer to a second
        // request, which would show up as the message about a used coupon.
        walk.StepSeconds(0.2);
        Assert.False(walk.Sees(TextEnum.USED_COUPON.Text()));
        walk.Press(Key.Escape);
        walk.StepSeconds(3);
        walk.Press("Law");
        walk.Await<UI_ShopPaymentAct_Popup>();
        walk.Keep("Law");
        walk.Press(Key.Escape);

        SelectTab(walk, shop, ShopCategoryTypes.Costume);
        walk.Keep("Costumes");
        BuyAndConfirm(walk, GuardCostume);
        walk.StepSeconds(4);
        walk.Keep("OwnedCostume");
        // Owning the costume does not bar a second purchase: the question still comes. Escape
        // leaves it unanswered, so nothing is paid here.
        Buy(walk, GuardCostume);
        walk.Await<UI_Purchase_Popup>();
        walk.Keep("SecondCostume");
        walk.Press(Key.Escape);
        walk.Press(Card(walk, 280402).Owner.FindPath("Preview")!);
        walk.Await<UI_CharacterInfo_Preview>();
        walk.StepSeconds(1);
        walk.Keep("TryOn");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        SelectTab(walk, shop, ShopCategoryTypes.Gold);
        walk.Keep("Gold");
        SelectTab(walk, shop, ShopCategoryTypes.Etc);
        BuyAndConfirm(walk, NewcomersSet);
        // The card itself has to vanish. FindCard is asked directly, since Card would wait for the
        // very thing that should be gone.
        walk.Await(static () => !FindCard(NewcomersSet).Exists(), "the end of what is sold once", seconds: 5);
        SelectTab(walk, shop, ShopCategoryTypes.Guild);
        walk.Press(Key.Escape);
        walk.Await(() => !shop.Exists());
        // Closing the shop has to give the camera back, or the hero would stand in a field whose
        // view no longer answers.
        Assert.True(CameraController.instance.Enabled);
        walk.StepSeconds(1);
        OpenEveryShortcut(walk);
    }

    /// <summary>
    /// Buys one less than the most that is offered: Most and then Minus give 999. The bag gains
    /// those and 100 more, while only 999 * 20 = 19,980 gold is paid, which leaves 180,020.
    /// </summary>
    private static void BuyPotions(Walk walk)
    {
        var held = Inventory.GetStackableItemCount(Potion);
        Buy(walk, Potions);
        var popup = walk.Await<UI_BuyItemAmountManualPopup>();
        walk.Hold("Plus", 1.5);
        // Holding the button has to repeat its step. A single step would stay below 5, and the
        // upper bound catches a repetition that runs away.
        Assert.InRange(popup.m_CountSlider.Value, 5, 100);
        walk.Press("Most");
        walk.Press("Minus");
        walk.Keep("ChosenAmount");
        walk.Press(Key.Enter);
        walk.Await(() => Inventory.GetStackableItemCount(Potion) == held + 999 + 100, seconds: 5);
        Assert.Equal(200_000 - 999 * 20, Account.SelectedRealm!.Coin);
    }

    /// <summary>
    /// Needs the 25 that the daily gift left on the character. The price of 40 takes these first
    /// and the remaining 15 from the account, so 200 becomes 185.
    /// </summary>
    private static void ExpandBagWithAccountCash(Walk walk)
    {
        Buy(walk, BagSlots);
        var popup = walk.Await<UI_BuyItemAmountManualPopup>();
        for (var more = 0; more < 3; more++)
            walk.Press("Plus");

        // A double click on it only opens the question, whose button lies below the pointer.
        walk.PointAt(popup.m_BuyButton.Owner);
        // Both clicks go to this fixed point. If the second one reached the question's own button,
        // the purchase would be made before its price could be checked.
        var upperHalf = Input.Mouse + new System.Numerics.Vector2(0, 12);
        walk.Click(upperHalf);
        walk.Click(upperHalf);
        var question = walk.Await<UI_Purchase_Popup>();
        Assert.Equal(("25", "15"), (question.m_PriceText.Text, question.m_ExtraPriceText.Text));
        walk.Keep("SplitCash");
        walk.Press(question.m_BuyButton);
        walk.StepSeconds(3);
        walk.Keep("LargerBag");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal((120, 185), (Inventory.Size(InventoryOfCharacter.Bag.item), Account.SelectedRealm!.UserCash));
    }

    /// <summary>
    /// Tries what the player can't pay for, then follows the offer that comes instead. It relies on
    /// the purchases before it: 200 - 15 - 100 = 85 on the account and 180,020 gold.
    /// </summary>
    private static void BeRefusedAndExchange(Walk walk, UI_Shop shop)
    {
        var purchases = 0;
        // Added before the attempt, so that a purchase completed in spite of the refusal would be
        // counted. The count is read before the exchange below, which does complete.
        PacketFlow_Shop.OnItemPurchaseCompleted.Add(_ => purchases++);
        SelectTab(walk, shop, ShopCategoryTypes.Costume);
        BuyAndConfirm(walk, Wings);
        var offer = walk.Await<UI_BMessageBox>();
        walk.Keep("TooExpensive");
        Assert.Equal((0, 85, 200_000 - 999 * 20), (purchases, Account.SelectedRealm!.UserCash, Account.SelectedRealm.Coin));
        walk.Press(offer.m_uiButtonOk);

        // Accepting the offer changes the tab by itself. The next card belongs to that tab, so it
        // can't be looked for until the change is through.
        walk.Await(() => shop.CurrentTab!.CategoryType == ShopCategoryTypes.Diamond, seconds: 5);
        BuyAndConfirm(walk, RubyExchange);
        walk.Await(() => Card(walk, RubyExchange).m_BuyButton.NormalButton.PriceText.Text == "30,000", seconds: 5);
        walk.StepSeconds(3);
        walk.Keep("Gems");
    }

    /// <summary>Each shortcut of another screen opens a popup, or says why nothing more can be bought.</summary>
    private static void OpenEveryShortcut(Walk walk)
    {
        // Runs over the enumeration and not over a fixed list, so a new key with a row in the
        // table is tried too. Keys without a row are left out.
        foreach (var key in Enum.GetValues<ShopItemKey>().Where(static key => ShopItemKeyDataTable.instance.GetData(key) is not null))
        {
            ShopManager.instance.ShowBuyPopup(key, isShowShortage: true);
            // The daily dungeon's ticket is the one that answers with a plain message. The other
            // keys have to open a popup with an amount.
            UIPopup popup = key == ShopItemKey.BuyTicketDailyDungeon ? walk.Await<UI_BMessageBox>() : walk.Await<UI_BuyItemAmountPopupBase>();
            if (key is ShopItemKey.BuyGold or ShopItemKey.BuyTicketDungeon)
                walk.Keep(key.ToString());
            walk.Press(Key.Escape);
            // The next round waits for the same kind of popup. Without this it could find the old
            // one, still closing, and press Escape on that.
            walk.Await(() => !popup.Exists());
        }
    }

    /// <summary>
    /// Begins with an event running on the server and compares a box that has raised chances with
    /// one that has not. Then it ends the event under the open shop, and the marks on card and tab
    /// must go without the shop being reopened.
    /// </summary>
    private static void ShopRaisedChances()
    {
        using var walk = Walk.InField(new() { Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 30)] }, new() { BonusEvents = [RaisedChances] });
        walk.NotesScreens = false;
        var shop = walk.Open<UI_Shop>(MainMenuListType.Shop);
        SelectTab(walk, shop, ShopCategoryTypes.Equip);
        Assert.Equal((true, false), (Card(walk, OneBox).m_EventBubble!.Active, Card(walk, LordsBox).m_EventBubble!.Active));
        walk.Keep("Boxes");
        Buy(walk, OneBox);
        Assert.True(walk.Await<UI_Purchase_Popup>().m_eventPopup.Active);
        walk.StepSeconds(1.2);
        walk.Keep("Buying");
        walk.Press(Key.Escape);

        Assert.True(IsMarked());
        // An empty event message is given straight to the client's handler, which leaves it with
        // no event. The server is not involved and its own event is untouched.
        UserDataStorage.InGameEventInfo.Value.OnRecv_Event(new());
        walk.StepSeconds(1.2);
        Assert.False(IsMarked() || Card(walk, OneBox).m_EventBubble!.Active || Card(walk, OneBox).m_TagImage.Owner.Active);
        walk.Keep("Ended");

        // Looks at the tabs' buttons, not at the cards. One visible mark on any tab is enough, so
        // the check after the end proves that none is left.
        bool IsMarked() => shop.m_uiTab.GetButtons<UI_TabButton_Dynamic>().Any(static tab => tab.m_imgEventShop is var mark && mark.Exists() && mark.Owner.Active);
    }

    private static void ShopBoxes()
    {
        using var walk = Walk.InField(new() { Level = 19, Gold = 10_000, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 2000)] });
        // Set on the server before the shop is opened. The two purchases of ten boxes below then
        // end with the track at exactly 0, which a different start would upset.
        walk.Server.Run(world => world.Players[0].Character.State<MileageTracks>()[Track] = 40);
        var shop = walk.Open<UI_Shop>(MainMenuListType.Shop);
        SelectTab(walk, shop, ShopCategoryTypes.Etc);
        var goods = ShopManager.instance.GetItems(shop.CurrentTab!, createCopy: false).Rows;
        // Cards are found only among those the list has built, so the product is scrolled into
        // view first. With four cards in a row, the product at place 9 is in row 9 / 4 = 2,
        // counted from 0. Single fails at once if the product is missing or listed twice.
        shop.Owner.GetAllBelow<UI_Shop_List>().Single(static list => list.IsLive).m_ScrollView
            .Ensure(goods.Index().Single(static row => row.Item.ProductIndex == DawnMoonstone).Index / CardsInRow, false);
        walk.Step(2);
        BuyAndConfirm(walk, DawnMoonstone);
        OpenCards(walk, "Moonstone");

        SelectTab(walk, shop, ShopCategoryTypes.Equip);
        Buy(walk, FreeBox);
        walk.Await<UI_BoxOpen>(static screen => screen.m_openAllButton.IsLive);
        // Escape does not end the screen here: OpenCards finds it still active and goes on from
        // whichever button is showing.
        walk.Press(Key.Escape);
        OpenCards(walk, "FreeBox");
        // The card is still found under FreeBox, because FindCard goes by the original item. What
        // it displays is another product once the free one has been taken.
        Assert.Equal(280102u, Card(walk, FreeBox).m_DisplayItem!.ProductIndex);

        Buy(walk, TenBoxes);
        walk.StepSeconds(1.2);
        walk.Keep("Mileage");
        walk.Press("m_ViewMileageButton");
        walk.Keep("Tier");
        walk.StepSeconds(0.5);
        walk.Press(Key.Enter);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        OpenCards(walk, "Eleven");
        walk.Keep("Boxes");
        BuyAndConfirm(walk, TenBoxes);
        OpenCards(walk, "TierReward");
        Assert.Equal(0, UserDataStorage.MileageInfo.Value.GetMileage(Track));
        walk.Keep("BoxesAgain");

        SelectTab(walk, shop, (ShopCategoryTypes)14);
        walk.Press("Buy");
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
        // With buyAgain the box screen stays open and the next purchase is already confirmed on
        // return. The following call therefore opens its cards without a new press in the shop.
        OpenCards(walk, "Step1", buyAgain: true);
        OpenCards(walk, "Step2");
        Assert.Equal(20, Inventory.GetStackableItemCount(520001));
        // An exact sum: 2000 - 630 = 1370. It also shows that OpenCards has put back the balance
        // it replaced for its check of the price's color.
        Assert.Equal(2000 - 600 - 10 - 20, Account.SelectedCharacterCash);
        walk.StepSeconds(4);
        walk.Keep("BonusReward");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Bonus");

        // The first of three, by a server whose clock is a little ahead, leaves two to buy at once.
        ShopManager.instance.SetPurchaseLimitInfo(new() { productIndex = ThreeADay, purchaseCount = 1, lastPurchaseEpochTime = walk.Server.Run(static world => world.Clock.Epoch) + 2 });
        Assert.True(ShopManager.instance.IsPurchasableNow(ThreeADay));

        // Only a message to the client: the server's own record of purchases is not touched. It
        // reports ten purchases of the step box made at this moment, so that the tab can be seen
        // sold out without buying them.
        walk.Server.Run(world => world.Players[0].Send(new SC_ShopPurchaseLimitList
        {
            count = 1,
            purchaseLimits = [new() { productIndex = StepBox, purchaseCount = 10, lastPurchaseEpochTime = ServerClock.ToEpoch(world.Clock.Now) }],
        }));
        walk.StepSeconds(1);
        // Going to another tab and back has the list shown again with the limits just received.
        SelectTab(walk, shop, ShopCategoryTypes.Gold);
        SelectTab(walk, shop, (ShopCategoryTypes)14);
        walk.Keep("BonusSoldOut");

        // Its banner stays when the tab is hidden.
        for (var page = 0; page < 2; page++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
        var banners = walk.Open<UI_Shop>(MainMenuListType.Shop).Owner.GetBelow<UI_Shop_Recommend>()!.m_ScrollView;
        banners.Ensure(banners.ItemCount - 1, false);
        walk.Step(2);
        walk.Press(Walk.Row(banners, banners.ItemCount - 1));
        Assert.Equal(TextEnum.ShopManager_17005314.Text(), walk.Await<UI_BMessageBox>().m_uiTextContents.Text);

        // He has fallen before the answer came: no cards are shown, and nothing waits for their end.
        walk.Server.Run(static world => world.Get<Vitals>().Hurt(world.Players[0].Actor!, world.Players[0].Actor!, uint.MaxValue, isShown: false));
        // The defeat has to be on the screen before the purchase is sent, or the answer would find
        // the hero still standing. The packet is sent directly, since the result popup is now in
        // front.
        walk.Await<UI_GameResult_Popup>();
        PacketFlow_Shop.Send_CS_ShopBuyProduct(DawnMoonstone, 1, Account.SelectedCharacterNumber, 0);
        // The lock is lifted when the answer has been dealt with. Only then does it mean anything
        // that the director is not running.
        walk.Await(static () => !PacketLock<CS_ShopBuyProduct>.IsLock, seconds: 3);
        Assert.False(BoxOpenDirector.IsRunning);
    }

    private static void FullMoonstoneBag()
    {
        // Inside this method BagSlots is the product that enlarges the moonstone bag. It hides the
        // BagSlots that ExpandBagWithAccountCash buys.
        const int Dawn = 6501001, BagSlots = 650013;

        // The 100 moonstones fill their bag, so the purchase below has to end in the offer of more
        // room and not in a question about the price.
        using var walk = Walk.InField(new() { Level = 20, Gold = 10_000, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 100, Dawn)] }, WalkSetup.Unseen);
        ShopManager.instance.Purchase(DawnMoonstone);
        var offer = walk.Await<UI_BuyItemAmountPopupBase>();
        Assert.Contains(ShopProductDataTable.instance.GetData(BagSlots)!.Name, offer.m_Title.Text, StringComparison.Ordinal);
        Assert.Equal(TextEnum.MailManager_100125.Text(), offer.m_ShortageMessage.Text);
        walk.Press(Key.Escape);

        // Nor does he buy more potions than he can carry.
        var room = ItemDataTable.instance.GetItemFromPool(Potion).MaxStack - Inventory.GetStackableItemCount(Potion);
        // Leaves room for exactly two. If a stack holds 1000 and he has 100, the room is 900, he
        // is given 898, and the slider may go no further than 2.
        walk.Server.Run(world => world.GrantAndTell(world.Players[0], E_REWARD_WHY.NONE, Reward.Of(E_REWARD_TYPE.ITEM, room - 2, Potion)));
        walk.StepSeconds(0.5);
        ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyPotionHP, isShowShortage: false);
        Assert.Equal(2, walk.Await<UI_BuyItemAmountManualPopup>().m_CountSlider.Max);
    }

    /// <summary>
    /// Sees one opening of boxes through: turns the cards, waits for the end and keeps a picture.
    /// Normally it closes the screen. With buyAgain it buys the same again from there and leaves
    /// the screen open, so the caller must call it once more.
    /// </summary>
    private static void OpenCards(Walk walk, string picture, bool buyAgain = false)
    {
        var screen = walk.Await<UI_BoxOpen>(static screen => screen.Owner.Active);
        // The button is not there on every visit, for instance when the cards have been opened
        // already, so its absence is no failure.
        if (screen.m_openAllButton.Owner.Active)
            walk.Press(screen.m_openAllButton);
        // The screen ends with one of two close buttons, beside the button to buy again or alone
        // in the center. Either one tells that the last card is open.
        walk.Await(() => screen.m_closeButton.Owner.Active || screen.m_CloseButtonOnCenterPosition.Owner.Active, seconds: 30);
        walk.StepSeconds(1.2);
        walk.Keep(picture);
        if (buyAgain)
        {
            walk.AssertFollows(CurrencyType.CharacterCash, () => screen.m_PriceText.Color);

            // Diamonds pay for what the rubies do not.
            var (affordable, rubies) = (screen.m_PriceText.Color, Account.SelectedCharacterCash);
            // With no rubies and 500 diamonds the price must keep the color of an affordable one.
            // Only the client's figures are changed, and they are put back below because the
            // purchase and the caller's final sum count on them.
            Account.SetCurrencies((CurrencyType.CharacterCash, 0), (CurrencyType.UserCashFree, 500));
            walk.Step();
            Assert.Equal(affordable, screen.m_PriceText.Color);
            Account.SetCurrencies((CurrencyType.CharacterCash, rubies), (CurrencyType.UserCashFree, 0));

            // What came out is offered to the hero, whether he gets another box or not.
            EquipDirectlyManager.instance.ClearCandidates();
            walk.Press(screen.m_buyAgainButton);
            walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
            // The candidates were cleared just before the purchase, so whatever is found here was
            // offered because of it and is not left from earlier boxes.
            Assert.NotEqual(E_ITEM_SUB_TYPE.NONE, EquipDirectlyManager.instance.GetCandidateSubType());
            return;
        }
        walk.Press(screen.m_closeButton.Owner.Active ? screen.m_closeButton : screen.m_CloseButtonOnCenterPosition);
        walk.StepSeconds(2);
    }

    /// <summary>
    /// Two players share the stock of one town: the walk buys through the screens, Bob through bare
    /// packets. The order matters, because the buff needs a rest in town and the restocking at the
    /// end moves the clock by hours.
    /// </summary>
    private static void ShopTown()
    {
        using var walk = Walk.InField(new() { Gold = 100_000, Map = TarskTown });
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "Bob", Name = "Bob", Gold = 100_000, Map = TarskTown });
        TalkWalks.TalkTo(walk, Merchant);
        walk.Await<UI_Town_Shop>();
        walk.StepSeconds(1);
        BuyAndConfirm(walk, TownOre);
        walk.Await(() => ShopManager.instance.GetChennelPurchaseBuyCountForLimit(TownOre) == 1, seconds: 5);
        Assert.Equal(E_RESULT.SUCCESSED, Order(other, walk.Server, "Bob", TownOre).eResult);
        // Longer frames make the wait of up to 35 seconds cheap. The count must reach 2, his own
        // purchase and Bob's, without anything being pressed. The usual frame is set again before
        // the picture.
        walk.Frame = 0.2;
        walk.Await(() => ShopManager.instance.GetChennelPurchaseBuyCountForLimit(TownOre) == 2, seconds: 35);
        walk.Frame = 1 / 30.0;
        walk.Keep("Stock");
        walk.Press(Key.Escape);
        // The town's goods are forgotten when its shop closes, so the later visit in
        // SellOutAndRestock has to fetch them anew.
        walk.Await(() => !ShopManager.instance.IsHaveTownProductData(), seconds: 5);

        walk.Server.Advance(TimeSpan.FromMinutes(5));
        walk.Await(() => SceneManager.instance.IsHaveTownReward, seconds: 5);
        walk.StepSeconds(1);
        walk.Keep("Rested");
        TalkWalks.TalkTo(walk, Healer);
        walk.Await(() => !SceneManager.instance.IsHaveTownReward, seconds: 20);
        walk.StepSeconds(0.5);
        walk.Keep("Blessed");
        walk.StepSeconds(3);
        RateTheGame(walk);
        SellOutAndRestock(walk);
    }

    /// <summary>
    /// Holds only for a clock between 11 and 16 o'clock. From noon, 13 hours lead to 1 o'clock,
    /// past midnight but before five, and the scroll must still be missing; 5 more lead to 6
    /// o'clock, and it must be back.
    /// </summary>
    private static void SellOutAndRestock(Walk walk)
    {
        TalkWalks.TalkTo(walk, Merchant);
        BuyAndConfirm(walk, TownScroll);
        walk.Await(static () => !FindCard(TownScroll).Exists(), "the end of the player's share", seconds: 5);

        // The day begins at midnight, the limit at five.
        walk.Server.Advance(TimeSpan.FromHours(13));
        walk.StepSeconds(1);
        Assert.False(FindCard(TownScroll).Exists());
        walk.Server.Advance(TimeSpan.FromHours(5));
        walk.Await(static () => FindCard(TownScroll).Exists(), "the new stock", seconds: 5);
        walk.Keep("Restocked");
    }

    /// <summary>
    /// The way out to the review page must stop automatic play, and the way back must resume it.
    /// The browser is replaced by one that does nothing, so no page is opened by the test.
    /// </summary>
    private static void RateTheGame(Walk walk)
    {
        var playType = UserDataStorage.BattleInfo.PlayType;
        (Platform.Browser, playType.Value) = (static _ => { }, BattlePlayType.Auto);
        UtilCode.OpenReview();
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal((true, BattlePlayType.Manual), (Configuration.ReviewShowed, playType.Value));
        walk.StepSeconds(0.5);
        UtilCode.CheckReviewBack();
        walk.Await<UI_BMessageBox>();
        walk.Press(Key.Escape);
        Assert.Equal(BattlePlayType.Auto, playType.Value);
    }

    /// <summary>
    /// Waits until the shop is built, because the buttons do not have to exist before that. The
    /// table turns the category into the button's place, and two steps let the new list appear.
    /// </summary>
    internal static void SelectTab(Walk walk, UI_Shop shop, ShopCategoryTypes category)
    {
        walk.Await(() => UI_Shop.IsInitShopUI);
        walk.Press(shop.m_uiTab.TabButtonList[ShopDisplayTabDataTable.instance.GetIndexByCategoryType(category)]);
        walk.Step(2);
    }

    /// <summary>
    /// The way to a card that should be there: waits up to five seconds and names the product if it
    /// fails. It does not scroll, so a card far down the list has to be brought into view first.
    /// </summary>
    private static UI_ShopDisplaySlot Card(Walk walk, uint product)
    {
        walk.Await(() => FindCard(product).Exists(), $"the card of {product}", seconds: 5);
        return FindCard(product)!;
    }

    /// <summary>
    /// Gives null when no slot shows the product, which the waits for a vanished card rely on. A
    /// slot without an item never matches.
    /// </summary>
    internal static UI_ShopDisplaySlot? FindCard(uint product) =>
        UIManager.instance.Owner.GetAllBelow<UI_ShopDisplaySlot>().FirstOrDefault(card => card.m_OriginalItem?.ProductIndex == product);

    /// <summary>
    /// Presses the card and no more. What follows depends on the product: a popup for the amount, a
    /// question, or the purchase itself as with the daily gift.
    /// </summary>
    private static void Buy(Walk walk, uint product) => walk.Press(Card(walk, product).m_BaseButton!);

    /// <summary>
    /// Only for products whose card leads straight to the question about the price. Those that ask
    /// for an amount first need the steps in between, as in BuyPotions.
    /// </summary>
    internal static void BuyAndConfirm(Walk walk, uint product)
    {
        Buy(walk, product);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
    }
}
