using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The style file: colours by name, styles (attributes said once for many) and widgets (small templates that are used
/// like an element of their own).
/// </summary>
public sealed class Looks
{
    public const string File = "ui/styles";

    private static Looks? current;
    private static ContentIndex? readFrom;

    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, XElement> styles = [];
    private readonly Dictionary<string, TemplateFile> widgets = [];

    private Looks(ContentIndex content)
    {
        // Drawn sprites have their colours from the same names.
        foreach (var file in content.Files.Where(Assets.IsDrawing))
            ReadColors(file, Read(file));

        if (content.Find(File, [ContentIndex.TemplateExtension]) is not { } styleFile || Read(styleFile) is not { } root)
            return;

        Place = styleFile.Place;
        ReadColors(styleFile, root);
        foreach (var element in root.Elements())
        {
            var name = element.Attribute("Name")?.Value;
            if (name is null)
                Complain(element, $"a {element.Name} needs a Name");
            else if (element.Name == "Style")
                Add(styles, name, element, element);
            else if (element.Name != "Widget")
                Unknown(element);
            else if (element.Elements().ToArray() is [var top])
                Add(widgets, name, element, new(name, Place, top));
            else
                Complain(element, $"the widget {name} needs exactly one element");
        }

        foreach (var (name, style) in styles)
        {
            if (style.Attribute("Like") is { } like && !styles.ContainsKey(like.Value))
                Complain(style, $"the style {name} is like '{like.Value}', which there is not{Spelling.Hint(like.Value, styles.Keys)}");
        }
    }

    /// <summary>The looks of the opened content.</summary>
    public static Looks Current
    {
        get
        {
            if (readFrom != Assets.Content)
                (readFrom, current) = (Assets.Content, new(Assets.Content));
            return current!;
        }
    }

    /// <summary>What is wrong in the style file itself.</summary>
    public List<TemplateProblem> Problems { get; } = [];

    internal string Place { get; } = File;
    internal IEnumerable<string> StyleNames => styles.Keys;
    internal IReadOnlyDictionary<string, TemplateFile> Widgets => widgets;

    /// <summary>A name, "#RRGGBB" or "#RRGGBBAA", and after a slash the opacity in hundredths: "gold/40".</summary>
    public Color? Color(string text)
    {
        var slash = text.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? text : text[..slash];
        if (!colors.TryGetValue(name, out var color) && !(name.StartsWith('#') && Engine.Color.TryParse(name, out color)))
            return null;
        if (slash < 0)
            return color;

        return float.TryParse(text.AsSpan(slash + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var opacity)
            ? color.WithAlpha(color.A * opacity / 100)
            : null;
    }

    internal bool HasStyle(string name) => styles.ContainsKey(name);

    /// <summary>The attributes of a style, those of the style that it is like first.</summary>
    internal IEnumerable<XAttribute> Style(string name, int depth = 0)
    {
        if (!styles.TryGetValue(name, out var style) || depth > 8)
            yield break;

        if (style.Attribute("Like") is { } like)
        {
            foreach (var attribute in Style(like.Value, depth + 1))
                yield return attribute;
        }

        foreach (var attribute in style.Attributes())
        {
            if (attribute.Name.LocalName is not ("Name" or "Like"))
                yield return attribute;
        }
    }

    private void ReadColors(ContentFile file, XElement? root)
    {
        foreach (var element in root?.Elements("Color") ?? [])
        {
            if (Engine.Color.TryParse(element.Attribute("Value")?.Value ?? "", out var color) && element.Attribute("Name") is { } name)
                colors[name.Value] = color;
            else
                Problems.Add(new(file.Place, TemplateFile.LineOf(element), "a Color needs a Name and a Value like #RRGGBB"));
        }
    }

    private XElement? Read(ContentFile file)
    {
        try
        {
            return TemplateFile.Read(file).Root;
        }
        catch (XmlException exception)
        {
            Problems.Add(new(file.Place, exception.LineNumber, exception.Message));
            return null;
        }
    }

    private void Add<T>(Dictionary<string, T> known, string name, XElement element, T value)
    {
        if (!known.TryAdd(name, value))
            Complain(element, $"there are two {element.Name}s named {name}");
    }

    private void Unknown(XElement element)
    {
        if (element.Name != "Color")
            Complain(element, $"'{element.Name}' is neither Color, Style nor Widget");
    }

    private void Complain(XElement element, string text) => Problems.Add(new(Place, TemplateFile.LineOf(element), text));
}
