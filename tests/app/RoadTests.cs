using Engine;
using Server;

namespace Tests.App;

/// <summary>From the splash into the field, with the server that comes with the game.</summary>
public sealed class RoadTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_new_player_reaches_the_field_and_finds_his_character_after_a_restart()
    {
        FreshProcess.Run(BeginUnseen, folder);
        FreshProcess.Run(Return, folder);
    }

    [Fact]
    public void The_same_in_a_window()
    {
        var hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
        Assert.SkipUnless(hasScreen, "needs a display; ./test brings one");
        FreshProcess.Run(BeginSeen, folder, seconds: 300);
    }

    private static void BeginUnseen(string folder) => Begin(folder, new NoDisplay());

    private static void BeginSeen(string folder) => Begin(folder, new WindowDisplay(frameCap: 0));

    private static void Begin(string folder, IDisplay screen)
    {
        using var server = HomeServer.Start(folder);
        using var display = new ClickedDisplay(screen);
        using var client = new TestClient(server.EnvironmentAddress, display, Path.Combine(folder, "client"));
        var hand = new Hand(client, display);
        client.Await(() => Main_Intro.Used, "the splash");
        client.StepSeconds(1);
        hand.Keep("Road1Splash");

        var title = client.Await<UI_GameServerLogin>();
        client.StepSeconds(1);
        hand.Keep("Road2Title");
        hand.Press(title.btnRecent);
        var notice = client.Await<UI_IntroMessageBox>();
        client.StepSeconds(0.5);
        hand.Keep("Road3Guest");
        hand.Press(notice.btnOk);

        client.Await<UI_DownloadProcess>();
        var question = client.Await<UI_IntroMessageBox>();
        client.StepSeconds(0.5);
        hand.Keep("Road4Question");
        hand.Press(question.btnOk);
        client.StepSeconds(0.3);
        hand.Keep("Road5Download");
        client.Await<UIManager>();
        client.Step();
        hand.Keep("Road6Login");

        var realms = client.Await<UI_CharacterRealm>();
        hand.Press(realms.realmVesmor.selectEffect.Parent!);
        client.StepSeconds(0.5);
        hand.Keep("Road7Realm");
        hand.Press(realms.nextButton);

        var characters = client.Await<UI_CharacterCreate>();
        hand.Press(characters.m_realmInfo.m_characterButtons[1].Owner);
        client.StepSeconds(1);
        hand.Keep("Road8Class");
        hand.Press(characters.m_characterInfo.m_btnCreate);
        var name = client.Await<UI_EnterName>();
        hand.Press(name.txtName);
        hand.Type("焔のイグニ");
        hand.Keep("Road9Name");
        hand.Press(name.btnOk);

        client.Await<UI_LoadScene>();
        client.StepSeconds(0.2);
        hand.Keep("RoadALoading");
        AwaitField(client);
        client.StepSeconds(2);
        hand.Keep("RoadBField");
    }

    /// <summary>Nothing is left of the first client and its server but what they wrote down.</summary>
    private static void Return(string folder)
    {
        using var server = HomeServer.Start(folder);
        using var display = new ClickedDisplay(new NoDisplay());
        using var client = new TestClient(server.EnvironmentAddress, display, Path.Combine(folder, "client"));
        var hand = new Hand(client, display);
        hand.Press(client.Await<UI_GameServerLogin>().btnRecent);
        hand.Press(client.Await<UI_CharacterCreate>().m_characterInfo.m_btnSelect);
        AwaitField(client);
    }

    private static void AwaitField(TestClient client)
    {
        client.Await(() => CharacterManager.instance is var all && all.Exists() && all.Player.Exists() && ClientLoading.isHostLoadComplete, "the field");
        client.Await(() => !MovieSceneManager.instance.m_screenFader.IsEnabled(), "the end of the darkness");
        var hero = CharacterManager.instance.Player!;
        Assert.Equal(("焔のイグニ", E_REALM.TARSK, SceneManager.instance.JoinPosition.Z), (hero.Name, hero.Realm, hero.Owner.Position.Z));
    }
}
