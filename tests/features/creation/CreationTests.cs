/*
 * Plays one long way through the client's screens against a HomeServer on a temporary folder:
 * login, realm, class, name, field, then back to delete and restore the character. Play runs from
 * top to bottom, and its steps build on the state that the earlier ones left, so they cannot be
 * reordered freely. Confirm and Name serve the dialogs that recur, and MeetFriend brings a second
 * player through a ThinClient while the hero stands in the field.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.App;
using Tests.Server;

namespace Tests.Features;

/// <summary>From the login into the field, with the server that comes with the game and nothing but the buttons of the screens.</summary>
public sealed class CreationTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The folder has to outlive the whole of Play, which disposes of the walk and then the server
    /// before it returns. Without recursive, a folder that still has content could not be deleted.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_new_player_chooses_a_realm_names_a_hero_and_walks() => FreshProcess.Run(Play, folder);

    private static void Play(string folder)
    {
        using var server = HomeServer.Start(folder);
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen);
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();

        // Without a character there is no way past the realms and the classes.
        var realms = walk.Await<UI_CharacterRealm>();
        realms.OnClickNext();
        realms.OnClickRealmVesmor();
        var window = walk.ChooseClass(E_REALM.HOLLIN, place: 2);
        Assert.Equal(((int)E_REALM.HOLLIN, (int)E_CHARACTER_INDEX.BLADER), (window.SelectedRealmIndex, window.SelectedCharacterIndex));

        // Two spaces are no name: a message appears, and behind it the question is still open for
        // editing. Two steps back, over the looks, lead to the class that was chosen before.
        Name(walk, window, "  ");
        Confirm(walk);
        var question = walk.Await<UI_EnterName>();
        Assert.True(question.txtName.IsEditing);
        question.OnDownBackButton();
        walk.Step(2);
        walk.Await<UI_CharacterCustom>().OnDownBackButton();
        walk.Step(2);
        Assert.Equal((CHARACTER_CREATE_STATE.Select, (int)E_CHARACTER_INDEX.BLADER), (window.State, window.SelectedCharacterIndex));

        // The spaces around the name are cut off, as the comparison with "Seira" below shows.
        Name(walk, window, " Seira ");
        // The player object alone is not enough: the host must have finished loading before his
        // place is compared with the join position.
        walk.Await(() => CharacterManager.instance.Player is var player && player.Exists() && ClientLoading.isHostLoadComplete, "the field");
        var hero = CharacterManager.instance.Player!;
        Assert.Equal(("Seira", E_REALM.HOLLIN, SceneManager.instance.JoinPosition.Z), (hero.Name, hero.Realm, hero.Owner.Position.Z));
        walk.Await(() => !MovieSceneManager.instance.m_screenFader.IsEnabled(), "the end of the darkness");

        MeetFriend(server, walk);

        // The server selects the character again after the way back.
        SceneManager.instance.GoToChacterChangeScene();
        Confirm(walk);
        window = walk.Await<UI_CharacterCreate>();
        walk.Await(() => window.State == CHARACTER_CREATE_STATE.Slot, "the characters");
        Assert.Equal((1, true), (CharacterManager.instance.GetCharacterCountByRealmIndex((int)E_REALM.HOLLIN), window.m_characterInfo.m_btnSelect.Interactable));

        // Deleting and taking it back each ask two questions, hence the pairs of Confirm. The wait
        // between them makes sure that the deletion is pending before it is cancelled.
        window.m_realmInfo.OnClick_RemoveCharacter();
        Confirm(walk);
        Confirm(walk);
        walk.Await(() => window.m_characterInfo.m_btnDisable.Active, "the character on its way out");
        window.m_realmInfo.OnClick_RemoveCharacterCancel();
        Confirm(walk);
        Confirm(walk);
        walk.Await(() => window.m_characterInfo.m_btnSelect.Owner.Active, "the character restored");
        window.m_characterInfo.OnClick_Select();
        walk.Await(() => CharacterManager.instance.Player is var player && player.Exists(), "the field again");
    }

    /// <summary>Another player comes, walks and goes.</summary>
    private static void MeetFriend(LocalServer server, Walk walk)
    {
        var characters = CharacterManager.instance;
        walk.Await(() => characters.Player!.ActorID != 0, "the hero's number");
        var other = new ThinClient();
        other.LogIn(server, "friend");
        other.Enter(other.Create(E_REALM.HOLLIN, "Erin", E_CHARACTER_INDEX.ARCHER).charNo);
        walk.Await(() => characters.FindCharacter("Erin").Exists(), "the friend");
        var friend = characters.FindCharacter("Erin")!;
        Assert.Equal((CharacterTypes.NetPlayer, E_REALM.HOLLIN), (friend.CharacterType, friend.Realm));

        // Both points are read before the message goes out, because the friend's own position
        // changes while he walks. The goal lies 4 units along Z, and less than 0.5 from it counts
        // as arrived.
        var (from, to) = (friend.Owner.Position, friend.Owner.Position + Vector3.UnitZ * 4);
        other.Send(new CS_CharacterMove { charNo = friend.CharacterData.CharacterNumber, stPos = UtilCode.Vector3ToPos3D(from), stPosTarget = UtilCode.Vector3ToPos3D(to) });
        walk.Await(() => Vector3.Distance(friend.Owner.Position, to) < 0.5f, "the friend at his goal");
        other.Dispose();
        walk.Await(() => !characters.FindCharacter("Erin").Exists(), "his end");
    }

    /// <summary>
    /// The two steps give the box time to go, so that a second Confirm right after meets the next
    /// question.
    /// </summary>
    private static void Confirm(Walk walk)
    {
        walk.Await<UI_BMessageBox>().OnClickOK();
        walk.Step(2);
    }

    private static void Name(Walk walk, UI_CharacterCreate window, string name)
    {
        var question = walk.GoToName(window);
        question.txtName.Text = name;
        question.btnOk_Click();
    }
}
