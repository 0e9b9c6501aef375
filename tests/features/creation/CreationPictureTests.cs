/*
 * Draws the screens from choosing a realm to naming a character without a server, and checks on
 * the way which realm is picked and when a new character is refused. OfflineAccount sets up the
 * account, and the shared realm statuses set what the scene shows. Both are changed before the
 * scene is loaded again, so that it is built from them.
 */
using Engine;

namespace Tests.Features;

/// <summary>Keeps a picture of each screen on the way from the realm to a named character.</summary>
public class CreationPictureTests
{
    [Fact]
    public void The_screens_of_character_creation_are_drawn() => Walk.Run(Draw);

    private static void Draw()
    {
        using var game = Walk.Offline(name: "Creation");
        var statuses = UIManager.instance.CharacterCreateRealmStatus;
        (statuses[SystemDefine.RealmID.Realm1], statuses[SystemDefine.RealmID.Realm2]) = (UserCreateStatus.RESTRICTED, UserCreateStatus.RECOMMENDED);
        game.Load(SystemDefine.SCENE_ID_CreateCharacter);
        Keep("Reward");
        Loaded.First<UI_ServerRecommendReward_Popup>()!.Close();
        Loaded.First<UI_CharacterRealm>()!.OnClickRealmVesmor();
        // The realm pressed is restricted, so nothing may be picked. After the statuses are
        // cleared, the same press is made again for the picture of a picked realm.
        Assert.Equal(-1, UIPage_CreateCharacter.VisibleRealmIndex);
        Keep("Badges");
        statuses.Clear();
        game.Load(SystemDefine.SCENE_ID_CreateCharacter);
        Keep("Realm");
        Loaded.First<UI_CharacterRealm>()!.OnClickRealmVesmor();
        Keep("RealmPicked");

        statuses[SystemDefine.RealmID.Realm1] = UserCreateStatus.RESTRICTED;
        OfflineAccount.LogIn(
            E_REALM.TARSK,
            OfflineAccount.Character(1, E_CHARACTER_INDEX.WARRIOR, "Torgan", 12),
            OfflineAccount.Character(2, E_CHARACTER_INDEX.MAGE, "焔のイグニ", 7),
            OfflineAccount.Character(3, E_CHARACTER_INDEX.GUARDIAN, "불의수호자", 3) with { deleteReserved = true });
        game.Load(SystemDefine.SCENE_ID_CreateCharacter);
        Keep("Characters");
        var window = Loaded.First<UI_CharacterCreate>()!;
        // Rows count from 0, so row 3 is the one after the three characters. The realm is
        // restricted again, so pressing it brings a message and the window stays on the slots.
        game.Press(Walk.Row(window.m_realmInfo.m_realms[0].m_scrollView, 3));
        game.Press(game.Await<UI_BMessageBox>().m_uiButtonOk);
        Assert.Equal(CHARACTER_CREATE_STATE.Slot, window.State);
        // Set directly, because the restricted realm does not let the player through by pressing.
        window.SetState(CHARACTER_CREATE_STATE.Select);
        game.Await(static () => MovieSceneManager.instance.IsPlaying, "the class's film");
        game.StepSeconds(0.6);
        game.Keep("Film");
        // The class page can be drawn only once the film is over, or the film would still be in
        // the picture.
        game.Await(static () => !MovieSceneManager.instance.IsPlaying, "its end");
        Keep("Classes");
        window.m_characterInfo.m_TabControl.OnSelectTab(1);
        Keep("Skills");
        window.m_characterInfo.OnClick_Skill(1);
        Keep("Skill");
        game.Await(() => !window.m_characterInfo.IsOnSkillAnimation, "the end of the skill");
        window.m_characterInfo.OnClick_Create();
        Keep("Looks");
        game.Press(Loaded.First<UI_CharacterCustom>()!.m_Buttons.ButtonOK);
        Keep("Name");

        OfflineAccount.LogIn(E_REALM.HOLLIN, OfflineAccount.Character(4, E_CHARACTER_INDEX.ARCHER, "Erin", 21));
        game.Load(SystemDefine.SCENE_ID_CreateCharacter);
        Keep("Hollin");

        // An empty realm stays, whichever the prologue was in and the server recommends.
        Preferences.Set(SystemDefine.PREPLAY_REALM, (int)E_REALM.TARSK);
        statuses[SystemDefine.RealmID.Realm1] = UserCreateStatus.RECOMMENDED;
        OfflineAccount.LogIn(E_REALM.HOLLIN);
        game.Load(SystemDefine.SCENE_ID_CreateCharacter);
        window = game.ChooseClass(E_REALM.HOLLIN);
        Keep("HollinClasses");
        // The first press leaves the classes and the second the characters, which ends at the
        // choice of realm.
        game.Press(window.m_backButton);
        game.Press(window.m_backButton);
        Assert.True(Loaded.First<UI_CharacterRealm>()!.IsLive);

        // An account without a realm chooses one, whatever was shown before the login.
        PacketFlow_Login.SC_InquiryUserInfo(new() { eResult = E_RESULT.SUCCESSED });
        Assert.Equal(-1, UIPage_CreateCharacter.VisibleRealmIndex);

        // Thirty steps let a screen settle before its picture. The film is kept without them, at a
        // moment chosen by the walk.
        void Keep(string name)
        {
            game.Step(30);
            game.Keep(name);
        }
    }
}
