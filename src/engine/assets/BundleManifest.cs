namespace Engine;

/// <summary>Lists all bundles of one publication with what each needs. It lies in a bundle of its own.</summary>
public sealed class BundleManifest : DataAsset
{
    /// <summary>Its name within its bundle.</summary>
    public const string AssetName = "AssetBundleManifest";

    private string[] names = [];
    private string[][] dependencies = [];

    public BundleManifest() { }

    public BundleManifest(IReadOnlyDictionary<string, string[]> dependenciesByName)
    {
        names = [.. dependenciesByName.Keys.Order(StringComparer.Ordinal)];
        dependencies = [.. names.Select(name => dependenciesByName[name])];
    }

    public IReadOnlyList<string> Names => names;

    public IReadOnlyList<string> DirectDependencies(string name) =>
        Array.IndexOf(names, name) is >= 0 and var index ? dependencies[index] : [];

    /// <summary>All that must be open for a bundle, the nearest first, without the bundle itself.</summary>
    public IReadOnlyList<string> AllDependencies(string name)
    {
        var all = new List<string> { name };
        for (var i = 0; i < all.Count; i++)
            all.AddRange(DirectDependencies(all[i]).Where(needed => !all.Contains(needed)));
        all.RemoveAt(0);
        return all;
    }

    public static void Write(string path, IReadOnlyDictionary<string, string[]> dependenciesByName)
    {
        using var content = new MemoryStream();
        new BundleManifest(dependenciesByName).Write(content);
        Bundle.Write(path, Path.GetFileNameWithoutExtension(path), [], [new(AssetName + Extension, content.ToArray())]);
    }
}
