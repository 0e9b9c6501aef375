namespace Engine;

/// <summary>
/// How one kind of asset is made from a file. Reading may run beside the frames; only what needs the main thread waits
/// for <see cref="Finish"/>.
/// </summary>
public abstract class AssetKind(Type type, params string[] extensions)
{
    /// <summary>What is made; asking for a class derived from it is answered too.</summary>
    public Type Type { get; } = type;

    /// <summary>Files that hold it, the preferred form first.</summary>
    public IReadOnlyList<string> Extensions { get; } = extensions;

    /// <param name="asked">The class that the caller wants.</param>
    public abstract object Read(ContentFile file, Type asked);

    /// <summary>Loads what <see cref="Finish"/> will ask for, where that would hold up a frame. Called beside the frames only.</summary>
    public virtual void ReadParts(object read) { }

    public virtual object? Finish(object read, ContentFile file) => read;

    /// <summary>A kind that one function reads, on any thread.</summary>
    public static AssetKind Of<T>(Func<ContentFile, T> read, params string[] extensions) where T : class => new Simple<T>(read, extensions);

    private sealed class Simple<T>(Func<ContentFile, T> read, string[] extensions) : AssetKind(typeof(T), extensions) where T : class
    {
        public override object Read(ContentFile file, Type asked) => read(file);
    }
}
