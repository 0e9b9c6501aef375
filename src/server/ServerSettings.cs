using Engine;

namespace Server;

/// <summary>Where the server listens and what it works on. Port 0 stands for any free one.</summary>
public sealed record ServerSettings
{
    /// <summary>Clients look here when nobody tells them another address.</summary>
    public const int UsualPort = 21014;

    public int WebPort { get; init; } = UsualPort;
    public int LoginPort { get; init; } = UsualPort + 1;
    public int GamePort { get; init; } = UsualPort + 2;

    /// <summary>The file that keeps accounts and characters.</summary>
    public string Accounts { get; init; } = Path.Combine(AppFolders.Persistent, "server", "accounts.db");

    /// <summary>The text sources of the tables.</summary>
    public string Tables { get; init; } = Path.Combine(Assets.FindContentFolder(), "table");

    /// <summary>The scenes of the maps, which tell where areas lie.</summary>
    public string Scenes { get; init; } = Path.Combine(Assets.FindContentFolder(), "scenes");

    /// <summary>What the publisher made for clients to download.</summary>
    public string Patch { get; init; } = Publisher.Publication.UsualFolder;

    /// <summary>The server ends when its input does, so that it never outlives whoever started it.</summary>
    public bool EndsWithInput { get; init; }

    public bool AllowsCheats { get; init; }

    /// <summary>What the server's clock shows at the start; the machine's time when null.</summary>
    public DateTime? StartTime { get; init; }

    /// <summary>The clock stands still; time passes by <see cref="LocalServer.Advance"/> alone.</summary>
    public bool IsStepped { get; init; }

    /// <summary>Makes chance repeat itself.</summary>
    public int? Seed { get; init; }

    /// <summary>The discounts and raised chances that run all the time, without hot times; null for what the calendar has.</summary>
    public int[]? BonusEvents { get; init; }

    /// <summary>The realms fight at the hours of their table.</summary>
    public bool HasConflicts { get; init; } = true;

    /// <exception cref="ArgumentException">A setting that there is not, or one without its value.</exception>
    public static ServerSettings Read(string[] arguments)
    {
        var settings = new ServerSettings();
        for (var i = 0; i < arguments.Length; i++)
        {
            settings = arguments[i] switch
            {
                "--port" when ushort.TryParse(Next(), out var port) =>
                    settings with { WebPort = port, LoginPort = port == 0 ? 0 : port + 1, GamePort = port == 0 ? 0 : port + 2 },
                "--accounts" => settings with { Accounts = Next() },
                "--tables" => settings with { Tables = Next() },
                "--patch" => settings with { Patch = Next() },
                "--ends-with-input" => settings with { EndsWithInput = true },
                "--cheats" or "--developer" => settings with { AllowsCheats = true },
                _ => throw new ArgumentException($"What does {arguments[i]} mean? There are --port, --accounts, --tables, --patch, --cheats (or --developer) and --ends-with-input."),
            };

            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{arguments[i - 1]} needs a value.");
        }
        return settings;
    }
}
