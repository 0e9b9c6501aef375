using Microsoft.Data.Sqlite;
using Tests.Net;

namespace Tests.Server;

/// <summary>A test with a server of its own, whose clock stands still and whose chance repeats itself.</summary>
public abstract class ServerTest : LoggedTest, IDisposable
{
    private protected readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private protected LocalServer server;

    private readonly List<ThinClient> clients = [];

    protected ServerTest() => server = new LocalServer(new ServerSettings
    {
        WebPort = 0,
        LoginPort = 0,
        GamePort = 0,
        Accounts = Path.Combine(folder, "accounts.db"),
        Patch = folder,
        StartTime = TestDate.Start,
        IsStepped = true,
        Seed = 1,
        BonusEvents = [],
        HasConflicts = false,
    });

    void IDisposable.Dispose()
    {
        clients.ForEach(client => client.Dispose());
        server.Dispose();
        Directory.Delete(folder, recursive: true);
        Dispose();
    }

    /// <summary>A client that stands in the field, as "Player1", "Player2" … with an account of that name.</summary>
    private protected ThinClient Play(GivenCharacter? character = null)
    {
        ThinClient client = new();
        clients.Add(client);
        client.Play(server, (character ?? new()) with { Serial = $"Player{clients.Count}", Name = $"Player{clients.Count}" });
        return client;
    }

    /// <summary>What happens every second, and each phase that follows another one, has its turn.</summary>
    private protected void Pass(double seconds, double step = 1)
    {
        for (; seconds > 0; seconds -= step)
            server.Advance(TimeSpan.FromSeconds(step));
    }

    /// <summary>A player brings down all those of his enemies.</summary>
    /// <param name="killer">His place among the players.</param>
    private protected void Slay(Func<Actor, bool> isPrey, int killer = 0) => server.Run(world =>
    {
        var actor = world.Players[killer].Actor!;
        foreach (var prey in actor.Host.Actors.Where(other => !other.IsDead && other.IsEnemyOf(actor) && isPrey(other)).ToList())
            world.Get<Vitals>().Hurt(prey, actor, prey.Health, isShown: false);
    });

    private protected SC_Reconnect Reconnect(ThinClient client, SC_ReconnectInfo pass)
    {
        client.Connect(server.Ports.GamePort);
        return client.Ask<SC_Reconnect>(new CS_Reconnect { reconnectKey = pass.reconnectKey, reconnectPass = pass.reconnectPass });
    }

    /// <summary>Asks a second server, started from what this one would leave if it were killed now. This one runs on, also meanwhile.</summary>
    private protected T AfterKill<T>(Func<global::Server.World, T> ask)
    {
        using var heir = new LocalServer(NextSettings with { Accounts = CopyRemains() });
        return heir.Run(ask);
    }

    /// <summary>Ends the server in the middle of whatever it does, and starts it with what is left.</summary>
    private protected void Kill()
    {
        var settings = NextSettings with { Accounts = CopyRemains() };
        server.Dispose();
        server = new LocalServer(settings);
    }

    /// <summary>The ports of the last server may have gone to another test.</summary>
    private ServerSettings NextSettings => server.Ports with { WebPort = 0, LoginPort = 0, GamePort = 0, StartTime = server.Now };

    private string CopyRemains()
    {
        var remains = Path.Combine(folder, $"{Guid.NewGuid()}.db");
        using (var file = new SqliteConnection($"Data Source={server.Ports.Accounts};Pooling=false"))
        {
            file.Open();
            using var copy = new SqliteCommand("vacuum into @path", file);
            copy.Parameters.AddWithValue("@path", remains);
            copy.ExecuteNonQuery();
        }
        return remains;
    }

    /// <summary>On the same file; the clock goes on where it was.</summary>
    private protected void Restart(Func<ServerSettings, ServerSettings>? change = null, params Feature[] extraFeatures)
    {
        var settings = NextSettings;
        server.Dispose();
        server = new LocalServer(change?.Invoke(settings) ?? settings, extraFeatures);
    }
}
