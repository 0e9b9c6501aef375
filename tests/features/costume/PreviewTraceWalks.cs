/*
 * Tries on a dye or a shop costume and leaves in four different ways, comparing a written
 * description of the player and the field before and after each. The two facts differ only in the
 * action they pass to TryAllWaysOut, which opens the walk, runs that action anew for each way out
 * and leaves. Look gathers everything compared into one string, so a failed check shows the
 * differing value in its place.
 */
using System.Numerics;
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>Whatever a figure tries on: however the player leaves, he wears what he wore, and the field looks as before.</summary>
public class PreviewTraceWalks
{
    private const int HairDye = 180051, Town = 1002;
    private const uint GuardCostume = 730101;

    /// <summary>
    /// The pointer rests here while the wheel is turned, so that the preview's own zoom is changed
    /// before leaving.
    /// </summary>
    private static readonly Vector2 OnFigure = new(320, 400);

    private static CharacterObject Player => CharacterManager.instance.Player!;

    [Fact]
    public void A_dye_that_is_tried_leaves_no_trace() => Walk.Run(Dye);

    [Fact]
    public void A_costume_of_the_shop_that_is_tried_leaves_no_trace() => Walk.Run(ShopCostume);

    private static void Dye() => TryAllWaysOut("TracelessDye", static walk =>
    {
        var bag = BagWalks.Open(walk);
        walk.Press("Tabs/Material");
        walk.Press(BagWalks.Inspect(walk, bag, HairDye).m_ButtonUse);
        var dye = walk.Await<UI_HairColor_DYE>();
        walk.StepSeconds(0.8);
        walk.Press(dye.m_scrollPalette.GetSlotByIndexUI<UI_HairColorDyeSlot>(1)!);
        // Makes sure that the colour is really on the preview and not on the player, as otherwise
        // the ways out would have nothing to undo.
        Assert.NotEqual(Player.Appearance.CharacterData.HairColorIndex, UIPage_Inventory.FieldPreviewCharacterObject!.Appearance.CharacterData.HairColorIndex);
    });

    private static void ShopCostume() => TryAllWaysOut("TracelessCostume", static walk =>
    {
        var shop = walk.Open<UI_Shop>(MainMenuListType.Shop);
        ShopWalks.SelectTab(walk, shop, ShopCategoryTypes.Costume);
        walk.Press(ShopWalks.FindCard(GuardCostume)!.Owner.FindPath("Preview")!);
        walk.Await<UI_CharacterInfo_Preview>();
        walk.StepSeconds(0.8);
    });

    /// <summary>
    /// The action must work again from the field each time, since it is run once for each way out.
    /// </summary>
    private static void TryAllWaysOut(string name, Action<Walk> tryOn)
    {
        using var walk = Walk.InField(new() { Level = 20, Rewards = [Reward.Of(E_REWARD_TYPE.ITEM, 1, HairDye)] }, name: name);
        var before = Look();

        // Travel has to stay last: it moves the player to another map, and with the dye it spends
        // the only one given, which the other rounds need in order to open the dye screen.
        foreach (var (picture, leave) in ((string, Action)[])[("Back", Back), ("Exit", Exit), ("LostLine", () => walk.LoseConnection()), ("Travel", Travel)])
        {
            tryOn(walk);
            walk.Keep(picture);
            walk.Display.Next.Mouse = OnFigure;
            walk.Step();
            walk.TurnWheel(-2);
            leave();
            walk.StepSeconds(1);
            // One step back may end on the page beneath, such as the bag or the shop. The
            // remaining pages are closed until only the field's own is left.
            while (UIManager.instance.PageController.PageCount > 1)
            {
                walk.Press(Key.Escape);
                walk.StepSeconds(0.5);
            }
            walk.StepSeconds(1);
            Assert.Equal(before, Look());
        }
        walk.Keep("Field");

        void Back() => walk.Press(Key.Escape);

        void Exit() => UIManager.instance.uiGameSystemTopBar.OnClickExitButton();

        void Travel()
        {
            // Only the walk with the dye has this screen open. It draws first, so that the player
            // travels with a colour that is paid for but not kept.
            if (PacketFlow.TryGetScreen<UI_HairColor_DYE>(out var dye))
                Draw(dye);
            SceneManager.instance.AskToMoveScene(Town, _ => { });
            walk.Press("m_uiButtonOk");
            walk.Await(static () => SceneManager.instance.GetLoadSceneID() == Town);
            walk.AwaitField();
            // Travelling must not leave the question about an unkept colour standing over the new
            // map.
            Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));
        }

        void Draw(UI_HairColor_DYE dye)
        {
            walk.Press(dye.m_btnDyeStart);
            walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
            walk.StepSeconds(4.5);
            // Proves that a drawn colour is waiting to be confirmed.
            Assert.True(dye.m_btnOk.Interactable);
        }
    }

    /// <summary>Of the player, and of the field around him.</summary>
    private static string Look()
    {
        // The player is looked up at each call, so after travelling the description is of the
        // character then in the field.
        var (looks, worn, camera) = (Player.Appearance.CharacterData, Player.CharacterData.Equipments, CameraController.instance);
        var figures = new List<CharacterObject>();
        Loaded.All(figures);
        return string.Join(' ',
            looks.HairColorIndex, looks.SkinColorIndex, looks.EyeColorIndex,
            worn.Items.IsHeadVisible, string.Join(',', worn.Costumes.m_equipped_visibles), string.Join(',', worn.Costumes.equiped_serials),
            string.Join(',', looks.EquipPartsInfo.Select(static part => part.PartsLodObjects.FirstOrDefault() is var model && model.Exists() ? model.Name : "-")),
            figures.Count(static figure => figure.CharacterType == CharacterTypes.FieldPreview && figure.Owner.IsLive),
            SceneManager.instance.GetLightShadows(), camera.ViewTarget, camera.IsFadingBackground, camera.Enabled, camera.Setting.DefaultCameraDistance, UIManager.instance.PreviewSystem.Enabled);
    }
}
