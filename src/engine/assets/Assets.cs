using System.Numerics;

namespace Engine;

/// <summary>
/// What the program ships with, by path below the content folder and without extension. A loaded asset is shared: the
/// same path gives the same object until it is unloaded.
/// </summary>
public static class Assets
{
    public const string SpriteFolder = "sprites";

    private static readonly List<AssetKind> Kinds = [];
    private static readonly PriorityQueue<AssetRequest, (int Priority, long Age)> Waiting = new();

    /// <summary>Replaced, never changed: whoever reads a file beside the frames may look for another one in it.</summary>
    private static volatile ContentIndex[] opened = [];
    private static long requests;
    private static AssetRequest? current;

    static Assets()
    {
        AddKind(AssetKind.Of(static file => new TextAsset(file.Name, file.ReadAll()), ".txt", ".csv", ".json", ".bytes", ".xml", ".md"));
        AddKind(AssetKind.Of(static file => ReadTexture(file), ".png", ".jpg", ".webp"));
        AddKind(AssetKind.Of(static file => new TextureArray(ReadTexture(file)), ".png", ".webp"));
        AddKind(AssetKind.Of(static file => new Sprite(file.Name, ReadTexture(file)), ".png", ".jpg", ".webp"));
        AddKind(AssetKind.Of(static file => ReadNavigation(file), ".nav"));
        AddKind(AssetKind.Of(static file => SoundClip.Read(file.Name, file.ReadAll(), file.Extension), Score.Extension, ".ogg", ".wav", ".mp3"));
        AddKind(AssetKind.Of(static file => ModelFile.Read(new MemoryStream(file.ReadAll()), file.Name), ".glb"));
        AddKind(AssetKind.Of(static file => ReadCollider(file), ".glb"));
        AddKind(AssetKind.Of(static file => MotionFile.ReadMotion(file.ReadAll(), file.Name, Load<ModelData>), ".motion"));
        AddKind(AssetKind.Of(static file => MotionFile.ReadMachine(file.ReadAll(), file.Name, Load<ModelData>), ".states"));
        AddKind(new DataKind());
        AddKind(new TemplateKind());
    }

    /// <summary>The files of the content folder.</summary>
    public static ContentIndex Content { get; private set; } = new([]);

    /// <summary>The drawn sprites, by name. Whoever asks for the path of one gets it by the last part.</summary>
    public static SpriteAtlas Sprites { get; private set; } = new();

    /// <summary>What lies below this folder in an open bundle is found as if it lay in the content folder.</summary>
    public static string BundleFolder { get; set; } = "";

    /// <summary>
    /// Asked for a template that neither the content folder nor an open bundle has, by its file's name; true when it has
    /// just opened the bundle that does.
    /// </summary>
    public static Func<string, bool>? OpenBundleOf { get; set; }

    /// <summary>Something is being loaded beside the frames.</summary>
    public static bool IsLoading => current is not null;

    /// <summary>Begins anew with a content folder; what was loaded from another one is forgotten.</summary>
    public static void Open(string folder) => Open(ContentIndex.Of(folder));

    public static void Open(ContentIndex content)
    {
        Waiting.Clear();
        current = null;
        Content = content;
        var drawings = content.Folder is null ? null : Path.Combine(content.Folder, SpriteFolder);
        Sprites = Directory.Exists(drawings) ? SpriteAtlas.Read(drawings, drawsLater: true) : new();
        opened = [content];
    }

    /// <summary>The folder "content" beside the program or above it, as in a clone of the sources.</summary>
    public static string FindContentFolder()
    {
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            var candidate = Path.Combine(folder, "content");
            if (Directory.Exists(candidate))
                return candidate;
        }
        throw new DirectoryNotFoundException($"there is no folder named content beside or above {AppContext.BaseDirectory}");
    }

    /// <summary>Teaches a new kind; later ones are asked first.</summary>
    public static void AddKind(AssetKind kind) => Kinds.Insert(0, kind);

    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    /// <summary>Loads at once; null when there is none. A component class gives the component on the template's root.</summary>
    public static object? Load(string path, Type type) =>
        Computed(path, type) ?? (KindOf(type) is { } kind ? Load(Find(path, type, kind), type, kind) : null);

    /// <summary>
    /// Loads beside the frames, lowest priority number first. Calls back on the main thread; at once when it is there
    /// already, or missing.
    /// </summary>
    public static AssetRequest LoadAsync<T>(string path, int priority = 0, Action<T?>? done = null) where T : class =>
        LoadAsync(path, typeof(T), priority, done is null ? null : result => done((T?)result));

    public static AssetRequest LoadAsync(string path, Type type, int priority = 0, Action<object?>? done = null)
    {
        if (Computed(path, type) is { } asset)
        {
            var request = new AssetRequest(type, null, null, done);
            request.Finish(asset);
            return request;
        }

        var kind = KindOf(type);
        return Enqueue(new(type, kind is null ? null : Find(path, type, kind), kind, done), priority);
    }

    /// <summary>Forgets one asset; the next load of its path reads the file again.</summary>
    public static void Unload(object asset)
    {
        foreach (var file in opened.SelectMany(static content => content.Files))
            file.Forget(asset);
        if (asset is EngineObject item)
            item.DestroyNow();
    }

    /// <summary>Unloads what nothing refers to any more; done in a later frame.</summary>
    public static Operation UnloadUnused()
    {
        var files = opened.SelectMany(static content => content.Files).Where(static file => file.Loosen()).ToArray();
        return Work.Run(static () =>
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }, () =>
        {
            foreach (var file in files)
                file.Tighten();
        });
    }

    /// <summary>The file of a template, by its name alone, in the content folder or an opened bundle.</summary>
    internal static ContentFile? FindTemplate(string name) =>
        FindOpenTemplate(name) ?? (OpenBundleOf?.Invoke(name) == true ? FindOpenTemplate(name) : null);

    /// <summary>Opens no bundle for it, and so may be asked on any thread.</summary>
    internal static ContentFile? FindOpenTemplate(string name)
    {
        foreach (var content in opened)
        {
            if (content.FindTemplate(name) is { } file)
                return file;
        }
        return null;
    }

    /// <summary>Describes sprites: no template, though written in XML too.</summary>
    internal static bool IsDrawing(ContentFile file) =>
        file.Path.StartsWith(SpriteFolder + "/", StringComparison.Ordinal) && file.Extension == ContentIndex.TemplateExtension;

    internal static void Add(ContentIndex content) => opened = [.. opened, content];

    internal static void Remove(ContentIndex content) => opened = System.Array.FindAll(opened, other => other != content);

    internal static AssetKind? KindOf(Type type)
    {
        if (typeof(Component).IsAssignableFrom(type))
            type = typeof(SceneObject);
        return Kinds.Find(kind => kind.Type.IsAssignableFrom(type));
    }

    /// <summary>The kind that files of an extension hold; of several the one taught last.</summary>
    internal static AssetKind? KindOf(string extension) => Kinds.Find(kind => kind.Extensions.Contains(extension));

    internal static object? Load(ContentFile? file, Type type, AssetKind kind)
    {
        if (file is null)
            return null;
        if (file.Kept(kind) is { } kept)
            return As(kept, type);

        try
        {
            return Keep(file, kind, kind.Read(file, type), type);
        }
        catch (Exception exception)
        {
            Log.Error($"{file}: {exception.Message}");
            return null;
        }
    }

    internal static AssetRequest Enqueue(AssetRequest request, int priority)
    {
        if (request.File is null)
        {
            request.Finish(null);
        }
        else if (request.File.Kept(request.Kind!) is { } kept)
        {
            request.Finish(As(kept, request.Type));
        }
        else
        {
            Waiting.Enqueue(request, (priority, requests++));
            LoadNext();
        }
        return request;
    }

    /// <summary>One at a time, so that a request of higher priority never waits for more than one other.</summary>
    private static void LoadNext()
    {
        if (current is not null || !Waiting.TryDequeue(out var request, out _))
            return;

        current = request;
        var (file, kind, type) = (request.File!, request.Kind!, request.Type);
        object? read = null;
        Exception? failure = null;
        Work.Run(() =>
        {
            try
            {
                read = file.Kept(kind) is null ? kind.Read(file, type) : null;
                if (read is not null)
                    kind.ReadParts(read);
            }
            catch (Exception exception)
            {
                failure = exception;
            }
        }, () =>
        {
            if (current != request)
                return;

            current = null;
            if (failure is not null)
                Log.Error($"{file}: {failure.Message}");
            request.Finish(failure is not null ? null : read is null ? Load(file, type, kind) : Finish(file, kind, read, type));
            LoadNext();
        });
    }

    private static object? Finish(ContentFile file, AssetKind kind, object read, Type type)
    {
        try
        {
            return Keep(file, kind, read, type);
        }
        catch (Exception exception)
        {
            Log.Error($"{file}: {exception.Message}");
            return null;
        }
    }

    private static object? Keep(ContentFile file, AssetKind kind, object read, Type type)
    {
        if (kind.Finish(read, file) is not { } asset)
            return null;

        file.Keep(kind, asset);
        return As(asset, type);
    }

    private static ContentFile? Find(string path, Type type, AssetKind kind) =>
        Content.Find(path, kind.Extensions) ?? FindInBundles(path, kind) ?? (kind is TemplateKind ? TemplateKind.Find(path, type) : null);

    private static ContentFile? FindInBundles(string path, AssetKind kind)
    {
        foreach (var bundle in opened)
        {
            if (bundle != Content && bundle.Find(BundleFolder + path, kind.Extensions) is { } file)
                return file;
        }
        return null;
    }

    /// <summary>A drawn sprite.</summary>
    private static Sprite? Computed(string path, Type type) =>
        type == typeof(Sprite) && Path.GetFileName(path) is var name && Sprites.Has(name) ? Sprites.Find(name) : null;

    private static NavigationMesh ReadNavigation(ContentFile file)
    {
        using var stream = file.Open();
        return NavigationMesh.Read(stream);
    }

    /// <summary>All surfaces of a model, as it is at rest.</summary>
    private static ColliderMesh ReadCollider(ContentFile file)
    {
        var model = (ModelData?)Load(file, typeof(ModelData), KindOf(typeof(ModelData))!) ?? throw new InvalidDataException("its model cannot be read");
        var pose = new BonePose[model.Skeleton.Bones.Length];
        var places = new Matrix4x4[pose.Length];
        model.Skeleton.Rest(pose);
        model.Skeleton.Place(pose, places);
        var (points, corners) = (new List<Vector3>(), new List<int>());
        foreach (var part in model.Parts)
        {
            var place = part.Skin is null ? places[part.Bone] : Matrix4x4.Identity;
            corners.AddRange(part.Mesh.Indices.Select(index => index + points.Count));
            points.AddRange(part.Mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, place)));
        }
        return new([.. points], [.. corners]);
    }

    private static Texture ReadTexture(ContentFile file)
    {
        using var stream = file.Open();
        var texture = Texture.Read(stream);
        texture.Name = file.Name;
        return texture;
    }

    private static object? As(object asset, Type type) =>
        type.IsInstanceOfType(asset) ? asset : asset is SceneObject template ? template.Get(type) : null;

    private sealed class DataKind() : AssetKind(typeof(DataAsset), DataAsset.Extension)
    {
        public override object Read(ContentFile file, Type asked)
        {
            using var stream = new MemoryStream(file.ReadAll());
            var asset = DataAsset.Read(stream, asked);
            asset.Name = file.Name;
            return asset;
        }
    }
}
