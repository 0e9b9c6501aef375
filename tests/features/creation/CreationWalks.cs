/*
 * Walks through the screens between login and field by pressing what a player would press, and
 * checks the state of the window or the accounts on the server. Three walks share ChooseCharacter,
 * which takes a finished hero from the field back to the choice of characters, and Answer, which
 * accepts the message box that is open. Skills and films run in real steps of the walk, so the
 * waits between the presses belong to what is tested.
 */
using System.Runtime.CompilerServices;
using Engine;
using Server;

namespace Tests.Features;

/// <summary>What a player does between the login and the field.</summary>
public class CreationWalks
{
    [Fact]
    public void A_class_shows_its_outfits_skills_and_second_body() => Walk.Run(LookAtClasses);

    [Fact]
    public void Whatever_is_refused_leaves_the_way_open() => Walk.Run(ManageCharacters);

    [Fact]
    public void A_guest_who_has_not_come_far_begins_anew() => Walk.Run(BeginAnew);

    /// <summary>
    /// Looked up anew at each use, so no walk holds on to a window from before a change of scene.
    /// It presumes that the window is loaded.
    /// </summary>
    private static UI_CharacterCreate Window => Loaded.First<UI_CharacterCreate>()!;
    private static UI_CharacterCreate_Character Panel => Window.m_characterInfo;

    private static void LookAtClasses()
    {
        // The account has a character in each realm: Torgan, and the archer Erin, whom the change
        // of realm at the end must bring up.
        using var walk = ChooseCharacter(new() { Name = "Torgan", Level = 20 }, new() { Others = [new() { Name = "Erin", Class = E_CHARACTER_INDEX.ARCHER }] });
        walk.Keep("Character");
        walk.Press(Panel.m_coolTimeUI[0]);
        walk.StepSeconds(0.8);
        walk.Keep("OwnSkill");
        walk.Await(static () => !Panel.IsOnSkillAnimation, "the end of the skill");

        var realm = Window.m_realmInfo.m_realms[0];
        walk.Press(Walk.Row(realm.m_scrollView, 1));
        walk.Await(static () => MovieSceneManager.instance.IsPlaying, "the film of the class");
        walk.StepSeconds(1);
        walk.Keep("Film");
        // While the film runs, a press on another class does not count: after Escape the warrior,
        // whose film it was, is still the selected one.
        walk.Press(realm.m_characterButtons[2]);
        walk.Press(Key.Escape);
        walk.Await(static () => !MovieSceneManager.instance.IsPlaying, "its end");
        Assert.Equal((int)E_CHARACTER_INDEX.WARRIOR, Window.SelectedCharacterIndex);
        walk.StepSeconds(1);
        walk.Keep("Warrior");

        walk.Press(Panel.m_previewSelects[1].Parent!);
        walk.StepSeconds(0.3);
        walk.Keep("Outfit");

        walk.Press(Panel.m_TabControl.TabButtonList[1]);
        walk.Press(Panel.m_coolTimeUI[1]);
        walk.StepSeconds(0.7);
        walk.Keep("Skill");
        // Another class is pressed while the figure still shows its skill. The selection must stay
        // with the warrior, and he cannot be created until the skill is over.
        walk.Press(realm.m_characterButtons[0]);
        Assert.False(Panel.m_btnCreate.IsUsable);
        Assert.Equal((CHARACTER_CREATE_STATE.Select, (int)E_CHARACTER_INDEX.WARRIOR), (Window.State, Window.SelectedCharacterIndex));
        walk.Await(static () => !Panel.IsOnSkillAnimation, "the end of the skill");

        // The transformation comes as a film first, and only after its end is the figure in its
        // second body. The attack of that body is tried before the way back.
        walk.Press(Panel.m_AwakenCharacterTreeButtons[0]);
        walk.Await(static () => MovieSceneManager.instance.IsPlaying, "the transformation");
        walk.StepSeconds(1.5);
        walk.Keep("Transformation");
        walk.Await(static () => !MovieSceneManager.instance.IsPlaying, "its end");
        walk.StepSeconds(0.5);
        walk.Keep("SecondBody");
        Assert.True(Panel.IsAwakenTransformation);
        walk.Press(Panel.m_AttackTransformSkillCoolTimeUI[0]);
        walk.StepSeconds(0.7);
        walk.Keep("Attack");
        walk.Await(static () => !Panel.IsOnSkillAnimation, "the end of the attack");
        walk.Press(Panel.m_TransformSkillCoolTimeUI[0]);
        // The second click follows at once at the same place, while the change has only begun. One
        // second later the figure must already be in its first body.
        walk.Click(Input.Mouse);
        walk.StepSeconds(1);
        Assert.False(Panel.IsAwakenTransformation);
        walk.Keep("TurnedBack");

        // Without the films the change is shown like a skill. A double click switches them off once.
        walk.Press(Panel.m_MoviePlay);
        walk.Click(Input.Mouse);
        // With the films off there is no film to wait for, so the end of the change is told by
        // IsOnSkillAnimation, as with a skill.
        walk.Press(Panel.m_TransformSkillCoolTimeUI[0]);
        walk.StepSeconds(1);
        walk.Keep("WithoutFilm");
        walk.Await(static () => !Panel.IsOnSkillAnimation, "the end of the change");
        walk.Keep("SecondBodyAgain");

        // The back button leaves the choice of classes, and only then is the realm changed.
        walk.Press(Window.m_backButton);
        walk.Press("ChangeRealm");
        walk.Await(static () => Window.SelectedCharacterIndex == (int)E_CHARACTER_INDEX.ARCHER, "the character of the other realm");
        walk.StepSeconds(1);
        walk.Keep("OtherRealm");
    }

    private static void ManageCharacters()
    {
        using var walk = ChooseCharacter(new() { Name = "Torgan", Level = 20 });
        walk.Press("Effects");
        walk.Await<UI_CharacterEffect>();
        walk.StepSeconds(1);
        walk.Keep("SlotBonuses");
        walk.Press(Key.Escape);

        // Not while the figure shows a skill.
        walk.Press(Panel.m_coolTimeUI[0]);
        // This press must be lost, not kept for later: even when the skill has ended, no message
        // box has come up.
        walk.Press(Window.m_realmInfo.m_btnCharacterDelete);
        walk.Await(static () => !Panel.IsOnSkillAnimation, "the end of the skill");
        Assert.False(PacketFlow.TryGetScreen<UI_BMessageBox>(out _));

        // Both the deletion and its cancelling need two answers. In between, the button that
        // selects the character is dead, and it comes alive again when he is restored.
        walk.Press(Window.m_realmInfo.m_btnCharacterDelete);
        Answer(walk);
        Answer(walk);
        walk.StepSeconds(1.2);
        Assert.False(Panel.m_btnSelect.IsLive);
        walk.Keep("Deleted");
        walk.Press(Window.m_realmInfo.m_btnCharacterDeleteCancel);
        Answer(walk);
        Answer(walk);
        walk.Await(static () => Panel.m_btnSelect.IsLive, "the restored character");

        walk.Press("ChangeRealm");
        walk.Await(static () => Window.IsAboutRealm, "the other realm");
        walk.StepSeconds(1);
        walk.Keep("Hollin");
        var name = walk.GoToName(walk.ChooseClass(E_REALM.HOLLIN, place: 1));
        // Blanks and a name that is already in use are both refused with a message, and the same
        // question stays open for the next try.
        foreach (var refused in (string[])["  ", "Torgan"])
        {
            name.txtName.Text = refused;
            walk.Press(name.btnOk);
            Answer(walk);
        }

        // His last slot is filled elsewhere while the player thinks of a name.
        walk.Server.Run(static world =>
        {
            // Six characters are made directly in the account, past the client, so its screens
            // still believe in a free slot. The server then has to refuse "Orla", and no such
            // character may exist afterwards.
            for (var i = 0; i < 6; i++)
                world.Accounts.CreateCharacter(world.Accounts.Find("tester")!, E_REALM.HOLLIN, $"Many{i}");
        });
        name.txtName.Text = "Orla";
        walk.Press(name.btnOk);
        Answer(walk);
        Assert.Null(walk.Server.Run(static world => world.Accounts.FindCharacter("Orla")));
        walk.StepSeconds(1);
        walk.Keep("Refused");
        walk.Press(Loaded.First<UI_CharacterCustom>()!.m_Buttons.ButtonCancel);
        walk.Press(Window.m_backButton);
        walk.Click(Input.Mouse);
        walk.Press("ChangeRealm");
        // None of the six made on the server, nor the refused one, has slipped into the client's
        // list of slots; Torgan alone is there and can still enter the field.
        Assert.Equal("Torgan", Assert.Single(UserDataStorage.CharacterEffectInfo.Value.GetCharacterSlots()).charNick);
        walk.Press(Panel.m_btnSelect);
        walk.AwaitField();
    }

    private static void BeginAnew()
    {
        // At level 5 the hero is still low enough to begin anew. Three answers are needed before
        // the game ends, and the account is then read on the server, since the client is gone.
        using var walk = ChooseCharacter(new() { Name = "Torgan", Level = 5 });
        walk.Press(Window.m_DeleteAccount);
        walk.StepSeconds(0.5);
        walk.Keep("Warning");
        Answer(walk);
        walk.StepSeconds(0.5);
        walk.Keep("LastQuestion");
        Answer(walk);
        Answer(walk);
        walk.Await(static () => !GameApp.instance.Exists(), "the end of the game");
        Assert.Empty(walk.Server.Run(static world => world.Accounts.CharactersOf(world.Accounts.Find("tester")!)));
    }

    /// <summary>
    /// Through CallerMemberName the walk gets the name of the calling method, such as
    /// "LookAtClasses", unless another is given. The window is ready only in the state Slot; the
    /// two seconds after it let the scene settle.
    /// </summary>
    private static Walk ChooseCharacter(GivenCharacter character, WalkSetup? setup = null, [CallerMemberName] string name = "")
    {
        var walk = Walk.InField(character, setup, name);
        SceneManager.instance.GoToChacterChangeScene();
        Answer(walk);
        walk.Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot);
        walk.StepSeconds(2);
        return walk;
    }

    /// <summary>
    /// A box that has been closed may still be found for a moment. Asking for one that is not
    /// closed lets two calls in a row answer two different questions.
    /// </summary>
    private static void Answer(Walk walk) => walk.Press(walk.Await<UI_BMessageBox>(static box => !box.Closed).m_uiButtonOk);
}
