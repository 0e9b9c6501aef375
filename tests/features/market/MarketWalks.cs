/*
 * Plays the market screen through a real client against a test server, while a second, windowless
 * client named Bob acts as the other player. Each test hands a private method to Walk.Run, which
 * drives the screen by presses, waits and asserts. Market is the long tour: it lists with ListOre,
 * purchases with Buy, then collects, takes back and reads the history, each step resting on the
 * listings the one before left. MarketAgain checks the order and freshness of offers, and
 * GearWithStone the refusal of socketed gear. Walk.Keep records a named view along the way.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

public class MarketWalks
{
    private const int Ore = 180015;

    [Fact]
    public void A_player_lists_sells_buys_and_takes_back() => Walk.Run(Market);

    [Fact]
    public void The_cheapest_listings_are_seen_first_each_time() => Walk.Run(MarketAgain);

    [Fact]
    public void Gear_must_give_its_stones_back_before_it_can_be_listed() => Walk.Run(GearWithStone);

    private static void Market()
    {
        using var walk = Walk.InField(MarketTests.Trader with { Rewards = [Reward.Of(E_REWARD_TYPE.SAPPHIRE, 60), Reward.Of(E_REWARD_TYPE.ITEM, 100, Ore)] });
        using var other = new ThinClient();
        other.Play(walk.Server, MarketTests.Trader with { Serial = "Bob", Name = "Bob" });
        var market = walk.Open<UI_Market>(MainMenuListType.Market);
        walk.Keep("Open");

        walk.Press("SellTab");
        // The card with the register button appears only once an item is picked, so ore is
        // inspected when nothing is open yet. The tab changes that follow prove that the card
        // hides with the sale tab and comes back with it.
        if (!walk.Sees("m_MarketSaleRegisterButton"))
            Inspect(walk, Ore);
        walk.Press("BuyTab");
        Assert.False(walk.Sees("m_MarketSaleRegisterButton"));
        walk.Press("SellTab");
        Assert.True(walk.Sees("m_MarketSaleRegisterButton"));
        ListOre(walk, keep: true);
        ListOre(walk, keep: false);
        walk.StepSeconds(0.3);
        walk.Keep("TwoListed");
        // Two listings of ten pieces each leave 80 of the 100 ore, so listed goods are out of the
        // bag at once.
        Assert.Equal(80, UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItemCount(Ore));

        walk.Press("BuyTab");
        // Bob's purchase arrives while the buy tab is open, so the alarm has to appear away from
        // the player's own listings. The first of the two listings is sold; the second stays for
        // the take-back below.
        other.Ask<SC_MarketBuy>(new CS_MarketBuy { marketId = MarketManager.instance.OwnListings[0].MarketId });
        walk.Await<UI_Market_Alarm>();
        walk.StepSeconds(0.3);
        walk.Keep("Sold");
        walk.StepSeconds(3);
        Buy(walk, market.Owner.GetBelow<UI_Market_Purchase>()!);

        walk.Press("SellTab");
        walk.Keep("Listings");
        walk.Press("m_BalanceButton");
        walk.Keep("Income");
        walk.Press("m_SubmitButton");
        // A sold listing stays among the player's own until its income is collected, so the count
        // falls from two to one here and to zero only after the cancel.
        walk.Await(() => MarketManager.instance.OwnListings.Count == 1);
        walk.StepSeconds(0.3);
        walk.Keep("Paid");
        walk.StepSeconds(4);
        walk.Keep("Collected");
        walk.Press("m_CancelButton");
        walk.Press("m_uiButtonOk");
        walk.Await(() => MarketManager.instance.OwnListings.Count == 0);
        walk.StepSeconds(4);
        walk.Keep("TakenBack");

        // The reply that tells of an end may go with the line.
        ListOre(walk, keep: false);
        Assert.Single(MarketManager.instance.OwnListings);
        // The listing is removed on the server while the line is down, so no notice of it can
        // reach the client. An empty list afterwards shows that the client replaces its own
        // listings on reconnecting instead of keeping the old ones.
        walk.LoseConnection(meanwhile: () => walk.Server.Run(static world => world.State<MarketListings>().ById.Remove(MarketManager.instance.OwnListings[0].MarketId)));
        Assert.Empty(MarketManager.instance.OwnListings);

        walk.Press("HistoryTab");
        walk.Await(() => market.Owner.GetBelow<UI_Market_History>()!.m_MarketHistoryScrollView.ItemCount == 3);
        walk.Keep("History");

        // A question about a listing goes with the market.
        var question = UI_Market_Confirm_Popup.Ask(static () => { });
        ContentsSwitchManager.instance.OnSC_ContentsSwitchList(new() { switchList = [new() { contentsName = ContentsSwitchDefine.MarketStr, isOff = true }] });
        // Closing the market alone is not enough: a question left open would still offer to act on
        // a listing in a market that is switched off.
        walk.Await(() => !market.Exists() && !question.Exists());
    }

    private static void GearWithStone()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen with { Size = (1280, 720) });
        GrowthWalker bag = new(walk);
        // Forty axes, each with a stone in its first socket, give the list more entries than the
        // smaller window shows, which the resize check below needs.
        for (var i = 0; i < 40; i++)
            bag.Give(GrowthStock.SunAxe, change: static axe => axe with { soulStoneSocketArr = [5, 0, 0, 0, 0] });
        walk.Open<UI_Market>(MainMenuListType.Market);
        walk.Press("SellTab");
        Inspect(walk, GrowthStock.SunAxe);
        Assert.False(walk.Await<UI_ItemInfo_Popup>().m_MarketSaleRegisterButton.Interactable);
        walk.Press("UI_ItemInfo_Popup/Close");

        // A higher window has room for more rows.
        var list = walk.Await<UI_Market_Sale>().m_InventoryScrollView;
        var rows = list.Children.Count;
        walk.Display.Resize(1024, 768);
        walk.StepSeconds(0.5);
        Assert.True(list.Children.Count > rows);
        // The old row count is used as an index, so this presses the first slot beyond those that
        // existed before the resize. It proves that an added row is filled and answers a press,
        // which the count alone would not.
        walk.Press(list.GetItems<UI_ItemSlotHolder>()[rows]!);
        walk.Await<UI_ItemInfo_Popup>();
    }

    private static void Inspect(Walk walk, int item)
    {
        walk.StepSeconds(0.5);
        // Slots without an item have null data and are passed over by the null-conditional chain.
        // First throws when the item is not among the slots, so the item has to be within the
        // built rows.
        walk.Press(walk.Await<UI_Market_Sale>().m_InventoryScrollView.GetItems<UI_ItemSlotHolder>().First(holder => holder!.ItemData?.invenItemClient?.itemData.Index == item)!);
    }

    /// <summary>
    /// Lists ten ore at 25 each through the register window, and checks on the way which keys reach
    /// the window and which the hero behind it. It expects the sale tab to be open and ends with
    /// the result message closed, so it can be called again straight away.
    /// </summary>
    private static void ListOre(Walk walk, bool keep)
    {
        if (!walk.Sees("m_MarketSaleRegisterButton"))
            Inspect(walk, Ore);
        Keep("Card");
        walk.Press("m_MarketSaleRegisterButton");
        var popup = walk.Await<UI_Market_Register_Popup>();
        walk.Press("Take10");
        walk.Press("Key2");
        walk.Type("50");
        // The key 2 and the typed 50 make a price of 250, at which the submit button stays off.
        // Backspace takes the last digit and leaves 25, so ten pieces come to the 250 asserted
        // below.
        Assert.False(popup.m_SubmitButton.Interactable);

        // The hero behind it uses no skill.
        walk.Hold(Key.Digit5, static () => Assert.False(Input.Held(Key.Digit5)));
        walk.Press("Backspace");

        // He fights on where it has made room, and the price stays.
        popup.uiFrame.StepAside(true);
        walk.Hold(Key.Digit5, static () => Assert.True(Input.Held(Key.Digit5)));
        popup.uiFrame.StepAside(false);
        Assert.Equal(("250", "12"), (popup.m_TotalPriceText.Text, popup.m_CommissionText.Text));
        Keep("Price");
        // The first Enter opens the confirmation and the second accepts it. Keep between them lets
        // 0.4 seconds pass even when nothing is recorded, so the confirmation is there to take the
        // second key.
        walk.Press(Key.Enter);
        Keep("Confirm");
        walk.Press(Key.Enter);
        walk.Await<UI_BMessageBox>();

        // One Enter answers one window.
        Assert.False(PacketFlow.TryGetScreen<UI_Market_Confirm_Popup>(out _));
        walk.Press("m_uiButtonOk");

        // The wait runs whatever keep says, so both uses of ListOre have the same timing; only the
        // recording is left out.
        void Keep(string name)
        {
            walk.StepSeconds(0.4);
            if (keep)
                walk.Keep(name, "covered", "lies on");
        }
    }

    /// <summary>
    /// Walks the purchase tab from the type list down to a finished purchase. Waiting for the
    /// sapphires to reach zero ties it to the 60 that Market gives the player: change the amount
    /// there and this wait may never end.
    /// </summary>
    private static void Buy(Walk walk, UI_Market_Purchase purchase)
    {
        walk.Press(Walk.Row(purchase.m_TypeScrollView, 3));
        walk.StepSeconds(0.3);
        walk.Press(Walk.Row(purchase.m_NameScrollView, 1));
        walk.StepSeconds(0.3);
        walk.Keep("Sealed");
        walk.Press(Walk.Row(purchase.m_NameScrollView, 0));
        walk.StepSeconds(0.3);
        walk.Keep("Kinds");

        walk.Press(purchase.m_ItemScrollView.GetItems<UI_Market_Purchase_ItemSlot>()[0]!.m_ItemSlotHolder);
        var card = purchase.m_UIMarket.m_PopupPanelRight.GetBelow<UI_ItemInfo_Popup>()!;
        walk.Press("HistoryTab");
        // The item card belongs to the purchase tab: it hides with the tab and returns with it,
        // but picking another name closes it for good.
        Assert.False(card.Owner.Active);
        walk.Press("BuyTab");
        Assert.True(card.Owner.Active);
        walk.Press(Walk.Row(purchase.m_NameScrollView, 0));
        walk.StepSeconds(0.3);
        Assert.False(card.Owner.Active);

        // A card that was closed stays closed.
        walk.Press(purchase.m_ItemScrollView.GetItems<UI_Market_Purchase_ItemSlot>()[0]!.m_ItemSlotHolder);
        walk.Press(card.Owner.FindBelow("Close")!);
        walk.Press("HistoryTab");
        walk.Press("BuyTab");
        Assert.False(card.Owner.Active);

        // A player may change his mind before the first answer is there.
        var kinds = purchase.m_ItemScrollView.GetItems<UI_Market_Purchase_ItemSlot>();
        // The three calls run without a step between them, so the answer for kind 1 can only
        // arrive after kind 0 has been chosen. The list has to follow the last choice.
        kinds[1]!.RaiseClickSub();
        purchase.OnClick_MarketItemBoardBack();
        kinds[0]!.RaiseClickSub();
        walk.StepSeconds(1);
        walk.Keep("Offers");
        walk.Press(purchase.m_MarketItemScrollView.Owner.FindBelow("Buy")!);
        walk.Keep("Buy");
        walk.Press("m_SubmitButton");
        walk.Await(() => MarketManager.Sapphires == 0);
        walk.StepSeconds(0.3);
        walk.Keep("Bought");
        walk.StepSeconds(4);
    }

    private static void MarketAgain()
    {
        using var walk = Walk.InField(MarketTests.Trader);
        using var other = new ThinClient();
        other.Play(walk.Server, MarketTests.Trader with { Serial = "Bob", Name = "Bob" });
        var ore = walk.Server.Run(static world => world.Accounts.FindCharacter("Bob")!.State<Bag>().StackOf(Ore).itemSerial);
        for (var price = 10; price < 20; price++)
            other.Ask<SC_MarketSell>(new CS_MarketSell { itemSerial = ore, sellCount = 5, piecePrice = price });

        // At a price of 1 the player's own offer undercuts Bob's, which run from 10 to 19. That
        // puts it in row 0, where the check on buying one's own looks for it.
        MarketManager.instance.RequestSell(UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetStackableItem(Ore)!.serial, 5, 1);

        List<MarketManager.MarketItemViewData> offers = [];
        MarketManager.instance.OnMarketSearchResult += listings => offers = listings;
        var purchase = walk.Open<UI_Market>(MainMenuListType.Market).Owner.GetBelow<UI_Market_Purchase>()!;
        walk.Press(Walk.Row(purchase.m_TypeScrollView, 3));
        walk.StepSeconds(0.3);
        walk.Press(Walk.Row(purchase.m_NameScrollView, 0));
        walk.StepSeconds(0.3);
        ShowOre();
        walk.PointAt(purchase.m_MarketItemScrollView.Owner);
        walk.TurnWheel(-20);
        walk.StepSeconds(1);
        // Scrolling has to move row 0 out of sight first, otherwise finding it again after the
        // list is reopened would prove nothing.
        Assert.DoesNotContain(0, Shown());
        walk.Press("ListingsBack");
        walk.StepSeconds(0.3);
        ShowOre();
        Assert.Contains(0, Shown());

        // He cannot buy his own.
        Assert.Equal([false, true], new[] { 0, 1 }.Select(row => ((UI_Market_Purchase_MarketItemSlot)Walk.Row(purchase.m_MarketItemScrollView, row)).m_BuyButton.Interactable));

        // What somebody else has bought meanwhile leaves the list.
        var listed = purchase.m_MarketItemScrollView.ItemCount;
        Assert.Equal(E_RESULT.SUCCESSED, other.Ask<SC_MarketBuy>(new CS_MarketBuy { marketId = offers[1].MarketId }).eResult);
        // The row still shows an offer that is gone from the server, so the purchase ends in a
        // message box, and closing that must leave one row fewer.
        walk.Press(((UI_Market_Purchase_MarketItemSlot)Walk.Row(purchase.m_MarketItemScrollView, 1)).m_BuyButton);
        walk.Press("m_SubmitButton");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal(listed - 1, purchase.m_MarketItemScrollView.ItemCount);

        // And the number of its kind, which was counted before.
        walk.Press("ListingsBack");
        Assert.Equal(TextEnum.Exchange_UI_ExchangeCount.Text($"{listed - 1}"), OreKind().m_ExchangeVolumeText.Text);

        // Looks the kind up anew on each call, as slots may be filled differently after going
        // back. Single also fails if ore shows up as two kinds.
        UI_Market_Purchase_ItemSlot OreKind() =>
            purchase.m_ItemScrollView.GetItems<UI_Market_Purchase_ItemSlot>().Single(static kind => kind.Exists() && kind.m_ItemSlotHolder.ItemData?.invenItemClient?.itemData.Index == Ore)!;

        void ShowOre()
        {
            walk.Press(OreKind().Owner.FindBelow("Listings")!);
            walk.StepSeconds(1);
        }

        // Gives the data indexes of the live rows, not their places on the screen, so 0 stands for
        // the cheapest offer wherever the list is scrolled.
        int[] Shown() => [.. purchase.m_MarketItemScrollView.GetItems<ScrollViewSlot>().Where(static row => row.Exists() && row.IsLive).Select(row => purchase.m_MarketItemScrollView.GetDataIndexOf(row!))];
    }
}
