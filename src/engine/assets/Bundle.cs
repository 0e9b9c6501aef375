namespace Engine;

/// <summary>
/// An opened file of assets and scenes. While it is open, its scenes can be loaded by name and its templates are found by
/// others. Objects of a closed bundle live on as long as a bundle that needs it is open.
/// </summary>
public sealed class Bundle
{
    private static readonly List<Bundle> Opened = [];
    private static readonly List<Bundle> Lingering = [];

    private readonly BundleFile file;
    private readonly ContentIndex content;
    private readonly SceneFiles scenes;

    private Bundle(BundleFile file)
    {
        this.file = file;
        content = new(file.Entries.Where(static entry => !entry.IsScene).Select(FileOf));
        scenes = new(file.Entries.Where(static entry => entry.IsScene).Select(FileOf), isBuild: false);
        Opened.Add(this);
        Assets.Add(content);
        Scenes.AddSource(scenes);
    }

    public string Name => file.Name;
    public bool IsOpen { get; private set; } = true;

    /// <summary>The bundles that this one needs directly.</summary>
    public IReadOnlyList<string> Dependencies => file.Dependencies;

    /// <summary>Null when the file is missing or no bundle; the reason is logged.</summary>
    public static Bundle? Open(string path) => Try(path, () => BundleFile.Open(path)) is { } file ? new(file) : null;

    /// <summary>Opens one that was loaded into memory.</summary>
    public static Bundle? Open(byte[] content) => Try("a bundle in memory", () => BundleFile.Open(content)) is { } file ? new(file) : null;

    public static BundleOpening OpenAsync(string path) => new(path);

    /// <summary>Writes a bundle beside its place and then puts it there.</summary>
    public static void Write(string path, string name, IEnumerable<string> dependencies, IEnumerable<BundleEntry> entries) =>
        SafeFile.Write(path, stream => BundleFile.Write(stream, name, dependencies, entries));

    public T? Load<T>(string name) where T : class => (T?)Load(name, typeof(T));

    /// <summary>An asset by its full name, with or without extension; null when the bundle has none that fits.</summary>
    public object? Load(string name, Type type) =>
        IsOpen && Assets.KindOf(type) is { } kind ? Assets.Load(content.Find(name, kind.Extensions), type, kind) : null;

    /// <summary>An asset by its full name with extension, as whatever such files hold.</summary>
    public object? Load(string name) =>
        Assets.KindOf(Path.GetExtension(name)) is { } kind ? Load(name, kind.Type) : null;

    public AssetRequest LoadAsync(string name, Type type, int priority = 0, Action<object?>? done = null)
    {
        var kind = IsOpen ? Assets.KindOf(type) : null;
        return Assets.Enqueue(new(type, kind is null ? null : content.Find(name, kind.Extensions), kind, done), priority);
    }

    /// <param name="withObjects">Also destroys what was loaded from it, as soon as no open bundle needs it.</param>
    public void Close(bool withObjects)
    {
        if (!IsOpen)
            return;

        IsOpen = false;
        Opened.Remove(this);
        Assets.Remove(content);
        Scenes.RemoveSource(scenes);
        file.Dispose();
        if (withObjects)
            Lingering.Add(this);

        foreach (var bundle in Lingering.FindAll(static bundle => !Opened.Exists(open => open.Dependencies.Contains(bundle.Name))))
        {
            Lingering.Remove(bundle);
            foreach (var asset in bundle.content.Files.SelectMany(static file => file.TakeAll()).OfType<EngineObject>())
                asset.DestroyNow();
        }
    }

    private ContentFile FileOf(BundleFile.Entry entry) => new(entry.Path, $"{Name}:{entry.Path}", () => file.Read(entry));

    internal static Bundle Adopt(BundleFile file) => new(file);

    internal static BundleFile? Try(string what, Func<BundleFile> open)
    {
        try
        {
            return open();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"{what}: {exception.Message}");
            return null;
        }
    }
}

/// <summary>A bundle being opened beside the frames.</summary>
public sealed class BundleOpening : Operation
{
    private readonly Work work;
    private BundleFile? file;

    internal BundleOpening(string path)
    {
        work = Work.Run(
            () => file = Engine.Bundle.Try(path, () => BundleFile.Open(path)),
            () => Bundle = file is null ? null : Engine.Bundle.Adopt(file));
    }

    public override bool IsDone => work.IsDone;

    /// <summary>Null until it is done, and when it could not be opened.</summary>
    public Bundle? Bundle { get; private set; }
}
