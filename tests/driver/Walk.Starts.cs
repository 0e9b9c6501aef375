using System.Runtime.CompilerServices;
using System.Text.Json;
using BNLib;
using Brask.DataTypes;
using Engine;
using Server;
using Tests.App;

namespace Tests;

public sealed partial class Walk
{
    private const string ServerName = "Walk";

    private LocalServer? server;
    private ServerSettings? stoppedServer;
    private HeldPorts? heldPorts;
    private bool runsInRealTime = true;

    /// <summary>The server's clock stands still, so every walk comes into its field at the same time.</summary>
    private bool isLoggingIn;

    /// <summary>The server of a walk that began in a field. Its clock moves with the client's frames.</summary>
    public LocalServer Server => server ?? throw new InvalidOperationException("This walk has no server of its own.");

    public CharacterObject Player => CharacterManager.instance.Player!;

    /// <summary>Starts as a player does, with the splash.</summary>
    public static Walk AtTitle(LocalServer server, WalkSetup? setup = null, [CallerMemberName] string name = "")
    {
        var walk = new Walk(name, setup ?? new(), server.EnvironmentAddress, skipsTitle: false) { runsInRealTime = false, server = server };
        walk.ShareClock();
        return walk;
    }

    /// <summary>Starts with the splash, and finds no server to log in to.</summary>
    public static Walk AtTitle(IntroServer server, WalkSetup? setup = null, [CallerMemberName] string name = "")
    {
        var walk = new Walk(name, setup ?? new(), server.EnvironmentAddress, skipsTitle: false) { runsInRealTime = false };
        CountFrames(from: DeviceClock.Now);
        return walk;
    }

    /// <summary>Starts with the splash. The server at that address runs in real time, so it may go and come back.</summary>
    public static Walk AtTitle(string environment, WalkSetup? setup = null, [CallerMemberName] string name = "") =>
        new(name, setup ?? new(), environment, skipsTitle: false);

    /// <summary>Starts with a character standing in its field, on the real server. A player who comes back chooses it by its name.</summary>
    public static Walk InField(GivenCharacter? character = null, WalkSetup? setup = null, [CallerMemberName] string name = "")
    {
        var walk = new Walk(name, setup ??= new(), "", skipsTitle: true) { runsInRealTime = false };
        var accounts = Path.Combine(walk.Folder, "accounts.db");
        var isBack = File.Exists(accounts);
        walk.server = new LocalServer(new ServerSettings
        {
            WebPort = 0,
            LoginPort = 0,
            GamePort = 0,
            Accounts = accounts,
            Tables = setup.Tables,
            StartTime = setup.Start,
            IsStepped = true,
            Seed = 1,
            AllowsCheats = setup.AllowsCheats,
            BonusEvents = setup.BonusEvents,
            HasConflicts = setup.HasConflicts,
        });
        try
        {
            walk.ShareClock();
            if (!isBack)
            {
                foreach (var other in setup.Others)
                    walk.Server.Give(other);
                walk.Server.Give(character ??= new());
                Preferences.Set(SystemDefine.RECENT_SERVER_NAME, ServerName);
                Preferences.Set(LumoxAccount.SerialKey, character.Serial);
                Preferences.Set(LumoxAccount.TokenKey, character.Serial);
            }
            setup.Before(walk.Server);
            walk.LogIn(isBack ? character?.Name : null);
            return walk;
        }
        catch
        {
            walk.Dispose();
            throw;
        }
    }

    /// <summary>Starts in the main scene, with all content and tables but without a server.</summary>
    public static Walk Offline(WalkSetup? setup = null, [CallerMemberName] string name = "")
    {
        var walk = new Walk(name, setup ?? new(), "", skipsTitle: true) { runsInRealTime = false };
        walk.Await(static () => GameApp.instance.Exists());
        // There is nobody to log in to.
        GameApp.instance.StopRoutines();
        return walk;
    }

    /// <summary>Leaves the game by the back key. Only the end of the walk remains.</summary>
    public void Quit()
    {
        Press(Key.Escape);
        Press(Await<UI_IntroMessageBox>().btnOk);
        Assert.True(client.Host.IsQuitting);
    }

    /// <summary>Ends the server; the client notices in the next frame.</summary>
    public void StopServer()
    {
        CountFrames(from: Server.Now);
        NetworkManager.instance.GameServerConnector?.Session?.BeginWait();
        stoppedServer = Server.Ports;
        Server.Dispose();
        heldPorts = new HeldPorts(stoppedServer);
        server = null;
    }

    /// <summary>Starts it again, on its ports and with what it has stored.</summary>
    public void StartServer()
    {
        server = new LocalServer(stoppedServer! with { StartTime = DeviceClock.Now });
        heldPorts!.Dispose();
        ShareClock();
    }

    /// <summary>Breaks the client's line, and returns when it is back.</summary>
    /// <param name="meanwhile">Happens while nobody can tell the client of it.</param>
    public void LoseConnection(Action? meanwhile = null)
    {
        BreakLine();
        meanwhile?.Invoke();
        Await(static () => DisconnectHandler.instance.IsTryingReconnect, "the loss");
        Await(static () => DisconnectHandler.instance.CurrentConnectState == ServerConnectState.GameServer_Connected, "the way back");
        StepSeconds(0.5);
    }

    /// <summary>The client notices in the next frame.</summary>
    public void BreakLine()
    {
        NetworkManager.instance.GameServerConnector!.Session!.BeginWait();
        var account = UserDataStorage.AccountInfo.Value.MasterNumber;
        Server.Run(world => world.Players.Single(player => player.Account.Number == account).Connection.Close());
    }

    /// <summary>Loads a scene without asking a server.</summary>
    public void Load(int scene)
    {
        Await(static () => SceneManager.instance.IsSceneDataLoaded);
        SceneManager.instance.LoadScene(scene);
        Await(() => SceneManager.instance.IsSceneDataLoaded && SceneManager.instance.CurrentScene?.SceneID == scene);
        Step(5);
    }

    /// <summary>Steps until the player stands in a field and sees it.</summary>
    public void AwaitField()
    {
        Await(static () => CharacterManager.instance is var all && all.Exists() && all.Player.Exists() && ClientLoading.isHostLoadComplete, "the field");
        Await(static () => !MovieSceneManager.instance.m_screenFader.IsEnabled(), "the end of the fade");
    }

    /// <summary>The client's device shows the server's time.</summary>
    private void ShareClock()
    {
        var clock = Server.Run(static world => world.Clock);
        TestDate.Follow(() => clock.Now);
    }

    /// <summary>Without a server the client's device goes on with the client's frames.</summary>
    private static void CountFrames(DateTime from)
    {
        var second = Clock.UnscaledTime;
        TestDate.Follow(() => from.AddSeconds(Clock.UnscaledTime - second));
    }

    private static void OpenWithoutDownload(WalkSetup setup)
    {
        if (!Preferences.Has(SystemDefine.Config.Language))
            GameApp.ActiveLanguage = setup.Language;
        BuiltContent.Open(GameApp.ActiveLanguageFromPrefs, setup.Tables);
        TableHelper.LoadPool(usingMultiThread: false, null);
    }

    /// <param name="character">Null for the one that the selection has chosen.</param>
    private void LogIn(string? character)
    {
        var local = new ServerListDomain { Name = ServerName, Address = "127.0.0.1", Port = Server.Ports.LoginPort };
        // A client without the title looks for its servers below the current folder.
        var workingFolder = Environment.CurrentDirectory;
        Environment.CurrentDirectory = Folder;
        Directory.CreateDirectory(Path.GetDirectoryName(ServerList.LocalFile)!);
        File.WriteAllText(ServerList.LocalFile, JsonSerializer.Serialize(new ServerList { Domains = [local] }));
        PlatformZelqo.ZelqoLoginSelected = true;

        isLoggingIn = true;
        var characters = Await<UI_CharacterCreate>();
        if (character is not null)
            Press(character);
        Press(characters.m_characterInfo.m_btnSelect);
        isLoggingIn = false;
        Chance.Seed(1);
        // The client's idea of the server's time has run on meanwhile.
        Server.Run(static world => world.Players.ForEach(player => player.Send(new SC_ServerTime { serverTime = world.Clock.Epoch })));
        Environment.CurrentDirectory = workingFolder;
        AwaitField();
    }
}
