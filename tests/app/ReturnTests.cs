using System.Collections.Concurrent;
using System.Net.NetworkInformation;
using Brask.UI;
using Engine;
using Server;

namespace Tests.App;

/// <summary>Back to the title, from each place on the way into the field.</summary>
public sealed class ReturnTests : IDisposable
{
    /// <summary>What is made once may come bit by bit on a busy machine, and looks like growing for a while. A leak goes on.</summary>
    private const int Rounds = 4, MostRounds = 12;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_run_is_like_the_first_and_leaves_nothing_behind() => FreshProcess.Run(ComeAndGo, folder);

    private static void ComeAndGo(string folder)
    {
        var faults = new ConcurrentQueue<string>();
        TestLog.ListenerOfAll = (level, text) =>
        {
            if (level != LogLevel.Info)
                faults.Enqueue(text);
        };
        using var server = HomeServer.Start(folder);
        using var walk = Walk.AtTitle(server, WalkSetup.Unseen with { Folder = Path.Combine(folder, "client") });
        Begin(walk);

        var counts = new List<Dictionary<Type, int>>();
        do
        {
            // Counted at the title: how much a field holds depends on how far its loads have come.
            BackToTitle(walk);
            counts.Add(Reachable.Count());
            ComeFurtherEachTime(walk);
        }
        while (counts.Count < Rounds || (counts.Count < MostRounds && Reachable.Growing(counts) != ""));
        Assert.True(Reachable.Growing(counts) is var growing && growing == "", growing);
        Assert.Equal(1, Connections(server));
        Assert.Empty(faults);
    }

    /// <summary>The first run makes a character.</summary>
    private static void Begin(Walk walk)
    {
        walk.Await<UI_GameServerLogin>().btnRecent_Click();
        walk.Await<UI_IntroMessageBox>().PerformClickOk();
        walk.AgreeToDownload();
        walk.Await<UI_CharacterRealm>();
        walk.MakeCharacter("Korrin");
        AwaitField(walk);
    }

    /// <summary>As far as the login, the choice of a character, the loading screen, and the field.</summary>
    private static void ComeFurtherEachTime(Walk walk)
    {
        for (var stages = 1; stages <= 4; stages++)
        {
            if (stages > 1)
                BackToTitle(walk);
            walk.Await<UI_GameServerLogin>().btnRecent_Click();
            walk.Await<GameApp>();
            walk.Step(2);
            if (stages == 1)
                continue;

            var characters = walk.Await<UI_CharacterCreate>();
            if (stages == 2)
                continue;

            characters.m_characterInfo.OnClick_Select();
            walk.Await(static () => ClientLoading.IsLoading, "the loading screen");
            if (stages < 4)
                continue;

            AwaitField(walk);
            walk.Open<UI_QuestPage>(UI_PlayButtonSystem.ShortcutMenuItems.Quest);
        }
    }

    private static void BackToTitle(Walk walk)
    {
        SceneManager.instance.BackToIntro(isSkipServerSelect: false);
        walk.Await<UI_GameServerLogin>();
    }

    private static void AwaitField(Walk walk) =>
        walk.Await(static () => ClientLoading.isHostLoadComplete && CharacterManager.instance.Player.Exists(), "the field");

    private static int Connections(LocalServer server) => IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpConnections()
        .Count(connection => connection.State == TcpState.Established &&
            (connection.LocalEndPoint.Port == server.Ports.LoginPort || connection.LocalEndPoint.Port == server.Ports.GamePort));
}
