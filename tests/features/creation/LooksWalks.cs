/*
 * Follows chosen looks from the panels of the window to the hero in the field, to the server and
 * to another player. ChooseLooks tries the camera, goes back, chooses all five parts, loses its
 * first name to somebody else and enters the field with the second. Choose and Name do the
 * pressing, and ColorsOf reads the colours from the materials of the finished figure.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Tests.Server;

namespace Tests.Features;

public class LooksWalks
{
    private static UI_CharacterCustom Looks => Loaded.First<UI_CharacterCustom>()!;

    [Fact]
    public void A_hero_has_the_looks_that_were_chosen_and_others_see_them() => Walk.Run(ChooseLooks);

    private static void ChooseLooks()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN });
        var menu = walk.Open<UI_MenuMain>(UI_PlayButtonSystem.ShortcutMenuItems.MainMenu);
        // The button is taken by its place, the last one in the menu; the message box that follows
        // confirms leaving the field.
        walk.Press(menu.Owner.GetAllBelow<UI_MenuMainShortcutButtonState>()[^1]);
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        var window = walk.ChooseClass(E_REALM.TARSK, place: 0);
        walk.Press(window.m_characterInfo.m_btnCreate);
        walk.Await<UI_CharacterCustom>(static looks => looks.IsLive);
        walk.StepSeconds(1);
        walk.Keep("Beginning");

        // This face is thrown away by the Escape below. Every panel is chosen anew afterwards, so
        // the expected forms don't show whether it was forgotten.
        Choose(walk, Looks.m_CustomPanels.PanelFace, 1);
        walk.TurnWheel(-6);
        walk.Drag(new Vector2(640, 300), new Vector2(760, 300));
        walk.Drag(new Vector2(640, 200), new Vector2(640, 500));
        walk.Press(Looks.m_Buttons.PreviewSelects[0].Parent!);
        walk.StepSeconds(1);
        walk.Keep("Turned");

        // Whoever goes back begins anew.
        walk.Press(Key.Escape);
        Assert.Equal(CHARACTER_CREATE_STATE.Select, window.State);
        walk.StepSeconds(1);
        walk.Keep("Back");
        walk.Press(window.m_characterInfo.m_btnCreate);
        Choose(walk, Looks.m_CustomPanels.PanelFace, 4);
        Choose(walk, Looks.m_CustomPanels.PanelHair, 3);
        Choose(walk, Looks.m_CustomPanels.PanelHairColor, 9);
        Choose(walk, Looks.m_CustomPanels.PanelSkinColor, 3);
        Choose(walk, Looks.m_CustomPanels.PanelEyeColor, 4);
        walk.StepSeconds(0.5);
        walk.Keep("Chosen");

        var figure = CharacterManager.instance.Player!;
        // The click is aimed 1.7 above the figure's position, at the head. The tap must start the
        // emotion for the top of the body.
        walk.Click(figure.Owner.Position + Vector3.UnitY * 1.7f);
        walk.StepSeconds(0.7);
        Assert.Equal("EmotionTop01", figure.Controllers.AnimationController.Animator!.State().Name);
        walk.Keep("HeadTapped");

        // Somebody takes the name after it was found to be free.
        PacketFlow_Login.OnSCCharacterNickChecked = TakeName + PacketFlow_Login.OnSCCharacterNickChecked;
        Name(walk, "Rowan");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        // After the refusal the window must be ready for another try, or "Seira" could not be
        // sent.
        Assert.False(Looks.DoCreateCharacter);
        Name(walk, "Seira");
        walk.AwaitField();
        walk.StepSeconds(1);
        walk.Keep("Field");

        // Places count from 0 and forms from 1, with 100 added for skin and 200 for eyes: face
        // place 4 gives 5, skin place 3 gives 104, eyes place 4 give 205.
        ushort[] chosen = [5, 4, 10, 104, 205];
        Assert.Equal(chosen, walk.Player.CharacterData.GetForms());
        Assert.Equal([new Color(74 / 255f, 120 / 255f, 184 / 255f), new Color(191 / 255f, 133 / 255f, 96 / 255f), new Color(180 / 255f, 138 / 255f, 224 / 255f)], ColorsOf(walk.Player));
        // "Rowan" belongs to the other account, so the refused attempt has left no character here.
        Assert.Equal(["Seira", "Tester"], walk.Server.Run(static world => world.Accounts.CharactersOf(world.Accounts.Find("tester")!)).Select(character => character.Name).Order());
        using var friend = new ThinClient();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Friend" });
        Assert.Equal(chosen, ((PlayerActorInfo)friend.Wait<SC_ActorSpawn>(static spawn => spawn.actorInfo.infoDetail is PlayerActorInfo { userNick: "Seira" }).actorInfo.infoDetail!).character.pForm);

        void TakeName(E_RESULT result)
        {
            // It takes itself out, so the check of "Seira" runs undisturbed. The call in progress
            // still goes on to the window's handler, because removing a delegate does not change
            // the list being invoked.
            PacketFlow_Login.OnSCCharacterNickChecked -= TakeName;
            walk.Server.Give(new() { Serial = "other", Name = "Rowan" });
        }
    }

    /// <summary>Of hair, skin and eyes.</summary>
    private static Color[] ColorsOf(CharacterObject character)
    {
        var looks = character.Appearance.CharacterData;
        // Skin and eyes share one material on the face and are told apart by the named colours
        // Color1 and Color2, while hair has a material with a single colour.
        var (hair, skin) = (Find(looks.HairPartsInfo, "Hair"), Find(looks.FacePartsInfo, "Skin"));
        return [hair.Color, skin.GetColor("Color1"), skin.GetColor("Color2")];

        static Material Find(CharacterPartsInfo part, string name) =>
            part.Objects.First().Get<ModelVisual>()!.Materials.First(material => material.Name.Contains(name, StringComparison.Ordinal));
    }

    private static void Name(Walk walk, string name)
    {
        walk.Press(Looks.m_Buttons.ButtonOK);
        var question = walk.Await<UI_EnterName>(static question => !question.Closed);
        question.txtName.Text = name;
        walk.Press(question.btnOk);
    }

    /// <summary>
    /// The place counts from 0. The slot must exist in the panel, and the step after the press lets
    /// the choice take effect before the next one.
    /// </summary>
    private static void Choose(Walk walk, UI_CustomizeItems panel, int place)
    {
        walk.Press(panel.ScrollViewTemplate.GetSlotByIndexUI<UI_CustomizeItemSlot>(place)!);
        walk.Step();
    }
}
