/*
 * Plays the growth of a worn weapon through the client's own screens, and holds the stock of items
 * that the server's tests share. Each fact passes a scenario to Walk.Run. The scenario starts a
 * walk in the field, stocks the bag through GrowthWalker and then picks, processes and agrees as a
 * player would. Weapon, Item and Gold are read anew for each check, so values from before a step
 * are copied first. AssertInStep closes the larger steps, and Reconnect restarts the server in
 * between to show what lasts.
 */
using Engine;
using Server;
using static Tests.GrowthStock;
using static Tests.GrowthWalker;
using static Tests.PolishStock;

namespace Tests;

internal static class PolishStock
{
    public const int Ticket = 530001, Whetstone = 530002, CarveDust = 530003, SealedWhetstone = 530004, BrightEssence = 520161, EthosAxe = 530401, Wing = 110081;
    public const int SmallBeastStone = 530111, AttackStone = 530313, DefenceStone = 530323, StoneEssence = 530351, WeaponSkillLevel = 53001104;
    /// <summary>
    /// LostOption has the same number as SealedWhetstone but is an option's index, used in offers
    /// and in polishOptionIndex, never as an item.
    /// </summary>
    public const uint Beast = 533101, Devil = 533201, LostOption = 530004;

    /// <summary>
    /// Returns a function that copies the item with another attribute, so it can be given to Give
    /// as its change or applied after Full.
    /// </summary>
    public static Func<InvenItem, InvenItem> With(uint attribute) => item => item with { attributeOptionIndex = attribute };

    /// <summary>With its first socket just opened.</summary>
    public static InvenItem Polished(InvenItem item) => Full(item) with { polishLv = 1, polishOptionIndex = [530001, 0, 0] };
}

/// <summary>Options, polishing, attributes and sockets by the player's own clicks, always on the weapon that he wears, so that the stats of both sides are compared too.</summary>
public class PolishWalks
{
    private static int TotalAttack => CharacterManager.instance.GetSelectedCharacterObjectData()!.TotalAttack;
    /// <summary>
    /// Looked up anew at each use, because a reconnection or a change of gear can put another
    /// object there. An empty slot makes it throw.
    /// </summary>
    private static InvenItemClient Weapon => CharacterManager.instance.GetSelectedCharacterObjectData()!.Equipments.Items[E_CHARACTER_EQUIP_SLOT.WEAPON]!;

    [Fact]
    public void Options_are_locked_drawn_anew_and_taken_back() => Walk.Run(PolishOptions);

    [Fact]
    public void A_socket_is_polished_to_its_end_and_its_option_changed() => Walk.Run(PolishSockets);

    [Fact]
    public void An_attribute_is_crafted_and_grown_and_goes_into_an_ethos_weapon() => Walk.Run(PolishAttributes);

    [Fact]
    public void A_soul_stone_is_set_grown_carved_and_taken_out() => Walk.Run(PolishStones);

    /// <summary>
    /// The 15 of Cash is chosen to run out in the middle of the second draw in PolishOptions, so
    /// that one price is split between both kinds of cash.
    /// </summary>
    private static GivenCharacter Owner => new() { Level = 30, Gold = 200_000, Cash = 15, Gear = [AncientAxe], Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 100)] };

    private static void PolishOptions()
    {
        using var walk = Walk.InField(Owner);
        // The options are copied here, since Weapon shows the new ones after a draw.
        var (player, first) = (new GrowthWalker(walk), Weapon.options.ToArray());
        player.Give(Ticket, 2);
        // A polished axe with an attribute and a magic enchantment, so that all eight ways to grow
        // appear on one card.
        var best = player.Give(AncientAxe, change: static item => Polished(item) with { attributeOptionIndex = Beast, magicEnchantLv = 1 });
        BagWalks.Open(walk);

        // It can grow in every way, and its card has room for them all.
        player.Pick(best);
        var card = walk.Await<UI_ItemInfo_Popup>();
        var ways = card.m_allButtons.GetAllBelow<Button>().Where(static button => button.IsLive).ToArray();
        walk.Keep("Ways");
        Assert.Equal(8, ways.Length);
        // The buttons together must stay more than 20 narrower than the card, or they would not
        // fit beside each other.
        Assert.True(ways.Sum(static way => Box.Of(way.Owner).Width) < Box.Of(card.Owner).Width - 20);
        walk.Press("UI_ItemInfo_Popup/Close");

        var panel = player.Grow<UI_EquipDevelopment_OptionChange>(Weapon.serial, ItemGrowTypes.ItemOptionChange);
        walk.Press(Walk.Row(panel.m_ItemOptionsScrollView, 1));
        walk.Keep("Chances");
        walk.Press(Key.Escape);
        // Locks the first option. The draw below must therefore leave it alone.
        walk.Press(Walk.Row(panel.m_ItemOptionsScrollView, 0).Owner.Get<UI_OptionChange_ScrollViewSlotEx>()!.UnlockImage.Get<Button>()!);
        walk.Keep("Locked");
        player.Process();
        player.Agree();
        var popup = AwaitDraw<UI_OptionChange_Popup>(walk, "Drawn");
        var second = Weapon.options.ToArray();
        // One lock costs 10. The first draw took it from the 15 of Cash, so the next is quoted as
        // the remaining 5 and 5 of the rewarded cash.
        Assert.Equal((first[0], "5", "5"), (second[0], popup.m_Price.m_CashCost.Text, popup.m_Price.m_LockUserCashText.Text));

        // More tickets come while the popup is open.
        player.Give(Ticket, 2);
        // The first draw used up both tickets from the start, so the open popup has to count just
        // the two new ones.
        Assert.Equal("2", popup.m_Price.m_TicketCount.Text);
        walk.Press("Again");
        AwaitDraw<UI_OptionChange_Popup>(walk, "DrawnAgain");
        // The popup stays open over the restart. It must go on counting tickets, and the server
        // must still know what to take back.
        Reconnect(walk);
        player.Give(Ticket);
        Assert.Equal("1", popup.m_Price.m_TicketCount.Text);
        walk.Press("Revert");
        walk.StepSeconds(0.5);
        // What returns is the result of the first draw, not the options from the very beginning.
        Assert.Equal(second, Weapon.options);
        // 100 - 5 = 95: taking a draw back does not return its price.
        Assert.Equal(95, UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.CASH));
        player.AssertInStep();

        player.Pick(Weapon.serial);
        player.Process();
        // One ticket is left and picking the weapon anew has cleared the lock, which is too little
        // for a draw. With two options locked, as below, the same ticket is enough.
        Assert.Equal(TextEnum.OPTION_CHANGE_FailMsg.Text(), player.Agree());

        // He hears of a gain when he keeps it, not when he next puts something on.
        for (var kept = 0; kept < 2; kept++)
            walk.Press(Walk.Row(panel.m_ItemOptionsScrollView, kept).Owner.Get<UI_OptionChange_ScrollViewSlotEx>()!.UnlockImage.Get<Button>()!);
        // Read before the draw, as the mark that a gain has to pass.
        var attack = TotalAttack;
        player.Process();
        player.Agree();
        popup = AwaitDraw<UI_OptionChange_Popup>(walk, "Kept");
        player.Give(Ticket, 5);
        // Draws again until the attack is above the mark. Each round waits for the presentation to
        // begin and to end, or the next press could fall into the running one.
        while (TotalAttack <= attack)
        {
            walk.Press("Again");
            walk.Await(() => popup.IsDoing, "another draw");
            walk.Await(() => !popup.IsDoing, "its end");
        }
        walk.Press("Apply");
        walk.Await<UI_StatusGrowth>();
    }

    private static void PolishSockets()
    {
        using var walk = Walk.InField(Owner);
        var player = new GrowthWalker(walk);
        // Makes the worn axe full straight in the server's bag. The client is not told by this, so
        // the reconnection that follows has to load it. The pattern just names the bag inside one
        // expression.
        walk.Server.Run(static world => world.Players[0].Character.State<Bag>() is var bag ? bag.Update(Full(bag.StackOf(AncientAxe))) : default);
        Reconnect(walk);
        for (var count = 0; count < 3; count++)
            player.Give(BrightEssence);
        player.Give(Whetstone, 9);
        player.Give(SealedWhetstone, 5);
        BagWalks.Open(walk);
        walk.Keep("Bag");
        OpenSocket(walk, player, 0);

        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonItemGrow[(int)ItemGrowTypes.itemPolishing]);
        var panel = walk.Await<UI_EquipDevelopment_Polishing>();
        walk.Press(panel.m_autoSelectCheckBoxes[5]);
        walk.StepSeconds(1.1);
        walk.Keep("Feed");
        // The promised level and the gold after the cost are read before processing, because the
        // panel shows new figures afterwards.
        var (promised, left) = (panel.m_levelText.Text, Gold - Number(panel.m_textCost.Text));
        player.Process();
        player.Agree();
        player.SeeResult("Fed");
        // The level the weapon really reached, written as a part of 10, must be the text that was
        // promised.
        Assert.Equal((promised, left), (TextEnum.MESSAGE_UI_EquipDevelopment_Levelup_02.Text(Weapon.Polishing.Level, 10), Gold));

        walk.Press(panel.m_materialSlot!);
        walk.Keep("Step");
        player.Process();
        player.SeeResult("Stepped");
        // Opens the popup that ChangeOption waits for as its first step.
        walk.Press(panel.m_ButtonChange);
        ChangeOption(walk, player);

        player.Pick(Weapon.serial);
        walk.Press(panel.m_autoSelectCheckBoxes[5]);
        walk.Step(2);
        player.Process();
        player.Agree();
        player.SeeResult("FedAgain");
        player.Process();
        player.Agree();
        walk.StepSeconds(4);
        player.Process();
        player.SeeResult("Full");
        // The second feeding and the steps after it bring the weapon to level 10, after which the
        // second socket can be opened.
        Assert.Equal(10, Weapon.Polishing.Level);
        walk.Press(Key.Escape);
        OpenSocket(walk, player, 1);
    }

    /// <summary>
    /// Opens one socket from the weapon's card and confirms the gain. The weapon must already have
    /// earned that socket. The bag has to be in reach, since the weapon is picked there first.
    /// </summary>
    private static void OpenSocket(Walk walk, GrowthWalker player, int socket)
    {
        player.Pick(Weapon.serial);
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_PolishOptions[socket].ImageIcon.Owner.GetAbove<Button>()!);
        player.Agree();
        var gain = walk.Await<UI_PolishingActivePopup>();
        walk.Keep($"Opened{socket}");
        walk.Press(gain.m_ButtonOk);
        walk.StepSeconds(3);
        walk.Keep($"Card{socket}", "covered", "lies on");
        player.AssertInStep();
    }

    private static void ChangeOption(Walk walk, GrowthWalker player)
    {
        // The option the weapon has now is remembered, to show later that an offer alone does not
        // change it.
        var (popup, own) = (walk.Await<UI_PolishingOptionChange_Popup>(), Weapon.Polishing.OptionIndices[0]);
        walk.Press(popup.m_CurrentLayout.Statuses[0].Owner.GetAbove<Button>()!);
        walk.Keep("Ranges");
        AssertCountsArrivals(Whetstone, popup.m_BottomLayout.TextPrice);
        walk.Press(popup.m_BottomLayout.ButtonOk);
        AwaitDraw<UI_PolishingOptionChange_Popup>(walk, "Candidate");

        // Pressed where it was, the button draws again.
        walk.Click(Input.Mouse);
        AwaitDraw<UI_PolishingOptionChange_Popup>(walk, "Another");

        // A draw whose reply never came is shown after the reconnect.
        walk.Server.Run(static world => world.Players[0].Character.State<PolishOffer>() is var offer ? offer.Pending = offer.Pending! with { Option = LostOption } : null);
        Reconnect(walk);
        walk.StepSeconds(2);
        // The offer is shown again but not yet taken, so the weapon keeps its own option.
        Assert.Equal(own, Weapon.Polishing.OptionIndices[0]);

        // Copied while the popup is open, for comparison with the weapon's option after it has
        // closed.
        var offered = popup.m_AfterLayout.Statuses[0].m_statusValue!.Text;
        // Escape leads to a question, and agreeing to it takes the offered option, as the check of
        // LostOption shows.
        walk.Press(Key.Escape);
        player.Agree();
        walk.Await(() => !popup.Exists(), "the answer");
        Assert.Equal(LostOption, Weapon.Polishing.OptionIndices[0]);
        // Compared by its beginning, since the popup may write more after the value itself.
        Assert.StartsWith(PolishStats.Of(Weapon, 0)!.GetDisplayString(), offered);
        player.AssertInStep();
    }

    [Fact]
    public void An_option_that_was_left_undecided_is_offered_at_the_next_login() => Walk.Run(PolishOfferLeft);

    private static void PolishOfferLeft()
    {
        const int LastKillOfQuest = 101010304;
        // The quest stands at its last kill and the player at the meeting place, so that a talk
        // can come up while the offer is open. Before prepares the character first, so the login
        // itself meets the offer.
        using var walk = Walk.InField(Owner with { Story = LastKillOfQuest, Position = PartySteps.MeetingPlace }, new()
        {
            Before = static server => server.Run(static world =>
            {
                var owner = world.Accounts.FindCharacter("Tester")!;
                var axe = owner.State<Bag>().StackOf(AncientAxe);
                owner.State<Bag>().Update(Polished(axe));
                // The offer names the serial and the first socket, which Polished has just opened
                // on the same axe.
                owner.State<PolishOffer>().Pending = new(axe.itemSerial, 0, LostOption);
            }),
        });
        var popup = walk.Await<UI_PolishingOptionChange_Popup>();
        walk.StepSeconds(5);
        walk.Keep("Offer");

        // Without an answer his quest goes on, and the offer waits for him.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        // Counts the kills straight in the world, so that the talk follows without a fight.
        walk.Server.Run(static world => world.Get<Quests>().Count(world.Players[0].Character, QUEST_TARGET.KILL, static _ => true, 20));
        // The talk pushes the popup aside but must not close it, and the same popup has to come
        // back within a minute.
        walk.Await(() => popup.uiFrame.IsAside, "the talk", seconds: 70);
        walk.Press(Key.F12);
        // Back to manual play, so that the quest does not carry the player on while he answers.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.Await(() => !popup.uiFrame.IsAside, "the offer", seconds: 60);
        walk.StepSeconds(1);
        walk.Press(popup.m_BottomLayout.ButtonApply);
        walk.Await(() => !popup.Exists(), "the answer");
        Assert.Equal(LostOption, Weapon.Polishing.OptionIndices[0]);
    }

    private static void PolishAttributes()
    {
        using var walk = Walk.InField(Owner);
        var player = new GrowthWalker(walk);
        // Raw material for CraftAttribute, which turns this axe and some of the small stones into
        // the first weapon with an attribute.
        player.Give(AncientAxe);
        var small = player.Give(SmallBeastStone, 40);
        // Crafted before other weapons with an attribute are given, because CraftAttribute finds
        // its result by being the single one with Beast.
        var beast = CraftAttribute(walk);
        var (devil, ethos) = (player.Give(AncientAxe, change: With(Devil)), player.Give(EthosAxe, change: static item => item with { byOverLv = 2 }));
        BagWalks.Open(walk);
        Wear(walk, player, beast);

        var panel = player.Grow<UI_EquipDevelopment_Attribute>(beast, ItemGrowTypes.ItemAttribute);
        player.Pick(small);
        var amount = walk.Await<UI_UseItemAmountManualPopup>();
        // 30 stones are left after the recipe, yet no more than 12 can go in at once.
        Assert.Equal(12, amount.MaxCount);
        walk.Press(amount.m_ConfirmButton);
        walk.StepSeconds(1.1);
        walk.Keep("Stones");
        var left = Gold - Number(panel.m_textCost.Text);
        player.Process();
        player.SeeResult("Grown");
        // 40 stones - 10 for the recipe - 12 fed = 18. The gold must match the amount worked out
        // before processing.
        Assert.Equal((3, 18, left), (Weapon.AttributeLevel, Item(small).stack_count, Gold));
        player.Pick(beast);
        walk.Keep("HeldBack");

        // The bag goes back to its usual order, with what he wears at the top.
        walk.Press(Key.Escape);
        Assert.Equal(beast, Store.GetInSortedItem(0)?.serial);
        player.Grow<UI_EquipDevelopment_Attribute>(beast, ItemGrowTypes.ItemAttribute);
        // The weapon must be in the panel already, since Inherit switches from there to the
        // succession with it as the giver.
        Inherit(walk, player, beast);
        walk.Press(Key.Escape);

        walk.Press("Attributes");
        var overview = walk.Await<UI_Equipment_Attribute_Popup>();
        walk.Keep("Overview");
        walk.Press(overview.m_ItemSlotDevil[0].Owner.GetBelow<Button>()!);
        // The slot in the overview has to lead to the card of the one Devil weapon he owns.
        Assert.Equal(devil, walk.Await<UI_ItemInfo_Popup>().invenItemClient!.serial);
        walk.Press(Key.Escape);
        walk.Press(TextEnum.UI_ATTRIBUTE_TITLE.Text());
        walk.StepSeconds(1);
        walk.Keep("Collection");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        // FillEthos works on whatever is worn, so the ethos weapon has to be put on first.
        Wear(walk, player, ethos);
        FillEthos(walk, player, beast, devil);
    }

    /// <summary>
    /// Crafts through the craft screen, with the first piece that the selection offers, and returns
    /// the serial of the result. It throws unless exactly one item with Beast is in the inventory
    /// afterwards, so it must run before another is given.
    /// </summary>
    private static int CraftAttribute(Walk walk)
    {
        walk.Open<UI_Craft>(MainMenuListType.Craft);
        walk.Press("AttributeTab");
        walk.Await<UI_Convert_Detail>();
        walk.StepSeconds(1);
        walk.Press("m_EmptySlotButton");
        walk.StepSeconds(0.3);
        walk.Press(Walk.Row(walk.Await<UI_SelectItemPopup>().m_scrollView, 0));
        walk.StepSeconds(0.3);
        walk.Press("m_ButtonSelect");
        walk.Keep("Recipe");
        walk.Press("m_Button_Convert");
        walk.Press("m_uiButtonOk");
        walk.Await<UI_Craft_Result>();
        walk.StepSeconds(1);
        walk.Keep("Crafted");
        walk.Press(Key.Escape);
        walk.Press(UIManager.instance.uiGameSystemTopBar.m_ShortcutButtons[(int)ShortcutTypes.Exit]);
        walk.StepSeconds(1);
        return Store.GetPlayerInventory().AllItems.Single(static item => item.AttributeOptionIndex == Beast).serial;
    }

    private static void Inherit(Walk walk, GrowthWalker player, int giver)
    {
        var heir = player.Give(AncientAxe, change: With(Beast));
        player.Give(Dust, 15);
        player.Switch<UI_EquipDevelopment_Succession>(ItemGrowTypes.ItemSuccession);
        player.Pick(heir);
        walk.Keep("Succession");
        player.Process();
        player.SeeResult("Inherited");
        // The level moves instead of being copied: the giver falls from 3 to 1, and the heir now
        // has the 3.
        Assert.Equal((1, 3), (Item(giver).AttributeLevel, Item(heir).AttributeLevel));
    }

    private static void Wear(Walk walk, GrowthWalker player, int serial)
    {
        player.Pick(serial);
        walk.Press("Equip");
        // Waits for the client to show the new weapon, because later steps read Weapon and would
        // otherwise still act on the old one.
        walk.Await(() => Weapon.serial == serial, "the weapon");
        walk.StepSeconds(3);
    }

    private static void FillEthos(Walk walk, GrowthWalker player, int beast, int devil)
    {
        player.Pick(Weapon.serial);
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonEthosWeaponEquip);
        var panel = walk.Await<UI_EquipDevelopment_EthosEquip>();
        // Beast goes in first and Devil second, and the checks below depend on this order. The
        // pictures are told apart by False for beast and True for devil.
        foreach (var weapon in new[] { beast, devil })
        {
            player.Pick(weapon);
            walk.Keep($"Candidate{weapon == devil}");
            player.Process();
            walk.StepSeconds(0.5);
            walk.Keep($"Attached{weapon == devil}", "covered", "lies on");
            walk.StepSeconds(3);
            player.AssertInStep();
        }
        walk.Press(panel.m_BtngoEquipDevelopment);
        // The way to the development screen must take along the weapon attached first, not the
        // last one picked.
        Assert.Equal(beast, UserDataStorage.ItemGrowInfo_LevelUp.Value.MainItem?.serial);
        walk.Press(Key.Escape);
        player.Pick(Weapon.serial);
        walk.Keep("EthosCard", "covered", "lies on");
        walk.Press(UIManager.instance.uiGameSystemTopBar.m_ShortcutButtons[(int)ShortcutTypes.Exit]);
        walk.StepSeconds(1);

        // The attached weapons and the chosen skill must outlast a restart before the skill is
        // changed.
        Reconnect(walk);
        walk.Press("m_EthosSkillSelectButtonObject");
        // The first slot of the selector offers the weapon whose skill is not in use: devil here,
        // and beast when the card's selector is used later.
        var skill = walk.Await<UI_EthosSkillSelectorPopup>().m_EthosSkillSelector.m_SkillSlots[0];
        walk.Hold(skill.Owner, 1.2);
        walk.Keep("Selector", "covered", "lies on");
        Assert.Equal(beast, Weapon.EthosSkillEquipWeapon?.serial);
        walk.Press(skill);
        walk.Await(() => Weapon.EthosSkillEquipWeapon?.serial == devil, "the other skill");

        // A skill comes into its slot with its cooldown running.
        var frame = walk.Frame;
        // Larger frames make the long wait cheap: 46 seconds take 184 frames of 0.25. The old
        // length is restored, so later steps run as finely as before.
        walk.Frame = 0.25;
        walk.StepSeconds(46);
        walk.Frame = frame;
        walk.Press(walk.Await<UI_ActionSlotPad>().m_EthosSkillAttributeMarker.Owner.GetAbove<UI_ActionSlotButton>()!);
        // The cooldown on the server proves that the press really used the skill, and that it
        // belongs to the weapon just chosen.
        walk.Await(() => walk.Server.Run(static world => world.Players[0].Actor!.Cooldowns.Keys.Any(skill => skill.Index == WeaponSkillLevel)), "the weapon's skill", seconds: 3);
        walk.StepSeconds(3);

        BagWalks.Open(walk);
        player.Pick(Weapon.serial);
        var card = walk.Await<UI_ItemInfo_Popup>();
        walk.Step(3);
        // Brings the pointer over the card's text first, so that the wheel scrolls it down to the
        // skill slot.
        walk.Hold(card.m_StatusScrollFitter.Owner, 0.1);
        walk.TurnWheel(-20);
        walk.StepSeconds(1);
        walk.Hold(card.m_SkillSlotTemplate.Owner, 1.2);
        walk.Keep("CardSelector", "covered", "lies on");
        walk.Press(card.m_SkillSlotTemplate.Owner);
        // A short press closes the selector and must not open the skill's own popup. Another long
        // hold is needed to get the selector back.
        Assert.False(card.m_EthosSkillSelector.Owner.Active || PacketFlow.TryGetScreen<UI_SkillUp_Popup>(out _));
        walk.Hold(card.m_SkillSlotTemplate.Owner, 1.2);
        walk.Press(card.m_EthosSkillSelector.m_SkillSlots[0]);
        walk.Await(() => Weapon.EthosSkillEquipWeapon?.serial == beast, "the first skill");
        walk.Press(card.m_ButtonEthosWeaponEquip);
        walk.Press(walk.Await<UI_EquipDevelopment_EthosEquip>().m_BtnUnEquip);
        // Devil stays where it is. The wait is for beast, which was in the first place, to be free
        // again.
        walk.Await(() => !Item(beast).IsEquippedMainEthosWeapon, "the free weapon");
        player.AssertInStep();
    }

    private static void PolishStones()
    {
        using var walk = Walk.InField(Owner);
        var player = new GrowthWalker(walk);
        var (stone, essence) = (player.Give(AttackStone), player.Give(StoneEssence));
        // Two copies are what the upgrade takes, and the third is there to be refused.
        int[] copies = [player.Give(AttackStone), player.Give(AttackStone), player.Give(AttackStone)];
        player.Give(CarveDust, 25);
        BagWalks.Open(walk);

        var sockets = player.Grow<UI_EquipDevelopment_SoulStoneEquip>(Weapon.serial, ItemGrowTypes.SoulStone_Equip);

        // The tabs beside it list the stones, and the way back leads to the same weapon.
        player.Switch<UI_EquipDevelopment_SoulStoneLevelup>(ItemGrowTypes.SoulStone_Levelup);
        Assert.True(walk.Sees("Tabs/SoulStone"));
        // The panel is fetched anew after the switch, and the stone is then picked for the weapon
        // that was there before.
        sockets = player.Switch<UI_EquipDevelopment_SoulStoneEquip>(ItemGrowTypes.SoulStone_Equip);
        player.Pick(stone);
        walk.Keep("Picked");
        walk.Press(sockets.btn_equip);
        walk.StepSeconds(3);
        walk.Press(sockets.soul_slots[0].m_Itemslot.Owner.GetBelow<Button>()!);
        walk.Keep("Set");
        player.AssertInStep();

        // The stone is levelled while it is set, so the later check of its level also shows that
        // growth reaches a stone in a socket.
        walk.Press(sockets.btn_levelUp);
        player.Pick(essence);
        walk.StepSeconds(1.1);
        walk.Keep("LevelUp");
        player.Process();
        player.SeeResult("Levelled");
        Assert.Equal(10, Item(stone).level);

        player.Switch<UI_EquipDevelopment_SoulStoneUpgrade>(ItemGrowTypes.SoulStone_Upgrade);
        player.Pick(stone);
        // Picking the stone fills in its material by itself, with the first two copies. The third
        // pick must then be answered with the overflow message.
        Assert.Equal(copies[..2], UserDataStorage.ItemGrowInfo_SoulStoneUpgrade.Value.MaterialItems.Select(static copy => copy.serial));
        player.Pick(copies[2]);
        Assert.Equal(TextEnum.UI_EQUIPDEVELOPMENT_SOULSTONEUPGRADE_OVERFLOW.Text(), player.Agree());
        walk.Keep("Upgrade");
        player.Process();
        player.SeeResult("Upgraded");
        // The upgrade keeps the stone's serial and its place in the socket, and just the grade
        // rises.
        Assert.Equal((stone, 4), (Weapon.GetSoulStone(0)?.serial, Item(stone).grade));

        Carve(walk, player, stone);
        walk.Press(Key.Escape);

        // The stones of one piece do not stay over the next.
        PressWorn(static item => item == Weapon);
        walk.Press("m_ButtonSoulStoneTooltip");
        Assert.True(walk.Sees("CloseStones"));
        PressWorn(static item => item?.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_TOP);
        Assert.False(walk.Sees("CloseStones"));
        walk.Press("m_PanelPopupLeft/Close");

        // A stone that is set cannot be sold.
        walk.Press("Tabs/SoulStone");
        player.Pick(stone);
        Assert.False(walk.Await<UI_ItemInfo_Popup>().m_ButtonSell.Active);
        walk.Press(Key.Escape);

        walk.Press("Tabs/Weapon");
        player.Pick(Weapon.serial);
        walk.Press("m_ButtonSoulStoneTooltip");
        walk.Keep("Tooltip", "covered", "lies on");
        walk.Press("CloseStones");
        walk.Press(walk.Await<UI_ItemInfo_Popup>().m_ButtonItemGrow[(int)ItemGrowTypes.SoulStone_Equip]);
        sockets = walk.Await<UI_EquipDevelopment_SoulStoneEquip>();
        walk.Press(sockets.soul_slots[0].m_Itemslot.Owner.GetBelow<Button>()!);
        // The cost is read before the stone is taken out, since the gold has to be compared with
        // the state before it.
        var left = Gold - Number(sockets.m_textCost.Text);
        player.Process();
        walk.Await(() => Weapon.EquippedSoulStoneCount == 0, "the empty socket");
        Assert.Equal(left, Gold);
        player.AssertInStep();

        // A wing without stones leads to their recipe.
        walk.Press(sockets.m_mainSlot!.Owner.GetBelow<Button>()!);
        var wing = player.Give(Wing);
        walk.Press("Tabs/Wing");
        player.Pick(wing);
        walk.Keep("Wing");
        walk.Press(sockets.m_NoItem);
        walk.Await<UI_Craft>();
        walk.StepSeconds(1);
        walk.Keep("Recipe");

        // Finds the one worn slot that fits and presses its button. Empty slots hand over null, so
        // the condition has to bear it, and no match or several make it throw.
        void PressWorn(Func<InvenItemClient?, bool> isMeant) =>
            walk.Press(player.Bag.m_Equipment.Owner.GetAllBelow<UI_ItemSlotHolderEquip>().Single(slot => isMeant(slot.ItemData?.invenItemClient)).Owner.GetBelow<Button>()!);
    }

    /// <summary>
    /// Carves the set stone first with another stone as material, then twice more without picking
    /// one, and at last takes these two back. The stone must already be in a socket of the worn
    /// weapon, and CarveDust must be in the bag.
    /// </summary>
    private static void Carve(Walk walk, GrowthWalker player, int stone)
    {
        // Another stone can be the material. It is free again with the one to be carved.
        var other = player.Give(AttackStone + 1);
        var panel = player.Switch<UI_EquipDevelopment_SoulStoneCraft>(ItemGrowTypes.SoulStone_Craft);
        player.Pick(stone);
        player.Pick(other);
        // Taking out the main stone also has to let go of the material, or the second pick of the
        // other stone would not count.
        walk.Press(panel.m_mainSlot!.Owner.GetBelow<Button>()!);
        walk.Keep("CarveEmptied");
        player.Pick(stone);
        AssertCountsArrivals(CarveDust, panel.m_amoutText);
        player.Pick(other);
        player.Process();
        player.Agree();
        walk.Await(() => panel.IsEffecting, "the presentation");
        walk.Await(() => !panel.IsEffecting, "its end");

        // The result waits for an answer. To close it keeps it, and shows it once more.
        var beside = new System.Numerics.Vector2(20, 300);
        walk.Click(beside);
        // A click beside the card neither closes the result nor raises the question. That comes
        // with the close button, and agreeing to it keeps the result.
        Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));
        walk.Press("UI_ItemInfo_Popup/Close");
        player.Agree();
        walk.StepSeconds(1);
        walk.Keep("CarveKept", "covered", "lies on");
        walk.Click(beside);
        Assert.False(walk.Sees("UI_ItemInfo_Popup/Close"));

        // Taken after the first result was kept, so this is what the revert at the end must bring
        // back.
        var first = Item(stone).options.ToArray();
        player.Pick(stone);
        walk.Keep("Carve");
        player.Process();
        // The first round starts from the panel and the second from the result's own carve button.
        // Both begin with a question to agree to.
        for (var round = 0; round < 2; round++)
        {
            player.Agree();

            // Should the server refuse to carve again, the panel is as empty as it looks.
            Assert.True(round == 0 || UserDataStorage.GetItemGrowInfo(ItemGrowTypes.SoulStone_Craft)!.MainItem is null);
            walk.Await(() => panel.IsEffecting, "the presentation");
            walk.Await(() => !panel.IsEffecting, "its end");
            walk.Keep($"Carved{round}", "covered", "lies on");
            // The second result stays open, because the revert button is pressed on it.
            if (round != 0)
                continue;

            // Several item cards can exist at once, so the live one is chosen. Its price must
            // change colour with the gold that he has.
            var price = UIManager.instance.Owner.GetAllBelow<UI_ItemInfo_Popup>().Single(static popup => popup.IsLive).m_soulStoneCarveCostText;
            walk.AssertFollows(CurrencyType.Gold, () => price.Color);
            walk.Press("m_soulStoneCarveButton");
        }
        walk.Press(TextEnum.ItemPopupRevert.Text());
        walk.StepSeconds(1);
        walk.Keep("Reverted", "covered", "lies on");
        // Neither of the two carvings was kept, so the revert goes back past both, unlike the
        // drawn options, which go back by one draw.
        Assert.Equal(first, Item(stone).options);
        walk.Press("UI_ItemInfo_Popup/Close");
        player.AssertInStep();
    }

    /// <summary>One more arrives while the player looks, in the client alone.</summary>
    private static void AssertCountsArrivals(int item, Label held)
    {
        // The item must already be in the inventory, and the label must show its count, or the
        // text would not change.
        var (stack, before) = (Store.GetPlayerInventory().GetStackableItem(item)!, held.Text);
        Change(+1);
        Assert.NotEqual(before, held.Text);
        // The extra one is taken away again, so that client and server agree when the caller
        // checks them.
        Change(-1);
        Assert.Equal(before, held.Text);

        void Change(int count)
        {
            stack.stack_count += count;
            // The count alone tells nobody. The open panel redraws its number on this notice.
            UserDataStorage.ItemInventoryInfo.NotifyValueChange(ParameterType.None);
        }
    }

    /// <summary>
    /// Follows one draw from the start of its presentation to the end and returns the popup for
    /// further checks. Call it right after the press: if the presentation is over already, the
    /// first wait finds nothing. Escape is pressed in the middle, and the popup must survive it.
    /// </summary>
    private static T AwaitDraw<T>(Walk walk, string picture) where T : UI_RedrawPopup
    {
        var popup = walk.Await<T>();
        walk.Await(() => popup.IsDoing, "the presentation");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.4);
        walk.Keep(picture + "Card", "covered", "lies on");
        walk.Await(() => !popup.IsDoing, "its end");
        walk.Keep(picture);
        return popup;
    }

    /// <summary>
    /// Stops and starts the server under the running client. It waits for both sides, the player's
    /// actor on the server and the lock screen gone from the client, since a press before that
    /// would be lost. It also serves to make the client load what was changed straight in the
    /// world.
    /// </summary>
    private static void Reconnect(Walk walk)
    {
        walk.StopServer();
        walk.StartServer();
        walk.Await(() => walk.Server.Run(static world => world.Players.Count > 0 && world.Players[0].Actor is not null) && !UIManager.instance.GetLoadedUI<UI_ScreenLock>().Exists(), "the reconnection");
        walk.StepSeconds(1);
    }
}
