/*
 * Plays a newcomer's first session against a real LocalServer: log in, accept the notice,
 * download, choose a realm and make a character. He then logs out and in again, and the character
 * has to be in the account's list. After the login the test sends its requests through
 * PacketFlow_Login instead of pressing the windows' buttons, and waits for the reply to one before
 * it goes on to the next.
 */
using Engine;
using Server;

namespace Tests.App;

/// <summary>The client against the server that comes with the game.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_new_player_makes_a_character_and_finds_it_again() => FreshProcess.Run(Play, folder);

    private static void Play(string folder)
    {
        // Port 0 lets the system pick free ports, so the client has to take its address from the
        // started server.
        using var server = new LocalServer(new()
        {
            WebPort = 0,
            LoginPort = 0,
            GamePort = 0,
            Accounts = Path.Combine(folder, "accounts.db"),
            Patch = PublishedContent.Update(),
        });
        using var client = new TestClient(server.EnvironmentAddress);
        client.Await<UI_GameServerLogin>().btnRecent_Click();
        client.Await<UI_IntroMessageBox>().PerformClickOk();
        client.AgreeToDownload();
        client.Await(IsAtCharacters, "the place where characters are made");
        var account = UserDataStorage.AccountInfo.Value;
        Assert.Empty(account.RealmInfos);

        PacketFlow_Login.CS_SelectRealmInfo((byte)E_REALM.HOLLIN);
        client.Await(() => !PacketLock<CS_SelectUserRealm>.IsLock, "the realm");
        // Starts as a failure, so the wait below ends only when a reply has reported success.
        var result = E_RESULT.FAILED;
        PacketFlow_Login.OnSCCharacterBuy += reply => result = reply.result;
        PacketFlow_Login.CS_CharacterBuy((uint)E_CHARACTER_INDEX.ARCHER, new ushort[5], "Erin");
        client.Await(() => result == E_RESULT.SUCCESSED, "the character");

        account.Logout();
        client.Await<UI_GameServerLogin>().btnRecent_Click();
        client.Await(IsAtCharacters, "the choice of a character");
        // The inner Single demands one realm, the outer one a single character in it.
        Assert.Single(Assert.Single(account.RealmInfos).CharacterOrderInfos);
    }

    private static bool IsAtCharacters() => SceneManager.instance.Exists() && SceneManager.instance.CurrentScene is { SceneFileName: "CreateCharacter" };
}
