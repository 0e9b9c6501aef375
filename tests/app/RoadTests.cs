using System.Collections.Concurrent;
using Engine;
using Server;

namespace Tests.App;

/// <summary>From the splash into the field, with the server that comes with the game.</summary>
public sealed class RoadTests : IDisposable
{
    private const string Name = "焔のイグニ";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_new_player_reaches_the_field_and_finds_his_character_after_a_restart()
    {
        FreshProcess.Run(BeginUnseen, folder);
        FreshProcess.Run(ReturnUnseen, folder);
    }

    [Fact]
    public void The_same_in_a_window()
    {
        var hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        Assert.SkipUnless(hasScreen, "needs a display; ./test brings one");
        FreshProcess.Run(BeginSeen, folder, seconds: 300);
        FreshProcess.Run(ReturnSeen, folder, seconds: 300);
    }

    private static void BeginUnseen(string folder) => Begin(folder, new NoDisplay());

    private static void BeginSeen(string folder) => Begin(folder, new WindowDisplay(frameCap: 0));

    private static void ReturnUnseen(string folder) => Return(folder, new NoDisplay());

    private static void ReturnSeen(string folder) => Return(folder, new WindowDisplay(frameCap: 0));

    private static void Begin(string folder, IDisplay screen)
    {
        var complaints = new ConcurrentQueue<string>();
        TestLog.ListenerOfAll = (level, text) =>
        {
            if (level != LogLevel.Info || text.Contains("not known to this server", StringComparison.Ordinal))
                complaints.Enqueue(text);
        };
        using var server = HomeServer.Start(folder);
        using var display = new ClickedDisplay(screen);
        using var client = new TestClient(server.EnvironmentAddress, display, Path.Combine(folder, "client")) { Frame = 0.1 };
        var hand = new Hand(client, display);
        client.Await(() => Main_Intro.Used, "the splash");
        Keep("01Splash");

        var title = client.Await<UI_GameServerLogin>();
        Keep("02Title");
        hand.Press(title.btnRecent);
        var notice = client.Await<UI_IntroMessageBox>();
        Keep("03GuestNotice");
        hand.Press(notice.btnClose);
        hand.Press(title.btnChangeServer);
        var servers = client.Await<UI_ServerListPopup>();
        hand.Press(servers.m_serverDetailItems[0].Owner);
        Keep("04Servers");
        hand.Press(servers.m_BtnGameStart);

        client.Await<UI_DownloadProcess>();
        var question = client.Await<UI_IntroMessageBox>();
        Keep("05DownloadQuestion");
        hand.Press(question.btnOk);
        Keep("06Download", seconds: 0.2);
        client.Await<UIManager>();
        Keep("07Login", seconds: 0);

        var realms = client.Await<UI_CharacterRealm>();
        hand.Press(realms.realmVesmor.selectEffect.Parent!);
        Keep("08Realm");
        hand.Press(realms.nextButton);

        var characters = client.Await<UI_CharacterCreate>();
        hand.Press(characters.m_realmInfo.m_characterButtons[1].Owner);
        Keep("09Class");
        hand.Press(characters.m_characterInfo.m_btnCreate);
        var name = client.Await<UI_EnterName>();
        hand.Press(name.txtName);
        hand.Type(Name);
        Keep("10Name");
        hand.Press(name.btnOk);

        client.Await<UI_LoadScene>();
        Keep("11Loading", seconds: 0.2);
        AwaitField(client);
        Keep("12Field");
        Assert.Equal("", string.Join('\n', complaints));

        void Keep(string name, double seconds = 1)
        {
            client.StepSeconds(seconds);
            hand.Keep($"Road{name}");
        }
    }

    /// <summary>Nothing is left of the first client and its server but what they wrote down.</summary>
    private static void Return(string folder, IDisplay screen)
    {
        using var server = HomeServer.Start(folder);
        using var display = new ClickedDisplay(screen);
        using var client = new TestClient(server.EnvironmentAddress, display, Path.Combine(folder, "client")) { Frame = 0.1 };
        var hand = new Hand(client, display);
        hand.Press(client.Await<UI_GameServerLogin>().btnRecent);
        hand.Press(client.Await<UI_IntroMessageBox>().btnOk);
        var characters = client.Await<UI_CharacterCreate>();
        client.StepSeconds(1);
        hand.Keep("Road13Characters");
        hand.Press(characters.m_characterInfo.m_btnSelect);
        AwaitField(client);
    }

    private static void AwaitField(TestClient client)
    {
        client.Await(() => CharacterManager.instance is var all && all.Exists() && all.Player.Exists() && ClientLoading.isHostLoadComplete, "the field");
        client.Await(() => !MovieSceneManager.instance.m_screenFader.IsEnabled(), "the end of the darkness");
        var hero = CharacterManager.instance.Player!;
        Assert.Equal((Name, E_REALM.TARSK, SceneManager.instance.JoinPosition.Z), (hero.Name, hero.Realm, hero.Owner.Position.Z));
    }
}
