using Brask.DataTypes;
using Engine;
using Server;
using Tests.App;

namespace Tests;

/// <summary>How the client of a walk is started.</summary>
public sealed record WalkSetup
{
    /// <summary>Set by "./test --korean": all walks run in Korean, in a window of 4:3.</summary>
    private static readonly bool IsKorean = Environment.GetEnvironmentVariable("TWIN_REALMS_WALKS") == "korean";

    public static readonly WalkSetup Unseen = new() { IsSeen = false };

    public static string NameSuffix => IsKorean ? "-korean" : "";

    public static bool HasDisplay => !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public Languages Language { get; init; } = IsKorean ? Languages.Korean : Languages.Japanese;
    public (int Width, int Height) Size { get; init; } = IsKorean ? (1024, 768) : (1280, 720);

    /// <summary>Opens a window for the pictures, where there is a display. The checks of the screen need none.</summary>
    public bool IsSeen { get; init; } = true;

    /// <summary>Lets the cut-scenes of first arrivals and of bosses' entrances play.</summary>
    public bool SeesCutscenes { get; init; }

    /// <summary>Lets tutorials begin. Each character has all of them to do, unless <see cref="Server.GivenCharacter.Tutorials"/> says less.</summary>
    public bool SeesTutorials { get; init; }

    /// <summary>The film of the first download is fetched and shown.</summary>
    public bool SeesFilms { get; init; }

    /// <summary>A start at the title plays the prologue, as on a new device.</summary>
    public bool SeesPrologue { get; init; }

    /// <summary>The client sends cheats and has their console.</summary>
    public bool IsDeveloper { get; init; }

    /// <summary>The walk's own server obeys cheats.</summary>
    public bool AllowsCheats { get; init; }

    /// <summary>The discounts and raised chances that run on the walk's own server; null for those of the calendar, with its hot times.</summary>
    public int[]? BonusEvents { get; init; } = [];

    /// <summary>The realms fight at their hours. Elsewhere no news of that comes in between.</summary>
    public bool HasConflicts { get; init; }

    /// <summary>Characters that there are beside the player's, of his account or of others.</summary>
    public GivenCharacter[] Others { get; init; } = [];

    /// <summary>What happens on the walk's own server before its player comes.</summary>
    public Action<LocalServer> Before { get; init; } = static _ => { };

    /// <summary>
    /// Where the client keeps everything, for the next walk to find it; none for a folder that goes with the walk. With the
    /// folder of a walk that began in a field, the player comes back: to the same server, in the language that he has chosen.
    /// </summary>
    public string? Folder { get; init; }

    /// <summary>What the clocks show when a walk begins in a field.</summary>
    public DateTime Start { get; init; } = TestDate.Start;

    /// <summary>The text sources of the tables, for starts without a download.</summary>
    public string Tables { get; init; } = BuiltContent.TableSources;

    public IDisplay OpenScreen() => IsSeen && HasDisplay
        ? new WindowDisplay(width: Size.Width, height: Size.Height, frameCap: 0)
        : new NoDisplay(Size.Width, Size.Height);
}
