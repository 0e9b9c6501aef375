using System.Net.NetworkInformation;
using Engine;
using Server;

namespace Tests.App;

/// <summary>Back to the title, from each place on the way into the field.</summary>
public sealed class ReturnTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_run_is_like_the_first_and_leaves_nothing_behind() => FreshProcess.Run(ComeAndGo, folder, seconds: 300);

    private static void ComeAndGo(string folder)
    {
        var faults = new List<string>();
        Log.Sink = (level, text) =>
        {
            if (level != LogLevel.Info)
                faults.Add(text);
        };
        using var server = HomeServer.Start(folder);
        using var client = new TestClient(server.EnvironmentAddress, folder: Path.Combine(folder, "client"));
        Begin(client);

        var counts = new List<Dictionary<Type, int>>();
        for (var i = 0; i < 4; i++)
        {
            ComeFurtherEachTime(client);
            counts.Add(Reachable.Count());
        }
        Assert.Equal("", Reachable.Growing(counts));
        Assert.Equal(1, Connections(server));
        Assert.Empty(faults);
    }

    /// <summary>The first run makes a character.</summary>
    private static void Begin(TestClient client)
    {
        client.Await<UI_GameServerLogin>().btnRecent_Click();
        client.Await<UI_IntroMessageBox>().PerformClickOk();
        client.AgreeToDownload();
        var realms = client.Await<UI_CharacterRealm>();
        realms.OnClickRealmVesmor();
        realms.OnClickNext();
        client.Await<UI_CharacterCreate>().m_characterInfo.OnClick_Create();
        var name = client.Await<UI_EnterName>();
        name.txtName.Text = "Korrin";
        name.btnOk_Click();
        AwaitField(client);
    }

    /// <summary>As far as the login, the choice of a character, the loading screen, and the field.</summary>
    private static void ComeFurtherEachTime(TestClient client)
    {
        for (var stages = 1; stages <= 4; stages++)
        {
            SceneManager.instance.BackToIntro(isSkipServerSelect: false);
            client.Await<UI_GameServerLogin>().btnRecent_Click();
            client.Await<GameApp>();
            client.Step(2);
            if (stages == 1)
                continue;

            var characters = client.Await<UI_CharacterCreate>();
            if (stages == 2)
                continue;

            characters.m_characterInfo.OnClick_Select();
            client.Await(static () => ClientLoading.IsLoading, "the loading screen");
            if (stages == 4)
                AwaitField(client);
        }
    }

    private static void AwaitField(TestClient client) =>
        client.Await(static () => ClientLoading.isHostLoadComplete && CharacterManager.instance.Player.Exists(), "the field");

    private static int Connections(LocalServer server) => IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpConnections()
        .Count(connection => connection.State == TcpState.Established &&
            (connection.LocalEndPoint.Port == server.Ports.LoginPort || connection.LocalEndPoint.Port == server.Ports.GamePort));
}
