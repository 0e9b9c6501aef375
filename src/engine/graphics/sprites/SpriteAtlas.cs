using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Sprites by name.</summary>
public sealed class SpriteAtlas
{
    private readonly List<string> faults = [];
    private readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal) { ["Empty"] = Sprite.Empty, ["White"] = Sprite.White };

    public IReadOnlyCollection<string> Names => sprites.Keys;

    /// <summary>What could not be read, with file and line; the log has it too.</summary>
    public IReadOnlyList<string> Faults => faults;

    /// <summary>Reads all drawings below a folder; they share their colours. What is wrong is left out.</summary>
    /// <param name="drawsLater">Each is drawn when it is first seen, which makes for a quick start; what is wrong shows only then.</param>
    public static SpriteAtlas Read(string folder, bool drawsLater = false)
    {
        var atlas = new SpriteAtlas();
        var files = new List<(string Path, XElement Root)>();
        var colors = new SpriteColors();
        foreach (var path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            atlas.Try(path, () =>
            {
                var root = XDocument.Load(path, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!;
                colors.Read(root);
                files.Add((path, root));
            });
        }

        var drawing = new SpriteDrawing(colors, [.. files.Select(file => file.Root)]);
        foreach (var (path, root) in files)
        {
            foreach (var element in root.Elements("Sprite"))
                atlas.Try(path, () => atlas.AddNew(drawsLater ? drawing.Draw(element) : drawing.Draw(element).Drawn(), element));
        }
        return atlas;
    }

    /// <summary>"Empty" when there is none of that name.</summary>
    public Sprite Find(string? name) => name is not null && sprites.TryGetValue(name, out var sprite) ? sprite : Sprite.Empty;

    public bool Has(string name) => sprites.ContainsKey(name);

    public void Add(Sprite sprite) => sprites[sprite.Name] = sprite;

    private void AddNew(Sprite sprite, IXmlLineInfo place)
    {
        if (!sprites.TryAdd(sprite.Name, sprite))
            throw new FormatException($"line {place.LineNumber}: there is already a sprite {sprite.Name}");
    }

    private void Try(string path, Action read)
    {
        try
        {
            read();
        }
        catch (Exception exception) when (exception is XmlException or FormatException or IOException)
        {
            faults.Add($"{path}: {exception.Message}");
            Log.Error(faults[^1]);
        }
    }
}
