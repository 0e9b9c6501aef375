using System.Xml;
using System.Xml.Linq;
using Engine;

namespace Publisher;

/// <summary>A bundle that is to be: its files, and the bundles without which they are not whole.</summary>
internal sealed record PlannedBundle(string Name, SourceFile[] Files)
{
    public bool IsScene => Name.StartsWith(Utility.SCENE_BUNDLE_PREFIX, StringComparison.Ordinal);

    public string[] Needs { get; set; } = [];
}

/// <summary>
/// Deals the content out to bundles: a scene has one of its own, all else lies together with what stands in the same two
/// upper folders. So whoever changes one thing sends one small file.
/// </summary>
internal static class BundlePlan
{
    private const string ScenePrefix = SceneFiles.Folder;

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
        return bundles;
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
