using System.Net;
using System.Net.NetworkInformation;
using Engine;

namespace Server;

/// <summary>
/// Everything that a client needs for playing on one machine: a login server, a game server and the documents that lead
/// there. One lock guards it all, so the game's code knows none.
/// </summary>
public sealed class LocalServer : IDisposable
{
    /// <summary>It listens to this machine only.</summary>
    public const string Address = "127.0.0.1";

    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(5);

    /// <summary>No round comes so late, unless the computer slept.</summary>
    private static readonly TimeSpan Standstill = TimeSpan.FromSeconds(20);

    /// <summary>Its tables have the dates of the next 18 weeks, and without them nobody gets in.</summary>
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(28);

    private readonly Lock gate = new();
    private readonly World world;
    private readonly GameServer game;
    private readonly LoginServer login;
    private readonly WebServer web;
    private readonly ManualResetEvent stopping = new(false);
    private readonly Thread thread;

    /// <exception cref="IOException">A port is taken, most likely by another server.</exception>
    public LocalServer(ServerSettings settings) : this(settings, [])
    {
    }

    internal LocalServer(ServerSettings settings, params Feature[] extraFeatures)
    {
        // Another one may be starting on the same accounts, or still ending.
        using var turn = new ProcessTurn(settings.Accounts);
        if (IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Contains(new IPEndPoint(IPAddress.Parse(Address), settings.GamePort)))
            throw new IOException($"Port {settings.GamePort} is taken.");

        world = new World(settings, extraFeatures);
        game = new GameServer(world);
        login = new LoginServer(world, game);
        try
        {
            game.Listen(settings.GamePort);
            login.Listen(settings.LoginPort);
            web = new WebServer(CharactersOf, DeleteAccount, settings.WebPort, login.Port, settings.Patch);
        }
        catch (IOException)
        {
            Close();
            throw;
        }
        Ports = settings with { WebPort = web.Port, LoginPort = login.Port, GamePort = game.Port };

        // Before anybody comes: it takes in the residents, and whoever was quicker had other numbers than they, and met another fight.
        lock (gate)
            RunRound();
        thread = new Thread(RunRounds) { Name = "Server" };
        thread.Start();
    }

    /// <summary>The settings with the ports that were found free: a server started with them is reached by the same clients.</summary>
    public ServerSettings Ports { get; }

    /// <summary>All that a client has to be told.</summary>
    public string EnvironmentAddress => web.EnvironmentAddress;

    /// <summary>What the server's clock shows.</summary>
    public DateTime Now => Run(world => world.Clock.Now);

    /// <summary>It has run for so long that it should start anew, and nobody plays.</summary>
    public bool IsToRestart
    {
        get
        {
            lock (gate)
                return world.Clock.Age > Lifetime && world.Players.Count == 0;
        }
    }

    /// <summary>Creates the character, and its account if need be. Returns its number.</summary>
    public long Give(GivenCharacter character) => Run(world => character.CreateIn(world).Number);

    /// <summary>Handles the requests that have arrived, moves the clock forward and runs what has become due; of a repeating timer, one beat.</summary>
    public void Advance(TimeSpan time)
    {
        lock (gate)
        {
            HandleAllRequests();
            world.Transact(() => world.Skip(time));
            HandleAllRequests();
        }
    }

    public void Dispose()
    {
        using var turn = new ProcessTurn(Ports.Accounts);
        web.Dispose();
        stopping.Set();
        thread.Join();
        lock (gate)
        {
            game.RunRound();
            world.IsEnding = true;
            foreach (var player in world.Players.ToArray())
                game.OnDisconnect(player.Connection);
            Close();
        }
    }

    /// <summary>Nothing happens here until the result is disposed.</summary>
    public Lock.Scope Hold() => gate.EnterScope();

    /// <summary>Runs the work as a transaction between two requests, on the caller's thread.</summary>
    internal T Run<T>(Func<World, T> work)
    {
        T result = default!;
        Run(world => { result = work(world); });
        return result;
    }

    /// <inheritdoc cref="Run{T}"/>
    internal void Run(Action<World> work)
    {
        lock (gate)
            world.Transact(() => work(world));
    }

    private List<Character> CharactersOf(string serial) =>
        Run(world => world.Accounts.Find(serial) is { } account ? world.Accounts.CharactersOf(account) : []);

    private bool DeleteAccount(string serial, string token) => Run(world =>
    {
        if (world.Accounts.Find(serial) is not { } account || !world.Accounts.HasToken(account, token))
            return false;

        world.Get<Characters>().DeleteAll(account);
        return true;
    });

    private void RunRounds()
    {
        var last = Engine.Uptime.Now;
        do
        {
            lock (gate)
            {
                if (Engine.Uptime.Now - last is var gap && gap > Standstill && !Ports.IsStepped)
                    world.TryTransact(() => world.Raise(new StoodStill(gap)));
                RunRound();
            }
            last = Engine.Uptime.Now;
        }
        while (!stopping.WaitOne(Pause));
    }

    private void RunRound()
    {
        world.RunDueWork();
        login.RunRound();
        game.RunRound();
    }

    private void HandleAllRequests()
    {
        do
            RunRound();
        while (game.HasWaitingRequests);
    }

    private void Close()
    {
        login.Dispose();
        game.Dispose();
        world.Dispose();
        stopping.Dispose();
    }
}
