using Engine;

/// <summary>
/// How this client was started. Each setting comes from the command line ("--profile second"), else from the environment
/// (TWIN_REALMS_PROFILE), else stays as it is here.
/// </summary>
public sealed class ClientSettings
{
    private const string EnvironmentPrefix = "TWIN_REALMS_";

    /// <summary>Where the environment document lies; empty for the address that the build knows.</summary>
    public string Environment { get; set; } = "";

    /// <summary>What the server that comes with the game said when it could not start: the name of a <see cref="BuiltInTextEnum"/>, and what it is about.</summary>
    public string ServerFault { get; set; } = "";

    /// <summary>Keeps options, downloads and the guest account of several players on one machine apart.</summary>
    public string Profile { get; set; } = "";

    /// <summary>Where everything is kept; each profile has a folder of its own below it.</summary>
    public string Folder { get; set; } = AppFolders.Persistent;

    public bool FullScreen { get; set; }

    /// <summary>Connects the cheats to the server, and lets F1 and the options open the developers' tools.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>The settings of the running client.</summary>
    public static ClientSettings Current { get; set; } = new();

    /// <exception cref="ArgumentException">A setting that there is not, one without its value, or a profile that is no plain name.</exception>
    public static ClientSettings Read(string[] arguments, Func<string, string?> fromEnvironment)
    {
        var settings = new ClientSettings();
        settings.Environment = fromEnvironment(EnvironmentPrefix + "ENVIRONMENT") ?? settings.Environment;
        settings.ServerFault = fromEnvironment(EnvironmentPrefix + "SERVER_FAULT") ?? settings.ServerFault;
        settings.Profile = fromEnvironment(EnvironmentPrefix + "PROFILE") ?? settings.Profile;
        settings.Folder = fromEnvironment(EnvironmentPrefix + "FOLDER") ?? settings.Folder;

        for (var i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                case "--environment": settings.Environment = Next(); break;
                case "--profile": settings.Profile = Next(); break;
                case "--folder": settings.Folder = Next(); break;
                case "--full-screen": settings.FullScreen = true; break;
                case "--developer": settings.IsDeveloper = true; break;
                default: throw new ArgumentException($"unknown setting {arguments[i]}");
            }

            string Next() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{arguments[i - 1]} needs a value");
        }

        if (settings.Profile != "" && !settings.Profile.All(char.IsLetterOrDigit))
            throw new ArgumentException($"a profile is named by letters and digits, not \"{settings.Profile}\"");
        return settings;
    }

    /// <summary>The folder of the chosen profile.</summary>
    public string ProfileFolder => Profile == "" ? Folder : Path.Combine(Folder, "profiles", Profile);
}
