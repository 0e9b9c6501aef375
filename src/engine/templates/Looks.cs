using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// The style files: colours by name, styles (attributes said once for many) and widgets (small templates that are used
/// like an element of their own). One holds the game's common looks, others stand beside a feature's templates; all share one set of names.
/// </summary>
public sealed class Looks
{
    public const string File = "ui/styles";

    private static Looks? current;
    private static ContentIndex? readFrom;

    private readonly Dictionary<string, Color> colors = [];
    private readonly Dictionary<string, (XElement Element, string Place)> styles = [];
    private readonly Dictionary<string, TemplateFile> widgets = [];

    private Looks(ContentIndex content)
    {
        // Drawn sprites have their colours from the same names.
        foreach (var file in content.Files.Where(Assets.IsDrawing))
            ReadColors(file, Read(file));

        foreach (var file in content.Files.Where(static file => IsStyleFile(file.Path)))
            ReadStyles(file, Read(file));

        foreach (var (name, (style, place)) in styles)
        {
            if (style.Attribute("Like") is { } like && !styles.ContainsKey(like.Value))
                Complain(place, style, $"the style {name} is like '{like.Value}', which there is not{Spelling.Hint(like.Value, styles.Keys)}");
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

    /// <summary>What is wrong in the style files themselves.</summary>
    public List<TemplateProblem> Problems { get; } = [];

    internal IEnumerable<string> StyleNames => styles.Keys;
    internal IReadOnlyDictionary<string, TemplateFile> Widgets => widgets;

    public static bool IsStyleFile(string path) => path.EndsWith("/styles.xml", StringComparison.Ordinal);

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

    /// <summary>What a message calls the file in which a style stands.</summary>
    internal string PlaceOf(string style) => styles[style].Place;

    /// <summary>The attributes of a style, those of the style that it is like first.</summary>
    internal IEnumerable<XAttribute> Style(string name, int depth = 0)
    {
        if (!styles.TryGetValue(name, out var found) || depth > 8)
            yield break;

        var style = found.Element;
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

    private void ReadStyles(ContentFile file, XElement? root)
    {
        ReadColors(file, root);
        foreach (var element in root?.Elements().Where(static element => element.Name != "Color") ?? [])
        {
            if (Add(element, file.Place) is { } fault)
                Complain(file.Place, element, fault);
        }
    }

    /// <returns>What is wrong with the element; null when it was added.</returns>
    private string? Add(XElement element, string place)
    {
        if (element.Attribute("Name")?.Value is not { } name)
            return $"a {element.Name} needs a Name";
        if (element.Name == "Style")
            return styles.TryAdd(name, (element, place)) ? null : $"there are two Styles named {name}";
        if (element.Name != "Widget")
            return $"'{element.Name}' is neither Color, Style nor Widget";
        if (element.Elements().ToArray() is not [var top])
            return $"the widget {name} needs exactly one element";
        return widgets.TryAdd(name, new(name, place, top)) ? null : $"there are two Widgets named {name}";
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

    private void Complain(string place, XElement element, string text) => Problems.Add(new(place, TemplateFile.LineOf(element), text));
}
