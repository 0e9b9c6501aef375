using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// What the screens told at each picture that a walk keeps, in a text file beside its test. A difference fails the walk;
/// "./test --accept Name" writes the file anew. Without a file nothing is compared.
/// </summary>
internal sealed class SeenFile
{
    private const string Heading = "== ";

    /// <summary>Stands for a line that is not the same each time.</summary>
    public const string Varied = "…";

    private static readonly bool IsAccepting = Environment.GetEnvironmentVariable("TWIN_REALMS_ACCEPT") is { Length: > 0 };
    private static readonly Dictionary<string, SeenFile> Files = [];

    private readonly string path;
    private readonly List<string>? before;
    private readonly List<string> now = [];

    private SeenFile(string path)
    {
        this.path = path;
        before = File.Exists(path) && !IsAccepting ? [.. File.ReadAllLines(path)] : null;
    }

    /// <summary>One process may start the same walk several times: it goes on with its file.</summary>
    public static SeenFile Of(string walk)
    {
        var path = Path.Combine(Path.GetDirectoryName(FreshProcess.Source)!, walk + ".seen.txt");
        if (!Files.TryGetValue(path, out var file))
            Files.Add(path, file = new(path));
        return file;
    }

    public void Add(string picture, IEnumerable<string> lines) => now.AddRange([Heading + picture, .. lines]);

    /// <summary>Compares or writes the files of all walks that ran to their end.</summary>
    public static IEnumerable<string> Finish() => Files.Values.Select(static file => file.Compare()).OfType<string>();

    private string? Compare()
    {
        if (before is null)
        {
            if (!IsAccepting)
                return null;

            File.WriteAllLines(path, now);
            return null;
        }
        if (Difference(Shorten(before), Shorten(now)) is not { Count: > 0 } difference)
            return null;

        return $"The screens tell something else than {Path.GetFileName(path)}:\n{string.Join('\n', difference)}\n" +
            $"If they are meant to: ./test --accept {FreshProcess.TestClass}";
    }

    /// <summary>A time that passes may have one digit or two, and what chance moves one line or more.</summary>
    private static List<string> Shorten(List<string> lines) =>
        [.. lines.Where((line, index) => line != Varied || index == 0 || lines[index - 1] != Varied).Select(static line => Regex.Replace(line, "#+", "#"))];

    /// <summary>Lines that came or went, below the heading of their picture.</summary>
    private static List<string> Difference(List<string> before, List<string> now)
    {
        // common[i, j] is the length of the longest common part of what follows line i before and line j now.
        var common = new int[before.Count + 1, now.Count + 1];
        for (var i = before.Count - 1; i >= 0; i--)
        {
            for (var j = now.Count - 1; j >= 0; j--)
                common[i, j] = before[i] == now[j] ? common[i + 1, j + 1] + 1 : Math.Max(common[i + 1, j], common[i, j + 1]);
        }

        var (found, picture, shown) = (new List<string>(), "", "");
        for (var (i, j) = (0, 0); i < before.Count || j < now.Count;)
        {
            if (i < before.Count && j < now.Count && before[i] == now[j])
            {
                picture = now[j].StartsWith(Heading, StringComparison.Ordinal) ? now[j] : picture;
                (i, j) = (i + 1, j + 1);
                continue;
            }
            if (picture != shown)
                found.Add(shown = picture);
            found.Add(j == now.Count || (i < before.Count && common[i + 1, j] >= common[i, j + 1]) ? $"- {before[i++]}" : $"+ {now[j++]}");
        }
        return found;
    }
}
