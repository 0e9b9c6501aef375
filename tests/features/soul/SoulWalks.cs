/*
 * Plays the soul item and soul sphere windows through a running client, by presses on buttons and
 * keys, and checks the windows, the client's stores and the character's totals against each other.
 * Three scenarios are handed to Walk.Run: the profile in the lobby, growth that succeeds, and
 * growth that fails. The small helpers stack up: Pick finds an item in the open list, PressInPopup
 * presses a button on its card, and Strengthen plays a try from the question to the result.
 * Windows lie on top of one another, so a scenario must select the right tab before it picks and
 * must go back as many windows as it has opened.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;
using static Tests.GrowthWalker;
using static Tests.SoulStock;

namespace Tests;

/// <summary>Soul items and spheres by the player's own clicks.</summary>
public class SoulWalks
{
    /// <summary>
    /// Looked up again at each use, so a total that is to be compared later has to be copied into a
    /// local first. It presumes a selected character.
    /// </summary>
    private static CharacterObjectData Me => CharacterManager.instance.GetSelectedCharacterObjectData()!;

    [Fact]
    public void Soul_items_are_worn_strengthened_and_amplified() => Walk.Run(SoulGrowth);

    [Fact]
    public void Failures_cost_a_level_or_the_item_and_visitors_see_the_spheres() => Walk.Run(SoulLoss);

    [Fact]
    public void The_profile_in_the_lobby_shows_the_awakened_form() => Walk.Run(SoulLobby);

    /// <summary>
    /// The awakened form has to come with the soul item panel and go with it. The panel is closed
    /// once by its own button and once by Escape, since either way has to restore the form.
    /// </summary>
    private static void SoulLobby()
    {
        using var walk = Walk.InField(AtKeeper with { Awakenings = 3, Level = 30, Gear = [Axe, Armor] });
        walk.StepSeconds(1);
        walk.Open<UI_BMessageBox>(MainMenuListType.Character).OnClickOK();
        walk.Await<UI_Dashboard>();
        walk.StepSeconds(1.5);
        walk.Press("Profile");
        walk.Await<UI_Friend_PlayerInfo>();
        walk.StepSeconds(0.7);
        walk.Press("SoulItems");
        walk.StepSeconds(0.5);
        Assert.True(IsTransformed());
        walk.Keep("SoulItems");
        walk.Press("CloseSoulItems");
        walk.StepSeconds(0.5);
        Assert.False(IsTransformed());
        walk.Keep("Profile");
        // No wait stands between the opening and Escape in this round, unlike in the first, so the
        // form must also return when the panel is left at once.
        walk.Press("SoulItems");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.8);
        Assert.False(IsTransformed());
        walk.Keep("Lobby");

        // Reads the flag on the preview character's own parts rather than a label, so a panel that
        // opens without changing the model fails the test.
        static bool IsTransformed() => Main_Lobby.Instance.PreviewCharacter!.Get<CharacterObject>()!.Appearance.CharacterData.PartGameObjectInfo!.IsChangedModelAwakenObject();
    }

    /// <summary>
    /// The steps build on each other: both items are worn, the spare armor is decomposed, the
    /// keeper is visited, the axe is strengthened to +3 and the weapon sphere is amplified twice.
    /// The records at the end can show +3 because the loop before has reached it.
    /// </summary>
    private static void SoulGrowth()
    {
        using var walk = Walk.InField(new() { Awakenings = 1, Level = 15, Gold = 20_000 });
        var player = new GrowthWalker(walk);
        // The spare armor is one level above the worn one. That difference gives the sort test a
        // better and a worse item of the same kind.
        var (axe, armor, spare) = (player.Give(Axe), player.Give(Armor), player.Give(Armor, change: static item => item with { magicEnchantLv = 1 }));
        var (embers, dust) = (player.Give(Ember, 30), player.Give(StarDust, 10));
        player.Give(LuckyScroll, 2);

        walk.Open<UI_AwakenSoulInfo>(MainMenuListType.SoulItem);
        walk.StepSeconds(0.6);
        walk.Keep("Bag");
        SortUpwards(walk, spare, armor);
        // Both totals are taken before anything is worn and compared once after both items are on,
        // so one of them failing to count is enough to fail.
        var before = (Me.TotalAttack, Me.TotalDefence);
        PressInPopup(walk, armor, static popup => popup.m_ButtonEquip);
        walk.Press("Tabs/Weapon");
        PressInPopup(walk, axe, static popup => popup.m_ButtonEquip);
        Assert.True(Me.TotalAttack > before.TotalAttack && Me.TotalDefence > before.TotalDefence);
        player.AssertInStep();

        // The way to the decomposition leads through the strengthening panel of another item,
        // which is why the axe is opened here although the spare armor is to go.
        PressInPopup(walk, axe, static popup => popup.m_ButtonItemGrow[(int)ItemGrowTypes.SoulItemStrong]);
        walk.Press("Decomposition");
        walk.Press("Tabs/Armor");
        Pick(walk, spare);
        walk.Press(walk.Await<UI_EquipDevelopment_Decomposition>().m_doButton);
        player.Agree();
        // Waits until the serial is gone from the client's own store, as the press alone does not
        // show that the server has agreed.
        walk.Await(() => Store.GetInvenItemClient(spare) is null, "the decomposition");
        walk.StepSeconds(1);
        walk.Keep("Decomposed", "covered", "lies on");
        GoBack(walk, 1);

        walk.Press("Tabs/Weapon");
        PressInPopup(walk, axe, static popup => popup.m_ButtonItemGrow[(int)ItemGrowTypes.SoulItemStrong]);
        // Away from the keeper the panel offers a way to him. Agree hands back the text of the box
        // that it confirms, so the next line checks the question and answers it in one go.
        walk.Press(walk.Await<UI_EquipDevelopment_AwakenSoulStrong>().m_NPCButton.Get<Button>()!);
        Assert.Equal(TextEnum.AWAKEN_SOUL_ITEM_MSG_76.Text(), player.Agree());
        walk.Await<UI_AwakenSoulStrong_NPC>();
        Develop(walk);
        walk.Keep("AtKeeper");
        // The window has been entered anew through the keeper, so the weapon tab must be selected
        // again before the axe can be found.
        walk.Press("Tabs/Weapon");
        PressInPopup(walk, axe, static popup => popup.m_ButtonItemGrow[(int)ItemGrowTypes.SoulItemStrong]);
        var panel = walk.Await<UI_EquipDevelopment_AwakenSoulStrong>();
        // The refusal comes before the first success on purpose: the loop expects exactly +1 after
        // its first try, so a refused request that still raised the level would show.
        RefusedOnce(walk, embers, panel.m_doButton.Owner);
        for (var level = 1; level <= 3; level++)
        {
            // Taken anew in each round, so that every single level has to raise the attack, not
            // just the three together.
            var attack = Me.TotalAttack;
            // The scroll switch must be off before the steps to +1 and +2 and on by itself before
            // the step to +3. Nothing in this scenario presses it.
            Assert.Equal(level == 3, panel.m_UseLuckyScrollToggle.IsOn);
            walk.Keep("Strengthen");
            Strengthen(walk, "Success");
            Assert.Equal(level, Item(axe).enchant_level);
            Assert.True(Me.TotalAttack > attack);
        }
        walk.Press(Key.Escape);
        Amplify(walk, dust);

        // Two windows lie above the keeper's own: the spheres and the soul items. His list of
        // records shows again once both are closed.
        GoBack(walk, 2);
        Assert.Contains("+3", walk.Await<UI_AwakenSoulStrong_NPC_LogItem>().m_Text.Text, StringComparison.Ordinal);
        walk.Keep("Records");
        // The flag belongs to the page's class and not to one window, so it could outlive the
        // visit. It must be down again once the window is left.
        Assert.False(UIPage_SoulItemInventory.IsAtKeeper);
    }

    /// <summary>The order stays over a change of tabs.</summary>
    private static void SortUpwards(Walk walk, int better, int worse)
    {
        // Compares the whole list, so the tab in front must hold these two items and no others.
        // The better one comes first until the order is changed.
        Assert.Equal([better, worse], Store.FilterPassedItems.Select(static item => item.serial));
        walk.Press(walk.Await<UI_AwakenSoulInfo>().m_SoulItemSortOption);
        walk.Press("ByStat");
        walk.Press("Tabs/Weapon");
        walk.Press("Tabs/Armor");
        Assert.Equal([worse, better], Store.FilterPassedItems.Select(static item => item.serial));
    }

    /// <summary>
    /// Maps the zero point of the slot's own box to the screen, which puts slots and the projected
    /// sphere into the same coordinates.
    /// </summary>
    private static Vector2 Place(Component slot) => Box.Of(slot.Owner).ToScreen(Vector2.Zero);

    /// <summary>
    /// Expects the soul item window in front, without a panel above it. It leaves the sphere window
    /// open, and the caller goes back from there.
    /// </summary>
    private static void Amplify(Walk walk, int dust)
    {
        var (player, attack) = (new GrowthWalker(walk), Me.TotalAttack);
        walk.Press("SphereWeapon");
        var spheres = walk.Await<UI_AwakenSoulAmplify>();
        walk.StepSeconds(0.6);
        // The colour is passed as a function, so that it is read again after the gold has changed.
        walk.AssertFollows(CurrencyType.Gold, () => spheres.m_GrowCostText.Color);
        RefusedOnce(walk, dust, spheres.m_Grow);
        for (var level = 1; level <= 2; level++)
        {
            // The promise must be read before the press, because the text moves on to the
            // following level. What was next in one round has to be the current value after it,
            // and the second round starts from the new promise.
            var promised = spheres.m_SoulSphereAmplifyStat.m_Next.Text;
            walk.Press(spheres.m_Grow);
            player.Agree();
            walk.StepSeconds(1.3);
            Assert.Equal(promised, spheres.m_SoulSphereAmplifyStat.m_Current.Text);
        }
        walk.Keep("Amplified", "covered", "lies on");

        // The sphere floats in the middle of its slots in a window of any proportions.
        var (width, height) = (walk.Display.Width, walk.Display.Height);
        foreach (var shape in ((int Width, int Height)[])[(1280, 800), (1706, 720), (width, height)])
        {
            walk.Display.Resize(shape.Width, shape.Height);
            walk.Step(2);
            // The sphere is an object in the scene while its slots belong to the window, so it is
            // projected through the camera before the two are compared.
            var sphere = Camera.Main!.WorldToScreen(Loaded.Object("UI_AwakenSoulAmplify_BG_Weapon_01(Clone)")!.Children[0].Position);
            var (top, bottom) = (Place(spheres.m_SoulAmplifySlot[0]), Place(spheres.m_SoulAmplifySlot[3]));
            // The middle of slots 0 and 3 is the target, with at most 6 of distance. With slots at
            // (400, 100) and (400, 500) the middle is (400, 300), and a sphere at (403, 304) is 5
            // away and passes.
            Assert.InRange(Vector2.Distance(new(sphere.X, sphere.Y), (top + bottom) / 2), 0, 6);
        }
        Assert.True(Me.TotalAttack > attack && spheres.m_GrowLock.Active);
        player.AssertInStep();

        walk.StepSeconds(3);
        walk.Press("Armor");
        walk.Press(spheres.m_SoulAmplifySlot[2]);
        // Growth on the weapon sphere opens nothing here: the third slot of the armor sphere,
        // index 2, must still show its lock.
        Assert.True(spheres.m_Lock.Active);
        walk.Keep("LockedSlot");
    }

    /// <summary>
    /// The axe starts at +9, falls to +8 in the first try and is destroyed in the second. The links
    /// and the visit follow in the same walk and need the windows of the keeper closed first.
    /// </summary>
    private static void SoulLoss()
    {
        using var walk = Walk.InField(AtKeeper with { Awakenings = 3, Level = 30, Gold = 5_000_000, Gear = [Armor] });
        var player = new GrowthWalker(walk);
        var axe = player.Give(Axe, change: static item => item with { magicEnchantLv = 9 });
        // Too few embers for a try, so the sealed ones have to fill the gap before the axe can be
        // strengthened.
        player.Give(Ember, 5);
        player.Give(SealedEmber, 50);
        player.Give(LuckyScroll, 9);
        var window = EnterByKeeper(walk);
        walk.Press("Tabs/Weapon");
        PressInPopup(walk, axe, static popup => popup.m_ButtonEquip);
        walk.StepSeconds(3);
        // With armor and axe both worn the alarm is hidden. It must appear further down, when the
        // axe is lost.
        Assert.False(window.m_TransformationAlarm.Active);
        walk.Keep("Awakened");

        Pick(walk, axe);
        var card = walk.Await<UI_ItemInfo_Popup>();
        walk.Keep("Card");
        walk.Press(card.m_ButtonItemGrow[(int)ItemGrowTypes.SoulItemStrong]);
        walk.Step(4);
        walk.Keep("Risky");

        // Who saves his scrolls saves them for the next try, too.
        var scrolls = walk.Await<UI_EquipDevelopment_AwakenSoulStrong>().m_UseLuckyScrollToggle;
        walk.Press(scrolls);
        // The odds are changed after the card and the panel have been kept as pictures, but before
        // the first try, as the server decides by its own rows.
        walk.Server.Run(MakeTheLastStepsFail);
        OpenSealedEmbers(walk);
        Strengthen(walk, "Lowered");
        Assert.False(scrolls.IsOn);
        // The axe itself is at 8, and the panel's data already point to the step to 9. Both have
        // to move, or the next try would be offered for the wrong level.
        Assert.Equal((8, 9), (Item(axe).enchant_level, UserDataStorage.ItemGrowInfo_SoulItemStrong.Value.EnchantData.EnchantLevel));
        // The sealed embers were opened to exactly the amount of one try, so the second try needs
        // a new supply.
        player.Give(Ember, 30);
        Strengthen(walk, "Destroyed");
        Assert.Null(Me.Equipments.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.WEAPON));
        GoBack(walk, 1);
        Assert.True(window.m_TransformationAlarm.Active);
        walk.Keep("WithoutWeapon");
        GoBack(walk, 2);
        FollowLinks(walk);
        Visit(walk);
    }

    /// <summary>The step to +10 all but surely costs a level, and the one to +9 the item.</summary>
    private static void MakeTheLastStepsFail(global::Server.World world)
    {
        // A ratio of 0 rules out success. The penalty then decides what is lost: 100 on the step
        // to 9 takes the item, 1 on the steps above nearly always leaves it with a level less. So
        // an axe at +9 goes to +8 and is then destroyed.
        foreach (var step in world.Tables.Rows<SoulItemEnchantData>().Where(static step => step.EnchantLevel >= 9))
            (step.EnchantRatio, step.EnchantPenalty) = (0, step.EnchantLevel == 9 ? 100 : 1);
    }

    private static void OpenSealedEmbers(Walk walk)
    {
        // Fetched before the press and read after it, so the check relies on this same object
        // being brought up to date. The button is the one that strengthens; with too few embers at
        // hand it opens sealed ones instead, up to the needed count.
        var model = UserDataStorage.ItemGrowInfo_SoulItemStrong.Value;
        walk.Press(walk.Await<UI_EquipDevelopment_AwakenSoulStrong>().m_doButton);
        new GrowthWalker(walk).Agree();
        walk.StepSeconds(1);
        Assert.Equal(model.NeedMaterialCount, model.HasMaterialCount);
    }

    private static void FollowLinks(Walk walk)
    {
        // Kept for the end: the later link to the weapon tab must select the tab in this very
        // window, and going back must close it.
        var window = Follow<UI_AwakenSoulInfo>(ContentsLinks.SOUL_ITEM_ETC);
        PressInPopup(walk, Store.GetPlayerInventory().GetStackableItem(Ember)!.serial, static popup => popup.m_ButtonSell);
        walk.Await<UI_SellItemAmountManualPopup>();
        walk.Keep("SellMaterial");
        GoBack(walk, 1);
        // Reached by a link, the panel can be looked at, but its button stays dead because nobody
        // stands at the keeper.
        Assert.False(Follow<UI_EquipDevelopment_AwakenSoulStrong>(ContentsLinks.SOUL_ITEM_ENCHANT).m_doButton.IsLive);
        walk.Keep("AwayFromKeeper");
        Assert.True(Follow<UI_AwakenSoulAmplify>(ContentsLinks.SOUL_SPHERE_TOP).m_NPCButton.Active);
        Assert.Equal(FirstSlot, Follow<UI_AwakenSoulAmplify>(ContentsLinks.SOUL_SPHERE_WEAPON).m_SoulAmplifySlot[0].SoulSphereSlotData!.SlotIndex);
        walk.Keep("Spheres");

        // The soul items are open below the spheres.
        Follow<UI_AwakenSoulInfo>(ContentsLinks.SOUL_ITEM_WEAPON);
        Assert.Equal((int)UI_AwakenSoulInfo.SoulInventoryTab.Weapon, window.m_SoulItemInvenTab.SelectedIndex);
        GoBack(walk, 4);
        Assert.False(window.Exists());

        T Follow<T>(ContentsLinks link) where T : Component
        {
            // Calls the link as other contents would, without a click. The wait comes before Await
            // because a window of the same type may already be open, as with the two sphere links,
            // and would be found before the link has taken effect.
            UserDataStorage.LinkToContentsInfo.Value.Call(link, null, -1, false);
            walk.StepSeconds(0.7);
            return walk.Await<T>();
        }
    }

    private static void Visit(Walk walk)
    {
        using var other = new ThinClient();
        other.Play(walk.Server, Smith with { Serial = "other", Name = "Arin", Awakenings = 3, Gear = [Axe, Armor] });
        // Raises the first weapon sphere to level 1 and leaves the armor sphere alone, which is
        // where the expected levels "1" and "0" come from.
        other.Send(new CS_CharacterSoulSphereEnchant { soulSphereSlotIndex = FirstSlot, soulSphereSlotNextLevel = 1 });
        other.CatchUp();
        // The popup needs the numbers under which the server knows the character, so they are read
        // there after CatchUp. If the name is not found the result is a default value.
        var info = walk.Server.Run(static world => world.Accounts.FindCharacter("Arin") is { } arin
            ? new ChatCharacterInfo { userNo = arin.User.Number, charNo = arin.Number, charNick = arin.Name, charIndex = (uint)arin.Class, charLv = 30, realm = arin.Realm }
            : default);
        UI_CharacterInfo_Popup.Show(info, FriendRequestState.ANOTHER_REALM, partyKey: 0, isUnique: false);
        walk.Await<UI_CharacterInfo_Popup>();
        walk.Press("Visit");
        var profile = walk.Await<UI_Friend_PlayerInfo>();
        walk.StepSeconds(0.7);
        walk.Press("SoulItems");
        walk.Press("Grade2");
        walk.StepSeconds(0.5);
        Assert.Equal(["1", "0"], profile.m_SoulItemPreview.m_SoulShpereLevelTexts.Select(static label => label.Text));
        walk.Keep("Visit", "covered", "lies on");
        walk.Press("SphereWeapon");
        walk.Await<UI_AwakenSoulAmplifyInfo_Popup>();
        walk.Keep("HisSphere");
        walk.Press(Key.Escape);
        walk.Press("CloseSoulItems");
        walk.StepSeconds(0.5);
        walk.Keep("VisitAgain");
    }

    /// <summary>
    /// The pause lets one window close before the next Escape, so that each press meets the window
    /// below.
    /// </summary>
    private static void GoBack(Walk walk, int times)
    {
        for (var i = 0; i < times; i++)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(0.6);
        }
    }

    private static UI_AwakenSoulInfo EnterByKeeper(Walk walk)
    {
        walk.StepSeconds(1);
        walk.Keep("Town");
        walk.Press("m_ItemGrowModeButton");
        walk.Await<UI_AwakenSoulStrong_NPC>();
        return Develop(walk);
    }

    /// <summary>
    /// Needs the keeper's window in front. The waits on both sides keep the press and the caller's
    /// next step apart from windows that are still moving.
    /// </summary>
    private static UI_AwakenSoulInfo Develop(Walk walk)
    {
        walk.StepSeconds(0.6);
        walk.Press("Develop");
        var window = walk.Await<UI_AwakenSoulInfo>();
        walk.StepSeconds(0.6);
        return window;
    }

    private static void Pick(Walk walk, int serial)
    {
        walk.Step(2);
        var holders = walk.Await<UI_AwakenSoulInfo>().m_SoulItemInvenListScrollView.Owner.GetAllBelow<UI_ItemSlotHolder>();
        // Single makes this strict: an item that is not in the open tab, or is there twice,
        // throws. Empty holders give null, which equals no serial, and are passed over.
        walk.Press(holders.Single(holder => holder.ItemData?.invenItemClient?.serial == serial).Owner.GetBelow<Button>()!);
    }

    private static void PressInPopup(Walk walk, int serial, Func<UI_ItemInfo_Popup, SceneObject> button)
    {
        Pick(walk, serial);
        // The button is looked up through a function because the card does not exist until Pick
        // has opened it.
        walk.Press(button(walk.Await<UI_ItemInfo_Popup>()));
        walk.Step(4);
    }

    /// <summary>For one request, the server finds too little of a material.</summary>
    private static void RefusedOnce(Walk walk, int material, SceneObject button)
    {
        var (player, held) = (new GrowthWalker(walk), (ushort)Item(material).stack_count);
        // The count is lowered in the server's bag while the button still lets the request go out.
        // The first Agree answers the question, the second one reads the server's refusal, and
        // then the old count is put back for the tries that follow.
        SetCount(1);
        walk.Press(button);
        player.Agree();
        walk.Step(4);
        Assert.Equal(ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_NOT_ENOUGH_MATERIAL), player.Agree());
        SetCount(held);

        // The pattern with var matches whatever it gets, so the second branch is not reached. It
        // serves to name the bag within one expression, and the entry is replaced by a changed
        // copy.
        void SetCount(ushort count) => walk.Server.Run(world => world.Players[0].Character.State<Bag>() is var bag ? bag.Update(bag[material] with { wStackCnt = count }) : default);
    }

    private static void Strengthen(Walk walk, string picture)
    {
        var player = new GrowthWalker(walk);
        walk.Press(walk.Await<UI_EquipDevelopment_AwakenSoulStrong>().m_doButton);
        player.Agree();
        var suspense = walk.Await<UI_AwakenSoulStrong_Confirm>();
        // Escape in the middle of the suspense must not take the window away, since its sequence
        // has to finish and Reveal has to be pressed afterwards.
        walk.Press(Key.Escape);
        walk.Await(() => suspense.IsSequenceComplete, "the opening");
        walk.Keep("Suspense");
        Assert.False(walk.Sees("UI_StatusGrowth"), "The totals tell how it went.");
        walk.Press("Reveal");
        var result = walk.Await<UI_AwakenSoulStrong_Result>();
        walk.Await(() => result.IsSequenceComplete, "the result");
        walk.StepSeconds(0.3);
        walk.Keep(picture);
        walk.Press(Key.Enter);
        walk.StepSeconds(3);
        player.AssertInStep();
        walk.Keep(picture + "After");
    }
}
