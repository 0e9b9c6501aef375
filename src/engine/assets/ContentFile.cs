using System.Collections.Concurrent;

namespace Engine;

/// <summary>One file of the content, in a folder or inside a bundle.</summary>
public sealed class ContentFile(string path, string place, Func<Stream> open)
{
    // What was made from it, by kind: the asset itself, or a weak reference while unused ones are sought. None for most of
    // the thousands of files.
    private ConcurrentDictionary<AssetKind, object>? assets;

    /// <summary>Where it stands below the content folder: "ui/guild/UI_GuildMain.xml".</summary>
    public string Path { get; } = path;

    /// <summary>What a message calls it.</summary>
    public string Place { get; } = place;

    /// <summary>Its name without folder and extension.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Extension => System.IO.Path.GetExtension(Path);

    public Stream Open() => open();

    public byte[] ReadAll()
    {
        using var stream = Open();
        using var memory = new MemoryStream();
        stream.CopyTo(memory);
        return memory.ToArray();
    }

    public override string ToString() => Place;

    internal object? Kept(AssetKind kind) =>
        Target(assets?.GetValueOrDefault(kind)) is { } asset and not EngineObject { IsDestroyed: true } ? asset : null;

    internal void Keep(AssetKind kind, object asset) => LazyInitializer.EnsureInitialized(ref assets)[kind] = asset;

    internal void Forget(object asset)
    {
        if (assets is null)
            return;

        foreach (var (kind, kept) in assets)
        {
            if (Target(kept) == asset)
                assets.TryRemove(kind, out _);
        }
    }

    internal IEnumerable<object> TakeAll()
    {
        if (assets is null)
            return [];

        var all = assets.Values.Select(Target).OfType<object>().ToArray();
        assets.Clear();
        return all;
    }

    /// <summary>Holds its assets weakly from now on; false when it has none.</summary>
    internal bool Loosen()
    {
        if (assets is null)
            return false;

        foreach (var (kind, kept) in assets)
            assets[kind] = kept as WeakReference ?? new(kept);
        return !assets.IsEmpty;
    }

    /// <summary>Holds on to those that are still there and forgets the others.</summary>
    internal void Tighten()
    {
        if (assets is null)
            return;

        foreach (var (kind, kept) in assets)
        {
            if (Target(kept) is { } asset)
                assets[kind] = asset;
            else
                assets.TryRemove(kind, out _);
        }
    }

    private static object? Target(object? kept) => kept is WeakReference weak ? weak.Target : kept;
}
