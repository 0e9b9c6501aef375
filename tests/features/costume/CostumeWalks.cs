/*
 * Walks the player through dyes, a costume sale, a wig and a mask on the client's screens, with a
 * test server behind them. Each fact hands one private method to Walk.Run, and that method opens a
 * walk of its own, so the facts share nothing but constants and helpers. Two sets of looks are
 * compared throughout: those of the character in the field, and those of the figure in the bag,
 * which shows a colour or costume before it is kept. Where the answer matters beyond this client,
 * the server's world or a second client is asked as well.
 */
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>Dyes and costumes, by the player's own clicks.</summary>
public class CostumeWalks
{
    /// <summary>
    /// These are item numbers. The four festival and moonlight numbers rise in the order they are
    /// declared, and the sorted list at the end of the costume sale relies on that.
    /// </summary>
    private const int HairDye = 180051, SkinDye = 180052, EyeDye = 730001, FestivalTop = 195101, FestivalBottoms = 195102, MoonlightTop = 195201, MoonlightBottoms = 195202, SilverWig = 731071, FoxMask = 731061;
    /// <summary>
    /// The shop finds its card by this product number, while the bag grants and equips the mask by
    /// its item number. The two are not interchangeable.
    /// </summary>
    private const uint FoxMaskProduct = 730107;

    private static InventoryOfCharacter Inventory => UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
    /// <summary>
    /// Read anew at each use. The preview figure has to exist by then, so the walks open the bag
    /// before they ask for it.
    /// </summary>
    private static LivingObjectAppearanceData_Character Figure => UIPage_Inventory.FieldPreviewCharacterObject!.Appearance.CharacterData;

    [Fact]
    public void The_player_draws_a_hair_colour_and_chooses_his_skin_and_others_see_it() => Walk.Run(Dyes);

    [Fact]
    public void Many_costumes_are_sold_at_once_but_none_that_is_worn() => Walk.Run(CostumeSale);

    [Fact]
    public void Hair_and_brows_are_silver_while_a_silver_wig_is_shown() => Walk.Run(Wig);

    [Fact]
    public void A_mask_takes_the_place_of_the_face_while_it_is_shown() => Walk.Run(Mask);

    [Fact]
    public void A_colour_whose_answer_was_lost_can_still_be_kept() => Walk.Run(LostColor);

    /// <summary>
    /// Covers a use that the server carried out but could not answer. The client has to learn the
    /// outcome after its line is back, close the dye screen and show the dye as spent.
    /// </summary>
    private static void LostColor()
    {
        using var walk = Walk.InField(new() { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, SkinDye)] }, WalkSetup.Unseen);
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, SkinDye).m_ButtonUse);
        var dye = walk.Await<UI_HairColor_DYE>();
        walk.StepSeconds(0.8);
        var slot = dye.m_scrollPalette.GetSlotByIndexUI<UI_HairColorDyeSlot>(4)!;
        walk.Press(slot.Owner);
        walk.Click(Input.Mouse);
        walk.Press(dye.m_btnOk);
        // The colour is noted here because the same number goes into the packet below and into the
        // last check.
        var (question, color) = (walk.Await<UI_BMessageBox>(), slot.Color!.ColorIndex);

        // The server takes the dye as the line breaks.
        walk.Server.Run(world =>
        {
            // The serial is read before the use, which takes the only dye in the stack.
            var (player, serial) = (world.Players[0], world.Players[0].Character.State<Bag>().StackOf(SkinDye).itemSerial);
            player.Connection.Close();
            // The handler is called directly, since the connection is already closed and can
            // neither bring the request nor carry the answer back.
            world.Routes[CSID.CS_FieldUseItem].TryHandle(player.Connection, new CS_FieldUseItem { itemSerial = serial, useCount = 1, option = color });
        });
        question.OnClickOK();
        // The client first has to find its way back to the server, hence the long limit.
        walk.Await(() => !dye.Exists(), "the new colour", seconds: 20);
        walk.StepSeconds(0.5);
        // The count comes from the client and the colour from the server, so the check fails if
        // either side missed the change.
        Assert.Equal((0, color), (Inventory.GetStackableItemCount(SkinDye), (int)walk.Server.Run(static world => world.Players[0].Character.Profile.Form[(int)E_CHARACTER_FORM.SKIN_COLOR])));
    }

    private static void Dyes()
    {
        // The three hair dyes are counted out exactly: a refused draw takes none, the first good
        // draw leaves 2, the second leaves 1 and the retry leaves 0.
        using var walk = Walk.InField(new() { Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 3, HairDye), Reward.Of(E_REWARD_TYPE.ITEM, 1, SkinDye), Reward.Of(E_REWARD_TYPE.ITEM, 1, EyeDye)] });
        walk.Varying = ["Swatch", "m_ImageColor"];
        using var other = new ThinClient();
        other.Play(walk.Server, new() { Serial = "other", Name = "Arin" });
        // This object is kept and read again later to see the field character change, while the
        // two numbers below are copies of the colours at the start.
        var own = walk.Player.Appearance.CharacterData;
        var (hair, skin) = (own.HairColorIndex, own.SkinColorIndex);

        var bag = BagWalks.Open(walk);
        var dye = Open(HairDye);
        walk.Keep("Palette");

        // A refused use: the dye is gone on the server.
        walk.Server.Run(static world => Lock(world, true));
        Draw();
        Assert.Equal(hair, Figure.HairColorIndex);
        Dismiss();
        walk.Server.Run(static world => Lock(world, false));

        Draw();
        Assert.Equal(2, Inventory.GetStackableItemCount(HairDye));
        // The drawn colour is so far only on the preview figure. Leaving now loses it although the
        // dye is spent, so both the figure and the character must show the first colour again.
        var drawn = Figure.HairColorIndex;
        walk.Keep("Drawn");
        walk.Press(Key.Escape);
        walk.Keep("AskToLeave");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(() => !dye.Exists());
        Assert.Equal(hair, Figure.HairColorIndex);
        Assert.Equal(hair, own.HairColorIndex);

        // Who goes back while the dye is on its way is asked as well, and may stay.
        dye = Open(HairDye);
        // Armed before the draw, because the moment to catch lies between the server's taking of
        // the dye and the client's hearing of it, somewhere inside Draw.
        GoBackWithoutAnswer(HairDye);
        Draw();
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.StepSeconds(0.5);
        // Each call counts as an attempt to close, so these two checks can be neither swapped nor
        // merged: the first attempt is held up by the question, the second is let through.
        Assert.False(UIManager.instance.MayClose(), "the player should be asked before the window closes");
        Assert.True(UIManager.instance.MayClose(), "he closes it again");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonCancel);
        walk.Press(dye.m_btnDyeRetry);
        AwaitDraw();
        // The retry used the last of the three dyes, so the button's disabled form has to be
        // showing.
        Assert.True(dye.m_btnDyeRetry_Dis.Active);
        drawn = Figure.HairColorIndex;
        walk.Keep("LastDye");
        walk.Press(dye.m_btnOk);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await(() => !dye.Exists() && own.HairColorIndex == drawn);
        Assert.Equal(drawn, other.Wait<SC_CharacterForm>().pForm[(int)E_CHARACTER_FORM.HAIR_COLOR]);

        // An eye colour is picked from the palette rather than drawn, so no dye is spent by
        // looking. Escape therefore closes the screen without a question, and the figure takes its
        // own eyes back.
        dye = Open(EyeDye);
        walk.Press(dye.m_scrollPalette.GetSlotByIndexUI<UI_HairColorDyeSlot>(0)!.Owner);
        walk.StepSeconds(0.3);
        walk.Keep("Eyes");
        walk.Press(Key.Escape);
        walk.Await(() => !dye.Exists());
        Assert.Equal(own.EyeColorIndex, Figure.EyeColorIndex);

        // After a fall he sees the dye again, and nothing of the bag.
        dye = Open(SkinDye);
        walk.FallAndStandUp();
        walk.Await(() => dye.IsLive, "the dye", seconds: 20);
        Assert.False(bag.IsLive);
        // No colour has been chosen on this screen yet, so there is nothing to confirm.
        Assert.False(dye.m_btnOk.Interactable);
        walk.Press(dye.m_scrollPalette.GetSlotByIndexUI<UI_HairColorDyeSlot>(4)!.Owner);
        Assert.NotEqual(skin, Figure.SkinColorIndex);
        walk.Keep("Skin");
        walk.Press(dye.m_btnOk);
        // OK has only raised the question. The dye goes out with the next press, so the watch is
        // still set in time.
        GoBackWithoutAnswer(SkinDye);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        // Equality alone would also hold if both had fallen back to the old skin, so the colour
        // must differ from the first one too.
        walk.Await(() => !dye.Exists() && own.SkinColorIndex == Figure.SkinColorIndex && own.SkinColorIndex != skin);
        Assert.Equal(own.SkinColorIndex, other.Wait<SC_CharacterForm>().pForm[(int)E_CHARACTER_FORM.SKIN_COLOR]);
        walk.StepSeconds(0.5);
        walk.Keep("Bag");

        // The helpers below use the variable dye, not a screen passed to them. The result of this
        // method must be assigned to it before they are called.
        UI_HairColor_DYE Open(int item)
        {
            walk.Press("Tabs/Material");
            walk.Press(BagWalks.Inspect(walk, bag, item).m_ButtonUse);
            var screen = walk.Await<UI_HairColor_DYE>();
            walk.StepSeconds(0.8);
            return screen;
        }

        void Draw()
        {
            walk.Press(dye.m_btnDyeStart);
            walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
            AwaitDraw();
        }

        // The server has taken the dye, and its answer has not come yet.
        void GoBackWithoutAnswer(int item) => walk.Watch = () =>
        {
            if (walk.Server.Run(world => world.Players.First().Character.State<Bag>().StackOf(item).wStackCnt) == Inventory.GetStackableItemCount(item))
                return;
            walk.Watch = null;
            dye.OnDownBackButton();
        };

        // A fixed time rather than a condition, because Draw also serves the refused use, where no
        // new colour would ever arrive to wait for.
        void AwaitDraw() => walk.StepSeconds(4.5);

        void Dismiss()
        {
            walk.Keep("Refused");
            walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
            walk.StepSeconds(0.3);
        }
    }

    /// <summary>
    /// Changes the server's stack only and sends the client nothing, so the client still offers the
    /// dye and the refusal has to come from the server. The count is untouched, and unlocking makes
    /// the same stack usable again.
    /// </summary>
    private static void Lock(global::Server.World world, bool isLocked)
    {
        var bag = world.Players.First().Character.State<Bag>();
        bag.Update(bag.StackOf(HairDye) with { isLock = isLocked });
    }

    private static void CostumeSale()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        BagWalks.Grant(walk, FestivalTop, FestivalBottoms, MoonlightTop, MoonlightBottoms);
        var bag = BagWalks.Open(walk);
        walk.Press(bag.m_ButtonCostumeInfo);
        BagWalks.Equip(walk, bag, FestivalTop);
        // A second top of the kind just put on: the sale must tell the spare from the worn one by
        // more than the item number.
        BagWalks.Grant(walk, FestivalTop);
        new GrowthWalker(walk).GiveKeepsakes(FestivalBottoms, static preset => preset.Costumes.snArr);

        walk.Press(bag.m_ButtonAutoSell);
        var sale = walk.Await<UI_CostumePopupAutoSell>();
        Assert.Empty(sale.GetSelectedItemSerials());
        // All on, one grade off, all on again, all off: the last press leaves nothing chosen, so
        // the two filters that follow start from an empty choice.
        walk.Press(sale.selectAll);
        walk.Press(sale.toggleGrade[0]);
        Assert.False(sale.selectAll.IsOn);
        walk.Press(sale.selectAll);
        walk.Press(sale.selectAll);
        walk.Press(sale.toggleItemType[0].Owner);
        walk.Press(sale.toggleGrade[2].Owner);
        Assert.Equal(2, sale.GetSelectedItemSerials().Count);
        walk.Keep("Chosen");
        walk.Press(Key.Escape);
        walk.Await(() => !sale.Exists());

        // No filter is touched after reopening, so the sale below succeeds only if the choice
        // outlived the closed window.
        walk.Press(bag.m_ButtonAutoSell);
        sale = walk.Await<UI_CostumePopupAutoSell>();
        // Gold and price are both noted before the sale, which changes the one and closes the
        // window that shows the other.
        var gold = UserDataStorage.AccountInfo.Value.SelectedRealm!.Coin;
        var price = sale.txtCost.Text;
        walk.Press("ConfirmSale");
        walk.Await<UI_BMessageBox>();
        walk.Keep("Sold");
        Assert.Equal(price, StringUtil.StringThousandsSeperate(UserDataStorage.AccountInfo.Value.SelectedRealm.Coin - gold));
        // Two pieces are gone: the spare festival top and one pair of festival bottoms. The worn
        // top, the three bottoms that came as keepsakes and both moonlight pieces remain.
        Assert.Equal([FestivalTop, FestivalBottoms, FestivalBottoms, FestivalBottoms, MoonlightTop, MoonlightBottoms], Inventory[InventoryOfCharacter.Bag.costume].Items.Select(static item => (int)item.index).Order());
        Assert.False(sale.Exists());
        walk.Press("m_uiButtonOk");
        walk.StepSeconds(0.5);
        walk.Keep("Rest");
    }

    private static void Mask()
    {
        using var walk = Walk.InField(new() { Level = 20, Cash = 100 });
        var shop = walk.Open<UI_Shop>(MainMenuListType.Shop);
        ShopWalks.SelectTab(walk, shop, ShopCategoryTypes.Costume);
        // The wheel acts on what lies under the pointer, so the pointer is moved over the list and
        // given a step before it is turned.
        walk.Display.Next.Mouse = new(750, 360);
        walk.Step();
        walk.TurnWheel(-6);
        walk.StepSeconds(1);
        walk.Keep("Shop");
        walk.Press(ShopWalks.FindCard(FoxMaskProduct)!.Owner.FindPath("Preview")!);
        walk.Await<UI_CharacterInfo_Preview>();
        walk.StepSeconds(0.8);
        walk.Keep("TriedOn");
        UIManager.instance.uiGameSystemTopBar.OnClickExitButton();
        walk.StepSeconds(1);

        BagWalks.Grant(walk, FoxMask);
        var bag = BagWalks.Open(walk);
        walk.Press(bag.m_ButtonCostumeInfo);
        // The name of the bare face's model has to be taken before the mask is put on, as the mask
        // replaces that model in the same place.
        var own = Figure.FacePartsInfo.PartsLodObjects[0]!.Name;
        Assert.False(BagWalks.Inspect(walk, bag, FoxMask).m_UiOptionTransferExplainText.Owner.Active);
        walk.Press("UI_ItemInfo_Popup/Close");
        BagWalks.Equip(walk, bag, FoxMask);
        Assert.StartsWith("Mask_Fox", Figure.FacePartsInfo.PartsLodObjects[0]!.Name, StringComparison.Ordinal);
        walk.Keep("Mask");

        // Eyes are dyed without it.
        BagWalks.Grant(walk, EyeDye);
        walk.Press(bag.m_ButtonCharacterInfo);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, EyeDye).m_ButtonUse);
        var dye = walk.Await<UI_HairColor_DYE>();
        walk.StepSeconds(0.8);
        Assert.Equal(own, Figure.FacePartsInfo.PartsLodObjects[0]!.Name);
        walk.Press(Key.Escape);
        walk.Await(() => !dye.Exists());
        Assert.StartsWith("Mask_Fox", Figure.FacePartsInfo.PartsLodObjects[0]!.Name, StringComparison.Ordinal);

        walk.Press(bag.m_ButtonCostumeInfo);
        // Hides the mask without taking it off, which must be enough to bring the own face back.
        walk.Press("EyeCostumeFace");
        walk.Await(() => Figure.FacePartsInfo.PartsLodObjects[0]!.Name == own, "the own face");
        walk.Keep("OwnFace");
    }

    private static void Wig()
    {
        using var walk = Walk.InField(new() { Level = 20 });
        BagWalks.Grant(walk, SilverWig);
        var bag = BagWalks.Open(walk);
        walk.Press(bag.m_ButtonCostumeInfo);
        // Taken before the wig is put on, as the colour that hair and brows must return to.
        var own = ColorOf(Figure.HairPartsInfo);
        BagWalks.Equip(walk, bag, SilverWig);
        var silver = ColorOf(Figure.EquipPartsInfo[(int)E_CHARACTER_EQUIP_SLOT.HEAD]);
        // The red part is expected at 239 of 255, about 0.937. The tolerance of 0.01 allows for
        // some two and a half steps of 255.
        Assert.Equal(239 / 255f, silver.R, 0.01f);
        Assert.Equal(silver, ColorOf(Figure.FacePartsInfo));
        walk.Keep("Wig");

        walk.Press("EyeCostumeHead");
        walk.Await(() => ColorOf(Figure.FacePartsInfo) == own, "their own colour");
        walk.Keep("OwnHair");
        Assert.Equal(own, ColorOf(Figure.HairPartsInfo));

        // Finds the hair material by name, which in the face is that of the brows. A part without
        // such a material makes First throw and so fails the walk.
        static Color ColorOf(CharacterPartsInfo part) =>
            part.PartsLodObjects[0]!.Get<Visual>()!.Materials.First(static material => material.Name.Contains("Character/Hair", StringComparison.Ordinal)).Color;
    }
}
