using BNLib;

namespace Server;

/// <summary>
/// Everything that a client needs for playing on one machine: a login server, a game server and the documents that lead
/// there. All messages are handled on one thread, so the game's code knows no locks.
/// </summary>
public sealed class LocalServer : IDisposable
{
    /// <summary>It listens to this machine only: whoever names an account is believed.</summary>
    public const string Address = "127.0.0.1";

    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(5);

    private readonly AccountStore accounts;
    private readonly CipheringListener<Session> loginListener = new();
    private readonly CipheringListener<Player> gameListener = new();
    private readonly LoginServer login;
    private readonly GameServer game;
    private readonly WebServer web;
    private readonly ManualResetEvent stopping = new(false);
    private readonly Thread thread;

    /// <exception cref="IOException">A port is taken, most likely by another server.</exception>
    public LocalServer(ServerSettings settings)
    {
        accounts = new AccountStore(settings.Accounts);
        game = new GameServer(accounts, new GameTables(settings.Tables));
        var gamePort = Listen(gameListener, settings.GamePort, game);
        login = new LoginServer(accounts, gamePort);
        var loginPort = Listen(loginListener, settings.LoginPort, login);
        web = new WebServer(accounts, settings.WebPort, loginPort, settings.Patch);
        Ports = settings with { WebPort = web.Port, LoginPort = loginPort, GamePort = gamePort };

        thread = new Thread(HandleMessages) { Name = "Server" };
        thread.Start();
    }

    /// <summary>The settings with the ports that were found free: a server started with them is reached by the same clients.</summary>
    public ServerSettings Ports { get; }

    /// <summary>All that a client has to be told.</summary>
    public string EnvironmentAddress => web.EnvironmentAddress;

    public void Dispose()
    {
        web.Dispose();
        loginListener.StopAndHangUp();
        gameListener.StopAndHangUp();
        stopping.Set();
        thread.Join();
        accounts.Dispose();
        stopping.Dispose();
    }

    private void HandleMessages()
    {
        while (!stopping.WaitOne(Pause))
        {
            login.Update();
            game.Update();
            game.SendPings();
        }
    }

    private static int Listen<T>(CipheringListener<T> listener, int port, SessionActor actor) where T : Session, new() =>
        listener.Start(Address, port, actor, new PacketReceiver()) ? listener.Port : throw new IOException($"Port {port} is taken.");
}
