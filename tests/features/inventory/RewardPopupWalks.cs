/*
 * Shows reward popups, notices and the currency bar in a running client and checks what they
 * display, when they close and what a click does afterwards. Each fact gives one private scenario
 * to Walk.Run. Most popups are opened directly with made-up rewards, so the server grants nothing
 * here. Rewards is one long walk in which each part has to leave the screen clear for the next;
 * time passes only through the walk's steps, so the waits decide what is still open.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;

namespace Tests;

/// <summary>Rewards and currencies as the player sees them.</summary>
public class RewardPopupWalks
{
    private const int StarterPackage = 440001, StarterBox = 180021;

    [Fact]
    public void A_package_opens_into_its_entries_and_a_grant_calls_back_once() => Walk.Run(Rewards);

    [Fact]
    public void The_top_bar_cuts_a_large_amount_and_forgets_it_with_its_currency() => Walk.Run(Currencies);

    [Fact]
    public void A_notice_about_an_item_goes_by_itself() => Walk.Run(ItemNotice);

    private static void ItemNotice()
    {
        using var walk = Walk.InField(new(), WalkSetup.Unseen);
        // Together the two waits frame the closing: still there after 1.8 seconds, gone after 2.2.
        var notice = UI_BMessageBox_ItemReward.Show(EtcItemClient.Create("Gold", "Item_Gold", 1, 5, false), "Sold");
        walk.StepSeconds(1.8);
        Assert.True(notice.Exists());
        walk.StepSeconds(0.4);
        Assert.False(notice.Exists());
    }

    private static void Rewards()
    {
        using var walk = Walk.InField(new());
        UIManager.instance.New<UI_ServerRecommendReward_Popup>().InitRecommandRealmPopup(StarterPackage, SystemDefine.RealmID.Realm1);
        walk.StepSeconds(0.3);
        walk.Keep("Recommended", "covered", "lies on");
        walk.Press(Key.Escape);

        var package = RewardItem.CreateRewardItem(new RewardInformation(E_REWARD_TYPE.PACKAGE, StarterPackage, 1), SystemDefine.CharacterID.Warrior);
        // A package must open as a list of its entries, not as the popup for a single reward.
        var list = Assert.IsType<UI_RewardPopupDetail>(UI_RewardPopupUtility.ShowPopup(package, 0, true, null));
        walk.StepSeconds(0.3);
        walk.Press(list.lstReward.Owner.GetBelow<UI_ItemSlotEx>()!.Owner);
        var single = walk.Await<UI_RewardPopup>();
        walk.Keep("Entry", "covered", "lies on");
        // With two popups on top of each other, one Escape may close only the upper one; the list
        // is closed by the second.
        walk.Press(Key.Escape);
        walk.Await(() => !single.Exists(), "the entry to close");
        walk.Press(Key.Escape);
        walk.Await(() => !list.Exists(), "the list to close");

        // Made with serial 0 instead of being taken from the bag; the popup has to list the
        // contents from the item's kind alone.
        var box = UI_RewardPopup.Show(InvenItemClient.Create(StarterBox, serial: 0), true, null)!;
        walk.StepSeconds(0.3);
        Assert.NotEmpty(box.Owner.GetBelow<UI_RewardPopupDetail>()!.Owner.GetAllBelow<UI_ItemSlotEx>());
        walk.Keep("Box", "covered", "lies on");
        box.Close();

        // There is nothing more to say of these.
        foreach (var (type, index) in new[] { (E_REWARD_TYPE.TICKET, (int)E_TICKET_TYPE.WEEKDAY_DUNGEON_TODAY), (E_REWARD_TYPE.PET_INVEN_SLOT, 0) })
        {
            var plain = UI_RewardPopup.Show(RewardItem.CreateRewardItem(type, index, 1, characterIndex: 0, isUnique: false), true, null)!;
            Assert.False(plain.ItemInfoPopup!.m_InfoEtc.Active);
            plain.Close();
        }

        // Each callback adds its digit, so the string shows order and number of the calls at once.
        var calls = "";
        var gold = new RewardToInvenResult { rewardInvenWithoutItemArr = [new() { type = E_REWARD_TYPE.COIN, amount = 12_500 }] };
        // An empty result shows nothing: the method returns false but still calls back, or a
        // caller waiting for it would hang.
        Assert.False(UI_RewardItem_Popup.DisplayReward(new(), 0, () => calls += "0"));
        UI_RewardItem_Popup.DisplayReward(gold, 0, () => calls += "1");
        UI_RewardItem_Popup.DisplayReward(gold, 0, () => calls += "2");
        walk.StepSeconds(0.4);
        walk.Keep("Received", "covered", "lies on");
        // The second grant waits behind the first, so "2" is missing after 0.4 seconds and there
        // two seconds later, and no digit appears twice.
        Assert.Equal("01", calls);
        walk.StepSeconds(2);
        Assert.Equal("012", calls);

        var titled = UIManager.instance.Open<UI_RewardsPopup>();
        List<RewardInformation> coins = [new(E_REWARD_TYPE.COIN, 0, 500)];
        titled.UpdateView(coins, "", "", "Icon_Achievement_Guild", playTime: 0);
        // The second update replaces icon and closing time of the first: an empty icon name falls
        // back to the box, and the popup now goes after one second.
        titled.UpdateView(coins, "", "", "", playTime: 1);
        Assert.Equal("Icon_ItemBox_Reward", titled.m_ImageIcon.Sprite!.Name);
        walk.StepSeconds(1.5);
        // Closed may mean destroyed or only switched off, so both count.
        Assert.False(titled.Exists() && titled.Owner.Active);

        // A press comes too late for what closes by itself, also if the player has asked for it.
        titled = UIManager.instance.Open<UI_RewardsPopup>();
        using (Intent.User.Resume())
            titled.UpdateView(coins, "", "", "", playTime: 1.5f);
        walk.Await(() => !titled.Exists() || !titled.Owner.Active, seconds: 3);
        // Clicks in the very moment of closing; such a press was meant for the popup and must not
        // send the player walking.
        Assert.False(WalksToClick());
        walk.StepSeconds(1);

        // So does one on a slow machine that is older than the picture without it.
        var (input, frame) = (walk.Display.Next, walk.Frame);
        (walk.Frame, input.Mouse) = (1.2, Camera.Main!.WorldToScreen(walk.Player.Owner.Position + new Vector3(2, 0, -3)).AsVector2());
        titled = UIManager.instance.Open<UI_RewardsPopup>();
        titled.UpdateView(coins, "", "", "", playTime: 1.5f);
        walk.Await(() => !titled.Exists() || !titled.Owner.Active, seconds: 30);
        // The button is held for exactly one step, with the mouse already on the ground beside the
        // player, so the press falls into the first long frame after the closing.
        input.ButtonsDown = MouseButtons.Left;
        walk.Step();
        input.ButtonsDown = MouseButtons.None;
        walk.Step();
        Assert.False(IsWalking());
        walk.Frame = frame;
        walk.StepSeconds(1);

        // Whoever taps it away may press at once what lies behind it.
        titled = UIManager.instance.Open<UI_RewardsPopup>();
        // With a play time of 0 the popup does not go by itself; it must still be there for the
        // tap 1.5 seconds later.
        titled.UpdateView(coins, "", "", "", playTime: 0);
        walk.StepSeconds(1.5);
        walk.Click(Box.Of(titled.m_TitleText.Owner).ToScreen(default));
        walk.Await(() => !titled.Exists() || !titled.Owner.Active, seconds: 2);
        // The same click as before now has to work, which also proves that the spot can be walked
        // to and the earlier refusals were real.
        Assert.True(WalksToClick());

        bool WalksToClick()
        {
            // The target is measured from where the player stands now, so it is never the spot
            // already reached.
            walk.Click(walk.Player.Owner.Position + new Vector3(2, 0, -3));
            walk.Step();
            return IsWalking();
        }

        // Without a current player the answer is false.
        static bool IsWalking() => PlayerController.TryGetCurrent(out var player) && player.IsWalkingToClick;
    }

    private static void Currencies()
    {
        using var walk = Walk.InField(new(), WalkSetup.Unseen);
        walk.Press("Inventory");
        walk.Await<UI_CharacterInfo>();
        var strip = UIManager.instance.uiGameSystemTopBar.currencyCollection!;
        Assert.NotEmpty(strip.m_currencyWidgets.Single(static widget => widget.Type == CurrencyType.Gold).m_count.Text);

        var first = strip.m_currencyWidgets[0];
        strip.UpdateCurrencyOrder([CurrencyType.Gold]);
        // The bar stops at 99,999,999 and adds a plus, while the tooltip keeps the full
        // 123,456,789.
        first.UpdateInfo(123_456_789, CurrencyWidget.UNLIMITED);
        Assert.Equal(("99,999,999+", "123,456,789"), (first.m_count.Text, first.m_TooltipCount.Text));
        strip.UpdateCurrencyOrder([CurrencyType.SkillPoint]);
        // The first widget now stands for another currency and must not go on showing the gold.
        // The order has one entry, so the second widget is switched off.
        Assert.Equal(("", false), (first.m_count.Text, strip.m_currencyWidgets[1].Owner.Active));
    }
}
