namespace Engine;

/// <summary>
/// Finds files by their path without extension, whatever the case of its letters. Templates are also known by their
/// file's name alone, so their folders are for people and may change.
/// </summary>
public sealed class ContentIndex
{
    public const string TemplateExtension = ".xml";

    private readonly Dictionary<string, List<ContentFile>> byPath = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, ContentFile> templates = new(StringComparer.OrdinalIgnoreCase);

    public ContentIndex(IEnumerable<ContentFile> files)
    {
        foreach (var file in files)
        {
            var path = System.IO.Path.ChangeExtension(file.Path, null);
            if (!byPath.TryGetValue(path, out var sameName))
                byPath.Add(path, sameName = []);
            sameName.Add(file);
            if (file.Extension == TemplateExtension)
                templates.TryAdd(file.Name, file);
        }
    }

    /// <summary>The folder on the disk; null when the files lie elsewhere.</summary>
    public string? Folder { get; private init; }

    public IEnumerable<ContentFile> Files => byPath.Values.SelectMany(static files => files);

    /// <summary>Indexes all files below a folder.</summary>
    public static ContentIndex Of(string folder)
    {
        var root = System.IO.Path.GetFullPath(folder);
        var name = System.IO.Path.GetFileName(System.IO.Path.TrimEndingDirectorySeparator(root));
        return new(Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(full =>
        {
            var path = System.IO.Path.GetRelativePath(root, full).Replace('\\', '/');
            return new ContentFile(path, $"{name}/{path}", () => File.OpenRead(full));
        }))
        {
            Folder = root,
        };
    }

    /// <summary>The same with further files, for what is not part of the game.</summary>
    public ContentIndex With(params IEnumerable<ContentFile> more) => new([.. Files, .. more]) { Folder = Folder };

    /// <summary>Leaves out all files but those whose paths are taken.</summary>
    public ContentIndex Only(Func<string, bool> takes) => new(Files.Where(file => takes(file.Path))) { Folder = Folder };

    /// <summary>The file at a path, with or without its extension; without it, the first that has one of those given.</summary>
    public ContentFile? Find(string path, IReadOnlyList<string> extensions)
    {
        if (byPath.TryGetValue(path, out var files) && First(files, extensions) is { } found)
            return found;

        return byPath.TryGetValue(System.IO.Path.ChangeExtension(path, null), out files)
            ? files.Find(file => file.Path.Equals(path, StringComparison.OrdinalIgnoreCase))
            : null;
    }

    /// <summary>The template whose file has this name, in whichever folder.</summary>
    public ContentFile? FindTemplate(string name) => templates.GetValueOrDefault(name);

    private static ContentFile? First(List<ContentFile> files, IReadOnlyList<string> extensions)
    {
        foreach (var extension in extensions)
        {
            foreach (var file in files)
            {
                if (file.Extension.Equals(extension, StringComparison.OrdinalIgnoreCase))
                    return file;
            }
        }
        return null;
    }
}
