/*
 * Plays the package pages of the shop in the real client against a server in the same process,
 * pressing buttons and waiting for what the screen or the client's data then shows. Each fact
 * hands a static method to Walk.Run, and that method opens its own Walk in the field. A press
 * returns before the server has answered, so a purchase or claim is followed by an Await on its
 * visible effect. Walk.Keep stores named pictures at the points worth looking at. Some steps reach
 * into the server through walk.Server to move its clock or change the character.
 */
using Engine;
using Server;
using static Tests.Server.PackageTests;

namespace Tests;

public class PackageWalks
{
    /// <summary>
    /// Level 10 covers the three growth steps claimed below, and the axe is the part that the
    /// ultimate package asks for.
    /// </summary>
    private static GivenCharacter Buyer => new() { Level = 10, Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 3000), Reward.Of(E_REWARD_TYPE.ITEM, 1, UltimateAxe)] };
    /// <summary>
    /// Reads the client's own copy of the balance, so it changes when the client has handled a
    /// reply and not when the server has paid.
    /// </summary>
    private static long Rubies => UserDataStorage.AccountInfo.Value.SelectedCharacterCash;

    [Fact]
    public void Packages_are_bought_and_pay_by_the_day_and_by_steps() => Walk.Run(Packages);

    [Fact]
    public void A_quest_that_ends_puts_a_red_dot_on_its_package() => Walk.Run(StoryPackage);

    [Fact]
    public void The_offer_of_a_level_is_bought_in_order_and_its_end_is_announced() => Walk.Run(ConditionalPackages);

    private static void Packages()
    {
        using var walk = Walk.InField(Buyer);
        var shop = walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
        ShopWalks.SelectTab(walk, shop, ShopCategoryTypes.Package);
        var tabs = walk.Await<UI_Shop_Package>().m_TabControl.TabButtonList;
        walk.Keep("Plain");

        walk.Press(tabs[1]);
        walk.Keep("OneWeek");
        walk.Press(tabs[2]);
        var weeks = walk.Await<UI_FourWeeksPackage>();
        Buy(walk, weeks.m_BuyButton);
        walk.Await(() => IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(ShopCategoryTypes.Package, 3));
        walk.StepSeconds(3);
        walk.Keep("FourWeeks");
        walk.Press(weeks.m_RewardButton);
        // The balance must come to 2820 and the button must lock. Waiting for both makes sure that
        // the purchase and the claim have reached the client before the text is read.
        walk.Await(() => Rubies == 3000 - 300 + 100 + 20 && !weeks.m_RewardButton.Interactable);
        // The first claim uses one of the 28 days, so 27 remain.
        Assert.Equal(TextEnum.MESSAGE_Shop_FourweeksPackage_01.Text(27), weeks.m_RemainDayText.Text);
        walk.StepSeconds(0.5);
        walk.Keep("FourWeeksTaken");

        BuyAndClaim<UI_GrowthPackage>(tabs[3], "Growth", 0, 1, 2);
        BuyAndClaim<UI_DailyReward_UltimatePackage>(tabs[5], "Ultimate", 1);
        BuyAndClaim<UI_DailyReward_QuestPackage>(tabs[4], "Story", 1, 2, 3, 4);
        Assert.True(walk.Sees(TextEnum.MESSAGE_Shop_GrowthPackage_02.Text()));
        // The dot goes out when nothing in the category is left to claim, so this check has to
        // come after the last of the packages.
        Assert.False(IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(ShopCategoryTypes.Package, ShopIndicatorInformation.AnySubCategory));

        // The next day finds him on the page.
        walk.Press("m_uiButtonOk");
        walk.Press(tabs[2]);
        Assert.False(walk.Await<UI_FourWeeksPackage>().m_RewardButton.Interactable);
        // The page stays open while the server's clock moves on a day. The button has to come
        // alive without the page being opened again.
        walk.Server.Advance(TimeSpan.FromDays(1));
        walk.Await(static () => Loaded.First<UI_FourWeeksPackage>()!.m_RewardButton.Interactable, "the next reward", seconds: 10);
        Assert.True(IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(ShopCategoryTypes.Package, ShopIndicatorInformation.AnySubCategory));

        // Buys the package on the given tab and claims the given rows from the top down. Each row
        // must show as taken before the next is pressed, since steps are paid in order. At the end
        // the package may have nothing left to claim.
        void BuyAndClaim<T>(Component tab, string picture, params int[] steps) where T : UI_StepPackage
        {
            walk.Press(tab);
            var screen = walk.Await<T>();
            Buy(walk, screen.m_BuyButton);
            walk.Await(() => screen.m_OwnedMark.Active);
            walk.StepSeconds(3);
            walk.Keep(picture);
            foreach (var step in steps)
            {
                var row = (UI_StepPackageSlot)Walk.Row(screen.m_ScrollView, step);
                walk.Press(row.m_ReceiveButton);
                walk.Await(() => row.m_ContentsDisable.Active);
            }
            Assert.False(screen.Progress.HasRecevableReward());
            walk.Keep($"{picture}Taken");
        }
    }

    private static void StoryPackage()
    {
        const int LastStep = 101010304;
        using var walk = Walk.InField(Buyer with { Story = LastStep });
        PacketFlow_Shop.Send_CS_ShopBuyProduct(Story, 1, UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, 0);
        // Ownership is awaited first, because the missing dot would prove nothing before the
        // package has arrived.
        walk.Await(static () => SpecialPackageManager.instance.Quest.IsOwned(Story));
        Assert.False(HasDot());

        // The filter accepts every target, so one count serves whatever the quest wants killed.
        // The quest ends on the server, and the dot has to follow on the client.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true));
        walk.Await(HasDot);

        static bool HasDot() => IndicatorManager.ShopIndicatorInformation.HasAttentionInCategory(ShopCategoryTypes.Package, ShopIndicatorInformation.AnySubCategory);
    }

    private static void ConditionalPackages()
    {
        using var walk = Walk.InField(Buyer);
        var shop = walk.Open<UI_Shop>(Brask.UI.UI_PlayButtonSystem.ShortcutMenuItems.Shop);
        walk.StepSeconds(1);
        walk.Keep("Banners");
        walk.Press(Walk.Row(shop.Owner.GetBelow<UI_Shop_Recommend>()!.m_ScrollView, 3));
        var popup = walk.Await<UI_Conditional_Package>();
        var info = UserDataStorage.ConditionalPackageInfo.Value;
        for (var step = 0; step < 3; step++)
        {
            // The expected index is worked out before the press, as the reply raises it.
            var next = info.PurchasablePackageIndex + 1;
            walk.Press(((UI_ShopConditionalPackageSlot)Walk.Row(popup.m_ShopConditionalPackages.m_ScrollView, step)).m_BuyButton.BaseButtonImage);
            walk.Await(() => info.PurchasablePackageIndex == next);
            walk.StepSeconds(0.5);
            if (step == 0)
                walk.Keep("FirstBought");
        }

        // His diamonds make up for the rubies that he lacks.
        walk.Server.Run(world =>
        {
            var buyer = world.Players[0].Character;
            world.Grant(buyer, E_REWARD_WHY.CHEAT, [Reward.Of(E_REWARD_TYPE.USER_CASH, 100)]);
            // The three steps have cost 90 of the 3000 rubies, so paying 2860 leaves 50. The last
            // step costs 80, and 30 of the 100 diamonds fill the gap, which gives the 0 and 70
            // checked below.
            world.TryPay(buyer, out _, new Money(E_PRICE_TYPE.CHAR_CASH, 3000 - 90 - 50));
        });
        walk.Step(2);
        walk.Press(popup.m_LastPackageSlot.m_BuyButton.BaseButtonImage);
        var question = walk.Await<UI_Purchase_Popup>();
        walk.StepSeconds(0.5);
        walk.Keep("TooFewRubies");
        walk.Press(question.m_BuyButton);
        walk.Await<UI_BMessageBox>();
        walk.Keep("SecondRound");
        Assert.Equal((0, 70), (Rubies, UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.USER_CASH)));
        for (var screen = 0; screen < 3; screen++)
            walk.Press(Key.Escape);

        // After a lost line he is reminded as before.
        walk.LoseConnection();
        walk.StepSeconds(1);
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 24));
        // The new level also brings up a notice about a skill, which is closed before the reminder
        // is awaited.
        walk.Press(walk.Await<UI_Alarm_GetSpecializeSkill>().Owner.FindBelow("Ok")!);
        walk.Await(() => walk.Sees(TextEnum.UI_Conditional_Package_18004842.Text(25)), seconds: 20);
        walk.Keep("Reminder");
    }

    /// <summary>
    /// The shop button only opens the question, and the popup's button sends the order. The method
    /// does not wait for the reply, so callers wait for a sign of their own.
    /// </summary>
    private static void Buy(Walk walk, ShopBuyButton button)
    {
        walk.Press(button.BaseButtonImage);
        walk.Press(walk.Await<UI_Purchase_Popup>().m_BuyButton);
    }
}
