/*
 * Leads a new player through login, prologue, download, films and the making of a character into
 * the field, then starts client and server again and expects the same hero. Begin and Return run
 * as two walks, one after the other, and share just the folder, so Return passes only if the first
 * run wrote the character down. Start sets up the walk for both, and AwaitField checks the hero at
 * the end of both.
 */
using System.Collections.Concurrent;
using Engine;
using Server;

namespace Tests.App;

/// <summary>From the splash into the field, with the server that comes with the game.</summary>
public sealed class RoadTests : IDisposable
{
    /// <summary>
    /// Typed in the first run and compared in both, so it also shows that Japanese text survives
    /// input and storage.
    /// </summary>
    private const string Name = "焔のイグニ";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_new_player_reaches_the_field_and_finds_his_character_after_a_restart()
    {
        Walk.Run(Begin, folder);
        Walk.Run(Return, folder);
    }

    private static void Begin(string folder)
    {
        // The queue is a concurrent one, as client and server may log from different threads.
        // Listening starts before the server does, so warnings from its start count too.
        var warnings = new ConcurrentQueue<string>();
        TestLog.ListenerOfAll = (level, text) =>
        {
            if (level == LogLevel.Warning)
                warnings.Enqueue(text);
        };
        using var server = HomeServer.Start(folder);
        using var walk = Start(server, folder, "Road");
        walk.Await(() => Main_Intro.Used, "the splash");
        Keep("Splash");

        var title = walk.Await<UI_GameServerLogin>();
        Keep("Title");
        walk.Press(Key.Enter);
        var notice = walk.Await<UI_IntroMessageBox>();
        // Enter is pressed again with the notice open and must not carry the login on: the notice
        // is still there for the picture and is closed by its own button.
        walk.Press(Key.Enter);
        Keep("GuestNotice");
        walk.Press(notice.btnClose);
        walk.Press(title.btnChangeServer);
        var servers = walk.Await<UI_ServerListPopup>();
        walk.Press(servers.m_serverDetailItems[0].Owner);
        Keep("Servers");
        walk.Press(servers.m_BtnGameStart);

        // This picks the prologue's hero. The realm of the player's own character is chosen again
        // further down.
        PrologueWalks.AwaitControls(walk);
        walk.Press("SkipAll");
        walk.Await<UI_DownloadProcess>();
        var question = walk.Await<UI_IntroMessageBox>();
        Keep("DownloadQuestion");
        walk.Press(question.btnOk);
        // Files come in real time.
        walk.Varying = ["ダウンロードしています", "<Gauge_Fill"];
        // The wait is short so that the picture still catches the download at work.
        Keep("Download", seconds: 0.2);
        WatchFilm("Film");
        walk.Await<UIManager>();
        Keep("Login", seconds: 0);

        var realms = walk.Await<UI_CharacterRealm>();
        walk.Press(realms.realmVesmor.selectEffect.Parent!);
        Keep("Realm");
        walk.Press(realms.nextButton);

        var characters = walk.Await<UI_CharacterCreate>();
        Keep("Introduction");
        // The class must belong to the realm pressed above, realmVesmor, which stands for TARSK.
        walk.ChooseClass(E_REALM.TARSK, place: 0);
        Keep("Class");
        var name = walk.GoToName(characters);
        walk.Press(name.txtName);
        walk.Type(Name);
        Keep("Name");
        walk.Press(name.btnOk);
        WatchFilm("RealmFilm");

        walk.Await<UI_LoadScene>();
        Keep("Loading", seconds: 0.2);
        AwaitField(walk);
        Keep("Field");
        // Joined into one text, so that a failure shows the warnings themselves and not their
        // number.
        Assert.Equal("", string.Join('\n', warnings));

        // The press leads to its last breath.
        void WatchFilm(string name)
        {
            var film = walk.Await<PrologueFilm>(static film => film.m_VideoRenderTexture.IsLive);
            // The rest of the game is loaded meanwhile.
            walk.Varying = ["ダウンロードしています", "<Gauge_Fill"];
            Keep(name, seconds: 4);
            walk.Varying = [];
            walk.Press(film.m_VideoSkipButton);
            // Four seconds were watched, so a time between 50 and 66 proves that the press jumped
            // ahead and did not end the film.
            Assert.InRange(film.m_VideoPlayer.Time, 50, 66);
            // Once the picture was seen gone, the flag stays true, even if it should be live again
            // at a later look.
            var isOver = false;
            walk.Await(() => isOver |= !film.m_VideoRenderTexture.IsLive, "the end of the film");
        }

        void Keep(string name, double seconds = 1)
        {
            walk.StepSeconds(seconds);
            walk.Keep(name);
        }
    }

    /// <summary>Nothing is left of the first client and its server but what they wrote down.</summary>
    private static void Return(string folder)
    {
        // The same folder again: the server finds its stored players there.
        using var server = HomeServer.Start(folder);
        using var walk = Start(server, folder, "RoadAgain");
        walk.Press(walk.Await<UI_GameServerLogin>().btnRecent);
        // No prologue, realm or name is asked for this time. After the question comes the list
        // with the stored character.
        walk.Press(walk.Await<UI_IntroMessageBox>().btnOk);
        var characters = walk.Await<UI_CharacterCreate>();
        walk.StepSeconds(1);
        walk.Keep("Characters");
        walk.Press(characters.m_characterInfo.m_btnSelect);
        AwaitField(walk);
    }

    private static Walk Start(LocalServer server, string folder, string name)
    {
        // The client has a folder of its own within the server's, so their files stay apart but
        // both last until the second run.
        var walk = Walk.AtTitle(server, new() { Folder = Path.Combine(folder, "client"), SeesPrologue = true, SeesFilms = true }, name);
        walk.Frame = 0.1;
        return walk;
    }

    private static void AwaitField(Walk walk)
    {
        walk.AwaitField();
        var hero = CharacterManager.instance.Player!;
        Assert.Equal((Name, E_REALM.TARSK), (hero.Name, hero.Realm));

        // After a restart he goes on with his quest at once.
        Assert.Equal(SceneManager.instance.JoinPosition.Z, hero.Owner.Position.Z, tolerance: 3);
    }
}
