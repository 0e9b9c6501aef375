using System.Xml;
using System.Xml.Linq;
using Engine;

namespace Publisher;

/// <summary>A bundle that is to be: its files, and the bundles without which they are not whole.</summary>
internal sealed record PlannedBundle(string Name, SourceFile[] Files)
{
    public bool IsScene => Name.StartsWith(Utility.SCENE_BUNDLE_PREFIX, StringComparison.Ordinal);

    public string[] Needs { get; set; } = [];

    /// <summary>It holds the map of a scene of its name, and is opened with that.</summary>
    public bool IsMap { get; set; }

    /// <summary>A new player needs it at once.</summary>
    public bool IsForTutorial { get; set; }
}

/// <summary>
/// Deals the content out to bundles: a scene has one of its own, all else lies together with what stands in the same two
/// upper folders. So whoever changes one thing sends one small file.
/// </summary>
internal static class BundlePlan
{
    private const string ScenePrefix = SceneFiles.Folder, MapPrefix = "maps_", TutorialList = "tutorial.txt";

    /// <summary>Kinds of files that name others.</summary>
    private static readonly string[] Naming = [ContentIndex.TemplateExtension, ".states", ".motion"];

    public static PlannedBundle[] Make(SourceFile[] files)
    {
        var bundles = files
            .GroupBy(BundleOf, StringComparer.Ordinal)
            .OrderBy(static group => group.Key, StringComparer.Ordinal)
            .Select(static group => new PlannedBundle(group.Key, [.. group]))
            .ToArray();

        // Templates are called by their names alone, all else by its path.
        var homes = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var bundle in bundles.Where(static bundle => !bundle.IsScene))
        {
            foreach (var file in bundle.Files)
            {
                var name = file.Extension == ContentIndex.TemplateExtension ? file.Name : Path.ChangeExtension(file.Path, null);
                homes.TryAdd(name, bundle.Name);
            }
        }
        foreach (var bundle in bundles)
        {
            bundle.Needs = [.. bundle.Files
                .Where(static file => Naming.Contains(file.Extension))
                .SelectMany(NamesIn)
                .Select(homes.GetValueOrDefault)
                .OfType<string>()
                .Where(name => name != bundle.Name)
                .Distinct()
                .Order(StringComparer.Ordinal)];
        }
        MarkMaps(bundles);
        MarkTutorial(bundles, files.FirstOrDefault(static file => file.Path == TutorialList));
        return bundles;
    }

    private static void MarkMaps(PlannedBundle[] bundles)
    {
        var maps = bundles.Where(static bundle => bundle.IsScene).Select(static scene => MapPrefix + scene.Name[Utility.SCENE_BUNDLE_PREFIX.Length..]).ToHashSet();
        foreach (var bundle in bundles)
            bundle.IsMap = maps.Contains(bundle.Name);
    }

    /// <summary>All but the scenes that are not on the list, with their maps.</summary>
    /// <param name="list">Without one, all scenes are.</param>
    private static void MarkTutorial(PlannedBundle[] bundles, SourceFile? list)
    {
        var scenes = list is null ? null : File.ReadLines(list.FullPath).Select(static line => line.Trim().ToLowerInvariant()).ToHashSet();
        var byName = bundles.ToDictionary(static bundle => bundle.Name);
        var needed = new Stack<PlannedBundle>(bundles.Where(bundle => scenes is null || bundle switch
        {
            { IsScene: true } => scenes.Contains(bundle.Name[Utility.SCENE_BUNDLE_PREFIX.Length..]),
            { IsMap: true } => scenes.Contains(bundle.Name[MapPrefix.Length..]),
            _ => true,
        }));
        while (needed.TryPop(out var bundle))
        {
            if (bundle.IsForTutorial)
                continue;
            bundle.IsForTutorial = true;
            foreach (var name in bundle.Needs)
                needed.Push(byName[name]);
        }
    }

    private static string BundleOf(SourceFile file)
    {
        var folders = file.Path.Split('/')[..^1];
        return file.Path.StartsWith(ScenePrefix, StringComparison.Ordinal) && file.Extension == ContentIndex.TemplateExtension
            ? Utility.SCENE_BUNDLE_PREFIX + file.Name.ToLowerInvariant()
            : folders.Length == 0 ? "content" : string.Join('_', folders.Take(2)).ToLowerInvariant();
    }

    /// <summary>Everything in a template that may be the name of something else.</summary>
    private static IEnumerable<string> NamesIn(SourceFile file)
    {
        XDocument document;
        try
        {
            document = XDocument.Load(file.FullPath);
        }
        catch (XmlException exception)
        {
            throw new InvalidDataException($"{file.Place}({exception.LineNumber}): {exception.Message}", exception);
        }

        return document.Descendants().SelectMany(static element => element.Attributes()
            .SelectMany(static attribute => attribute.Value.Split([',', ';'], StringSplitOptions.TrimEntries))
            .Select(WithoutExtension)
            .Prepend(element.Name.LocalName));
    }

    private static string WithoutExtension(string name) =>
        name.EndsWith(ContentIndex.TemplateExtension, StringComparison.Ordinal) ? Path.ChangeExtension(name, null) : name;
}
